// Decoration mode tells the server what has changed: deals, pieces that work, and the whole layout of the floor.
#include "commands/inventory/KivoSendDataItem.h"
#include "core/Format.h"
#include "core/Json.h"
#include "core/KivoUtilityScene.h"
#include "data/furniture/FurnituresManager.h"
#include "engine/Log.h"
#include "map/CIsometricMap.h"
#include "map/DecoPop.h"
#include "map/GameScene.h"
#include "map/farm/CFurnitureBoat.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/FurnitureFunc.h"
#include "map/people/AStar.h"
#include "map/people/BakingManager.h"
#include "map/people/FSMUtil.h"
#include "network/KivoSendData.h"
#include "screens/decoration/CursorCircle.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/friends/CareManager.h"
#include "screens/hud/GameSceneUI.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerVisit.h"
#include "state/staff/ClerkInven.h"

namespace {

using engine::Value;
using engine::ValueList;
using engine::ValueMap;

ValueList listOf(std::initializer_list<int> numbers) { return ValueList(numbers.begin(), numbers.end()); }

// Pieces whose state the server keeps.
std::vector<FurnitureFunc*> workingPieces(int floor) {
    return CFurnitureMng::sharedMng()->all<FurnitureFunc>([floor](const FurnitureFunc& piece) {
        const int kind = piece.getKind();
        const bool works = CFurnitureUtil::isStorageFurniture(kind) || CFurnitureUtil::isStandFurniture(kind) ||
                           CFurnitureUtil::isBakingFurniture(kind) || CFurnitureUtil::isHarvestFurniture(kind) ||
                           CFurnitureUtil::isTrainFurniture(kind) || kind == kindShopInShop ||
                           kind == kindSpecialRecipe || kind == kindCounter || kind == kindPlayZone;
        // Only the main piece of a group is taken, so a group is told to the server once.
        return works && piece.isMainFurniture() && (floor == SavedPiece::kAnyFloor || piece.getM_floor() == floor);
    });
}

void put(ValueMap& changes, const char* key, ValueList list) {
    // An empty list leaves its key out of the message altogether.
    if (!list.empty()) changes[key] = std::move(list);
}

ValueList addedPieces(int floor) {
    ValueList added;
    // A new piece has no key until the server answers, so it is told by type, kind and cell.
    // renewDBInfoForFurnitureFuncByPos finds it again by that cell.
    for (const FurnitureFunc* piece : workingPieces(floor))
        if (piece->getKeyForDB() == SavedPiece::kNoKey)
            added.push_back(listOf({piece->getType(), piece->getKind(), piece->getM_tileX(), piece->getM_tileY()}));
    return added;
}

// Forgets the rows of what was put away, and answers their keys. The other floors may still be loading.
ValueList takeRemovedPieces(int floor) {
    auto* pieces = CFurnitureMng::sharedMng();
    ValueList removed;
    std::erase_if(pieces->savedPieces(), [&](SavedPiece& row) {
        const bool isHere = row.floor == floor || row.floor == SavedPiece::kAnyFloor;
        // A row is kept when it has no key, lies on another floor, or still has a piece with its
        // key. A row that is tied to no floor counts as being here.
        if (row.key < 0 || !isHere || pieces->getFuncFurnitureWithKeyForDB(row.key)) return false;
        removed.push_back(row.key);
        // Baking furniture and counters can have a clerk, with -1 for none. The clerk inventory is
        // told now, as the row that names the clerk is about to go.
        const bool hasClerk = CFurnitureUtil::isBakingFurniture(row.kind) || row.kind == kindCounter;
        if (GameScene* scene = KivoUtility::getGameScenePtr(); scene && hasClerk && row.clerk() != -1)
            ClerkInven::getInstance()->changeClerkDataByPutOut(row.clerk());
        if (row.kind != kindShopInShop) return true;
        // The negative key keeps this row out of the removals of later saves, while a corner of
        // the same type can take the row up again when it is placed.
        row.key = row.x = row.y = -1;  // its level stays
        return false;
    });
    return removed;
}

// A corner that was put away keeps its row, until it is sold.
void forgetSoldCorners(const std::vector<DecoDeal>& deals) {
    // Must run after takeRemovedPieces, which is what takes the key from a corner that was put
    // away in this same save.
    for (const DecoDeal& deal : deals)
        if (deal.deal == ItemDealKind::sell)
            std::erase_if(CFurnitureMng::sharedMng()->savedPieces(), [&deal](const SavedPiece& row) {
                return row.kind == kindShopInShop && row.type == deal.type && row.key == SavedPiece::kNoKey;
            });
}

// Besides answering the moves, this sets the rows and the pieces' saved positions to the new
// cells, so a second call finds nothing more to tell. The same holds for getMovedFuncItemList,
// which goes through here.
ValueList takeMovedPieces(int floor) {
    ValueList moved;
    for (FurnitureFunc* piece : workingPieces(floor)) {
        if (piece->getKeyForDB() == SavedPiece::kNoKey) continue;
        for (SavedPiece& row : CFurnitureMng::sharedMng()->savedPieces()) {
            if (row.key != piece->getKeyForDB() || row.cell() == piece->tile()) continue;
            row.x = piece->getM_tileX();
            row.y = piece->getM_tileY();
            piece->setPosXForDB(row.x);
            piece->setPosYForDB(row.y);
            moved.push_back(listOf({row.key, row.x, row.y}));
        }
    }
    return moved;
}

}  // namespace

// --- Deals

void GameSceneDeco::setPurchaseItem(int type, ItemDealKind deal, ItemCurrencyKind currency, int count) {
    // Buying 2 and then 3 of one type in one currency gives a single deal of 5. A sale of that
    // type stays a deal of its own.
    for (DecoDeal& one : m_deals)
        if (one.type == type && one.deal == deal && one.currency == currency) {
            one.count += count;
            return;
        }
    m_deals.push_back({type, deal, currency, count});
}

namespace {

// `price` names the field to add up, so one loop serves all three currencies. Sales in gold count
// as income: 2 bought at 100 and 1 sold at 30 give 200 - 30 = 170.
int64_t total(const std::vector<DecoDeal>& deals, ItemCurrencyKind currency, int FurnitureData::*price) {
    int64_t sum = 0;
    for (const DecoDeal& one : deals) {
        const FurnitureData* item = FurnituresManager::getInstance()->getItemByID(one.type);
        if (!item || one.currency != currency) continue;
        const bool isSale = one.deal == ItemDealKind::sell && currency == ItemCurrencyKind::gold;
        // The count is widened first, so that the product is worked out in 64 bits.
        sum += int64_t{one.count} * (isSale ? -item->sell : item->*price);
    }
    return sum;
}

}  // namespace

// Falls below zero when the sales bring in more than the purchases cost.
int64_t GameSceneDeco::getAllPurchaseGold() const {
    return total(m_deals, ItemCurrencyKind::gold, &FurnitureData::price);
}
int64_t GameSceneDeco::getAllPurchaseCash() const {
    return total(m_deals, ItemCurrencyKind::cash, &FurnitureData::priceCash);
}
int64_t GameSceneDeco::getAllPurchaseHeart() const {
    return total(m_deals, ItemCurrencyKind::heart, &FurnitureData::priceHeart);
}

// --- The save

Value GameSceneDeco::getMovedFuncItemList() const { return takeMovedPieces(m_map.m_focusedFloor); }

// Saves in two cases: with `ends` the player leaves decoration mode, without it goes on placing
// pieces. The changes are gathered first, then the whole layout, then the map and the screen are
// reset, and only then is the message sent. On a visit nothing is saved.
void GameSceneDeco::touchEndedButtonCompleteDP(bool ends) {
    DecoPop* popularity = m_scene->decoPop();
    if (popularity) popularity->points()->updatePoint(nullptr, false);
    if (isVisiting()) return;

    constexpr int kShop = 1;
    const int floor = m_map.m_focusedFloor, area = PlayerFloors::sharedData()->getM_mapArea();
    ValueMap changes;
    ValueList trade;
    for (const DecoDeal& one : m_deals)
        trade.push_back(listOf({one.type, static_cast<int>(one.deal), static_cast<int>(one.currency), one.count}));
    put(changes, "trade", std::move(trade));
    put(changes, "fitemin", addedPieces(floor));
    // Not a mere reading: this call and takeMovedPieces bring the saved rows up to date as they
    // answer, so their lists must go into this message or the changes would not be told again.
    put(changes, "fitemout", takeRemovedPieces(floor));
    forgetSoldCorners(m_deals);
    put(changes, "fitemmove", takeMovedPieces(floor));
    ValueList furniture;
    // The layout goes out whole, even if nothing has moved. The order of the numbers in a row is
    // part of the message.
    for (const PlacedFurniture& one : m_map.SearchAllShopFurniture(floor, area))
        furniture.push_back(listOf({one.x, one.y, one.type, one.kind, one.size, one.slot, one.direction}));
    changes[area == kShop ? "savemap" : "farmsavemap"] = KivoSendData::getJsonString(furniture);
    if (area == kShop) {
        ValueList tiles;
        for (const KivoTileData& one : m_map.SerchAllShopTile(floor)) tiles.push_back(listOf({one.x, one.y, one.kind}));
        changes["savetile"] = KivoSendData::getJsonString(tiles);
    }

    // The pieces may stand elsewhere now, so the cells people can walk on and the path search are
    // set up anew.
    m_map.initAccessableTile();
    AStar::resetMapInfo();
    if (popularity) popularity->points()->removeAllDecoFurnitures();
    removeCircleCursor();
    // The sums are read off the deals and must be taken before the clear, or they would all be 0.
    // The clear in turn keeps the next save from counting these deals again.
    const int64_t gold = getAllPurchaseGold(), cash = getAllPurchaseCash(), heart = getAllPurchaseHeart();
    m_deals.clear();
    if (ends) {
        clearItem();
        m_buyingId = -1;
        showBottomMenuIcons(false);
        resetSelectedFurnitureComplete();
        bringShopToLife();
    }
    KivoSendDataItem::callMyShopDP({gold, cash, heart, changes, floor, ends ? 0 : tutorialStep()}, ends);
    // The chosen item is still set here, since clearItem above runs only on leaving, and
    // goOnPlacing needs it.
    if (!ends) goOnPlacing();
}

void GameSceneDeco::clearItem() {
    m_item = {};
    m_isItemChosen = false;
    m_itemKind = kindWindow;
}

// Paths and clerks are renewed here, so the walkable cells must have been worked out before, as
// touchEndedButtonCompleteDP does.
void GameSceneDeco::bringShopToLife() {
    auto* pieces = CFurnitureMng::sharedMng();
    m_scene->setGameState(GameScene::kPlaying);
    if (GameSceneUI* hud = m_scene->getGameUI()) hud->showMainUI();
    m_scene->scheduleStateBalloon();
    pieces->setLinkedChairCntAtTable();
    pieces->setUnusableSign();
    BakingManager::getInstance()->StandFurniture_updateState();
    m_scene->UpdateMtrlFurnitureBubble();
    CareManager::getInstance()->initCareState();
    FSMUtil::updatePathShopping();
    m_scene->processForAllClerkCreate();
    pieces->setFurnituresAni(true);
    pieces->hideSignTileAll();
    if (m_map.m_focusedFloor == 1) pieces->chanageInWallOpacity(80, 0.3f);
}

bool GameSceneDeco::mayPlaceAnother() const {
    // The limit for this kind on this floor comes first and overrules even the cases below that
    // answer true.
    if (CFurnitureUtil::isLimitForFuncFuniture(m_itemKind, m_map.m_focusedFloor)) return false;
    switch (m_itemKind) {
        case kindDoor:
        case kindStairs:
        case kindCounter:
        case kindBeverage:
        case kindDriveThru:
        case kindShopInShop: return false;  // the server may not have told yet of the one that was just bought
        case 13:
        case kindVegetablesDisplay: return true;
        default: return CFurnitureMng::sharedMng()->getCanInstFurCounterComplexity(m_itemType);
    }
}

// One more of the same appears beside the last one.
void GameSceneDeco::goOnPlacing() {
    if (!mayPlaceAnother()) {
        resetSelectedFurnitureComplete();
        return clearItem();
    }
    if (m_place == kShopList || tutorialStep() != 0) return;  // it was a sale, or the player goes shopping
    // Done before the next piece is generated, while selected() still gives the one just placed.
    if (Furniture* piece = selected()) piece->hideSignTile();
    const auto next = getNextGenerateLocation();
    // Another piece needs a place to appear, an item type above 0, and a purchase that was not for
    // the whole floor.
    if (next && m_popupAction != kBuyWholeFloor && m_itemType > 0) {
        m_isItemChosen = true;
        generateObject(next->x, next->y, 0);
        m_scene->reorderObjectInShop();
    } else {
        resetSelectedFurnitureComplete();  // nothing is in hand any more
    }
    if (!isRelocating()) return;
    m_scene->setM_isRelocateMode(false);
    buildMenu();
}

// --- The answer

void GameSceneDeco::renewDBInfoForFurnitureFuncByPos(Row saved) {
    // The map numbers the basement -1, the server's answers 101.
    constexpr int kBasementInAnswers = 101;
    const int key = saved.integer(0), kind = saved.integer(1);
    const IntPoint cell{saved.integer(2), saved.integer(3)};
    // Where the floor is found in the answer depends on the kind: field 5 for storage, field 8 for
    // all others. Field 4 is the state, as JSON text.
    int floor = saved.integer(CFurnitureUtil::isStorageFurniture(kind) ? 5 : 8);
    if (floor == kBasementInAnswers) floor = -1;

    auto* pieces = CFurnitureMng::sharedMng();
    // An animal shares its cell with a plot, so the slot has to tell them apart.
    const int place = kind == kindLivestock ? slot::kLivestock : slot::kMain;
    auto* piece = dynamic_cast<FurnitureFunc*>(pieces->getFurnitureByTileXY(cell.x, cell.y, place, floor));
    if (!piece)
        return engine::log(
            MakeStr("The server has saved a piece that is not there: kind %d at (%d, %d)", kind, cell.x, cell.y));
    SavedPiece* row = piece->unsavedRow();
    if (!row && kind == kindShopInShop) row = pieces->getM_InfoFurnitureSisByType(piece->getType());
    // A row that already has a key belongs to a piece saved before. Writing over it would lose
    // that piece's data, so a new row is added instead.
    if (!row || row->key != SavedPiece::kNoKey) {  // one that was put away has kept its row
        pieces->addNewPiece({piece->getType(), kind, cell.x, cell.y, {}, floor});
        row = &pieces->savedPieces().back();
    }
    row->key = key;
    row->x = cell.x;
    row->y = cell.y;
    row->floor = floor;
    row->state = parseJson(saved.text(4));
    // The piece takes its data from the row, which must be filled in by now.
    piece->takeSaved(*row);
    if (auto* boat = dynamic_cast<CFurnitureBoat*>(piece)) boat->setM_bMovingAniReserve(true);  // it sails at once
}
