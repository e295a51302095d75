// Runs one guided tutorial at a time. Whoever starts it sets the first and the last step and what follows; each screen
// that it opens adds its own steps and lets it go on.
//
//     tutorial->pause();                              // a step has opened the farm
//     …
//     tutorial->setObject(FarmStep::hearHowToPlant, {.row = 1, .part = 3});  // the farm's own
//     tutorial->setParent(this, Z::top);
//     tutorial->resume();
#pragma once

#include <map>
#include <set>

#include "core/Lasting.h"
#include "ui/tutorial/GuideTutorial.h"

class GuideTutorialManager : public Lasting<GuideTutorialManager, Until::floorEnds> {
public:
    void init(GuideTutorial::Type type);           // with no steps yet
    void purgeManager() { forget(); }
    void setObject(int number, GuideTutorial::Plan plan) { m_steps[number] = std::move(plan); }
    void run(Node* parent, int z);                 // the current step; null: the running scene
    void setParent(Node* parent, int z);
    static void toTop();                           // for steps of a screen: above all that is open on the floor
    void pause() { m_isPaused = m_type != GuideTutorial::kNone; }
    void resume();
    void noteWayOut() { m_isLeft = true; }         // the back key was pressed: perhaps nobody will resume it

    bool isNull() const { return m_type == GuideTutorial::kNone; }
    bool isRunning(int type) const { return !isNull() && m_type == type; }
    int getType() const { return m_type; }
    bool getIsRun() const { return m_isRun; }      // features of the shop hold back meanwhile
    void setIsRun(bool on) { m_isRun = on; }
    int getStep() const { return m_step; }
    void setStep(int step) { m_step = step; }      // a step's end may lead elsewhere than to the next one
    void setLastStep(int step) { m_lastStep = step; }
    void setOnCompletedListener(Callback<> ended) { m_ended = std::move(ended); }

private:
    void forget() override;
    void runStep();
    void stepDone(int number);
    bool isLost() const;
    void stepBack();                               // to the latest one whose screen is still open

    GuideTutorial::Type m_type = GuideTutorial::kNone;
    int m_step = 0, m_lastStep = 0;
    bool m_isPaused = false, m_isWaiting = false, m_isRun = false, m_isLeft = false;
    std::map<int, GuideTutorial::Plan> m_steps;
    std::set<int> m_ofFloor;                       // those that no screen has brought
    Ptr<Node> m_container;
    Callback<> m_ended;
};

// What screens with steps of their own have in common.
class GuideTutorialObject {
public:
    virtual ~GuideTutorialObject() = default;
    virtual void initGuideTutorial() {}            // adds the screen's steps, if its tutorial runs
};
