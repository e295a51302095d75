/*
 * Runs the friends screen: six tabs over lists that cFriendManager keeps, with a search, sort
 * orders, a mode for deleting and counters for help. The members m_tab, m_isSearching,
 * m_wasAnswered and m_isDeleting hold the state, and a change to them shows only when showTabs or
 * showList runs next. The constructor draws the lists at hand, asks for fresh ones and redraws on
 * the news. The layout has to be loaded before that, because the drawing functions look up
 * elements which createControl makes.
 */
#include "screens/friends/UIFriendList.h"

#include "commands/friends/KivoSendDataSocial.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "network/KivoSendData.h"
#include "platform/RWLumoMain.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/friends/ProfileParts.h"
#include "screens/friends/UIBlockUser.h"
#include "screens/friends/UIFriendAddReward.h"
#include "screens/friends/UIFriendListDP.h"
#include "screens/friends/UIFriendSortMenu.h"
#include "screens/hud/GameSceneUI.h"
#include "state/KivoRuleData.h"
#include "state/PlayerNews.h"
#include "state/RWSocialUserData.h"
#include "state/friends/FriendNews.h"
#include "state/guild/GuildDataManager.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "state/player/PlayerGuests.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "state/player/PlayerStock.h"
#include "state/shop/PackageItemDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/UserPhotoManager.h"
#include "ui/lists/SortButton.h"

namespace {

constexpr Color kPale{255, 243, 220, 255}, kNote{87, 50, 18, 255};
constexpr int kMostFriends = 200, kMostHelps = 10;
// Indexed by m_tab, so the order has to agree with the tab constants and with the numbers in the
// layout: entry 0 belongs to tab_1 and tabon_1.
constexpr FriendList kLists[] = {FriendList::friends,     FriendList::favourites, FriendList::requests,
                                 FriendList::recommended, FriendList::messenger,  FriendList::guild};

// The menu lists these in the same order and returns an index into them, so title and kind have to
// stay together in a row.
constexpr struct {
    const char* title;
    int kind;
} kOrders[] = {
    {"STR_FRIEND_SORT_BTN_0", cFriendManager::byLevel},     {"DESC_SORT_LVD", cFriendManager::byLevelRising},
    {"STR_FRIEND_SORT_BTN_1", cFriendManager::byMessenger}, {"STR_FRIEND_SORT_BTN_2", cFriendManager::byCross},
    {"STR_FRIEND_SORT_BTN_3", cFriendManager::byHelp},      {"STR_FRIEND_SORT_BTN_4", cFriendManager::byOrder}};

cFriendManager& known() { return *cFriendManager::getInstance(); }

}  // namespace

UIFriendList::UIFriendList() {
    // Called here and not by a base class, because the virtual createControl reaches this class
    // only once its own constructor runs.
    load("UI_Resources_Q/Xml/manage_F1.xml");
    addTopInfo(this, {TOPINFO_HEARTS}, part(0.87, 0.944));
    show(kFriends);
    KivoSendDataSocial::callFriendRefresh();
    news::hear<FriendsChanged>({this, [this] { showList(); }});
    news::hear<FavouriteChanged>({this, [this] { showList(); }});
    // On other tabs nothing needs drawing: the list is read when the tab of requests is opened.
    news::hear<FriendRequestsTold>({this, [this] {
                                        if (m_tab == kRequests) showList();
                                    }});
    news::hear<FriendsFound>({this, [this] {
                                  // The answer may come after the player has left the search for a
                                  // tab. It is then noted but not drawn, and startSearch resets
                                  // the flag.
                                  m_wasAnswered = true;
                                  if (m_isSearching) showList();
                              }});
}

void UIFriendList::createControl(UIResource* r) {
    const PlayerGuests& player = *PlayerGuests::sharedData();
    switch (hashStr(r->name())) {
        case hashStr("btn_close"): makeButton(r, {this, [this] { slideOut(tUiMove::toBottom); }}, this); break;
        case hashStr("btn_profile"): addOwnCard(r); break;
        case hashStr("vip_outline"):
            // Always made, but visible only while VIP is on.
            createSprite(r->id.c_str(), PackageItemDataManager::getInstance()->isVipOn());
            break;
        case hashStr("friend_count"):
            // Empty at first, because showList writes the number of friends into it.
            m_count = addText(createSprite(r->id.c_str()), "", part(0.5, 0.5), {.size = 11});
            break;
        case hashStr("tab"):
            // The layout counts tabs from 1 and m_tab from 0: tab_3 calls show(2), which is the
            // list of requests.
            addText(makeButton(r, {this, [this, tab = r->number() - 1] { show(tab); }}, this),
                    textOf(MakeStr("FRIENDS_TAB_%d", r->number())), part(0.5, 0.5),
                    {.size = 11, .color = kPale, .maxWidth = 68});
            break;
        case hashStr("tabon"):
            addText(createSprite(r->id.c_str()), textOf(MakeStr("FRIENDS_TAB_%d", r->number())), part(0.5, 0.5),
                    {.size = 11, .maxWidth = 68});
            break;
        case hashStr("btn_sort"): addOrders(r); break;
        case hashStr("btn_edit"):
            m_delete = addText(makeButton(r, {this, &UIFriendList::onFriendEdit_Delete}, this),
                               textOf("DESC_FRIENDS_EDIT"), part(0.5, 0.55), {.size = 10, .maxWidth = 66});
            break;
        case hashStr("friend_block"):
            addButton(r, textOf("POPUP_MENT_BLOCK_MANAGE"),
                      {this,
                       [] {
                           // Keeps a second tap from putting another copy on top.
                           if (!findOnFloor<UIBlockUser>()) openPopup(new UIBlockUser);
                       }},
                      10);
            break;
        case hashStr("btn_ranking"):
            addButton(r, textOf("FRIENDS_BY_LEVEL"), {this, [] { KivoSendDataSocial::callTotalRanking(); }}, 11);
            break;
        case hashStr("btn_invite"):
            addButton(r, textOf("FRIENDS_INVITED"), {this, &UIFriendList::onBtnInviteReward}, 11);
            break;
        case hashStr("btn_search"):
            addButton(r, textOf("DESC_FRIENDS_SEARCH"), {this, &UIFriendList::startSearch}, 11);
            break;
        case hashStr("panel_alba"):
            addHelpPanel(r, "FRIENDS_HELPERS", {180, 273}, {0.5f, 0.5f}, player.getAlbaCount(), kMostHelps);
            break;
        case hashStr("panel_order"):
            addHelpPanel(r, "STR_FOURNITURE_HELP", {306, 273}, {1, 0.5f},
                         PlayerStock::sharedData()->get_iFournitureRemainHelp(),
                         KivoRuleData::sharedData()->get_iMaxHelpCount());
            break;
        case hashStr("panel_mercenary"):
            addHelpPanel(r, "STR_MERC_RENT", {89, 273}, {1, 0.5f},
                         MercenaryRentalManager::getInstance()->getRemainRequestCount(), kMostHelps);
            break;
        case hashStr("edit_name"): addSearchBox(); break;
        // Hidden, as it only gives showList the size of a cell.
        case hashStr("dp"): createSprite("dp", false); break;
        default: createSprite(r->id.c_str());
    }
}

void UIFriendList::addOwnCard(UIResource* r) {
    constexpr int kPhotoSize = 60;
    auto* card = makeButton(r, {this, &UIFriendList::onBtnProfile}, this);
    if (!card) return;
    addText(card, RWSocialUserData::sharedRWSocialUserData()->getNickname(), points(41, 98),
            {.size = 11, .maxWidth = 76});
    // The listener is the photo itself and not the screen, since the photo is all that the handler
    // touches.
    if (auto* photo =
            put(UserPhotoManager::getInstance()->getUserPhoto(RWSocialUserData::ownMember(), kPhotoSize, false), card,
                points(41, 54)))
        news::hear<OwnPhotoSaved>({photo, [photo](const OwnPhotoSaved& saved) { showPhoto(photo, saved.photo); }});
    // The display stops at 99: level 120 reads "Lv.99".
    addText(card, MakeStr("Lv.%d", std::min(99, PlayerMoney::sharedData()->getM_level())), points(41, 13),
            {.size = 10});
    // The mark is made only if there is something new when the screen opens. From then on
    // GuestBookTold hides or shows it.
    if (VXRManagerAndroid::getInstance()->getGuestBookNew() != 1) return;
    if (Sprite* mark = addPicture(card, "UI_Resources_Q/Image_Friend/new", points(10, 82), {0.5f, 0.5f}, 1))
        news::hear<GuestBookTold>(
            {mark, [mark] { mark->setVisible(VXRManagerAndroid::getInstance()->getGuestBookNew() == 1); }});
}

void UIFriendList::addHelpPanel(UIResource* r, const char* caption, Point at, Point anchor, int count, int most) {
    Sprite* panel = createSprite(r->id.c_str());
    if (!panel) return;
    addText(panel, MakeStr("%d/%d", count, most), points(43, 11), {.size = 11});
    // The point is given in the coordinates of the screen, but the caption is a child of the
    // panel, so the panel's corner is taken off. With a corner at (150, 250), {180, 273} becomes
    // (30, 23).
    const Point inPanel = at - panel->box().corner();
    addText(panel, textOf(caption), points(inPanel.x, inPanel.y),
            {.size = 9, .color = kNote, .maxWidth = 62, .anchor = anchor});
}

void UIFriendList::addSearchBox() {
    constexpr int kLongestName = 12;
    // The screen is passed along as the one to tell, and editReturned receives the text. The box
    // shows only during a search, see showTabs.
    m_name = createEditBox("edit_name", this, 14, {45, 25, 10, 255}, kLongestName, textOf("DESC_FRIEND_INPUT_NAME"));
}

// --- The lists

void UIFriendList::show(int tab) {
    m_tab = tab;
    // Changing the tab also ends a search; otherwise showList would go on drawing the players
    // found.
    m_isSearching = false;
    showTabs();
    showList();
    // Asked for on each visit, after the known requests have been drawn, so the player isn't left
    // waiting before an empty tab.
    if (tab == kRequests) KivoSendDataSocial::callGetAddedFriends();
    // These are fetched only while there are none, so going back to the tab doesn't repeat the
    // request.
    if (tab == kMessenger && known().list(FriendList::messenger).empty()) RWLumoMain::getInstance()->lumoGetFrienList();
}

void UIFriendList::showTabs() {
    // Each tab has two elements, one for when it is off and one for when it is on, and exactly one
    // of them is to be visible.
    for (int i = 0; i < static_cast<int>(std::size(kLists)); ++i) {
        const std::string number = std::to_string(i + 1);
        if (Node* off = element("tab_" + number)) off->setVisible(i != m_tab);
        if (Node* on = element("tabon_" + number)) on->setVisible(i == m_tab);
    }
    const bool isMessenger = m_tab == kMessenger;
    for (const char* id : {"btn_edit", "friend_block", "panel_alba", "panel_order", "panel_mercenary"})
        if (Node* node = element(id)) node->setVisible(!isMessenger);
    if (Node* order = element("btn_sort")) order->setVisible(m_tab == kFriends);  // the others keep theirs
    // Search belongs to the messenger tab, and its button makes room for the name box once it has
    // begun.
    if (Node* search = element("btn_search")) search->setVisible(isMessenger && !m_isSearching);
    if (m_name) m_name->setVisible(m_isSearching);
}

std::string UIFriendList::emptyText() const {
    // The search comes first because m_tab keeps its value meanwhile and would give the wrong
    // text.
    if (m_isSearching) return textOf("FRIENDS_NOBODY_FOUND");
    // A negative id means that the player is in no guild, which needs other words than a guild
    // with nobody to show.
    if (m_tab == kGuild && GuildDataManager::getInstance()->getMyGuildId() < 0) return textOf("FRIENDS_NO_GUILD");
    return textOf(MakeStr("FRIENDS_EMPTY_%d", m_tab + 1));
}

void UIFriendList::showList() {
    constexpr int kUnsorted = 2, kColumns = 5;
    constexpr float kGap = 7;
    // Gives the size of a cell. Without it nothing below can be laid out, and the old list stays.
    const Node* place = element("dp");
    if (!place) return;
    // Sorted before each drawing, so a new order or a new friend shows at once. Two friends or
    // fewer keep the order they have.
    if (m_tab == kFriends && known().list(FriendList::friends).size() > kUnsorted) known().SortFaFriendListNew();
    if (m_tab == kMessenger) known().SortNotFaFriendList();
    const int friends = static_cast<int>(known().list(FriendList::friends).size());
    if (m_count) m_count->setText(MakeStr("%s %d/%d", textOf("STR_FRIEND_COUNT"), friends, kMostFriends));

    // A search shows its own list whatever the tab is.
    const auto& list = known().list(m_isSearching ? FriendList::found : kLists[m_tab]);
    // The pointer gets a new label or null right below, so it isn't left on the label removed
    // here.
    if (m_empty) m_empty->removeFromParent();
    // Before the answer an empty list says nothing yet, so the words about nobody found have to
    // wait.
    const bool isOpenQuestion = m_isSearching && !m_wasAnswered;
    m_empty = list.empty() && !isOpenQuestion ? addText(this, emptyText(), points(368, m_isSearching ? 82 : 140),
                                                        {.size = 12, .color = kNote, .box = {300, 0}})
                                              : nullptr;
    // A search has one row of cells instead of two, and passes -1 where a tab passes its own
    // number as the page.
    m_list = fillList(
        {.cell = {place->size().width + kGap, place->size().height + 5},
         .visible = kColumns,
         .at = {133, 26},
         .lines = m_isSearching ? 1 : 2,
         .horizontal = true,
         .page = m_isSearching ? -1 : m_tab},
        list, [this](const cFriendManager::Friend& one) { return new UIFriendListDP(this, one, m_isDeleting); });
}

void UIFriendList::onBtnInviteReward() { openPopup(new UIFriendAddReward, {.tag = Tag::named}); }

// The one that he chose last time still holds.
void UIFriendList::addOrders(UIResource* r) {
    std::vector<std::string> titles;
    // Stays empty if the current kind isn't among kOrders.
    std::string chosen;
    for (const auto& order : kOrders) {
        titles.push_back(textOf(order.title));
        if (order.kind == known().sortKind) chosen = titles.back();
    }
    addMenu(r, titles, {this, [this](int choice) { onFriendEdit_Sort(kOrders[choice].kind); }})->choose(chosen);
}

void UIFriendList::onFriendEdit() {
    // The tag marks the menu, so a second call finds it and closes it.
    if (Node* menu = child(Tag::popup)) return menu->removeFromParent();
    auto* menu = make<UIFriendSortMenu>(*this);
    menu->setTag(Tag::popup);
    add(menu, Z::hud);
}

void UIFriendList::onFriendEdit_Sort(int kind) {
    // Choosing the current order again would only rebuild the same list.
    if (known().sortKind == kind) return;
    known().sortKind = kind;
    showList();
}

void UIFriendList::onFriendEdit_Delete() {
    m_isDeleting = !m_isDeleting;
    if (m_delete) m_delete->setText(textOf(m_isDeleting ? "DESC_FRIENDS_SORT_FINISHED" : "DESC_FRIENDS_EDIT"));
    // Cells learn about the mode when they are made, so they all have to be built again.
    showList();
}

// --- Search

void UIFriendList::startSearch() {
    // Both flags are set before the drawing below, which reads them. The players found earlier are
    // cleared too, so the new search begins without them and without the notice for an empty
    // result.
    m_isSearching = true;
    m_wasAnswered = false;
    if (m_list) m_list->removeFromParent();
    known().clear(FriendList::found);
    showTabs();
    showList();
}

void UIFriendList::editReturned(engine::EditBox* box) {
    // An empty name asks for nothing, and neither does a return while an earlier search is still
    // open, so requests don't pile up.
    if (!box->text().empty() && !KivoSendData::isOpen("findnickname"))
        KivoSendDataSocial::callFindNickName(box->text());
}

// --- Ways out

void UIFriendList::onBtnProfile() {
    // While a scene change is pending the tap is ignored.
    if (!PlayerNotes::sharedData()->sceneChangePending)
        KivoSendDataSocial::callGetUserProfile(RWSocialUserData::ownMember(), KivoSendDataSocial::kOwnCard);
}

void UIFriendList::BackToGamePlay() {
    UISwallowPopup::BackToGamePlay();
    // Uses no member of the popup, which the line above has already closed. The HUD can be
    // missing, hence the check.
    if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->setFriendListOpen(false);
}

static TourStop stop{"friends", [] { return openPopup(new UIFriendList, {.tag = Tag::named, .z = Z::hud}); }};
static TourStop menu{"menu of friends", [] {
                         auto* list = new UIFriendList;
                         // The menu is a child of the list, so it can be added before the popup
                         // opens and comes along with it.
                         list->onFriendEdit();
                         return openPopup(list, {.tag = Tag::named, .z = Z::hud});
                     }};
