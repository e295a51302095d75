// What a tap on goods does: it tells what is missing, or asks and then buys.
#include "commands/account/KivoSendDataUser.h"
#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/KivoUtility.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "screens/dialogs/Offers.h"
#include "screens/dialogs/PopupXmlTwoButton.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "screens/shop/Purchases.h"
#include "state/Cost.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerOffers.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

namespace {

// What the monthly sale adds to some amounts of gems.
struct MonthSale {
    int cash, gold, keys;
};
// The gems are the key and must match exactly: 103 gems bring 70000 gold and 5 keys, while 100
// would bring nothing.
constexpr MonthSale kMonthSale[] = {{18, 10000, 5},    {50, 40000, 5},    {103, 70000, 5},
                                    {320, 150000, 10}, {560, 300000, 20}, {1220, 500000, 30}};

}  // namespace

// The kind of goods held in the variant picks the buy() below, so a new kind does not compile
// until it has one.
void CPannelAddCashGoldNew::onSelectDP(const ShopGoods& goods) {
    std::visit([this](const auto& one) { buy(one); }, goods);
}

// Needs no check of what the player owns, as real money pays. The question shows the store's
// price, and yes hands a copy of product and price to buyForMoney().
void CPannelAddCashGoldNew::buy(const CashData& cash) {
    openPopup(new PopupXmlTwoButton(
                  PopupXmlTwoButton::kBuyCash,
                  {.storePrice = PackageItemDataManager::getPriceCurrencyCode() + " " +
                                 PackageItemDataManager::getShopDpPriceString(cash.price),
                   .yes = {this, [product = cash.productId, price = cash.price] { buyForMoney(product, price); }}}),
              {.tag = Tag::question});
    PlayerOffers& player = *PlayerOffers::sharedData();
    constexpr int kRunning = 1;
    // The extra is noted when the question opens, before the player has answered it.
    const MonthSale* sale = firstOf(kMonthSale, [&](const MonthSale& one) { return one.cash == cash.cash; });
    if (player.getMonthSaleState() != kRunning || !sale) return;
    player.setMonthSaleRewardGold(sale->gold);
    player.setMonthSaleRewardKey(sale->keys);
}

void CPannelAddCashGoldNew::buy(const GoldData& gold) {
    const Cost cost{Currency::cash, gold.cashPrice};
    if (!cost.canPay()) return offerMoney(Currency::cash);
    // This question is given no action for yes, so the chosen gold is left in PlayerOffers by its
    // index.
    PlayerOffers::sharedData()->setM_selectGold(gold.index);
    openPopup(new PopupXmlTwoButton(PopupXmlTwoButton::kBuyGold, {.price = cost}), {.tag = Tag::question});
}

void CPannelAddCashGoldNew::buy(const ApItemData& points) {
    const Cost cost{Currency::cash, points.cash};
    if (!cost.canPay()) return offerMoney(Currency::cash);
    // The command counts steps from 1 and the goods from 0: index 2 is sent as step 3.
    ask(textOf("STR_POPUPXML_TEXT_BUY_APS", points.name),
        {this, [step = points.index + 1] { KivoSendDataUser::callBuyActionPoint(step); }})
        ->setCostBar(cost);
}

void CPannelAddCashGoldNew::buy(const MercExpBuffItem& boost) {
    const Cost cost{Currency::cash, boost.price};
    if (!cost.canPay()) return offerMoney(Currency::cash);
    // Asks with two texts, the boost's name and the question, on separate lines. The cost was
    // checked above, so the bar shows a price the player can pay.
    ask(boost.name() + "\n" + textOf("STR_POPUPXML_TEXT_BUY_BUFF03"),
        {this, [id = boost.id] { KivoSendDataMercenary::sendDataMercExpBoost(id); }})
        ->setCostBar(cost);
}

// Whether the player may have it is decided in showPackage(), and the popup it opens does the
// buying.
void CPannelAddCashGoldNew::buy(const PackageItemData& package) { showPackage(package); }

void CPannelAddCashGoldNew::buy(const ExpTicketData& ticket) {
    const Cost cost{currencyFrom1(ticket.Money), ticket.Price};
    // Comes before the check of the money, so nobody is offered gems for a ticket he cannot have:
    // with a limit of 3, the fourth is refused, as is any at the highest level.
    if (PackageItemDataManager::getInstance()->getExpBuyCountByIndex(ticket.No) >= ticket.Number ||
        PlayerMoney::sharedData()->amIMaxLevel())
        return tell(textOf("SCRIPT_CASHSHOP_STR12"));
    // Tickets name their own currency, so the offer is for the one that is short and not always
    // for gems.
    if (!cost.canPay()) return offerMoney(cost.currency);
    ask(textOf("STR_POPUPXML_TEXT_BUY_EXP", KivoUtility::getPriceString(ticket.Exp)),
        {this, [number = ticket.No] { KivoSendDataUser::callBuyExpTicket(number); }})
        ->setCostBar(cost);
}
