// How far the player has come through all guided tutorials, and what he gets for each.
#pragma once

#include "core/Engine.h"
#include "core/Lasting.h"

class GuideTutorialHelper : public Lasting<GuideTutorialHelper, Until::otherPlayer> {
public:
    GuideTutorialHelper();                         // it listens to what the player does
    void init();                                   // as the server told at the start
    int getProgressStep() const { return m_progress; }
    bool isComplete() const;

    // Tells the server; a reward is a row of the tutorial table, 0 for none.
    void setProgressStep(int progress, int reward);
    // Hands the reward over, tells the server, and calls once the player has it.
    void runRewardPopup(int progress, int reward, Callback<> next);

    // What waits for a reward that has brought a new level: that is shown first.
    Callback<> takeRwdCallBack() { return std::exchange(m_next, {}); }

private:
    bool learn(int learned);                       // false unless a tutorial runs that asks for it
    template <class News, int learned>
    static void hear();
    void forget() override;
    void rewarded(class Reply* reply);
    void notRewarded(int before);

    int m_progress = 0;
    Callback<> m_next;
};
