// A mercenary's page in the dictionary.
#pragma once

#include "ui/NotBuiltScreen.h"

struct sMERCENARY;

class PopupDictionaryMercInfo : public NotBuiltScreen {
public:
    explicit PopupDictionaryMercInfo(const sMERCENARY&) : NotBuiltScreen("PopupDictionaryMercInfo") {}
};
