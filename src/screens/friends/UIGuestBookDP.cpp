/*
 * Makes a guest book cell that keeps two elements of its layout as pictures and drops the rest,
 * and registers a stop that shows it.
 */
#include "screens/friends/UIGuestBookDP.h"

#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/CommonPopup.h"

void UIGuestBookDP::createControl(UIResource* r) {
    if (r->id == "bbs_text" || r->id == "pic_profile") createSprite(r->id.c_str());
}

static TourStop stop{"empty guest book", [] {
                         auto* book = openPopup(new CommonPopup(CommonPopup::kConfirm, CommonPopup::kWide));
                         // The numbers just yield two cells; their values are ignored.
                         book->fillList({.cell = {310, 56}, .visible = 2, .at = {20, 110}}, std::vector{1, 2},
                                        [book](int) { return new UIGuestBookDP(book); });
                         return book;
                     }};
