// The dirt on the shop floor, and the bird that brings it.
#include "commands/quests/KivoSendDataQuest.h"
#include "core/News.h"
#include "data/quests/QuestKind.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/KivoSpriteMap.h"
#include "map/KivoUtilityMap.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/icons/CIconFurnitureStandMng.h"
#include "scene/DemoGame.h"
#include "screens/games/CleaningController.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerMoney.h"
#include "state/quests/DWMQuestManager.h"
#include "state/shop/AllCleanDataManager.h"

// Lays dirt on the demo shop's floor and checks who gets the tap, what a sweep brings and how the
// dirt comes and goes. A test first enters the shop, because addDirt and the cleaning controller
// work on the loaded map and floor. Dirt comes from addDirt or from a bird's flight; a tap goes
// straight to the controller, which answers whether it used it. The results are then read from the
// dirt count, the player's gold, the daily tasks or the inventory.
class CleaningTest : public DemoGame {
protected:
    // A free cell of the shop, and where the player taps for it.
    bool addDirt(Point& at) {
        const auto* map = CIsometricMap::sharedMap();
        // Goes row by row through x 15 to 34 and y 50 to 79 and stops at the first cell that
        // qualifies. A shop whose free cells all lie outside this window makes the helper return
        // false.
        for (int y = 50; y < 80; ++y)
            for (int x = 15; x < 35; ++x) {
                const KivoSpriteMap* tile = map->getTileSprite(x, y, 0);
                if (!tile || !map->isRealShopTile(x, y, CIsometricMap::kShop, 0) || !map->isWalkable(x, y, -1, 0))
                    continue;
                at = KivoUtility::getRectInMap(tile, 0, 0).middle();
                // The bounds are strict, so a middle at x 150 is passed over. generateDirtyThing
                // stands last because it has an effect: no dirt is laid on a cell whose middle
                // lies outside the window.
                if (at.x > 150 && at.x < 500 && at.y > 90 && at.y < 270 &&
                    floor->cleaningController()->generateDirtyThing({x, y}))
                    return true;
            }
        return false;
    }
};

TEST_F(CleaningTest, DirtIsTappedAwayForGold) {
    enterShop();
    CleaningController* cleaning = floor->cleaningController();
    ASSERT_TRUE(cleaning);
    // Counted before the dirt is laid, so an equal count after the tap means that one heap came
    // and one went.
    const size_t before = cleaning->dirtCount();
    Point at;
    ASSERT_TRUE(addDirt(at));
    const int64_t gold = PlayerMoney::sharedData()->getM_gold();
    int swept = 0;
    // The comparison adds 1 for a sweeping deed and 0 for another kind, so the sum of 1 below also
    // rules out a deed told twice.
    news::hear<Deed>({floor, [&swept](const Deed& deed) { swept += deed.kind == questRemoveDirt; }});
    EXPECT_TRUE(cleaning->touchCleanEndedWithLocation(at));
    EXPECT_EQ(cleaning->dirtCount(), before);
    EXPECT_EQ(swept, 1);
    EXPECT_GT(PlayerMoney::sharedData()->getM_gold(), gold);
    EXPECT_FALSE(cleaning->touchCleanEndedWithLocation({5, 5}));
}

TEST_F(CleaningTest, AStandTakesItsTapsThoughDirtLiesBehindIt) {
    enterShop();
    const auto* stand = CFurnitureMng::sharedMng()->first<FurnitureFuncStand>([](const auto&) { return true; });
    // The stand is tested for null before its tile is read, and the dirt goes onto the stand's own
    // tile so that both lie under one tap.
    ASSERT_TRUE(stand && floor->cleaningController()->generateDirtyThing(stand->tile()));
    const Point middle = KivoUtility::getRectInMap(stand->getM_sprite(), 0, 0).middle();
    EXPECT_FALSE(floor->cleaningController()->touchCleanEndedWithLocation(middle));
}

class GrownCleaningTest : public DemoGame {
protected:
    GrownCleaningTest() : DemoGame(builtWorld(), "grown") {}
};

TEST_F(GrownCleaningTest, ASignTakesItsTapsThoughDirtLiesBehindIt) {
    enterShop();
    const CStateBalloon* sign = nullptr;
    // Returns the sign itself, which counts as yes when it is not null, and leaves it in the
    // captured variable for the code after the wait.
    const auto hasSign = [&](const auto& stand) {
        return (sign = CIconFurnitureStandMng::sharedMng()->getIconWait(stand.getM_objectID()));
    };
    ASSERT_TRUE(until([&] { return CFurnitureMng::sharedMng()->first<FurnitureFuncStand>(hasSign); }));
    const Rect box = KivoUtility::getRectInMap(sign->picture(), 0, 0);
    CleaningController& cleaning = *floor->cleaningController();
    // A third of the height above the middle: with a sign 60 high that is 20 above the middle and
    // 10 below its upper edge.
    const Point top{box.middle().x, box.middle().y + box.height / 3};  // the stand itself is lower
    const auto* map = CIsometricMap::sharedMap();
    // Laying the dirt is the last condition, so cells whose picture does not reach the tapped
    // point stay as they were.
    const auto isBehind = [&](IntPoint cell) {
        const KivoSpriteMap* tile = map->getTileSprite(cell.x, cell.y, 0);
        return tile && KivoUtility::getRectInMap(tile, 0, 0).contains(top) && cleaning.generateDirtyThing(cell);
    };
    // Both loops test the flag, so the search ends with one heap laid.
    bool isDirty = false;
    for (int x = 0; x < 100 && !isDirty; ++x)
        for (int y = 0; y < 200 && !isDirty; ++y) isDirty = isBehind({x, y});
    ASSERT_TRUE(isDirty);
    const size_t before = cleaning.dirtCount();
    tapAt(top);
    EXPECT_EQ(cleaning.dirtCount(), before);
}

TEST_F(CleaningTest, SweepingIsATaskOfTheDay) {
    constexpr int kSweepUp = 4;
    enterShop();
    // The tasks are asked for and their answer awaited before the sweep, so that there is a list
    // in which the progress can be counted.
    KivoSendDataQuest::callDWMQuestInfo(0);
    Point at;
    ASSERT_TRUE(answered() && addDirt(at));
    floor->cleaningController()->touchCleanEndedWithLocation(at);
    ASSERT_TRUE(answered());
    const DWMQuestData* task = DWMQuestManager::getInstance()->getDWMDataByIdx(kSweepUp);
    ASSERT_TRUE(task);
    EXPECT_EQ(task->progress, 1);
    EXPECT_TRUE(DWMQuestManager::getInstance()->getDWMInfoData(task->kind, task->target)) << "it has a name";
}

TEST_F(CleaningTest, ABirdLosesFeathersUntilTheFloorHasEnough) {
    enterShop();
    CleaningController* cleaning = floor->cleaningController();
    // No number of feathers per flight is assumed: twelve flights must leave at least one, and the
    // floor must not hold more than kMostDirt.
    for (int flight = 0; flight < 12; ++flight) {
        cleaning->flyAway();
        play(600);
    }
    EXPECT_GT(cleaning->dirtCount(), 0u);
    EXPECT_LE(cleaning->dirtCount(), CleaningController::kMostDirt);
}

TEST_F(CleaningTest, ACleanerKeepsTheFloorClean) {
    enterShop();
    CleaningController* cleaning = floor->cleaningController();
    Point at;
    ASSERT_TRUE(addDirt(at));
    AllCleanDataManager::getInstance()->startAutoTrash("991231235959");
    // The purchase is entered first and announced second. The dirt must be gone right after the
    // news, with no play in between.
    news::tell(AutoTrashBought{});
    EXPECT_EQ(cleaning->dirtCount(), 0u);
    play(6000);
    EXPECT_EQ(cleaning->dirtCount(), 0u);
}

TEST_F(CleaningTest, AMaterialMayLieUnderTheDirt) {
    enterShop();
    // Sums the quantities over the whole inventory, so the test need not know which material turns
    // up.
    const auto held = [] {
        int count = 0;
        for (const InventoryItemData& item : InventoryItemDataManager::getInstance()->items()) count += item.quantity;
        return count;
    };
    const int before = held();
    // What a sweep uncovers is left to chance, so the loop sweeps until the server has been asked
    // to store an item, 60 times at most.
    for (int sweeps = 0; sweeps < 60 && server.asked("setinventoryitem") == 0; ++sweeps) {
        Point at;
        ASSERT_TRUE(addDirt(at));
        ASSERT_TRUE(floor->cleaningController()->touchCleanEndedWithLocation(at));
        play(60);                                  // the broom is put away
    }
    EXPECT_TRUE(until([&] { return held() == before + 1; }));
}
