// The one player of music, effects and voices. The player's options decide what is heard.
#pragma once

#include "core/NotBuilt.h"

class KivoSoundManager {
public:
    static KivoSoundManager* getInstance() {
        static KivoSoundManager* const manager = new KivoSoundManager;
        return manager;
    }

    void PlaySoundBGM_Idx(int ignored, bool loop) NOT_BUILT();
    void PlaySoundEffecIdx(int soundId, bool remember, bool loop) NOT_BUILT();
};
