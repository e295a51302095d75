/*
 * Measures what an answer changes for the player, and takes over gold totals and box rewards.
 * Gains reads the shared player state, lets KivoCallBack::updateUserData write the answer's totals
 * into it and reads it again. It must be built before anything else applies those totals, or it
 * finds no difference.
 */
#include "commands/Gains.h"

#include "commands/KivoCallBack.h"
#include "commands/account/KivoSendDataUser.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "data/levels/LevelExpManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerVisit.h"

namespace {

// Experience starts anew with each level, so that those before it count, too.
int64_t experienceSoFar() {
    const PlayerMoney& player = *PlayerMoney::sharedData();
    int64_t all = player.getM_Exp();
    // At level 3 with 10 points, after levels of 100 and 150, the sum is 260, so a level-up does
    // not look like a loss.
    for (const LevelExpData& row : LevelExpManager::getInstance()->all())
        if (row.level < player.getM_level()) all += row.exp;
    return all;
}

}  // namespace

Gains::Gains(CommonMap reply) {
    const PlayerMoney& player = *PlayerMoney::sharedData();
    const auto* recruiting = CMercenaryDataManager::Instance();
    const auto now = [&](int sign) {
        gold += sign * player.getM_gold();
        if (!isVisiting()) exp += sign * experienceSoFar();  // there it stays as it is
        tickets += sign * static_cast<int64_t>(recruiting->getGachaTicket());
    };
    // With 500 gold before and 620 after, -500 + 620 leaves 120.
    now(-1);
    KivoCallBack::updateUserData(reply);
    now(1);
}

void takeGoldTotal(int64_t gold) {
    PlayerEarnings& player = *PlayerEarnings::sharedData();
    // A negative total changes nothing. A total of 1000 with 30 pending and 20 deferred sets 1050.
    if (gold >= 0) PlayerMoney::sharedData()->setGold(gold + (player.pending + player.deferred).gold);
}

BoxFinds takeRewards(Row rewards) {
    BoxFinds taken;
    bool hasItems = false, hasTickets = false;
    for (Row reward : rewards) {
        const auto type = static_cast<BoxItemType>(reward.integer(0));
        taken.push_back(
            {reward.integer(0), reward.integer(1), type == BoxItemType::material ? reward.integer(2, 1) : 1});
        hasItems |= type == BoxItemType::material;
        hasTickets |= type == BoxItemType::realTicket;
        if (type == BoxItemType::equipment) MercenaryEquipmentDataManager::getInstance()->setDataChanged(true);
    }
    // Asked once after the loop, however many rewards belong to the list.
    if (hasItems) KivoSendDataItem::callGetInventoryItemList();
    if (hasTickets) KivoSendDataUser::callGetRealTicketData();
    return taken;
}
