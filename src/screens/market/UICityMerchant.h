// The city's merchant, who can be hired, and finds items on other players' stalls.
#pragma once

#include "data/InstanceManager.h"
#include "ui/NotBuiltScreen.h"

class UICityMerchant : public NotBuiltScreen {
public:
    UICityMerchant() : NotBuiltScreen("UICityMerchant") {}

private:
    InstanceManager::Entry m_entry{"UICityMerchant", this};
};
