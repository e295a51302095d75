#include "screens/orders/UIGuildOrderSheet.h"

#include <algorithm>

#include "commands/orders/KivoSendDataFourniture.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/News.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/orders/FournitureStoryDataManager.h"
#include "data/staff/CostumeDataManager.h"
#include "engine/App.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/orders/UIFournitureInterface.h"
#include "screens/orders/UIGuildOrderSheetDP.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/guild/GuildDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/Stamp.h"
#include "ui/TourStop.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr Color kDark{57, 32, 12, 255}, kBrown{119, 96, 67, 255}, kWhite{255, 255, 255, 255},
    kLight{255, 247, 229, 255};
constexpr Color kGrey{128, 128, 128, 255};
constexpr Point kLeft{0, 0.5f};
constexpr const char* kIcons = "/Icon_Resources/order";

GuildOrderManager& orders() { return *GuildOrderManager::getInstance(); }

// On Mondays the leaders choose the boxes, and the others wait.
bool isWaiting() {
    return GuildOrderManager::checkCanUseMissionChange() && !GuildDataManager::getInstance()->getIsGuildManager();
}

const FournitureStoryData* storyOf(int page) { return FournitureStoryDataManager::getInstance()->getGuildStory(page); }

// What every member gets at the next mark of the race.
const GuildOrderReward* nextReward() {
    const GuildOrderLeagueData* own = orders().getMyGuildOrderLeagueData();
    const std::vector<int> steps = orders().getRewardPointList();
    const auto above = std::find_if(steps.begin(), steps.end(), [own](int points) { return own && points > own->lp; });
    return orders().getGuildOrderReward(
        std::min(static_cast<int>(above - steps.begin()), static_cast<int>(steps.size()) - 1));
}

}  // namespace

UIGuildOrderSheet::UIGuildOrderSheet() : m_story(*this), m_effects(*this) {
    load("UI_Resources_Q/Xml/guild_order_sheet.xml");
    if (GuildOrderManager::checkCanUseMissionChange()) {
        m_story.hide();
        addText(this, textOf("SCRIPT_GUILD_ORDER_26"), points(127.5, 246), {.color = kDark, .maxWidth = 230, .z = 5});
        addText(this, textOf("SCRIPT_GUILD_ORDER_27"), points(127.5, 215), {.color = kDark, .box = {220, 50}, .z = 5});
    } else {
        m_story.show({textOf("SCRIPT_GUILD_ORDER_01"), textOf("SCRIPT_GUILD_ORDER_02")});
    }
    setRewardPannel();
    startCountdown();
    news::hear<GuildOrdersChanged>({this, &UIGuildOrderSheet::changed});
    news::hear<GuildBoxPaid>({this, &UIGuildOrderSheet::paid});
    news::hear<GuildPagePaid>({this, [this](const GuildPagePaid& paid) { createHorseRideAnimation(paid.page); }});
    news::hear<GuildChanged>({this, [this](const GuildChanged& guild) {
                                  if (guild.isMember) return;
                                  tell(textOf("UIGUILDINFO_JOIN_NONEXIST"));
                                  BackToGamePlay();
                              }});
    news::hear<GuildRankingsTold>({this, [this] {
                                       if (m_tab == kRankings) createServerRankingScroll(m_ranking);
                                   }});
    news::hear<GuildLeagueTold>({this, [this](const GuildLeagueTold& told) {
                                     setRewardPannel();
                                     if (told.opens && m_tab == kRace) createAirportUI();
                                 }});
}

void UIGuildOrderSheet::onEnter() {
    UISwallowPopup::onEnter();
    UIFournitureInterface::getInstance()->attach(this, UIFournitureInterface::kGuild);
    // On whichever page it lies, it would keep him from taking another.
    const GuildOrderSubMission* own = orders().myBox();
    if (own && own->info.deadline >= 0 && own->info.deadline <= KivoUtility::getCurrentTimeSecond())
        KivoSendDataFourniture::callGuildOrderTimeOut({own->id});
}

void UIGuildOrderSheet::onExit() {
    m_countdown.stop();
    KivoUtility::removeDownloadCallBack(this);
    UISwallowPopup::onExit();
}

void UIGuildOrderSheet::createControl(UIResource* r) {
    const int number = r->number();
    switch (hashStr(r->name())) {
        case hashStr("bg_board"): m_background = createSprite(r->id.c_str()); break;
        case hashStr("reward_box_left"): m_rewardFrame = createSprite(r->id.c_str()); break;
        case hashStr("sp_reward_panel"): m_rewardPanel = createSprite(r->id.c_str()); break;
        case hashStr("reward_bg_right"):
            m_rewardHolder = createSprite(r->id.c_str());
            if (m_rewardHolder) m_rewardHolder->setOpacity(0);
            break;
        case hashStr("bg_shadow"):
            m_shadow = createSprite(r->id.c_str(),
                                    isWaiting() || !orders().guildMission() || orders().guildMission()->pages.empty());
            if (m_shadow) m_shadow->setZ(100);
            if (isWaiting())
                addText(m_shadow, textOf("SCRIPT_GUILD_ORDER_25"), part(0.5, 0.5),
                        {.size = 20, .color = kWhite, .maxWidth = 330});
            break;
        case hashStr("btn_shadow"):
            m_btnReward = makeButton(r, {this, &UIGuildOrderSheet::onBtnReward}, element("bg_shadow"));
            if (!m_btnReward) break;
            addText(m_btnReward, textOf("DESC_REWARD_TAKEN"), part(0.5, 0.55), {.color = kDark});
            m_btnReward->setVisible(false);
            break;
        case hashStr("icon_clock"): m_clock = createSprite(r->id.c_str()); break;
        case hashStr("sp_time"):
            if (Sprite* row = createSprite(r->id.c_str())) {
                m_picks =
                    addText(row, "", points(8, 8), {.size = 10, .color = kBrown, .maxWidth = 80, .anchor = kLeft});
                m_timeCaption = addText(row, textOf("WAIT_FOR_REMAIN_TIME"), points(110, 8),
                                        {.size = 9, .color = kBrown, .maxWidth = 44, .anchor = kLeft});
                m_time =
                    addText(row, "-", points(157, 8), {.size = 9, .color = kBrown, .maxWidth = 80, .anchor = kLeft});
            }
            updateRemainCount();
            break;
        case hashStr("btn_bot"):
            if (number < 0 || number >= kTabs) break;
            m_tabs[static_cast<size_t>(number)] = makeButton(r, {this, [this, number] { onBtnBottom(number); }}, this);
            if (cUIButtonAction* button = m_tabs[static_cast<size_t>(number)])
                addText(button, textOf(MakeStr("SCRIPT_GUILD_ORDER_%d", 48 + number)), part(0.5, 0.5),
                        {.size = 11, .color = kLight, .outline = 1, .maxWidth = button->size().width - 10});
            break;
        case hashStr("order_box"): addPage(r, number); break;
        default: break;                            // parts of the views below
    }
}

// --- The pages

void UIGuildOrderSheet::addPage(UIResource* r, int page) {
    if (page < 0 || page >= std::min(kMostPages, KivoRuleData::sharedData()->getGuildOrderPageMax())) return;
    PageButton& made = m_pages[static_cast<size_t>(page)];
    made.button = makeButton(r, {this, [this, page] { onBtnPage(page); }}, this);
    const auto* story = storyOf(page);
    if (!made.button || !story) return;
    const auto hidden = [&](const char* file, Place place, Point anchor = {0.5f, 0.5f}, int z = 0) {
        Sprite* mark = addPicture(made.button, file, place, anchor, z);
        if (mark) mark->setVisible(false);
        return mark;
    };
    made.icon = put(KivoUtility::createDownloadSprite(kIcons, story->image, {50, 50}, {0.5f, 0.5f}), made.button.get(),
                    part(0.51, 0.5));
    made.stamp = hidden("UI_Resources_brask/Image_DailyBonus/ITEM2_pn_complete_s.png", part(0.48, 0.45));
    made.doing = hidden("UI_Resources_Q/Image_Main/icon_note.png", part(1, 1), {1, 1}, 1);
    made.mark = hidden("UI_Resources_Q/Image_order_guild/pn_order_check.png", part(0.5, 0.5));
    updatePageBtnUI(page);
}

void UIGuildOrderSheet::updatePageBtnUI(int page) {
    const PageButton& one = m_pages[static_cast<size_t>(page)];
    const bool isFull = orders().getPageAllClear(page);
    if (one.icon && isFull) one.icon->setColor(kGrey);
    if (one.stamp) one.stamp->setVisible(isFull);
    if (one.doing) one.doing->setVisible(orders().getProgressPageNum() == page);
    if (one.mark) one.mark->setVisible(m_page == page);
}

void UIGuildOrderSheet::onBtnPage(int page) {
    if (!isWaiting() && page != m_page) drawPageDp(page);
}

void UIGuildOrderSheet::removeAllDp() {
    for (const auto& one : m_cells)
        if (one) one->removeFromParent();
    m_cells.clear();
}

void UIGuildOrderSheet::drawPageDp(int page) {
    constexpr int kMostBoxes = 12;
    removeAllDp();
    const GuildOrderMission* sheet = orders().guildMission();
    const GuildOrderPageData* shown = sheet ? at(sheet->pages, page) : nullptr;
    m_page = shown ? page : kNone;
    for (int i = 0; i < kMostPages; ++i) updatePageBtnUI(i);
    if (!shown) return;
    closeView();
    setStoryBoard();
    for (int box = 0; box < std::min(kMostBoxes, static_cast<int>(shown->boxes.size())); ++box) {
        const auto cell =
            Ptr<UIGuildOrderSheetDP>::adopt(new UIGuildOrderSheetDP(this, box, shown->boxes[static_cast<size_t>(box)]));
        cell->setPosition(OrderCell::placeOf(box));
        add(cell.get(), OrderCell::kZ);
        m_cells.emplace_back(cell.get());
    }
    const bool canTake = orders().getPageAllClear(page) && shown->rewardTaken == 0;
    if (m_shadow) m_shadow->setVisible(canTake);
    if (m_btnReward) m_btnReward->setVisible(canTake);
}

void UIGuildOrderSheet::setStoryBoard() {
    const auto* story = storyOf(m_page);
    if (story && !GuildOrderManager::checkCanUseMissionChange())
        m_story.show({story->title, story->content, story->character, story->animation});
}

// An answer brings the whole sheet anew.
void UIGuildOrderSheet::changed(const GuildOrdersChanged& change) {
    updateRemainCount();
    startCountdown();                              // it may be another week's
    if (m_tab != kPages || m_page == kNone) {
        for (int i = 0; i < kMostPages; ++i) updatePageBtnUI(i);
        return;
    }
    drawPageDp(m_page);
    const GuildOrderMission* sheet = orders().guildMission();
    const GuildOrderPageData* page = sheet ? at(sheet->pages, m_page) : nullptr;
    for (int box = 0; page && box < static_cast<int>(std::min(page->boxes.size(), m_cells.size())); ++box) {
        const GuildOrderSubMission& one = page->boxes[static_cast<size_t>(box)];
        if (one.id != change.box || one.state != 1) continue;
        m_cells[static_cast<size_t>(box)]->playBoxAnimation();
        if (orders().getPageAllClear(m_page)) pressStamp(m_pages[static_cast<size_t>(m_page)].stamp.get());
    }
}

void UIGuildOrderSheet::paid(const GuildBoxPaid& news) {
    setRewardPannel();
    m_effects.drop(OrderEffects::kGold, news.gold);
    m_effects.drop(OrderEffects::kExp, news.exp);
}

// The truck grows with the guild's points, and the box that they have reached stands beside it.
void UIGuildOrderSheet::setRewardPannel() {
    const GuildOrderLeagueData* own = orders().getMyGuildOrderLeagueData();
    if (!own || !m_rewardPanel) return;
    const int lp = own->lp;

    if (!m_truck)
        m_truck = addPicture(m_rewardPanel, "UI_Resources_Q/Image_order_guild/icon_truck1.png", part(0.35, 0.5));
    if (m_truck)
        m_truck->setPicture(KivoUtility::initTexture(
            MakeStr("UI_Resources_Q/Image_order_guild/icon_truck%d.png", truckGrade(lp))));
    if (!m_points) m_points = addText(m_rewardPanel, "", part(0.78, 0.5), {.size = 13, .color = kDark});
    m_points->setText(textOf("SCRIPT_GUILD_ORDER_32", KivoUtility::getPriceString(lp)));

    if (!m_rewardHolder) return;
    m_rewardHolder->removeChildren();
    if (const GuildOrderReward* reward = nextReward())
        put(KivoUtility::createDownloadSprite(kIcons, reward->icon, m_rewardHolder->size(), {0.5f, 0.5f}),
            m_rewardHolder.get(), part(0.5, 0.5));
}

void UIGuildOrderSheet::updateRemainCount() {
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    const int most = rules.getGuildOrderCarryMax();
    const GuildOrderMission* sheet = orders().guildMission();
    if (m_picks)
        m_picks->setText(
            textOf("SCRIPT_GUILD_ORDER_31", std::max(0, most - (sheet ? std::max(0, sheet->carriesUsed) : 0)), most));
}

void UIGuildOrderSheet::startCountdown() {
    m_countdown.run(this, KivoUtility::getCurrentTimeSecond() + GuildOrderManager::getGuildOrderRemainTime(),
                    &UIGuildOrderSheet::timeTick);
}

void UIGuildOrderSheet::timeTick(int64_t left) {
    if (!m_time) return;
    m_time->setText(left > 0 ? daysLeft("DESC_RIVAL_RANKING_06", left) : textOf("SCRIPT_GUILD_ORDER_21"));
    if (m_timeCaption) m_timeCaption->setVisible(left > 0);
    if (m_clock) m_clock->setVisible(left > 0);
}

// --- A full page

void UIGuildOrderSheet::onBtnReward() {
    if (m_page != kNone) KivoSendDataFourniture::callGuildOrderPageComplete(m_page);
}

void UIGuildOrderSheet::createHorseRideAnimation(int page) {
    constexpr int kRide = 1210, kZ = 2000;
    auto* ride = make<CkivoCharacter>();
    ride->readyToRender(0, kRide, false);
    ride->setAnimationAndLoopCount(kRide, 0);
    put(ride, this, points(0, 0), {0, 0}, kZ);
    ride->setEndListener({this, [this, page](Node* done) {
                              done->removeFromParent();
                              showThanks(page);
                          }});
}

void UIGuildOrderSheet::showThanks(int page) {
    auto* popup = new CommonPopup(CommonPopup::kConfirm, CommonPopup::kWide);
    addText(popup, textOf("SCRIPT_GUILD_ORDER_23"), part(0.62, 0.45), {.size = 14, .color = kDark, .maxWidth = 230});
    if (const auto* story = storyOf(page)) {
        addText(popup, story->rewardComment, part(0.62, 0.7), {.size = 11, .color = kBrown, .box = {190, 60}});
        if (const auto* person = CostumeDataManager::getInstance()->getItemByNpcId(story->character)) {
            auto* figure = make<CkivoCharacter>();
            figure->readyToRender(0, -15, false);
            figure->setSetClothes(CkivoCharacter::lookOf(story->character));
            figure->setScale(2);
            put(figure, popup, points(10, 58), {0, 0});
            addText(popup, person->name, points(59.75f, 54.25f), {.size = 11, .color = kBrown, .maxWidth = 100});
        }
    }
    openPopup(popup);
}

namespace {

UIGuildOrderSheet* open(int tab, int page) {
    auto* sheet = openPopup(new UIGuildOrderSheet, {.tag = Tag::guildOrders});
    sheet->once(0.5f, {sheet, [sheet, tab, page] {
                           tab == UIGuildOrderSheet::kPages ? sheet->onBtnPage(page) : sheet->onBtnBottom(tab);
                       }});
    return sheet;
}
TourStop sheet{"guild orders", [] { return open(UIGuildOrderSheet::kPages, 0); }};
TourStop race{"guild orders race", [] { return open(UIGuildOrderSheet::kRace, 0); }};
TourStop total{"guild orders prizes", [] { return open(UIGuildOrderSheet::kTotal, 0); }};
TourStop rankings{"guild orders ranking", [] { return open(UIGuildOrderSheet::kRankings, 0); }};
TourStop bubble{"guild orders bubble", [] {
                    auto* sheet = open(UIGuildOrderSheet::kPages, 1);
                    sheet->once(0.8f, {sheet, [] { engine::app().tap({404, 185}); }});
                    return sheet;
                }};

}  // namespace
