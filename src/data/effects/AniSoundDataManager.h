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
    // Takes the number of an animation record, as CanimationId::getId() gives it, not an action
    // number. Null when the animation has no row; of several rows the first counts.
    const AniSoundData* getItemById(int animation) const { return find(&AniSoundData::id, animation); }

private:
    AniSoundDataManager()
        : TableStore("ani_sound.plist",
                     {{"ID", &AniSoundData::id}, {"sound_info", [](AniSoundData& row, const char* text) {
                                                      // Each pair of the cell is appended in its order, so
                                                      // one frame can have several sounds. A row without
                                                      // the cell keeps an empty list.
                                                      for (const auto [frame, sound] : cells::rowsIn<2>(text))
                                                          row.sounds.emplace_back(frame, sound);
                                                  }}}) {}
};
