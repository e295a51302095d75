// The icons over play zones: a friend's zone wants a part-timer, and shows who works there. Tapped in the player's own
// shop, they lead to the part-timer, or to the thanks for one who cared.
#pragma once

#include <cstdint>
#include <vector>

#include "core/Engine.h"
#include "core/Lasting.h"
#include "map/icons/CIconCare.h"

class CFurniturePlayZone;

// Somebody has cared for the player's shop, and his thanks wait.
struct CareData {
    int index = 0;                                // his place in the server's list
    int64_t member = 0;
    int id = -1;
};

struct CareGain {
    enum Kind { kGold = 1, kMaterial = 2 };
    Kind kind;
    int material, value;
};

class CareManager : public Lasting<CareManager, Until::floorEnds> {
public:
    CareManager();
    void forget() override;

    // --- The icons
    void initCareState();                                         // for all play zones that still have none
    void removeAllCareIcon();
    int getCountCareIcon() const { return static_cast<int>(m_icons.size()); }
    CIconCare* getCareIconAtIndex(int index) const;               // null beyond the last one
    CIconCare* getCareIconWithFurnitureId(int furniture) const;
    void setShowAllCareIconByFloor(int floor);                    // only those on this floor show
    void showIcons(bool visible);                                 // for a while; what the player has chosen stays
    bool getVisibleProfileBalloon() const { return m_showsProfiles; }
    void setVisibleProfileBalloon(bool visible);
    void showProfiles(bool show, Node* on, Node* off);  // the same by two buttons, which take turns and say it
    bool onTouchCareIcon(CIconCare* icon);              // false: it has nothing to say that its piece doesn't
    void onCompleteCareIconProgress(CIconCare* icon);             // he has done his work

    // --- What the server says
    void setCareData(std::vector<CareData> entries);
    void callBackCare(int furniture, const CareGain& gain);
    void callBackReward(int care, int furniture, int place, const CareGain& gain);

private:
    void showCareFunc(CFurniturePlayZone& zone);
    void addCareIcon(Furniture& piece, eICON_CARE_STATE state, int64_t member);
    void removeCareIcon(const CIconCare* icon);
    void removeCareIconWithState(eICON_CARE_STATE state);
    void helpOffered(int key, bool isTaken);

    std::vector<Ptr<CIconCare>> m_icons;
    std::vector<CareData> m_entries;
    bool m_showsProfiles = true;
};
