/*
 * Lets sInstance follow the newest GameSceneUI, cleared when that one dies.
 */
#include "scene/GameSceneUI.h"

GameSceneUI* GameSceneUI::sInstance = nullptr;

GameSceneUI::GameSceneUI(Node* scene) : m_scene(scene) { sInstance = this; }

GameSceneUI::~GameSceneUI() {
    if (sInstance == this) sInstance = nullptr;
}
