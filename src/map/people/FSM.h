// How somebody on the shop map behaves: a machine with a few states.
//
// Each state has one action, which runs 18 times a second and walks through numbered steps. A step that has to wait
// does nothing, and is tried again the next time. What the machine remembers stands in the NpcAI, so that others can
// see it.
#pragma once

#include <vector>

#include "core/Engine.h"
#include "map/IntPoint.h"

class CIsometricMap;
class CkivoCharacter;
class GCharacter;
class GameScene;
class NpcAI;
struct OccupyPos;

enum class eAI_TYPE { baker = 0, barista = 1, cashier = 2, waiter = 3, guest = 4, passerby = 5, etc = 6 };

class FSM : public Ref {
public:
    using Action = void (FSM::*)();

    // What all machines of a class share.
    struct Plan {
        eAI_TYPE type;
        std::vector<Action> m_stateAction;    // by state
        std::vector<const char*> m_strState;  // names for the log; null: none
        // What an event leads to: a row for each state, a column for each event. Without a table events are ignored.
        int events = 0;
        std::vector<Action> m_tableAction{};
    };

    // One step in the present state. False when there was none, and he went back to rest.
    bool onAIStateAction();
    bool onEvent(int event);
    virtual void actionIdle() = 0;                 // to rest, or to begin
    virtual int getMentType() const { return 0; }  // what he would say now, a speech type; 0: nothing
    // A clerk's wish for affection.
    virtual bool getEnableAskLove() const { return false; }
    virtual void startActionAskLove() {}
    const char* getStrState() const;  // null without a name
    eAI_TYPE getType() const { return m_plan.type; }

    void addEvent(int event) { m_events.push_back(event); }
    void nextEvent();  // runs the one that has waited longest
    void removeAllEvent() { m_events.clear(); }
    const std::vector<int>& events() const { return m_events; }

    int m_AIState = -1;  // -1: he has not begun
    int m_AIStep = 0;

protected:
    FSM(NpcAI& ai, const Plan& plan);

    // For the tables: `action(&GuestFSM::actionEnter)`.
    template <class Machine>
    static Action action(void (Machine::*function)()) {
        return static_cast<Action>(function);
    }

    // --- Whom it drives, and where
    GCharacter& me() const { return m_character; }
    CkivoCharacter& body() const;
    static GameScene& scene();
    static CIsometricMap& map();
    int index() const;

    // --- Going on
    void go(int step) { m_AIStep = step; }
    void enter(int state, int step = 0) { m_AIState = state, m_AIStep = step; }
    void again() { onAIStateAction(); }  // at once, instead of the next time
    void saveState();                    // before an interruption, and after it
    void resumeState();

    // --- Waiting
    bool hasArrived() const;
    bool hasPlayed() const;  // his animation has ended
    bool hasWaited() const;
    void wait(int64_t milliseconds);
    int frontEvent() const { return m_events.empty() ? -1 : m_events.front(); }

    // --- Doing
    static int oneOf(int a, int b);  // by chance
    void walkTo(IntPoint cell);
    bool walkToPlace(IntPoint cell);           // (0, 0) stands for no cell: false, and he stays
    bool walkToDoor(bool street);              // to its inner or outer side; false: there is none, and he waits
    bool walkToStand(const OccupyPos& place);  // beside a piece, and faces it; true
    void stop();
    void play(int action, int loops = 0);                   // as he faces; loops 0 plays it once, -1 for ever
    void playAnew(int action, int loops);                   // also what he does already
    void playFacing(int action, int direction, int loops);  // direction -1 mirrors
    void setPlayed(bool played = true);                     // as if the animation had ended
    void showBalloon(int kind, bool repeat, int itemId = -1);
    void removeBalloon();
    void allowSpeech(bool on);
    void leaveFurniture();         // he holds no place and uses no piece any more
    void vanish();                 // off the map, at the end of the step
    Point overHead() const;        // of the map layer: where what he gives drops
    void give(int gold, int exp);  // to the player, who sees it drop
    // The same in two steps, for a window may still cover him: the player has it at once, and sees it afterwards.
    static void earn(int gold, int exp);
    void drop(int gold, int exp) const;

    NpcAI& m_ai;
    GCharacter& m_character;

private:
    bool isState(int state) const { return state >= 0 && state < static_cast<int>(m_plan.m_stateAction.size()); }

    const Plan& m_plan;
    std::vector<int> m_events;
};
