// What lies in the post box.
#pragma once

#include "core/NotBuilt.h"

class PostDataManager {
public:
    static PostDataManager* getInstance() {
        static auto* const instance = new PostDataManager;
        return instance;
    }
    int getCheckPostCount() const { return m_newPosts; }
    void setCheckPostCount(int count) { m_newPosts = count; }
    void setAddMoviePost(bool on) NOT_BUILT();     // an ad is among the letters

private:
    int m_newPosts = 0;
};
