// The light that turns behind a reward in a popup.
#pragma once

#include "core/Engine.h"
#include "engine/Node.h"

class CPopupEffectSprite : public Node {
public:
    void CreateBgSprite();                   // in the middle of the window; the popup may move `sprite()`
    void removeEffect();
    Sprite* sprite() const { return m_sprite; }

private:
    Ptr<Sprite> m_sprite;
};
