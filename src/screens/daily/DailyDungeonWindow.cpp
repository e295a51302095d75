/*
 * Builds what the daily dungeon windows have in common: the tabs, the close button and the
 * scrolling list of dungeons. A subclass supplies the rows through makeRow and answers a tap in
 * onBtnDP; chooseFirst ends there too, so a choice made by code takes the same path as one made by
 * hand. From there choose moves the outline and tells whether anything changed, which lets callers
 * skip a needless redraw.
 */
#include "screens/daily/DailyDungeonWindow.h"

#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "screens/daily/UIDailyDungeon.h"
#include "screens/daily/UIDailyDungeonDP.h"
#include "screens/daily/UIDailyDungeonPickRate.h"
#include "state/mercenary/DungeonDataManager.h"
#include "ui/MadeInCode.h"

void DailyDungeonWindow::createControl(UIResource* r) {
    constexpr int kFirstText = 10;
    const int number = r->number();
    switch (hashStr(r->name())) {
        case hashStr("tab"): {
            const std::string title = textOf(MakeStr("SCRIPT_DAILY_DUNGEON_%d", kFirstText + number));
            // The window's own tab is plain text and has no command, so only the other tabs lead
            // anywhere.
            if (number == m_tab) addText(makeSprite(r, this), title, part(0.5, 0.5), {.size = 12, .maxWidth = 78});
            else addButton(r, title, {this, [this, number] { onTab(number); }});
            break;
        }
        case hashStr("btn_close"): makeButton(r, {this, &DailyDungeonWindow::BackToGamePlay}, this); break;
        default: createSprite(r->id.c_str());
    }
}

void DailyDungeonWindow::onTab(int tab) {
    if (tab == kDungeons) UIDailyDungeon::open();
    else
        UIDailyDungeonPickRate::open(tab == kPickRates ? UIDailyDungeonPickRate::kPicks
                                                       : UIDailyDungeonPickRate::kPrizes);
    BackToGamePlay();
}

void DailyDungeonWindow::setScroll() {
    m_rows = fillList(
        {.cell = UIDailyDungeonPickRateDP::kCell, .visible = 3, .at = {18.5f, 20}, .extra = 14},
        DungeonDataManager::getInstance()->getEventDungeonList(), [this](const EventDungeonMetaData* dungeon) {
            UIDailyDungeonPickRateDP* row = makeRow(*dungeon);
            row->setCommand(
                {this, [this](cUICmdTarget* tapped) { onBtnDP(static_cast<UIDailyDungeonPickRateDP*>(tapped)); }});
            // Rows are made anew at each fill, so the outline has to be set again from
            // m_selectedGroup.
            row->setOutLine(dungeon->group == m_selectedGroup);
            return row;
        });
}

UIDailyDungeonPickRateDP* DailyDungeonWindow::row(int index) const {
    return m_rows ? static_cast<UIDailyDungeonPickRateDP*>(m_rows->getItemIdx(index)) : nullptr;
}

bool DailyDungeonWindow::choose(int group) {
    // The new group is stored before the comparison, so m_selectedGroup is right on both ways out.
    if (std::exchange(m_selectedGroup, group) == group) return false;
    for (int i = 0; UIDailyDungeonPickRateDP* one = row(i); ++i) one->setOutLine(one->group() == group);
    return true;
}

void DailyDungeonWindow::chooseFirst(int group) {
    constexpr int kInView = 3;
    for (int i = 0; UIDailyDungeonPickRateDP* one = row(i); ++i)
        if (one->group() == group) {
            // Has to agree with .visible in setScroll: rows 0 to 2 show without scrolling, row 4
            // is brought up first.
            if (i >= kInView) m_rows->setItem(i);
            return onBtnDP(one);
        }
}
