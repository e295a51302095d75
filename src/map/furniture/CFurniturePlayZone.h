// A play zone: work runs there for a while, guests and a friend's part-timer join in, and then it gives a reward.
#pragma once

#include <string>

#include "map/furniture/FurnitureFunc.h"

class CkivoCharacter;

enum class PlayZoneState { wait = -1, doing = 0, collecting = 1 };

class CFurniturePlayZone : public FurnitureFunc {
public:
    // Store these first; then `setPlayZoneState_…` shows them.
    PlayZoneState m_state = PlayZoneState::wait;
    int m_workSeconds = -1;
    int64_t m_workStart = -1;                      // server seconds

    void takeSaved(const SavedPiece& row) override NOT_BUILT();
    void selectFurniture() override NOT_BUILT();   // collects the reward

    void setPlayZoneState_WAIT() NOT_BUILT();
    void setPlayZoneState_DOING() NOT_BUILT();
    void setPlayZoneState_COLLECTING() NOT_BUILT();
    void initState() NOT_BUILT();                  // without icons
    void initPlayZoneState() NOT_BUILT();
    void initPlayZoneViewState() NOT_BUILT();
    void completeCollectingProgress(Node* bubble) NOT_BUILT();

    void setCounter(CkivoCharacter* character) NOT_BUILT();  // gives him the piece into his hands
    bool IsCanAlba() const NOT_BUILT(false);       // a part-timer can be sent now

    int getLevel() const { return m_level; }
    void setLevel(int level) { m_level = level; }
    int getVisitCnt() const { return m_visits; }
    void setVisitCnt(int count) { m_visits = count; }
    int getPassword() const { return m_password; }  // for part-timers, four digits; 0: none
    void setPassword(int password) { m_password = password; }

private:
    int m_level = 1, m_visits = 0, m_password = 0;
};
