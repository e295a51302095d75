/*
 * Draws a hero as a large card or a small face and reports taps on it. A tap does not select by
 * itself: it goes to the callback, and the screen decides whether to call onBtnSelect(). The
 * selection is kept in m_isSelected, apart from the mark that shows it, so it outlasts
 * removeSprites() and is applied again by loadSprite().
 */
#include "screens/growth/CUpgradeDP.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "engine/Sprite.h"
#include "screens/heroes/HeroCard.h"
#include "screens/heroes/Mercenary.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"

namespace {

constexpr const char* kFolder = "UI_Resources_Q/Image_Manage/";
constexpr Color kCream{255, 243, 220, 255}, kRed{173, 42, 25, 255};
constexpr float kGap = 2;

}  // namespace

CUpgradeDP::CUpgradeDP(UIBasePopup* screen, const sMERCENARY& hero, Size size, Callback<CUpgradeDP*> tapped,
                       std::string worth)
    : PopupCell(screen, ""), m_hero(hero), m_look(size), m_worth(std::move(worth)) {
    // The cast relies on the command being handed the cell it was set on, which is a CUpgradeDP.
    setCommand({tapped.target(), [tapped](cUICmdTarget* cell) { tapped(static_cast<CUpgradeDP*>(cell)); }});
}

void CUpgradeDP::onBtnSelect() {
    playSound(KivoSpriteTouch::kClickSound);
    setSelected(!m_isSelected);
}

void CUpgradeDP::setSelected(bool selected) {
    m_isSelected = selected;
    // There is no mark while the sprites are not loaded; the state is kept for later.
    if (m_mark) m_mark->setVisible(m_isSelected);
}

bool CUpgradeDP::touchEndedWithLocation(Point at) {
    if (!KivoUtility::PtInRectToSpace(this, at)) return false;
    onCallFn();
    return true;
}

void CUpgradeDP::removeSprites() {
    // Let go before the sprites are removed, so that setSelected() cannot reach for a mark that is
    // no longer shown.
    m_mark = nullptr;
    PopupCell::removeSprites();
}

void CUpgradeDP::loadSprite() {
    const bool isLarge = m_look.width > kSmall.width;
    // The gap is taken off the cell itself: a large one of 120 by 119 is drawn as 118 by 117.
    setSize({m_look.width - kGap, m_look.height - kGap});
    if (isLarge) showLarge();
    else {
        put(make<HeroFace>(m_hero), this, part(0.5, 0.5));
        addText(this, MakeStr("Lv.%d", m_hero.level), points(57, 9),
                {.size = 9, .color = kCream, .outline = 1, .anchor = {1, 0.5f}});
    }
    if (m_hero.limitBreakLevel > 0) {
        Sprite* badge =
            addPicture(this, "UI_Resources_Q/Image_Evolve/icon_evolve", isLarge ? part(0.87, 0.6) : part(0.85, 0.75));
        badge->setScale(isLarge ? 1 : 0.7f);
        addText(badge, std::to_string(m_hero.limitBreakLevel), part(0.5, 0.5), {.size = 9});
    }
    m_mark = addPicture(this, std::string(kFolder) + (isLarge ? "food_chosen" : "face_chosen"), part(0.5, 0.5),
                        {0.5f, 0.5f}, 1);
    // A new mark takes on the remembered state, as he may have been selected before the sprites
    // were made.
    if (m_mark) m_mark->setVisible(m_isSelected);
}

void CUpgradeDP::showLarge() {
    // There are seven backgrounds, so a grade of 0 uses food_1 and a grade of 9 uses food_7.
    addPicture(this, std::string(kFolder) + MakeStr("food_%d", std::clamp(m_hero.grade, 1, 7)), part(0.5, 0.5));
    addText(addPicture(this, std::string(kFolder) + "hero_name", part(0.6, 0.88)),
            MakeStr("Lv.%d %s", m_hero.level, m_hero.nickname.c_str()), part(0.5, 0.5),
            {.size = 10, .color = kCream, .maxWidth = 82});
    auto* figure = put(make<Mercenary>(m_hero), this, part(0.5, 0.43));
    // Otherwise the figure could take the tap that is meant for the cell.
    figure->setTakesTouches(false);
    figure->setScale(1.1f);
    // Each sign is named by its number: properties of 3 give element_03. A number of 0 or less has
    // no sign, and its place stays empty.
    for (const auto& [name, number, y] : {std::tuple{"grade_%d", m_hero.grade, 0.87},
                                          {"element_%02d", m_hero.properties, 0.67},
                                          {"job_icon_%d", m_hero.job, 0.49}})
        if (number > 0)
            if (Sprite* sign = addPicture(this, std::string(kFolder) + MakeStr(name, number), part(0.13, y)))
                sign->setScale(0.8f);
    const bool isFairy = m_hero.kind == sMERCENARY::kLevelFairy || m_hero.kind == sMERCENARY::kUpgradeFairy;
    addText(this, m_worth, part(0.5, 0.1),
            {.size = 10, .color = isFairy ? kRed : Color{57, 32, 12, 255}, .maxWidth = 108});
}
