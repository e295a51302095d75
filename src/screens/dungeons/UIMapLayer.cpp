/*
 * Draws the world map and switches it between two views: from afar, with a board on each place,
 * and from near, with the dungeon flags of one place. m_stage decides which one is built, so it
 * has to change before initStage() and showDungeons() run. A touched place only reports its id
 * through m_onStage, and the owner answers with zoomInMap(). A touched flag is selected here first
 * and reported through m_onDungeon afterwards. News of attacks rebuilds the places and resets the
 * flags without moving the map.
 */
#include "screens/dungeons/UIMapLayer.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/InstanceManager.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/dungeons/UIMapDungeonNode.h"
#include "screens/heroes/Creature.h"
#include "state/mercenary/AttackNews.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/WorldMapDataManager.h"
#include "ui/MadeInCode.h"

namespace act = engine::act;

namespace {

constexpr float kZoom = 1.3f, kSeconds = 0.2f;
constexpr float kBelow = 15, kBesideLobby = -123;  // where the middle of what is looked at comes to stand
constexpr Color kMeadow{186, 218, 138, 255};
constexpr int kZoomSound = 68;
constexpr int kFlagZ = 2;

WorldMapDataManager& worldMap() { return *WorldMapDataManager::getInstance(); }
GuideTutorialManager& lesson() { return *GuideTutorialManager::getInstance(); }

}  // namespace

UIMapLayer::UIMapLayer(Callback<int> stage, Callback<int> dungeon)
    : m_onStage(std::move(stage)), m_onDungeon(std::move(dungeon)) {
    constexpr int kClouds = 1215;
    setSize(engine::app().windowSize());
    add(make<engine::ColorLayer>(kMeadow, size()));
    m_map = addPicture(this, "WorldMap/WorldMap.jpg", part(0.5, 0.5));
    if (m_map) {
        // The scale becomes window width / picture width, the same value that zoomOutMap() returns
        // to. kZoom is not multiplied onto it but replaces it.
        KivoUtility::scaleToWidth(m_map, size().width);
        put(makeEffect(kClouds), m_map, points(0, 0), {0, 0});  // below all signs
    }
    KivoSoundManager::getInstance()->PlaySoundBGM_WorldMap();
    news::hear<AttacksChanged>({this, &UIMapLayer::refresh});
}

// The arena lobby may already stand when the map goes; then the music is left alone, or the game's
// would play over the lobby.
UIMapLayer::~UIMapLayer() {
    if (!InstanceManager::getInstance()->getItem("UIArenaLobby")) KivoSoundManager::getInstance()->PlaySoundBGM_Game();
}

// --- Places

void UIMapLayer::initStage() {
    if (!m_map) return;
    if (m_places) m_places->removeFromParent();
    m_places = make<Node>();
    m_places->setSize(m_map->size());
    m_map->add(m_places, 1);
    for (const _StageMapData& stage : worldMap().getStageMapDataList()) addStage(stage);
    initStageTutorial();
}

void UIMapLayer::addStage(const _StageMapData& stage) {
    const bool isOpen = worldMap().isOpenStage(stage.id);
    auto* place = make<engine::Widget>(Size{stage.location.width, stage.location.height});
    place->setAnchor({0, 0});
    place->setPosition(stage.location.x, stage.location.y);
    // The tag is how initStageTutorial() finds the place again. That is also why the widget is
    // built from near too, though it then takes no touches and gets no board.
    place->setTag(stage.id);
    place->setTakesTouches(m_stage == -1);
    place->onClick({this, [this, id = stage.id] { m_onStage(id); }});
    m_places->add(place);
    if (m_stage != -1) return;
    Sprite* board = addPicture(place, "WorldMap/Image_fight/place_name", part(0.5, 0.4));
    // Ids count from 0, the numbers on the boards from 1: id 0 reads "1. ".
    addText(board, MakeStr("%d. %s", stage.id + 1, stage.name.c_str()), part(0.5, 0.5),
            {.size = 18, .color = {255, 243, 220, 255}, .maxWidth = 178});
    if (isOpen) {
        addStatus(place, stage);
        const int difficulty = worldMap().getDiffcultByStage(stage.id);
        const auto flags = worldMap().getDungeonDatas(stage.id, difficulty);
        const auto won = std::ranges::count_if(flags, [](const DungeonData* one) {
            return worldMap().getOpenDungeonData(one->id).clearCount > 0;
        });
        addText(board,
                textOf("WORLDMAP_FLAGS_WON", WorldMapDataManager::nameOfDiffcult(difficulty), static_cast<int>(won),
                       static_cast<int>(flags.size())),
                part(0.5, -0.35), {.size = 14, .onFoot = true});
    } else if (stage.coverEffect >= 1) {
        put(makeEffect(stage.coverEffect), place, part(0.5, 0.5), {0, 0});
    } else {
        addPicture(place, "UI_Resources_Q/Image_fight/lock_world", part(0.5, 0.62));
    }
}

// What goes on there: a reward waits, heroes fight, or nobody is there.
void UIMapLayer::addStatus(Node* place, const _StageMapData& stage) {
    constexpr int kFight = 265;
    constexpr float kLarger = 1.7f;
    const int difficulty = worldMap().getDiffcultByStage(stage.id);
    // A won dungeon goes before a running fight: with one dungeon over and another still fought
    // for, the place shows the reward and not the fight.
    const bool isOver = worldMap().hasClearDungeon(stage.id, difficulty);
    if (!isOver && worldMap().hasAttackDungeon(stage.id, difficulty)) {
        put(makeEffect(kFight), place, part(0.5, 0.62))->setScale(kLarger);
    } else {
        addPicture(place, isOver ? "WorldMap/Image_fight/world_reward_icon" : "WorldMap/Image_fight/world_wait_icon",
                   part(0.5, 0.52), {0.5f, 0});
    }
}

void UIMapLayer::refresh() {
    if (!m_places) return;  // the server is still asked what is open
    initStage();
    for (const auto& flag : m_flags) {
        flag->reset();
        flag->setSelected(flag->dungeon().id == m_dungeon);
    }
}

// --- From near

// Only its right edge may be seen, where the lobby needs the room: the meadow goes on there.
void UIMapLayer::lookAt(Point onMap, float aside, Callback<> then) {
    const Size map = m_map->size();
    const float halfWidth = map.width * kZoom / 2, halfHeight = map.height * kZoom / 2;
    // The map is placed by its middle, so this solves for the middle that brings onMap to the
    // wanted spot. With a window of 640 x 360, a map of 1000 x 700 and onMap (600, 300), x is 320
    // + 650 - 780 = 190 and y is 180 + 455 - 390 - 15 = 230, which puts the point at (320, 165).
    // For onMap.x = 100 the sum is 840, and min() holds it at 650 so that the left edge stays at
    // 0. clamp() needs the zoomed map to be at least as high as the window.
    const Point to{
        std::min(size().width / 2 + halfWidth - onMap.x * kZoom + aside, halfWidth),
        std::clamp(size().height / 2 + halfHeight - onMap.y * kZoom - kBelow, size().height - halfHeight, halfHeight)};
    // A move that still runs would pull against the new one. Its closing call is dropped with it.
    m_map->stopActions();
    m_map->run(act::sequence({act::together({act::scaleTo(kSeconds, kZoom), act::moveTo(kSeconds, to)}),
                              act::call({this, [then] { then(); }})}));
}

void UIMapLayer::zoomInMap(const _StageMapData& stage) {
    playSound(kZoomSound);
    const int difficulty = worldMap().getDiffcultByStage(stage.id);
    // Leaving before m_stage is set tells the caller that nothing was zoomed: shownStage() is
    // still -1. It also means that flags exist only where there is a map, which lookAt() relies
    // on.
    if (!m_map || worldMap().getDungeonDatas(stage.id, difficulty).empty()) return;
    m_stage = stage.id;
    initStage();
    showDungeons(difficulty);
    lookAt(stage.location.middle(), 0, {this, &UIMapLayer::initDungeonTutorial});
}

void UIMapLayer::zoomOutMap() {
    playSound(kZoomSound);
    // With m_stage at -1, showDungeons() only clears the flags, and initStage() gives the places
    // their boards and touches back.
    m_stage = m_dungeon = -1;
    showDungeons(1);
    initStage();
    if (!m_map) return;
    m_map->stopActions();
    m_map->run(act::together({act::scaleTo(kSeconds, size().width / m_map->size().width),
                              act::moveTo(kSeconds, {size().width / 2, size().height / 2})}));
}

// Lower ones stand in front.
void UIMapLayer::showDungeons(int difficulty) {
    for (const auto& flag : m_flags) flag->removeFromParent();
    m_flags.clear();
    m_difficulty = difficulty;
    if (m_stage == -1) return;
    auto dungeons = worldMap().getDungeonDatas(m_stage, difficulty);
    // All flags share one z, so the order of adding decides which covers which.
    sortBy(dungeons, [](const DungeonData* one) { return one->location.y; }, Order::falling);
    for (const DungeonData* one : dungeons) {
        m_flags.push_back(make<UIMapDungeonNode>(*one, Callback<>{this, [this, id = one->id] { selectDungeon(id); }}));
        m_map->add(m_flags.back(), kFlagZ);
    }
}

// Ids differ between difficulties, so the dungeon is found again by its order. Where none matches,
// as with the -1 that stands for no selection, the new flags are shown and nothing is selected or
// reported.
void UIMapLayer::changeDiffcult(int difficulty, int order) {
    m_dungeon = -1;
    showDungeons(difficulty);
    for (const auto& flag : m_flags)
        if (flag->dungeon().order == order) return selectDungeon(flag->dungeon().id);
}

void UIMapLayer::selectDungeon(int dungeon) {
    m_dungeon = dungeon;
    for (const auto& flag : m_flags) {
        flag->reset();
        flag->setSelected(flag->dungeon().id == dungeon);
        if (flag->dungeon().id != dungeon) continue;
        const Size size = flag->size();
        // The negative shift brings the flag 123 points left of the middle, clear of the lobby.
        lookAt(flag->position() + Point{size.width / 2, size.height / 2}, kBesideLobby);
    }
    // Reported last, when selectedDungeon() already gives the new id.
    m_onDungeon(dungeon);
}

// --- The lesson: a place, one of its dungeons, and then the lobby goes on.

void UIMapLayer::initStageTutorial() {
    // front() must not be called on an empty list.
    if (worldMap().getStageMapDataList().empty()) return;
    const int first = worldMap().getStageMapDataList().front().id;
    lesson().setObject(GuideTutorial::BattleZoneStep::choosePlace,
                       {GuideTutorial::boxOf(m_places->child(first)), {this, [this, first] { m_onStage(first); }}});
}

void UIMapLayer::initDungeonTutorial() {
    // Runs when the zoom has ended, so the box is taken from a flag at rest. The flags are sorted
    // by height on the map, so the first one of the lesson has to be searched by order.
    if (m_flags.empty()) return;
    const auto first = std::min_element(m_flags.begin(), m_flags.end(), [](const auto& a, const auto& b) {
        return a->dungeon().order < b->dungeon().order;
    });
    const Ptr<UIMapDungeonNode> flag = *first;
    lesson().setObject(GuideTutorial::BattleZoneStep::chooseFlag,
                       {GuideTutorial::boxOf(flag), {this, [this, id = flag->dungeon().id] { selectDungeon(id); }}});
    lesson().resume();
}
