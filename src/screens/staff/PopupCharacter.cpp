/*
 * Asks for a yes to buying clothes or to a new character, and runs the given callback once the
 * popup has closed. The type chooses the layout, and an init method then adds the question and the
 * price. These methods return the popup itself, so calls can be chained. Nothing is paid or
 * checked here; that is up to whoever passes the callback.
 */
#include "screens/staff/PopupCharacter.h"

#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/staff/CostumeManager.h"
#include "ui/MadeInCode.h"

namespace {

// Indexed by POPUP_CHARACTER_TYPE, so the order must match that of the enum.
constexpr const char* kLayouts[] = {"shop_character_pop_all.xml", "shop_character_pop_gold.xml",
                                    "shop_character_pop_cash.xml", "shop_character_pop_create.xml"};
constexpr Color kWine{79, 0, 0, 255};

}  // namespace

PopupCharacter::PopupCharacter(POPUP_CHARACTER_TYPE type, Callback<> yes) : m_yes(std::move(yes)) {
    load((std::string("UI_Resources_Q/Xml/") + kLayouts[type]).c_str());
    if (type == createCharacter)
        addText(this, textOf("DESC_POPUP_CHARACTER04"), points(130, 116.4),
                {.size = 11.5f, .color = kWine, .maxWidth = 200, .anchor = {0.5f, 0}, .z = 1});
    setPositionCenter();
}

void PopupCharacter::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("btn_no"): addButton(r, textOf("DESC_CANCEL"), {this, &PopupCharacter::BackToGamePlay}); break;
        case hashStr("btn_confirm"): addButton(r, textOf("DESC_CONFIRM"), {this, &PopupCharacter::onSelectYes}); break;
        case hashStr("btn_yes"): addButton(r, textOf("DESC_BUY"), {this, &PopupCharacter::onSelectYes}); break;
        default: createSprite(r->id.c_str());
    }
}

// The price stands on its plate, and beside it the hearts that the clothes add. What is none is left out.
void PopupCharacter::ask(const char* question, Cost first, Cost second) {
    constexpr float kMiddle = 130, kApart = 66;
    addText(this, textOf(question), points(kMiddle, 152), {.size = 11.5f, .color = kWine, .maxWidth = 220, .z = 1});
    std::vector<Cost> shown{first, second};
    std::erase_if(shown, [](const Cost& cost) { return cost.amount < 1; });
    // Centres the row around 130: one price stands at 130, two stand at 97 and 163. The size
    // becomes a float before 1 is taken off, so an empty list doesn't wrap around.
    float x = kMiddle - kApart * (static_cast<float>(shown.size()) - 1) / 2;
    for (const Cost& cost : shown) {
        addCost(this, cost, points(x, 69), {.size = 11, .color = engine::kWhite, .z = 1});
        x += kApart;
    }
}

PopupCharacter* PopupCharacter::initBuyCashGoldPopup(Cost price, int popularity) {
    // ask returns nothing; the comma makes the popup itself the result.
    return ask("DESC_POPUP_CHARACTER03", price, {Currency::hearts, popularity}), this;
}

PopupCharacter* PopupCharacter::initBuyAllPopup(int64_t gold, int64_t cash) {
    return ask("DESC_POPUP_CHARACTER02", {Currency::gold, gold}, {Currency::cash, cash}), this;
}

PopupCharacter* PopupCharacter::setCostumeData(const CostumeData& costume) {
    constexpr Size kPicture{54, 54};
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Costume", costume.fileName, kPicture, {0.5f, 0.5f}), this,
        points(size().width / 2, 112), {0.5f, 0.5f}, 1);
    return this;
}

void PopupCharacter::onSelectYes() {
    // Closing may let go of the last other reference, and m_yes lives in this popup, so it is held
    // until the callback has run. Closing comes first, so the callback finds the popup already
    // dismissed.
    const Ptr<PopupCharacter> held = this;
    BackToGamePlay();
    m_yes();
}
