// A reward's icon that flies from the shop floor to its counter on the HUD, with sparks behind it.
#pragma once

#include "map/effects/EffectBase.h"

class EffectActionMove : public EffectBase {
public:
    // Null for a material or recipe that no table has.
    static EffectActionMove* create(GameScene* scene, EffectKind kind, int amount, Point from);

    void start();
    bool isLive() override;
    Node* icon() const { return m_icon; }

private:
    struct Curve {
        Point end, control1, control2;
    };
    EffectActionMove(GameScene* scene, EffectKind kind) : EffectBase(scene, 5), m_kind(kind) {}
    Curve curve() const;
    void hideFromStory();
    void addSpark();
    void finishAction();

    const EffectKind m_kind;
    Point m_target;
    bool m_inFlight = false;
};
