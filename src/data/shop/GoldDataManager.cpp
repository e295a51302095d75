/*
 * Loads the gold offers from Gold.plist and adjusts their numbers in complete, on which the lookup
 * by index relies.
 */
#include "data/shop/GoldDataManager.h"

GoldDataManager* GoldDataManager::getInstance() {
    static auto* const manager = new GoldDataManager;
    return manager;
}

GoldDataManager::GoldDataManager()
    : TableStore("Gold.plist", {{"Cash", &GoldData::cashPrice},
                                {"Gold", &GoldData::gold},
                                {"VIP_bonus", &GoldData::vipBonus},
                                {"Name", &GoldData::name}}) {}

// Raised by one so that the offers count from 1.
void GoldDataManager::complete(GoldData& record, const QZStrDict&) const { ++record.index; }
