// The sounds that go with frames of the people's animations.
#pragma once

#include <utility>
#include <vector>

#include "core/NotBuilt.h"

struct AniSoundData {
    int id = -1;                              // of the animation record
    std::vector<std::pair<int, int>> sounds;  // frame and sound number
};

class AniSoundDataManager {
public:
    static AniSoundDataManager* getInstance() {
        static auto* const instance = new AniSoundDataManager;
        return instance;
    }
    const AniSoundData* getItemById(int animation) const NOT_BUILT(nullptr);
};
