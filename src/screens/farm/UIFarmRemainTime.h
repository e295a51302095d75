// How long something on the farm still grows. For cash it is harvested at once.
#pragma once

#include "data/InstanceManager.h"
#include "ui/Gauge.h"
#include "ui/UIBase.h"
#include "ui/tutorial/GuideTutorialManager.h"

class CFurnitureHarvest;
struct TaskMtrlData;

class UIFarmRemainTime : public UIBase, public GuideTutorialObject {
public:
    static int priceFor(int64_t secondsLeft);  // cash

    explicit UIFarmRemainTime(const CFurnitureHarvest* piece);
    void createControl(UIResource* element) override;
    void initGuideTutorial() override;

private:
    CFurnitureHarvest* piece() const;  // null once it has been put away
    int64_t secondsLeft() const;       // in the lesson, time stands still
    static bool isTaught();
    void addYield(Node* panel);
    void timeUpdate(int64_t left);
    void popConfirm();
    void callHarvestCash();
    void close();
    void closeSoon();

    const int m_pieceId;
    const TaskMtrlData& m_task;
    Gauge m_gauge;
    Label *m_time = nullptr, *m_price = nullptr;  // children
    Countdown m_countdown;
    InstanceManager::Entry m_entry{"UIFarmRemainTime", this};
};
