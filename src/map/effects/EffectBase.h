// What shows a reward, and ends by itself. It changes nothing that the player has.
#pragma once

#include "core/Engine.h"
#include "engine/Node.h"
#include "map/effects/EffectKind.h"

class GameScene;

class EffectBase : public Ref {
public:
    static constexpr float kTick = 0.03f;  // seconds

    ~EffectBase() override {
        if (m_icon) m_icon->removeFromParent();
    }
    virtual bool isLive() = 0;             // one tick has passed; false once it has ended

protected:
    EffectBase(GameScene* scene, float life) : m_scene(scene), m_life(life) {}
    bool age() { return (m_life -= kTick) > 0; }

    GameScene* const m_scene;              // outlives it: the floor's end takes all effects
    Ptr<Node> m_icon;
    float m_life;
};

// The picture of a reward. A material or recipe that no table has gives null; it is 50 points large, and may still be
// on its way.
Node* materialIcon(int material);
Node* recipeIcon(int recipe);
const char* popularityIcon();              // cleanliness on the farm
