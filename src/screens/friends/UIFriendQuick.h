// During a visit: the friends who stand before and after this one in the list, a tap away.
#pragma once

#include <vector>

#include "ui/UIBase.h"

struct tFriendInfo;

class UIFriendQuick : public UIBase {
public:
    UIFriendQuick();
    void createControl(UIResource* element) override;

private:
    void addNeighbour(UIResource* element, int step);
};
