/*
 * Brings dirt onto the ground floor and rewards the player for sweeping it. A bird sits on one of
 * up to two perches; when the clock and a roll allow, it flies to the other and drops one feather
 * on the way, and where that lands dirt appears. A tap on the dirt sweeps it, pays gold and
 * perhaps more, and opens the praise once the floor is empty after enough sweeps. The dirt list is
 * shared by both halves: it limits new dirt and is searched by taps.
 */
#include "screens/games/CleaningController.h"

#include <algorithm>
#include <cmath>

#include "commands/heroes/KivoSendDataMercenary.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/effects/DecoEffectDataManager.h"
#include "data/items/LicenseMtrlDropManage.h"
#include "data/levels/LevelRewardManager.h"
#include "data/quests/QuestKind.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "engine/Action.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/KivoSpriteMap.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/effects/EffectManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "screens/games/CPannelAllClean.h"
#include "state/KivoRuleData.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerVisit.h"
#include "state/shop/AllCleanDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"

namespace {

namespace act = engine::act;

constexpr const char* kFolder = "UI_Resources_Q/Image_Clean/";
constexpr int kDirtZ = 29, kBroomZ = 405, kFeatherZ = 900;
constexpr int kBirdZ = 405;  // over the furniture, under people's words

// Something may lie under the dirt.
void findMaterial(GameScene* scene, Point at) {
    const auto* found = LicenseMtrlDropManage::getInstance()->getDropItemByLevel(
        PlayerMoney::sharedData()->getM_level(), isVisiting() ? tItemDrop::friendShop : tItemDrop::ownShop);
    // Asked before the effect and the command, so a material that cannot be received is neither
    // shown nor sent for.
    if (!found || !InventoryItemDataManager::getInstance()->checkCanReciveItme(found->kind, found->mtrlNum, 1)) return;
    EffectManager::sharedMng()->addEffectActionLicMtrl(scene, found->mtrlNum, at, {}, kindNone);
    KivoSendDataItem::callInventoryItemGet(found->kind, found->mtrlNum, 1);
}

// Something stands so close in front of the cell that it hides what lies there. Every second row is straight below.
bool isHidden(IntPoint cell) {
    // For the cell (5, 10) this looks at (5, 12) and (5, 14).
    const auto* map = CIsometricMap::sharedMap();
    return !map->isFurnitureEmptyArea(cell.x, cell.y + 2, 0) || !map->isFurnitureEmptyArea(cell.x, cell.y + 4, 0);
}

// Dirt is easy to hit, but not through the stand or oven beside it.
bool isWorkplaceAt(Point at) {
    return std::ranges::any_of(CFurnitureMng::sharedMng()->getM_furnitureObjectIDList(), [at](const auto& piece) {
        // A missing piece or one from another floor counts as kindHidden. That kind must stay
        // outside both families below, or the touch test would reach through a null pointer.
        const int kind = piece && piece->getM_floor() == 0 ? piece->getKind() : kindHidden;
        return (CFurnitureUtil::isStandFurniture(kind) || CFurnitureUtil::isBakingFurniture(kind)) &&
               CFurnitureUtil::isTouchFurnitureByAlpha(*piece, at);
    });
}

}  // namespace

CleaningController::CleaningController(GameScene* scene) : m_scene(scene) {
    // In the player's own shop the purchase starts the mode afresh, which also takes away the dirt
    // lying there.
    news::hear<AutoTrashBought>({this, [this] {
                                     if (!isVisiting()) startCleaningModeAtGamePlaying();
                                 }});
    news::hear<FloorShown>({this, &CleaningController::showDirtyThingsByFloor});
}

// --- The bird

void CleaningController::startCleaningModeAtGamePlaying() {
    // Clears the former bird and dirt first, so this may be called while the mode is already
    // running.
    finishCleaningMode();
    findPerches();
    Node* map = m_scene->getLayerMap();
    // Without a perch there is no bird, and without a bird updateFrame brings no new dirt.
    if (m_perches.empty() || !map) return;
    // The decoration comes first in the list; the counter is home only when no decoration will do.
    const Perch& home = m_perches.front();
    m_crow = make<CkivoCharacter>();
    m_crow->readyToRender(0, home.idle, false);
    put(m_crow.get(), map, points(home.at.x, home.at.y), {0.5f, 0.5f}, kBirdZ);
    showDirtyThingsByFloor();
}

// It lives on some piece of decoration, and likes the counter.
void CleaningController::findPerches() {
    constexpr int kGround = 0;
    m_perches.clear();
    m_perch = 0;
    const auto* map = CIsometricMap::sharedMap();
    // Two passes, other pieces first and then the counter, each ending at its first fit. So there
    // are at most two perches, and flyAway relies on that.
    for (const bool isCounter : {false, true})
        for (const Ptr<Furniture>& piece : CFurnitureMng::sharedMng()->getM_furnitureObjectIDList()) {
            if (!piece || piece->getM_floor() != kGround || !piece->isMainFurniture() ||
                (piece->getKind() == kindCounter) != isCounter)
                continue;
            const DecoEffectData* row = DecoEffectDataManager::getInstance()->getDataByObjNum(piece->getType());
            // A piece without a row is passed over, and the search goes on to the next.
            if (!row) continue;
            // On a turned counter the offset is mirrored: a row with x 12 gives -12, while y
            // stays. The same sign later sets which way the bird faces there.
            const int direction = isCounter && piece->getDirection() != 0 ? -1 : 1;
            const Point offset{static_cast<float>(row->x * direction), static_cast<float>(row->y)};
            m_perches.push_back({map->getNextMapPosFromTilePos(piece->tile()).point() + offset, row->idleAction,
                                 row->flyAction, direction});
            break;
        }
}

bool CleaningController::flyAway() {
    constexpr float kSpeed = 70;
    if (m_isFlying || !m_crow || m_perches.size() < 2) return false;
    // Swaps 0 and 1, which needs exactly the two perches checked for above.
    m_perch = 1 - m_perch;
    m_isFlying = m_hasFeather = true;
    const Perch& to = m_perches[m_perch];
    const Point way = to.at - m_crow->position();
    // Height counts double, so that the speed looks even on the slanted floor: a way of (60, 40)
    // has length 100 and takes about 1.4 s at speed 70.
    const float length = std::hypot(way.x, 2 * way.y);             // the map is seen from the side
    m_crow->setAnimation(to.fly, way.x < 0 ? 1 : -1, CkivoCharacter::kEndless, false, true);
    // The closing call ends the flight. It keeps copies of idle and direction, because the
    // reference to points into m_perches, which findPerches clears.
    m_crow->run(act::sequence({act::moveTo(length / kSpeed, to.at),
                               act::call({this, [this, idle = to.idle, direction = to.direction] {
                                              m_isFlying = false;
                                              m_crow->setAnimation(idle, direction, CkivoCharacter::kEndless, false,
                                                                   true);
                                          }})}));
    return true;
}

bool CleaningController::dropFeather() {
    constexpr float kFall = 81;
    const Point from = m_crow->position();
    // The cell under the bird, as far down as the feather will fall. It must be a walkable shop
    // tile in plain view, or the player could not get at the dirt.
    const IntPoint cell =
        CIsometricMap::sharedMap()->getTilePosFromMapPos(static_cast<int>(from.x), static_cast<int>(from.y - kFall));
    const auto* map = CIsometricMap::sharedMap();
    if (!map->isRealShopTile(cell.x, cell.y, CIsometricMap::kShop, 0) || !map->isWalkable(cell.x, cell.y, -1, 0) ||
        isHidden(cell))
        return false;
    Sprite* feather = addPicture(m_scene->getLayerMap(), std::string(kFolder) + "feather", points(from.x, from.y),
                                 {0.5f, 0.5f}, kFeatherZ);
    // Without a picture for the feather the dirt comes at once, and its success is the answer.
    if (!feather) return generateDirtyThing(cell);
    // The dirt waits for the feather to land 2 s later. By then the cell may be taken, so
    // generateDirtyThing checks again; the feather counts as dropped either way.
    feather->run(act::sequence({act::moveBy(2, {0, -kFall}),
                                act::call({this, [this, cell] { generateDirtyThing(cell); }}), act::removeSelf()}));
    return true;
}

// --- The dirt

bool CleaningController::isCanAddTrash() {
    if (!isVisiting() && AllCleanDataManager::getInstance()->getLeftTime() > 0)
        return false;  // somebody sweeps already
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    const auto& [seconds, chance] = isVisiting() ? rules.m_trashAtFriends : rules.m_trashAtHome;
    // On a full floor the clock is not reset, so a roll can follow as soon as something has been
    // swept.
    if (m_trashTime <= static_cast<float>(seconds) || m_dirt.size() >= kMostDirt) return false;
    // Reset before the roll, so a miss costs the whole wait: with 60 seconds and a chance of 30, a
    // failed roll means over 60 seconds until the next. Asking thus changes state; ask just when
    // the bird could leave.
    m_trashTime = 0;
    return randomPercent() < chance;
}

void CleaningController::updateFrame(float seconds) {
    // The clock also runs without a bird and while the scene is not playing.
    m_trashTime += seconds;
    if (!m_crow || m_scene->getGameState() != GameScene::kPlaying) return;
    // The flight is tested first, since isCanAddTrash uses up the waiting time when it rolls.
    if (!m_isFlying && isCanAddTrash()) flyAway();
    // Tried anew each frame until a cell suits, so the feather falls at the first good spot of the
    // flight. If none comes before the bird lands, that flight leaves no dirt.
    if (m_isFlying && m_hasFeather && dropFeather()) m_hasFeather = false;
}

bool CleaningController::generateDirtyThing(IntPoint cell) {
    constexpr int kPictures = 5;
    const auto* map = CIsometricMap::sharedMap();
    const KivoSpriteMap* tile = map->getTileSprite(cell.x, cell.y, 0);
    const bool isTaken = firstOf(m_dirt, [&](const DirtyThing& one) { return one.cell == cell; });
    // One piece of dirt to a cell, and the limit holds here too, whatever was true when the bird
    // took off.
    if (!tile || isTaken || m_dirt.size() >= kMostDirt) return false;
    Sprite* sprite =
        addPicture(m_scene->getLayerMap(), MakeStr("%strash%d", kFolder, engine::randomBetween(0, kPictures - 1)),
                   points(tile->position().x, tile->position().y), {0.5f, 0.5f}, kDirtZ);
    if (!sprite) return false;
    m_dirt.push_back({cell, sprite});
    // The player may be looking at another floor when the dirt lands, so the new sprite has to be
    // hidden then.
    showDirtyThingsByFloor();
    return true;
}

void CleaningController::showDirtyThingsByFloor() {
    const bool isGround = CIsometricMap::sharedMap()->m_focusedFloor == 0;
    for (const DirtyThing& one : m_dirt) one.sprite->setVisible(isGround);
    if (m_crow) m_crow->setVisible(isGround);
}

void CleaningController::finishCleaningMode() {
    for (const DirtyThing& one : m_dirt) one.sprite->removeFromParent();
    m_dirt.clear();
    if (m_crow) m_crow->removeFromParent();
    m_crow = nullptr;
    // Reset by hand, as the flight's closing call cannot be counted on once the bird has been
    // removed.
    m_isFlying = false;
    m_trashTime = 0;
    m_cleaned = 0;
}

// --- The player's broom

bool CleaningController::touchCleanEndedWithLocation(Point at) {
    constexpr float kNear = 20;
    // Dirt lies on the ground floor alone, and a tap on a stand or oven is left to that piece.
    if (CIsometricMap::sharedMap()->m_focusedFloor != 0 || isWorkplaceAt(at)) return false;
    for (size_t i = 0; i < m_dirt.size(); ++i) {
        if (!KivoUtility::getRectInMap(m_dirt[i].sprite, 0, kNear).contains(at)) continue;
        // While a broom is set the tap is still taken, so it does not reach anything else, but
        // sweeps nothing.
        if (!m_broom) clean(i);
        // Leave the loop here: clean erases from m_dirt, so the index is no longer good.
        return true;
    }
    return false;
}

void CleaningController::clean(size_t index) {
    constexpr int kSweeping = 108, kFrames = 5, kEnoughForPraise = 3;
    constexpr float kHeight = 60, kFrameSeconds = 0.1f;
    // Holds the sprite beyond the erasing of its entry, since it is still to be taken off the map.
    const Ptr<Sprite> dirt = m_dirt[index].sprite;
    const Point at = dirt->position();
    if (Sprite* broom = addStrip(m_scene->getLayerMap(), std::string(kFolder) + "clean0",
                                 {.columns = kFrames, .seconds = kFrameSeconds}, points(at.x + 15, at.y + 30))) {
        broom->setZ(kBroomZ);
        KivoUtility::scaleToHeight(broom, kHeight);
        // Five frames of 0.1 s: the broom goes after half a second, when its strip has played
        // once.
        broom->run(act::sequence({act::delay(kFrames * kFrameSeconds), act::removeSelf()}));
        m_broom = broom;
    }
    playSound(kSweeping);
    m_dirt.erase(m_dirt.begin() + static_cast<std::ptrdiff_t>(index));
    dirt->removeFromParent();

    PlayerMoney& player = *PlayerMoney::sharedData();
    auto* effects = EffectManager::sharedMng();
    // A level without a cleaning reward gives 0, and then there is neither effect nor booking.
    if (const int gold = LevelRewardManager::getInstance()->getCleanRewardGold(player.getM_level()); gold > 0) {
        effects->addEffectActionGold(m_scene, gold, at);
        PlayerEarnings::sharedData()->saveSaveActivity(gold, 0);
    }
    if (randomPercent() < KivoRuleData::sharedData()->getM_crowTicketRate()) {
        effects->addEffectActionTicket(m_scene, 1, at);
        KivoSendDataMercenary::sendDataGetSoldierTicket(1);
    }
    findMaterial(m_scene, at);
    // Sweeping at a friend's counts for questRemoveDirt but not for questClean; at home one sweep
    // counts for both.
    if (!isVisiting()) news::tell(Deed{questClean, 1});
    news::tell(Deed{questRemoveDirt});
    ++m_cleaned;
    if (!m_dirt.empty()) return;
    // The count starts again whenever the floor is empty, praise or not. Two swept and the floor
    // empty: no praise, and the next round begins at 0. Dirt that lands in between prolongs the
    // round, so three sweeps need not have lain there together.
    if (std::exchange(m_cleaned, 0) >= kEnoughForPraise) openPopup(new CPannelAllClean, {.tag = Tag::named});
}
