// The answers about crafting.
#include "commands/heroes/KivoSendDataMercenary.h"
#include "commands/recipes/KivoCallBackRecipe.h"
#include "core/News.h"
#include "network/Reply.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/recipes/CraftDataManager.h"

namespace {

CraftDataManager& crafts() { return *CraftDataManager::getInstance(); }

int number(Row row, int place) { return row.integer(place, -1); }

// Writes the slots that are listed and leaves the others as they are, so a caller with a full list
// must clear first. Missing values become -1.
void readSlots(Row slots) {
    enum { kSlot, kRecipe, kStart, kEnd, kExtra };
    for (Row slot : slots)
        crafts().setCraftSlotState(number(slot, kSlot), number(slot, kRecipe), slot.number(kStart, -1),
                                   slot.number(kEnd, -1), number(slot, kExtra));
}

}  // namespace

void KivoCallBackRecipe::callBackCraftRecipeLearn(CommonMap reply) {
    const Row learned = reply->data();
    if (!reply->ok() || !learned.isList()) return;
    // The answer holds all learned recipes, so the old ones go first, but only once a list has
    // really come.
    crafts().clearLearnCraftRecipeID();
    for (Row recipe : learned) crafts().setLearnCraftRecipeID(number(recipe, 0));
    news::tell(CraftsChanged{});
}

void KivoCallBackRecipe::callBackCraftSlotState(CommonMap reply) {
    if (!reply->ok()) return;
    crafts().setOpenSlotCount(reply->data().asInteger());
    news::tell(CraftsChanged{});
}

void KivoCallBackRecipe::callBackCraftSlotBuy(CommonMap reply) {
    if (!reply->ok()) return;
    const Row data = reply->data();
    // The data holds two parts: the number of open slots, then the items to bring the inventory up
    // to date.
    crafts().setOpenSlotCount(number(data, 0));
    InventoryItemDataManager::getInstance()->sync(data.row(1));
    news::tell(CraftsChanged{});
}

void KivoCallBackRecipe::callBackCraftMakingList(CommonMap reply) {
    const Row slots = reply->data();
    if (!reply->ok() || !slots.isList()) return;
    // A full list replaces everything; without this, a slot that the server no longer names would
    // keep its old craft.
    crafts().clearCraftSlots();
    readSlots(slots);
    news::tell(CraftsChanged{});
}

void KivoCallBackRecipe::callBackCraftMakeStart(CommonMap reply) {
    if (!reply->ok()) return;
    const Row data = reply->data();
    readSlots(data.row(0));
    InventoryItemDataManager::getInstance()->sync(data.row(1));
    news::tell(CraftStarted{number(reply->asked(), 0)});
}

void KivoCallBackRecipe::callBackCraftMakeComplete(CommonMap reply) {
    if (!reply->ok()) return;
    enum { kSlot, kRecipe, kKind };
    constexpr int kMercenary = 3;
    const Row data = reply->data(), reward = data.row(0), echo = reply->asked();
    // A mercenary as reward is not in this answer's slots, so the list of mercenaries is
    // requested.
    if (number(reward, 0) == kMercenary) KivoSendDataMercenary::sendDataMercenaryInvenList(-1);
    readSlots(data.row(1));
    // Comes after readSlots() so that the finished slot ends up empty even if the rows name it.
    // For slot 2, recipe, start, end and extra all become -1.
    crafts().setCraftSlotState(number(echo, kSlot), -1, -1, -1, -1);
    MercenaryEquipmentDataManager::getInstance()->setDataChanged(true);
    news::tell(CraftFinished{number(echo, kSlot), number(reward, 1), number(echo, kKind)});
}
