// Counting what the player does, for the quests that ask for it.
#include <algorithm>
#include <iterator>

#include "core/KivoUtilityScene.h"
#include "data/Player.h"
#include "data/furniture/FurnituresManager.h"
#include "data/levels/ShopExtendDataManager.h"
#include "data/quests/QuestKind.h"
#include "data/recipes/RecipeManager.h"
#include "state/ServerCalls.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerVisit.h"
#include "state/quests/DWMQuestManager.h"
#include "state/quests/QuestBook.h"
#include "state/recipes/RecipeInven.h"
#include "state/staff/ClerkInven.h"

using namespace questbook;

namespace {

// Of the kinds 1 to 90, these count for missions alone.
constexpr int kMissionsOnly[] = {7,  8,  9,  10, 11, 13, 14, 16, 17, 21, 22, 23, 26, 27, 28, 29, 30,
                                 31, 32, 33, 34, 35, 36, 37, 38, 39, 40, 43, 47, 49, 52, 60, 63};

// Kinds outside 1 to 90 never count for lines. Within that range the binary search decides, so
// kMissionsOnly must stay in ascending order or kinds would be missed: 12 is not in it and counts,
// while 13 is found and is left to the missions.
bool countsForLines(int kind) {
    constexpr int kLastKind = 90;
    return kind >= 1 && kind <= kLastKind &&
           !std::binary_search(std::begin(kMissionsOnly), std::end(kMissionsOnly), kind);
}

// Whoever has the largest there is would wait for a larger one for ever.
bool isShopLargest() {
    // Only the rows of floor 1 are compared, against the level that the player's shop has at index
    // 0. One row with a higher level is enough for a no.
    const auto& sizes = ShopExtendDataManager::getInstance()->getAllList();
    return std::ranges::none_of(sizes, [](const ShopExtendData& size) {
        return size.floor == 1 && size.shopLevel > PlayerFloors::sharedData()->getM_shopLevel(0);
    });
}

// How far an objective is by what the shop already has, whenever that was done.
int alreadyThere(const QuestObjective& objective) {
    // The answer is a progress to compare with the present one, which the objective itself keeps:
    // nothing is written here. Callers have to cap it, since placed furniture may come out above
    // the goal.
    const int target = objective.target;
    const auto all = [&](bool done) { return done ? objective.goal : objective.progress; };
    // On a visit, or without a floor, a larger shop falls through to the end and keeps the
    // progress it has.
    const bool isHome = KivoUtility::floorNode() && !isVisiting();
    // Target 0 asks for no particular level, so it is met from the start only when no larger shop
    // is left. A target of 3 is met from level 3 on.
    if (objective.kind == questLargerShop && isHome)
        return all(target > 0 ? PlayerFloors::sharedData()->getM_shopLevel(0) >= target : isShopLargest());
    // Without a target there is no recipe, piece or clerk to look up, and only what is counted
    // from now on helps.
    if (target <= 0) return objective.progress;
    const auto* recipes = RecipeInven::getInstance();
    switch (objective.kind) {
        case questLearn: return all(recipes->getMyMaximumLevelById(target) > 0);
        case questMasterRecipe: {
            // Without the test for best > 0, a recipe that has no highest level would pass as
            // mastered, because level 0 is not below 0.
            const int best = RecipeManager::getInstance()->getRecipeMaxLevelByRcNum(target);
            return all(best > 0 && recipes->getMyMaximumLevelById(target) >= best);
        }
        case questLearnSpecial: return all(recipes->getMyMaximumLevelById(target, true) > 0);
        case questFurnitureOfKind: return all(player::isFull(target));
        case questFurniture: {
            const FurnitureData* piece = FurnituresManager::getInstance()->getItemByID(target);
            return all(piece && player::isFull(piece->kind));
        }
        // All or nothing: with a goal of 3, two standing pieces leave the progress alone, and
        // three return 3. shownProgress tells the player about the two.
        case questManyFurniture: {
            const int placed = player::standing(target);
            return placed >= objective.goal ? placed : objective.progress;
        }
        case questHire: return all(ClerkInven::getInstance()->getClerkDataByNpcID(target));
        default: return objective.progress;
    }
}

// Each counted unit is a request of its own, so none goes out that the mission no longer needs, also while the answers
// to others are still to come.
void countForMissions(int kind, int target, int amount) {
    // Works on every mission of this kind, whether or not a quest line has counted the same deed.
    auto* missions = DWMQuestManager::getInstance();
    for (const DWMQuestData& mission : missions->quests()) {
        if (mission.kind != kind) continue;
        // For these two kinds the target is a minimum: a mission with target 3 takes a deed with
        // target 5, but not one with target 2. Other kinds need the exact target, unless their
        // kind ignores targets.
        const bool atLeast = kind == questOrder || kind == questOrderPart;
        const bool fits = DWMQuestManager::isOnlyCheckKind(kind) || target == mission.target ||
                          (atLeast && target > mission.target);
        // A deed of 4 units for a mission at 3 of 5 gives 2, so two requests go out and the
        // mission stands at 5. A mission already at its goal gives 0 or less and sends nothing.
        const int needed = fits ? std::min(amount, mission.goal - mission.progress) : 0;
        for (int i = 0; i < needed; ++i) server::countForMission(mission.quest_index);
        // Raised here at once and not when the server answers, so that the next deed works with
        // the smaller remainder.
        if (needed > 0) missions->getDWMDataByIdx(mission.quest_index)->progress += needed;
    }
}

}  // namespace

// Runs in three steps: raise the objectives and note which lines moved, put those lines into the
// sent state, then report them all in one request. The missions are counted last and do not depend
// on whether a line moved.
void QuestBook::Change_Quest_Value(int kind, int target, int amount) {
    std::vector<int> changed;
    // The test of the kind stands in the loop's condition, so a kind for missions alone skips the
    // lines entirely.
    for (int number = 1; number <= kLines && countsForLines(kind); ++number) {
        QuestStateData& state = *line(number);
        if (!state.counts() || state.isLocked) continue;
        bool isCounted = false;
        for (QuestObjective& objective : state.quest->objectives) {
            // An objective with target 0 takes any target of its kind. Finished objectives are
            // passed over, so a repeated deed sends no further report for them.
            if (objective.kind != kind || (objective.target != 0 && objective.target != target) || objective.isDone())
                continue;
            // The cap has to come first, because the clamp below needs a lower bound that is not
            // above the goal.
            objective.progress = std::min(objective.goal, objective.progress + amount);
            // Adds what the shop already has. With a goal of 3 and nothing counted yet, placing
            // one piece gives 1; if three now stand there, alreadyThere returns 3 and the
            // objective is finished. With fewer it returns the 1 just counted.
            objective.progress = std::clamp(alreadyThere(objective), objective.progress, objective.goal);
            isCounted = true;
        }
        // Noted once per line, even if the deed raised more than one of its objectives.
        if (isCounted) changed.push_back(number);
    }
    std::vector<QuestData*> reports;
    for (int number : changed) {
        QuestStateData& state = *line(number);
        // Keeps which state the line belongs to apart from being sent: paid if an objective was
        // bought with cash, otherwise seen.
        state.returnState = state.paidObjective ? linePaid : lineSeen;
        set_cur_quest_state(number, lineSent);
        reports.push_back(state.quest.get());
    }
    if (!reports.empty()) server::reportQuests(reports);
    countForMissions(kind, target, amount);
}

// Furniture that stood there before counts only once there is enough of it. But whoever is asked for a third piece reads
// that he has two. It never looks done before it is.
int QuestBook::shownProgress(const QuestObjective& objective) {
    // Only for display, nothing is stored. With a goal of 3 and a progress of 0, two standing
    // pieces show 2, and five also show 2, because the upper bound is the goal less one.
    if (objective.kind != questManyFurniture || objective.isDone()) return objective.progress;
    return std::clamp(player::standing(objective.target), objective.progress, objective.goal - 1);
}

// Looks again at what the player already has, without a new deed. Returns true, and reports the
// line, only if some objective went up.
bool QuestBook::ReComputeQuest(int number) {
    QuestData* quest = get_cur_quest(number);
    if (!quest) return false;
    bool isRaised = false;
    for (QuestObjective& objective : quest->objectives) {
        if (objective.isDone()) continue;
        // Capped because standing pieces may outnumber the goal. The maximum below keeps progress
        // that was counted earlier from being lost.
        const int has = std::min(alreadyThere(objective), objective.goal);
        isRaised = isRaised || has > objective.progress;
        objective.progress = std::max(objective.progress, has);
    }
    if (isRaised) report(number, lineSeen);
    return isRaised;
}

// Finishes one objective for cash. `objective` counts from 1, so 1 means index 0. A line without a
// quest, or an objective that is missing or already full, returns false before anything is
// changed.
bool QuestBook::Update_Quest_Cash(int number, int objective) {
    QuestStateData* state = line(number);
    QuestObjective* paid = state && state->quest ? at(state->quest->objectives, objective - 1) : nullptr;
    if (!paid || paid->progress >= paid->goal) return false;
    state->quest->s_read = true;
    state->quest->s_cash_used = paid->cash;
    // Change_Quest_Value reads this later: as long as it is not 0, the line's return state is
    // paid.
    state->paidObjective = objective;
    // Must be taken before the progress is overwritten with the goal in the next step.
    state->progressBefore = paid->progress;
    paid->progress = paid->goal;
    report(number, linePaid);
    return true;
}

// False also when the line has no quest, so a no does not mean that one is still running. IsQuest
// answers that.
bool QuestBook::IsQuestOK(int number) const {
    const QuestData* quest = get_cur_quest(number);
    return quest && quest->isDone();
}

bool QuestBook::IsQuest(int number) const {
    const QuestData* quest = get_cur_quest(number);
    // line(number) is dereferenced only after a quest was found for that number.
    return quest && line(number)->story > 0 && !quest->isDone();
}

// Finished objectives match too: it asks which kinds the current quests contain, not what is left
// to do.
bool QuestBook::IsLiveQuestKind(int kind) const {
    return std::any_of(m_quest_state.begin(), m_quest_state.end(), [kind](const QuestStateData& state) {
        return state.story > 0 && state.quest &&
               (state.quest->objectives[0].kind == kind || state.quest->objectives[1].kind == kind);
    });
}

std::vector<int> QuestBook::getQuestTargetNumberListByQuestKind(int kind) const {
    constexpr int kThings[] = {1, 2, 52, 65, 70, 71, 75};  // kinds whose targets can be marked in lists
    // Stays empty for kinds outside the list. Otherwise it gathers each target once, from
    // unfinished objectives only, and leaves out target 0, which names no single thing.
    std::vector<int> targets;
    if (std::find(std::begin(kThings), std::end(kThings), kind) == std::end(kThings)) return targets;
    for (const QuestStateData& state : m_quest_state) {
        if (!state.counts()) continue;
        for (const QuestObjective& objective : state.quest->objectives)
            if (objective.kind == kind && !objective.isDone() && objective.target > 0 &&
                std::find(targets.begin(), targets.end(), objective.target) == targets.end())
                targets.push_back(objective.target);
    }
    return targets;
}

bool QuestBook::questTargetMatch(int kind, int target) const {
    // Narrower than the list it searches: the other kinds marked there get a no here.
    if (kind != questOrderMaterial && kind != questMake) return false;
    const auto targets = getQuestTargetNumberListByQuestKind(kind);
    return std::find(targets.begin(), targets.end(), target) != targets.end();
}
