// A training piece: one mercenary trains there for a while.
#pragma once

#include "map/furniture/FurnitureStaffed.h"

enum class eTRAIN_FUR_STATE {
    unset = -1,
    free = 0,
    training = 1,
    done = 2,
    waiting = 3,  // for the server's answer: checks leave it alone
};

class CFurnitureTrain : public FurnitureStaffed {
public:
    bool init(const Plan& plan) override;
    void takeSaved(const SavedPiece& row) override;
    void checkState() override;
    void changeState(eTRAIN_FUR_STATE state);  // sends the mercenary there, or away
    eTRAIN_FUR_STATE getTrainState() const { return m_trainState; }
    void setTrainState(eTRAIN_FUR_STATE state) { m_trainState = state; }

    // `getTimeForDB` is the server second at which the training ends.
    int getMercenaryLocalId() const { return m_mercenary; }  // below 1: nobody
    void setMercenaryLocalId(int mercenary) { m_mercenary = mercenary; }
    int getMercenaryRwdExp() const { return m_rewardExp; }
    void setMercenaryRwdExp(int exp) { m_rewardExp = exp; }
    int getTrainTimeSec() const { return m_trainSeconds; }
    void setTrainTimeSec(int seconds) { m_trainSeconds = seconds; }

private:
    WorkPlace trainingPlace() const;
    void bring(const WorkPlace& place);
    void sendAway(GCharacter& mercenary);

    eTRAIN_FUR_STATE m_trainState = eTRAIN_FUR_STATE::unset;
    int m_mercenary = -1, m_rewardExp = 0, m_trainSeconds = 0;
};
