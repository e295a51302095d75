// The steps of the guided tutorials that take place in the decoration shop.
#include "core/KivoUtilityScene.h"
#include "screens/decoration/UIDecoShop.h"
#include "screens/decoration/UIDecoShopDP.h"
#include "screens/hud/UIMain.h"
#include "state/KivoGameData.h"
#include "ui/lists/CellList.h"

void UIDecoShop::initGuideTutorial() {
    using GuideTutorial::boxOf, GuideTutorial::kUp;
    auto* tutorial = GuideTutorialManager::getInstance();
    const auto toTop = &GuideTutorialManager::toTop;
    const auto topTab = [this](size_t tab) { return boxOf(tab < m_topTabs.size() ? m_topTabs[tab].button : nullptr); };

    const bool teachesStands = tutorial->isRunning(GuideTutorial::kStand);
    if (teachesStands || tutorial->isRunning(GuideTutorial::kDisplay)) {
        const int row = teachesStands ? 3 : 6, tab = teachesStands ? 0 : 1;
        const auto choose = [this, tab] { setSelectedTopIdx(tab); };
        // The second kind of the tab is taught, or where that is not sold, the first one there is.
        const auto taught = [this, tab] {
            int slot = 1;
            for (int i = 8; i >= 0 && !isSold(tab, 1); --i)
                if (isSold(tab, i)) slot = i;
            return slot;
        };
        const auto firstCell = [this] { return m_list ? dynamic_cast<UIDecoShopDP*>(m_list->getItemIdx(0)) : nullptr; };
        tutorial->setObject(
            FurnitureStep::hearAboutTab,
            {.row = row, .part = 2, .target = topTab(static_cast<size_t>(tab)), .arrow = kUp, .prepared = toTop});
        tutorial->setObject(FurnitureStep::chooseTab,
                            {.target = topTab(static_cast<size_t>(tab)), .arrow = kUp, .completed = {this, choose}});
        tutorial->setObject(
            FurnitureStep::chooseKind,
            {.target = {this, [this, taught] { return m_botTabs[static_cast<size_t>(taught())].button->worldBox(); }},
             .arrow = kUp,
             .completed = {this, [this, taught] { selectBottom(taught()); }}});
        tutorial->setObject(FurnitureStep::choosePiece,
                            {.target = {this, [firstCell] { return firstCell() ? firstCell()->worldBox() : Rect{}; }},
                             .offset = {0, -20},
                             .completed = {this, [this, tutorial, firstCell] {
                                               tutorial->pause();  // decoration mode goes on with it
                                               if (const auto* cell = firstCell()) onBtnDPAction(cell->item());
                                           }}});
    } else if (tutorial->isRunning(GuideTutorial::kPackCenter)) {
        const auto leave = [this] {
            constexpr int kNextStoryLevel = 10, kGoOnWithStory = -4;
            onBtnX();
            if (UIMain* hud = KivoUtility::getUIMain(); hud && KivoGameData::sharedData()->getM_level() == kNextStoryLevel)
                hud->initGuideStory(kGoOnWithStory);
        };
        tutorial->setObject(StorageStep::hearAboutTab, {.row = 10, .part = 3, .prepared = toTop});
        tutorial->setObject(StorageStep::chooseTab,
                            {.target = topTab(5), .arrow = kUp, .completed = {this, [this] { setSelectedTopIdx(5); }}});
        tutorial->setObject(StorageStep::seeStorage, {.row = 10, .part = 4});
        tutorial->setObject(
            StorageStep::openStorage,
            {.target = boxOf(element("btn_myitem")), .arrow = kUp, .completed = {this, &UIDecoShop::onBtnMove}});
        tutorial->setObject(StorageStep::hearAboutPlacing, {.row = 10, .part = 5, .delay = 2});
        tutorial->setObject(StorageStep::hearAboutSelling, {.row = 10, .part = 6});
        tutorial->setObject(StorageStep::farewell, {.row = 10, .part = 7});
        tutorial->setObject(StorageStep::closeShop,
                            {.target = boxOf(element("btn_close")), .arrow = kUp, .completed = {this, leave}});
    } else {
        return;
    }
    tutorial->resume();
}
