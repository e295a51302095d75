/*
 * Narrows the notice board to today's notices and starts the game from the title when the board
 * closes.
 */
#include "scene/MenuSceneNotice.h"

#include "core/KivoUtilityScene.h"
#include "scene/MenuScene.h"

std::vector<NoticeData> MenuSceneNotice::pages() const { return NoticeDataManager::getInstance()->noticesOfToday(); }

void MenuSceneNotice::BackToGamePlay() {
    // Read before the base class acts: only a call that finds the board already leaving starts the
    // game.
    const bool isGone = isLeaving();
    GameSceneNotice::BackToGamePlay();
    MenuScene* title = isGone ? KivoUtility::getMenuScene() : nullptr;
    if (!title) return;
    title->setStartGameCene(true);
    title->setStartGameScene();
}
