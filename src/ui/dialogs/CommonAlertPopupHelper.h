// The alerts that many screens raise. Each leads to where the player can help himself.
#pragma once

#include "core/Engine.h"

class CommonAlertPopupHelper {
public:
    static void showCashLack(Node* parent, int z);
    static void showGoldLack(Node* parent, int z);
    static void showNoSpaceMtrlInventory(Node* parent, int z);
    static void showNoSpaceEquipmentInventory(Node* parent, int z);
    static void showCashSeedNotice(int cash, Node* parent, int z);
};
