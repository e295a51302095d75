/*
 * Takes the server's answers about player stalls and adverts, writes them into the shared managers
 * and then sends news, so that open screens can redraw from there. The stall manager holds one
 * stall at a time, the player's own or another's, and what was asked tells which one an answer is
 * about. State is written before the news that announces it. When a purchase or a withdrawal is
 * refused, the list is requested again, as the stall shown is out of date.
 */
#include "commands/market/KivoCallBackMarket.h"

#include <algorithm>

#include "commands/Gains.h"
#include "commands/market/KivoSendDataMarket.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/quests/QuestKind.h"
#include "screens/friends/UIFriendShop.h"
#include "screens/market/UIKiosk.h"
#include "screens/market/UIKioskNews.h"
#include "state/friends/cFriendManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/market/MarketItemDataManager.h"
#include "state/market/MarketNewsDataManager.h"
#include "state/market/MarketSlotDataManager.h"
#include "state/player/PlayerVisit.h"
#include "state/quests/QuestBook.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

namespace {

MarketItemDataManager& stall() { return *MarketItemDataManager::getInstance(); }
MarketSlotDataManager& slots() { return *MarketSlotDataManager::getInstance(); }

MarketItemData saleOf(Row row) {
    // The names stand in the order of the row's columns, so one added in the middle would shift
    // those after it.
    enum { kRegistration, kKind, kItem, kCount, kPrice, kBuyer, kAdvert, kAdvertTime, kSlot, kMember, kPhoto, kPin };
    MarketItemData sale;
    sale.slot = row.integer(kSlot);
    sale.registration = row.integer(kRegistration);
    sale.kind = row.integer(kKind);
    sale.id = row.integer(kItem);
    sale.count = row.integer(kCount);
    sale.price = row.integer(kPrice);
    sale.buyer = row.number(kBuyer);
    sale.buyerMember = row.text(kMember);
    sale.buyerPhoto = row.text(kPhoto);
    sale.isAdvertised = row.integer(kAdvert);
    sale.advertTime = row.number(kAdvertTime);
    sale.pin = row.integer(kPin);
    // The server sends no state of its own. Buyer 0 means the goods are still on sale, any other
    // number that they are sold.
    sale.state = sale.buyer != 0 ? MarketItemData::kSold : MarketItemData::kOnSale;
    if (!sale.buyerPhoto.empty()) cFriendManager::getInstance()->addPhotoList(sale.buyerMember, sale.buyerPhoto);
    return sale;
}

void takeStall(Row rows) {
    MarketItemDataManager::List sales;
    // The new sales are read in full before the old stall is removed, and the news follows once
    // the new one is in place.
    for (Row row : rows) sales.push_back(saleOf(row));
    stall().removeMarketSlotData();
    stall().createMarketSlotData(sales);
    news::tell(StallChanged{});
}

// A trade's answer: [nothing, sales that are left, the stall, the bag].
void takeTrade(Row trade) {
    // The bag comes first because takeStall sends news, and whoever listens should find both up to
    // date.
    InventoryItemDataManager::getInstance()->sync(trade.row(3));
    takeStall(trade.row(2));
}

bool hasOpenSale() {
    // Sold goods and those with a pin do not count, so a stall holding nothing else has no open
    // sale.
    return firstOf(stall().getMarketList(),
                   [](const MarketItemData& one) { return one.state == MarketItemData::kOnSale && one.pin == 0; });
}

void tellSoldOut() { tell(textOf("POPUP_KIOSK_NEED_SOLD_1") + "\n" + textOf("POPUP_KIOSK_NEED_SOLD_2")); }

}  // namespace

// The server counts from 0.
static int levelFrom(int64_t told) { return static_cast<int>(std::clamp<int64_t>(told, 0, 1000)) + 1; }

void KivoCallBackMarket::callBackMarketList(CommonMap reply) {
    enum { kLevel, kLeft, kSales };
    if (!reply->ok()) return;
    const Row data = reply->data();
    // Either a player's number or one of the sender's marks for the own stall, the own stall in
    // the background, or a visited friend's.
    const int64_t whose = reply->asked().number(0);
    // One player's goods stay on the screen that shows them, though another advert was tapped, too.
    const auto* kiosk = findOnFloor<UIKiosk>();
    const bool isRefresh = kiosk && kiosk->isOwn() && whose == KivoSendDataMarket::kOwnInBackground;
    // Dropped before anything is written, since the open kiosk draws from the same managers. A
    // background refresh of the own stall passes, although its mark need not equal the kiosk's
    // owner.
    if (kiosk && !isRefresh && kiosk->owner() != whose) return;
    slots().setMarketSlotLevel(levelFrom(data.number(kLevel)));
    slots().sellCountLeft = data.integer(kLeft);
    // Set ahead of takeStall, so its news already finds the right owner.
    stall().isOwn = whose == KivoSendDataMarket::kOwn || whose == KivoSendDataMarket::kOwnInBackground;
    takeStall(data.row(kSales));
    // A background answer updates the data but opens no kiosk, even when none is on the floor.
    if (whose == KivoSendDataMarket::kOwnInBackground) return news::tell(OwnStallTold{});
    if (whose == KivoSendDataMarket::kOfVisitedFriend) {
        // On a visit the answer serves only the balloon, which appears if the friend has something
        // open for sale and the shop is still on the floor.
        if (auto* visit = findOnFloor<UIFriendShop>(); visit && hasOpenSale()) visit->setKioskBalloon();
        return;
    }
    if (!kiosk)
        openPopup(new UIKiosk(whose), {.tag = Tag::named, .z = Z::panel, .move = tUiMove::fromLeft});
}

void KivoCallBackMarket::callMarketSlotBuy(CommonMap reply) {
    if (!reply->okAtHome()) return;
    slots().setMarketSlotLevel(levelFrom(reply->data().asNumber()));
    // A new slot also allows one more sale. The count is raised here, as the answer is read only
    // for the level.
    ++slots().sellCountLeft;
    stall().createNewSlot();
    const Gains paid(reply);
    news::tell(StallChanged{});
}

void KivoCallBackMarket::callBackMarketItemAdd(CommonMap reply) {
    if (!reply->okAtHome()) return;
    const Row trade = reply->data().row(0);
    const bool isAdvertised = reply->asked().number(0) != 0;
    // Uses up the advert that callMarketNewsRegCash has noted as paid. Goods offered without one
    // leave it for later.
    if (isAdvertised) stall().usePaidAdvert();
    // Taken over before takeTrade, whose news would otherwise find the old count.
    slots().sellCountLeft = trade.integer(1);
    takeTrade(trade);
    news::tell(SaleOffered{});
    news::tell(Deed{questSell});
}

void KivoCallBackMarket::callBackMarketItemBuy(CommonMap reply) {
    if (!reply->ok()) {
        // The goods were probably gone already, so the same player's stall is fetched anew. No
        // money, bag or advert is touched.
        KivoSendDataMarket::callMarketList(reply->asked().number(0));
        return tellSoldOut();
    }
    const Gains paid(reply);
    takeTrade(reply->data().row(0));
    // By now the list is the seller's stall after the purchase. The adverts of all its sold goods
    // go, including those others bought earlier, not just the one for this purchase.
    for (const MarketItemData& sale : stall().getMarketList())
        if (sale.state == MarketItemData::kSold)
            MarketNewsDataManager::getInstance()->removeSold(reply->asked().number(0), sale.kind, sale.id);
    news::tell(AdvertsChanged{});
    news::tell(Deed{questBuyFromPlayer});
}

void KivoCallBackMarket::callBackMarketItemComplete(CommonMap reply) {
    if (!reply->okAtHome()) return;
    const Gains gains(reply);
    slots().setMarketSlotLevel(levelFrom(reply->data().number(0)));
    takeStall(reply->data().row(2));
    news::tell(OwnStallTold{});
    // Sent only if gold really came in, so collecting from a stall that paid nothing announces no
    // payment.
    if (gains.gold > 0) news::tell(StallPaid{gains.gold});
}

void KivoCallBackMarket::callBackMarketItemCancel(CommonMap reply) {
    // On a visit the stall held here may be another player's, so neither the new stall nor a
    // refusal is taken over.
    if (isVisiting()) return;
    if (reply->ok()) return takeTrade(reply->data().row(0));
    // Goods sold in the meantime cannot be withdrawn; the own stall is requested again so that the
    // sale shows.
    KivoSendDataMarket::callMarketList(KivoSendDataMarket::kOwn);
    tellSoldOut();
}

void KivoCallBackMarket::callBackMarketNewsList(CommonMap reply) {
    enum { kNumber, kOwner, kKind, kItem, kCount, kPrice, kNote, kMember, kPhoto, kVipEnd };
    if (!reply->ok()) return;
    auto* adverts = MarketNewsDataManager::getInstance();
    // Old adverts go only after the answer proved good, so a failed request leaves the former list
    // on show.
    adverts->removeMarketNewsData();
    for (Row row : reply->data()) {
        MarketNewsData advert;
        advert.number = row.integer(kNumber);
        advert.owner = row.number(kOwner);
        advert.ownerMember = row.text(kMember);
        advert.ownerPhoto = row.text(kPhoto);
        advert.kind = row.integer(kKind);
        advert.id = row.integer(kItem);
        advert.count = row.integer(kCount);
        advert.price = row.integer(kPrice);
        advert.note = row.text(kNote);
        advert.vipEnd = row.number(kVipEnd);
        if (!advert.ownerPhoto.empty())
            cFriendManager::getInstance()->addPhotoList(advert.ownerMember, advert.ownerPhoto);
        adverts->addNewsItem(advert);
    }
    news::tell(AdvertsChanged{});
    // A repeated request just refreshes the list. The first one also opens the screen, unless it
    // is already on the floor.
    const bool isAgain = reply->asked().number(0) != 0;
    if (!isAgain && !findOnFloor<UIKioskNews>())
        openPopup(new UIKioskNews, {.tag = Tag::named, .z = Z::panel, .move = tUiMove::fromRight});
}

void KivoCallBackMarket::callMarketNewsRegCash(CommonMap reply) {
    if (!reply->ok()) return;
    // Only notes that an advert is paid; callBackMarketItemAdd uses it with the next advertised
    // sale.
    stall().payAdvert();
    news::tell(AdvertsChanged{});
}

void KivoCallBackMarket::callBackMarketAddCountBuy(CommonMap reply) {
    if (!reply->ok()) return;
    // Adds exactly one sale per purchase and leaves the number of slots as it is.
    ++slots().sellCountLeft;
    const Gains paid(reply);
    news::tell(StallChanged{});
}
