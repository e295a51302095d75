/*
 * Presents a newly gained piece of gear in a window and, if it came from an awakening by chance,
 * sells another try. The serial in m_again controls that: 0 leaves just the confirm button,
 * anything else also looks up the row for awakening by chance and shows its retry price. The sheet
 * and the list of numbers are free functions, so other windows can show a piece the same way.
 */
#include "screens/gear/PopupEquipGet.h"

#include "commands/inventory/KivoSendDataItem.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "screens/gear/MercenaryEquipmentCell.h"
#include "state/Cost.h"
#include "state/mercenary/EnchantDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/quests/StoryDataManager.h"
#include "ui/BackKey.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/StatList.h"

namespace {

constexpr int kByChance = 2;

// The row holds two prices; this is the one for a retry, not the one for the first awakening.
Cost priceOfAnother(const EquipmentAwakenData& row) {
    return {currencyFrom1(row.costRetryType), row.costRetry};
}

}  // namespace

std::vector<StatLine> gearNumbers(const _UserEquipmentData& piece) {
    const _EquipmentData& data = *piece.data;
    std::vector<StatLine> lines;
    const auto* enchants = EnchantDataManager::getInstance();
    // Stats with a base of 0 are left out, so the list can be empty.
    for (int type = RATE_SEARCH; type < kRateTypes; ++type)
        if (const int base = data.stats.of(type); base > 0)
            lines.push_back({statName(type), KivoUtility::getPriceString(base + enchants->getEnchantAddPointByIndex(
                                                                       piece.enchant, data.rank, type))});
    return lines;
}

void addGearSheet(Node* window, const _UserEquipmentData& piece) {
    const _EquipmentData& data = *piece.data;
    addText(window, data.name, part(0.5, 0.87), {.size = 15, .maxWidth = 290});
    auto* cell = put(make<MercenaryEquipmentCell>(piece), window, part(0.22, 0.56));
    cell->setScale(1.5f);
    addPicture(window, MakeStr("UI_Resources_Q/Image_Manage/grade_%d", data.rank), part(0.1, 0.73), {0.5f, 0.5f}, 1);
    StatLook look = StatLook::onPaper({170, 100});
    look.size = 12;
    look.line = 20;
    // Places the list by its lower edge, a fixed gap under the title. In a window 250 high the
    // title is at 217.5 and the list takes 14 + 100 below it, so it starts at 103.5.
    const float title = window->size().height * 0.87f, below = 14 + look.view.height;
    addStatList(window, look, points(154, title - below))->show(gearNumbers(piece));
}

PopupEquipGet::PopupEquipGet(int equipment, int again) : m_again(again) {
    setSize(engine::app().windowSize());
    if (Sprite* light = addPicture(this, "Particles/levelup_title_bg_effect", part(0.5, 0.5))) {
        light->setScale(2);
        light->run(engine::act::forever(engine::act::rotateBy(3, 360)));
    }
    Sprite* window = addPicture(this, "UI_Resources_Q/Image_Popup/popup_2", part(0.5, 0.5));
    const _EquipmentData* data = MercenaryEquipmentDataManager::getInstance()->getEquipmentData(equipment);
    if (!window) return;
    // An id that the table doesn't know falls back to the empty piece, so the sheet has data to
    // read.
    addGearSheet(window, {.serial = again, .data = data ? data : &_EquipmentData::none()});
    // Confirm stands in the middle when alone and moves left to make room for the retry button.
    wayOut(addPictureButton(window, "UI_Resources_Q/Image_Common/btn_orange_5", textOf("SCRIPT_STR_CONFIRM"),
                            part(again ? 0.28 : 0.5, 0.17), {this, [this] { BackToGamePlay(); }}));
    const auto* row = again ? EnchantDataManager::getInstance()->getEquipmentAwakenData(kByChance) : nullptr;
    if (!row) return;
    Node* button = addPictureButton(window, "UI_Resources_Q/Image_Manage/again", "", part(0.7, 0.17),
                                    {this, &PopupEquipGet::onBtnReRoll});
    addCost(button, priceOfAnother(*row), part(0.24, 0.55), {.size = 12});
    addText(button, translated("다시하기"), part(0.69, 0.55), {.size = 11, .maxWidth = 74});
}

// Closing the popup in whatever way lifts a hold on the story, which is why this sits in the
// destructor.
PopupEquipGet::~PopupEquipGet() {
    if (StoryDataManager::getInstance()->getIsHold()) StoryDataManager::getInstance()->setIsHold(false);
}

void PopupEquipGet::onBtnReRoll() {
    const auto* row = EnchantDataManager::getInstance()->getEquipmentAwakenData(kByChance);
    if (!row) return;
    const Cost price = priceOfAnother(*row);
    // Checked before asking: a player who can't pay is told what he lacks, and the popup closes.
    // Any currency but gold is named as cash.
    if (!price.canPay()) {
        tell(translated("각성에 필요한 %s가 부족합니다",
                        translated(price.currency == Currency::gold ? "골드" : "캐시")));
        return BackToGamePlay();
    }
    ask(translated("각성을 다시 시도하시겠습니까?\n(장비 종류가 랜덤으로 변경됩니다.)"),
        {this,
         [this] {
             // Sent for the serial of the piece, not its table id. The popup closes along with it,
             // but stays open until the question is confirmed.
             KivoSendDataItem::callEquipmentAwaken(m_again, kByChance, 2);
             BackToGamePlay();
         }})
        ->setCostBar(price, -14);
}

static TourStop stop{"gear obtained", [] { return openPopup(new PopupEquipGet(43)); }};
static TourStop again{"gear awakened", [] { return openPopup(new PopupEquipGet(100216, 1)); }};
