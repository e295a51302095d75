// The card of a player: who he is, his greeting, and his shop. The player's own card can be edited; from another one he
// is made a friend or visited. It shows `cFriendManager::profile`.
//
// Rests: only the tour opens it at present.
#pragma once

#include <string>

#include "state/friends/tUserProfile.h"
#include "ui/UIBasePopup.h"

class UserPhotoSprite;

class PopupProfile : public UISwallowPopup {
public:
    enum Kind { kOwn = 13, kEditor = 14, kOther = 15, kVisited = 16 };
    explicit PopupProfile(Kind kind);
    static PopupProfile* open(Kind kind);

    void createControl(UIResource* element) override;
    void setEditDiary(const std::string& greeting);    // typed on the host's keyboard
    void resetMyProfilePic(Texture* photo) override;   // from the photo album

private:
    bool isOwn() const;
    bool isFriend() const;
    void addPhoto(UIResource* element);
    void addTexts();
    void showEdited();

    void onYes();
    void save();
    void visit();
    void afterBlockCheck(bool blocked);
    void addFavourite();
    void deleteFriend();
    void showGuestBook();

    const Kind m_kind;
    tUserProfile m_profile;                            // with what is being edited
    UserPhotoSprite* m_photo = nullptr;                // these are children
    Label *m_greeting = nullptr, *m_age = nullptr;
    Node *m_male = nullptr, *m_female = nullptr;
    bool m_photoChanged = false;
};
