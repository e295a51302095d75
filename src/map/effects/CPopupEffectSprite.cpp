/*
 * Plays one endlessly looping animation, enlarged five times, in the middle of the window.
 * Creating it again first removes the old sprite, so no more than one is attached at a time.
 */
#include "map/effects/CPopupEffectSprite.h"

#include "core/KivoUtility.h"
#include "engine/App.h"
#include "engine/Sprite.h"

void CPopupEffectSprite::CreateBgSprite() {
    removeEffect();
    constexpr int kFrames = 5, kForEver = -1;
    m_sprite = KivoUtility::createSpriteAnimation("UI_Resources/quest_sprite", kFrames, 1, 0.15f, kForEver);
    if (!m_sprite) return;
    const Size window = engine::app().windowSize();
    m_sprite->setScale(5);
    m_sprite->setPosition(window.width / 2, window.height / 2);
    add(m_sprite);
}

void CPopupEffectSprite::removeEffect() {
    if (m_sprite) m_sprite->removeFromParent();
    m_sprite = nullptr;
}
