/*
 * Runs the screen laid over a friend's shop during a visit: who the host is, what help is left,
 * which floors can be seen, and the way home. The constructor creates the side panels, loads the
 * layout into them, fills in what is known and asks the server for the rest. Answers arrive as
 * news and run showName or showCounts again, so both must cope with partial data. The host is
 * looked up by m_member at each use and may be absent, since one can also visit somebody who is no
 * friend.
 */
#include "screens/friends/UIFriendShop.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/Value.h"
#include "engine/Widget.h"
#include "map/CIsometricMap.h"
#include "map/farm/CFurnitureHarvest.h"
#include "map/furniture/CFurnitureMng.h"
#include "screens/heroes/CPannelMercenaryRental.h"
#include "commands/orders/KivoSendDataFourniture.h"
#include "commands/market/KivoSendDataMarket.h"
#include "commands/heroes/KivoSendDataMercenary.h"
#include "commands/friends/KivoSendDataSocial.h"
#include "state/RWSocialUserData.h"
#include "map/GameScene.h"
#include "screens/hud/GameSceneUI.h"
#include "core/KivoUtilityScene.h"
#include "screens/friends/CareManager.h"
#include "screens/friends/ProfileParts.h"
#include "screens/hud/UIMain.h"
#include "state/friends/cFriendManager.h"
#include "state/friends/FriendNews.h"
#include "state/guild/GuildDataManager.h"
#include "state/items/TrainingInven.h"
#include "state/KivoGameData.h"
#include "state/KivoRuleData.h"
#include "state/market/MarketNewsDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/HeroNews.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/quests/QuestBook.h"
#include "ui/dialogs/Notices.h"
#include "ui/MadeInCode.h"
#include "ui/Places.h"
#include "ui/Popups.h"
#include "ui/uiutil.h"

namespace {

// Only the figure after the slash for helpers and heroes. Nothing here enforces it, and the limit
// for orders comes from the rule data instead.
constexpr int kMostHelps = 10;
constexpr Color kPale{255, 243, 220, 255};

KivoGameData& player() { return *KivoGameData::sharedData(); }

}  // namespace

// The member number is copied once, so this screen keeps its host even when onBtnHome changes
// visitedFriendNumber.
UIFriendShop::UIFriendShop() : m_member(player().visitedFriendNumber) {
    // The panels must exist before load, because createControl puts its controls into m_sides by
    // index.
    for (int i = 0; i < kSides; ++i) m_sides.emplace_back(engine::make<Node>());
    for (const auto& side : m_sides) add(side);
    if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->hideMainUI();
    // Marks the friend as visited today; the friend list compares this date to choose the card's
    // background.
    if (tFriendInfo* one = cFriendManager::getInstance()->GetFriendInfoByMemberNo(m_member))
        one->szLastVisitDate = player().getM_todayDate();
    // This creates the labels and buttons, so the show calls have to come after it; before it they
    // would find nothing to fill.
    load("UI_Resources_Q/Xml/Friend_homd.xml");
    showName();
    showCounts();
    showArea();
    showFloor(0);
    showProfiles(CareManager::getInstance()->getVisibleProfileBalloon());
    QuestBook::getInstance()->MenuQuestVisible(false);
    // Stall and heroes are asked for only when the host is a friend. For anybody else the profile
    // is requested, which can supply the name that no friend record holds.
    if (const tFriendInfo* one = host()) {
        KivoSendDataMarket::callMarketList(KivoSendDataMarket::kOfVisitedFriend);
        KivoSendDataMercenary::sendDataMercenaryInvenList(one->nUserID);
    } else {
        KivoSendDataSocial::callGetUserProfile(m_member, KivoSendDataSocial::kKioskName);
    }

    news::hear<ProfileTold>({this, &UIFriendShop::showName});
    news::hear<HelpOffered>({this, &UIFriendShop::showCounts});
    news::hear<OrderPacked>({this, &UIFriendShop::showCounts});
    news::hear<RentalsChanged>({this, &UIFriendShop::showCounts});
    // The game's own character lends when no rental time remains; a real friend lends when his
    // list of offered heroes is not empty. The counts are redrawn because the mark depends on
    // m_lendsHeroes.
    news::hear<FriendHeroesKnown>({this, [this] {
                                       m_lendsHeroes =
                                           m_member == tFriendInfo::kNpc
                                               ? MercenaryRentalManager::getInstance()->getRemainRentTime() < 1
                                               : !CMercenaryDataManager::Instance()->getFriendArrangedList().empty();
                                       showCounts();
                                   }});
}

// Undoes the hiding done in the constructor, however the screen is closed.
UIFriendShop::~UIFriendShop() { QuestBook::getInstance()->MenuQuestVisible(true); }

// Null when the host is no friend. The answer can change during the visit, for example after the
// friend is deleted, so don't store the pointer.
const tFriendInfo* UIFriendShop::host() const {
    return cFriendManager::getInstance()->GetFriendInfoByMemberNo(m_member);
}

// --- What it shows

engine::Button* UIFriendShop::addButton(UIResource* r, Side side, Callback<> tapped) {
    // Null when the button could not be made. The click sound is played here, so handlers need not
    // do it.
    engine::Button* button = standsFor(r->id, uiutil::ButtonWithResource(r));
    if (!button) return nullptr;
    button->setPressZoom(0.1f);
    button->onClick({this, [tapped](engine::Widget*) {
                         playSound(KivoSpriteTouch::kClickSound);
                         tapped();
                     }});
    m_sides[side]->add(button);
    return button;
}

void UIFriendShop::createControl(UIResource* r) {
    // The game's own character gets no stall, guest book or order button. Signs that hang on those
    // buttons are then left out too.
    const bool isNpc = m_member == tFriendInfo::kNpc;
    switch (hashStr(r->id)) {
        case hashStr("img_info"): addHost(r); break;
        case hashStr("btn_home"): addButton(r, kBottom, {this, &UIFriendShop::onBtnHome}); break;
        case hashStr("btnb1f"): addButton(r, kBottom, {this, [this] { onBtnFloor(-1); }}); break;
        case hashStr("btn1f"): addButton(r, kBottom, {this, [this] { onBtnFloor(0); }}); break;
        case hashStr("btn2f"): addButton(r, kBottom, {this, [this] { onBtnFloor(1); }}); break;
        case hashStr("btn3f"): addButton(r, kBottom, {this, [this] { onBtnFloor(2); }}); break;
        // The two ways between shop and farm share one handler, and showArea leaves only one of
        // them visible.
        case hashStr("btn_farm"):
        case hashStr("btn_zuna"): addButton(r, kBottom, {this, &UIFriendShop::onBtnAreaChange}); break;
        case hashStr("icon_vip"):
            if (host() && host()->isVip()) m_sides[kTop]->add(uiutil::SpriteKivoWithResource(r));
            break;
        case hashStr("btn_profile_on"):
        case hashStr("btn_profile_off"):
            // The wish is fixed when the button is made: btn_profile_on shows the photos and
            // btn_profile_off hides them.
            addButton(r, kBottom, {this, [this, shows = r->id == "btn_profile_on"] { showProfiles(shows); }});
            break;
        case hashStr("btn_friend"):
            addButton(r, kLeft, {this, [] {
                                     if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->onBtnFriend();
                                 }});
            break;
        case hashStr("btnKiosk"):
            if (isNpc) break;
            addButton(r, kRight, {this, [this] {
                                      // The mark goes at the tap, without waiting for the list to
                                      // arrive.
                                      showMark(kStall, false);
                                      KivoSendDataMarket::callMarketList(player().getFriendGameID());
                                  }});
            break;
        case hashStr("btnGuestBook"):
            if (!isNpc)
                addButton(r, kRight, {this, [this] {
                                          KivoSendDataSocial::callGetUserProfile(m_member, KivoSendDataSocial::kCard,
                                                                                 true);
                                      }});
            break;
        case hashStr("btn_forniture"):
            if (!isNpc) addButton(r, kRight, {this, &UIFriendShop::onBtnFourniture});
            break;
        case hashStr("btn_mercenary"): addButton(r, kRight, {this, &UIFriendShop::onBtnMercenary}); break;
        case hashStr("icon_mark_0"): addSign(r, kStall); break;
        case hashStr("icon_mark_1"): addSign(r, kHeroes); break;
        case hashStr("icon_mark_2"): addSign(r, kOrders); break;
        case hashStr("balloon_kiosk"): addBalloon(r, "STR_SCRIPT_FRIEND_LINES_KIOSK_%d"); break;
        case hashStr("balloon_forniture"): addBalloon(r, "STR_SCRIPT_FRIEND_LINES_ORDER_%d"); break;
        case hashStr("balloon_mercenary"): addBalloon(r, "STR_SCRIPT_FRIEND_LINES_MERCENART_%d"); break;
        case hashStr("icon_alba"): addCounter(r, m_helpers); break;
        case hashStr("icon_order"): addCounter(r, m_orders); break;
        case hashStr("icon_mercenary"): addCounter(r, m_heroes); break;
        default: break;
    }
}

void UIFriendShop::addHost(UIResource* r) {
    Sprite* plate = standsFor(r->id, uiutil::SpriteKivoWithResource(r));
    if (!plate) return;
    m_sides[kTop]->add(plate);
    m_name = addText(plate, "", points(108, 34), {.size = 14, .color = kPale, .maxWidth = 100});
    m_visitors = addText(plate, "", points(108, 14), {.size = 10, .color = kPale, .maxWidth = 104});
    constexpr int kPhotoSize = 42;
    auto* frame = make<engine::Button>(addResourceRoot("UI_Resources_Q/Image_Friend/host_frame.png"));
    put(frame, plate, points(28, 25));
    // The member number serves as a fallback, so a host who is no friend still gets a face.
    addFace(frame, host() ? host()->llMemberNo : m_member, kPhotoSize);
    frame->onClick({this, [this](engine::Widget*) {
                        if (m_member != tFriendInfo::kNpc)
                            KivoSendDataSocial::callGetUserProfile(m_member, KivoSendDataSocial::kCard);
                    }});
}

void UIFriendShop::addSign(UIResource* r, const Mark& mark) {
    // The sign is attached to its button, so the layout has to list the button before the icon.
    // Without the button there is no sign.
    Node* key = element(mark.button);
    if (!key) return;
    if (Sprite* sign = put(standsFor(r->id, uiutil::SpriteKivoWithResource(r)), key, part(0.9, 0.3)))
        sign->setVisible(false);
}

void UIFriendShop::addBalloon(UIResource* r, const char* key) {
    Sprite* balloon = standsFor(r->id, uiutil::SpriteKivoWithResource(r));
    if (!balloon) return;
    m_sides[kRight]->add(balloon);
    // Balloons start hidden, and showMark brings them out together with their sign.
    balloon->setVisible(false);
    // The key needs a %d, which becomes 0 for the line at 0.7 of the height and 1 for the line at
    // 0.3.
    for (int line : {0, 1})
        addText(balloon, textOf(MakeStr(key, line)), part(0.47, line ? 0.3 : 0.7),
                {.size = 9, .maxWidth = balloon->size().width * 0.8f});
}

// The label is taken by reference so that the member itself is set; showCounts later writes
// through that member and skips it while it is null.
void UIFriendShop::addCounter(UIResource* r, Label*& label) {
    Sprite* plate = standsFor(r->id, uiutil::SpriteKivoWithResource(r));
    if (plate) m_sides[kTop]->add(plate);
    label = addText(plate, "", part(0.66, 0.5), {.size = 11, .color = kPale});
}

// A stranger's name comes with his card, or from the guild.
void UIFriendShop::showName() {
    const tUserProfile& card = cFriendManager::getInstance()->profile();
    const GuildUserData* member = GuildDataManager::getInstance()->getUserDataByMemberNo(m_member);
    // The stored profile may belong to somebody else whose card was opened last, so its name and
    // visitor count are used only if the member matches.
    const bool isOnCard = card.member == m_member;
    // The sources are tried in order: friend record, matching card, guild list, and last the name
    // known from the market. A friend in the same guild is therefore shown by his nickname from
    // the friend record.
    const std::string name = host()     ? host()->szNickName
                             : isOnCard ? card.nickname
                             : member   ? member->userName
                                        : MarketNewsDataManager::getInstance()->getKioskFriendNickName();
    // No name is known yet. The labels stay as they are, and ProfileTold calls this method again.
    if (name.empty()) return;
    if (m_name) m_name->setText(MakeStr("%s  Lv.%d", name, player().getM_FriendLevel()));
    if (m_visitors)
        m_visitors->setText(
            textOf("SCRIPT_FRIEND_TODAY_VISITOR_CNT", isOnCard ? card.counts.back() : player().todayVisitors));
}

void UIFriendShop::showCounts() {
    const int heroes = MercenaryRentalManager::getInstance()->getRemainRequestCount();
    if (m_helpers) m_helpers->setText(MakeStr("%d/%d", player().getAlbaCount(), kMostHelps));
    // A negative remainder is shown as 0: with -2 left and a limit of 5 the label reads 0/5.
    if (m_orders)
        m_orders->setText(MakeStr("%d/%d", std::max(0, player().get_iFournitureRemainHelp()),
                                  KivoRuleData::sharedData()->get_iMaxHelpCount()));
    if (m_heroes) m_heroes->setText(MakeStr("%d/%d", heroes, kMostHelps));
    const auto offered =
        CMercenaryDataManager::Instance()->getFriendArrangedList();  // one of them goes along at a time
    // A state of -1 stands for a hero who has not been asked for. If three are offered and one has
    // any other state, hasAsked is true and the mark stays off.
    const bool hasAsked = std::any_of(offered.begin(), offered.end(), [](const sMERCENARY* one) {
        return MercenaryRentalManager::getInstance()->getRequestStateByLocalIndex(one->localIndex) != -1;
    });
    showMark(kHeroes, m_lendsHeroes && heroes > 0 && !hasAsked);
    // This mark is set from the record at every refresh. After onBtnFourniture hides it, the next
    // news brings it back if the order state is still 1.
    showMark(kOrders, host() && host()->nOrderState == 1);
}

void UIFriendShop::showMark(const Mark& mark, bool show) {
    if (!element(mark.button)) return;  // Mina has no stall
    // Sign and balloon always change together, and either may be missing from the layout.
    for (const char* id : {mark.sign, mark.balloon})
        if (Node* node = element(id)) node->setVisible(show);
}

// The photos of those who work at his tables.
void UIFriendShop::showProfiles(bool show) {
    CareManager::getInstance()->showProfiles(show, element("btn_profile_on"), element("btn_profile_off"));
}

void UIFriendShop::setMoveAllUI(bool slideIn) {
    for (size_t i = 0; i < m_sides.size(); ++i) {
        // A slide still under way is stopped first, or two moves would pull the panel to different
        // places.
        m_sides[i]->stopActions();
        // A panel's home is the origin, and its place off screen has the same index as its side.
        // visitPanels therefore needs an entry for each side, in the same order.
        m_sides[i]->run(engine::act::moveTo(KivoGameData::uiActionTime(), slideIn ? Point{} : places::visitPanels[i]));
    }
}

// --- Floors and the farm

void UIFriendShop::showFloor(int floor) {
    const struct {
        const char *id, *picture;
        int floor;
    } kButtons[] = {{"btnb1f", "B1", -1}, {"btn1f", "1F", 0}, {"btn2f", "2F", 1}, {"btn3f", "3F", 2}};
    for (const auto& one : kButtons)
        if (auto* button = element<engine::Button>(one.id)) {
            // With a single open floor there is nothing to choose, so no button is shown. With
            // floors 0 and 1 open, 1F and 2F appear and the other two stay hidden.
            button->setVisible(player().openFloors.size() > 1 && player().isOpenFloor(one.floor));
            // Every button is redrawn, so the floor shown before loses its lit picture in the same
            // pass.
            button->setPictures(addResourceRoot(
                MakeStr("UI_Resources_Q/Image_Main/%s_%s.png", one.picture, one.floor == floor ? "on" : "off")));
        }
}

void UIFriendShop::onBtnFloor(int floor) {
    UIMain* hud = KivoUtility::getUIMain();
    // Floors belong to the shop; on the farm the buttons do nothing.
    if (!hud || player().getM_mapArea() == CIsometricMap::kFarm) return;
    hud->FloorChange(floor);
    showFloor(floor);
}

void UIFriendShop::onBtnAreaChange() {
    // The area is switched first, because showArea reads the area from the player's data to decide
    // which button to offer.
    if (UIMain* hud = KivoUtility::getUIMain()) hud->onBtnAreaChange();
    // What grows there stays as it is during the visit.
    for (auto* piece :
         CFurnitureMng::sharedMng()->all<CFurnitureHarvest>([](const auto& one) { return one.isMainFurniture(); }))
        piece->checkState();
    showArea();
    showFloor(CIsometricMap::sharedMap()->m_focusedFloor);  // he stays upstairs while a floor is still loading
}

void UIFriendShop::showArea() {
    const bool isFarm = player().getM_mapArea() == CIsometricMap::kFarm;
    if (Node* farm = element("btn_farm")) farm->setVisible(!isFarm);
    if (Node* shop = element("btn_zuna")) shop->setVisible(isFarm);
}

// --- What one may do here

void UIFriendShop::onBtnMercenary() {
    // Without requests left the player gets a notice, and the mark is not touched.
    if (MercenaryRentalManager::getInstance()->getRemainRequestCount() < 1)
        return tell(textOf("POPUP_MENT_RENT_COUNT_ZEOR"));
    showMark(kHeroes, false);
    // A panel that is already open is not opened a second time. A host who is no friend has no
    // user id to ask with, so nothing opens for him.
    if (host() && !findOnFloor<CPannelMercenaryRental>())
        openPopup(new CPannelMercenaryRental(host()->nUserID),
                  {.tag = Tag::borrowing, .z = Z::panel, .move = tUiMove::fromLeft});
}

void UIFriendShop::onBtnFourniture() {
    constexpr int kFromLevel = 7;
    // A friend of level 6 gets the notice, one of level 7 passes. If the host is no friend his
    // level is unknown here, and the request is sent.
    if (host() && host()->nLevel < kFromLevel)
        return tell(textOf("FRIEND_HAS_NO_ORDERS", host()->szNickName, kFromLevel));
    showMark(kOrders, false);
    KivoSendDataFourniture::callFournitureListFriendShop();
}

void UIFriendShop::setAddFavoriteFriend(int64_t userId) { KivoSendDataSocial::callSetFavoriteFriend(userId); }

void UIFriendShop::setDelFriend() {
    constexpr int kLastOwnFriend = 1000;  // the game's own characters stay
    // Id 1000 is kept and 1001 can be deleted; a host who is no friend is ignored.
    if (host() && host()->nUserID > kLastOwnFriend) KivoSendDataSocial::calldelfriend(host()->nUserID);
}

void UIFriendShop::onBtnHome() {
    GameScene* floor = KivoUtility::getGameScenePtr();
    const std::string& own = RWSocialUserData::sharedRWSocialUserData()->getUserId();
    // A second tap, or one during another change of scene, stops here, since the flag is set below
    // before the change begins.
    if (!floor || player().sceneChangePending) return;
    // Home is treated as a visit to oneself: the player's own id takes the host's place. All of
    // this must be set before processForVisitingFriend runs.
    player().visitedFriendNumber = engine::toInt64(own);
    player().visitedShopId = own;
    player().visitsFriend = false;
    player().sceneChangePending = true;
    if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->hideFriendListQuick();
    // Leaving the parent may drop the last other reference. This one keeps the object alive until
    // the method returns, so the destructor cannot run before the change of scene has been
    // started.
    const Ptr<UIFriendShop> self = this;
    removeFromParent();
    floor->processForVisitingFriend();
}
