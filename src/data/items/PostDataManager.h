// What lies in the post box.
#pragma once

#include "core/NotBuilt.h"

class PostDataManager {
public:
    static PostDataManager* getInstance() {
        static auto* const instance = new PostDataManager;
        return instance;
    }
    void setAddMoviePost(bool on) NOT_BUILT();     // an ad is among the letters
};
