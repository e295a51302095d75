// The player's quests, in lines of one running quest each.
#pragma once

#include "core/NotBuilt.h"

struct QuestData;

class QuestBook {
public:
    static QuestBook* getInstance() {
        static auto* const book = new QuestBook;
        return book;
    }
    void MenuQuestVisible(bool visible) NOT_BUILT();              // the quest list on the main HUD
    const QuestData* get_cur_quest(int line) const NOT_BUILT(nullptr);  // null when the line is at its end
};
