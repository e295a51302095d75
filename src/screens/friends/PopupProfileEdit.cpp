/*
 * Lets the player change age and sex on a private copy of his profile. The buttons go through
 * setAge and setMale, which change the copy and the screen together, and nothing is sent until
 * save. Cancel just closes, which drops the copy. The constructor loads the layout before it calls
 * the two setters, because they write into elements of that layout. Asking for a new name also
 * saves first, then leads either to the nickname popup or to the shop.
 */
#include "screens/friends/PopupProfileEdit.h"

#include "commands/friends/KivoSendDataSocial.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "map/GameScene.h"
#include "screens/friends/PopupChangeNickname.h"
#include "screens/friends/PopupProfileGuestBook.h"
#include "screens/friends/ProfileParts.h"
#include "screens/friends/UIFriendList.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "state/friends/cFriendManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerMoney.h"
#include "ui/Buttons.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/UserPhotoManager.h"
#include "ui/dialogs/Notices.h"

// Going through setAge also brings the stored age into range: a profile with age 0 opens as 1, and
// 1 is what save would send.
PopupProfileEdit::PopupProfileEdit(const tUserProfile& own) : m_profile(own) {
    load("UI_Resources_Q/Xml/profile_popup1.xml");
    setPositionCenter();
    setAge(m_profile.age);
    setMale(m_profile.isMale);
}

void PopupProfileEdit::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("sp_photo"): addPhoto(createSprite("sp_photo"), m_profile); break;
        case hashStr("sp_name"):
            addText(createSprite("sp_name"), m_profile.nickname, part(0.42, 0.5),
                    {.size = 12, .color = {255, 243, 220, 255}, .maxWidth = 80});
            break;
        case hashStr("btn_name"): makeButton(r, {this, &PopupProfileEdit::renameOrBuy}, this); break;
        case hashStr("sex_m"): addButton(r, textOf("SCRIPT_SELECT_MALE"), {this, [this] { setMale(true); }}, 11); break;
        case hashStr("sex_f"):
            addButton(r, textOf("SCRIPT_SELECT_FEMALE"), {this, [this] { setMale(false); }}, 11);
            break;
        case hashStr("age_bg"):
            // Created empty; setAge writes the number once the layout is loaded.
            m_age = addText(createSprite("age_bg"), "", part(0.5, 0.5), {.size = 13, .color = {255, 243, 220, 255}});
            break;
        // The age is read when the button is pressed, so repeated presses add up. Stepping past an
        // end does no harm, as setAge clamps the result.
        case hashStr("btn_minus"): makeButton(r, {this, [this] { setAge(m_profile.age - 1); }}, this); break;
        case hashStr("btn_plus"): makeButton(r, {this, [this] { setAge(m_profile.age + 1); }}, this); break;
        case hashStr("balloon"):
            if (Sprite* balloon = createSprite("balloon"))
                addText(balloon, m_profile.greeting, part(0.5, 0.5),
                        {.size = 12,
                         .color = {63, 63, 63, 255},
                         .box = {balloon->size().width * 0.84f, balloon->size().height * 0.7f},
                         .fits = true});
            break;
        case hashStr("btn_no"): addButton(r, textOf("DESC_CANCEL"), {this, [this] { BackToGamePlay(); }}); break;
        case hashStr("btn_ok"): addButton(r, textOf("SCRIPT_STR_CONFIRM"), {this, &PopupProfileEdit::save}); break;
        default: createSprite(r->id.c_str());
    }
}

// Keeps m_profile.age between 1 and 100: asking for 0 gives 1, asking for 101 gives 100. The label
// may still be null, so it is checked.
void PopupProfileEdit::setAge(int age) {
    constexpr int kYoungest = 1, kOldest = 100;
    m_profile.age = std::clamp(age, kYoungest, kOldest);
    if (m_age) m_age->setText(std::to_string(m_profile.age));
    // At age 1 the minus button gets false, at 100 the plus button does; anywhere between both get
    // true.
    showSteps(element("btn_minus"), m_profile.age > kYoungest, element("btn_plus"), m_profile.age < kOldest);
}

// Exactly one of the two check marks is shown, since the second takes the opposite of the first.
void PopupProfileEdit::setMale(bool isMale) {
    m_profile.isMale = isMale;
    for (const auto& [id, isChosen] : {std::pair{"sex_m_check", isMale}, {"sex_f_check", !isMale}})
        if (Node* mark = element(id)) mark->setVisible(isChosen);
}

// Sends the whole set of values, so the greeting goes along unchanged although it cannot be edited
// here. The level comes from PlayerMoney and not from the copied profile. Closing follows at once,
// without waiting for an answer.
void PopupProfileEdit::save() {
    KivoSendDataSocial::callSaveUserProfile(m_profile.age, m_profile.isMale, m_profile.greeting,
                                            PlayerMoney::sharedData()->getM_level());
    BackToGamePlay();
}

// A new name takes a ticket.
void PopupProfileEdit::renameOrBuy() {
    constexpr int kTickets = 10, kNewName = 997;
    save();                                        // or what he has changed here would be gone
    // With at least one ticket the nickname popup opens; the ticket is only counted here, not
    // spent.
    if (InventoryItemDataManager::getInstance()->getItemTotalCount(kTickets, kNewName) > 0)
        return void(openPopup(new PopupChangeNickname));
    // save() has already closed this popup, so the question belongs to the floor, and its handler
    // captures only the floor and no member of this class.
    GameScene* floor = KivoUtility::getGameScenePtr();
    ask(textOf("DESC_POPUP_CREATENICKNAME_TEXT7"), {floor, [floor] {
                                                        // The guest book card and the friend list are closed
                                                        // before the shop opens. Either may be missing, for
                                                        // example when the editor was opened without them.
                                                        if (auto* card = findOnFloor<PopupProfileGuestBook>())
                                                            card->BackToGamePlay();
                                                        if (auto* list = findOnFloor<UIFriendList>())
                                                            list->BackToGamePlay();
                                                        floor->onStartAddCashGold(CPannelAddCashGoldNew::kPackages);
                                                    }});
}

static TourStop stop{"profile editor", [] {
                         return openPopup(new PopupProfileEdit(cFriendManager::getInstance()->ownProfile()),
                                          {.tag = Tag::profileEdit});
                     }};
