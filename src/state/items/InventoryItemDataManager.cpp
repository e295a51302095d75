/*
 * Holds the bag as a flat list of stacks and answers what is in it, what it is worth and what
 * still fits. An item looks up its table row when it is built, and names and prices are read from
 * that row. sync, add, changeItemQtyByDBKey and removeItemByDBKey can tell BagChanged, while set
 * and use change the list silently. Item pointers lead into m_items, so a change to the list can
 * leave them dangling. Play zones that start together reserve their needs in m_putAside, without
 * taking them from the bag.
 */
#include "state/items/InventoryItemDataManager.h"

#include <limits>
#include <optional>

#include "core/News.h"
#include "core/Order.h"
#include "data/Player.h"
#include "data/Refill.h"
#include "data/furniture/FuncFurDataManager.h"
#include "data/items/InventoryExtendDataManager.h"
#include "state/player/PlayerStock.h"

namespace {

using Item = InventoryItemData;
using Mix = ItemMixData;

// `type` 0 is any but goods.
bool isOfType(const Item& item, int type) {
    return type == Item::kMaterials ? !ItemType::isGoods(item.type) : item.type == type;
}

// A passing item with key -1 and count 0, built so that the constructor finds the row. This gives
// names and images for things that are not in the bag.
Item itemOf(int type, int id) { return {-1, type, id, 0}; }

}  // namespace

// --- Items

InventoryItemData::InventoryItemData(int key, int type, int id, int quantity)
    : dbKey(key), type(type), id(id), quantity(quantity) {
    // One lookup is made, chosen by type. Whatever is neither goods nor special goods is sought
    // among materials, the types kFirst and kHidden included.
    if (type == kGoods)
        recipe = RecipeManager::getInstance()->getItemByID(id);
    else if (type == kSpecialGoods)
        special = SpecialRecipeDataManager::getInstance()->getItemById(id);
    else
        material = RecipeMtrlManager::getInstance()->getItemByID(id);
}

int InventoryItemData::sellPrice() const {
    // An item without a row sells for 0, and a negative price in a table is raised to 0.
    return std::max(0, recipe ? recipe->priceThird : special ? special->sellPrice : material ? material->sellCost : 0);
}

bool InventoryItemData::canBeTraded() const {
    // A row that the item does not have sets no bar, so the one it has decides. Both its lowest
    // and highest trade cost must differ from 0.
    const auto hasPrices = [](const auto* row) { return !row || (row->tradeMinCost != 0 && row->tradeMaxCost != 0); };
    return type != kFirst && hasPrices(recipe) && hasPrices(special) && hasPrices(material);
}

const InventoryItemData* InventoryItemData::find(int key) {
    return InventoryItemDataManager::getInstance()->getInventoryItemByKey(key);
}

std::string InventoryItemDataManager::getItemNameString(int type, int id) {
    const Item item = itemOf(type, id);
    return item.recipe     ? item.recipe->name
           : item.special  ? item.special->name
           : item.material ? item.material->name
                           : "unknown";
}

std::string InventoryItemDataManager::getFileNameString(int type, int id) {
    const Item item = itemOf(type, id);
    return item.recipe     ? item.recipe->imageName
           : item.special  ? item.special->imageName
           : item.material ? item.material->image
                           : std::string();
}

const char* InventoryItemDataManager::getFileCDNPathByItemType(int type) {
    return ItemType::isGoods(type) ? "/Icon_Resources/Recipe" : "/Icon_Resources/Rmtrl";
}

// --- What is in the bag

InventoryItemDataManager::InventoryItemDataManager()
    : m_stacks("Inven_stack.plist", {{"kindNo", &StackData::type}, {"stack", &StackData::most}}),
      m_mixes("Mix_mtrl.plist", {{"ID", &Mix::id},
                                 {"req_type", &Mix::neededType},
                                 {"req_no", &Mix::needed},
                                 {"req_qty", &Mix::neededCount},
                                 {"rwd_type", &Mix::rewardType},
                                 {"rwd_no", &Mix::reward},
                                 {"rwd_qty", &Mix::rewardCount},
                                 {"cost_gold", &Mix::gold}}) {}

bool InventoryItemDataManager::sync(Row rows) {
    // Columns are read by position, so this order has to match the rows that come in.
    enum { kKey, kType, kId, kCount };
    const bool isTold = refill(m_items, rows, [](Row row) -> std::optional<Item> {
        // A count below 1 makes no item, the same limit that set keeps.
        if (row.integer(kCount) < 1) return std::nullopt;
        return Item(row.integer(kKey), row.integer(kType), row.integer(kId), row.integer(kCount));
    });
    if (isTold) news::tell(BagChanged{});
    return isTold;
}

void InventoryItemDataManager::set(const InventoryItemData& item) {
    // Appends without looking for a stack of the same key and without news, unlike add.
    if (item.quantity >= 1) m_items.push_back(item);
}

// Replaces the stack with the same key, so the quantity is the new total and not a gain: if key 7
// holds 3, adding key 7 with 5 leaves 5. The stack moves to the end of the list.
void InventoryItemDataManager::add(const InventoryItemData& item) {
    const Item added = item;  // it may be the one that is replaced
    std::erase_if(m_items, [&](const Item& one) { return one.dbKey == added.dbKey; });
    m_items.push_back(added);
    news::tell(BagChanged{});
}

// Takes one piece from the first stack that fits and leaves others alone. With stacks of 1 and 5,
// the first call removes the first stack and the next makes the second 4.
void InventoryItemDataManager::use(int type, int id) {
    const auto item = std::find_if(m_items.begin(), m_items.end(),
                                   [=](const Item& one) { return one.type == type && one.id == id; });
    if (item == m_items.end()) return;
    if (--item->quantity < 1) m_items.erase(item);
}

void InventoryItemDataManager::changeItemQtyByDBKey(int key, int quantity) {
    Item* item = firstOf(m_items, [=](const Item& one) { return one.dbKey == key; });
    if (!item) return;
    // Sets the quantity outright instead of adding to it. An unknown key changes nothing and tells
    // nothing.
    item->quantity = quantity;
    news::tell(BagChanged{});
}

void InventoryItemDataManager::removeItemByDBKey(int key) {
    // erase_if gives the number removed, so news goes out only if the key was there.
    if (std::erase_if(m_items, [=](const Item& item) { return item.dbKey == key; })) news::tell(BagChanged{});
}

std::vector<const InventoryItemData*> InventoryItemDataManager::get(int type, int id) const {
    std::vector<const Item*> list;
    for (const Item& item : m_items)
        if (item.type == type && item.id == id) list.push_back(&item);
    return list;
}

const InventoryItemData* InventoryItemDataManager::getInventoryItemByKey(int key) const {
    for (const Item& item : m_items)
        if (item.dbKey == key) return &item;
    return nullptr;
}

int InventoryItemDataManager::getItemTotalCount(int type, int id) const {
    // Summed in 64 bits and cut to the largest int at the end, so that many big stacks cannot
    // overflow.
    int64_t count = 0;
    for (const Item& item : m_items)
        if (item.id == id && isOfType(item, type)) count += item.quantity;
    // Goods on stands are still in the bag's numbers but not free: stacks of 5 and 4 with 3 on
    // stands give 6. A negative number from onStands is taken as 0.
    if (type == Item::kGoods && count > 0) count -= std::max(0, player::onStands(id));
    return static_cast<int>(std::min<int64_t>(count, std::numeric_limits<int>::max()));
}

// Needs without a valid number or without a row among the materials are passed over, so they never
// count as lacking.
bool InventoryItemDataManager::lacks(const Materials& materials) const {
    return std::any_of(materials.begin(), materials.end(), [this](const RecipeMtrl& need) {
        return need.no > 0 && RecipeMtrlManager::getInstance()->getItemByID(need.no) &&
               getItemTotalCount(Item::kMaterials, need.no) < need.quantity;
    });
}

std::vector<const InventoryItemData*> InventoryItemDataManager::getInventoryList(int type) const {
    std::vector<const Item*> list;
    for (const Item& item : m_items)
        if (isOfType(item, type)) list.push_back(&item);
    return list;
}

int InventoryItemDataManager::getTotalSellCost(int key) const {
    const Item* item = getInventoryItemByKey(key);
    // The worth of the whole stack: 4 pieces at 25 give 100. An unknown key gives 0.
    return item ? item->quantity * item->sellPrice() : 0;
}

std::vector<const InventoryItemData*> InventoryItemDataManager::getInventoryList(bool forTrade, int tab) const {
    enum Tab { kAll = 0, kGoodsTab = 2 };
    // Goods show only under kAll and kGoodsTab. The goods tab is settled before categories are
    // asked, so a material whose category number is 2 does not slip into it.
    const auto isInTab = [tab](const Item& item) {
        if (tab == kAll) return true;
        if (tab == kGoodsTab || ItemType::isGoods(item.type)) return tab == kGoodsTab && ItemType::isGoods(item.type);
        return RecipeMtrlManager::getInstance()->getCategoryNumber(item.id) == tab;
    };
    std::vector<const Item*> list;
    const Item* first = nullptr;  // stands before all, whatever is chosen
    for (const Item& item : m_items) {
        if (item.type == Item::kHidden) continue;
        // Put aside before filter and tab are tested, so neither can hide it. For trade it goes on
        // to canBeTraded, which refuses this type.
        if (!forTrade && item.type == Item::kFirst) {
            first = &item;
            continue;
        }
        // For trade the chosen filter is ignored and only canBeTraded counts. Otherwise filter 0
        // lets each type through.
        if (forTrade ? !item.canBeTraded() : m_filter != 0 && item.type != m_filter) continue;
        if (isInTab(item)) list.push_back(&item);
    }
    // Pairs compare by group first and then by the second number. Goods 12 and 30 become (0, 12)
    // and (0, 30), and both stand before a material with sort number 5, which is (2, 5).
    sortBy(list, [](const Item* item) {
        const int group = item->type == Item::kGoods ? 0 : item->type == Item::kSpecialGoods ? 1 : 2;
        return std::pair(group, ItemType::isGoods(item->type) ? item->id : item->sortNumber());
    });
    // Goes in after sorting, which would otherwise move it to its group.
    if (first) list.insert(list.begin(), first);
    return list;
}

// --- Room

int InventoryItemDataManager::getM_iMaxSpace() const {
    return InventoryExtendDataManager::getInstance()->slotsOf(PlayerStock::sharedData()->get_iInventoryGrade());
}

// Each stack takes one slot whatever its quantity; hidden ones take none.
int InventoryItemDataManager::getM_iUseSpace() const {
    return static_cast<int>(
        std::count_if(m_items.begin(), m_items.end(), [](const Item& item) { return item.type != Item::kHidden; }));
}

int InventoryItemDataManager::getMaxStackByType(int type) const {
    constexpr int kOfOtherTypes = 1000;
    // A type that the stack table does not list may hold 1000.
    return m_stacks.value(&StackData::type, type, &StackData::most, kOfOtherTypes);
}

bool InventoryItemDataManager::checkCanReciveItme(int type, int id, int count) const {
    // With a slot free, existing stacks are not looked at; they matter only when the bag is full.
    return getM_iRemainSpace() > 0 || hasStackFor(type, id, count);
}

bool InventoryItemDataManager::hasStackFor(int type, int id, int count) const {
    const auto stacks = get(type, id);
    // The whole count has to fit on one stack. With a limit of 1000 and stacks of 995 and 990, 10
    // fit on the second, but 12 do not, although both together have room for 15.
    return std::any_of(stacks.begin(), stacks.end(), [&](const Item* stack) {
        return getMaxStackByType(type) - stack->quantity >= count;
    });
}

// --- Play zones that start together

void InventoryItemDataManager::makePlayZoneInfoList(int key, int objectId, int seconds, int type) {
    const auto* zone = FuncFurDataManager::getInstance()->getItemByObjectNum(type);
    if (!zone) return;
    // Finds the reserved count for an item or starts one at 0. The reference leads into
    // m_putAside, which may move when it grows, so it has to be used before the next call.
    const auto putAside = [this](const PlayZoneWorkNeedItem& need) -> int& {
        for (PutAside& item : m_putAside)
            if (item.type == need.type && item.id == need.id) return item.count;
        return m_putAside.emplace_back(PutAside{need.type, need.id, 0}).count;
    };
    const auto isMissing = [&](const PlayZoneWorkNeedItem& need) {
        // What earlier zones reserved is taken off first. With 10 in the bag and a need of 4 each,
        // two zones pass and the third sees 10 - 8 = 2 and is refused.
        return need.count > 0 && getItemTotalCount(need.type, need.id) - putAside(need) < need.count;
    };
    // All needs are tested before one is reserved, so a refused zone leaves the reserved counts as
    // they were.
    if (std::any_of(zone->needs.begin(), zone->needs.end(), isMissing)) return;
    for (const PlayZoneWorkNeedItem& need : zone->needs)
        if (need.count > 0) putAside(need) += need.count;
    m_playZones.push_back({key, objectId, seconds, type});
}

void InventoryItemDataManager::forget() {
    m_items.clear();
    // Reserved counts go together with the zones they were made for; left behind, they would make
    // later zones seem short of items.
    m_putAside.clear();
    m_playZones.clear();
    m_filter = 0;
}
