/*
 * Starts fetching the package when it is created, then tells the title and removes itself.
 */
#include "scene/PatchLayer.h"

#include "core/KivoUtilityScene.h"
#include "scene/MenuScene.h"

PatchLayer::PatchLayer() { fetch("Plist.zip"); }

void PatchLayer::arrived() {
    if (MenuScene* title = KivoUtility::getMenuScene()) title->PatchComplete();
    removeFromParent();
}
