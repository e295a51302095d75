// A reward that drops on the map: it hops aside, and is collected by itself after a while, or by a tap.
#pragma once

#include "map/effects/EffectBase.h"

class EffectAction : public EffectBase {
public:
    // Null for a material or recipe that no table has. Position and offset are the map's.
    static EffectAction* create(GameScene* scene, EffectKind kind, int amount, Point at, Point offset);
    static int soundOf(EffectKind kind);      // that it drops with; 0: none

    void start();
    bool isLive() override;
    bool touchEndedWithLocation(Point at);    // true when the tap has collected it
    void setFurKind(int kind) { m_furnitureKind = kind; }  // that gave the harvest
    int getFurKind() const { return m_furnitureKind; }
    Node* icon() const { return m_icon; }

private:
    EffectAction(GameScene* scene, EffectKind kind, int amount, float life)
        : EffectBase(scene, life), m_kind(kind), m_amount(amount) {}
    void hop();
    void throwAside();
    void fallIn();
    void finishAction();
    void removeAction();                      // shows the number, and lets the icon fly

    const EffectKind m_kind;
    const int m_amount;
    int m_furnitureKind;
    bool m_active = true, m_moving = false;
};
