#include "engine/Audio.h"

#define SDL_MAIN_HANDLED
#include <SDL.h>
#include <SDL_mixer.h>
#include <dlfcn.h>

#include <algorithm>
#include <chrono>
#include <map>
#include <optional>
#include <utility>

#include "engine/Files.h"
#include "engine/Limiter.h"
#include "engine/Log.h"

namespace engine::audio {
namespace {

using Clock = std::chrono::steady_clock;

constexpr int kChannels = 32;                            // effects at the same time
constexpr int kAtOnce = 1024;                            // samples; a fade takes a step with each so many
constexpr int kFade = 500;                               // milliseconds, in which a tune comes and goes
constexpr auto kApart = std::chrono::milliseconds(70);   // one effect twice within less is only louder

int mixed(float volume) { return static_cast<int>(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME); }

void limit(void* limiter, Uint8* samples, int bytes) {
    static_cast<Limiter*>(limiter)->limit(reinterpret_cast<float*>(samples), bytes / static_cast<int>(sizeof(float)));
}

// A desktop's sound library writes lines of its own on the terminal where there is no device; the game's one is enough.
void saysNothing(const char*, int, const char*, int, const char*, ...) {}
void hushSoundLibrary() {
    using Setter = int (*)(decltype(&saysNothing));
    if (const auto set = reinterpret_cast<Setter>(dlsym(RTLD_DEFAULT, "snd_lib_error_set_handler"))) set(saysNothing);
}

struct Effect {
    Mix_Chunk* chunk = nullptr;
    unsigned id = 0;                                     // of the last time it was played
    Clock::time_point begun{};
};

struct Sound {
    enum class Device { unopened, open, none } device = Device::unopened;
    Mix_Music* music = nullptr;
    bool musicAsked = false, musicLoops = false, musicPaused = false;
    std::string nextMusic;       // begins when the last tune has faded
    double musicPlace = 0;       // seconds, where it was paused
    std::map<std::string, Effect> effects;
    std::optional<Limiter> limiter;
    unsigned lastId = 0;
    unsigned playing[kChannels] = {};  // the effect on each channel, by its id
    float musicVolume = 1;
    std::string last;

    bool ready() {
        if (device == Device::unopened) {
            device = Device::none;
            hushSoundLibrary();
            if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
                Mix_Init(MIX_INIT_MP3 | MIX_INIT_OGG);
                // Of all formats only this one can hold more than a loudspeaker plays, until the limiter has seen it.
                if (Mix_OpenAudio(MIX_DEFAULT_FREQUENCY, AUDIO_F32SYS, 2, kAtOnce) == 0) device = Device::open;
            }
            if (device == Device::none) {
                tell(std::string("audio: silence, for there is no device: ") + SDL_GetError());
            } else {
                Mix_AllocateChannels(kChannels);
                int rate = 0, channels = 0;
                Mix_QuerySpec(&rate, nullptr, &channels);
                Mix_SetPostMix(limit, &limiter.emplace(rate, channels));
            }
        }
        return device == Device::open;
    }

    void dropMusic() {
        if (music) {
            Mix_HaltMusic();     // else the next call waits until it has faded
            Mix_FreeMusic(music);
        }
        music = nullptr;
        musicAsked = false;
        nextMusic.clear();
    }

    void beginMusic() {
        const std::string path = nextMusic;
        dropMusic();
        musicAsked = true;
        const std::string file = files::fullPath(path);
        music = file.empty() ? nullptr : Mix_LoadMUS(file.c_str());
        if (!music) return log("audio: cannot play " + path);
        Mix_VolumeMusic(mixed(musicVolume));
        Mix_FadeInMusic(music, musicLoops ? -1 : 0, kFade);
    }

    Effect& effect(const std::string& path) {
        const auto [entry, isNew] = effects.try_emplace(path);
        if (isNew) {
            const std::string file = files::fullPath(path);
            entry->second.chunk = file.empty() ? nullptr : Mix_LoadWAV(file.c_str());
            if (!entry->second.chunk) log("audio: cannot play " + path);
        }
        return entry->second;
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
    s.musicAsked = true;
    s.musicLoops = loop;
    const bool isHeard = s.music && Mix_PlayingMusic();
    s.musicPaused = false;
    if (!s.ready()) return;
    s.nextMusic = path;
    if (isHeard) Mix_FadeOutMusic(kFade);
    else s.beginMusic();
}

void stopMusic() { sound().dropMusic(); }

void pauseMusic() {
    Sound& s = sound();
    if (!isMusicPlaying() || std::exchange(s.musicPaused, true) || !s.music) return;
    s.musicPlace = std::max(0.0, Mix_GetMusicPosition(s.music));
    Mix_FadeOutMusic(kFade);
}

void resumeMusic() {
    Sound& s = sound();
    if (!std::exchange(s.musicPaused, false) || !s.music || !s.nextMusic.empty()) return;
    Mix_HaltMusic();             // else the next call waits until it has faded
    Mix_FadeInMusicPos(s.music, s.musicLoops ? -1 : 0, kFade, s.musicPlace);
}

void step() {
    Sound& s = sound();
    if (!s.nextMusic.empty() && !s.musicPaused && !Mix_PlayingMusic()) s.beginMusic();
}

// Music that cannot be heard plays on in silence, so that nobody starts it again in every frame.
bool isMusicPlaying() {
    const Sound& s = sound();
    return s.musicAsked && (s.musicLoops || s.musicPaused || !s.nextMusic.empty() || (s.music && Mix_PlayingMusic()));
}

void setMusicVolume(float volume) {
    sound().musicVolume = volume;
    if (sound().music) Mix_VolumeMusic(mixed(volume));
}

float musicVolume() { return sound().musicVolume; }

unsigned playEffect(const std::string& path, bool loop) {
    Sound& s = sound();
    s.last = "effect " + path;
    Effect* effect = s.ready() ? &s.effect(path) : nullptr;
    const auto now = Clock::now();
    if (effect && effect->id && !loop && now - effect->begun < kApart) return effect->id;
    const unsigned id = ++s.lastId;
    const int channel = effect && effect->chunk ? Mix_PlayChannel(-1, effect->chunk, loop ? -1 : 0) : -1;
    if (channel < 0) return id;
    effect->id = id;
    effect->begun = now;
    s.playing[channel] = id;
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

void preloadEffect(const std::string& path) {
    if (sound().ready()) sound().effect(path);
}

void unloadEffect(const std::string& path) {
    const auto gone = sound().effects.extract(path);
    if (gone && gone.mapped().chunk) Mix_FreeChunk(gone.mapped().chunk);  // stops it where it plays
}

const std::string& lastPlayed() { return sound().last; }

void stop() {
    Sound& s = sound();
    s.dropMusic();
    for (const auto& [path, effect] : s.effects)
        if (effect.chunk) Mix_FreeChunk(effect.chunk);
    s.effects.clear();
    if (s.device == Sound::Device::open) {
        Mix_SetPostMix(nullptr, nullptr);  // it would stay for the next device, whose limiter is made anew
        Mix_CloseAudio();
    }
    if (s.device != Sound::Device::unopened) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    s.device = Sound::Device::unopened;
}

}  // namespace engine::audio
