/*
 * Makes keys that scroll a horizontal list by rows, and polls the list's offset to dim a key at
 * its end.
 */
#include "ui/lists/ListArrow.h"

#include <algorithm>

#include "ui/Buttons.h"

void addListArrow(UIBasePopup& screen, UIResource* element, const Ptr<CellList>& list, int rows) {
    // The `Ptr` is held by reference, so it must outlive the key. With 10 rows, row 8 and a step
    // of 3, 11 is cut to 9.
    const auto leadOn = [&list, rows] {
        if (list) list->setItem(std::clamp(list->currentRow() + rows, 0, std::max(0, list->rowCount() - 1)), true);
    };
    fadeAtEnd(screen.makeButton(element, {&screen, leadOn}, &screen), list, rows < 0);
}

void fadeAtEnd(Sprite* arrow, const Ptr<CellList>& list, bool isLeft) {
    constexpr uint8_t kResting = 50;
    constexpr float kHair = 1;  // points: an animation may end beside its aim
    if (!arrow) return;
    arrow->every(0, {arrow, [arrow, &list, isLeft](float) {
                         const bool isMore = list && (isLeft ? list->offset().x < list->mostOffset().x - kHair
                                                             : list->offset().x > list->leastOffset().x + kHair);
                         arrow->setOpacity(isMore ? 255 : kResting);
                     }});
}
