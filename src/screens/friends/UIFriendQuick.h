// During a visit: the friends who stand before and after this one in the list, a tap away. Arrows go on through the
// list.
#pragma once

#include "ui/UIBase.h"

struct tFriendInfo;

class UIFriendQuick : public UIBase {
public:
    UIFriendQuick();
    void createControl(UIResource* element) override;

private:
    void showNeighbours();
    void addNeighbour(UIResource* element, const tFriendInfo& one);

    int m_centre = -1;  // a place in the list, at first the host's; -1: he is no friend
};
