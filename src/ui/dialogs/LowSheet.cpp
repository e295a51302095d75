/*
 * Swaps a popup's sheet for a lower one, moves what stands on it, then shortens and recentres the
 * popup.
 */
#include "ui/dialogs/LowSheet.h"

#include "engine/Sprite.h"
#include "ui/UIBase.h"

void lowerSheet(UIBase& popup) {
    constexpr float kBelowWords = 6;
    auto* sheet = popup.element<Sprite>("sub_pop");
    if (!sheet) return;
    const float high = sheet->size().height;
    if (!sheet->setPicture("EN/UI_Resources_Q/Image_Popup/popup_low.png")) return;
    const float less = high - sheet->size().height;
    // Keeps the lower edge in place: with the anchor at 0.5 and 100 points less, the sheet goes
    // down 50.
    sheet->setY(sheet->position().y - less * sheet->anchor().y);
    for (Node* parent : {static_cast<Node*>(&popup), static_cast<Node*>(sheet)})
        for (const auto& one : parent->children()) {
            if (one == sheet) continue;
            // The centre as a part of the old height. With 300 high and 100 less, a centre at 240
            // goes down 100, one at 180 goes down 50, one at 90 stays and one at 45 goes down 6.
            const float middle = (one->position().y + one->size().height * (0.5f - one->anchor().y)) / high;
            one->setY(one->position().y - (middle > 0.75f   ? less
                                           : middle > 0.4f  ? less / 2
                                           : middle < 0.25f ? kBelowWords
                                                            : 0));
        }
    popup.setSize({popup.size().width, popup.size().height - less});
    popup.setPositionCenter();
}
