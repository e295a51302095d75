/*
 * Plays the passing of time by hand: step(seconds) is one frame, and the tests check in which
 * frame a callback comes and how many seconds it is handed. They share the one scheduler() and
 * tell their timers apart by target together with a function or a name. Clerk writes down what it
 * is handed, negated when it comes through update().
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <thread>

#include "engine/Node.h"
#include "engine/Scheduler.h"

using namespace engine;

namespace {

using Times = std::vector<float>;

// Notes the seconds that each call is handed.
struct Clerk : Ref {
    Times calls;
    void tick(float seconds) { calls.push_back(seconds); }
    void update(float seconds) { calls.push_back(-seconds); }
};

void steps(int count, float seconds) {
    for (int i = 0; i < count; ++i) scheduler().step(seconds);
}

}  // namespace

TEST(Scheduler, CallsAfterWholeIntervalsAndCarriesTheRest) {
    const struct {
        float interval, step;
        int steps;
        Times calls;
    } cases[] = {
        {0, 0.5f, 2, {0.5f, 0.5f}},
        {1, 0.25f, 7, {1}},
        {1, 0.75f, 4, {1.5f, 0.75f, 0.75f}},       // at 1.5, 2.25 and 3: seconds do not drift
        {1, 2.5f, 2, {1, 1.5f, 0.5f, 1, 1}},       // on a slow machine, too
        {1, 1.0f / 60, 60 * 60, Times(60, 1.0f)},  // a minute has sixty seconds
    };
    // With frames of 2.5 s the first one holds the calls due at 1 and 2. They are handed 1 and
    // 1.5, as the last call takes the rest of the frame with it. The second frame holds those due
    // at 3, 4 and 5, which get 0.5, 1 and 1: together the 5 s that have passed.
    for (const auto& c : cases) {
        Clerk clerk;
        scheduler().every(c.interval, {&clerk, &Clerk::tick});
        steps(c.steps, c.step);
        ASSERT_EQ(clerk.calls.size(), c.calls.size()) << "every " << c.interval << " by " << c.step;
        for (size_t i = 0; i < c.calls.size(); ++i) EXPECT_NEAR(clerk.calls[i], c.calls[i], 1e-4);
    }
}

TEST(Scheduler, EndsWithinALongFrame) {
    Clerk clerk;
    int calls = 0;
    const auto stopAfterTwo = [&] {
        // Stops its own timer from within the call, with 58 more calls due in the same frame.
        if (++calls == 2) scheduler().stop(&clerk, "two");
    };
    scheduler().every(1, {&clerk, stopAfterTwo}, "two");
    scheduler().every(1, {&clerk, &Clerk::tick}, "three", 3);
    steps(2, 60);
    EXPECT_EQ(calls, 2);
    // The count ends this timer at 3 s, so the last call is handed 1 and not what remains of the
    // 60 s frame.
    EXPECT_EQ(clerk.calls, (Times{1, 1, 1}));
}

TEST(Scheduler, SchedulingAgainNeverDoubles) {
    Clerk clerk;
    scheduler().every(1, {&clerk, &Clerk::tick});
    steps(3, 0.25f);
    scheduler().every(0.5f, {&clerk, &Clerk::tick});  // keeps the 0.75 s
    steps(1, 0.25f);
    // One call with the whole second, not two with half a second each.
    EXPECT_EQ(clerk.calls, Times{1});
    // A timer without a name is found by target and method, so an equal callback made anew will
    // do.
    scheduler().stop(Callback<float>{&clerk, &Clerk::tick});
    EXPECT_FALSE(scheduler().runs(Callback<float>{&clerk, &Clerk::tick}));
    steps(9, 1);
    EXPECT_EQ(clerk.calls.size(), 1u);

    std::string said;
    const auto say = [&](const char* word) { return Callback<float>{&clerk, [&said, word] { said += word; }}; };
    scheduler().once(1, say("old"), "hint");
    steps(3, 0.25f);
    // Unlike every(), a one-shot starts its wait afresh: had it kept the 0.75 s, "new" would be
    // said a quarter of a second later, within the next three steps.
    scheduler().once(1, say("new"), "hint");
    scheduler().once(1, say("other"), "else");
    steps(3, 0.25f);
    EXPECT_EQ(said, "");
    steps(9, 0.25f);
    EXPECT_EQ(said, "newother");
    EXPECT_FALSE(scheduler().runs(&clerk, "hint"));
}

TEST(Scheduler, OneShotOfNoDelayFiresInTheNextFrame) {
    Clerk clerk;
    int fired = 0;
    Callback<float> again;
    again = {&clerk, [&] {
                 if (++fired < 3) scheduler().once(0, again, "again");
             }};
    // The closure runs inside the first step, yet its timer has to wait for the second, hence the
    // leading 0 below. Each firing then asks for the next one, which again must not come in the
    // same frame.
    scheduler().onMainThread([&] { scheduler().once(0, again, "again"); });
    for (const int expected : {0, 1, 2, 3, 3}) {
        scheduler().step(1);
        EXPECT_EQ(fired, expected);
    }

    scheduler().beginFrame();  // as a button does, before the frame's timers
    scheduler().once(0, {&clerk, &Clerk::tick});
    scheduler().step(5);
    EXPECT_EQ(clerk.calls, Times{});
    // Handed 1 and not 6: the frame in which the timer was made does not count.
    scheduler().step(1);
    EXPECT_EQ(clerk.calls, Times{1});
}

TEST(Scheduler, UpdateAndTimerOnOneFunctionLiveSideBySide) {
    Clerk first, second;
    scheduler().everyFrame({&second, &Clerk::tick}, 1);
    scheduler().everyFrame({&first, &Clerk::update}, -1);
    scheduler().everyFrame({&first, &Clerk::update}, -1);
    // The per-frame function was added twice but counts once, which gives 3 calls; this timer adds
    // its 2 on the same function.
    scheduler().every(0, {&first, &Clerk::update}, {}, 2);
    steps(3, 1);
    EXPECT_EQ(first.calls.size(), 3u + 2u);
    scheduler().pause(&first);
    // Pauses do not add up: a single resume() below is enough.
    scheduler().pause(&first);
    steps(1, 1);
    scheduler().resume(&first);
    steps(1, 1);
    EXPECT_EQ(first.calls.size(), 6u);
    scheduler().stopAll(&first);
    steps(1, 1);
    EXPECT_EQ(first.calls.size(), 6u);
    EXPECT_EQ(second.calls.size(), 6u);
}

TEST(Scheduler, SurvivesWhateverItsTimersDo) {
    int died = 0;
    struct Screen : Ref {
        explicit Screen(int& died) : m_died(died) {}
        ~Screen() override { ++m_died; }
        void close() {
            // Gives back the reference that new gave. The object must last until this call
            // returns, and the timer set on the next line must never reach it.
            release();
            scheduler().once(0, {this, &Screen::close});
            closed = true;  // still there
        }
        bool closed = false;
        int& m_died;
    };
    std::vector<Screen*> screens;
    for (int i = 0; i < 4; ++i) screens.push_back(new Screen(died));
    for (Screen* screen : screens) scheduler().every(1, {screen, &Screen::close});
    scheduler().once(1, {screens[0], [&] { screens.clear(); }});  // dropped with its target
    // Has to come before the timers of the same step, so that the last screen is spared its
    // close() and is still there to be released at the end.
    scheduler().everyFrame({screens[1], [&, last = screens[3]] { scheduler().stopAll(last); }});
    steps(3, 1);
    EXPECT_EQ(died, 3);
    EXPECT_EQ(screens.size(), 4u);
    screens[3]->release();
    EXPECT_EQ(died, 4);
}

TEST(Scheduler, TimersOfANodeWaitOffStage) {
    Node node;
    Times calls;
    node.once(1, {&node, [&](float seconds) { calls.push_back(seconds); }});
    steps(5, 1);
    EXPECT_EQ(calls, Times{});
    // The 5 s off stage are not made up for: the wait begins here and is over after two steps of
    // 0.5 s.
    node.onEnter();
    steps(3, 0.5f);
    EXPECT_EQ(calls, Times{1});
    node.onExit();
}

TEST(Scheduler, ClosuresOfOtherThreadsRunOnceAndInOrder) {
    std::vector<int> order;
    const auto main = std::this_thread::get_id();
    std::thread([&] {
        for (int i = 0; i < 1000; ++i)
            scheduler().onMainThread([&, i] {
                EXPECT_EQ(std::this_thread::get_id(), main);
                order.push_back(i);
                // Queued while the queue is being worked off, so it has to wait for a later step:
                // 1000 closures after the first, 1001 afterwards.
                if (i == 0) scheduler().onMainThread([&] { order.push_back(1000); });
            });
    }).join();
    steps(1, 0);
    EXPECT_EQ(order.size(), 1000u);
    steps(2, 0);
    EXPECT_EQ(order.size(), 1001u);
    EXPECT_TRUE(std::ranges::is_sorted(order));
}
