// One training of part-timers, and one piece of help that the player has offered to a friend.
//
// Rests with UITraining, which alone asks for it.
#pragma once

#include "ui/Gauge.h"
#include "ui/lists/PopupCell.h"

struct InvenSendRequestTrainingInfo;
struct TrainingData;

class UITrainingDP : public PopupCell {
public:
    UITrainingDP(UIBasePopup* screen, const TrainingData& training);                    // the player's
    UITrainingDP(UIBasePopup* screen, const TrainingData& training, int friendsLevel);
    void createControl(UIResource* element) override;
    void loadSprite() override;

private:
    enum State { kLocked = 1, kLearnable = 2, kOwned = 3, kFriends = 6 };

    UITrainingDP(UIBasePopup* screen, const TrainingData& training, State state, int level);
    static State stateOf(const TrainingData& training);
    static const char* layoutOf(State state);
    void learn();

    const TrainingData& m_training;
    const State m_state;
    const int m_level;
};

class UITrainingInvenDP : public PopupCell {
public:
    UITrainingInvenDP(UIBasePopup* screen, const InvenSendRequestTrainingInfo& request);
    void loadSprite() override;

private:
    void timeTick(int64_t left);

    const std::string m_nickname, m_endTime;
    const int64_t m_member;
    const bool m_works;
    Label* m_status = nullptr;  // child
    Countdown m_countdown;
};
