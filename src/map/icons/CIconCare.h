// The balloon of friends who help, over a stand, a machine or a play zone: it asks for help, shows who has come, or how
// far he is.
#pragma once

#include <cstdint>

#include "map/CStateBalloon.h"

enum class eICON_CARE_STATE { none = 0, wait = 1, help = 2, gauging = 3, profile = 4, request = 5 };

class CIconCare : public CStateBalloon {
public:
    // Member 0 is the player himself.
    void setIconSpriteWithType(eICON_CARE_STATE state, int kind, Furniture* piece, int64_t member);
    void chagneIconSpriteWithState(eICON_CARE_STATE state);
    eICON_CARE_STATE state() const { return m_state; }
    int64_t member() const { return m_member; }
    Sprite* GetSprite() const { return m_state == eICON_CARE_STATE::gauging ? nullptr : picture(); }  // what is tapped
    void setShow(bool visible) { setBalloonVisible(visible); }
    void getFriendProfile();

private:
    void build();
    void addPhoto();
    void addGauge();

    eICON_CARE_STATE m_state = eICON_CARE_STATE::none;
    int m_careKind = -1;
    int64_t m_member = 0;
};
