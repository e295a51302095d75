/*
 * Turns what the player does with items, orders, plots, research and gear into requests to the
 * server. A request carries a command name, a procedure, the data for the server and an echo:
 * values the answer's handler needs to know what was asked. Three small helpers send the plain
 * requests. Those that must undo something on refusal build the request themselves and attach that
 * step before sending. Gear is the special case: it changes here first, and an earlier copy is put
 * back if the server says no.
 */
#include "commands/inventory/KivoSendDataItem.h"

#include "commands/inventory/KivoCallBackItem.h"
#include "core/News.h"
#include "core/Order.h"
#include "map/farm/CFurnitureHarvest.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/SavedPiece.h"
#include "network/PlayerRequest.h"
#include "state/KivoGameData.h"
#include "state/mercenary/GearNews.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/orders/MtrlOrderManager.h"

namespace {

using Answers = KivoCallBackItem;
using Items = std::vector<Request::Item>;

// Has no place for a refusal step, so a request that must undo something cannot go through here.
// Both lists are moved into the request, and either may be left out.
void ask(Procedure procedure, const char* command, void (Answers::*handler)(CommonMap), Items data = {},
         Items echo = {}) {
    PlayerRequest(command, procedure, std::move(data), std::move(echo)).send(handler);
}

void askItem(const char* command, void (Answers::*handler)(CommonMap), Items data = {}, Items echo = {}) {
    ask(Procedure::item, command, handler, std::move(data), std::move(echo));
}

void askGear(const char* command, void (Answers::*handler)(CommonMap), Items data = {}, Items echo = {}) {
    ask(Procedure::equipment, command, handler, std::move(data), std::move(echo));
}

}  // namespace

// --- The player's items

void KivoSendDataItem::callMyShopDP(const DecorationSave& save, bool leaves) {
    // The change map is wrapped as one value, so the server gets it as a single element between
    // the costs and the floor. Whether the player leaves is not in the data, only in the text that
    // goes along for the handler.
    PlayerRequest("myshopdp", Procedure::item,
                  {save.gold, save.cash, save.heart, engine::Value(save.changes), save.floor, save.tutorialStep},
                  leaves ? "exitDpMode_true" : "exitDpMode_false")
        .send(&Answers::callBackMyShopDP);
}

// Looks the request up by its command name, so this text must stay equal to the one callMyShopDP
// sends.
bool KivoSendDataItem::isSavingMyShop() { return KivoSendData::isOpen("myshopdp"); }

void KivoSendDataItem::callGetInventoryItemList() {
    askItem("inventoryitemlist", &Answers::callBackGetInventoryItemList);
}

void KivoSendDataItem::callMyShopItem() { askItem("myitem", &Answers::callBackMyShopItem); }

void KivoSendDataItem::callInventoryItemGet(int kind, int id, int count) {
    askItem("setinventoryitem", &Answers::callBackInventoryItemGet, {kind, id, count}, {kind, id, count});
}

void KivoSendDataItem::callInventoryExtend(int cash) {
    // The server learns only whether cash is paid, while the amount goes into the echo: 30 sends
    // true and echoes 30, 0 sends false and echoes 0. callEquipInventoryExtend and
    // callUpgradeOrder split it the same way.
    ask(Procedure::user, "buy_invengrade", &Answers::callBackInventoryExtend, {cash >= 1}, {cash});
}

void KivoSendDataItem::callEquipInventoryExtend(int cash) {
    ask(Procedure::user, "buy_equipinvengrade", &Answers::callBackEquipInventoryExtend, {cash >= 1}, {cash});
}

void KivoSendDataItem::callInventoryItemSell(int key, int count) {
    // The leading 0 of the echo marks the sale of one kind; the overload for several keys puts 1
    // there. The handler needs it to know whether a single key or a list follows.
    askItem("ordermtrlsell", &Answers::callBackInventoryItemSell, {key, count}, {0, key});
}

void KivoSendDataItem::callInventoryItemSell(const std::vector<int>& keys) {
    // An empty choice sends nothing, so no answer will come either. Keys 4 and 9 send [[4, 9], 0]
    // and echo [1, [4, 9]]; the 0 fills the place of the count.
    if (!keys.empty()) askItem("ordermtrlsell", &Answers::callBackInventoryItemSell, {keys, 0}, {1, keys});
}

void KivoSendDataItem::callInventoryGearSell(int serial, int price) {
    // Follows the same 0 or 1 mark in the echo as the item sales, but the second value for the
    // server is a price, not a count.
    askGear("equipment_del", &Answers::callBackInventoryGearSell, {serial, price}, {0, serial});
}

void KivoSendDataItem::callInventoryGearSell(const std::vector<int>& serials) {
    if (!serials.empty()) askGear("equipment_del", &Answers::callBackInventoryGearSell, {serials, 0}, {1, serials});
}

void KivoSendDataItem::callItemMix(int mix, int count) {
    askItem("item_mix", &Answers::callBackItemMix, {mix, count}, {mix, count});
}

// --- The material shop

void KivoSendDataItem::callMtrlOrderList(bool opens) {
    // The flag is not part of the data; only the handler learns whether the shop is to open.
    askItem("ordermtrllist", &Answers::callBackMtrlOrderList, {}, {opens});
}

void KivoSendDataItem::callMtrlOrder(int material, int grade, int slot) {
    // The server is told the material and grade but not the slot, which is known only through the
    // echo. On refusal the order in that slot is cancelled again; the slot is captured by value
    // because the step runs after this method has returned.
    PlayerRequest("ordermtrl", Procedure::item, {material, grade}, {material, slot})
        .refused({KivoGameData::sharedData(), [slot] { MtrlOrderManager::getInstance()->cancelPrevOrder(slot); }})
        .send(&Answers::callBackMtrlOrder);
}

void KivoSendDataItem::callMtrlOrderGet(const MtrlOrderData& order, int slot, int cash) {
    // The order number travels as text in both lists. The server needs only that and the cash,
    // while the echo carries material, quantity, slot and box, so the handler can finish the order
    // without looking it up.
    askItem("ordermtrlcomplete", &Answers::callBackMtrlOrderGet, {std::to_string(order.orderId), cash},
            {std::to_string(order.orderId), order.orderMtrlNo, order.quantity, slot, cash, order.boxIndex});
}

void KivoSendDataItem::callMtrlSlotBuy() { ask(Procedure::user, "buy_orderinven", &Answers::callBackMtrlSlotBuy); }

void KivoSendDataItem::callUpgradeOrder(int cash) {
    ask(Procedure::user, "buy_ordergrade", &Answers::callBackUpgradeOrder, {cash >= 1}, {cash});
}

// --- Farm and laboratory

namespace {

// The pieces look again at what the server has for them.
Callback<> letGo(const std::vector<int>& fields) {
    // Builds the refusal step shared by harvesting and planting. The keys are copied into it,
    // since the caller's list may be gone by the time the answer arrives.
    return {KivoGameData::sharedData(), [fields] {
                for (const int key : fields) {
                    auto* plot =
                        dynamic_cast<CFurnitureHarvest*>(CFurnitureMng::sharedMng()->getFuncFurnitureWithKeyForDB(key));
                    // The cast gives null for a missing piece as well as for one that is not a
                    // plot. A plot that is no longer busy is left alone, so a late refusal does
                    // not overwrite a newer state.
                    if (!plot || plot->getMakeState() != eHARVEST_FUR_STATE::busy) continue;
                    const SavedPiece* saved = firstOf(CFurnitureMng::sharedMng()->savedPieces(),
                                                      [key](const SavedPiece& one) { return one.key == key; });
                    // A field whose saved state is below 1 loses its task before it is unset; with
                    // a saved state of 2, or with no saved piece at all, the task stays. Other
                    // kinds of plot keep theirs in every case.
                    if (plot->getKind() == kindField && saved && saved->state[0].number() < 1)
                        plot->setTaskData(nullptr);
                    plot->changeState(eHARVEST_FUR_STATE::unset);
                }
            }};
}

}  // namespace

void KivoSendDataItem::callHarvestRecipeMtrl(const std::vector<int>& fields, bool tutorial) {
    PlayerRequest("harvestrecipemtrl", Procedure::item, {fields, tutorial})
        .refused(letGo(fields)).send(&Answers::callBackHarvestRecipeMtrl);
}

void KivoSendDataItem::callMakeRecipeMtrl(int task, const std::vector<int>& fields, bool tutorial) {
    PlayerRequest("makerecipemtrl", Procedure::item, {task, fields, tutorial})
        .refused(letGo(fields)).send(&Answers::callBackMakeRecipeMtrl);
}

void KivoSendDataItem::callResearchList() { ask(Procedure::research, "research_list", &Answers::callBackResearchList); }

void KivoSendDataItem::callResearchStart(int research, bool buysMaterials, bool usesTicket) {
    // The ticket is not mentioned to the server here; it appears only in the echo, next to the
    // flag for bought materials.
    ask(Procedure::research, "research_start", &Answers::callBackResearchStart, {research, buysMaterials},
        {buysMaterials, usesTicket});
}

// --- Equipment

namespace {

// The piece itself, and then what each one was that is used up for it.
Items withIds(int serial, const std::vector<int>& materials) {
    Items echo{serial};
    for (const int material : materials) {
        // Looked up while sending, because the materials may no longer exist once the answer is
        // there. A serial that is not found becomes -1 instead of being skipped, so the places
        // still match the materials: piece 50 with materials 7 (id 301) and 8 (unknown) gives [50,
        // 301, -1].
        const _UserEquipmentData* piece = MercenaryEquipmentDataManager::getInstance()->getMyEquipmentData(material);
        echo.push_back(piece ? piece->data->id : -1);
    }
    return echo;
}

}  // namespace

void KivoSendDataItem::callEquipmentList(int64_t userId) {
    // When a failure brings no code, the equipment manager is handed an empty row in place of the
    // list. Failures that do have a code are not handled here.
    const auto lost = [](int code) {
        if (code == Reply::kNoCode) MercenaryEquipmentDataManager::getInstance()->callBackMyEquipment(Row());
    };
    Request("equipment_list", Procedure::equipment, {userId}).then(lost).send(&Answers::callBackEquipmentList);
}

void KivoSendDataItem::callEquipmentGet(int id, int marker, bool flag, int enchant) {
    // The marker goes only into the echo, while the flag and the enchant value go only to the
    // server.
    askGear("equipmentget", &Answers::callBackEquipmentGet, {id, flag, enchant}, {id, marker});
}

void KivoSendDataItem::callEquipmentLock(const std::vector<std::pair<int, int>>& pieces) {
    Items locks;
    // The caller passes the lock as it is now, and the wanted one is sent: 0 becomes 1 and 1
    // becomes 0. Another value, such as 2, goes out unchanged.
    for (const auto& [serial, lock] : pieces) locks.push_back({serial, lock == 0 || lock == 1 ? 1 - lock : lock});
    askGear("equipment_lock", &Answers::callBackEquipmentLock, {locks});
}

void KivoSendDataItem::callEnchantEquipItem(int serial, const std::vector<int>& materials) {
    askGear("equiqmentenchant", &Answers::callBackEnchantEquipItem, {serial, materials}, withIds(serial, materials));
}

void KivoSendDataItem::callUpgradeEquipItem(int serial, const std::vector<int>& materials) {
    askGear("equiqmentgardeup", &Answers::callBackUpgradeEquipItem, {serial, materials}, withIds(serial, materials));
}

void KivoSendDataItem::callEquipmentAwaken(int serial, int type, int again) {
    askGear("equipment_awaken", &Answers::callBackEquipmentAwaken, {serial, type, again});
}

namespace {

// Changes what the hero wears, and sends it. The server counts the places from 0.
void wear(const char* command, void (Answers::*handler)(CommonMap), int mercenary,
          const std::vector<std::pair<PartEquipmentType, int>>& changes) {
    constexpr int kNothing = -1;
    auto* gear = MercenaryEquipmentDataManager::getInstance();
    // A copy, taken before the loop below changes the gear. Taken later, it would already hold the
    // new pieces and a refusal could restore nothing.
    const PartMap before = gear->getEquipmentPartDatas(mercenary);
    Items places;
    for (const auto& [part, serial] : changes) {
        const int place = part - PART_WEAPON;
        // A place that is emptied is sent as a bare number, one that is filled as a pair. For the
        // weapon, which is place 0, taking off sends 0 and putting on serial 812 sends [0, 812].
        serial == kNothing ? places.push_back(place) : places.push_back({place, serial});
        gear->wear(mercenary, part, serial);
    }
    PlayerRequest request(command, Procedure::equipment, {mercenary, places});
    // Puts back all parts of this hero, not only the changed ones, and tells the screens again. It
    // has to be attached before the request is sent.
    request.refused({KivoGameData::sharedData(), [=] {
                         gear->updateMercenaryPartDatas(mercenary, before);
                         news::tell(GearChanged{});
                     }});
    request.send(handler);
    // Told without waiting for the answer, so screens show the new gear at once.
    news::tell(GearChanged{});
}

}  // namespace

void KivoSendDataItem::callEquipGear(int mercenary, const std::vector<std::pair<PartEquipmentType, int>>& pieces) {
    wear("equip_gear", &Answers::callBackEquipGear, mercenary, pieces);
}

void KivoSendDataItem::callUnEquipGear(int mercenary, const std::vector<PartEquipmentType>& parts) {
    std::vector<std::pair<PartEquipmentType, int>> changes;
    // The -1 is what wear takes as an empty place, so no serial is sent for these parts.
    for (const PartEquipmentType part : parts) changes.emplace_back(part, -1);
    wear("unequip_gear", &Answers::callBackUnEquipGear, mercenary, changes);
}

void KivoSendDataItem::callEquipmentSlotOpen(int mercenary, PartEquipmentType part, int cash) {
    // The server gets the place counted from 0, but the echo keeps the part's own value, so the
    // handler need not add PART_WEAPON again.
    askGear("equipment_slot_open", &Answers::callBackEquipmentSlotOpen, {mercenary, part - PART_WEAPON, cash},
            {mercenary, part});
}
