// Merchants: the visiting one, and the city's. What they offer is drawn here and kept by the server while it is fresh.
#include "commands/KivoCallBack.h"
#include "commands/market/KivoCallBackMarket.h"
#include "commands/market/KivoSendDataMarket.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "data/quests/QuestKind.h"
#include "screens/market/UICityMerchant.h"
#include "state/KivoRuleData.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/market/MarketItemDataManager.h"
#include "state/market/MarketSlotDataManager.h"
#include "state/player/PlayerClock.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

namespace {

MarketSlotDataManager& merchants() { return *MarketSlotDataManager::getInstance(); }
// Search results live in the same manager as the stall, but in a list of their own.
MarketItemDataManager& finds() { return *MarketItemDataManager::getInstance(); }

NpcMarketItemData bundleOf(Row row) {
    // Follows the order of the row's columns, which must not be changed on one side alone.
    enum { kId, kKind, kItem, kCount, kCostType, kCost, kBought };
    NpcMarketItemData bundle;
    bundle.id = row.integer(kId);
    bundle.kind = row.integer(kKind);
    bundle.number = row.integer(kItem);
    bundle.quantity = row.integer(kCount);
    bundle.costType = row.integer(kCostType);
    bundle.cost = row.integer(kCost);
    bundle.bought = row.integer(kBought);
    return bundle;
}

int64_t freshFor(bool isCitys) {
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    // The city's merchant uses the first value of his rules. If that list is empty, he falls back
    // to the time of the visiting one. The result is compared in seconds.
    const auto citys = rules.getCityMerchantResetCashData();
    return isCitys && !citys.empty() ? citys[0] : rules.getNpcSellItemResetTime();
}

}  // namespace

void KivoCallBackMarket::callBackNpcMarketList(CommonMap reply) {
    if (!reply->ok()) return;
    const Row data = reply->data();
    // What was asked holds three flags: whether the visitor's time is kept, whether this is the
    // city's merchant, and whether the offer was saved just before.
    const bool keepsTime = reply->asked().number(0) != 0, isCitys = reply->asked().number(1) != 0;
    const int64_t since = data.number(1);
    // An offer is stale from the very second its time is up: one from 1000 that lasts 600 still
    // holds at 1599 and is replaced at 1600. An empty answer counts as stale, too.
    if (data.size() == 0 || since + freshFor(isCitys) <= PlayerClock::sharedData()->get_totalsecond()) {
        const bool isJustSaved = reply->asked().number(2) != 0;  // then others would fare no better
        // Has a new offer saved; that answer asks for this list again with the third flag set. The
        // flag ends the circle, since a list that is still stale right after saving would
        // otherwise cause saving without end.
        if (!isJustSaved) KivoSendDataMarket::callNpcMarketSave(isCitys, false);
        return;
    }
    MarketSlotDataManager::Offer bundles;
    for (Row row : data.row(0)) bundles.push_back(bundleOf(row));
    // The city's offer always takes its start time along. The visitor's does so only when asked,
    // and is otherwise stored without one.
    if (isCitys)
        merchants().setCityMerchantSellItemList(std::move(bundles), since);
    else if (keepsTime)
        merchants().setNpcSellItemList(std::move(bundles), since);
    else
        merchants().setNpcSellItemList(std::move(bundles));
    // The second value is true only after a purchase; here the offer has merely been loaded.
    news::tell(MerchantChanged{isCitys, false});
}

void KivoCallBackMarket::callBackNpcMarketSave(CommonMap reply) {
    if (reply->ok())
        KivoSendDataMarket::callNpcMarketList(reply->asked().number(0) != 0, reply->asked().number(1) != 0, true);
}

void KivoCallBackMarket::callBackNpcMarketBuy(CommonMap reply) {
    const int bundle = reply->asked().integer(0);
    const bool isCitys = reply->asked().number(1) != 0;
    // Even a refusal is told, so the screen can react, but no bundle is marked as bought.
    if (!reply->ok()) return news::tell(MerchantChanged{isCitys, false});
    if (isCitys)
        merchants().setCityMerchantSellItemBuy(bundle);
    else
        merchants().setNpcSellItemBuy(bundle);
    // Money and bag are updated before the news, so listeners find the state after the purchase.
    KivoCallBack::updateUserData(reply);
    InventoryItemDataManager::getInstance()->sync(reply->data().row(1));
    news::tell(MerchantChanged{isCitys, true});
    news::tell(Deed{questBuyFromMerchant});
    // One purchase from a merchant counts for both kinds of quest, buying from merchants and
    // buying from players.
    news::tell(Deed{questBuyFromPlayer});
}

void KivoCallBackMarket::callBackHireCityMerchant(CommonMap reply) {
    if (!reply->ok()) return;
    // A missing end time reads as -1 and leaves the known one unchanged. Hiring and searching are
    // checked separately, as an answer may bring just one of them.
    if (const int64_t end = reply->data().number(0, -1); end != -1) merchants().setCityMerchantHireEndTime(end);
    if (const int64_t end = reply->data().number(1, -1); end != -1) finds().searchRestEnd = end;
    // If the screen is not there yet, it is opened and no news is sent. Only an open screen is
    // told of the hiring, and only for an option of at least 1; option 0 changes nothing but the
    // times.
    if (!findOnFloor<UICityMerchant>())
        openPopup(new UICityMerchant, {.tag = Tag::cityMerchant, .z = Z::panel});
    else if (const int option = reply->asked().integer(0); option >= 1)
        news::tell(CityMerchantHired{option});
}

void KivoCallBackMarket::callBackSearchItem(CommonMap reply) {
    enum { kRegistration, kCount, kPrice };
    if (!reply->ok()) return;
    // Results of the last search go first, as the slots below are counted from the length of this
    // list.
    finds().removeAllSearchItem();
    for (Row row : reply->data().row(0)) {
        if (row.size() == 0) continue;
        MarketItemData found;
        // The slot is the number of finds so far, not the row's position. If the second of three
        // rows is empty, the other two get slots 0 and 1, without a gap.
        found.slot = static_cast<int>(finds().getSearchItemList().size());
        found.state = MarketItemData::kOnSale;
        found.registration = row.integer(kRegistration);
        // The rows bring only registration, count and price. Kind and id are the same for all
        // finds and come from what was searched for.
        found.kind = reply->asked().integer(0);
        found.id = reply->asked().integer(1);
        found.count = row.integer(kCount);
        found.price = row.integer(kPrice);
        finds().addSearchItem(found);
    }
    // An answer without data leaves the rest time as it was, but the end of the search is still
    // told, so a screen does not go on waiting.
    if (reply->data().size() > 0) finds().searchRestEnd = reply->data().number(1);
    news::tell(ItemSearchDone{});
}

void KivoCallBackMarket::callBackBuySearchItem(CommonMap reply) {
    if (!reply->ok()) {
        // A refused purchase marks the find as sold out instead of removing it, so the other finds
        // keep their slots.
        finds().setItemSoldOut(reply->asked().integer(0));
        news::tell(ItemSearchDone{});
        return void(tell(textOf("SCRIPT_CITY_MERCHANT_17")));
    }
    const Row data = reply->data();
    if (data.size() == 0) return;
    finds().searchRestEnd = data.number(0);
    // The bag lies one level deeper than in a merchant purchase: it is the first row within place
    // 1.
    InventoryItemDataManager::getInstance()->sync(data.row(1).row(0));
    // The true tells a purchase from a finished search, which sends the same news without it.
    news::tell(ItemSearchDone{true});
    tell(textOf("SCRIPT_CITY_MERCHANT_16"));
}
