// The dungeons: those of the world map, and the daily ones with the player's runs in them.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/Lasting.h"
#include "data/TableStore.h"

struct dAniData {
    int id = -1;
    bool flag = false;
};

struct DungeonData {
    struct Roll {                                // of tickets, when a run ends
        int rate = 0;                            // in percent
        std::vector<int> counts, weights;        // how many there are, and how often
        int dropRate() const { return counts.empty() || counts.size() != weights.size() ? 0 : rate; }
    };

    int index = -1, id = -1;
    int stage = -1, difficulty = -1,
        order = -1;                              // its place on the world map; stages count from 0, difficulties from 1
    int level = -1;                              // that opens it, as do the next four; -1 opens it for all
    std::array<int, 2> openQuest{-1, -1};        // line and number of a quest
    std::array<int, 2> openRecipe{-1, -1};       // a recipe, and the level that it must have
    int preDungeon = -1;                         // that must have been cleared
    int attackTime = 0;                          // in seconds
    std::string name, description, tip;
    std::string miniMapImage, loadingImage, bgMap;
    int bgEffect = -1;
    Point location;                              // on the stage's map
    std::vector<dAniData> animations;

    // So many visits open the second and third place of the deck, or so much cash before.
    int slot2Unlock = -1, slot2UnlockCash = -1, slot3Unlock = -1, slot3UnlockCash = -1;
    std::vector<int> classLock;                  // the job that each place of the deck asks for; 0 any
    int requiredItem = -1, itemCount = -1;       // the action points of a visit
    int cashEnter = -1;                          // or its price in cash

    std::vector<int> monsters;
    int gold = -1, exp = -1, mercenaryExp = -1;  // that a visit brings
    int rewardBox = -1;                          // see BoxItemsDataManager
    int rewardTable = -1, regenMonster = -1, impossibleDungeon = -1;
    std::array<Roll, 3> rolls;                   // of normal and special tickets; the third has none
};

struct BlockCondition {
    int type = 0, value = 0;
};

struct EventDungeonMetaData {
    static constexpr int kDaily = 0;             // of `kind`: open on some weekdays; others for some days of the year
    static constexpr int kContest = 1;           // some heroes are stronger there, and others may not go

    int index = -1, group = -1, stage = -1;      // stage 0 stands for its group, too
    std::string dungeonName, dungeonDesc, bgMap, rewardImage;
    int kind = kDaily, bgEffect = -1;
    std::vector<int> monsters;                   // or heroes; see getDungeonKind
    int rewardGold = -1, rewardExpSuccess = -1, rewardExpFail = -1;
    std::vector<int> rewardBox;
    std::vector<int> openDays;                   // 0 Sunday to 6 Saturday
    int startDay = -1, endDay = -1;              // YYMMDD
    int ap = -1, add = -1, soldierLevel = -1;
    std::vector<int> buffNpc;                    // heroes who are stronger there
    std::vector<BlockCondition> blockConditions;
};

// A stage that the player has cleared, or a run that isn't settled yet.
struct MyEventDungeonData {
    int group = -1, stage = -1;
    std::array<int, 4> deck{-1, -1, -1, -1};     // sMERCENARY::localIndex
    int extra = -1;
    int clearCount = -1;                         // of a cleared stage
    int64_t startTime = -1;                      // of a run, in the server's seconds
    bool battleFlag = false;                     // its fight is over, and the heroes are on their way home
};

struct MercPickRate {
    int no = -1;                                 // sMERCENARY::NO
    float rate = 0;
};
struct MercPickDataList {
    int group = -1, stage = -1;
    std::vector<MercPickRate> rates;             // with whom others win there
};

class DungeonDataManager : public Lasting<DungeonDataManager, Until::otherPlayer> {
public:
    DungeonDataManager();
    void forget() override;

    // --- The world map's dungeons; null without such a one
    const std::vector<DungeonData>& getList() const { return m_dungeons.all(); }
    const DungeonData* getItemByIndex(int index) const { return m_dungeons.at(index); }
    const DungeonData* getItemById(int id) const { return m_dungeons.find(&DungeonData::id, id); }
    const DungeonData* getItemByLevel(int level) const { return m_dungeons.find(&DungeonData::level, level); }
    const DungeonData* getItemByBoxNum(int box) const;             // the easiest one with this reward
    const DungeonData* getDungeonDataNearToLevel(int level) const;  // the last before one of a higher level
    const DungeonData* getDungeonData(int stage, int order, int difficulty) const;
    enum Tickets { kNormalTickets = 0, kSpecialTickets = 1, kThirdTickets = 2 };
    int getRewardTicketCount(int dungeon, int kind) const;         // drawn anew each time
    std::string getDropStageName(const DungeonData& dungeon, bool withStageName = false) const;

    // --- The daily dungeons: groups of stages
    const EventDungeonMetaData* getEventDungeonData(int group, int stage) const;
    std::vector<const EventDungeonMetaData*> getEventDungeonListByGroup(int group) const;
    int getDungeonKind(int group, int stage) const;                // 0: monsters fight there, else heroes
    // Today's groups, the open ones first. Runs in groups that have closed are reported as finished.
    std::vector<const EventDungeonMetaData*> getEventDungeonList();
    static bool isToDayEventDungeonOpen(int startDay, int endDay);
    int64_t getEventDungeonPassTime(int group) const;              // until when it is open; -1 unknown
    int getDailyDungeonConunt() const;                             // how many groups are daily
    int getEventDungeonConunt() const;                             // and how many are not
    int getDailyDungeonBattleSec() const { return m_battleSec; }
    void setDailyDungeonBattleSec(int seconds) { m_battleSec = seconds; }

    // --- The player in them
    void setMyEventDungeonData(const MyEventDungeonData& cleared) { m_cleared.push_back(cleared); }
    void removeAllEventDungeonData() { m_cleared.clear(); }
    const MyEventDungeonData* getMyEventDungeonData(int group, int stage) const;
    bool isCleaared(int group, int stage) const;
    std::vector<int> getMyEventDungeonDeck(int group, int stage) const;
    std::vector<int> getMyEventDungeonGroupNumber() const;

    void setEveDungeonPrgress(const MyEventDungeonData& run) { m_runs.push_back(run); }
    void removeAllEveDungeonProgress() { m_runs.clear(); }
    const MyEventDungeonData* getEveDungeonPrgress(int group, int stage) const;
    const MyEventDungeonData* getFinishedRun() const;              // fought, and its heroes are back; null without one
    void removeEveDungeonPrgress(int group) const;                 // reports the group's runs as finished
    bool isCanGoEventDungeon(int group, int stage);
    int getDoingDungeonGroup() const;
    bool getMercUseInDailyDungeon(int localIndex) const;
    int64_t getEventDungeonRemainTime(int localIndex) const;       // when his battle ends; 0 when he is free
    bool getRewardReadyDailyDungeon();
    enum Balloon { kNoBalloon, kRunningBalloon, kRewardBalloon };
    int getDailyDungeonBalloonState() const;

    void setEventDungeonPassData(int group, int64_t expiry);       // a pass keeps a group open
    void insertEventDungeonClearCount(int group, int count) { m_clearCounts.emplace(group, count); }
    void removeEventDungeonClearCount(int group) { m_clearCounts.erase(group); }
    int getEventDungeonClearCount(int group) const;                // today
    void setClearCount(int group, int count) { m_challenges.emplace_back(group, count); }
    void removeAllClearCountList() { m_challenges.clear(); }
    int getRemainChallengeCount(int group) const;

    void setListMercPickData(const MercPickDataList& list);        // the first of a stage stays
    const MercPickDataList* getMercPickData(int group, int stage) const;
    void removeAllMercPickData() { m_picks.clear(); }

    // --- A second way: `getEventDungeonListByGroup` has them.
    int getMaxStageByGroup(int group) const;

private:
    int countGroups(bool daily) const;
    int64_t endOf(const MyEventDungeonData& run) const { return run.startTime + m_battleSec; }

    TableStore<DungeonData> m_dungeons;
    TableStore<EventDungeonMetaData> m_events;
    std::vector<MyEventDungeonData> m_cleared, m_runs;
    std::vector<std::pair<int, int>> m_challenges;                 // group and count
    std::map<int, int64_t> m_passes;                               // by group
    std::map<int, int> m_clearCounts;                              // by group
    std::vector<MercPickDataList> m_picks;
    int m_battleSec = 120;
};
