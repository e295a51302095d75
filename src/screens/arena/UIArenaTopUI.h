// The top of an arena battle: the player and his opponent, how much life each side has, and the time.
#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/Node.h"

namespace engine {
class ProgressTimer;
}

class UIArenaTopUI : public Node {
public:
    struct Side {
        std::string name, rank;                    // "1,250 points", or "Lv.8"
        int tier = 0;
        Ptr<Node> photo;                           // may be missing
        int hp = 0;                                // of all its fighters
    };
    static constexpr int kSeconds = 300;

    UIArenaTopUI(const Side& left, const Side& right);

    void showHp(int left, int right);              // the gauges run there
    int secondsLeft() const { return m_secondsLeft; }
    void reduceRemainTime(float seconds);          // one second at most

private:
    void addSide(const Side& side, bool isRight);

    Ptr<engine::ProgressTimer> m_gauges[2];
    int m_mostHp[2];
    Ptr<Label> m_timeLabel;
    float m_second = 0;
    int m_secondsLeft = kSeconds;
};
