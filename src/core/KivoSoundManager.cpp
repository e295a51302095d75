/*
 * Starts and stops music, effects and voices through the engine's audio, mostly after asking the
 * player's stored options. The number of the current tune lets a request for the same one pass
 * without a restart. Two more pieces of state serve later calls: the music file to resume, and the
 * id of the last remembered effect.
 */
#include "core/KivoSoundManager.h"

#include "engine/Audio.h"
#include "engine/Settings.h"

namespace audio = engine::audio;

namespace {

// Indexed by Tune, so both must keep the same order. kStory has no entry here and must not reach
// play().
constexpr const char* kTunes[] = {"bg", "battle_bgm", "Defeat_BG", "opening_bgm", "mbox_bg"};
constexpr int kNeverPreloaded = 1;  // the shop's music has a number, too

// An empty name stays empty instead of becoming a path; the effect functions recognise an unknown
// sound by that.
std::string fileOf(const std::string& name) { return name.empty() ? name : "EN/Sound/" + name + ".mp3"; }

bool isOn(const char* option) { return engine::settings::text(option) == "true"; }

}  // namespace

// isOn takes an unset option for off, so the first call here stores "true" for all three.
bool KivoSoundManager::wantsMusic() {
    if (engine::settings::text("OPTION_BGM").empty())
        for (const char* option : {"OPTION_BGM", "OPTION_SOUND_EFFECT", "OPTION_VOICE_EFFECT"})
            engine::settings::set(option, "true");
    return isOn("OPTION_BGM");
}

// Asks no option; callers that should respect the player's choice check it first.
void KivoSoundManager::play(Tune tune, bool loop) {
    m_tune = tune;
    audio::playMusic(fileOf(kTunes[tune]), loop);
}

void KivoSoundManager::change(Tune tune) {
    // With music off the tune number stays unchanged, so the same request can still start the tune
    // once music is on again.
    if (m_tune == tune || !isOn("OPTION_BGM")) return;
    play(tune, true);
}

void KivoSoundManager::PlaySoundBGM_Game() {
    // Only the number is noted in this case; no music is started.
    if (isStoryTune())
        m_tune = kShop;
    else if (isOn("OPTION_BGM"))
        PlaySoundBGM_Idx(1, true);
}

void KivoSoundManager::PlaySoundBGM_Idx(int, bool loop) {
    m_currentBGM = fileOf(kTunes[kShop]);
    play(kShop, loop);
}

void KivoSoundManager::PlaySoundBGM(const std::string& path, bool loop) {
    if (!isOn("OPTION_BGM")) return;
    // Marks the music as none of the listed tunes, so a later change() to one of them is not taken
    // for already playing.
    m_tune = kStory;
    audio::playMusic(path, loop);
}

void KivoSoundManager::resumeBackGroundMusic() {
    if (!m_currentBGM.empty()) audio::playMusic(m_currentBGM, true);
}

void KivoSoundManager::StopSoundBGM() { audio::pauseMusic(); }

void KivoSoundManager::setBGMVolume(float volume) { audio::setMusicVolume(volume); }

void KivoSoundManager::PlaySoundEffecIdx(int soundId, bool remember, bool loop) {
    const std::string file = fileOf(effectName(soundId));
    if (file.empty() || !isOn("OPTION_SOUND_EFFECT")) return;
    const unsigned id = audio::playEffect(file, loop);
    // Without `remember` the earlier id stays, and StopSoundEffecIdx(0) still refers to that older
    // effect.
    if (remember) m_remembered = id;
}

void KivoSoundManager::PlaySoundEffec(const std::string& path) {
    if (isOn("OPTION_SOUND_EFFECT")) m_remembered = audio::playEffect(path);
}

void KivoSoundManager::PlayVoiceSound(const std::string& path) {
    if (isOn("OPTION_VOICE_EFFECT")) m_remembered = audio::playEffect(path);
}

void KivoSoundManager::StopSoundEffecIdx(unsigned engineId) {
    audio::stopEffect(engineId >= 1 ? engineId : m_remembered);
}

void KivoSoundManager::StopAllSoundEffects() { audio::stopEffects(); }

void KivoSoundManager::preloadEffectIdx(int soundId) {
    const std::string file = soundId == kNeverPreloaded ? std::string() : fileOf(effectName(soundId));
    if (!file.empty()) audio::preloadEffect(file);
}

void KivoSoundManager::unloadEffectIdx(int soundId) {
    if (const std::string file = fileOf(effectName(soundId)); !file.empty()) audio::unloadEffect(file);
}
