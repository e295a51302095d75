// Runs one guided tutorial at a time. The screens say where its arrows point:
//
//     void UIDisplay::initGuideTutorial() {       // as soon as the screen is there
//         auto* tutorial = GuideTutorialManager::getInstance();
//         tutorial->setObject(RecipeCreateStep::displayBread, {boxOf(first), {this, &UIDisplay::displayFirst}});
//         tutorial->resume();
//     }
#pragma once

#include <map>
#include <optional>
#include <set>

#include "core/Lasting.h"
#include "ui/tutorial/GuideTutorial.h"

struct LessonLost {};                              // news: nobody will go on with it, so it begins anew

class GuideTutorialManager : public Lasting<GuideTutorialManager, Until::floorEnds> {
public:
    void init(GuideTutorial::Type type);           // at its first step, and without a target yet
    void purgeManager() { forget(); }
    // Nothing when another tutorial runs, or none.
    template <class Step>
    void setObject(Step step, GuideTutorial::Target target) {
        if (isOf(m_type, step)) m_targets[static_cast<int>(step)] = std::move(target);
    }
    template <class Step>
    void setStep(Step step) {                      // goes on there
        if (isOf(m_type, step)) m_step = static_cast<int>(step);
    }
    void setLastStep() { m_step = chapter().last(); }
    bool canPoint() const;                         // at all that is known, from the current step on
    void run(Node* parent, int z);                 // the current step; null: the running scene
    void pause() { m_isPaused = !isNull(); }
    void resume();                                 // by a screen that is there now
    // What one of its steps asks for is done, and the server has said so: it goes on after that step.
    bool asksFor(int learned) const { return !isNull() && chapter().asking(learned); }
    void noteAnswer(int learned) { m_answered = chapter().asking(learned)->number; }  // nobody can do that again
    void answered(int learned);
    bool isShown() const { return m_container && m_container->childCount() > 0; }  // it speaks, or an arrow points
    void noteWayOut() { m_isLeft = !isShown(); }   // the back key was pressed: perhaps nobody will resume it

    bool isNull() const { return m_type == GuideTutorial::kNone; }
    bool isRunning(int type) const { return !isNull() && m_type == type; }
    int getType() const { return m_type; }
    bool getIsRun() const { return m_isRun; }      // features of the shop hold back meanwhile
    void setIsRun(bool on) { m_isRun = on; }
    int getStep() const { return m_step; }
    template <class Step>
    bool isAt(Step step) const {
        return isOf(m_type, step) && m_step == static_cast<int>(step);
    }
    template <class Step>
    bool isBefore(Step step) const {
        return isOf(m_type, step) && m_step < static_cast<int>(step);
    }
    void setOnCompletedListener(Callback<> ended) { m_ended = std::move(ended); }

private:
    static Callback<> takeReward();                // what waits for one (GuideTutorialHelper)

    void forget() override;
    const GuideTutorial::Chapter& chapter() const { return GuideTutorial::chapterOf(m_type); }
    void setParent(Node* parent, int z);
    void runStep();
    bool isOnFloor(int number) const;
    void prepare(int number);
    void touched(int number);
    void stepDone(int number);
    void giveWay();
    Rect boxAt(int number) const;
    bool isLost() const;
    void stepBack();                               // to the latest one whose screen is still open

    GuideTutorial::Type m_type = GuideTutorial::kNone;
    int m_step = 0, m_answered = 0;                // now, and the latest one that the server has answered
    bool m_isPaused = false, m_isWaiting = false, m_isRun = false, m_isLeft = false;
    std::map<int, GuideTutorial::Target> m_targets;
    std::set<int> m_ofFloor;                       // those that no screen has brought
    Ptr<Node> m_container;
    std::optional<Point> m_read;                   // where the mentor's words were tapped away just now
    Callback<> m_ended;
};

// What screens that tutorials lead through have in common.
class GuideTutorialObject {
public:
    virtual ~GuideTutorialObject() = default;
    virtual void initGuideTutorial() {}            // says where the arrows point on it
};
