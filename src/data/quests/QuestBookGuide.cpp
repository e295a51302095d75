// The first lessons of the story: what has to be there for each, and the arrow that points at what to touch.
#include "core/KivoUtility.h"
#include "data/items/InventoryItemDataManager.h"
#include "data/quests/QuestBook.h"
#include "data/quests/QuestCodes.h"
#include "data/recipes/RecipeInven.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/people/SellingManager.h"
#include "scene/GameScene.h"

using namespace questbook;

namespace {

struct Lesson {
    bool (*isDone)();
    int kind, target;        // what it counts as; target 0: the quest's own
};

constexpr int kFlourNeeded = 40, kJoon = 2, kRolls = 501, kOven = 12003, kStand = 22006;

const Lesson kLessons[kTutorials] = {
    {[] { return InventoryItemDataManager::getInstance()->getItemTotalCount(0, kFirstMaterial) >= kFlourNeeded; }, 1, 1},
    {[] { return SellingManager::getInstance()->selling_isReaminBread(); }, 2, 0},
    {[] {
         const GameScene* scene = KivoUtility::getGameScenePtr();
         return scene && scene->getClerkDataByNpcID(kJoon);
     }, 25, kJoon},
    {[] { return RecipeInven::getInstance()->getMyMaximumLevelById(kRolls) > 0; }, 3, kRolls},
    {[] { return CFurnitureMng::sharedMng()->getCountFurniture(kOven) > 0; }, 68, kOven},
    {[] { return CFurnitureMng::sharedMng()->getCountFurniture(kStand) > 0; }, 68, kStand},
};

}  // namespace

bool QuestBook::isCompleteTutorial(int story) {
    const QuestData* quest = get_cur_quest(kMainLine);
    if (!quest || story < 1 || story > kTutorials || !kLessons[story - 1].isDone()) return false;
    const Lesson& lesson = kLessons[story - 1];
    Change_Quest_Value(lesson.kind, lesson.target ? lesson.target : quest->objectives[0].target, 1);
    return true;
}
