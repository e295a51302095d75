// The clerks' screen, used as the player does.
#include "data/staff/NpcManager.h"
#include "commands/staff/KivoSendDataClerk.h"
#include "scene/DemoGame.h"
#include "state/staff/ClerkInven.h"
#include "state/KivoGameData.h"

class ClerksTest : public DemoGame {
protected:
    static constexpr int kJoon = 2, kNobody = -2;
    ClerkData* joon() const { return ClerkInven::getInstance()->getClerkDataByNpcID(kJoon); }
};

TEST_F(ClerksTest, JoonIsHiredAndSentHomeAndBackToWork) {
    enterShop();
    const int64_t gold = KivoGameData::sharedData()->getM_gold();
    floor->onStartEmployee(employeesToHire, kNobody, -1);

    server.refuse("myclerkhire", 1);
    tap("Hire");
    tap("OK");
    ASSERT_TRUE(answered());
    EXPECT_EQ(server.asked("myclerkhire"), 1);
    EXPECT_FALSE(joon());
    server.refuse("myclerkhire", 0);
    tap("OK");
    ASSERT_TRUE(until([this] { return joon(); }));
    EXPECT_EQ(KivoGameData::sharedData()->getM_gold(), gold - 100);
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
