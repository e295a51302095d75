// Owns every piece of furniture on the shop map, makes them by kind and finds them.
//
// A piece's object id is that of the last piece plus 1, so the list is in the order of the ids, and the id of a last
// piece that was removed is given out again: keep no id past a removal.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/QuickCast.h"
#include "map/furniture/Furniture.h"
#include "map/furniture/OccupyPos.h"
#include "map/furniture/SavedPiece.h"

class CFurnitureMtrl;
class CFurniturePlayZone;
class CFurniturePos;
class CFurnitureStair;
class CFurnitureWallIn;
class CStateBalloon;
class ClerkData;
class FurnitureFunc;
class FurnitureFuncStand;
class KivoSpriteMap;
struct RecipeData;

class CFurnitureMng : public Ref {
public:
    static constexpr int kAnyFloor = -100, kAnyKind = kindNone;

    static CFurnitureMng* sharedMng() {
        static auto* const manager = new CFurnitureMng;
        return manager;
    }
    void init();           // for a new map: without pieces and rows
    void furnitureInit();  // the floor is left for the title

    // --- Making and removing (CFurnitureMngPieces.cpp). All answer the object id, or -1.
    int furnitureCreate(int type, const std::string& name, int kind, bool flipped, float scale = 1);
    int furnitureCreateByFurnitureType(int type, int imageNumber, int x, int y, int direction, int size, int kind,
                                       int floor);
    int add(Furniture* made, Furniture::Plan plan);  // takes over a piece of any class
    int getObjectIdForNewFurniture() const;
    void furnitureBind2(int mainId, int partId);
    void deleteObjectFromList(Furniture* piece);
    int loadFurniture(int, int, int, int) { return 0; }
    // How many of its pictures are missing; they are fetched, and `done` is called for each.
    int loadFurnitureDownloadResource(int kind, int type, int imageNumber, int size, bool queue, Callback<> done);

    // --- What the server keeps of the functional pieces. A new piece has a row from the start, without a key.
    std::vector<SavedPiece>& savedPieces() { return m_saved; }
    void addNewPiece(const SavedPiece& piece) { m_saved.push_back(piece); }
    SavedPiece* getInfoFurnitureFunc(int x, int y, int kind, int floor);
    SavedPiece* getM_InfoFurnitureSisByType(int type);
    bool getIsTrainingMercenary(int mercenary) const;

    // --- Finding by object id (CFurnitureMngFinding.cpp); null for an id without a piece
    const std::vector<Ptr<Furniture>>& getM_furnitureObjectIDList() const { return m_furnitureList; }
    Furniture* getFurniture(int id) const;
    FurnitureFunc* getFuncFurniture(int id) const;
    Furniture* getLinkedFurniture(int id) const;
    KivoSpriteMap* getFurnitureBitmap(int id) const;
    int getFurnitureKind(int id) const;
    int getCFurnitureType(int id) const;
    int getCFurnitureDirection(int id) const;
    int getFurnitureSizeByID(int id) const;

    // --- Finding by something else; the first one that was made, or null
    template <class T, class Fits>
    T* first(Fits fits) const {
        for (Furniture* piece : m_furnitureList)
            if (T* found = quickCast<T>(piece); found && fits(*found)) return found;
        return nullptr;
    }
    Furniture* getFurnitureByTileXY(int x, int y, int slot, int floor) const;
    Furniture* getSelectedFurniture() const;
    FurnitureFunc* getFuncFurnitureWithKeyForDB(int key) const;
    FurnitureFunc* getFuncFurnitureWithJoinedClerk(int clerkKey) const;
    bool hasWork(const ClerkData& clerk) const;  // a piece of his own, or tables for those who clear them
    bool hasTables() const { return getAnyFurnitureWithKind(kindTable) != nullptr; }
    FurnitureFunc* getFurnitureWithType(int type) const;
    Furniture* getAnyFurnitureWithKind(int kind) const;
    CFurnitureStair* getStairFurnitureByFloor(int floor) const;
    CFurnitureStair* stairHead(int floor) const;           // the cell of the stairs onto which guests come up
    std::optional<IntPoint> GetPosFirstFurniture(int kind) const;
    FurnitureFuncStand* getStandObjEquipBuffItem() const;  // a stand without a bonus

    // --- All that fit, in the order of their making
    template <class T, class Fits>
    std::vector<T*> all(Fits fits) const {
        std::vector<T*> found;
        for (Furniture* piece : m_furnitureList)
            if (T* one = quickCast<T>(piece); one && fits(*one)) found.push_back(one);
        return found;
    }
    std::vector<Furniture*> getArrayFurnitureKind(int kind, bool mainOnly, int floor) const;
    std::vector<FurnitureFuncStand*> getArrFurnitureStand() const;
    std::vector<FurnitureFunc*> getArrFurnitureBaking() const;
    std::vector<CFurniturePlayZone*> getArrFurniturePlayZone() const;
    std::vector<CFurnitureMtrl*> getArrayFurnitureMtrl() const;
    int getCountFurnitureKind(int kind, int floor) const;  // main pieces, as all counts here
    int getCountFurniture(int type) const;
    int getLivestockHouseCountBySubkind(int subKind) const;
    int getDisplayingRecipeCnt(int recipe) const;  // goods on their way to a stand
    bool getCanDragUnexpected() const;             // a party table has a free chair

    // --- One by chance, or null
    FurnitureFunc* getCloseRandomUsableFur(int x, int y, int floor) const;  // a stand or play zone
    CFurniturePlayZone* getRandomUsablePlayZone(int fromX, int fromY, int floor, int character) const;
    CFurniturePos* getRandomUsableCounter() const;
    Furniture* getRandomFurnitureForBird(int effectId) const;

    // --- Where people stand at a piece (CFurnitureMngPlaces.cpp). The game has only the places at party tables: it
    // makes chairs and taps known with `setLinkedChairCntAtTable`. At all other kinds these find none.
    void setOccupyPos(std::initializer_list<int> kinds);
    OccupyPos* getOccupyPosForAI(int kind, int character);
    OccupyPos* getOccupyPosForAIByFurniture(int id, int character);
    OccupyPos* getOccupyPosByFurniture(int id, int character);
    std::vector<OccupyPos*> getOccupyPosArrByFurniture(int id);
    OccupyPos* getOccupyPosByKind(int kind, bool clerkSide);
    OccupyPos* getOccupyPosRandomEmptyChar();
    OccupyPos* getOccupyPosEmptyChar(int sofaId);
    OccupyPos* getOccupyPosForRestfurniture(int character, bool pick, int kind = kAnyKind);
    OccupyPos* getOccupyPos(int x, int y, int kind = kAnyKind);
    OccupyPos* getOccupyPosByCharacterID(int character);
    bool isOccupyPos(int x, int y, int kind) { return getOccupyPos(x, y, kind); }
    void setOccupyPosFree(int character);  // frees every place that he holds
    void setOccupyPosFreeByFurniture(int id);
    void resetOccupyPosCheckFlag();
    bool isAccessibleStand(const Furniture& piece) const;

    // --- Where somebody stands at a piece, and which way he faces: 0 to 7
    struct Place {
        IntPoint point;
        int face = 0;
    };
    std::optional<Place> getFrontPosForTalbe(int id) const;
    Place getActionTile(int id, int npcType, std::optional<IntPoint> from) const;

    // --- Who is at a piece now
    void setUnusedForAI(int character);        // he leaves them all
    void resetAllUsingValueForAllFurniture();  // everybody does

    // --- Balloons over the pieces, one each at most (CFurnitureMngBalloons.cpp). Floors: kAnyFloor is every one.
    void createBalloon(Furniture* piece, int kind, bool flag);
    void removeUnusableSign();
    void removeBalloonByKind(int kind);
    void removeBalloon(int id);
    void removeAllBalloon();
    void removeCareBalloon();
    bool isShowBalloon(int id) const { return getStateBalloonInFurniture(id) != nullptr; }
    CStateBalloon* getStateBalloonInFurniture(int id) const;
    const std::vector<Ptr<CStateBalloon>>& balloons() const { return m_balloons; }
    void setAllBalloonVisible(bool visible, int floor);
    void createFriendCareBalloonAll(int floor);
    void setNewBalloonOnOrderBoard(bool show);
    void showSpRcpFurBalloon(int floor, bool visible);
    void showRcpMakeFurBalloon(int floor, bool visible);
    void showCounterFurBalloon(int floor, bool visible);
    void showTrainFurBalloon(int floor, bool visible);
    void delSpRcpFurBalloonAll();
    void delRcpMakeFurBalloonAll();
    void delCounterFurBalloonAll();
    void delTrainFurBalloonAll();
    void checkFuncFurState();  // every frame; acts on each twentieth

    // --- The whole shop (CFurnitureMngShop.cpp)
    void setUnusableSign();  // marks what has no room to be used
    void setLinkedChairCntAtTable();  // and makes known where guests may sit down
    void setFurnituresAni(bool play);
    void hideSignTileAll();
    void arrangeAllChairFurniture();
    void arrangeAllTableFurniture();
    void initAllCounterWaitingGuest();
    void initAllHarvestFurState();
    void allTableRemoveGoldIcon();  // the player gets what still lay there

    // --- The farm
    void seedAtField(Point at);  // the finger drags a crop over this map point
    int getWaitingFieldCnt() const;
    int getLivestockCntInFarm(int id, int slot) const;

    // --- Walls built into the first upper floor
    void setInWallSide();
    void chanageInWallOpacity(int opacity, float seconds);  // -1 toggles
    bool isSeparateByWall(int id) const;
    bool isSeparateByWall(int x, int y, int direction, int floor) const;
    bool isContainWallIn(int x, int y, int columns, int rows, int floor) const;

    // --- How much fits on a floor
    int getFurnitureInstTot(int floor) const;
    bool getCanInstFurCounterComplexity(int type) const;
    int getCurComplexityPercent() const;
    bool isCanSetDecoMinusFurnitur(int type) const;
    bool isCanKeepDecoPlusFurnitur(int type) const;

    // --- What flies to a piece (CFurnitureMngFlights.cpp)
    void inputMtrlAni(Furniture* piece, int material1, int material2);
    void inputDpRecipeAni(Furniture* piece, const RecipeData* recipe);

    // --- Second ways: what `getFurniture` finds tells it itself, a storage place (CFurnitureMtrl) with all its
    // bubbles.
    bool getCFurnitureFlipX(int id) const;
    int getDbKeyByObjectNumber(int id) const;  // of a stand or play zone, else 0
    Sprite* getFurnitureBubble(int id) const;
    Sprite* getFurnitureMtrlBox(int id) const;
    Sprite* getMaterialBubble(int id, int state) const;
    void getFurnitureBubbleRemove(int id) const;
    void getFurnitureMtrlBoxRemove(int id) const;
    void getFurnitureMaterialRemove(int id) const;

private:
    CFurnitureMng() = default;

    template <class T, class Use>
    void eachMain(Use use) const {  // of a class
        for (T* piece : all<T>([](const auto& one) { return one.isMainFurniture(); })) use(*piece);
    }
    template <class Fits>
    OccupyPos* firstPlace(Fits fits);
    std::vector<CFurnitureWallIn*> innerWalls() const;

    std::vector<Ptr<Furniture>> m_furnitureList;
    std::vector<SavedPiece> m_saved;
    std::vector<OccupyPos> m_places;
    std::vector<Ptr<CStateBalloon>> m_balloons;
    int m_checkCount = 0;
};
