#include "screens/staff/PopupCharacter.h"

#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/staff/CostumeManager.h"
#include "ui/MadeInCode.h"

namespace {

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

void PopupCharacter::ask(const char* question, int64_t first, int64_t second) {
    addText(this, textOf(question), points(130, 123),
            {.size = 11.5f, .color = kWine, .maxWidth = 220, .anchor = {0.5f, 0}, .z = 1});
    const TextLook number{.size = 11, .color = engine::kWhite, .anchor = {0.5f, 0}, .z = 1};
    addText(this, std::to_string(first), points(112.7, 62), number);
    addText(this, std::to_string(second), points(175.3, 62), number);
}

PopupCharacter* PopupCharacter::initBuyCashGoldPopup(int price, int popularity) {
    return ask("DESC_POPUP_CHARACTER03", price, popularity), this;
}

PopupCharacter* PopupCharacter::initBuyAllPopup(int64_t gold, int64_t cash) {
    return ask("DESC_POPUP_CHARACTER02", gold, cash), this;
}

PopupCharacter* PopupCharacter::setCostumeData(const CostumeData& costume) {
    constexpr float kAbove = 50;
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Costume", costume.fileName, {60, 60}, {0.5f, 0.5f}), this,
        points(size().width / 2, size().height / 2 + kAbove), {0.5f, 0.5f}, 1);
    return this;
}

void PopupCharacter::onSelectYes() {
    const Ptr<PopupCharacter> held = this;
    BackToGamePlay();
    m_yes();
}
