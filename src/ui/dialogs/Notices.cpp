#include "ui/dialogs/Notices.h"

#include "data/StringDefineDataManager.h"
#include "engine/Node.h"
#include "scene/Tour.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/dialogs/CommonPopup.h"

namespace {

CommonPopup* open(CommonPopup::ButtonType buttons, const std::string& text) {
    auto* popup = new CommonPopup(buttons, CommonPopup::kSmall);
    addText(popup, text, part(0.5, 0.6), {.size = 14, .box = {popup->size().width * 0.88f, 0}, .z = 1});
    openPopup(popup);
    if (!KivoUtility::floorNode())  // the title has something to say, too
        if (Scene* scene = engine::runningScene()) scene->add(popup, Z::popup, Tag::popup);
    return popup;
}

}  // namespace

void tell(const std::string& text) { open(CommonPopup::kConfirm, text); }

void ask(const std::string& text, Callback<> yes) {
    CommonPopup* popup = open(CommonPopup::kYesNo, text);
    popup->m_yesCallback = {popup, [popup, yes] {
                                popup->BackToGamePlay();
                                yes();
                            }};
}

static TourStop told{"told", [] {
                         tell(textOf("INVENTORY_NOTICE_MTRL"));
                         return findOnFloor<CommonPopup>(Tag::popup);
                     }};
static TourStop asked{"asked", [] {
                          ask(textOf("STR_POPUP_ONE_TEXT_SELL_CASH"), {});
                          auto* popup = findOnFloor<CommonPopup>(Tag::popup);
                          return popup ? popup->setCostBar({Currency::gold, 12500}) : nullptr;
                      }};
