/*
 * Asks before the game is left and carries out the answer. The constructor loads the layout,
 * createControl turns its named elements into pictures and two captioned buttons, and these lead
 * either back to play or to exit.
 */
#include "screens/dialogs/PopupAdExit.h"

#include "data/StringDefineDataManager.h"
#include "platform/VXRManagerAndroid.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/shop/PackageItemDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupAdExit::PopupAdExit() {
    load("UI_Resources_Q/Xml/quit_popup.xml");
    setPositionCenter();
}

void PopupAdExit::createControl(UIResource* r) {
    const auto caption = [](Node* button, const char* key) {
        addText(button, textOf(key), part(0.5, 0.55), {.size = 10.5f});
    };
    switch (hashStr(r->id)) {
        case hashStr("background"): makeSprite(r, this); break;
        case hashStr("img"): makeSprite(r, this); break;
        case hashStr("btn_continue"):
            // The caption is added only when makeButton has given a button to hang it on.
            if (auto* button = makeButton(r, {this, &PopupAdExit::BackToGamePlay}, this))
                caption(button, "EXITPOPUP_BTNLABEL_CONTINUE");
            break;
        case hashStr("btn_exit"):
            if (auto* button = makeButton(r, {this, &PopupAdExit::exit}, this))
                caption(button, "EXITPOPUP_BTNLABEL_EXIT");
            break;
    }
}

void PopupAdExit::exit() {
    // Both saves have to come before processKill: nothing placed after it can be counted on to
    // run.
    FournitureMissionDataManager::getInstance()->saveSkipData();
    PackageItemDataManager::getInstance()->savePackageImageData();
    VXRManagerAndroid::getInstance()->processKill();
}

static TourStop stop{"quit", [] { return openPopup(new PopupAdExit); }};
