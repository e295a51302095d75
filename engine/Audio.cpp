#include "engine/Audio.h"

#define SDL_MAIN_HANDLED
#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <map>

#include "engine/Files.h"
#include "engine/Log.h"

namespace engine::audio {
namespace {

constexpr int kChannels = 32;  // effects at the same time

int mixed(float volume) { return static_cast<int>(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME); }

struct Sound {
    enum class Device { unopened, open, none } device = Device::unopened;
    Mix_Music* music = nullptr;
    bool musicAsked = false, musicLoops = false;
    std::map<std::string, Mix_Chunk*> effects;
    unsigned lastId = 0;
    unsigned playing[kChannels] = {};  // the effect on each channel, by its id
    float musicVolume = 1, effectVolume = 1;
    std::string last;

    bool ready() {
        if (device == Device::unopened) {
            device = Device::none;
            if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
                Mix_Init(MIX_INIT_MP3 | MIX_INIT_OGG);
                if (Mix_OpenAudio(MIX_DEFAULT_FREQUENCY, MIX_DEFAULT_FORMAT, 2, 2048) == 0) device = Device::open;
            }
            if (device == Device::none) tell(std::string("audio: silence, for there is no device: ") + SDL_GetError());
            else Mix_AllocateChannels(kChannels);
        }
        return device == Device::open;
    }

    void dropMusic() {
        if (music) Mix_FreeMusic(music);
        music = nullptr;
        musicAsked = false;
    }

    Mix_Chunk* effect(const std::string& path) {
        const auto known = effects.find(path);
        if (known != effects.end()) return known->second;
        const std::string file = files::fullPath(path);
        Mix_Chunk* chunk = file.empty() ? nullptr : Mix_LoadWAV(file.c_str());
        if (!chunk) log("audio: cannot play " + path);
        return effects[path] = chunk;
    }
};

Sound& sound() {
    static Sound* sound = new Sound;
    return *sound;
}

}  // namespace

void playMusic(const std::string& path, bool loop) {
    Sound& s = sound();
    s.last = "music " + path;
    s.dropMusic();
    s.musicAsked = true;
    s.musicLoops = loop;
    if (!s.ready()) return;
    const std::string file = files::fullPath(path);
    s.music = file.empty() ? nullptr : Mix_LoadMUS(file.c_str());
    if (!s.music) return log("audio: cannot play " + path);
    Mix_VolumeMusic(mixed(s.musicVolume));
    Mix_PlayMusic(s.music, loop ? -1 : 0);
}

void stopMusic() { sound().dropMusic(); }

void pauseMusic() {
    if (sound().music) Mix_PauseMusic();
}

void resumeMusic() {
    if (sound().music) Mix_ResumeMusic();
}

// Music that cannot be heard plays on in silence, so that nobody starts it again in every frame.
bool isMusicPlaying() {
    const Sound& s = sound();
    return s.musicAsked && (s.musicLoops || (s.music && Mix_PlayingMusic()));
}

void setMusicVolume(float volume) {
    sound().musicVolume = volume;
    if (sound().music) Mix_VolumeMusic(mixed(volume));
}

float musicVolume() { return sound().musicVolume; }

unsigned playEffect(const std::string& path, bool loop) {
    Sound& s = sound();
    s.last = "effect " + path;
    const unsigned id = ++s.lastId;
    Mix_Chunk* chunk = s.ready() ? s.effect(path) : nullptr;
    const int channel = chunk ? Mix_PlayChannel(-1, chunk, loop ? -1 : 0) : -1;
    if (channel < 0) return id;
    s.playing[channel] = id;
    Mix_Volume(channel, mixed(s.effectVolume));
    return id;
}

void stopEffect(unsigned id) {
    Sound& s = sound();
    const auto channel = std::find(std::begin(s.playing), std::end(s.playing), id);
    if (id == 0 || channel == std::end(s.playing)) return;
    Mix_HaltChannel(static_cast<int>(channel - std::begin(s.playing)));
    *channel = 0;
}

void stopEffects() {
    if (sound().device == Sound::Device::open) Mix_HaltChannel(-1);
}

void pauseEffects() {
    if (sound().device == Sound::Device::open) Mix_Pause(-1);
}

void resumeEffects() {
    if (sound().device == Sound::Device::open) Mix_Resume(-1);
}

void preloadEffect(const std::string& path) {
    if (sound().ready()) sound().effect(path);
}

void unloadEffect(const std::string& path) {
    const auto gone = sound().effects.extract(path);
    if (gone && gone.mapped()) Mix_FreeChunk(gone.mapped());  // stops it where it plays
}

void setEffectVolume(float volume) {
    sound().effectVolume = volume;
    if (sound().device == Sound::Device::open) Mix_Volume(-1, mixed(volume));
}

float effectVolume() { return sound().effectVolume; }

const std::string& lastPlayed() { return sound().last; }

void stop() {
    Sound& s = sound();
    s.dropMusic();
    for (const auto& [path, chunk] : s.effects)
        if (chunk) Mix_FreeChunk(chunk);
    s.effects.clear();
    if (s.device == Sound::Device::open) Mix_CloseAudio();
    if (s.device != Sound::Device::unopened) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    s.device = Sound::Device::unopened;
}

}  // namespace engine::audio
