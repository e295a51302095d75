// The heroes: their table, those that the player has, those of the friend whom he visits, and those whom he has
// borrowed.
//
// Records of the table last for ever. The others may go with the next answer: a screen that still shows one keeps
// reading what he was; to know what he is, it keeps a Live<sMERCENARY> or the local index.
#pragma once

#include <array>
#include <functional>
#include <list>
#include <map>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/Lasting.h"
#include "data/TableStore.h"
#include "data/mercenary/EquipmentData.h"
#include "data/mercenary/sMERCENARY.h"

using MercenaryList = std::vector<const sMERCENARY*>;

// Which of two goes first in a list, for std::stable_sort.
bool compareWithGradeDescending(const sMERCENARY* a, const sMERCENARY* b);  // those with a place in the shop first
bool compareWithGradeAscending(const sMERCENARY* a, const sMERCENARY* b);
bool compareWithLevelDescending(const sMERCENARY* a, const sMERCENARY* b);
bool compareWithLevelAscending(const sMERCENARY* a, const sMERCENARY* b);
bool compareWithRecentDescending(const sMERCENARY* a, const sMERCENARY* b);
bool compareWithGradeAscendingInUpgrade(const sMERCENARY* a, const sMERCENARY* b);
bool compareWithBPointDescending(const sMERCENARY* a, const sMERCENARY* b);  // by the strength of their rows alone
bool compareWithBPointAscending(const sMERCENARY* a, const sMERCENARY* b);

class CMercenaryDataManager : public Lasting<CMercenaryDataManager, Until::otherPlayer> {
public:
    CMercenaryDataManager();
    static CMercenaryDataManager* Instance() { return getInstance(); }
    void forget() override;
    void forgetShop() override { ClearFriendInven(); }

    // --- The table; null without such a row
    const sMERCENARY* getMercenaryDataFromPlistByIdx(int npcId) const;
    const sMERCENARY* getMercenaryDataFromPlistByGroupNumber(int no) const;
    const sMERCENARY* getMercenaryDataFromPlistByIdxAndGrade(int no, int grade) const;
    const sMERCENARY* getMercenaryDataFromPlist(int job) const;                // any of them
    int getMercenaryLastGradeFromPlistByGroupNumber(int no) const;             // -1 without one
    std::string getMercenaryNameFromPlistByGroup(int no) const;
    enum Awakening { kAnyAwakening = 0, kCanAwaken = 1, kCannotAwaken = 2 };
    MercenaryList getMercenaryListFromPlist(int grade, int job, int element, int awakening) const;  // 0: all

    // --- What the answers fill
    void AddMercenaryToInvenList(const sMERCENARY& one);
    void AddFriendMercenaryToInvenList(const sMERCENARY& one);
    void AddRentedMercenaryList(const sMERCENARY& one);
    void ClearInven() { retire(m_inven); }
    void ClearFriendInven() { retire(m_friendInven); }
    void ClearRentedList();                                                    // whom a story character lends stays
    void Clear();

    // --- One of the player's own; nothing happens, and the neutral value comes back, when he has no such hero
    const sMERCENARY* getMyMercenaryDataByLocalIdx(int localIndex) const;
    const sMERCENARY* getRentedMercenaryDataByLocalIdx(int localIndex) const;  // one whom he has borrowed
    int getGroupNumberByLocalIndex(int localIndex) const;                      // -1
    int getElementValueByLocalIndex(int localIndex) const;                     // -1
    int getExpTypeByLocalIndex(int localIndex) const;                          // sMERCENARY::Kind
    MercenaryList getListByID(int npcId) const;
    void setElementByFunc(int localIndex, const std::function<void(sMERCENARY&)>& change);
    void setMercenaryArrange(int localIndex, bool arranged);
    void setMercenaryWork(int localIndex, bool working, int64_t endTime);
    void setMercenaryCurrentLvExp(int localIndex, int level, int exp);
    void setMercenaryCurrentIdGradeLvExp(int localIndex, int npcId, int level, int exp);  // he has become another row
    void setMercenaryCurrentExp(int localIndex, int exp);
    void setMercenaryLevel(int localIndex, int level);
    void setMercenaryAwaken(int localIndex);
    void setMercenaryAwakenSkill(int localIndex, int slot, int skill);
    void setMercenarySkillLevel(int localIndex, int slot, int level);
    void setMercenaryEnchant(int localIndex, int level, int gauge);
    void setMercenaryLimitBreakLv(int localIndex, int level);
    void SwapAtoBFromArrangedList(int leaves, int comes);                      // -1: nobody comes
    void FireMercenary(int localIndex);                                        // his gear comes off
    void FireMercenaryWithoutUnequip(int localIndex);                          // for one who comes back better
    bool isCanFireMercenary(int localIndex) const;

    // --- Lists; where nothing else is said, the best first
    const std::list<sMERCENARY>& getInvenList() const { return m_inven; }      // all of his own, in the server's order
    MercenaryList getArrangedList() const;                                     // with a place in the shop
    MercenaryList getNonArrangedList() const;                                  // without one, and not away
    MercenaryList getFriendArrangedList() const;
    MercenaryList getRentedList() const;
    MercenaryList getNotWorkRentedList() const;
    MercenaryList getListByGrade(int lowest, int highest) const;
    MercenaryList getNonArrangedListForSwap() const;                           // who can take another's place
    // Who can still join a deck, for the arena and the daily dungeon.
    enum DeckOrder { kAsListed = 0, kByGrade = 1, kByBattlePower = 2 };
    MercenaryList getInvenListForArena(const std::vector<int>& deck, int order) const;
    MercenaryList getInvenListForDaily(const std::vector<int>& deck, int order) const;

    // Who can be used up for another, the least first: idle ones, of these kinds besides ordinary heroes.
    struct Food {
        int except = -1;                                                       // him whom they are for
        int grade = -1;                                                        // -1: any
        bool expFood = false, rankFood = false, upgradeFairy = false, levelFairy = false, limitFood = false;
    };
    MercenaryList getNonArrangedNonUseMercFur(const Food& wanted) const;
    MercenaryList getSkillLvUpMercList(int except, int skillupGroup) const;
    MercenaryList getLimitBreakMercList(int except, int skillupGroup) const;
    std::string getReasonString(int localIndex, int level) const;              // why he cannot be fused; or empty

    static void sortedByGrade(MercenaryList& list, bool descending);
    static void sortedByBattlePoint(MercenaryList& list, bool descending);
    static void sortedByRecent(MercenaryList& list);
    static bool compareBattlePower(const sMERCENARY* a, const sMERCENARY* b);

    // --- Numbers with everything that adds to them: level, awakening, enchant and gear. 0 for a stranger.
    static int getTotalRate(int localIndex, int type);                         // RateType, here and below
    static int getTotalRate(int localIndex, const EquipmentList& pieces, int type);  // as if he wore these
    static int getTotalRate(const std::vector<int>& deck, int type, int stage);      // with their bonus for the place
    static int getBattlePower(int localIndex) { return getTotalRate(localIndex, RATE_BATTLE_POINT); }
    static int getTotalRateEnchant(const _EquipmentData& piece, int enchant, int type);
    static std::map<int, int> getEquipedEquipmentStats(const EquipmentList& pieces, int localIndex);
    static std::vector<int> getMajorStatList();
    static std::vector<int> getHighestStat(const sMERCENARY& one);             // those worth showing at his grade
    static int getStatsCount(const sMERCENARY& one);

    // --- Away in dungeons, borrowed ones too
    void AddWorkingMercenaryIdx(int localIndex);
    bool isWorkingContainIdx(int localIndex) const;
    void DeleteWorkingMercenaryIdx(int localIndex);
    void ClearWorkingMercenaryIdx() { m_working.clear(); }

    // --- On screens
    void MercenaryNoticeUpdate() const;                                        // the HUD's marks for free places
    // "Lv.12 Bram +3" in its colours, on the parent; null for a stranger.
    Node* getMercenaryNameLabel(int localIndex, Node* parent, Point at, float fontSize, bool withLevel) const;

    int getMaxArrangedSlotCount() const { return m_maxArranged; }
    void setMaxArrangedSlotCount(int places) { m_maxArranged = places; }
    int getMaxInvenSlotCount() const { return m_maxInven; }
    bool isRosterFull() const { return static_cast<int>(getInvenList().size()) >= m_maxInven; }
    void setMaxInvenSlotCount(int places) { m_maxInven = places; }

    // --- Tickets for recruiting: plain, better, those of events, and the best
    void setGachaTicket(unsigned tickets) { m_tickets[0] = tickets; }
    void setGachaTicketHigh(unsigned tickets) { m_tickets[1] = tickets; }
    void setGachaTicketTheme(unsigned tickets) { m_tickets[2] = tickets; }
    void setGachaTicketPremium(unsigned tickets) { m_tickets[3] = tickets; }
    unsigned getGachaTicket() const { return m_tickets[0]; }
    unsigned getGachaTicketHigh() const { return m_tickets[1]; }
    unsigned getGachaTicketTheme() const { return m_tickets[2]; }
    unsigned getGachaTicketPremium() const { return m_tickets[3]; }

    // --- A second way: `getListByID` is empty without one.
    bool isMercenaryExist(int npcId) const;

private:
    static constexpr int kPlaces = 50;  // until the server tells how many there are

    void addRentalOfStory();
    void retire(std::list<sMERCENARY>& list) { m_gone.splice(m_gone.end(), list); }
    bool isIdle(const sMERCENARY& one) const;

    TableStore<sMERCENARY> m_table;
    std::list<sMERCENARY> m_inven, m_friendInven, m_rented;
    std::list<sMERCENARY> m_gone;  // that screens may still show
    std::vector<int> m_working;
    int m_maxArranged = kPlaces, m_maxInven = kPlaces;
    std::array<unsigned, 4> m_tickets{};
};
