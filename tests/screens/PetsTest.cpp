// The pets' own screen, used as the player does.
#include "scene/DemoGame.h"
#include "screens/farm/UIPetManagement.h"
#include "state/mercenary/PetDataManager.h"
#include "state/player/PlayerMoney.h"
#include "ui/Popups.h"

// Raises one pet from grade 2 to 3 through its own window and compares what the client shows with
// what the demo server has booked. The pet's level is written into the server's record first, then
// the shop is entered, and the window is opened on the selected pet.
class PetsTest : public DemoGame {
protected:
    PetsTest() : DemoGame(builtWorld(), "grown") {}
};

TEST_F(PetsTest, GrowUpAtTheLastLevelOfTheirGradeAndAreCelebrated) {
    constexpr int kPudding = 1, kLevel = 3;
    demo::Value& own = server.player()->more["pets"][kPudding];
    own[kLevel] = 10;
    enterShop();
    ASSERT_TRUE(answered());
    auto& pets = *PetDataManager::getInstance();
    const auto grade = [&] { return pets.getUserPetData(kPudding)->grade; };
    ASSERT_EQ(grade(), 2);
    pets.setSelectedPetPosition(kPudding);
    const int64_t gold = PlayerMoney::sharedData()->getM_gold();
    openPopup(new UIPetManagement, {.tag = Tag::pet, .z = Z::screen});
    tap("Growth");

    // The refused try comes first: grade stays 2 and nothing is celebrated. Refusal 0 lifts it, so
    // the same button then works.
    server.refuse("mypetgradeup", 1);
    tap("Grow up!");
    ASSERT_TRUE(answered());
    EXPECT_EQ(grade(), 2);
    EXPECT_FALSE(read("Look how it has grown!"));
    server.refuse("mypetgradeup", 0);
    tap("Grow up!");
    ASSERT_TRUE(until([] { return read("Look how it has grown!"); }));
    EXPECT_EQ(grade(), 3);
    tap("Look how it has grown!");
    EXPECT_TRUE(until([] { return !read("Look how it has grown!"); }));
    EXPECT_TRUE(findOnFloor<UIPetManagement>());
    // The gold was noted before both tries, and the client's sum must match the server's wallet.
    EXPECT_LT(PlayerMoney::sharedData()->getM_gold(), gold);
    EXPECT_EQ(server.player()->wallet["gold"], PlayerMoney::sharedData()->getM_gold());
}
