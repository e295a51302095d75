// The one player of music, effects and voices. The player's options decide what is heard. Sound files lie in
// "EN/Sound/".
#pragma once

#include <string>

class KivoSoundManager {
public:
    enum Tune { kShop = 0, kWorldMap = 1, kDefeat = 2, kOpening = 3, kMysteryBox = 4, kStory = 5 };

    static KivoSoundManager* getInstance() {
        static KivoSoundManager* const manager = new KivoSoundManager;
        return manager;
    }

    // --- Music. A tune that is on already goes on; the shop's begins anew.
    void PlaySoundBGM_Game();
    void PlaySoundBGM_WorldMap() { change(kWorldMap); }
    void PlaySoundBGM_Defeat() { change(kDefeat); }
    void PlaySoundBGM_Opening() { change(kOpening); }
    void PlaySoundBGM_MysteryBox() { change(kMysteryBox); }
    void PlaySoundBGM(const std::string& path, bool loop);  // one of the story's own
    // The same whatever the options say.
    void PlaySoundBGM_Idx(int ignored, bool loop);
    void PlaySoundOpeningBGM(bool loop) { play(kOpening, loop); }
    void PlaySoundWorldMapBGM(bool loop) { play(kWorldMap, loop); }
    void PlaySoundDefeatBGM(bool loop) { play(kDefeat, loop); }
    void resumeBackGroundMusic();                    // the shop's, from its start
    void StopSoundBGM();                             // it keeps its place
    void setBGMVolume(float volume);
    int getBgmNumber() const { return m_tune; }
    void setBgmNumber(int tune) { m_tune = tune; }
    const std::string& getCurrentBGM() const { return m_currentBGM; }
    void setCurrentBGM(const std::string& path) { m_currentBGM = path; }

    static bool wantsMusic();                        // the player's option; at first all sounds are on

    // --- Effects, by their number in the sound table or by path
    void PlaySoundEffecIdx(int soundId, bool remember = false, bool loop = false);
    void PlaySoundEffec(const std::string& path);
    void PlayVoiceSound(const std::string& path);
    void StopSoundEffecIdx(unsigned engineId);       // below 1: the one that was remembered last
    void StopAllSoundEffects();
    void preloadEffectIdx(int soundId);
    void unloadEffectIdx(int soundId);

    // --- Kept for those who play voices
    bool getIsVoice() const { return m_isVoice; }
    void setIsVoice(bool on) { m_isVoice = on; }
    int getCurrentVoice() const { return m_currentVoice; }
    void setCurrentVoice(int voice) { m_currentVoice = voice; }

private:
    static std::string effectName(int soundId);      // in the sound table; empty for an unknown one
    static bool isStoryTune();                       // the story plays the shop's tune itself

    void play(Tune tune, bool loop);
    void change(Tune tune);

    int m_tune = kShop, m_currentVoice = -1;
    bool m_isVoice = false;
    std::string m_currentBGM;
    unsigned m_remembered = ~0u;
};

// An effect, by its number in the sound table.
inline void playSound(int number) { KivoSoundManager::getInstance()->PlaySoundEffecIdx(number); }
