// The player's bag: finished goods, materials and all else that can be counted, in stacks.
#pragma once

#include <string>
#include <vector>

#include "core/Lasting.h"
#include "core/Row.h"
#include "data/items/ItemType.h"
#include "data/recipes/RecipeManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"

struct InventoryItemData {
    using enum ItemType::Type;
    static constexpr int kTimeItem = 108;  // a ticket that saves half an hour

    InventoryItemData(int key, int type, int id, int quantity);

    int dbKey = -1, type = -1, id = -1, quantity = 0;
    // What it is: one of these, unless the tables lack it.
    const RecipeMtrlData* material = nullptr;
    const RecipeData* recipe = nullptr;
    const SpecialRecipeData* special = nullptr;

    int sortNumber() const { return material ? material->sortNum : -1; }
    int sellPrice() const;                 // of one
    bool canBeTraded() const;

    // For `Live`: answers of the server replace the records.
    int key() const { return dbKey; }
    static const InventoryItemData* find(int key);
};

// So much of one item for so much of another.
struct ItemMixData {
    int index = -1, id = -1;
    int neededType = -1, needed = -1, neededCount = -1;
    int rewardType = -1, reward = -1, rewardCount = -1;
    int gold = -1;
};

// A play zone that is about to start, and for which the materials were put aside.
struct PlayZoneWork {
    int key = -1, objectId = -1, seconds = 0, type = 0;
};

// News: there is more, less or something else in it.
struct BagChanged {};
struct InventoryUsed {};  // news: something was taken out of it

class InventoryItemDataManager : public Lasting<InventoryItemDataManager, Until::otherPlayer> {
public:
    static constexpr int kTicket = InventoryItemData::kTickets;

    InventoryItemDataManager();

    // --- What is in it
    bool sync(Row rows);                             // [key, type, id, count]; the whole bag, as answers send it
    void set(const InventoryItemData& item);         // nothing for a count below 1
    void add(const InventoryItemData& item);         // in place of the one with its key
    void use(int type, int id);                      // one of them
    void changeItemQtyByDBKey(int key, int quantity);
    void removeItemByDBKey(int key);
    void removeAllData() { m_items.clear(); }

    const std::vector<InventoryItemData>& items() const { return m_items; }
    std::vector<const InventoryItemData*> get(int type, int id) const;  // all stacks of it
    const InventoryItemData* getInventoryItemByKey(int key) const;
    // How many the player has. Goods on their way to a stand do not count, so it may be below 0.
    int getItemTotalCount(int type, int id) const;
    bool lacks(const Materials& materials) const;    // too few of one of them
    std::vector<const InventoryItemData*> getInventoryList(int type) const;
    int getTotalSellCost(int key) const;             // of the whole stack

    // What the inventory screen lists. Its tabs: 0 all, 2 goods, else a category of materials.
    std::vector<const InventoryItemData*> getInventoryList(bool forTrade, int tab) const;
    int getFilterNumber() const { return m_filter; }
    void setFilterNumber(int type) { m_filter = type; }  // the only type that is listed; 0: all

    // --- What an item is
    static std::string getItemNameString(int type, int id);
    static std::string getFileNameString(int type, int id);  // its icon
    static const char* getFileCDNPathByItemType(int type);

    // --- Room: each stack takes a slot
    int getM_iMaxSpace() const;                      // slots that the bag has at the player's grade; -1: an unknown one
    int getM_iUseSpace() const;
    int getM_iRemainSpace() const { return getM_iMaxSpace() - getM_iUseSpace(); }
    int getMaxStackByType(int type) const;
    bool checkCanReciveItme(int type, int id, int count) const;  // there is room for them
    bool hasStackFor(int type, int id, int count) const;         // which takes no slot more
    bool checkCanRecipeTake(int recipe, int count) const {       // for the finished goods
        return checkCanReciveItme(InventoryItemData::kGoods, recipe, count);
    }
    bool checkCanMtrlOrder(int material, int count) const {
        return checkCanReciveItme(InventoryItemData::kOrderedMaterials, material, count);
    }

    // --- Mixing
    const std::vector<ItemMixData>& getItemMixDataList() const { return m_mixes.all(); }
    const ItemMixData* getMixItemByID(int id) const { return m_mixes.find(&ItemMixData::id, id); }

    // --- Play zones that start together: each puts aside what it needs, so that the next one finds the rest
    void removeDummyItemCount() { m_putAside.clear(); }  // nothing is put aside any more
    void removePlayZoneInfoList() { m_playZones.clear(); }
    void makePlayZoneInfoList(int key, int objectId, int seconds, int type);
    const std::vector<PlayZoneWork>& playZoneInfoList() const { return m_playZones; }

    void forget() override;

private:
    struct StackData {
        int type = -1, most = -1;
    };
    struct PutAside {
        int type = -1, id = -1, count = 0;
    };

    TableStore<StackData> m_stacks;
    TableStore<ItemMixData> m_mixes;
    std::vector<InventoryItemData> m_items;
    std::vector<PutAside> m_putAside;
    std::vector<PlayZoneWork> m_playZones;
    int m_filter = 0;
};
