// Requests and answers get lost, come twice, late or cut, and strangers answer: all that is paid and earned counts
// once.
#include "commands/account/KivoSendDataUser.h"
#include "data/StringDefineDataManager.h"
#include "network/QZCurl.h"
#include "scene/DemoGame.h"
#include "screens/dialogs/PopupManager.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerOffers.h"

// The parameter is the seed for the trouble the server makes, so a run that fails can be repeated
// with the same number.
class TroubleTest : public DemoGame, public testing::WithParamInterface<unsigned> {
protected:
    int64_t onServer(const char* money) { return (*server.player())[money]; }

    PlayerMoney& player = *PlayerMoney::sharedData();
};

class GivenUpTest : public DemoGame {};

TEST_P(TroubleTest, CountsAllMoneyOnce) {
    constexpr int kDeals = 40, kPrice = 5, kPackage = 600, kSold = 55, kEarned = 7;
    enterShop();
    ASSERT_TRUE(answered());
    QZCurl::sharedQZCurl()->retryAfter = std::chrono::milliseconds(1);
    // 40 deals at 5 come to 200, so 500 pays for all of them even if no bought gems arrive in
    // between.
    server.player()->wallet["cash"] = 500;
    const int64_t gold = onServer("gold");
    PlayerOffers::sharedData()->setM_selectGold(1);
    server.makeTrouble(GetParam());
    for (int deal = 0; deal < kDeals; ++deal) {
        KivoSendDataUser::callBuyGold();
        KivoSendDataUser::callBuyCash("receipt", "order-" + std::to_string(deal), "signature", "{}", false,
                                      "zunaen.item.2");
        PlayerEarnings::sharedData()->saveSaveActivity(kEarned, 0);
        // Answers are waited for only at deals 0, 3, 6 and so on, so that the requests of the
        // others overlap.
        EXPECT_TRUE(deal % 3 != 0 || answered());
    }
    ASSERT_TRUE(answered());
    // What is still open is settled under trouble first; then the trouble ends and the rest has to
    // come through before anything is counted.
    server.makeTrouble(0);
    ASSERT_TRUE(answered());
    // Each deal spends 5 and brings 55, so 500 becomes 500 + 40 * 50 = 2500. Gold grows by 40 *
    // (600 + 7) = 24280. A deal lost or counted twice would show in either sum.
    EXPECT_EQ(onServer("cash"), 500 + kDeals * (kSold - kPrice));
    EXPECT_EQ(onServer("gold"), gold + kDeals * (kPackage + kEarned));
    EXPECT_EQ(player.getM_cash(), onServer("cash"));
    EXPECT_EQ(player.getM_gold(), onServer("gold"));
}

// The server has done it, and nobody hears of it: the next session shows what he owns.
TEST_F(GivenUpTest, WhatWasGivenUpShowsInTheNextSession) {
    enterShop();
    ASSERT_TRUE(answered());
    QZCurl::sharedQZCurl()->retryAfter = std::chrono::milliseconds(1);
    server.changeAnswers([](const std::string&) { return std::string("the server failed"); });
    const int64_t gems = (*server.player())["cash"];
    KivoSendDataUser::callBuyCash("receipt", "order-1", "signature", "{}", false, "zunaen.item.2");
    ASSERT_TRUE(until([] { return !KivoSendData::isOpen("checkitem"); }));
    EXPECT_GT((*server.player())["cash"], gems);
    server.changeAnswers({});
    // The game hears nothing of the loss until the server answers properly again; this request
    // brings the message that leads to the menu.
    Request("rdate", Procedure::user).send();
    ASSERT_TRUE(until([] { return PopupManager::getInstance()->getOneButtonType(PopupManager::kDatabaseError); }));
    tap(textOf("SCRIPT_STR_CONFIRM"));
    ASSERT_TRUE(until([] { return KivoUtility::getMenuScene() != nullptr; }));
    goIn();
    EXPECT_EQ(PlayerMoney::sharedData()->getM_cash(), (*server.player())["cash"]);
}

TEST_F(GivenUpTest, WhoeverHasBegunANewSessionByHimselfNeedsNoOther) {
    enterShop();
    ASSERT_TRUE(answered());
    QZCurl::sharedQZCurl()->retryAfter = std::chrono::milliseconds(1);
    server.changeAnswers([](const std::string&) { return std::string("the server failed"); });
    Request("rdate", Procedure::user).send();
    ASSERT_TRUE(until([] { return !KivoSendData::isOpen("rdate"); }));
    server.changeAnswers({});
    // He leaves before any message has come, and goIn has to get through without one.
    floor->startAnew();
    ASSERT_TRUE(until([] { return KivoUtility::getMenuScene() != nullptr; }));
    goIn();
}

// The end of the range is left out: seeds 1 to 6.
INSTANTIATE_TEST_SUITE_P(Seeds, TroubleTest, testing::Range(1u, 7u));
