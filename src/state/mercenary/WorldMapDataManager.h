// The world map: its stages, which dungeons are open, and where heroes are away.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/Lasting.h"
#include "data/TableStore.h"
#include "data/mercenary/sMERCENARY.h"

struct DungeonData;
struct BoxItemsData;

struct _StageMapData {
    int index = -1, id = -1;
    std::string name, description;
    Rect location;                                // on the map's picture
    int coverEffect = 0;
    int level = 0;                                // that opens it, as do the next two; -1 opens it for all
    std::array<int, 2> quest{-1, -1};
    std::array<int, 2> recipe{-1, -1};
};

struct _OpenDungeonData {
    int id = -1;                                  // -1: it isn't open
    int clearCount = -1;
    int openSlots = -1;                           // places of the deck, as far as the server has opened them
    bool isSynchronized = false;                  // the server knows that it is open
    int pet = -1;                                 // that went with the last deck; -1 none
    std::vector<int> deck;                        // sMERCENARY::localIndex
};

struct _DungeonAttackData {
    std::string key;                              // the server's
    int id = -1;                                  // -1: nobody is there
    int64_t endTime = 0;                          // in the server's seconds
    std::vector<int> deck;                        // own heroes and then a borrowed one; -1 for an empty place
    bool isWon = false;
    int pet = -1;
    bool isRewardReceived = false;
};

class WorldMapDataManager : public Lasting<WorldMapDataManager, Until::otherPlayer> {
public:
    static constexpr int kFirstLevel = 8;         // that opens the map, and the heroes' house

    WorldMapDataManager();
    void forget() override;

    // --- Stages
    const std::vector<_StageMapData>& getStageMapDataList() const { return m_stages.all(); }
    const _StageMapData* getStageMapDataByID(int stage) const { return m_stages.find(&_StageMapData::id, stage); }
    void checkOpenStage();                        // opens those whose conditions are met
    bool isOpenStage(int stage) const;
    void setStageDiffcult(int stage, int difficulty) { m_difficulties[stage] = difficulty; }
    int getDiffcultByStage(int stage) const;      // that the player has chosen; 1 at first
    static std::string nameOfDiffcult(int difficulty);
    void setLastPlayedDiffcult();                 // as he left them

    // --- Dungeons; difficulty 0 stands for all
    const std::vector<DungeonData>& getDungeonDataList() const;
    std::vector<const DungeonData*> getDungeonDatas(int stage, int difficulty) const;
    const DungeonData* getDungeonData(int dungeon) const;
    int getDungeonCompleteNeedCash(int64_t seconds) const;  // to have an attack done at once

    // --- Open ones
    void initOpenDungeonData(std::map<int, _OpenDungeonData> dungeons) {
        m_open = std::move(dungeons), m_openStages.clear();
    }
    void checkOpenDungeon();
    bool hasUnsynchronizedOpenDungeon() const { return !getUnsynchronizedOpenDungeonIds().empty(); }
    std::vector<int> getUnsynchronizedOpenDungeonIds() const;
    void synchronizedOpenDungeon();
    bool isOpenDungeon(int dungeon) const { return m_open.contains(dungeon); }
    _OpenDungeonData getOpenDungeonData(int dungeon) const;
    int getOpenSlots(int dungeon) const;          // places of the deck, those included that visits open
    void slotOpen(int dungeon);                   // one more
    void clearDungeon(int dungeon);
    std::string getOpenNews(int dungeon) const;   // of the place that this dungeon is the first of
    void saveDeck(int dungeon, const std::vector<int>& deck, int pet);
    int clearedCount() const;                     // how often dungeons were cleared
    int getHighBattlePointOpenDungeonID() const;

    // --- Attacks that run
    void initDungeonAttackData(std::map<int, _DungeonAttackData> attacks);
    bool hasCome() const { return m_hasCome; }    // the answer that tells who is out
    void addDungeonAttackData(const _DungeonAttackData& attack);
    void removeDungeonAttackData(int dungeon);
    _DungeonAttackData getDungeonAttackData(int dungeon) const;
    bool isDungeonAttackProgress(int dungeon) const { return m_attacks.contains(dungeon); }
    bool hasAttackDungeon(int stage, int difficulty) const;
    bool hasClearDungeon(int stage, int difficulty) const;  // one whose reward waits
    bool isRewardWaiting(int dungeon) const;                // the time there is over
    bool isAtChest(int hero) const;                         // his way is over, and nobody has opened it yet
    bool isCanGo(int stage) const { return !hasAttackDungeon(stage, 0); }
    bool isPetGo(int pet) const;
    void setRewardRecieved(int dungeon);
    void setSuccessable(int dungeon, bool won);
    int getDungeonIconStatus() const;             // 0 waiting, 1 an attack has ended
    void dungeonAttackEndProcess();               // tells the server of those that are done with

    // --- Decks
    std::vector<const sMERCENARY*> getMyMercenaryArrangedDatas() const;  // who can go
    std::string whyNotAll() const;                // tells why some heroes are not to choose; empty when all are
    const sMERCENARY* getMyMercenaryDataByLocalIdx(int localIndex) const;  // an own or a borrowed one; or null
    void setMercenaryState(int localIndex, bool working, int64_t endTime);
    // What the friend gets who has lent somebody; drawn anew each time, -1 without a reward box.
    int getRewardItemIdForRentedFrindByDungeonId(int dungeon) const;

    // --- Second ways: BoxItemsDataManager::getBoxList, and `getDungeonAttackData` with the pet and the end of an
    // attack
    std::vector<const BoxItemsData*> getDungeonRewardDatas(int box) const;
    int getPetGoDungenID() const;                 // -1: no pet is away
    bool getSuccessable(int dungeon) const { return getDungeonAttackData(dungeon).isWon; }

private:
    TableStore<_StageMapData> m_stages;
    std::vector<int> m_openStages;
    std::map<int, _OpenDungeonData> m_open;
    std::map<int, _DungeonAttackData> m_attacks;
    bool m_hasCome = false;
    std::map<int, int64_t> m_reported;            // when the end of an attack was told
    std::map<int, int> m_difficulties;            // by stage
};
