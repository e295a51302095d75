// What was earned on the floor, when it does not go along with other requests, and the screens that follow a save.
#include <algorithm>
#include <utility>

#include "commands/KivoCallBack.h"
#include "commands/account/KivoSendDataUser.h"
#include "core/KivoUtilityScene.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "network/PlayerRequest.h"
#include "screens/decoration/UICollection.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "state/KivoGameData.h"
#include "state/quests/QuestBook.h"
#include "state/recipes/RecipeSetManager.h"

namespace {

void addHearts(KivoGameData& player, int hearts) {
    // The player's count never falls below 0: with 3 hearts, a change of -5 leaves 0. The callers
    // put the change into their reports unclamped, as -5.
    player.setM_socialHeart(std::max(0, player.getM_socialHeart() + hearts));
}

}  // namespace

void KivoSendDataUser::callSaveActivityArray(int gold, int exp, int hearts) {
    KivoGameData& player = *KivoGameData::sharedData();
    // Hearts change at once, and are then added to one of two tallies: `pending` while activity is
    // recorded, `deferred` otherwise. Both steps come before `saveSaveActivity`, so the tally
    // already includes these hearts when that runs.
    addHearts(player, hearts);
    (player.recordsActivity ? player.pending : player.deferred).hearts += hearts;
    player.saveSaveActivity(gold, exp);
}

void KivoSendDataUser::callSaveActivityNew(int gold, int exp, const engine::Value& items, int hearts, bool now) {
    // A report without items carries one pair of zeros, [["0", "0"]], in place of an empty list,
    // so the place for items is filled in every report.
    const engine::Value none = engine::ValueList{engine::ValueList{"0", "0"}};
    KivoGameData& player = *KivoGameData::sharedData();
    // Gold, experience and hearts are credited here before it is decided how the report travels.
    // The player sees them at once, also when the report has to wait.
    player.addGold(gold);
    player.addEXP(exp);
    addHearts(player, hearts);
    const engine::Value& found = items.empty() ? none : items;

    // Sends this report alone. Reports that wait in `unsentReports` are left there until a later
    // call brings items without `now`.
    if (now)
        return PlayerRequest("saveactivity", Procedure::user,
                             {std::to_string(gold), std::to_string(exp), found, std::to_string(hearts)})
            .send(&KivoCallBack::callBackSaveActivity);
    // The current report joins the queue first, so that the sums and the item lists below include
    // it.
    player.unsentReports.push_back({gold, exp, hearts, found});
    if (items.empty()) return;  // the next one with items takes it along
    // One request covers the whole queue. A waiting report of 10 gold, 1 exp and 0 hearts and a
    // new one of 5, 2 and 1 give 15, 3 and 1.
    ActivityReport sum;
    for (const ActivityReport& report : player.unsentReports) {
        sum.gold += report.gold;
        sum.exp += report.exp;
        sum.hearts += report.hearts;
    }
    PlayerRequest r("saveactivity", Procedure::user, {sum.gold, sum.exp});
    // `std::exchange` empties the queue while the loop runs over the old contents, so no report is
    // sent twice. Each report adds its own item list, oldest first; two reports thus give five
    // values: gold, exp, two lists, hearts.
    for (const ActivityReport& report : std::exchange(player.unsentReports, {})) r.data.push_back(report.items);
    // Hearts must be added after the loop, since they are the last value and their position
    // depends on the number of reports.
    r.data.push_back(sum.hearts);
    r.send(&KivoCallBack::callBackSaveActivity);
}

void KivoSendDataUser::callSaveActivityToServer(tActivityNextMenuType next, int a1, int a2, int a3) {
    GameScene* const floor = KivoUtility::getGameScenePtr();
    UIMain* const hud = KivoUtility::getUIMain();
    // The floor or its controls may not exist at this moment, and both are used below without
    // another test. In that case, or while activity is not recorded, no screen opens.
    if (!floor || !hud || !KivoGameData::sharedData()->recordsActivity) return;
    switch (next) {
        case kNextQuests: return QuestBook::getInstance()->OpenQuestIconMenu(a1);
        case kNextCashShop: return floor->onStartAddCashGold(a1);
        case kNextTraining: return floor->onStartTrainingScene(a1, a2);
        case kNextRecipeCreate:
            // The cast gives null both when no furniture has this key and when it is of another
            // kind; the screen then stays closed.
            if (auto* piece = dynamic_cast<CFurnitureMake*>(CFurnitureMng::sharedMng()->getFurniture(a1)))
                floor->onStartRecipeCreate(piece, a2);
            return;
        case kNextDecoShop: floor->onStartDecoShop(a1); return;
        case kNextDecoShopKind: return floor->onStartDecoShop(a1, 0);
        case kNextEmployee: return floor->onStartEmployee(a1, a2, -1);
        // Here `a1` is a yes or no by its sign: 0 and above give true, a negative value gives
        // false.
        case kNextRecipe: return floor->onStartRecipe(a1 >= 0, a2, a3, false);
        case kNextCollection: {  // of the set that brings this recipe
            // Recipe 0 stands for no recipe and is not looked up. Then, and when no set rewards
            // the recipe, the collection opens with -1 in place of a set number.
            const RecipeSetData* set = a1 == 0 ? nullptr : RecipeSetManager::getInstance()->getItemByRewardRcId(a1);
            return UICollection::open(set ? set->setNum : -1);
        }
        case kNextCollect: return floor->onStartCollect(a1);
        case kNextFriend: return floor->processForVisitingFriend();
        case kNextDelivery:
        case kNextDeliveryList: return floor->onStartDelevery();
        case kNextRanking: return floor->onStartRanking();
        case kNextMercenary: return hud->onClickMercenary(true);
        case kNextInventory: return hud->onBtnInventory();
        case kNextMaterialShop: return floor->getGameUI()->onBtnMtrlShop();
        case kNextOrders: return hud->onBtnFourniture();
        case kNextSpecialRecipe:
        case kNextSpecialRecipeToo: return hud->onBtnSpecialRecipe(0);
        case kNextKiosk: return hud->onClickKiosk();
        // The numbering has gaps, such as 8 between `kNextEmployee` and `kNextRecipe`. A number
        // without a name matches no case and opens nothing. As there is no default, a compiler
        // that checks switches can point out a new name that is not handled.
        case kNextNothing: return;
    }
}
