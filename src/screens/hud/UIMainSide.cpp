// The main HUD's side menu, the inn panel, the balloons with friends' profiles, and the recommender.
#include "core/KivoSoundManager.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoSprite.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Widget.h"
#include "map/FloorView.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/friends/CareManager.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "state/friends/tFriendInfo.h"
#include "state/player/PlayerFriends.h"
#include "ui/KivoSpriteTouch.h"
#include "ui/MainIconManager.h"
#include "ui/Popups.h"
#include "ui/tutorial/GuideTutorialManager.h"

// Flips the menu by handing the HUD the opposite of what MainIconManager reports, so no open flag
// is kept here. The sound plays even when there is no HUD to show a menu on.
void UIMain::onClickMenu() {
    if (auto* hud = KivoUtility::getGameSceneUI()) hud->showMenu(!MainIconManager::getInstance()->isMenuShown());
    playSound(21);
}

void UIMain::closeMenu() { MainIconManager::getInstance()->showMenu(false); }

// Visibility serves as the panel's open state. A tap during a slide still deselects the buttons,
// but both slide methods refuse while an action runs, so the panel keeps its course.
void UIMain::onBtnInnUI() {
    if (!m_nodeInnPanel) return;
    for (const auto& entry : m_nodeInnPanel->children())
        if (auto* button = dynamic_cast<KivoSpriteTouch*>(entry.get())) button->setUnselected();
    constexpr float kSeconds = 0.4f;
    m_nodeInnPanel->isVisible() ? closeInnUIAction(kSeconds) : openInnUIAction(kSeconds);
}

void UIMain::openInnUIAction(float seconds) {
    if (!m_nodeInnPanel || m_nodeInnPanel->isVisible() || m_nodeInnPanel->runningActions()) return;
    m_nodeInnPanel->setVisible(true);
    m_nodeInnPanel->run(engine::act::moveBy(seconds / 2, {-innPanelWay(), 0}));
}

void UIMain::closeInnUIAction(float seconds) {
    if (!m_nodeInnPanel || !m_nodeInnPanel->isVisible() || m_nodeInnPanel->runningActions()) return;
    // Hiding comes last in the sequence, so the panel stays visible while it slides out and counts
    // as closed only at the end.
    m_nodeInnPanel->run(
        engine::act::sequence({engine::act::moveBy(seconds / 2, {innPanelWay(), 0}), engine::act::hide()}));
}

// Callers check m_nodeInnPanel first, since it is used here unchecked. A panel 300 wide with a
// button of 60 travels 300 - 60 + 5 = 245. Opening and closing share this distance, which brings
// the panel back to where it began.
float UIMain::innPanelWay() const {
    return m_nodeInnPanel->size().width - (m_btnInnUI ? m_btnInnUI->size().width : 0) + 5;
}

void UIMain::showProfiles(bool show) {
    CareManager::getInstance()->showProfiles(show, m_btnProfileOn, m_btnProfileOff);
}

void UIMain::onBtnRecommend() {
    if (GuideTutorialManager::getInstance()->getIsRun()) return;
    if (const tFriendInfo* friendly = PlayerFriends::sharedData()->getM_Recommender()) {
        openPopup(new PopupXmlOneButton(PopupXmlOneButton::kRecommender,
                                        {.value = friendly->nUserID, .text = friendly->szNickName}),
                  {.tag = Tag::recommender});
        return;
    }
    // With no recommender to show, the button and its arrow have no more use and disappear.
    if (m_btnRecommender) m_btnRecommender->setVisible(false);
    if (m_spRecommenderArrow) m_spRecommenderArrow->setVisible(false);
}

void UIMain::showRecommender(bool show) {
    if (m_btnRecommender) m_btnRecommender->setVisible(show);
    if (!m_spRecommenderArrow) return;
    // Stopping the swing halfway leaves the arrow off its place, so it is put back before a new
    // swing starts. Without this, repeated calls would make it drift.
    m_spRecommenderArrow->stopActions();
    m_spRecommenderArrow->setPosition(m_posRecommender);
    m_spRecommenderArrow->setVisible(show);
    if (!show) return;
    namespace act = engine::act;
    // On a window 960 wide the arrow swings 60 to the left and back. One round lasts 1.5 seconds,
    // and its two moves cancel out.
    const float way = engine::app().windowSize().width / 16;
    m_spRecommenderArrow->run(act::forever(
        act::sequence({act::delay(0.5f), act::moveBy(0.5f, {-way, 0}), act::moveBy(0.5f, {way, 0})})));
}

// --- On the tour

namespace {

// The node's lifetime is the menu's: building it opens the menu, and leaving the stage closes it
// again.
class SideMenu : public Node {
public:
    explicit SideMenu(GameScene&) { show(true); }
    void onExit() override {
        show(false);
        Node::onExit();
    }

private:
    static void show(bool open) {
        if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->showMenu(open);
    }
};

class BottomMenu : public Node {
public:
    // onClickMenu toggles, so this opens the menu only if it was closed before.
    explicit BottomMenu(GameScene&) {
        if (UIMain* hud = KivoUtility::getUIMain()) hud->onClickMenu();
    }
    void onExit() override {
        if (UIMain* hud = KivoUtility::getUIMain()) hud->closeMenu();
        Node::onExit();
    }
};

// Friends wait for the player: for his thanks, for a hero of his, and with one that comes back.
class FriendsWait : public Node {
public:
    explicit FriendsWait(GameScene&) { toggle(true); }
    void onExit() override {
        toggle(false);
        Node::onExit();
    }

private:
    static void toggle(bool wait) {
        GameSceneUI* hud = KivoUtility::getGameSceneUI();
        if (!hud || !hud->getUIMain()) return;
        hud->getUIMain()->showRecommender(wait);
        hud->showMercRequest(true);
        hud->showMercCameBack(true);
    }
};

TourStop stop{"side menu", viewFloor<SideMenu>};
TourStop friends{"friends wait", viewFloor<FriendsWait>};
TourStop menu{"menu of the shop", viewFloor<BottomMenu>};

}  // namespace
