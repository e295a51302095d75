// Recipes that belong together: the last one of a set is announced, and the whole set brings its reward, once.
#include "scene/DemoGame.h"
#include "screens/decoration/UICollection.h"
#include "screens/recipes/RecipeDPInfo.h"
#include "state/furniture/FurnitureInven.h"
#include "state/recipes/RecipeInven.h"
#include "tests/ui/Shown.h"

// Checks the book of recipe sets against a player who lacks one recipe of a set. The constructor
// changes the server's player before it enters the shop, so the client starts with that state. One
// test learns the missing recipe, takes the reward and counts the lamps; the other turns the pages
// by dragging.
class RecipeSetsTest : public DemoGame {
protected:
    RecipeSetsTest() {
        demo::Player& player = *server.player();
        player["level"] = 8;
        player["gold"] = 100000;
        player.recipes = demo::list();
        // 501 to 504 are known and 505 is not, so the set is one short until the test learns
        // kTarts.
        for (const char* recipe : {"501", "502", "503", "504", "701"}) player.recipes.append(demo::list(recipe, "1", "0"));
        enterShop();
    }
    static UICollection* book() { return findOnFloor<UICollection>(); }
    static bool shows(const char* element) { return book()->element(element)->isVisible(); }

    static constexpr int kBreads = 1, kTarts = 505, kLamp = 23302;
};

TEST_F(RecipeSetsTest, TheLastRecipeBringsTheReward) {
    const auto lamps = [] {
        // The inventory gives null for a lamp that isn't there, which counts as 0.
        const auto* lamp = FurnitureInven::getInstance()->get(kLamp);
        return lamp ? lamp->count : 0;
    };
    const int before = lamps();
    UICollection::open(kBreads);
    frames(60);
    EXPECT_TRUE(shows("btn_reward_view") && shows("bg_dp_learn_5"));
    tap(book()->element("btn_reward_view"));
    tap("OK");
    // The view button may show the reward, but must send no request while a recipe is missing.
    EXPECT_EQ(server.asked("setreward"), 0) << "one is missing";
    tap(book()->element("bg_dp_learn_5"));  // to the recipe book
    ASSERT_TRUE(until([] { return !book(); }));
    RecipeDPInfo::find(false, kTarts, 1)->learn(false);
    ASSERT_TRUE(answered());
    tap("OK");
    EXPECT_TRUE(read("They belong together: see your recipe sets!"));
    tap("OK");

    UICollection::open(kBreads);
    frames(60);
    tap(book()->element("btn_reward_receive"));
    tap("OK");
    ASSERT_TRUE(answered());
    // Counting from the earlier number makes the test independent of lamps already owned.
    EXPECT_EQ(lamps(), before + 1);
    EXPECT_TRUE(shows("btn_reward_complete"));
    EXPECT_FALSE(shows("btn_reward_receive"));
}

TEST_F(RecipeSetsTest, AreLeafedThroughByTheWheelAlone) {
    const auto page = [] { return shown<Label>(book()->element("bg_ribbon")).front()->text(); };
    UICollection::open(kBreads);
    tap("Birthday table");
    EXPECT_EQ(page(), "Breakfast table") << "its entries take no taps";

    constexpr int kSteps = 10;
    // Taken once before the drag, because the entry moves along with the wheel.
    const Point from = read("Birthday table")->worldBox().middle();
    engine::app().touchDown(from);
    for (int i = 1; i <= kSteps; ++i) {
        // Ten moves of 6 units make 60 in all, with two frames after each, so that the wheel
        // follows a path and not one jump.
        engine::app().touchMove(from - Point{0, 6.0f * static_cast<float>(i)});
        frames(2);
    }
    engine::app().touchUp();
    EXPECT_TRUE(until([&] { return page() == "Birthday table"; }));
}
