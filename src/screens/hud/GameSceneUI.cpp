/*
 * Runs the main HUD in front of the shop floor, and opens the friend list, the world map and small
 * panels from it. initWithScene comes first: it makes the UIMain that setVisibleUIAll and
 * showUserPhoto look for, and starts the news. After that setMoveAllUI slides the HUD in and out,
 * on behalf of startAction and showMenu among others. isVisiting() decides whether the player's
 * own icons or a friend's panels are meant. Pointers such as m_quickFriendBar double as flags,
 * where null means not shown.
 */
#include "screens/hud/GameSceneUI.h"

#include "commands/inventory/KivoSendDataItem.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/News.h"
#include "core/cKivoSprite.h"
#include "engine/Label.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "scene/TitleArt.h"
#include "screens/decoration/UICollectIcon.h"
#include "screens/dungeons/UIWorldMapLayer.h"
#include "screens/friends/UIFriendList.h"
#include "screens/friends/UIFriendQuick.h"
#include "screens/friends/UIFriendShop.h"
#include "screens/games/UIDailyMakeMode.h"
#include "screens/hud/PopupMainNotice.h"
#include "screens/hud/UIMain.h"
#include "state/RWSocialUserData.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerNotes.h"
#include "state/player/PlayerVisit.h"
#include "ui/Buttons.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/MainIconManager.h"
#include "ui/Popups.h"
#include "ui/UserPhotoManager.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace {

// Marks the clipped photo inside its frame, so that the next picture can take the old one away.
constexpr int kPhotoTag = 7653;

}  // namespace

GameSceneUI* GameSceneUI::sInstance = nullptr;

GameSceneUI::GameSceneUI(GameScene* scene) : m_scene(scene) { sInstance = this; }

GameSceneUI::~GameSceneUI() {
    KivoUtility::removeDownloadCallBack(this);
    // A newer HUD may already have put itself here, and its entry must survive the end of this
    // one.
    if (sInstance == this) sInstance = nullptr;
}

void GameSceneUI::initWithScene() {
    m_uiMain = Ptr<UIMain>::adopt(new UIMain(m_scene));
    m_isIntruderGame = m_isLoadingDone = m_isEventNoticeClosed = false;
    // Needs m_uiMain from above, as without it the icons are not moved.
    setVisibleUIAll(true);
    news::hear<OrderCovered>({this, [this] { aniShowMainTopNotice(kNoticeOrder); }});
    every(0, {this, &GameSceneUI::loopCheckTouched});
    createLiveNoticeBar();
    UICollectIcon::create();
    listen();
}

void GameSceneUI::loopCheckTouched() {
    if (m_scene->isMakingMode() || isVisiting()) return;
    for (const Ptr<cUIButtonAction>& button : {m_boostButton, m_fairySecretShopButton})
        if (button && button->isSelected()) return;
}

// --- The main HUD

void GameSceneUI::setVisibleUIAll(bool show) {
    // Showing or hiding the HUD counts as a touch by the player.
    PlayerClock::sharedData()->setTouchTheLastTime();
    if (m_uiMain) MainIconManager::getInstance()->moveLayer(show && !isVisiting());
}

// On a visit the friend's panel moves in place of the icons. A banner is sent away when the HUD
// slides out, but sliding in does not bring it back.
void GameSceneUI::setMoveAllUI(bool slideIn) {
    PlayerNotes::sharedData()->setUIHideMoveMode(!slideIn);
    if (!isVisiting()) {
        MainIconManager::getInstance()->moveLayer(slideIn);
        if (m_topNotice && !slideIn) aniHideMainTopNotice();
    } else if (auto* visit = findOnFloor<UIFriendShop>()) {
        visit->setMoveAllUI(slideIn);
    }
    // Inner walls stand before what the player wants to touch.
    if (!m_scene->getM_isInteriorMode() && m_scene->getM_isometricManager()->m_focusedFloor == 1)
        CFurnitureMng::sharedMng()->chanageInWallOpacity(slideIn ? 80 : 255, slideIn ? 0.5f : 3);
}

void GameSceneUI::startAction() {
    // Puts the icons away first, so that there is something to slide in. On a visit, or with the
    // friend list open, they stay away.
    MainIconManager::getInstance()->moveLayer(false);
    if (!isVisiting() && !m_isFriendListOpen) setMoveAllUI(true);
    PlayerNotes::sharedData()->set_onTouchBeganOronTouchMoved_onTouchEnded(false);
}

bool GameSceneUI::isMenuOpen() const { return MainIconManager::getInstance()->isMenuShown(); }

void GameSceneUI::showMenu(bool open) {
    MainIconManager::getInstance()->showMenu(open);
    // Must not run on opening, since the bubbles belong to the HUD that slides out then.
    if (!open) showRentalBubbles();
    setMoveAllUI(!open);
}

// --- Friends

void GameSceneUI::onBtnFriend() {
    if (GuideTutorialManager::getInstance()->getIsRun()) return;
    // The flag, not the popup, tells whether this tap opens or closes the list.
    if (m_isFriendListOpen) return BackToGameFromFriendList(false);
    m_isFriendListOpen = true;
    if (isVisiting()) hideFriendListQuick();
    openPopup(new UIFriendList, {.tag = Tag::named, .z = Z::hud, .move = tUiMove::fromBelow});
}

// Works without an open list too: the flag is cleared, and on a visit the quick bar returns.
void GameSceneUI::BackToGameFromFriendList(bool) {
    m_isFriendListOpen = false;
    if (isVisiting()) showFriendListQuick();
    if (auto* list = findOnFloor<UIFriendList>()) list->BackToGamePlay();
}

void GameSceneUI::showFriendListQuick() {
    if (!m_quickFriendBar)
        m_quickFriendBar =
            openPopup(new UIFriendQuick, {.tag = Tag::quickFriends, .z = Z::hud, .move = tUiMove::fromBelow});
}

void GameSceneUI::hideFriendListQuick() {
    if (!m_quickFriendBar) return;
    // The member is emptied before the bar slides out, so a second call does nothing, and
    // showFriendListQuick can make a new bar while the old one still moves.
    const Ptr<UIFriendQuick> bar = std::exchange(m_quickFriendBar, nullptr);
    KivoUtility::MoveUiAnimation(bar, tUiMove::toBottom, {bar.get(), [bar = bar.get()] { bar->removeFromParent(); }});
}

// Cuts the picture to a circle nine tenths as wide as the frame is high: a frame 100 high gets a
// circle of 90, with a radius of 45. A given picture skips the lookup by member number.
void GameSceneUI::showUserPhoto(Texture* picture) {
    Sprite* frame = m_uiMain ? m_uiMain->m_spUserPhoto.get() : nullptr;
    if (!frame) return;
    frame->removeChild(kPhotoTag);
    const PlayerVisit& player = *PlayerVisit::sharedData();
    const int64_t member = isVisiting()
                               ? player.visitedFriendNumber
                               : RWSocialUserData::ownMember();
    const Size size = frame->size();
    const Point middle{size.width / 2, size.height / 2};
    const float inside = size.height * 0.9f;
    auto* circle = make<engine::Drawing>();
    circle->dot(middle, inside / 2, engine::kWhite);
    auto* clip = make<engine::ClippingNode>(circle);
    frame->add(clip, 0, kPhotoTag);

    // One that has yet to come takes its place by itself.
    Sprite* photo =
        picture ? nullptr : UserPhotoManager::getInstance()->getUserPhoto(member, static_cast<int>(inside), false);
    // Reached with a given picture, or when no photo was found. The dummy sprite then carries the
    // given picture, or keeps its own.
    if (!photo) {
        photo = KivoUtility::spriteWithFile("UI_Resources_Q/Image_Dummy/item_dummy2");
        if (!photo) return;
        photo->setPictureWithin(picture ? picture : photo->texture(), {inside, inside});
    }
    put(photo, clip, points(middle.x, middle.y));
}

// --- Maps and panels

void GameSceneUI::onBtnWorldMap(const DungeonData* dungeon) {
    // Null is allowed here and opens the plain map, whereas WorldMapToStatge opens nothing without
    // a dungeon.
    auto* map = openPopup(new UIWorldMapLayer, {.tag = Tag::worldMap, .z = Z::hud, .move = tUiMove::fromLeft});
    if (dungeon) map->goDungeonDirectly(dungeon);
}

void GameSceneUI::WorldMapToStatge(const DungeonData* dungeon) {
    if (!dungeon) return;
    openPopup(new UIWorldMapLayer, {.tag = Tag::worldMap, .z = Z::hud, .move = tUiMove::fromLeft})
        ->goDungeonStage(dungeon);
}

void GameSceneUI::onBtnMtrlShop() { KivoSendDataItem::callMtrlOrderList(true); }

void GameSceneUI::SetUIDailyMakeMode(const RecipeData* recipe) {
    // The old panel goes even if the recipe is null, so there is at most one.
    RemoveUIDailyMakeMode();
    if (!recipe) return;
    m_dailyMakeMode = make<UIDailyMakeMode>(recipe);
    add(m_dailyMakeMode);
}

void GameSceneUI::RemoveUIDailyMakeMode() {
    if (m_dailyMakeMode) m_dailyMakeMode->removeFromParent();
    m_dailyMakeMode = nullptr;
}

// The shadow hangs on the scene, not on this layer, so it stays until removeBgShadow takes it off.
void GameSceneUI::createBgShadow() {
    if (!m_bgShadow) m_bgShadow = addPicture(m_scene, "UI_Resources_Q/Image_Dummy/black_60", points(0, 0), {0, 0});
}

void GameSceneUI::removeBgShadow() {
    if (m_bgShadow) m_bgShadow->removeFromParent();
    m_bgShadow = nullptr;
}
