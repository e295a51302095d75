/*
 * Switches the game to another player's shop and clears the screens that stand in the way.
 * visitIfWelcome asks the server about a block first and goes on to startVisit in the answer;
 * startVisit closes the friend and market screens, writes the target into the player's state and
 * lets the floor make the change after a short delay. That state must be written before the delay
 * ends, since the scheduled step is handed no arguments.
 */
#include "scene/Visit.h"

#include <initializer_list>
#include <string>

#include "commands/friends/KivoSendDataSocial.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "map/GameScene.h"
#include "screens/friends/PopupRecentVisitor.h"
#include "screens/friends/UIFriendShop.h"
#include "screens/market/UIKiosk.h"
#include "screens/market/UIKioskNews.h"
#include "screens/orders/UIFourniture.h"
#include "state/player/PlayerNotes.h"
#include "state/player/PlayerVisit.h"
#include "ui/dialogs/Notices.h"

void startVisit(int64_t member, int64_t userId) {
    constexpr float kDelay = 0.5f;
    GameScene* const floor = KivoUtility::getGameScenePtr();
    PlayerVisit& player = *PlayerVisit::sharedData();
    PlayerNotes& notes = *PlayerNotes::sharedData();
    if (!floor || player.visitedFriendNumber == member) return;
    if (notes.sceneChangePending) return;  // he has gone elsewhere before he heard that he is welcome

    if (auto* visitors = findOnFloor<PopupRecentVisitor>()) visitors->BackToGamePlay();
    for (Node* screen : std::initializer_list<Node*>{findOnFloor<UIFriendShop>(), findOnFloor<UIFourniture>(),
                                                     findOnFloor<UIKiosk>(), findOnFloor<UIKioskNews>()})
        if (screen) screen->removeFromParent();
    player.visitsFriend = true;
    player.visitedFriendNumber = member;
    player.visitedShopId = std::to_string(userId);
    // Set at once, not when the change happens: a second call within the half second ends at the
    // check above.
    notes.sceneChangePending = true;
    floor->once(kDelay, {floor, &GameScene::processForVisitingFriend});
}

void visitIfWelcome(int64_t member, int64_t userId) {
    GameScene* const floor = KivoUtility::getGameScenePtr();
    KivoSendDataSocial::callFriendBlockCheck(userId, {floor, [member, userId](bool isShutOut) {
                                                          if (isShutOut) tell(textOf("POPUP_MENT_BLOCK_VISIT"));
                                                          else startVisit(member, userId);
                                                      }});
}

void closeWindowsOfShop() {
    GameScene* const floor = KivoUtility::getGameScenePtr();
    if (!floor) return;
    // A copy, because removeFromParent changes the floor's own list while the loop runs.
    const auto open = floor->children();
    for (const auto& one : open)
        if (auto* popup = dynamic_cast<UIBasePopup*>(one.get())) popup->removeFromParent();
}
