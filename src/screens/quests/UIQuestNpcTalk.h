// The people of a quest talk about it, four lines in turn from the left and from the right. Then the quest is shown.
#pragma once

#include "data/quests/QuestData.h"
#include "ui/TalkBox.h"

class UIQuestNpcTalk : public TalkBox {
public:
    explicit UIQuestNpcTalk(int line, int page = 0);
    void createControl(UIResource* element) override;
    void onTouchEnded(Touch& touch) override { tapped(); }
    void onEnter() override;

protected:
    UIQuestNpcTalk(int line, int page, const char* layout);  // an empty box
    const QuestMentData::Speaker* speaker() const;           // null without a quest
    virtual Node* pageAfter() const { return make<UIQuestNpcTalk>(m_questLine, m_page + 1); }
    void read() override;

    const int m_questLine, m_page;
};
