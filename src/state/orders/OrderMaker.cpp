/*
 * Makes new orders from the tables for the player's level, and works out their rewards and prices.
 * make draws the goods and a story and fills a customer's order; makeDroneOrder calls it until
 * nine boxes come, then replaces the rewards with those of two steps. The order for the tutorial
 * skips the weighted draw and asks for one piece of something simple. Nothing is stored here: the
 * caller gets the order by value and has to put it on a board.
 */
#include "state/orders/OrderMaker.h"

#include <algorithm>
#include <cmath>

#include "core/KivoMath.h"
#include "core/Order.h"
#include "data/orders/FournitureSelectDataManager.h"
#include "data/orders/FournitureSelectItemDataManager.h"
#include "data/orders/FournitureStoryDataManager.h"
#include "state/KivoRuleData.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/WorldMapDataManager.h"

namespace {

using Goods = const FournitureSelectItemData*;

// By their weights, each at most once.
void draw(std::vector<Goods> from, int count, std::vector<Goods>& drawn) {
    for (; count > 0; --count) {
        const Goods one = pickWeighted(from, [](Goods goods) { return goods->selectPoint; });
        // The goods may run out before the count is reached, so the caller can get fewer than it
        // asked for.
        if (!one) return;
        drawn.push_back(one);
        std::erase(from, one);
    }
}

// First what belongs to every order of this sort, then anything else.
std::vector<Goods> drawGoods(const FournitureSelectData& row) {
    std::vector<Goods> all = FournitureSelectItemDataManager::getInstance()->getListByLevelAndDiffcult(row.difficulty),
                       drawn;
    const int count = KivoMath::sharedMath()->randomWithMinMax(row.speciesMin, row.speciesMax);
    for (const auto& fixed : row.fixItems) {
        std::vector<Goods> group = all;
        std::erase_if(group, [&](Goods goods) { return goods->orderGroup != fixed.group; });
        draw(std::move(group), fixed.count, drawn);
    }
    // Compares item and kind, not the row, so that another row for the same item can't bring it
    // into the order again below.
    for (const Goods taken : drawn)
        std::erase_if(all, [&](Goods goods) { return goods->mtrlId == taken->mtrlId && goods->kind == taken->kind; });
    // With a count of 4 and 2 fixed goods, 2 more are drawn. If the fixed ones already exceed the
    // count, the difference is negative and nothing is added.
    draw(std::move(all), count - static_cast<int>(drawn.size()), drawn);
    if (drawn.size() > OrderMaker::kMostBoxes) drawn.resize(OrderMaker::kMostBoxes);
    return drawn;
}

// Only the count is random. Rewards and cash price are copied unscaled, as they hold for the whole
// box however many pieces it asks for.
FournitureSubMissionData boxOf(const FournitureSelectItemData& goods) {
    FournitureSubMissionData box;
    box.itemId = goods.mtrlId;
    box.kind = goods.kind;
    box.count = KivoMath::sharedMath()->randomWithMinMax(goods.minCount, goods.maxCount);
    box.rewardGold = goods.rewardGold;
    box.rewardExp = goods.rewardExp;
    box.state = FournitureSubMissionData::kOpen;
    box.cashPrice = goods.cash;
    return box;
}

int percentOf(int percent, int sum) {
    // The fraction is cut off: 25 percent of 50 gives 12.
    return static_cast<int>(static_cast<float>(percent) / 100 * static_cast<float>(sum));
}

bool isAtHand(Goods goods) {
    return InventoryItemDataManager::getInstance()->getItemTotalCount(goods->kind, goods->mtrlId) > 0;
}

// For who learns how to pack: the first recipe, or, if all his bread lies on the stands, what else people ask for and he
// has.
FournitureSelectItemData goodsOfPupil() {
    const auto goods =
        FournitureSelectItemDataManager::getInstance()->getListByLevelAndDiffcult(FournitureMissionData::kEasy);
    // Used if the easy list has no row for this item; such a box pays nothing and costs no cash.
    const FournitureSelectItemData unpaid{
        .mtrlId = 1, .kind = InventoryItemData::kGoods, .rewardGold = 0, .rewardExp = 0, .cash = 0};
    const auto first = std::ranges::find_if(
        goods, [&](Goods one) { return one->kind == unpaid.kind && one->mtrlId == unpaid.mtrlId; });
    Goods wanted = first == goods.end() ? &unpaid : *first;
    if (!isAtHand(wanted))
        if (const auto other = std::ranges::find_if(goods, isAtHand); other != goods.end()) wanted = *other;
    // Returned as a copy, since the pointer may lead to the local row above.
    return *wanted;
}

// Two guests of one board don't tell the same, if there are stories enough.
const FournitureStoryData* newStory(int kind) {
    constexpr int kTries = 10;
    const auto isTold = [](const FournitureStoryData& story) {
        return std::ranges::any_of(FournitureMissionDataManager::getInstance()->missions(),
                                   [&](const auto& order) { return order.storyIndex == story.storyId; });
    };
    const auto draw = [kind] { return FournitureStoryDataManager::getInstance()->getRandomStory(kind); };
    const FournitureStoryData* story = draw();
    // The first draw counts as a try, so after ten in all a story is taken even if it is already
    // told. A null story ends the search at once.
    for (int tries = 1; tries < kTries && story && isTold(*story); ++tries) story = draw();
    return story;
}

}  // namespace

std::optional<FournitureMissionData> OrderMaker::make(int id, int difficulty) {
    const FournitureSelectData* row =
        FournitureSelectDataManager::getInstance()->getItemByUserLevelAndDiffcult(difficulty);
    const FournitureStoryData* story =
        newStory(id >= FournitureMissionData::kDroneId ? FournitureStoryData::kDrone : FournitureStoryData::kCustomer);
    const std::vector<Goods> goods = row ? drawGoods(*row) : std::vector<Goods>();
    // Goods can only be there if the row was found, so the code below may read it unchecked.
    if (goods.empty() || !story) return {};

    FournitureMissionData order;
    order.missionId = id;
    order.difficulty = difficulty;
    order.state = FournitureMissionData::kOffered;
    order.storyIndex = story->storyId;
    order.rewardNum = row->rewardNum;
    order.orderPoint = row->orderPoint;
    int gold = 0, exp = 0;
    for (const Goods one : goods) {
        order.subMissions.push_back(boxOf(*one));
        gold += one->rewardGold;
        exp += one->rewardExp;
    }
    // The bonus for the whole order is a share of what its boxes pay: boxes of 40 and 60 gold at
    // 50 percent give 50.
    order.rewardGold = percentOf(row->completeGold, gold);
    order.rewardExp = percentOf(row->completeExp, exp);
    return order;
}

FournitureMissionData OrderMaker::makeTutorialOrder() {
    FournitureMissionData order;
    order.missionId = 0;
    order.state = FournitureMissionData::kOffered;
    if (const auto* story = FournitureStoryDataManager::getInstance()->getRandomStory())
        order.storyIndex = story->storyId;
    order.rewardNum = 1;
    order.rewardGold = order.rewardExp = 10;
    order.subMissions.push_back(boxOf(goodsOfPupil()));
    // Replaces the drawn count, so that one piece at hand is enough, which is just what
    // canPupilPack tests.
    order.subMissions.front().count = 1;
    return order;
}

bool OrderMaker::canPupilPack() {
    // Picks anew from the present stock, so it agrees with the order already made only while the
    // stock stays the same.
    const FournitureSelectItemData goods = goodsOfPupil();
    return isAtHand(&goods);
}

std::optional<FournitureMissionData> OrderMaker::makeDroneOrder() {
    constexpr size_t kBoxes = 9, kLine = 3;
    constexpr int kTries = 11;                                 // a draw may end with too few goods
    for (int i = 0; i < kTries; ++i) {
        auto order = make(FournitureMissionData::kDroneId, FournitureMissionData::kDrone);
        // Exactly nine are needed, because the sums below read boxes by their position.
        if (!order || order->subMissions.size() != kBoxes) continue;
        const auto sum = [&](size_t line, int FournitureSubMissionData::*reward) {
            int all = 0;
            for (size_t box = line * kLine; box < (line + 1) * kLine; ++box) all += order->subMissions[box].*reward;
            return all;
        };
        const KivoRuleData& rules = *KivoRuleData::sharedData();
        const auto partOf = [](float rate, int points) {
            return static_cast<int>(std::round(rate * static_cast<float>(points)));
        };
        order->rewardGold = sum(0, &FournitureSubMissionData::rewardGold);
        order->rewardExp = sum(0, &FournitureSubMissionData::rewardExp);
        order->secondGold = sum(1, &FournitureSubMissionData::rewardGold);
        order->secondExp = sum(1, &FournitureSubMissionData::rewardExp);
        // Must be saved before orderPoint is overwritten below, as both parts are taken from the
        // total. At a rate of 0.5, a total of 25 gives 13, since halves round up.
        order->totalPoint = order->orderPoint;
        order->secondPoint = partOf(rules.getDronOrderLv2RwdRate(), order->totalPoint);
        order->orderPoint = partOf(rules.getDronOrderLv1RwdRate(), order->totalPoint);
        return order;
    }
    return {};
}

int OrderMaker::secondsFor(int difficulty) {
    const FournitureSelectData* row =
        FournitureSelectDataManager::getInstance()->getItemByUserLevelAndDiffcult(difficulty);
    // Without a row for this level and difficulty the time is 0.
    return row ? row->time : 0;
}

bool OrderMaker::isPremiumOpen() {
    const int dungeon = KivoRuleData::sharedData()->getOrderPremiumOpenDungeonNum();
    return WorldMapDataManager::getInstance()->getOpenDungeonData(dungeon).clearCount > 0;
}

int OrderMaker::priceOfMissing(int held, int wanted, int cash) {
    constexpr int kLeast = 3;
    const int missing = std::clamp(wanted - held, 0, wanted);
    // The box price is shared out by what is missing: 7 held of 10 at 30 cash gives 3 * 30 / 10 =
    // 9. Division rounds down, and the 64-bit product can't overflow. The least price applies even
    // if nothing is missing. The wanted count must not be negative, or clamp gets its bounds in
    // the wrong order.
    return std::max(kLeast, wanted > 0 ? static_cast<int>(static_cast<int64_t>(missing) * cash / wanted) : 0);
}

int OrderMaker::priceOfRest(int64_t seconds) {
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    // Time that is over costs nothing, and a coefficient below 1 would otherwise lead to a
    // division by zero.
    if (seconds < 1 || rules.get_iFournitureCoef() < 1) return 0;
    // Rounds up only at the end: with a coefficient of 60 and a cash of 2, 100 seconds come to
    // 3.33 and cost 4.
    return static_cast<int>(std::ceil(static_cast<float>(seconds) / static_cast<float>(rules.get_iFournitureCoef()) *
                                      static_cast<float>(rules.get_iFournitureCash())));
}
