/*
 * Runs a visit to decoration mode: it puts the buttons on the scene, creates the item that was
 * handed over, surrounds it with the ring and leaves again with or without a save. select()
 * remembers an item, generateObject() turns it into a tile or a piece on the map, and the ring or
 * the lower buttons pass the player's decision to GameSceneDecoProcess. Much of the state, such as
 * the selected id, the first tile and the validity flag, lives in the map and is shared with the
 * process. The scene owns this object, so methods that call releaseDeco() must not rely on their
 * members afterwards unless they hold a reference.
 */
#include "screens/decoration/GameSceneDeco.h"

#include "commands/inventory/KivoSendDataItem.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/levels/LevelCapManager.h"
#include "engine/App.h"
#include "engine/Widget.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/DecoPop.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/farm/CFurnitureFarm.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/CFurnitureWallIn.h"
#include "screens/decoration/CursorCircle.h"
#include "screens/decoration/GameSceneDecoProcess.h"
#include "screens/dialogs/PopupTwoButton.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "state/PlayerNews.h"
#include "state/player/PlayerFloors.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace {

constexpr int kMenuZ = 4;
constexpr int kPlotRoom = 3;

}  // namespace

// The map has to exist by now, since it is dereferenced here. The scene may be null, which init()
// checks.
GameSceneDeco::GameSceneDeco()
    : m_scene(KivoUtility::getGameScenePtr()), m_map(*CIsometricMap::sharedMap()) {}

GameSceneDeco::~GameSceneDeco() {
    startDying();
    removeCircleCursor();
    // The buttons are children of the scene and would stay on it if they were not taken off here.
    for (const auto& one : m_menu) one->removeFromParent();
    if (m_scene) m_scene->setM_isEditMode(false);
}

bool GameSceneDeco::init() {
    if (!m_scene) return false;
    // The process comes before the menu, because the handlers of the buttons use it without a
    // check.
    m_process = Ptr<GameSceneDecoProcess>::adopt(new GameSceneDecoProcess(*this));
    m_scene->setM_isEditMode(true);
    buildMenu();
    return true;
}

bool GameSceneDeco::isRelocating() const { return m_scene->getM_isRelocateMode(); }

Furniture* GameSceneDeco::selected() const { return CFurnitureMng::sharedMng()->getSelectedFurniture(); }

// A piece from the inventory leaves m_buyingId at -1 and so does not count; a clicked tile does.
bool GameSceneDeco::isBeforeBuyItem() const { return m_map.getM_tileClicked() || m_buyingId != -1; }

// --- The buttons at the lower edge

void GameSceneDeco::buildMenu() {
    // The old list is moved out first, so m_menu is already empty while its nodes are taken off
    // and can be filled anew below.
    for (const auto& one : std::exchange(m_menu, {})) one->removeFromParent();
    m_isRelocationMenu = isRelocating();
    if (Sprite* tag = KivoUtility::makeSprite("tag_relocation", "UI_Resources_Q/Image_Main/", {0, 0}, {0, 0});
        tag && m_isRelocationMenu) {
        m_scene->add(tag, kMenuZ);
        m_menu.push_back(tag);
        // The hint is in m_menu as well, so it is hidden and removed with the buttons; m_hint lets
        // the ring hide it separately.
        m_hint = tag;
    }
    const float right = engine::app().windowSize().width - 60;
    const bool isFree = tutorialStep() == 0;
    if (isFree) addMenuButton("UI_Resources_Q/Image_Main/btn_menu_shop.png", 4.5f, &GameSceneDeco::onShop);
    if (isFree && !m_isRelocationMenu)
        addMenuButton("UI_Resources_Q/Image_Main/btn_menu_edit.png", 58, &GameSceneDeco::onEdit);
    // The leave button has to be added last: initGuideTutorial() finds it as m_menu.back(). In a
    // lesson it is the only button here.
    addMenuButton("UI_Resources_Q/Image_Common/btn_x3.png", right, &GameSceneDeco::onLeave);
    // Relocation starts on the map. Interior mode starts with the shop's list, so its buttons stay
    // hidden until setPopupCategoryLocation(kMap).
    if (m_isRelocationMenu)
        m_place = kMap;
    else
        showBottomMenuIcons(false);
}

void GameSceneDeco::addMenuButton(const char* picture, float x, void (GameSceneDeco::*tapped)()) {
    engine::Button* button = KivoUtility::buttonWithFile(picture);
    if (!button) return;
    button->setAnchor({0, 0});
    button->setPosition(x, 4);
    button->onClick({this, [this, tapped] {
                         // Asked at the tap and not when the button is made, since a save can
                         // begin at any time in between.
                         if (!KivoSendDataItem::isSavingMyShop()) (this->*tapped)();
                     }});
    m_scene->add(button, kMenuZ);
    m_menu.push_back(button);
}

void GameSceneDeco::showBottomMenuIcons(bool visible) {
    for (const auto& one : m_menu) one->setVisible(visible);
}

void GameSceneDeco::setPopupCategoryLocation(Place place) {
    m_place = place;
    showBottomMenuIcons(place == kMap);
    if (place == kMap) return;
    m_scene->setGamePopupState(GameScene::kNoPopup);
    m_scene->onStartDecoShop(-1);
}

void GameSceneDeco::onShop() {
    // Read before the cancel, so that what follows goes by the mode in which the button was
    // tapped. When buying, the cancel is all that happens here; when relocating, the changes are
    // saved without ending the visit and the shop's list opens.
    const bool wasRelocating = isRelocating();
    m_process->processAfterCancelButton(true);
    if (!wasRelocating) return;
    m_map.setSelectedFurnitureOpacity(255);
    touchEndedButtonCompleteDP(false);
    setPopupCategoryLocation(kShopList);
}

void GameSceneDeco::onEdit() {
    m_process->processAfterCancelButton(false);
    markNeeds();
    // A local copy, because releaseDeco() can end this object and m_scene with it. For the same
    // reason markNeeds() runs before that call.
    GameScene* scene = m_scene;
    scene->setM_isInteriorMode(false);
    scene->releaseDeco();
    scene->setGamePopupState(GameScene::kNoPopup);
    scene->startRelocateMode({0, 0}, 1);
}

void GameSceneDeco::onLeave() {
    if (KivoSendDataItem::isSavingMyShop()) return;  // the back key leads here, too
    if (!isRelocating()) return exitDecoModeAtBuying();
    // Without a ring nothing is in hand, and there is nothing to cancel before the save.
    if (m_cursor) m_process->processAfterCancelButton(false);
    m_map.setSelectedFurnitureOpacity(255);
    touchEndedButtonCompleteDP(true);
}

// --- Leaving

void GameSceneDeco::markNeeds() const {
    news::tell(FurnitureNeeded{LevelCapManager::getInstance()->checkFurnitureNeedIcon()});
}

void GameSceneDeco::exitDecoModeAtBuying() {
    constexpr int kLeaveSound = 23;
    if (DecoPop* popularity = m_scene->decoPop()) popularity->points()->updatePoint(nullptr, false);
    // What is in hand is cancelled before the save is sent. Unlike exitDecoMode(), this method
    // does not call releaseDeco() itself.
    m_process->processAfterCancelButton(false);
    m_map.setSelectedFurnitureOpacity(255);
    touchEndedButtonCompleteDP(true);
    playSound(kLeaveSound);
    markNeeds();
}

// What is in hand stays where it may stand; else it goes back to where it was, or to the shop.
void GameSceneDeco::putDownSelected() {
    // An open question is answered with no before its state is cleared, so it cannot be answered
    // later for a piece that is no longer in hand.
    if (m_popupState != kNone)
        if (auto* question = findOnFloor<PopupTwoButton>(Tag::question)) question->answered(false);
    m_popupState = kNone;
    // Only a moved piece on a valid place is confirmed. A new piece is cancelled even where it
    // could stand, as nobody has agreed to pay for it.
    if (isRelocating() && selected() && m_map.getM_isFurnitureValidLocation())
        m_process->processAfterSelectButton(true);
    else if (m_cursor)
        m_process->processAfterCancelButton(false);
}

void GameSceneDeco::exitDecoMode() {
    // Keeps this object alive past releaseDeco(), as markNeeds() is still called on it.
    const Ptr<GameSceneDeco> held = this;
    putDownSelected();
    touchEndedButtonCompleteDP(true);
    m_scene->releaseDeco();
    markNeeds();
}

void GameSceneDeco::exitDecoModeFail() {
    const Ptr<GameSceneDeco> held = this;
    // The same way out as exitDecoMode(), but without sending another save.
    putDownSelected();
    m_scene->releaseDeco();
}

// --- The ring

void GameSceneDeco::createCircleCursor() {
    // The old ring goes first, even when nothing is selected and no new one follows.
    removeCircleCursor();
    const int id = m_map.getM_selectedFurnitureID();
    const bool isTile = m_map.getM_tileClicked();
    if (!isTile && id <= 0) return;
    // Putting away is offered only while no piece waits to be paid for. A piece from the inventory
    // has m_buyingId -1 and can therefore go back at once.
    m_cursor = make<CursorCircle>(*this, isTile ? CursorCircle::kTile : CursorCircle::kPiece, id,
                                  !isTile && m_buyingId == -1);
    m_scene->add(m_cursor, kMenuZ);
    if (m_hint) m_hint->setVisible(false);

    const Furniture* piece = isTile ? nullptr : selected();
    if (!piece || piece->getKind() != kindLivestock) return;
    auto* pieces = CFurnitureMng::sharedMng();  // the animal fits on these plots
    // Searches the plots of every floor for the animal's own sub kind. The limit is inclusive: a
    // plot that counts 3 animals still gets a balloon, one that counts 4 does not.
    for (Furniture* plot : pieces->getArrayFurnitureKind(kindPlot, true, CFurnitureMng::kAnyFloor))
        if (plot->getSubKind() == piece->getSubKind() &&
            pieces->getLivestockCntInFarm(plot->getM_objectID(), slot::kLivestock) <= kPlotRoom)
            pieces->createBalloon(plot, CStateBalloon::kFitsHere, false);
}

void GameSceneDeco::removeCircleCursor() {
    // Without a ring this does nothing, so the destructor and createCircleCursor() can call it
    // unasked. The balloons over the plots go together with the ring.
    if (!m_cursor) return;
    m_cursor->removeFromParent();
    m_cursor = nullptr;
    if (m_hint) m_hint->setVisible(true);
    CFurnitureMng::sharedMng()->removeBalloonByKind(CStateBalloon::kFitsHere);
}

void GameSceneDeco::showValidity(bool valid) {
    // Keeps three things in step: the flag on the map, which putDownSelected() reads, the colour
    // of the done button, and the sign under the piece.
    m_map.setM_isFurnitureValidLocation(valid);
    if (m_cursor) m_cursor->enableBtnDone(valid);
    if (Furniture* piece = selected()) piece->setVisibleSignTile(valid ? TileColor::usable : TileColor::unusable, true);
}

// --- What is selected

void GameSceneDeco::relocateSelectedFurniture() {
    const IntPoint first{m_map.getM_firstFurnitureTileX(), m_map.getM_firstFurnitureTileY()};
    Furniture* piece = selected();
    // Tile (0, 0) means that no starting place is recorded; resetSelectedFurnitureComplete()
    // writes just that.
    if (!piece || first == IntPoint{}) return;
    // The direction is restored before the move, and the drawing order is renewed only once the
    // piece is on its old tile. That place then counts as valid without being tested again.
    piece->setDirectionForDeco(m_map.getM_firstFurnitureDirection());
    piece->rotateByDirectionValue();
    piece->moveByTile(first.x, first.y, true, false);
    m_scene->reorderObjectInShop();
    m_map.setM_isFurnitureValidLocation(true);
}

void GameSceneDeco::resetSelectedFurniture() {
    // Ends the drag but leaves the selected id and the starting place alone, so the piece can
    // still be put back.
    m_map.setM_isFurnitureclicked(false);
    m_touchBegan = m_gap = {};
    if (Furniture* piece = selected()) piece->hideSignTile();
}

void GameSceneDeco::resetSelectedFurnitureComplete() {
    // Comes first because it needs the selected piece to hide its sign, and the lines below give
    // up the selection.
    resetSelectedFurniture();
    m_map.setM_tileClicked(false);
    m_map.setM_selectedFurnitureID(-1);
    m_map.setM_isFurnitureSelected(false);
    m_map.setM_firstFurnitureTileX(0);
    m_map.setM_firstFurnitureTileY(0);
    m_map.setM_firstFurnitureDirection(0);
}

// --- A new piece or tile

void GameSceneDeco::select(int kind, int type, int size) {
    m_itemKind = kind;
    m_itemType = type;
    m_itemSize = size;
    // Good for one object: generateTile() and generatePiece() clear it, and generateObject() then
    // does nothing until the next select().
    m_isItemChosen = true;
}

void GameSceneDeco::generateObject(int x, int y, int direction) {
    if (!m_isItemChosen) return;
    m_itemKind == kTile ? generateTile(x, y) : generatePiece(x, y, direction);
    constexpr int kPlaced = 6;
    playSound(kPlaced);
}

void GameSceneDeco::generateTile(int x, int y) {
    const int floor = m_map.m_focusedFloor;
    // Has to come before setNewTile(), while the cell still has its former tile.
    m_map.setPreTileKind(x, y, floor);
    m_map.setNewTile(x, y, m_itemType, floor);
    m_map.setM_tileClicked(true);
    m_map.setM_isFurnitureValidLocation(true);
    m_isItemChosen = false;
    m_map.reloadShopTiles(floor);
    // Fetched after the reload, so that it is the sprite now on the map. The ring comes last,
    // because it takes its position from m_laidTile.
    m_laidTile = m_map.getShopTileKivoSpriteMap(x, y, floor);
    createCircleCursor();
}

void GameSceneDeco::generatePiece(int x, int y, int direction) {
    constexpr int kTurnedWallX = 25;
    const int floor = m_map.m_focusedFloor;
    // Walls and windows from column 25 on get direction 1 whatever the caller passed: x 24 keeps
    // its direction, x 25 does not.
    if ((m_itemKind == kindWall || m_itemKind == kindWindow) && x >= kTurnedWallX) direction = 1;
    const int id = m_map.setNewFurnitureByType(x, y, m_itemType, direction, m_itemSize, m_itemKind, false, true, floor);
    Furniture* piece = CFurnitureMng::sharedMng()->getFurniture(id);
    // On failure the item stays chosen, so generateObject() can be tried again.
    if (!piece) return;
    // The sprites are made before the ring, which looks up the piece's picture to find its own
    // position.
    generateObjectSprite(x, y, id, false, floor);
    m_buyingId = m_item.isFromInventory ? -1 : id;
    m_map.setM_selectedFurnitureID(id);
    piece->setDirection(direction);
    // The place of creation becomes the starting place, to which relocateSelectedFurniture()
    // returns the piece.
    m_map.setM_firstFurnitureTileX(x);
    m_map.setM_firstFurnitureTileY(y);
    m_map.setM_firstFurnitureDirection(direction);
    m_map.setM_isFurnitureclicked(true);
    m_map.setSelectFurniture(id);
    createCircleCursor();
    // Follows createCircleCursor(), since the done button must exist before it can be coloured.
    showValidity(isCanFurnitureSet(x, y, true));
    if (auto* inWall = dynamic_cast<CFurnitureWallIn*>(piece)) inWall->setWallSide(true);
    for (Furniture* part : piece->group()) part->setTextureWallByMove(part->getM_tileX(), part->getM_tileY());
    if (m_itemKind == kindWall) {  // the wallpaper covers the wall behind it
        const Furniture* wall = CFurnitureMng::sharedMng()->getFurnitureByTileXY(x, y, slot::kMain, floor);
        // The comparison with the new piece keeps the wallpaper itself visible if the lookup finds
        // it. The wall behind is only made transparent and stays in place.
        if (wall && wall != piece && wall->getKind() == kindWall && wall->getM_sprite())
            wall->getM_sprite()->setOpacity(0);
    }
    m_isItemChosen = false;
}

void GameSceneDeco::generateObjectSprite(int x, int y, int id, bool withoutParts, int floor) {
    Furniture* piece = CFurnitureMng::sharedMng()->getFurniture(id);
    if (!piece) return;
    const auto show = [&](const Furniture* one) {
        // The piece itself is drawn at the cell that was passed in, its other parts at the tiles
        // they hold. A farm plot also gets its fence, which is an object with an id of its own.
        const IntPoint cell = one == piece ? IntPoint{x, y} : one->tile();
        const Point at = CFurnitureUtil::getScreenPosForFurniture(cell.x, cell.y, 0);
        m_map.furnitureCreate(one->getM_objectID(), at, 0, cell.x, cell.y, floor);
        if (const auto* plot = dynamic_cast<const CFurnitureFarm*>(one))
            m_map.furnitureCreate(plot->getM_fenceObjId(), at, 0, cell.x, cell.y, floor);
    };
    if (withoutParts) return show(piece);
    for (const Furniture* part : piece->group()) show(part);
    if (const Furniture* front = m_map.stairsFront(*piece)) show(front);
}

std::optional<IntPoint> GameSceneDeco::getNextGenerateLocation() const {
    const int floor = m_map.m_focusedFloor;
    const auto firstOf = [&](IntPoint from, std::initializer_list<TileDirection> ways, auto fits) {
        // Tries the directions in the order given and takes the first neighbour that fits; if none
        // does, the result is empty.
        for (TileDirection way : ways)
            if (const IntPoint cell = CFurnitureUtil::getTargetPoint(from, way); fits(cell))
                return std::optional(cell);
        return std::optional<IntPoint>();
    };
    using enum TileDirection;
    using enum CIsometricMap::Area;

    if (m_map.getM_tileClicked() || m_itemKind == kTile) {
        if (!m_laidTile) return {};
        const IntPoint from{m_laidTile->getM_tileX(), m_laidTile->getM_tileY()};
        // The neighbour must be of the same shop type as the cell of the laid tile, so a row of
        // tiles does not run on into another type.
        return firstOf(from, {downRight, downLeft, upLeft}, [&](IntPoint cell) {
            return m_map.isShopTileArea(cell.x, cell.y, kAnyArea, floor) &&
                   m_map.getshopType(cell.x, cell.y, floor) == m_map.getshopType(from.x, from.y, floor);
        });
    }
    const Furniture* piece = selected();
    if (!piece) return {};
    if (m_itemKind == kindWall || m_itemKind == kindWindow) {
        const auto fits = [&](IntPoint cell) {
            return m_map.isShopArea(cell.x, cell.y, kAnyArea, piece->getM_floor());
        };
        // The direction decides which neighbour is tried first: downRight for direction 1,
        // downLeft otherwise. The remaining two are tried only if that one does not fit.
        return piece->getDirection() == 1 ? firstOf(piece->tile(), {downRight, downLeft, upLeft}, fits)
                                          : firstOf(piece->tile(), {downLeft, upLeft, downRight}, fits);
    }
    // Other pieces must stay inside the player's own map area, whereas walls and windows accept
    // any area.
    const int area = PlayerFloors::sharedData()->getM_mapArea();
    return firstOf(piece->tile(), {downRight, downLeft, upLeft},
                   [&](IntPoint cell) { return m_map.isShopTileArea(cell.x, cell.y, area, piece->getM_floor()); });
}

// --- The guided tutorials

int GameSceneDeco::tutorialStep() {
    const auto* tutorial = GuideTutorialManager::getInstance();
    // If both lessons ran at once, the stand lesson would win, because it is asked first.
    return tutorial->isRunning(GuideTutorial::kStand) ? 1 : tutorial->isRunning(GuideTutorial::kDisplay) ? 2 : 0;
}

void GameSceneDeco::initGuideTutorial() {
    using Step = GuideTutorial::StandStep;
    auto* tutorial = GuideTutorialManager::getInstance();
    // Both functions of a step run only when they are called, so the ring need not exist yet;
    // until it does, the box is empty.
    tutorial->setObject(Step::placePiece,
                        {{this, [this] { return m_cursor ? m_cursor->doneButton()->worldBox() : Rect{}; }},
                         {this, [this] { m_process->processAfterSelectButton(true); }}});
    tutorial->setObject(Step::leaveFurnishing,
                        {{this, [this] { return m_menu.empty() ? Rect{} : m_menu.back()->worldBox(); }},
                         {this, &GameSceneDeco::exitDecoModeAtBuying}});
    // Comes after both steps are set, so the lesson finds its targets when it goes on.
    tutorial->resume();
}

// A stand that has just been picked up.
static Node* showMovingPiece() {
    GameScene* scene = KivoUtility::getGameScenePtr();
    const auto stands = CFurnitureMng::sharedMng()->getArrayFurnitureKind(kindVegetablesDisplay, true, 0);
    // A second kind, two above the first, serves when the shop has no stand of the first kind.
    // With neither the result is null.
    const auto any = CFurnitureMng::sharedMng()->getArrayFurnitureKind(kindVegetablesDisplay + 2, true, 0);
    const Furniture* stand = !stands.empty() ? stands.front() : !any.empty() ? any.front() : nullptr;
    if (!scene || !stand) return nullptr;
    scene->onStartDecoMode();
    const Point at = KivoUtility::getRectInMap(stand->getM_sprite(), 0, 0).middle();
    // Began and ended at the same point with one finger, this is a tap on the middle of the
    // stand's picture, so the piece is picked up the way a player does it.
    scene->getM_gameDeco()->touchBegan(at);
    scene->getM_gameDeco()->touchEnded(at, 1);
    // An empty node that shows nothing; it gives the caller something on the scene to hold, where
    // null means that the stop could not be shown.
    auto* mark = make<Node>();
    scene->add(mark);
    return mark;
}

static TourStop stop{"moving furniture", showMovingPiece, 2};
