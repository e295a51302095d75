/*
 * Works out the gold, experience, time and number of pieces of a batch, and marks each figure that
 * a bonus has changed. RecipeYield starts from the recipe's own values and adds the clerks' or the
 * cash furniture's share first and the laboratory's last, so that research works on figures
 * already improved. Special and ordinary recipes take separate ways through it. RecipeBatch holds
 * the middle step for ordinary recipes, with clerk and machine but without the laboratory.
 */
#include "screens/recipes/RecipeYield.h"

#include <cmath>

#include "core/Format.h"
#include "data/furniture/FurnituresManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "data/staff/NpcWorkSkillDataManager.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureSpecialRecipe.h"
#include "state/items/LaboratoryManager.h"
#include "state/staff/ClerkInven.h"

namespace {

using enum NpcWorkSkillData::Ability;
using enum ResearchData::Type;

const FurnitureData* itemOf(int type) { return FurnituresManager::getInstance()->getItemByID(type); }

int clerkRate(int skill, const CFurnitureMake& machine) {
    return ClerkInven::getInstance()->getClerkBuffRate(skill, machine.getClerkKey());
}

int allClerksRate(int skill, int kind) {
    return ClerkInven::getInstance()->getClerkTotalBuffRate(skill, kind);
}

float part(float percent, int64_t of) { return percent / 100 * static_cast<float>(of); }

// Whole numbers only: 5 percent of 30 is 1, which gives 31 and a mark, while 5 percent of 10 is 0
// and leaves the figure plain.
RecipeYield::Figure raised(int64_t base, int percent) {
    const int64_t more = base * percent / 100;
    return {base + more, more >= 1};
}

int64_t machineSeconds(const RecipeData& recipe, const CFurnitureMake& machine) {
    // A machine without a row in the furniture table takes the recipe's own time.
    const FurnitureData* item = itemOf(machine.getM_type());
    return item ? item->productionTime(recipe.makingTime) : recipe.makingTime;
}

// A rate of 75 turns 600 seconds into 450. A rate of 0 means no research and must leave the time
// alone, or the batch would take no time at all.
void research(RecipeYield::Figure& seconds, int effect) {
    const float left = LaboratoryManager::getInstance()->getBuffRate(effect);  // percent of the time that remain
    if (left > 0) seconds = {static_cast<int64_t>(part(left, seconds.value)), true};
}

// Unlike with time, the rate here is what is added: 25 percent of 10 is 2.5, cut to 2, which makes
// 12.
void researchCount(RecipeYield::Figure& count, int effect) {
    const float rate = LaboratoryManager::getInstance()->getBuffRate(effect);
    if (rate <= 0) return;
    const auto more = static_cast<int64_t>(part(rate, count.value));
    KIVOLOG("연구소 버프 발동으로 수량이 [%d]개 증가!", more);
    count = {count.value + more, true};
}

}  // namespace

TextLook boosted(TextLook look) {
    // Has to be read before the outline is set below, or it would be false for every text.
    look.onFoot = look.outline == 0;
    look.color = {0, 255, 0, 255};
    look.outline = 1;
    look.outlineColor = {106, 54, 27, 255};
    look.spacing = -1;
    return look;
}

// 25 percent of 6 is 1.5 and is rounded up to 2, but 25 percent of 4 is exactly 1 and adds
// nothing.
int clerksExtra(int count, int percent) {
    const float more = percent > 0 ? part(static_cast<float>(percent), count) : 0;
    if (more <= 1) return 0;
    const int whole = static_cast<int>(std::ceil(more));
    KIVOLOG("점원 패시브 스킬 발동으로 제작 수량이 [%d]개 증가!", whole);
    return whole;
}

bool isCashFurniture(const CFurnitureSpecialRecipe* bench) {
    const FurnitureData* item = bench ? itemOf(bench->getM_type()) : nullptr;
    return item && item->priceCash > 0;
}

// The item's place decides. Only a type missing from the table falls back on the kind of
// furniture.
bool isFactoryPlace(int furnitureType, int furnitureKind) {
    const FurnitureData* item = itemOf(furnitureType);
    return item ? item->locationKind == 1 : CFurnitureUtil::isFactoryFurniture(furnitureKind);
}

RecipeBatch::RecipeBatch(const RecipeData& recipe, const CFurnitureMake& machine)
    : count(recipe.sellingQuantity + clerksExtra(recipe.sellingQuantity, clerkRate(kMoreGoods, machine))),
      seconds(machineSeconds(recipe, machine)) {}

RecipeYield::RecipeYield(const RecipeDPInfo& info, const RecipePlace& place) {
    const auto& [machine, bench, kind] = place;
    // Without a special recipe, info.recipe must be set: it is read further down without a check.
    if (const SpecialRecipeData* recipe = info.special) {
        gold = raised(info.gold, allClerksRate(kMoreSpecialGold, kind));
        exp = raised(info.exp, allClerksRate(kMoreSpecialExp, kind));
        seconds = {recipe->time};
        count = {recipe->count};
        if (isCashFurniture(bench)) {
            const double saved = engine::toFloat(recipe->timeSavedForCash);
            // The saving is a share of the time: 0.25 of 600 seconds is 150, so 450 remain.
            seconds = {recipe->time - std::llround(recipe->time * saved), true};
            count = {recipe->count + recipe->moreForCash, true};
            KIVOLOG("캐시 스페셜레시피 가구 효과로 수량이 [%d]개 증가!", recipe->moreForCash);
        }
        // Research on time needs a bench, research on the count does not. It follows the cash
        // saving: 75 percent of 450 is 337.5, cut to 337.
        if (bench) research(seconds, kSpecialTime);
        researchCount(count, kSpecialCount);
        return;
    }
    const RecipeData& recipe = *info.recipe;
    gold = {info.gold};
    exp = {info.exp};
    seconds = {recipe.makingTime};
    count = {recipe.sellingQuantity};
    // Without a machine, the kind of furniture that the recipe belongs to tells which research
    // counts. A real machine overrules it below.
    bool isFactory =
        CFurnitureUtil::isFactoryFurniture(RecipeManager::getInstance()->getMakeFurKindByRecipeID(info.number));
    if (machine) {
        isFactory = isFactoryPlace(machine->getM_type(), machine->getKind());
        // Here only the clerk at this machine counts, while special recipes take the rate of all
        // clerks.
        exp = raised(info.exp, clerkRate(kMoreExp, *machine));
        const RecipeBatch batch(recipe, *machine);
        seconds = {batch.seconds, batch.seconds != recipe.makingTime};
        count = {batch.count, batch.count != recipe.sellingQuantity};
        research(seconds, isFactory ? kFactoryTime : kMachineTime);
    }
    researchCount(count, isFactory ? kFactoryCount : kMachineCount);
}
