#include "scene/GameScene.h"

#include "map/IntPoint.h"
#include "ui/KivoBaseLayer.h"

GameScene* GameScene::sInstance = nullptr;

void GameScene::setCurrentBaseLayer(KivoBaseLayer* layer) { m_currentBaseLayer = layer; }

KivoBaseLayer* GameScene::currentBaseLayer() const { return static_cast<KivoBaseLayer*>(m_currentBaseLayer.get()); }
