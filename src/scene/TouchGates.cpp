/*
 * Tells whether something on the shop floor holds back touches at this moment. Each question looks
 * up the floor, the hud or the popups anew, so nothing is remembered here; a missing floor or hud
 * counts as no.
 */
#include "core/KivoUtilityScene.h"
#include "map/GameScene.h"
#include "screens/dialogs/PopupManager.h"
#include "screens/hud/GameSceneUI.h"
#include "ui/KivoSpriteTouch.h"
#include "ui/Tags.h"

bool TouchGates::networkLocked() {
    const GameScene* floor = KivoUtility::getGameScenePtr();
    return floor && floor->isNetworkLocked();
}

bool TouchGates::loading() {
    const GameSceneUI* hud = KivoUtility::getGameSceneUI();
    return hud && hud->isLoading();
}

bool TouchGates::rejoinNotice() {
    const GameSceneUI* hud = KivoUtility::getGameSceneUI();
    return hud && hud->isRejoinNoticeOpen();
}

// The loading screen waits for the window in which a player leaves.
bool TouchGates::popupTakesTouches() {
    return PopupManager::getInstance()->isEnableTouch() || KivoUtility::isPopupFromTagInGameScene(Tag::quit);
}
