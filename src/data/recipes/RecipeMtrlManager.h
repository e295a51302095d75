// The materials of the recipes.
#pragma once

#include "core/Engine.h"
#include "core/NotBuilt.h"
#include "data/TableStore.h"

struct RecipeMtrlData {
    int index = -1, mtrlNum = -1, kind = -1;
    int parts = -1;           // what a clerk holds while he works with it
    std::string name, image;  // its icon, in "/Icon_Resources/Rmtrl"
};

class RecipeMtrlManager : public TableStore<RecipeMtrlData> {
public:
    static RecipeMtrlManager* getInstance() {
        static auto* const instance = new RecipeMtrlManager;
        return instance;
    }
    const RecipeMtrlData* getItemByID(int material) const { return find(&RecipeMtrlData::mtrlNum, material); }
    // A material's icon, fetched if it is not there yet; a vegetable for an unknown one.
    Sprite* createIcon(int material) NOT_BUILT(nullptr);
    void LoadMtrlImage() NOT_BUILT();  // fetches the icons that are not there yet

private:
    RecipeMtrlManager()
        : TableStore("recipe_mtrl.plist", {{"mtrlNum", &RecipeMtrlData::mtrlNum},
                                           {"mtrlName", &RecipeMtrlData::name},
                                           {"kind", &RecipeMtrlData::kind},
                                           {"mtrlImage", &RecipeMtrlData::image},
                                           {"parts", &RecipeMtrlData::parts}}) {}
};
