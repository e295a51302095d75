// The farm, used as the player does: a crop is dragged over the fields, watched, and harvested at once for a gem.
#include <algorithm>

#include "core/KivoUtilityScene.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "map/CIsometricMap.h"
#include "map/KivoUtilityMap.h"
#include "map/effects/EffectManager.h"
#include "map/farm/CFurnitureField.h"
#include "map/furniture/CFurnitureMng.h"
#include "scene/DemoGame.h"
#include "scene/GameSceneTouch.h"
#include "screens/farm/UIFarm.h"
#include "screens/farm/UIFarmRemainTime.h"
#include "screens/hud/UIMain.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"

// Starts the demo game, by default with the plain state; a subclass passes the name of another one
// to begin with a different farm.
class FarmTest : public DemoGame {
protected:
    explicit FarmTest(const std::string& state = "") : DemoGame(builtWorld(), state) {}

    using State = eHARVEST_FUR_STATE;

    std::vector<CFurnitureField*> fields() const {
        return CFurnitureMng::sharedMng()->all<CFurnitureField>([](const auto&) { return true; });
    }
    static Point middleOf(const Furniture& piece) {
        return KivoUtility::getRectInMap(piece.getM_sprite(), 0, 0).middle();
    }
    static int flour() { return InventoryItemDataManager::getInstance()->getItemTotalCount(0, 1); }

    // Moves one finger through the points in order. Two frames after each move let the game handle
    // that point before the next, and ten after the release let the drop take effect.
    void drag(Point from, const std::vector<Point>& way) {
        engine::app().touchDown(from);
        for (const Point& at : way) {
            engine::app().touchMove(at);
            frames(2);
        }
        engine::app().touchUp();
        frames(10);
    }
};

TEST_F(FarmTest, WheatIsPlantedWatchedAndHarvested) {
    enterShop();
    PlayerMoney& player = *PlayerMoney::sharedData();
    const int64_t gold = player.getM_gold();
    const int held = flour();
    KivoUtility::getUIMain()->onBtnAreaChange({});
    frames(60);
    CFurnitureField* field = fields().front();
    floor->moveMapAtMapObject(field->getM_sprite(), 0, 40, 0);
    frames(60);
    CIsometricMap::sharedMap()->setM_selectedFurnitureID(field->getM_objectID());
    floor->getM_isGameSceneTouch()->onTouchFurnitureField();
    frames(60);
    ASSERT_TRUE(until([] { return RecipeMtrlManager::getInstance()->createIcon(1) != nullptr; })) << "it is fetched";
    const Label* wheat = read("120s");
    ASSERT_TRUE(wheat);
    Point start = wheat->worldBox().middle();
    // The first step goes more sideways than up, which scrolls the list. Though the finger then
    // ends on the field, nothing may be sown, and the list must stay open.
    drag(start, {start + Point{40, 20}, middleOf(*field)});
    EXPECT_TRUE(findOnFloor<UIFarm>()) << "it was scrolled";
    ASSERT_TRUE(answered());
    ASSERT_EQ(field->getMakeState(), State::empty);
    frames(120);  // until the list rests
    // Scrolling has moved the label, so the start is measured again once the list is still.
    start = wheat->worldBox().middle();
    const Point way = middleOf(*field) - start;
    // Now the first step points straight at the field, a tenth of the way there, so the crop is
    // picked up instead of the list being scrolled.
    drag(start, {start + way * 0.1f, start + way * 0.5f, middleOf(*field)});
    ASSERT_TRUE(until([&] { return field->getMakeState() == State::growing; }));
    // The finger may pass over other fields on its way, so the cost is reckoned from the number
    // really planted: with two sown, 2 * 5 = 10 gold must be gone.
    const auto planted = std::ranges::count_if(fields(), [](const auto* one) { return one->getTaskData() != nullptr; });
    EXPECT_EQ(player.getM_gold(), gold - 5 * planted);
    // The list closes by itself once no field waits for a crop; otherwise a tap beside it is
    // needed to close it.
    if (CFurnitureMng::sharedMng()->getWaitingFieldCnt() > 0) tapAt({500, 320});  // beside the list
    ASSERT_TRUE(until([] { return !findOnFloor<UIFarm>(); })) << "no field is left for it";

    floor->openFarmRemainTime(field->getM_sprite()->position(), field);
    frames(10);
    const int64_t gems = player.getM_cash();
    // Effects from before must have ended, or they would be taken for the harvest flying off the
    // field.
    ASSERT_TRUE(until([] { return EffectManager::sharedMng()->isIdle(); }));
    // The button is found by its price: 120 seconds lie within the first half hour, which costs
    // one gem.
    tap("1");
    tap("Yes");
    bool flew = false;  // off the field, whether the answer comes before or after
    ASSERT_TRUE(until([&] {
        // The flight is short and may be over before the flour is counted, so having seen it once
        // is remembered across the polls.
        flew |= !EffectManager::sharedMng()->isIdle();
        return flew && flour() == held + 10;
    }));
    EXPECT_EQ(player.getM_cash(), gems - 1);
    ASSERT_TRUE(until([&] { return field->getMakeState() == State::empty; }));

    UIFarm::open();  // a harvest that comes now shows in the list
    frames(240, 0.05f);
    EXPECT_FALSE(PlayerNotes::sharedData()->getUIHideMoveMode())
        << "the next touch would bring the HUD back, over the list";
    auto* bag = InventoryItemDataManager::getInstance();
    const InventoryItemData* stack = bag->get(InventoryItemData::kOrderedMaterials, 1).front();
    EXPECT_FALSE(read("4321"));
    // The total is spread over stacks, so this one is given what the others lack. With 50 in all
    // and 30 in this stack, it gets 4321 - 50 + 30 = 4301, and the other 20 make up 4321.
    bag->changeItemQtyByDBKey(stack->dbKey, 4321 - flour() + stack->quantity);
    EXPECT_TRUE(read("4321"));
}

// The same farm tools on the "grown" state, which has several fields, some of them free.
class LargeFarmTest : public FarmTest {
protected:
    LargeFarmTest() : FarmTest("grown") {}
};

TEST_F(LargeFarmTest, OnlyFieldsUnderTheFingerAreSown) {
    enterShop();
    KivoUtility::getUIMain()->onBtnAreaChange({});
    frames(60);
    std::vector<CFurnitureField*> free = fields();
    std::erase_if(free, [](const auto* field) { return field->getTaskData() != nullptr; });
    ASSERT_EQ(free.size(), 4u);
    // First the two of the back row, which falls to the right.
    std::ranges::sort(free, std::ranges::greater(), [](const auto* field) {
        // Sorts by height corrected for the slope of a row, which falls 40 for every 100 to the
        // right: points (100, 300) and (200, 260) both give 340. The greatest values, the back
        // row, come first.
        const Point at = middleOf(*field);
        return 0.4f * at.x + at.y;
    });
    UIFarm::open();
    frames(60);
    const Label* salt = read("300s");
    ASSERT_TRUE(salt);
    const Point start = salt->worldBox().middle(), back = middleOf(*free[0]), side = middleOf(*free[1]);
    // The crop is lifted upwards out of the list, brought down on the first field from above, and
    // led along the row, so that the finger stays off the two fields in front.
    drag(start, {start + Point{0, 30}, back + Point{0, 60}, back, (back + side) / 2, side});
    // The check goes both ways: the first two fields must be sown and the other two must not.
    for (size_t i = 0; i < free.size(); ++i) EXPECT_EQ(free[i]->getTaskData() != nullptr, i < 2) << i;
}

TEST_F(LargeFarmTest, ACallTakesTheCropOutOfTheHand) {
    enterShop();
    KivoUtility::getUIMain()->onBtnAreaChange({});
    frames(60);
    const std::vector<CFurnitureField*> all = fields();
    const auto free = std::ranges::find_if(all, [](const auto* one) { return !one->getTaskData(); });
    ASSERT_NE(free, all.end());
    UIFarm::open();
    frames(60);
    ASSERT_TRUE(read("300s"));
    ASSERT_TRUE(answered());
    const int64_t gold = PlayerMoney::sharedData()->getM_gold();
    const Point start = read("300s")->worldBox().middle();
    engine::App& app = engine::app();
    app.touchDown(start);
    // The finger is not lifted after the last move, so the crop is still in the hand when the
    // field is already sown.
    for (const Point at : {start + Point{0, 30}, middleOf(**free)}) app.touchMove(at), frames(2);
    ASSERT_TRUE((*free)->getTaskData());
    app.touchDown({40, 320}, 1);  // another finger, beside the list
    frames(1);
    app.touchUp(1);
    frames(1);
    EXPECT_TRUE(PlayerNotes::sharedData()->farmDrag()) << "the first one still holds it";

    // Pausing ends the touch without a release. What was sown in this drag is taken back, and the
    // gold must equal the amount noted before it began.
    app.pause();
    app.resume();
    frames(2);
    EXPECT_FALSE(PlayerNotes::sharedData()->farmDrag());
    EXPECT_FALSE((*free)->getTaskData());
    ASSERT_TRUE(answered());
    EXPECT_EQ(PlayerMoney::sharedData()->getM_gold(), gold);
}

TEST(FarmTimes, EachHalfHourBegunCostsAGem) {
    // The price steps up at full multiples of 1800 seconds: 1799 still costs one gem, while 1800
    // already counts as the start of the second half hour and costs two.
    const std::pair<int, int> cases[] = {{1, 1}, {1799, 1}, {1800, 2}, {3599, 2}, {3600, 3}};
    for (const auto& [seconds, price] : cases) EXPECT_EQ(UIFarmRemainTime::priceFor(seconds), price) << seconds;
}
