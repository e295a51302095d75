/*
 * Shows a gift of gems and adds it to the player's cash when he confirms, then closes.
 */
#include "screens/shop/PopupLevelEvent.h"

#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "state/player/PlayerMoney.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

constexpr int kGift = 10;

}  // namespace

PopupLevelEvent::PopupLevelEvent() {
    load("UI_Resources/popup_event_0124.xml");
    // Needs the "gift" element, so it follows load(). The label and onSelectYes() use the same
    // constant, so what is shown is what is added.
    addText(element("gift"), MakeStr("+%d", kGift), part(0.55, 0.5), {.size = 15, .color = {255, 243, 220, 255}});
}

void PopupLevelEvent::createControl(UIResource* r) {
    if (r->id == "btn_confirm") addButton(r, textOf("DESC_CONFIRM"), {this, &PopupLevelEvent::onSelectYes}, 11);
    else createSprite(r->id.c_str());
}

void PopupLevelEvent::onSelectYes() {
    PlayerMoney::sharedData()->addCash(kGift);
    BackToGamePlay();
}

static TourStop stop{"level gift", [] { return openPopup(new PopupLevelEvent); }};
