// One step of a guided tutorial on the screen: the mentor speaks, or an arrow points at what to touch.
#pragma once

#include "core/Engine.h"
#include "engine/Node.h"
#include "ui/tutorial/GuideTutorialSteps.h"

namespace GuideTutorial {

// Asked again and again while the arrow is shown; an empty box for nothing to touch.
using Box = engine::CallbackTo<Rect>;

// What a step points at, on the screen that has it.
struct Target {
    Box at{};
    Callback<> touched{};               // as if the player had used it himself; the end of the mentor's words, too
    Callback<> prepared{};              // just before it shows
};

// What one step shows.
struct Plan {
    int row = 0, part = -1;             // the mentor's line in the tutorial table; -1: she is silent
    Box target{};                       // where the arrow points
    ArrowDirection arrow = kDown;
    Point offset{};                     // of the arrow, or without one of the mentor
    float delay = 0;                    // seconds
    Callback<> prepared{};              // just before it shows
    Callback<> completed{};             // the player has done it
    Callback<Point> read{};             // before that: where he tapped her words away
};

// The whole window: while it is on stage, nothing below can be touched.
class StepObject : public Node {
public:
    StepObject(Plan plan, Callback<> done);
    void start();                       // after its delay
    void onComplete();                  // once
    void leaveOut();                    // there is nothing to touch: the tutorial goes on without this step
    void touchedAt(Point at);           // with the tap that ended the words before it

private:
    void show();
    void missed(Touch& touch);
    void end();
    void showArrow(bool isTouchable);

    const Plan m_plan;
    Callback<> m_done;
    Ptr<Node> m_arrow;
    bool m_isCompleted = false;
};

inline Box boxOf(Node* node) {
    if (!node) return [] { return Rect{}; };
    return {node, [node] { return node->isRunning() ? node->worldBox() : Rect{}; }};  // not once its screen is closed
}

}  // namespace GuideTutorial
