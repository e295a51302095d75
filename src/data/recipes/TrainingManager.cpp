/*
 * Loads the table of trainings into records and hands out the one shared instance that holds them.
 */
#include "data/recipes/TrainingManager.h"

using D = TrainingData;

// Value1 to Value5 go into one array, counted from 0, so Value3 is values[2]. The doubled n in the
// column names has to match the table's keys and must not be corrected here alone.
TrainingManager::TrainingManager()
    : TableStore("Trainning.plist", {{"TrainningNum", &D::trainingNum},
                                     {"TrainningName", &D::name},
                                     {"TrainningImage", &D::image},
                                     {"SetNum", &D::setNum},
                                     {"RewardType", &D::rewardType},
                                     {"Value1", &D::values, 0},
                                     {"Value2", &D::values, 1},
                                     {"Value3", &D::values, 2},
                                     {"Value4", &D::values, 3},
                                     {"Value5", &D::values, 4},
                                     {"Price", &D::price},
                                     {"Price_type", &D::priceType},
                                     {"Time", &D::time},
                                     {"level", &D::level},
                                     {"SortNum", &D::sortNum},
                                     {"SortNum_F", &D::friendSortNum}}) {}

TrainingManager* TrainingManager::getInstance() {
    // Built on the first call, which is when the constructor runs, and not deleted afterwards.
    static auto* const instance = new TrainingManager;
    return instance;
}
