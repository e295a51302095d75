#include "engine/Audio.h"

#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/Files.h"

using namespace engine;

namespace {

// A second of silence, as a WAV file.
std::string wave() {
    const auto number = [](uint32_t value, int bytes) {
        std::string text;
        for (int i = 0; i < bytes; ++i) text += static_cast<char>(value >> (8 * i));
        return text;
    };
    const std::string samples(8000, '\x80');
    return "RIFF" + number(36 + 8000, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) + number(8000, 4) +
           number(8000, 4) + number(1, 2) + number(8, 2) + "data" + number(8000, 4) + samples;
}

}  // namespace

TEST(Audio, IsSilentForWhatItCannotPlay) {
    files::write("tap.wav", wave());
    for (const char* driver : {"dummy", "no such driver"}) {
        setenv("SDL_AUDIODRIVER", driver, 1);
        audio::playMusic("missing.mp3");
        EXPECT_TRUE(audio::isMusicPlaying()) << driver;
        audio::playMusic("tap.wav", false);
        audio::pauseMusic();
        audio::resumeMusic();
        EXPECT_EQ(audio::isMusicPlaying(), std::string(driver) == "dummy");
        audio::preloadEffect("tap.wav");
        const unsigned first = audio::playEffect("tap.wav", true), second = audio::playEffect("missing.wav");
        EXPECT_NE(first, second);
        EXPECT_EQ(audio::lastPlayed(), "effect missing.wav");
        audio::unloadEffect("tap.wav");  // while it plays
        for (const unsigned id : {0u, first, second, 99u}) audio::stopEffect(id);
        audio::stopMusic();
        EXPECT_FALSE(audio::isMusicPlaying());
        audio::stop();
    }
}
