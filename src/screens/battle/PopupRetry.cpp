/*
 * Builds the popup from its layout; both buttons share one handler, other controls become plain
 * sprites, and the TourStop holds a function that opens a new popup.
 */
#include "screens/battle/PopupRetry.h"

#include "data/StringDefineDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupRetry::PopupRetry() {
    load("UI_Resources_brask/Xml/fight_rechallenge.xml");
    setPositionCenter();
    addText(this, translated("5가 소모됩니다."), part(0.5, 0.6), {.size = 14, .z = 1});
}

void PopupRetry::createControl(UIResource* r) {
    if (r->id == "btn_yes" || r->id == "btn_no")
        addButton(r, r->id == "btn_yes" ? "YES" : "NO", {this, &PopupRetry::BackToGamePlay});
    else
        createSprite(r->id.c_str());
}

static TourStop stop{"retry", [] { return openPopup(new PopupRetry); }};
