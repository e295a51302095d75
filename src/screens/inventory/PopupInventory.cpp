#include "screens/inventory/PopupInventory.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/items/InventoryExtendDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "network/KivoSendDataFourniture.h"
#include "network/KivoSendDataItem.h"
#include "scene/KivoUtilityDownloads.h"
#include "screens/orders/UIFournitureInterface.h"
#include "screens/recipes/RecipeDPInfo.h"
#include "state/KivoGameData.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/orders/MtrlOrderManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/RewardCell.h"
#include "ui/dialogs/Notices.h"
#include "ui/dialogs/Offers.h"

namespace {

constexpr int kOrderTicket = 175;
constexpr Color kDark{57, 32, 12, 255}, kShort{173, 42, 25, 255};

bool isOfGear(POPUP_INVENTORY_TYPE kind) {
    return kind == POPUP_INVENTORY_EQUIP_EXTEND || kind == POPUP_INVENTORY_EQUIP_EXTEND_CASH;
}

const InventoryExtendTable& roomOf(bool isGear) {
    if (isGear) return *InventoryEquipExtendDataManager::getInstance();
    return *InventoryExtendDataManager::getInstance();
}

int gradeOf(bool isGear) {
    const auto* player = KivoGameData::sharedData();
    return isGear ? player->getEquipInventoryGrade() : player->get_iInventoryGrade();
}

// What the materials cost that the player lacks.
int cashForMissing(const Materials& materials) {
    int cash = 0;
    for (const RecipeMtrl& material : materials) {
        const MaterialNeed need(material);
        if (need.row) cash += std::max(0, need.needed - need.held) * need.row->cash;
    }
    return cash;
}

Reward rewardOf(const std::pair<int, int>& entry) {
    enum { kCash = 2, kMaterial = 3, kGear = 8, kMercenary = 15 };
    switch (entry.first) {
        case kCash: return {RewardKind::cash, entry.second};
        case kMaterial: return {RewardKind::material, entry.second};
        case kGear: return {RewardKind::gear, entry.second};
        case kMercenary: return {RewardKind::mercenary, entry.second};
        default: return {RewardKind::realTicket, entry.second};
    }
}

}  // namespace

// --- More room

PopupInventory::PopupInventory(POPUP_INVENTORY_TYPE kind) : CommonPopup(kYesNo, kWide), m_kind(kind) {
    if (kind == POPUP_INVENTORY_ORDER_GRADE_UP) {
        const auto* next = MtrlOrderGradeDataManager::getInstance()->getItemByIndex(
            KivoGameData::sharedData()->get_iMtrlOrderGrade() + 1);
        m_price = {Currency::cash, next ? next->cash : 0};
        addText(this, textOf("POPUP_INVEN_TEXT_01"), part(0.5, 0.7), {.size = 14});
        m_yesCallback = {this, &PopupInventory::orderGradeUp};
    } else {
        const bool isGear = isOfGear(kind);
        const auto* now = roomOf(isGear).getItemByIndex(gradeOf(isGear));
        m_next = roomOf(isGear).getItemByIndex(gradeOf(isGear) + 1);
        if (!m_next) return;
        addRoom(*m_next, now ? now->slot : 0);
        const bool isForCash = kind == POPUP_INVENTORY_EXTEND_CASH || kind == POPUP_INVENTORY_EQUIP_EXTEND_CASH;
        m_price =
            isForCash ? Cost{Currency::cash, cashForMissing(m_next->materials)} : Cost{Currency::gold, m_next->gold};
        m_yesCallback = isForCash ? Callback<CommonPopup*>{this, &PopupInventory::extendForCash}
                                  : Callback<CommonPopup*>{this, &PopupInventory::extend};
    }
    setCostBar(m_price, -12);
}

void PopupInventory::addRoom(const InventoryExtendData& next, int slotsNow) {
    addText(this, textOf("POPUP_INVEN_ROOM", slotsNow, next.slot), part(0.5, 0.82), {.size = 14});
    const int count = countNeeded(next.materials);
    for (int i = 0; i < count; ++i) {
        const MaterialNeed need(next.materials[static_cast<size_t>(i)]);
        Sprite* place =
            addPicture(this, "UI_Resources_Q/Image_Inventory/place", part(0.5 + 0.2 * (i - (count - 1) / 2.0), 0.62));
        if (!place || !need.row) continue;
        put(need.icon(36), place, part(0.5, 0.56));
        addText(place, need.text(), part(0.5, 0.14),
                {.size = 10, .color = need.isShort() ? kShort : kDark, .maxWidth = 56, .z = 1});
    }
}

void PopupInventory::extend() {
    const bool isGear = isOfGear(m_kind);
    if (InventoryItemDataManager::getInstance()->lacks(m_next->materials)) {
        BackToGamePlay();
        openPopup(new PopupInventory(isGear ? POPUP_INVENTORY_EQUIP_EXTEND_CASH : POPUP_INVENTORY_EXTEND_CASH),
                  {.tag = Tag::question});
        return;
    }
    if (!m_price.canPay()) return offerMoney(m_price.currency, {this, [this] { BackToGamePlay(); }});
    isGear ? KivoSendDataItem::callEquipInventoryExtend(0) : KivoSendDataItem::callInventoryExtend(0);
    BackToGamePlay();
}

void PopupInventory::extendForCash() {
    if (!m_price.canPay()) return offerMoney(m_price.currency, {this, [this] { BackToGamePlay(); }});
    const int cash = static_cast<int>(m_price.amount);
    isOfGear(m_kind) ? KivoSendDataItem::callEquipInventoryExtend(cash) : KivoSendDataItem::callInventoryExtend(cash);
    BackToGamePlay();
}

void PopupInventory::orderGradeUp() {
    if (!m_price.canPay()) return offerMoney(m_price.currency, {this, [this] { BackToGamePlay(); }});
    KivoSendDataItem::callUpgradeOrder(static_cast<int>(m_price.amount));
    BackToGamePlay();
}

// --- A piece of gear

PopupInventory::PopupInventory(const _UserEquipmentData& gear)
    : CommonPopup(kYesNo, kWide),
      m_kind(POPUP_INVENTORY_EQUIP_INFO),
      m_gear(gear),
      m_price{Currency::gold, gear.data->sellCost} {
    addReward(this, {RewardKind::gear, gear.data->id}, part(0.22, 0.62), 74);
    addText(this, MercenaryEquipmentDataManager::getEquipmentKindName(gear.data->kind), part(0.66, 0.8), {.size = 14});
    addText(this, MercenaryEquipmentDataManager::getEquipmentJobName(gear.data->job), part(0.66, 0.69));
    addText(this, textOf("POPUP_SELL_GEAR"), part(0.66, 0.58), {.maxWidth = 190});
    setCostBar(m_price, -12);
    m_yesCallback = {this, &PopupInventory::sellGear};
}

void PopupInventory::sellGear() {
    if (m_gear.lock) return tell(textOf("STR_EQUIP_LOCKED"));
    KivoSendDataItem::callInventoryGearSell(m_gear.serial, m_gear.data->sellCost);
    BackToGamePlay();
}

// --- A box of an order

PopupInventory::PopupInventory(const FournitureSubMissionData& box, int cash, bool ticketAllowed)
    : CommonPopup(kYesNo, kWide), m_kind(POPUP_INVENTORY_ORDER_BOX), m_price{Currency::cash, cash} {
    using Bag = InventoryItemDataManager;
    const bool isGoods = box.kind == InventoryItemData::kGoods || box.kind == InventoryItemData::kSpecialGoods;
    const int held =
        Bag::getInstance()->getItemTotalCount(isGoods ? box.kind : InventoryItemData::kMaterials, box.itemId);
    addText(this, textOf(ticketAllowed ? "ORDER_MTRL_CASH_OR_TICKET_USE" : "ORDER_MTRL_CASH_USE"), part(0.5, 0.84),
            {.size = 13});
    if (Sprite* place = addPicture(this, "UI_Resources_Q/Image_Inventory/place", part(0.5, 0.62)))
        put(KivoUtility::createDownloadSprite(Bag::getFileCDNPathByItemType(box.kind),
                                              Bag::getFileNameString(box.kind, box.itemId), {44, 44}, {0.5f, 0.5f}),
            place, part(0.5, 0.5));
    addText(this, MakeStr("%d / %d", held, box.count), part(0.5, 0.455), {.color = held < box.count ? kShort : kDark});
    setCostBar(m_price, -16);
    m_yesCallback = {this, [this] { pack(false); }};
    if (ticketAllowed)
        addPictureButton(this, "UI_Resources_Q/Image_Common/btn_yellow_4", textOf("SCRIPT_FOURNITURE_USER_TICKET"),
                         part(0.83, 0.62), {this, [this] { pack(true); }});
    m_noCallback = {this, &PopupInventory::leave};
}

void PopupInventory::pack(bool withTicket) {
    if (withTicket &&
        InventoryItemDataManager::getInstance()->getItemTotalCount(InventoryItemData::kMaterials, kOrderTicket) < 1)
        return tell(textOf("SCRIPT_NEED_TICKET"));
    if (!withTicket && !m_price.canPay()) return offerMoney(m_price.currency, {this, [this] { BackToGamePlay(); }});
    const int cash = withTicket ? 0 : static_cast<int>(m_price.amount);
    if (UIFournitureInterface::getInstance()->getCurTab() == UIFournitureInterface::kEvent)
        KivoSendDataFourniture::callEventFournitureMissionComplete(m_mission, m_box, true);
    else if (m_mission >= FournitureMissionData::kDroneId)
        KivoSendDataFourniture::callDronSubOrderComplete(m_mission, m_box, cash, withTicket);
    else
        KivoSendDataFourniture::callFournitureSubMissionComplete(m_mission, m_box, cash, withTicket);
    BackToGamePlay();
}

// --- What an order has brought

PopupInventory::PopupInventory(Rewards rewards, int mission, int bonusLevel)
    : CommonPopup(kConfirm, kWide), m_kind(POPUP_INVENTORY_ORDER_REWARD), m_mission(mission) {
    constexpr int kInLine = 5;
    constexpr float kSize = 46;
    const auto* orders = FournitureMissionDataManager::getInstance();
    const bool isDrone = mission >= FournitureMissionData::kDroneId;
    const FournitureMissionData* order =
        isDrone ? orders->getDronMissionByID(mission) : orders->getMissionByID(mission);
    std::vector<Reward> shown;
    if (order) {
        const bool hasSecond = isDrone && bonusLevel >= 2;
        shown = {{RewardKind::gold, order->rewardGold + (hasSecond ? order->secondGold : 0)},
                 {RewardKind::exp, order->rewardExp + (hasSecond ? order->secondExp : 0)}};
        if (order->orderPoint > 0)
            shown.push_back({RewardKind::orderPoints, order->orderPoint + (hasSecond ? order->secondPoint : 0) +
                                                          (isDrone && bonusLevel > 2 ? order->totalPoint : 0)});
    }
    for (const auto& entry : rewards) shown.push_back(rewardOf(entry));
    addText(this, textOf("ORDER_REWARD_TITLE"), part(0.5, 0.88), {.size = 15});
    const int lines = (static_cast<int>(shown.size()) + kInLine - 1) / kInLine;
    for (int i = 0; const Reward& reward : shown) {
        const int line = i / kInLine, inLine = std::min(kInLine, static_cast<int>(shown.size()) - line * kInLine);
        const double x = 0.5 + 0.17 * (i % kInLine - (inLine - 1) / 2.0), y = (lines > 1 ? 0.7 : 0.58) - 0.3 * line;
        addReward(this, reward, part(x, y), kSize);
        ++i;
    }
    m_yesCallback = {this, &PopupInventory::leave};
}

void PopupInventory::leave() {
    const auto closed = m_callFuncExit;
    BackToGamePlay();
    closed();
}
