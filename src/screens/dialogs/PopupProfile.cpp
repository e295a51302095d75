/*
 * Shows the profile of a player in four forms: the player's own card, its editor, somebody else's
 * card, and a card to visit from. All are built from one layout, where createControl leaves out
 * what the form has no use for. The profile comes from cFriendManager and must be set there before
 * the popup is opened. In the editor, the buttons and the news of a typed greeting or chosen photo
 * change the fields and the view, and save sends them. The other answers befriend, visit, delete,
 * mark as favourite or open the guest book.
 */
#include "screens/dialogs/PopupProfile.h"

#include <algorithm>

#include "commands/friends/KivoSendDataSocial.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/levels/ShopClassManager.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "platform/MobileKivoImplAndroid.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/Visit.h"
#include "screens/friends/PopupProfileGuestBook.h"
#include "screens/friends/UIFriendShop.h"
#include "state/PlayerNews.h"
#include "state/RWSocialUserData.h"
#include "state/friends/cFriendManager.h"
#include "state/player/PlayerLogin.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/UserPhotoManager.h"
#include "ui/dialogs/Notices.h"

namespace {

// The highest age that the arrows in the editor reach.
constexpr int kOldest = 99;

// YYMMDD as 20YY.MM.DD
std::string dateOf(const std::string& joined) {
    // "201203" becomes "2020.12.03". A shorter string gives nothing, since substr throws when it
    // starts past the end; characters after the sixth are ignored.
    return joined.size() < 6 ? "" : "20" + joined.substr(0, 2) + "." + joined.substr(2, 2) + "." + joined.substr(4, 2);
}

}  // namespace

PopupProfile::PopupProfile(Kind kind) : m_kind(kind), m_profile(cFriendManager::getInstance()->profile()) {
    load("UI_Resources_brask/Xml/Friend_Profile.xml");
    setPositionCenter();
    // The order matters: load makes the elements that addTexts writes on, and showEdited then sets
    // the check marks and the age. The news is heard last, when the greeting label and the photo
    // have had their turn.
    addTexts();
    showEdited();
    news::hear<GreetingTyped>({this, [this](const GreetingTyped& typed) { setEditDiary(typed.text); }});
    news::hear<PhotoChosen>({this, [this](const PhotoChosen& chosen) { resetMyProfilePic(chosen.photo); }});
}

PopupProfile* PopupProfile::open(Kind kind) { return openPopup(new PopupProfile(kind), {.tag = Tag::question}); }

bool PopupProfile::isOwn() const {
    // The stored id is a string, so the number is turned into text for the comparison.
    return std::to_string(m_profile.userId) == PlayerLogin::sharedData()->getM_originalUserID();
}
bool PopupProfile::isFriend() const { return cFriendManager::getInstance()->isGameFriend(m_profile.member); }

void PopupProfile::createControl(UIResource* r) {
    // A stranger is somebody else's profile opened as kOther or kVisited. The player's own profile
    // opened as kOther is not strange, which takes away the buttons for adding and deleting.
    const bool edits = m_kind == kEditor, strange = !edits && m_kind != kOwn && !isOwn();
    // Gives null when the element is not wanted, so the pointers kept from it stay null outside
    // the editor.
    const auto addIf = [&](bool wanted) { return wanted ? makeSprite(r, this) : nullptr; };
    switch (hashStr(r->id)) {
        case hashStr("sub_pop"):
        case hashStr("r_bg"):
        case hashStr("sp_me_bubble"): createSprite(r->id.c_str()); break;
        case hashStr("sp_bm"): addIf(!edits); break;
        case hashStr("sp_profile_pic"): addPhoto(r); break;
        case hashStr("tab_2_off"):
            if (!edits) addButton(r, textOf("STR_GUESTBOOK_LABEL_0"), {this, &PopupProfile::showGuestBook});
            break;
        case hashStr("btn_cancel"):
            addButton(r, textOf(m_kind == kOwn || m_kind == kOther ? "SCRIPT_STR_CLOSE" : "DESC_CANCEL"),
                      {this, &PopupProfile::BackToGamePlay});
            break;
        case hashStr("btn_ok"):
            // The player cannot befriend himself, so his own card opened as kOther has no such
            // button.
            if (m_kind == kOther && !strange) break;
            // The captions must match onYes, which branches on the same kinds: modify, save,
            // register and visit.
            addButton(r, textOf(m_kind == kOwn ? "SCRIPT_MODIFY" : edits ? "STR_POPUP_TWO_TEXT_PROFILE"
                                                             : m_kind == kOther ? "SCRIPT_REGISTER" : "SCRIPT_VISIT"),
                      {this, &PopupProfile::onYes});
            break;
        case hashStr("sp_f_del"):
            if (strange && isFriend())
                addButton(r, textOf("STR_SOCIAL_LIST_SORT_NEW_TAB04"), {this, &PopupProfile::deleteFriend});
            break;
        case hashStr("sp_f_favorite"):
            // Offered only for a friend who is not a favourite yet.
            if (strange && isFriend() && !cFriendManager::getInstance()->isFavourite(m_profile.member))
                addButton(r, textOf("STR_SOCIAL_LIST_SORT_NEW_TAB01"), {this, &PopupProfile::addFavourite});
            break;
        case hashStr("sp_f_male"): addIf(!edits && m_profile.isMale); break;
        case hashStr("sp_f_female"): addIf(!edits && !m_profile.isMale); break;

        case hashStr("btn_m_rig_male"):
        case hashStr("btn_m_rig_female"):
            if (edits) {
                const bool male = r->id == "btn_m_rig_male";
                // The choice is captured by value, because the tap comes long after this call has
                // ended. It changes the field first, and showEdited then moves the check mark.
                addButton(r, textOf(male ? "SCRIPT_SELECT_MALE" : "SCRIPT_SELECT_FEMALE"), {this, [this, male] {
                                                                                                m_profile.isMale = male;
                                                                                                showEdited();
                                                                                            }});
            }
            break;
        // Both marks are made in the editor, and showEdited leaves one of them visible.
        case hashStr("sp_m_male_check"): m_male = addIf(edits); break;
        case hashStr("sp_m_female_check"): m_female = addIf(edits); break;
        case hashStr("sp_m_age_text"):
            // Starts empty; showEdited fills it in at the end of the constructor.
            if (Node* box = addIf(edits)) m_age = addText(box, "", part(0.5, 0.5));
            break;
        case hashStr("btn_m_age_left"):
        case hashStr("btn_m_age_right"):
            if (edits) {
                const int step = r->id == "btn_m_age_left" ? -1 : 1;
                makeButton(r, {this, [this, step] {
                                   // The age stays within 0 and 99: a step left from 0 gives 0,
                                   // and a step right from 99 gives 99.
                                   m_profile.age = std::clamp(m_profile.age + step, 0, kOldest);
                                   showEdited();
                               }}, this);
            }
            break;
        case hashStr("btn_m_edit_text"):
            if (edits)
                addButton(r, textOf("SCRIPT_MODIFY"),
                          {this, [] {
                               // The step is set before the keyboard opens, so that the input is
                               // known to be the greeting. The text comes back as GreetingTyped.
                               VXRManagerAndroid::getInstance()->setEditStep(VXRManager::kEditGreeting);
                               MobileKivoImplAndroid::getInstance()->OpenKeyBoardMyDiary();
                           }});
            break;
        case hashStr("btn_m_edit_image"):
            // Nothing is returned here; the chosen picture arrives as PhotoChosen.
            if (edits) makeButton(r, {this, [] { MobileKivoImplAndroid::getInstance()->OpenPhotoAlbum(); }}, this);
            break;
    }
}

void PopupProfile::addPhoto(UIResource* r) {
    constexpr int kSize = 50;
    Node* frame = makeSprite(r, this);
    auto* friends = cFriendManager::getInstance();
    // The player may be in neither list of friends. He is then entered with his own photo first,
    // so that getUserPhoto can find him by his member number.
    if (isOwn() && !friends->GetFriendInfoByMemberNo(m_profile.member) &&
        !friends->GetNotFriendInfoByMemberNo(m_profile.member))
        friends->AddNotFriend(m_profile.member, RWSocialUserData::sharedRWSocialUserData()->getPhoto());
    m_photo = UserPhotoManager::getInstance()->getUserPhoto(m_profile.member, kSize, false);
    if (!frame || !m_photo) return;
    m_photo->setPosition(frame->size().width / 2, frame->size().height / 2);
    frame->add(m_photo);
}

void PopupProfile::addTexts() {
    Node* card = element("r_bg");
    addText(card, MakeStr("Lv.%d  %s", m_profile.level, m_profile.nickname), part(0.5, 0.5),
            {.size = 13, .maxWidth = card ? card->size().width * 0.9f : 0});
    Node* bubble = element("sp_me_bubble");
    m_greeting = addText(bubble, m_profile.greeting, part(0.5, 0.5),
                         {.box = bubble ? bubble->size() * 0.9f : Size(), .fits = true});
    // The editor ends here. Age, shop class, counts and joining date belong to the cards, and
    // their footer "sp_bm" is not made in the editor either.
    if (m_kind == kEditor) {
        addText(this, textOf("SCRIPT_SELECT_SEX"), part(0.16, 0.42), {.size = 11, .z = 1});
        addText(this, textOf("SCRIPT_SELECT_AGE"), part(0.16, 0.3), {.size = 11, .z = 1});
        return;
    }
    addText(this, textOf("SCRIPT_AGE", m_profile.age), part(0.86, 0.74), {.size = 11, .z = 1});

    // A level without a shop class just leaves this line out.
    if (const ShopClassData* shop = ShopClassManager::getInstance()->getItemByLevel(m_profile.level))
        addText(this, shop->name, part(0.55, 0.52), {.size = 11, .z = 1});

    // The server lists the counts in another order than the card.
    constexpr size_t kOrder[] = {3, 0, 2, 1};
    // With counts {3, 14, 15, 92} the card shows 92 and 3 in the upper row, 15 and 14 in the lower
    // one. The labels run from DESC_FRIENDS_MENT_38 to 41 in the order of the card.
    for (size_t i = 0; i < 4; ++i) {
        // Odd places go to the right column and the first two to the upper row, so place 2 is
        // lower left, at 0.1 and 0.35.
        const double x = i % 2 ? 0.56 : 0.1, y = i < 2 ? 0.42 : 0.35;
        addText(this, textOf(MakeStr("DESC_FRIENDS_MENT_%d", 38 + static_cast<int>(i))), part(x, y),
                {.size = 11, .anchor = {0, 0.5f}, .z = 1});
        // Anchored at its right edge, so that figures of different length line up. In the right
        // column the label starts at 0.56 and the figure ends at 0.88.
        addText(this, KivoUtility::getPriceString(m_profile.counts[kOrder[i]]), part(x + 0.32, y),
                {.size = 11, .color = {176, 96, 20, 255}, .anchor = {1, 0.5f}, .z = 1});
    }
    Node* footer = element("sp_bm");
    addText(footer, textOf("DESC_FRIENDS_MENT_42"), part(0.05, 0.5), {.size = 11, .anchor = {0, 0.5f}});
    addText(footer, dateOf(m_profile.joined), part(0.95, 0.5), {.size = 11, .anchor = {1, 0.5f}});
}

// The three controls exist only in the editor, so on the other cards this does nothing.
void PopupProfile::showEdited() {
    if (m_male) m_male->setVisible(m_profile.isMale);
    if (m_female) m_female->setVisible(!m_profile.isMale);
    if (m_age) m_age->setText(std::to_string(m_profile.age));
}

void PopupProfile::setEditDiary(const std::string& greeting) {
    // The field is what save sends and the label is what is seen, so both must change.
    m_profile.greeting = greeting;
    if (m_greeting) m_greeting->setText(greeting);
}

void PopupProfile::resetMyProfilePic(Texture* photo) {
    if (!m_photo || !photo) return;
    // The new picture is fitted into the size of the old one, so it keeps to the frame. The flag
    // tells save that there is a photo to send.
    m_photo->setPictureWithin(photo, m_photo->size());
    m_photoChanged = true;
}

// --- Yes

void PopupProfile::onYes() {
    switch (m_kind) {
        case kOwn:
            // The card closes before its editor opens. open is static and uses nothing of this
            // popup.
            BackToGamePlay();
            open(kEditor);
            return;
        case kEditor: return save();
        case kOther:
            KivoSendDataSocial::callAddFriend(m_profile.member);
            return BackToGamePlay();
        case kVisited: return visit();
    }
}

// The answer updates the profile; until then it stays as it was.
void PopupProfile::save() {
    KivoSendDataSocial::callSaveUserProfile(m_profile.age, m_profile.isMale, m_profile.greeting, m_profile.level);
    // The photo goes separately from the other fields, and only if a new one was chosen.
    if (m_photoChanged) KivoUtility::userPhotoSendSocial("myPic.jpg", false);
    BackToGamePlay();
}

void PopupProfile::visit() {
    // The visit waits for the answer to the block check, and the card stays open until then.
    KivoSendDataSocial::callFriendBlockCheck(m_profile.userId, {this, &PopupProfile::afterBlockCheck});
}

void PopupProfile::afterBlockCheck(bool blocked) {
    // A blocked visitor is told so, and the card stays open behind the message.
    if (blocked) return tell(textOf("POPUP_MENT_BLOCK_VISIT"));
    BackToGamePlay();
    // The profile is read after closing, here and in the methods below. They rely on
    // BackToGamePlay leaving this object alive until they return.
    startVisit(m_profile.member, m_profile.userId);
}

// --- Friends

void PopupProfile::addFavourite() {
    BackToGamePlay();
    // The friend shop does the adding, so it is looked for on the floor.
    if (auto* shop = findOnFloor<UIFriendShop>()) shop->setAddFavoriteFriend(m_profile.userId);
}

void PopupProfile::deleteFriend() {
    constexpr int64_t kLastOwnFriend = 1000;  // the game's own characters stay
    BackToGamePlay();
    // Member 1000 stays and 1001 can be deleted. The card has closed by now in either case.
    if (m_profile.member <= kLastOwnFriend) return;
    // An open friend shop takes over the deletion. Only without one is the request sent from here,
    // by user id instead of member number.
    if (auto* shop = findOnFloor<UIFriendShop>()) return shop->setDelFriend();
    KivoSendDataSocial::calldelfriend(m_profile.userId);
}

void PopupProfile::showGuestBook() {
    BackToGamePlay();
    openPopup(new PopupProfileGuestBook(m_profile, true), {.tag = Tag::guestBook, .z = Z::panel});
}

static const bool onTour = [] {
    for (const auto kind : {PopupProfile::kOwn, PopupProfile::kEditor, PopupProfile::kOther, PopupProfile::kVisited})
        new TourStop{MakeStr("profile %d", kind), [kind] {
                         // The sample has to be in the manager before open, since the constructor
                         // takes the profile from there. Its member number, 2001, is above the
                         // range that cannot be deleted.
                         cFriendManager::getInstance()->AddUserProfile(
                             {.userId = 7, .member = 2001, .nickname = "Mina", .photo = "",
                              .greeting = "Fresh rolls every morning!", .age = 24, .level = 12, .joined = "201203",
                              .counts = {3, 14, 15, 92}});
                         return PopupProfile::open(kind);
                     }};
    return true;
}();
