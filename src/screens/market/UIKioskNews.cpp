/*
 * Shows the adverts as a paged grid and limits how often a fresh list can be requested. The
 * constructor loads the layout, fills the grid and starts a one-minute countdown; AdvertsChanged
 * later runs setDPList() again, which rebuilds the grid from MarketNewsDataManager. Buttons and
 * swipes both end in turn(), which keeps m_page within the list. The countdown and the reset
 * button take turns: timeTick() shows one or the other.
 */
#include "screens/market/UIKioskNews.h"

#include <algorithm>

#include "commands/market/KivoSendDataMarket.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "screens/market/UIKioskNewsDP.h"
#include "state/KivoUtilityTime.h"
#include "state/market/MarketNewsDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerVisit.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

UIKioskNews::UIKioskNews() {
    load("UI_Resources_Q/Xml/stand2.xml");
    setDPList();
    startTimer();
    // A new list also puts the player back on the first page, as setDPList() resets m_page.
    news::hear<AdvertsChanged>({this, &UIKioskNews::setDPList});
    once(0, {this, &UIKioskNews::initGuideTutorial});
}

void UIKioskNews::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("btn_x"): makeButton(r, {this, &UIKioskNews::onBtnClose}, this); break;
        case hashStr("btn_prev"): makeButton(r, {this, [this] { turn(-1); }}, this); break;
        case hashStr("btn_next"): makeButton(r, {this, [this] { turn(1); }}, this); break;
        case hashStr("bg_timer"):
            m_timer =
                addText(createSprite("bg_timer"), "", part(0.6, 0.5), {.size = 13, .color = {255, 243, 220, 255}});
            break;
        case hashStr("btn_reset"):
            addButton(r, textOf("KIOSK_BTN_NEWS_RESET"), {this, &UIKioskNews::onBtnReset}, 11);
            break;
        default: createSprite(r->id.c_str());
    }
}

void UIKioskNews::setDPList() {
    constexpr size_t kMost = 24;
    const auto* adverts = MarketNewsDataManager::getInstance();
    // The merchant's banner is part of the list only while the player is at home.
    auto list = isVisiting() ? adverts->getKioskNewsList() : adverts->getKioskNewsListWithMerchant();
    // 24 cells are three full pages of 4 by 2.
    if (list.size() > kMost) list.resize(kMost);
    m_list = fillList({.cell = {149, 130}, .visible = kColumns, .at = {22, 20}, .lines = kRows, .horizontal = true},
                      list, [this](const MarketNewsData& advert) { return new UIKioskNewsDP(*this, advert); });
    m_page = 0;
    m_list->setItem(0);
}

void UIKioskNews::turn(int by) {
    // Counts pages from 0, eight cells to a page: 24 adverts give 23 / 8 = 2 as the last page, 8
    // give 0. The max() keeps an empty list at page 0.
    const int last = std::max(0, m_list->getItemCount() - 1) / (kColumns * kRows);
    m_page = std::clamp(m_page + by, 0, last);
    // The list is moved by columns, four to a page, so pages 0, 1 and 2 go to 0, 4 and 8.
    m_list->setItem(m_page * kColumns, true);
}

void UIKioskNews::onTouchEnded(Touch& touch) {
    constexpr float kSwipe = 100;
    // Positive when the finger moved left, which brings the next page. Movements of 100 or less
    // either way are left to the base class as ordinary touches.
    const float way = touch.start.x - touch.point.x;
    if (way > kSwipe || way < -kSwipe) return turn(way > 0 ? 1 : -1);
    UISwallowPopup::onTouchEnded(touch);
}

void UIKioskNews::startTimer() {
    constexpr int kSeconds = 60;
    m_countdown.run(this, PlayerClock::sharedData()->get_totalsecond() + kSeconds, &UIKioskNews::timeTick);
}

void UIKioskNews::timeTick(int64_t left) {
    if (m_timer) m_timer->setText(KivoUtility::shortClockText(left));
    // Exactly one of the two is visible: the clock while time is left, the button from 0 on.
    if (Node* timer = element("bg_timer")) timer->setVisible(left > 0);
    if (Node* button = element("btn_reset")) button->setVisible(left <= 0);
}

void UIKioskNews::onBtnReset() {
    // Pressing the button starts the next minute's wait at once, without waiting for the answer to
    // the request.
    startTimer();
    KivoSendDataMarket::callMarketNewsList(true);
}

void UIKioskNews::initGuideTutorial() {
    auto* tutorial = GuideTutorialManager::getInstance();
    tutorial->setObject(GuideTutorial::KioskStep::closeAdverts,
                        {GuideTutorial::boxOf(element("btn_x")), {this, &UIKioskNews::onBtnClose}});
    tutorial->resume();
}

static TourStop stop{"stall adverts", []() -> Node* {
                         auto* news = openPopup(new UIKioskNews, {.tag = Tag::named, .z = Z::panel});
                         // The popup is built first, so it is already listening when the adverts
                         // change.
                         KivoSendDataMarket::callMarketNewsList(true);
                         return news;
                     }, 2};
