// Buying for real money. The store asks the player, and the server's answer brings what he has paid for.
#pragma once

#include <string>

struct PackageItemData;

// Until the store has answered, a notice without a button covers all.
void buyForMoney(const std::string& productId, float price);
void buyForMoney(const PackageItemData& package);

// Opens a package, or says why the player cannot have it: a floor that he owns or that cannot be built yet, more VIP
// time while there is some.
void showPackage(const PackageItemData& package);
