// One piece of clothing in the lists of the screens that dress people.
#pragma once

#include "ui/lists/PopupCell.h"

struct CostumeData;

class UIDressCharacterDP : public PopupCell {
public:
    enum class From { shop, wardrobe, firstLook };

    // Called when the piece is tapped, and when its own button buys it.
    using Chosen = Callback<UIDressCharacterDP*>;
    UIDressCharacterDP(UIBasePopup* screen, const CostumeData& piece, From from, Chosen chosen, Chosen bought = {});
    void createControl(UIResource* element) override;
    bool touchEndedWithLocation(Point at) override;

    void setWorn() { m_isWorn = true; }  // it is on already, and has no price then
    void setSelected(bool on);  // a piece with a price can then be bought
    bool isLocked() const;      // the player's level is too low
    const CostumeData& piece() const { return m_piece; }

private:
    bool canBeBought() const;
    void addNumbers();

    const CostumeData& m_piece;
    const From m_from;
    const Chosen m_chosen, m_bought;
    bool m_isSelected = false, m_isWorn = false;
};
