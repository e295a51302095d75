/*
 * Finds a sound effect's file name; an unknown number gives an empty one.
 */
#include "data/effects/SoundManager.h"

#include "core/KivoSoundManager.h"

std::string KivoSoundManager::effectName(int soundId) {
    const SoundData* sound = SoundManager::getInstance()->getItemByID(soundId);
    return sound ? sound->file : "";
}
