// Chooses the player's photo.
#pragma once

#include "core/News.h"
#include "state/PlayerNews.h"
#include "ui/NotBuiltScreen.h"

class PopupProfilePhotoEdit : public NotBuiltScreen {
public:
    PopupProfilePhotoEdit() : NotBuiltScreen("PopupProfilePhotoEdit") {
        news::hear<PhotoChosen>({this, &PopupProfilePhotoEdit::resetMyProfilePic});
    }

private:
    void resetMyProfilePic(const PhotoChosen& chosen) NOT_BUILT();
};
