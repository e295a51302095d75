// The missions of the special orders.
#pragma once

#include "core/NotBuilt.h"

class FournitureMissionDataManager {
public:
    static FournitureMissionDataManager* getInstance() {
        static auto* const instance = new FournitureMissionDataManager;
        return instance;
    }

    bool isNewMarksOn() const NOT_BUILT(false);
    void saveSkipData() NOT_BUILT();
    void checkCooltimeAndCreateRider() NOT_BUILT();
    bool createFournitureNpc() const NOT_BUILT(false);  // a new order waits for its messenger

    // The character who brought the current order; -1: nobody.
    int getFournitureNpcId() const { return m_fournitureNpcId; }
    void setFournitureNpcId(int index) { m_fournitureNpcId = index; }

private:
    int m_fournitureNpcId = -1;
};
