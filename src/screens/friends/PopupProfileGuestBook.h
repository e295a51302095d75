// The player's profile and guest book.
#pragma once

#include "core/News.h"
#include "state/PlayerNews.h"
#include "ui/NotBuiltScreen.h"

class PopupProfileGuestBook : public NotBuiltScreen {
public:
    PopupProfileGuestBook() : NotBuiltScreen("PopupProfileGuestBook") {
        news::hear<GreetingTyped>({this, &PopupProfileGuestBook::setEditDiary});
        news::hear<GuestBookTyped>({this, &PopupProfileGuestBook::showMsg});
    }

private:
    void setEditDiary(const GreetingTyped& typed) NOT_BUILT();
    void showMsg(const GuestBookTyped& typed) NOT_BUILT();
};
