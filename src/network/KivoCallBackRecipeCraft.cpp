// The answers about crafting.
#include "data/InstanceManager.h"
#include "network/KivoCallBackRecipe.h"
#include "network/KivoSendDataMercenary.h"
#include "network/Reply.h"
#include "screens/recipes/UICraft.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/recipes/CraftDataManager.h"

namespace {

CraftDataManager& crafts() { return *CraftDataManager::getInstance(); }

// Null while the screen is closed, so each caller tests it. The crafting data is brought up to
// date either way.
UICraft* workshop() { return findScreen<UICraft>("UICraft"); }

int number(Row row, int place) { return row.number(place, -1); }

// Answers the recipe of the last one.
int readSlots(Row slots) {
    enum { kSlot, kRecipe, kStart, kEnd, kExtra };
    // Stays -1 if there are no slots.
    int last = -1;
    for (Row slot : slots) {
        last = number(slot, kRecipe);
        crafts().setCraftSlotState(number(slot, kSlot), last, slot.number(kStart, -1), slot.number(kEnd, -1),
                                   number(slot, kExtra));
    }
    return last;
}

}  // namespace

void KivoCallBackRecipe::callBackCraftRecipeLearn(CommonMap reply) {
    const Row learned = reply->data();
    if (!reply->ok() || !learned.isList()) return;
    // Cleared only once the answer has proved to be a list; what it does not name is no longer
    // learned.
    crafts().clearLearnCraftRecipeID();
    for (Row recipe : learned) crafts().setLearnCraftRecipeID(number(recipe, 0));
    if (UICraft* open = workshop()) open->resetDpList();
}

void KivoCallBackRecipe::callBackCraftSlotState(CommonMap reply) {
    if (!reply->ok()) return;
    // The answer is the bare number of open slots, whereas a purchase answers [number, items].
    crafts().setOpenSlotCount(reply->data().asNumber());
    if (UICraft* open = workshop()) open->resetSlotUIAfterCallback();
}

void KivoCallBackRecipe::callBackCraftSlotBuy(CommonMap reply) {
    if (!reply->ok()) return;
    const Row data = reply->data();
    crafts().setOpenSlotCount(number(data, 0));
    InventoryItemDataManager::getInstance()->sync(data.row(1));
    if (UICraft* open = workshop()) open->resetSlotUIAfterCallback();
}

void KivoCallBackRecipe::callBackCraftMakingList(CommonMap reply) {
    const Row slots = reply->data();
    if (!reply->ok() || !slots.isList()) return;
    // `readSlots` only writes the slots it is given, so without this a slot missing from the
    // answer would keep its old work.
    crafts().clearCraftSlots();
    readSlots(slots);
    if (UICraft* open = workshop()) open->resetSlotUIAfterCallback();
}

void KivoCallBackRecipe::callBackCraftMakeStart(CommonMap reply) {
    if (!reply->ok()) return;
    const Row data = reply->data();
    // Must come before the lookup of the slot's work below, which is to find the recipe just
    // started.
    readSlots(data.row(0));
    InventoryItemDataManager::getInstance()->sync(data.row(1));
    UICraft* open = workshop();
    if (!open) return;
    const int slot = number(reply->asked(), 0);
    const CraftSlotStateData* work = crafts().getCraftSlotState(slot);
    open->resetDpList();
    // Slots are counted from 1 in the request but from 0 in the animation: slot 3 becomes 2.
    // Without work in the slot, the recipe is -1.
    open->startCraftStartAnimation(slot - 1, work ? work->recipeNo : -1);
}

void KivoCallBackRecipe::callBackCraftMakeComplete(CommonMap reply) {
    if (!reply->ok()) return;
    enum { kSlot, kRecipe, kKind };
    constexpr int kMercenary = 3;
    // The answer is [reward, slots], and the reward begins with its kind and a second number for
    // the screen. The slot comes from the echo.
    const Row data = reply->data(), reward = data.row(0), echo = reply->asked();
    // A reward of this kind is not entered here; the list is requested anew instead.
    if (number(reward, 0) == kMercenary) KivoSendDataMercenary::sendDataMercenaryInvenList(-1);
    readSlots(data.row(1));
    // After `readSlots`, so that the collected slot ends up empty even if the answer still lists
    // it.
    crafts().setCraftSlotState(number(echo, kSlot), -1, -1, -1, -1);
    MercenaryEquipmentDataManager::getInstance()->setDataChanged(true);
    UICraft* open = workshop();
    if (!open) return;
    open->resetDpList();
    open->updateSlotUIAfterCallback(number(echo, kSlot) - 1, number(reward, 1), number(echo, kKind));
}
