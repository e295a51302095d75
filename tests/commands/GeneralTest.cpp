// The oldest requests, which name their fields, and their answers.
#include "network/KivoSendData.h"
#include "scene/DemoGame.h"
#include "state/player/PlayerFriends.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerOffers.h"

// Sends letters, earnings and purchases to the demo server and compares the client's money,
// letters and offers with what must follow. The constructor enters the shop before each test.
class GeneralTest : public DemoGame {
protected:
    GeneralTest() { enterShop(); }
    PlayerMoney& player = *PlayerMoney::sharedData();
    PlayerFriends& friends = *PlayerFriends::sharedData();
};

TEST_F(GeneralTest, LettersAreWrittenReadAndThrownAway) {
    for (const char* letter : {"Nice rolls!", "Come and see me."}) KivoSendData::callLetterSend(letter, 1);
    KivoSendData::callInbox();
    ASSERT_TRUE(answered());
    ASSERT_EQ(friends.letters.size(), 2u);
    KivoSendData::callLetterRemove(1);
    // Asks for the letters again, so that the count comes from the server.
    KivoSendData::callInbox();
    ASSERT_TRUE(answered());
    EXPECT_EQ(friends.letters.size(), 1u);
}

TEST_F(GeneralTest, EarningsAndPurchasesAgreeWithTheServer) {
    const int64_t gold = player.getM_gold();
    KivoSendData::callSaveActivityNotLevelUp(30, 2);
    ASSERT_TRUE(answered());
    EXPECT_EQ(player.getM_gold(), gold + 30);

    constexpr int kWingsForAnHour = 41;
    (*server.player())["cash"] = 5;
    // The 5 cash pays for one purchase only. A second hour would put the end 7200 seconds ahead,
    // far outside the 600 allowed below.
    for (int i = 0; i < 2; ++i) KivoSendData::callPurchaseFunctionalItem(kWingsForAnHour);
    ASSERT_TRUE(answered());
    EXPECT_EQ(player.getM_cash(), 0);
    EXPECT_NEAR(PlayerOffers::sharedData()->getM_remainWing(), server.now() + 3600, 600)
        << "the second purchase was refused";
}
