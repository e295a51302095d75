/*
 * Builds a question window from a table row picked by type, with one or two buttons, and passes
 * the answer on to the method that the row names. The constructor finds the row and draws the
 * window; its opener then adds the price and the subject through `initItemBuyWithID`,
 * `setLuckyBox` or `setQuestData`, because the handlers read the members these fill. Both buttons
 * lead to `answered`, which closes the popup first and runs the handler afterwards. At the end the
 * types are registered as stops of the tour.
 */
#include "screens/dialogs/PopupTwoButton.h"

#include <algorithm>

#include "commands/account/KivoSendDataUser.h"
#include "commands/shop/KivoSendDataBox.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/riders/RiderZoneDataManager.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/decoration/GameSceneDecoPopup.h"
#include "screens/decoration/UIDecoShop.h"
#include "screens/dialogs/Offers.h"
#include "screens/friends/PopupPostBox.h"
#include "screens/quests/GameSceneQuest.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerFriends.h"
#include "state/player/PlayerMoney.h"
#include "state/quests/QuestBook.h"
#include "ui/BackKey.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/FurnitureIcon.h"

// One row of the table. The four keys are never null: a missing one is "", and the code tests its
// first character. Only the icon and the handler may be null.
struct PopupTwoButton::Question {
    int type;
    const char *title, *text, *yes, *no;                  // keys; empty for none
    const char* icon = nullptr;                           // of the price
    void (PopupTwoButton::*answered)(bool yes) = nullptr;  // else either button only closes
};

namespace {

constexpr const char *kAlert = "SCRIPT_POPUP_STR_ALERT", *kCancel = "SCRIPT_STR_CANCEL", *kYes = "SCRIPT_STR_YES",
                     *kNo = "SCRIPT_STR_NO", *kCharge = "STR_POPUP_BUTTON_CHARGE", *kBuy = "STR_POPUP_BUTTON_BUY",
                     *kConfirm = "SCRIPT_STR_CONFIRM", *kBuyIt = "STR_POPUP_TEXT_BUY",
                     *kBuyFloor = "STR_POPUP_TEXT_BUY_FUN_ALL", *kSell = "STR_POPUP_BUTTON_SELL";
constexpr const char *kCashIcon = "UI_Resources_Q/Image_Common/icon_cash",
                     *kGoldIcon = "UI_Resources_Q/Image_Common/icon_gold",
                     *kHeartIcon = "UI_Resources_Q/Image_Drop/icon_pbox_heart",
                     *kEnergyIcon = "UI_Resources_Q/Image_Common/icon_ap",
                     *kTicketIcon = "UI_Resources_Q/Image_Common/icon_ticket3_s";

}  // namespace

// The order of the rows is free except for the last: `questionOf` falls back on it, so new rows go
// above it. If a type stood here twice, the first row would win.
const PopupTwoButton::Question PopupTwoButton::kQuestions[] = {
    {kChargeCash, kAlert, "STR_POPUP_TEXT_CHARGE_CASH", kCharge, kCancel, nullptr, &PopupTwoButton::charge},
    {kChargeGold, kAlert, "STR_POPUP_TEXT_CHARGE_GOLD", kCharge, kCancel, nullptr, &PopupTwoButton::charge},
    {2, "STR_POPUP_TEXT_CHARGE_AP_TITLE", "STR_POPUP_TEXT_CHARGE_AP", kCharge, kCancel, kEnergyIcon},
    {3, "STR_POPUP_TEXT_BUY_TITLE", kBuyIt, kBuy, kCancel, kCashIcon},
    {4, "STR_POPUP_TEXT_BUY_TITLE", kBuyIt, kBuy, kCancel, kGoldIcon},
    {kDecoCash, "", kBuyIt, kBuy, kCancel, kCashIcon, &PopupTwoButton::decorate},
    {kDecoGold, "", kBuyIt, kBuy, kCancel, kGoldIcon, &PopupTwoButton::decorate},
    {kDecoHearts, "", kBuyIt, kBuy, kCancel, kHeartIcon, &PopupTwoButton::decorate},
    {kAllCash, "", kBuyFloor, kBuy, kCancel, kCashIcon, &PopupTwoButton::decorate},
    {kAllGold, "", kBuyFloor, kBuy, kCancel, kGoldIcon, &PopupTwoButton::decorate},
    {kAllHearts, "", kBuyFloor, kBuy, kCancel, kHeartIcon, &PopupTwoButton::decorate},
    {kSale, "", "STR_POPUP_TEXT_SELL", kSell, kCancel, kGoldIcon, &PopupTwoButton::decorate},
    {12, "STR_POPUP_TEXT_BUY_TITLE", kBuyIt, kBuy, kCancel},
    {13, "STR_POPUP_TEXT_BUY_TITLE", kBuyIt, kBuy, kCancel},
    {14, "STR_POPUP_TEXT_BUY_TITLE", "STR_POPUP_TEXT_BUY_ALL", kBuy, kCancel},
    {18, kAlert, "STR_POPUP_TEXT_BUY_AP", kYes, kNo},
    {19, kAlert, "STR_POPUP_TEXT_BUY_WING", kYes, kNo},
    {20, kAlert, "STR_POPUP_TEXT_BUY_FREE_WING", kYes, kNo},
    {21, "STR_POPUP_TEXT_CHARGE_TITLE", "STR_POPUP_TEXT_CHARGE", kCharge, kCancel},
    {26, kAlert, "SCRIPT_SHOPDECO_POPUP_LIMIT2", kConfirm, "STR_POPUP_BUTTON_UNLOCK"},
    {27, kAlert, "STR_POPUP_TEXT_EMPLOYEE_FIRE", kYes, kNo},
    {28, "", "STR_POPUP_TEXT_SELL", kSell, kCancel, kCashIcon, &PopupTwoButton::decorate},
    {kSystemAlert, "", "", "SCRIPT_STR_MOVETO", "SCRIPT_STR_CLOSE", nullptr, &PopupTwoButton::followLink},
    {31, kAlert, "STR_GAME_END", kYes, kNo},
    {kScreenshot, "", "STR_POPUP_ONE_TEXT_SCREEN_SHOT", kConfirm, "", nullptr, &PopupTwoButton::screenshotSeen},
    {kFinishQuest, kAlert, "SCRIPT_SELECT_05", "STR_POPUP_TWO_TEXT_PROFILE", kCancel, kCashIcon,
     &PopupTwoButton::finishQuest},
    {kDeliveryZone, "", kBuyIt, kBuy, kCancel, kGoldIcon, &PopupTwoButton::buyZone},
    {kLuckyBox, "", kBuyIt, kBuy, kCancel, kCashIcon, &PopupTwoButton::buyLuckyBox},
    {kAllPosts, kAlert, "POSTBOX_ALLRECEIVE_TEXT", kConfirm, kCancel, nullptr, &PopupTwoButton::receivePosts},
    {-1, kAlert, "", kYes, kNo},  // any other type
};

// The search leaves out the last row, and a failed `find_if` returns the end it was given, which
// here is that very row. So the result can always be dereferenced: type 15, which has no row, gets
// the alert title, no text, yes and no, and no handler.
const PopupTwoButton::Question& PopupTwoButton::questionOf(int type) {
    return *std::find_if(std::begin(kQuestions), std::end(kQuestions) - 1,
                         [type](const Question& q) { return q.type == type; });
}

PopupTwoButton::PopupTwoButton(int type, bool smallWindow) : m_type(type), m_question(questionOf(type)) {
    // Read in `close()`: when false, the icons are not brought back even if this is the only
    // popup.
    m_restoreHud = type != kFinishQuest;  // the quest panel is still open
    addWindow(smallWindow);
    if (type == kDeliveryZone) {
        // The zone on offer is the one after the last opened: with zone 3 open, the price of zone
        // 4 is asked. If there is no data for it, the price panel is left out and the question
        // still appears.
        const int next = PlayerFloors::sharedData()->getRecentOpenDeliveryZone() + 1;
        if (const auto* zone = RiderZoneDataManager::getInstance()->getDataByZone(next)) addPrice(zone->price);
        if (m_text) m_text->setText(textOf("RIDER_ONE_MORE_PLACE") + "\n" + m_text->text());
    }
}

void PopupTwoButton::addWindow(bool small) {
    constexpr const char* kFolder = "UI_Resources_Q/Image_Popup/";
    constexpr int kZ = 440;
    m_window =
        addPicture(this, std::string(kFolder) + (small ? "popup_4" : "popup_5"), part(0.5, 0.5), {0.5f, 0.5f}, kZ);
    // Without its picture the window gets neither text nor buttons, so `m_text` and `m_yes` stay
    // null. That is why the setters test `m_text` before they move it.
    if (!m_window) return;
    // A title goes on a ribbon. A question without a title but with a price icon gets the plain
    // heading picture, and one with neither, like the screenshot question, has nothing on top.
    if (*m_question.title)
        addText(addPicture(m_window, std::string(kFolder) + "ribbon_question", part(0.5, 0.97)),
                textOf(m_question.title), part(0.5, 0.58),
                {.size = 13, .color = {255, 243, 220, 255}, .maxWidth = 120});
    else if (m_question.icon)
        addPicture(m_window, std::string(kFolder) + "title_notice", part(0.5, 0.97));

    // A system alert brings its own words from the floor, so its row has no text key; they must be
    // set before the popup is constructed. The other rows look up their key, and the shop's
    // extension level is handed along as an argument.
    std::string text;
    if (const GameScene* floor = KivoUtility::getGameScenePtr(); floor && m_type == kSystemAlert)
        text = floor->systemAlert().title + "\n" + floor->systemAlert().text;
    else if (*m_question.text)
        text = textOf(m_question.text, PlayerFloors::sharedData()->getM_shopExtendLv());
    const float size = m_type == kChargeCash || m_type == kChargeGold ? 14 : m_type == kFinishQuest ? 10 : 12;
    // With a price icon the text sits higher, at 0.69 instead of 0.62, to leave room for the price
    // panel at 0.49.
    m_text = addText(m_window, text, part(0.5, m_question.icon ? 0.69 : 0.62),
                     {.size = size, .lineHeight = 40, .box = {250, 70}});

    const double height = small ? 0.22 : m_question.icon ? 0.24 : 0.26;
    // Without a key for "no" there is one button in the middle, and it answers yes. `m_yes` is not
    // set in this case, so `yesButton()` returns null.
    if (!*m_question.no) {
        addPictureButton(m_window, "UI_Resources_Q/Image_Common/btn_yellow_5", textOf(m_question.yes), part(0.5, 0.2),
                         {this, [this] { answered(true); }});
        return;
    }
    m_yes = addPictureButton(m_window, "UI_Resources_Q/Image_Common/btn_orange_5", textOf(m_question.yes),
                             part(0.325, height), {this, [this] { answered(true); }});
    // "No" goes through `answered` too instead of merely closing, since several handlers have work
    // to do on a refusal: `charge` resets the decoration state, and `followLink` closes the alert.
    wayOut(addPictureButton(m_window, "UI_Resources_Q/Image_Common/btn_grey_5", textOf(m_question.no),
                            part(0.674, height), {this, [this] { answered(false); }}));
}

// Keeps the price for `decorateFloor`, which compares it with what the player has, and draws it.
// Rows without an icon show gold. Each call adds another panel, so call it once per popup; for a
// delivery zone the constructor has already done so.
void PopupTwoButton::addPrice(int64_t price) {
    m_amount = price;
    m_costPanel = addPicture(m_window, "UI_Resources_Q/Image_Manage/pn_cost3", part(0.5, 0.49), {0.5f, 0.5f}, 1);
    addText(m_costPanel, KivoUtility::getPriceString(price), part(0.5, 0.5));
    m_currency = addPicture(m_costPanel, m_question.icon ? m_question.icon : kGoldIcon, part(0.1, 0.5));
}

void PopupTwoButton::initItemBuyWithID(int image, int64_t price, int frames, int frameTime, int kind) {
    addPrice(price);
    // Only these two types show a picture of the piece, so the image and its frames have no effect
    // for the others.
    if (m_type == 3 || m_type == 4) addFurnitureIcon(m_window, image, frames, frameTime, 66, part(0.5, 0.65));

    // Kinds of which a new piece replaces the old one. With kind 6 the player is told so before he
    // buys, with kind 1 nothing is added. A sale replaces nothing and gets no notice.
    const struct {
        int kind;
        const char* place;
    } unique[] = {{0, "DESC_DECOSHOP_DECO01"}, {6, "DESC_DECOSHOP_DECO07"}, {200, "DESC_DECOSHOP_HALL04"}};
    for (const auto& one : unique)
        if (one.kind == kind && m_type != kSale) addNotice(textOf("STR_DECOSHOP_NOTICE_REPLACE", textOf(one.place)));
}

void PopupTwoButton::addNotice(const std::string& text) {
    constexpr float kLine = 12;  // what has more of them grows upwards, as the price lies below
    if (!m_text) return;
    const Point at = m_text->position();
    Label* notice =
        addText(m_window, text, points(at.x, at.y - 7), {.size = 10, .color = {226, 97, 78, 255}, .box = {236, 0}});
    // Worked through for a notice 36 high: 24 more than one line, so its middle goes to y - 7 + 12
    // = y + 5 and the question to y + 33. The lower edge stays at y - 13, as with a single line of
    // 12, and the price below is not covered.
    const float more = std::max(0.f, notice->size().height - kLine);
    notice->setY(at.y - 7 + more / 2);
    m_text->setY(at.y + 9 + more);
}

// Shows the price in what the box costs: 1 is gold, 99 a ticket, and any other value keeps the
// cash icon of the row. Box and cost type are kept for `buyLuckyBox`.
void PopupTwoButton::setLuckyBox(int box, int costType, int64_t price) {
    enum { kGold = 1, kTicket = 99 };
    m_box = box;
    m_costType = costType;
    addPrice(price);
    if (!m_currency || !m_text) return;
    if (costType == kGold) KivoUtility::initSpriteWithFile(m_currency, kGoldIcon);
    if (costType != kTicket) return;
    KivoUtility::initSpriteWithFile(m_currency, kTicketIcon);
    // The notice is placed by the text's present position, so it has to be added before the text
    // moves up by 10.
    addText(m_window, textOf("LUCKYBOX_REALTICKET_NOTICE"), points(m_text->position().x, m_text->position().y - 5),
            {.size = 8});
    m_text->setY(m_text->position().y + 10);
}

// Puts the title of the quest step above the question. Steps count from one, so step 1 reads the
// objective at index 0. If the quest or the step is not found, the price and the plain question
// remain.
void PopupTwoButton::setQuestData(int quest, int step, int64_t price) {
    m_quest = quest;
    m_step = step;
    addPrice(price);
    const QuestData* wish = QuestBook::getInstance()->get_cur_quest(quest);
    const QuestObjective* asked = wish ? at(wish->objectives, step - 1) : nullptr;
    if (!asked || !m_text) return;
    m_text->setText(asked->title + "\n" + m_text->text());
    m_text->setPosition(m_text->position() + Point{0, 4});
}

// --- The answers

void PopupTwoButton::answered(bool yes) {
    // Closes first, so that a handler can open another popup or set the game state without the
    // closing undoing it. The handler then still runs on this object, so closing must not destroy
    // it on the spot.
    close();
    if (m_question.answered) (this->*m_question.answered)(yes);
}

// The icons return only when no other popup is open beneath this one and the type allows it. The
// download callback is taken off, so that a late picture does not call into a closed popup.
void PopupTwoButton::close() {
    KivoUtility::removeDownloadCallBack(this);
    BackToGamePlayWithIconControl(popupCount < 2 && m_restoreHud);
}

// Either answer resets the popup state of the decoration mode; only a yes goes on to the charging
// panel.
void PopupTwoButton::charge(bool yes) {
    GameScene* const floor = KivoUtility::getGameScenePtr();
    if (!floor) return;
    if (GameSceneDeco* deco = floor->getM_gameDeco()) deco->m_popupState = GameSceneDeco::kNone;
    if (!yes) return;
    if (auto* shop = findOnFloor<UIDecoShop>()) shop->BackToGamePlay();
    // After this call the pointer only serves to tell that the quest screen was open.
    auto* const quests = findOnFloor<GameSceneQuest>();
    if (quests) quests->BackToGamePlay();
    using Shop = CPannelAddCashGoldNew;
    // The gold page opens only for a gold question asked outside the quest screen. From the quests
    // it is always the cash page.
    floor->onStartAddCashGold(m_type == kChargeGold && !quests ? Shop::kGold : Shop::kCash);
}

// The callee takes the refusal, not the consent, hence the negation. It is called for both
// answers.
void PopupTwoButton::decorate(bool yes) {
    if (yes) decorateFloor();
    GameSceneDecoPopup::processTouchPopupBuySell(!yes);
}

// Lays the tile, or hangs the wallpaper, everywhere on the floor, before it is paid for.
void PopupTwoButton::decorateFloor() {
    const PlayerMoney& player = *PlayerMoney::sharedData();
    // True only for the three types that cover a whole floor, and only if the player can pay; an
    // exact amount is enough. With a price of 1200 and 1199 gold nothing is laid. For single
    // pieces and sales it stays false, so this method changes nothing.
    const bool pays = (m_type == kAllGold && player.getM_gold() >= m_amount) ||
                      (m_type == kAllCash && player.getM_cash() >= m_amount) ||
                      (m_type == kAllHearts && PlayerFriends::sharedData()->getM_socialHeart() >= m_amount);
    const GameScene* floor = KivoUtility::getGameScenePtr();
    const GameSceneDeco* deco = floor ? floor->getM_gameDeco() : nullptr;
    if (!pays || !deco) return;
    CIsometricMap& map = *CIsometricMap::sharedMap();
    const FurnitureData* item = FurnituresManager::getInstance()->getItemByID(deco->itemType());
    // Garden tiles go on the farm part and the others on the shop part; an item without data
    // counts as a shop tile. Only the focused floor is changed.
    if (deco->itemKind() == kindTile)
        map.setTileAll(deco->itemType(), item && item->isGarden ? CIsometricMap::kFarm : CIsometricMap::kShop,
                       map.m_focusedFloor);
    else if (deco->itemKind() == kindWall)
        map.setWallAll(deco->itemType(), map.m_focusedFloor);
}

void PopupTwoButton::finishQuest(bool yes) {
    // Both numbers are -1 until `setQuestData` is called, and then nothing is spent.
    if (yes && m_quest != -1 && m_step != -1) QuestBook::getInstance()->Update_Quest_Cash(m_quest, m_step);
}

void PopupTwoButton::followLink(bool yes) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (!floor) return;
    // The link belongs to the alert, so it is read before the alert is closed. Closing happens for
    // both answers.
    if (yes) VXRManagerAndroid::getInstance()->openUrl(floor->systemAlert().more);
    floor->closeSystemAlert();
}

void PopupTwoButton::buyZone(bool yes) {
    // Worked out again from the player's state instead of being taken from the constructor, so the
    // price and the number that is sent belong to the same zone.
    const int next = PlayerFloors::sharedData()->getRecentOpenDeliveryZone() + 1;
    const RiderZoneData* zone = RiderZoneDataManager::getInstance()->getDataByZone(next);
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (yes && zone) {
        // Too little gold leads to the offer of more, and the state is deliberately not set to
        // playing on that path. A refusal, a missing zone and a sent purchase all reach the last
        // line.
        if (PlayerMoney::sharedData()->getM_gold() < zone->price) return offerMoney(Currency::gold);
        KivoSendDataUser::callDeliveryZoneBuy(next);
    }
    if (floor) floor->setGameState(GameScene::kPlaying);
}

void PopupTwoButton::buyLuckyBox(bool yes) {
    // Only the box and the way of paying are sent; the price shown is not.
    if (yes) KivoSendDataBox::callLuckyBoxBuy(m_box, m_costType);
}

void PopupTwoButton::receivePosts(bool yes) {
    if (!yes) return;
    // The post box may have been closed in the meantime; then nothing is received.
    if (auto* posts = findOnFloor<PopupPostBox>()) posts->allReceive();
}

void PopupTwoButton::screenshotSeen(bool) {
    // Puts back the popup state from before the picture was taken, whatever the answer.
    if (const GameScene* floor = KivoUtility::getGameScenePtr())
        KivoUtility::setGamePopupState(floor->getGameOldPopupState());
}

// Each type has its stop.
static const bool onTour = [] {
    // Runs while the program loads, as the initial value of a static; the variable itself is not
    // needed. The numbers passed over are those without a row, which would only show the fallback.
    for (int type = 0; type <= PopupTwoButton::kAllPosts; ++type) {
        if ((type >= 15 && type <= 17) || (type >= 22 && type <= 25) || type == 29 || type == 32)
            continue;  // say nothing
        new TourStop{MakeStr("question %02d", type), [type] {
                         // Must come before the constructor, which reads the alert's words at
                         // once.
                         if (type == PopupTwoButton::kSystemAlert)
                             KivoUtility::getGameScenePtr()->setEventSystemAlert("The town", "Fair on Sunday!", "", 1);
                         auto* popup = new PopupTwoButton(type);
                         // Types 5 to 11 need a price. The gold one gets kind 6, so that the tour
                         // also shows the notice about replacing.
                         if (type >= PopupTwoButton::kDecoCash && type <= PopupTwoButton::kSale)
                             popup->initItemBuyWithID(1, 1200, 1, 0, type == PopupTwoButton::kDecoGold ? 6 : 1);
                         // Cost type 99 brings up the ticket icon and its extra line.
                         if (type == PopupTwoButton::kLuckyBox) popup->setLuckyBox(1, 99, 3);
                         if (type == PopupTwoButton::kFinishQuest) popup->setQuestData(1, 1, 6);
                         return openPopup(popup, {.tag = Tag::question});
                     }};
    }
    return true;
}();
