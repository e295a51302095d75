// The main HUD's numbers, the marks on its buttons, and the bubbles that a tap opens.
#include <algorithm>
#include <array>
#include <utility>

#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoSprite.h"
#include "data/StringDefineDataManager.h"
#include "data/levels/LevelExpManager.h"
#include "engine/Action.h"
#include "engine/Label.h"
#include "engine/Widget.h"
#include "map/CIsometricMap.h"
#include "map/DecoPop.h"
#include "map/FloorView.h"
#include "map/GameScene.h"
#include "screens/dialogs/PopupLv8Delivery.h"
#include "screens/dialogs/PopupPopInfo.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "state/market/MarketItemDataManager.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "state/mercenary/WorldMapDataManager.h"
#include "state/orders/EventFournitureDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerVisit.h"
#include "state/quests/DWMQuestManager.h"
#include "state/staff/ClerkInven.h"
#include "ui/MadeInCode.h"
#include "ui/MainIconManager.h"
#include "ui/Popups.h"

namespace {

// Brings the main HUD up to date with the player's state: the numbers on top, the level and its
// gauge, the marks on the buttons and the bubbles. Several updates remember what they last showed
// and return early when it is unchanged, so they can be called often without rebuilding texts or
// restarting animations. Notices flow through updateMainNewIcon, which sets the mark on each
// button and lets showMenuMark sum them up for the menu as a whole. Most widgets may be missing,
// and their updates are then skipped.
engine::Action* bob() {  // up and down, for ever
    // The two halves cancel out, 5 up and 5 down, so after each round of one second the mark is
    // back where it began and doesn't drift.
    const auto halfway = [](float by) { return engine::act::moveBy(0.5f, {0, by}); };
    return engine::act::forever(engine::act::sequence({halfway(5), halfway(-5)}));
}

// Takes null, so callers can pass marks that were not made.
void show(Node* mark, bool visible) {
    if (mark) mark->setVisible(visible);
}

}  // namespace

Label* UIMain::initTopInfoLb(Sprite* plate) {
    const Size size = plate->size();
    // Anchored at its right end, 11 points from the plate's edge: on a plate 100 wide the number
    // ends at 89 and grows to the left as it gets longer.
    Label* label = addText(plate, "0", points(size.width - 11, size.height / 2),
                           {.size = 12, .color = {239, 238, 192, 255}, .anchor = {1, 0.5f}});
    MainIconManager::getInstance()->insertIcon(plate, MainIconManager::top, 0);
    return label;
}

void UIMain::updateTopLabels() {
    auto* data = PlayerMoney::sharedData();
    GameScene* floor = KivoUtility::getGameScenePtr();
    CIsometricMap* map = floor ? floor->getM_isometricManager() : nullptr;
    const int shownFloor = map ? map->m_focusedFloor : 0;
    // The order has to match m_topInfo, which is read with the same index, and kDecoPoint has to
    // name the second entry.
    const int64_t now[] = {data->getFame(), PlayerFloors::sharedData()->getMyDecoPoint(shownFloor), data->getM_gold(),
                           data->getM_cash()};
    updateDecoGauge(now[kDecoPoint], shownFloor);
    updateLevel();
    for (size_t i = 0; i < m_topInfo.size(); ++i) {
        auto& [label, shown] = m_topInfo[i];
        // Without a label the remembered value is left alone, so the number is written once there
        // is a label.
        if (!label || shown == now[i]) continue;
        shown = now[i];
        // 999,999,999 is still written out as a price; from 1,000,000,000 on the shortened form is
        // used.
        constexpr int64_t kLong = 1'000'000'000;
        label->setText(shown < kLong ? KivoUtility::getPriceString(shown) : KivoUtility::getPriceKChangeString(shown));
    }
}

// How far the decoration is from all that counts at the player's level.
void UIMain::updateDecoGauge(int64_t points, int shownFloor) {
    const GameScene* floor = KivoUtility::getGameScenePtr();
    const DecoPop* popularity = floor ? floor->decoPop() : nullptr;
    // Points alone are not enough as a key: the same points at another level or on another floor
    // must redraw the gauge.
    const std::array<int64_t, 3> now{points, PlayerMoney::sharedData()->getM_level(), shownFloor};
    // Without a DecoPop nothing is remembered, so a later call tries again.
    if (!popularity || m_decoShown == now) return;
    m_decoShown = now;
    const int most = popularity->getPopPointMax();
    // The maximum passed on is at least 1. If none is known, 30 points and a maximum of 0 become
    // show(0, 1), an empty gauge.
    m_decoGauge.show(most > 0 ? static_cast<double>(points) : 0, std::max(most, 1));
}

void UIMain::updateLevel() {
    const PlayerMoney& player = *PlayerMoney::sharedData();
    const std::array<int64_t, 2> now{player.getM_level(), player.getM_Exp()};
    // Stores the new values in the same step as it compares them, so whatever follows runs once
    // for each change of level or experience.
    if (std::exchange(m_levelShown, now) == now) return;
    if (m_lbLevel) m_lbLevel->setText(std::to_string(player.getM_level()));
    const LevelExpData* row = LevelExpManager::getInstance()->getItemByLevel(player.getM_level());
    if (!row) return;
    // Guards the division below: a row that needs 0, or negative experience, gives an empty gauge.
    const bool isHighest = player.amIMaxLevel(), counts = player.getM_Exp() >= 0 && row->exp > 0;
    setExpString(isHighest
                     ? textOf("HIGHEST_LEVEL")
                     : KivoUtility::getPriceString(player.getM_Exp()) + "/" + KivoUtility::getPriceString(row->exp));
    // At the highest level the gauge is full whatever the experience. Otherwise 50 of 200 gives
    // 25; the casts keep the fraction that whole numbers would lose.
    if (m_ptExpGauge)
        m_ptExpGauge->setPercentage(isHighest ? 100
                                    : counts
                                        ? 100 * static_cast<float>(player.getM_Exp()) / static_cast<float>(row->exp)
                                        : 0);
}

void UIMain::setPostNewMark(int newPosts) { show(m_spPostNew, newPosts >= 1); }

// May be called again with the same value: m_btnMercArrived tells whether the balloon is there, so
// a second true adds no other one and a second false finds nothing to remove.
void UIMain::setPostNewMercenary(bool on) {
    if (!on) {
        if (m_btnMercArrived) m_btnMercArrived->removeFromParent();
        // Must be cleared with the removal, or the next call would take the old pointer for a
        // balloon that still stands.
        m_btnMercArrived = nullptr;
        return;
    }
    if (m_btnMercArrived || !m_btnPostbox) return;
    m_btnMercArrived = KivoUtility::buttonWithFile("UI_Resources_Q/Image_etc/balloon_S.png");
    if (!m_btnMercArrived) return;
    m_btnMercArrived->setAnchor({0, 0});
    // The factor lifts it clear of the button: over a post box 50 high the balloon starts at 55.
    m_btnMercArrived->setPosition(0, m_btnPostbox->size().height * 1.1f);
    m_btnPostbox->add(m_btnMercArrived);
    addPicture(m_btnMercArrived, "UI_Resources_Q/Image_etc/icon_order.png", points(22, 31));
    addText(m_btnMercArrived, textOf("S_MERC_HAS_BEEN_ARRIVED"), points(37, 31),
            {.size = 10, .color = {67, 53, 33, 255}, .anchor = {0, 0.5f}});
    // The balloon acts as the post box does, and onBtnPostbox then takes the balloon away.
    m_btnMercArrived->onClick({this, &UIMain::onBtnPostbox});
}

void UIMain::showDoors() {
    for (Door& door : m_doors) {
        const int level = door.level();
        const bool isClosed = PlayerMoney::sharedData()->getM_level() < level;
        // The sign doubles as the record of what is shown: closed with a sign, or open without
        // one, needs no work. A door that is open from the start thus keeps the picture it was
        // laid out with.
        if (isClosed == (door.sign != nullptr)) continue;
        std::string picture = door.picture;
        // Goes in before the last dot, so "door.png" becomes "door_later.png".
        if (isClosed) picture.insert(picture.rfind('.'), "_later");
        door.button->setPictures(addResourceRoot(picture));
        if (door.sign) door.sign->removeFromParent();
        door.sign = isClosed ? addText(door.button, textOf("OPENS_AT_LEVEL", level), part(0.5, 0.62),
                                       {.size = 10, .color = engine::kWhite, .onFoot = true})
                             : nullptr;
    }
}

void UIMain::updateMainNewIcon() {
    showDoors();
    // While the advertisement is visible it takes the place of the new mark on the same button.
    const bool adShows = m_spFournitureAd && m_spFournitureAd->isVisible();
    const bool isBoardOpen = PlayerMoney::sharedData()->getM_level() >= FournitureMissionDataManager::kFirstLevel;
    show(m_spFournitureNew, isBoardOpen && !adShows &&
                                (FournitureMissionDataManager::getInstance()->isNewMarksOn() ||
                                 EventFournitureDataManager::getInstance()->isNewMarksForEventOrder()));
    // Set before showMenuMark, which reads this flag together with the other three.
    m_isEmployeeNoticeOn = ClerkInven::getInstance()->canHire();
    showMenuMark();
    show(m_spDecoShopNote, m_isFurnitureNoticeOn);
    show(m_spMercenaryNote, m_isMercenaryNoticeOn || MercenaryRentalManager::getInstance()->hasPresent());
    show(m_spEmployeeNote, m_isEmployeeNoticeOn);
    show(m_spFloorNote, m_isFloorNoticeOn);
}

// What he has seen in the menu is no news any more; the next level may bring more of it.
void UIMain::showMenuMark() {
    // The position in this list is also the position in m_menuSeen, so a new notice needs a place
    // in both.
    const std::array<bool, 4> notices{m_isFurnitureNoticeOn, m_isMercenaryNoticeOn, m_isEmployeeNoticeOn,
                                      m_isFloorNoticeOn};
    const int level = PlayerMoney::sharedData()->getM_level();
    // Any change of level forgets what was seen, so notices that are still on count as news again.
    if (std::exchange(m_menuSeenAtLevel, level) != level) m_menuSeen = {};
    bool isNews = MercenaryRentalManager::getInstance()->hasPresent();  // until it is taken
    for (size_t i = 0; i < notices.size(); ++i) {
        // A notice counts as seen once it is on while the menu is open, and stays so after the
        // menu closes. Furniture seen at level 9 lights the mark again at level 10, if the notice
        // is still on.
        m_menuSeen[i] |= notices[i] && MainIconManager::getInstance()->isMenuShown();
        isNews |= notices[i] && !m_menuSeen[i];
    }
    show(m_spMenuNew, isNews);
}

void UIMain::updateKioskNewIcon() {
    if (!m_spKioskNew) return;
    // Each call flips the mark while something is sold out, so regular calls make it blink. With
    // nothing sold out it ends hidden, and a visible mark is hidden without asking the market.
    m_spKioskNew->setVisible(!m_spKioskNew->isVisible() && MarketItemDataManager::getInstance()->checkSoldOutItem());
}

void UIMain::setMtrlShopIcon(bool on) { show(m_spMtrlShopIcon, on); }

void UIMain::updateWorldMapIcon() {
    if (!m_spWorldMapWait) return;
    m_spWorldMapWait->setVisible(PlayerMoney::sharedData()->getM_level() >= WorldMapDataManager::kFirstLevel);
    auto* dungeons = WorldMapDataManager::getInstance();
    dungeons->checkOpenDungeon();
    dungeons->dungeonAttackEndProcess();           // heroes come home wherever the player is
    // Read after the two calls above, as opening dungeons and ending attacks can change the
    // answer.
    const int state = dungeons->getDungeonIconStatus();
    // Without this return each call would start the movement again from the beginning.
    if (state == m_nWorldMapIconState) return;
    m_nWorldMapIconState = state;

    // These values match the numbers that getDungeonIconStatus gives. For any other number the
    // picture stays as it was.
    enum { kWaiting, kAttackEnded, kNew };
    const char* picture = nullptr;
    if (state == kWaiting) picture = "UI_Resources_Q/Image_Common/balloon_wait_s.png";
    if (state == kAttackEnded) picture = "UI_Resources_Q/Image_Common/balloon_box_s.png";
    if (state == kNew) picture = "UI_Resources_Q/Image_Main/icon_new.png";
    if (picture) m_spWorldMapWait->setPicture(addResourceRoot(picture));

    // The movement is relative, so stopping it halfway leaves the icon off its place; that is why
    // the position is set anew before another run.
    m_spWorldMapWait->stopActions();
    const Size button = m_btnWorldMap->size();
    m_spWorldMapWait->setPosition(button.width * 0.05f, button.height * 0.4f);
    if (state == kAttackEnded) m_spWorldMapWait->run(bob());
}

void UIMain::updateDWMQuestState() {
    if (!m_btnMission) return;
    // Made at the first update and kept; if the picture could not be made, the next update tries
    // again.
    if (!m_spMissionNew) {
        m_spMissionNew = addPicture(m_btnMission, "UI_Resources_Q/Image_UI_Quest/quest_New_icon.png", part(0.82, 0.9));
        if (m_spMissionNew) m_spMissionNew->run(bob());
    }
    if (!m_spMissionCheck)
        m_spMissionCheck =
            addPicture(m_btnMission, "UI_Resources_Q/Image_order_guild/icon_check.png", part(0.94, 0.9));

    const auto* quests = DWMQuestManager::getInstance();
    const bool open = PlayerMoney::sharedData()->getM_level() >= quests->getOpenLevel();
    // Something finished outranks something new: the check mark and the new mark don't show
    // together, and below the opening level neither does.
    const bool done = open && (quests->isHaveCompleteQuest() || quests->isHaveCompleteAchieve());
    show(m_spMissionCheck, done);
    show(m_spMissionNew, open && !done && quests->isNew());
}

Node* UIMain::questColumn() const { return m_spMainQuestBg; }

// The argument is not used; each call toggles the bubble, if there is one.
void UIMain::setExpBubble(bool) {
    if (m_spExpBubble) toggleBubble(m_spExpBubble);
}

void UIMain::setExpString(const std::string& text) {
    for (const auto& label : {m_lbExp, m_lbExpGauge})
        if (label) label->setText(text);
}

void UIMain::toggleBubble(Node* bubble) {
    constexpr float kSeconds = 5;
    bubble->setVisible(!bubble->isVisible());
    // A bubble left alone hides by itself after five seconds; a tap before that hides it at once.
    if (bubble->isVisible()) bubble->run(engine::act::sequence({engine::act::delay(kSeconds), engine::act::hide()}));
}

void UIMain::setDecoBubble(bool reputation) {
    GameSceneUI* hud = KivoUtility::getGameSceneUI();
    if (auto* notice = findOnFloor<PopupLv8Delivery>()) notice->removeFromParent();  // it would lie over this
    // The two kinds have names of their own, so a second tap on the same one finds it by name and
    // adds no copy.
    const std::string name = reputation ? "pop_info2" : "pop_info";
    if (hud && !hud->child(name)) hud->add(make<PopupPopInfo>(reputation), 9999, name);
}

void UIMain::setEventIcon() {
    // Visible icons move up into the first places: if the second of three is hidden, the third
    // takes place 1. There must be at least as many places as visible icons.
    size_t next = 0;
    for (const auto& icon : m_vecEventIcons)
        if (icon->isVisible()) icon->setPosition(m_vecEventIconPos[next++]);
}

void UIMain::removeSecretShopIcon() { MainIconManager::getInstance()->deleteIcon(m_spSecretShop); }

// --- On the tour

namespace {

class Experience : public Node {
public:
    explicit Experience(GameScene&) { toggle(); }
    void onExit() override {
        toggle();
        Node::onExit();
    }

private:
    static void toggle() {
        // The bubble is reached through the HUD, which may be absent on entering or on leaving.
        if (UIMain* hud = KivoUtility::getUIMain()) hud->setExpBubble();
    }
};

TourStop stop{"experience", viewFloor<Experience>};

}  // namespace
