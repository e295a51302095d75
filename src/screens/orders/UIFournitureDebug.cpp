// What testers do with orders; see the "debug_ui" flag.
#include <algorithm>
#include <map>

#include "commands/inventory/KivoSendDataItem.h"
#include "commands/orders/KivoSendDataFourniture.h"
#include "core/Format.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/CommonDataManager.h"
#include "data/StringDefineDataManager.h"
#include "data/levels/LevelCapManager.h"
#include "screens/orders/UIFourniture.h"
#include "state/KivoRuleData.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/orders/OrderMaker.h"
#include "state/player/PlayerClock.h"
#include "state/shop/AdMobManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/Notices.h"

namespace {

using Wishes = std::map<std::string, FournitureSubMissionData>;  // by the item's name

constexpr Color kDark{57, 32, 12, 255};

// A row of the list that onBtnDebug2 shows. It keeps its own copy of the wish, because the map it
// comes from is local to that method and ends while the list is still open. Its contents are made
// in loadSprite and dropped in removeSprites, so a row can be filled more than once.
class WishRow : public cUIScrollitem {
public:
    static constexpr Size kSize{250, 16};

    explicit WishRow(const Wishes::value_type& wish) : m_wish(wish) {}
    void loadSprite() override {
        using Bag = InventoryItemDataManager;
        const auto& [name, box] = m_wish;
        addText(this, name, points(0, 8), {.size = 12, .color = kDark, .maxWidth = 115, .anchor = {0, 0.5f}});
        put(KivoUtility::createDownloadSprite(Bag::getFileCDNPathByItemType(box.kind),
                                              Bag::getFileNameString(box.kind, box.itemId), {14, 14}, {0.5f, 0.5f}),
            this, points(132, 8));
        addText(this, translated("필요 갯수 : %d", box.count), points(250, 8),
                {.size = 12, .color = kDark, .anchor = {1, 0.5f}});
    }
    void removeSprites() override { removeChildren(); }

private:
    const Wishes::value_type m_wish;
};

}  // namespace

void UIFourniture::onBtnDebug() {
    if (!shown() || shown()->state != FournitureMissionData::kRunning) return;
    // A copy, so that both loops run over the same boxes whatever the commands do to the order
    // meanwhile. All items are requested before the first box is packed, since packing needs them.
    const auto boxes = shown()->subMissions;
    for (const auto& box : boxes) KivoSendDataItem::callInventoryItemGet(box.kind, box.itemId, box.count);
    // The index counts closed boxes as well, because the command wants the box's place in the
    // order. If the first of three is done, 1 and 2 are sent.
    for (int i = 0; const auto& box : boxes) {
        if (box.isOpen()) KivoSendDataFourniture::callFournitureSubMissionComplete(m_slot, i, 0, false);
        ++i;
    }
}

// Makes the orders one after another just to read their boxes, and collects each named item once.
// A single failed attempt ends the whole run with a notice instead of a partial list.
void UIFourniture::onBtnDebug2() {
    constexpr int kOrders = 500;
    if (m_slot == kNone) return;
    Wishes wishes;
    for (int i = 0; i < kOrders; ++i) {
        const auto order =
            OrderMaker::make(m_slot, LevelCapManager::getInstance()->getOrderDiffcultByMissionIdx(m_slot));
        if (!order) return void(tell(textOf("ORDER_NOTHING_YET")));
        for (const auto& box : order->subMissions)
            if (const std::string name = InventoryItemDataManager::getItemNameString(box.kind, box.itemId);
                !name.empty())
                wishes.try_emplace(name, box);
    }
    auto* report = new CommonPopup(CommonPopup::kConfirm, CommonPopup::kWide);
    report->fillList({.cell = WishRow::kSize, .visible = 7, .at = {24.5f, 90.5f}}, wishes,
                     [](const auto& wish) { return new WishRow(wish); });
    addText(report, translated("총 나온 갯수 : %d", wishes.size()), points(24.5, 78),
            {.size = 12, .color = kDark, .anchor = {0, 0.5f}});
    openPopup(report);
}

void UIFourniture::showAdState() {
    if (!CommonDataManager::getInstance()->getIsDebugUI()) return;
    // The label is made on the first call and then reused, so this can be called whenever the
    // numbers change.
    if (!m_adState)
        m_adState = addText(this, "", points(12, 14), {.size = 7, .color = kDark, .anchor = {0, 0.5f}, .z = 1000});
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    std::string text = MakeStr("max : %d, cool : %d", rules.getOrderSheetAdMax(), rules.getOrderSheetAdCoolTime());
    const AdMobManager& ads = *AdMobManager::getInstance();
    // Without a record of the ad, the text ends after the two limits. The second number added here
    // is the wait that is left: last seen at 1000 with a cool time of 600, it gives 300 at 1300
    // and stays 0 from 1600 on.
    if (const AdMobRewardInfo* seen = ads.getAdMobRewardInfo(AdMobManager::kOrderBoard))
        text += MakeStr(", %d, %d, state : %d", seen->count,
                        std::max<int64_t>(0, seen->lastTime + rules.getOrderSheetAdCoolTime() -
                                                 PlayerClock::sharedData()->get_totalsecond()),
                        ads.getAdMobState());
    m_adState->setText(text);
}

static TourStop stop{"orders for testers", [] {
                         // The flag is on just while the board is built and opened, so that
                         // screens opened later are not affected. Slot 0 is passed because
                         // onBtnDebug2 does nothing when no slot is chosen.
                         CommonDataManager::getInstance()->setIsDebugUI(true);
                         auto* board = openPopup(new UIFourniture(0, 0), {.tag = Tag::orders, .z = Z::hud});
                         CommonDataManager::getInstance()->setIsDebugUI(false);
                         board->onBtnDebug2();
                         return board;
                     }};
