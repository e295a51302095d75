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
#include "state/KivoRuleData.h"
#include "state/levels/LevelUpManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "state/player/PlayerOffers.h"
#include "state/player/PlayerVisit.h"
#include "state/quests/QuestBook.h"
#include "state/quests/StoryDataManager.h"
#include "ui/Tags.h"
#include "ui/UIBasePopup.h"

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

// It may hide itself again when the player is idle.
void freeHud() {
    PlayerNotes::sharedData()->setGuideTutorialBlock(false);
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->setMainUIAutoHideEnabled(true);
}

void leaveHud() {
    freeHud();
    if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->setMoveAllUI(false);
}

}  // namespace

void UIMain::initGuideStory(int trigger) {
    if (isVisiting()) return initGuideTutorial();  // both wait until he is home
    const int episode = PlayerNotes::sharedData()->getEpisodeStep(), step = PlayerNotes::sharedData()->getStoryStep();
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
            default: PlayerOffers::sharedData()->checkDailyBonus(); return;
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

const UIMain::Chapter* UIMain::chapterAfter(int progress) {
    const auto& all = chapters();
    const auto found = std::ranges::find_if(
        all, [=](const Chapter& one) { return GuideTutorial::chapterOf(one.type).learned > progress; });
    return found == all.end() ? nullptr : &*found;
}

// From the first shop on the chapters follow one another; later ones wait for a level, and some for fighters. Each
// waits until all is there that it asks for.
bool UIMain::mayLearn(int progress) {
    struct Gate {
        int level, until;
        bool needsFighter;
    };
    constexpr Gate kGates[] = {{6, Learned::stall, false}, {7, Learned::orders, false}, {8, Learned::recruiting, false},
                               {8, Learned::battle, true}, {9, Learned::gear, true},    {10, Learned::storage, false},
                               {11, Learned::all, true}};
    const Chapter* chapter = chapterAfter(progress);
    m_isLessonWaiting = false;
    if (!chapter) return false;
    bool hasAll = chapter->hasAll(progress);
    if (progress >= Learned::stand) {
        const int level = PlayerMoney::sharedData()->getM_level();
        const auto gate = std::find_if(std::begin(kGates), std::end(kGates),
                                       [&](const Gate& one) { return one.level == level && one.until > progress; });
        const bool isDrawn = progress == Learned::heroDrawn;  // and has no place yet: that is what comes next
        if (gate == std::end(kGates) || (isDrawn && level == 8)) return false;  // he is taught it at the next level
        if (gate->needsFighter && !isDrawn) hasAll &= !CMercenaryDataManager::Instance()->getArrangedList().empty();
    }
    m_isLessonWaiting = !hasAll;
    return hasAll;
}

void UIMain::beginWaitingLesson() {
    const GameScene* floor = KivoUtility::getGameScenePtr();
    const bool isFree = floor && floor->getGameState() == GameScene::kPlaying && !floor->isLeavingShop() &&
                        !floor->isMakingMode() && KivoUtility::isFloorAtRest() && UIBasePopup::popupCount == 0 &&
                        !isVisiting() && !StoryDataManager::getInstance()->getIsStory() &&
                        !GuideTutorialManager::getInstance()->getIsRun();
    if (m_isLessonWaiting && isFree && mayLearn(learnedSoFar())) initGuideTutorial();
}

void UIMain::initGuideTutorial() {
    auto* tutorial = GuideTutorialManager::getInstance();
    auto* learned = GuideTutorialHelper::getInstance();
    learned->takeRwdCallBack();  // it would only come here again
    if (LevelUpManager::getInstance()->getM_bLevelUp()) return tutorial->purgeManager();  // its popup calls again
    tutorial->purgeManager();
    freeHud();
    if (isVisiting()) return;                      // he comes by here again when he is home
    const int progress = learnedSoFar();           // as his own shop shows it
    if (learned->isComplete() || !mayLearn(progress) || !m_pGameLayer) return initGuideStory(0);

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
    if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->showMenu(false);  // her arrow opens it
}

void UIMain::startChapter(int progress) {
    auto* tutorial = GuideTutorialManager::getInstance();
    tutorial->purgeManager();
    const Chapter* due = chapterAfter(progress);
    if (!due) return;
    const GuideTutorial::Type type = due->type;
    // They point at pieces of the shop, or at what is sold for it; all others begin wherever the player is at work.
    const bool needsShop = type != GuideTutorial::kFarm &&
                           (GuideTutorial::chapterOf(type).isRewarded() || type == GuideTutorial::kPackCenter);
    if (needsShop && PlayerFloors::sharedData()->getM_mapArea() == CIsometricMap::kFarm) onBtnAreaChange();
    tutorial->setIsRun(true);
    tutorial->init(type);
    tutorial->setOnCompletedListener({this, [this, type] { endChapter(type); }});
    (this->*due->start)(progress);
    // Without what an arrow is to point at, nobody could go on: he gets his reward, or is left alone.
    const bool canPoint = tutorial->canPoint();
    if (!canPoint && !GuideTutorial::chapterOf(type).isRewarded()) {
        tutorial->purgeManager();
        leaveHud();
        return initGuideStory(0);
    }
    if (!canPoint) tutorial->setLastStep();
    tutorial->run(KivoUtility::getGameScenePtr(), Z::hud);
}

void UIMain::endChapter(GuideTutorial::Type type) {
    const GuideTutorial::Chapter& chapter = GuideTutorial::chapterOf(type);
    auto* learned = GuideTutorialHelper::getInstance();
    leaveHud();
    if (chapter.isRewarded()) {
        learned->runRewardPopup(chapter.learned, chapter.row, {this, &UIMain::initGuideTutorial});
    } else {
        if (learned->getProgressStep() < chapter.learned) learned->setProgressStep(chapter.learned, 0);
        initGuideTutorial();
    }
    if (chapter.learned >= Learned::stand) QuestBook::getInstance()->make_next_quest(true);
}
