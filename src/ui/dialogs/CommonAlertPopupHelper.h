// The alerts that many screens raise.
#pragma once

#include "core/Engine.h"
#include "core/NotBuilt.h"

class CommonAlertPopupHelper {
public:
    static void showCashLack(Node* parent, int z) NOT_BUILT();
    static void showGoldLack(Node* parent, int z) NOT_BUILT();
    static void showNoSpaceMtrlInventory(Node* parent, int z) NOT_BUILT();
    static void showCashSeedNotice(int cash, Node* parent, int z) NOT_BUILT();
};
