/*
 * Offers packages in the numbered slots of its layout, each with a picture, a price and a button.
 * Opening it notes the day in the settings. A tap closes the popup and then starts the purchase
 * for money.
 */
#include "screens/shop/PopupFirstBuyEvent.h"

#include "core/Format.h"
#include "core/KivoUtilityDownloads.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/Settings.h"
#include "screens/shop/Purchases.h"
#include "state/player/PlayerClock.h"
#include "state/shop/PackageItemDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupFirstBuyEvent::PopupFirstBuyEvent() {
    // A day of 0 is not stored, so the day noted before stays.
    if (const int today = PlayerClock::sharedData()->today())
        engine::settings::set("FIRST_BUY_VIEW", today);  // not twice a day
    engine::settings::flush();
    load("UI_Resources_brask/Xml/popup_firstbuy.xml");
    setPositionCenter();
}

void PopupFirstBuyEvent::createControl(UIResource* r) {
    switch (hashStr(r->name())) {
        case hashStr("btn_close"):
            addButton(r, textOf("SCRIPT_STR_CLOSE"), {this, [this] { BackToGamePlay(); }}, 14);
            break;
        case hashStr("buy"): addPackage(r, r->number()); break;
        default: createSprite(r->id.c_str());
    }
}

// `number` counts from 0, the picture files from 1: slot 2 shows `buyfirst_pack03.png` at x 43 +
// 339 = 382. A slot without a package stays empty, with neither picture nor button.
void PopupFirstBuyEvent::addPackage(UIResource* r, int number) {
    constexpr Size kPicture{167.5f, 189};
    const auto packages = PackageItemDataManager::getInstance()->getFairySecretList();
    const PackageItemData* package = at(packages, number);
    if (!package) return;
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Image_UI_Collection",
                                          MakeStr("buyfirst_pack0%d.png", number + 1), kPicture, {0, 0}),
        this, points(43 + 169.5 * number, 100.5), {0, 0});
    // The button keeps only the id, as the list is local to this method; the package is looked up
    // again at the tap.
    Node* button = makeButton(r, {this, [this, id = package->id] { onSelectBuy(id); }}, this);
    addText(button, PackageItemDataManager::getPriceCurrencyCode(), part(0.1, 0.55), {.anchor = {0, 0.5f}});
    addText(button, PackageItemDataManager::getShopDpPriceString(package->price), part(0.9, 0.55),
            {.anchor = {1, 0.5f}});
}

void PopupFirstBuyEvent::onSelectBuy(int id) {
    // Looked up before closing, and from the parameter alone, so nothing of this popup is needed
    // once it has gone. An unknown id just closes it.
    const PackageItemData* package = PackageItemDataManager::getInstance()->getPackageData(id);
    BackToGamePlay();
    if (package) buyForMoney(*package);
}

static TourStop stop{"first offer", [] { return openPopup(new PopupFirstBuyEvent, {.tag = Tag::firstOffer}); }};
