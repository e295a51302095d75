/*
 * Draws pictures with cairo and packs them as PNG. Canvas owns a surface and a pen with one
 * current path: box, oval, shape, path, star and heart replace that path, and fill, glow, outline
 * and shade paint it and leave it in place, so that calls can be chained. Cell builds blocks and
 * shadows out of such shapes on a canvas. Ink supplies the colours, mixes them and measures how
 * well one reads on another. When the drawing is done, png() turns the pixels into the bytes of a
 * file.
 */
#include "pack/Canvas.h"

#include <cairo/cairo-ft.h>
#include <zlib.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdlib>
#include <cstring>
#include <map>
#include <stdexcept>
#include <string_view>

#include "pack/Pack.h"

namespace pack {

// A linear mix: part 0 gives this colour, part 1 the other. The alpha stays that of this ink, and
// part isn't limited to that range.
Ink Ink::towards(Ink other, double part) const {
    Ink mixed;
    mixed.r = r + (other.r - r) * part;
    mixed.g = g + (other.g - g) * part;
    mixed.b = b + (other.b - b) * part;
    mixed.a = a;
    return mixed;
}

Ink Ink::clear(double alpha) const {
    Ink ink = *this;
    ink.a = alpha;
    return ink;
}

Ink Ink::under(Ink text, double contrast) const {
    // Moves towards cocoa by hundredths until the text stands out enough. Each step mixes from the
    // colour itself and not from the last result, so step 30 is exactly 30 percent cocoa. A colour
    // with enough contrast comes back unchanged; if the contrast is never reached, the result is
    // cocoa.
    Ink ground = *this;
    for (int step = 1; step <= 100 && ink::contrast(ground, text) < contrast; ++step)
        ground = towards(ink::cocoa, step / 100.);
    return ground;
}

// The contrast ratio of WCAG, from 1 for equal colours to 21 for black and white: 1.05 / 0.05. The
// brighter one is divided by the darker, so the order of the arguments doesn't matter. Alpha is
// ignored.
double ink::contrast(Ink one, Ink other) {
    const auto linear = [](double part) {
        return part <= 0.04045 ? part / 12.92 : std::pow((part + 0.055) / 1.055, 2.4);
    };
    const auto bright = [&](Ink ink) {
        return 0.2126 * linear(ink.r) + 0.7152 * linear(ink.g) + 0.0722 * linear(ink.b) + 0.05;
    };
    const double a = bright(one), b = bright(other);
    return std::max(a, b) / std::min(a, b);
}

Ink ink::named(const std::string& name) {
    static const std::map<std::string, Ink> inks{
        {"line", line},     {"cocoa", cocoa}, {"white", white},   {"cream", cream},   {"milk", milk},
        {"butter", butter}, {"honey", honey}, {"orange", orange}, {"tomato", tomato}, {"rose", rose},
        {"plum", plum},     {"sky", sky},     {"sea", sea},       {"mint", mint},     {"leaf", leaf},
        {"forest", forest}, {"grass", grass}, {"wood", wood},     {"oak", oak},       {"walnut", walnut},
        {"crust", crust},   {"stone", stone}, {"slate", slate},   {"skin", skin}};
    const auto found = inks.find(name);
    // An unknown name stops the work instead of giving some default colour.
    if (found == inks.end()) throw std::runtime_error("no colour is called \"" + name + "\"");
    return found->second;
}

Canvas::Canvas(int width, int height, double detail)
    : m_width(width),
      m_height(height),
      m_surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, static_cast<int>(width * detail),
                                           static_cast<int>(height * detail))),
      m_cairo(nullptr) {
    // Drawing uses width and height as units whatever the detail: a canvas 64 wide with detail 2
    // has 128 pixels, and x = 64 is still its right edge.
    cairo_surface_set_device_scale(m_surface, detail, detail);
    m_cairo = cairo_create(m_surface);
    cairo_set_line_join(m_cairo, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(m_cairo, CAIRO_LINE_CAP_ROUND);
}

Canvas::Canvas(Canvas&& other)
    : m_width(other.m_width), m_height(other.m_height), m_surface(other.m_surface), m_cairo(other.m_cairo) {
    // Emptied, so that the destructor of the other canvas doesn't free what now belongs to this
    // one. It can't be drawn on afterwards.
    other.m_surface = nullptr;
    other.m_cairo = nullptr;
}

Canvas::~Canvas() {
    if (m_cairo) cairo_destroy(m_cairo);
    if (m_surface) cairo_surface_destroy(m_surface);
}

// Without filters drawings are smaller, and are read in half the time; and packed quickly in half of that: what a
// picture repeats is then found where it stood last, not rows away.
std::string Canvas::png() const {
    // Cairo may hold drawing back; the flush brings it into the memory that is read below.
    cairo_surface_flush(m_surface);
    // Real pixels, which are more than m_width and m_height when the detail is above 1.
    const int width = cairo_image_surface_get_width(m_surface), height = cairo_image_surface_get_height(m_surface);
    std::string rows;
    rows.reserve(static_cast<size_t>(height) * (static_cast<size_t>(width) * 4 + 1));
    for (int y = 0; y < height; ++y) {
        const unsigned char* row =
            cairo_image_surface_get_data(m_surface) + y * cairo_image_surface_get_stride(m_surface);
        // A PNG row begins with the number of its filter; 0 stands for none.
        rows += '\0';
        for (int x = 0; x < width; ++x) {
            uint32_t pixel = 0;
            // Cairo keeps a pixel as one 32-bit number in the machine's own byte order, so it is
            // read whole and taken apart by shifts.
            std::memcpy(&pixel, row + 4 * x, 4);
            const uint32_t alpha = pixel >> 24;
            // Cairo stores colours multiplied by alpha, PNG wants them plain. Half of alpha is
            // added to round: 64 at alpha 128 gives (16320 + 64) / 128 = 128. A transparent pixel
            // becomes 0, which also avoids dividing by zero.
            for (int shift : {16, 8, 0})
                rows += static_cast<char>(alpha ? ((pixel >> shift & 255) * 255 + alpha / 2) / alpha : 0);
            rows += static_cast<char>(alpha);
        }
    }
    constexpr int kQuickly = 3;
    // Room for the worst case; compress2 then puts the true size into length, and the string is
    // cut to it.
    uLongf length = compressBound(rows.size());
    std::string packed(length, '\0');
    if (compress2(reinterpret_cast<Bytef*>(packed.data()), &length, reinterpret_cast<const Bytef*>(rows.data()),
                  rows.size(), kQuickly) != Z_OK)
        throw std::runtime_error("a picture could not be written");
    packed.resize(length);

    // PNG wants numbers as four bytes, the highest first.
    const auto number = [](uLong value) {
        std::string bytes;
        for (int shift : {24, 16, 8, 0}) bytes += static_cast<char>(value >> shift);
        return bytes;
    };
    const auto chunk = [&](const std::string& content) {  // begins with its name
        // The length leaves out the four letters of the name, while the checksum covers them.
        return number(content.size() - 4) + content +
               number(crc32(0, reinterpret_cast<const Bytef*>(content.data()), static_cast<uInt>(content.size())));
    };
    // The length is given because the zeros would otherwise end the text after two bytes.
    constexpr std::string_view kEightBitsWithAlpha{"\x8\x6\0\0\0", 5};
    return "\x89PNG\r\n\x1a\n" + chunk("IHDR" + number(width) + number(height) + std::string(kEightBitsWithAlpha)) +
           chunk("IDAT" + packed) + chunk("IEND");
}

Canvas& Canvas::box(double x, double y, double width, double height, double radius) {
    // Limited to half of the shorter side, or the corners would overlap: 100 by 20 with radius 30
    // gets 10 and round ends. Zero or less gives a plain rectangle.
    radius = std::min({radius, width / 2, height / 2});
    cairo_new_path(m_cairo);
    if (radius <= 0) {
        cairo_rectangle(m_cairo, x, y, width, height);
        return *this;
    }
    // Clockwise from the top right; cairo joins one arc to the next with a straight line.
    cairo_arc(m_cairo, x + width - radius, y + radius, radius, -M_PI / 2, 0);
    cairo_arc(m_cairo, x + width - radius, y + height - radius, radius, 0, M_PI / 2);
    cairo_arc(m_cairo, x + radius, y + height - radius, radius, M_PI / 2, M_PI);
    cairo_arc(m_cairo, x + radius, y + radius, radius, M_PI, 3 * M_PI / 2);
    cairo_close_path(m_cairo);
    return *this;
}

Canvas& Canvas::oval(double x, double y, double radiusX, double radiusY) {
    cairo_new_path(m_cairo);
    // A unit circle, stretched. The stretching is undone before anything is painted, so an outline
    // keeps the same width all round; the path itself outlives the restore. Neither radius may be
    // 0, since cairo refuses such a scale and the pen stays in error.
    cairo_save(m_cairo);
    cairo_translate(m_cairo, x, y);
    cairo_scale(m_cairo, radiusX, radiusY);
    cairo_arc(m_cairo, 0, 0, 1, 0, 2 * M_PI);
    cairo_close_path(m_cairo);
    cairo_restore(m_cairo);
    return *this;
}

Canvas& Canvas::shape(const std::vector<Spot>& corners) {
    cairo_new_path(m_cairo);
    // With no current point yet, the first line_to only sets the start.
    for (const Spot& corner : corners) cairo_line_to(m_cairo, corner.x, corner.y);
    cairo_close_path(m_cairo);
    return *this;
}

Canvas& Canvas::path(const char* svg) {
    cairo_new_path(m_cairo);
    // Understands the absolute commands M, L, C, Q and Z. A letter stays in force until the next
    // one, so "L 0 0 10 0" draws two lines.
    char letter = 'L';
    char* at = const_cast<char*>(svg);
    // strtod moves the position past the number it has read. It wants a plain char pointer for
    // that, hence the cast; the text is not changed.
    const auto number = [&at] {
        while (*at == ' ' || *at == ',') ++at;
        return std::strtod(at, &at);
    };
    while (true) {
        while (*at == ' ' || *at == ',') ++at;
        if (!*at) return *this;
        if (std::isalpha(static_cast<unsigned char>(*at))) letter = *at++;
        if (letter == 'Z') {
            cairo_close_path(m_cairo);
            continue;
        }
        double v[6];
        const int count = letter == 'C' ? 6 : letter == 'Q' ? 4 : letter == 'M' || letter == 'L' ? 2 : 0;
        // Other letters, lower case among them, are refused rather than skipped.
        if (!count) throw std::runtime_error(std::string("a path cannot hold ") + letter);
        for (int i = 0; i < count; ++i) v[i] = number();
        if (letter == 'M') {
            cairo_move_to(m_cairo, v[0], v[1]);
        } else if (letter == 'L') {
            cairo_line_to(m_cairo, v[0], v[1]);
        } else if (letter == 'C') {
            cairo_curve_to(m_cairo, v[0], v[1], v[2], v[3], v[4], v[5]);
        } else {
            double x, y;
            // Cairo has only cubic curves, so a quadratic one is rewritten: each control point
            // lies two thirds of the way from an end to the single one given. From (0, 0) by (30,
            // 60) to (60, 0) they are (20, 40) and (40, 40).
            cairo_get_current_point(m_cairo, &x, &y);
            cairo_curve_to(m_cairo, x + (v[0] - x) * 2 / 3, y + (v[1] - y) * 2 / 3, v[2] + (v[0] - v[2]) * 2 / 3,
                           v[3] + (v[1] - v[3]) * 2 / 3, v[2], v[3]);
        }
    }
}

Canvas& Canvas::star(double x, double y, double radius, int points, double inner) {
    std::vector<Spot> corners;
    // Outer and inner corners take turns, beginning with a point straight up. Five points make ten
    // corners, 36 degrees apart; inner is a share of the radius.
    for (int i = 0; i < 2 * points; ++i) {
        const double angle = M_PI * i / points, r = i % 2 ? radius * inner : radius;
        corners.push_back({x + r * std::sin(angle), y - r * std::cos(angle)});
    }
    return shape(corners);
}

Canvas& Canvas::heart(double x, double y, double size) {
    cairo_new_path(m_cairo);
    cairo_save(m_cairo);
    cairo_translate(m_cairo, x, y);
    // The numbers below are in halves of the size: at size 40 the lower tip lies 18 under the
    // centre. The curves go up the left side to the notch and come back mirrored.
    cairo_scale(m_cairo, size / 2, size / 2);
    cairo_move_to(m_cairo, 0, 0.9);
    cairo_curve_to(m_cairo, -1.5, -0.1, -0.9, -1.15, 0, -0.45);
    cairo_curve_to(m_cairo, 0.9, -1.15, 1.5, -0.1, 0, 0.9);
    cairo_close_path(m_cairo);
    cairo_restore(m_cairo);
    return *this;
}

Canvas& Canvas::fill(Ink ink) {
    cairo_set_source_rgba(m_cairo, ink.r, ink.g, ink.b, ink.a);
    cairo_fill_preserve(m_cairo);
    return *this;
}

Canvas& Canvas::fill(Ink top, Ink bottom) {
    double x0, y0, x1, y1;
    // The fade spans the height of the current path, so the shape has to be set before.
    cairo_path_extents(m_cairo, &x0, &y0, &x1, &y1);
    cairo_pattern_t* fade = cairo_pattern_create_linear(0, y0, 0, y1);
    cairo_pattern_add_color_stop_rgba(fade, 0, top.r, top.g, top.b, top.a);
    cairo_pattern_add_color_stop_rgba(fade, 1, bottom.r, bottom.g, bottom.b, bottom.a);
    cairo_set_source(m_cairo, fade);
    cairo_fill_preserve(m_cairo);
    // Gives up only our own reference; the pen holds one of its own.
    cairo_pattern_destroy(fade);
    return *this;
}

Canvas& Canvas::glow(Ink middle, Ink rim) {
    double x0, y0, x1, y1;
    cairo_path_extents(m_cairo, &x0, &y0, &x1, &y1);
    cairo_pattern_t* fade = cairo_pattern_create_radial(0, 0, 0, 0, 0, 1);
    cairo_pattern_add_color_stop_rgba(fade, 0, middle.r, middle.g, middle.b, middle.a);
    cairo_pattern_add_color_stop_rgba(fade, 1, rim.r, rim.g, rim.b, rim.a);
    cairo_matrix_t unit;
    // Maps the box around the path onto the unit circle of the pattern: with x from 10 to 50, the
    // middle 30 becomes 0 and 50 becomes 1. Beyond the circle, as in the corners of a box, the rim
    // colour goes on. The lower limit keeps an empty or flat path from dividing by zero.
    cairo_matrix_init_scale(&unit, 2 / std::max(x1 - x0, 0.01), 2 / std::max(y1 - y0, 0.01));
    cairo_matrix_translate(&unit, -(x0 + x1) / 2, -(y0 + y1) / 2);
    cairo_pattern_set_matrix(fade, &unit);
    cairo_set_source(m_cairo, fade);
    cairo_fill_preserve(m_cairo);
    cairo_pattern_destroy(fade);
    return *this;
}

Canvas& Canvas::outline(Ink ink, double width) {
    cairo_set_line_width(m_cairo, width);
    cairo_set_source_rgba(m_cairo, ink.r, ink.g, ink.b, ink.a);
    // The line is centred on the path: half of its width falls inside the shape.
    cairo_stroke_preserve(m_cairo);
    return *this;
}

Canvas& Canvas::shade(double x, double y, Ink ink) {
    // Copied, because the path is needed twice more: moved away, and to be put back at the end.
    cairo_path_t* shape = cairo_copy_path(m_cairo);
    cairo_save(m_cairo);
    cairo_clip_preserve(m_cairo);
    // All of the shape but what the same shape, moved away, still covers.
    cairo_new_path(m_cairo);
    cairo_rectangle(m_cairo, -10000, -10000, 20000, 20000);
    // Moves the copy against (x, y) but not the rectangle, which is in the path already. Even-odd
    // filling then leaves a hole where the copy lies: shade(0, 4, ink) lifts it by 4 and paints a
    // strip along the bottom.
    cairo_translate(m_cairo, -x, -y);
    cairo_append_path(m_cairo, shape);
    cairo_set_fill_rule(m_cairo, CAIRO_FILL_RULE_EVEN_ODD);
    cairo_set_source_rgba(m_cairo, ink.r, ink.g, ink.b, ink.a);
    cairo_fill(m_cairo);
    cairo_restore(m_cairo);
    // The restore has ended the clip, the shift and the fill rule, but a path isn't part of what
    // cairo saves, so it is put back by hand.
    cairo_new_path(m_cairo);
    cairo_append_path(m_cairo, shape);
    cairo_path_destroy(shape);
    return *this;
}

// The game's own font, read from its file: what the machine's font settings say changes no picture.
static cairo_font_face_t* gameFont() {
    // Opened at the first text and kept for good: cairo goes on reading from the FreeType face, so
    // neither may be freed here.
    static const auto font = [] {
        FT_Library library;
        FT_Face face;
        if (FT_Init_FreeType(&library) || FT_New_Face(library, fontFile().c_str(), 0, &face))
            throw std::runtime_error("cannot read the font " + fontFile().string());
        return cairo_ft_font_face_create_for_ft_face(face, 0);
    }();
    return font;
}

// The width of the visible letters, so spaces at the end add nothing. It also sets font and size
// on the pen, which text() relies on.
double Canvas::textWidth(const std::string& text, double size) {
    cairo_set_font_face(m_cairo, gameFont());
    cairo_set_font_size(m_cairo, size);
    cairo_text_extents_t extents;
    cairo_text_extents(m_cairo, text.c_str(), &extents);
    return extents.width;
}

void Canvas::text(const std::string& text, double x, double y, double size, Ink ink, double rim, Ink rimInk) {
    const double width = textWidth(text, size);
    cairo_text_extents_t extents, capital;
    cairo_text_extents(m_cairo, text.c_str(), &extents);
    cairo_text_extents(m_cairo, "H", &capital);
    cairo_new_path(m_cairo);
    // Centres the visible letters: with width 60 and a bearing of 2 around x = 100, the pen starts
    // at 68 and the ink spans 70 to 130. The height is that of an "H" and not of the text, so
    // words with and without descenders share a baseline.
    cairo_move_to(m_cairo, x - width / 2 - extents.x_bearing, y + capital.height / 2);
    cairo_text_path(m_cairo, text.c_str());
    // Stroked at twice the width and first: the fill then covers the inner half, and the rim is
    // left around the letters.
    if (rim > 0) outline(rimInk, rim * 2);
    fill(ink);
}

void Canvas::paste(const Canvas& picture, double x, double y) {
    cairo_set_source_surface(m_cairo, picture.m_surface, x, y);
    cairo_paint(m_cairo);
}

void Cell::block(double a, double b, double alongA, double alongB, double low, double high, Ink ink, Ink rim) {
    // The light falls from above: the top is the brightest, the left face keeps the ink, and the
    // right one is darkest.
    leftFace(a + alongA, b, alongB, low, high).fill(ink, ink.dark(0.08));
    rightFace(a, b + alongB, alongA, low, high).fill(ink.dark(0.16), ink.dark(0.26));
    sheet(a, b, alongA, alongB, high).fill(ink.light(0.4), ink.light(0.22));
    const Spot left = at(a + alongA, b, high), middle = at(a + alongA, b + alongB, high),
               right = at(a, b + alongB, high);
    cairo_t* pen = c.cairo();
    // Drawn with the pen itself, for these bright inner edges are two separate lines and shape()
    // makes one closed figure.
    cairo_new_path(pen);
    cairo_move_to(pen, left.x, left.y);
    cairo_line_to(pen, middle.x, middle.y);
    cairo_line_to(pen, right.x, right.y);
    cairo_move_to(pen, middle.x, middle.y);
    cairo_line_to(pen, middle.x, middle.y + high - low);
    c.outline(ink.light(0.65), 1.5);
    const Spot back = at(a, b, high), leftFoot = at(a + alongA, b, low), foot = at(a + alongA, b + alongB, low),
               rightFoot = at(a, b + alongB, low);
    // The silhouette comes last, so that its rim covers the ends of the bright edges.
    c.shape({back, right, rightFoot, foot, leftFoot, left}).outline(rim, 2);
}

Canvas& Cell::sheet(double a, double b, double alongA, double alongB, double h) const {
    return c.shape({at(a, b, h), at(a, b + alongB, h), at(a + alongA, b + alongB, h), at(a + alongA, b, h)});
}

Canvas& Cell::leftFace(double a, double b, double alongB, double low, double high) const {
    return c.shape({at(a, b, high), at(a, b + alongB, high), at(a, b + alongB, low), at(a, b, low)});
}

Canvas& Cell::rightFace(double a, double b, double alongA, double low, double high) const {
    return c.shape({at(a, b, high), at(a + alongA, b, high), at(a + alongA, b, low), at(a, b, low)});
}

void Cell::shadow(double a, double b, double alongA, double alongB) const {
    // Three sheets, the largest first, lie on top of each other: about 25 percent dark in the
    // middle, 9 at the outermost edge. They reach further to the front than to the back: the
    // largest by 0.09 against 0.045.
    for (int i = 3; i > 0; --i) {
        const double more = 0.03 * i;
        sheet(a - more / 2, b - more / 2, alongA + more * 1.5, alongB + more * 1.5, 0).fill(Ink(0x4A2340, 0.09));
    }
}

}  // namespace pack
