/*
 * Shows a row of hero cards whose experience bars run from an earlier state to the present one.
 * The popup gets the earlier states and looks up the present records; each card then animates
 * itself through PopupMercenaryLevelUpDP. Closing goes through onTouchScreen(), which first tells
 * of a newly opened dungeon, if there is one, and then lets the world map go on with its story.
 * The callback from showAll() is run separately, by onExit(). The noted level-ups are cleared when
 * the popup is destroyed.
 */
#include "screens/growth/PopupMercenaryLevelUp.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MercenaryAbilityManager.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/dungeons/UIWorldMapLayer.h"
#include "screens/heroes/HeroCard.h"
#include "state/furniture/StandBuffDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/WorldMapDataManager.h"
#include "state/player/PlayerNotes.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

namespace act = engine::act;

namespace {

constexpr double kCardY = 178;

}  // namespace

PopupMercenaryLevelUp::PopupMercenaryLevelUp(const std::vector<MercenaryLevelUp>& before, bool isBoosted) {
    constexpr double kMiddle = 320, kApart = 150;
    if (isBoosted && StandBuffDataManager::getInstance()->isOnBoost())
        addText(addPicture(this, "UI_Resources_Q/Image_Manage/feast_title", points(kMiddle, 326)),
                textOf("MERC_EXP_BOOSTED"), part(0.5, 0.58), {.size = 14, .color = {255, 243, 220, 255}});
    // Centres the row: three heroes stand at 170, 320 and 470, a single one at 320. The size is
    // cast before 1 is taken off, as an unsigned 0 would wrap round.
    double x = kMiddle - kApart * (static_cast<double>(before.size()) - 1) / 2;
    for (const MercenaryLevelUp& one : before) {
        if (const sMERCENARY* now = CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(one.index))
            put(make<PopupMercenaryLevelUpDP>(*now, one), this, points(x, kCardY));
        // Moves on even when a hero has no record any more, so the others keep their places and a
        // gap remains.
        x += kApart;
    }
    initGuideTutorial();
}

PopupMercenaryLevelUp::~PopupMercenaryLevelUp() {
    PlayerNotes::sharedData()->clearMercLevelupData();
}

// While the enhance tutorial runs, the touch comes through the callback set in
// initGuideTutorial(); acting on it here as well would close the popup a second way.
void PopupMercenaryLevelUp::onTouchEnded(Touch&) {
    if (!GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kEnhance)) onTouchScreen();
}

void PopupMercenaryLevelUp::showAll(Callback<> seen) {
    // The popup could not be touched away here, so the level-ups are dropped and the caller goes
    // on at once.
    if (GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kBattleZone)) {  // its arrow takes all touches
        PlayerNotes::sharedData()->clearMercLevelupData();
        return seen();
    }
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->onStarMercLevelUpPopup();
    // The floor does not say whether it opened a popup, so it is searched for. If it is there, it
    // takes over the callback until onExit(); if not, nothing would ever call it, hence the call
    // here.
    if (auto* cards = findOnFloor<PopupMercenaryLevelUp>()) cards->m_seen = std::move(seen);
    else seen();
}

void PopupMercenaryLevelUp::onExit() {
    ResultPopup::onExit();
    m_seen();
}

void PopupMercenaryLevelUp::onTouchScreen() {
    auto* player = PlayerNotes::sharedData();
    const int opened = player->getDungeonOpenPop();
    // Reset at once, so that the same dungeon is not told of again after the next level-up.
    player->setDungeonOpenPop(-1);
    BackToGamePlay();
    // Captures nothing, because it can run long after this popup has closed.
    const auto goOn = [] {
        if (auto* map = findOnFloor<UIWorldMapLayer>()) map->tellStory();
    };
    if (opened < 1) return goOn();
    tell(WorldMapDataManager::getInstance()->getOpenNews(opened));
    // The notice is found by its tag to make the story wait for it. The new callback replaces the
    // notice's own, so it has to close the notice itself before going on.
    if (auto* notice = findOnFloor<CommonPopup>(Tag::popup))
        notice->m_yesCallback = {notice, [notice, goOn] {
                                     notice->BackToGamePlay();
                                     goOn();
                                 }};
}

void PopupMercenaryLevelUp::initGuideTutorial() {
    auto* tutorial = GuideTutorialManager::getInstance();
    if (!tutorial->isRunning(GuideTutorial::kEnhance)) return;  // a battle ends with it, too
    // Set before resume(), so that the farewell step has its object when the tutorial goes on.
    tutorial->setObject(GuideTutorial::MercEnhanceStep::farewell,
                        {.touched = {this, &PopupMercenaryLevelUp::onTouchScreen}});
    tutorial->resume();
}

// --- One hero

PopupMercenaryLevelUpDP::PopupMercenaryLevelUpDP(const sMERCENARY& now, const MercenaryLevelUp& before) : m_now(now) {
    constexpr int kLearns = 138, kRises = 139;
    constexpr float kSeconds = 1;
    setSize(HeroCard::kSize);
    // The old state must be shown first: this call also makes m_bar and m_reached, which the rest
    // relies on.
    show(before.level, before.exp);
    playSound(kLearns);
    if (const int gained = calcGetExp(before); gained > 0)
        addText(this, "EXP +" + KivoUtility::getPriceString(gained), part(0.5, 1.06),
                {.size = 13, .color = {239, 212, 161, 255}, .outline = 1});
    const float from = percent(before.level, before.exp), to = percent(now.level, now.exp);
    if (!m_bar) return;
    // Without a new level one run is enough, say from 25 to 60, and the card changes at its end.
    if (now.level <= before.level) {
        m_bar->run(act::sequence(
            {act::gauge(kSeconds, from, to), act::call({this, [this] { show(m_now.level, m_now.exp); }})}));
        return;
    }
    // With a new level the bar runs to 100, the card changes, and the bar starts again from 0.
    // From 25% of level 4 to 30% of level 5 it goes 25 to 100, then 0 to 30. A rise by several
    // levels also goes over just once.
    m_bar->run(act::sequence({act::gauge(kSeconds, from, 100),
                              act::call({this,
                                         [this] {
                                             playSound(kRises);
                                             funcLevelUp();
                                         }}),
                              act::gauge(kSeconds, 0, to)}));
}

float PopupMercenaryLevelUpDP::percent(int level, int exp) const {
    // Job, grade and limit are those of the present record even for the earlier level. 30 of 120
    // gives 25; when no further experience is needed the bar counts as full.
    const int needed =
        MercenaryAbilityManager::getInstance()->getNextLevelExp(m_now.job, m_now.grade, level, m_now.limitBreakLevel);
    return needed > 0 ? std::min(100.f, 100.f * static_cast<float>(exp) / static_cast<float>(needed)) : 100;
}

int PopupMercenaryLevelUpDP::calcGetExp(const MercenaryLevelUp& before) const {
    // Experience counts from the start of a level, so a plain difference holds only within one;
    // across levels the manager adds up what lay between.
    if (m_now.level <= before.level) return m_now.exp - before.exp;
    return MercenaryAbilityManager::getInstance()->getGainTotalExpValue(
        m_now.job, m_now.grade, {before.level, before.exp}, {m_now.level, m_now.exp}, m_now.limitBreakLevel);
}

// The card as he was or is; the bar that moves covers its own.
void PopupMercenaryLevelUpDP::show(int level, int exp) {
    if (m_card) m_card->removeFromParent();
    // Only the copy gets the level and experience to be shown; m_now keeps the final state for the
    // later steps.
    sMERCENARY shown = m_now;
    shown.level = level;
    shown.exp = exp;
    m_card = put(make<HeroCard>(shown), this, points(0, 0), {0, 0});
    const Place bar = points(90, 14);
    // The bar and its text are made once and lie at depth 1, so they outlast each change of card
    // and a running action keeps its bar.
    if (!m_reached) {
        addPicture(this, "UI_Resources_Q/Image_Manage/exp_back", bar, {0.5f, 0.5f}, 1);
        m_bar = KivoUtility::progressWithFile("UI_Resources_Q/Image_Manage/exp_bar");
        if (put(m_bar.get(), this, bar, {0.5f, 0.5f}, 1)) m_bar->setMidpoint({0, 0});
        m_reached = addText(this, "", bar, {.size = 9, .z = 1});
    }
    const float reached = percent(level, exp);
    // The fraction is cut off, so 99.9 reads 99%; a full bar reads MAX and not 100%.
    m_reached->setText(reached < 100 ? MakeStr("%d%%", static_cast<int>(reached)) : "MAX");
}

void PopupMercenaryLevelUpDP::funcLevelUp() {
    constexpr int kStars = 1155;
    show(m_now.level, m_now.exp);
    auto* effect = make<CkivoCharacter>();
    effect->readyToRender(0, kStars, true);
    effect->setAnimationAndLoopCount(kStars, 0);
    // The stars take themselves off the card when their animation ends.
    effect->setEndListener({this, [](Node* done) { done->removeFromParent(); }});
    put(effect, this, points(-10, 60), {0, 0}, 2);
}

static TourStop stop{"hero level up", []() -> Node* {
                         std::vector<MercenaryLevelUp> before;
                         for (const sMERCENARY* one : CMercenaryDataManager::Instance()->getArrangedList())
                             before.push_back({one->localIndex, std::max(1, one->level - 1), 0});
                         return before.empty() ? nullptr : openPopup(new PopupMercenaryLevelUp(before));
                     }};
