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
    if (progress == Learned::heroDrawn && level == 8) return false;  // he is taught the rest at the next level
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

    StoryDataManager::getInstance()->loadResources();  // the story goes on when the lessons end
    const Size window = engine::app().windowSize();
    Ptr<engine::Widget> guard = make<engine::Widget>(window);
    guard->setAnchor({0, 0});
    guard->setTakesTouches(true);
    m_pGameLayer->add(guard, Z::top);
    if (m_dueChapter) m_dueChapter->removeFromParent();  // two calls, one right after the other, start it once
    m_dueChapter = guard;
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

namespace {

void freeHud() {
    KivoGameData::sharedData()->setGuideTutorialBlock(false);
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->setMainUIAutoHideEnabled(true);
    if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->setMoveAllUI(false);
}

}  // namespace

void UIMain::startChapter(int progress) {
    auto* tutorial = GuideTutorialManager::getInstance();
    tutorial->purgeManager();
    const auto& all = chapters();
    const auto due = std::ranges::find_if(
        all, [=](const Chapter& one) { return GuideTutorial::chapterOf(one.type).learned > progress; });
    if (due == all.end()) return;
    const GuideTutorial::Type type = due->type;
    // They point at pieces of the shop, or at what is sold for it; all others begin wherever the player is at work.
    const bool needsShop = type != GuideTutorial::kFarm &&
                           (GuideTutorial::chapterOf(type).isRewarded() || type == GuideTutorial::kPackCenter);
    if (needsShop && KivoGameData::sharedData()->getM_mapArea() == CIsometricMap::kFarm) onBtnAreaChange();
    tutorial->setIsRun(true);
    tutorial->init(type);
    tutorial->setOnCompletedListener({this, [this, type] { endChapter(type); }});
    (this->*due->start)(progress);
    // Without what an arrow is to point at, nobody could go on: he gets his reward, or is left alone.
    const bool canPoint = tutorial->canPoint();
    if (!canPoint && !GuideTutorial::chapterOf(type).isRewarded()) {
        tutorial->purgeManager();
        freeHud();
        return initGuideStory(0);
    }
    if (!canPoint) tutorial->setLastStep();
    tutorial->run(KivoUtility::getGameScenePtr(), Z::hud);
}

void UIMain::endChapter(GuideTutorial::Type type) {
    const GuideTutorial::Chapter& chapter = GuideTutorial::chapterOf(type);
    auto* learned = GuideTutorialHelper::getInstance();
    freeHud();
    if (chapter.isRewarded()) {
        learned->runRewardPopup(chapter.learned, chapter.row, {this, &UIMain::initGuideTutorial});
    } else {
        if (learned->getProgressStep() < chapter.learned) learned->setProgressStep(chapter.learned, 0);
        initGuideTutorial();
    }
    if (chapter.learned >= Learned::stand) QuestBook::getInstance()->make_next_quest(true);
}
