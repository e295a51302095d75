/*
 * Asks the player to confirm a purchase or sale in decoration mode, and takes the answer. open()
 * picks the kind of question from the item's currency and the pending action, gets the amount from
 * priceOf(), and for the purchase of a single piece adds what it earns and what else it needs.
 * Item, action and popup state all live in GameSceneDeco, so m_popupAction has to be set before
 * open() runs. The answer arrives in processTouchPopupBuySell(), which finds decoration mode again
 * through the game scene and passes a yes on to GameSceneDecoProcess.
 */
#include "screens/decoration/GameSceneDecoPopup.h"

#include <algorithm>

#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/furniture/ShopInShopDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "data/staff/NpcManager.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/people/BakingManager.h"
#include "screens/decoration/GameSceneDecoProcess.h"
#include "screens/dialogs/PopupTwoButton.h"
#include "screens/recipes/RecipeDPInfo.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerTables.h"
#include "state/recipes/RecipeInven.h"
#include "state/staff/ClerkInven.h"
#include "ui/Popups.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace {

// A shop in the shop looks like any decoration.
std::string earningsOf(int type) {
    constexpr int kGold = 0;
    const ShopInShopData* corner = ShopInShopDataManager::getInstance()->getItemByObjectNum(type);
    // Only gold awards give an hourly figure; the test on hours also keeps the division below from
    // dividing by zero. An empty answer adds nothing to the notice.
    if (!corner || corner->awardType != kGold || corner->hours < 1) return "";
    return textOf("DECO_EARNS", KivoUtility::getPriceString(corner->awards[0] / corner->hours));
}

// What the first piece of a sort is no use without, and what that costs; of a machine, until there is a recipe for it.
std::string alsoNeeded(int kind) {
    std::string needs;
    // Names are joined by commas, and a price goes in brackets only when it is above 0, so callers
    // pass 0 for things to be named without a price.
    const auto add = [&needs](const std::string& name, int64_t price) {
        needs += (needs.empty() ? "" : ", ") + name;
        if (price > 0) needs += " (" + KivoUtility::getPriceString(price) + ")";
    };
    const int level = PlayerMoney::sharedData()->getM_level();
    // Names the first match in the catalogue that has a price and that the player's level allows,
    // and only while no floor holds a piece of that kind. If the level allows none, the notice
    // stays silent about it.
    const auto addPiece = [&](int needed) {
        const FurnitureData* piece = FurnituresManager::getInstance()->findIf(
            [=](const FurnitureData& one) { return one.kind == needed && one.price > 0 && one.level <= level; });
        if (piece && CFurnitureMng::sharedMng()->getCountFurnitureKind(needed, CFurnitureMng::kAnyFloor) < 1)
            add(piece->name, piece->price);
    };
    const auto addClerk = [&](int job) {
        const auto& clerks = ClerkInven::getInstance()->clerkList();
        const NpcData* person = NpcManager::getInstance()->getNpcDataCanHire(level, job);
        if (person && std::ranges::find(clerks, job, &ClerkData::m_job) == clerks.end())
            add(NpcManager::getJobName(job), person->costGold);
    };
    // Where guests sit down, somebody brings them what the tap gives.
    constexpr int kSeating[] = {kindTable, kindChair, kindBeverage};
    // Each of the three needs the other two: for a table, with nothing else owned, the notice
    // names a chair, a drinks machine and a waitress.
    if (std::ranges::find(kSeating, kind) != std::end(kSeating)) {
        for (const int other : kSeating)
            if (other != kind) addPiece(other);
        addClerk(jobWaitress);
    }

    const RecipeInven& book = *RecipeInven::getInstance();
    const SpecialRecipeData* special = SpecialRecipeDataManager::getInstance()->getItemByIdx(0);
    if (kind == kindSpecialRecipe && special && book.specialRecipes().empty())
        add(textOf("DECO_A_RECIPE"), special->cost);

    const int recipeKind = BakingManager::getRecipeKindByFurKind(kind);
    const RecipeData* recipe = RecipeManager::getInstance()->findIf(
        [=](const RecipeData& one) { return one.kind == recipeKind && RecipeManager::isLearnable(one); });
    // Once a recipe of the machine's kind is known, none of its needs are listed. The same goes
    // when the recipe found costs no gold.
    const bool isNew = CFurnitureUtil::isBakingFurniture(kind) && !book.hasRecipeOfKind(recipeKind);
    if (isNew && recipe && recipe->costGold > 0) {
        addClerk(BakingManager::getJobTypeByFurKind(kind));
        add(textOf("DECO_A_RECIPE"), recipe->costGold);
        addPiece(BakingManager::getStandKindByRecipeKind(recipeKind));
        for (const RecipeMtrl& material : recipe->materials)
            if (const MaterialNeed need(material); need.row && need.held < 1) add(need.name(), 0);
    }
    return needs.empty() ? "" : textOf("DECO_ALSO_NEEDED", needs);
}

}  // namespace

int64_t GameSceneDecoPopup::priceOf(GameSceneDeco& deco) {
    const DecoItem& item = deco.m_item;
    // Hearts count only for an item without a gold price. This comes before the tutorial test, so
    // a heart price is shown even then.
    if (item.gold < 1 && item.heart > 0)
        return int64_t{item.heart} * deco.getM_decoProcess().countOf(deco.m_popupAction);
    // At a tutorial step a gold item is shown as free, in line with pay(), which then takes no
    // gold.
    if (GameSceneDeco::tutorialStep() != 0) return 0;
    const int price = item.gold >= 1 ? item.gold : item.cash;
    if (deco.m_popupAction != GameSceneDeco::kSell)
        return int64_t{price} * deco.getM_decoProcess().countOf(deco.m_popupAction);
    // A sale brings a tenth, rounded down: 1259 gold gives 125. A cash price is first turned into
    // gold at the rate for the player's level, so 20 cash at a rate of 150 gives 20 * 150 / 10 =
    // 300.
    if (item.gold >= 1) return price / 10;
    return static_cast<int64_t>(
        price * static_cast<double>(PlayerTables::getExchangeRate(PlayerMoney::sharedData()->getM_level())) / 10);
}

void GameSceneDecoPopup::open(GameSceneDeco& deco) {
    // Kinds of question: by what is paid with, for one and for a whole floor; and one for sales.
    enum { kCash = 5, kGold = 6, kHearts = 7, kWholeFloor = 3, kSale = 11 };
    const DecoItem& item = deco.m_item;
    const bool hearts = item.gold < 1 && item.heart > 0;
    int kind = item.gold >= 1 ? kGold : hearts ? kHearts : kCash;
    // The whole-floor kinds lie three above the single ones: cash 5 becomes 8, gold 6 becomes 9,
    // hearts 7 becomes 10.
    if (deco.m_popupAction == GameSceneDeco::kBuyWholeFloor) kind += kWholeFloor;
    if (deco.m_popupAction == GameSceneDeco::kSell && !hearts) kind = kSale;

    auto* question = openPopup(new PopupTwoButton(kind), {.tag = Tag::question, .z = Z::screen});
    question->initItemBuyWithID(item.image, priceOf(deco), item.frames, item.frameTime, hearts ? -1 : item.infoKind);
    const std::string more = earningsOf(deco.itemType()) + alsoNeeded(item.infoKind);
    if (!more.empty() && deco.m_popupAction == GameSceneDeco::kBuy) question->addNotice(more);
    auto* tutorial = GuideTutorialManager::getInstance();
    // The yes button is registered before resume(), so that the tutorial has its target when it
    // goes on.
    tutorial->setObject(
        GuideTutorial::StandStep::confirmPurchase,
        {GuideTutorial::boxOf(question->yesButton()), {question, [question] { question->answered(true); }}});
    tutorial->resume();
}

void GameSceneDecoPopup::processTouchPopupBuySell(bool cancelled) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    const Ptr<GameSceneDeco> deco = floor ? floor->getM_gameDeco() : nullptr;
    // Only an open question takes an answer; a second one finds the state already changed and is
    // dropped.
    if (!deco || deco->m_popupState != GameSceneDeco::kConfirms) return;
    // Cleared before the purchase runs, because pay() may set kLacksGold or kLacksCash, which a
    // later reset would wipe out.
    deco->m_popupState = GameSceneDeco::kNone;
    if (!cancelled) deco->getM_decoProcess().processPopupSelectYes();
}
