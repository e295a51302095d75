// The photos of players, fetched once and kept.
#pragma once

#include <cstdint>
#include <string>

#include "core/Engine.h"
#include "core/NotBuilt.h"

class UserPhotoManager {
public:
    static UserPhotoManager* getInstance() {
        static auto* const instance = new UserPhotoManager;
        return instance;
    }
    void removeCache(int64_t member) NOT_BUILT();                  // it has changed
    // Null until it has come; then the screens hear of it.
    std::string getPhotoPath(int64_t member) const NOT_BUILT({});  // empty while it is not here
    Sprite* getUserPhoto(int64_t member, int size, bool fetch) NOT_BUILT(nullptr);
};
