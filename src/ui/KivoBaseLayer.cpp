#include "ui/KivoBaseLayer.h"

#include "core/KivoUtility.h"
#include "scene/GameScene.h"

KivoBaseLayer::KivoBaseLayer() {
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->setCurrentBaseLayer(this);
}
