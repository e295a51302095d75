// The road of a start against the demo world's content server, with a title that only notes what it is asked for.
#include <cstdlib>

#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "data/levels/LevelExpManager.h"
#include "engine/Settings.h"
#include "scene/PatchStage.h"
#include "server/Clock.h"
#include "server/Tables.h"

namespace fs = std::filesystem;

// Runs patches against the default world and checks what lands on the disk, who is called back and
// how often the server is asked. These tests leave the server's content as it is; the one that
// rewrites it has a fixture of its own below.
class PatchTest : public PatchStage {};

TEST_F(PatchTest, FetchesTheTablesOnceAndThenOnlyWhatHasChanged) {
    patchOnce();
    EXPECT_TRUE(LevelExpManager::getInstance()->getItemByLevel(4));
    EXPECT_GT(cPatchManager::getPatchVersion(), 0);
    EXPECT_TRUE(KivoUtility::isCurrent("/Plist", "gameData.plist"));

    // The damaged file must be fetched again, while an unchanged time of writing on its neighbour
    // shows that intact files are left alone.
    const auto before = fs::last_write_time("Plist/NPC.plist");
    engine::files::write("Plist/gameData.plist", "damaged");
    patchOnce();
    EXPECT_TRUE(KivoUtility::isCurrent("/Plist", "gameData.plist"));
    EXPECT_EQ(fs::last_write_time("Plist/NPC.plist"), before);
}

TEST_F(PatchTest, BringsThisWeeksContestInEachYear) {
    for (const int64_t years : {0, 10}) {
        // The clock moves on by 0 and then by 3650 days. That is 521 weeks and 3 days, so the
        // second round also falls on another day of the week.
        server.advance(years * 365 * demo::kDay);
        patchOnce();
        const std::string end =
            demo::Tables("Plist").find("event_dungeon", {{"group", 6}, {"stage", 0}}).text("endDay");
        // The table gives a day without a time; the added digits make it that day's last second,
        // so a contest that ends today still has time left.
        const int64_t left = demo::timeOf(end + "235959") - server.now();
        EXPECT_GT(left, 0) << end;
        EXPECT_LE(left, 8 * demo::kDay) << end;
    }
}

TEST_F(PatchTest, CallsEverybodyWhoWaitsForAFile) {
    patchOnce();
    struct Screen : Ref {
        int came = 0;
        void arrived() { ++came; }
    } first, second, gone;
    // The file is not there yet, so each call asks for it and leaves a callback. The first screen
    // asks twice but is to be called once.
    for (Screen* screen : {&first, &second, &first, &gone})
        EXPECT_FALSE(KivoUtility::isExistResourceFile("/Tile", "Tile20.png", true, {screen, &Screen::arrived}));
    KivoUtility::removeDownloadCallBack(&gone);
    // A file that the list does not know brings no call either: the first screen's count stays at
    // one below.
    EXPECT_FALSE(KivoUtility::isExistResourceFile("/Tile", "unlisted.png", true, {&first, &Screen::arrived}));
    EXPECT_EQ(KivoUtility::getResourceFilePath("/Tile/..", "..//x.png"), "");

    patch->changeState(ePatchState_Download_SyncData);
    run(ePatchState_Download_Complete);
    EXPECT_EQ(first.came, 1);
    EXPECT_EQ(second.came, 1);
    EXPECT_EQ(gone.came, 0);
    EXPECT_TRUE(KivoUtility::isExistResourceFile("/Tile", "Tile20.png", true, {}));
}

TEST_F(PatchTest, GivesAServerInTroubleMoreAndMoreTime) {
    constexpr int kSecond = 60;  // frames
    server.failFiles(500);
    patch->preparePatch();
    // Ten seconds of game time in 600 frames, each with a real millisecond in which answers can
    // arrive. Asking again every second would make about ten requests; at most four are allowed.
    for (int i = 0; i < 10 * kSecond; ++i) {
        frames(1);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_LE(server.filesAsked(), 4);
    EXPECT_TRUE(wait([&] { return server.filesAsked() >= 2; }));
    server.failFiles(0);
    // Nobody calls preparePatch() again: the patch has to recover from its own retries.
    run(ePatchState_PatchDone);
}

// The test below writes into world/cdn, so it works on ownWorld() and not on the world that
// PatchTest uses.
class NewPatchTest : public PatchStage {
protected:
    NewPatchTest() : PatchStage(ownWorld()) {}
};

TEST_F(NewPatchTest, ComesWhileTheGameRunsToo) {
    patchOnce();
    const fs::path content = "world/cdn";
    // One more line break is enough to change the checksum.
    const std::string changed = engine::files::read("Plist/gameData.plist") + "\n";
    engine::files::write(content / "patch_new/Plist/gameData.plist", changed);
    std::string list = engine::files::read("patch/downloadlist.txt");
    // The checksum is the last column of the file's row, from behind the tab to the line's end.
    // With the tab at 20 and the break at 31, the ten characters from 21 on are replaced.
    const size_t crc = list.find('\t', list.find("gameData.plist")) + 1;
    list.replace(crc, list.find('\n', crc) - crc,
                 std::to_string(KivoUtility::getCRC32(content / "patch_new/Plist/gameData.plist")));
    engine::files::write("new/downloadlist.txt", list);
    // With -C the entry is stored as plain downloadlist.txt, without the folder "new" before it,
    // and M leaves out the manifest.
    ASSERT_EQ(std::system("jar cfM world/cdn/patch/downloadlist.zip -C new downloadlist.txt"), 0);
    engine::files::write(content / "patch/patchversion.txt",
                         std::to_string(cPatchManager::getPatchVersion() + 1) + "\n");

    // Neither file was fetched by the patch. The first differs from what the server has and must
    // go; the second is a byte for byte copy and must stay.
    const std::string older = "Images/held_41_1.png", current = "Images/held_44_1.png";  // in people's hands
    engine::files::write(older, "what it looked like");
    engine::files::write(current, engine::files::read(content / "patch_new" / current));

    patch->changeState(ePatchState_VersionCheck);  // the player is back from the shop floor
    run(ePatchState_PatchDone);
    EXPECT_EQ(engine::files::read("Plist/gameData.plist"), changed);
    EXPECT_FALSE(engine::files::exists(older)) << "it would be shown for ever";
    EXPECT_TRUE(engine::files::exists(current));
}
