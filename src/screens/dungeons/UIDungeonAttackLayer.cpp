/*
 * Plays a dungeon battle against the clock and keeps the player from leaving while a reward is
 * due. The constructor builds field, fighters and buttons; onEnter lets the story speak, and then
 * begin shows a known outcome, resumes a kept battle, works out one whose time is up, or starts
 * afresh. From then on updateTime drives clock and field, and battleEnded leads to the reward
 * chest or the defeat. During the tutorial the screen runs on its own clock and may be left at any
 * time.
 */
#include "screens/dungeons/UIDungeonAttackLayer.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/CommonDataManager.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "engine/Action.h"
#include "engine/Files.h"
#include "engine/Sprite.h"
#include "screens/battle/BattleField.h"
#include "screens/battle/RewardChest.h"
#include "screens/quests/StoryNpcTalkBox.h"
#include "state/StoredValues.h"
#include "state/mercenary/AttackNews.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/MercenaryStatManager.h"
#include "state/mercenary/PetDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerNotes.h"
#include "ui/Buttons.h"
#include "ui/LoadingLayer.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/uiutil.h"

namespace act = engine::act;

namespace {

constexpr int64_t kLesson = 120;  // seconds

// bgMap counts as a picture only when it contains ".png"; anything else gets the common
// background.
std::string fieldOf(const DungeonData& dungeon) {
    const bool isNamed = dungeon.bgMap.find(".png") != std::string::npos;
    return "UI_Resources_Q/Image_World/" + (isNamed ? dungeon.bgMap : "WorldMap_bg1_pn.png");
}

// The name carries the stage and not the dungeon's id. Keeping, resuming, saving and forgetting a
// battle all go through here, so that they meet the same file.
std::string fileOf(const DungeonData& dungeon) {
    return ownName(MakeStr("bs_stage_%d.plist", dungeon.stage));
}

// Tells what the story has to say there, then calls; at once when it says nothing.
void tellStory(Node* screen, StoryDataManager::When when, int dungeon, Callback<> then) {
    const PlayerNotes& player = *PlayerNotes::sharedData();
    auto* story = StoryDataManager::getInstance();
    const int episode = player.getEpisodeStep(), step = player.getStoryStep();
    // An episode below 1 has no story, and a missing line counts as nothing to say. Either way the
    // callback still runs, as the battle waits for it.
    const StoryMentData* line = episode >= 1 && story->isCanStory(episode, step, when, dungeon)
                                    ? story->getStoryMentItem(episode, step)
                                    : nullptr;
    if (line)
        StoryNpcTalkBox::show(*line, screen, Z::top, std::move(then));
    else
        then();
}

}  // namespace

UIDungeonAttackLayer::UIDungeonAttackLayer(const _DungeonAttackData& attack, const DungeonData& dungeon)
    : m_lessonEnds(PlayerClock::sharedData()->get_totalsecond() + kLesson),
      m_attack(attack), m_dungeon(dungeon), m_rewards(dungeon, attack.deck, attack.pet), m_isWon(attack.isWon) {
    m_hasShade = false;
    const BattleRules rules{.leastDamage = 0, .fastestFirst = true, .slowedSkills = 2};
    m_field = make<BattleField>(fieldOf(dungeon), rules, BattleField::kDungeon);
    m_field->onEnd({this, &UIDungeonAttackLayer::battleEnded});
    add(m_field);
    if (dungeon.bgEffect >= 1) m_field->addEffect(dungeon.bgEffect);
    addFighters();
    // Must exist before load, because createControl puts the clock, the buttons and the rest of
    // the layout into it.
    m_topLayer = make<Node>();
    m_topLayer->setSize(size());
    add(m_topLayer, 30);
    load("WorldMap/worldmap_fight.xml");
    if (m_btnQuickComplete) m_btnQuickComplete->setVisible(attack.isRewardReceived);
}

UIDungeonAttackLayer::~UIDungeonAttackLayer() = default;

void UIDungeonAttackLayer::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("time_progress"): m_clock.build(r, m_topLayer); break;
        case hashStr("btn_complete"): {
            Node* button = makeButton(r, {this, &UIDungeonAttackLayer::onBtnQuickComplete}, m_topLayer);
            if (!button) break;
            m_btnQuickComplete = button;
            addPicture(button, "UI_Resources_Q/Image_Common/icon_cash.png", part(0.15, 0.52));
            // The 0 stands until onEnter calls updateRemainTime, which puts in the real price.
            m_priceLabel = addText(button, "0", part(0.27, 0.55), {.size = 12, .anchor = {0, 0.5f}});
            addText(button, textOf("WORLDMAP_DUNGEON_ATTACK_CASH_COMPLETE"), part(0.66, 0.55),
                    {.size = 11, .maxWidth = 62});
            break;
        }
        case hashStr("btn_close"):
            m_btnClose = makeButton(r, {this, &UIDungeonAttackLayer::leave}, m_topLayer);
            addText(m_btnClose, textOf("ARENA_QUIT_POPUP_YES"), part(0.5, 0.14),
                    {.size = 11, .color = engine::kWhite, .outline = 1, .outlineColor = {57, 32, 44, 255}});
            break;
        default: m_topLayer->add(uiutil::SpriteWithResource(r));
    }
}

// --- The battle

void UIDungeonAttackLayer::addFighters() {
    // The look of the pet is found in three steps, from the player's pet to its row by grade and
    // kind to a monster. If one is missing, the battle goes on without a pet.
    const auto* pets = PetDataManager::getInstance();
    if (const UserPetData* pet = pets->getUserPetDataByLocalIndex(m_attack.pet))
        if (const PetBasicData* row = pets->getPetBasicDataByGrade(pet->grade, pet->kind))
            if (const MonsterData* look = MonsterDataManager::getInstance()->getItemByID(row->monster))
                m_field->addPet(*look);
    for (int localIndex : m_attack.deck) {
        // A negative index is an empty seat in the deck. A hero who can't be found is left out in
        // the same way.
        const sMERCENARY* hero =
            localIndex < 0 ? nullptr : WorldMapDataManager::getInstance()->getMyMercenaryDataByLocalIdx(localIndex);
        if (!hero) continue;
        const auto statOf = [=](int type) {
            return MercenaryStatManager::getInstance()->getMercenaryTotalStat(localIndex, type);
        };
        m_field->add(*hero, fighterOf(*hero, localIndex, statOf), hero->level);
    }
    // Comes after the last hero so that it reaches the whole deck, and the bars are then brought
    // up to date.
    m_field->battle().raiseHp(kAllies);
    m_field->refreshBars();
    // Monsters are numbered 100, 101, 102 and so on, in the argument where a hero has his
    // localIndex.
    constexpr int kFirstMonster = 100;
    int slot = 0;
    for (const MonsterData* monster : MonsterDataManager::getInstance()->getMonsterListByDungeonId(m_dungeon.id))
        m_field->add(*monster, fighterOf(*monster, kFirstMonster + slot++));
}

// Removes the kept battle, so that begin finds none to resume and plays a new one.
void UIDungeonAttackLayer::forgetLast(const DungeonData& dungeon) {
    engine::files::remove(BattleManager::pathOf(fileOf(dungeon)));
}

void UIDungeonAttackLayer::onEnter() {
    UISwallowPopup::onEnter();
    initGuideTutorial();
    // Shown once by hand, because the timer that moves the clock starts in begin, after the story.
    updateRemainTime(secondsLeft());
    tellStory(this, StoryDataManager::kBeforeAttack, m_dungeon.id, {this, &UIDungeonAttackLayer::begin});
}

void UIDungeonAttackLayer::begin() {
    constexpr int kLongest = 120, kRest = 10;  // seconds of a battle that nobody has watched, and after each skill
    const int64_t left = secondsLeft();
    BattleManager& battle = m_field->manager();
    m_field->setCameraFixed(left < 1);
    // Keeps the battle in its file so that it can be resumed. The lesson and a battle already
    // rewarded leave no file behind.
    if (!m_attack.isRewardReceived && !isTaught()) battle.keepIn(fileOf(m_dungeon));
    if (m_attack.isRewardReceived) {
        if (m_isWon) KivoSoundManager::getInstance()->PlaySoundBGM_Opening();
        showOutcome();
    } else if (const int64_t playedUntil = left < 1 ? -kLongest : left;  // what was won stays so
               !battle.continueBattleByPrevInfo(fileOf(m_dungeon), playedUntil)) {
        // No kept battle could be resumed. If the time is up, the result is worked out at once,
        // otherwise the battle starts from the beginning.
        left < 1 ? battle.showResultProcess(kLongest, kRest) : battle.start();
    }
    // Started last, so that the field isn't stepped before the battle is set up.
    every(0, {this, &UIDungeonAttackLayer::updateTime}, "timeProgress");
}

// The lesson stays at 1 or more, so its time never runs out. A real battle goes below zero: an end
// at 1000 seen at 1030 gives -30.
int64_t UIDungeonAttackLayer::secondsLeft() const {
    const int64_t now = PlayerClock::sharedData()->get_totalsecond();
    return isTaught() ? std::max<int64_t>(m_lessonEnds - now, 1) : m_attack.endTime - now;
}

void UIDungeonAttackLayer::updateTime(float seconds) {
    const int64_t left = secondsLeft();
    updateRemainTime(left);
    if (m_btnClose) m_btnClose->setEnable(isTaught() || !hasRewardToTake());
    m_field->step(seconds, left);
    // close checks for itself whether leaving is allowed, so it can be tried again on each tick
    // until it is.
    if (m_isWaiting && left <= 0) close();
}

void UIDungeonAttackLayer::updateRemainTime(int64_t seconds) {
    m_clock.show(seconds, m_dungeon.attackTime);
    if (m_priceLabel) m_priceLabel->setText(std::to_string(getCompleteNeedCash()));
}

int UIDungeonAttackLayer::dungeon() const { return m_dungeon.id; }

int UIDungeonAttackLayer::getCompleteNeedCash() const {
    // After the end the seconds are negative, and the price is asked for 0 instead.
    return WorldMapDataManager::getInstance()->getDungeonCompleteNeedCash(std::max<int64_t>(secondsLeft(), 0));
}

// Whatever isn't a win counts as a defeat, and running out of time differs from it just by the
// picture. A win lets the story speak before the chest comes.
void UIDungeonAttackLayer::battleEnded(int end) {
    m_isWon = end == BattleScreen::kWon;
    if (m_isWon)
        tellStory(this, StoryDataManager::kInBattle, m_dungeon.id, {this, &UIDungeonAttackLayer::runRewardBoxAction});
    else
        showDefeat(end == BattleScreen::kTimeOver ? "text_draw" : "text_lose");
}

// --- Leaving

bool UIDungeonAttackLayer::hasRewardToTake() const {
    // Due means that the setting is on, the reward hasn't been received and the time is up. A
    // chest on the screen holds the player back even without that, but a refusal lifts both, or
    // nobody could get out.
    const bool isDue =
        CommonDataManager::getInstance()->getUseBraskInnBattle() && !m_attack.isRewardReceived && secondsLeft() <= 0;
    return !m_isRefused && (m_chest || isDue);  // the server may not give it
}

bool UIDungeonAttackLayer::mayLeave() const {
    return !LoadingLayer::covers(*this) && !hasRewardToTake();
}

void UIDungeonAttackLayer::leave() {
    if (!mayLeave() && !isTaught()) return;  // the lesson always goes on
    // Saved with the seconds left, so that begin can pick the battle up when the player returns.
    // After the reward there is nothing more to resume.
    if (!m_attack.isRewardReceived)
        m_field->manager().saveBattleProcessBeforeExit(fileOf(m_dungeon), secondsLeft());
    closeSoon();
}

// The timer is stopped and m_isClosing set, so that during the short wait close can't call
// BackToGamePlay a second time.
void UIDungeonAttackLayer::closeSoon() {
    constexpr float kBreath = 0.4f;
    m_isClosing = true;
    stopTimer("timeProgress");
    once(kBreath, {this, [this] { BackToGamePlay(); }}, "close");
}

void UIDungeonAttackLayer::close() {
    if (mayLeave() && !m_isClosing) BackToGamePlay();
}

// Whichever way the screen is left, the music, the news and the opened stage are handled here.
// Shop music is left playing, as the player has already moved on to it.
void UIDungeonAttackLayer::onExit() {
    UISwallowPopup::onExit();
    auto* sounds = KivoSoundManager::getInstance();
    if (sounds->getBgmNumber() != KivoSoundManager::kShop)
        sounds->PlaySoundBGM_WorldMap();  // the cheer or the sighs end
    news::tell(BattleLeft{m_dungeon.id});
    announceOpenedStage();
}

// --- The lesson

bool UIDungeonAttackLayer::isTaught() const {
    // Asked anew each time and not kept, so when the lesson ends on this screen, secondsLeft
    // changes from the lesson's clock to the attack's end time.
    return GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kBattleZone);
}

// It goes on when all is seen: the way out is of no use before the reward.
void UIDungeonAttackLayer::initGuideTutorial() {
    // Needs m_btnClose, which load has made by the time onEnter calls this. The tutorial gets the
    // same leave as the button.
    GuideTutorialManager::getInstance()->setObject(
        GuideTutorial::BattleZoneStep::leaveBattle,
        {GuideTutorial::boxOf(m_btnClose), {this, &UIDungeonAttackLayer::leave}});
}

void UIDungeonAttackLayer::showWayOut() const {
    if (isTaught()) GuideTutorialManager::getInstance()->resume();
}

// Opens a battle with the player's arranged heroes and 60 seconds to go. For the lost one the
// reward is marked as received, which makes begin show the outcome without a fight.
static Node* showBattle(bool isLost) {
    constexpr int kDungeon = 221;
    const DungeonData* dungeon = DungeonDataManager::getInstance()->getItemById(kDungeon);
    _DungeonAttackData attack{.key = "", .id = kDungeon, .deck = {}};
    attack.endTime = PlayerClock::sharedData()->get_totalsecond() + 60;
    attack.isRewardReceived = isLost;
    for (const sMERCENARY* hero : CMercenaryDataManager::Instance()->getArrangedList())
        attack.deck.push_back(hero->localIndex);
    return dungeon ? openPopup(new UIDungeonAttackLayer(attack, *dungeon), {.tag = Tag::battle, .z = Z::panel})
                   : nullptr;
}
static TourStop battle{"dungeon battle", [] { return showBattle(false); }, 4};
static TourStop lost{"dungeon battle lost", [] { return showBattle(true); }};
