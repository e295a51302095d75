/*
 * Runs the world map screen: it owns the map layer, the header, the point counters, the difficulty
 * list and the lobby of the chosen dungeon. A touched place arrives in selectStage(), which zooms
 * in if the place is open; a touched flag arrives in onClickDungeon(), which opens the lobby.
 * Whether a place is seen from near is kept only in the map layer and asked through shownStage(),
 * where -1 means from afar. Callers of returnToOverview() close the lobby first. Places appear
 * only after onEnter() has settled with the server which dungeons are open.
 */
#include "screens/dungeons/UIWorldMapLayer.h"

#include <algorithm>

#include "commands/arena/KivoSendDataArena.h"
#include "commands/dungeons/WorldMapNetworkHelper.h"
#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/CommonDataManager.h"
#include "data/StringDefineDataManager.h"
#include "data/levels/LevelExpManager.h"
#include "data/recipes/RecipeManager.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/arena/UIArenaLobby.h"
#include "screens/daily/UIDailyDungeon.h"
#include "screens/dungeons/UIDungeonAttackLayer.h"
#include "screens/dungeons/UIDungeonLayer.h"
#include "screens/dungeons/UIMapLayer.h"
#include "screens/dungeons/UIStageInfoLayer.h"
#include "screens/hud/UIMain.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/mercenary/ArenaManager.h"
#include "state/mercenary/AttackNews.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "state/quests/QuestBook.h"
#include "state/quests/StoryDataManager.h"
#include "state/recipes/RecipeInven.h"
#include "ui/BackKey.h"
#include "ui/Buttons.h"
#include "ui/LoadingLayer.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/Shield.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr const char* kFolder = "UI_Resources_Q/Image_World/";
constexpr Color kPale{239, 238, 192, 255};

struct Difficulty {
    const char* name;
    Color color;
    float rim;  // a pale one, where the colour is too dark for the header
};
// Difficulties count from 1, so difficulty 3 is the entry at index 2, the red one with a rim.
constexpr Difficulty kDifficulties[] = {{"SCRIPT_DUNGEON_DIFFCULT_01", {158, 253, 57, 255}, 0},
                                        {"SCRIPT_DUNGEON_DIFFCULT_02", {255, 182, 24, 255}, 0},
                                        {"SCRIPT_DUNGEON_DIFFCULT_03", {251, 12, 62, 255}, 1},
                                        {"SCRIPT_DUNGEON_DIFFCULT_04", {128, 65, 217, 255}, 1}};

WorldMapDataManager& worldMap() { return *WorldMapDataManager::getInstance(); }
GuideTutorialManager& lesson() { return *GuideTutorialManager::getInstance(); }

// What is still missing to open a place.
std::string reasonOf(const _StageMapData& stage) {
    // Meant for a place that is known to be closed. A negative level, line or recipe means that
    // there is no such condition. Level is tested first, then the quest, and the recipe is not
    // tested but is what remains. For a place that asks for level 10 and a quest, a player at
    // level 8 hears of the level only.
    const auto [line, quest] = stage.quest;
    const auto [recipe, level] = stage.recipe;
    if (stage.level >= 0 && PlayerMoney::sharedData()->getM_level() < stage.level)
        return textOf("WORLDMAP_STAGE_ENTRY_CONDITIONS_LEVEL", stage.level);
    if (line >= 0 && !QuestBook::getInstance()->IsQuestEnd(line, quest))
        return textOf("WORLDMAP_STAGE_ENTRY_CONDITIONS_QUEST",
                      QuestBook::getInstance()->getQuestStoryTitle(line, quest));
    const RecipeData* row = recipe >= 0 ? RecipeManager::getInstance()->getItemByID(recipe) : nullptr;
    return row ? textOf("WORLDMAP_STAGE_ENTRY_CONDITIONS_RECIPE", row->name, level) : translated("레시피 제한");
}

}  // namespace

UIWorldMapLayer::UIWorldMapLayer() {
    constexpr int kSunlight = 1200;
    m_hasShade = false;
    setSize(engine::app().windowSize());
    // The map comes first so that what is added after it lies above it. Its places are not built
    // here but in showStages().
    m_mapLayer = make<UIMapLayer>(Callback<int>{this, &UIWorldMapLayer::selectStage},
                                  Callback<int>{this, &UIWorldMapLayer::onClickDungeon});
    add(m_mapLayer);
    auto* sunlight = make<CkivoCharacter>();
    sunlight->readyToRender(0, kSunlight, false);
    put(sunlight, this, points(0, 0), {0, 0});
    initTitle();
    initAp();
    initDiffcult();
    // Both icons hang on one node, so that they can be hidden together from near.
    m_icons = put(make<Node>(), this, points(0, 0), {0, 0});
    createArenaIcon();
    createDailyDungeonIcon();
    // Needs the labels that initTitle() has made.
    showHeader(textOf("WORLDMAP_TITLE"), "", 0);
    setUpdating(true);
    news::hear<BattleLeft>({this, &UIWorldMapLayer::battleLeft});
}

// --- What lies over the map

void UIWorldMapLayer::initTitle() {
    Sprite* header = addPicture(this, std::string(kFolder) + "bg_world_header", points(63.5, 325), {0, 0}, 1);
    addPicture(this, std::string(kFolder) + "title_worldmap", points(10.5, 322), {0, 0}, 1);
    const TextLook name{.size = 11, .color = kPale, .maxWidth = 104, .anchor = {0, 0.5f}};
    m_titleLabel = addText(header, "", points(10.5, 15), name);
    m_dungeonNameLabel = addText(header, "", points(10.5, 9), name);
    m_difficultyLabel = addText(header, "", points(142, 15), {.size = 11});
    m_closeButton = wayOut(addPictureButton(this, "UI_Resources_Q/Image_Common/btn_x6", "", points(619, 343),
                                            {this, &UIWorldMapLayer::onBtnClose}));
    if (m_closeButton) m_closeButton->setZ(1);
}

void UIWorldMapLayer::initAp() {
    // The labels are taken by reference to the pointers, so that each call fills two members of
    // the layer.
    const auto box = [this](const char* picture, float x, Label*& amount, Label*& time) {
        Sprite* ground = addPicture(this, picture, points(x, 324.5), {0, 0}, 1);
        amount = addText(ground, "", points(61.5, 17), {.size = 11, .color = kPale, .anchor = {1, 0.5f}});
        time = addText(ground, "", points(61.5, 4),
                       {.size = 9, .color = engine::kWhite, .outline = 1, .anchor = {1, 0.5f}});
    };
    box("UI_Resources_Q/Image_Common/top_ap1", 324, m_apLabel, m_apTimeLabel);
    box("UI_Resources_Q/Image_Common/top_ap2", 254, m_arenaApLabel, m_arenaApTimeLabel);
    // Filled at once, as update() would leave them empty for the first second.
    updateAP();
    updateArenaAp();
}

void UIWorldMapLayer::initDiffcult() {
    m_diffDropButton = addPictureButton(
        this, std::string(kFolder) + "btn_world_drop2", "", points(238, 340),
        {this, [this] { onDiffDropDown(m_diffButtons.empty() || !m_diffButtons.front()->isVisible()); }});
    // The fourth difficulty is offered only with the limit break in use.
    const size_t count = CommonDataManager::getInstance()->getUseLimitBreak() ? 4 : 3;
    for (size_t i = 0; i < count; ++i) {
        // One row every 22 points downwards: 312, 290, 268 and, with a fourth, 246.
        engine::Button* button = put(KivoUtility::buttonWithFile(std::string(kFolder) + "btn_world_drop"), this,
                                     points(222, 312 - 22 * static_cast<double>(i)), {0.5f, 0.5f}, Z::top);
        if (!button) continue;
        addText(button, textOf(kDifficulties[i].name), part(0.5, 0.55), {.size = 11});
        // The difficulty is taken from i and not from the place in m_diffButtons, which would
        // shift if a button before it could not be made.
        poll(button, {this, [this, i] { onBtnDiffcult(static_cast<int>(i) + 1); }});
        m_diffButtons.emplace_back(button);
    }
    m_storyButton =
        addPictureButton(this, std::string(kFolder) + "btn_story", "", points(410, 341),
                         {this, [this] {
                              if (const auto* stage = worldMap().getStageMapDataByID(m_mapLayer->shownStage()))
                                  openPopup(new UIStageInfoLayer(*stage), {.z = Z::screen});
                          }});
    // Above the header, which has z 1.
    for (Node* key : {m_diffDropButton.get(), m_storyButton.get()})
        if (key) key->setZ(2);
    // Nothing is shown from near yet, so there is nothing to choose or to read.
    showPlaceKeys(false);
    onDiffDropDown(false);
}

void UIWorldMapLayer::addIcon(const char* picture, const char* name, double x, Callback<> opens) {
    engine::Button* icon = put(KivoUtility::buttonWithFile(picture), m_icons.get(), points(x, 38));
    if (!icon) return;
    addText(icon, textOf(name), part(0.5, 0.14), {.size = 12, .color = engine::kWhite, .outline = 1});
    poll(icon, {this, [opens] { opens(); }});
}

void UIWorldMapLayer::createArenaIcon() {
    addIcon("UI_Resources_Q/Image_Legacy/icon_arena", "ARENA_ZONE_NAME", 41, {this, &UIWorldMapLayer::enterArena});
}

void UIWorldMapLayer::createDailyDungeonIcon() {
    addIcon("UI_Resources_Q/Image_Legacy/icon_daily", "DAILY_DUNGEON_NAME", 107, {this, [] {
                const int level = KivoRuleData::sharedData()->getDailyOpenLv();
                // Tested at the touch, so the icon needs no rebuilding when the player rises: with
                // 10 required, level 9 gets the notice and level 10 gets in.
                if (PlayerMoney::sharedData()->getM_level() < level)
                    return tell(textOf("SCRIPT_DAILY_DUNGEON_09", level));
                UIDailyDungeon::open();
            }});
}

void UIWorldMapLayer::update(float seconds) {
    constexpr float kAttackCheck = 3;
    if ((m_second += seconds) >= 1) {
        // Taking off 1 instead of setting 0 keeps the rest: 0.98 + 0.05 leaves 0.03, and the
        // clocks do not fall behind. After a long frame, the missed seconds follow one per frame.
        m_second -= 1;
        m_arenaRetryDelay -= 1;
        updateAP();
        updateArenaAp();
    }
    // The time starts at 3, so the first frame already checks; after that it is done about every
    // three seconds.
    if ((m_attackEndCheckTime += seconds) <= kAttackCheck) return;
    m_attackEndCheckTime = 0;
    worldMap().dungeonAttackEndProcess();
}

void UIWorldMapLayer::updateAP() {
    constexpr int64_t kRecharge = 300;
    const PlayerMoney& player = *PlayerMoney::sharedData();
    const int points = player.getM_AP(), most = LevelExpManager::getInstance()->getMaxAp();
    if (m_apLabel) m_apLabel->setText(MakeStr("%d/%d", points, most));
    // Seconds until the next point: with the last one at 1000 and the clock at 1120, it is 1000 +
    // 300 - 1120 = 180. Once this is negative, the time label stays as it was until the player
    // data bring a newer time.
    const int64_t left = player.getLastApGetTime() + kRecharge - PlayerClock::sharedData()->get_totalsecond();
    if (!m_apTimeLabel || left < 0) return;
    m_apTimeLabel->setVisible(points < most);
    m_apTimeLabel->setText(KivoUtility::shortClockText(left));
}

void UIWorldMapLayer::updateArenaAp() {
    constexpr int kMost = 5;
    constexpr float kPatience = 3;  // seconds until the server is asked once more
    const PlayerMoney& player = *PlayerMoney::sharedData();
    // Both labels of a box are made on the same ground, so this test stands for the time label
    // too.
    if (!m_arenaApLabel) return;
    m_arenaApLabel->setText(MakeStr("%d/%d", player.getArenaActionPoint(), kMost));
    m_arenaApTimeLabel->setVisible(player.getArenaActionPoint() < kMost);
    if (player.getArenaActionPoint() >= kMost) return;
    const int64_t due = player.getArenaApChargeTime() - PlayerClock::sharedData()->get_totalsecond();
    // The clock stops at zero while the server's answer is awaited.
    m_arenaApTimeLabel->setText(KivoUtility::shortClockText(std::max<int64_t>(due, 0)));
    // No point is added here: when the time is up, the server is asked for it. Without the delay
    // it would be asked again each second. update() counts the delay down before it calls this, so
    // a delay of 3 lets the next request go on the third tick.
    if (due > 0 || m_arenaRetryDelay > 0) return;
    m_arenaRetryDelay = kPatience;
    KivoSendDataArena::callUpdateArenaAp();
}

// Difficulty 0 shows none.
void UIWorldMapLayer::showHeader(const std::string& place, const std::string& dungeon, int difficulty) {
    if (!m_titleLabel) return;
    m_titleLabel->setText(place);
    // Alone, the place stands at 15; with a dungeon below it at 9 it moves up to 21, so the pair
    // keeps the same middle.
    m_titleLabel->setY(dungeon.empty() ? 15 : 21);
    m_dungeonNameLabel->setText(dungeon);
    // Difficulty 0 gives index -1, for which there is no entry; the label is then emptied and
    // keeps its last colour unseen.
    const Difficulty* look = at(kDifficulties, difficulty - 1);
    m_difficultyLabel->setText(look ? textOf(look->name) : "");
    if (!look) return;
    m_difficultyLabel->setTextColor(look->color);
    m_difficultyLabel->setOutline(kPale, look->rim);
}

void UIWorldMapLayer::onDiffDropDown(bool open) {
    // Name and visibility have to agree, so the list is opened and closed only through here.
    if (m_diffDropButton) m_diffDropButton->setName(open ? kOpenSheet : "");
    for (const auto& button : m_diffButtons) button->setVisible(open);
}

void UIWorldMapLayer::onBtnDiffcult(int difficulty) {
    if (m_dungeonLayer && LoadingLayer::covers(*m_dungeonLayer)) return;  // he would miss what it has brought
    // Read before changeDiffcult(), which forgets the selection.
    const DungeonData* selected = worldMap().getDungeonData(m_mapLayer->selectedDungeon());
    const _StageMapData* stage = worldMap().getStageMapDataByID(m_mapLayer->shownStage());
    onDiffDropDown(false);
    closeLobby();
    if (!stage) return;
    // Must come before changeDiffcult(): if that finds a dungeon with the same order,
    // onClickDungeon() runs within the call, opens its lobby and writes the full header, which
    // this line would otherwise overwrite.
    showHeader(stage->name, "", difficulty);
    m_mapLayer->changeDiffcult(difficulty, selected ? selected->order : -1);
}

void UIWorldMapLayer::onBtnClose() {
    // From near, one press leads back to the overview, and only the next one leaves the map.
    if (m_mapLayer->shownStage() != -1) {
        closeLobby();
        return returnToOverview();
    }
    KivoUtility::showMapLayer(true);
    slideOut(tUiMove::toLeft);
    FournitureMissionDataManager::getInstance()->checkFournitureSubmissionComplete(-1, -1);
}

void UIWorldMapLayer::enterArena() {
    if (const int64_t left = ArenaManager::secondsUntilOpen(); left > 0)
        return tell(textOf("ARENA_NOT_OPEN", KivoUtility::shortClockText(left)));
    // The icon is hidden from near, so from the icon this really closes the map.
    onBtnClose();
    if (!findOnFloor<Node>(Tag::arena))
        placeOnFloor(new UIArenaLobby, Z::screen, Tag::arena);
}

// --- Places and dungeons

void UIWorldMapLayer::onEnter() {
    UISwallowPopup::onEnter();
    worldMap().checkOpenDungeon();
    worldMap().checkOpenStage();  // somebody may want to go on to one at once
    // With nothing to report to the server, the places are shown without waiting.
    if (!worldMap().hasUnsynchronizedOpenDungeon()) return showStages();
    WorldMapNetworkHelper::requestDungeonOpen({this,
                                               [this](const WorldMapNetwork::_HttpResponse& answer) {
                                                   // After an error no places are built, and
                                                   // UIMapLayer::refresh() does nothing as long as
                                                   // there are none.
                                                   if (answer.code != 0)
                                                       return tell(translated("오픈 던전 통신 에러: %d", answer.code));
                                                   worldMap().synchronizedOpenDungeon();
                                                   showStages();
                                               }},
                                              worldMap().getUnsynchronizedOpenDungeonIds());
}

void UIWorldMapLayer::showStages() {
    worldMap().checkOpenStage();
    // Must precede initGuideTutorial(): it registers the first place with the lesson, which is
    // then resumed there.
    m_mapLayer->initStage();
    initGuideTutorial();
}

void UIWorldMapLayer::selectStage(int id) {
    const _StageMapData* stage = worldMap().getStageMapDataByID(id);
    if (!stage || m_mapLayer->shownStage() != -1) return;
    if (!worldMap().isOpenStage(id)) return tell(reasonOf(*stage));
    m_mapLayer->zoomInMap(*stage);
    // The map layer refuses a place without dungeons. The header and icons of the overview then
    // have to stay.
    if (m_mapLayer->shownStage() == -1) return;
    if (m_icons) m_icons->setVisible(false);
    showHeader(stage->name, "", worldMap().getDiffcultByStage(id));
    showPlaceKeys(true);
}

// What there is to choose and to read about the shown place.
void UIWorldMapLayer::showPlaceKeys(bool show) {
    for (Node* key : {m_diffDropButton.get(), m_storyButton.get()})
        if (key) key->setVisible(show);
}

void UIWorldMapLayer::onClickDungeon(int id) {
    const DungeonData* dungeon = worldMap().getDungeonData(id);
    // The place is taken from the dungeon and not from shownStage(), as goDungeonDirectly() may
    // open a lobby while the map is seen from afar.
    const _StageMapData* stage = dungeon ? worldMap().getStageMapDataByID(dungeon->stage) : nullptr;
    if (!stage) return;
    // There is one lobby at most, so the old one goes before the new one is made.
    closeLobby();
    onDiffDropDown(false);
    showHeader(stage->name, dungeon->name, dungeon->difficulty);
    m_dungeonLayer = make<UIDungeonLayer>(*stage, *dungeon, Callback<>{this, [this] {
                                                                           closeLobby();
                                                                           returnToOverview();
                                                                       }});
    KivoUtility::MoveUiAnimation(m_dungeonLayer, tUiMove::fromRight, {}, false);
    add(m_dungeonLayer, Z::popup);
}

void UIWorldMapLayer::closeLobby() {
    // The member is emptied before the layer is removed, so whatever runs during the removal finds
    // no lobby. The temporary holds the layer until then.
    if (m_dungeonLayer) std::exchange(m_dungeonLayer, nullptr)->removeFromParent();
}

void UIWorldMapLayer::returnToOverview() {
    constexpr float kZoom = 0.5f;
    m_mapLayer->zoomOutMap();
    showHeader(textOf("WORLDMAP_TITLE"), "", 0);
    onDiffDropDown(false);
    showPlaceKeys(false);
    // Waits longer than the 0.2 seconds of the zoom. The player may have gone into another place
    // meanwhile, so the view is asked again before the icons return.
    once(kZoom, {this, [this] {
                     if (m_icons) m_icons->setVisible(m_mapLayer->shownStage() == -1);
                 }}, "arena icon");
}

void UIWorldMapLayer::battleLeft(const BattleLeft& battle) {
    // tellStory() asks with this dungeon whether a story is due.
    m_lastDungeon = battle.dungeon;
    // Before returnToOverview(), which draws the places anew, so that one opened by this battle
    // already shows as open.
    worldMap().checkOpenStage();
    closeLobby();
    returnToOverview();
    lesson().setStep(GuideTutorial::BattleZoneStep::closeMap);
    lesson().resume();
}

// Touches beside the lobby close it.
void UIWorldMapLayer::onTouchEnded(Touch& touch) {
    UISwallowPopup::onTouchEnded(touch);
    // The touch may close the lobby and empty m_dungeonLayer; the copy keeps the layer alive until
    // the call returns.
    if (m_dungeonLayer) Ptr(m_dungeonLayer)->touchBackground(touch);
}

void UIWorldMapLayer::goDungeonDirectly(const DungeonData* dungeon) {
    constexpr float kEntered = 0.1f;
    // The values are copied, so the dungeon needs to be valid only during this call, but it must
    // not be null. The delay lets onEnter() open places first.
    once(kEntered, {this, [this, id = dungeon->id, stage = dungeon->stage, difficulty = dungeon->difficulty] {
                        selectStage(stage);
                        // If the place cannot be shown, because it is closed or another one is
                        // seen from near, the lobby is opened without its flag.
                        if (m_mapLayer->shownStage() != stage) return onClickDungeon(id);
                        // The difficulty comes first, since selectDungeon() can mark and centre
                        // only a flag that is shown.
                        onBtnDiffcult(difficulty);
                        m_mapLayer->selectDungeon(id);
                    }}, "goDungeonDirectly");
}

void UIWorldMapLayer::goDungeonStage(const DungeonData* dungeon) {
    constexpr float kEntered = 0.1f;
    once(kEntered, {this, [this, difficulty = dungeon->difficulty, stage = dungeon->stage] {
                        selectStage(stage);
                        // With no dungeon selected, only the flags of this difficulty appear and
                        // no lobby opens.
                        if (m_mapLayer->shownStage() == stage) onBtnDiffcult(difficulty);
                    }}, "goDungeonStage");
}

// --- Lessons and stories

void UIWorldMapLayer::initGuideTutorial() {
    // In the lesson this leaves the map at once, even from near, where onBtnClose() would only go
    // back to the overview.
    lesson().setObject(GuideTutorial::BattleZoneStep::closeMap, {GuideTutorial::boxOf(m_closeButton), {this, [this] {
                                                                     KivoUtility::showMapLayer(true);
                                                                     BackToGamePlay();
                                                                 }}});
    lesson().resume();
}

void UIWorldMapLayer::tellStory() {
    // A battle that is still on the floor counts before the one that was left last.
    if (const auto* battle = findOnFloor<UIDungeonAttackLayer>()) m_lastDungeon = battle->dungeon();
    const auto* player = PlayerNotes::sharedData();
    const int episode = player->getEpisodeStep(), step = player->getStoryStep();
    if (episode < 1 ||
        !StoryDataManager::getInstance()->isCanStory(episode, step, StoryDataManager::kOnMap, m_lastDungeon))
        return;
    // Set before the call, which reads it to decide whether the HUD is to tell the story.
    m_isStoryPending = true;
    initWorldMapGuideStory(episode, step);
}

void UIWorldMapLayer::initWorldMapGuideStory(int episode, int step) {
    if (StoryDataManager::getInstance()->isCanStory(episode, step, StoryDataManager::kOnMap, m_lastDungeon))
        if (auto* battle = findOnFloor<UIDungeonAttackLayer>()) battle->close();
    // Copied before BackToGamePlay(), as the members must not be relied on once the layer is
    // closing.
    const bool isPending = m_isStoryPending;
    const int dungeon = m_lastDungeon;
    BackToGamePlay();
    if (UIMain* hud = isPending ? KivoUtility::getUIMain() : nullptr) hud->initGuideStory(dungeon);
}

static Node* openMap() {
    return openPopup(new UIWorldMapLayer, {.tag = Tag::worldMap, .z = Z::hud, .move = tUiMove::fromLeft});
}
static TourStop map{"world map", &openMap, 2};
static TourStop lobby{"dungeon lobby",
                      [] {
                          constexpr int kDungeon = 121;
                          Node* opened = openMap();
                          // The cast holds because openMap() opens a UIWorldMapLayer. The lobby
                          // itself follows a moment after this returns.
                          static_cast<UIWorldMapLayer*>(opened)->goDungeonDirectly(
                              DungeonDataManager::getInstance()->getItemById(kDungeon));
                          return opened;
                      },
                      3};
