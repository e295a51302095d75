// What the game server hears of the store, and of coupons.
#include "commands/account/KivoSendDataUser.h"
#include "core/Format.h"
#include "engine/Log.h"
#include "network/KivoSendData.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "state/player/PlayerOffers.h"

void VXRManagerAndroid::sendServerCouponNum(const std::string& code) {
    constexpr int kCoupon = 2;  // event
    KivoSendData::callEventReward(kCoupon, code);
}

// Only m_product comes from the argument. The server is asked for a payment key with the product
// and price held in PlayerOffers, so those must be set before this call.
void VXRManagerAndroid::reqBuyCashItem(const std::string& product) {
    const PlayerOffers& player = *PlayerOffers::sharedData();
    m_product = product;
    KivoSendData::callGetPaymentKey(player.purchaseProduct, player.purchasePrice);
}

void VXRManagerAndroid::recvBuyItemAndroid(int result, const std::string& product, const std::string& receipt,
                                           const std::string& order, const std::string& signature,
                                           const std::string& purchase) {
    reportPurchase(false, result, product, receipt, order, signature, purchase);
}

// Differs from recvBuyItemAndroid in the store flag alone; the signed data takes the place of the
// receipt.
void VXRManagerAndroid::recvBuyItemAndroidTstore(int result, const std::string& product, const std::string& signedData,
                                                 const std::string& order, const std::string& signature,
                                                 const std::string& purchase) {
    reportPurchase(true, result, product, signedData, order, signature, purchase);
}

// Both stores' answers meet here. Result 0 passes the proof of payment to the server, and the wait
// popup and the remembered purchase are left as they are. Any other result ends the purchase on
// the spot: the popup goes and the offer is forgotten.
void VXRManagerAndroid::reportPurchase(bool isOneStore, int result, const std::string& product,
                                       const std::string& receipt, const std::string& order,
                                       const std::string& signature, const std::string& purchase) {
    engine::log(MakeStr("the store has answered %d for %s", result, product));
    if (result == 0) return KivoSendDataUser::callBuyCash(receipt, order, signature, purchase, isOneStore, product);
    PopupXmlOneButton::removeBuyWaitPopup();
    PlayerOffers::sharedData()->forgetPurchase();  // else an older payment would pay for it
}
