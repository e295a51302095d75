// How much of a material a farm task gives.
#pragma once

#include "ui/UIBase.h"

struct TaskMtrlData;

class UIRmtrlInfo : public UIBase {
public:
    explicit UIRmtrlInfo(const TaskMtrlData& task) NOT_BUILT();
};
