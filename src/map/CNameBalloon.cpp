/*
 * Draws a character's nickname as a small outlined label attached to his figure, and takes it off
 * again.
 */
#include "map/CNameBalloon.h"

#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "ui/MadeInCode.h"
#include "ui/Tags.h"

void CNameBalloon::BalloonWithName(GCharacter* character) {
    constexpr float kHalfLetter = 1.25f;
    // The anchor is the text's left edge, so half the width is taken from 55: a width of 8 gives
    // 10 and x is 45.
    const float half = static_cast<float>(character->nicknameWidth()) * kHalfLetter;
    m_label = addText(character->getM_kivoCharacter(), character->nickname(), points(55 - half, 56),
                      {.size = 6,
                       .color = engine::kWhite,
                       .outline = 1,
                       .outlineColor = {0, 0, 0, 255},
                       .anchor = {0, 0},
                       .z = Z::panel});
}

void CNameBalloon::ClearSprite() {
    if (m_label) m_label->removeFromParent();
    m_label = nullptr;
}
