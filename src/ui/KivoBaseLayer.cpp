#include "ui/KivoBaseLayer.h"

#include "scene/GameScene.h"
#include "scene/KivoUtilityScene.h"

KivoBaseLayer::KivoBaseLayer() {
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->setCurrentBaseLayer(this);
}
