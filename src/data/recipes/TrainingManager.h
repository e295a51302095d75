// The trainings, each with a reward that grows in five steps.
#pragma once

#include <array>
#include <string>

#include "data/TableStore.h"

struct TrainingData {
    int index = -1, trainingNum = -1;
    int setNum = -1;                       // the set of recipes that unlocks it
    int rewardType = -1;
    std::array<int, 5> values{-1, -1, -1, -1, -1};
    int price = -1, priceType = -1, time = -1, level = -1;
    int sortNum = -1, friendSortNum = -1;  // in the player's list, and in a friend's
    std::string name, image;

    // Set by the training screen as it shows the training, for its orders.
    mutable int sortOwnMark = -1, sortNotOwnMark = -1, sortWaitMark = -1;
};

class TrainingManager : public TableStore<TrainingData> {
public:
    static TrainingManager* getInstance();

    const TrainingData* getItemByTrainingNum(int training) const { return find(&TrainingData::trainingNum, training); }
    std::vector<const TrainingData*> getListByTrainingNum(int training) const {
        return findAll(&TrainingData::trainingNum, training);
    }
    std::vector<const TrainingData*> getItemBySetNum(int set) const { return findAll(&TrainingData::setNum, set); }

private:
    TrainingManager();
};
