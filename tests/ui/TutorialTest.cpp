#include "engine/Stage.h"
#include "engine/Widget.h"
#include "ui/tutorial/GuideTutorialManager.h"

class TutorialTest : public Stage {
protected:
    TutorialTest() {
        button = make<engine::Widget>(Size{60, 40});
        button->setPosition(300, 200);
        scene->add(button);
        tutorial.purgeManager();
        tutorial.init(GuideTutorial::kFarm);
        tutorial.setStep(1);
        tutorial.setLastStep(4);
        tutorial.setOnCompletedListener({button, [this] { ended = true; }});
    }
    GuideTutorial::Plan touch(const char* name) {
        return {.target = GuideTutorial::boxOf(button), .completed = {button, [this, name] { done += name; }}};
    }
    void tap(Point at) {
        engine::app().tap(at);
        frames(2);
    }

    GuideTutorialManager& tutorial = *GuideTutorialManager::getInstance();
    engine::Widget* button;
    std::string done;
    bool ended = false;
};

TEST_F(TutorialTest, LeadsFromTouchToTouchAndWaitsForTheScreenThatHasTheNextStep) {
    tutorial.setObject(1, touch("a"));
    tutorial.setObject(2, touch("b"));
    tutorial.run(scene, 6);
    frames(1);
    tap({20, 20});
    EXPECT_EQ(done, "");
    tap({300, 200});
    EXPECT_EQ(done, "a");
    tap({300, 200});
    EXPECT_EQ(done, "ab");
    EXPECT_EQ(tutorial.getStep(), 3);

    tutorial.setObject(3, touch("c"));
    tutorial.setObject(4, touch("d"));
    tutorial.resume();
    frames(1);
    tap({300, 200});
    EXPECT_FALSE(ended);
    tap({300, 200});
    EXPECT_EQ(done, "abcd");
    EXPECT_TRUE(ended);
}

TEST_F(TutorialTest, GoesOnWhereThereIsNothingToTouchAndRestsWhilePaused) {
    tutorial.setObject(1, {.target = [] { return Rect{}; }});
    auto second = touch("b");
    second.completed = {button, [this] { tutorial.pause(); }};
    tutorial.setObject(2, second);
    tutorial.setObject(3, touch("c"));
    tutorial.run(scene, 6);
    frames(1);
    EXPECT_EQ(tutorial.getStep(), 2);
    tap({300, 200});
    tap({300, 200});
    EXPECT_EQ(done, "");
    tutorial.resume();
    frames(1);
    tap({300, 200});
    EXPECT_EQ(done, "c");
}
