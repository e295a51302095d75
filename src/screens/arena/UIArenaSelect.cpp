/*
 * Lets the player choose an opponent from two tabs, the rivals of the story or other players, and
 * fills the list with UIArenaSelectDP cells from ArenaManager's records. News drives the rest:
 * changed opponents redraw the players' tab, and a known target opens the waiting room and closes
 * this popup. The button for new opponents is free once the time kept in the settings has come,
 * and costs gems before that. Every refresh, paid or free, starts that wait anew.
 */
#include "screens/arena/UIArenaSelect.h"

#include <algorithm>

#include "commands/arena/KivoSendDataArena.h"
#include "core/Format.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "engine/Settings.h"
#include "engine/Sprite.h"
#include "screens/arena/UIArenaSelectDP.h"
#include "screens/arena/UIArenaWaitRoom.h"
#include "screens/dialogs/Offers.h"
#include "state/Cost.h"
#include "state/mercenary/ArenaManager.h"
#include "state/mercenary/ArenaNews.h"
#include "state/player/PlayerClock.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/PillTabs.h"

namespace {

constexpr const char* kFreeTime = "FREE_REFRESH_TIME";
constexpr int kWait = 120;                        // seconds
constexpr Cost kPrice{Currency::cash, 10};

int64_t now() { return PlayerClock::sharedData()->get_totalsecond(); }
// A longer wait was begun before the date was put back.
int64_t freeFrom() {
    const int64_t end = engine::settings::number(kFreeTime);
    // With an end of 1000 and a clock at 950, the 50 seconds left stand and 1000 is returned. At
    // 700 the 300 left exceed the 120 of a real wait, so 0 is returned and the refresh is free.
    return end - now() > kWait ? 0 : end;
}
bool isFree() {
    return freeFrom() <= now();
}

ListLook look(int tab) {
    return {.cell = UIArenaSelectDP::kCell, .visible = 4, .at = {22, 20}, .extra = 25, .page = tab};
}

}  // namespace

UIArenaSelect::UIArenaSelect(int tab, int rival) : m_rival(rival) {
    load("UI_Resources_Q/Xml/PvP_popup.xml");
    auto* tabs = put(make<PillTabs>(*this, std::vector{textOf("ARENA_RIVAL"), textOf("ARENA_RANKING")},
                                    Callback<int>{this, &UIArenaSelect::onBtnTab}),
                     this, points(22, 236), {0, 0});
    tabs->choose(tab);
    // The answer may arrive while the rivals are shown; without the test it would put players into
    // their tab.
    news::hear<ArenaOpponentsChanged>({this, [this] {
                                           if (m_tab == kPlayers) showPlayers();
                                       }});
    news::hear<ArenaTargetKnown>({this, &UIArenaSelect::targetKnown});
}

void UIArenaSelect::open(int tab, int rival) {
    if (findOnFloor<UIArenaSelect>()) return;
    // The stored number is written by UIArenaWaitRoom::fight as 0 for a rival and 1 for a player,
    // the same values as Tab.
    if (tab == kRivals) tab = engine::settings::number("LAST_PLAY_VS");
    openPopup(new UIArenaSelect(tab, rival), {.tag = Tag::arenaRival, .z = Z::battle});
}

void UIArenaSelect::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("btn_close"):
            if (auto* close = makeButton(r, {this, &UIArenaSelect::BackToGamePlay}, this)) close->setSoundOn(false);
            break;
        case hashStr("btn_refresh"):
            m_refreshButton = makeButton(r, {this, &UIArenaSelect::onBtnRefresh}, this);
            m_refreshLabel = addText(m_refreshButton.get(), "", part(0.5, 0.55), {.size = 10, .maxWidth = 138});
            break;
        default: createSprite(r->id.c_str());
    }
}

void UIArenaSelect::onBtnTab(int tab) {
    m_tab = tab;
    if (m_refreshButton) m_refreshButton->setVisible(tab == kPlayers);
    if (tab == kPlayers) return showPlayers();
    const std::vector<RivalData> rivals = ArenaManager::getInstance()->getRivalDataList();
    CellList* list =
        fillList(look(m_tab), rivals, [this](const RivalData& rival) { return new UIArenaSelectDP(this, rival); });
    // The index in the vector is also the cell's index, so a rival found third gives 2. With -1 or
    // an unknown number nothing is found and the list is left as filled.
    const auto last = std::ranges::find(rivals, m_rival, &RivalData::no);
    if (last != rivals.end()) list->setItem(static_cast<int>(last - rivals.begin()));
}

void UIArenaSelect::showPlayers() {
    checkRefreshBtn();
    fillList(look(m_tab), ArenaManager::getInstance()->getMatchUpUserList(),
             [this](const ArenaMatchUpData* player) { return new UIArenaSelectDP(this, *player); });
}

// The waiting room reads the target from ArenaManager, so it may open only when the answer is
// ready. Otherwise the list stays for another choice.
void UIArenaSelect::targetKnown(const ArenaTargetKnown& target) {
    if (!target.isReady) return;
    UIArenaWaitRoom::open(UIArenaWaitRoom::kOtherPlayer);
    BackToGamePlay();
}

// --- Other opponents

void UIArenaSelect::checkRefreshBtn() {
    m_free.run(this, freeFrom(), &UIArenaSelect::updateFreeCashTime);
}

// With 95 seconds left the label has the price, " x 10", and then 1 and 35 for minutes and
// seconds. Below 1 it only says that the refresh is free.
void UIArenaSelect::updateFreeCashTime(int64_t left) {
    const int seconds = static_cast<int>(left);
    if (m_refreshLabel)
        m_refreshLabel->setText(left < 1 ? textOf("ARENA_REFRESH_LIST_FREE")
                                         : textOf("ARENA_REFRESH_LIST_CASH") +
                                               MakeStr(" x %d\n", static_cast<int>(kPrice.amount)) +
                                               textOf("ARENA_REFRESH_FREE_TIME", seconds / 60 % 60, seconds % 60));
}

void UIArenaSelect::onBtnRefresh() {
    if (isFree()) return refresh();
    // Whoever turns to the offer leaves the arena: its callback closes the lobby, if there is one,
    // and then this popup.
    if (!kPrice.canPay())
        return offerMoney(kPrice.currency, {this, [this] {
                                                if (auto* lobby = findOnFloor<UIBasePopup>(Tag::arena))
                                                    lobby->BackToGamePlay();
                                                BackToGamePlay();
                                            }});
    ask(textOf("ARENA_LIST_CASH"), {this, &UIArenaSelect::refresh})->setCostBar(kPrice);
}

// It may have become free while he was asked.
void UIArenaSelect::refresh() {
    // isFree has to be asked before the new time is stored; afterwards it would be false and the
    // refresh would always cost gems.
    KivoSendDataArena::callPvpList(true, !isFree());
    engine::settings::set(kFreeTime, static_cast<int>(now()) + kWait);
    engine::settings::flush();
    checkRefreshBtn();
}

// These skip open(), so the first stop really shows the rivals and not whom he fought last.
static TourStop stops[]{{"arena rivals", [] { return openPopup(new UIArenaSelect(UIArenaSelect::kRivals)); }},
                        {"arena players", [] { return openPopup(new UIArenaSelect(UIArenaSelect::kPlayers)); }}};
