// The guild's orders of this week: three pages of boxes that its members fill together. Tabs at the bottom show how the
// guild stands: the race of its league, what the best get, and the rankings.
#pragma once

#include <array>
#include <functional>
#include <vector>

#include "data/InstanceManager.h"
#include "screens/orders/OrderEffects.h"
#include "screens/orders/OrderStory.h"
#include "state/guild/GuildOrderManager.h"
#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"

class UIGuildOrderSheetDP;

int truckGrade(int points);                        // of a guild, 1 to 3

class UIGuildOrderSheet : public UISwallowPopup {
public:
    enum Tab { kPages = -1, kRace = 0, kTotal = 1, kRankings = 2, kTabs = 3 };

    UIGuildOrderSheet();

    void onBtnPage(int page);
    void onBtnBottom(int tab);
    void onBtnReward();                            // of the page that is shown

    void createControl(UIResource* r) override;
    void onEnter() override;
    void onExit() override;

private:
    static constexpr int kMostPages = 3, kNone = -1;
    struct PageButton {
        Ptr<cUIButtonAction> button;
        Ptr<Node> icon, stamp, doing, mark;
    };

    // --- The pages
    void addPage(UIResource* r, int page);
    void changed(const GuildOrdersChanged& change);
    void paid(const GuildBoxPaid& news);
    void drawPageDp(int page);                     // shows it; none for one that the sheet does not have
    void removeAllDp();
    void setStoryBoard();
    void setRewardPannel();
    void updatePageBtnUI(int page);
    void updateRemainCount();
    void startCountdown();
    void timeTick(int64_t left);
    void createHorseRideAnimation(int page);
    void showThanks(int page);

    // --- How the guild stands (UIGuildOrderSheetInfo.cpp)
    Node* openView(int tab);                       // an empty one in place of the boxes
    void closeView();
    void createAirportUI();                        // the race
    void addLane(int lane, const GuildOrderLeagueData& guild, const std::vector<int>& points);
    void createRewardInfoPopup();
    void createTotalInfo();
    void createTotalRankRwd();
    void createLeagueRankingScroll();
    void createRankingInfo();
    void createServerRankingScroll(int tab);
    void createWeekRewardScroll();
    void addSubTabs(Node* view, const std::vector<std::string>& captions, int chosen, std::function<void(int)> choose);

    std::array<PageButton, kMostPages> m_pages;
    std::array<Ptr<cUIButtonAction>, kTabs> m_tabs;
    std::vector<Weak<UIGuildOrderSheetDP>> m_cells;
    OrderStory m_story;
    OrderEffects m_effects;
    Countdown m_countdown;
    Ptr<Sprite> m_background, m_truck;
    Ptr<Node> m_rewardFrame, m_rewardPanel, m_rewardHolder, m_shadow, m_clock, m_view;
    Ptr<cUIButtonAction> m_btnReward;
    Ptr<Label> m_points, m_picks, m_timeCaption, m_time;
    int m_page = kNone, m_tab = kPages, m_ranking = 0;  // the ranking's own tab
    InstanceManager::Entry m_entry{"UIGuildOrderSheet", this};
};
