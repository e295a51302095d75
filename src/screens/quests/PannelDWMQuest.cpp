/*
 * Shows the missions in four tabs and rebuilds the list of rows from DWMQuestManager whenever the
 * tab or the missions change. The constructor loads the layout, whose elements pass through
 * createControl, and then fills the daily tab. setQuestDPList is the centre: it stores m_tab,
 * switches the tab pictures, sorts and adds the rows, and then refreshes the time, the point boxes
 * and the ticks, which partly depend on m_tab. News of changed missions runs it again for the same
 * tab, so rows are replaced rather than updated.
 */
#include "screens/quests/PannelDWMQuest.h"

#include <algorithm>
#include <utility>

#include "commands/quests/KivoSendDataQuest.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/CommonDataManager.h"
#include "data/StringDefineDataManager.h"
#include "engine/Settings.h"
#include "screens/quests/DailyBoxes.h"
#include "screens/quests/PannelDWMQuestDP.h"
#include "screens/quests/PopupNewDailyStepReward.h"
#include "state/KivoUtilityTime.h"
#include "state/player/PlayerClock.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr Color kPale{255, 243, 220, 255};

// Rewards that wait come first, then what is under way, then what is done with.
template <class T>
int placeOf(const T& one, bool isTaken) {
    // Taken is tested first, since a task whose reward was taken is usually done as well and would
    // otherwise return to the top.
    return isTaken ? 2 : one.isDone() ? 0 : 1;
}

// The reward for all tasks of a period, as a task of its own.
DWMQuestData createAllClearData(int period, const DWMAllClearData& all) {
    // Progress counts rewards taken, not tasks done: of five tasks with four done and three
    // rewards taken, the row shows 3 of 5.
    const auto quests = DWMQuestManager::getInstance()->getListByDWM(period);
    DWMQuestData data;
    data.period = period;
    // MissionRow recognises the reward for all by this -1; no index is set, as the period is
    // enough to claim it.
    data.kind = -1;
    data.goal = static_cast<int>(quests.size());
    data.progress = static_cast<int>(
        std::count_if(quests.begin(), quests.end(), [](const auto* quest) { return quest->reward_taken; }));
    data.reward_taken = all.reward_taken;
    data.rewards = all.rewards;
    return data;
}

// Achievements are open to everyone. The other tabs are closed only while the level is too low and
// the achievements have already arrived.
bool isOpen(int tab) {
    return tab == achievements || DWMQuestManager::getInstance()->isOpenLevel() ||
           !CommonDataManager::getInstance()->getIsAchievement();
}

}  // namespace

PannelDWMQuest::PannelDWMQuest() {
    engine::settings::set("DWMNEWMARK", KivoUtility::getCurrentDate());  // the HUD marks news once a day
    // Has to come before setQuestDPList, which takes the measure of a row from the element sp_dp
    // and gives up without it.
    load("UI_Resources_Q/Xml/mission.xml");
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.77, 0.944));
    setQuestDPList(missionDaily);
    askPoints();
    // The missions are refreshed first, so that the time is then counted for the period that is
    // current now.
    every(1, {this, [this](float) {
                  DWMQuestManager::getInstance()->refreshMissions();  // midnight may come
                  showTime();
              }});
    // The list is rebuilt for m_tab, so the player stays on the tab he was looking at.
    news::hear<MissionsChanged>({this, [this] {
                                     askPoints();
                                     setQuestDPList(m_tab);
                                 }});
    news::hear<MissionBoxOpened>({this, [](const MissionBoxOpened& box) {
                                      // While one such popup is registered, a further opened box
                                      // brings up no second one.
                                      if (!InstanceManager::getInstance()->getItem("PopupNewDailyStepReward"))
                                          openPopup(new PopupNewDailyStepReward(box.step));
                                  }});
}

void PannelDWMQuest::createControl(UIResource* r) {
    // The names are hashed at compile time, so two cases with the same hash would not build. Names
    // without a case become plain pictures.
    switch (hashStr(r->id.c_str())) {
        case hashStr("sp_dp"): createSprite("sp_dp", false); break;
        case hashStr("daily_on_bg"):
        case hashStr("daily_off_bg"): addTab(r, missionDaily, "MISSION_DAILY"); break;
        case hashStr("weekly_on_bg"):
        case hashStr("weekly_off_bg"): addTab(r, missionWeekly, "MISSION_WEEKLY"); break;
        case hashStr("achievement_on_bg"):
        case hashStr("achievement_off_bg"): addTab(r, achievements, "MISSION_ACHIEVEMENTS"); break;
        case hashStr("points_on_bg"):
        case hashStr("points_off_bg"): addTab(r, missionPoints, "MISSION_POINTS"); break;
        case hashStr("pn_point"): m_points = addText(createSprite("pn_point"), "", part(0.5, 0.5), {.size = 11}); break;
        case hashStr("pn_time"): m_time = addText(createSprite("pn_time"), "", part(0.5, 0.5), {.size = 11}); break;
        case hashStr("no_daily"):
            addText(createSprite("no_daily", false),
                    textOf("PANNELDWMQUEST_EXCEPTION", DWMQuestManager::getOpenLevel()), part(0.5, 0.5),
                    {.size = 18, .color = {125, 94, 72, 255}});
            break;
        case hashStr("btn_x"): makeButton(r, {this, &PannelDWMQuest::close}, this); break;
        default: createSprite(r->id.c_str());
    }
}

void PannelDWMQuest::addTab(UIResource* r, int tab, const char* caption) {
    // The lit picture only carries a caption; the unlit one is the button. setQuestDPList shows
    // one of the two at a time.
    if (r->id.ends_with("_on_bg"))
        addText(createSprite(r->id.c_str()), textOf(caption), part(0.5, 0.5));
    else if (Node* button = makeButton(r, {this, [this, tab] { onQuestTab(tab); }}, this))
        addText(button, textOf(caption), part(0.5, 0.5), {.color = kPale});
}

// The day's tasks count for its points, too, but their answers tell only of the task itself.
void PannelDWMQuest::askPoints() {
    int counted = 0;
    for (const DWMQuestData* quest : DWMQuestManager::getInstance()->getListByDWM(missionDaily))
        counted += quest->progress;
    // Asks only when the sum differs from the last one. Progress of 1, 0 and 2 makes 3; one more
    // step makes 4 and sends a request, while news that leaves it at 4 sends none. m_counted
    // starts at -1, so the first call asks even when nothing is done yet.
    if (std::exchange(m_counted, counted) != counted) KivoSendDataQuest::callNewDailyQuestList(false);
}

void PannelDWMQuest::close() {
    slideOut(tUiMove::toRight);
}

// Achievements and weekly tasks need their data first; without it a notice appears and the old tab
// stays.
void PannelDWMQuest::onQuestTab(int tab) {
    const bool isReady = tab == achievements    ? CommonDataManager::getInstance()->getIsAchievement()
                         : tab == missionWeekly ? !DWMQuestManager::getInstance()->getListByDWM(tab).empty()
                                                : true;
    if (!isReady) return tell(textOf("POPUP_MENT_NOT_READY"));
    setQuestDPList(tab);
}

void PannelDWMQuest::setQuestDPList(int tab) {
    // The position in this list is compared with tab, so the order must follow the values of
    // missionDaily, missionWeekly, achievements and missionPoints.
    constexpr const char* kTabs[] = {"daily", "weekly", "achievement", "points"};
    const Node* place = element("sp_dp");
    if (!place) return;
    m_tab = tab;
    for (int i = 0; const char* name : kTabs) {
        const bool isOn = i++ == tab;
        if (Node* on = element(std::string(name) + "_on_bg")) on->setVisible(isOn);
        if (Node* off = element(std::string(name) + "_off_bg")) off->setVisible(!isOn);
    }
    const auto* missions = DWMQuestManager::getInstance();
    // Must follow the loop above, which would show one of the two pictures again.
    if (missions->getNewDailyQuestMaxPoint() <= 0)  // there are no boxes today
        for (const char* name : {"points_on_bg", "points_off_bg"})
            if (Node* none = element(name)) none->setVisible(false);
    if (Node* notice = element("no_daily")) notice->setVisible(!isOpen(tab));

    std::vector<Ptr<cUIScrollitem>> rows;
    // Takes any of the three kinds of record; the matching constructor of MissionRow copies what
    // the row needs.
    const auto add = [&](auto&& record) {
        rows.push_back(Ptr<cUIScrollitem>::adopt(new PannelDWMQuestDP(*this, MissionRow(record))));
    };
    if (tab == achievements) {
        auto all = missions->achieveList();
        std::ranges::reverse(all);  // of equal ones the later is shown first, here and below
        sortBy(all, &DWMAchieveData::sortnum);
        // The later sort rules and the earlier one decides among equals, which needs sortBy to
        // keep the order of equal elements. A waiting reward with sortnum 5 thus stands above a
        // taken one with sortnum 2.
        sortBy(all, [](const auto& one) { return placeOf(one, one.rewarded); });
        for (const DWMAchieveData& one : all) add(one);
    } else if (tab == missionPoints) {
        auto quests = missions->newDailyQuests();
        std::ranges::reverse(quests);
        sortBy(quests, [](const auto& one) { return placeOf(one, one.isTaken()); });
        for (const NewDailyQuestProgressData& one : quests) add(one);
    } else if (isOpen(tab)) {
        auto quests = missions->getListByDWM(tab);
        sortBy(quests, [](const auto* one) { return placeOf(*one, one->reward_taken); });
        // Added before the tasks and outside their sorting, so the reward for all stays on top
        // even when it has been taken.
        if (const DWMAllClearData* all = DWMQuestManager::getInstance()->allClear(tab); all && all->isKnown)
            add(createAllClearData(tab, *all));
        for (const DWMQuestData* quest : quests) add(*quest);
    }
    // The picture sp_dp is the measure of a cell, with 6 added to its height: a height of 60 gives
    // rows 66 apart.
    m_list = fillList({.cell = {place->size().width, place->size().height + 6},
                       .visible = tab == missionPoints ? 3 : 5,
                       .at = {45, place->position().y + 16},
                       .extra = tab == missionPoints ? 32.f : -22.f,
                       .page = tab},
                      rows);
    showTime();
    showPoints();
    setCompIcon();
}

void PannelDWMQuest::showTime() {
    constexpr int64_t kHour = 60, kDay = 24 * kHour;  // minutes
    const DWMAllClearData* period = DWMQuestManager::getInstance()->allClear(m_tab);
    // Without a known period, or on a closed tab, the whole frame is hidden rather than showing a
    // wrong time.
    const bool isKnown = period && period->isKnown && isOpen(m_tab);
    if (Node* frame = element("pn_time")) frame->setVisible(isKnown);
    if (!m_time || !isKnown) return;
    // Seconds become whole minutes, never below 0. If 93784 seconds remain, left is 1563: the
    // weekly tab shows 1 day, 2 hours and 3 minutes, the daily one 26 hours and 3 minutes.
    const int64_t left = std::max<int64_t>(0, period->ends - 1 - PlayerClock::sharedData()->get_totalsecond()) / 60;
    m_time->setText(m_tab == missionWeekly ? textOf("DAY_HOUR_MINUTE", left / kDay, left % kDay / kHour, left % kHour)
                                           : textOf("HOUR_AND_MINUTE", left / kHour, left % kHour));
}

void PannelDWMQuest::showPoints() {
    const bool isShown = m_tab == missionPoints;
    // The old boxes go in any case: on another tab none are wanted, and on this one they are made
    // anew so that they match the current points.
    if (m_boxes) m_boxes->removeFromParent();
    m_boxes = nullptr;
    if (Node* frame = element("pn_point")) frame->setVisible(isShown);
    if (!isShown) return;
    const int points = DWMQuestManager::getInstance()->getNewDailyQuestPoint();
    if (m_points) m_points->setText(textOf("STR_NEW_DAILY_REWARDS_04", KivoUtility::getPriceString(points)));
    m_boxes = make<DailyBoxes>(this);
    add(m_boxes);
}

// A tick on each tab behind which a reward waits.
void PannelDWMQuest::setCompIcon() {
    const auto* missions = DWMQuestManager::getInstance();
    // A tab is ticked for a single finished task as well as for the reward for all of the period.
    const auto waitsIn = [missions](int period) {
        return missions->isHaveCompleteQuest(period) || missions->isAllClearQuest(period);
    };
    for (const auto& [name, waits] : {std::pair{"daily", waitsIn(missionDaily)},
                                      {"weekly", waitsIn(missionWeekly)},
                                      {"achievement", missions->isHaveCompleteAchieve()},
                                      {"points", missions->isHaveNewDailyReward()}})
        for (const char* state : {"_on_bg", "_off_bg"}) {
            Node* tab = element(std::string(name) + state);
            if (!tab) continue;
            constexpr int kTick = 3;
            // The old tick is found by its tag and removed first, so that repeated calls do not
            // pile up ticks and a tab with nothing waiting loses its own. Both pictures of a tab
            // get one, since either may be showing.
            if (Node* old = tab->child(kTick)) old->removeFromParent();
            if (!waits) continue;
            if (Sprite* tick = addPicture(tab, "UI_Resources_Q/Image_order_guild/icon_check", part(0.95, 0.92)))
                tick->setTag(kTick);
        }
}

static TourStop stop{"tasks", []() -> Node* { return openPopup(new PannelDWMQuest, {.tag = Tag::missions}); }};
// Switches a second after opening and through onQuestTab, so the check for an empty week applies
// here too and may leave the daily tab showing.
static TourStop week{"tasks of the week", []() -> Node* {
                         auto* panel = openPopup(new PannelDWMQuest, {.tag = Tag::missions});
                         panel->once(1, {panel, [panel] { panel->onQuestTab(missionWeekly); }});
                         return panel;
                     }, 2};
static TourStop boxes{"points of the day", []() -> Node* {
                           auto* panel = openPopup(new PannelDWMQuest, {.tag = Tag::missions});
                           panel->once(1, {panel, [panel] { panel->onQuestTab(missionPoints); }});
                           return panel;
                       }, 2};
