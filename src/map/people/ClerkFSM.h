// What clerks have in common: their work at machines, and their wish for affection.
#pragma once

#include "map/people/FSM.h"

class FurnitureFuncMake;
struct RecipeData;
struct WorkCommand;

class ClerkFSM : public FSM {
public:
    static constexpr int kTapped = 4;  // an event

    // Now and then a clerk who has nothing to do asks the player for affection; see
    // `GCharacterManager::checkAskLoveByTimer`.
    bool getEnableAskLove() const override;
    void startActionAskLove() override;

protected:
    static constexpr int kPlainWalk = 5, kWalksWithGoods = 95;  // animations, before the direction is added

    ClerkFSM(NpcAI& ai, const Plan& plan, int askLoveState, int askAction = 580)
        : FSM(ai, plan), m_askLoveState(askLoveState), m_askAction(askAction) {}

    virtual bool isIdle() const = 0;
    void actionAskLove();

    // --- Furniture. Without a free place beside it he waits: false.
    bool walkToPiece(int furnitureId);  // and keeps the place
    bool walkBackToPiece(int furnitureId);
    void startWork(FurnitureFuncMake* machine);
    void leaveMachine(const WorkCommand& command);
    void hold(const RecipeData* recipe);  // in his hands
    void playMake(const FurnitureFuncMake* machine, int commandType);
    void startGame(const RecipeData* recipe);  // the player taps each step, and sees him near
    void endGame();
    static bool isPlayerMaking();              // with this clerk or another one

private:
    void takeAnswer();
    void thankPlayer();
    void endAskLove();

    const int m_askLoveState, m_askAction;
};
