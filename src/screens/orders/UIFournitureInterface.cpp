#include "screens/orders/UIFournitureInterface.h"

#include "commands/orders/KivoSendDataFourniture.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/orders/FournitureSelectDataManager.h"
#include "map/furniture/ShopFloor.h"
#include "screens/orders/UIFourniture.h"
#include "screens/orders/UIFournitureEvent.h"
#include "screens/orders/UIGuildOrderBoard.h"
#include "screens/orders/UIGuildOrderRanking.h"
#include "screens/orders/UIGuildOrderSheet.h"
#include "screens/orders/UIResearchOrder.h"
#include "state/guild/GuildDataManager.h"
#include "state/guild/GuildOrderManager.h"
#include "state/orders/EventFournitureDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerVisit.h"
#include "ui/BackKey.h"
#include "ui/Buttons.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr Color kLight{255, 247, 229, 255}, kDark{57, 32, 12, 255};

bool hasGuild() { return GuildDataManager::getInstance()->IsJoinGuild(); }

}  // namespace

UIFournitureInterface* UIFournitureInterface::getInstance() {
    static Weak<UIFournitureInterface> strip;
    if (!strip) {
        strip = new UIFournitureInterface;
        strip->autorelease();
    }
    return strip.get();
}

UIFournitureInterface::UIFournitureInterface() {
    addPicture(this, "UI_Resources_Q/Image_Order/title_order.png", points(11, 321), {0, 0});
    m_close = wayOut(cUIButtonAction::createButton("UI_Resources_Q/Image_Common/btn_x7.png"));
    put(m_close.get(), this, points(617, 341));
    m_close->setTapHandler({this, [this] { closeUI(); }});
    for (int tab = 0; tab < kTabs; ++tab) {
        TabFace& face = m_tabs[static_cast<size_t>(tab)];
        const Place place = points(22.5 + 53.5 * tab, 278);
        const std::string name = textOf(MakeStr("DESC_ORDER_TAB_%d", tab + 1));
        face.button = cUIButton::createButton("UI_Resources_Q/Image_Common/btn05_off.png");
        put(face.button.get(), this, place, {0, 0});
        face.button->setTapHandler({this, [this, tab] { onTabListener(tab); }});
        addText(face.button, name, part(0.5, 0.6), {.size = 11, .color = kLight, .maxWidth = 46});
        face.highlight = addPicture(this, "UI_Resources_Q/Image_Common/btn05_on.png", place, {0, 0});
        addText(face.highlight, name, part(0.5, 0.6), {.size = 11, .color = kDark, .maxWidth = 46});
    }
    addTopInfo(this, {TOPINFO_PASS, TOPINFO_GOLD, TOPINFO_CASH}, part(0.7, 0.955));
    setTabVisible();
    news::hear<EventOrdersChanged>({this, &UIFournitureInterface::setTabVisible});
    if (!isVisiting() && !EventFournitureDataManager::getInstance()->isRunning())
        KivoSendDataFourniture::callEventFournitureList();
    every(0, {this, &UIFournitureInterface::poll});
}

// One tap a frame.
void UIFournitureInterface::poll() {
    if (m_close->isSelected()) return;
    for (TabFace& face : m_tabs)
        if (face.button && face.button->isVisible() && face.button->isSelected()) return;
}

void UIFournitureInterface::setTabVisible() {
    const bool isHome = !isVisiting();
    const bool isThere[] = {
        true, isHome, isHome && !EventFournitureDataManager::getInstance()->getPageDataVec().empty(),
        isHome &&
            FournitureSelectDataManager::getInstance()->getItemByUserLevelAndDiffcult(FournitureMissionData::kDrone)};
    for (int tab = 0; tab < kTabs; ++tab) {
        const TabFace& face = m_tabs[static_cast<size_t>(tab)];
        if (face.button) face.button->setVisible(isThere[tab] && tab != m_curTab);
        if (face.highlight) face.highlight->setVisible(isThere[tab] && tab == m_curTab);
    }
}

void UIFournitureInterface::onTabListener(int tab) {
    const int before = std::exchange(m_curTab, tab);
    if (tab == before) return;
    const bool isOpening = tab == kCustomers ? onBtnOrder()
                           : tab == kGuild   ? onBtnGuildOrder()
                           : tab == kEvent   ? onBtnEventFourniture()
                                             : onBtnDroneOrders();
    if (!isOpening) m_curTab = before;
    setTabVisible();
}

// --- On a board

void UIFournitureInterface::attach(UIBasePopup* board, Tab tab) {
    m_curTab = tab;
    m_board = board;
    setParent(*board, Z::popup);
    setVisible(tab != kDrone);                     // that board has its own top
    setTabVisible();
}

void UIFournitureInterface::closeUI(Callback<> then) {
    KivoUtility::showMapLayer(true);
    const auto closed = [this, then] {
        if (m_board) m_board->BackToGamePlay();
        then();
    };
    if (!m_board) return closed();
    m_board->setLeaving(true);
    KivoUtility::MoveUiAnimation(m_board.get(), tUiMove::toLeft, {this, closed});
}

void UIFournitureInterface::replaceBoard(UIBasePopup* board, int tag, int z) {
    const Ptr<UIBasePopup> before = m_board.get();
    openPopup(board, {.tag = tag, .z = z});
    if (before) before->BackToGamePlayWithIconControl(false);
}

// --- The boards

bool UIFournitureInterface::onBtnOrder() {
    if (findOnFloor<UIFourniture>()) return false;
    replaceBoard(new UIFourniture, Tag::orders, Z::hud);
    return true;
}

bool UIFournitureInterface::onBtnGuildOrder() {
    const auto* orders = GuildOrderManager::getInstance();
    if (findOnFloor<UIGuildOrderSheet>()) return false;
    if (!hasGuild()) return tell(textOf("SCRIPT_GUILD_ORDER_04")), false;
    if (!orders->guildMission()) return tell(textOf("SCRIPT_GUILD_ORDER_24")), false;
    if (orders->getNeedUpdateList())
        KivoSendDataFourniture::callGuildOrderList(true);
    else
        openGuildOrderSheet();
    return true;
}

bool UIFournitureInterface::onBtnEventFourniture() {
    if (findOnFloor<UIFournitureEvent>()) return false;
    replaceBoard(new UIFournitureEvent, Tag::named, Z::popup);
    return true;
}

bool UIFournitureInterface::onBtnDroneOrders() {
    if (findOnFloor<UIResearchOrder>()) return false;
    replaceBoard(new UIResearchOrder, Tag::named, Z::popup);
    return true;
}

bool UIFournitureInterface::onBtnBoard() {
    const auto* orders = GuildOrderManager::getInstance();
    if (findOnFloor<UIGuildOrderBoard>()) return false;
    if (!hasGuild()) return tell(textOf("SCRIPT_GUILD_ORDER_04")), false;
    if (!orders->guildMission() || orders->guildMission()->pages.empty())
        return tell(textOf("SCRIPT_GUILD_ORDER_24")), false;
    if (orders->getNeedUpdateLeagueInfo())
        KivoSendDataFourniture::callGuildOrderLeagueList(orders->guildMission()->league, true);
    else
        openGuildOrderBoard();
    return true;
}

bool UIFournitureInterface::onBtnGuildOrderRanking() {
    if (findOnFloor<UIGuildOrderRanking>()) return false;
    replaceBoard(new UIGuildOrderRanking, Tag::named, Z::popup);
    return true;
}

void UIFournitureInterface::openGuildOrderSheet() {
    if (!findOnFloor<UIGuildOrderSheet>()) replaceBoard(new UIGuildOrderSheet, Tag::guildOrders, Z::popup);
}

void UIFournitureInterface::openGuildOrderBoard() {
    replaceBoard(new UIGuildOrderBoard, Tag::guildOrderBoard, Z::popup);
}
