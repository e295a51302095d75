// The drawing kit: one friendly, warm style for every picture of the demo world.
//
// Sizes are picture pixels, y goes down. A shape is set first and then filled or outlined, in one line:
//   c.box(4, 4, 92, 40, 12).fill(ink::butter).outline();
#pragma once

#include <cairo/cairo.h>

#include <initializer_list>
#include <string>
#include <tuple>
#include <utility>
#include <vector>

namespace pack {

struct Ink {
    double r = 0, g = 0, b = 0, a = 1;

    constexpr Ink() = default;
    constexpr Ink(unsigned rgb, double alpha = 1)
        : r((rgb >> 16 & 255) / 255.), g((rgb >> 8 & 255) / 255.), b((rgb & 255) / 255.), a(alpha) {}

    Ink towards(Ink other, double part) const;
    Ink light(double part = 0.3) const { return towards(0xFFF8E7, part); }  // as if the sun shone on it
    Ink dark(double part = 0.25) const { return towards(0x4A2340, part); }  // as if in a warm shade
    Ink clear(double alpha) const;
    Ink under(Ink text, double contrast = 4.5) const;  // darkened until this light text reads on it
};

namespace ink {
constexpr Ink line{0x6B4226}, cocoa{0x39200C}, white{0xFFFFFF}, cream{0xFFF3DC}, milk{0xFFFAF0}, butter{0xFFD36B},
    honey{0xF5B041}, orange{0xF58B3C}, tomato{0xE8604C}, rose{0xF49AA5}, plum{0x9B6BA8}, sky{0x8CCBE8}, sea{0x4D9DB8},
    mint{0x9FD8B4}, leaf{0x7DB95A}, forest{0x4C8C4A}, grass{0xA9D36F}, wood{0xD49A5E}, oak{0xB9773F}, walnut{0x8A5430},
    crust{0xD98E3F}, stone{0xD9CBB8}, slate{0x8C8794}, skin{0xFFDCBF};
Ink named(const std::string& name);  // by the names above; throws for any other
double contrast(Ink one, Ink other);  // from 1, the same, to 21, black on white; texts need 4.5
}  // namespace ink

struct Spot {
    double x, y;
};

class Canvas {
public:
    Canvas(int width, int height, double detail = 1);  // so many real pixels to each, to be pasted larger
    Canvas(Canvas&& other);
    ~Canvas();

    int width() const { return m_width; }
    int height() const { return m_height; }
    std::string png() const;
    cairo_t* cairo() const { return m_cairo; }  // for what is not here

    // Shapes. Each replaces the one before.
    Canvas& box(double x, double y, double width, double height, double radius = 0);
    Canvas& oval(double x, double y, double radiusX, double radiusY);  // around its middle
    Canvas& shape(std::initializer_list<Spot> corners) { return shape(std::vector<Spot>(corners)); }
    Canvas& shape(const std::vector<Spot>& corners);
    Canvas& path(const char* svg);  // "M 0 0 L 9 9 Q … C … Z", absolute
    Canvas& star(double x, double y, double radius, int points = 5, double inner = 0.5);
    Canvas& heart(double x, double y, double size);

    // Paint on the shape, which stays.
    Canvas& fill(Ink ink);
    Canvas& fill(Ink top, Ink bottom);  // fades over the shape's height
    Canvas& glow(Ink middle, Ink rim);  // fades from the middle
    Canvas& outline(Ink ink = ink::line, double width = 2.5);
    Canvas& shade(double x, double y, Ink ink = Ink(0x4A2340, 0.18));  // the shape's shadow inside it, moved

    // Text around its middle; `rim` is an outline of that width.
    void text(const std::string& text, double x, double y, double size, Ink ink = ink::cocoa, double rim = 0,
              Ink rimInk = ink::white);
    double textWidth(const std::string& text, double size);

    void paste(const Canvas& picture, double x, double y);

    // Draws within a frame of the picture, as if there were nothing else: its upper-left corner is the origin, and
    // `width` and `height` are its own.
    template <class Draw>
    void within(double x, double y, double width, double height, const Draw& draw) {
        const std::pair whole(m_width, m_height);
        cairo_save(m_cairo);
        cairo_new_path(m_cairo);
        cairo_rectangle(m_cairo, x, y, width, height);
        cairo_clip(m_cairo);
        cairo_translate(m_cairo, x, y);
        m_width = static_cast<int>(width), m_height = static_cast<int>(height);
        draw();
        std::tie(m_width, m_height) = whole;
        cairo_restore(m_cairo);
    }
    // Draws the frames of a strip or grid, row by row from the top; `draw` gets the frame's number, from 0.
    template <class Draw>
    void frames(int columns, int rows, const Draw& draw) {
        const int w = m_width / columns, h = m_height / rows;
        for (int i = 0; i < columns * rows; ++i) within(i % columns * w, i / columns * h, w, h, [&] { draw(i); });
    }
    // Draws scaled, turned (degrees, clockwise) and moved to a place.
    template <class Draw>
    void placed(double x, double y, double scale, double turn, const Draw& draw) {
        cairo_save(m_cairo);
        cairo_translate(m_cairo, x, y);
        cairo_rotate(m_cairo, turn * 0.017453292519943295);
        cairo_scale(m_cairo, scale, scale);
        draw();
        cairo_restore(m_cairo);
    }

    // Draws on an upright face: the origin is its lower-left corner, y still goes down (heights are negative), and each
    // pixel to the right stands `rise` higher. Walls and fronts that look right rise by 0.5, those that look left by
    // -0.5.
    template <class Draw>
    void onFace(Spot corner, double rise, const Draw& draw) {
        cairo_save(m_cairo);
        const cairo_matrix_t face{1, -rise, 0, 1, corner.x, corner.y};
        cairo_transform(m_cairo, &face);
        draw();
        cairo_restore(m_cairo);
    }

private:
    int m_width, m_height;
    cairo_surface_t* m_surface;
    cairo_t* m_cairo;
};

// One ground cell, seen as the shop sees it: 88 × 44 pixels, at the foot of a picture that is 88 wide. From the far
// corner, a runs down-left and b down-right, both from 0 to 1; h is the height in pixels.
class Cell {
public:
    explicit Cell(Canvas& canvas, double x = 0) : c(canvas), m_x(x), m_y(canvas.height()) {}

    Spot at(double a, double b, double h = 0) const { return {m_x + 44 + (b - a) * 44, m_y - 44 + (a + b) * 22 - h}; }

    // A box from (a, b) on, as wide as told, between two heights; the sun shines from the left.
    void block(double a, double b, double alongA, double alongB, double low, double high, Ink ink, Ink rim = ink::line);
    // A flat sheet: the ground, a carpet, a table top.
    Canvas& sheet(double a, double b, double alongA, double alongB, double h) const;
    // Faces that look down-left (at a) and down-right (at b), to paint doors, shelves and boards on.
    Canvas& leftFace(double a, double b, double alongB, double low, double high) const;
    Canvas& rightFace(double a, double b, double alongA, double low, double high) const;
    void shadow(double a, double b, double alongA, double alongB) const;  // a soft one, on the ground

    // Draws lying flat at a height, on a plan of 100 × 100 whose x runs along b and whose y runs along a.
    template <class Draw>
    void flat(double h, const Draw& draw) const {
        const Spot far = at(0, 0, h);
        cairo_save(c.cairo());
        const cairo_matrix_t plan{0.44, 0.22, -0.44, 0.22, far.x, far.y};
        cairo_transform(c.cairo(), &plan);
        draw();
        cairo_restore(c.cairo());
    }

private:
    Canvas& c;
    double m_x, m_y;
};

}  // namespace pack
