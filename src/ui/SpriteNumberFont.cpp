/*
 * Lays out a number as a row of digit sprites, which are this node's children. The constructor and
 * later changes both go through setNumber, which builds the row anew.
 */
#include "ui/SpriteNumberFont.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "engine/Sprite.h"

namespace {

// One pattern for each font, indexed by eNUMBER_FONT; `%d` takes the digit, so 7 loads "7_text".
constexpr const char* kPictures[kNumberFonts] = {
    "UI_Resources_Q/Image_Legacy/Resources/%d_text", "UI_Resources_Q/Image_Legacy/Resources/%d_text",
    "UI_Resources_Q/Image_Legacy/Resources/%d_text", "UI_Resources_Q/Image_Legacy/Resources/%d_text"};

Sprite* digitOf(eNUMBER_FONT font, int digit) { return KivoUtility::spriteWithFile(MakeStr(kPictures[font], digit)); }

}  // namespace

SpriteNumberFont* SpriteNumberFont::createNumberSprite(int number, eNUMBER_FONT font, float spacing,
                                                       tSpriteNumberRange range) {
    return number < 0 ? nullptr : make<SpriteNumberFont>(number, font, spacing, range);
}

SpriteNumberFont::SpriteNumberFont(int number, eNUMBER_FONT font, float spacing, tSpriteNumberRange range)
    : m_font(font), m_spacing(spacing), m_range(range) {
    setNumber(number);
}

void SpriteNumberFont::setNumber(int number) {
    removeChildren();
    if (number < 0) return;
    const std::string digits = std::to_string(number);
    const auto count = static_cast<float>(digits.size());
    // This zero is only measured and never added. Its width stands for that of every digit when
    // the start is worked out.
    const Sprite* zero = m_range == kBegins ? nullptr : digitOf(m_font, 0);
    const float width = zero ? zero->size().width : 0;

    int x = 0;  // whole points keep the digits sharp
    // Three digits of width 20 without spacing start at -30 and stand at -30, -10 and 10, so they
    // end at 30.
    if (m_range == kMiddle) x = static_cast<int>(-(width / 2 + m_spacing) * count);
    if (m_range == kEnds) x = static_cast<int>(-(width + m_spacing) * count);
    for (const char digit : digits) {
        Sprite* sprite = digitOf(m_font, digit - '0');
        // A digit without a picture is left out and takes up no room.
        if (!sprite) continue;
        sprite->setAnchor({0, 0});
        sprite->setPosition(static_cast<float>(x), 0);
        add(sprite);
        x = static_cast<int>(static_cast<float>(x) + sprite->size().width + m_spacing);
    }
}
