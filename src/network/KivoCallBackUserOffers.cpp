// The answers about offers and rewards.
#include <utility>

#include "data/InstanceManager.h"
#include "data/shop/ReviewPopupManager.h"
#include "network/KivoCallBackUser.h"
#include "network/KivoSendDataMarket.h"
#include "network/KivoSendDataMercenary.h"
#include "platform/AdMobManager.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/inventory/UIMtrlInventory.h"
#include "screens/orders/UIFourniture.h"
#include "screens/shop/UILuckyBox.h"
#include "state/shop/PackageItemDataManager.h"
#include "state/shop/RealTicketDataManager.h"

void KivoCallBackUser::callBackGetGrowUpPackage(CommonMap reply) {
    if (reply->ok()) PackageItemDataManager::getInstance()->readGrowUpPackages(reply->row("data"));
}

void KivoCallBackUser::callBackGetRealTicketData(CommonMap reply) {
    if (!reply->ok()) return;
    // Read before the two screens are told, so that they refresh after the new data is in. Either
    // may be closed.
    RealTicketDataManager::getInstance()->read(reply->row("data"));
    if (auto* inventory = findScreen<UIMtrlInventory>("UIMtrlInventory")) inventory->updateRealTicketCount();
    if (auto* shop = findScreen<UILuckyBox>("UILuckyBox")) shop->updateRealTicketCount();
}

void KivoCallBackUser::callBackGetRealTicketChangeUrl(CommonMap reply) {
    const std::string page = reply->text("data");
    if (!reply->ok() || page.empty()) return;
    VXRManagerAndroid::getInstance()->openUrl(page);
    // What the player does on the page is not reported to this method, so the tickets are marked
    // as due for a sync.
    RealTicketDataManager::getInstance()->setNeedToSyncRealTicket(true);
}

void KivoCallBackUser::callBackGetStateUpdateInfo(CommonMap reply) {
    constexpr int kOwnStalls = 100;
    const Row data = reply->row("data");
    // Comes before the first-time flag is used up: a failed or empty answer leaves it for the next
    // one.
    if (!reply->ok() || data.size() == 0) return;
    // The first usable answer requests both lists, whatever it says. Later its two numbers decide:
    // [0, 1] requests just the rental list.
    const bool isFirst = std::exchange(s_bCallOnce, false);  // the lists were never asked for
    if (isFirst || data.number(0) == 1) KivoSendDataMarket::callMarketList(kOwnStalls);
    if (isFirst || data.number(1) == 1) KivoSendDataMercenary::sendDataMercenaryRantalList(0, -1);
}

void KivoCallBackUser::callBackGetAdMobReward(CommonMap reply) {
    if (!reply->ok()) return;
    AdMobManager& ads = *AdMobManager::getInstance();
    const Row data = reply->row("data");
    const auto read = [&](Row row) {
        ads.setAdMobRewardInfo({static_cast<int>(row.number(0)), static_cast<int>(row.number(1)), row.number(2)});
    };
    // "rdata2" tells the two shapes of answer apart. For all kinds, "data" is a list of reward
    // rows that replaces the old one; otherwise it is [[gold, cash], reward row].
    if (reply->number("rdata2") == AdMobManager::kAllKinds) {
        ads.setCheckStart(true);
        ads.removeAllAdMobRewardInfoList();
        for (Row row : data) read(row);
        return;
    }
    if (data.size() == 0) return;
    // Stored before the screen is looked for, so the reward's new state is kept even when no
    // orders are shown.
    read(data.row(1));
    const auto gold = static_cast<int>(data.row(0).number(0)), cash = static_cast<int>(data.row(0).number(1));
    auto* orders = findScreen<UIFourniture>("UIFourniture");
    if (!orders) return;
    // Gold goes first, and cash shows only without it: [0, 5] drops 5 cash, but [100, 5] drops
    // just the gold.
    if (gold >= 1) orders->addEffectDropGold(gold);
    else if (cash >= 1) orders->addEffectDropCash(cash);
}

void KivoCallBackUser::callBackCheckReview(CommonMap reply) {
    if (reply->ok()) ReviewPopupManager::getInstance()->saveServerInfo(static_cast<int>(reply->number("data")));
}
