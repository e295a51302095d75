// A shop in the shop: what it earns, and its next level.
#pragma once

#include "core/News.h"
#include "map/furniture/CFurnitureSIS.h"
#include "ui/NotBuiltScreen.h"
#include "ui/Popups.h"
#include "ui/dialogs/PopupXmlOneButton.h"

class UIShopInShop : public NotBuiltScreen {
public:
    explicit UIShopInShop(CFurnitureSIS*) : NotBuiltScreen("UIShopInShop") {
        news::hear<ShopInShopImproved>({this, [this] {
                                            constexpr int kImproved = 46;
                                            onClose();
                                            openPopup(new PopupXmlOneButton(kImproved));
                                        }});
    }
    void onClose() NOT_BUILT();
};
