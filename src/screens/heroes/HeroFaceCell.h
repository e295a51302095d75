// A hero's face in a list; a tap tells about him.
#pragma once

#include "screens/heroes/HeroCard.h"
#include "screens/heroes/PopupDictionaryMercInfo.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/lists/PopupCell.h"

class HeroFaceCell : public PopupCell {
public:
    HeroFaceCell(UIBasePopup* hub, const sMERCENARY& hero) : PopupCell(hub, ""), m_hero(hero) {}
    void loadSprite() override {
        setSize(HeroFace::kSize);
        showFace();
    }
    bool touchEndedWithLocation(Point at) override {
        if (!KivoUtility::PtInRectToSpace(this, at)) return false;
        openPopup(new PopupDictionaryMercInfo(m_hero));
        return true;
    }

protected:
    virtual void showFace() { put(make<HeroFace>(m_hero), this, points(0, 0), {0, 0}); }

    const sMERCENARY& m_hero;  // of the table, whose rows last
};
