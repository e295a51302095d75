// The mind of one character: its state machine, its walks, and what the machines remember about it.
#pragma once

#include "core/Engine.h"
#include "core/NotBuilt.h"

class BakingCommand;
class DessertCommand;
class Furniture;
class GCharacter;

class NpcAI : public Ref {
public:
    explicit NpcAI(GCharacter* character) : m_character(character) {}

    // One step of the state machine, and one of the walk.
    void ProcessAI(GCharacter* character) NOT_BUILT();
    void movePlayer(GCharacter* character) NOT_BUILT();

    void startAction() NOT_BUILT();               // he begins to live, and may speak
    void setNextEvent(int event) NOT_BUILT();     // the only one that waits for him now
    void setM_FSM(int npcType, int job) NOT_BUILT();
    int getM_AIState() const NOT_BUILT(-1);
    void setM_AIState(int state) NOT_BUILT();
    int getM_AIStep() const NOT_BUILT(-1);
    void setM_AIStep(int step) NOT_BUILT();
    int getMentType() const NOT_BUILT(0);         // what it wants to say; 0: nothing
    bool getEnableAskLove() const NOT_BUILT(false);  // a clerk may ask the player for affection now
    void startActionAskLove() NOT_BUILT();

    int getM_State() const { return m_State; }    // 0 stands, 1 and 2 walks
    void setM_State(int state) { m_State = state; }
    int getM_curAIWork() const { return m_curAIWork; }
    int getM_occupyFurObjId() const { return m_occupyFurObjId; }
    void setM_occupyFurObjId(int id) { m_occupyFurObjId = id; }
    bool getM_bFright() const { return m_bFright; }
    void setM_bFright(bool on) { m_bFright = on; }

    GCharacter* m_character;
    int m_State = 0;
    int m_moveAniBase = 5;                        // the walking animation, before the direction is added
    int m_curAIWork = 0;
    int m_occupyFurObjId = -1;
    int m_holdFurObjId = -1;                      // the piece whose places it holds, such as its chair
    bool m_bFright = false;                       // a bird that was scared from its perch
    BakingCommand* m_bakingCommand = nullptr;     // what a clerk is at
    DessertCommand* m_dessertCommand = nullptr;
    Weak<GCharacter> m_partner, m_cashier, m_waiter;
    Weak<Furniture> m_targetFurniture;
    int m_routeFrom = 0, m_routeTo = 0;           // of a passer-by
    int m_partnerStep = -1;                       // of what it does with them; a waiter's serving phase
    int m_seatedStep = 0;                         // of a guest at a table
    int m_beerFurObjId = -1;                      // where a waiter fetches the beer
    int m_stairStep = 0;                          // of a guest who comes by the stairs
    int m_requestState = 0;                       // of the order messenger
    int m_rideKind = 0, m_rideVariant = 0;        // what a passer-by rides
    bool m_headsForBicycle = false, m_isRiding = false;
    int m_savedAIState = -1, m_savedAIStep = -1;  // to return to after an interruption
};
