// A collection that runs today: how much the player has gathered, and the furniture that he can have for it or for
// gems.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

struct CollectData;

class UICollectItem : public UISwallowPopup {
public:
    explicit UICollectItem(int collection);      // one that is unknown: the first that runs today
    void createControl(UIResource* element) override;

private:
    void loadWaterTower();
    void loadBox();
    void onLumo();
    void open(int collection);                   // in place of this one

    const CollectData* const m_collection;       // null when none runs
    int m_previous = -1, m_next = -1;
    Label* m_count = nullptr;                    // a child
    InstanceManager::Entry m_entry{"UICollectItem", this};
};
