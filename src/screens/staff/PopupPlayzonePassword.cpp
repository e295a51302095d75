/*
 * Handles the number typed on the pad in one of two ways, chosen by m_isCheck. The owner's pad
 * sends it as the zone's new password, asking first when it is 0; a visitor cannot set one. The
 * friend's pad compares it with the zone's own password and then either calls back or tells that
 * it is wrong.
 */
#include "screens/staff/PopupPlayzonePassword.h"

#include "commands/recipes/KivoSendDataStand.h"
#include "data/StringDefineDataManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/furniture/ShopFloor.h"
#include "state/player/PlayerVisit.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

PopupPlayzonePassword::PopupPlayzonePassword(int zoneKey, Callback<> right, bool isCheck)
    : PopupPassword(Callback<int>()), m_zone(zoneKey), m_isCheck(isCheck), m_right(std::move(right)) {}

void PopupPlayzonePassword::take(int entry) {
    if (!m_isCheck) {
        if (isVisiting()) return;
        const auto set = [zone = m_zone, entry] { KivoSendDataStand::callPlayZoneSetPassword(zone, entry); };
        if (entry != 0) return set(), BackToGamePlay();
        ask(textOf("SCRIPT_RESET_PASSWORD"), {this, [this, set] {
                                                  set();
                                                  BackToGamePlay();
                                              }});
        return;
    }
    if (entry == 0) return tell(textOf("POPUP_KIOSK_PW_WRONG"));
    const auto* zone =
        dynamic_cast<CFurniturePlayZone*>(CFurnitureMng::sharedMng()->getFuncFurnitureWithKeyForDB(m_zone));
    // The callback is copied and the comparison finished before the popup closes, because closing
    // may end this object and m_right with it. A zone that is no longer found counts as a wrong
    // entry.
    const auto right = m_right;
    const bool isRight = zone && zone->getPassword() == entry;
    BackToGamePlay();
    isRight ? right() : tell(textOf("POPUP_KIOSK_PW_WRONG"));
}

static TourStop stop{"password", [] { return openPopup(new PopupPlayzonePassword(0), {.tag = Tag::named}); }};
