#include "screens/staff/PopupPlayzonePassword.h"

#include "data/StringDefineDataManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/furniture/ShopFloor.h"
#include "network/KivoSendDataStand.h"
#include "scene/Tour.h"
#include "state/KivoGameData.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

PopupPlayzonePassword::PopupPlayzonePassword(int zoneKey, Callback<> right, bool isCheck) : m_zone(zoneKey), m_isCheck(isCheck), m_right(std::move(right)) {
    load("UI_Resources_Q/Xml/stand1_popup3.xml");
    showSlots();
}

void PopupPlayzonePassword::createControl(UIResource* r) {
    const int number = r->number();
    switch (hashStr(r->name())) {
        case hashStr("btn_no"): addButton(r, textOf("SCRIPT_STR_CANCEL"), {this, [this] { BackToGamePlay(); }}); break;
        case hashStr("btn_gray"): addText(createSprite(r->id.c_str()), textOf("SCRIPT_STR_CONFIRM"), part(0.5, 0.55)); break;
        case hashStr("btn_yes"): m_yes = addButton(r, textOf("SCRIPT_STR_CONFIRM"), {this, &PopupPlayzonePassword::onBtnYes}); break;
        case hashStr("btn_back"): makeButton(r, {this, &PopupPlayzonePassword::onBtnBack}, this); break;
        case hashStr("num_bg"):
            if (number >= 0 && number < kDigits) m_slots[static_cast<size_t>(number)] = createSprite(r->id.c_str());
            break;
        case hashStr("btn"):
            if (number >= 0 && number <= 9) addButton(r, std::to_string(number), {this, [this, number] { onBtnNumber(number); }}, 16);
            break;
        default: createSprite(r->id.c_str()); break;
    }
}

void PopupPlayzonePassword::showSlots() {
    for (int i = 0; i < kDigits; ++i)
        if (Node* slot = m_slots[static_cast<size_t>(i)]) slot->setVisible(i >= m_count);
    if (m_yes) m_yes->setVisible(m_count == kDigits);
}

void PopupPlayzonePassword::onBtnNumber(int digit) {
    if (m_count == kDigits) return;
    m_digits[static_cast<size_t>(m_count++)] = digit;
    showSlots();
}

void PopupPlayzonePassword::onBtnBack() {
    if (m_count > 0) --m_count;
    showSlots();
}

int PopupPlayzonePassword::entered() const {
    int all = 0;
    for (const int digit : m_digits) all = 10 * all + digit;
    return all;
}

void PopupPlayzonePassword::onBtnYes() {
    if (m_count < kDigits) return tell(textOf("POPUP_KIOSK_PW_CHECK"));
    const int entry = entered();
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
    const auto* zone = dynamic_cast<CFurniturePlayZone*>(CFurnitureMng::sharedMng()->getFuncFurnitureWithKeyForDB(m_zone));
    const auto right = m_right;
    const bool isRight = zone && zone->getPassword() == entry;
    BackToGamePlay();
    isRight ? right() : tell(textOf("POPUP_KIOSK_PW_WRONG"));
}

static TourStop stop{"password", [] { return openPopup(new PopupPlayzonePassword(0), {.tag = Tag::named}); }};
