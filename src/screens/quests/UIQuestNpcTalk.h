// The people of a quest talk about it, four lines in turn from the left and from the right. Then the quest is shown.
#pragma once

#include "ui/TalkBox.h"

class UIQuestNpcTalk : public TalkBox {
public:
    explicit UIQuestNpcTalk(int line, int page = 0);
    void createControl(UIResource* element) override;
    void onTouchEnded(Touch& touch) override { tapped(); }
    void onEnter() override;

private:
    void read() override;

    const int m_questLine, m_page;
};
