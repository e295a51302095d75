/*
 * Lays a touch-taking widget of a node's own size over its middle, and can make a tap on it close
 * that node.
 */
#include "ui/Shield.h"

#include "ui/MadeInCode.h"

engine::Widget* shield(engine::Node* node, int z) {
    if (!node) return nullptr;
    auto* area = put(make<engine::Widget>(node->size()), node, part(0.5, 0.5), {0.5f, 0.5f}, z);
    area->setTakesTouches(true);
    return area;
}

void closeByTouch(engine::Node* sheet, Callback<engine::Widget*> close, int z) {
    engine::Widget* cover = shield(sheet, z);
    if (!cover) return;
    cover->setName(kOpenSheet);
    // By default the sheet is only hidden, not removed.
    cover->onClick(close ? close : Callback<engine::Widget*>{sheet, [sheet] { sheet->setVisible(false); }});
}
