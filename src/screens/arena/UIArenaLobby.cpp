/*
 * Shows the arena lobby as one popup whose four tabs take turns on a single page node, and keeps
 * it in step with the arena's news. The constructor loads the layout, whose elements come in
 * through createControl, then draws the deck, starts two countdowns and opens the wanted tab. Last
 * it asks for the player's record, and the news handlers redraw what has changed. The record and
 * the deck stay in place while the popup lives; the lists are built anew each time their tab is
 * chosen. Figures are read from ArenaManager and the player's data at the moment of drawing.
 */
#include "screens/arena/UIArenaLobby.h"

#include <algorithm>

#include "commands/arena/KivoSendDataArena.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"
#include "screens/arena/UIArenaRows.h"
#include "screens/arena/UIArenaSelect.h"
#include "screens/daily/UIDailyDungeonStage.h"
#include "screens/heroes/Mercenary.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/mercenary/ArenaManager.h"
#include "state/mercenary/ArenaNews.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerMoney.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/Shield.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/PillTabs.h"

namespace {

constexpr Color kBrown{56, 31, 12, 255}, kOrange{190, 50, 0, 255}, kCream{255, 243, 220, 255};
constexpr int kMostPoints = 5, kWeekRewardWaits = 1;
constexpr float kReadHelp = 6;  // seconds
constexpr int64_t kDay = 86400, kWeek = 7 * kDay;

ArenaManager& arena() { return *ArenaManager::getInstance(); }
CMercenaryDataManager& heroes() { return *CMercenaryDataManager::Instance(); }
PlayerClock& player() { return *PlayerClock::sharedData(); }

// The season ends with Sunday.
int64_t secondsOfSeason() {
    const std::string& date = player().getM_todayDate();  // YYMMDDhhmmss
    // A date too short to hold a field gives 0 for it, so one of six digits reads as midnight.
    const auto number = [&](size_t from) { return date.size() >= from + 2 ? engine::toInt(date.substr(from, 2)) : 0; };
    const int64_t today = number(6) * 3600 + number(8) * 60 + number(10);
    // What is left of today plus the whole days until Sunday, which is day 1 here. On day 4 at
    // 18:30:00 today is 66600, so 19800 seconds remain, and (8 - 4) % 7 adds four days: 365400 in
    // all. On day 1 no days are added and the season ends at midnight.
    return kDay - today + (8 - player().get_DayOfWeek()) % 7 * kDay;
}

}  // namespace

UIArenaLobby::UIArenaLobby(int tab) {
    m_hasShade = false;
    // Must exist before load, because createControl hangs the record and its buttons on it. The
    // deck's clip and the tab pictures in turn come out of load, so drawMyDeckMerc and onBtnTab
    // have to follow it.
    m_panel = put(make<Node>(), this, points(0, 0), {0, 0}, 1);
    KivoUtility::showMapLayer(false);
    load("UI_Resources_Q/Xml/PvP.xml");
    addTopInfo(this, {TOPINFO_ARENA_MEDAL, TOPINFO_ARENA_AP, TOPINFO_GOLD, TOPINFO_CASH}, part(0.62, 0.95));
    m_apRemain =
        addText(this, "", points(370, 297), {.size = 11, .color = kBrown, .maxWidth = 230, .anchor = {0, 0.5f}});
    drawMyDeckMerc();
    syncRemainTimeLabel();
    setArenaEndTime();
    onBtnTab(tab);

    // The listeners are in place before callMyArenaInfo below sends its request, so the news that
    // follows finds them.
    news::hear<ArenaDeckChanged>({this, &UIArenaLobby::drawMyDeckMerc});
    news::hear<ArenaPointsChanged>({this, &UIArenaLobby::syncRemainTimeLabel});
    news::hear<ArenaRecordChanged>({this, [this] {
                                        resetDefaultLabel();
                                        updateTierIcon();
                                        showReward();
                                        setArenaEndTime();  // another week may have begun
                                        if (m_tab == kTiers) setArenaInfoDpList();
                                    }});
    // News may come after the player has gone on to another tab. The lists share m_page, so this
    // test keeps the ranking out of a page that now belongs to another tab.
    news::hear<ArenaRankingChanged>({this, [this] {
                                         if (m_tab == kRanking) setArenaRankingDpList();
                                     }});
    news::hear<ArenaWareBought>({this, [this] {
                                     if (m_tab == kShop) setArenaShopDpList(m_shelf);
                                 }});
    news::hear<ArenaWeekRewardTaken>({this, &UIArenaLobby::showReward});
    news::hear<ArenaFightSettled>({this, &KivoSendDataArena::callMyArenaInfo});  // it may have won him the week's prize
    KivoSendDataArena::callMyArenaInfo();
    showReward();
}

UIArenaLobby::~UIArenaLobby() { KivoUtility::showMapLayer(true); }

void UIArenaLobby::BackToGamePlay() {
    UIDailyDungeonStage::openMap();
    UISwallowPopup::BackToGamePlay();
}

void UIArenaLobby::createControl(UIResource* r) {
    // The order must follow enum Tab, because an element's number picks its title, its slot in
    // m_off or m_on and the tab it opens: number 2 gets ARENA_TAB_RANKING and calls onBtnTab(2),
    // which is kRanking.
    constexpr const char* kTitles[] = {"ARENA_TAB_DECK", "ARENA_TAB_TIERS", "ARENA_TAB_RANKING", "ARENA_TAB_SHOP"};
    const int number = r->number();
    switch (hashStr(r->name())) {
        case hashStr("tab_off"):
            if (const char* title = at(kTitles, number))
                addText(m_off[static_cast<size_t>(number)] =
                            makeButton(r, {this, [this, number] { onBtnTab(number); }}, this),
                        textOf(title), part(0.5, 0.5), {.size = 13, .color = kCream, .maxWidth = 74});
            break;
        case hashStr("tab_on"):
            if (const char* title = at(kTitles, number))
                addText(m_on[static_cast<size_t>(number)] = makeSprite(r, this), textOf(title), part(0.5, 0.5),
                        {.size = 13, .maxWidth = 74});
            break;
        case hashStr("layer_lobby"): addStage(r); break;
        case hashStr("layer_my_info"): addRecord(makeSprite(r, m_panel)); break;
        case hashStr("btn_battle"):
            addText(makeButton(r, {this, [] { UIArenaSelect::open(UIArenaSelect::kRivals); }}, m_panel),
                    textOf("ARENA_FIGHT"), part(0.5, 0.55), {.size = 14});
            break;
        case hashStr("reward_no"):
            // Speaks only while no prize waits; otherwise showReward has put up a button of its
            // own and this one keeps silent.
            addText(makeButton(r, {this, [this] {
                                       if (!m_rewardButton) tell(textOf("ARENA_WEEK_REWARD_LATER"));
                                   }}, m_panel),
                    textOf("SCRIPT_STR_REWARD"), part(0.5, 0.55), {.size = 12, .color = kCream});
            break;
        // Kept away from the default branch, which would draw it at once. showReward makes it from
        // the layout when a prize waits.
        case hashStr("btn_reward"): break;            // it comes and goes
        case hashStr("btn_question"):
            makeButton(r,
                       {this,
                        [this] {
                            // Tested at the touch, since the layout may bring the bubble after
                            // this button, or not at all. A second touch hides the bubble before
                            // its time is up.
                            if (!m_questionBubble) return;
                            m_questionBubble->isVisible() ? m_questionBubble->setVisible(false)
                                                          : showFor(m_questionBubble.get(), kReadHelp);
                        }},
                       m_panel);
            break;
        case hashStr("sp_question"):
            m_questionBubble = makeSprite(r, m_panel);
            if (!m_questionBubble) break;
            addText(m_questionBubble.get(), textOf("ARENA_OPEN_TIME_NOTICE"), part(0.5, 0.5),
                    {.size = 10, .maxWidth = 176});
            m_questionBubble->setVisible(false);
            m_questionBubble->setZ(10);
            closeByTouch(m_questionBubble);
            break;
        case hashStr("btn_close"): makeButton(r, {this, &UIArenaLobby::BackToGamePlay}, this); break;
        default: createSprite(r->id.c_str());
    }
}

// --- The record

void UIArenaLobby::addRecord(Node* panel) {
    if (!panel) return;
    const float width = panel->size().width;
    const TextLook left{.size = 11, .color = kBrown, .anchor = {0, 0.5f}},
        right{.size = 11, .color = kBrown, .maxWidth = 110, .anchor = {1, 0.5f}};
    addText(panel, textOf("WAIT_FOR_REMAIN_TIME"), points(10, 231), left);
    m_seasonRemain = addText(panel, "", points(width - 10, 231),
                             {.size = 11, .color = kOrange, .maxWidth = 120, .anchor = {1, 0.5f}});
    addPicture(panel, "UI_Resources_Q/Image_PVP/season_back", points(width / 2, 216));
    m_seasonGauge =
        Gauge(addPicture(panel, "UI_Resources_Q/Image_PVP/season_bar", points(width / 2 - 88, 216), {0, 0.5f}));
    // The table holds the addresses of the members, so the loop can hand each its label for later
    // updates.
    for (const auto& [title, value, y] : {std::tuple{"ARENA_MY_RANK_POINT", &m_score, 116.0},
                                          {"ARENA_MY_FIGHT_RECODE", &m_record, 99.0},
                                          {"ARENA_MY_RANKING", &m_ranking, 82.0}}) {
        addText(panel, textOf(title), points(10, y), left);
        *value = addText(panel, "", points(width - 10, y), right);
    }
    // Set before the calls below, as updateTierIcon hangs the icon on this board.
    m_recordBoard = panel;
    resetDefaultLabel();
    updateTierIcon();
}

void UIArenaLobby::resetDefaultLabel() {
    // addRecord makes the three labels together, so testing one is enough.
    if (!m_score) return;
    m_score->setText(KivoUtility::getPriceString(arena().mArenaScore));
    m_record->setText(textOf("ARENA_WIN_LOSE_RATE", arena().getArenaVictoryCount(), arena().getArenaDefeatCount(),
                             static_cast<double>(arena().getVictoryRate())));
    m_ranking->setText(arena().mArenaServerRanking == 0 ? textOf("ARENA_TIER_NAME_NONE")
                                                        : std::to_string(arena().mArenaServerRanking));
}

void UIArenaLobby::updateTierIcon() {
    constexpr float kScale = 0.85f;
    if (m_tierIcon) std::exchange(m_tierIcon, nullptr)->removeFromParent();
    // Tiers count from 0, but the pictures and their sizes from 1: tier 3 shows Tier_4.png. A
    // result below 0 is treated as tier 0.
    const int icon = std::max(0, arena().getArenaTierByScore(arena().mArenaScore)) + 1;
    const Size size = ArenaManager::getIconSizeByTier(icon);
    m_tierIcon =
        put(KivoUtility::createDownloadSprite("/Icon_Resources/Image_UI_Collection", MakeStr("Tier_%d.png", icon),
                                              {size.width * kScale, size.height * kScale}, {0.5f, 0.5f}),
            m_recordBoard.get(), part(0.5, 0.68));
}

void UIArenaLobby::setArenaEndTime() {
    m_season.run(this, player().get_totalsecond() + secondsOfSeason(), &UIArenaLobby::updateArenaEndTime);
}

void UIArenaLobby::updateArenaEndTime(int64_t left) {
    if (m_seasonRemain) m_seasonRemain->setText(daysLeft("ARENA_LIMIT_TIME", left));
    // The bar shows the share of a whole week: 302400 seconds left of 604800 make half.
    m_seasonGauge.show(static_cast<double>(left), static_cast<double>(kWeek));
}

// When the next point for a fight comes.
void UIArenaLobby::syncRemainTimeLabel() {
    // With five points no further one is counted down to, so the label hides and the countdown
    // stops. Below that it runs to the moment the next point is charged.
    const bool isFull = PlayerMoney::sharedData()->getArenaActionPoint() >= kMostPoints;
    m_apRemain->setVisible(!isFull);
    if (isFull) m_ap.stop();
    else m_ap.run(this, PlayerMoney::sharedData()->getArenaApChargeTime(), &UIArenaLobby::updateRemainTimeLabel);
}

void UIArenaLobby::updateRemainTimeLabel(int64_t left) {
    constexpr float kPatience = 3;                // the server's clock may be a little behind
    m_apRemain->setText(textOf("ARENA_NEXT_POINT", KivoUtility::shortClockText(left)));
    // News of changed points leads back to syncRemainTimeLabel, which starts on the next point or
    // stops.
    if (left < 1) once(kPatience, {this, &KivoSendDataArena::callUpdateArenaAp}, "arena points");
}

void UIArenaLobby::showReward() {
    // Taking the old button away first lets this be called again and again without doubling it.
    // With m_rewardButton cleared, the reward_no button speaks again.
    if (m_rewardButton) std::exchange(m_rewardButton, nullptr)->removeFromParent();
    UIResource* r = arena().getWeekReward() == kWeekRewardWaits ? resource("btn_reward") : nullptr;
    if (!r) return;
    m_rewardButton = makeButton(r, {this, &KivoSendDataArena::callRequestArenaWeekReward}, m_panel);
    addText(m_rewardButton.get(), textOf("SCRIPT_STR_REWARD"), part(0.5, 0.55), {.size = 12});
}

// --- The deck

void UIArenaLobby::addStage(UIResource* r) {
    Sprite* frame = createSprite(r->id.c_str());
    if (!frame) return;
    m_stage = frame;
    // Four points of the frame stay free on each side: a frame of 300 by 200 gives a clip of 292
    // by 192 at (4, 4).
    const Size size{frame->size().width - 8, frame->size().height - 8};
    m_deckClip = put(make<engine::ClipBox>(size), frame, points(4, 4), {0, 0});
    if (Sprite* field = addPicture(m_deckClip.get(), "UI_Resources_Q/Image_World/arena_field", part(0.5, 0), {0.5f, 0}))
        KivoUtility::scaleToHeight(field, size.height);
}

// Whoever has no deck yet sees his strongest heroes.
void UIArenaLobby::drawMyDeckMerc() {
    if (!m_deckClip) return;
    for (const auto& figure : m_figures) figure->removeFromParent();
    m_figures.clear();
    // A copy, because the places filled in below are for display alone; the arena's own deck stays
    // as it is.
    std::vector<int> deck = arena().getDeck();
    if (!arena().isDeckSetted()) {
        const MercenaryList strongest = heroes().getInvenListForArena(deck, CMercenaryDataManager::kByBattlePower);
        // Whoever has fewer heroes than places gets only the first ones filled: three heroes for
        // five places set 0 to 2.
        for (size_t i = 0; i < std::min(strongest.size(), deck.size()); ++i) deck[i] = strongest[i]->localIndex;
    }
    // The place goes on counting over empty slots and heroes that are not found, so a deck of {12,
    // 0, 7} puts 7 at place 2, not at place 1.
    for (int place = 0; int localIndex : deck) {
        if (const sMERCENARY* hero = localIndex < 1 ? nullptr : heroes().getMyMercenaryDataByLocalIdx(localIndex))
            addFigure(*hero, place);
        ++place;
    }
}

// The first one faces the others. Who stands lower stands in front.
void UIArenaLobby::addFigure(const sMERCENARY& hero, int place) {
    const auto* rules = KivoRuleData::sharedData();
    const int layout = engine::randomBetween(1, 2), action = rules->getPvPlobbyAni(layout, place);
    const Point at = rules->getPvPlobbyPos(layout, place);
    // The anchor puts the feet on the point. A figure at y 40 gets z 960 and one at y 90 gets 910,
    // so the lower one covers the other.
    auto* figure =
        put(make<Mercenary>(hero), m_deckClip.get(), points(at.x, at.y), {0.5f, 0}, 1000 - static_cast<int>(at.y));
    figure->setTakesTouches(false);
    // The sign carries the direction: action 3 is played as 3 at place 0 and as -3 elsewhere. With
    // 0 or less nothing is played.
    if (action > 0) figure->playAnimationOnce(place == 0 ? action : -action, false);
    m_figures.emplace_back(figure);
}

void UIArenaLobby::setVisibleLobby(bool visible) {
    // Asking for the lobby back must not bring up the stage over another tab, so m_tab has its
    // say, too. For the same reason onBtnTab sets m_tab before it calls this.
    if (m_stage) m_stage->setVisible(visible && m_tab == kDeck);
}

// --- The other tabs

void UIArenaLobby::onBtnTab(int tab) {
    m_tab = tab;
    for (int i = 0; i < kTabs; ++i) {
        if (auto& on = m_on[static_cast<size_t>(i)]) on->setVisible(i == tab);
        if (auto& off = m_off[static_cast<size_t>(i)]) off->setVisible(i != tab);
    }
    setVisibleLobby(true);
    m_panel->setVisible(tab != kShop);
    if (m_shopTabs) std::exchange(m_shopTabs, nullptr)->removeFromParent();
    // The old page goes together with its list, so the new tab starts on an empty one.
    if (m_page) std::exchange(m_page, nullptr)->removeFromParent();
    m_page = put(make<Node>(), this, points(0, 0), {0, 0});
    m_page->setSize(size());
    if (tab == kTiers) setArenaInfoDpList();
    if (tab == kRanking) setArenaRankingDpList();
    if (tab != kShop) return;
    m_shopTabs =
        put(make<PillTabs>(*this,
                           std::vector{textOf("DESC_MERC"), textOf("DESC_INVENTORY_TAP02"), textOf("DESC_FURNITURE")},
                           Callback<int>{this, &UIArenaLobby::setArenaShopDpList}),
            this, points(40, 240), {0, 0});
    // Returns to the shelf seen last, which m_shelf keeps while other tabs are open. m_page must
    // exist by now, as setArenaShopDpList fills it.
    m_shopTabs->choose(m_shelf);
}

void UIArenaLobby::setArenaInfoDpList() {
    constexpr int kInView = 4;
    const auto tiers = arena().getPvPRankList();  // the highest first
    CellList* list =
        fillList({.cell = UIArenaInfoDP::kCell, .visible = kInView, .at = {30, 24}, .tab = m_page, .extra = 50}, tiers,
                 [this](const _pvpRankData* tier) { return new UIArenaInfoDP(this, *tier); });
    const int tier = arena().getArenaTierByScore(arena().mArenaScore);
    const auto own =
        std::find_if(tiers.begin(), tiers.end(), [=](const _pvpRankData* one) { return one->index == tier; });
    // Scrolls to one row before the player's own tier, so that the next higher one is in view: own
    // row 5 scrolls to 4, and row 0 stays at 0. If his tier is not listed, the list is left where
    // it starts.
    if (own != tiers.end()) list->setItem(std::max(0, static_cast<int>(own - tiers.begin()) - 1));
}

void UIArenaLobby::setArenaRankingDpList() {
    fillList({.cell = UIArenaRankingDP::kCell, .visible = 4, .at = {30, 24}, .tab = m_page, .extra = 22},
             arena().getArenaTopUserList(), [](const ArenaTopRankerData& one) { return new UIArenaRankingDP(one); });
}

void UIArenaLobby::setArenaShopDpList(int tab) {
    m_shelf = tab;
    // Tabs count from 0 and the manager's lists from 1, so the third tab, furniture, asks for list
    // 3.
    fillList({.cell = UIArenaShopDP::kCell, .visible = 4, .at = {39.5f, 26}, .tab = m_page, .horizontal = true},
             arena().getArenaShopItemList(tab + 1),
             [this](const ArenaShopItemData& item) { return new UIArenaShopDP(this, item); });
}

static TourStop stops[]{
    {"arena lobby", []() -> Node* { return openPopup(new UIArenaLobby, {.tag = Tag::arena, .z = Z::screen}); }},
    {"arena tiers",
     []() -> Node* { return openPopup(new UIArenaLobby(UIArenaLobby::kTiers), {.tag = Tag::arena, .z = Z::screen}); }},
    {"arena best players",
     []() -> Node* {
         return openPopup(new UIArenaLobby(UIArenaLobby::kRanking), {.tag = Tag::arena, .z = Z::screen});
     }},
    {"arena shop",
     []() -> Node* { return openPopup(new UIArenaLobby(UIArenaLobby::kShop), {.tag = Tag::arena, .z = Z::screen}); }}};
