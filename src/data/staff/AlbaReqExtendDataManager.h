// More room for requests to part-timers, as the shop sells it.
//
// Rests: nothing in the game asks for it at present.
#pragma once

#include <string>
#include <vector>

#include "data/TableStore.h"

struct AlbaReqExtendData {
    int index = -1, number = -1, costType = -1, cost = -1;
    std::string name, image;
};

class AlbaReqExtendDataManager : public TableStore<AlbaReqExtendData> {
public:
    static AlbaReqExtendDataManager* getInstance() {
        static auto* const instance = new AlbaReqExtendDataManager;
        return instance;
    }
    const std::vector<AlbaReqExtendData>& getList() const { return all(); }
    const AlbaReqExtendData* getItemByID(int number) const { return find(&AlbaReqExtendData::number, number); }

private:
    AlbaReqExtendDataManager()
        : TableStore("alba_expand.plist", {{"no", &AlbaReqExtendData::number},
                                           {"costtype", &AlbaReqExtendData::costType},
                                           {"cost", &AlbaReqExtendData::cost},
                                           {"name", &AlbaReqExtendData::name},
                                           {"Image", &AlbaReqExtendData::image}}) {}
};
