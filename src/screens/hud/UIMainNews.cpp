// What the main HUD listens to.
#include "core/News.h"
#include "engine/Widget.h"
#include "screens/arena/UIArenaResult.h"
#include "screens/arena/UIArenaStage.h"
#include "screens/daily/UIDailyDungeonStage.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "core/KivoUtilityScene.h"
#include "screens/friends/AlarmPopupVisitor.h"
#include "screens/friends/PopupRecentVisitor.h"
#include "screens/hud/UIMain.h"
#include "screens/notices/CLevelUpPopup.h"
#include "screens/shop/PopupPackage.h"
#include "state/KivoUtilityTime.h"
#include "state/PlayerNews.h"
#include "state/items/LaboratoryManager.h"
#include "state/friends/FriendNews.h"
#include "state/friends/cFriendManager.h"
#include "state/items/PostDataManager.h"
#include "state/levels/LevelUpManager.h"
#include "state/mercenary/ArenaManager.h"
#include "state/mercenary/ArenaNews.h"
#include "state/mercenary/DungeonNews.h"
#include "state/mercenary/HeroNews.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerOffers.h"
#include "state/player/PlayerVisit.h"
#include "state/quests/DWMQuestManager.h"
#include "state/quests/StoryDataManager.h"
#include "state/shop/PackageItemDataManager.h"
#include "ui/Popups.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace {

// Ties the main HUD to the news of the game: listen registers the handlers, and they refresh marks
// and icons, open windows or start a lesson or story. A story that follows a gain in experience
// goes through atRest, which looks again and again until no window is open, the floor is at rest
// and the player has stopped tapping. A new level arrives in two steps, first as reached, which
// touches the menu guide, and then as seen, which lets stories and tutorials go on. The level-up
// window is searched for separately from the popup count.
bool isFloorBare() { return UIBasePopup::popupCount == 0 && !findOnFloor<CLevelUpPopup>(); }

// Taps on the shop, one after another, would turn the pages of what begins between them.
void atRest(Node& timekeeper, Callback<> begin) {
    // Starts and stops the same timer, so both calls must use this one name.
    constexpr const char* kName = "at rest";
    constexpr int64_t kPause = 2500;               // milliseconds
    // The node is held by reference, which works because the timer is its own. The callback is
    // moved in, since this function returns long before it is needed.
    const auto look = [&timekeeper, begin = std::move(begin)] {
        const int64_t last = PlayerClock::sharedData()->getTouchTheLastTime();
        // All conditions are checked anew at each look. After a touch at 10,000 a look at 12,400
        // still waits and one at 12,500 may go on; another tap starts the pause over.
        if (!isFloorBare() || !KivoUtility::isFloorAtRest() || KivoUtility::getCurrentTime() - last < kPause) return;
        const auto rested = begin;                 // the timer ends with all that it holds
        // Stopped before the callback runs, so what it begins is not begun again at the next look.
        timekeeper.stopTimer(kName);
        rested();
    };
    // Five looks a second, so the start comes at most about a fifth of a second after the last
    // condition is met.
    timekeeper.every(0.2f, {&timekeeper, look}, kName);
}

}  // namespace

// Handlers are bound to this HUD as their owner, even those whose lambda captures nothing. Those
// that only refresh something read the state again instead of relying on the news to carry it.
void UIMain::listen() {
    news::hear<MissionsChanged>({this, &UIMain::updateDWMQuestState});
    news::hear<ResearchChanged>({this, &UIMain::updateBoostBuffIcon});
    news::hear<VipChanged>({this, &UIMain::updateVipIcon});
    news::hear<HiddenPackageFound>(
        {this, [](const HiddenPackageFound& found) { openPopup(new PopupHiddenPkg(found.package)); }});
    // The alarm appears only if neither visitor window is there yet, somebody has visited, and the
    // player is in his own shop.
    news::hear<RecentVisitorsTold>({this, [this] {
                                        const bool isFirst =
                                            !findOnFloor<AlarmPopupVisitor>() && !findOnFloor<PopupRecentVisitor>();
                                        const bool wasAnybody =
                                            !cFriendManager::getInstance()->list(FriendList::visitors).empty();
                                        if (isFirst && wasAnybody && !isVisiting()) add(make<AlarmPopupVisitor>(), 1);
                                    }});
    news::hear<RecommenderKnown>({this, [this](const RecommenderKnown& known) { showRecommender(known.isThere); }});
    news::hear<PostCountChanged>({this, [this](const PostCountChanged& post) { setPostNewMark(post.waiting); }});
    news::hear<FloorsChanged>({this, [this] { showFloorIcon(); }});
    news::hear<FloorShown>({this, [this](const FloorShown& shown) { lightFloorButton(shown.floor); }});
    // The news can show the event button but doesn't hide it. The icons are placed afterwards,
    // because setEventIcon goes by what is visible.
    news::hear<EventsKnown>({this, [this](const EventsKnown& events) {
                                 if (m_btnMainEvent && events.hasWebEvent) m_btnMainEvent->setVisible(true);
                                 setEventIcon();
                             }});
    // Works in one direction: the icon is removed once the first offer is over, and is not put
    // back here.
    news::hear<FirstOfferChanged>({this, [this] {
                                       if (!PlayerOffers::sharedData()->get_StateFirstBuy()) removeSecretShopIcon();
                                   }});
    news::hear<FurnitureNeeded>({this, [this](const FurnitureNeeded& furniture) {
                                     setIsFurnitureNoticeOn(furniture.isNeeded);
                                 }});
    news::hear<MercenariesNeeded>({this, [this](const MercenariesNeeded& mercenaries) {
                                       setIsMercenaryNoticeOn(mercenaries.isNeeded);
                                   }});
    news::hear<HeroHubWanted>({this, [this](const HeroHubWanted& hub) { onClickMercenaryTab(hub.tab); }});
    // Against a rival the deck and the opponent come with the news; otherwise the deck is the one
    // kept by ArenaManager and the opponent is kOtherPlayer.
    news::hear<ArenaFightBegun>({this, [](const ArenaFightBegun& fight) {
                                     const auto* arena = ArenaManager::getInstance();
                                     UIArenaStage::open(
                                         fight.isRival ? fight.deck : arena->getDeck(),
                                         fight.isRival ? static_cast<int>(fight.opponent) : UIArenaStage::kOtherPlayer);
                                 }});
    news::hear<ArenaFightSettled>({this, [](const ArenaFightSettled& fight) { UIArenaResult::open(fight); }});
    news::hear<DailyDungeonBegun>({this, [](const DailyDungeonBegun& run) {
                                       UIDailyDungeonStage::open({run.group, run.stage, run.deck, run.enemies}, false);
                                   }});
    // The map is opened again only on request, and not while a daily dungeon stage is still on the
    // floor.
    news::hear<DailyDungeonSettled>({this, [](const DailyDungeonSettled& run) {
                                         if (run.reopensMap && !findOnFloor<UIDailyDungeonStage>())
                                             UIDailyDungeonStage::openMap();
                                     }});
    // The story would begin under an open window; the end of the announcement tells it, too.
    news::hear<ExperienceChanged>({this, [this] {
                                       // The floor is checked here and again in atRest, since a
                                       // window may open during the wait. If one is open already,
                                       // no wait begins.
                                       if (m_pGameLayer && isFloorBare())
                                           atRest(*m_pGameLayer, {this, [this] { initGuideStory(kGoOnWithStory); }});
                                   }});
    news::hear<LessonLost>({this, &UIMain::initGuideTutorial});
    news::hear<LevelReached>({this, &UIMain::showMenuGuide});
    // Comes apart from LevelReached, so that stories and lessons wait for the level to be seen,
    // not just gained.
    news::hear<LevelSeen>({this, &UIMain::levelSeen});
}

void UIMain::showMenuGuide(const LevelReached& reached) {
    constexpr int kMenuGrows = 8, kMenuKnown = 10;
    // Level 8 shows the guide and level 10 hides it; at other levels, such as 9, it stays as it
    // is.
    if (m_spMenuGuide && (reached.level == kMenuGrows || reached.level == kMenuKnown))
        m_spMenuGuide->setVisible(reached.level == kMenuGrows);
}

void UIMain::levelSeen(const LevelSeen& seen) {
    constexpr int kPetLevel = 14;
    // Asked at every level from 14 on, not just at 14 itself.
    if (seen.level >= kPetLevel)
        initGuideStory(kPetStory);  // before the next one looks for a story: the egg waits for it
    auto* tutorial = GuideTutorialManager::getInstance();
    // A tutorial that is under way goes on. Without one, a new one is looked for only if no story
    // is running, so the two don't overlap.
    if (!tutorial->isNull()) tutorial->resume();
    else if (!StoryDataManager::getInstance()->getIsStory()) initGuideTutorial();
}
