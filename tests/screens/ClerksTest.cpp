// The clerks' screen, used as the player does.
#include "data/staff/NpcManager.h"
#include "commands/staff/KivoSendDataClerk.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "scene/DemoGame.h"
#include "scene/WayOut.h"
#include "screens/dialogs/PopupXmlTwoButton.h"
#include "screens/farm/UIFarm.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "state/player/PlayerMoney.h"
#include "state/staff/ClerkInven.h"

class ClerksTest : public DemoGame {
protected:
    static constexpr int kJoon = 2, kSora = 3, kNobody = -2;
    ClerkData* joon() const { return ClerkInven::getInstance()->getClerkDataByNpcID(kJoon); }
};

TEST_F(ClerksTest, JoonIsHiredAndSoraSentHomeAndBackToWork) {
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

    // Home they go at once, and back when the server refuses.
    const ClerkData& sora = *ClerkInven::getInstance()->getClerkDataByNpcID(kSora);
    ASSERT_TRUE(sora.m_inShop);
    server.refuse("myclerkputout", 1);
    KivoSendDataClerk::callClerkPutOut(sora.m_clerkId);
    EXPECT_FALSE(sora.m_inShop);
    ASSERT_TRUE(answered());
    EXPECT_TRUE(sora.m_inShop);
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

// An oven without a baker offers who is free, and the player sends him there.
TEST_F(ClerksTest, WhoHasNoOvenWaitsAtHomeUntilHeIsSentToOne) {
    enterShop();
    KivoSendDataClerk::callClerkHire(kJoon, 0, -1, false);
    ASSERT_TRUE(until([this] { return joon(); }));
    EXPECT_FALSE(joon()->m_inShop);
    floor->BackToMenuScene();
    frames(2);
    enterShop();
    EXPECT_FALSE(joon()->m_inShop) << "the next day, too";

    auto* oven = CFurnitureMng::sharedMng()->first<CFurnitureMake>([](const auto&) { return true; });
    ASSERT_TRUE(oven);
    KivoSendDataClerk::callDataClerkFire(oven->getClerkKey(), 0, kSora);
    ASSERT_TRUE(until([&] { return oven->getMakeState() == eRCP_MAKE_FUR_STATE::noClerk; }));
    floor->moveMapAtMapObject(oven->getM_sprite(), 0, 0, 0);
    tap(oven->getM_sprite());
    ASSERT_TRUE(answered());
    EXPECT_EQ(oven->getClerkKey(), -1) << "nobody goes by himself";
    tap("At home");
    EXPECT_TRUE(until([&] { return oven->getClerkKey() == joon()->m_clerkId; }));
}
