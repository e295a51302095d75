// The deliveries: those that a waiting rider can be sent for, or the riders on the road.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

struct RiderTaskData;

enum RIDER_TASKUI_TYPE { tasksToGive, ridersAtWork };

class UIRiderTask : public UISwallowPopup {
public:
    UIRiderTask(int kind, int rider);  // of tasksToGive: the key of the rider who waits
    void createControl(UIResource* element) override;
    void onBtnSetTask(const RiderTaskData& task);

private:
    void setDPList();

    const int m_kind, m_rider;
    InstanceManager::Entry m_entry{"UIRiderTask", this};
};
