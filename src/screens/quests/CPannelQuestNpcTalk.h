// The same talk with faces. For a kind of furniture in place of a quest, somebody says that the shop lacks it.
//
// Rests: only the tour opens it at present.
#pragma once

#include "data/furniture/FurnitureKind.h"
#include "screens/quests/UIQuestNpcTalk.h"

class CPannelQuestNpcTalk : public UIQuestNpcTalk {
public:
    explicit CPannelQuestNpcTalk(int line, int furniture = kindNone, int page = 0);
    void onTouchEnded(Touch& touch) override;

private:
    bool isAboutQuest() const { return m_furniture == kindNone; }
    Node* pageAfter() const override { return make<CPannelQuestNpcTalk>(m_questLine, m_furniture, m_page + 1); }
    Node* addFace(int figure);

    const int m_furniture;
};
