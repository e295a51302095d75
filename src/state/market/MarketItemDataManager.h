// The slots of the stall that was looked at last, the player's own or another's, and what the city merchant has found
// on others. Also how often a wrong PIN was entered today.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "core/Lasting.h"

struct MarketItemData {
    enum State { kLocked = 0, kEmpty = 1, kOnSale = 2, kSold = 3 };

    int slot = -1;                     // from 0 on; its place among what was found
    int state = kEmpty;                // locked: the next one that can be bought
    int registration = -1;             // the server's number of the sale
    int kind = -1, id = -1, count = -1, price = -1;  // gold for each
    int64_t buyer = -1;                    // his user id; 0 while it is for sale
    std::string buyerMember, buyerPhoto;
    int isAdvertised = -1;
    int64_t advertTime = -1;                         // the server's second
    int pin = 0;                       // 0: none
};

// News: the stall that was looked at last has other slots; it is the player's own, and something was sold there.
struct StallChanged {};
struct OwnStallTold {};
// News: what the player has put up for sale lies there.
struct SaleOffered {};
struct StallPaid {
    int64_t gold;
};
// News: the merchant is back from his search.
struct ItemSearchDone {
    bool isBought = false;
};

class MarketItemDataManager : public Lasting<MarketItemDataManager, Until::otherPlayer> {
public:
    using List = std::vector<MarketItemData>;
    static constexpr int kFirstLevel = 6;                // that opens the stall

    void forget() override;
    void forgetShop() override;

    // --- The stall
    bool isOwn = true;                                   // else somebody else's
    void removeMarketSlotData() { m_slots.clear(); }
    void createMarketSlotData(const List& sales);        // fills up with empty slots, and one that can be bought
    void createNewSlot();                                // that one is bought
    const List& getMarketList() const { return m_slots; }
    const MarketItemData* getMarketItemBySlotNum(int slot) const;
    bool checkSoldOutItem() const;                       // money waits for the player
    bool isCanAdvertise() const { return getAdvertiseRemainTime() < 0; }
    int64_t getAdvertiseRemainTime() const;              // seconds
    static bool hasPaidAdvert();                         // his next one; the device keeps it for him
    static void payAdvert();
    static void usePaidAdvert();                         // if he has one

    // --- What the merchant has found
    void addSearchItem(MarketItemData item) { m_found.push_back(std::move(item)); }
    void removeAllSearchItem() { m_found.clear(); }
    const List& getSearchItemList() const { return m_found; }
    const MarketItemData* getSearchItemByIdx(int place) const;
    const MarketItemData* getSearchItemByRegKey(int registration) const;
    void setItemSoldOut(int registration);
    int64_t searchRestEnd = 0;                           // the server's second until which he does not search again

    // --- Wrong PINs for a slot, today
    int getWorngPassInputCount(int64_t owner) const;
    int setWrongPassInputRecodeAndReturnCount(int64_t owner); // one more

private:
    friend Lasting;
    MarketItemDataManager() { loadInputCount(); }
    void loadInputCount();
    void savePassInputCount() const;

    struct WrongPins {
        int count = 0, day = 0;                          // of the month
    };
    List m_slots, m_found;
    std::map<int64_t, WrongPins> m_wrongPins;            // by the stall's owner
};
