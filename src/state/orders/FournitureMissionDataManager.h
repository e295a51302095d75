// The missions of the special orders.
#pragma once

#include <string>

#include "core/NotBuilt.h"

struct FournitureMission {
    enum State { kNone = 0, kOffered = 1, kRunning = 2, kDone = 3, kCoolsDown = 4 };
    int state = kNone;
    std::string endTime;                      // YYMMDDhhmmss
};

class FournitureMissionDataManager {
public:
    static FournitureMissionDataManager* getInstance() {
        static auto* const instance = new FournitureMissionDataManager;
        return instance;
    }

    const FournitureMission* getMissionByID(int id) const NOT_BUILT(nullptr);  // 0 to 5
    bool isNeedItem(int kind, int id) const NOT_BUILT(false);                  // an order still lacks it
    bool isNeedRecipe(int recipe, bool special) const NOT_BUILT(false);        // and has asked for it to be made
    void checkFournitureSubmissionComplete(int mission, int part) NOT_BUILT();  // by what the player has; -1: all
    bool isNewMarksOn() const NOT_BUILT(false);
    void saveSkipData() NOT_BUILT();
    void checkCooltimeAndCreateRider() NOT_BUILT();
    bool createFournitureNpc() const NOT_BUILT(false);  // a new order waits for its messenger

    // How often the player may still ask others to help with an order.
    int getRequestCount() const { return m_requestCount; }
    void setRequestCount(int count) { m_requestCount = count; }

    // The character who brought the current order; -1: nobody.
    int getFournitureNpcId() const { return m_fournitureNpcId; }
    void setFournitureNpcId(int index) { m_fournitureNpcId = index; }

private:
    int m_fournitureNpcId = -1, m_requestCount = 0;
};
