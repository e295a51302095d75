// Frames out of one picture, played on a sprite of their own. It stands in its parent for as long as this lives.
//
// Rests: nothing in the game asks for it at present.
#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/Sprite.h"

class KivoAnimation : public Ref {
public:
    ~KivoAnimation() override;

    // Frames side by side, or row by row from the top. Without the picture there is nothing to see.
    void initAnimation(Node* parent, const std::string& name, Point at, int frames, float secondsPerFrame);
    void initAnimation(Node* parent, const std::string& name, Point at, int columns, int rows, float secondsPerFrame);

    void startAnimation(int times);  // below 1: for ever
    void stopAnimation() { m_sprite->stopActions(); }

    void setVisible(bool visible) { m_sprite->setVisible(visible); }
    void setPosition(Point at) { m_sprite->setPosition(at); }
    void setAnchorPoint(Point anchor) { m_sprite->setAnchor(anchor); }
    void reOrderChild(int z) { m_sprite->setZ(z); }

private:
    Ptr<Sprite> m_sprite = make<Sprite>();
    Ptr<engine::Animation> m_frames;
};
