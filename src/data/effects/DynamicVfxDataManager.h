// Live effects that sit on furniture, such as birds: what they play, and on which pieces they sit.
#pragma once

#include <vector>

#include "data/TableStore.h"

struct DynamicVfxData {
    int id = 0, moveAction = 0, triggerAction = 0;
    std::vector<int> actions;                 // at rest; one by chance
};

class DynamicVfxDataManager : public TableStore<DynamicVfxData> {
public:
    static DynamicVfxDataManager* getInstance() {
        static auto* const instance = new DynamicVfxDataManager;
        return instance;
    }
    const DynamicVfxData* getDynamicVfxData(int id) const { return find(&DynamicVfxData::id, id); }
    const std::vector<DynamicVfxData>& getDynamicVfxList() const { return all(); }

private:
    DynamicVfxDataManager()
        : TableStore("Dynamic_VFX_List.plist", {{"ID", &DynamicVfxData::id},
                                                {"MoveAni", &DynamicVfxData::moveAction},
                                                {"TriggerAni", &DynamicVfxData::triggerAction},
                                                {"NormalAni", &DynamicVfxData::actions}}) {}
};
