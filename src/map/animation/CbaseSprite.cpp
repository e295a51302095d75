/*
 * Binds the picture of a strip to a body part and cuts the current frame out of it. A strip
 * arrives through setTextureInfoData, perhaps on the loader thread; isReady then binds its picture
 * or polls a running download. Atomics carry the strip and its two flags between threads. Call
 * setOffset after setTextureAniByFrame, since a new frame resets the offset.
 */
#include "map/animation/CbaseSprite.h"

#include "core/KivoUtilityDownloads.h"
#include "engine/Log.h"
#include "map/animation/CtextureManager.h"

CbaseSprite::~CbaseSprite() {
    startDying();
    kill();
}

// The loader thread may be the caller. The picture is marked as changed before the strip can be seen, so that the main
// thread never cuts an old picture by a new strip.
void CbaseSprite::setTextureInfoData(const _TEXTUREINFO* strip) {
    m_isChanged.store(true, std::memory_order_release);
    m_strip.store(strip, std::memory_order_release);
    // Raised last, so that whoever acquires this flag also sees the strip stored before it.
    m_isNew.store(true, std::memory_order_release);
}

void CbaseSprite::changeClotheAndRemoveResource() {
    stopWaiting();
    // The old picture stays bound, but the mark keeps isReady from accepting it for a later strip.
    if (texture()) m_isChanged = true;
    m_strip = nullptr;
    m_isNew = false;
}

void CbaseSprite::stopWaiting() {
    if (m_isRequested) CtextureManager::sharedCtextureManager()->forgetRequests(this);
    if (m_isDownloading) KivoUtility::removeDownloadCallBack(this);
    m_isDownloading = m_isDownloaded = false;
}

bool CbaseSprite::isReady() {
    if (getTextureInfo() && texture() && !m_isChanged.load(std::memory_order_acquire)) return true;
    if (m_isNew.load(std::memory_order_acquire)) return setTextureKivo();
    // Even if this binds the picture, the call still answers false; the part counts as ready from
    // the next call.
    if (m_isDownloading) poolingForTextureLoad();
    return false;
}

bool CbaseSprite::setTextureKivo() {
    m_isNew = false;
    const _TEXTUREINFO* strip = getTextureInfo();
    if (!strip) return false;
    const CtextureManager::Picture picture = CtextureManager::sharedCtextureManager()->getTextureId(
        strip->name, {this, &CbaseSprite::finishDownloadTexture});
    m_isDownloading = !picture.texture;
    if (picture.texture) bind(picture.texture);
    return picture.texture;
}

void CbaseSprite::setTextureKivo(Texture* texture) {
    const _TEXTUREINFO* strip = getTextureInfo();
    if (!texture || !strip) return;
    bind(texture);
    setBlend(strip->blend == 1 ? engine::Blend::additive : engine::Blend::normal);
}

void CbaseSprite::bind(Texture* texture) {
    setPicture(texture);
    // No real frame is -1, so setTextureAniByFrame cannot return early and keep the crop of the
    // previous picture.
    m_frame = -1;  // the next frame is cut in any case
    m_isNew = m_isChanged = false;
}

// Only raises flags; the texture is fetched and bound when isReady next polls.
void CbaseSprite::finishDownloadTexture() { m_isDownloading = m_isDownloaded = true; }

void CbaseSprite::poolingForTextureLoad() {
    if (!m_isDownloaded) return;
    // Cleared before the fetch, so a picture that still cannot be had is not asked for again at
    // each poll.
    m_isDownloading = m_isDownloaded = false;
    if (const _TEXTUREINFO* strip = getTextureInfo())
        setTextureKivo(CtextureManager::sharedCtextureManager()->getTextureId(strip->name));
}

void CbaseSprite::callbackFromAsyncAddImage(Texture* texture) {
    setTextureKivo(texture);
    setVisible(true);
}

void CbaseSprite::setTextureAniByFrame(int frame, int framesPerRow) {
    const _TEXTUREINFO* strip = getTextureInfo();
    if (frame == m_frame || !strip) return;
    m_frame = frame;
    const float width = strip->width / 2, height = strip->height / 2;  // two pixels a point
    const auto column = static_cast<float>(frame % framesPerRow), row = static_cast<float>(frame / framesPerRow);
    // Frames count from 0 here. With x 20 and width 100 in texture pixels, frame 3 starts at 10 +
    // 50 * 3 = 160 points. At the default 1000 frames a row, the row stays 0 for frames below
    // 1000.
    setCrop({strip->x / 2 + width * column, strip->y / 2 + height * row, width, height});
    setOffset(0, 0);
}

void CbaseSprite::setOffset(float x, float y) {
    m_offset = {x, y};
}

void CbaseSprite::kill() {
    stopWaiting();
    m_frame = -1;
    m_strip = nullptr;
    m_isNew = false;
    setOffset(0, 0);
    removeChildren();
    engine::textures().drop(texture());
}

engine::Transform CbaseSprite::toParent() const {
    const engine::Transform place = Sprite::toParent();
    if (m_offset == Point{}) return place;
    // Multiplied on the right, the offset is applied in the part's own space and turns and scales
    // with it. It is halved into points and y is negated because it counts downwards: (4, 6)
    // becomes (2, -3).
    return place * engine::Transform{1, 0, 0, 1, m_offset.x / 2, -m_offset.y / 2};
}

void CbaseSprite::visit(engine::Renderer& renderer, const engine::Transform& parent) {
    if (isVisible()) draw(renderer, parent * toParent());
}
