/*
 * Decides who gets a touch on the map. Finger-down only marks the piece under it as selected;
 * lifting the finger runs a chain of attempts, where each helper returns true if it used the tap
 * and so stops the rest. The lookups ending in "At", with pieceOfSign and pieceOfIcon, only
 * search, while the functions beginning with "tap" act. Furniture taps end in useFurniture, which
 * stores the piece's id in the shared isometric map before calling a handler, because the handlers
 * take no argument and work on the selected piece. The focused floor of that map steers nearly
 * every test.
 */
#include "scene/GameSceneTouch.h"

#include <algorithm>
#include <array>

#include "core/KivoSoundManager.h"
#include "data/StringDefineDataManager.h"
#include "engine/Label.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/farm/CFurnitureBoat.h"
#include "map/farm/CFurnitureField.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureMtrl.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/furniture/CFurnitureSofa.h"
#include "map/furniture/CFurnitureTrain.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/furniture/FurnitureStaffed.h"
#include "map/icons/CIconCare.h"
#include "map/icons/CIconFunitureMakeMng.h"
#include "map/icons/CIconFurnitureSISMng.h"
#include "map/icons/CIconFurnitureStandMng.h"
#include "map/icons/CIconPlayZoneMng.h"
#include "map/people/NpcAI.h"
#include "screens/dialogs/PopupManager.h"
#include "screens/friends/CareManager.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerNotes.h"
#include "state/player/PlayerVisit.h"
#include "ui/dialogs/Notices.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace {

constexpr int kTapSound = 8;
constexpr unsigned kHintPopup = 7;                 // a tap anywhere closes it
constexpr int kLocksmith = 18;                     // people of the street, who are not tapped from upstairs
constexpr int kPlaces = 9;                         // on a cell

// How large somebody is to the finger, and how far from his lower left corner the middle of that box lies.
struct TouchBox {
    Size size;
    Point offset;
};
constexpr TouchBox kPerson{{34, 48}, {25, 27}}, kStaff{{74, 98}, {25, 27}}, kBoat{{109, 113}, {30, 51}},
    kFisher{{34, 48}, {30, 27}}, kTree{{45, 64}, {25, 32}}, kFarmer{{29, 30}, {25, 18}}, kPet{{140, 140}, {40, 40}};

// The job is read only for farm workers; everyone else is settled by type in the first three
// lines. A boat worker's box depends on the piece he occupies: while the boat is empty or ripe it
// is kBoat, in other states kFisher. If the id finds no piece, or one of another class, the cast
// gives null and kFisher is used too.
TouchBox touchBoxOf(const GCharacter& character) {
    if (character.getM_npcType() == npcPasserby) return kStaff;
    if (character.getM_npcType() == npcPet) return kPet;
    if (character.getM_npcType() != npcFarmWorker) return kPerson;
    switch (character.m_job) {
        case jobBoat: {
            const int id = character.ai()->getM_occupyFurObjId();
            const auto* boat = dynamic_cast<const CFurnitureBoat*>(CFurnitureMng::sharedMng()->getFurniture(id));
            const bool isMoored = boat && (boat->getMakeState() == eHARVEST_FUR_STATE::empty ||
                                           boat->getMakeState() == eHARVEST_FUR_STATE::ripe);
            return isMoored ? kBoat : kFisher;
        }
        case jobTree: return kTree;
        case jobField: return kFarmer;
        default: return kPerson;
    }
}

bool isOnStreet(int npcType) { return npcType == npcChain || npcType == npcCrafter || npcType == kLocksmith; }

CIsometricMap& map() { return *CIsometricMap::sharedMap(); }

// From the upper floors the street before the shop stays in sight.
bool isInSight(int floor, bool isInShop) {
    // With floor 2 in focus, things on floor 2 pass, things on floor 0 pass only outside the shop,
    // and floor 1 fails. With the basement, floor -1, in focus the second half never holds, so the
    // street is out of sight.
    return floor == map().m_focusedFloor || (floor == 0 && map().m_focusedFloor > 0 && !isInShop);
}

// In the shop or on the farm, whichever the player looks at.
bool isHere(const Furniture& piece) {
    // Tests the piece on its own floor, not on the focused one. A true result therefore doesn't
    // mean that the piece is on the floor being shown; tapPiece checks that separately.
    const IntPoint cell = piece.tile();
    return map().isRealShopTile(cell.x, cell.y, PlayerFloors::sharedData()->getM_mapArea(), piece.getM_floor());
}

// The largest tile Y wins, and because of >= the later piece in the list wins a tie: with Y of 3,
// 5 and 5 the third is returned. The result is null when no piece lies in the current area.
Furniture* frontmost(const std::vector<Ptr<Furniture>>& pieces) {
    Furniture* front = nullptr;
    for (const Ptr<Furniture>& piece : pieces)
        if (isHere(*piece) && (!front || piece->getM_tileY() >= front->getM_tileY())) front = piece;
    return front;
}

// Passers-by, and what grows behind the piece under the finger, get the taps that nobody else wants.
bool comesLast(const GCharacter& character, const Furniture* front) {
    // A farm worker waits for the second pass only if a piece was hit and its main piece isn't the
    // one he occupies. A crop on its own field is thus tried before the furniture, a crop behind
    // some other piece after it. Without a front piece he belongs to the first pass.
    if (character.getM_npcType() != npcFarmWorker) return character.getM_npcType() == npcPasserby;
    const Furniture* whole = front ? front->mainPiece() : nullptr;
    return whole && whole->getM_objectID() != character.ai()->getM_occupyFurObjId();
}

// Nobody gets there, and so it rests: a tap would do nothing.
bool isShutIn(const Furniture& piece) {
    // Applies only to pieces of class FurnitureFunc that can't be reached, and never during a
    // visit. Even then a piece counts as shut in only in the states listed below; a stand that is
    // not unset, for example, still takes the tap.
    const auto* used = dynamic_cast<const FurnitureFunc*>(&piece);
    if (!used || used->getM_isAccessible() || isVisiting()) return false;
    const auto* stand = dynamic_cast<const FurnitureFuncStand*>(used);
    const auto* zone = dynamic_cast<const CFurniturePlayZone*>(used);
    const auto* trains = dynamic_cast<const CFurnitureTrain*>(used);
    // The train test compares by order, so it covers free and every state declared before it.
    // Moving or inserting enumerators changes which trains refuse a tap.
    return (stand && stand->state() == SaleState::unset) || (zone && zone->m_state == PlayZoneState::collecting) ||
           (trains && trains->getTrainState() <= eTRAIN_FUR_STATE::free);
}

}  // namespace

Rect GameSceneTouch::boxOf(GCharacter& character) const {
    // tapPeople and the field branch of isBodyHit both use this box, so a change of size alters
    // how crops are hit in both places.
    const TouchBox box = touchBoxOf(character);
    return KivoUtility::getRectInMapWithCharacterSprite(character.getM_kivoCharacter(), box.size, box.offset,
                                                        character.getFloor());
}

bool GameSceneTouch::isEnableTouchCare() const { return !m_scene->getGameUI()->isIntruderGame(); }

bool GameSceneTouch::isEnableTouchFurniture() const { return !m_scene->getGameUI()->isIntruderGame(); }

// Only searches, so nothing is selected or used by asking. Unlike touchEndedGameTouch it doesn't
// consult the two isEnable methods.
bool GameSceneTouch::isSignAt(Point at) const { return careIconAt(at) || pieceOfSign(at); }

void GameSceneTouch::resetRelocateModeValue() { map().setM_isFurnitureSelected(false); }

// --- The finger comes down: the piece under it may be moved from now on

void GameSceneTouch::touchBeganGameTouch(Point at) {
    if (!GuideTutorialManager::getInstance()->isNull()) return;
    if (m_scene->getGameUI()->isFriendListOpen()) return;
    const int floor = map().m_focusedFloor;
    // The conversion goes from window to map to tile, and needs the focused floor because the same
    // point of the window is looked up per floor.
    const IntPoint under = map().getMapPosFromScrPos(at, floor);
    const IntPoint cell = map().getTilePosFromMapPos(under.x, under.y);
    if (!map().isRealShopTile(cell.x, cell.y, CIsometricMap::kAnyArea, floor)) return;
    // Several pieces can share a cell. They are tried from place 0 upwards, and the first whose
    // picture is hit at this point is selected; a piece hit only on its transparent part leaves
    // the chance to the next. If none is hit, the selection isn't changed.
    for (int place = 0; place < kPlaces; ++place) {
        const Furniture* piece =
            CFurnitureMng::sharedMng()->getFurniture(map().getElementFurnitureArray(cell.x, cell.y, place, floor));
        if (!piece || piece->getKind() == kindHidden || piece->getKind() == kindPlotFence) continue;
        if (!CFurnitureUtil::isTouchFurnitureByAlpha(*piece, at)) continue;
        map().setSelectFurniture(piece->getM_objectID());
        map().setM_isFurnitureSelected(true);
        return;
    }
}

// --- It was a tap

bool GameSceneTouch::touchEndedGameTouch(Point at, bool wasPull) {
    if (!GuideTutorialManager::getInstance()->isNull()) return false;
    // This and the reset come before the test for a pull, so dragging the map also closes the hint
    // and drops the selection made when the finger came down.
    PopupManager::getInstance()->popPopupOneButton(kHintPopup);
    resetRelocateModeValue();
    if (wasPull) return false;
    // Must be found before convertRecipeToWait, which changes the signs: afterwards the point
    // could miss the sign that the player saw and aimed at.
    Furniture* picked = isEnableTouchFurniture() ? pieceOfSign(at) : nullptr;
    auto* stands = CIconFurnitureStandMng::sharedMng();  // their signs are small again when they change
    if (PlayerNotes::sharedData()->getM_dpRecipe().first != -1 && !stands->isTouchRecipeBalloon(at))
        stands->convertRecipeToWait();
    // Kept for the rest of the method: even when tapCareIcon turns the tap down, a non-null helper
    // keeps both tapPeople passes from running, while furniture may still answer.
    CIconCare* const helper = isEnableTouchCare() ? careIconAt(at) : nullptr;
    if (tapBalloonOfPeople(at) || (helper && tapCareIcon(*helper)) || tapInfoArea(at)) return true;
    // A floating sign settles the matter here. Even if tapPiece refuses, the bodies of pieces and
    // people are not searched.
    if (picked) return tapPiece(picked);
    const std::vector<Ptr<Furniture>> pieces = piecesAt(at);
    Furniture* const front = frontmost(pieces);
    const auto tapSign = [this](const Ptr<Furniture>& piece) { return !isHere(*piece) && tapExtensionSign(*piece); };
    // The order carries the meaning: people of the first pass, then signs outside the current
    // area, then the front piece, and last those whom comesLast put off. Both passes must get the
    // same front, or somebody could be tried twice or not at all.
    return (!helper && tapPeople(at, front, false)) || std::ranges::any_of(pieces, tapSign) || tapPiece(front) ||
           (!helper && tapPeople(at, front, true));
}

std::vector<Ptr<Furniture>> GameSceneTouch::piecesAt(Point at) const {
    if (!isEnableTouchFurniture()) return {};
    // A copy of the list, so erase_if thins out only the copy and the manager keeps its pieces.
    std::vector<Ptr<Furniture>> pieces = CFurnitureMng::sharedMng()->getM_furnitureObjectIDList();
    std::erase_if(pieces, [&](const Ptr<Furniture>& piece) {
        // An empty entry is given the kind of a rug, so the next line drops it before anything
        // reads through it.
        const int kind = piece ? piece->getKind() : kindRug;
        if (kind == kindRug || kind == kindPlotFence || kind == kindStairs || kind == kindMovingWalk) return true;
        const IntPoint cell = piece->tile();
        const int floor = piece->getM_floor();
        return !isInSight(floor, map().isRealShopTile(cell.x, cell.y, CIsometricMap::kAnyArea, floor)) ||
               !isBodyHit(*piece, at);
    });
    return pieces;
}

bool GameSceneTouch::tapPiece(Furniture* picked) {
    // Pieces on the street pass piecesAt while an upper floor is in focus, but they end here
    // because their floor differs. From upstairs they can answer only through tapExtensionSign.
    if (!picked || m_scene->getM_isInteriorMode() || picked->getM_floor() != map().m_focusedFloor) return false;
    return useFurniture(*picked);
}

// --- People and what hangs over them

bool GameSceneTouch::isOnShownFloor(const GCharacter& character) const {
    const IntPoint cell = character.currentCell();
    const int floor = character.getFloor();
    return isInSight(floor, map().isShopTileArea(cell.x, cell.y, CIsometricMap::kAnyArea, floor));
}

bool GameSceneTouch::tapPerson(GCharacter& character) {
    if (character.getM_npcType() != npcPasserby) playSound(kTapSound);
    return onTouchCharacter(&character);
}

bool GameSceneTouch::tapBalloonOfPeople(Point at) {
    if (isVisiting()) return false;
    // The loop runs over a copy, so a handler that adds or removes people doesn't invalidate it.
    // tapPeople does the same.
    const std::vector<Ptr<GCharacter>> people = m_scene->getM_charManager()->getM_charInstance();
    return std::ranges::any_of(people, [&](const Ptr<GCharacter>& character) {
        const CStateBalloon* balloon = character->m_stateBalloon;
        // The floor is already checked by isOnShownFloor, which also admits the street, so isHit
        // is told not to compare floors. A person whose handler returns false doesn't end the
        // search.
        return balloon && isOnShownFloor(*character) && m_scene->IsBalloonObject(balloon) &&
               isHit(balloon, at, false) && tapPerson(*character);
    });
}

// The last one lies in front, but whoever wants nothing hides nobody.
bool GameSceneTouch::tapPeople(Point at, const Furniture* front, bool last) {
    if (isVisiting()) return false;
    const std::vector<Ptr<GCharacter>> people = m_scene->getM_charManager()->getM_charInstance();
    const bool isUpstairs = map().m_focusedFloor >= 1;
    // Runs from the end of the list to its start. Somebody whose handler returns false lets the
    // search go on to those behind him, except a pet with floor 0 in focus: onTouchPet then takes
    // the tap.
    return std::any_of(people.rbegin(), people.rend(), [&](const Ptr<GCharacter>& character) {
        const int npcType = character->getM_npcType();
        if (comesLast(*character, front) != last || !isOnShownFloor(*character) ||
            (isUpstairs && isOnStreet(npcType)) || !boxOf(*character).contains(at))
            return false;
        if (tapPerson(*character)) return true;
        if (npcType != npcPet || map().m_focusedFloor != 0) return false;
        m_scene->onTouchPet();
        return true;
    });
}

// Accepts null, so callers may pass on a failed lookup directly. The floor is compared only if
// asked for and only if the balloon belongs to a piece; a balloon without one passes on any floor.
bool GameSceneTouch::isHit(const CStateBalloon* balloon, Point at, bool onShownFloor) const {
    const Sprite* picture = balloon ? balloon->picture() : nullptr;
    if (!picture || !picture->isVisible()) return false;
    const Furniture* piece = balloon->m_furniture;
    if (onShownFloor && piece && piece->getM_floor() != map().m_focusedFloor) return false;
    return KivoUtility::getRectInMap(picture, 0, 0).contains(at);
}

// --- Icons

CIconCare* GameSceneTouch::careIconAt(Point at) const {
    auto* care = CareManager::getInstance();
    // Counts down so that the later icon wins where two overlap. An icon returned from here always
    // has a furniture piece, which tapCareIcon relies on when it dereferences it.
    for (int i = care->getCountCareIcon() - 1; i >= 0; --i) {
        CIconCare* icon = care->getCareIconAtIndex(i);
        const Furniture* piece = icon ? icon->m_furniture.get() : nullptr;
        const Sprite* picture = icon ? icon->GetSprite() : nullptr;
        if (piece && picture && picture->isVisible() && piece->getM_floor() == map().m_focusedFloor &&
            KivoUtility::getRectInMap(picture, 0, 0).contains(at) && !isBehindOwnSign(*piece, *picture, at))
            return icon;
    }
    return nullptr;
}

// What the piece itself shows may have come later, and lie in front.
bool GameSceneTouch::isBehindOwnSign(const Furniture& piece, const Node& helper, Point at) const {
    const auto* zones = CIconPlayZoneMng::sharedMng();
    const int id = piece.getM_objectID();
    // Both positions must come from this one copy, since iterators of different vectors can't be
    // compared. A later child counts as lying in front: a sign at 15 covers a helper at 12, but
    // not the other way round.
    const std::vector<Ptr<Node>> drawn = m_scene->getLayerMap()->children();
    const auto placeOf = [&](const Node* one) { return std::ranges::find(drawn, one); };
    return std::ranges::any_of(
        std::array{zones->getIconPlayZoneRewardByFurnitureId(id), zones->getIconFurWaitByFurnitureId(id)},
        [&](const CStateBalloon* sign) {
            // isHit comes first because the sign may be null; only after it is sign->picture()
            // allowed.
            return isHit(sign, at, true) && placeOf(sign->picture()) > placeOf(&helper);
        });
}

bool GameSceneTouch::tapCareIcon(CIconCare& icon) {
    // The reference is taken before the manager is called, so the icon itself needn't be read
    // afterwards. The piece is used only if the manager turns the tap down.
    Furniture& piece = *icon.m_furniture;
    return CareManager::getInstance()->onTouchCareIcon(&icon) || useFurniture(piece);
}

// Numbers of the HUD that explain themselves.
bool GameSceneTouch::tapInfoArea(Point at) {
    UIMain* hud = m_scene->getGameUI()->getUIMain();
    if (!hud || isVisiting() || m_scene->isMakingMode()) return false;
    // The target is the label's parent, so the whole plate reacts and not just the digits. A
    // missing label or parent simply counts as no hit.
    const auto isOnPlateOf = [&](UIMain::TopInfo which) {
        const Label* label = hud->m_topInfo[which].label;
        const Node* plate = label ? label->parent() : nullptr;
        return plate && plate->isShown() && plate->worldBox().contains(at);
    };
    // The comma runs the call and then yields true, so the return doesn't depend on what the HUD
    // method gives back.
    if (Rect(40, 280, 80, 30).contains(at)) return hud->setExpBubble(true), true;
    if (isOnPlateOf(UIMain::kDecoPoint)) return hud->setDecoBubble(false), true;
    if (isOnPlateOf(UIMain::kFame)) return hud->setDecoBubble(true), true;
    return false;
}

// Signs float before everything.
Furniture* GameSceneTouch::pieceOfSign(Point at) const {
    if (Furniture* found = pieceOfIcon(at)) return found;
    for (const Ptr<Furniture>& piece : CFurnitureMng::sharedMng()->getM_furnitureObjectIDList())
        if (piece && isBalloonHit(*piece, at)) return piece.get();
    return nullptr;
}

Furniture* GameSceneTouch::pieceOfIcon(Point at) const {
    Furniture* found = nullptr;
    // Stops at the first null, so the getters must give null past their end, and a gap would cut
    // off the icons after it. Each hit overwrites the one before: with hits at 0 and 3 the piece
    // of 3 remains. The same holds between calls, so a play zone reward beats a recipe icon, and
    // that beats a waiting one.
    const auto look = [&](auto iconAt, bool onShownFloor) {  // the later ones lie in front
        for (int i = 0; const CStateBalloon* icon = iconAt(i); ++i)
            if (icon->m_furniture && isHit(icon, at, onShownFloor)) found = icon->m_furniture;
    };
    auto* machines = CIconFunitureMakeMng::sharedMng();
    look([=](int i) { return machines->getIconFurWaitByIndex(i); }, true);
    look([=](int i) { return machines->getIconRecipeByIndex(i); }, true);
    look([](int i) { return CIconPlayZoneMng::sharedMng()->getIconPlayZoneRewardByIndex(i); }, true);
    if (found) return found;
    auto* tables = CIconFurnitureSISMng::sharedMng();
    // Here the earlier group wins instead: rewards are looked at only if no battle icon was hit.
    // Floors aren't compared for these icons, nor for the balloons below; tapPiece later refuses a
    // piece on another floor.
    look([=](int i) { return tables->getIconBattleByIndex(i); }, false);
    if (!found) look([=](int i) { return tables->getIconRewardByIndex(i); }, false);
    if (found) return found;
    for (const Ptr<CStateBalloon>& balloon : CFurnitureMng::sharedMng()->balloons())
        if (balloon->m_furniture && isHit(balloon, at, false)) found = balloon->m_furniture;
    return found;
}

bool GameSceneTouch::isBalloonHit(const Furniture& piece, Point at) const {
    const int id = piece.getM_objectID();
    const CStateBalloon* balloon = nullptr;
    // The class is asked before the kind, so a staffed piece always uses its own balloon, even if
    // its kind is that of a stand. Pieces that fit no branch leave the balloon null, which isHit
    // answers with false.
    if (const auto* staffed = dynamic_cast<const FurnitureStaffed*>(&piece))
        balloon = staffed->balloon();
    else if (CFurnitureUtil::isStandFurniture(piece.getKind()))
        balloon = CIconFurnitureStandMng::sharedMng()->getIconWait(id);
    else if (piece.getKind() == kindPlayZone)
        balloon = CIconPlayZoneMng::sharedMng()->getIconFurWaitByFurnitureId(id);
    return isHit(balloon, at, true);
}

// --- Furniture

bool GameSceneTouch::isBodyHit(Furniture& piece, Point at) const {
    // The picture of the piece is tried first; what follows adds further targets for some kinds.
    // Each of those branches returns its own result, so a chair with a balloon, for example, gets
    // no later test.
    const KivoSpriteMap* sprite = piece.getM_sprite();
    if (piece.getKind() == kindHidden || !sprite) return false;
    const int floor = piece.getM_floor();
    const auto isOver = [=](const Sprite* picture) {
        return picture && KivoUtility::getRectInMap(picture, floor, 0).contains(at);
    };
    // In the shop pieces stand close together, so there only their pictures count.
    if (isHere(piece) ? CFurnitureUtil::isTouchFurnitureByAlpha(piece, at) : isOver(sprite)) return true;
    if (const auto* chair = dynamic_cast<const CFurnitureSofa*>(&piece); chair && chair->balloon())
        return chair->balloon()->worldBox().contains(at);
    if (piece.getKind() == kindField) {  // its picture is the ground alone
        // The crop is a character, found through the key stored in the field. Without one, only
        // the ground can be hit.
        GCharacter* crop = m_scene->getM_charManager()->getM_character(piece.m_workerCharacter);
        return crop && boxOf(*crop).contains(at);
    }
    if (const auto* storage = dynamic_cast<const CFurnitureMtrl*>(&piece))
        return isOver(storage->getMtrlStateBalloon());
    // Only the main piece of a play zone answers for the balloon; its other cells count by their
    // picture alone.
    if (piece.getKind() != kindPlayZone || !piece.isMainFurniture()) return false;
    return isHit(CFurnitureMng::sharedMng()->getStateBalloonInFurniture(piece.getM_objectID()), at, false);
}

bool GameSceneTouch::tapExtensionSign(const Furniture& sign) {
    const std::string& name = sign.name();
    if (name == "sign_delivery") m_scene->onStartRiderTask(1, -1);
    if (!name.starts_with("expand") || isVisiting()) return false;
    constexpr int kFloorsTab = 2, kShopTab = 4;
    const int floor = map().m_focusedFloor;
    // "expand" has six letters, so a size of 7 leaves exactly one for the digit: "expand3" fits,
    // "expand7" and "expand_B1" don't. Above the ground the bare name is required, in the basement
    // "expand_B1".
    const bool isGround = floor == 0 && name.size() == 7 && name.back() >= '0' && name.back() <= '4';
    const bool isOther = (floor > 0 && name == "expand") || (floor == -1 && name == "expand_B1");
    UIMain* hud = m_scene->getGameUI()->getUIMain();
    if (!hud) return true;
    // The area is tested before the digit, so "expand2" opens the floors tab outside the shop and
    // the shop tab inside it. A name that doesn't suit the focused floor opens nothing in the
    // shop, but the tap still counts as used.
    if (PlayerFloors::sharedData()->getM_mapArea() != CIsometricMap::kShop || isOther)
        hud->ProcessBtnShopDeco(kFloorsTab);
    else if (isGround)
        hud->ProcessBtnShopDeco(kShopTab);
    return true;
}

bool GameSceneTouch::useFurniture(Furniture& touched) {
    Furniture* whole = touched.mainPiece();  // of which this may be one cell
    const Furniture& piece = whole ? *whole : touched;
    map().setM_isFurnitureSelected(true);
    // Must precede the handlers below, which find their piece through this id. It is the main
    // piece's id, so a tap on any cell of a large piece selects the whole; a piece without a main
    // piece stands for itself.
    map().setM_selectedFurnitureID(piece.getM_objectID());
    engine::log("_selectedFurnitureID : " + std::to_string(piece.getM_objectID()));
    const int kind = piece.getKind();
    if (isShutIn(piece)) return tell(textOf("NO_WAY_TO_IT")), true;
    // Storage has no handler here: selecting it is all that happens, and the tap counts as used.
    if (CFurnitureUtil::isStorageFurniture(kind)) return true;
    if (CFurnitureUtil::isStandFurniture(kind)) return onTouchFurnitureStand(), true;
    if (CFurnitureUtil::isBakingFurniture(kind)) return onTouchFurnitureBaking(), true;
    switch (kind) {
        case kindChair: onTouchFurnitureSofa(); return true;
        case kindTable: onTouchFurnitureTable(); return true;
        case kindShopInShop: onTouchFurnitureSis(); return true;
        case kindPlayZone: onTouchFurniturePlayZone(); return true;
        case kindRest: onTouchFurnitureFire(); return true;
        case kindSpecialRecipe:
            if (UIMain* hud = m_scene->getGameUI()->getUIMain()) hud->onBtnSpecialRecipe(0);
            return true;
        case kindTraining: onTouchFurnitureTrain(); return true;
        case kindCounter: onTouchFurnitureCounter(); return true;
        default: break;
    }
    const Furniture* laboratory =
        CFurnitureMng::sharedMng()->getFurniture(PlayerFloors::sharedData()->getM_orderBoardObjId());
    // Compares types, not ids, so any piece of the same type as the registered order board opens
    // it. If no such board is found, the test is passed over.
    if (laboratory && laboratory->getType() == piece.getType())  // a second one is as good
        return onTouchFurnitureOrderBoard(), true;
    const auto* field = dynamic_cast<const CFurnitureField*>(&piece);
    const bool isFree = field && field->getMakeState() == eHARVEST_FUR_STATE::empty;
    // False hands the tap back, and touchEndedGameTouch can still offer it to the people who come
    // last. So a field that isn't empty, or any field while farmDrag is set, doesn't swallow the
    // tap.
    if (!isFree || PlayerNotes::sharedData()->farmDrag()) return false;
    onTouchFurnitureField();
    return true;
}
