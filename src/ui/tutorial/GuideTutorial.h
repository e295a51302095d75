// The guided tutorials teach one feature at a time, in numbered steps: the mentor speaks, or an arrow points at what to
// touch. Each screen brings the steps that belong to it.
//
//     tutorial->setObject(FarmStep::hearHowToPlant, {.row = 1, .part = 3});                                  // the mentor speaks
//     tutorial->setObject(FarmStep::plant, {.target = boxOf(m_btnPlant), .completed = {this, &UIFarm::plant}});
#pragma once

#include "core/Engine.h"
#include "engine/Node.h"
#include "ui/tutorial/GuideTutorialSteps.h"

namespace GuideTutorial {

enum Type {
    kNone, kFarm, kRecipeCreate, kStand, kClerkHire, kRecipeLearn, kDisplay, kKiosk, kOrders, kRecruit, kBattleZone,
    kPackCenter, kEquipment, kEnhance
};
enum ArrowDirection { kUp = 1, kDown = 2, kLeft = 3, kRight = 4 };  // where it points

// Asked again and again while the arrow is shown; an empty box for nothing to touch.
using Box = engine::CallbackTo<Rect>;

// What one step shows.
struct Plan {
    int row = 0, part = -1;             // the mentor's line in the tutorial table; -1: he is silent
    Box target{};                       // where the arrow points
    ArrowDirection arrow = kDown;
    Point offset{};                     // of the arrow, or without one of the mentor
    float delay = 0;                    // seconds
    Callback<> prepared{};              // just before it shows
    Callback<> completed{};             // the player has done it
};

// The whole window: while it is on stage, nothing below can be touched.
class StepObject : public Node {
public:
    StepObject(Plan plan, Callback<> done);
    void start();                       // after its delay
    void onComplete();                  // once

private:
    void show();
    void leaveOut();                    // there is nothing to touch: the tutorial goes on without this step
    void showArrow(bool isTouchable);

    const Plan m_plan;
    Callback<> m_done;
    bool m_isCompleted = false;
};

inline Box boxOf(Node* node) {
    if (!node) return [] { return Rect{}; };
    return {node, [node] { return node->isRunning() ? node->worldBox() : Rect{}; }};  // not once its screen is closed
}

}  // namespace GuideTutorial
