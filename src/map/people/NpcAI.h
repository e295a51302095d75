// The mind of one character: his state machine, his walks, and what the machines remember about him.
//
// 18 times a second `ProcessAI` lets the machine act, and then `movePlayer` lets him walk. A machine sets a target cell
// and the movement state 1, and finds it at 0 once he has arrived.
#pragma once

#include "core/Engine.h"
#include "map/IntPoint.h"
#include "map/people/FSM.h"

class Furniture;
struct BakingCommand;
struct DessertCommand;

// What only the machines need. -1 stands for none.
struct NpcMemory {
    int m_moveAniBase = 5;                        // the walking animation, before the direction is added
    int m_savedAIState = -1, m_savedAIStep = -1;  // to return to after an interruption
    // What he asks of the player, and what comes of it.
    enum Question { kAsksNothing = 0, kAsks = 2, kGoodAnswer = 4, kFairAnswer = 5, kBadAnswer = 6, kNoAnswer = 7 };
    int m_touchState = kAsks;                     // a guest's advice, and the messenger's order
    int m_holdFurObjId = -1;                      // the piece whose places he holds, such as his chair
    int m_occupyFurObjId = -1;                    // the piece he has taken: a stand, a counter, a perch, a field
    int m_workFurObjId = -1;                      // where a clerk works
    Weak<GCharacter> m_partner;                   // whom he serves
    int m_partnerStep = -1;                       // of what they do together
    bool m_movingDirect = false;                  // he flies

    // --- Ways
    int m_wayIndex = 0, m_wayCount = 0;  // places reached, and all of this walk
    int m_routeFrom = 0, m_routeTo = 0;  // sides of the map, 1 to 4
    int m_bikeWayIndex = 0, m_bikeWayCount = 0;
    int m_streetIndex = 0;             // places reached before a cyclist came in
    int m_bikeKind = 0, m_bikeId = 0;  // 0: he rides no bicycle
    bool m_bDismounted = false;
    Weak<GCharacter> m_bicycle;  // parked

    // --- Clerks
    Ptr<BakingCommand> m_bakingCommand;  // what he is at
    Ptr<DessertCommand> m_dessertCommand;
    int m_askLoveResult = kAsksNothing;
    int m_beerFurObjId = -1;      // where a waiter fetches the beer
    int64_t m_greetingDelay = 0;  // he greets nobody until then; device milliseconds

    // --- Guests
    Weak<GCharacter> m_cashier, m_barista, m_waiter;  // who serves him
    int m_purchaseKind = -1;                          // 0 once he has begun
    bool m_isStreetGuest = false;                     // he was a passer-by
    int m_itemsBought = 0;
    int m_recipeId = -1;  // the dessert he eats
    int m_tableFurObjId = -1;
    int m_seatedStep = 0;  // of what he does at the table
    int m_stairStep = -1;
    int m_usingStair = -1;                 // the stairs he takes
    int m_interaction = 0;                 // what the player may tap him for: 1 to 6
    int m_adFurObjId = -1;                 // the stand that advertises to him
    int m_wishKind = -1, m_wishType = -1;  // where he wants to be put
    int m_pathType = -1;
    bool m_isBaseGuest = false, m_bUseStand = false, m_bUsePlayzone = false;

    // --- Others who visit
    enum Visit { kVisits, kLeaves, kSentAway };
    int m_curAIWork = kVisits;
    Weak<Furniture> m_targetFurniture;  // where a delivery goes
    bool m_bFright = false;             // a bird that was scared from its perch
};

class NpcAI : public Ref, public NpcMemory {
public:
    enum Movement { kFlying = -1, kStanding = 0, kWantsToWalk = 1, kWalking = 2, kArrived = 3 };

    explicit NpcAI(GCharacter* character);
    ~NpcAI() override;

    void startAction();  // he begins to live, and may speak
    void ProcessAI();
    void movePlayer();

    // --- The machine
    void setM_FSM(int npcType, int job);  // a new one, at its beginning
    int getM_AIState() const { return m_FSM->m_AIState; }
    int getM_AIStep() const { return m_FSM->m_AIStep; }
    void setM_AIState(int state) { m_FSM->m_AIState = state; }
    void setM_AIStep(int step) { m_FSM->m_AIStep = step; }
    int getMentType() const { return m_FSM->getMentType(); }
    FSM& machine() const { return *m_FSM; }

    // --- Events. They wait until he arrives somewhere, or his movement state is set to 3.
    void onEvent(int event);       // at once
    void setNextEvent(int event);  // the only one that waits
    void addNextEvent(int event) { m_FSM->addEvent(event); }
    int getNextEvent() const { return getCountEventQueue() ? m_FSM->events().front() : -1; }
    void removeEvent() { m_FSM->removeAllEvent(); }
    int getCountEventQueue() const { return static_cast<int>(m_FSM->events().size()); }

    // --- A clerk who asks the player for affection
    bool getEnableAskLove() const;
    void startActionAskLove();

    // --- Where he goes
    int getM_State() const { return m_State; }  // a Movement
    void setM_State(int state);                 // ignores any other number
    void setDirectMove();                       // he flies in, or away
    int getDirection(IntPoint to) const;        // towards a neighbour of his cell; 100: it is none

    void Set_Guest_WayCount();
    void reduceWayCnt() { --m_wayIndex; }
    void Set_Intruder_WayCount();
    bool Find_Intruder_Way();  // a cell of the shop by chance, and at the end the way out
    void Find_Water_Way();     // any cell of the shop
    // Through the street (NpcAIStreet.cpp). The next place of the way becomes his target; false at its end.
    void Set_Passerby_WayCount();
    bool Set_Passerby_SpotPosition();
    void Set_Passerby_Bicycle_In_WayCount();  // from where he got off to the shop
    bool Set_Passerby_Bicycle_In_SpotPosition();
    void Set_Passerby_Bicycle_Out_WayCount();  // and back
    bool Set_Passerby_Bicycle_Out_SpotPosition();

    // --- Memory that others ask for
    int getM_curAIWork() const { return m_curAIWork; }
    int getM_occupyFurObjId() const { return m_occupyFurObjId; }
    void setM_occupyFurObjId(int id) { m_occupyFurObjId = id; }
    bool getM_bFright() const { return m_bFright; }
    void setM_bFright(bool on) { m_bFright = on; }

    GCharacter* const m_character;

private:
    void stepOn();
    void planWalk();
    bool MakePath(int mode);
    void takeNextTile();
    void setMovingAnimationID();
    void setMovingSpeed();
    void placeSprite();
    void finishMoveAction();

    Ptr<FSM> m_FSM;
    int m_State = kStanding;
};
