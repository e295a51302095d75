// What guests say that they are looking for.
#pragma once

#include <string>
#include <vector>

#include "data/TableStore.h"

struct GuideMentData {
    int number = 0;                    // its balloon's kind, less 200
    int kind = 0, objectNum = 0;       // the furniture that is wanted; kind -1: he is happy as it is
    int level = 0;                     // the player's, from which on it is said
    std::string ment = "ment";
};

class GuideMentDataManager : public TableStore<GuideMentData> {
public:
    static GuideMentDataManager* getInstance();

    const GuideMentData* getDataByIndex(int number) const { return find(&GuideMentData::number, number); }
    std::string getTextByIndex(int number) const {
        const GuideMentData* row = getDataByIndex(number);
        return row ? row->ment : std::string();
    }
    int getLastIndex() const { return size() ? all().back().number : -1; }

    // One by chance; null when none fits.
    const GuideMentData* getRandomDataByLevel(int level) const;       // for this level or a lower one
    const GuideMentData* getRandomDataBySameLevel(int level) const { return one(&GuideMentData::level, level); }
    const GuideMentData* getRandomDataByKind(int kind) const { return one(&GuideMentData::kind, kind); }
    const GuideMentData* getRandomDataSatisfy() const { return getRandomDataByKind(-1); }
    const GuideMentData* getRelativeByLevel(int level) const;         // high levels are far more likely

private:
    GuideMentDataManager();
    const GuideMentData* one(int GuideMentData::*member, int value) const {
        const auto fitting = findAll(member, value);
        return pick(fitting);
    }
};
