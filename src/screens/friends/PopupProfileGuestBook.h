// A player's card, and the book that his guests write into. The player's own card can be edited.
#pragma once

#include "data/InstanceManager.h"
#include "state/friends/tUserProfile.h"
#include "ui/UIBasePopup.h"

class UserPhotoSprite;
struct GUEST_BOOK_FILE;
struct tFriendInfo;

class PopupProfileGuestBook : public UISwallowPopup {
public:
    PopupProfileGuestBook(const tUserProfile& profile, bool showsGuestBook);
    void createControl(UIResource* element) override;
    bool showsGuestBook() const { return m_page == kGuestBook; }
    const tUserProfile& profile() const { return m_profile; }

private:
    enum Page { kProfile, kGuestBook };

    void listen();
    bool createOnProfile(UIResource* element);     // false for elements of other pages
    bool createInGuestBook(UIResource* element);
    const tFriendInfo* friendly() const;           // the friend whose card it is
    void addFacts(UIResource* element);
    void addGreeting(UIResource* element);
    void showData();
    void showPage(Page page);
    void showEntries();
    void editGreeting();
    void saveGreeting(const std::string& greeting);
    void send();

    tUserProfile m_profile;                        // as it was when the card opened: others may be asked about since
    Page m_page = kProfile;
    bool m_isSecret = false;
    UserPhotoSprite* m_photo = nullptr;            // these are children
    Label *m_age = nullptr, *m_greeting = nullptr, *m_favourite = nullptr;
    engine::EditBox* m_message = nullptr;
    InstanceManager::Entry m_entry{"PopupProfileGuestBook", this};
};
