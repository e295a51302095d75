// What it takes to raise a hero: to the next grade, and by feeding him others.
#pragma once

#include <array>

#include "data/TableStore.h"

struct sUPGRADE_INFO {
    struct Need {
        int id = 0, quantity = 0;
    };
    int number = 0, grade = 0, job = 0;
    int gold = 0, need = 0;             // the price, and how many heroes are used up
    std::array<Need, 3> materials;
};

class CMercenaryUpgradeDataManager : public TableStore<sUPGRADE_INFO> {
public:
    static CMercenaryUpgradeDataManager* Instance();

    const sUPGRADE_INFO* getDataFromPlistByGradeAndJob(int grade, int job) const;

private:
    CMercenaryUpgradeDataManager();
};

struct sUPGRADE_POINT_INFO {
    int number = 0, grade = 0;
    int needPoint = 0;
    int materialGrade = 0;              // of the one who is used up
    int point = 0, point2 = 0;          // experience that he gives; the second when he is sMERCENARY::kExpFood
    int gold = 0;                       // for each
    int limitLevel = 0, limitBattlePoint = 0, limitSearch = 0;
    int rewardType = 0, rewardValue = 0;  // for the last level
};

class CMercenaryUpgradePointDataManager : public TableStore<sUPGRADE_POINT_INFO> {
public:
    static CMercenaryUpgradePointDataManager* Instance();

    const sUPGRADE_POINT_INFO* getData(int grade, int materialGrade) const;
    int getExptedExpPoint(int grade, int materialGrade, bool isExpFood) const;  // 0 without a row

private:
    CMercenaryUpgradePointDataManager();
};
