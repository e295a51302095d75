/*
 * Applies the server's answers about display stands: goods put up from the bag or from production,
 * taken back, sold, and paid out. Putting goods up starts a sale from the values in the request's
 * echo, and the paths that end a sale for money also close what a part-timer had open there. The
 * stand is looked up for each answer and may be gone, so inventory, push requests and part of the
 * news are handled outside that check.
 */
#include "commands/recipes/KivoCallBackStand.h"

#include "commands/account/KivoSendDataPush.h"
#include "commands/recipes/StandAnswer.h"
#include "commands/staff/KivoSendDataTraining.h"
#include "core/News.h"
#include "data/quests/QuestKind.h"
#include "map/effects/EffectKind.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/icons/CIconCollecting.h"
#include "map/icons/CIconFurnitureStandMng.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/items/RecipeMtrlInven.h"
#include "state/items/TrainingInven.h"
#include "state/player/PlayerClock.h"
#include "state/recipes/RecipeInven.h"

namespace {

// The first five places describe the sale, which makes kSaleValues, at 5, also the least length of
// an echo that can be read. The maker lies further on, at place 8, and may be missing.
enum {
    kPiece,
    kRecipe,
    kLevel,
    kCount,
    kPeriod,
    kSaleValues,
    kMaker = 8
};  // of the echo when goods are put on a stand

// The echo must hold at least kSaleValues values. The start is the game's own current date, not
// one from the server.
FurnitureSelling::Sale saleOf(Row asked, int makerId) {
    return {asked.integer(kRecipe), asked.integer(kLevel), asked.integer(kCount), asked.number(kPeriod),
            PlayerClock::sharedData()->getM_todayDate(), makerId};
}

// The sale is over, and with it what a part-timer wanted to do here, or has done.
void settleHelp(int key) {
    // The request is found by the key of the furniture. One still unanswered is refused, one being
    // worked on is completed, and other states are left as they are.
    const auto* request = TrainingInven::getInstance()->getReceiveRequest(key);
    if (!request) return;
    if (request->state == TrainingRequest::kRequested)
        KivoSendDataTraining::callDataTrainingRefuse(request->friendNo, request->requestKey);
    else if (request->state == TrainingRequest::kWorking)
        KivoSendDataTraining::callDataTrainingComplete(*request);
}

void useMaterials(const RecipeData& recipe) {
    auto* stock = RecipeMtrlInven::getInstance();
    // Entries with a quantity of 0 use nothing and are skipped.
    for (const RecipeMtrl& need : recipe.materials)
        if (need.quantity > 0) stock->consume(need.no, need.quantity);
}

}  // namespace

// --- Goods come onto a stand, and back from it

void KivoCallBackStand::callBackRecipeDisplayFromInventory(CommonMap reply) {
    if (!reply->okAtHome()) return;
    const Row asked = reply->asked();
    // Goods from the bag have no maker to name, so -1 is passed.
    if (auto* stand = pieceOf<FurnitureFuncStand>(reply); stand && asked.size() >= kSaleValues)
        stand->startSale(saleOf(asked, -1));
    InventoryItemDataManager::getInstance()->sync(reply->data());  // now nothing is on its way to the stand any more
    KivoSendDataPush::callBreadPushSoldout();
    news::tell(InventoryUsed{});
    news::tell(GoodsDisplayed{});
    news::tell(Deed{questDisplay});
}

void KivoCallBackStand::callBackStandDisplay(CommonMap reply) {
    if (!reply->okAtHome()) return;
    const Row asked = reply->asked();
    if (asked.size() >= kSaleValues) {
        const int recipe = asked.integer(kRecipe);
        if (auto* stand = pieceOf<FurnitureFuncStand>(reply)) {
            stand->startSale(saleOf(asked, asked.integer(kMaker, -1)));
            // The materials come from the recipe as the player owns it, at its level there;
            // without such an entry none are used.
            if (const auto* owned = RecipeInven::getInstance()->getRecipe(recipe)) useMaterials(*owned->recipeData);
            RecipeInven::getInstance()->addMakeCount(recipe);
        }
        news::tell(RecipeBegun{recipe, 1, false});
    }
    KivoSendDataPush::callBreadPushSoldout();
}

void KivoCallBackStand::callBackStandRecipeTake(CommonMap reply) {
    enum { kLeft = 1, kLeftPeriod };
    if (!reply->okAtHome()) return;
    const Row data = reply->data(), asked = reply->asked();
    // Done before the stand is looked up, so the goods reach the bag even if the stand is gone.
    InventoryItemDataManager::getInstance()->sync(data.row(1));
    if (auto* stand = pieceOf<FurnitureFuncStand>(reply)) {
        // If 4 pieces are left, a new sale of 4 starts with the same recipe, level and maker, but
        // with the remaining period and the server's date from the data. With 0 left, the stand is
        // cleared.
        if (asked.number(kLeft) > 0)
            stand->startSale({stand->recipeId(), stand->recipeLevel(), asked.integer(kLeft), asked.number(kLeftPeriod),
                              data.text(0), stand->getMakeNpcIDForDB()});
        else
            stand->soldItem(-1);  // nothing is on it any more
    }
    news::tell(GoodsTaken{});
}

// --- The sale ends, and the player takes in the money

void KivoCallBackStand::callBackStandSell(CommonMap reply) {
    const Row asked = reply->asked();
    auto* stand = pieceOf<FurnitureFuncStand>(reply);
    if (!reply->okAtHome() || asked.size() != 2 || !stand) return;
    // With 5 left and 2 sold, 3 remain; with 1 left and 2 sold the result is held at 0, because -1
    // is what clears a stand.
    stand->soldItem(std::max(0, stand->getRemainCntForDB() - asked.integer(1)));
}

void KivoCallBackStand::callBackStandCollectNew(CommonMap reply) {
    const int64_t gold = reply->data().number(0);
    if (!reply->okAtHome() || reply->asked().size() != 1) return;
    if (auto* stand = pieceOf<FurnitureFuncStand>(reply)) {
        if (CIconCollecting* bubble = CIconFurnitureStandMng::sharedMng()->getIconWithTargetFurniture(stand)) {
            // The bubble takes a plain int, while gain() below gets the full 64-bit amount. Stands
            // give no experience, hence the 0.
            bubble->setRewards(static_cast<int>(gold), 0);
            bubble->callBackCollecting();
        }
        stand->completeCollecting();
        settleHelp(stand->getKeyForDB());
        news::tell(Deed{questCollectSales, stand->getKind()});
    }
    // Outside the lookup, so the gold is booked even when the stand is not found.
    gain(gold, 0);
}

void KivoCallBackStand::callBackStandSellInstantNew(CommonMap reply) {
    if (!reply->okAtHome()) return;
    const int64_t gold = reply->data().number(0);
    if (auto* stand = pieceOf<FurnitureFuncStand>(reply)) {
        // The effect is chosen while the sale is still on the stand, before soldItem() clears it.
        dropFrom(*stand, stand->getBuffItemIDForDB() > 0 ? EffectKind::specialGold : EffectKind::gold, gold, kRightOf);
        gain(gold, 0);
        stand->soldItem(-1);
        settleHelp(stand->getKeyForDB());
        news::tell(Deed{questCollectSales, stand->getKind()});
    }
    KivoSendDataPush::callBreadPushSoldout();
}
