// The clerks' screen, used as the player does.
#include "data/staff/NpcManager.h"
#include "commands/staff/KivoSendDataClerk.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "scene/DemoGame.h"
#include "scene/WayOut.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/dialogs/PopupXmlTwoButton.h"
#include "screens/farm/UIFarm.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "state/player/PlayerMoney.h"
#include "state/staff/ClerkInven.h"

class ClerksTest : public DemoGame {
protected:
    static constexpr int kJoon = 2, kNobody = -2;
    ClerkData* joon() const { return ClerkInven::getInstance()->getClerkDataByNpcID(kJoon); }
};

TEST_F(ClerksTest, JoonIsHiredAndSentHomeAndBackToWork) {
    enterShop();
    const int64_t gold = PlayerMoney::sharedData()->getM_gold();
    floor->onStartEmployee(employeesToHire, kNobody, -1);

    server.refuse("myclerkhire", 1);
    tap("Hire");
    EXPECT_TRUE(read("Nothing is free to work at: Joon would have to wait.")) << "before he is paid";
    tap("OK");
    ASSERT_TRUE(answered());
    EXPECT_EQ(server.asked("myclerkhire"), 1);
    EXPECT_FALSE(joon());
    server.refuse("myclerkhire", 0);
    tap("OK");
    ASSERT_TRUE(until([this] { return joon(); }));
    EXPECT_EQ(PlayerMoney::sharedData()->getM_gold(), gold - 100);
    tap("OK");

    // Home he goes at once, and back when the server refuses.
    tap("My clerks");
    ASSERT_TRUE(joon()->m_inShop);
    server.refuse("myclerkputout", 1);
    KivoSendDataClerk::callClerkPutOut(joon()->m_clerkId);
    EXPECT_FALSE(joon()->m_inShop);
    ASSERT_TRUE(answered());
    EXPECT_TRUE(joon()->m_inShop);
}

TEST_F(ClerksTest, WhoeverBuysGoldComesBackToTheOneHeWantsToHire) {
    enterShop();
    PlayerMoney& player = *PlayerMoney::sharedData();
    player.addGold(-player.getM_gold());
    floor->onStartEmployee(employeesToHire, kNobody, -1);
    tap("Hire");
    tap("Gem shop");
    const auto shop = [] { return findOnFloor<CPannelAddCashGoldNew>(); };
    ASSERT_TRUE(until(shop));
    tap(shop()->element("btn_close"));
    player.addGold(500);
    tap("Hire");
    EXPECT_TRUE(read("OK"));
}

TEST_F(ClerksTest, WhoLacksTheirGiftIsLedToWhereItGrows) {
    enterShop();
    floor->onStartEmployee(employeesToHire, kNobody, -1);
    tap("My clerks");
    tap("Level up");
    ASSERT_TRUE(until([] { return read("Bring more of what your clerk likes."); }));
    tap(findOnFloor<PopupXmlTwoButton>()->element("btn_source"));
    EXPECT_TRUE(until([] { return findOnFloor<UIFarm>(); }));
}

TEST_F(ClerksTest, AWaitressComesBackWithoutAPieceOfHerOwn) {
    constexpr int kYuna = 4;
    enterShop();
    KivoSendDataClerk::callClerkHire(kYuna, 0, -1, false);
    const ClerkInven& staff = *ClerkInven::getInstance();
    ASSERT_TRUE(until([&] { return staff.getClerkDataByNpcID(kYuna); }));
    ClerkData& yuna = *staff.getClerkDataByNpcID(kYuna);
    KivoSendDataClerk::callClerkPutOut(yuna.m_clerkId);
    ASSERT_TRUE(answered());
    ASSERT_FALSE(yuna.m_inShop);
    EXPECT_EQ(yuna.m_charIndex, -1);
    KivoSendDataClerk::callClerkPutIn(yuna.m_clerkId, -1);
    ASSERT_TRUE(answered());
    EXPECT_TRUE(yuna.m_inShop);
    EXPECT_NE(yuna.m_charIndex, -1) << "she is seen in the shop";
}

TEST_F(ClerksTest, WhoWaitsGoesToAFreeOvenAsFurnishingEnds) {
    enterShop();
    auto* oven = CFurnitureMng::sharedMng()->first<CFurnitureMake>([](const auto&) { return true; });
    ASSERT_TRUE(oven);
    KivoSendDataClerk::callClerkHire(kJoon, 0, -1, false);
    ASSERT_TRUE(until([this] { return joon(); }));
    KivoSendDataClerk::callClerkPutOut(oven->getClerkKey());
    ASSERT_TRUE(until([&] { return oven->getClerkKey() == -1; }));
    floor->onStartDecoMode();
    play(60);
    floor->getM_gameDeco()->exitDecoModeAtBuying();
    EXPECT_TRUE(until([&] { return oven->getClerkKey() == joon()->m_clerkId; }));
    EXPECT_TRUE(until([&] { return oven->getMakeState() == eRCP_MAKE_FUR_STATE::noRecipe; }));
}

TEST_F(ClerksTest, WhoHasNoPlaceYetGoesToTheFirstFreeOven) {
    enterShop();
    auto* furniture = CFurnitureMng::sharedMng();
    auto* oven = furniture->first<CFurnitureMake>([](const auto&) { return true; });
    ASSERT_TRUE(oven);
    KivoSendDataClerk::callClerkHire(kJoon, 0, -1, false);
    ASSERT_TRUE(until([this] { return joon(); }));
    EXPECT_FALSE(furniture->getFuncFurnitureWithJoinedClerk(joon()->m_clerkId));
    KivoSendDataClerk::callClerkPutOut(oven->getClerkKey());
    ASSERT_TRUE(until([&] { return oven->getClerkKey() == -1; }));
    floor->moveMapAtMapObject(oven->getM_sprite(), 0, 0, 0);
    tap(oven->getM_sprite());
    EXPECT_TRUE(until([&] { return oven->getClerkKey() == joon()->m_clerkId; }));
    tapWayOut();
    play(300);
    const auto names = texts();
    const auto isHis = [](const Label* one) {
        return one->text().find("Joon") != std::string::npos && one->text() != "Hire Joon";  // which is a wish
    };
    EXPECT_EQ(std::ranges::count_if(names, isHis), 1);
}
