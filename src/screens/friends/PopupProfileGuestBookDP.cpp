/*
 * Draws one guest book entry and decides what may be done with it. The constructor works out from
 * the book's profile whether the host wrote the entry and whether the player may delete it, and
 * loadSprite lays out bubble, photo and buttons by these two answers. A press on the photo asks
 * for the writer's card, and the cross asks for confirmation before a delete request goes out.
 */
#include "screens/friends/PopupProfileGuestBookDP.h"

#include "data/StringDefineDataManager.h"
#include "engine/Value.h"
#include "engine/Widget.h"
#include "commands/friends/KivoSendDataSocial.h"
#include "state/RWSocialUserData.h"
#include "screens/friends/PopupProfileGuestBook.h"
#include "screens/friends/ProfileParts.h"
#include "ui/dialogs/Notices.h"
#include "ui/MadeInCode.h"

namespace {

// Positions in the entry's texts.
enum Text { kId, kWriter, kName, kPhoto, kMessage, kTime };

}  // namespace

// m_writer must be set before the two flags that compare with it, so the order of the members in
// the class matters. The owner of the book may delete every entry, a guest only his own.
PopupProfileGuestBookDP::PopupProfileGuestBookDP(PopupProfileGuestBook& book, const GUEST_BOOK_FILE& entry)
    : PopupCell(&book, ""),
      m_entry(entry),
      m_writer(engine::toInt64(entry.writer())),
      m_owner(book.profile().userId),
      m_isHosts(m_writer == book.profile().member),
      m_canDelete(isOwn(book.profile()) || m_writer == RWSocialUserData::ownMember()) {}

void PopupProfileGuestBookDP::loadSprite() {
    constexpr int kPhotoSize = 42;
    const std::string folder = "UI_Resources_Q/Image_Care/balloon_profile_";
    const bool isSecret = m_entry.number == 1;
    // The host's bubble has its texts 15 further right: the name starts at 23 instead of 8.
    const float shift = m_isHosts ? 15 : 0;
    // Being secret decides the picture before being the host's does, so a secret entry of the host
    // gets the secret bubble at the host's place.
    Sprite* bubble = addPicture(this,
                                folder + (isSecret    ? "4C"
                                          : m_isHosts ? "5B"
                                                      : "4A"),
                                points(m_isHosts ? 62 : 0, 0), {0, 0});
    addText(bubble, m_entry.texts[kName], points(8 + shift, 42), {.size = 10, .anchor = {0, 0.5f}});
    addText(bubble, m_entry.texts[kTime], points(282 + shift, 42),
            {.size = 9, .color = {116, 93, 67, 255}, .anchor = {1, 0.5f}});
    addText(bubble, m_entry.texts[kMessage], points(8 + shift, 32),
            {.size = 11,
             .color = {116, 93, 67, 255},
             .box = {284, 28},
             .fits = true,
             .alignX = engine::AlignX::left,
             .anchor = {0, 1}});
    if (isSecret) addPicture(bubble, "UI_Resources_Q/Image_Care/icon_lock_s", points(186, 36), {0, 0});

    auto* frame = addButton(this, "UI_Resources_Q/Image_Friend/pn_photo3", {m_isHosts ? 25.f : 355.f, 27},
                            {this, [this] {
                                 // The player's own photo does nothing when pressed.
                                 if (m_writer != RWSocialUserData::ownMember())
                                     KivoSendDataSocial::callGetUserProfile(m_writer, KivoSendDataSocial::kCard);
                             }});
    addFace(frame, m_writer, kPhotoSize);
    if (m_canDelete)
        addButton(this, "UI_Resources_Q/Image_Common/btn_x5", {m_isHosts ? 371.f : 302.f, 43},
                  {this, [this] { askToDelete(); }});
}

void PopupProfileGuestBookDP::askToDelete() {
    // The handler holds copies of owner and id and is tied to the popup, because a refilled list
    // may replace this cell while the question is open.
    ask(textOf("STR_TWO_BTN_DELETE_GUESTBOOK"),
        {popup(), [owner = m_owner, id = m_entry.texts[kId]] { KivoSendDataSocial::callGusetBookDelete(owner, id); }});
}
