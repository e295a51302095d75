// The cars that come to the drive-through window.
#pragma once

#include <array>
#include <vector>

#include "data/TableStore.h"

struct CarData {
    // Filled from a single column, car_npc, whose numbers are separated by "^". The slots start at
    // 0, not at -1 like the car's number and type.
    std::array<int, 8> passenger{};
    int number = -1, type = -1;
    int gameCount = -1;                // rounds of the game that it brings
    int gender = 0, minimum = 0, maximum = 0;
    float timeLimit = 10;              // of the game, in seconds
};

class CarDataManager : public TableStore<CarData> {
public:
    static CarDataManager* getInstance() {
        static auto* const instance = new CarDataManager;
        return instance;
    }
    const CarData* getDataByCarNum(int number) const { return find(&CarData::number, number); }
    // Gathers a new list of pointers at each call; the cars themselves stay in the table.
    std::vector<const CarData*> getListByCarType(int type) const { return findAll(&CarData::type, type); }
    // Picks among the cars of this type, and gives null when there are none. The list ends with
    // the call, but the result points to the table's row and not into the list, so it can still be
    // used afterwards.
    const CarData* getRandomDataByCarType(int type) const {
        const auto cars = getListByCarType(type);
        return pick(cars);
    }

private:
    CarDataManager()
        : TableStore("CarData.plist", {{"car_npc", &CarData::passenger, "^"},
                                       {"car_num", &CarData::number},
                                       {"gamecar", &CarData::type},
                                       {"gamecount", &CarData::gameCount},
                                       {"gender", &CarData::gender},
                                       {"min_m", &CarData::minimum},
                                       {"max_m", &CarData::maximum},
                                       {"limit_time", &CarData::timeLimit}}) {}
};
