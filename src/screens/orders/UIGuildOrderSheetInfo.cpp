// How the guild stands: the race of its league, what the best of it get, and the rankings of all guilds.
#include <algorithm>

#include "commands/orders/KivoSendDataFourniture.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "screens/orders/UIGuildOrderSheet.h"
#include "screens/orders/UIGuildOrderSheetDP.h"
#include "state/guild/GuildDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Shield.h"
#include "ui/Tags.h"
#include "ui/lists/RankingRow.h"

namespace {

// One palette for all views here. kReached and kAhead tell the steps of the race a guild has
// passed from those still before it.
constexpr Color kDark{57, 32, 12, 255}, kOrange{231, 103, 0, 255}, kName{239, 238, 192, 255}, kTan{198, 156, 109, 255};
constexpr Color kReached{117, 76, 36, 255}, kAhead{249, 232, 191, 255}, kRed{217, 67, 51, 255};
// Anchors a text at the middle of its left edge, so that it grows to the right from the given
// point however long a name or number gets.
constexpr Point kLeft{0, 0.5f};
constexpr const char* kFolder = "UI_Resources_Q/Image_order_guild/";

GuildOrderManager& orders() { return *GuildOrderManager::getInstance(); }

std::string picture(const char* name) { return std::string(kFolder) + name + ".png"; }

// A guild of the league: its points, and how it has done before.
class LeagueRow : public cUIScrollitem {
public:
    // `place` counts from 1, as the ground in createControl() is chosen by it; the guild is moved
    // into the row, which then lives on its own copy.
    LeagueRow(int place, GuildOrderLeagueData guild) : m_place(place), m_guild(std::move(guild)) {}
    // Builds the row from m_guild alone, so it can be called again after removeSprites() has
    // emptied it. The texts come after the layout, on top of its ground.
    void loadSprite() override {
        load("UI_Resources_Q/Xml/order_guild6_list.xml");
        const auto say = [this](const std::string& text, float y, float size) {
            addText(this, text, points(69, y), {.size = size, .color = kDark, .maxWidth = 250, .anchor = kLeft});
        };
        say(m_guild.name, 52.75f, 13);
        // Two texts share one line, joined by three spaces: the points of this race, then the
        // first of the two counters.
        say(textOf("SCRIPT_GUILD_ORDER_14", KivoUtility::getPriceString(m_guild.lp)) + "   " +
                textOf("SCRIPT_GUILD_ORDER_15", m_guild.firstCounter),
            30.25f, 9);
        say(textOf("SCRIPT_GUILD_ORDER_16", KivoUtility::getPriceString(m_guild.secondCounter)), 13.75f, 9);
    }
    void removeSprites() override { removeChildren(); }

protected:
    void createControl(UIResource* r) override {
        // The layout holds several grounds and one of them is made: place 2 takes number 2, while
        // place 7 gives min(7, 4) = 4, the ground shared by all from the fourth on.
        constexpr int kGrounds = 4;                // the first three, and all others
        if (r->name() == "bg") {
            if (r->number() == std::min(m_place, kGrounds)) createSprite(r->id.c_str());
        } else if (r->id == "skill_icon") {
            // The layout's sprite is wanted for its place and size only. It is made fully
            // transparent, and the emblem is centred on it.
            Sprite* holder = createSprite("skill_icon");
            if (holder) holder->setOpacity(0);
            addEmblem(holder, m_guild.emblem, part(0.5, 0.5));
        }
    }

private:
    const int m_place;
    const GuildOrderLeagueData m_guild;
};

// What a place in the week's ranking brings.
class WeekRewardRow : public cUIScrollitem {
public:
    // Copies the icon's name and the text out of the reward, so the row does not depend on the
    // manager's record once it is made.
    explicit WeekRewardRow(const GuildOrderWeekReward& reward) : m_icon(reward.icon), m_text(reward.rewardName) {}
    void loadSprite() override {
        load("UI_Resources_Q/Xml/order_guild7_list.xml");
        // Without a picture the row still gets its text, as the icon is placed only when there is
        // one.
        if (Node* icon =
                KivoUtility::createDownloadSprite("/Icon_Resources/order", m_icon, {62.5f, 56}, {0.5f, 0.5f})) {
            icon->setScale(0.65f);
            put(icon, this, points(40, 27.25));
        }
        addText(this, m_text, points(75, 26.5), {.size = 12.5f, .color = kDark, .maxWidth = 240, .anchor = kLeft});
    }
    void removeSprites() override { removeChildren(); }

protected:
    void createControl(UIResource* r) override { createSprite(r->id.c_str()); }

private:
    const std::string m_icon, m_text;
};

constexpr RankingRow::Look kGuildRow{.layout = "UI_Resources_Q/Xml/order_guild5_list.xml",
                                     .photo = "photo_frame",
                                     .photoSize = 34,
                                     .isOfGuilds = true,
                                     .number = {28, 25},
                                     .digits = "UI_Resources_Q/Image_PVP/num_%d.png"};

// `pointsKey` is the key of the text into which the points are put, which lets one row serve for
// the week, the last week and the overall list. The row is returned raw: the caller hands it to a
// list or adopts it.
RankingRow* rowOf(const GuildOrderRankingData& guild, int place, const char* pointsKey) {
    return new RankingRow(
        kGuildRow, place, guild.emblem,
        {{guild.name, halved(197, 72), {.size = 13, .color = kDark, .maxWidth = 220, .anchor = kLeft}},
         {textOf(pointsKey, KivoUtility::getPriceString(guild.points)),
          halved(197, 30.5),
          {.size = 11, .color = kOrange, .maxWidth = 220, .anchor = kLeft}}});
}

}  // namespace

// Picks the truck by the share of the most points a race can bring: 3 above 66 percent, 2 above
// 33, else 1. With a most of 3000, 990 points are exactly 33 percent and still give 1, 1000 give
// 2, and 2000 give 3. The factor 100.0 keeps the division from dropping its fraction, and a most
// of zero or less gives 1 instead of being divided by.
int truckGrade(int points) {
    const int most = GuildOrderManager::getMaxLp();
    return most <= 0 ? 1 : points * 100.0 / most > 66 ? 3 : points * 100.0 / most > 33 ? 2 : 1;
}

// --- The views

void UIGuildOrderSheet::onBtnBottom(int tab) {
    // A tap counts for nothing while the shadow is up, on the tab that is already open, or outside
    // the tabs. The last check matters because openView() uses the number as an index unchecked.
    if ((m_shadow && m_shadow->isVisible()) || tab == m_tab || tab < 0 || tab >= kTabs) return;
    openView(tab);
    if (tab == kTotal) return createTotalInfo();
    // The rankings are drawn at once from what the manager holds, and the request for newer ones
    // goes out after that.
    if (tab == kRankings) {
        createRankingInfo();
        return KivoSendDataFourniture::callAllGuildRankings();
    }
    // The race is asked for by league, which is known only from the guild's mission. Without a
    // mission the stored list is drawn, even if it is marked as due for an update. When the
    // request goes out, the view stays empty until createAirportUI() is called.
    const GuildOrderMission* sheet = orders().guildMission();
    if (orders().getNeedUpdateLeagueInfo() && sheet)
        KivoSendDataFourniture::callGuildOrderLeagueList(sheet->league, true);
    else createAirportUI();
}

// Replaces whatever is on the sheet with an empty view and returns it for the caller to fill.
// `tab` must be a valid index of m_tabs. The returned node is held by m_view, so the pointer
// should not be kept beyond the next openView() or closeView().
Node* UIGuildOrderSheet::openView(int tab) {
    // Must come before m_tab changes: closeView() reads the old value to find the button it has to
    // switch off.
    closeView();
    removeAllDp();
    m_tab = tab;
    // The page is cleared before the page buttons are refreshed, so that they are updated with no
    // page chosen.
    m_page = kNone;
    for (int i = 0; i < kMostPages; ++i) updatePageBtnUI(i);
    if (m_tabs[static_cast<size_t>(tab)])
        m_tabs[static_cast<size_t>(tab)]->setPicture(KivoUtility::initTexture(picture("btn_trade_on")));
    if (m_background) m_background->setPicture(KivoUtility::initTexture(picture("bg_order_2")));
    // The reward parts belong to the pages of boxes and would lie under the view; closeView()
    // brings them back.
    for (Node* hidden : {m_rewardPanel.get(), m_rewardFrame.get(), m_rewardHolder.get()})
        if (hidden) hidden->setVisible(false);
    m_view = make<Node>();
    add(m_view, 1);
    return m_view;
}

// Undoes openView() and leaves the sheet in the state of the pages, without drawing their boxes. A
// second call does no more, since m_tab is kPages by then.
void UIGuildOrderSheet::closeView() {
    if (m_view) m_view->removeFromParent();
    m_view = nullptr;
    // With the pages open there is no tab to switch off, and kPages must not reach the index into
    // m_tabs below.
    if (m_tab == kPages) return;
    if (cUIButtonAction* button = m_tabs[static_cast<size_t>(m_tab)])
        button->setPicture(KivoUtility::initTexture(picture("btn_trade_off")));
    if (m_background) m_background->setPicture(KivoUtility::initTexture(picture("bg_order_1")));
    for (Node* shown : {m_rewardPanel.get(), m_rewardFrame.get(), m_rewardHolder.get()})
        if (shown) shown->setVisible(true);
    m_tab = kPages;
}

// Tabs above a view. Each choice begins the view anew.
void UIGuildOrderSheet::addSubTabs(Node* view, const std::vector<std::string>& captions, int chosen,
                                   std::function<void(int)> choose) {
    // The distances are halved when used: the buttons stand at x 316, 402, 488 and 574, which
    // leaves room for the four tabs of the rankings.
    constexpr float kFirst = 632, kApart = 172, kY = 268;
    for (int tab = 0; const std::string& caption : captions) {
        // Each button keeps its own copy of `choose` and of its number, because both are gone, or
        // changed, by the time it is tapped.
        cUIButtonAction* button = addPictureButton(view, picture(tab == chosen ? "btn_ranking_on" : "btn_ranking_off"),
                                                   "", points((kFirst + kApart * static_cast<float>(tab)) / 2, kY),
                                                   {this, [choose, tab] { choose(tab); }});
        addText(button, caption, part(0.5, 0.55), {.size = 10, .color = kDark, .maxWidth = 76});
        ++tab;
    }
}

// --- The race

void UIGuildOrderSheet::createAirportUI() {
    // Draws only into an open and still empty view, so it may be called again or late. The other
    // two views get their sub tabs as soon as they are opened, and having children they are left
    // alone.
    if (!m_view || !m_view->children().empty()) return;
    const auto guilds = orders().getGuildOrderLeagueList();
    if (UIResource* field = resource("bg_airport")) makeSprite(field, m_view);
    makeButton("btn_question", {this, &UIGuildOrderSheet::createRewardInfoPopup}, m_view);
    const std::vector<int> steps = orders().getRewardPointList();
    // Lanes are numbered from 0 in the order of the list; addLane() passes over those for which
    // the layout has no line.
    for (int lane = 0; const GuildOrderLeagueData& guild : guilds) addLane(lane++, guild, steps);
}

void UIGuildOrderSheet::addLane(int lane, const GuildOrderLeagueData& guild, const std::vector<int>& steps) {
    constexpr size_t kMostSteps = 6;
    constexpr float kFirstStep = 213, kApart = 77;
    UIResource* place = resource(MakeStr("line_%d", lane));
    Sprite* line = place ? makeSprite(place, m_view) : nullptr;
    if (!line) return;
    // The share of the way, held between 0 and 1: with a most of 3000, 1500 points give 0.5 and
    // 4500 give 1, so neither bar nor truck runs past the end. `most` is a double, hence no
    // whole-number division.
    const double most = GuildOrderManager::getMaxLp(), share = most > 0 ? std::clamp(guild.lp / most, 0.0, 1.0) : 0;
    float end = 0;
    // The full bar is cropped from the right to the guild's share, and `end` keeps that width for
    // the truck. If the picture is missing, `end` stays 0 and the truck waits at the start.
    if (Sprite* bar = addPicture(line, picture("bg_race_greenbar"), halved(145, 27), {0, 0})) {
        end = bar->size().width * static_cast<float>(share);
        bar->setCrop({0, 0, end, bar->size().height});
    }
    addText(line, guild.name, halved(131, 30.5), {.size = 10, .color = kName, .maxWidth = 60, .anchor = {1, 0.5f}});
    // At most six steps find room, at x 213, 290 and so on up to 598; a shorter list simply gives
    // fewer.
    for (size_t i = 0; i < std::min(kMostSteps, steps.size()); ++i) {
        const float x = kFirstStep + kApart * static_cast<float>(i);
        // Compares with the clamped share, not with the raw points. At 1500 of 3000, a step of
        // 1000 is reached and one of 2000 is not.
        const bool isReached = most > 0 && steps[i] <= share * most;
        if (isReached) addPicture(line, picture("bg_race_check"), halved(x, 20), {0, 0});
        addText(line, std::to_string(steps[i]), halved(x + 12.5, -3),
                {.size = 8, .color = isReached ? kReached : kAhead, .onFoot = !isReached});
    }
    // 72.5 is half of 145, the left edge of the bar, so the truck stands where the green ends:
    // with 50 of the bar shown, at x 122.5.
    Sprite* truck = addPicture(line, picture(MakeStr("icon_truck%d", truckGrade(guild.lp))),
                               points(end + 72.5f, 3), {0, 0}, 1);
    // A guild without points gets no balloon. The number is the real count, even where it exceeds
    // the most that the bar can show.
    if (guild.lp > 0)
        if (Sprite* balloon = addPicture(truck, picture("balloon_truck"), halved(6, 48), {1, 0}))
            addText(balloon, std::to_string(guild.lp), part(0.5, 0.55), {.size = 11, .color = kDark});
}

// What the points of the race open.
void UIGuildOrderSheet::createRewardInfoPopup() {
    constexpr int kRewards = 6;
    // As large as the sheet and taking touches itself, so that taps beside its parts do not reach
    // the sheet below.
    auto* popup = make<engine::Widget>();
    popup->setSize(size());
    popup->setTakesTouches(true);
    put(popup, this, points(0, 0), {0, 0}, Z::popup + 1);
    // Makes an element of the sheet's layout as a child of the popup, or gives null if the layout
    // lacks it.
    const auto addPart = [&](const std::string& id) {
        UIResource* r = resource(id);
        return r ? makeSprite(r, popup) : nullptr;
    };
    if (Sprite* ground = addPart("sub_pop_bg")) {
        const struct {
            const char* key;
            double y;
            Color color;
        } lines[] = {{"SCRIPT_GUILD_ORDER_37", 0.275, kDark},
                     {"SCRIPT_GUILD_ORDER_38", 0.215, kRed},
                     {"SCRIPT_GUILD_ORDER_39", 0.155, kDark},
                     {"SCRIPT_GUILD_ORDER_40", 0.095, kDark}};
        // The texts begin at 0.07 of the ground's width and may fill 0.86 of it, which leaves 0.07
        // free on the right as well.
        for (const auto& line : lines)
            addText(ground, textOf(line.key), part(0.07, line.y),
                    {.size = 9, .color = line.color, .maxWidth = ground->size().width * 0.86f, .anchor = kLeft});
    }
    addPart("sub_pop_title");
    const std::vector<int> steps = orders().getRewardPointList();
    for (int i = 0; i < kRewards; ++i) {
        // The slot is made before the reward is looked at, so a missing reward leaves an empty
        // slot and not a gap in the row.
        Sprite* place = addPart(MakeStr("sub_pop_reward_%d", i));
        const GuildOrderReward* reward = orders().getGuildOrderReward(i);
        if (!place || !reward) continue;
        put(KivoUtility::createDownloadSprite("/Icon_Resources/order", reward->icon, {40, 34}, {0.5f, 0.5f}), place,
            part(0.5, 0.6));
        addText(place, std::to_string(reward->point), part(0.5, 0.18), {.size = 10, .color = kDark});
    }
    // The button is a child of the popup it closes, so the captured pointer is valid for as long
    // as the button can be tapped.
    Node* way = makeButton("sub_pop_x", {popup, [popup] { popup->removeFromParent(); }}, popup);
    if (way) way->setName(kOpenSheet);
}

// --- What the best get, and who is in the league

void UIGuildOrderSheet::createTotalInfo() { createTotalRankRwd(); }

// The first face of this view: the prizes of the first three places, which are written down here
// and do not come from the manager. It opens the view anew, which is how the two faces replace
// each other.
void UIGuildOrderSheet::createTotalRankRwd() {
    struct Line {
        const char* icon;
        const char* text;                          // with the amount; null: only that
        int amount;
        double y;
    };
    constexpr const char *kGold = "icon_gold_1", *kTicket = "icon_ticket2_1", *kBox = "icon_box";
    static const std::vector<Line> kPrizes[] = {
        {{kGold, nullptr, 200000, 56},
         {kTicket, "SCRIPT_GUILD_ORDER_63", 3, 33.25},
         {kBox, "SCRIPT_GUILD_ORDER_64", 3, 11.75}},
        {{kGold, nullptr, 150000, 48.75}, {kBox, "SCRIPT_GUILD_ORDER_64", 2, 22.75}},
        {{kGold, nullptr, 100000, 48.75}, {kBox, "SCRIPT_GUILD_ORDER_64", 1, 22.75}}};
    Node* view = openView(kTotal);
    addSubTabs(view, {textOf("SCRIPT_GUILD_ORDER_46"), textOf("SCRIPT_GUILD_ORDER_47")}, 0, [this](int tab) {
        if (tab == 1) createLeagueRankingScroll();
    });
    // The position in kPrizes chooses the row: the first set goes to rank_0, the last to rank_2.
    for (int place = 0; const auto& prizes : kPrizes) {
        UIResource* r = resource(MakeStr("rank_%d", place++));
        Sprite* row = r ? makeSprite(r, view) : nullptr;
        for (const Line& line : prizes) {
            addPicture(row, MakeStr("UI_Resources_Q/Image_Common/%s.png", line.icon), points(144, line.y));
            // A line with a text key gets the amount put into that text, at size 12; gold has none
            // and shows the bare number at 14.
            const std::string amount = KivoUtility::getPriceString(line.amount);
            addText(row, line.text ? textOf(line.text, amount) : amount, points(163.5, line.y),
                    {.size = line.text ? 12.0f : 14.0f, .color = kDark, .anchor = kLeft});
        }
    }
}

void UIGuildOrderSheet::createLeagueRankingScroll() {
    Node* view = openView(kTotal);
    addSubTabs(view, {textOf("SCRIPT_GUILD_ORDER_46"), textOf("SCRIPT_GUILD_ORDER_47")}, 1, [this](int tab) {
        if (tab == 0) createTotalRankRwd();
    });
    // Rows are numbered by the list's own order, from 1. The counter is a local caught by
    // reference, so the rows have to be made before fillList() returns.
    int place = 0;
    fillList({.cell = {339, 69}, .visible = 3, .at = {276, 20}, .tab = view, .extra = 13},
             orders().getGuildOrderLeagueList(),
             [&place](const GuildOrderLeagueData& guild) { return new LeagueRow(++place, guild); });
}

// --- All guilds

void UIGuildOrderSheet::createRankingInfo() { createServerRankingScroll(0); }

// `tab` follows the enum below and the order of the captions. It is remembered in m_ranking, and
// the whole view is built again for each choice.
void UIGuildOrderSheet::createServerRankingScroll(int tab) {
    enum { kThisWeek, kLastWeek, kEver, kRewards };
    m_ranking = tab;
    Node* view = openView(kRankings);
    addSubTabs(view,
               {textOf("SCRIPT_GUILD_ORDER_51"), textOf("SCRIPT_GUILD_ORDER_52"), textOf("SCRIPT_GUILD_ORDER_53"),
                textOf("SCRIPT_GUILD_ORDER_54")},
               tab, [this, tab](int other) {
                   if (other != tab) createServerRankingScroll(other);
               });
    // Has to leave before `lists` is used, which has entries for the three rankings but none for
    // the rewards.
    if (tab == kRewards) return createWeekRewardScroll();
    const struct {
        const GuildOrderManager::Ranking& ranking;
        const char* points;
        int visible;
        float y, extra;
    } lists[] = {{orders().week, "SCRIPT_GUILD_ORDER_61", 3, 76.5f, 7},
                 {orders().prevWeek, "SCRIPT_GUILD_ORDER_62", 3, 76.5f, 7},
                 {orders().overall, "SCRIPT_GUILD_ORDER_36", 4, 20, 11}};
    // The two weekly lists sit higher and show three rows, leaving the bottom free for the guild's
    // own; the overall one shows four rows down to y 20.
    const auto& list = lists[tab];
    int place = 0;
    fillList({.cell = {339, 52.5f}, .visible = list.visible, .at = {276, list.y}, .tab = view, .extra = list.extra},
             list.ranking.guilds,
             [&](const GuildOrderRankingData& guild) { return rowOf(guild, ++place, list.points); });
    // The overall ranking has no own row, and neither has a weekly one in which the guild does not
    // appear.
    if (tab == kEver || !list.ranking.own) return;
    addPicture(view, picture("gradient"), points(276.5, 71.5), {0, 0});
    // The own row takes its number from the guild's rank, not from a position in the list. It
    // stands outside any list, so its loadSprite() is called by hand.
    const auto own = Ptr<RankingRow>::adopt(rowOf(*list.ranking.own, list.ranking.own->rank, list.points));
    own->loadSprite();
    put(own.get(), view, points(276, 16), {0, 0});
}

// Fills the view that createServerRankingScroll() has just opened, and so relies on m_view being
// set.
void UIGuildOrderSheet::createWeekRewardScroll() {
    // Gathered by asking for index 0, 1, 2 and so on until the manager answers null; a gap would
    // end the list. The pointers are needed just until the rows have copied their contents.
    std::vector<const GuildOrderWeekReward*> rewards;
    while (const auto* one = orders().getGuildOrderWeekReward(static_cast<int>(rewards.size()))) rewards.push_back(one);
    fillList({.cell = {339, 50}, .visible = 4, .at = {276, 48}, .tab = m_view}, rewards,
             [](const auto* one) { return new WeekRewardRow(*one); });
    std::string text;
    // Five texts, keys 55 to 59, are joined by spaces into one paragraph that wraps as a whole;
    // key 60 gets its own line below.
    for (int key = 55; key <= 59; ++key) text += textOf(MakeStr("SCRIPT_GUILD_ORDER_%d", key)) + " ";
    addText(m_view, text, points(446, 36), {.size = 9, .color = kTan, .maxWidth = 335});
    addText(m_view, textOf("SCRIPT_GUILD_ORDER_60"), points(446, 24), {.size = 9, .color = kTan, .maxWidth = 335});
}
