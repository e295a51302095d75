/*
 * Cuts one picture into frames and plays them on a sprite that hangs in the caller's node.
 * initAnimation has to succeed before startAnimation shows anything.
 */
#include "core/KivoAnimation.h"

#include "core/KivoUtility.h"
#include "engine/Action.h"

namespace act = engine::act;

// The parent holds the sprite as well, so without this it would stay on the screen after its owner
// is gone.
KivoAnimation::~KivoAnimation() { m_sprite->removeFromParent(); }

void KivoAnimation::initAnimation(Node* parent, const std::string& name, Point at, int frames, float secondsPerFrame) {
    constexpr int kOverTheParentsOwn = 450;
    initAnimation(parent, name, at, frames, 1, secondsPerFrame);
    reOrderChild(kOverTheParentsOwn);
}

void KivoAnimation::initAnimation(Node* parent, const std::string& name, Point at, int columns, int rows,
                                  float secondsPerFrame) {
    const auto frames = engine::cut(KivoUtility::initTexture(name), columns, rows);
    // Leaving here on the first call keeps m_frames empty, which turns startAnimation into a
    // no-op.
    if (frames.empty() || !parent) return;
    m_frames = make<engine::Animation>(frames, secondsPerFrame);
    m_sprite->setPicture(frames.front().get());
    m_sprite->setPosition(at);
    parent->add(m_sprite);
}

void KivoAnimation::startAnimation(int times) {
    if (!m_frames) return;
    auto* pass = act::animate(m_frames);
    m_sprite->run(times < 1 ? act::forever(pass) : act::repeat(pass, times));
}
