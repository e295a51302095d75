/*
 * Shows one collection with what the player has gathered for it and its rewards, and lets him move
 * to its neighbours or ask a friend for help. The constructor settles the collection and its
 * neighbours, builds the layout, draws what is already held and asks the server for the present
 * state. After that, CollectionsChanged redraws the gauge and the rewards. m_collection may be
 * null when no collection is found, so the methods test it before use.
 */
#include "screens/decoration/UICollectItem.h"

#include <algorithm>

#include "commands/friends/KivoSendDataSocial.h"
#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "data/collections/CollectDataManager.h"
#include "map/GameScene.h"
#include "platform/RWLumoMain.h"
#include "screens/decoration/UICollectItemDP.h"
#include "screens/friends/PopupLumoMsg.h"
#include "state/collections/CollectInven.h"
#include "state/friends/cFriendManager.h"
#include "state/player/PlayerClock.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

namespace {

// An unknown id falls back to the first running collection. Null comes back only if the id is
// unknown and none runs.
const CollectData* collectionOf(int id) {
    const auto* all = CollectDataManager::getInstance();
    const auto running = all->getListCollect();
    const CollectData* found = all->getItemByID(id);
    return found || running.empty() ? found : running.front();
}

}  // namespace

UICollectItem::UICollectItem(int collection) : m_collection(collectionOf(collection)) {
    const auto running = CollectDataManager::getInstance()->getListCollect();
    // The neighbours are found before load, because the arrows are made from them. The tests for
    // the first and last place keep the iterators inside the list, and a collection that isn't
    // running gets no neighbours.
    if (const auto at = std::find(running.begin(), running.end(), m_collection); at != running.end()) {
        if (at != running.begin()) m_previous = (*std::prev(at))->id;
        if (std::next(at) != running.end()) m_next = (*std::next(at))->id;
    }
    load("UI_Resources_brask/Xml/collection_Item.xml");
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.787, 0.944));
    if (m_collection) addText(this, m_collection->subject, points(69, 290), {.size = 10, .box = {104, 0}});
    // Drawn at once from what the player's inventory holds, so the screen isn't empty until news
    // arrives.
    loadWaterTower();
    loadBox();
    KivoSendDataSocial::callGetCollectItem();
    // The messenger's friends are asked for only while their list is empty, not at each opening.
    if (cFriendManager::getInstance()->list(FriendList::messenger).empty())
        RWLumoMain::getInstance()->lumoGetFrienList();
    news::hear<CollectionsChanged>({this, [this] {
                                        loadWaterTower();
                                        loadBox();
                                    }});
}

void UICollectItem::createControl(UIResource* r) {
    const auto arrow = [&](int collection) {
        // With -1 for no neighbour, no button is made at all. The number is captured by value, as
        // the parameter is long gone when the button is tapped.
        if (collection != -1) makeButton(r, {this, [this, collection] { open(collection); }}, this);
    };
    switch (hashStr(r->id)) {
        case hashStr("btn_close"): makeButton(r, {this, [this] { slideOut(tUiMove::toRight); }}, this); break;
        case hashStr("btn_lumo"):
            addButton(r, textOf("SCRIPT_COLLECT_ITEM_FACEBOOK"), {this, &UICollectItem::onLumo});
            break;
        case hashStr("arrow_left"): arrow(m_previous); break;
        case hashStr("arrow_right"): arrow(m_next); break;
        case hashStr("flower_bg"):
            if (Sprite* box = createSprite("flower_bg"); box && m_collection) {
                addText(box, textOf("SCRIPT_STR_MY_COL_ITEM", m_collection->item), part(0.5, 0.7),
                        {.size = 10, .maxWidth = box->size().width * 0.9f});
                // Kept empty until loadWaterTower, which the constructor calls after load, writes
                // the number.
                m_count = addText(box, "", part(0.5, 0.3), {.size = 14});
            }
            break;
        default: createSprite(r->id.c_str());
    }
}

// Gathers the friends who play and are on the messenger, too, and writes to one whom he hasn't asked today.
void UICollectItem::onLumo() {
    constexpr int kPlays = 2;
    auto* people = cFriendManager::getInstance();
    // The list serves as a work list here. It is emptied first, so that a second tap doesn't add
    // the same friends twice.
    people->clear(FriendList::notAdded);
    for (const auto& one : people->list(FriendList::friends))
        if (one->nSocialKind == kPlays) people->add(FriendList::notAdded, one);
    // This is a copy, so striking out the friends already asked leaves the manager's list whole.
    auto friends = people->list(FriendList::notAdded);
    if (friends.empty() || !m_collection) return tell(textOf("COLLECT_NOBODY_TO_ASK"));
    // A friend whose last message bears today's date has been asked already. If that strikes out
    // everyone, the player gets a different notice from the one for having nobody to ask.
    std::erase_if(friends,
                  [](const auto& one) { return one->szLastMessageTime == PlayerClock::sharedData()->getM_sYYMMDD(); });
    const auto* asked = pick(friends);
    if (!asked) return tell(textOf("COLLECT_NONE_TO_SPARE"));
    openPopup(new PopupLumoMsg(PopupLumoMsg::kWish, asked->llMemberNo, m_collection->id), {.tag = Tag::message});
}

void UICollectItem::open(int collection) {
    // The neighbour is not loaded into this screen: this one slides out, and the floor opens the
    // other by the same call as the HUD icon.
    slideOut(tUiMove::toRight);
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->onStartCollect(collection);
}

// It fills with what is gathered: a foot, a middle that grows, and a head on it.
void UICollectItem::loadWaterTower() {
    // The share of the middle picture's height that one gathered item adds, about 0.00148; 100
    // items stretch it to about 0.148.
    constexpr double kGrowth = 0.7413793 / 1000 * 2;
    constexpr const char* kFolder = "UI_Resources_Q/Image_UI_Collection/gauge_1_";
    Node* tower = element("gauge_bg");
    const InvenCollectInfo* held = m_collection ? CollectInven::getInstance()->get(m_collection->id) : nullptr;
    const int count = held ? held->count : 0;
    // The number is written before the tower is looked for, so it is right even in a layout
    // without a gauge.
    if (m_count) m_count->setText(std::to_string(count));
    if (!tower) return;
    // This runs again at every change, so the old pictures must go first or they would pile up.
    // With a count of 0 the tower then stays empty.
    tower->removeChildren();
    if (count == 0) return;
    const double middle = tower->size().width / 2;
    addPicture(tower, std::string(kFolder) + "bot", points(middle, 12), {0.5f, 0});
    Sprite* water = addPicture(tower, std::string(kFolder) + "mid", points(middle, 17), {0.5f, 0});
    if (!water) return;
    constexpr double kFoot = 17, kAir = 20;
    // The foot and the air above are taken off before the limit is reckoned. In a tower 237 high
    // with a middle picture of 200, room is 1, so 1000 items, which would give 1.48, stop at 1.
    const double room = (tower->size().height - kFoot - kAir) / water->size().height,
                 scale = std::min(count * kGrowth, room);
    water->setScaleY(static_cast<float>(scale));
    // The head sits where the stretched middle ends, less 1, so that the two overlap without a
    // gap. In the same tower, when full, that is 17 + 200 - 1 = 216.
    addPicture(tower, std::string(kFolder) + "top", points(middle, 17 + water->size().height * scale - 1), {0.5f, 0});
}

void UICollectItem::loadBox() {
    if (!m_collection) return;
    // The list gets just the places 0 to kRewards - 1; each cell finds its own reward in the
    // collection by its place.
    std::vector<int> places(CollectData::kRewards);
    for (size_t i = 0; i < places.size(); ++i) places[i] = static_cast<int>(i);
    fillList({.cell = {157, 141}, .visible = 2, .at = {146, 14}, .lines = 3}, places,
             [this](int place) { return new UICollectItemDP(*this, *m_collection, place); });
}

static TourStop stop{"collection", [] {
                         constexpr int kClovers = 1;
                         // Puts 12 items into the inventory first, so that the gauge has something
                         // to show.
                         CollectInven::getInstance()->set(kClovers, 12);
                         return openPopup(new UICollectItem(kClovers), {.tag = Tag::named, .z = Z::hud});
                     }};
