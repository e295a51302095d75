/*
 * Carries out the player's decisions in decoration mode on the piece or floor tile now selected.
 * The done button either finishes at once, for a moved piece or one from the inventory, or goes
 * through showYesNoPopup(), and a yes comes back to processPopupSelectYes(), which pays, replaces
 * older pieces and settles the new one. Cancelling and putting away remove the piece through the
 * map instead. Selection, popup state and pending action are shared through m_deco and its map, so
 * most steps end by resetting the selection and removing the cursor. Walls behind a door must be
 * closed while the door still exists.
 */
#include "screens/decoration/GameSceneDecoProcess.h"

#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/quests/QuestKind.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/DecoPop.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/effects/EffectManager.h"
#include "map/farm/CFurnitureHarvest.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/furniture/CFurnitureSpecialRecipe.h"
#include "map/furniture/FurnitureSelling.h"
#include "screens/decoration/CursorCircle.h"
#include "screens/decoration/GameSceneDecoPopup.h"
#include "screens/dialogs/PopupLockNotice.h"
#include "screens/dialogs/PopupTwoButton.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/hud/GameSceneUI.h"
#include "state/KivoUtilityTime.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerFriends.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr int kShopListUp = 11;  // the floor's popup state

CFurnitureMng& pieces() { return *CFurnitureMng::sharedMng(); }

void recount(GameScene* scene, Sprite* moved, bool onlyWhenMoved) {
    if (DecoPop* popularity = scene->decoPop()) popularity->points()->updatePoint(moved, onlyWhenMoved);
}

}  // namespace

// Compares the tile and direction with those the map recorded first. A zero in either recorded
// coordinate counts as no record, and the answer is then false.
bool GameSceneDecoProcess::isMovedSelectedFurniture() const {
    const CIsometricMap& map = m_deco.m_map;
    const Furniture* piece = m_deco.selected();
    const IntPoint first{map.getM_firstFurnitureTileX(), map.getM_firstFurnitureTileY()};
    return piece && first.x && first.y &&
           (piece->tile() != first || piece->getDirection() != map.getM_firstFurnitureDirection());
}

void GameSceneDecoProcess::settle(Furniture& piece) {
    if (piece.getKind() == kindTile) return;
    // The depth array is keyed by tile, slot and floor, and the slot depends on kind and
    // direction, so this has to run after the piece has its final place and turn.
    m_deco.m_map.changeDepthFurnitureArray(piece.getM_tileX(), piece.getM_tileY(), piece.getM_objectID(),
                                           slot::of(piece.getKind(), piece.getDirection()), piece.getM_floor());
    if (piece.getKind() == kindWallIn) pieces().setInWallSide();
}

// --- Cancel

void GameSceneDecoProcess::processAfterCancelButton(bool backToShop) {
    CIsometricMap& map = m_deco.m_map;
    GameScene* scene = m_deco.m_scene;
    const bool relocating = m_deco.isRelocating();
    // The flag was read before the selection is reset below, and it decides again afterwards which
    // menu to show. A moved piece stays on the map; only a new one is taken back.
    if (relocating) {
        if (isMovedSelectedFurniture()) m_deco.relocateSelectedFurniture();
        map.setSelectedFurnitureOpacity(255);
        // settle() reads the piece's present tile, so it must follow any relocation above.
        if (Furniture* piece = m_deco.selected()) settle(*piece);
    } else if (m_deco.m_cursor) {
        takeBackPreview();
    }
    m_deco.removeCircleCursor();
    m_deco.resetSelectedFurnitureComplete();
    pieces().setUnusableSign();

    // After a cancelled purchase the floor always returns to the shop list state; backToShop only
    // chooses between the list and the bottom icons. After a cancelled move, without backToShop,
    // the menus stay as they are.
    if (!relocating) {
        m_deco.m_buyingId = -1;
        if (backToShop)
            m_deco.setPopupCategoryLocation(GameSceneDeco::kShopList);
        else
            m_deco.showBottomMenuIcons(false);
        scene->setGamePopupState(kShopListUp);
    } else if (backToShop) {
        m_deco.setM_popupCategoryLocation(GameSceneDeco::kShopList);
        scene->setGamePopupState(kShopListUp);
        scene->setM_isRelocateMode(false);
        m_deco.buildMenu();
        m_deco.showBottomMenuIcons(true);
    }
}

// An object that was not paid for leaves no trace.
void GameSceneDecoProcess::takeBackPreview() {
    CIsometricMap& map = m_deco.m_map;
    // A floor tile is no furniture piece: its cell gets the previous tile kind back and the
    // floor's tiles are reloaded, with nothing to remove by id.
    if (map.getM_tileClicked()) {
        if (const KivoSpriteMap* tile = m_deco.laidTile())
            map.setNewTile(tile->getM_tileX(), tile->getM_tileY(), map.getPreTileKind(), map.m_focusedFloor);
        return map.reloadShopTiles(map.m_focusedFloor);
    }
    Furniture* piece = m_deco.selected();
    if (!piece) return;
    // The older wall at this cell is made fully opaque again, since it stays once the wallpaper on
    // trial is gone.
    if (piece->getKind() == kindWall) {
        const Furniture* wall =
            pieces().getFurnitureByTileXY(piece->getM_tileX(), piece->getM_tileY(), slot::kMain, piece->getM_floor());
        if (wall && wall->getM_sprite()) wall->getM_sprite()->setOpacity(255);
    }
    // Has to come before the removal, as it needs the door's main piece and tile.
    closeWallBehind(*piece);
    piece->hideSignTile();
    map.removeFurnitureByObjectID(piece->getM_objectID());
    map.setM_selectedFurnitureID(-1);
}

// Where a door was, the wall is whole again, except where another one stands.
void GameSceneDecoProcess::closeWallBehind(const Furniture& door) {
    // Does nothing for other kinds, so callers may pass any piece. They must do so before removing
    // it.
    const Furniture* main = door.getKind() == kindDoor ? door.mainPiece() : nullptr;
    if (!main) return;
    // A door touches three wall cells, one behind its main tile and one to either side; all are on
    // floor 0.
    for (int wing : {1, 0, -1}) {
        const IntPoint behind = KivoUtility::shiftPos(wing, -1, main->tile());
        if (Furniture* wall = pieces().getFurnitureByTileXY(behind.x, behind.y, slot::kMain, 0))
            wall->restoreTextureForOriginalWall();
    }
    // Neighbouring doors may share one of the cells just restored, so every other door sets its
    // wall texture again. Pieces with the same main piece belong to the door that is going and are
    // skipped.
    for (Furniture* other : pieces().getArrayFurnitureKind(kindDoor, false, 0))
        if (other->mainPiece() != main) other->setTextureWallByMove(other->getM_tileX(), other->getM_tileY());
}

// --- Done

// A shop has one door, one drinks machine, and one flight of stairs a floor; a wallpaper covers the one before it.
int GameSceneDecoProcess::replaceOldOnes(Furniture& piece) {
    CIsometricMap& map = m_deco.m_map;
    const int kind = piece.getKind();
    // Ids are collected first and the pieces removed afterwards, so that no search runs over
    // furniture while it is being taken away.
    std::vector<int> old;
    int replaced = 0;
    // Stairs and wallpaper replace only what stands in the main slot of the same cell and floor.
    // Doors and drinks machines replace others of their kind wherever they stand, apart from the
    // new object's own parts.
    if (kind == kindStairs || kind == kindWall) {
        if (const Furniture* there =
                pieces().getFurnitureByTileXY(piece.getM_tileX(), piece.getM_tileY(), slot::kMain, piece.getM_floor()))
            if (there != &piece) old.push_back(there->getM_objectID());
    } else if (kind == kindDoor || kind == kindBeverage) {
        for (const Furniture* other : pieces().getArrayFurnitureKind(kind, true, CFurnitureMng::kAnyFloor))
            if (other->mainPiece() != piece.mainPiece() && other->m_tileSlot == slot::kMain)
                old.push_back(other->getM_objectID());
    }
    for (int id : old) {
        // The type is read while the old piece still exists. For wallpaper the answer stays 0, so
        // the caller sees no replaced type; with several old pieces the last one's type is
        // returned.
        if (kind != kindWall) replaced = pieces().getCFurnitureType(id);
        if (const Furniture* other = pieces().getFurniture(id)) closeWallBehind(*other);
        map.removeFurnitureByObjectID(id);
    }
    return replaced;
}

void GameSceneDecoProcess::processAfterSelectButton(bool forced) {
    CIsometricMap& map = m_deco.m_map;
    GameScene* scene = m_deco.m_scene;
    const Ptr<Furniture> piece = m_deco.selected();
    const bool relocating = m_deco.isRelocating();
    // Applies to new pieces only: moving one changes no counts. A forced call skips the test.
    if (!forced && !relocating && piece && !pieces().isCanSetDecoMinusFurnitur(piece->getType()))
        return tell(textOf("POPUP_DECO_NEED_MORE"));
    // A forced call on an invalid place ends without a message, and the selection stays as it was.
    if (!map.getM_isFurnitureValidLocation()) return forced ? void() : tell(textOf("DECO_NO_ROOM"));
    // A shop item goes no further here; the rest happens in processPopupSelectYes() once the
    // player has agreed.
    if (!relocating && !m_deco.m_item.isFromInventory) return showYesNoPopup(GameSceneDeco::kBuy);

    if (relocating) recount(scene, piece ? piece->getM_sprite() : nullptr, true);
    map.setSelectedFurnitureOpacity(255);
    if (piece) {
        // Old pieces go before the new one is entered in the depth array, and their type is needed
        // to work out the gain in popularity.
        const int replaced = replaceOldOnes(*piece);
        settle(*piece);
        if (!relocating) showPopularity(*piece, replaced);
    }
    if (!relocating) return processItemFromInven();
    m_deco.resetSelectedFurnitureComplete();
    m_deco.removeCircleCursor();
}

void GameSceneDecoProcess::showPopularity(const Furniture& piece, int replacedType) {
    const auto* items = FurnituresManager::getInstance();
    // Shows the difference, not the full value: a piece worth 30 points in place of one worth 12
    // pops up 18. With equal points nothing appears. A replacedType of 0 means nothing was
    // replaced.
    const int points =
        items->getDecoPopPoint(piece.getType()) - (replacedType ? items->getDecoPopPoint(replacedType) : 0);
    PlayerNotes::sharedData()->decoPlacement = false;
    if (points && piece.getM_sprite())
        EffectManager::sharedMng()->addEffectActionPop(m_deco.m_scene, points, piece.getM_sprite()->position());
}

// Ends a placement from the inventory: nothing is paid, and no purchase is recorded.
void GameSceneDecoProcess::processItemFromInven() {
    m_deco.m_map.setSelectedFurnitureOpacity(255);
    m_deco.m_buyingId = -1;
    m_deco.removeCircleCursor();
    m_deco.markNeeds();
    m_deco.resetSelectedFurnitureComplete();
}

// --- Turn

void GameSceneDecoProcess::processAfterRotateButton() {
    CIsometricMap& map = m_deco.m_map;
    Furniture* piece = map.getM_tileClicked() ? nullptr : m_deco.selected();
    // Floor tiles, doors, wallpaper and drive-throughs cannot be turned; the button then has no
    // effect.
    if (!piece || piece->getKind() == kindDoor || piece->getKind() == kindWall || piece->getKind() == kindDriveThru)
        return;
    // The map sets the new direction first, because the check reads it from the piece. The piece
    // turns even if it doesn't fit there; the result only decides what showValidity() shows.
    map.setSelectedFurnitureDirection();
    const bool valid = CFurnitureUtil::getIsCanChangeDirection(piece->getM_objectID(), piece->getDirection(), true);
    piece->rotateByDirectionValue();
    m_deco.showValidity(valid);
    pieces().setUnusableSign();
}

// --- Put away

// What is needed or at work stays.
bool GameSceneDecoProcess::refuseToKeep(Furniture& piece) {
    const int kind = piece.getKind();
    const Furniture* main = piece.mainPiece();
    // Both helpers show their message and return true, so a refusal can be returned in one
    // statement.
    const auto refuse = [](const char* why) { return tell(textOf(why)), true; };
    const auto lastOne = [](int what) {
        openPopup(new PopupLockNotice(5, what));
        return true;
    };
    if (!pieces().isCanKeepDecoPlusFurnitur(piece.getType())) return refuse("POPUP_DECO_OVER_ZERO");
    if (kind == kindDoor && m_deco.m_map.getDoorCount() == 1) return lastOne(0);
    const bool isNeeded = kind == kindTurnable || kind == kindCounter || kind == kindPickup;
    const bool isOnly = pieces().getCountFurnitureKind(kind, CFurnitureMng::kAnyFloor) < 2,
               isUsed = CFurnitureUtil::isUsableFurniture(piece);  // a spare one that nobody reaches may go
    // With two counters of which only one is usable, that one must stay, but the other may go. If
    // both are usable, either may go.
    if (isNeeded && piece.isMainFurniture() &&
        (isOnly || (isUsed && m_deco.m_map.getFurnitureCountWithUsable(kind) < 2)))
        return lastOne(kind);
    // A cast to another class, or of a missing main piece, gives null, so each of these tests
    // concerns its own sort of furniture only.
    if (const auto* zone = dynamic_cast<const CFurniturePlayZone*>(main); zone && zone->m_state != PlayZoneState::wait)
        return refuse("POPUP_CANT_KEEP_PLAYZONE");
    if (const auto* oven = dynamic_cast<const CFurnitureMake*>(main); oven && oven->getRcpId() > 0)
        return refuse("POPUP_CANT_KEEP_MAKE_FUR");
    if (const auto* bench = dynamic_cast<const CFurnitureSpecialRecipe*>(main); bench && bench->getSpRcpId() > 0)
        return refuse("POPUP_CANT_KEEP_MAKE_FUR");
    const auto* works = dynamic_cast<const FurnitureFunc*>(main);
    if (works && kind == kindTraining && works->getTimeForDB() > 0) return refuse("POPUP_CANT_KEEP_TRAIN_FUR");
    const auto* stand = dynamic_cast<const FurnitureSelling*>(main);  // from when on it is being filled
    if (stand && CFurnitureUtil::isStandFurniture(kind) && stand->recipeId() > 0)
        return refuse("POPUP_CANT_KEEP_STAND_FUR");
    return false;
}

// What goes with it is lost.
bool GameSceneDecoProcess::askBeforeKeeping(Furniture& piece) {
    const int kind = piece.getKind();
    const auto* main = dynamic_cast<const FurnitureFunc*>(piece.mainPiece());
    // Only one question is asked, and a later match overrides an earlier one: a field with a ripe
    // crop gets the field question, not the one about a waiting harvest.
    const char* question = nullptr;
    if (main && main->getClerkKey() != -1 && (kind == kindCounter || CFurnitureUtil::isBakingFurniture(kind)))
        question = "STR_DECOSHOP_NOTICE_INVEN_CLERK_PUT_OUT";
    if (kind == kindPlot && pieces().getLivestockCntInFarm(piece.getM_objectID(), slot::kMovingLivestock) > 0)
        question = "STR_DECOSHOP_NOTICE_FARM_INVEN";
    const auto* field = dynamic_cast<const CFurnitureHarvest*>(&piece);
    const bool grows = field && field->getTaskData(), earns = grows || kind == kindShopInShop;
    // The time is when the work ends, and 0 means none is running. With an end at 1000 and the
    // clock at 1200 there is something to collect, so the player is asked; at 900 this test stays
    // silent.
    if (earns && main && main->getTimeForDB() > 0 && main->getTimeForDB() <= KivoUtility::getCurrentTimeSecond())
        question = "DECO_HARVEST_WAITS";
    if (kind == kindField && grows) question = "STR_DECOSHOP_NOTICE_FIELD_INVEN";
    // A yes runs processItemToInven() later. Returning the pointer as a bool tells the caller that
    // a question is open and that it must not go on now.
    if (question) ask(textOf(question), {this, &GameSceneDecoProcess::processItemToInven});
    return question;
}

void GameSceneDecoProcess::processAfterKeepButton() {
    Furniture* piece = m_deco.selected();
    // The order matters: refusals come before questions, so nobody is asked about a piece that has
    // to stay. An arch is passed over without a message.
    if (!piece || piece->getKind() == kindArch || refuseToKeep(*piece) || askBeforeKeeping(*piece)) return;
    processItemToInven();
}

void GameSceneDecoProcess::processItemToInven() {
    CIsometricMap& map = m_deco.m_map;
    Furniture* piece = m_deco.selected();
    // Looked up anew, since this may run as the answer to a question, when the selection could be
    // gone.
    if (!piece) return;
    closeWallBehind(*piece);
    map.removeFurnitureByObjectID(piece->getM_objectID());
    map.setM_selectedFurnitureID(-1);
    // Popularity is counted after the removal, so that the piece's points are no longer included.
    recount(m_deco.m_scene, nullptr, false);
    m_deco.markNeeds();
    m_deco.resetSelectedFurnitureComplete();
    m_deco.removeCircleCursor();
}

void GameSceneDecoProcess::processAllBatchButton() {
    // Only goods still to be paid for need a question; a piece being moved or from the inventory
    // is placed at once, without messages.
    if (!m_deco.isRelocating() && !m_deco.m_item.isFromInventory) return showYesNoPopup(GameSceneDeco::kBuyWholeFloor);
    processAfterSelectButton(true);
}

// --- Buying and selling

int GameSceneDecoProcess::countOf(GameSceneDeco::Action action) const {
    const PlayerFloors& player = *PlayerFloors::sharedData();
    const int floor = m_deco.m_map.m_focusedFloor, x = player.getM_shopSizeX(floor), y = player.getM_shopSizeY(floor);
    if (action != GameSceneDeco::kBuyWholeFloor) return 1;
    const FurnitureData* item = FurnituresManager::getInstance()->getItemByID(m_deco.itemType());
    // On a shop of 10 by 8 cells a wallpaper counts 10 + 8 = 18 times and a floor tile 10 * 8 = 80
    // times. Garden tiles go by the farm instead: a size of 6 gives 36.
    if (m_deco.itemKind() == kindTile && item && item->isGarden) return player.getM_farmSize() * player.getM_farmSize();
    return m_deco.itemKind() == kindWall ? x + y : m_deco.itemKind() == kindTile ? x * y : 1;
}

void GameSceneDecoProcess::showYesNoPopup(GameSceneDeco::Action action) {
    // State and action are set before open(), which reads the action for kind and price; the
    // answer is accepted only in the state kConfirms.
    m_deco.m_popupState = GameSceneDeco::kConfirms;
    m_deco.m_popupAction = action;
    GameSceneDecoPopup::open(m_deco);
}

bool GameSceneDecoProcess::pay(int count) {
    PlayerMoney& player = *PlayerMoney::sharedData();
    PlayerFriends& friends = *PlayerFriends::sharedData();
    const bool isGift = GameSceneDeco::tutorialStep() != 0;
    // Widened to 64 bits before multiplying, so that a high price times a whole floor doesn't
    // overflow. The tutorial's gift covers gold only.
    const int64_t gold = isGift ? 0 : int64_t{m_deco.m_item.gold} * count, cash = int64_t{m_deco.m_item.cash} * count,
                  heart = int64_t{m_deco.m_item.heart} * count;
    enum { kChargeCash = 0, kChargeGold = 1 };
    const auto offer = [](int kind) {
        openPopup(new PopupTwoButton(kind), {.tag = Tag::question, .z = Z::panel});
        return false;
    };
    // All three balances are checked before anything is taken, so a failed payment costs nothing.
    // The state tells which currency was short.
    if (gold > player.getM_gold()) return m_deco.m_popupState = GameSceneDeco::kLacksGold, offer(kChargeGold);
    if (cash > player.getM_cash()) return m_deco.m_popupState = GameSceneDeco::kLacksCash, offer(kChargeCash);
    if (heart > friends.getM_socialHeart())
        return openPopup(new PopupXmlOneButton(PopupXmlOneButton::kNeedHearts)), false;
    // One currency at most is charged, with gold before cash and cash before hearts.
    if (gold > 0) player.reduceGold(gold);
    else if (cash > 0) player.reduceCash(static_cast<int>(cash));
    else if (heart > 0) friends.reduceSocialHeart(static_cast<int>(heart));
    return true;
}

void GameSceneDecoProcess::processPopupSelectYes() {
    CIsometricMap& map = m_deco.m_map;
    const auto action = m_deco.m_popupAction;
    const auto& item = m_deco.m_item;
    if (action == GameSceneDeco::kSell) {
        // The sale is recorded here only when it was started from the shop list, with the type
        // kept in m_sellType.
        if (m_deco.getM_popupCategoryLocation() == GameSceneDeco::kShopList)
            m_deco.setPurchaseItem(m_deco.m_sellType, ItemDealKind::sell, ItemCurrencyKind::gold, 1);
        return m_deco.touchEndedButtonCompleteDP(false);
    }
    if (!m_deco.isBeforeBuyItem()) return;
    const int count = countOf(action);
    // Payment comes before any change to the map: if it fails, the piece on trial and the
    // selection stay, and the player can still cancel.
    if (!pay(count)) return;

    const Ptr<Furniture> piece = map.getM_tileClicked() ? nullptr : m_deco.selected();
    // Type is noted now, as the piece may be removed below. Wallpaper and floor tiles take it from
    // the shop item instead of the piece.
    const int type = piece && m_deco.itemKind() != kindWall ? piece->getType() : m_deco.itemType();
    const auto currency = item.cash > 0    ? ItemCurrencyKind::cash
                          : item.heart > 0 ? ItemCurrencyKind::heart
                                           : ItemCurrencyKind::gold;
    m_deco.m_buyingId = -1;
    map.setSelectedFurnitureOpacity(255);
    m_deco.setPurchaseItem(type, ItemDealKind::buy, currency, count);
    if (piece && action == GameSceneDeco::kBuyWholeFloor) {
        piece->hideSignTile();
        map.removeFurnitureByObjectID(piece->getM_objectID());  // the new walls are all in place already
    } else if (piece) {
        const int replaced = replaceOldOnes(*piece);
        settle(*piece);
        if (m_deco.itemKind() != kindWall) showPopularity(*piece, replaced);
    }
    // Runs after old pieces are gone and the new one is settled, so that the points match the
    // finished floor.
    recount(m_deco.m_scene, nullptr, false);

    // Three separate deeds go out: one names the kind, the other two the exact type.
    news::tell(Deed{questFurnitureOfKind, m_deco.itemKind()});
    news::tell(Deed{questFurniture, type});
    news::tell(Deed{questManyFurniture, type});
    m_deco.touchEndedButtonCompleteDP(false);
}
