// The clerks' screen, used as the player does.
#include <tuple>

#include "data/staff/NpcManager.h"
#include "commands/staff/KivoSendDataClerk.h"
#include "data/furniture/FurnitureKind.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFunc.h"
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
    // Looked up anew at each call, as there is no entry (null) until the hire has gone through.
    ClerkData* joon() const { return ClerkInven::getInstance()->getClerkDataByNpcID(kJoon); }
};

TEST_F(ClerksTest, JoonIsHiredAndSoraSentHomeAndBackToWork) {
    enterShop();
    const int64_t gold = PlayerMoney::sharedData()->getM_gold();
    floor->onStartEmployee(employeesToHire, kNobody, -1);

    // With 1 the server turns the hire down until the 0 below lifts that. The request is counted
    // all the same, so one asked and no Joon means that it was sent and refused.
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
    // sora refers to the entry itself, not to a copy, so the checks below see it change before and
    // after the answer.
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
    // Adding the negative of all the gold leaves 0, so the hire can't be paid and the way to the
    // gem shop is offered.
    player.addGold(-player.getM_gold());
    floor->onStartEmployee(employeesToHire, kNobody, -1);
    tap("Hire");
    tap("Gem shop");
    const auto shop = [] { return findOnFloor<CPannelAddCashGoldNew>(); };
    ASSERT_TRUE(until(shop));
    tap(shop()->element("btn_close"));
    // 500 is enough for Joon, who costs 100 above. The second tap must work without
    // onStartEmployee being called again: the list has to be still there under the closed shop.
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
    // -1 means no figure in the shop. Putting her in has to give her a new one, though the -1
    // passed below names no piece for her.
    EXPECT_EQ(yuna.m_charIndex, -1);
    KivoSendDataClerk::callClerkPutIn(yuna.m_clerkId, -1);
    ASSERT_TRUE(answered());
    EXPECT_TRUE(yuna.m_inShop);
    EXPECT_NE(yuna.m_charIndex, -1) << "she is seen in the shop";
}

// An oven without a baker offers who is free, and the player sends him there. So does the counter.
TEST_F(ClerksTest, WhoHasNoPlaceWaitsAtHomeUntilHeIsSentToOne) {
    // The level goes to the server's player before the shop is entered, so that the game starts
    // with it.
    constexpr int kMina = 1, kHana = 6, kHanasLevel = 8, kBreadOven = 13;
    (*server.player())["level"] = kHanasLevel;
    enterShop();
    const auto clerk = [](int npc) { return ClerkInven::getInstance()->getClerkDataByNpcID(npc); };
    for (const int npc : {kJoon, kHana}) {
        KivoSendDataClerk::callClerkHire(npc, 0, -1, false);
        ASSERT_TRUE(until([&] { return clerk(npc); }));
        EXPECT_FALSE(clerk(npc)->m_inShop);
    }
    // The shop is left and entered again to see that coming back doesn't give the two a place
    // either.
    floor->BackToMenuScene();
    frames(2);
    enterShop();
    // Each round has a kind of piece, the clerk who leaves it and the one who waits: Sora (3)
    // leaves oven 13 to Joon (2), then Mina (1) leaves the counter to Hana (6).
    for (const auto& [kind, before, next] : {std::tuple{kBreadOven, kSora, kJoon}, {int{kindCounter}, kMina, kHana}}) {
        EXPECT_FALSE(clerk(next)->m_inShop) << "the next day, too";
        auto* place = CFurnitureMng::sharedMng()->first<FurnitureFunc>(
            [&](const auto& one) { return one.getKind() == kind && one.isMainFurniture(); });
        ASSERT_TRUE(place);
        KivoSendDataClerk::callDataClerkFire(place->getClerkKey(), 0, before);
        // A key of -1 means that nobody works there; the tap must wait for it, or the piece would
        // still have its clerk.
        ASSERT_TRUE(until([&] { return place->getClerkKey() == -1; }));
        play(120);                                 // the shop looks only now and then
        floor->moveMapAtMapObject(place->getM_sprite(), 0, 0, 0);
        tap(place->getM_sprite());
        ASSERT_TRUE(answered());
        EXPECT_EQ(place->getClerkKey(), -1) << "nobody goes by himself";
        tap("At home");
        EXPECT_TRUE(until([&] { return place->getClerkKey() == clerk(next)->m_clerkId; }));
        tapWayOut();
    }
}
