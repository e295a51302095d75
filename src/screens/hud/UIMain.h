// The main HUD: the bars and buttons around the shop, and what they open.
#pragma once

#include "core/NotBuilt.h"
#include "ui/UIBase.h"

class UIMain : public UIBase {
public:
    void initGuideStory(int step) NOT_BUILT();
    void updateDWMQuestState() NOT_BUILT();  // marks on the quest button
    void setIsFurnitureNoticeOn(bool on) NOT_BUILT();
    void setIsMenuNoticeOn(bool on) NOT_BUILT();
};
