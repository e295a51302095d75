// Screens whose pictures cannot be read: they open with what there is.
#include <fstream>

#include "data/quests/QuestData.h"
#include "engine/Log.h"
#include "scene/DemoGame.h"
#include "screens/arena/UIArenaLobby.h"
#include "screens/arena/UIArenaWaitRoom.h"
#include "screens/friends/PopupPostBox.h"
#include "screens/quests/CPannelQuestEpisode.h"
#include "screens/quests/PopupNewDailyStepReward.h"
#include "state/quests/QuestBook.h"
#include "ui/Popups.h"

class BrokenPicturesTest : public DemoGame {
protected:
    BrokenPicturesTest() : DemoGame(builtWorld(), "grown") {}

    // An empty file lies before each picture of the screens.
    static void breakPictures() {
        namespace fs = std::filesystem;
        // The empty files keep the path that each picture has below the package, so they can be
        // found under the same relative name.
        const fs::path package = builtWorld() / "package", before = fs::current_path() / "texts";
        for (const auto& entry : fs::recursive_directory_iterator(package)) {
            const fs::path name = fs::relative(entry.path(), package);
            if (name.extension() != ".png" || name.string().find("UI_Resources") == std::string::npos) continue;
            fs::create_directories((before / name).parent_path());
            // Opening the stream already creates the file; nothing is written, so it stays at zero
            // bytes.
            std::ofstream(before / name).flush();
        }
    }
};

TEST_F(BrokenPicturesTest, KeepNoScreenFromOpening) {
    enterShop();
    ASSERT_TRUE(answered());
    // Done only after the shop has been entered and its requests answered, so that getting there
    // doesn't depend on the empty files.
    breakPictures();
    EXPECT_TRUE(openPopup(new UIArenaLobby));
    EXPECT_TRUE(UIArenaWaitRoom::open(4));
    EXPECT_TRUE(openPopup(new PopupPostBox));
    EXPECT_TRUE(openPopup(new PopupNewDailyStepReward(1)));
    QuestBook::getInstance()->OpenEpisodeMenu(questbook::kMainLine);
    EXPECT_TRUE(findOnFloor<CPannelQuestEpisode>());
    EXPECT_TRUE(answered());
    // The log has to name one of the pictures. Otherwise the screens might have opened with whole
    // ones, and the checks above would prove nothing.
    EXPECT_TRUE(engine::logHas("Image_PVP/lobby_record.png")) << "its pictures were there";
}
