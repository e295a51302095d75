/*
 * Breaks text into lines, places its letters and draws them, and does the same more simply for
 * strips of digits and for rows of mixed pieces. A `Label` works in two stages: `layOut` finds
 * font size, lines and pen positions in picture pixels, and `takeGlyphs` fetches the glyphs for
 * the scale of the renderer. Setters that affect the layout go through `changed`, which only marks
 * it as stale; `size`, `lineCount` and `draw` bring it up to date. `layOut` has to run before
 * `takeGlyphs`, and by resetting `m_scale` it makes the glyphs be taken anew.
 */
#include "engine/Label.h"

#include <algorithm>
#include <cmath>

#include "engine/App.h"
#include "engine/Glyphs.h"
#include "engine/Renderer.h"
#include "engine/RightToLeft.h"
#include "engine/Sprite.h"
#include "engine/Utf8.h"

namespace engine {
namespace {

struct Line {
    std::u32string letters;
    float width = 0;  // picture pixels
};

// Breaks a text at its line ends, and where it would get wider than `most` (0: never): between words, or within a word
// that is too long for a line of its own.
std::vector<Line> linesOf(std::string_view text, Face& face, float spacing, float most) {
    // An empty text has no line at all, while "a\n" has two, the second one empty.
    std::vector<Line> lines(text.empty() ? 0 : 1);
    const auto widthOf = [&](const std::u32string& letters) {
        float width = 0;
        for (const char32_t letter : letters) width += face.advance(letter) + spacing;
        return letters.empty() ? 0 : width - spacing;
    };
    // As each letter brings its spacing along, `width + advance` is the line's width with the new
    // letter and no spacing after it. With advance 10, spacing 2 and `most` 34, three letters fit
    // exactly (24 + 10), and a fourth breaks the line (36 + 10).
    float width = 0;  // of the current line, with a spacing after each letter
    while (!text.empty()) {
        char32_t letter = takeLetter(text);
        // Skipped, so that "\r\n" counts as one line end.
        if (letter == '\r') continue;
        if (letter == '\n') {
            lines.emplace_back();
            width = 0;
            continue;
        }
        if (letter == '\t') letter = ' ';
        std::u32string& line = lines.back().letters;
        const float advance = face.advance(letter);
        // A space does not break a line but may hang over the edge. An empty line takes its first
        // letter however wide it is, so each break makes progress.
        if (most > 0 && letter != ' ' && !line.empty() && width + advance > most) {
            // The word begun after the last space moves down with the new letter. Without a space
            // nothing moves, and the word is split before this letter.
            const size_t space = line.rfind(U' ');
            std::u32string rest = space == line.npos ? U"" : line.substr(space + 1);
            line.erase(space == line.npos ? line.size() : space);
            while (!line.empty() && line.back() == ' ') line.pop_back();
            // If only spaces stood before the word, the line is empty now and the word takes its
            // place, instead of leaving a blank line above.
            if (rest.empty() || !line.empty()) lines.emplace_back();
            // `emplace_back` may have moved the lines in memory, so `line` must not be used from
            // here on.
            lines.back().letters = std::move(rest);
            width = widthOf(lines.back().letters) + (lines.back().letters.empty() ? 0 : spacing);
        }
        lines.back().letters += letter;
        width += advance + spacing;
    }
    for (Line& line : lines) {
        // After the breaking, which needs the letters in reading order. The width is measured on
        // the arranged letters.
        arrangeRightToLeft(line.letters);
        // A spacing below 0 can outweigh the letters: three of advance 3 with spacing -5 come to
        // -1.
        line.width = std::max(widthOf(line.letters), 0.0f);
    }
    return lines;
}

}  // namespace

Label::Label(const std::string& text, const TextStyle& style) : m_text(text), m_style(style) {
    setAnchor({0.5f, 0.5f});
}

void Label::setText(const std::string& text) {
    if (text == m_text) return;
    m_text = text;
    changed();
}

void Label::setStyle(const TextStyle& style) {
    if (style == m_style) return;
    m_style = style;
    changed();
}

template <class T>
void Label::change(T& value, const T& to) {
    if (value == to) return;
    value = to;
    changed();
}

void Label::changed() {
    m_laidOut = false;
    // A text 125 wide with a limit of 100 is drawn at 0.8. `size()` lays out at once here; the
    // inner `max` keeps an empty text from dividing by zero.
    if (m_maxWidth > 0) setScaleX(std::min(1.f, m_maxWidth / std::max(1.f, size().width)));
    placeChanged();
}

void Label::setMaxWidth(float width) {
    m_maxWidth = width;
    changed();
}

void Label::setTextColor(Color color) {
    // Needs no new layout, as `draw` reads the colour each time.
    m_style.color = color;
}
void Label::setFontSize(float size) {
    change(m_style.size, size);
}
void Label::setBox(Size box) {
    change(m_style.box, box);
}
void Label::setSize(Size size) {
    setBox(size);
}
void Label::setSpacing(float pixels) {
    change(m_style.spacing, pixels);
}
void Label::setLineHeight(float pixels) {
    change(m_style.lineHeight, pixels);
}

void Label::setAlign(AlignX x, AlignY y) {
    change(m_style.alignX, x);
    change(m_style.alignY, y);
}

void Label::setOutline(Color color, float width) {
    m_style.outlineColor = color;
    // The width moves no letter, but the new layout resets `m_scale`, and so the rings are taken
    // again in the new thickness.
    change(m_style.outline, width);
}

Size Label::size() const {
    layOut();
    return m_shownSize;
}

int Label::lineCount() const {
    layOut();
    return m_lines;
}

void Label::layOut() const {
    if (m_laidOut) return;
    m_laidOut = true;
    constexpr float kSmallest = 4;
    const Size box = m_style.box * kPixelsPerPoint;
    Face* face = nullptr;
    std::vector<Line> lines;
    float step = 0, height = 0;
    // With `fits`, the size falls by one point per round and the text is broken anew, since
    // smaller letters may need fewer lines. Only the height decides; the width is dealt with by
    // the breaking.
    for (m_size = m_style.size;; --m_size) {
        face = &engine::face(m_style.font, m_size * kPixelsPerPoint);
        lines = linesOf(m_text, *face, m_style.spacing, box.width);
        step = m_style.lineHeight > 0 ? m_style.lineHeight : face->lineStep;
        // An empty text is still one line high.
        height = step * static_cast<float>(std::max<size_t>(lines.size(), 1));
        if (!m_style.fits || box.height <= 0 || height <= box.height) break;
        // From 14 the last size tried is 4, from 14.5 it is 3.5. What is still too high then loses
        // its last lines: a box of 50 with a step of 12 keeps 4.
        if (m_size > kSmallest) continue;
        lines.resize(std::max<size_t>(1, static_cast<size_t>(box.height / step)));  // nobody reads on
        height = step * static_cast<float>(lines.size());
        break;
    }
    m_lines = static_cast<int>(lines.size());
    float widest = 0;
    for (const Line& line : lines) widest = std::max(widest, line.width);
    const Size shown{box.width > 0 ? box.width : widest, box.height > 0 ? box.height : height};
    m_shownSize = shown / kPixelsPerPoint;

    // Letters stand on whole pixels.
    const auto part = [](auto align) { return static_cast<float>(align) / 2; };
    // The second term centres the letters within the line step. With 100 of height, 40 of text in
    // the middle, a step of 20 and a face 16 high, `top` is 30 + 2.
    float top = (shown.height - height) * part(m_style.alignY) + (step - face->height) / 2;
    m_letters.clear();
    m_scale = 0;
    for (const Line& line : lines) {
        float x = std::round((shown.width - line.width) * part(m_style.alignX));
        for (const char32_t letter : line.letters) {
            m_letters.push_back({letter, {std::round(x), std::round(top) + face->ascent}});
            // `x` itself stays unrounded, so errors don't add up: an advance of 7.4 puts the pens
            // at 0, 7, 15 and 22.
            x += face->advance(letter) + m_style.spacing;
        }
        top += step;
    }
}

// In a larger or smaller window the letters are drawn anew for it, at the same places: text is sharp at any size.
void Label::takeGlyphs(float scale) {
    if (m_scale == scale) return;
    m_scale = scale;
    m_glyphs.clear();
    m_outlines.clear();
    const float pixelsPerPoint = kPixelsPerPoint * scale;
    Face& face = engine::face(m_style.font, m_size * pixelsPerPoint);
    const auto add = [&](std::vector<Shown>& to, const Glyph& glyph, Point pen) {
        if (!glyph.page) return;
        // The pen is scaled and rounded again to land on whole pixels of the window. The offset
        // belongs to a glyph already drawn at that size and is not scaled.
        const Point corner = Point{std::round(pen.x * scale), std::round(pen.y * scale)} + glyph.offset;
        const Size size = glyph.pixels.size() / pixelsPerPoint;
        const Point at = corner / pixelsPerPoint;
        // Pens count downwards from the top, boxes upwards from the bottom: in a label 20 high, a
        // glyph 12 high that starts 3 below the top gets y = 5.
        to.push_back({glyph.page, glyph.pixels, Rect({at.x, m_shownSize.height - at.y - size.height}, size)});
    };
    const int outline = static_cast<int>(std::lround(m_style.outline * pixelsPerPoint));
    for (const Letter& one : m_letters) {
        // A thin outline that rounds to 0 still gets one pixel.
        if (m_style.outline > 0) add(m_outlines, face.glyph(one.letter, std::max(outline, 1)), one.pen);
        add(m_glyphs, face.glyph(one.letter, 0), one.pen);
    }
}

void Label::draw(Renderer& renderer, const Transform& world) {
    layOut();
    takeGlyphs(renderer.scale());
    // Outline and shadow take only the node's opacity, the letters its colour too.
    const Color light = shownColor(), fade{255, 255, 255, light.a};
    const auto show = [&](const std::vector<Shown>& glyphs, Color color, Point offset) {
        const Transform moved = world * Transform{1, 0, 0, 1, offset.x, offset.y};
        for (const Shown& glyph : glyphs) renderer.picture(glyph.page, glyph.pixels, glyph.box, moved, color);
    };
    if (m_style.shadow != Point{}) {
        show(m_outlines, m_style.shadowColor * fade, m_style.shadow);
        // The shadow of a ring covers that of its letter, unless it falls far away.
        if (m_style.shadow.length() > 2 * m_style.outline) show(m_glyphs, m_style.shadowColor * fade, m_style.shadow);
    }
    show(m_outlines, m_style.outlineColor * fade, {});
    show(m_glyphs, m_style.color * light, {});
}

// --- Numbers from a strip

StripLabel::StripLabel(const std::string& text, const std::string& path, int charWidthPixels, int charHeightPixels,
                       char first)
    : m_first(first) {
    setAnchor({0.5f, 0.5f});
    // Without a strip there are no frames: nothing is drawn, but the label keeps its size.
    if (Texture* strip = textures().load(path); strip && charWidthPixels > 0 && charHeightPixels > 0)
        m_frames = cut(strip, strip->pixelWidth() / charWidthPixels, strip->pixelHeight() / charHeightPixels);
    // Has to be set before `setText`, which computes the size from it.
    m_letter = Size{static_cast<float>(charWidthPixels), static_cast<float>(charHeightPixels)} / kPixelsPerPoint;
    setText(text);
}

void StripLabel::setText(const std::string& text) {
    m_text = text;
    setSize({m_letter.width * static_cast<float>(text.size()), m_letter.height});
}

void StripLabel::draw(Renderer& renderer, const Transform& world) {
    const Color color = shownColor();
    for (size_t i = 0; i < m_text.size(); ++i) {
        // Counted in bytes, not in UTF-8 letters. With `first` '0', '7' gives frame 7. A character
        // outside the strip is skipped but keeps its place as a gap.
        const int number = static_cast<unsigned char>(m_text[i]) - static_cast<unsigned char>(m_first);
        if (number < 0 || static_cast<size_t>(number) >= m_frames.size()) continue;
        const Frame& frame = *m_frames[static_cast<size_t>(number)];
        renderer.picture(frame.texture(), frame.pixels(), Rect({m_letter.width * static_cast<float>(i), 0}, m_letter),
                         world, color);
    }
}

// --- Pieces on one line

RichText::RichText() {
    setAnchor({0.5f, 0.5f});
}

void RichText::addText(const std::string& text, const TextStyle& style) {
    addNode(make<Label>(text, style));
}
void RichText::addPicture(const std::string& path) {
    addNode(make<Sprite>(path));
}

void RichText::addNode(Node* node) {
    add(node);
    layOut();
}

void RichText::clear() {
    removeChildren();
    layOut();
}

// Runs after `addNode` and `clear`. The first pass finds the total width and greatest height, the
// second places the pieces.
void RichText::layOut() {
    Size all;
    for (const auto& node : children()) {
        const Rect box = node->box();
        all = {all.width + box.width, std::max(all.height, box.height)};
    }
    float x = 0;
    for (const auto& node : children()) {
        const Rect box = node->box();
        // Moves the node by the distance from its present box to the wanted one, so its anchor
        // does not matter. Beside a piece 30 high, one 20 high ends up at y = 5.
        node->setPosition(node->position() + Point{x - box.x, (all.height - box.height) / 2 - box.y});
        x += box.width;
    }
    setSize(all);
}

}  // namespace engine
