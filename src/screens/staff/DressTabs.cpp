/*
 * Turns layout elements whose id starts with "tab_" into tabs numbered from 0 in the order they
 * arrive, so the order in the layout decides which kind of clothes a tab stands for.
 */
#include "screens/staff/DressTabs.h"

#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "data/staff/CostumeManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"

bool DressTabs::add(UIBasePopup& screen, UIResource* r) {
    if (!r->id.starts_with("tab_")) return false;
    const int kind = m_tabs.size();
    const std::string name = textOf(MakeStr("DESC_DRESS_MENT_%02d", kind + 1));
    cUIButtonTab* tab = screen.createSpriteTabButton(r->id.c_str());
    // An element whose button can't be made still counts as taken, but uses up no number.
    if (!tab) return true;
    if (kind == 0) screen.poll(m_tabs);
    // An unselected tab is invisible: its name stands on the picture behind it.
    addText(&screen, name, points(tab->box().middle().x, tab->box().middle().y),
            {.size = 10, .color = {255, 217, 86, 255}, .maxWidth = 58});
    addText(tab, name, part(0.5, 0.5), {.size = 10, .maxWidth = 58});
    tab->setZ(1);
    m_tabs.addTab(tab, {&screen, [this, kind] { m_chosen(kind); }});
    // A tab can be selected only once it has been added.
    if (kind == costumePart3) m_tabs.initTab(kind);
    return true;
}
