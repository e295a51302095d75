// The stall's slots by its level, and what the merchants offer: the visiting one, and the city's, who can be hired.
#pragma once

#include <cstdint>
#include <vector>

#include "core/Lasting.h"
#include "data/TableStore.h"

struct MarketSlotData {
    int index = -1, level = -1;
    int slots = -1;                    // that a stall of this level has
    int cashCost = -1, sellCount = -1;
};

struct NpcMarketItemGroupData {
    int index = -1, level = -1;        // the player's
    std::vector<int> groups;           // one item of each; a group may stand there several times
};

struct NpcMarketItemData {
    int id = -1, group = -1;
    int kind = -1, number = -1, quantity = -1;
    int costType = -1, cost = -1;
    int bought = -1;                   // 1 once it is

    bool isSameGoods(const NpcMarketItemData& other) const {
        return kind == other.kind && number == other.number && quantity == other.quantity;
    }
};

// News: a merchant has other goods, or sold one.
struct MerchantChanged {
    bool isCitys, isSold;
};
struct CityMerchantHired {
    int option;
};

class MarketSlotDataManager : public Lasting<MarketSlotDataManager, Until::otherPlayer> {
public:
    using Offer = std::vector<NpcMarketItemData>;

    void forget() override;

    // --- The stall
    const MarketSlotData* getItemByLevel(int level) const { return m_slots.find(&MarketSlotData::level, level); }
    int getMarketSlotLevel() const { return m_level; }
    void setMarketSlotLevel(int level);                        // at most the highest there is
    bool canAddLastLockSlot() const { return m_level < topLevel(); }
    int sellCountLeft = kSellCount;                            // how many more items may be put up for sale

    // --- New offers, drawn by chance for the player's level
    Offer getNpcMarketItemListByLevel() const;
    Offer getCityMerchantItemList() const;                     // nothing that the visiting merchant has
    Offer makeNewNpcMarketItemList(const std::vector<int>& groups) const;
    Offer makeNewCityMerchantItemList(const std::vector<int>& groups) const;
    const NpcMarketItemData* getNpcMarketItemByGroup(int group) const;
    bool isOriginData(int kind, int number, int quantity, int costType, int cost) const;  // the table has just this one

    // --- The current offers, as the server keeps them
    void setNpcSellItemList(Offer items) { m_npcOffer = std::move(items); }
    void setNpcSellItemList(Offer items, int64_t time) { m_npcOffer = std::move(items), m_npcTime = time; }
    void setCityMerchantSellItemList(Offer items, int64_t time) { m_cityOffer = std::move(items), m_cityTime = time; }
    void setNpcSellItemBuy(int id) { markBought(m_npcOffer, id); }
    void setCityMerchantSellItemBuy(int id) { markBought(m_cityOffer, id); }

    const Offer& npcOffer() const { return m_npcOffer; }
    const Offer& cityOffer() const { return m_cityOffer; }
    int64_t npcOfferTime() const { return m_npcTime; }         // the server's seconds; -1 before it tells them
    int64_t cityOfferTime() const { return m_cityTime; }
    int64_t getCityMerchantHireEndTime() const { return m_hireEnd; }
    void setCityMerchantHireEndTime(int64_t end) { m_hireEnd = end; }

    // --- Second ways: a new offer takes the place of the old one.
    void removeAllNpcSellItemData() { m_npcOffer.clear(); }
    void removeAllCityMerchantSellItemData() { m_cityOffer.clear(); }

private:
    friend Lasting;
    static constexpr int kSellCount = 20;

    MarketSlotDataManager();
    int topLevel() const { return m_slots.size() ? m_slots.all().back().level : 0; }
    static void markBought(Offer& offer, int id);
    static Offer draw(const std::vector<int>& groups, const Offer& items);

    TableStore<MarketSlotData> m_slots;
    TableStore<NpcMarketItemGroupData> m_npcGroups, m_cityGroups;
    TableStore<NpcMarketItemData> m_items;

    int m_level = 0;
    Offer m_npcOffer, m_cityOffer;
    int64_t m_npcTime = -1, m_cityTime = -1, m_hireEnd = -1;
};
