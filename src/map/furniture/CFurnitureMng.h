// Owns every piece of furniture on the shop map, makes them by kind and finds them.
//
// A piece's object id is that of the last piece plus 1, so the list is in the order of the ids, and the id of a last
// piece that was removed is given out again: keep no id past a removal.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/NotBuilt.h"
#include "map/furniture/OccupyPos.h"
#include "map/furniture/SavedPiece.h"

class CFurnitureMtrl;
class CFurniturePlayZone;
class CFurniturePos;
class CFurnitureStair;
class CStateBalloon;
class Furniture;
class FurnitureFunc;
class FurnitureFuncStand;
class KivoSpriteMap;
struct RecipeData;

class CFurnitureMng : public Ref {
public:
    static constexpr int kAnyFloor = -100, kAnyKind = 500;

    static CFurnitureMng* sharedMng() {
        static auto* const manager = new CFurnitureMng;
        return manager;
    }
    void init() NOT_BUILT();                                          // for a new map: without pieces and rows
    void furnitureInit() NOT_BUILT();                                 // the floor is left for the title

    // --- Making and removing (CFurnitureMngPieces.cpp). All answer the object id, or -1.
    int furnitureCreate(int type, const std::string& name, int kind, bool flipped, float scale = 1) NOT_BUILT(-1);
    int furnitureCreateByFurnitureType(int type, int imageNumber, int x, int y, int direction, int size, int kind,
                                       int floor) NOT_BUILT(-1);
    int getObjectIdForNewFurniture() const NOT_BUILT(0);
    void furnitureBind2(int mainId, int partId) NOT_BUILT();
    void deleteObjectFromList(Furniture* piece) NOT_BUILT();
    int loadFurniture(int, int, int, int) { return 0; }
    // How many of its pictures are missing; they are fetched, and `done` is called for each.
    int loadFurnitureDownloadResource(int kind, int type, int imageNumber, int size, bool queue, Callback<> done)
        NOT_BUILT(0);

    // --- What the server keeps of the functional pieces. A new piece has a row from the start, without a key.
    std::vector<SavedPiece>& savedPieces() { return m_saved; }
    void addNewPiece(const SavedPiece& piece) { m_saved.push_back(piece); }
    SavedPiece* getInfoFurnitureFunc(int x, int y, int kind, int floor) NOT_BUILT(nullptr);
    SavedPiece* getM_InfoFurnitureSisByType(int type) NOT_BUILT(nullptr);
    bool getIsTrainingMercenary(int mercenary) const NOT_BUILT(false);

    // --- Finding by object id (CFurnitureMngFinding.cpp); null for an id without a piece
    const std::vector<Ptr<Furniture>>& getM_furnitureObjectIDList() const { return m_furnitureList; }
    Furniture* getFurniture(int id) const NOT_BUILT(nullptr);
    FurnitureFunc* getFuncFurniture(int id) const NOT_BUILT(nullptr);
    Furniture* getLinkedFurniture(int id) const NOT_BUILT(nullptr);
    KivoSpriteMap* getFurnitureBitmap(int id) const NOT_BUILT(nullptr);
    int getFurnitureKind(int id) const NOT_BUILT(-1);
    int getCFurnitureType(int id) const NOT_BUILT(-1);
    int getCFurnitureDirection(int id) const NOT_BUILT(-1);
    bool getCFurnitureFlipX(int id) const NOT_BUILT(false);
    int getFurnitureSizeByID(int id) const NOT_BUILT(1);
    int getDbKeyByObjectNumber(int id) const NOT_BUILT(0);            // of a stand or play zone, else 0
    Sprite* getFurnitureBubble(int id) const NOT_BUILT(nullptr);      // bubbles of a storage place
    Sprite* getFurnitureMtrlBox(int id) const NOT_BUILT(nullptr);
    Sprite* getMaterialBubble(int id, int state) const NOT_BUILT(nullptr);
    void getFurnitureBubbleRemove(int id) const NOT_BUILT();
    void getFurnitureMtrlBoxRemove(int id) const NOT_BUILT();
    void getFurnitureMaterialRemove(int id) const NOT_BUILT();

    // --- Finding by something else; the first one that was made, or null
    template <class T, class Fits>
    T* first(Fits fits) const {
        for (Furniture* piece : m_furnitureList)
            if (T* found = dynamic_cast<T*>(piece); found && fits(*found)) return found;
        return nullptr;
    }
    Furniture* getFurnitureByTileXY(int x, int y, int slot, int floor) const NOT_BUILT(nullptr);
    Furniture* getSelectedFurniture() const NOT_BUILT(nullptr);
    FurnitureFunc* getFuncFurnitureWithKeyForDB(int key) const NOT_BUILT(nullptr);
    FurnitureFunc* getFuncFurnitureWithJoinedClerk(int clerkKey) const NOT_BUILT(nullptr);
    FurnitureFunc* getFurnitureWithType(int type) const NOT_BUILT(nullptr);
    Furniture* getAnyFurnitureWithKind(int kind) const NOT_BUILT(nullptr);
    CFurnitureStair* getStairFurnitureByFloor(int floor) const NOT_BUILT(nullptr);
    std::optional<IntPoint> GetPosFirstFurniture(int kind) const NOT_BUILT({});
    FurnitureFuncStand* getStandObjEquipBuffItem() const NOT_BUILT(nullptr);  // a stand without a bonus

    // --- All that fit, in the order of their making
    template <class T, class Fits>
    std::vector<T*> all(Fits fits) const {
        std::vector<T*> found;
        for (Furniture* piece : m_furnitureList)
            if (T* one = dynamic_cast<T*>(piece); one && fits(*one)) found.push_back(one);
        return found;
    }
    std::vector<Furniture*> getArrayFurnitureKind(int kind, bool mainOnly, int floor) const NOT_BUILT({});
    std::vector<FurnitureFuncStand*> getArrFurnitureStand() const NOT_BUILT({});
    std::vector<FurnitureFunc*> getArrFurnitureBaking() const NOT_BUILT({});
    std::vector<CFurniturePlayZone*> getArrFurniturePlayZone() const NOT_BUILT({});
    std::vector<CFurnitureMtrl*> getArrayFurnitureMtrl() const NOT_BUILT({});
    int getCountFurnitureKind(int kind, int floor) const NOT_BUILT(0);   // main pieces, as all counts here
    int getCountFurniture(int type) const NOT_BUILT(0);
    int getLivestockHouseCountBySubkind(int subKind) const NOT_BUILT(0);
    int getDisplayingRecipeCnt(int recipe) const NOT_BUILT(0);        // goods on their way to a stand
    bool getCanDragUnexpected() const NOT_BUILT(false);               // a party table has a free chair

    // --- One by chance, or null
    FurnitureFunc* getCloseRandomUsableFur(int x, int y, int floor) const NOT_BUILT(nullptr);  // a stand or play zone
    CFurniturePlayZone* getRandomUsablePlayZone(int fromX, int fromY, int floor, int character) const NOT_BUILT(nullptr);
    CFurniturePos* getRandomUsableCounter() const NOT_BUILT(nullptr);
    Furniture* getRandomFurnitureForBird(int effectId) const NOT_BUILT(nullptr);

    // --- Where people stand at a piece (CFurnitureMngPlaces.cpp). The game fills no places: all these find none.
    void setOccupyPos() NOT_BUILT();
    OccupyPos* getOccupyPosForAI(int kind, int character) NOT_BUILT(nullptr);
    OccupyPos* getOccupyPosForAIByFurniture(int id, int character) NOT_BUILT(nullptr);
    OccupyPos* getOccupyPosByFurniture(int id, int character) NOT_BUILT(nullptr);
    std::vector<OccupyPos*> getOccupyPosArrByFurniture(int id) NOT_BUILT({});
    OccupyPos* getOccupyPosByKind(int kind, bool clerkSide) NOT_BUILT(nullptr);
    OccupyPos* getOccupyPosRandomEmptyChar() NOT_BUILT(nullptr);
    OccupyPos* getOccupyPosEmptyChar(int sofaId) NOT_BUILT(nullptr);
    OccupyPos* getOccupyPosForRestfurniture(int character, bool pick, int kind = kAnyKind) NOT_BUILT(nullptr);
    OccupyPos* getOccupyPos(int x, int y, int kind = kAnyKind) NOT_BUILT(nullptr);
    OccupyPos* getOccupyPosByCharacterID(int character) NOT_BUILT(nullptr);
    bool isOccupyPos(int x, int y, int kind) { return getOccupyPos(x, y, kind); }
    void setOccupyPosFree(int character) NOT_BUILT();                 // frees every place that he holds
    void setOccupyPosFreeByFurniture(int id) NOT_BUILT();
    void resetOccupyPosCheckFlag() NOT_BUILT();
    bool isAccessibleStand(const Furniture& piece) const NOT_BUILT(true);

    // --- Where somebody stands at a piece, and which way he faces: 0 to 7
    struct Place {
        IntPoint point;
        int face = 0;
    };
    std::optional<Place> getFrontPosForTalbe(int id) const NOT_BUILT({});
    Place getActionTile(int id, int npcType, std::optional<IntPoint> from) const NOT_BUILT({});

    // --- Who is at a piece now
    void setUnusedForAI(int character) NOT_BUILT();                   // he leaves them all
    void resetAllUsingValueForAllFurniture() NOT_BUILT();             // everybody does

    // --- Balloons over the pieces, one each at most (CFurnitureMngBalloons.cpp). Floors: kAnyFloor is every one.
    void createBalloon(Furniture* piece, int kind, bool flag) NOT_BUILT();
    void removeUnusableSign() NOT_BUILT();
    void removeBalloonByKind(int kind) NOT_BUILT();
    void removeBalloon(int id) NOT_BUILT();
    void removeAllBalloon() NOT_BUILT();
    void removeCareBalloon() NOT_BUILT();
    bool isShowBalloon(int id) const NOT_BUILT(false);
    CStateBalloon* getStateBalloonInFurniture(int id) const NOT_BUILT(nullptr);
    const std::vector<Ptr<CStateBalloon>>& balloons() const { return m_balloons; }
    void setAllBalloonVisible(bool visible, int floor) NOT_BUILT();
    void createFriendCareBalloonAll(int floor) NOT_BUILT();
    void setNewBalloonOnOrderBoard(bool show) NOT_BUILT();
    void showSpRcpFurBalloon(int floor, bool visible) NOT_BUILT();
    void showRcpMakeFurBalloon(int floor, bool visible) NOT_BUILT();
    void showCounterFurBalloon(int floor, bool visible) NOT_BUILT();
    void showTrainFurBalloon(int floor, bool visible) NOT_BUILT();
    void delSpRcpFurBalloonAll() NOT_BUILT();
    void delRcpMakeFurBalloonAll() NOT_BUILT();
    void delCounterFurBalloonAll() NOT_BUILT();
    void delTrainFurBalloonAll() NOT_BUILT();
    void checkFuncFurState() NOT_BUILT();                             // every frame; acts on each twentieth

    // --- The whole shop (CFurnitureMngShop.cpp)
    void setUnusableSign() NOT_BUILT();                               // marks what has no room to be used
    void setLinkedChairCntAtTable() NOT_BUILT();
    void setFurnituresAni(bool play) NOT_BUILT();
    void hideSignTileAll() NOT_BUILT();
    void arrangeAllChairFurniture() NOT_BUILT();
    void arrangeAllTableFurniture() NOT_BUILT();
    void initAllCounterWaitingGuest() NOT_BUILT();
    void initAllHarvestFurState() NOT_BUILT();
    void allTableRemoveGoldIcon() NOT_BUILT();

    // --- The farm
    void seedAtField(Point at) NOT_BUILT();                           // the finger drags a crop over this map point
    int getWaitingFieldCnt() const NOT_BUILT(0);
    int getLivestockCntInFarm(int id, int slot) const NOT_BUILT(0);

    // --- Walls built into the first upper floor
    void setInWallSide() NOT_BUILT();
    void chanageInWallOpacity(int opacity, float seconds) NOT_BUILT();  // -1 toggles
    bool isSeparateByWall(int id) const NOT_BUILT(false);
    bool isSeparateByWall(int x, int y, int direction, int floor) const NOT_BUILT(false);
    bool isContainWallIn(int x, int y, int columns, int rows, int floor) const NOT_BUILT(false);

    // --- How much fits on a floor
    int getFurnitureInstTot(int floor) const NOT_BUILT(0);
    bool getCanInstFurCounterComplexity(int type) const NOT_BUILT(true);
    int getCurComplexityPercent() const NOT_BUILT(0);
    bool isCanSetDecoMinusFurnitur(int type) const NOT_BUILT(true);
    bool isCanKeepDecoPlusFurnitur(int type) const NOT_BUILT(true);

    // --- What flies to a piece (CFurnitureMngFlights.cpp)
    void inputMtrlAni(Furniture* piece, int material1, int material2) NOT_BUILT();
    void inputDpRecipeAni(Furniture* piece, const RecipeData* recipe) NOT_BUILT();

private:
    CFurnitureMng() = default;

    std::vector<Ptr<Furniture>> m_furnitureList;
    std::vector<SavedPiece> m_saved;
    std::vector<OccupyPos> m_places;
    std::vector<Ptr<CStateBalloon>> m_balloons;
    int m_checkCount = 0;
};
