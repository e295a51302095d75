/*
 * Shows one sprite at a time, the loading mark or the picture, as a child of the node. Both ways
 * in go through initIcon, which swaps the child, and then through fit, which places it. A caller
 * of initLoadingAni or initIcon gets no fit and keeps its own placing.
 */
#include "core/cKivoIcon.h"

#include "core/KivoUtility.h"
#include "core/cKivoSprite.h"
#include "engine/Action.h"

namespace act = engine::act;

namespace {

constexpr int kLoadingFrames = 8;

}  // namespace

// m_hasOwnSize means that the node was given a size; kOwnSize means the opposite, and then the
// anchor goes to the picture instead of the node.
cKivoIcon::cKivoIcon(Size size, Point anchor) : m_pictureAnchor(anchor), m_hasOwnSize(size != kOwnSize) {
    setPassesColor(true);
    setPassesOpacity(true);
    if (m_hasOwnSize) {
        setSize(size);
        setAnchor(anchor);
    }
}

void cKivoIcon::showLoading() {
    initLoadingAni({0, 0}, m_pictureAnchor);
    fit();
}

void cKivoIcon::showPicture(const std::string& path) {
    initIcon(KivoUtility::initKivoSpriteDown(path));
    fit();
}

void cKivoIcon::fit() {
    if (!m_picture) return;
    if (!m_hasOwnSize) return m_picture->setAnchor(m_pictureAnchor);
    m_picture->setAnchor({0.5f, 0.5f});
    m_picture->setPosition(size().width / 2, size().height / 2);
    // Only the height counts: a picture 120 high in a node 60 high is scaled by 0.5, and a wide
    // one may stick out at the sides. The check avoids a division by zero.
    if (m_picture->size().height > 0) m_picture->setScale(size().height / m_picture->size().height);
}

void cKivoIcon::initLoadingAni(Point at, Point anchor) {
    const auto frames = engine::cut(KivoUtility::initTexture("UI_Resources/resource_load_mark"), kLoadingFrames, 1);
    // Leaves what is shown in place, and keeps front() from being called on an empty list.
    if (frames.empty()) return;
    auto* mark = make<Sprite>(frames.front().get());
    mark->setAnchor(anchor);
    mark->setPosition(at);
    mark->run(act::forever(act::animate(make<engine::Animation>(frames, 0.1f))));
    initIcon(mark);
}

void cKivoIcon::initIcon(Sprite* picture) {
    if (!picture) return;
    removeIcon();
    m_picture = picture;
    add(picture);
}

void cKivoIcon::removeIcon() {
    if (m_picture) remove(m_picture);
    m_picture = nullptr;
}
