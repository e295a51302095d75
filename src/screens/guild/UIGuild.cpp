/*
 * Runs the guild's window: a row of main tabs, a row of sub tabs and one page below them.
 * initMainTab draws both rows for the player's grade and chooses the first sub tab, initSubTab
 * remembers the choice, and excuteFunc swaps the page by the function key from the tab table. When
 * GuildChanged arrives, update() goes down the same path again.
 */
#include "screens/guild/UIGuild.h"

#include "commands/guild/KivoSendDataGuild.h"
#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "map/GameScene.h"
#include "screens/guild/UIFindGuild.h"
#include "screens/guild/UIGuildBoard.h"
#include "screens/guild/UIGuildHelp.h"
#include "screens/guild/UIGuildInfo.h"
#include "screens/guild/UIGuildOrderContribute.h"
#include "screens/guild/UIGuildUserList.h"
#include "screens/guild/UIHistory.h"
#include "screens/guild/UINoCreateGuild.h"
#include "state/guild/GuildDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"

namespace {

GuildDataManager& guild() { return *GuildDataManager::getInstance(); }

}  // namespace

UIGuild::UIGuild() {
    load("UI_Resources_Q/Xml/guild_0.xml");
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.787, 0.944));
    // The window opens at once with the guild data at hand; a later GuildChanged rebuilds it.
    initMainTab(0);
    news::hear<GuildChanged>({this, &UIGuild::update});
    KivoSendDataGuild::callMyGuildInfo({});           // others may have changed it meanwhile
}

void UIGuild::createControl(UIResource* r) {
    // Elements starting with "sp_" are passed false here, except the background; two of them serve
    // as anchors for the tab rows.
    if (r->id == "btn_close") makeButton(r, {this, [this] { slideOut(tUiMove::toBottom); }}, this);
    else createSprite(r->id.c_str(), !r->id.starts_with("sp_") || r->id == "sp_guildbg");
}

void UIGuild::BackToGamePlay() {
    KivoUtility::showMapLayer(true);
    UISwallowPopup::BackToGamePlay();
}

// Whoever has another job now may see other tabs.
void UIGuild::update() {
    // initMainTab goes back to the first sub tab and overwrites m_sub, so the old one is saved
    // before.
    const int sub = m_sub;
    initMainTab(m_main);
    const auto tabs = guild().getListSubTabInfoData(m_main, guild().getMyGrade());
    // The sub tab is sought by its number in the table, because its place can shift: if an earlier
    // tab is hidden now, sub 3 may stand at place 2. If it is gone, the first tab stays chosen.
    // The second condition avoids building the same page twice.
    for (size_t place = 0; place < tabs.size(); ++place)
        if (tabs[place]->sub == sub && sub != m_sub) initSubTab(static_cast<int>(place));
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->checkVote();
}

// Takes the tab's number in the table, not its place. A main tab that the player's grade doesn't
// show falls back to the first one shown; without an anchor or any tabs the window stays as it is.
void UIGuild::initMainTab(int main) {
    constexpr float kStep = 95;
    const Node* anchor = element("sp_maintab");
    const auto tabs = guild().getListMainTabInfoData(guild().getMyGrade());
    if (!anchor || tabs.empty()) return;
    const bool isShown = firstOf(tabs, [main](const TabInfoData& tab) { return tab.main == main; });
    m_main = isShown ? main : tabs.front()->main;
    if (m_mainTabs) m_mainTabs->removeFromParent();
    m_mainTabs = make<Node>();
    m_mainTabs->setPosition(anchor->position());
    add(m_mainTabs, 1);
    for (size_t i = 0; i < tabs.size(); ++i) {
        const bool isChosen = tabs[i]->main == m_main;
        // The first tab sits in the middle of the anchor, the others 95 apart: an anchor 90 wide
        // gives 45, 140 and 235.
        const Place at = points(anchor->size().width / 2 + kStep * static_cast<float>(i), anchor->size().height / 2);
        // The chosen tab is a plain picture and can't be tapped again. The pictures count from 1,
        // so main tab 0 uses "tap_1", or "tap_1off" when it is not chosen.
        if (isChosen) addPicture(m_mainTabs, MakeStr("UI_Resources_Q/Image_Guild/tap_%d", tabs[i]->main + 1), at);
        else addPictureButton(m_mainTabs, MakeStr("UI_Resources_Q/Image_Guild/tap_%doff", tabs[i]->main + 1), "", at,
                              {this, [this, next = tabs[i]->main] { initMainTab(next); }});
    }
    if (m_subTabs) m_subTabs->removeFromParent();
    // This must not keep the old bar: a main tab without sub tabs would otherwise leave initSubTab
    // asking the bar of the previous one.
    m_subTabs = nullptr;
    std::vector<std::string> titles;
    for (const TabInfoData* tab : guild().getListSubTabInfoData(m_main, guild().getMyGrade()))
        titles.push_back(textOf(MakeStr("SCRIPT_GUILDORDER_TAB_TEXT_%d", tab->sub)));
    if (const Node* subAnchor = element("sp_subtab"); subAnchor && !titles.empty()) {
        m_subTabs = make<PillTabs>(*this, titles, Callback<int>{this, &UIGuild::initSubTab});
        put(m_subTabs.get(), this, points(subAnchor->position().x, subAnchor->position().y), {0, 0}, 2);
        // Choosing comes last, since initSubTab reads m_subTabs and needs the new bar to be in
        // place.
        m_subTabs->choose(0);
    } else {
        // Without sub tabs there is nothing to choose, so the page is looked up directly under sub
        // tab 0.
        m_sub = 0;
        excuteFunc(guild().getFuncKey(m_main, 0));
    }
}

// If the bar still shows another place, it is told to choose this one and calls back here, now
// with both in agreement. So the bar and the page stay in step whether the player taps or code
// calls.
void UIGuild::initSubTab(int place) {
    if (m_subTabs && m_subTabs->chosen() != place) return m_subTabs->choose(place);
    const auto tabs = guild().getListSubTabInfoData(m_main, guild().getMyGrade());
    const TabInfoData* tab = at(tabs, place);
    if (!tab) return;
    m_sub = tab->sub;
    excuteFunc(tab->func);
}

// The old page is always removed first, and a key that is not known here leaves the window without
// a page. "guildinfo" depends on membership: a player without a guild gets UINoCreateGuild
// instead.
void UIGuild::excuteFunc(const std::string& function) {
    if (m_content) m_content->removeFromParent();
    const bool hasGuild = guild().IsJoinGuild();
    if (function == "guildinfo")
        m_content = hasGuild ? static_cast<Node*>(make<UIGuildInfo>()) : make<UINoCreateGuild>();
    else if (function == "guildfind") m_content = make<UIFindGuild>();
    else if (function == "guildmanage") m_content = make<UIGuildUserList>();
    else if (function == "guildhistory") m_content = make<UIHistory>();
    else if (function == "guildboard") m_content = make<UIGuildBoard>();
    else if (function == "guildhelp") m_content = make<UIGuildHelp>();
    else if (function == "guildorder") {
        m_content = UIGuildOrderContribute::create();
        KivoSendDataGuild::callGuildOrderContribute(guild().getMyGuildId(), static_cast<int>(eWeek::thisWeek));
    } else m_content = nullptr;
    if (m_content) add(m_content, 3);
}

// The constant exists only so that the loop runs at program start. Main and sub are copied into
// each lambda, as it is called long after the loop has ended.
static const bool onTour = [] {
    for (const auto& [name, main, sub] : {std::tuple{"info", 0, 0},
                                          {"members", 0, 1},
                                          {"news", 0, 2},
                                          {"board", 0, 3},
                                          {"help", 0, 4},
                                          {"orders", 0, 5},
                                          {"others", 1, 0}})
        new TourStop{MakeStr("guild window %s", name), [main = main, sub = sub] {
                         auto* window = openPopup(new UIGuild, {.tag = Tag::guild});
                         window->initMainTab(main);
                         window->initSubTab(sub);
                         return window;
                     }, 2};
    return true;
}();
