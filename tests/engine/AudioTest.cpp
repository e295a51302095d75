/*
 * Plays made-up tones through SDL's dummy and disk drivers and judges the outcome by numbers
 * instead of by ear. With the disk driver the mixed sound lands in a raw file: `heard` sets the
 * environment, runs a scenario, stops the engine and gives back one channel, while `listen` keeps
 * stepping the engine until that file has grown enough. The environment has to be set before a
 * scenario's first audio call, and audio::stop() ends each scenario so that the next can choose
 * its driver anew.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <functional>
#include <map>
#include <span>
#include <vector>

#include "Patience.h"
#include "engine/Audio.h"
#include "engine/Files.h"

using namespace engine;

namespace {

// A second of a tone, as a WAV file; of silence, when it has no loudness.
std::string wave(double loudness = 0) {
    // WAV numbers have their lowest byte first: 8000, which is 0x1F40, becomes 40 1F 00 00 in four
    // bytes.
    const auto number = [](uint32_t value, int bytes) {
        std::string text;
        for (int i = 0; i < bytes; ++i) text += static_cast<char>(value >> (8 * i));
        return text;
    };
    constexpr int kRate = 8000, kPitch = 400;
    std::string samples;
    // Samples of 8 bits have no sign and rest at 128; a loudness of 0.8 swings between 26 and 230.
    for (int i = 0; i < kRate; ++i)
        samples += static_cast<char>(128 + std::lround(127 * loudness * std::sin(2 * M_PI * kPitch * i / kRate)));
    // The 36 counts the header bytes that follow the size field. With one byte per sample, rate,
    // bytes per second and data size are the same number.
    return "RIFF" + number(36 + kRate, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) +
           number(kRate, 4) + number(kRate, 4) + number(1, 2) + number(8, 2) + "data" + number(kRate, 4) + samples;
}

constexpr int kRecordedRate = 44100;
constexpr const char* kRecording = "heard.raw";  // two channels

// Counts moments, not bytes: two channels of four bytes make eight. Until the driver has made the
// file the answer is 0.
size_t recorded() {
    std::error_code none;
    const auto size = std::filesystem::file_size(kRecording, none);
    return none ? 0 : size / sizeof(float) / 2;
}

// Waits until so much more was heard, which takes less time than that.
void listen(double seconds) {
    const size_t enough = recorded() + static_cast<size_t>(seconds * kRecordedRate);
    EXPECT_TRUE(waitUntil([=] { return recorded() >= enough; }, audio::step));
}

// What a loudspeaker gets while `play` runs: how far from its middle it is at each moment.
std::vector<float> heard(const std::function<void()>& play) {
    for (const auto& [name, value] : std::map<const char*, const char*>{
             {"SDL_AUDIODRIVER", "disk"}, {"SDL_DISKAUDIOFILE", kRecording}, {"SDL_DISKAUDIODELAY", "5"}})
        setenv(name, value, 1);
    // An older recording would count in recorded() and mix with the new one.
    std::filesystem::remove(kRecording);
    play();
    audio::stop();
    const std::string bytes = files::read(kRecording);
    std::vector<float> both(bytes.size() / sizeof(float)), left;
    std::memcpy(both.data(), bytes.data(), both.size() * sizeof(float));
    // The channels alternate, so a step of two stays with the first.
    for (size_t i = 0; i < both.size(); i += 2) left.push_back(std::abs(both[i]));
    return left;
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
        // Even a sound that cannot be loaded gets an id of its own.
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

TEST(Audio, MixesSixEqualSoundsWithoutACrackle) {
    const auto file = [](int i) { return "drop" + std::to_string(i) + ".wav"; };
    for (int i = 0; i < 6; ++i) files::write(file(i), wave(0.8));

    const std::vector<float> atOnce = heard([&] {
        audio::preloadEffect(file(0));
        for (int i = 0; i < 6; ++i) audio::playEffect(file(0));
        listen(0.2);
    });
    EXPECT_NEAR(std::ranges::max(atOnce), 0.8, 0.05);

    const std::vector<float> together = heard([&] {
        for (int i = 0; i < 6; ++i) audio::preloadEffect(file(i));  // they begin at one moment on a busy machine, too
        for (int i = 0; i < 6; ++i) audio::playEffect(file(i));
        listen(0.2);
    });
    // Six tones of 0.8 would add up to 4.8; they have to come out louder than one, yet below the
    // full height of 1.
    EXPECT_GT(std::ranges::max(together), 0.85);
    EXPECT_LT(std::ranges::max(together), 0.95);
    // A tone that is cut off stays at its height for a while.
    const auto cut = std::ranges::adjacent_find(together, [](float a, float b) { return a > 0.85 && a == b; });
    EXPECT_EQ(cut, together.end()) << "after " << cut - together.begin() << " samples";
}

TEST(Audio, LetsTunesComeAndGoSoftly) {
    files::write("loud.wav", wave(0.8));
    files::write("silent.wav", wave());
    const std::vector<float> tunes = heard([] {
        audio::playMusic("loud.wav");
        listen(1);
        audio::pauseMusic();
        listen(1);
        audio::resumeMusic();
        listen(1);
        audio::playMusic("silent.wav");
        listen(1);
    });
    // 882 samples, a fiftieth of a second, hold eight swings of the tone, so their maximum is its
    // loudness.
    constexpr size_t kMoment = kRecordedRate / 50;
    constexpr float kHalf = 0.4f;
    float last = 0;
    int changes = 0;
    for (size_t at = 0; at + kMoment <= tunes.size(); at += kMoment) {
        const float now = std::ranges::max(std::span(tunes).subspan(at, kMoment));
        // Steps of at most 0.2 spread the way from 0 to 0.8 over four moments or more.
        EXPECT_NEAR(now, last, 0.2) << "after " << at << " samples";
        changes += (now > kHalf) != (last > kHalf);
        last = now;
    }
    // Up at the start, down at the pause, up again, and down for the silent tune.
    EXPECT_EQ(changes, 4);
}
