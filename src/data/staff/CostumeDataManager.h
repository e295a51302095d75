// The fixed looks of the people in the story and of visitors.
#pragma once

#include <string>
#include <vector>

#include "data/TableStore.h"

struct DisplayCostumeData {
    int index = -1, npcId = -1, action = 15;
    std::string name, illustration;
    std::vector<int> clothes;                     // the first eight dress a character
};

class CostumeDataManager : public TableStore<DisplayCostumeData> {
public:
    static CostumeDataManager* getInstance() {
        static auto* const instance = new CostumeDataManager;
        return instance;
    }
    const DisplayCostumeData* getItemByNpcId(int npcId) const { return find(&DisplayCostumeData::npcId, npcId); }
    void LoadResources() const;                   // fetches the pictures that are missing

private:
    CostumeDataManager()
        : TableStore("Character_Info.plist", {{"ID", &DisplayCostumeData::npcId},
                                              {"ani_id", &DisplayCostumeData::action},
                                              {"Name", &DisplayCostumeData::name},
                                              {"Illust", &DisplayCostumeData::illustration},
                                              {"Wear_Info", &DisplayCostumeData::clothes}}) {}
};
