// An entry of a guest book: a bubble beside its writer's photo. What the host himself wrote stands on the left.
#pragma once

#include "state/friends/cFriendManager.h"
#include "ui/lists/PopupCell.h"

class PopupProfileGuestBook;

class PopupProfileGuestBookDP : public PopupCell {
public:
    PopupProfileGuestBookDP(PopupProfileGuestBook& book, const GUEST_BOOK_FILE& entry);
    void loadSprite() override;

private:
    void askToDelete();

    const GUEST_BOOK_FILE m_entry;
    const int64_t m_writer;
    const int64_t m_owner;                             // of the book
    const bool m_isHosts, m_canDelete;
};
