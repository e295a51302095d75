/*
 * Drives one battle of a daily dungeon and binds it to an end time that goes on running while the
 * screen is closed. The constructor builds the field, the fighters and the clock, then a timer
 * waits for the world map to leave before a story may be told and startDungeon takes over. That
 * starts a fresh battle, continues a kept one or goes straight to the outcome. From then on
 * runTimeTick moves clock and field, and battleEnded hands the result to complete(). A kept battle
 * is found by a file name made from group and stage.
 */
#include "screens/daily/UIDailyDungeonStage.h"

#include <algorithm>

#include "commands/dungeons/KivoSendDataEventDungeon.h"
#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/mercenary/MonsterDataManager.h"
#include "engine/Files.h"
#include "engine/Sprite.h"
#include "engine/Value.h"
#include "map/GameScene.h"
#include "screens/battle/BattleField.h"
#include "screens/battle/RewardChest.h"
#include "screens/dungeons/UIWorldMapLayer.h"
#include "screens/quests/StoryNpcTalkBox.h"
#include "state/KivoRuleData.h"
#include "state/StoredValues.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/DungeonNews.h"
#include "state/mercenary/MercenaryStatManager.h"
#include "state/player/PlayerClock.h"
#include "ui/Buttons.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/uiutil.h"

namespace {

DungeonDataManager& dungeons() { return *DungeonDataManager::getInstance(); }

// Tastes count for more there, and some heroes are at home in an event.
BattleRules rulesOf(const EventDungeonMetaData* row) {
    const auto* rules = KivoRuleData::sharedData();
    const float daily = engine::toFloat(rules->getDailyAmplification()),
                event = engine::toFloat(rules->getEventAmplification());
    // The enemies of a contest are mercenaries as well, so the isAlly test keeps their indices
    // from being looked up among the player's own heroes.
    const auto isAtHome = [row](const BattleObjectData& fighter) {
        const sMERCENARY* hero =
            fighter.isAlly && row && row->kind == EventDungeonMetaData::kContest
                ? CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(fighter.localIndex)
                : nullptr;
        return hero && std::find(row->buffNpc.begin(), row->buffNpc.end(), hero->npc_id) != row->buffNpc.end();
    };
    return {.attackSeconds = std::max(1, rules->getBattleNormalAttackSec()),
            .elementRate = [=](const BattleObjectData& attacker, const BattleObjectData& target) {
                const float affinity = BattleRules::affinity(attacker, target);
                const float more = std::max(0.0f, daily) + (isAtHome(attacker) ? std::max(0.0f, event) : 0);
                // With an affinity of 0.2, a daily rate of 0.1 and an event rate of 0.05, a hero
                // at home strikes at 1.35, and at 0.65 when the affinity is -0.2. A neutral pair
                // stays at 1, whatever the rates.
                return affinity == 0 ? 1 : 1 + affinity + (affinity > 0 ? more : -more);
            }};
}

// Group 4, stage 1 gives dd_4_1.plist, passed through ownName. Keeping, continuing and removing a
// battle must all use this name, or a run would not find its own file.
std::string fileOf(const UIDailyDungeonStage::Run& run) {
    return ownName(MakeStr("dd_%d_%d.plist", run.group, run.stage));
}

// The stories of an event are told before its first battle and after a victory.
void tellStory(Node* screen, const UIDailyDungeonStage::Run& run, int step, int when, Callback<> then) {
    auto* story = StoryDataManager::getInstance();
    // With five daily dungeons, group 5 is episode 1 and group 6 is episode 2.
    const int episode = run.group - dungeons().getDailyDungeonConunt() + 1;
    const EventStoryMentData* line =
        dungeons().getDungeonKind(run.group, run.stage) == EventDungeonMetaData::kContest &&
                story->isCanEventStory(episode, step, when)
            ? story->getEventStoryMentItem(episode, step, 1)
            : nullptr;
    if (line)
        EventStoryNpcTalkBox::show(*line, screen, Z::top, std::move(then));
    else
        then();
}

}  // namespace

UIDailyDungeonStage::UIDailyDungeonStage(Run run, bool resumes)
    : m_run(std::move(run)), m_row(dungeons().getEventDungeonData(m_run.group, m_run.stage)), m_resumes(resumes) {
    m_hasShade = false;
    m_field = make<BattleField>("UI_Resources_Q/Image_World/" + (m_row ? m_row->bgMap : "battle_1.png"), rulesOf(m_row),
                                BattleField::kDailyDungeon);
    m_field->onEnd({this, &UIDailyDungeonStage::battleEnded});
    add(m_field);
    if (m_row && m_row->bgEffect > 0) m_field->addEffect(m_row->bgEffect);
    addFighters();
    load("UI_Resources_brask/Xml/arena_stage.xml");
    const MyEventDungeonData* known = progress();
    // A resumed run counts from when its heroes set out, not from now: with 300 seconds of battle
    // and a start 120 seconds ago, 180 are left. For a fresh run the value is provisional, and
    // startDungeon sets it again.
    m_endTime = (resumes && known ? known->startTime : PlayerClock::sharedData()->get_totalsecond()) +
                dungeons().getDailyDungeonBattleSec();
    m_clock.show(secondsLeft(), dungeons().getDailyDungeonBattleSec());
    news::hear<DailyDungeonSettled>({this, &UIDailyDungeonStage::settled});
    // Once the map has slid away, for the shop's tune comes back with its end.
    every(0, {this, [this] {
                  constexpr int kBefore = 1;
                  if (const auto* map = findOnFloor<UIWorldMapLayer>(); map && map->isLeaving()) return;
                  // Stopped before anything else, so that the start cannot come twice while a
                  // story is being told.
                  stopTimer("start");
                  KivoSoundManager::getInstance()->PlaySoundBGM_WorldMap();
                  if (m_resumes) return startDungeon();
                  tellStory(this, m_run, 1, kBefore, {this, &UIDailyDungeonStage::startDungeon});
              }}, "start");
}

UIDailyDungeonStage::~UIDailyDungeonStage() = default;

UIDailyDungeonStage* UIDailyDungeonStage::open(Run run, bool resumes) {
    if (findOnFloor<UIDailyDungeonStage>()) return nullptr;
    auto* stage = new UIDailyDungeonStage(std::move(run), resumes);
    placeOnFloor(stage, Z::screen, Tag::dailyStage);
    if (auto* map = findOnFloor<UIWorldMapLayer>()) map->closeWorldmap();
    return stage;
}

void UIDailyDungeonStage::forgetLast(const Run& run) {
    engine::files::remove(BattleManager::pathOf(fileOf(run)));
}

void UIDailyDungeonStage::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("time_progress"): m_clock.build(r, this); break;
        case hashStr("btn_close"): makeButton(r, {this, &UIDailyDungeonStage::onBtnExit}, this); break;
        case hashStr("btn_camera"): break;          // only in the arena
        default: createSprite(r->id.c_str());
    }
}

// Places up to four heroes and four enemies, heroes first. Enemies are numbered 500 to 503 by
// their place in the list; one whose id is not found is left out and the others keep their
// numbers, so of three with the second missing, 500 and 502 remain.
void UIDailyDungeonStage::addFighters() {
    constexpr size_t kMost = 4;
    constexpr int kFirstEnemy = 500;
    for (size_t i = 0; i < std::min(m_run.deck.size(), kMost); ++i)
        if (const sMERCENARY* hero =
                m_run.deck[i] < 1 ? nullptr
                                  : CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(m_run.deck[i])) {
            const auto statOf = [id = hero->localIndex](int stat) {
                return MercenaryStatManager::getInstance()->getMercenaryTotalStat(id, stat);
            };
            m_field->add(*hero, fighterOf(*hero, hero->localIndex, statOf), hero->level);
        }
    // Has to follow the loop, so that it reaches each hero added, and the bars are then drawn anew
    // from the raised health.
    m_field->battle().raiseHp(kAllies);
    m_field->refreshBars();
    // The same list of ids points into the monster table for a daily dungeon and into the
    // mercenary table otherwise.
    const bool areMonsters = dungeons().getDungeonKind(m_run.group, m_run.stage) == EventDungeonMetaData::kDaily;
    for (size_t i = 0; i < std::min(m_run.enemies.size(), kMost); ++i) {
        const int id = m_run.enemies[i], localIndex = kFirstEnemy + static_cast<int>(i);
        if (areMonsters) {
            if (const MonsterData* monster = MonsterDataManager::getInstance()->getItemByID(id))
                m_field->add(*monster, fighterOf(*monster, localIndex));
        } else if (const sMERCENARY* hero = CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(id)) {
            BattleObjectData fighter = fighterOf(*hero, localIndex, [hero](int stat) { return hero->stats.of(stat); });
            // The same fighterOf serves the player's heroes, so the side must be changed by hand
            // before the fighter is added.
            fighter.isAlly = false;
            m_field->add(*hero, std::move(fighter), m_row ? m_row->soldierLevel : 1);
        }
    }
}

const MyEventDungeonData* UIDailyDungeonStage::progress() const {
    return dungeons().getEveDungeonPrgress(m_run.group, m_run.stage);
}

int64_t UIDailyDungeonStage::secondsLeft() const {
    return std::max<int64_t>(0, m_endTime - PlayerClock::sharedData()->get_totalsecond());
}

void UIDailyDungeonStage::startDungeon() {
    BattleManager& battle = m_field->manager();
    const MyEventDungeonData* known = progress();
    every(0, {this, &UIDailyDungeonStage::runTimeTick}, "time");
    battle.keepIn(fileOf(m_run));
    if (!m_resumes) {
        m_endTime = PlayerClock::sharedData()->get_totalsecond() +
                    dungeons().getDailyDungeonBattleSec();  // the talk before took its time
        return battle.start();
    }
    // A battle already flagged is not fought again. Its result is looked up, and m_isReported
    // keeps onBtnExit from saving it as unfinished.
    if (known && known->battleFlag) {
        m_isWin = KivoSendDataEventDungeon::wasWon(m_run.group, m_run.stage);
        m_isReported = true;
        return showOutcome();
    }
    // Without progress, or when the kept file cannot be continued, the battle goes to
    // showResultProcess with the full battle time instead.
    if (!known || !battle.continueBattleByPrevInfo(fileOf(m_run), secondsLeft()))
        battle.showResultProcess(dungeons().getDailyDungeonBattleSec());
}

void UIDailyDungeonStage::runTimeTick(float seconds) {
    const int64_t left = secondsLeft();
    m_clock.show(left, dungeons().getDailyDungeonBattleSec());
    if (auto* exit = element<cUIButton>("btn_close")) exit->setEnable(!m_chest);  // the rewards wait
    m_field->step(seconds, left);
    if (!m_isWaiting || left > 0) return;
    // Cleared first, so a further tick cannot complete the run a second time.
    m_isWaiting = false;
    complete(true, 0);
    // The map is placed before this screen goes, because onExit plays the map's music only if it
    // finds the map on the floor.
    openMap();
    BackToGamePlay();
}

void UIDailyDungeonStage::battleEnded(int end) {
    constexpr int kAfter = 2;
    m_isWin = end == BattleScreen::kWon;
    m_isTimeOver = end == BattleScreen::kTimeOver;
    // The time is checked when the report runs, not when the battle ends: if the clock runs out
    // during the victory story, complete() is told to settle.
    const Callback<> report{this, [this] { complete(secondsLeft() < 1, 0); }};
    if (m_isWin)
        tellStory(this, m_run, 2, kAfter, report);
    else
        report();
}

void UIDailyDungeonStage::onBtnExit() {
    if (m_chest) return;
    // Only a battle that is still undecided is kept; a run without progress saves nothing.
    if (const MyEventDungeonData* known = progress(); known && !known->battleFlag && !m_isReported)
        m_field->manager().saveBattleProcessBeforeExit(fileOf(m_run), secondsLeft());
    openMap();
    BackToGamePlay();
}

void UIDailyDungeonStage::openMap() {
    if (findOnFloor<UIWorldMapLayer>()) return;
    placeOnFloor(new UIWorldMapLayer, Z::hud, Tag::worldMap);
}

void UIDailyDungeonStage::onExit() {
    UISwallowPopup::onExit();
    if (findOnFloor<UIWorldMapLayer>()) KivoSoundManager::getInstance()->PlaySoundBGM_WorldMap();
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->onStarMercLevelUpPopup();
}

static TourStop stage{"daily dungeon battle",
                      []() -> Node* {
                          constexpr int kGroup = 4, kStage = 1;
                          UIDailyDungeonStage::Run run{kGroup, kStage, {}, {}};
                          // More than four heroes may be arranged; addFighters looks at the first
                          // four places.
                          for (const sMERCENARY* hero : CMercenaryDataManager::Instance()->getArrangedList())
                              run.deck.push_back(hero->localIndex);
                          if (const EventDungeonMetaData* row = dungeons().getEventDungeonData(kGroup, kStage))
                              run.enemies = row->monsters;
                          return UIDailyDungeonStage::open(run, false);
                      },
                      6};
