/*
 * Shows what a further floor asks for, with one button for hearts and one for cash. Both the text
 * and the prices come from the row of the floor that was asked for. Each button checks its
 * conditions in order and tells of the first that is not met.
 */
#include "screens/shop/PopupFloorExtend.h"

#include <cstdlib>

#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FloorExtendDataManager.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerFriends.h"
#include "state/player/PlayerMoney.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

// The row may be null when the floor is not known: the popup then shows no text or prices, and the
// two buttons do nothing. It is fetched before the load, as `createControl` reads it.
PopupFloorExtend::PopupFloorExtend(int floor)
    : m_floor(FloorExtendDataManager::getInstance()->getSelectItemByExtendFloor(floor)) {
    load("UI_Resources_brask/Xml/unlock_2floor_pop.xml");
    if (m_floor)
        addText(this,
                textOf(m_floor->floors >= 1 ? "SCRIPT_FLOOR_OPEN" : "SCRIPT_FLOOR_OPEN_B", std::abs(m_floor->floors),
                       m_floor->heartLevel, m_floor->cashLevel),
                part(0.5, 0.55), {.size = 13, .maxWidth = 280, .z = 99});
    setPositionCenter();
}

void PopupFloorExtend::createControl(UIResource* r) {
    // Looks up the element by its id when called, so the button must have been made before its
    // prices are added.
    const auto price = [&](int number, double x) {
        if (m_floor) addText(element(r->id), KivoUtility::getPriceString(number), part(x, 0.5), {.maxWidth = 34});
    };
    switch (hashStr(r->id)) {
        case hashStr("btn_heart"):
            makeButton(r, {this, &PopupFloorExtend::onBtnHeart}, this);
            if (m_floor) price(m_floor->popularity, 0.36), price(m_floor->heart, 0.82);
            break;
        case hashStr("btn_cash"):
            makeButton(r, {this, &PopupFloorExtend::onBtnCash}, this);
            if (m_floor) price(m_floor->cash, 0.62);
            break;
        case hashStr("close"): makeButton(r, {this, &PopupFloorExtend::BackToGamePlay}, this); break;
        default: createSprite(r->id.c_str());
    }
}

void PopupFloorExtend::onBtnHeart() {
    const PlayerFloors& player = *PlayerFloors::sharedData();
    if (!m_floor) return;
    // The row counts floors from 1 and the player's points from 0, so floor 1 is read at 0.
    // Popularity is checked before hearts.
    if (player.getMyDecoPoint(m_floor->popularityFloor - 1) < m_floor->popularity)
        return tell(textOf("DESC_POPUP_FLOOR_BUY_01"));
    if (PlayerFriends::sharedData()->getM_socialHeart() < m_floor->heart)
        return tell(textOf("DESC_POPUP_FLOOR_BUY_02"));
    BackToGamePlay();
}

void PopupFloorExtend::onBtnCash() {
    const PlayerMoney& player = *PlayerMoney::sharedData();
    if (!m_floor) return;
    // The level comes before the cash, so a player who lacks both is told about the level.
    if (static_cast<int>(player.getM_level()) < m_floor->cashLevel) return tell(textOf("DESC_POPUP_FLOOR_BUY_03"));
    if (player.getM_cash() < m_floor->cash) return tell(textOf("DESC_POPUP_FLOOR_BUY_04"));
    BackToGamePlay();
}

static TourStop stop{"a further floor", [] { return openPopup(new PopupFloorExtend(2)); }};
