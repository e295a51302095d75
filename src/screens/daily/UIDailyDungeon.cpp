/*
 * Runs the window where the player picks a daily dungeon, then one of its stages. A tap on an open
 * dungeon fills the stage list, and a tap on a closed one may offer a pass. DailyDungeonsChanged
 * refills both lists, with the chosen group kept in m_selectedGroup. A timer beside all this looks
 * once a second for a finished run and reports it.
 */
#include "screens/daily/UIDailyDungeon.h"

#include "commands/dungeons/KivoSendDataEventDungeon.h"
#include "core/Cells.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "map/GameScene.h"
#include "screens/daily/UIDailyDungeonDP.h"
#include "screens/daily/UIDailyDungeonPickRate.h"
#include "screens/daily/UIDailyDungeonStageDP.h"
#include "screens/dialogs/Offers.h"
#include "state/Cost.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/DungeonNews.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

namespace {

DungeonDataManager& dungeons() { return *DungeonDataManager::getInstance(); }

}  // namespace

UIDailyDungeon::UIDailyDungeon() : DailyDungeonWindow(kDungeons) {
    load("UI_Resources_Q/Xml/dailydungeon.xml");
    // Called from this constructor and not from the base's, because it needs makeRow, which the
    // base leaves pure virtual.
    setScroll();
    const int inPlay = dungeons().getDoingDungeonGroup();  // it may be closed today
    // The isOpen test matters: chooseFirst acts like a tap, and on a closed daily dungeon that
    // would bring up the offer of a pass.
    for (int i = 0; const auto* one = static_cast<UIDailyDungeonDP*>(row(i)); ++i)
        if (one->group() == inPlay && one->isOpen()) chooseFirst(inPlay);
    news::hear<DailyDungeonsChanged>({this, &UIDailyDungeon::refreshUI});
    every(1, {this, &UIDailyDungeon::settleFinished}, "runs");
}

void UIDailyDungeon::open() {
    if (!findOnFloor<UIDailyDungeon>()) openPopup(new UIDailyDungeon, {.tag = Tag::dailyDungeon, .z = Z::screen});
}

void UIDailyDungeon::createControl(UIResource* r) {
    if (r->id == "buff_info")
        makeButton(r, {this, [] { UIDailyDungeonPickRate::open(UIDailyDungeonPickRate::kBuffs); }}, this);
    else DailyDungeonWindow::createControl(r);
}

UIDailyDungeonPickRateDP* UIDailyDungeon::makeRow(const EventDungeonMetaData& dungeon) {
    return new UIDailyDungeonDP(this, dungeon);
}

// A closed dungeon of a kind other than kDaily does not react. Tapping the chosen one again leaves
// the stage list as it is.
void UIDailyDungeon::onBtnDP(UIDailyDungeonPickRateDP* row) {
    if (static_cast<UIDailyDungeonDP*>(row)->isOpen()) {
        if (choose(row->group())) initScrollLayer();
    } else if (dungeons().getDungeonKind(row->group(), 0) == EventDungeonMetaData::kDaily) {
        offerPass(row->group());
    }
}

// "Tue, Fri"
static std::string openDaysOf(int group) {
    // The first stage speaks for the whole group, and a group without stages gives an empty text.
    // Days are indexes into the comma-separated names: with "Sun,Mon,Tue" and days 1 and 2 the
    // result is "Mon, Tue".
    const auto stages = dungeons().getEventDungeonListByGroup(group);
    const auto names = cells::partsIn(textOf("SCRIPT_DAILY_DUNGEON_DAYS"), ',');
    std::string days;
    for (const int day : stages.empty() ? std::vector<int>() : stages.front()->openDays)
        if (const std::string* name = at(names, day)) days += (days.empty() ? "" : ", ") + *name;
    return days;
}

void UIDailyDungeon::offerPass(int group) {
    constexpr int kDays = 3;
    constexpr Cost kPass{Currency::cash, 200};
    // The answer is bound to the game scene and captures plain values, so it does not depend on
    // this window still being there.
    ask(textOf("SCRIPT_DAILY_DUNGEON_01", openDaysOf(group), kDays), {KivoUtility::getGameScenePtr(), [group, kPass] {
        if (!kPass.canPay()) return offerMoney(kPass.currency);
        KivoSendDataEventDungeon::callBuyEventDungeonPass(group);
    }})->setCostBar(kPass);
}

void UIDailyDungeon::initScrollLayer() {
    fillList({.cell = UIDailyDungeonStageDP::kCell, .visible = 3, .at = {222, 23}, .extra = 26},
             dungeons().getEventDungeonListByGroup(m_selectedGroup),
             [this](const EventDungeonMetaData* stage) { return new UIDailyDungeonStageDP(this, *stage); });
}

void UIDailyDungeon::refreshUI() {
    setScroll();
    initScrollLayer();
}

// Once for each run, whichever group is shown: nobody sets out before. It was won or lost when it was fought, and the
// answer may keep it.
void UIDailyDungeon::settleFinished(float) {
    const MyEventDungeonData* run = dungeons().getFinishedRun();
    // The exchange marks the run in the same step as it tests it. For a run started at 5000 the
    // first tick swaps -1 for 5000 and reports; the next finds 5000 and returns. The mark belongs
    // to the window, so a new window starts again from -1.
    if (!run || std::exchange(m_settledRun, run->startTime) == run->startTime) return;
    const bool isWon = KivoSendDataEventDungeon::wasWon(run->group, run->stage);
    KivoSendDataEventDungeon::callEventDungeonComplete(run->group, run->stage, isWon, true, 0, true);
}

static TourStop stop{"daily dungeons", []() -> Node* {
                         UIDailyDungeon::open();
                         return findOnFloor<UIDailyDungeon>();
                     }};
