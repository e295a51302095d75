#include "ui/KivoBaseLayer.h"

#include "core/KivoUtilityScene.h"
#include "map/GameScene.h"

KivoBaseLayer::KivoBaseLayer() {
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->setCurrentBaseLayer(this);
}
