// An empty entry of a guest book: its text panel and the frame of the photo.
//
// Rests: only the tour opens it at present.
#pragma once

#include "ui/lists/PopupCell.h"

class UIGuestBookDP : public PopupCell {
public:
    explicit UIGuestBookDP(UIBasePopup* book) : PopupCell(book, "UI_Resources_Q/Xml/friend_guestbook_list.xml") {}
    void createControl(UIResource* r) override;
};
