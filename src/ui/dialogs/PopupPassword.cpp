/*
 * Collects four digits from a keypad and hands them on as one number. `createControl` keeps the
 * slots and the yes button, the key handlers change `m_count` and `m_digits`, and `showSlots`
 * brings the pictures in line after each key. Yes goes through `take`, which closes the popup and
 * calls back, or refuses four zeros and leaves it open.
 */
#include "ui/dialogs/PopupPassword.h"

#include "data/StringDefineDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

PopupPassword::PopupPassword(Callback<int> entered, Callback<> cancelled)
    : m_entered(std::move(entered)), m_cancelled(std::move(cancelled)) {
    load("UI_Resources_Q/Xml/stand1_popup3.xml");
    // Only after `load` do the slots and the yes button exist, to be set for a count of 0.
    showSlots();
}

PopupPassword* PopupPassword::says(const std::string& words) {
    addText(this, words, points(size().width / 2, size().height + 12),
            {.size = 12, .color = engine::kWhite, .onFoot = true});
    return this;
}

void PopupPassword::createControl(UIResource* r) {
    const int number = r->number();
    switch (hashStr(r->name())) {
        case hashStr("btn_no"): addButton(r, textOf("SCRIPT_STR_CANCEL"), {this, &PopupPassword::onBtnNo}); break;
        case hashStr("btn_gray"):
            addText(createSprite(r->id.c_str()), textOf("SCRIPT_STR_CONFIRM"), part(0.5, 0.55),
                    {.color = {255, 243, 220, 255}});
            break;
        case hashStr("btn_yes"):
            m_yes = addButton(r, textOf("SCRIPT_STR_CONFIRM"), {this, &PopupPassword::onBtnYes});
            break;
        case hashStr("btn_back"): makeButton(r, {this, &PopupPassword::onBtnBack}, this); break;
        case hashStr("num_bg"):
            // The check keeps a number from the layout inside the array.
            if (number >= 0 && number < kDigits) m_slots[static_cast<size_t>(number)] = createSprite(r->id.c_str());
            break;
        case hashStr("btn"):
            if (number >= 0 && number <= 9)
                addButton(r, std::to_string(number), {this, [this, number] { onBtnNumber(number); }}, 16);
            break;
        default: createSprite(r->id.c_str()); break;
    }
}

void PopupPassword::showSlots() {
    // After two digits slots 0 and 1 are hidden, 2 and 3 are visible, and yes waits for the fourth
    // digit.
    for (int i = 0; i < kDigits; ++i)
        if (Node* slot = m_slots[static_cast<size_t>(i)]) slot->setVisible(i >= m_count);
    if (m_yes) m_yes->setVisible(m_count == kDigits);
}

void PopupPassword::onBtnNumber(int digit) {
    if (m_count == kDigits) return;
    m_digits[static_cast<size_t>(m_count++)] = digit;
    showSlots();
}

void PopupPassword::onBtnBack() {
    // Only the count goes back; the old digit stays until the next one overwrites it.
    if (m_count > 0) --m_count;
    showSlots();
}

void PopupPassword::onBtnYes() {
    if (m_count < kDigits) return tell(textOf("POPUP_KIOSK_PW_CHECK"));
    int pin = 0;
    // The digits 0, 4, 2, 7 give 427: leading zeros are lost.
    for (const int digit : m_digits) pin = 10 * pin + digit;
    take(pin);
}

void PopupPassword::onBtnNo() {
    const auto cancelled = m_cancelled;
    BackToGamePlay();
    cancelled();
}

void PopupPassword::take(int pin) {
    if (pin == 0) return tell(textOf("POPUP_KIOSK_PW_NOTICE2"));
    // Copied because closing may destroy the popup, and its members with it.
    const auto entered = m_entered;
    BackToGamePlay();
    entered(pin);
}

static TourStop stop{
    "PIN",
    [] { return openPopup(new PopupPassword(Callback<int>()), {.tag = Tag::named})->says(textOf("PIN_FOR_BUYERS")); }};
