// Requests and answers get lost, come twice, late or cut, and strangers answer: all that is paid and earned counts once.
#include "commands/account/KivoSendDataUser.h"
#include "network/QZCurl.h"
#include "scene/DemoGame.h"
#include "state/KivoGameData.h"

class TroubleTest : public DemoGame, public testing::WithParamInterface<unsigned> {
protected:
    int64_t onServer(const char* money) { return (*server.player())[money]; }

    KivoGameData& player = *KivoGameData::sharedData();
};

TEST_P(TroubleTest, CountsAllMoneyOnce) {
    constexpr int kDeals = 40, kPrice = 5, kPackage = 1000, kSold = 55, kEarned = 7;
    enterShop();
    ASSERT_TRUE(answered());
    QZCurl::sharedQZCurl()->retryAfter = std::chrono::milliseconds(1);
    server.player()->wallet["cash"] = 500;
    const int64_t gold = onServer("gold");
    player.setM_selectGold(1);
    server.makeTrouble(GetParam());
    for (int deal = 0; deal < kDeals; ++deal) {
        KivoSendDataUser::callBuyGold();
        KivoSendDataUser::callBuyCash("receipt", "order-" + std::to_string(deal), "signature", "{}", false, "zunaen.item.2");
        player.saveSaveActivity(kEarned, 0);
        EXPECT_TRUE(deal % 3 != 0 || answered());
    }
    ASSERT_TRUE(answered());
    server.makeTrouble(0);
    ASSERT_TRUE(answered());
    EXPECT_EQ(onServer("cash"), 500 + kDeals * (kSold - kPrice));
    EXPECT_EQ(onServer("gold"), gold + kDeals * (kPackage + kEarned));
    EXPECT_EQ(player.getM_cash(), onServer("cash"));
    EXPECT_EQ(player.getM_gold(), onServer("gold"));
}

INSTANTIATE_TEST_SUITE_P(Seeds, TroubleTest, testing::Range(1u, 7u));
