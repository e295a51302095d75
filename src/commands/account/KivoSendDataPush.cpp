/*
 * Finds when the last running sale on the floor ends and sends the seconds left until then with a
 * push request. Bread and coffee take the same path: the template argument picks the kind of
 * furniture, `secondsOfSale` computes the rest, and `tellIn` sends it or drops it. No answer is
 * handled here.
 */
#include "commands/account/KivoSendDataPush.h"

#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncDessert.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "network/PlayerRequest.h"
#include "state/KivoUtilityTime.h"

namespace {

template <class Piece>
int64_t secondsOfSale() {
    // Stays 0 when nothing is selling, so the result is then minus the current time, which
    // `tellIn` drops. Sales made at 1000 for 300 seconds and at 1100 for 100 end at 1300 and 1200;
    // at 1250 the result is 50.
    int64_t last = 0;
    for (const Piece* piece : CFurnitureMng::sharedMng()->all<Piece>([](const Piece& one) {
             return one.isMainFurniture() && one.state() == SaleState::selling;
         }))
        last = std::max(last, KivoUtility::calcTotalSec(piece->getMakeTimeForDB()) + piece->getSalePeriodForDB());
    return last - KivoUtility::getCurrentTimeSecond();
}

void tellIn(int64_t seconds, const char* command) {
    if (seconds <= 0) return;
    PlayerRequest(command, Procedure::push, {seconds}).send();
}

}  // namespace

int64_t KivoSendDataPush::getBreadMaxPeriodToComleteSales() { return secondsOfSale<FurnitureFuncStand>(); }
int64_t KivoSendDataPush::getCoffeeMaxPeriodToComleteSales() { return secondsOfSale<FurnitureFuncDessert>(); }

void KivoSendDataPush::callBreadPushSoldout() { tellIn(getBreadMaxPeriodToComleteSales(), "pushbreadsoldout"); }
void KivoSendDataPush::callCoffeePushSoldout() { tellIn(getCoffeeMaxPeriodToComleteSales(), "pushcoffeesoldout"); }
