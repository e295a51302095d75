// What gold costs in gems.
#pragma once

#include <cstdint>
#include <string>

#include "data/TableStore.h"

struct GoldData {
    int index = -1;                               // from 1 on
    int cashPrice = -1, gold = -1;
    int64_t vipBonus = 0;                         // what it adds for a VIP
    std::string name;
};

class GoldDataManager : public TableStore<GoldData> {
public:
    static GoldDataManager* getInstance();

    const GoldData* getItemByIdx(int index) const { return find(&GoldData::index, index); }

private:
    GoldDataManager();
    void complete(GoldData& record, const QZStrDict& row) const override;
};
