// Chooses the player's photo.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupProfilePhotoEdit : public NotBuiltScreen {
public:
    PopupProfilePhotoEdit() : NotBuiltScreen("PopupProfilePhotoEdit") {}
    void resetMyProfilePic(Texture* photo) NOT_BUILT();
};
