#include "ui/dialogs/LowSheet.h"

#include "engine/Sprite.h"
#include "ui/UIBase.h"

void lowerSheet(UIBase& popup) {
    auto* sheet = popup.element<Sprite>("sub_pop");
    if (!sheet) return;
    const float high = sheet->size().height;
    if (!sheet->setPicture("EN/UI_Resources_Q/Image_Popup/popup_low.png")) return;
    const float less = high - sheet->size().height;
    sheet->setY(sheet->position().y - less * sheet->anchor().y);
    for (Node* parent : {static_cast<Node*>(&popup), static_cast<Node*>(sheet)})
        for (const auto& one : parent->children()) {
            const float middle = one->position().y + one->size().height * (0.5f - one->anchor().y);
            if (one != sheet && middle > high * 0.4f)
                one->setY(one->position().y - (middle > high * 0.75f ? less : less / 2));
        }
    popup.setSize({popup.size().width, popup.size().height - less});
    popup.setPositionCenter();
}
