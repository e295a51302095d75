/*
 * Leads the player through awakening a piece: first a choice between keeping its kind and leaving
 * it to chance, then the price, then the request. One window stays in place while
 * createComponentLayer() swaps the page inside it, and m_mode remembers the way chosen. The piece
 * is kept by serial and looked up anew for each page, because it has to be among the unequipped
 * ones. m_fixed, found once in the constructor, is what the piece becomes when its kind is kept.
 */
#include "screens/gear/PopupEquipmentAwaken.h"

#include "commands/inventory/KivoSendDataItem.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "engine/TouchDispatcher.h"
#include "screens/gear/MercenaryEquipmentCell.h"
#include "screens/recipes/RecipeDPInfo.h"
#include "state/Cost.h"
#include "state/mercenary/EnchantDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "ui/BackKey.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

namespace {

// Added to a table id to find the awakened form: 216 becomes 100216.
constexpr int kAwakened = 100000;  // more than the number of what it was
constexpr Color kRed{173, 42, 25, 255};

MercenaryEquipmentDataManager& gear() {
    return *MercenaryEquipmentDataManager::getInstance();
}

Cost priceOf(const EquipmentAwakenData& row) {
    return {currencyFrom1(row.costAwakenType), row.costAwaken};
}

}  // namespace

PopupEquipmentAwaken::PopupEquipmentAwaken(int serial) : m_serial(serial) {
    setSize(engine::app().windowSize());
    m_window = addPicture(this, "UI_Resources_Q/Image_Popup/popup_2", part(0.5, 0.5));
    // m_fixed stays null when the piece is worn or gone, or when the table has no awakened form of
    // it. The way that keeps the kind is then closed.
    if (const _UserEquipmentData* piece = gear().getMyUnequipEquipmentDataByIdx(serial))
        m_fixed = gear().getEquipmentMetaData(piece->data->id + kAwakened);
    wayOut(addPictureButton(m_window, "UI_Resources_Q/Image_Common/btn_x7", "", part(0.965, 0.95),
                            {this, [this] { BackToGamePlay(); }}));
    createComponentLayer(kChoosing);
}

void PopupEquipmentAwaken::createComponentLayer(Mode mode) {
    // The pages take their size from the window, so without it there is nothing to build.
    if (!m_window) return;
    m_mode = mode;
    // The old page goes before the new one is made, so two pages never overlap or take touches
    // together.
    if (m_shown) m_shown->removeFromParent();
    engine::touches().windowChanged();
    m_shown = make<Node>();
    // As large as the window, so that part() positions on the page match those on the window
    // itself.
    m_shown->setSize(m_window->size());
    put(m_shown.get(), m_window.get(), points(0, 0), {0, 0});
    // Every page needs the piece to be unequipped still. A missing m_fixed blocks only the kFixed
    // page: the choice still opens, since chance remains possible.
    const bool isPossible = gear().getMyUnequipEquipmentDataByIdx(m_serial) && (m_fixed || mode != kFixed);
    if (!isPossible)
        addText(m_shown, translated("확정 각성이 불가능한 장비 입니다."), part(0.5, 0.5),
                {.size = 14, .box = {280, 0}});
    else
        mode == kChoosing ? showChoice() : showPrice();
}

// It becomes what is known, or something else.
void PopupEquipmentAwaken::showChoice() {
    // Builds one of the two boxes with its button. `mode` is copied into the button's callback,
    // because it is a parameter that is gone by the time of the tap.
    const auto way = [this](Mode mode, double x, const char* title, const char* note, const char* caption) {
        Sprite* box = addPicture(m_shown, "UI_Resources_Q/Image_Manage/awaken_way", part(x, 0.54));
        addText(box, translated(title), part(0.5, 0.89), {.size = 13, .maxWidth = 130});
        addText(box, translated(note), part(0.5, 0.16), {.size = 10, .maxWidth = 138});
        // The result can be shown in advance only if the kind is kept and its awakened form is
        // known; otherwise the picture for the unknown stands in.
        if (mode == kFixed && m_fixed)
            put(make<MercenaryEquipmentCell>(_UserEquipmentData{.serial = 0, .data = m_fixed}), box, part(0.5, 0.54));
        else
            addPicture(box, "UI_Resources_Q/Image_Manage/unknown", part(0.5, 0.54));
        auto* button = addPictureButton(m_shown, "UI_Resources_Q/Image_Common/btn_orange_5", translated(caption),
                                        part(x, 0.14), {this, [this, mode] { createComponentLayer(mode); }});
        // The button looks off but still works: a tap leads to the page that says this awakening
        // is impossible.
        if (button) button->setLooksOff(mode == kFixed && !m_fixed);
    };
    addText(m_shown,
            translated("장비를 각성하여 기본 능쳑치와 강화시 스탯 증가량이\n대폭 상승한 각성 장비를 획득합니다."),
            part(0.5, 0.87), {.size = 11, .maxWidth = 300});
    way(kFixed, 0.27, "확정 각성", "각성시 장비 종류가\n그대로 유지됩니다.", "확정 각성하기");
    way(kByChance, 0.73, "랜덤 각성", "각성시 장비 종류가\n랜덤 선택됩니다.", "랜덤 각성하기");
}

// Call it through createComponentLayer(), which has checked what is dereferenced here: the piece
// is there, and m_fixed too if the mode is kFixed.
void PopupEquipmentAwaken::showPrice() {
    const bool isFixed = m_mode == kFixed;
    put(make<MercenaryEquipmentCell>(*gear().getMyUnequipEquipmentDataByIdx(m_serial)), m_shown.get(),
        part(0.28, 0.76));
    addPicture(m_shown, "UI_Resources_Q/Image_Common/arrow_right4", part(0.5, 0.76));
    if (isFixed)
        put(make<MercenaryEquipmentCell>(_UserEquipmentData{.serial = 0, .data = m_fixed}), m_shown.get(),
            part(0.72, 0.76));
    else
        addPicture(m_shown, "UI_Resources_Q/Image_Manage/unknown", part(0.72, 0.76));
    // The mode also serves as the key of the price row, so the values of Mode must agree with the
    // table. Without a row the page appears with no price.
    if (const auto* row = EnchantDataManager::getInstance()->getEquipmentAwakenData(m_mode)) {
        addCost(m_shown, priceOf(*row), part(0.32, 0.54), {.size = 13});
        // Besides the currency the row asks for a material; its text turns red when the player is
        // short of it.
        const MaterialNeed material({row->materialId, row->materialCount});
        if (material.row) put(material.icon(26), m_shown.get(), part(0.6, 0.54));
        addText(m_shown, material.text(), part(0.66, 0.54),
                {.size = 13, .color = material.isShort() ? kRed : Color{57, 32, 12, 255}, .anchor = {0, 0.5f}});
    }
    addText(m_shown,
            translated(isFixed ? "위 재료를 소모하여\n확정 각성을 진행 하시겠습니까?"
                               : "위 재료를 소모하여\n랜덤 각성을 진행 하시겠습니까?"),
            part(0.5, 0.4), {.size = 12, .maxWidth = 300});
    addText(m_shown,
            translated(isFixed ? "(강화 수치가 +0으로 변경되며, 장비 종류는 그대로 유지됩니다.)"
                               : "(강화 수치가 +0으로 변경되며, 장비 종류가 랜덤 선택됩니다.\n캐시를 소모하여 각성 "
                                 "다시하기가 가능합니다.)"),
            part(0.5, 0.28), {.size = 10, .color = kRed, .maxWidth = 310});
    addPictureButton(m_shown, "UI_Resources_Q/Image_Common/btn_orange_5", textOf("SCRIPT_STR_YES"), part(0.3, 0.13),
                     {this, &PopupEquipmentAwaken::confirm});
    addPictureButton(m_shown, "UI_Resources_Q/Image_Common/btn_grey_5", textOf("SCRIPT_STR_NO"), part(0.7, 0.13),
                     {this, [this] { BackToGamePlay(); }});
}

// Reads the row again by m_mode, so it charges for the way chosen on the page before. Without a
// row nothing happens and the popup stays. Otherwise it closes, whether the request was sent or
// the player was told what he lacks.
void PopupEquipmentAwaken::confirm() {
    const auto* row = EnchantDataManager::getInstance()->getEquipmentAwakenData(m_mode);
    if (!row) return;
    const Cost price = priceOf(*row);
    if (price.canPay())
        KivoSendDataItem::callEquipmentAwaken(m_serial, m_mode, 0);
    else
        tell(translated("각성에 필요한 %s가 부족합니다",
                        translated(price.currency == Currency::gold ? "골드" : "캐시")));
    BackToGamePlay();
}

// Takes the first unequipped piece of rank 6, the rank that openNextStep() demands for awakening,
// and gives null when there is none.
static PopupEquipmentAwaken* openFinest() {
    for (const auto& one : gear().getMyUnequipEquipmentDatas())
        if (one.data->rank == 6) return openPopup(new PopupEquipmentAwaken(one.serial), {.tag = Tag::dialog});
    return nullptr;
}
static TourStop choice{"gear awakening", [] { return openFinest(); }};
static TourStop price{"gear awakening price", [] {
                          auto* popup = openFinest();
                          // Skips the choice and goes straight to the price page; the check is
                          // needed because no piece may have been found.
                          if (popup) popup->createComponentLayer(PopupEquipmentAwaken::kByChance);
                          return popup;
                      }};
