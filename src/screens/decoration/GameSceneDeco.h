// Decoration mode: the player buys furniture, floors and walls, and moves what stands in the shop.
//
// There are two ways in. In interior mode the decoration shop hands over an item; a piece of it appears, is dragged to
// its place, and is paid for when it is confirmed. In relocation mode one picks what stands there already. The floor
// hands over all touches meanwhile; every visit ends with a save.
//
//     deco->m_item = {.gold = 400, .image = 12};
//     deco->selectSmallSizeObject(22006, kindVegetablesDisplay);
//     deco->setPopupCategoryLocation(GameSceneDeco::kMap);
//     deco->generateObject(30, 60, 0);
#pragma once

#include <array>
#include <optional>
#include <vector>

#include "core/Engine.h"
#include "data/furniture/FurnitureKind.h"
#include "engine/Value.h"
#include "map/IntPoint.h"
#include "map/KivoSpriteMap.h"

namespace engine {
class Button;
}
class CIsometricMap;
class CursorCircle;
class Furniture;
class FurnitureFunc;
class GameScene;
class GameSceneDecoProcess;
class Row;

// What the shop has handed over. Only one of the prices is not 0.
struct DecoItem {
    int gold = 0, cash = 0, heart = 0;
    int learnExp = 0, image = 0, frames = 0, frameTime = 0;
    int infoKind = 0;             // its kind as the shop lists it
    bool isFromInventory = false;  // costs nothing
};

enum class ItemDealKind { buy = 1, sell = 2 };
enum class ItemCurrencyKind { gold = 1, cash = 2, heart = 3 };

// What was bought and sold since the last save.
struct DecoDeal {
    int type = 0;
    ItemDealKind deal = ItemDealKind::buy;
    ItemCurrencyKind currency = ItemCurrencyKind::gold;
    int count = 0;
};

class GameSceneDeco : public Ref {
public:
    static constexpr int kTile = kindTile;                  // kind of item: a floor tile
    enum Place { kShopList = 0, kMap = 1 };                 // what takes the touches
    enum Popup { kNone = 0, kConfirms = 1, kLacksGold = 2, kLacksCash = 3 };
    enum Action { kBuy = 0, kSell = 1, kBuyWholeFloor = 6 };

    GameSceneDeco();
    ~GameSceneDeco() override;
    bool init();                                            // with its buttons; false when it cannot start
    GameSceneDecoProcess& getM_decoProcess() { return *m_process; }
    void initGuideTutorial();                               // the item that was handed over is the lesson's
    static int tutorialStep();                              // 1 while stands are taught, 2 while displays are; 0

    // --- The item (GameSceneDeco.cpp)
    void selectTile(int type) { select(kindTile, type, 1); }
    void selectWall(int type) { select(kindWall, type, 1); }
    void selectSmallSizeObject(int type, int kind) { select(kind, type, 1); }
    void selectBigSizeObject(int type, int kind, int size) { select(kind, type, size); }
    void generateObject(int x, int y, int direction);       // nothing while none was handed over
    void generateObjectSprite(int x, int y, int id, bool withoutParts, int floor);
    std::optional<IntPoint> getNextGenerateLocation() const;  // for one more of it
    DecoItem m_item;
    int m_sellType = 0;                                     // of the inventory, on offer
    bool m_bResourceDownload = false;                       // its pictures are still on their way
    int itemKind() const { return m_itemKind; }
    int itemType() const { return m_itemType; }
    KivoSpriteMap* laidTile() const { return m_laidTile; }  // the tile that is being laid
    bool isBeforeBuyItem() const;                           // something waits to be paid for

    // --- Touches, as the floor hands them over (GameSceneDecoTouch.cpp)
    void touchBegan(Point at);
    void touchMoved(Point at);
    void touchEnded(Point at, int fingers);
    bool isDisableMapTileMove() const;                      // what is dragged keeps the map where it is
    bool isRealFurnitureSelected() const;
    bool isCursorTouchEnable() const { return m_cursor; }
    void moveObject(int x, int y);

    // --- What is selected
    void createCircleCursor();
    void removeCircleCursor();
    void relocateSelectedFurniture();                       // back to where it was picked up
    void resetSelectedFurniture();
    void resetSelectedFurnitureComplete();
    void showValidity(bool valid);                          // on the ring, and under the piece
    Furniture* selected() const;

    // --- Where things may stand (GameSceneDecoRules.cpp)
    bool isMovableShopTile(IntPoint cell) const;            // it may be dragged there
    bool isCanFurnitureSet(int x, int y, bool isNew) const;  // it may stay there
    bool isCanBlockSet(const Furniture& piece, IntPoint cell) const;
    bool isCanFurnitureSetEtc(int x, int y, int slot, int floor) const;
    bool isCanFurnitureSetDoor(int x, int y) const;
    bool isCanFurnitureSetWallDeco(int x, int y, int floor) const;
    bool isCanFurnitureSetWallIn(int x, int y, int slot, int floor) const;
    bool isCanFurnitureSetLiveStock(int x, int y, int subKind) const;

    // --- Saving (GameSceneDecoSave.cpp)
    void touchEndedButtonCompleteDP(bool ends);             // sends what has changed
    void setPurchaseItem(int type, ItemDealKind deal, ItemCurrencyKind currency, int count);
    const std::vector<DecoDeal>& deals() const { return m_deals; }
    engine::Value getMovedFuncItemList() const;             // working pieces that stand elsewhere since the last save
    int64_t getAllPurchaseGold() const;                     // below 0: the sales bring more
    int64_t getAllPurchaseCash() const;
    int64_t getAllPurchaseHeart() const;
    static void renewDBInfoForFurnitureFuncByPos(Row saved);  // a new piece has its key

    // --- Leaving
    void setPopupCategoryLocation(Place place);             // back to the shop's list, or on to the map
    Place getM_popupCategoryLocation() const { return m_place; }
    void setM_popupCategoryLocation(Place place) { m_place = place; }
    void onLeave();                                         // by its own button
    void exitDecoModeAtBuying();
    void exitDecoMode();
    void exitDecoModeFail();                                // the server has refused the save

    bool isRelocating() const;
    void showBottomMenuIcons(bool visible);
    void buildMenu();                                       // for the mode that the floor is in

    int m_buyingId = -1;                                    // the piece that waits to be paid for
    Popup m_popupState = kNone;
    Action m_popupAction = kBuy;

private:
    friend class GameSceneDecoProcess;

    void select(int kind, int type, int size);
    void generateTile(int x, int y);
    void generatePiece(int x, int y, int direction);
    void pick(Point at);
    void holdAt(Point finger, IntPoint cell);
    bool canPick(const Furniture& piece, Point at) const;
    void moveObjectTile(int x, int y);
    void moveObjectFurniture(int x, int y);
    // How a chair looks at a table from there; nothing without one.
    static std::optional<int> directionToTable(IntPoint at, int floor);
    std::optional<IntPoint> nearestMooring(IntPoint cell) const;
    void addMenuButton(const char* picture, float x, void (GameSceneDeco::*tapped)());
    void onShop();
    void onEdit();
    void clearItem();
    void bringShopToLife();
    void goOnPlacing();
    bool mayPlaceAnother() const;
    void putDownSelected();
    void markNeeds() const;                                 // on the HUD

    GameScene* const m_scene;                               // owns it
    CIsometricMap& m_map;
    Ptr<GameSceneDecoProcess> m_process;
    Ptr<CursorCircle> m_cursor;
    std::vector<Ptr<engine::Node>> m_menu;
    Weak<engine::Node> m_hint;                 // of them: what to tap first
    bool m_isRelocationMenu = false;

    int m_itemKind = kindDecoration, m_itemType = 0, m_itemSize = 0;
    bool m_isItemChosen = false;                            // and not on the map yet
    Weak<KivoSpriteMap> m_laidTile;
    Place m_place = kShopList;
    bool m_isTouching = false;
    Point m_touchBegan, m_gap;                              // from the finger to what it drags
    std::vector<DecoDeal> m_deals;
};
