/*
 * Builds the price list of gems from Cash.plist and completes each record with a product id and,
 * where known, the store's own price.
 */
#include "data/shop/CashDataManager.h"

#include "core/Format.h"
#include "data/shop/StorePrices.h"

CashDataManager* CashDataManager::getInstance() {
    static auto* const manager = new CashDataManager;
    return manager;
}

CashDataManager::CashDataManager()
    : TableStore("Cash.plist", {{"Cash", &CashData::cash},
                                {"TotalCash", &CashData::totalCash},
                                {"BonusRate", &CashData::bonusRate},
                                {"VIP_bonus", &CashData::vipBonus},
                                {"Name", &CashData::name}}) {}

std::string CashDataManager::getPurchaseId(int index) { return MakeStr("zunaen.item.%d", index); }

void CashDataManager::complete(CashData& record, const QZStrDict& row) const {
    // The order matters: the id is made from the raised index, and the store is asked by that id.
    ++record.index;
    record.productId = getPurchaseId(record.index);
    // The dollar column wins; Won is read only when there is none.
    const char* dollar = row.text("dollar");
    if (const char* price = dollar ? dollar : row.text("Won")) cells::read(price, record.price);
    // A store price other than 0 replaces the table's; 0 stands for an unknown product and keeps
    // it.
    if (const double price = store::priceOf(record.productId); price != 0)
        record.price = static_cast<float>(price);
}
