// A hero who can be used up for another one. A tap tells the screen, which may select him: `cell->onBtnSelect()`.
//
//     fillList({.cell = CUpgradeDP::kLarge, .visible = 2, .lines = 3}, food, [&](const sMERCENARY* one) {
//         return new CUpgradeDP(this, *one, CUpgradeDP::kLarge, {this, &UIMercSkillUp::onBtnDP}, worthOf(*one));
//     });
#pragma once

#include "data/mercenary/sMERCENARY.h"
#include "ui/lists/PopupCell.h"

class CUpgradeDP : public PopupCell {
public:
    static constexpr Size kLarge{120, 119}, kSmall{63, 63};  // with the gap to the next one

    // A large one tells what he is worth there.
    CUpgradeDP(UIBasePopup* screen, const sMERCENARY& hero, Size size, Callback<CUpgradeDP*> tapped,
               std::string worth = {});

    const sMERCENARY& hero() const { return m_hero; }
    bool getIsSelected() const { return m_isSelected; }
    void onBtnSelect();                                      // or no longer
    void setSelected(bool selected);

    void loadSprite() override;
    void removeSprites() override;
    bool touchEndedWithLocation(Point at) override;

private:
    void showLarge();

    const sMERCENARY m_hero;
    const Size m_look;
    const std::string m_worth;
    bool m_isSelected = false;
    Ptr<Node> m_mark;
};
