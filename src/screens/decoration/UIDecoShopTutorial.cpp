// The steps of the guided tutorials that take place in the decoration shop.
#include "core/KivoUtilityScene.h"
#include "screens/decoration/UIDecoShop.h"
#include "screens/decoration/UIDecoShopDP.h"
#include "screens/hud/UIMain.h"
#include "state/player/PlayerMoney.h"
#include "ui/lists/CellList.h"

// Gives each tutorial step the box to point at and, where the step acts, what to do. Most boxes
// and all actions are functions, so they see the tabs and the list as they are when called. The
// tutorial resumes last, when all its steps are set.
void UIDecoShop::initGuideTutorial() {
    using GuideTutorial::boxOf;
    using Buying = GuideTutorial::StandStep;
    using Storing = GuideTutorial::PackCenterStep;
    auto* tutorial = GuideTutorialManager::getInstance();
    // A tab outside the list, even a negative one, which turns into a huge number, gives a null
    // button instead of a bad access.
    const auto topTab = [this](int tab) {
        const size_t place = static_cast<size_t>(tab);
        return boxOf(place < m_topTabs.size() ? m_topTabs[place].button : nullptr);
    };

    // Settled once: the functions below copy it and keep it.
    const int tab = tutorial->isRunning(GuideTutorial::kStand) ? 0 : 1;
    // The second kind of the tab is taught, or where that is not sold, the first one there is.
    const auto taught = [this, tab] {
        // Runs downwards so that the lowest kind on sale is the last one stored: with 4 and 7 sold
        // but not 1, slot becomes 7, then 4. If nothing is sold it stays 1.
        int slot = 1;
        for (int i = 8; i >= 0 && !isSold(tab, 1); --i)
            if (isSold(tab, i)) slot = i;
        return slot;
    };
    // Null when there is no list yet or its first cell is of another type; the users below then
    // point at nothing and do nothing.
    const auto firstCell = [this] { return m_list ? dynamic_cast<UIDecoShopDP*>(m_list->getItemIdx(0)) : nullptr; };
    // Nothing points at what is chosen already.
    const GuideTutorial::Box closedTab{this, [=, this] { return m_topTab == tab ? Rect{} : topTab(tab)(); }};
    tutorial->setObject(Buying::hearAboutTab, {closedTab});
    tutorial->setObject(Buying::chooseTab, {closedTab, {this, [this, tab] { setSelectedTopIdx(tab); }}});
    tutorial->setObject(Buying::chooseKind, {{this,
                                              [this, taught] {
                                                  const int slot = taught();
                                                  return m_botTab == slot
                                                             ? Rect{}
                                                             : m_botTabs[static_cast<size_t>(slot)].button->worldBox();
                                              }},
                                             {this, [this, taught] { selectBottom(taught()); }}});
    tutorial->setObject(Buying::choosePiece,
                        {{this, [firstCell] { return firstCell() ? firstCell()->worldBox() : Rect{}; }},
                         {this, [this, firstCell] {
                              if (const auto* cell = firstCell()) onBtnDPAction(cell->item());
                          }}});

    constexpr int kStorageTab = 5;
    tutorial->setObject(Storing::chooseTab, {topTab(kStorageTab), {this, [this] { setSelectedTopIdx(kStorageTab); }}});
    tutorial->setObject(Storing::openStorage, {boxOf(element("btn_myitem")), {this, &UIDecoShop::onBtnMove}});
    tutorial->setObject(Storing::closeShop, {boxOf(element("btn_close")), {this, [this] {
        constexpr int kReviewLevel = 10;
        // Closing comes first; what follows uses the hud and the player's data, but no member of
        // the shop. The story starts at level 10 exactly, not at 9 or 11.
        onBtnX();
        if (UIMain* hud = KivoUtility::getUIMain(); hud && PlayerMoney::sharedData()->getM_level() == kReviewLevel)
            hud->initGuideStory(UIMain::kReviewStory);
    }}});
    tutorial->resume();
}
