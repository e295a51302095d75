/*
 * Applies the server's answers to a dessert or coffee machine and to the player's stock. Brewing
 * takes two steps: the ready answer sets the beans and sends the display request, and only the
 * answer to that puts the goods on the machine. Later answers lower what remains, end the sale at
 * once or collect its rewards. The values come partly from the server's data and partly from the
 * echo of the request, and the machine is looked up anew each time.
 */
#include "commands/recipes/KivoCallBackCoffee.h"

#include "commands/account/KivoSendDataPush.h"
#include "commands/recipes/KivoSendDataCoffee.h"
#include "commands/recipes/StandAnswer.h"
#include "core/News.h"
#include "data/quests/QuestKind.h"
#include "data/recipes/RecipeManager.h"
#include "map/effects/EffectKind.h"
#include "map/furniture/FurnitureFuncDessert.h"
#include "map/icons/CIconCollecting.h"
#include "map/icons/CIconFunitureMakeMng.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerStock.h"
#include "state/recipes/RecipeInven.h"

namespace {

constexpr int kBeans = 1;                        // the material that is brewed

}  // namespace

void KivoCallBackCoffee::callBackCoffeeReady(CommonMap reply) {
    enum { kPiece, kRecipe, kCount, kMaterials, kSkips, kMaker };
    if (!reply->okAtHome()) return;
    const Row data = reply->data(), asked = reply->asked();
    PlayerStock* player = PlayerStock::sharedData();
    // The second value is the new total of beans, not a difference, and it is stored even if the
    // machine is no longer found.
    if (data.size() == 2) player->setM_MTRL(kBeans, data.integer(1));
    const auto* machine = pieceOf<FurnitureFuncDessert>(reply);
    // The echo must reach as far as kSkips; kMaker may be missing and then becomes -1.
    if (!machine || asked.size() <= kSkips) return;
    player->subM_MTRLreserve(kBeans, asked.integer(kMaterials));
    KivoSendDataCoffee::callCoffeeDisplay(machine->getKeyForDB(), machine->getM_objectID(), asked.integer(kRecipe),
                                          asked.integer(kCount), asked.number(kSkips) != 0, asked.integer(kMaker, -1));
}

void KivoCallBackCoffee::callBackCoffeeDisplay(CommonMap reply) {
    enum { kPiece, kRecipe, kCount, kPeriod, kMaker };
    if (!reply->okAtHome()) return;
    const Row asked = reply->asked();
    if (auto* machine = pieceOf<FurnitureFuncDessert>(reply); machine && asked.size() > kPeriod) {
        machine->setSalePeriodForDB(asked.number(kPeriod));
        // The making time is the game's own current date, as the answer's data is not read here.
        machine->setMakeTimeForDB(PlayerClock::sharedData()->getM_todayDate());
        machine->displayItem(RecipeManager::getInstance()->getItemByID(asked.integer(kRecipe)), asked.integer(kCount),
                             asked.integer(kMaker, -1));
        news::tell(RecipeBegun{asked.integer(kRecipe), 1, false});
    }
    KivoSendDataPush::callCoffeePushSoldout();
}

void KivoCallBackCoffee::callBackCoffeeSell(CommonMap reply) {
    auto* machine = pieceOf<FurnitureFuncDessert>(reply);
    const Row asked = reply->asked();
    if (!reply->okAtHome() || asked.size() != 2 || !machine) return;
    // With 10 left and 3 sold, 7 remain. The lower bound of 0 keeps a late answer from passing a
    // negative count, which the instant sale uses with a meaning of its own.
    machine->soldItem(std::max(0, machine->getRemainCntForDB() - asked.integer(1)));
}

void KivoCallBackCoffee::callBackCoffeeSellInstantNew(CommonMap reply) {
    if (!reply->okAtHome()) return;
    const Row data = reply->data();
    if (auto* machine = pieceOf<FurnitureFuncDessert>(reply)) {
        dropFrom(*machine, EffectKind::gold, data.number(0), kRightOf);
        dropFrom(*machine, EffectKind::exp, data.number(1), kLeftOf);
        gain(data.number(0), data.number(1));
        machine->soldItem(-1);
        news::tell(Deed{questCollectSales, machine->getKind()});
    }
    KivoSendDataPush::callCoffeePushSoldout();
}

void KivoCallBackCoffee::callBackCoffeeCollectNew(CommonMap reply) {
    if (!reply->okAtHome() || reply->asked().size() != 1) return;
    const Row data = reply->data();
    if (auto* machine = pieceOf<FurnitureFuncDessert>(reply)) {
        // The icon may be gone by now; collecting on the machine goes on without it.
        if (CIconCollecting* bubble = CIconFunitureMakeMng::sharedMng()->getIconWithTargetFurniture(machine)) {
            bubble->setRewards(data.integer(0), data.integer(1));
            bubble->callBackCollecting();
        }
        machine->completeCollecting();
        news::tell(Deed{questCollectSales, machine->getKind()});
    }
    // This stands outside the lookup, so gold and experience are booked even when the machine is
    // not found.
    gain(data.number(0), data.number(1));
}
