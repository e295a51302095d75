// A shop in the shop: what it earns, and its next level.
#pragma once

#include "ui/NotBuiltScreen.h"

class CFurnitureSIS;

class UIShopInShop : public NotBuiltScreen {
public:
    explicit UIShopInShop(CFurnitureSIS*) : NotBuiltScreen("UIShopInShop") {}
    void onClose() NOT_BUILT();
};
