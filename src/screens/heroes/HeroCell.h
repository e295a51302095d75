// A hero's card in a list, with buttons below. All such lists have one layout; each cell makes those of its elements
// that it needs.
//
//     class CandidateCell : public HeroCell {
//         void createControl(UIResource* r) override { if (r->id == "btn_discharge") addButton(r, …); }
//     };
#pragma once

#include <optional>

#include "data/mercenary/sMERCENARY.h"
#include "ui/lists/PopupCell.h"
#include "ui/tutorial/GuideTutorial.h"

class HeroCell : public PopupCell {
public:
    static constexpr Size kCell{138, 226};  // with the gap to the next one

    HeroCell(UIBasePopup* popup, const sMERCENARY* hero);  // null: an empty place
    const std::optional<sMERCENARY>& hero() const { return m_hero; }  // a copy: answers replace the record
    void loadSprite() override;
    GuideTutorial::Box boxOfButton(const char* id);  // for a lesson's arrow; empty while the card isn't in view

protected:
    void addUses();  // where he is needed: signs for the shop, a daily dungeon and the arena

private:
    const std::optional<sMERCENARY> m_hero;
};
