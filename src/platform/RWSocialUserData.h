// The account that the player has signed in with.
#pragma once

#include <string>

class RWSocialUserData {
public:
    static RWSocialUserData* sharedRWSocialUserData() {
        static RWSocialUserData* const data = new RWSocialUserData;
        return data;
    }
    const std::string& getUserId() const { return m_userId; }
    void setUserId(const std::string& id) { m_userId = id; }

private:
    std::string m_userId;
};
