// The answers about offers and rewards.
#include <utility>

#include "commands/account/KivoCallBackUser.h"
#include "commands/heroes/KivoSendDataMercenary.h"
#include "commands/market/KivoSendDataMarket.h"
#include "core/News.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/notices/ReviewPopupManager.h"
#include "state/shop/AdMobManager.h"
#include "state/shop/PackageItemDataManager.h"
#include "state/shop/RealTicketDataManager.h"

// Takes the server's answers about offers and rewards; a failed reply changes nothing in any of
// these methods. Most pass the data to the manager that keeps it, and tickets and single ad
// rewards are then told as news. The state update stores no data and only decides which lists to
// ask for again.
void KivoCallBackUser::callBackGetGrowUpPackage(CommonMap reply) {
    if (reply->ok()) PackageItemDataManager::getInstance()->readGrowUpPackages(reply->data());
}

void KivoCallBackUser::callBackGetRealTicketData(CommonMap reply) {
    if (!reply->ok()) return;
    RealTicketDataManager::getInstance()->read(reply->data());
    news::tell(RealTicketsChanged{});
}

void KivoCallBackUser::callBackGetRealTicketChangeUrl(CommonMap reply) {
    const std::string page = reply->text("data");
    if (!reply->ok() || page.empty()) return;
    VXRManagerAndroid::getInstance()->openUrl(page);
    // What the player does on that page is not seen here, so the tickets held are marked as
    // needing a new sync.
    RealTicketDataManager::getInstance()->setNeedToSyncRealTicket(true);
}

void KivoCallBackUser::callBackGetStateUpdateInfo(CommonMap reply) {
    constexpr int kOwnStalls = 100;
    const Row data = reply->data();
    if (!reply->ok() || data.size() == 0) return;
    // The flag is cleared only after the checks above, so a failed or empty answer does not use up
    // the first time. Later answers pick the lists one by one: 0 and 1 ask for the mercenaries
    // alone.
    const bool isFirst = std::exchange(s_bCallOnce, false);  // the lists were never asked for
    if (isFirst || data.number(0) == 1) KivoSendDataMarket::callMarketList(kOwnStalls);
    if (isFirst || data.number(1) == 1) KivoSendDataMercenary::sendDataMercenaryRantalList(0, -1);
}

void KivoCallBackUser::callBackGetAdMobReward(CommonMap reply) {
    if (!reply->ok()) return;
    AdMobManager& ads = *AdMobManager::getInstance();
    const Row data = reply->data();
    const auto read = [&](Row row) {
        ads.setAdMobRewardInfo({row.integer(0), row.integer(1), row.number(2)});
    };
    // The request decides the shape of the answer: for all kinds each row describes one, otherwise
    // row 0 is the reward and row 1 the information to store.
    if (reply->asked().asNumber() == AdMobManager::kAllKinds) {
        ads.setCheckStart(true);
        // Emptied first, so that a kind which is no longer listed does not linger.
        ads.removeAllAdMobRewardInfoList();
        for (Row row : data) read(row);
        return;
    }
    if (data.size() == 0) return;
    read(data.row(1));
    news::tell(AdRewarded{data.row(0).integer(0), data.row(0).integer(1)});
}

void KivoCallBackUser::callBackCheckReview(CommonMap reply) {
    if (reply->ok()) ReviewPopupManager::getInstance()->saveServerInfo(reply->data().asInteger());
}
