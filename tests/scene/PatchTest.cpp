// The road of a start against the demo world's content server, with a title that only notes what it is asked for.
#include "core/KivoUtility.h"
#include "data/levels/LevelExpManager.h"
#include "engine/Settings.h"
#include "scene/PatchStage.h"

namespace fs = std::filesystem;

class PatchTest : public PatchStage {};

TEST_F(PatchTest, FetchesTheTablesOnceAndThenOnlyWhatHasChanged) {
    patchOnce();
    EXPECT_TRUE(LevelExpManager::getInstance()->getItemByLevel(4));
    EXPECT_GT(cPatchManager::getPatchVersion(), 0);
    EXPECT_TRUE(KivoUtility::isCurrent("/Plist", "gameData.plist"));

    const auto before = fs::last_write_time("Plist/NPC.plist");
    engine::files::write("Plist/gameData.plist", "damaged");
    patchOnce();
    EXPECT_TRUE(KivoUtility::isCurrent("/Plist", "gameData.plist"));
    EXPECT_EQ(fs::last_write_time("Plist/NPC.plist"), before);
}

TEST_F(PatchTest, CallsEverybodyWhoWaitsForAFile) {
    patchOnce();
    struct Screen : Ref {
        int came = 0;
        void arrived() { ++came; }
    } first, second, gone;
    for (Screen* screen : {&first, &second, &first, &gone})
        EXPECT_FALSE(KivoUtility::isExistResourceFile("/Tile", "Tile20.png", true, {screen, &Screen::arrived}));
    KivoUtility::removeDownloadCallBack(&gone);
    EXPECT_FALSE(KivoUtility::isExistResourceFile("/Tile", "unlisted.png", true, {&first, &Screen::arrived}));
    EXPECT_EQ(KivoUtility::getResourceFilePath("/Tile/..", "..//x.png"), "");

    patch->changeState(ePatchState_Download_SyncData);
    run(ePatchState_Download_Complete);
    EXPECT_EQ(first.came, 1);
    EXPECT_EQ(second.came, 1);
    EXPECT_EQ(gone.came, 0);
    EXPECT_TRUE(KivoUtility::isExistResourceFile("/Tile", "Tile20.png", true, {}));
}
