/*
 * Limits what children draw: to the shape another node draws, through the renderer's mask, or to
 * the node's own rectangle, through its stack of clips. The stencil is no child, so it is entered,
 * left and visited by hand along with its owner.
 */
#include "engine/Sprite.h"

namespace engine {

ClippingNode::ClippingNode(Node* stencil) : m_stencil(stencil) {}

ClippingNode::~ClippingNode() {
    setStencil(nullptr);
}

void ClippingNode::setStencil(Node* stencil) {
    // Only a stencil that runs is told to leave, and only a running owner enters the new one.
    if (m_stencil && m_stencil->isRunning()) m_stencil->onExit();
    m_stencil = stencil;
    if (m_stencil && isRunning()) m_stencil->onEnter();
}

void ClippingNode::onEnter() {
    if (m_stencil) m_stencil->onEnter();
    Node::onEnter();
}

void ClippingNode::onExit() {
    Node::onExit();
    if (m_stencil) m_stencil->onExit();
}

void ClippingNode::visit(Renderer& renderer, const Transform& parent) {
    const bool hasShape = m_stencil && m_stencil->isVisible();
    if (!isVisible() || (!hasShape && !m_inverted)) return;
    // Inverted and without a shape, nothing is cut away.
    if (!hasShape) return Node::visit(renderer, parent);
    renderer.beginMask(m_threshold);
    m_stencil->visit(renderer, parent * toParent());
    renderer.beginMasked(m_inverted);
    Node::visit(renderer, parent);
    renderer.endMasked();
}

ClipBox::ClipBox(Size size) {
    setSize(size);
}

void ClipBox::visit(Renderer& renderer, const Transform& parent) {
    if (!isVisible()) return;
    renderer.pushClip((parent * toParent()) * Rect({}, size()));
    Node::visit(renderer, parent);
    renderer.popClip();
}

}  // namespace engine
