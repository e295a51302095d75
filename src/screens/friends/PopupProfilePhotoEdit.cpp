/*
 * Shows the player's photo and sends a new one picked from the device's album. The choice comes
 * back as PhotoChosen news, which puts the picture on screen and goes straight on to save. The
 * save button takes the same path without a new choice. Either way the popup closes as soon as the
 * sending has been started.
 */
#include "screens/friends/PopupProfilePhotoEdit.h"

#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "platform/MobileKivoImplAndroid.h"
#include "screens/friends/ProfileParts.h"
#include "state/PlayerNews.h"
#include "state/friends/cFriendManager.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/UserPhotoManager.h"

PopupProfilePhotoEdit::PopupProfilePhotoEdit(const tUserProfile& own) : m_profile(own) {
    load("UI_Resources_Q/Xml/profile_popup2.xml");
    setPositionCenter();
    news::hear<PhotoChosen>({this, [this](const PhotoChosen& chosen) { resetMyProfilePic(chosen.photo); }});
}

void PopupProfilePhotoEdit::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("sp_photo"): m_photo = addPhoto(createSprite("sp_photo"), m_profile); break;
        case hashStr("btn_fix"):
            addButton(r, textOf("SCRIPT_STR_PHOTO_SELECT"),
                      {this, [] { MobileKivoImplAndroid::getInstance()->OpenPhotoAlbum(); }});
            break;
        case hashStr("btn_set"):
            addButton(r, textOf("SCRIPT_STR_PHOTO_SAVE"), {this, &PopupProfilePhotoEdit::save});
            break;
        case hashStr("btn_close"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); break;
        default: createSprite(r->id.c_str());
    }
}

// The host has left the picture under this name.
void PopupProfilePhotoEdit::resetMyProfilePic(Texture* photo) {
    if (!photo) return;
    showPhoto(m_photo, photo);
    save();
}

// The picture is sent by its file name and not from the texture, which serves only for display.
void PopupProfilePhotoEdit::save() {
    KivoUtility::userPhotoSendSocial("myPic.jpg", false);
    BackToGamePlay();
}

static TourStop stop{"photo editor", [] {
                         return openPopup(new PopupProfilePhotoEdit(cFriendManager::getInstance()->ownProfile()),
                                          {.tag = Tag::photoEdit});
                     }};
