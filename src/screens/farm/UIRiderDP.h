// The card of one rider: to buy, or the player's own.
#pragma once

#include "ui/lists/PopupCell.h"

struct InvenRiderInfo;
struct RiderData;

class UIRiderDP : public PopupCell {
public:
    UIRiderDP(UIBasePopup* screen, const RiderData& rider, const InvenRiderInfo* own);  // null: to buy
    void createControl(UIResource* element) override;
    void loadSprite() override;

private:
    const InvenRiderInfo* own() const;  // answers replace the record
    bool isLocked() const;
    void showCharacter();
    void buy();
    void sell();
    void offerPlace();
    void place(bool onMap);

    const RiderData& m_rider;
    const int m_key;                    // -1: to buy
};
