// A sales counter: three guests queue in front of it, and the one at the front pays.
#pragma once

#include <algorithm>
#include <array>
#include <optional>

#include "map/furniture/FurnitureStaffed.h"

enum class eCOUNTER_FUR_STATE {
    unset = -1,
    noCashier = 0,
    open = 1,
    held = 2,  // checks leave it alone
};

class CFurniturePos : public FurnitureStaffed {
public:
    static constexpr int kPlaces = 3;  // 0 is the front

    void takeSaved(const SavedPiece& row) override;
    void checkState() override;
    void changeState(eCOUNTER_FUR_STATE state);
    eCOUNTER_FUR_STATE getCounterState() const { return m_counterState; }
    void setCounterState(eCOUNTER_FUR_STATE state) { m_counterState = state; }

    // --- The queue, by character index
    bool isCanWait() const { return m_waiting[kPlaces - 1] < 0; }
    bool moveForwardWaitPos(int character);       // joins at the back, or moves up a place
    int getWaitingGuestIdx(int character) const;  // his place
    std::optional<IntPoint> getWaitingGuestPos(int character) const;
    void delWaitingGuest(int character);  // from the front alone
    void dropGuest(int character) {       // he has vanished, wherever he stood
        std::replace(m_waiting.begin(), m_waiting.end(), character, -1);
    }
    void clearWaitingGuest() { m_waiting.fill(-1); }

private:
    eCOUNTER_FUR_STATE m_counterState = eCOUNTER_FUR_STATE::unset;
    std::array<int, kPlaces> m_waiting{-1, -1, -1};
};
