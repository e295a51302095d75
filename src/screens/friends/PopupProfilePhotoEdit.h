// Chooses the player's photo from the host's album.
#pragma once

#include "state/friends/tUserProfile.h"
#include "ui/UIBasePopup.h"

class UserPhotoSprite;

class PopupProfilePhotoEdit : public UISwallowPopup {
public:
    explicit PopupProfilePhotoEdit(const tUserProfile& own);
    void createControl(UIResource* element) override;
    void resetMyProfilePic(Texture* photo) override;  // sends it

private:
    void save();

    const tUserProfile m_profile;
    UserPhotoSprite* m_photo = nullptr;               // a child
};
