// What gems cost in the store, in real money.
#pragma once

#include <cstdint>
#include <string>

#include "data/TableStore.h"

struct CashData {
    int index = -1;                               // from 1 on
    std::string productId;                        // under which the store knows it
    float price = 0;
    int cash = -1, bonusRate = -1, totalCash = -1;
    int vipBonus = 0;                             // what it adds for a VIP
    std::string name;
};

class CashDataManager : public TableStore<CashData> {
public:
    static CashDataManager* getInstance();

    const CashData* getItemByIdx(int index) const { return find(&CashData::index, index); }
    const CashData* getItemData(const std::string& productId) const { return find(&CashData::productId, productId); }
    static std::string getPurchaseId(int index);

private:
    CashDataManager();
    void complete(CashData& record, const QZStrDict& row) const override;
};
