// What the pages of the guild's window share. The window shows one at a time, and makes it anew when the guild changes.
#pragma once

#include "state/guild/GuildDataManager.h"
#include "ui/UIBasePopup.h"

class GuildPage : public UIBasePopup {
public:
    GuildPage() { m_restoreHud = false; }
    void BackToGamePlay() override { removeFromParent(); }

protected:
    static GuildDataManager& guild() { return *GuildDataManager::getInstance(); }
    static int id() { return guild().getMyGuildId(); }

    // A list as large and where the layout's element of this name is, whose picture is a row.
    template <class Items, class Make>
    CellList* fillRows(const char* place, float visible, const Items& items, Make make) {
        const Node* row = element(place);
        if (!row) return nullptr;
        const int whole = static_cast<int>(visible);
        const Size cell{row->size().width, row->size().height + 3};
        return fillList({.cell = cell,
                         .visible = whole,
                         .at = row->position(),
                         .extra = cell.height * (visible - static_cast<float>(whole))},
                        items, make);
    }
};
