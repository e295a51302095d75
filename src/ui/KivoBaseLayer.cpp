/*
 * Makes each new screen the current base layer while it is constructed.
 */
#include "ui/KivoBaseLayer.h"

#include "core/KivoUtilityScene.h"

KivoBaseLayer::KivoBaseLayer() {
    KivoUtility::setCurrentBaseLayer(this);
}
