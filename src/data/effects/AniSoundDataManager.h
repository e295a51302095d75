// The sounds that go with frames of the people's animations.
#pragma once

#include <utility>
#include <vector>

#include "data/TableStore.h"

struct AniSoundData {
    int id = -1;                              // of the animation record
    std::vector<std::pair<int, int>> sounds;  // frame and sound number
};

class AniSoundDataManager : public TableStore<AniSoundData> {
public:
    static AniSoundDataManager* getInstance() {
        static auto* const instance = new AniSoundDataManager;
        return instance;
    }
    const AniSoundData* getItemById(int animation) const { return find(&AniSoundData::id, animation); }

private:
    AniSoundDataManager()
        : TableStore("ani_sound.plist",
                     {{"ID", &AniSoundData::id}, {"sound_info", [](AniSoundData& row, const char* text) {
                                                      for (const std::vector<int>& pair : cells::listsIn(text))
                                                          if (pair.size() >= 2) row.sounds.emplace_back(pair[0], pair[1]);
                                                  }}}) {}
};
