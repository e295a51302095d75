// What a field can grow. The player drags a crop out of the list, over his fields.
#pragma once

#include <vector>

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

class UIFarmDP;
struct TaskMtrlData;

class UIFarm : public UISwallowPopup, public GuideTutorialObject {
public:
    static constexpr int kFirstCrop = 1;           // the one that the lesson plants

    UIFarm();
    static UIFarm* open();
    void createControl(UIResource* element) override;
    void onEnter() override;
    void onExit() override;
    void initGuideTutorial() override;
    void setScrollPosition(int material);  // what gives it comes first, if enough follows it
    void bringIntoView(int material);      // moves only what can't be seen

    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onTouchCancelled(Touch& touch) override;

private:
    void setDPList();
    int rowOf(int material) const;     // of what gives it; -1 without one
    UIFarmDP* cellAt(Point at) const;  // null beside them
    void dragCrop(Touch& touch);
    static void dropCrop();
    void close();
    static bool isTaught();

    const std::vector<const TaskMtrlData*> m_crops;
    Ptr<CellList> m_list;
    int m_heldTask = -1;  // of the crop under the finger
    Point m_listAt;       // when that came down
    InstanceManager::Entry m_entry{"UIFarm", this};
};
