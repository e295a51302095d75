// The arena: rivals, ranks and wares from its tables, the player's deck and score, and whom he can challenge.
#pragma once

#include <array>
#include <cstdint>
#include <list>
#include <map>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/Lasting.h"
#include "data/TableStore.h"
#include "data/mercenary/sMERCENARY.h"
#include "state/mercenary/MercenaryStatManager.h"

struct _npcRivalData {
    struct Slot {
        int npcId = -1, level = -1;                  // sMERCENARY::npc_id
        std::array<EquipmentLevel, 10> gear;
    };
    struct Reward {
        int kind = 0, quantity = 0;
    };
    int index = -1, no = -1, lv = -1, rank = -1;
    std::string name;
    std::array<Slot, 4> slots;
    int rewardHonor = 0;
    std::array<Reward, 3> rewards;
    int coolTime = -1;                               // in minutes, until he fights again

    int coolTimeSec() const { return coolTime < 0 ? -1 : coolTime * 60; }
};
struct RivalData {
    int no = -1;
    int64_t challengeTime = 0;                       // when he fights again
    const _npcRivalData* data = nullptr;
};

struct _pvpRankData {
    int index = -1;                                  // the tier
    int no = -1;
    int reqRankPointMin = -1, reqRankPointMax = -1;  // scores
    int reqRank = -1;                                // and the place in the ranking that the highest tiers ask for
    int rewardBattle = -1;                           // medals
    std::vector<int> rewardKind, rewardQty;          // of each week
    std::string image, description;
};

struct _pvpShopData {
    int index = -1, no = -1;
    std::string name, image;
    int kind = -1, tab = -1;
    int itemId = -1;
    int cost = -1;
    int limit = -1, limitPeriod = -1, limitCount = -1;
    std::string id;                                  // "12,4" for a ware of several things
};
struct ArenaShopItemData {
    int no = -1;
    int buyCount = 0;
    const _pvpShopData* data = nullptr;
};

struct ArenaMatchUpData {
    enum State { kNew = 0, kFighting = 1, kLost = 2, kWon = 3 };
    int64_t userId = -1;
    std::string nickname, photoUrl;
    int displayNumber = -1;
    int64_t memberNumber = -1;
    int score = -1, ranking = -1, battleState = -1, tier = -1;
};

struct ArenaTargetData {
    struct Gear {
        int localIndex = -1;                         // of the hero who wears it
        int index = -1, id = -1, level = -1;
    };
    int64_t targetUserId = -1, formationType = 0;
    std::list<sMERCENARY> mercenaries;
    std::vector<Gear> equipments;
};

struct ArenaTopRankerData {
    int64_t userId = -1;
    int64_t memberNumber = -1;
    int score = -1, victoryCount = -1, defeatCount = -1;
    std::string nickname, photoUrl;
    float winRate = 0;
    int rank = -1;                                   // see ArenaManager::getArenaTopUserList
};

class ArenaManager : public Lasting<ArenaManager, Until::otherPlayer> {
public:
    static constexpr int kDeckSize = 4;

    ArenaManager();
    void forget() override;

    // --- Score and tier; tiers are 0 to 16, -1 none
    int mArenaTier = -1, mArenaScore = 1000, mArenaServerRanking = 0;
    int getArenaTierByScore(int score) const { return getArenaTierByScore(score, mArenaServerRanking); }
    int getArenaTierByScore(int score, int ranking) const;
    void setArenaTier() { mArenaTier = getArenaTierByScore(mArenaScore); }
    static std::string getArenaRankNameString(int tier);
    static Size getIconSizeByTier(int icon);                // the tier and one
    int getRewardMedalByScore(int score, int ranking) const;
    std::vector<const _pvpRankData*> getPvPRankList() const;  // the highest first
    float getVictoryRate() const;                           // in percent
    int getArenaVictoryCount() const { return m_victories; }
    void setArenaVictoryCount(int count) { m_victories = count; }
    int getArenaDefeatCount() const { return m_defeats; }
    void setArenaDefeatCount(int count) { m_defeats = count; }
    int getWeekReward() const { return m_weekReward; }      // 2: he has taken it
    void setWeekReward(int state) { m_weekReward = state; }

    // --- Shop
    std::vector<ArenaShopItemData> getArenaShopItemList(int tab) const;
    void setArenaShopItemBuyCount(int no, int count) { m_bought[no] = count; }

    // --- Rivals of the story
    std::vector<RivalData> getRivalDataList() const;
    const _npcRivalData* getRivalDataByEntryNumber(int no) const { return m_rivalTable.find(&_npcRivalData::no, no); }
    void setRivalChallengeTime(int no, int64_t time) { m_challenges[no] = time; }
    int64_t getRivalChallengeTime(int no) const;            // 0 when he has never fought him

    // --- The player's deck: sMERCENARY::localIndex, 0 for an empty place
    void setDeck(int slot, int localIndex);
    const std::vector<int>& getDeck() const { return m_deck; }
    bool isDeckSetted() const;
    bool getIsArenaUseMercenary(int localIndex) const;
    int getFormationType() const { return m_formation; }
    void setFormationType(int type) { m_formation = type; }

    // --- Players whom he can challenge
    void setMatchUpUserData(const ArenaMatchUpData& one) { m_matchUps.push_back(one); }
    void removeAllMatchUpData() { m_matchUps.clear(); }
    void changeStateTargetUserData(int64_t userId, int state);
    const ArenaMatchUpData* getMatchUpDataByID(int64_t userId) const;
    std::vector<const ArenaMatchUpData*> getMatchUpUserList() const;  // those not beaten yet first
    bool checkUnFinishedBattle() const;                     // reports them as lost; false when there is none

    // The deck of the one whom he has chosen; null without one.
    void setTargetData(ArenaTargetData target) { m_target = std::move(target), m_hasTarget = true; }
    void deleteTargetData() { m_target = {}, m_hasTarget = false; }
    const ArenaTargetData* getTargetData() const { return m_hasTarget ? &m_target : nullptr; }
    int getTargetStat(int localIndex, int stat) const;      // RateType
    int getTargetBattlePoint() const;

    static int64_t secondsUntilOpen();                      // 0 but on Monday mornings
    static bool checkCanUseArena() { return secondsUntilOpen() == 0; }

    // --- The ranking
    void setArenaTopUser(const ArenaTopRankerData& one) { m_top.push_back(one); }
    void removeAllRankingData() { m_top.clear(); }
    const std::vector<ArenaTopRankerData>& getArenaTopUserList();  // with their ranks, the best first
    bool getNeedToUpdateRanking() const { return m_needsRanking; }
    void setNeedToUpdateRanking(bool needs) { m_needsRanking = needs; }

private:
    TableStore<_npcRivalData> m_rivalTable;
    TableStore<_pvpRankData> m_ranks;
    TableStore<_pvpShopData> m_shopTable;
    std::map<int, int64_t> m_challenges;                    // by the rival
    std::map<int, int> m_bought;                            // by the ware
    std::vector<ArenaMatchUpData> m_matchUps;
    std::vector<ArenaTopRankerData> m_top;
    ArenaTargetData m_target;
    bool m_hasTarget = false, m_needsRanking = false;
    std::vector<int> m_deck = std::vector<int>(kDeckSize);
    int m_victories = 0, m_defeats = 0, m_weekReward = -1, m_formation = 1;
};
