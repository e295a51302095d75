// What a field can grow.
#pragma once

#include <vector>

#include "ui/NotBuiltScreen.h"

struct TaskMtrlData;

class UIFarm : public NotBuiltScreen {
public:
    explicit UIFarm(const std::vector<const TaskMtrlData*>&) : NotBuiltScreen("UIFarm") {}
    void setScrollPosition(int material) NOT_BUILT();  // to what gives it
};
