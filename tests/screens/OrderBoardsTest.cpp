// The order boards, used as the player does.
#include "scene/DemoGame.h"
#include "screens/orders/UIResearchOrder.h"
#include "state/KivoGameData.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "ui/Popups.h"

class OrderBoardsTest : public DemoGame {
protected:
    using Mission = FournitureMissionData;
    OrderBoardsTest() : DemoGame(builtWorld(), "grown") {}
    static const Mission* droneOrder() { return FournitureMissionDataManager::getInstance()->getDronMissionByID(); }
};

// One row is full already; the next three boxes fill the second one.
TEST_F(OrderBoardsTest, TheDronePaysForFullRowsAndComesBackForGems) {
    constexpr int kFirstGold = 3000, kSecondGold = 6000, kBoxGold = 400;
    enterShop();
    const auto* player = KivoGameData::sharedData();
    const int64_t gold = player->getM_gold();
    openPopup(new UIResearchOrder, {.tag = 0});
    ASSERT_TRUE(until([] { return droneOrder() && !droneOrder()->subMissions.empty(); }));
    for (const Point cell : {Point{320, 185}, Point{405, 185}, Point{490, 185}}) {
        engine::app().tap(cell);
        play(2);
        tap("Pack");
        ASSERT_TRUE(answered());
    }
    EXPECT_EQ(FournitureMissionDataManager::getInstance()->getDronMissionBingoLineCount(), 2);
    tap("Take off!");
    ASSERT_TRUE(until([] { return droneOrder()->state == Mission::kCoolsDown; }));
    EXPECT_EQ(player->getM_gold(), gold + 3 * kBoxGold + kFirstGold + kSecondGold);

    const int64_t gems = player->getM_cash();
    play(120);
    tap("End it now");
    tap("Yes");
    ASSERT_TRUE(until([] { return droneOrder()->state == Mission::kRunning; }));
    EXPECT_LT(player->getM_cash(), gems);
    EXPECT_EQ(droneOrder()->subMissions.size(), 9u);
    EXPECT_EQ(server.asked("dron_order_set"), 1);
}
