/*
 * Plays a guided tour on a bare stage: targets are set for its steps, the tour is run, and taps
 * and server answers move it on. The targets share one button and differ in the letter they add to
 * a string, so that string tells which steps were touched and in what order. A step without a
 * target holds the tour until a screen supplies one and resumes it.
 */
#include "engine/Stage.h"
#include "engine/TouchDispatcher.h"
#include "engine/Widget.h"
#include "ui/QuickTaps.h"
#include "ui/tutorial/GuideTutorialManager.h"

using Step = GuideTutorial::BattleZoneStep;

class TutorialTest : public Stage {
protected:
    TutorialTest() {
        button = make<engine::Widget>(Size{60, 40});
        button->setPosition(300, 200);
        scene->add(button);
        // The manager is one object for the whole program, so what an earlier test left in it is
        // purged before the tour and its first step are set.
        tutorial.purgeManager();
        tutorial.init(GuideTutorial::kBattleZone);
        tutorial.setStep(Step::chooseSlot);
    }
    GuideTutorial::Target touch(const char* name) {
        return {GuideTutorial::boxOf(button), {button, [this, name] { done += name; }}};
    }
    void tap(Point at) {
        engine::app().tap(at);
        frames(2);
    }

    GuideTutorialManager& tutorial = *GuideTutorialManager::getInstance();
    engine::Widget* button;
    std::string done;
};

TEST_F(TutorialTest, LeadsFromTouchToTouchAndWaitsForTheScreenThatHasTheNextStep) {
    // Two targets take two taps; the third tap finds none and changes nothing. The tour stays at
    // setOut until its target is set and resume() is called.
    tutorial.setObject(Step::chooseSlot, touch("a"));
    tutorial.setObject(Step::chooseHero, touch("b"));
    tutorial.setObject(GuideTutorial::KioskStep::openAdverts, touch("x"));  // of another one, at the same place
    tutorial.run(scene, 6);
    frames(1);
    tap({20, 20});
    EXPECT_EQ(done, "");
    tap({300, 200});
    EXPECT_EQ(done, "a");
    tap({300, 200});
    tap({300, 200});
    EXPECT_EQ(done, "ab");
    EXPECT_TRUE(tutorial.isAt(Step::setOut));

    tutorial.setObject(Step::setOut, touch("c"));
    tutorial.resume();
    frames(1);
    tap({300, 200});
    EXPECT_EQ(done, "abc");
}

TEST_F(TutorialTest, GoesOnWhereThereIsNothingToTouchAndOnceTheServerHasAnswered) {
    // An empty box means that there is nothing to point at, so the tour passes this step without a
    // tap.
    tutorial.setObject(Step::chooseSlot, {[] { return Rect{}; }});
    tutorial.setObject(Step::chooseHero, touch("b"));
    tutorial.setObject(Step::setOut, touch("c"));
    tutorial.setObject(Step::leaveBattle, touch("d"));
    tutorial.run(scene, 6);
    frames(1);
    EXPECT_TRUE(tutorial.isAt(Step::chooseHero));
    tap({300, 200});
    tap({300, 200});
    frames(200);                                   // the next arrow takes its time
    tap({300, 200});
    EXPECT_EQ(done, "bc");
    EXPECT_FALSE(tutorial.asksFor(Learned::boxPacked));
    // The target of leaveBattle was there from the start, but its letter is added only after the
    // server's answer for the battle has come.
    ASSERT_TRUE(tutorial.asksFor(Learned::battle));
    tutorial.answered(Learned::battle);
    frames(200);
    tap({300, 200});
    EXPECT_EQ(done, "bcd");
}

TEST_F(TutorialTest, PointsAtNothingThatIsDoneBeforeItsArrowIsTouched) {
    tutorial.setStep(Step::setOut);
    tutorial.setObject(Step::setOut, touch("a"));
    tutorial.setObject(Step::leaveBattle, touch("b"));
    tutorial.run(scene, 6);
    frames(1);
    // The answer arrives before the arrow at setOut was touched. The tour must leave that step
    // without running its command, so "a" does not appear and the tap goes to the next target.
    tutorial.answered(Learned::battle);
    frames(200);  // the next arrow takes its time
    tap({300, 200});
    EXPECT_EQ(done, "b");
    EXPECT_TRUE(tutorial.isAt(Step::closeMap));
}

TEST_F(TutorialTest, ATapOnWhatTheMentorSpeaksOfEndsHerWordsAndCounts) {
    // A tap on the coming target ends the words and runs its command as well; one beside it just
    // ends the words. The rounds share one fixture, so the letters and the manager are cleared
    // each time.
    for (const auto& [at, expected] : {std::pair{Point{300, 200}, "a"}, {Point{20, 20}, ""}}) {
        done.clear();
        tutorial.purgeManager();
        tutorial.init(GuideTutorial::kBattleZone);
        tutorial.setStep(Step::hearWhoGoes);
        tutorial.setObject(Step::chooseSlot, touch("a"));
        tutorial.setObject(Step::chooseHero, touch("b"));
        tutorial.run(scene, 6);
        frames(60);                                // so that nothing is tapped away unread
        EXPECT_TRUE(tutorial.isAt(Step::hearWhoGoes));
        tap(at);
        EXPECT_FALSE(tutorial.isAt(Step::hearWhoGoes));
        EXPECT_EQ(done, expected);
    }
}

TEST_F(TutorialTest, GoesOnForWhoeverTapsOnAndOn) {
    engine::touches().setWindowOf(&windowOf);
    tutorial.setStep(Step::hearWhoGoes);
    tutorial.setObject(Step::chooseSlot, touch("a"));
    tutorial.setObject(Step::chooseHero, touch("b"));
    tap({300, 200});
    engine::touches().windowChanged();  // it was a key of a window that has gone
    tutorial.run(scene, 6);
    // Each round takes 13 frames, two in tap() and eleven here. The limit of twelve taps ends the
    // loop if the tour gets stuck, and the check below then fails.
    for (int quarters = 0; quarters < 12 && done != "ab"; ++quarters, frames(11)) tap({300, 200});
    EXPECT_EQ(done, "ab");
}
