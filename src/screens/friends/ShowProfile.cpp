/*
 * Chooses between the full card and the small one for a profile. While a full card is open, no
 * second one is added: a friend gets the small card if that card shows its guest book, and
 * otherwise a call that would open a full card does nothing.
 */
#include "screens/friends/ShowProfile.h"

#include "screens/friends/PopupNotFriendProfile.h"
#include "screens/friends/PopupProfileGuestBook.h"
#include "state/friends/cFriendManager.h"
#include "state/player/PlayerLogin.h"
#include "ui/Popups.h"

void showProfile(const tUserProfile& profile, bool opensGuestBook) {
    const auto* open = findOnFloor<PopupProfileGuestBook>();
    const bool isFriend = cFriendManager::getInstance()->isGameFriend(profile.member);
    const bool hasFullCard = isFriend || opensGuestBook || PlayerLogin::sharedData()->isMine(profile.userId);
    if (!hasFullCard || (open && isFriend && open->showsGuestBook()))
        openPopup(new PopupNotFriendProfile(profile, isFriend), {.tag = Tag::stranger, .z = Z::panel});
    else if (!open)
        openPopup(new PopupProfileGuestBook(profile, opensGuestBook), {.tag = Tag::guestBook, .z = Z::panel});
}
