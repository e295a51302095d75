/*
 * The sound manager is driven through the stored options and a small sound table, and the engine's
 * note of what was played last serves as the witness. Silence shows as that note staying
 * unchanged, so the steps build on each other and their order matters.
 */
#include "core/KivoSoundManager.h"

#include <gtest/gtest.h>

#include "data/cKivoPlistManager.h"
#include "engine/Audio.h"
#include "engine/Files.h"
#include "engine/Settings.h"

TEST(KivoSoundManager, PlaysWhatThePlayersOptionsAllow) {
    auto* sounds = KivoSoundManager::getInstance();
    engine::settings::set("OPTION_SOUND_EFFECT", "true");
    sounds->PlaySoundEffecIdx(7);  // asked too early, as a button of the title does

    engine::files::makeFolder("Plist");
    engine::files::write(
        "Plist/sound.plist",
        "<plist><array><dict><key>no</key><integer>7</integer><key>mp3</key><string>tap</string></dict>"
        "</array></plist>");
    cKivoPlistManager::GetInstance()->loadAllPlistFiles();
    // Number 7 leads to the row whose mp3 is tap, and the manager adds the folder and the ending.
    sounds->PlaySoundEffecIdx(7);
    EXPECT_EQ(engine::audio::lastPlayed(), "effect EN/Sound/tap.mp3");

    engine::settings::set("OPTION_BGM", "true");
    sounds->PlaySoundBGM_WorldMap();
    EXPECT_EQ(engine::audio::lastPlayed(), "music EN/Sound/battle_bgm.mp3");
    sounds->resumeBackGroundMusic();  // nothing: the shop's was never on
    EXPECT_EQ(engine::audio::lastPlayed(), "music EN/Sound/battle_bgm.mp3");
    sounds->PlaySoundBGM_Game();
    EXPECT_EQ(engine::audio::lastPlayed(), "music EN/Sound/bg.mp3");

    // Just the exact text "true" switches sound on. Other capitals, a 1 or a trailing space count
    // as off, so the shop's music remains the last thing played.
    for (const char* off : {"TRUE", "1", "true "}) {
        engine::settings::set("OPTION_SOUND_EFFECT", off);
        engine::settings::set("OPTION_BGM", off);
        sounds->PlaySoundEffecIdx(7);
        sounds->PlaySoundBGM("story.mp3", true);
        EXPECT_EQ(engine::audio::lastPlayed(), "music EN/Sound/bg.mp3") << off;
    }
}
