/*
 * Works out what a dungeon run may bring, then draws what it does bring. The constructor gives
 * each row of the reward box a chance from the search value of deck and pet. A draw sets gold and
 * exp, then takes each won run's finds through drawItems, keepWhatIsAllowed and add into m_drawn.
 * The bonus groups of a lucky pet lie in the shared PetDataManager, so one draw at a time can use
 * them. The object keeps a reference to the dungeon and pointers to the box rows, which must
 * outlive it.
 */
#include "screens/dungeons/DungeonRewards.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "core/Order.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/shop/BoxItemsDataManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/PetDataManager.h"
#include "state/recipes/RecipeInven.h"

namespace {

// What a pet is good at, and from which grade on.
enum PetGift { kMoreGold = 1, kMoreExp = 2, kSearches = 3, kPleasesServer = 4, kIsLucky = 5 };
constexpr int kGradeForExp = 2, kGradeForServer = 4;

PetDataManager& pets() { return *PetDataManager::getInstance(); }

// Gives 0 when the pet isn't found or its grade is below leastGrade, and the callers take 0 as no
// gift.
float giftOf(int pet, PetGift gift, int leastGrade = 0) {
    const UserPetData* one = pets().getUserPetDataByLocalIndex(pet);
    return one && one->grade >= leastGrade ? pets().getPetAbilityRateBySkillType(pet, gift) : 0;
}

// Rounds up, so a small gift still adds at least one to a small amount: 15 percent on 10 gives
// 11.5 and so 12.
int raised(int amount, float percent) {
    return percent > 0
               ? static_cast<int>(std::ceil(percent / 100 * static_cast<float>(amount) + static_cast<float>(amount)))
               : amount;
}

// Leaves the count in type2 out, so two rows of the same thing with different counts are the same.
bool isSame(const BoxItemsData& a, const BoxItemsData& b) { return a.itemType == b.itemType && a.type1 == b.type1; }

// Materials of one group share an allowance, which a lucky pet raises by one; 0 is no group.
int groupOf(const BoxItemsData& row) {
    const RecipeMtrlData* material =
        row.itemType == BoxItemType::material ? RecipeMtrlManager::getInstance()->getItemByID(row.type1) : nullptr;
    return material ? std::max(0, material->dungeonGroup) : 0;
}

}  // namespace

DungeonRewards::DungeonRewards(const DungeonData& dungeon, const std::vector<int>& deck, int pet)
    : m_dungeon(dungeon), m_pet(pet) {
    const int search = CMercenaryDataManager::getTotalRate(deck, RATE_SEARCH, dungeon.stage) +
                       (pet == -1 ? 0 : pets().getPetAbilityValueBySkillType(pet, kSearches));
    // A search value of 30 against a rotaryRate of 200 gives 15 percent. A rate of 0 or less gives
    // chance 0, which also avoids dividing by it.
    for (const BoxItemsData* row : BoxItemsDataManager::getInstance()->getBoxList(dungeon.rewardBox))
        m_items.push_back(
            {row, row->rotaryRate > 0 ? static_cast<float>(search) / static_cast<float>(row->rotaryRate) * 100 : 0});
}

int DungeonRewards::gold() const { return raised(m_dungeon.gold, giftOf(m_pet, kMoreGold)); }
int DungeonRewards::exp() const { return raised(m_dungeon.exp, giftOf(m_pet, kMoreExp, kGradeForExp)); }

bool DungeonRewards::draw(bool isWon, int runs, bool joins) {
    constexpr int kLostPart = 5;  // of the gold
    // A lost battle pays a fifth of the dungeon's plain gold, without the pet's gift and whatever
    // the number of runs: 1000 brings 200.
    m_drawn = {.gold = isWon ? gold() * runs : m_dungeon.gold / kLostPart,
               .exp = isWon ? exp() * runs : 0,
               .items = {},
               .petRate = giftOf(m_pet, kPleasesServer, kGradeForServer)};
    // Without this, bonus groups from an earlier draw would still raise the allowances of this
    // one.
    pets().clearBonusItemGroupNumber();
    if (const float luck = giftOf(m_pet, kIsLucky); luck > 0)
        for (const Item& item : m_items)
            if (engine::randomPart() * 100 < luck && groupOf(*item.row))
                pets().addBonusItemGruopNumber(groupOf(*item.row));
    for (int run = 0; run < runs; ++run) {
        Drawn drawn;
        // Want of room in a later run also throws away what earlier runs and the gold had put into
        // m_drawn.
        if (isWon && !drawItems(drawn, joins)) return m_drawn = {}, false;
        keepWhatIsAllowed(drawn);
        for (const Find& find : drawn) add(find);
        drawTickets();
    }
    return true;
}

bool DungeonRewards::drawItems(Drawn& drawn, bool joins) const {
    const auto* bag = InventoryItemDataManager::getInstance();
    int room = bag->getM_iRemainSpace();
    for (const Item& item : m_items) {
        const BoxItemsData& row = *item.row;
        // A recipe the player already has is passed over before the dice, so it can't be found
        // again.
        if (row.itemType == BoxItemType::recipe && RecipeInven::getInstance()->getRecipe(row.type1)) continue;
        const bool takesSlot =
            row.itemType == BoxItemType::material &&
            !bag->hasStackFor(RecipeMtrlManager::getInstance()->getItemKindById(row.type1), row.type1, row.type2);
        // Asked before the dice, so a full bag stops the draw even if this material would not have
        // come. Room shrinks with actual finds: with one free slot, finding one new material makes
        // the next row that needs a slot fail.
        if (takesSlot && room < 1) return false;
        // Rounding up lets a chance of 0.3 count as 1, while 0 stays 0.
        if (static_cast<float>(randomPercent()) >= std::ceil(item.chance)) continue;
        Find* same = joins ? firstOf(drawn, [&](const Find& one) { return isSame(*one.row, row); }) : nullptr;
        if (same)
            same->count += row.type2;
        else
            drawn.push_back({&row, row.type2});
        room -= takesSlot;
    }
    return true;
}

void DungeonRewards::keepWhatIsAllowed(Drawn& drawn) const {
    // A single find stays whatever its allowance says.
    if (drawn.size() < 2) return;
    std::map<int, int> allowed;  // by group
    for (const Find& find : drawn) {
        const auto [group, isNew] = allowed.emplace(groupOf(*find.row), find.row->rewardQty);
        // The smallest rewardQty among a group's finds becomes the allowance of the whole group.
        group->second = std::min(group->second, find.row->rewardQty);
    }
    for (auto& [group, count] : allowed) count += pets().getBonusItemGroupNumberCount(group);
    // Shuffled so that luck, and not the order in the box, decides which finds of a full group go.
    for (size_t i = drawn.size() - 1; i > 0; --i)
        std::swap(drawn[i], drawn[static_cast<size_t>(engine::randomBetween(0, static_cast<int>(i)))]);
    std::erase_if(drawn, [&](const Find& find) {
        const int group = groupOf(*find.row);
        // Counts the allowance down with each find: a group of three finds with quantity 1 and one
        // bonus keeps two. Group 0 has no limit.
        return group != 0 && allowed[group]-- <= 0;
    });
}

// Sums the same thing over all runs into one entry, whose type2 holds the count.
void DungeonRewards::add(const Find& find) {
    const int type = static_cast<int>(find.row->itemType), id = find.row->type1;
    auto* same = firstOf(m_drawn.items, [&](const auto& one) { return one.type == type && one.type1 == id; });
    if (same)
        same->type2 += find.count;
    else
        m_drawn.items.push_back({type, id, find.count});
}

// Runs after lost battles too, once for each run, and adds to what earlier runs brought.
void DungeonRewards::drawTickets() {
    for (size_t kind = 0; kind < m_drawn.tickets.size(); ++kind)
        if (randomPercent() < m_dungeon.rolls[kind].dropRate())
            m_drawn.tickets[kind] +=
                DungeonDataManager::getInstance()->getRewardTicketCount(m_dungeon.id, static_cast<int>(kind));
}

// If the box lists a thing twice, the first row stands for both. Null when the box has no such
// thing.
const BoxItemsData* DungeonRewards::rowOf(const WorldMapNetwork::_DungeonRewardItemData& item) const {
    const Item* found = firstOf(m_items, [&](const Item& one) {
        return static_cast<int>(one.row->itemType) == item.type && one.row->type1 == item.type1;
    });
    return found ? found->row : nullptr;
}
