/*
 * Sends the magic box requests and handles their answers in a local class, since nothing else
 * needs them. The count of keys is kept in PlayerOffers, and an earned key is announced by a
 * popup.
 */
#include "commands/shop/KivoSendDataMagicBox.h"

#include "map/furniture/ShopFloor.h"
#include "network/PlayerRequest.h"
#include "screens/dialogs/PopupManager.h"
#include "state/player/PlayerOffers.h"
#include "state/player/PlayerVisit.h"
#include "ui/UIBasePopup.h"

namespace {

struct MagicBoxAnswers : ReplyHandlers<MagicBoxAnswers> {
    void keys(CommonMap reply) {
        if (reply->ok() && reply->data().size() > 0)
            PlayerOffers::sharedData()->setMonthSaleRewardKey(reply->data().integer(0));
    }
    void earned(CommonMap reply) {
        constexpr int kGoldKey = 84;
        // The popup is left out during a visit or while another popup is open, and it is not made
        // up for later.
        if (reply->ok() && reply->data().size() > 0 && !isVisiting() && UIBasePopup::popupCount == 0)
            PopupManager::getInstance()->pushPopupOneButton(kGoldKey);
    }
    void bought(CommonMap) {}  // its price is among the totals
};

}  // namespace

void KivoSendDataMagicBox::callGetMagicBox() {
    PlayerRequest("getgoldkey", Procedure::magicbox).send(&MagicBoxAnswers::keys);
}

void KivoSendDataMagicBox::callSetMagicBox() {
    PlayerRequest("setgoldkey", Procedure::magicbox).send(&MagicBoxAnswers::earned);
}

void KivoSendDataMagicBox::callBuyMagicBox(int first, int second, int third) {
    // The third number travels only in the echo, which puts the first one last.
    PlayerRequest("addmagicbox", Procedure::magicbox, {first, second}, {second, third, first})
        .send(&MagicBoxAnswers::bought);
}
