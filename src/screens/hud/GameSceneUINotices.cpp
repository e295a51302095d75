// Notices above the shop, and buttons for offers that end.
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/Random.h"
#include "engine/Settings.h"
#include "map/FloorNews.h"
#include "map/FloorView.h"
#include "map/GameScene.h"
#include "map/icons/CIconFurnitureStandMng.h"
#include "network/KivoSendData.h"
#include "screens/decoration/PopupDPItemQuickSell.h"
#include "screens/friends/CareManager.h"
#include "screens/games/ConfuseFightManager.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/PopupMainNotice.h"
#include "screens/hud/UIMain.h"
#include "screens/recipes/UIDisplay.h"
#include "screens/shop/PopupAttendance.h"
#include "screens/staff/PopupParttime.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/NoticeDataManager.h"
#include "state/PlayerNews.h"
#include "state/furniture/StandBuffDataManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/levels/LevelUpManager.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerOffers.h"
#include "state/quests/DWMQuestManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/MainIconManager.h"
#include "ui/Popups.h"

namespace act = engine::act;

namespace {

// The banner waits kBannerUp above its resting place, and takes kBannerSeconds for the way down
// and again for the way up.
constexpr float kBannerSeconds = 0.35f, kBannerShown = 2, kBannerUp = 100;
constexpr float kBarWidth = 640, kBarHeight = 25, kGlideSeconds = 2;
constexpr float kBubbleSeconds = 10;
constexpr Color kBrown{66, 35, 18, 255};           // around bright letters, for the shop shines through
// Both points share x, so the button drops straight down by 103.
constexpr Point kFairyHidden{320, 395}, kFairyShown{320, 292};

}  // namespace

// Ties news from the floor and the player's data to the HUD. initWithScene calls it once; a second
// call would register the handlers again. OrderCovered is not here, as initWithScene hears it
// itself.
void GameSceneUI::listen() {
    news::hear<LiveNoticeDue>({this, &GameSceneUI::showLiveNoticeBg});
    news::hear<AchievementReached>({this, [this] { aniShowMainTopNotice(kNoticeAchievement); }});
    news::hear<PhotoChanged>({this, [this] { showUserPhoto(nullptr); }});
    news::hear<GoodsWanted>({this, [](const GoodsWanted& wanted) { UIDisplay::open(wanted.stand); }});
    news::hear<BagChanged>({this, [] { CIconFurnitureStandMng::sharedMng()->offerWhatIsLeft(); }});
    news::hear<SaleTapped>({this, [](const SaleTapped& tapped) {
                                openPopup(new PopupDPItemQuickSell(tapped.piece), {.tag = Tag::question});
                            }});
    news::hear<HelpWanted>({this, [](const HelpWanted& wanted) {
                                // Several guests may want help at once, but a popup that is
                                // already open is left as it is.
                                if (!findOnFloor<PopupParttime>())
                                    openPopup(new PopupParttime(&wanted.balloon), {.tag = Tag::partTimer});
                            }});
    news::hear<CareDone>(
        {this, [](const CareDone& care) { CareManager::getInstance()->onCompleteCareIconProgress(&care.balloon); }});
    news::hear<GuestsQuarrel>({this, [] { ConfuseFightManager::getInstance()->startFight(); }});
    news::hear<MakingBegins>({this, [this](const MakingBegins& making) { SetUIDailyMakeMode(making.recipe); }});
    news::hear<MakingEnds>({this, &GameSceneUI::RemoveUIDailyMakeMode});
    news::hear<BonusesDue>({this, [this](const BonusesDue& due) {
                                Callback<> next;  // one board opens after the other
                                // Each step wraps the callback built so far, so the last kind
                                // opens first. Kinds 1, 2, 3 give board 3, which leads to 2, then
                                // to 1, whose own callback is empty.
                                for (int kind : due.kinds)
                                    next = {this, [kind, next] { PopupAttendance::open(kind, next); }};
                                next();
                            }});
    news::hear<LevelSeen>({this, &GameSceneUI::removeMainTopNotice});
    news::hear<MercExpBoostKnown>({this, [this] {
                                       // The news may arrive with a boost that is already over,
                                       // and then no icon is made.
                                       if (StandBuffDataManager::getInstance()->isOnBoost()) createBoostIcon();
                                   }});
    // The button follows the state of the offer: it is made anew while the offer stands and
    // removed once it does not.
    news::hear<FirstOfferChanged>({this, [this] {
                                       if (PlayerOffers::sharedData()->get_StateFirstBuy()) createFairySecretShop();
                                       else removeFairySecretShop();
                                   }});
}

// --- The banner that drops down

void GameSceneUI::setMainTopNotice(int, int) {
    // Makes the banner once and ignores both numbers. Until this has run, the show and hide
    // methods below do nothing.
    if (m_topNotice) return;
    m_topNotice = make<PopupMainNotice>();
    m_scene->add(m_topNotice, Z::top, Tag::topNotice);
    // The resting place is read before the banner is raised, because the animations move to it and
    // back from it.
    m_topNoticePos = m_topNotice->position();
    m_topNotice->setY(m_topNoticePos.y + kBannerUp);
}

// Slides the banner down, then lets removeMainTopNotice wait and send it up again: 0.35 seconds
// down, 2 at rest and 0.35 up make 2.7 in all. An order notice is dropped below the first level
// for orders, and leaves a running banner as it was.
void GameSceneUI::aniShowMainTopNotice(eMAIN_NOTICE_TYPE kind) {
    if (!m_topNotice) return;
    m_topNotice->setHiding(false);
    if (kind == kNoticeOrder && PlayerMoney::sharedData()->getM_level() < FournitureMissionDataManager::kFirstLevel)
        return;
    m_topNotice->setType(kind);
    // Ends the wait or the way up of an earlier notice, which would otherwise pull this one away
    // too soon.
    m_topNotice->stopActions();
    m_topNotice->run(act::sequence(
        {act::moveTo(kBannerSeconds, m_topNoticePos), act::call({this, &GameSceneUI::removeMainTopNotice})}));
    // Noted only when the order banner really comes down, since the level check above returns
    // before this.
    if (kind == kNoticeOrder) engine::settings::set("ORDER_NOTICE", true);
}

// Despite its name it keeps the banner object and only starts the wait before it slides up. Waits
// already running are not stopped; the first to end calls aniHideMainTopNotice, which stops the
// others.
void GameSceneUI::removeMainTopNotice() {
    if (!m_topNotice) return;
    m_topNotice->setHiding(false);
    m_topNotice->run(act::sequence({act::delay(kBannerShown), act::call({this, &GameSceneUI::aniHideMainTopNotice})}));
}

void GameSceneUI::aniHideMainTopNotice() {
    if (!m_topNotice) return;
    m_topNotice->stopActions();
    // The target is reckoned from the stored resting place, not from where the banner is now, so
    // hiding it twice does not push it higher.
    m_topNotice->run(act::sequence({act::moveTo(kBannerSeconds, m_topNoticePos + Point{0, kBannerUp}),
                                    act::call({m_topNotice.get(), [banner = m_topNotice.get()] {
                                                   banner->setHiding(false);
                                               }})}));
}

// --- The bar on which notices run

void GameSceneUI::createLiveNoticeBar() {
    m_liveNoticeBar = make<engine::ColorLayer>(Color{166, 166, 166, 255}, Size{kBarWidth, kBarHeight});
    m_liveNoticeBar->setPosition(0, 302.5f);
    m_liveNoticeBar->setOpacity(100);
    // Starts hidden, as showLiveNoticeBg makes it visible when there is a notice to run.
    m_liveNoticeBar->setVisible(false);
    m_scene->add(m_liveNoticeBar, Z::top);
}

void GameSceneUI::showLiveNoticeBg() {
    // A strip means that a notice is still running. A new one then has to wait, and
    // hideLiveNoticeBg asks for it afterwards.
    if (!m_liveNoticeBar || m_liveNoticeStrip) return;
    const LiveNoticeData* notice = NoticeDataManager::getInstance()->getLiveNoticeDataOne();
    if (!notice) return;
    // Kept so that hideLiveNoticeBg can report which notice has been shown.
    m_liveNoticeId = notice->id;
    m_liveNoticeBar->setVisible(true);
    m_liveNoticeStrip = make<Node>();
    TextLook look{.size = 14, .color = notice->titleColor, .outline = 1, .outlineColor = kBrown, .anchor = {0, 0}};
    const Label* title = addText(m_liveNoticeStrip, MakeStr("[%s] ", notice->title), points(0, 0), look);
    // The text begins where the title ends, and the colour in the shared look is changed between
    // the two.
    const float titleWidth = title->size().width;
    look.color = notice->textColor;
    const Label* text = addText(m_liveNoticeStrip, notice->text, points(titleWidth, 0), look);
    const float width = titleWidth + text->size().width, y = (kBarHeight - title->size().height) / 2;
    // The strip starts 20 beyond the right edge of the bar and ends a full width left of it, out
    // of sight at both ends.
    const Point start{kBarWidth + 20, y}, end{-width, y};
    m_liveNoticeStrip->setPosition(start);
    m_liveNoticeBar->add(m_liveNoticeStrip);

    const auto seconds = static_cast<float>(notice->seconds);
    engine::Action* done = act::call({this, &GameSceneUI::hideLiveNoticeBg});
    // A strip wider than the bar runs across twice, each run lasting the notice's seconds. A
    // narrower one glides to the middle, rests for those seconds and glides out. With a width of
    // 400 it goes from 660 to 120, then to -400.
    m_liveNoticeStrip->run(
        width > kBarWidth
            ? act::sequence({act::moveTo(seconds, end), act::place(start), act::moveTo(seconds, end), done})
            : act::sequence({act::moveTo(kGlideSeconds, {(kBarWidth - width) / 2, y}), act::delay(seconds),
                             act::moveTo(kGlideSeconds, end), done}));
}

// Ends the running notice, from the strip's last action or from outside, and goes on to the next.
// The strip pointer must be null before showLiveNoticeBg is called, or that would return at once.
// The chain ends when no notice is handed out.
void GameSceneUI::hideLiveNoticeBg() {
    if (!m_liveNoticeStrip) return;
    m_liveNoticeBar->setVisible(false);
    m_liveNoticeStrip->removeFromParent();
    m_liveNoticeStrip = nullptr;
    // Reported before the next notice is asked for. The id falls back to -1, which stands for
    // none.
    NoticeDataManager::getInstance()->setLiveNoticeIsShow(std::exchange(m_liveNoticeId, -1));
    showLiveNoticeBg();
}

// --- Bubbles about lent mercenaries

void GameSceneUI::showBubble(Node* bubble) {
    // Works as a switch: calling it for a visible bubble hides it. A bubble that appears hides
    // itself after kBubbleSeconds, and null is ignored.
    if (!bubble) return;
    bubble->setVisible(!bubble->isVisible());
    if (bubble->isVisible()) bubble->run(act::sequence({act::delay(kBubbleSeconds), act::hide()}));
}

// True picks the bubble on the main HUD, false the one that belongs to the menu.
void GameSceneUI::showMercRequest(bool left) {
    if (m_uiMain) showBubble(left ? m_uiMain->m_spMercRequestBubble : m_uiMain->m_spMenuMercRequestBubble);
}

void GameSceneUI::showMercCameBack(bool left) {
    if (!m_uiMain) return;
    // Two bubbles may stand on the left at once, so this one moves up from 57 to 114 when the
    // request bubble is due as well.
    if (left && m_uiMain->m_spMercComebackBubble)
        m_uiMain->m_spMercComebackBubble->setPosition(
            60, MercenaryRentalManager::getInstance()->showReqBubble() ? 114.0f : 57.0f);
    showBubble(left ? m_uiMain->m_spMercComebackBubble : m_uiMain->m_spMenuMercComebackBubble);
}

// Called by showMenu when the menu closes. Both bubbles may be due, and each goes through the
// switch in showBubble.
void GameSceneUI::showRentalBubbles() {
    if (MercenaryRentalManager::getInstance()->showReqBubble()) showMercRequest(true);
    if (MercenaryRentalManager::getInstance()->showBackBubble()) showMercCameBack(true);
}

// --- The boost of what mercenaries learn

void GameSceneUI::createBoostIcon() {
    auto* icons = MainIconManager::getInstance();
    if (!m_boostButton) {
        m_boostButton = cUIButtonAction::createButton("UI_Resources_brask/Image_Main/btn_booster.png");
        // Without a button there is no label, and updateBoostIcon uses the label unchecked, so the
        // timer must not start.
        if (!m_boostButton) return;
        m_boostButton->setPosition(135, 300);
        m_boostButton->setTapHandler({this, &GameSceneUI::onBtnMercBoost});
        icons->insertIcon(m_boostButton, MainIconManager::topLeft, Z::panel);
        // These zeros stand until updateBoostIcon writes the time left. The label is a child of
        // the button and goes with it.
        m_boostLabel = addText(m_boostButton, "00:00:00", points(m_boostButton->size().width / 2, 1),
                               {.size = 8,
                                .color = engine::kWhite,
                                .outline = 1,
                                .outlineColor = {66, 35, 18, 170},
                                .anchor = {0.5f, 1}});
    }
    if (!m_boostTip) {
        m_boostTip = KivoUtility::spriteWithFile("UI_Resources_brask/Image_Main/tip_booster");
        // The tip may be missing without harm: the button still works, and onBtnMercBoost then
        // does nothing.
        if (m_boostTip) {
            m_boostTip->setAnchor({0, 0});
            m_boostTip->setPosition(155, 277.5f);
            m_boostTip->setVisible(false);
            addText(
                m_boostTip, textOf("GAMESCENEUI_BOOST"), part(0.53, 0.48),
                {.size = 9, .color = engine::kWhite, .lineHeight = 25, .maxWidth = m_boostTip->size().width * 0.86f});
            icons->insertIcon(m_boostTip, MainIconManager::topLeft, Z::panel);
        }
    }
    every(1, {this, &GameSceneUI::updateBoostIcon});
}

// Runs each second and clears up after itself: once no time is left it stops its own timer and
// takes button and tip away, so that createBoostIcon can make them again.
void GameSceneUI::updateBoostIcon() {
    const auto left = static_cast<int>(StandBuffDataManager::getInstance()->getMercExpBoostRemainTime());
    if (left <= 0) {
        stopTimer({this, &GameSceneUI::updateBoostIcon});
        MainIconManager::getInstance()->deleteIcon(m_boostButton);
        MainIconManager::getInstance()->deleteIcon(m_boostTip);
        m_boostButton = nullptr, m_boostTip = nullptr;
        return;
    }
    // Seconds are dropped. 93784 seconds give 1 day, 26 % 24 = 2 hours and 1563 % 60 = 3 minutes.
    // In the last minute a running boost reads as zero hours and zero minutes.
    const int days = left / 86400, hours = left / 3600 % 24, minutes = left / 60 % 60;
    m_boostLabel->setText(days == 0 ? translated("%02d시간%02d분", hours, minutes)
                                    : translated("%02d일%02d시간%02d분", days, hours, minutes));
}

void GameSceneUI::onBtnMercBoost() {
    if (m_boostTip) m_boostTip->setVisible(!m_boostTip->isVisible());
}

// --- The offer before the first purchase

void GameSceneUI::createFairySecretShop() {
    // A button from before is removed, so the chance below is drawn anew for each call.
    removeFairySecretShop();
    m_fairySecretShopButton = cUIButtonAction::createButton("UI_Resources_Q/Image_Shop_Cash/first_item_icon.png");
    if (!m_fairySecretShopButton) return;
    m_fairySecretShopButton->setPosition(kFairyHidden);
    m_fairySecretShopButton->setVisible(false);
    m_fairySecretShopButton->setTapHandler({this, &GameSceneUI::onBtnFairySecretShop});
    MainIconManager::getInstance()->insertIcon(m_fairySecretShopButton, MainIconManager::top, Z::panel);
    const float rate = engine::toFloat(KivoRuleData::sharedData()->getFairySecretShopRate());
    // A rate of 0.3 shows the button when the random number is 30 or less. Otherwise it stays
    // among the icons, unseen, until setVisibleFairySecretShop(true) is called.
    if (rate * 100 >= static_cast<float>(randomPercent())) setVisibleFairySecretShop(true);
}

void GameSceneUI::setVisibleFairySecretShop(bool visible) {
    if (!m_fairySecretShopButton) return;
    // Once the offer is gone, a call to show or hide it removes the button altogether.
    if (!PlayerOffers::sharedData()->get_StateFirstBuy()) return removeFairySecretShop();
    m_fairySecretShopButton->stopActions();
    m_fairySecretShopButton->setVisible(visible);
    // Place and opacity go back to the start, so each showing begins alike. It waits a second,
    // then fades in while it drops to kFairyShown.
    m_fairySecretShopButton->setPosition(kFairyHidden);
    m_fairySecretShopButton->setOpacity(0);
    if (visible)
        m_fairySecretShopButton->run(
            act::sequence({act::delay(1), act::together({act::fadeIn(1), act::moveTo(1, kFairyShown)})}));
}

// The button is hidden, not removed, so it can be shown again as long as the offer stands.
void GameSceneUI::onBtnFairySecretShop() {
    KivoSendData::callGetPackageItem(kOpenFirstOffer);
    setVisibleFairySecretShop(false);
}

void GameSceneUI::removeFairySecretShop() {
    if (m_fairySecretShopButton) MainIconManager::getInstance()->deleteIcon(m_fairySecretShopButton);
    m_fairySecretShopButton = nullptr;
}

// --- Some of it on the tour

namespace {

// Draws nothing itself; it makes the HUD's own banner come down, provided setMainTopNotice has
// made one.
class Banner : public Node {
public:
    explicit Banner(GameScene& scene) { scene.getGameUI()->aniShowMainTopNotice(kNoticeAchievement); }
};

// A boost, and the offer for the first purchase.
class TimedButtons : public Node {
public:
    explicit TimedButtons(GameScene& scene) : m_hud(scene.getGameUI()) {
        // The end must lie ahead, or the first tick of updateBoostIcon would take the icon away.
        // 5000 seconds read as 1 hour and 23 minutes.
        StandBuffDataManager::getInstance()->setMercExpBoostEnd(KivoUtility::getCurrentTimeSecond() + 5000);
        m_hud->createBoostIcon();
        m_hud->onBtnMercBoost();
        // Must come before the two calls below, because setVisibleFairySecretShop removes the
        // button if the state is not set.
        PlayerOffers::sharedData()->set_StateFirstBuy(true);
        m_hud->createFairySecretShop();
        // Shows the button whatever the chance in createFairySecretShop decided.
        m_hud->setVisibleFairySecretShop(true);
    }
    // Undoes what the constructor set. The boost icon is not removed here: with its end far in the
    // past, the next tick of updateBoostIcon finds no time left and clears it.
    void onExit() override {
        constexpr int kLongAgo = 1;
        StandBuffDataManager::getInstance()->setMercExpBoostEnd(kLongAgo);
        PlayerOffers::sharedData()->set_StateFirstBuy(false);
        m_hud->removeFairySecretShop();
        Node::onExit();
    }

private:
    // Held here because onExit still needs the HUD.
    Ptr<GameSceneUI> m_hud;
};

// A notice that runs in from the right, and stands in the middle for a while.
class LiveNotice : public Node {
public:
    explicit LiveNotice(GameScene& scene) : m_hud(scene.getGameUI()) {
        // The notice runs from a second ago to a minute ahead, so the present moment lies within
        // its time.
        const int64_t now = PlayerClock::sharedData()->get_totalsecond();
        NoticeDataManager::getInstance()->setLiveNoticeData({.id = kId,
                                                             .title = "Town",
                                                             .text = "The fair opens on Sunday. Bring your best bread!",
                                                             .titleColor = {255, 220, 90, 255},
                                                             .textColor = engine::kWhite,
                                                             .start = now - 1,
                                                             .end = now + 60});
        m_hud->showLiveNoticeBg();
    }
    void onExit() override {
        // Also reports the notice as shown, after which another one that is waiting may start.
        m_hud->hideLiveNoticeBg();
        Node::onExit();
    }

private:
    static constexpr int kId = 9000;
    Ptr<GameSceneUI> m_hud;
};

TourStop stops[] = {{"notices", viewFloor<Banner>, 0.9f},
                    {"live notice", viewFloor<LiveNotice>, 2.5f},
                    {"timed buttons", viewFloor<TimedButtons>, 2.2f}};

}  // namespace
