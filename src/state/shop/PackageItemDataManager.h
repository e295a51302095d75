// The packages on offer, and what the player has bought of them.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "core/Lasting.h"
#include "core/Row.h"
#include "data/TableStore.h"

// One of them, as the server offers it. Days are numbers, YYMMDD.
struct PackageItemData {
    int id = -1;
    std::string productId, name;                 // the store knows it by the first
    float price = -1;                            // the store's, where the host knows it
    std::string listImageFile, popupImageFile;   // empty without a picture
    int offerFlag1 = 0, offerFlag2 = 0;          // not 0: in the offer popup of type 1, 2
    bool isNew = false, showPeriod = true;
    int startDate = -1, endDate = -1;
    int buyLimit = -1, sortNumber = -1, tab = 0;
    char kind = '0';
    int kindValue = -1;                          // of a package for a floor, say, which one
    int buyCountSlot = -1;                       // among the second packages that the player has bought
    int vipPrice = 0;

    bool isVip() const { return name.find("VIP") != std::string::npos; }
    int floor() const;                           // that a package for a floor opens
};

// Experience that can be bought.
struct ExpTicketData {
    int No = 1, Level = -1, Number = -1, Money = -1, Price = -1, Exp = -1;
    std::string Name;
};

// News: a hidden package has just come on offer.
struct HiddenPackageFound {
    const PackageItemData& package;
};

// News
struct OffersChanged {};                         // the player has bought something with money
struct ExpTicketsChanged {};
struct VipChanged {};                            // the VIP time has begun or ended

class PackageItemDataManager : public Lasting<PackageItemDataManager, Until::otherPlayer> {
public:
    // Kinds. Some may be bought anew after a while, and hidden ones are there for hours only.
    static constexpr char kFloorPackage = 'M', kHiddenPackage = 'I', kResetPackage = 'J';

    PackageItemDataManager();
    void forget() override;

    void readPackages(Row packages);                       // all that is on offer; until the next time
    const PackageItemData* getPackageData(int id) const;   // null for one that is not on offer
    const PackageItemData* getPackageDataByString(const std::string& productId) const;
    int getFindPackageItemId() const { return m_packageToFind; }     // the one that the shop opens at; -1: none
    void setFindPackageItemId(int id) { m_packageToFind = id; }

    std::vector<const PackageItemData*> getList(int tab) const;      // what the player can buy; tab 0: all
    std::vector<const PackageItemData*> getFairySecretList() const;  // those for the first purchase
    static std::string getShopDpPriceString(float price);            // in the store's currency
    static std::string getPriceCurrencyCode();
    static bool isCanExtendFloor(int floor);               // the floor below it stands
    std::vector<const ExpTicketData*> getExpTicketItemList() const;  // for the player's level

    // --- Hidden packages. Each of six slots has the server's second until which its package is on offer.
    static constexpr int kHiddenSlots = 6;
    std::vector<const PackageItemData*> getHiddenPkgList() const;
    bool checkMakeHiddenPkgTab() const;                    // one is on offer
    int64_t getHiddenPkgTimeStamp(int slot) const;         // 0 for one that does not exist
    void setHiddenPkgTimeStamp(bool isNews, int slot, int64_t end);

    // --- Their pictures, in the folder "Package_Image" once they are fetched
    struct Pictures {
        std::string list, popup;                           // files; empty without one
    };
    const Pictures* getPackageImageData(const std::string& productId) const;
    std::string imageAddress(const std::string& file) const { return file.empty() ? file : m_imageAddress + file; }
    void loadPackageImageData(const std::string& address); // under which they lie
    void savePackageImageData() const;

    // --- What the player has bought, as the server tells it (PackagePurchases.cpp)
    void readCounters(Row counters);                       // of monthly, daily and grow-up packages
    void readPurchases(Row lists);                         // "C" grow-up, "D" second ones, "V" VIP time, "J" resettable
    void readGrowUpPackages(Row packages);                 // [key, the rewards that were taken]
    void readExpTickets(Row counts);                       // [ticket, how often]

    // A package with a reward for each day between two dates.
    struct DailyReward {
        int item = 0;                                      // 0: not bought
        std::string start = "0", end = "0";                // YYMMDD
        bool operator==(const DailyReward&) const = default;
    };
    const DailyReward& dailyReward(int slot) const { return m_bought.daily[slot == 0 ? 0 : 1]; }

    int getMonthlyItemBuyCount() const { return m_bought.monthly; }  // this month; -1 before the server tells it

    static constexpr int kGrowRewards = 5;
    int getBuyGrowUpItem() const { return m_bought.growUp; }         // 1 the small grow-up package, 2 the large one
    bool getGrowRewardState(int reward) const;             // taken; true for one that does not exist
    bool isBuyGrowUpPackage(const std::string& key) const { return m_bought.growUpPackages.contains(key); }
    const std::vector<std::vector<int>>& growUpData() const { return m_bought.growUpData; }
    int getExpBuyCountByIndex(int ticket) const;           // 0 for one that was never bought
    int getSecondPackageBuyCount(int place) const;         // -1 beyond the list, as for the next one
    int getResetPkgBuyCount(int package) const;

    int64_t getVipRemainTime() const;                      // seconds
    bool isVipOn() const { return getVipRemainTime() > 0; }
    void checkVipRemainTime();                             // tells when it has ended

    // --- A second way: the server's seconds (state/KivoUtilityTime.h) count over the end of a month.
    static int getLastDayOfMonth(int year, int month);

private:
    void setVipEndTime(int64_t end);

    struct Bought {
        int monthly = -1, growUp = 0;
        std::array<DailyReward, 2> daily;
        std::array<bool, kGrowRewards> growRewards{};
        std::map<std::string, std::vector<int>> growUpPackages;
        std::vector<std::vector<int>> growUpData;
        std::vector<int> seconds, resettable;
        std::map<int, int> expTickets;
        int64_t vipEnd = 0;  // the server's second
        bool wasVip = false;
    };
    void addPackageImageData(const std::string& productId, const Pictures& pictures);  // drops older ones

    TableStore<ExpTicketData> m_expTickets;
    Bought m_bought;
    std::vector<PackageItemData> m_packages;
    std::array<int64_t, kHiddenSlots> m_hiddenEnds;
    std::map<std::string, Pictures> m_pictures;            // by product
    std::string m_imageAddress;
    int m_packageToFind = -1;
};
