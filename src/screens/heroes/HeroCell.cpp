/*
 * Builds the list card for one hero, or for an empty place when the pointer was null. The picture
 * goes in first and PopupCell then loads the shared layout, while signs and lesson boxes are asked
 * for by the derived cells.
 */
#include "screens/heroes/HeroCell.h"

#include "screens/heroes/HeroCard.h"
#include "state/mercenary/ArenaManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"

HeroCell::HeroCell(UIBasePopup* popup, const sMERCENARY* hero)
    : PopupCell(popup, "UI_Resources_Q/Xml/manage_E1_list.xml"),
      m_hero(hero ? std::optional(*hero) : std::nullopt) {}

void HeroCell::loadSprite() {
    if (m_hero) put(make<HeroCard>(*m_hero, HeroCard::Foot::buttons), this, points(0, 0), {0, 0});
    PopupCell::loadSprite();
}

GuideTutorial::Box HeroCell::boxOfButton(const char* id) {
    // The button is looked up when the box is asked for, so a card without it yields an empty
    // Rect.
    return {this, [this, id] {
                const Node* button = element(id);
                return button ? button->worldBox() : Rect();
            }};
}

void HeroCell::addUses() {
    double y = 180;
    // Only a sign that is shown moves y down, so there are no gaps: shop and arena alone stand at
    // 180 and 155.
    const auto add = [&](bool isUsed, const char* sign) {
        if (!isUsed) return;
        addPicture(this, std::string("UI_Resources_Q/Image_Manage/") + sign, points(115, y));
        y -= 25;
    };
    add(m_hero->isArranged, "used_shop");
    add(DungeonDataManager::getInstance()->getMercUseInDailyDungeon(m_hero->localIndex), "used_daily");
    add(ArenaManager::getInstance()->getIsArenaUseMercenary(m_hero->localIndex), "used_arena");
}
