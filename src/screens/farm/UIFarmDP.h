// One crop in the list of the farm.
#pragma once

#include "ui/lists/PopupCell.h"

class UIRmtrlInfo;
struct TaskMtrlData;

class UIFarmDP : public PopupCell {
public:
    UIFarmDP(UIBasePopup* farm, const TaskMtrlData& crop, bool isBoosted, bool isOrdered, bool isWished);
    void createControl(UIResource* element) override;

    const TaskMtrlData& crop() const { return m_crop; }
    bool isLocked() const;        // the player's level is too low
    bool isAt(Point at) const;    // in points of the window
    void onSelectDPBox();         // tells more about it
    void deSelectDPBox();

private:
    void addNumbers(Node* card);
    void addStock();
    void addNotice(UIResource* element, const char* text);
    void initGuideArrow(Node* card);

    const TaskMtrlData& m_crop;
    const bool m_isBoosted, m_isOrdered, m_isWished;  // research gives more; an order needs it; a quest does
    Weak<UIRmtrlInfo> m_info;
};
