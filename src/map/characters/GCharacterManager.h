// Everybody on the shop floor: it gives them their numbers, dresses them, and knows who is where.
//
// The scene makes and removes people: see `GameScene::addPlayer` and `GameScene::deletePlayer`.
#pragma once

#include <array>
#include <map>
#include <optional>
#include <vector>

#include "core/Engine.h"
#include "core/NotBuilt.h"
#include "data/NpcKinds.h"
#include "map/IntPoint.h"

class CIconCollecting;
class Furniture;
class GCharacter;
class GameScene;

class GCharacterManager : public Ref {
public:
    static constexpr int kMaxCharacters = 1000;
    static constexpr int kRiderSlots = 6, kChainSlots = 3;
    static constexpr float kSpeedUpDown = 3.3f, kSpeed = 4.4f;  // map points a step; directions 2 and 3, and the others
    static constexpr IntPoint kExitTile{7, 80};                 // where guests walk to leave the map

    GCharacterManager();
    ~GCharacterManager() override;
    bool init(GameScene* scene);

    // --- For the scene alone. The answer is the character's index, or -1 when the floor is full.
    int addChar(int npcType, int ignored, int playerType, int x, int y, int job);
    void deleteChar(int index);
    void removeSpriteFromScene(int index);

    // --- Everybody
    int getM_maxChar() const { return kMaxCharacters; }
    int getM_currTotCharNum() const { return static_cast<int>(m_alive.size()); }
    // In the order of their coming; a copy, to be walked whatever happens meanwhile.
    std::vector<Ptr<GCharacter>> getM_charInstance() const { return m_alive; }
    GCharacter* getGcharacterByCharindex(int index) const;      // null for a free index
    GCharacter* getM_character(int index) const { return getGcharacterByCharindex(index); }

    // --- Questions. npcAny and jobAny fit everybody; the first who came is answered, or null.
    bool isCreateGcharac(int npcType) const;
    int GetCharacterCount(int npcType) const;
    int GetClerkCount() const;
    int GetClerkCount(int job) const;
    GCharacter* GetClerkCharacter(int job) const;
    GCharacter* GetGuestCharacter(int job) const;
    std::optional<IntPoint> GetPosClerk(int job) const;         // the cell of whoever does the job
    int getGuestCntInFloor(int floor) const;
    bool isFloorNpcSet(int floor) const;                        // the upper floors have a figure of their own
    bool IsCharExist(int x, int y, int floor) const;
    bool IsGuestTargetedTile(int x, int y, int floor) const;
    GCharacter* getCharacterByTilePos(int x, int y, int npcType, int floor, int exceptIndex) const;
    int getCloseGuestDirection(int x, int y, int floor) const;  // towards a guest beside the cell; 100: none
    bool isToDeleteCharacter(const GCharacter* character) const;      // furniture now stands where he is
    bool isOverMoved(const GCharacter* character, float = 0, float = 0) const;  // has passed the next point of his path

    // --- Clothes, by clothing type
    int getClothTypeForGuestJob(bool offset, int job) const;
    int getClothTypeForGuest(bool offset) const;
    void setCharClothType(GCharacter* character, int clothType) const;

    // --- Showing and hiding
    void hideAllCharacter();
    void showAllCharacter();                                    // those whom new furniture covers are gone
    void setVisibleAllBalloon(bool visible);

    // --- Replies to what somebody said
    bool CreateMentToGuest(int index, int kind, int line, int sex);
    bool CreateMentToClerk(GCharacter* speaker, int kind, int line, int sex);

    // --- Where passers-by appear
    IntPoint getM_PasserbyMove_CreateTilePos(int route) const;
    IntPoint getM_PasserbyStand_CreateTilePos(int spot) const;

    // --- Who is in which place
    void addMapSecondFloorMercenary(int mercenary, GCharacter* character);
    bool isInMapSecondFloorMercenary(int mercenary) const;
    GCharacter* getGCharacSecondFloorMercenary(int mercenary) const;
    void clearMapSecondFloorMercenary() { m_mercenaries.clear(); }
    void initRiderCharacIdx() { m_riders.fill(-1); }
    void addRiderCharacIdx(int slot, int index);
    int getRiderCharacIdx(int slot) const;
    void initChainCharIdx() { m_chains.fill(-1); }
    void addChainCharIdx(int slot, int index);
    int getChainCharIdx(int slot) const;

    // --- Visitors with a story of their own
    void createNoticeNPC() NOT_BUILT();
    void createDelivery(Furniture* furniture) NOT_BUILT();
    void createRiderForWait(int slot) NOT_BUILT();
    void changeRiderState(int slot, int state) NOT_BUILT();     // 1 and 2 send him off, 3 lets him wait
    void fournitureRiderGo(int slot) NOT_BUILT();
    void chainCharGo(int chainIndex) NOT_BUILT();

    // --- The icons over those who bring something back
    void createIconCollectChain(GCharacter* character, int task1, int task2, int rewardType, int rewardId,
                                int rewardCount) NOT_BUILT();
    void deleteIconCollectChain(CIconCollecting* icon) NOT_BUILT();
    void deleteIconCollectChainAll() NOT_BUILT();
    void setVisibleCollectChain(bool visible) NOT_BUILT();
    CIconCollecting* getIconWithTargetChar(const GCharacter* character) const NOT_BUILT(nullptr);

    // --- The confused fight: guests become fighters, and guests again
    void setFighters() NOT_BUILT();
    void changeFightersAniFight() NOT_BUILT();
    void changeFightersAniDie(int loserIndex) NOT_BUILT();      // -1: all of them
    void delFighters() NOT_BUILT();

    // --- Games at a table
    void changeTableAIAfterDrop(int tableId, int aiState) NOT_BUILT();
    void setArmWrestlingResult(int tableId) NOT_BUILT();

    // --- Clerks
    void CreateClerkName() NOT_BUILT();
    void checkSpecialNPCFinishTime() NOT_BUILT();
    void checkAskLoveByTimer() NOT_BUILT();

    // --- The farm
    void harvestInFarm(Point screen) NOT_BUILT();
    void createBird() NOT_BUILT();
    void frightenBird(Point screen) NOT_BUILT();

private:
    template <class Fits>
    GCharacter* first(Fits fits) const;
    template <class Fits>
    int count(Fits fits) const;

    GameScene* m_scene = nullptr;
    std::array<Ptr<GCharacter>, kMaxCharacters> m_slots;        // by index
    std::vector<Ptr<GCharacter>> m_alive;
    std::vector<int> m_freeIndexes;                             // the last is taken first
    std::map<int, Weak<GCharacter>> m_mercenaries;              // on the first upper floor
    std::array<int, kRiderSlots> m_riders;
    std::array<int, kChainSlots> m_chains;
    std::vector<Ptr<CIconCollecting>> m_collectIcons;
};
