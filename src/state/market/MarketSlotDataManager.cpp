/*
 * Reads the tables for stall slots and merchants' goods, and draws random offers from them by the
 * player's level. The level picks a row of group numbers, and draw then takes as many items from
 * each group as its number occurs in that row. The drawing methods only return an offer; it
 * becomes current when it is handed to one of the setters. The city merchant's draw leaves out
 * what the visiting merchant holds, so the visiting merchant's offer must be set first.
 */
#include "state/market/MarketSlotDataManager.h"

#include "state/player/PlayerMoney.h"

namespace {

using Group = NpcMarketItemGroupData;
using Item = NpcMarketItemData;

// Both group tables are read through these columns, so a key renamed here must change in both
// plists.
const std::vector<Column<Group>> kGroupColumns{{"lev", &Group::level}, {"group", &Group::groups}};

std::vector<int> groupsFor(const TableStore<Group>& table) {
    // Without a row for the level the list is empty, and so is the offer drawn from it.
    const Group* row = table.find(&Group::level, PlayerMoney::sharedData()->getM_level());
    return row ? row->groups : std::vector<int>();
}

}  // namespace

MarketSlotDataManager::MarketSlotDataManager()
    : m_slots("Trade_slot.plist", {{"level", &MarketSlotData::level},
                                   {"Slot", &MarketSlotData::slots},
                                   {"cash_cost", &MarketSlotData::cashCost},
                                   {"sell_count", &MarketSlotData::sellCount}}),
      m_npcGroups("Trade_slot_NPC.plist", kGroupColumns),
      m_cityGroups("CityMerchant_slot_NPC.plist", kGroupColumns),
      m_items("Trade_slot_NPCitem.plist", {{"group", &Item::group},
                                           {"item_kind", &Item::kind},
                                           {"item_no", &Item::number},
                                           {"item_qty", &Item::quantity},
                                           {"item_costtype", &Item::costType},
                                           {"item_cost", &Item::cost}}) {}

void MarketSlotDataManager::forget() {
    // The tables stay loaded; only the player's state goes back to its start.
    sellCountLeft = kSellCount;
    m_level = 0;
    m_npcOffer.clear();
    m_cityOffer.clear();
    m_npcTime = m_cityTime = m_hireEnd = -1;
}

// The cap is the level of the table's last row, so the rows must stand in rising order. If that is
// 10, a level of 12 becomes 10.
void MarketSlotDataManager::setMarketSlotLevel(int level) { m_level = std::min(level, topLevel()); }

void MarketSlotDataManager::markBought(Offer& offer, int id) {
    const auto item = std::find_if(offer.begin(), offer.end(), [id](const Item& one) { return one.id == id; });
    // An id that is not on offer is ignored.
    if (item != offer.end()) item->bought = 1;
}

MarketSlotDataManager::Offer MarketSlotDataManager::draw(const std::vector<int>& groups, const Offer& items) {
    Offer offer;
    for (auto group = groups.begin(); group != groups.end(); ++group) {
        // For groups 3, 3, 7 the second 3 is found before its own place and skipped, as the first
        // one has already drawn two items.
        if (std::find(groups.begin(), group, *group) != group) continue;  // its items are drawn together
        Offer left;
        std::copy_if(items.begin(), items.end(), std::back_inserter(left),
                     [&](const Item& one) { return one.group == *group; });
        const auto wanted = static_cast<size_t>(std::count(groups.begin(), groups.end(), *group));
        // A group with too few items gives all it has, so an offer can be shorter than the list of
        // groups.
        if (wanted >= left.size()) {
            offer.insert(offer.end(), left.begin(), left.end());
            continue;
        }
        for (size_t i = 0; i < wanted; ++i) {
            const Item* drawn = pick(left);
            // The item is copied before the erase, which shifts the elements that the pointer
            // refers to. Erasing it keeps the same entry from being drawn twice.
            offer.push_back(*drawn);
            left.erase(left.begin() + (drawn - left.data()));
        }
    }
    return offer;
}

MarketSlotDataManager::Offer MarketSlotDataManager::makeNewNpcMarketItemList(const std::vector<int>& groups) const {
    return draw(groups, m_items.all());
}

MarketSlotDataManager::Offer MarketSlotDataManager::makeNewCityMerchantItemList(const std::vector<int>& groups) const {
    Offer items = m_items.all();
    // Goods match by kind, number and quantity, so a different price does not let them through.
    // Items already bought from the visiting merchant still count while they are in his offer.
    std::erase_if(items, [this](const Item& item) {
        return std::any_of(m_npcOffer.begin(), m_npcOffer.end(),
                           [&](const Item& sold) { return sold.isSameGoods(item); });
    });
    return draw(groups, items);
}

MarketSlotDataManager::Offer MarketSlotDataManager::getNpcMarketItemListByLevel() const {
    return makeNewNpcMarketItemList(groupsFor(m_npcGroups));
}

MarketSlotDataManager::Offer MarketSlotDataManager::getCityMerchantItemList() const {
    return makeNewCityMerchantItemList(groupsFor(m_cityGroups));
}

const Item* MarketSlotDataManager::getNpcMarketItemByGroup(int group) const {
    const auto items = m_items.findAll(&Item::group, group);
    return pick(items);
}

bool MarketSlotDataManager::isOriginData(int kind, int number, int quantity, int costType, int cost) const {
    const Item wanted{.kind = kind, .number = number, .quantity = quantity};
    return m_items.findIf([&](const Item& item) {
        // Id and group are not compared; the goods, the cost type and the cost must all agree
        // within one row.
        return item.isSameGoods(wanted) && item.costType == costType && item.cost == cost;
    });
}
