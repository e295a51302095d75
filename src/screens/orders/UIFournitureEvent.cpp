/*
 * Shows the pages of an event's orders as buttons and, for the chosen page, its boxes, story,
 * reward and time left. m_position holds the choice, and shown() looks the page up in
 * EventFournitureDataManager whenever it is needed, so showPage() can rebuild the view from
 * current data at any moment. Taps send commands, while news moves the screen on: changed orders
 * rebuild buttons and page, a packed box drops its rewards, and a paid page starts the celebration
 * and then the reward popup. When time runs out, the data is cleared and the list requested again.
 */
#include "screens/orders/UIFournitureEvent.h"

#include <algorithm>

#include "commands/orders/KivoSendDataFourniture.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/News.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "screens/inventory/PopupInventory.h"
#include "screens/orders/PopupEventOrderSelect.h"
#include "screens/orders/UIFournitureEventDP.h"
#include "screens/orders/UIFournitureInterface.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"
#include "ui/dialogs/RoomForRewards.h"

namespace {

using Page = EventFourniturePageData;

constexpr Color kBrown{119, 96, 67, 255}, kOchre{67, 53, 22, 255};
constexpr Point kLeft{0, 0.5f};
constexpr const char* kIcons = "/Icon_Resources/order";

// A read-only view of the data. The code that clears it goes to getInstance() directly.
const EventFournitureDataManager& events() { return *EventFournitureDataManager::getInstance(); }

}  // namespace

UIFournitureEvent::UIFournitureEvent() : m_story(*this), m_effects(*this) {
    // Must come before the rest: the panels and buttons tested below are set in createControl
    // while the layout is loaded.
    load("UI_Resources_brask/Xml/fourniture_new.xml");
    if (m_timePanel) {
        addText(m_timePanel, textOf("WAIT_FOR_REMAIN_TIME"), part(0.2, 0.55),
                {.size = 11, .color = kBrown, .anchor = kLeft});
        m_remain = addText(m_timePanel, "-", part(0.56, 0.55), {.size = 11, .color = kBrown, .anchor = kLeft});
    }
    createPageButton();
    showPage();
    // A change can take a page out of the row of buttons as well as alter the one on view, so both
    // are rebuilt.
    news::hear<EventOrdersChanged>({this, [this] {
                                        createPageButton();
                                        showPage();
                                    }});
    news::hear<EventOrderPacked>({this, &UIFournitureEvent::packed});
    news::hear<EventPagePaid>({this, &UIFournitureEvent::paid});
}

void UIFournitureEvent::onEnter() {
    UISwallowPopup::onEnter();
    UIFournitureInterface::getInstance()->attach(this, UIFournitureInterface::kEvent);
}

// The countdown and downloads still under way both refer to this screen, so they are cut off
// before the base class leaves.
void UIFournitureEvent::onExit() {
    m_countdown.stop();
    KivoUtility::removeDownloadCallBack(this);
    UISwallowPopup::onExit();
}

void UIFournitureEvent::createControl(UIResource* r) {
    switch (hashStr(r->name())) {
        case hashStr("order_box"): break;          // see createPageButton
        case hashStr("btn_comp"):
            m_btnComplete = addButton(r, textOf("DESC_REWARD_TAKEN"), {this, &UIFournitureEvent::onBtnComplete});
            break;
        case hashStr("pn_reward"): m_rewardPanel = createSprite(r->id.c_str()); break;
        case hashStr("sp_time"): m_timePanel = createSprite(r->id.c_str()); break;
        case hashStr("question_l"):
            // Where real tickets are not in use this button is left out, and with it the way to
            // open the left bubble.
            if (KivoRuleData::sharedData()->getRealTicketUse())
                makeButton(r, {this, [this] { showFor(m_bubbleL, 5); }}, this);
            break;
        case hashStr("question_r"): makeButton(r, {this, [this] { showFor(m_bubbleR, 5); }}, this); break;
        case hashStr("bubble_l"): m_bubbleL = createSprite(r->id.c_str(), false); break;
        case hashStr("bubble_r"): m_bubbleR = createSprite(r->id.c_str(), false); break;
        // This also draws the reward's icons, which showReward later finds by their ids.
        default: createSprite(r->id.c_str()); break;
    }
}

// --- The pages

const Page* UIFournitureEvent::shown() const { return events().getPageData(m_position); }

// Keeps two numbers apart: position is the page's index in the data, place its spot in the row.
// Rewarded pages leave no gap: if page 0 is rewarded, pages 1 and 2 sit at order_box_1 and
// order_box_2, but are stored and tapped as 1 and 2.
void UIFournitureEvent::createPageButton() {
    for (auto& button : m_pages) {
        if (!button) continue;
        stopPolling(button);
        button->removeFromParent();
        button = nullptr;
    }
    // The marks were children of the buttons just removed, so the old pointers are dropped with
    // them.
    m_marks = {};
    int place = 0;
    for (int position = 0; position < kPages; ++position) {
        const Page* page = events().getPageData(position);
        if (!page || page->state == Page::kRewarded) continue;
        const std::string id = MakeStr("order_box_%d", ++place);
        cUIButtonAction* button = makeButton(id.c_str(), {this, [this, position] { onBtnOrder(position); }}, this);
        if (!button) continue;
        m_pages[static_cast<size_t>(position)] = button;
        const auto* story = events().storyOf(*page);
        if (page->pageType == Page::kToChoose)
            addPicture(button, "UI_Resources_Q/Image_Order/icon_order2.png", part(0.5, 0.5));
        else
            put(KivoUtility::createDownloadSprite(kIcons, story ? story->image : "F_9.png", {49, 49}, {0.5f, 0.5f}),
                button, part(0.5, 0.5));
        if (page->state == Page::kDone)
            addPicture(button, "UI_Resources_Q/Image_Order/order_send.png", part(0.5, 0.94), {0.5f, 1}, 2);
        m_marks[static_cast<size_t>(position)] =
            addPicture(button, "UI_Resources_Q/Image_Order/pn_order_check.png", part(0.5, 0.5), {0.5f, 0.5f}, 1);
    }
    markChosen();
}

// With kNone no position matches, so every mark is hidden.
void UIFournitureEvent::markChosen() {
    for (int position = 0; const auto& mark : m_marks) {
        if (mark) mark->setVisible(position == m_position);
        ++position;
    }
}

void UIFournitureEvent::onBtnOrder(int position) {
    const Page* page = events().getPageData(position);
    if (!page || !events().storyOf(*page)) return;
    const bool asks = page->pageType == Page::kToChoose && page->state == Page::kOpen;  // it goes with its event
    m_position = position;
    showPage();
    // Tapping the page again does not stack a second choice on one that is open.
    if (asks && !findOnFloor<PopupEventOrderSelect>())
        openPopup(new PopupEventOrderSelect(position), {.tag = Tag::question});
}

// Brings the view back to the empty state that showPage builds on. The labels and the button are
// kept and reset, while cells and box picture are removed. m_position is left alone, so showPage
// can clear first and then look the page up.
void UIFournitureEvent::clear() {
    for (const auto& one : m_cells)
        if (one) one->removeFromParent();
    m_cells.clear();
    m_countdown.stop();
    if (m_remain) m_remain->setText("-");
    if (m_boxPicture) m_boxPicture->removeFromParent();
    m_boxPicture = nullptr;
    showReward(false);
    if (m_btnComplete) m_btnComplete->setVisible(false);
}

void UIFournitureEvent::showReward(bool show) {
    for (const char* id : {"pn_reward", "icon_gold", "icon_exp"})
        if (Node* node = element(id)) node->setVisible(show);
}

// The cases are tested in a fixed order: all pages rewarded, nothing to show, time over, and then
// the page itself. Each early return leaves the cleared view with just a story or a notice.
void UIFournitureEvent::showPage() {
    clear();
    markChosen();
    const Page* page = shown();
    const auto& all = events().getPageDataVec();
    // all_of is true for an empty list, and max must not be called on one, so the empty case is
    // excluded first and ends at the invitation below.
    if (!all.empty() && std::ranges::all_of(all, [](const Page& one) { return one.state == Page::kRewarded; })) {
        // With ends of 100, 250 and 180 the countdown runs to 250. It is not started for a past
        // end, since its first tick would throw the finished event away.
        const int64_t end = std::ranges::max(all, {}, &Page::endTime).endTime;
        if (end > KivoUtility::getCurrentTimeSecond()) m_countdown.run(this, end, &UIFournitureEvent::timeTick);
        return m_story.show({textOf("EVENT_ALL_DONE"), textOf("EVENT_ALL_DONE_HELP")});
    }
    if (!page || page->pageType == Page::kToChoose || page->state == Page::kRewarded) return m_story.invite();
    // This also makes sure that the countdown further down gets an end in the future. After this
    // call page must not be read any more, as its data has been cleared.
    if (page->endTime <= KivoUtility::getCurrentTimeSecond()) return setTimeOverState();

    for (int mission = 0; mission < static_cast<int>(page->missions.size()); ++mission) {
        // made holds the new cell during this turn of the loop; after that it is add() that has
        // tied the cell to the screen.
        const auto made = Ptr<UIFournitureEventDP>::adopt(
            new UIFournitureEventDP(this, page->pageId, mission, page->missions[static_cast<size_t>(mission)]));
        made->setPosition(OrderCell::placeOf(mission));
        add(made.get(), OrderCell::kZ);
        m_cells.emplace_back(made.get());
    }
    showStory(*page);
    showReward(true);
    if (m_rewardPanel) {
        // The two labels are made for the first page shown and get new text for later ones.
        if (!m_gold)
            m_gold = addText(m_rewardPanel, "", points(24, 30.5), {.size = 10, .color = kOchre, .anchor = kLeft});
        if (!m_exp)
            m_exp = addText(m_rewardPanel, "", points(24, 14.5), {.size = 10, .color = kOchre, .anchor = kLeft});
        m_gold->setText(KivoUtility::getPriceString(page->rewardGold));
        m_exp->setText(KivoUtility::getPriceString(page->rewardExp));
    }
    m_boxPicture = put(KivoUtility::createDownloadSprite(kIcons, MakeStr("event_order_box%s.png", page->boxIconSuffix),
                                                         {138, 57}, {0, 0}),
                       this, points(379.5, 13.5), {0, 0});
    if (m_btnComplete) m_btnComplete->setVisible(page->state == Page::kDone);
    m_countdown.run(this, page->endTime, &UIFournitureEvent::timeTick);
}

void UIFournitureEvent::showStory(const Page& page) {
    const auto* story = events().storyOf(page);
    if (story) m_story.show({story->title, story->content, story->character, story->animation});
    else m_story.hide();
}

// Also serves the view in which all pages are rewarded, so that one ends in setTimeOverState too.
void UIFournitureEvent::timeTick(int64_t left) {
    if (left < 1) return setTimeOverState();
    if (m_remain) m_remain->setText(daysLeft("DESC_RIVAL_RANKING_06", left));
}

// The countdown stops first so that no further tick repeats the notice. The choice is dropped
// before the data is cleared, so a rebuild that follows ends at the invitation and does not come
// back here.
void UIFournitureEvent::setTimeOverState() {
    m_countdown.stop();
    m_position = kNone;
    tell(textOf("SCRIPT_FOURNITURE_EVENT_TIMEOUT"));
    EventFournitureDataManager::getInstance()->clearData();
    KivoSendDataFourniture::callEventFournitureList();  // the next one may follow at once
}

// --- The reward

void UIFournitureEvent::onBtnComplete() {
    const Page* page = shown();
    if (!page || page->state != Page::kDone) return;
    // Missing room stops the request, whereas a full roster below merely brings a notice. The view
    // is not changed here; paid() does that once the news of the payment arrives.
    if (!hasRoomForRewards()) return;
    if (CMercenaryDataManager::Instance()->isRosterFull())
        tell(textOf("SCRIPT_MERC_LIMIT_INVEN"));  // he may take it all the same
    KivoSendDataFourniture::callEventFourniturePageComplete(page->pageId);
}

void UIFournitureEvent::packed(const EventOrderPacked& news) {
    // The animation needs the box on view, but the rewards drop even if the player has turned to
    // another page by then.
    if (UIFournitureEventDP* cell = news.position == m_position ? at(m_cells, news.mission) : nullptr)
        cell->playBoxAnimation();
    m_effects.drop(OrderEffects::kGold, news.gold);
    m_effects.drop(OrderEffects::kExp, news.exp);
    m_effects.drop(OrderEffects::kTicket, news.tickets);
}

void UIFournitureEvent::paid(const EventPagePaid& news) {
    const Page* page = EventFournitureDataManager::getInstance()->getPageData(news.position);
    // Taken from the page now and passed on by value, because the popup and its closing come
    // later, when the page may have changed or gone. If it is already gone, an empty OrderThanks
    // is used.
    const OrderThanks thanks = page ? OrderThanks::forEvent(*page) : OrderThanks{};
    m_effects.celebrate(
        {this, [this, thanks, rewards = news.rewards] {
             // The steps follow each other: the celebration, then the popup with the rewards, and
             // the effects of the payment once the popup is closed.
             openPopup(new PopupInventory(rewards, thanks))->setCallFuncExit({this, [this, thanks, rewards] {
                                                                                  m_effects.pay(thanks.gold, thanks.exp,
                                                                                                rewards);
                                                                              }});
         }});
}

static TourStop stop{"event orders", [] {
                         auto* board = new UIFournitureEvent;
                         // Chooses the first page before the board opens. If there is none, the
                         // call does nothing and the board keeps what its constructor showed.
                         board->onBtnOrder(0);
                         return openPopup(board);
                     }};
