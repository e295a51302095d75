// The files of the sound effects, by their numbers.
#pragma once

#include "data/TableStore.h"

struct SoundData {
    int id = -1;
    std::string file;  // without folder and ending
};

class SoundManager : public TableStore<SoundData> {
public:
    static SoundManager* getInstance() {
        static SoundManager* const manager = new SoundManager;
        return manager;
    }
    const SoundData* getItemByID(int id) const { return find(&SoundData::id, id); }

private:
    SoundManager() : TableStore("sound.plist", {{"no", &SoundData::id}, {"mp3", &SoundData::file}}) {}
};
