// The fight that breaks out between guests, and the player who settles it: a clerk calls for him, and then he deals
// with up to three pairs, one after another. When he does not come, they calm down by themselves.
#pragma once

#include <vector>

#include "core/Lasting.h"
#include "screens/games/BalloonConfuseFight.h"

class ConfuseFightManager : public Lasting<ConfuseFightManager, Until::floorEnds> {
public:
    void forget() override;

    void startFight();                             // nothing while one runs
    bool isFighting() const { return m_isFighting; }
    BalloonConfuseFight* createConfuseFightBallon(Point at);  // on the map layer, one for each pair
    void startArbitration();                       // the player comes
    void finishedFightByTimer();                   // he does not

private:
    void aniFight();
    void selectRandomBalloon();                    // the next turn
    void fightEnded();
    void finishedFight();
    void removeBalloons();

    std::vector<Ptr<BalloonConfuseFight>> m_balloons;
    Ptr<BalloonConfuseFight> m_current;
    Weak<Node> m_ground;                           // what lies over the floor
    int m_turn = 0;
    bool m_isFighting = false;
};
