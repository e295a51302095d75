#include "ui/UserPhotoSprite.h"

#include <algorithm>
#include <iterator>

#include "core/KivoUtility.h"

namespace {

// Photos of these sizes reach under the frame around them.
constexpr int kFramed[] = {24, 25, 30, 32, 34, 35, 36, 37, 39, 40, 42, 45, 50, 60, 65, 67, 100};
// A framed size of 40 is drawn 45 points wide.
constexpr float kUnderFrame = 1.125f;

}  // namespace

UserPhotoSprite::UserPhotoSprite(int64_t member, int size, bool isDefaultAnchor)
    : m_member(member), m_size(size) {
    KivoUtility::initSpriteWithFile(this, "UI_Resources_Q/Image_Legacy/thumbnail_empty_110");
    setAnchor(isDefaultAnchor ? Point{0, 0} : Point{0.5f, 0.5f});
    fit();
}

bool UserPhotoSprite::load(const std::string& path) {
    const float before = size().width;
    if (!setPicture(path)) return false;
    const float side = std::min(size().width, size().height);
    setCrop({0, 0, side, side});
    // Children share the sprite's scale, which fit is about to change. If the width goes from 100
    // to 200, fit halves the scale and the factor 2 makes up for it.
    const float grown = before > 0 ? side / before : 1;
    for (Node* child : children()) {  // a name on it stays as it is
        child->setPosition(child->position() * grown);
        child->setScale(child->scale() * grown);
    }
    fit();
    m_isStandIn = false;
    return true;
}

void UserPhotoSprite::fit() {
    const bool isFramed = std::find(std::begin(kFramed), std::end(kFramed), m_size) != std::end(kFramed);
    KivoUtility::scaleToWidth(this, static_cast<float>(m_size) * (isFramed ? kUnderFrame : 1));
}
