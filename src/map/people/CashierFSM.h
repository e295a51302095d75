// A cashier. The counter itself places him, and moves him as guests pay (see CFurniturePos).
//
// His own work rests: no counter has a place for it at present.
#pragma once

#include "map/people/ClerkFSM.h"

class CashierFSM : public ClerkFSM {
public:
    explicit CashierFSM(NpcAI& ai);
    ~CashierFSM() override;

    enum State { kWait = 0, kCheck = 1, kIdle = 2 };
    static constexpr int kTapped = 3;  // he has fewer events than other clerks

    void actionIdle() override;
    int getMentType() const override {
        return m_AIState == kIdle ? 16 : m_AIState == kCheck && m_AIStep == kHasGreeted ? 15 : 0;
    }
    bool getEnableAskLove() const override { return false; }

private:
    // Steps of `actionCheck`.
    enum Check {
        kBeginsCheck, kToCounter, kMeetsGuest, kHasGreeted, kShowsPrice, kListens, kHearsQuestion, kAnswers, kIsPaid,
        kPacks, kHasPacked, kSendsOrder, kOrdersDessert, kSeesOff, kEndsCheck, kSaysGoodbye, kHasAnswered,
        kHasSaidGoodbye, kGuestTakes, kAtGoods, kHasGoods, kBringsGoods,
    };

    static const Plan& plan();
    bool isIdle() const override { return false; }

    void actionWait();
    void actionCheck();
    void actionIdleCharacter();

    bool walkToCounter();
    const OccupyPos* counter() const;
    bool callGuest();  // the next one becomes his partner
    void playFlipped(int action, int loops = 0);
    bool isAnimationDue() const;  // he hurries when guests wait everywhere
    GCharacter* guest() const;
    bool guestIs(int partnerStep) const;
    void tellGuest(int partnerStep);
    // The parts of a check, each with a few steps.
    void meetGuest();
    void greet();
    void answerGuest();
    void fetchGoods();
    void sell();
    void holdPurchase();
    void serveDessert();
    void seeOff();
};
