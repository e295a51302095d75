// The balloons over people, and all that hangs over furniture.
#include <algorithm>

#include "data/InstanceManager.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "engine/Texture.h"
#include "map/CStateBalloon.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/farm/CFurnitureHarvest.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureMtrl.h"
#include "map/furniture/CFurnitureSofa.h"
#include "map/icons/CIconFunitureMakeMng.h"
#include "map/icons/CIconFurnitureSISMng.h"
#include "map/icons/CIconFurnitureStandMng.h"
#include "map/icons/CIconPlayZoneMng.h"
#include "screens/farm/UIFarmRemainTime.h"
#include "screens/friends/CareManager.h"
#include "state/player/PlayerVisit.h"
#include "ui/MadeInCode.h"
#include "ui/tutorial/GuideTutorialManager.h"

using flooricons::kEveryFloor;

namespace {

constexpr float kSweepEvery = 2;                   // seconds
constexpr int kFarmPanelZ = 31;
constexpr int kNameZ = 415;

// Sheets that play on the map: how many frames, the seconds of one pass and of the pause after it.
struct MapEffect {
    const char* name;
    unsigned frames;
    float seconds, pause;
};
// The name is both the key of the map and the file name of the sheet. "level" plays 30 frames in
// 1.7 s and rests for 7 s, so it comes round every 8.7 s.
constexpr MapEffect kMapEffects[] = {
    {"level", 30, 1.7f, 7},      {"reputation", 30, 1.6f, 6}, {"coin", 20, 1.1f, 2},     {"gem", 19, 1, 1},
    {"battle", 37, 2, 3},        {"package", 84, 4.6f, 3},    {"F_title", 50, 2.7f, 0},  {"M_title", 50, 2.7f, 0},
    {"activation", 52, 2.8f, 0}, {"goods", 26, 1.4f, 0},      {"goods2", 26, 1.4f, 0},   {"goods3", 26, 1.4f, 0},
    {"goods4", 26, 1.4f, 0},     {"FlagDisable", 1, 1.5f, 0}, {"FlagNormal", 1, 1.5f, 0}, {"FlagSelect", 1, 1.5f, 0},
    {"LevelUp", 24, 2, 100},
};

// The type alone selects; the predicate accepts every storage that is found.
std::vector<CFurnitureMtrl*> storages() {
    return CFurnitureMng::sharedMng()->all<CFurnitureMtrl>([](const CFurnitureMtrl&) { return true; });
}

}  // namespace

// --- Over people

CStateBalloon* GameScene::AddStateBalloonWithKind(int kind, GCharacter* character, bool repeat, int line,
                                                  bool secondPair, int sex, int itemId) {
    // Callers must expect null: while making mode is on, nobody gets a new balloon.
    if (m_isMakingMode || !character) return nullptr;
    enum {
        kFirstAnimated = 100,
        kFirstBooth = 200,
        kLastBooth = 300,
        kPartTimer = 95,
        kFirstTalk = 51,
        kLastTalk = 72
    };
    // The scene has the balloon as a child and the list holds a reference of its own. The
    // character's field names just the newest one; an older balloon of the same person stays in
    // the list until it is swept or deleted.
    auto* balloon = make<CStateBalloon>();
    add(balloon);
    character->m_stateBalloon = balloon;
    m_stateBalloonList.emplace_back(balloon);
    // The order of the tests matters. Booth kinds, 200 to 300, come before the tests with only a
    // lower bound, since 250 would also pass as 100 or more. The item id counts only for kinds
    // below 50, and line, pair and sex only for talk, 51 to 72. A kind that fits no branch, such
    // as 80, still yields a balloon, but one without content from here.
    if (kind < kFirstTalk - 1)
        balloon->BalloonWithKind(kind, character, repeat, itemId);
    else if (kind >= kFirstBooth && kind <= kLastBooth)
        balloon->BalloonFindBoothWithKindTalk(kind, character);
    else if (kind >= CStateBalloon::kFirstTracker)
        balloon->BalloonWithKindTrace(kind, character);
    else if (kind >= kFirstAnimated)
        balloon->BalloonWithKindAni(kind, character, repeat);
    else if (kind == kPartTimer)
        balloon->BalloonWithKindPop(kind, character);
    else if (kind >= kFirstTalk && kind <= kLastTalk) {
        const bool staysUp = kind == 56 || kind == 69 || kind == 72;  // in a queue, and of the guide
        balloon->BalloonWithKindTalk(kind, character, staysUp, secondPair, line, sex);
    }
    return balloon;
}

// Compares addresses and never follows the pointer, so it can also be asked about a balloon that
// may be gone. Callers use it before they touch a character's balloon.
bool GameScene::IsBalloonObject(const CStateBalloon* balloon) const {
    return std::any_of(m_stateBalloonList.begin(), m_stateBalloonList.end(),
                       [=](const auto& one) { return one.get() == balloon; });
}

// The one way out of the list, used by all the other deletions here. A balloon that is not listed
// is left alone, so a second call for the same one does nothing.
void GameScene::DeleteStateBalloonDirect(CStateBalloon* balloon) {
    if (!IsBalloonObject(balloon)) return;
    // Erasing drops the list's reference. This one keeps the balloon alive until its sprites are
    // cleared and the scene has let go of it.
    const Ptr<CStateBalloon> held(balloon);
    std::erase(m_stateBalloonList, held);
    balloon->ClearSprite();
    remove(balloon);
}

// Each turn removes the last entry, which is surely listed, so the loop comes to an end. Iterating
// over the list itself would break, as the deletion changes it.
void GameScene::DeleteStateBalloonForce() {
    while (!m_stateBalloonList.empty()) DeleteStateBalloonDirect(m_stateBalloonList.back());
}

void GameScene::removeBalloonsOver(const Node* sprite) {
    // A copy, because each deletion erases from the member list and would invalidate the
    // iteration.
    const std::vector<Ptr<CStateBalloon>> balloons = m_stateBalloonList;
    for (const Ptr<CStateBalloon>& balloon : balloons)
        if (balloon->character() == sprite) DeleteStateBalloonDirect(balloon);
}

// A balloon that is no longer live can thus stay listed for up to two seconds more.
void GameScene::scheduleStateBalloon() { every(kSweepEvery, {this, &GameScene::DeleteStateBalloon}); }

void GameScene::DeleteStateBalloon() {
    // Works on a copy for the same reason as removeBalloonsOver.
    const std::vector<Ptr<CStateBalloon>> balloons = m_stateBalloonList;
    for (const Ptr<CStateBalloon>& balloon : balloons)
        if (!balloon->isLive()) DeleteStateBalloonDirect(balloon);
}

// The first argument is ignored, and anybody but a clerk goes without a name.
void GameScene::AddNameBalloonWithJob(int, GCharacter* character) {
    if (!character || character->getM_npcType() != npcClerk) return;
    // Half the width of the name at 2.5 times its measure, cut to a whole number, is taken off 55
    // to centre the left-aligned text. A width of 20 gives 25 and so x 30; a width of 15 gives
    // 18.75, cut to 18, and so x 37.
    const int left = static_cast<int>(static_cast<float>(character->nicknameWidth()) * 2.5f / 2);
    addText(character->getM_kivoCharacter(), character->nickname(), points(55 - left, 56),
            {.size = 6,
             .color = engine::kWhite,
             .outline = 1,
             .outlineColor = engine::kBlack,
             .box = {64, 16},
             .alignX = engine::AlignX::left,
             .anchor = {0.5f, 0},
             .z = kNameZ});
}

// --- Over furniture

void GameScene::DeleteAllFurnitureBubble() {
    // Bubbles have several owners: the four icon managers, the storages themselves, the furniture
    // manager and the care manager. Each must be told, so a new sort of bubble needs its own call
    // here, and one in setVisibleAllBubbleIcon if it is to hide as well.
    CIconPlayZoneMng::sharedMng()->DeleteIconAll();
    CIconFunitureMakeMng::sharedMng()->DeleteIconAll();
    CIconFurnitureStandMng::sharedMng()->DeleteIconAll();
    CIconFurnitureSISMng::sharedMng()->DeleteIconAll();
    for (CFurnitureMtrl* storage : storages()) {
        storage->remove_spSprite();
        storage->remove_bSprite();
        storage->remove_bMtrlBoxSprite();
    }
    auto* furniture = CFurnitureMng::sharedMng();
    furniture->removeAllBalloon();
    CareManager::getInstance()->removeAllCareIcon();
    furniture->delSpRcpFurBalloonAll();
    furniture->delRcpMakeFurBalloonAll();
    furniture->delCounterFurBalloonAll();
    furniture->delTrainFurBalloonAll();
    furniture->allTableRemoveGoldIcon();
}

// Only forgets which state each storage last showed; no sprite is made or removed here.
void GameScene::UpdateMtrlFurnitureBubble() {
    for (CFurnitureMtrl* storage : storages()) storage->m_shownState = MtrlOrderState::unset;
}

// Hides or shows what exists and deletes nothing, so the same bubbles can come back. Making mode
// calls it with false on the way in and with true on the way out.
void GameScene::setVisibleAllBubbleIcon(bool visible) {
    auto* machines = CIconFunitureMakeMng::sharedMng();
    auto* playZones = CIconPlayZoneMng::sharedMng();
    auto* stands = CIconFurnitureStandMng::sharedMng();
    auto* shops = CIconFurnitureSISMng::sharedMng();
    if (visible) {
        machines->showIconWait(kEveryFloor);
        playZones->showIconWait(kEveryFloor);
        // The rewards of play zones are not covered by the waiting icons and need a call of their
        // own, in both branches.
        playZones->showPlayZoneRewardIcon(kEveryFloor);
        stands->showIconAll(kEveryFloor);
        shops->showIconAll();
    } else {
        machines->hideIconWait(kEveryFloor);
        playZones->hideIconWait(kEveryFloor);
        playZones->hidePlayZoneRewardIcon(kEveryFloor);
        stands->hideIconAll(kEveryFloor);
        shops->hideIconAll();
    }
    // Showing is limited to storages on the floor in focus. The others stay hidden even when
    // visible is true, while hiding reaches them all.
    for (const CFurnitureMtrl* storage : storages())
        if (Sprite* balloon = storage->getMtrlStateBalloon())
            balloon->setVisible(visible && flooricons::isFocused(*storage));
    for (const auto* chair : CFurnitureMng::sharedMng()->all<CFurnitureSofa>([](const auto&) { return true; }))
        if (chair->balloon()) chair->balloon()->setVisible(visible);
    if (m_charManager) m_charManager->setVisibleAllBalloon(visible);
    for (const Ptr<CStateBalloon>& balloon : m_stateBalloonList)  // who has talked since has another one, too
        balloon->setBalloonVisible(visible);
    CareManager::getInstance()->showIcons(visible);
}

void GameScene::openFarmRemainTime(Point at, CFurnitureHarvest* piece) {
    // No panel on a visit to somebody else, nor for a piece without a task, which has no time to
    // show.
    if (isVisiting() || !piece || !piece->getTaskData()) return;
    // One panel at a time. The parent is tested too, because a panel that was taken off the screen
    // by other means still sits in the field and must not block a new one.
    if (m_uiFarmRemainTime && m_uiFarmRemainTime->parent()) return;
    m_uiFarmRemainTime = make<UIFarmRemainTime>(piece);
    m_uiFarmRemainTime->setAnchor({0.5f, 0.5f});
    // Up and to the left of the given point, and higher over a tree. From (200, 100) a tree's
    // panel goes to (158, 162), any other to (158, 148).
    m_uiFarmRemainTime->setPosition(at + Point{-42, piece->getKind() == kindTree ? 62.0f : 48.0f});
    m_uiFarmRemainTime->initGuideTutorial();
    // While the farm guide runs, the panel hangs on the scene itself, so moving or zooming the map
    // layer does not carry it along.
    Node* parent = GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kFarm) ? this : m_layerMap;
    parent->add(m_uiFarmRemainTime, kFarmPanelZ);
    constexpr float kCounters = 44;  // gold and gems, at the upper edge
    // Measured after the panel has its parent, as its place in the window depends on that. In a
    // window 320 high the limit is 276, so a top edge at 300 is 24 too high.
    const float above = m_uiFarmRemainTime->worldBox().top() - (engine::app().windowSize().height - kCounters);
    // The excess is in window points, but the position is in the parent's units, hence the
    // division by the parent's vertical scale. At scale 1.5, the 24 points become 16.
    if (above > 0) m_uiFarmRemainTime->setY(m_uiFarmRemainTime->position().y - above / parent->toWorld().d);
}

// May be called with no panel open.
void GameScene::closeFarmRemainTime() {
    if (m_uiFarmRemainTime) m_uiFarmRemainTime->removeFromParent();
    m_uiFarmRemainTime = nullptr;
}

// --- Effects of the map

void GameScene::setEffectInfoMap() {
    // Has to run before getEffectInfoMap can find anything. On a repeated run, try_emplace leaves
    // the entries as they are.
    for (const MapEffect& effect : kMapEffects) {
        engine::sheets().load(std::string("EN/UI_Resources_brask/TexturePacker/") + effect.name + ".plist");
        m_effectInfoMap.try_emplace(effect.name, effect.frames, effect.seconds, effect.pause);
    }
}

// The order is frames, seconds, pause: "coin" gives 20, 1.1 and 2. An unknown key gives 0 frames
// and -1 for both times, which callers can tell from a real entry.
std::tuple<unsigned, float, float> GameScene::getEffectInfoMap(const std::string& key) const {
    const auto found = m_effectInfoMap.find(key);
    return found == m_effectInfoMap.end() ? std::tuple(0u, -1.0f, -1.0f) : found->second;
}
