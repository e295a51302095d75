/*
 * Opens small popups with a text and one or two buttons. `tell` and `ask` both go through `open`,
 * which evens out the lines, shows the popup and hangs the follow-up on its yes callback; they
 * differ in the buttons they ask for.
 */
#include "ui/dialogs/Notices.h"

#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "engine/Label.h"
#include "engine/Node.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

// Lines of about the same length: none holds a lonely last word.
void evenLines(Label* text) {
    const float height = text->size().height;
    float most = text->size().width, least = most / 2;
    // Halves the range between `most`, a width that keeps the height, and `least`, one taken as
    // too narrow. From 200 it tries 150; if the text grows taller there, 175 comes next. It ends
    // within 2 points.
    while (most - least > 2) {
        const float width = (least + most) / 2;
        text->setBox({width, 0});
        (text->size().height > height ? least : most) = width;
    }
    // The last width tried may have been too narrow, so the box gets the smallest one found to
    // keep the height.
    text->setBox({most, 0});
}

CommonPopup* open(CommonPopup::ButtonType buttons, const std::string& text) {
    auto* popup = new CommonPopup(buttons, CommonPopup::kSmall);
    evenLines(addText(popup, text, part(0.5, 0.6), {.size = 14, .box = {popup->size().width * 0.88f, 0}, .z = 1}));
    openPopup(popup);
    if (!KivoUtility::floorNode())  // the title has something to say, too
        if (Scene* scene = engine::runningScene()) scene->add(popup, Z::popup, Tag::popup);
    return popup;
}

CommonPopup* open(CommonPopup::ButtonType buttons, const std::string& text, Callback<> yes) {
    CommonPopup* popup = open(buttons, text);
    popup->m_yesCallback = {popup, [popup, yes] {
                                popup->BackToGamePlay();
                                yes();
                            }};
    return popup;
}

}  // namespace

void tell(const std::string& text, Callback<> next) { open(CommonPopup::kConfirm, text, std::move(next)); }

CommonPopup* ask(const std::string& text, Callback<> yes) { return open(CommonPopup::kYesNo, text, std::move(yes)); }

static TourStop told{"told", [] {
                         tell(textOf("INVENTORY_NOTICE_MTRL"));
                         return findOnFloor<CommonPopup>(Tag::popup);
                     }};
static TourStop asked{"asked", [] {
                          return ask(textOf("STR_POPUP_ONE_TEXT_SELL_CASH"), {})->setCostBar({Currency::gold, 12500});
                      }};
