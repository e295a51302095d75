// Owns every piece of furniture on the shop map, makes them by kind and finds them.
#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/NotBuilt.h"

class Furniture;
class FurnitureFunc;
class KivoSpriteMap;

// A piece that was placed in decoration mode and is not saved yet: what the server would tell of it.
struct NewPiece {
    int type = 0, kind = 0, x = 0, y = 0;
    int values[4] = {};
    int floor = 0;
};

class CFurnitureMng : public Ref {
public:
    static constexpr int kAnyFloor = -100;

    static CFurnitureMng* sharedMng() {
        static auto* const manager = new CFurnitureMng;
        return manager;
    }
    void init() NOT_BUILT();                                          // without pieces

    // --- Making and removing. All answer the object id, or -1.
    int furnitureCreate(int type, const std::string& name, int kind, bool flipped, float scale = 1) NOT_BUILT(-1);
    int furnitureCreateByFurnitureType(int type, int imageNumber, int x, int y, int direction, int size, int kind,
                                       int floor) NOT_BUILT(-1);
    void furnitureBind2(int mainId, int partId) NOT_BUILT();
    void deleteObjectFromList(Furniture* piece) NOT_BUILT();
    void addNewPiece(const NewPiece& piece) NOT_BUILT();              // to the rows of its kind

    int loadFurniture(int kind, int type, int imageNumber, int size) NOT_BUILT(0);
    int loadFurnitureDownloadResource(int kind, int type, int imageNumber, int size, bool queue, Callback<> done)
        NOT_BUILT(0);                                                 // how many pictures are missing

    // --- Finding; null for an id without a piece
    const std::vector<Ptr<Furniture>>& getM_furnitureObjectIDList() const { return m_furnitureList; }
    Furniture* getFurniture(int id) const NOT_BUILT(nullptr);
    Furniture* getFurnitureByTileXY(int x, int y, int slot, int floor) const NOT_BUILT(nullptr);
    FurnitureFunc* getFuncFurnitureWithKeyForDB(int key) const NOT_BUILT(nullptr);
    Furniture* getSelectedFurniture() const NOT_BUILT(nullptr);
    Furniture* getLinkedFurniture(int id) const NOT_BUILT(nullptr);
    KivoSpriteMap* getFurnitureBitmap(int id) const NOT_BUILT(nullptr);
    int getFurnitureKind(int id) const NOT_BUILT(-1);
    int getCFurnitureType(int id) const NOT_BUILT(-1);
    int getCFurnitureDirection(int id) const NOT_BUILT(-1);
    bool getCFurnitureFlipX(int id) const NOT_BUILT(false);
    int getFurnitureSizeByID(int id) const NOT_BUILT(1);

    // --- Balloons and walls of a floor
    void setAllBalloonVisible(bool visible, int floor) NOT_BUILT();
    void showSpRcpFurBalloon(int floor, bool visible) NOT_BUILT();
    void showRcpMakeFurBalloon(int floor, bool visible) NOT_BUILT();
    void showCounterFurBalloon(int floor, bool visible) NOT_BUILT();
    void showTrainFurBalloon(int floor, bool visible) NOT_BUILT();
    void chanageInWallOpacity(int opacity, float seconds) NOT_BUILT();

private:
    CFurnitureMng() = default;

    std::vector<Ptr<Furniture>> m_furnitureList;
};
