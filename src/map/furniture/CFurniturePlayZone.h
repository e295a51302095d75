// A play zone: work runs there for a while, guests and a friend's part-timer join in, and then it gives a reward.
#pragma once

#include <string>

#include "map/furniture/FurnitureFunc.h"

class CkivoCharacter;

enum class PlayZoneState { wait = -1, doing = 0, collecting = 1 };

struct PlayZonePasswordSet { int key; };  // news

class CFurniturePlayZone : public FurnitureFunc {
public:
    // Store these first; then `setPlayZoneState_…` shows them.
    PlayZoneState m_state = PlayZoneState::wait;
    int m_workSeconds = -1;
    int64_t m_workStart = -1;  // server seconds

    void takeSaved(const SavedPiece& row) override;
    void selectFurniture() override;  // collects the reward

    void setPlayZoneState_WAIT();
    void setPlayZoneState_DOING();
    void setPlayZoneState_COLLECTING();
    void initState();  // without icons
    void initPlayZoneState();
    void initPlayZoneViewState();
    void completeCollectingProgress(Node* bubble);

    void setCounter(CkivoCharacter* character);  // gives him the piece into his hands
    bool IsCanAlba() const;                      // a part-timer can be sent now

    int getLevel() const { return m_level; }
    void setLevel(int level) { m_level = level; }
    int getVisitCnt() const { return m_visits; }
    void setVisitCnt(int count) { m_visits = count; }
    int getPassword() const { return m_password; }  // for part-timers, four digits; 0: none
    void setPassword(int password) { m_password = password; }

private:
    int m_level = 1, m_visits = 0, m_password = 0;
};
