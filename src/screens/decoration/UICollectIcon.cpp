/*
 * Puts an icon for a running collection on the HUD and opens that collection when it is touched.
 * create picks the collection and places the icon; the constructor shows a ready picture until
 * loadIcon can put in the collection's own. Touches are not reported to the icon, so
 * loopCheckTouched asks the picture for them again and again.
 */
#include "screens/decoration/UICollectIcon.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "data/collections/CollectDataManager.h"
#include "engine/App.h"
#include "map/GameScene.h"
#include "screens/hud/GameSceneUI.h"
#include "ui/KivoSpriteTouch.h"
#include "ui/MadeInCode.h"
#include "ui/MainIconManager.h"

void UICollectIcon::create() {
    const auto running = CollectDataManager::getInstance()->getListCollect();
    if (running.empty()) return;
    auto* icon = make<UICollectIcon>(running.back()->id);
    const Size window = engine::app().windowSize();
    // The distances count from the right and upper edges: a window of 1000 by 600 puts the icon at
    // 910, 445.
    icon->setPosition(window.width - 90, window.height - 155);
    MainIconManager::getInstance()->insertIcon(icon, MainIconManager::right, 0);
}

UICollectIcon::UICollectIcon(int collection) : m_collection(collection) {
    constexpr StripLook kGlow{.columns = 7, .rows = 2, .seconds = 0.2f};
    addStrip(this, "UI_Resources_Q/Image_Legacy/collection_ani_1-hd", kGlow, points(0, 0));
    // Added between the two strips, so that one glow lies behind the picture and the other in
    // front.
    m_picture = put(KivoSpriteTouch::kivoSpriteTouchWithfile("UI_Resources_Q/Image_Legacy/collecting_icon_1-hd.png"),
                    this, points(0, 0));
    addStrip(this, "UI_Resources_Q/Image_Legacy/collection_ani_2-hd", kGlow, points(0, 0));
    // Without the picture neither the loading nor the polling starts, which is why both methods
    // use m_picture without a test.
    if (!m_picture) return;
    loadIcon();
    every(0, {this, &UICollectIcon::loopCheckTouched});
}

void UICollectIcon::loadIcon() {
    constexpr const char* kFolder = "/UI_Resources/Image_UI_Collection";
    const std::string file = MakeStr("collecting_icon_%d-hd.png", m_collection);
    // The method hands itself over as the callback, so it runs again once the file has come and
    // then finds it.
    if (KivoUtility::isExistResourceFile(kFolder, file, false, {this, &UICollectIcon::loadIcon}))
        m_picture->setPicture(KivoUtility::initTextureDown(KivoUtility::getResourceFilePath(kFolder, file)));
}

void UICollectIcon::loopCheckTouched() {
    const GameSceneUI* hud = KivoUtility::getGameSceneUI();
    GameScene* floor = KivoUtility::getGameScenePtr();
    // While the friend list is open, a touch on the picture doesn't start the collection.
    if (hud && floor && !hud->isFriendListOpen() && m_picture->isSelected()) floor->onStartCollect(m_collection);
}
