// Rewards that drop on the floor and fly to the HUD.
#pragma once

#include "core/Engine.h"
#include "core/Lasting.h"
#include "core/NotBuilt.h"

// Holds no state of its own: each add call takes the scene to draw in and a point on it. So
// forget(), which Lasting asks for, has nothing to drop and stays empty.
class EffectManager : public Lasting<EffectManager, Until::floorEnds> {
public:
    void addEffectActionPopBonus(Node* scene, int amount, Point from, Point offset) NOT_BUILT();
    void addEffectActionExp(Node* scene, int amount, Point from, Point offset) NOT_BUILT();
    void addEffectActionLicMtrl(Node* scene, int material, Point from, Point offset, int furnitureKind) NOT_BUILT();
    void addEffectStar(Node* scene, int count, Point at) NOT_BUILT();
    void addEffectDecoWarning(Node* scene, Point at) NOT_BUILT();
    void forget() override {}
};
