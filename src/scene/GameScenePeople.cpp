// Who stands on the floor: how people come and go, and those who work there.
#include "commands/staff/KivoSendDataClerk.h"
#include "core/Cells.h"
#include "core/KivoMath.h"
#include "core/KivoUtility.h"
#include "core/Order.h"
#include "data/furniture/FuncFurDataManager.h"
#include "data/staff/LoveDegreeManager.h"
#include "data/staff/CostumeDataManager.h"
#include "data/staff/NpcManager.h"
#include "data/staff/NpcWorkSkillDataManager.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/DecoPop.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/farm/CFurnitureHarvest.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePickup.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/furniture/CFurnitureSpecialRecipe.h"
#include "map/furniture/CFurnitureTable.h"
#include "map/people/BakingManager.h"
#include "map/people/CheckingManager.h"
#include "map/people/DessertManager.h"
#include "map/people/FSMUtil.h"
#include "map/people/NpcAI.h"
#include "map/people/PlayZoneManager.h"
#include "map/people/SellingManager.h"
#include "screens/friends/CareManager.h"
#include "screens/games/CleaningController.h"
#include "screens/staff/DressCharacter.h"
#include "screens/staff/UIEmployees.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PerFloor.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerGuests.h"
#include "state/player/PlayerVisit.h"
#include "state/staff/ClerkInven.h"
#include "ui/Popups.h"

namespace {

// Fills the floor with characters and empties it again. Guests, clerks and furniture staff all
// enter through addVisitor, which registers a character, places it, hangs its body in a layer and
// starts its AI. Leaving takes two steps: deletePlayer hides and queues, characterDelete removes.
// processForAllClerkCreate rebuilds the staff and must empty the floor first, since clerks and
// furniture hold on to the characters made for them. A clerk's m_charIndex is the link to its
// character and is -1 while it has none.
constexpr int kGuestGroups = 4;
// Z within the layer that receives the body: highest for those put straight on the map layer, and
// higher inside the shop than outside it.
constexpr int kTopZ = 1000, kInShopZ = 30, kOutsideZ = 10;
constexpr int kTries = 300;                        // for a place to stroll to
constexpr int kMayLevelUp = 4;                     // a balloon
constexpr int kClerkFacing = 4;
constexpr int kIdleFrames = 30;                    // so that not all move alike

}  // namespace

// --- Coming

int GameScene::addPlayer(int npcType, int x, int y, int, int playerType, int job, int floor, bool onTop) {
    // The unnamed fourth argument is ignored. Callers get the character's index, or -1 when none
    // could be made.
    const GCharacter* character = addVisitor(npcType, {x, y}, playerType, job, floor, onTop);
    return character ? character->getM_charIndex() : -1;
}

// Returns null when there is no character manager or it yields no character, and in that case
// nothing has been placed or drawn.
GCharacter* GameScene::addVisitor(int npcType, IntPoint cell, int playerType, int job, int floor, bool onTop) {
    if (!m_charManager) return nullptr;
    // A guest's job argument is overwritten: the offset runs from 0 to 3, which spreads guests
    // over four groups.
    if (npcType == npcGuest) job = jobGuestGroup1 + engine::randomBetween(0, kGuestGroups - 1);
    GCharacter* character =
        m_charManager->getM_character(m_charManager->addChar(npcType, 0, playerType, cell.x, cell.y, job));
    if (!character) return nullptr;
    character->setFloor(floor);
    // The character needs its cell and position before its body is shown and its AI starts to act.
    placeAt(*character, cell);
    Node* layer = onTop ? m_layerMap : getLayerIso(floor);
    const int z = onTop ? kTopZ : m_isometricManager->isCharacterInShop(cell.x, cell.y, 0) ? kInShopZ : kOutsideZ;
    // Without a layer the body is not drawn, yet the character stays registered and its AI still
    // starts.
    if (layer) layer->add(character->getM_kivoCharacter(), z);
    character->ai()->startAction();
    reorderObjectInShop();
    return character;
}

// Cell, map position and the body's coordinates are written together from one cell, so that logic
// and picture agree. Code that moves somebody by hand should come through here rather than set one
// of them.
void GameScene::placeAt(GCharacter& character, IntPoint cell) {
    const Point at = m_isometricManager->getNextMapPosFromTilePos(cell).point();
    character.setCurrentCell(cell);
    character.setStartTile();
    character.setM_mapPos(at);
    character.getM_kivoCharacter()->setCoord(at.x, at.y);
    character.getM_kivoCharacter()->setPosition(at);
}

// Does nothing for null or for the cell the character is already on, so its start tile is not set
// again without need. The layer and the z from addVisitor stay as they were.
void GameScene::movePlayer(GCharacter* character, int x, int y) {
    if (character && character->currentCell() != IntPoint{x, y}) placeAt(*character, {x, y});
}

// --- Going

void GameScene::deletePlayer(int index) {
    // Only hides the body and queues the index; the character itself lives until characterDelete.
    // This lets callers delete while they walk the character list, as deleteAllPlayer does.
    GCharacter* character = m_charManager ? m_charManager->getM_character(index) : nullptr;
    if (!character) return;
    character->getM_kivoCharacter()->M_bShowOnMap = false;
    character->getM_kivoCharacter()->setVisible(false);
    character->getM_kivoCharacter()->setM_bUseBatchNode(false);
    // An index is queued once, however often it is asked for, so that deleteChar is not called
    // twice for one request.
    if (std::find(m_deleteQueue.begin(), m_deleteQueue.end(), index) == m_deleteQueue.end())
        m_deleteQueue.push_back(index);
}

// Works from the back, so the last one queued goes first. An index is taken off the queue before
// its character is removed.
void GameScene::characterDelete() {
    while (!m_deleteQueue.empty()) {
        const int index = m_deleteQueue.back();
        m_deleteQueue.pop_back();
        // Balloons are found by the body they hang over, so they must go while the character still
        // exists.
        if (const GCharacter* character = m_charManager->getM_character(index))
            removeBalloonsOver(character->getM_kivoCharacter());
        m_charManager->deleteChar(index);
    }
}

// Empties the floor at once instead of leaving the queue for later, and cuts the links that clerks
// and furniture have to those who go.
void GameScene::deleteAllPlayer() {
    if (!m_charManager) return;
    // Stays false until clerkCreate sets it again.
    PlayerGuests::sharedData()->setM_bClerkCreate(false);
    CFurnitureMng::sharedMng()->resetAllUsingValueForAllFurniture();
    DeleteStateBalloonForce();
    m_charManager->clearMapSecondFloorMercenary();
    m_charManager->initRiderCharacIdx();
    // The loop may run over the live list because deletePlayer leaves that list alone; the removal
    // follows after it.
    for (const Ptr<GCharacter>& character : m_charManager->getM_charInstance())
        deletePlayer(character->getM_charIndex());
    characterDelete();
    // The old indexes now lead to nobody, so each clerk is marked as having no character.
    for (const Ptr<ClerkData>& clerk : ClerkInven::getInstance()->clerkList()) clerk->m_charIndex = -1;

    // Each place will fetch its staff anew.
    auto* furniture = CFurnitureMng::sharedMng();
    furniture->delSpRcpFurBalloonAll();
    furniture->delRcpMakeFurBalloonAll();
    furniture->delCounterFurBalloonAll();
    furniture->delTrainFurBalloonAll();
    for (auto* piece : furniture->all<CFurnitureHarvest>([](const auto& one) { return one.isMainFurniture(); }))
        piece->changeState(eHARVEST_FUR_STATE::unset);
}

// --- The clerks

void GameScene::allUserCreate() {
    // On a visit the clerks at hand are put out immediately. At home the clerk list is requested
    // instead and nobody is created by this call.
    if (isVisiting())
        processForAllClerkCreate();
    else
        KivoSendDataClerk::callClerkList();
}

void GameScene::processForAllClerkCreate() {
    // With an empty clerk list the floor is neither cleared nor filled, but the steps after this
    // block still run.
    if (!ClerkInven::getInstance()->clerkList().empty()) {
        // Has to come before clerkCreate, which would otherwise add a second set of people and
        // have its new indexes wiped.
        deleteAllPlayer();
        // The managers drop their old commands between the emptying and the filling, so new staff
        // do not start with work meant for those who left.
        CheckingManager::getInstance()->check_reset();
        BakingManager::getInstance()->resetCommandList();
        DessertManager::getInstance()->resetCommandList();
        CareManager::getInstance()->initCareState();

        clerkCreate();
        CreatePet();
        m_charManager->createBird();
        riderCreate();
        chainclerkCreate();
        startCleaning();  // anew after a visit
        // startCleaning has made sure of the controller, so it needs no test here. The cleaning
        // mode itself starts only while the shop is being played, not while it is decorated.
        if (m_gameState == kPlaying) m_cleaningController->startCleaningModeAtGamePlaying();
        crafterCreate();
    }
    // Set even when there were no clerks: it says that this step is over, not that somebody was
    // made.
    m_clerksCreated = true;
    PlayerClock::sharedData()->CreateAskLoveTimer();
    PlayerGuests::sharedData()->setTrainingCreateMode();
    if (auto* employees = findOnFloor<UIEmployees>()) employees->setLabelEmployees();
}

// Puts out the clerks first, then the staff that belong to furniture, and then brings the views of
// the furniture up to date.
void GameScene::clerkCreate() {
    PlayerGuests::sharedData()->setM_bClerkCreate(true);
    auto* furniture = CFurnitureMng::sharedMng();
    // Cashiers and clerks whose job is still being made are left out. At home a clerk must also be
    // in the shop, while on a visit m_inShop is not asked. The first clerk that cannot be created
    // ends the whole method, so the furniture staff and the view updates below are skipped too.
    for (const Ptr<ClerkData>& clerk : ClerkInven::getInstance()->clerkList())
        if (clerk->m_job != jobCashier && !clerk->getM_isMakingJob() && (isVisiting() || clerk->m_inShop) &&
            !addClerk(*clerk))
            return;
    furniture->resetOccupyPosCheckFlag();
    for (auto* zone : furniture->all<CFurniturePlayZone>([](const auto& one) { return one.isMainFurniture(); }))
        addPlayZoneStaff(*zone);
    for (auto* bench : furniture->all<CFurnitureSpecialRecipe>([](const auto& one) { return one.isMainFurniture(); }))
        addBenchStaff(*bench);

    // Adds up over the characters on the floor, so it has to wait until the clerks are there.
    UpdatePopularPoint();
    BakingManager::getInstance()->BakingFurniture_initState();
    PlayZoneManager::getInstance()->PlayZoneFurniture_initState();
    // A friend's shop gets a single view update for its stands; the player's own gets stands, play
    // zones and dessert machines.
    if (isVisiting()) {
        BakingManager::getInstance()->StandFurniture_Friend_updateViewState();
    } else {
        BakingManager::getInstance()->StandFurniture_updateViewState();
        PlayZoneManager::getInstance()->PlayZoneFurniture_updateViewState();
        DessertManager::getInstance()->DessertMachine_updateViewState();
    }
    SellingManager::getInstance()->selling_checkSaleTime();
}

// Returns false only when no character could be made. The clerk's data then keeps its old index.
bool GameScene::addClerk(ClerkData& clerk) {
    const IntPoint cell = m_isometricManager->getRandomShopTilePosForCharac(0);
    const int look = KivoUtility::GetPlayerType(std::to_string(clerk.m_clerkId));
    GCharacter* character = addVisitor(npcClerk, cell, look, clerk.m_job);
    if (!character) return false;
    // Stored before the clothes are set, because setClerkClothes looks the character up by this
    // index.
    clerk.m_charIndex = character->getM_charIndex();
    const NpcData* person = NpcManager::getInstance()->getItemByNpcID(clerk.m_npcId);
    CkivoCharacter& body = *character->getM_kivoCharacter();
    // The nickname in the NPC table goes first; the clerk's own is used when the table has no such
    // person.
    body.setLvAndNickLabel(clerk.m_loveLevel, person ? person->nickname : clerk.m_nickname);
    body.setM_bUseBatchNode(true);
    m_isometricManager->hideOnOtherFloor(*character);
    // The balloon appears only at home, since a visitor cannot raise a friend's clerk.
    if (!isVisiting() && ClerkInven::getInstance()->canLvUpClerk(clerk.m_clerkId))
        AddStateBalloonWithKind(kMayLevelUp, character, true, -1, false, 0, -1);
    setClerkClothes(clerk.m_charIndex, clerk);
    character->m_seatFacing = kClerkFacing;
    return true;
}

// Changes the look only if the clerk's npc id is known to the NPC table or the costume table.
// Otherwise, or with an index that finds nobody, nothing happens.
void GameScene::setClerkClothes(int characterIndex, const ClerkData& clerk) {
    const GCharacter* character = m_charManager->getM_character(characterIndex);
    if (character && (NpcManager::getInstance()->getItemByNpcID(clerk.m_npcId) ||
                      CostumeDataManager::getInstance()->getItemByNpcId(clerk.m_npcId)))
        character->getM_kivoCharacter()->setSetClothes(DressCharacter::lookOf(clerk));
}

// --- Those who belong to a piece of furniture

GCharacter* GameScene::addStaff(const Furniture& piece, IntPoint cell, int direction) {
    const FuncFurnitureData* row = FuncFurDataManager::getInstance()->getItemByObjectNum(piece.getType());
    const int floor = piece.getM_floor();
    // A passerby already on that cell and floor counts as the place being taken, so asking twice
    // does not put two people there.
    if (!row || m_charManager->getCharacterByTilePos(cell.x, cell.y, npcPasserby, floor, -1)) return nullptr;
    // Furniture staff are made as passersby, not as clerks, and so add nothing in
    // UpdatePopularPoint.
    GCharacter* staff = addVisitor(npcPasserby, cell, 0, jobAny, floor);
    if (!staff) return nullptr;
    staff->m_seatFacing = direction;
    CkivoCharacter& body = *staff->getM_kivoCharacter();
    CkivoCharacter::Look look{};
    cells::read(row->npcClothes.c_str(), look, "^");
    body.setSetClothes(look);
    FSMUtil::setAnimationByDirection(staff, row->aniIdle, CkivoCharacter::kEndless);
    // The animation must be set first, because its length limits the draw: with 12 frames the
    // start lies between 1 and 12, with 50 between 1 and 30. An animation without frames is left
    // alone.
    if (const int last = std::min(kIdleFrames, body.getCurAniTotFrame()); last > 0)
        body.setCurAnimationFrame(engine::randomBetween(1, last));
    m_isometricManager->hideOnOtherFloor(*staff);
    return staff;
}

void GameScene::addPlayZoneStaff(CFurniturePlayZone& zone) {
    const FuncFurnitureData* row = FuncFurDataManager::getInstance()->getItemByObjectNum(zone.getType());
    // A zone has staff only if its row names an npc and at least one clerk tile; the first tile is
    // used.
    if (!row || row->npc == 0 || row->clerkTiles.empty()) return;
    const ActionTile tile = row->clerkTiles.front().turned(zone.getDirection() != 0);
    // The tile is an offset from the zone's own cell, turned beforehand to suit the direction of
    // the piece.
    const IntPoint cell = KivoUtility::shiftPos(tile.a, tile.b, zone.tile());
    if (const GCharacter* staff = addStaff(zone, cell, tile.face)) zone.setCounter(staff->getM_kivoCharacter());
}

void GameScene::addBenchStaff(CFurnitureSpecialRecipe& bench) {
    const FuncFurnitureData* row = FuncFurDataManager::getInstance()->getItemByObjectNum(bench.getType());
    // A missing row and a row without a tile for this direction both end as an empty optional, so
    // one test covers them.
    const std::optional<ActionTile> tile = row ? row->npcTile(bench.getDirection() != 0) : std::nullopt;
    if (!tile) return;
    GCharacter* staff = addStaff(bench, KivoUtility::shiftPos(tile->a, tile->b, bench.tile()), tile->face);
    if (!staff) return;
    // The bench remembers its clerk by index, where a play zone is given the body.
    bench.setClerkId(staff->getM_charIndex());
    staff->getM_kivoCharacter()->setM_bUseBatchNode(true);
}

void GameScene::UpdatePopularPoint() {
    // Sums the clerks' points for the focused floor and writes zero for the others. If two clerks
    // worth 3 and 5 stand on the focused floor, it gets 8. Zeros are written too, so that a floor
    // that lost the focus does not keep its old sum.
    if (!m_decoPop) return;
    for (int floor = kLowestFloor; floor <= kHighestFloor; ++floor) {
        int points = 0;
        for (const Ptr<GCharacter>& one : m_charManager->getM_charInstance())
            if (one->getM_npcType() == npcClerk && one->getFloor() == floor &&
                floor == m_isometricManager->m_focusedFloor)
                points += one->m_popularPoint;
        m_decoPop->points()->setM_ClerkClothPopularPoint(points, floor);
    }
}

IntPoint GameScene::getRandomTilePos(const GCharacter* character) const {
    // Draws random cells until one fits, in up to 600 tries. The character must not be null. If no
    // try fits, the last cell drawn is returned, so the result is not proof of a free place.
    const int floor = character->getFloor();
    const PlayerFloors& player = *PlayerFloors::sharedData();
    KivoMath& chance = *KivoMath::sharedMath();
    const IntPoint from = character->currentCell();
    IntPoint cell;
    // Where others stand, or behind a wall, only when there is nothing better.
    for (int i = 0; i < 2 * kTries; ++i) {
        // The draw covers the floor's current shop size, counted from the shop's origin;
        // isRealShopTile then rejects what is not a tile of the shop.
        const int b = chance.randomWithMinMax(0, player.getM_shopSizeX(floor));
        const int a = chance.randomWithMinMax(0, player.getM_shopSizeY(floor));
        cell = CIsometricMap::getMapPosAddXY(CIsometricMap::kShopOrigin.x, CIsometricMap::kShopOrigin.y, b, a);
        // These three conditions hold in both halves of the search: a real shop tile, no furniture
        // on it, and not occupied.
        const bool isFree = m_isometricManager->isRealShopTile(cell.x, cell.y, CIsometricMap::kShop, floor) &&
                            m_isometricManager->isFurnitureEmptyArea(cell.x, cell.y, floor) &&
                            !CFurnitureMng::sharedMng()->isOccupyPos(cell.x, cell.y, CFurnitureMng::kAnyKind);
        // Tries 0 to 299 also want a cell where nobody stands and which can be reached from the
        // present one. From try 300 on, a free cell is enough.
        if (isFree && (i >= kTries || (!m_isometricManager->isCharacterExist(cell.x, cell.y, floor) &&
                                       m_isometricManager->checkAccessableTile(from.x, from.y, cell.x, cell.y, floor))))
            break;
    }
    return cell;
}

// --- Dirt, and what lies on tables

void GameScene::startCleaning() {
    // The controller is made once and kept, so starting again after finishCleaning reuses it.
    m_isCleaning = true;
    if (!m_cleaningController) m_cleaningController = Ptr<CleaningController>::adopt(new CleaningController(this));
}

// The flag is read and cleared in one step, so a second call does not finish the mode again.
void GameScene::finishCleaning() {
    if (std::exchange(m_isCleaning, false) && m_cleaningController) m_cleaningController->finishCleaningMode();
}

void GameScene::DeleteObjectOnTheTable() {
    const auto isMain = [](const CFurnitureTable& table) { return table.isMainFurniture(); };
    for (auto* table : CFurnitureMng::sharedMng()->all<CFurnitureTable>(isMain))
        table->removeRecipeSprite(CFurnitureTable::kAllSeats, true);
}

void GameScene::DeleteObjectOnThePickup() {
    // The kind is tested as well as the class, so that pieces of another kind in this class keep
    // their picture.
    const auto isPickup = [](const CFurniturePickup& piece) { return piece.getKind() == kindPickup; };
    for (auto* piece : CFurnitureMng::sharedMng()->all<CFurniturePickup>(isPickup)) piece->removeRecipeSprite();
}
