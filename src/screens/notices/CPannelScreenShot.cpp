/*
 * Takes pictures of the running scene and saves them as JPG files. While the popup is open,
 * onEnter() and onExit() keep the bubbles and icons of the map out of sight; for the picture
 * itself onSnapshot() also hides the popup's own controls. screenshot() draws the scene into a
 * texture, saves it under a name made from the local time, and reports the result in a message.
 */
#include "screens/notices/CPannelScreenShot.h"

#include <ctime>

#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "engine/App.h"
#include "engine/Files.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "ui/BackKey.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

std::string CPannelScreenShot::sImagePath;

CPannelScreenShot::CPannelScreenShot() {
    m_hasShade = false;  // he takes a picture of his shop
    addPicture(this, "UI_Resources/Image_Sub_Option/Resources/capture", part(0.5, 0.5));
    addButton("SCRIPT_OPTION_SNAPSHOT", -50, &CPannelScreenShot::onSnapshot);
    wayOut(addButton("SCRIPT_STR_CANCEL", 50, &CPannelScreenShot::BackToGamePlay));
}

void CPannelScreenShot::onEnter() {
    UISwallowPopup::onEnter();
    showBubbles(false);
}

void CPannelScreenShot::onExit() {
    showBubbles(true);
    UISwallowPopup::onExit();
}

void CPannelScreenShot::showBubbles(bool visible) {
    GameScene* scene = KivoUtility::getGameScenePtr();
    // Without a game scene or a map there is nothing to hide, and the popup still works.
    if (!scene || !scene->getM_isometricManager()) return;
    scene->setVisibleAllBubbleIcon(visible);
    CIsometricMap& map = *scene->getM_isometricManager();
    map.showIcons(map.m_focusedFloor, visible);
}

cUIButtonAction* CPannelScreenShot::addButton(const char* text, float aside, void (CPannelScreenShot::*tapped)()) {
    auto* button = cUIButtonAction::createButton("UI_Resources/Image_PopUp/Resources/btn_yes-hd", textOf(text), 15);
    const Size window = engine::app().windowSize();
    // Placed from the middle of the window: at 480 by 320, the offsets -50 and 50 give x 190 and
    // 290, both at y 40.
    button->setPosition(window.width / 2 + aside, window.height / 2 - 120);
    button->setTapHandler({this, tapped});
    add(button);
    poll(button);
    return button;
}

void CPannelScreenShot::showControls(bool visible) {
    for (const auto& control : children()) control->setVisible(visible);
}

void CPannelScreenShot::onSnapshot() {
    // The popup is part of the scene that gets drawn, so its controls must be gone before
    // screenshot(). Their return is arranged before the picture is taken, so they also come back
    // when saving fails.
    showControls(false);
    once(2, {this, [this] { showControls(true); }}, "controls");
    screenshot();
}

// The camera's album on a phone, else a folder beside the game's own files.
static std::string photoFolder() {
    // Both results end in a slash, because screenshot() appends the file name directly.
    const std::string album = "/mnt/sdcard/DCIM/";
    return (engine::files::exists(album) ? album + "zuna/" : engine::files::writablePath() + "photos/");
}

void CPannelScreenShot::screenshot() {
    // Emptied before anything can fail, so that the path of an earlier picture does not remain.
    sImagePath.clear();
    Scene* shown = engine::runningScene();
    if (!shown) return;
    const Size window = engine::app().windowSize();
    auto* picture = make<engine::RenderTexture>(static_cast<int>(window.width), static_cast<int>(window.height));
    picture->clear(engine::kBlack);
    picture->drawNode(shown);

    const std::time_t now = std::time(nullptr);
    std::tm at{};
    localtime_r(&now, &at);
    // The month counts from 0, as in the albums that players already have.
    const std::string folder = photoFolder();
    // No year and no leading zeros: 5 March, 14:07:09 gives zuna2_5_14_7_9.jpg.
    const std::string path =
        folder + MakeStr("zuna%d_%d_%d_%d_%d.jpg", at.tm_mon, at.tm_mday, at.tm_hour, at.tm_min, at.tm_sec);
    // save() is tried only once the folder is there. The messages come after the scene was drawn,
    // so they are not in this picture.
    if (!engine::files::makeFolder(folder) || !picture->save(path))
        return tell(textOf("SCRIPT_OPTION_SNAPSHOT_FAILED"));
    sImagePath = path;
    tell(textOf("STR_POPUP_ONE_TEXT_SCREEN_SHOT", folder));
}

static TourStop stop{"screenshot",
                     [] { return openPopup(new CPannelScreenShot, {.tag = Tag::screenshot, .z = Z::hud}); }};
