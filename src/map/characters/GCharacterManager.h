// Everybody on the shop floor: it gives them their numbers, dresses them, and knows who is where.
//
// The scene makes and removes people: see `GameScene::addPlayer` and `GameScene::deletePlayer`.
#pragma once

#include <array>
#include <map>
#include <optional>
#include <vector>

#include "core/Engine.h"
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
    GCharacter* getGCharacSecondFloorMercenary(int mercenary) const;
    void clearMapSecondFloorMercenary() { m_mercenaries.clear(); }
    void initRiderCharacIdx() { m_riders.fill(-1); }
    void addRiderCharacIdx(int slot, int index);
    int getRiderCharacIdx(int slot) const;
    void initChainCharIdx() { m_chains.fill(-1); }
    void addChainCharIdx(int slot, int index);
    int getChainCharIdx(int slot) const;

    // --- Visitors with a story of their own (GCharacterManagerVisitors.cpp)
    void createNoticeNPC();
    void createDelivery(Furniture* furniture);                  // to this piece
    void createRiderForWait(int slot);
    void changeRiderState(int slot, int state);                 // 1 and 2 send him off, 3 lets him wait
    void fournitureRiderGo(int slot);
    void chainCharGo(int chainIndex);

    // The icons over those who bring something back.
    void createIconCollectChain(GCharacter* character, int gold, int exp, int itemKind, int itemId, int reserved);
    void deleteIconCollectChain(CIconCollecting* icon);         // it removes itself
    void deleteIconCollectChainAll();
    void setVisibleCollectChain(bool visible);
    CIconCollecting* getIconWithTargetChar(const GCharacter* character) const;

    // --- Clerks (the same file)
    void CreateClerkName();
    void checkSpecialNPCFinishTime();                           // those hired for a time leave when it is over
    void checkAskLoveByTimer();

    // --- What happens among the guests (GCharacterManagerEvents.cpp). In the confused fight, guests become fighters
    // and guests again.
    struct Fight {
        IntPoint cell;
        Point middle;                                           // of the two, on the map
        std::vector<int> fighters;                              // one alone, when nobody else was there
    };
    std::vector<Fight> setFighters();
    void changeFightersAniFight();
    void changeFightersAniDie(int loserIndex);                  // -1: all of them
    void delFighters();
    void changeTableAIAfterDrop(int tableId, int aiState);      // the others at the table join a guest's game
    void setArmWrestlingResult(int tableId);

    // --- The farm (GCharacterManagerFarm.cpp); points of the window
    void harvestInFarm(Point touch);
    void createBird();
    void frightenBird(Point touch);

    // --- A second way: `getGCharacSecondFloorMercenary`
    bool isInMapSecondFloorMercenary(int mercenary) const;

private:
    template <class Fits>
    GCharacter* first(Fits fits) const;
    template <class Fits>
    int count(Fits fits) const;
    GCharacter* create(int npcType, IntPoint cell, int playerType,
                       int job);                                // on the ground floor; null when it is full
    void showBalloon(GCharacter* character, int kind);          // and he says nothing meanwhile
    void shareIn(GCharacter& guest, int game);
    GCharacter* makeFighter(GCharacter& guest, IntPoint cell, int facing, int action);

    GameScene* m_scene = nullptr;
    std::array<Ptr<GCharacter>, kMaxCharacters> m_slots;        // by index
    std::vector<Ptr<GCharacter>> m_alive;
    std::vector<int> m_freeIndexes;                             // the last is taken first
    std::map<int, Weak<GCharacter>> m_mercenaries;              // on the first upper floor
    std::array<int, kRiderSlots> m_riders;
    std::array<int, kChainSlots> m_chains;
    std::vector<Ptr<CIconCollecting>> m_collectIcons;
};
