// The step before a purchase in the host's store.
#include "core/Format.h"
#include "network/KivoCallBack.h"
#include "network/Request.h"
#include "platform/VXRManagerAndroid.h"
#include "state/KivoGameData.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/dialogs/PopupXmlOneButton.h"

// The price goes out as text, which "%f" gives six decimals: 1.99 becomes "1.990000". Nothing here
// waits for the key; the purchase goes on in callBackGetPaymentKey.
void KivoSendData::callGetPaymentKey(const std::string& product, float price) {
    Request r("getpaymentkey", Procedure::user);
    r.data = {KivoGameData::sharedData()->userID(), product, MakeStr("%f", price)};
    r.send(&KivoCallBack::callBackGetPaymentKey);
}

// A success leaves at once with the key and keeps the pending purchase in KivoGameData. Only a
// refusal runs the rest, which forgets product, price and first-buy mark and closes the waiting
// popup.
void KivoCallBack::callBackGetPaymentKey(CommonMap reply) {
    const std::string key = reply->row("data").text(0);
    if (reply->ok()) return VXRManagerAndroid::getInstance()->reqBuyCashItemStep2(key);
    constexpr int kNotForSale = 152, kSoldOut = 153;  // return codes
    constexpr unsigned kNotBought = 21;               // notice
    KivoGameData& player = *KivoGameData::sharedData();
    player.purchaseProduct.clear();
    player.purchasePrice = 0;
    player.set_SelectFirstBuy(false);
    PopupXmlOneButton::removeBuyWaitPopup();
    // Other refusal codes end the purchase without a notice from here.
    if (reply->code() == kNotForSale || reply->code() == kSoldOut)
        PopupManager::getInstance()->pushPopupOneButton(kNotBought);
}
