// Which story or tutorial chapter the main HUD starts next.
#include <algorithm>

#include "commands/quests/GuideTutorialHelper.h"
#include "core/KivoUtilityScene.h"
#include "engine/App.h"
#include "engine/Scene.h"
#include "engine/Settings.h"
#include "engine/Widget.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "screens/quests/StoryNpcTalkBox.h"
#include "state/KivoGameData.h"
#include "state/KivoRuleData.h"
#include "state/levels/LevelUpManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/quests/QuestBook.h"
#include "state/quests/StoryDataManager.h"
#include "ui/Tags.h"

namespace {

void askForReview() {
    const char* asked = "ALREADY_SHOW_REVIEW_POPUP";
    if (engine::settings::flag(asked) || !KivoRuleData::sharedData()->getReviewUse(1)) return;
    engine::settings::set(asked, true);
    engine::settings::flush();
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->onStartReviewPromotion();
}

void hatch() {
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->HatchPet();
}

}  // namespace

void UIMain::initGuideStory(int trigger) {
    const int episode = KivoGameData::sharedData()->getEpisodeStep(), step = KivoGameData::sharedData()->getStoryStep();
    if (episode < 1) return;
    auto* stories = StoryDataManager::getInstance();
    const bool isDue = stories->isCanStory(episode, step, 0, -1) || stories->isCanStory(episode, step, 3, trigger);
    const StoryMentData* line = isDue ? stories->getStoryMentItem(episode, step) : nullptr;
    GameSceneUI* hud = KivoUtility::getGameSceneUI();
    if (!line || !hud) {
        switch (trigger) {
            case kReviewStory: return askForReview();
            case kPetStory: return hatch();
            case kGoOnWithStory: return;
            case kTutorialStory: return initGuideTutorial();
            default: KivoGameData::sharedData()->checkDailyBonus(); return;
        }
    }
    hud->setVisibleUIAll(false);
    StoryNpcTalkBox::show(*line, KivoUtility::getGameScenePtr(), Z::hud,
                          {this, [this, trigger] {
                               if (trigger == kReviewStory) askForReview();
                               if (trigger == kPetStory) hatch();
                               if (GameSceneUI* shown = KivoUtility::getGameSceneUI()) shown->setVisibleUIAll(true);
                               if (trigger == kTutorialStory) initGuideTutorial();
                           }});
}

// --- Chapters

// From the first shop on the chapters follow one another; later ones wait for a level, and some for fighters.
bool UIMain::mayLearn(int progress) {
    struct Gate {
        int level, until;
        bool needsFighter;
    };
    constexpr Gate kGates[] = {{6, Learned::stall, false}, {7, Learned::orders, false}, {8, Learned::recruiting, false},
                               {8, Learned::battle, true}, {9, Learned::gear, true},    {10, Learned::storage, false},
                               {11, Learned::all, true}};
    if (progress < Learned::stand) return true;
    const int level = KivoGameData::sharedData()->getM_level();
    const auto gate = std::find_if(std::begin(kGates), std::end(kGates),
                                   [&](const Gate& one) { return one.level == level && one.until > progress; });
    const auto* fighters = CMercenaryDataManager::Instance();
    if (gate == std::end(kGates) || (gate->needsFighter && fighters->getArrangedList().empty())) return false;
    if (progress == Learned::heroDrawn && level == 8) return false;
    if (progress != Learned::storage) return true;
    const auto idle = fighters->getNonArrangedList();
    if (idle.size() != 1) return !idle.empty();
    return !fighters
                ->getNonArrangedNonUseMercFur({.except = idle.front()->localIndex, .expFood = true, .rankFood = true})
                .empty();
}

void UIMain::initGuideTutorial() {
    auto* tutorial = GuideTutorialManager::getInstance();
    auto* learned = GuideTutorialHelper::getInstance();
    learned->takeRwdCallBack();  // it would only come here again
    if (LevelUpManager::getInstance()->getM_bLevelUp()) return tutorial->purgeManager();  // its popup calls again
    learned->init();
    const int progress = learned->getProgressStep();
    constexpr int kOldPlayer = 4;  // whoever has come this far without it needs no second oven
    const bool isOldPlayer = KivoGameData::sharedData()->getM_level() >= kOldPlayer && progress == Learned::bread;
    tutorial->purgeManager();
    if (learned->isComplete() || isOldPlayer || !mayLearn(progress) || !m_pGameLayer) return initGuideStory(0);

    const Size window = engine::app().windowSize();
    Ptr<engine::Widget> guard = make<engine::Widget>(window);
    guard->setAnchor({0, 0});
    guard->setTakesTouches(true);
    m_pGameLayer->add(guard, Z::top);
    tutorial->setIsRun(true);
    showHudForTutorial();
    // The HUD itself is on no stage, so the guard keeps the time.
    guard->once(0.8f, {guard.get(), [hud = Weak<UIMain>(this), guard = guard.get(), progress] {
                           guard->removeFromParent();
                           if (hud) hud->startChapter(progress);
                       }});
}

void UIMain::showHudForTutorial() {
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->setMainUIAutoHideEnabled(false);
    if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->setMoveAllUI(true);
}

void UIMain::startChapter(int progress) {
    auto* tutorial = GuideTutorialManager::getInstance();
    tutorial->purgeManager();  // two calls, one right after the other, start it once
    for (const Chapter& chapter : chapters())
        if (chapter.until > progress) {
            const bool isAboutFarm = chapter.start == &UIMain::initFarmTutorial;  // all others point at what is in the shop
            if (!isAboutFarm && KivoGameData::sharedData()->getM_mapArea() == CIsometricMap::kFarm) onBtnAreaChange();
            tutorial->setIsRun(true);
            return (this->*chapter.start)(progress);
        }
}

namespace {

void endChapter() {
    KivoGameData::sharedData()->setGuideTutorialBlock(false);
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->setMainUIAutoHideEnabled(true);
    if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->setMoveAllUI(false);
}

}  // namespace

void UIMain::runChapter(GuideTutorial::Type type, int first, int last, Steps steps, Callback<> ended) {
    auto* tutorial = GuideTutorialManager::getInstance();
    // Without what an arrow is to point at, nobody could go on: then only the last word is said, if it is said here.
    const bool lacksTarget = std::any_of(steps.lower_bound(first), steps.end(), [](const auto& step) {
        return step.second.target && step.second.target().width <= 0;
    });
    if (lacksTarget && !steps.contains(last)) {
        tutorial->purgeManager();
        endChapter();
        return initGuideStory(0);
    }
    tutorial->init(type);
    tutorial->setLastStep(last);
    tutorial->setOnCompletedListener(std::move(ended));
    for (auto& [number, plan] : steps) tutorial->setObject(number, std::move(plan));
    tutorial->setStep(lacksTarget ? last : first);
    tutorial->run(KivoUtility::getGameScenePtr(), Z::hud);
}

Callback<> UIMain::rewardedEnd(int progress, int reward, std::function<void()> then) {
    return {
        this, [this, progress, reward, then] {
            endChapter();
            GuideTutorialHelper::getInstance()->runRewardPopup(progress, reward, {this, &UIMain::initGuideTutorial});
            if (then) then();
        }};
}

Callback<> UIMain::plainEnd(int progress) {
    return {this, [this, progress] {
                if (progress >= 0) GuideTutorialHelper::getInstance()->setProgressStep(progress, 0);
                endChapter();
                initGuideTutorial();
                QuestBook::getInstance()->make_next_quest(true);
            }};
}
