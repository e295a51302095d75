/*
 * Shows one player's card with two pages, the profile and the guest book, and lets the player edit
 * his own. All controls of both pages are built from one layout; showPage then shows one set and
 * hides the other. Presses mostly just send a request, and the screen changes when the matching
 * news arrives in listen. Guest book entries are not kept here but in cFriendManager, which every
 * card shares, so showPage empties that list before it asks for another. m_profile is a copy that
 * changes only when the player's own profile has been saved.
 */
#include "screens/friends/PopupProfileGuestBook.h"

#include <ctime>

#include "commands/friends/KivoSendDataSocial.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "engine/Widget.h"
#include "platform/MobileKivoImplAndroid.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/friends/PopupProfileEdit.h"
#include "screens/friends/PopupProfileGuestBookDP.h"
#include "screens/friends/PopupProfilePhotoEdit.h"
#include "screens/friends/ProfileParts.h"
#include "state/PlayerNews.h"
#include "state/friends/FriendNews.h"
#include "state/friends/cFriendManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerMoney.h"
#include "ui/Buttons.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/UserPhotoManager.h"

namespace {

// The first index is the Page value. Each page shows its own lit tab and the button of the other
// one: on the profile page tabon_1 and tab_2 are visible. The empty strings only fill up the
// shorter row and are skipped.
constexpr const char* kPages[2][8] = {
    {"tabon_1", "tab_2", "balloon_intro_say", "btn_fallow", "btn_delete", "btn_photo", "btn_editinfo", "since"},
    {"tabon_2", "tab_1", "balloon_text_box", "btn_write", "btn_secret", "btn_secretV", "", ""}};
constexpr Color kPale{255, 243, 220, 255};

// Uses the local time zone of the device. tm_year counts from 1900 and tm_mon from 0, so 124 and 0
// print as 2024 and 01.
std::string vipEndText(std::time_t end) {
    std::tm at{};
    localtime_r(&end, &at);
    return translated("Vip 만료일 : %d/%02d/%02d %02d:%02d:%02d", at.tm_year + 1900, at.tm_mon + 1, at.tm_mday,
                      at.tm_hour, at.tm_min, at.tm_sec);
}

const char* favouriteText(bool isFavourite) { return isFavourite ? "DESC_FRIENDS_MENT_44" : "DESC_FRIENDS_MENT_43"; }

}  // namespace

// The order matters: the labels are created empty while the layout loads, showData fills them, and
// showPage needs the elements of both pages to be there.
PopupProfileGuestBook::PopupProfileGuestBook(const tUserProfile& profile, bool showsGuestBook) : m_profile(profile) {
    load("UI_Resources_Q/Xml/profile.xml");
    setPositionCenter();
    showData();
    showPage(showsGuestBook ? kGuestBook : kProfile);
    listen();
}

void PopupProfileGuestBook::listen() {
    // News goes to every open card, so the user id is compared first. m_favourite is null on the
    // player's own card and on a stranger's, which have no such button.
    news::hear<FavouriteChanged>({this, [this](const FavouriteChanged& changed) {
                                      if (changed.userId == m_profile.userId && m_favourite)
                                          m_favourite->setText(textOf(favouriteText(changed.isFavourite)));
                                  }});
    news::hear<FriendRemoved>({this, [this](const FriendRemoved& removed) {
                                   if (removed.userId != m_profile.userId) return;
                                   for (const char* id : {"btn_fallow", "btn_delete"})
                                       if (Node* button = element(id)) button->setVisible(false);
                               }});
    // Entries that arrive while the profile page is open are not drawn; opening the guest book
    // asks for them again.
    news::hear<GuestBookTold>({this, [this](const GuestBookTold& told) {
                                   if (told.owner == m_profile.userId && m_page == kGuestBook) showEntries();
                               }});
    // The message box is emptied both when the entry was saved and when it was refused.
    const auto empty = [this] {
        if (m_message) m_message->setText("");
    };
    news::hear<GuestBookSaved>({this, empty});
    news::hear<GuestBookRefused>({this, empty});
    // send() reads its text from this same box, so what is shown here is what goes out.
    news::hear<GuestBookTyped>({this, [this](const GuestBookTyped& typed) {
                                    if (m_message) m_message->setText(typed.text);
                                }});
    // The rest concerns only the player's own data. Without this return, a greeting he typed would
    // also land on another player's open card.
    if (!isOwn(m_profile)) return;
    news::hear<GreetingTyped>({this, [this](const GreetingTyped& typed) { saveGreeting(typed.text); }});
    // saveGreeting changes only the label, so showing m_profile again brings back the greeting
    // from before.
    news::hear<GreetingRefused>({this, &PopupProfileGuestBook::showData});
    // The copy has to be renewed before showData. Later saves and the edit popups take their
    // values from it and would otherwise send old ones.
    news::hear<OwnProfileSaved>({this, [this] {
                                     m_profile = cFriendManager::getInstance()->ownProfile();
                                     showData();
                                 }});
    news::hear<OwnPhotoSaved>({this, [this](const OwnPhotoSaved& saved) { showPhoto(m_photo, saved.photo); }});
}

// --- What it shows

void PopupProfileGuestBook::createControl(UIResource* r) {
    // An element claimed by either helper stops here even if the helper created nothing for it.
    // That keeps a button which does not apply from being drawn as a plain sprite by the default
    // case.
    if (createOnProfile(r) || createInGuestBook(r)) return;
    switch (hashStr(r->id)) {
        case hashStr("btn_x"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); break;
        case hashStr("sp_photo"): m_photo = addPhoto(createSprite("sp_photo"), m_profile); break;
        case hashStr("sp_level"): addFacts(r); break;
        case hashStr("pn_visitor"): addCounts(createSprite("pn_visitor"), m_profile); break;
        // The icon depends on whether the end still lies ahead at the moment the card is built; it
        // is not checked again while the card is open.
        case hashStr("icon_vip"):
            createSprite("icon_vip", m_profile.vipEnd > PlayerClock::sharedData()->get_totalsecond());
            break;
        case hashStr("tab_1"):
            addText(makeButton(r, {this, [this] { showPage(kProfile); }}, this), textOf("PROFILE_TAB"), part(0.5, 0.5),
                    {.color = kPale});
            break;
        case hashStr("tab_2"):
            addText(makeButton(r, {this, [this] { showPage(kGuestBook); }}, this), textOf("STR_GUESTBOOK_LABEL_0"),
                    part(0.5, 0.5), {.color = kPale});
            break;
        case hashStr("tabon_1"): addText(createSprite("tabon_1"), textOf("PROFILE_TAB"), part(0.5, 0.5)); break;
        case hashStr("tabon_2"):
            addText(createSprite("tabon_2"), textOf("STR_GUESTBOOK_LABEL_0"), part(0.5, 0.5));
            break;
        default: createSprite(r->id.c_str());
    }
}

// Null for the player himself and for strangers.
const tFriendInfo* PopupProfileGuestBook::friendly() const {
    return isOwn(m_profile) ? nullptr : cFriendManager::getInstance()->find(FriendList::friends, m_profile.userId);
}

// Returns true for each id it knows, also where the button is left out because the card is of the
// wrong kind. Own cards get photo and edit buttons, friends' cards get favourite and delete,
// strangers' cards get none of the four.
bool PopupProfileGuestBook::createOnProfile(UIResource* r) {
    const bool own = isOwn(m_profile);
    const tFriendInfo* other = friendly();
    switch (hashStr(r->id)) {
        case hashStr("balloon_intro_say"): addGreeting(r); break;
        case hashStr("since"):
            addText(createSprite("since"), textOf("DESC_FRIENDS_MENT_45", dayOf(m_profile.joined)), part(0.5, 0.5),
                    {.size = 11});
            // The second line hangs on the sprite created just above, and the negative height puts
            // it outside that sprite. Only the player himself sees when his VIP time ends.
            if (own && m_profile.vipEnd > PlayerClock::sharedData()->get_totalsecond())
                addText(element("since"), vipEndText(m_profile.vipEnd), part(0.5, -0.32), {.size = 10});
            break;
        case hashStr("btn_fallow"):
            if (!other) break;
            // A press only sends the request. The label keeps its words until FavouriteChanged
            // arrives.
            m_favourite = addText(
                makeButton(r, {this, [this] { KivoSendDataSocial::callSetFavoriteFriend(m_profile.userId); }}, this),
                textOf(favouriteText(other->nFavorite == 1)), part(0.5, 0.55), {.size = 11, .maxWidth = 100});
            break;
        case hashStr("btn_delete"):
            // A friend whose member number is kNpc cannot be deleted, so he gets no button.
            if (other && other->llMemberNo != tFriendInfo::kNpc)
                addButton(r, textOf("DESC_SORT_DELETE"),
                          {this, [this] { KivoSendDataSocial::calldelfriend(m_profile.userId); }}, 11);
            break;
        case hashStr("btn_photo"):
            if (own)
                addButton(r, textOf("PROFILE_PHOTO"),
                          {this, [this] { openPopup(new PopupProfilePhotoEdit(m_profile), {.tag = Tag::photoEdit}); }},
                          11);
            break;
        case hashStr("btn_editinfo"):
            if (own)
                addButton(r, textOf("SCRIPT_MODIFY"),
                          {this, [this] { openPopup(new PopupProfileEdit(m_profile), {.tag = Tag::profileEdit}); }},
                          11);
            break;
        default: return false;
    }
    return true;
}

bool PopupProfileGuestBook::createInGuestBook(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("balloon_text_box"): {
            constexpr int kLongest = 52;
            m_message = createEditBox("balloon_text_box", nullptr, 12, {57, 32, 12, 255}, kLongest,
                                      textOf("STR_GUESTBOOK_DEFAULT"));
            break;
        }
        case hashStr("btn_write"):
            addButton(r, textOf("GUESTBOOK_SEND"), {this, &PopupProfileGuestBook::send}, 11);
            break;
        case hashStr("btn_secret"):
            // Only a friend with nByCrossFriend at 1 gets this button. On all other cards
            // m_isSecret stays false, and entries are sent as open ones.
            if (const tFriendInfo* other = friendly(); other && other->nByCrossFriend == 1)
                addButton(r, textOf("SCRIPT_BIMIL"), {this, [this] {
                                                          m_isSecret = !m_isSecret;
                                                          if (Node* mark = element("btn_secretV"))
                                                              mark->setVisible(m_isSecret);
                                                      }}, 11);
            break;
        default: return false;
    }
    return true;
}

void PopupProfileGuestBook::addFacts(UIResource* r) {
    Node* plate = createSprite(r->id.c_str());
    // The player's own level comes from PlayerMoney, other players' from the profile that was
    // handed in.
    const int level = isOwn(m_profile) ? PlayerMoney::sharedData()->getM_level() : m_profile.level;
    addText(plate, MakeStr("Lv %d", level), part(0.06, 0.5), {.size = 11, .color = kPale, .anchor = {0, 0.5f}});
    addText(plate, m_profile.nickname, part(0.94, 0.5),
            {.size = 12, .color = kPale, .maxWidth = 80, .anchor = {1, 0.5f}});
    // Placed on the popup itself and not on the plate, hence the fixed points. showData writes the
    // text.
    m_age = addText(this, "", points(150, 116), {.size = 12, .color = {116, 93, 67, 255}, .anchor = {1, 0.5f}, .z = 1});
}

void PopupProfileGuestBook::addGreeting(UIResource* r) {
    // On the player's own card the balloon is a button that starts editing; on others it is a
    // plain sprite.
    Sprite* balloon = isOwn(m_profile) ? makeButton(r, {this, &PopupProfileGuestBook::editGreeting}, this)
                                       : createSprite(r->id.c_str());
    if (!balloon) return;
    const Size room{balloon->size().width * 0.84f, balloon->size().height * 0.8f};
    m_greeting =
        addText(balloon, "", part(0.5, 0.5), {.size = 13, .color = {63, 63, 63, 255}, .box = room, .fits = true});
}

// Can be called again at any time to show m_profile afresh. It covers greeting, age and sex;
// nickname and level are written once in addFacts and stay as they are.
void PopupProfileGuestBook::showData() {
    if (m_greeting) m_greeting->setText(m_profile.greeting);
    if (m_age) m_age->setText(textOf("SCRIPT_AGE", m_profile.age));
    for (const auto& [id, visible] : {std::pair{"icon_male", m_profile.isMale}, {"icon_female", !m_profile.isMale}})
        if (Node* icon = element(id)) icon->setVisible(visible);
}

// Switches page and resets what belongs to the old one. A secret choice does not survive the
// switch, so an entry cannot go out as secret by a choice made earlier.
void PopupProfileGuestBook::showPage(Page page) {
    m_page = page;
    m_isSecret = false;
    for (int i : {kProfile, kGuestBook})
        for (const char* id : kPages[i])
            if (Node* node = *id ? element(id) : nullptr) node->setVisible(i == page);
    // Has to follow the loop, which has just shown this mark along with the rest of the guest book
    // page.
    if (Node* mark = element("btn_secretV")) mark->setVisible(false);
    if (page == kGuestBook) {
        // Cleared before the request, or the entries of the card seen before would show under this
        // player until the answer comes.
        cFriendManager::getInstance()->guestBook.clear();
        KivoSendDataSocial::callGusetBookList(m_profile.userId);
    }
    showEntries();
}

// On the profile page the list is filled from an empty vector, so no entries are drawn there. In
// the guest book it runs twice: at once with the cleared list, and again when GuestBookTold
// arrives.
void PopupProfileGuestBook::showEntries() {
    static const std::vector<GUEST_BOOK_FILE> none;
    const auto& entries = m_page == kGuestBook ? cFriendManager::getInstance()->guestBook : none;
    fillList({.cell = {381, 55}, .visible = 3, .at = {192, 100}}, entries,
             [this](const GUEST_BOOK_FILE& entry) { return new PopupProfileGuestBookDP(*this, entry); });
}

// --- Editing and writing

void PopupProfileGuestBook::editGreeting() {
    // The step is set before the keyboard opens, so it already stands at the greeting when typing
    // begins.
    VXRManagerAndroid::getInstance()->setEditStep(VXRManager::kEditGreeting);
    MobileKivoImplAndroid::getInstance()->OpenKeyBoardMyDiary();
}

// Empty text is ignored, so a greeting can be replaced but not erased this way. The new one shows
// at once while m_profile keeps the old one until OwnProfileSaved.
void PopupProfileGuestBook::saveGreeting(const std::string& greeting) {
    if (greeting.empty()) return;
    if (m_greeting) m_greeting->setText(greeting);
    KivoSendDataSocial::callSaveUserProfile(m_profile.age, m_profile.isMale, greeting,
                                            PlayerMoney::sharedData()->getM_level());
}

// An empty message is not sent. The box keeps its text until listen hears that the entry was saved
// or refused.
void PopupProfileGuestBook::send() {
    if (m_message && !m_message->text().empty())
        KivoSendDataSocial::callGusetBookSave(m_profile.userId, m_isSecret, m_message->text());
}

// Both stops open the player's own card; this one starts on the profile page, the next on the
// guest book.
static TourStop own{"own card", [] {
                        return openPopup(new PopupProfileGuestBook(cFriendManager::getInstance()->ownProfile(), false),
                                         {.tag = Tag::guestBook, .z = Z::panel});
                    }};
static TourStop book{"guest book", [] {
                         return openPopup(new PopupProfileGuestBook(cFriendManager::getInstance()->ownProfile(), true),
                                          {.tag = Tag::guestBook, .z = Z::panel});
                     }};
