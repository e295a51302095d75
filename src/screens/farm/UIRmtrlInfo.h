// What a crop gives, what the player learns by it, and how long it takes.
#pragma once

#include "ui/UIBase.h"

struct TaskMtrlData;

class UIRmtrlInfo : public UIBase {
public:
    explicit UIRmtrlInfo(const TaskMtrlData& task);
    void createControl(UIResource* element) override;
    void followCrop(Node* icon);  // above the finger that drags it, which points at a field
    void update(float seconds) override;

private:
    void addLines(Node* panel);
    const TaskMtrlData& m_task;
};
