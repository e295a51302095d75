/*
 * Keeps what is being bought in PlayerOffers, sends the request to the store, and checks whether a
 * package may be shown at all.
 */
#include "screens/shop/Purchases.h"

#include "data/StringDefineDataManager.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/shop/PopupPackage.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerOffers.h"
#include "state/shop/PackageItemDataManager.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

void buyForMoney(const std::string& productId, float price) {
    openPopup(new PopupXmlOneButton(PopupXmlOneButton::kBuyWait));
    // Product and price are noted before the request goes out, so they are there however soon the
    // store answers.
    PlayerOffers::sharedData()->purchaseProduct = productId;
    PlayerOffers::sharedData()->purchasePrice = price;
    VXRManagerAndroid::getInstance()->reqBuyCashItem(productId);
}

void buyForMoney(const PackageItemData& package) { buyForMoney(package.productId, package.price); }

void showPackage(const PackageItemData& package) {
    const int floor = package.floor();
    // A floor of 0 names none, so such a package skips both checks. An owned floor is refused
    // first; one that cannot be built yet gets a text by its number, -1, 2 or other.
    if (package.kind == PackageItemDataManager::kFloorPackage && floor != 0) {
        if (PlayerFloors::sharedData()->isOpenFloor(floor)) return tell(textOf("POPUP_CANT_BUY_2ND_FLOOR_ITEM"));
        if (!PackageItemDataManager::isCanExtendFloor(floor))
            return tell(textOf(floor == -1  ? "POPUP_CANT_BUY_B1F_FLOOR_DESC"
                               : floor == 2 ? "POPUP_CANT_BUY_3RD_FLOOR_DESC" : "POPUP_CANT_BUY_2ND_FLOOR_DESC"));
    }
    if (package.isVip() && PackageItemDataManager::getInstance()->isVipOn())
        return tell(textOf("POPUP_NO_MORE_BUY_ITEM"));
    openPopup(new PopupPackage(package));
}
