// The open scenes, and what is put on them. Without a shop floor the getters answer null, 0 or false, and the others do
// nothing.
//
//     if (auto* farm = findOnFloor<UIFarm>()) farm->setScrollPosition(material);
#pragma once

#include <optional>
#include <string>

#include "core/Engine.h"
#include "engine/Node.h"

class GameScene;
class GameSceneUI;
class MenuScene;
class KivoBaseLayer;
class UIMain;

namespace KivoUtility {

GameScene* getGameScenePtr();
Node* floorNode();  // the same, for those who only look for its children
MenuScene* getMenuScene();
GameSceneUI* getGameSceneUI();
UIMain* getUIMain();
int getGamePopupState();
void setGamePopupState(int state, bool = true, bool = true, bool = false);
bool IsGamePlaying();
bool isInShop();  // not on the way to the title, though the floor stays on stage until the frame ends
bool isFloorOpen();  // the player is on it, and neither arrives, decorates nor leaves
bool isFloorAtRest();  // no answer is awaited, and nothing is decorated
void addToGameScene(Node* node, int z, int tag);
// Takes over the reference that `new` gave; a node that no floor takes lives until the frame ends.
void addToGameSceneWithAutorelease(Node* node, int z, int tag = -1);
bool isPopupFromTagInGameScene(int tag);
void ShowMainUI();
void HideMainUI();
void showMapLayer(bool show);
bool isMapLayerShown();
void setNetworkLock(bool on);  // while an answer is awaited, most buttons rest
void setCurrentBaseLayer(KivoBaseLayer* layer);
void gotoLogoScene(bool resetPatchVersion);

// Effects that the floor knows by their key
Sprite* spriteFrameOnMap(const std::string& key);
void setSpriteFrameOnMap(Sprite* sprite, const std::string& key);

// Photos and notices
void userPhotoSendSocial(const std::string& file, int isPath);
inline void DeleteUserPhotoFile(int64_t member) {}
int CheckEventNoticShow();              // the event notice to show now; 0 for none
bool isPromotionFile();
Sprite* makePromotionSprite();          // null without its file
int myCharacterGender();                // 0 without a shop floor
std::string getUnzipCompleteFilePath();  // marks that this version's files were unpacked

// --- Second ways. What stands behind each does its job.
bool getIsRenderGameSceneCharacter();          // GameScene::getIsRenderGamesceneCharacter
void setIsRenderGameSceneCharacter(bool on);
inline GameScene* getGameScene() { return getGameScenePtr(); }

}  // namespace KivoUtility

// The open screen, popup or notice of this class; null without one. Where one class does several jobs, its tag
// (ui/Tags.h) and `fits` tell which.
template <class T>
T* findOnFloor(std::optional<int> tag = {}, bool (*fits)(const T&) = nullptr) {
    const Node* floor = KivoUtility::floorNode();
    if (!floor) return nullptr;
    for (const auto& child : floor->children())
        if (!tag || child->tag() == *tag)
            if (T* found = dynamic_cast<T*>(child.get()); found && (!fits || fits(*found))) return found;
    return nullptr;
}
