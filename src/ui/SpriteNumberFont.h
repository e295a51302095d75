// A number drawn with pictures of digits.
//
// Rests: nothing in the game asks for it at present.
#pragma once

#include "core/Engine.h"
#include "engine/Node.h"

enum eNUMBER_FONT { kFontLegacy = 0, kNumberFonts = 4 };

// Where the number lies: it begins, has its middle, or ends at the node's position.
enum tSpriteNumberRange { kBegins = 0, kMiddle = 1, kEnds = 2 };

class SpriteNumberFont : public engine::Node {
public:
    // Null below 0.
    static SpriteNumberFont* createNumberSprite(int number, eNUMBER_FONT font, float spacing, tSpriteNumberRange range);
    SpriteNumberFont(int number, eNUMBER_FONT font, float spacing, tSpriteNumberRange range);

    void setNumber(int number);  // empty below 0

private:
    eNUMBER_FONT m_font;
    float m_spacing;
    tSpriteNumberRange m_range;
};
