// Drawing without a graphics card: with pixman, which knows the fast instructions of each processor. All colours are
// multiplied by their alpha.
//
// A shape is the rows of pixels whose middles lie in it. Pictures are turned and scaled into it by pixman; only where
// the corners of a shape have colours of their own is each pixel mixed by hand.
#include <pixman.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>

#include "engine/Card.h"
#include "engine/Log.h"
#include "engine/Looks.h"

namespace engine {
namespace {

// One in pixman's fixed numbers, which keep 16 bits behind the point.
constexpr double kFixedOne = 65536;
constexpr size_t kWindowsOfLooks = 4;  // so many windows of pixels are kept ready

// Adding 127 before the division rounds to the nearest: 200 of 128 is 25727 / 255 = 100. For
// values up to 255 the result is at most of, so a multiplied colour stays within its alpha.
uint8_t part(int value, int of) {
    return static_cast<uint8_t>((value * of + 127) / 255);
}

// 257 spreads a byte evenly over 16 bits: 0 stays 0 and 255 becomes 65535.
pixman_color_t wide(Color color) {  // with its colours as they are
    return {static_cast<uint16_t>(color.r * 257), static_cast<uint16_t>(color.g * 257),
            static_cast<uint16_t>(color.b * 257), static_cast<uint16_t>(color.a * 257)};
}

Color multiplied(SDL_Color color) {
    return {part(color.r, color.a), part(color.g, color.a), part(color.b, color.a), color.a};
}

// Alpha sits in the highest byte, then red, green and blue, the order that lightOf takes apart
// again.
uint32_t packed(Color color) {
    return static_cast<uint32_t>(color.a) << 24 | static_cast<uint32_t>(color.r) << 16 |
           static_cast<uint32_t>(color.g) << 8 | color.b;
}

Image plain(Color color) {
    const pixman_color_t one = wide(color);
    return Image(pixman_image_create_solid_fill(&one));
}

// The last two keep what is already in the target, times the alpha of the source or times what
// that alpha leaves over. add and addSeen share one operation; they differ in draw and drawByHand,
// where add leaves the target's alpha alone.
pixman_op_t operationOf(Mix mix) {
    switch (mix) {
        case Mix::add:
        case Mix::addSeen: return PIXMAN_OP_ADD;
        case Mix::replace: return PIXMAN_OP_SRC;
        case Mix::keepInside: return PIXMAN_OP_IN_REVERSE;
        case Mix::keepOutside: return PIXMAN_OP_OUT_REVERSE;
        case Mix::over: break;
    }
    return PIXMAN_OP_OVER;
}

// Where the pixels of a picture come from: x' = a·x + c·y + tx, y' = b·x + d·y + ty, as in Transform.
struct Way {
    double a = 0, b = 0, c = 0, d = 0, tx = 0, ty = 0;

    // The one that brings three corners to their places in the picture; none for corners in one line.
    static std::optional<Way> through(const SDL_Vertex& o, const SDL_Vertex& p, const SDL_Vertex& q, double width,
                                      double height) {
        // Solves for the turn from two sides of the triangle, each known in the target and in the
        // picture. A picture of 200 by 100 on corners (0,0), (100,0), (100,50) has area 5000 and
        // gives a = 200 * 50 / 5000 = 2 and d = 2: two of its pixels for one of the target.
        const double px = p.position.x - o.position.x, py = p.position.y - o.position.y;
        const double qx = q.position.x - o.position.x, qy = q.position.y - o.position.y;
        const double area = px * qy - qx * py;
        // Asked this way round because a comparison with NaN is false, which the negation turns
        // into none.
        if (!(std::abs(area) > 1e-6)) return {};  // nor for places that are no numbers
        const double pu = (p.tex_coord.x - o.tex_coord.x) * width, pv = (p.tex_coord.y - o.tex_coord.y) * height;
        const double qu = (q.tex_coord.x - o.tex_coord.x) * width, qv = (q.tex_coord.y - o.tex_coord.y) * height;
        Way way{(pu * qy - qu * py) / area, (pv * qy - qv * py) / area, (qu * px - pu * qx) / area,
                (qv * px - pv * qx) / area, 0, 0};
        // The shift is what makes the first corner land exactly on its own place in the picture.
        way.tx = o.tex_coord.x * width - way.a * o.position.x - way.c * o.position.y;
        way.ty = o.tex_coord.y * height - way.b * o.position.x - way.d * o.position.y;
        return way;
    }
    // A half turn or a mirrored picture does not count, for b and c stay 0 and an upright shape
    // stays upright.
    bool isTurned() const { return std::abs(b) > 1e-5 || std::abs(c) > 1e-5; }
    // Pixel for pixel.
    bool isExact() const {
        // The small slack forgives the rounding of float corners: a shift of 12.003 is whole, one
        // of 12.5 is not.
        const auto isWhole = [](double value) { return std::abs(value - std::round(value)) < 0.004; };
        return !isTurned() && std::abs(a - 1) < 1e-5 && std::abs(d - 1) < 1e-5 && isWhole(tx) && isWhole(ty);
    }
};

// Compares bits, not numbers, so corners count as the same when they were copied from one another;
// 0 and -0 differ.
bool isSame(const SDL_Vertex& a, const SDL_Vertex& b) {
    return std::memcmp(&a, &b, sizeof a) == 0;
}
bool hasSameColor(const SDL_Vertex& a, const SDL_Vertex& b) {
    return std::memcmp(&a.color, &b.color, sizeof a.color) == 0;
}

// Draws into m_target within m_clip. triangles splits the corners into shapes; cover turns a shape
// into m_rows and m_area, and aim and paint then read these, so cover has to run first. Pictures
// of four corners that are not pixel for pixel may be served by drawLook from pictures made
// earlier. The window is a sheet in memory like the others until show puts it on the screen.
class Painter final : public Card {
public:
    Painter(SDL_Window* window, int width, int height) : m_screen(window) {
        m_window.width = width;
        m_window.height = height;
        // Needs the width and height set above; drawInto then takes its clip from them.
        openWindow();
        drawInto(nullptr);
    }

    bool isPainter() const override { return true; }
    SDL_Point size() override;
    void* picture(Prepared& picture) override;
    void* emptyPicture(int width, int height) override;
    void write(void* picture, const SDL_Rect& part, const Pixels& whole) override;
    void drop(void* picture) override {
        // The target is not owned by m_target, so it goes back to the window before the sheet is
        // gone.
        if (m_target == picture) drawInto(nullptr);
        delete static_cast<Sheet*>(picture);
    }
    void drawInto(void* picture) override {
        m_target = picture ? static_cast<Sheet*>(picture) : &m_window;
        // Looks are found by the version of their sheet. A new one keeps looks made of the old
        // pixels from being used once the drawing has changed them.
        m_target->version = Sheet::newVersion();
        // The clip belongs to one target, so a caller sets its own after drawInto, not before.
        setClip(nullptr);
    }
    void setClip(const SDL_Rect* area) override {
        const SDL_Rect all{0, 0, m_target->width, m_target->height};
        // Keeps m_clip inside the target, on which the loops that write to its rows rely. An area
        // of {-10, 0, 50, 50} on 100 by 100 becomes {0, 0, 40, 50}; one wholly outside becomes
        // empty, and no area at all means the whole target.
        if (!area || !SDL_IntersectRect(area, &all, &m_clip)) m_clip = area ? SDL_Rect{0, 0, 0, 0} : all;
    }
    void triangles(void* picture, Mix mix, std::span<const SDL_Vertex> corners) override;
    void copy(void* picture, const SDL_Rect& area, Mix mix) override;
    void fill(const SDL_Rect& area, Color color) override;
    void sharpen(const SDL_Rect& area, float threshold) override;
    void read(Pixels& pixels) override;
    void show() override;

private:
    void openWindow();
    void cover(std::span<const SDL_Vertex> shape);
    void draw(Sheet* sheet, Mix mix, std::span<const SDL_Vertex> shape, bool isLook = false);
    SDL_Point aim(Sheet& sheet, const Way& way);
    void paint(Sheet& sheet, const Way& way, Mix mix, Color color, bool keepsAlpha);
    void paintLook(Sheet& sheet, Looks::Look& look);
    bool drawLook(Sheet& sheet, Mix mix, std::span<const SDL_Vertex> shape);
    void drawByHand(Sheet* sheet, Mix mix, std::span<const SDL_Vertex> triangle);
    void compose(pixman_op_t operation, pixman_image_t* source, pixman_image_t* mask, const SDL_Rect& area,
                 SDL_Point from);
    pixman_image_t* spare(int width, int height);

    // May be null: the painter then works in memory and show puts nothing on a screen.
    SDL_Window* m_screen;
    Sheet m_window;
    // Never null, since drawInto takes null for the window.
    Sheet* m_target = &m_window;
    // In pixels of the target.
    SDL_Rect m_clip{};
    std::vector<pixman_box32_t> m_rows;  // of the shape that is drawn
    SDL_Rect m_area{};                   // around them
    Sheet m_spare;                       // for a picture in other colours
    Looks m_looks;
};

// --- Pictures

void Painter::openWindow() {
    // Zeros are black here, as the window's format has no alpha. The image is laid over this
    // memory, so it is made anew whenever the memory is.
    m_window.pixels.assign(static_cast<size_t>(m_window.width) * m_window.height * 4, 0);
    m_window.image =
        overPixels(PIXMAN_x8r8g8b8, m_window.width, m_window.height, m_window.pixels.data(), m_window.width * 4);
}

SDL_Point Painter::size() {
    SDL_Point size{m_window.width, m_window.height};
    if (m_screen) SDL_GetWindowSize(m_screen, &size.x, &size.y);
    // A window may report a side of 0; one pixel is kept so that there is memory to draw into.
    size = {std::max(size.x, 1), std::max(size.y, 1)};
    if (size.x != m_window.width || size.y != m_window.height) {
        m_window.width = size.x;
        m_window.height = size.y;
        openWindow();
        // The old clip could reach beyond the new memory, so the target is chosen again, which
        // resets it. This also happens when the target is another picture, whose clip is lost too.
        drawInto(m_target == &m_window ? nullptr : m_target);
    }
    return size;
}

void* Painter::picture(Prepared& picture) {
    // Moves the bytes out of the prepared picture, which is left without them. The sheet belongs
    // to the caller until drop; when there is no image it is freed here and the answer is null.
    auto sheet = std::make_unique<Sheet>();
    sheet->width = picture.pixels.width;
    sheet->height = picture.pixels.height;
    sheet->isWhite = picture.isWhite;
    sheet->pixels = std::move(picture.pixels.bytes);
    sheet->wrap();
    return sheet->image ? sheet.release() : nullptr;
}

// Four bytes for a pixel, all zero: nothing to see and no alpha.
static std::unique_ptr<Sheet> clearSheet(int width, int height) {
    auto sheet = std::make_unique<Sheet>();
    sheet->width = width;
    sheet->height = height;
    sheet->pixels.assign(static_cast<size_t>(width) * height * 4, 0);
    sheet->wrap();
    return sheet;
}

void* Painter::emptyPicture(int width, int height) {
    std::unique_ptr<Sheet> sheet = clearSheet(width, height);
    return sheet->image ? sheet.release() : nullptr;
}

void Painter::write(void* picture, const SDL_Rect& part, const Pixels& whole) {
    Sheet& sheet = *static_cast<Sheet*>(picture);
    // The pixels change, so looks made from the old ones must no longer be found.
    sheet.version = Sheet::newVersion();
    const auto at = [&](int x, int y) {
        const Color color = whole.at(x, y);
        return multiplied({color.r, color.g, color.b, color.a});
    };
    // White multiplied by its alpha has each colour equal to that alpha; such a pixel needs no
    // more than one byte.
    const auto isWhite = [](Color color) { return color.r == color.a && color.g == color.a && color.b == color.a; };
    // One coloured pixel in the part is enough to end this, and the sheet does not become white
    // again here.
    if (sheet.isWhite)
        for (int y = part.y; y < part.y + part.h && sheet.isWhite; ++y)
            for (int x = part.x; x < part.x + part.w; ++x) sheet.isWhite = sheet.isWhite && isWhite(at(x, y));
    SDL_Rect changed = part;
    // One byte for a pixel cannot hold colours, so the sheet moves to four. Its old bytes are
    // thrown away and the change grows to the whole picture: a coloured pixel in a part of 2 by 2
    // rewrites all 100 pixels of a 10 by 10 sheet. That is why whole must hold the complete
    // picture and not just the part.
    if (sheet.image && !sheet.isWhite && pixman_image_get_format(sheet.image.get()) == PIXMAN_a8) {
        changed = {0, 0, sheet.width, sheet.height};
        sheet.pixels.assign(static_cast<size_t>(sheet.width) * sheet.height * 4, 0);
        sheet.wrap();
    }
    for (int y = changed.y; y < changed.y + changed.h; ++y)
        for (int x = changed.x; x < changed.x + changed.w; ++x) {
            // A white sheet stores the bare alpha; the others store multiplied colours.
            if (sheet.isWhite)
                sheet.pixels[static_cast<size_t>(y) * sheet.rowBytes() + x] = whole.at(x, y).a;
            else
                sheet.row(y)[x] = packed(at(x, y));
        }
}

// --- Shapes

// The rows of pixels of a shape without dents, within the clip.
void Painter::cover(std::span<const SDL_Vertex> shape) {
    m_rows.clear();
    // A middle on an edge belongs to the shape on its right, or above.
    const auto firstMiddle = [](double edge) { return static_cast<int>(std::ceil(std::clamp(edge, -1e6, 1e6) - 0.5)); };
    const auto [top, bottom] =
        std::ranges::minmax(shape, {}, [](const SDL_Vertex& corner) { return corner.position.y; });
    const auto [left, right] =
        std::ranges::minmax(shape, {}, [](const SDL_Vertex& corner) { return corner.position.x; });
    const int clipRight = m_clip.x + m_clip.w, clipBottom = m_clip.y + m_clip.h;
    const int first = std::max(firstMiddle(top.position.y), m_clip.y);
    const int last = std::min(firstMiddle(bottom.position.y), clipBottom);
    // Starts at the right end of the clip so that the first row pulls it left. Without rows the
    // width and height stay 0.
    m_area = {clipRight, first, 0, 0};
    // With its four corners on the sides of its own frame the shape is a plain rectangle, and one
    // box replaces a row for each line.
    const bool isUpright = shape.size() == 4 && std::ranges::all_of(shape, [&, left = left, right = right, top = top,
                                                                           bottom = bottom](const SDL_Vertex& corner) {
        return (corner.position.x == left.position.x || corner.position.x == right.position.x) &&
               (corner.position.y == top.position.y || corner.position.y == bottom.position.y);
    });
    int areaRight = m_clip.x;
    // Cuts to the clip and leaves out empty rows, so each box in m_rows has at least one pixel.
    const auto add = [&](double from, double to, int y, int endY) {
        const int x = std::max(firstMiddle(from), m_clip.x), end = std::min(firstMiddle(to), clipRight);
        if (x >= end || y >= endY) return;
        m_rows.push_back({x, y, end, endY});
        m_area.x = std::min(m_area.x, x);
        areaRight = std::max(areaRight, end);
    };
    if (isUpright)
        add(left.position.x, right.position.x, first, last);
    else
        for (int y = first; y < last; ++y) {
            const double middle = y + 0.5;
            // Begins the wrong way round: a line that meets no side gives an end before its start,
            // which add drops.
            double from = 1e9, to = -1e9;
            for (size_t i = 0; i < shape.size(); ++i) {
                const SDL_FPoint a = shape[i].position, b = shape[(i + 1) % shape.size()].position;
                // Skips sides that do not cross the middle of this row. Level sides have both ends
                // on the same side of it, so the division below never meets a height of 0.
                // Counting a corner on the line as above makes the two sides that meet there
                // agree.
                if ((a.y <= middle) == (b.y <= middle)) continue;
                // A side from (0,0) to (10,20) crosses row 4, whose middle is 4.5, at x = 2.25.
                // Without dents, all between the outermost crossings is inside.
                const double x = a.x + (middle - a.y) * (b.x - a.x) / (b.y - a.y);
                from = std::min(from, x);
                to = std::max(to, x);
            }
            add(from, to, y, y + 1);
        }
    if (m_rows.empty()) return;
    // The rows were added from top to bottom, so the first and last give the height.
    m_area.y = m_rows.front().y1;
    m_area.w = areaRight - m_area.x;
    m_area.h = m_rows.back().y2 - m_area.y;
}

void Painter::triangles(void* picture, Mix mix, std::span<const SDL_Vertex> corners) {
    Sheet* sheet = static_cast<Sheet*>(picture);
    // Takes three corners at a time; one or two left over at the end draw nothing.
    for (size_t i = 0; i + 3 <= corners.size();) {
        const auto first = corners.subspan(i, 3);
        const bool isPlain = hasSameColor(first[0], first[1]) && hasSameColor(first[0], first[2]);
        if (isPlain && i + 6 <= corners.size()) {  // a picture: two triangles with a common side
            const auto second = corners.subspan(i + 3, 3);
            // True when the fourth corner completes a parallelogram: the sums of opposite corners
            // agree, as 0 + 100 = 100 + 0 does for the x of a rectangle. It is asked for the
            // places and for the picture, because draw works out the way from the first three
            // corners and that way must also fit the fourth.
            const auto isCorner = [&](float a, float b, float c, float d) { return std::abs(a + c - b - d) < 0.01f; };
            const SDL_FPoint p[] = {first[0].position, first[1].position, first[2].position, second[2].position};
            const SDL_FPoint t[] = {first[0].tex_coord, first[1].tex_coord, first[2].tex_coord, second[2].tex_coord};
            // The order must be o, p, q and then o, q, r. Drawn as one shape the picture has no
            // seam along the common side, and drawLook can take it, which needs four corners.
            if (isSame(first[0], second[0]) && isSame(first[2], second[1]) && hasSameColor(first[0], second[2]) &&
                isCorner(p[0].x, p[1].x, p[2].x, p[3].x) && isCorner(p[0].y, p[1].y, p[2].y, p[3].y) &&
                isCorner(t[0].x, t[1].x, t[2].x, t[3].x) && isCorner(t[0].y, t[1].y, t[2].y, t[3].y)) {
                draw(sheet, mix, std::array{first[0], first[1], first[2], second[2]});
                i += 6;
                continue;
            }
        }
        isPlain ? draw(sheet, mix, first) : drawByHand(sheet, mix, first);
        i += 3;
    }
}

pixman_image_t* Painter::spare(int width, int height) {
    // Grows to the largest width and height asked for so far and never shrinks. The pixels are
    // left over from earlier use, so the caller overwrites what it needs, and uses the image
    // before asking again. Resizing may move the memory, hence the new wrap.
    if (width > m_spare.width || height > m_spare.height) {
        m_spare.width = std::max(width, m_spare.width);
        m_spare.height = std::max(height, m_spare.height);
        m_spare.pixels.resize(static_cast<size_t>(m_spare.width) * m_spare.height * 4);
        m_spare.wrap();
    }
    return m_spare.image.get();
}

// Source and mask are both read from the same place, so a mask must lie over its source; a plain
// colour is the same everywhere.
void Painter::compose(pixman_op_t operation, pixman_image_t* source, pixman_image_t* mask, const SDL_Rect& area,
                      SDL_Point from) {
    pixman_image_composite32(operation, source, mask, m_target->image.get(), from.x, from.y, from.x, from.y, area.x,
                             area.y, area.w, area.h);
}

// A picture as it looked before; false when it is new.
bool Painter::drawLook(Sheet& sheet, Mix mix, std::span<const SDL_Vertex> shape) {
    const auto [top, bottom] =
        std::ranges::minmax(shape, {}, [](const SDL_Vertex& corner) { return corner.position.y; });
    const auto [left, right] =
        std::ranges::minmax(shape, {}, [](const SDL_Vertex& corner) { return corner.position.x; });
    // Whole pixels are taken off the place and only the rest goes into the key. A picture that
    // moves from 10.25 to 37.25 keeps 0.25 and finds the same look.
    const float x = std::floor(left.position.x), y = std::floor(top.position.y);
    // A picture larger than the window would need a large sheet of which little is seen; draw
    // paints it directly.
    if (right.position.x - x > static_cast<float>(m_window.width) ||
        bottom.position.y - y > static_cast<float>(m_window.height))
        return false;
    // The first corner speaks for all four, since triangles sends only shapes of one colour this
    // way.
    const SDL_Color color = shape[0].color;
    Looks::Key key{sheet.version, {color.r, color.g, color.b, color.a}};
    for (size_t i = 0; i < shape.size(); ++i) {
        // Rounded to steps, so places closer together than a step can share a look.
        const auto steps = [](float pixels) { return static_cast<int>(std::lround(pixels * Looks::kSteps)); };
        key.at[i] = {steps(shape[i].position.x - x), steps(shape[i].position.y - y)};
        key.seen[i] = {shape[i].tex_coord.x, shape[i].tex_coord.y};
    }
    Looks::Look* const look = m_looks.find(key);
    if (!look) return false;
    // The first use paints the look; later ones go straight to the copy below.
    if (!look->sheet) paintLook(sheet, *look);
    const SDL_Rect area{static_cast<int>(x) + look->area.x, static_cast<int>(y) + look->area.y, look->area.w,
                        look->area.h};
    SDL_Rect shown;
    // Pixel for pixel from here on. Where the clip cuts the look, reading starts further in: an
    // area from -5 under a clip from 0 starts at its pixel 5.
    if (SDL_IntersectRect(&area, &m_clip, &shown))
        compose(operationOf(mix), look->sheet->image.get(), nullptr, shown, {shown.x - area.x, shown.y - area.y});
    return true;
}

void Painter::paintLook(Sheet& sheet, Looks::Look& look) {
    const auto& [version, color, at, seen] = look.key;
    std::array<SDL_Vertex, 4> corners;
    // The corners come from the key and not from the shape at hand, so the look is the same for
    // whichever place asked for it first.
    for (size_t i = 0; i < corners.size(); ++i)
        corners[i] = {{static_cast<float>(at[i][0]) / Looks::kSteps, static_cast<float>(at[i][1]) / Looks::kSteps},
                      {color.r, color.g, color.b, color.a},
                      {seen[i][0], seen[i][1]}};
    // cover is asked for the full size, whatever the clip of the moment hides, because the look
    // will be used elsewhere. Two pixels more than the window leave room for the part of a pixel
    // and the rounding.
    const SDL_Rect clip = std::exchange(m_clip, {0, 0, m_window.width + 2, m_window.height + 2});
    cover(corners);
    if (!m_rows.empty()) look.area = m_area;
    // Moves the shape so that its first pixel is the first of the new sheet.
    for (SDL_Vertex& corner : corners) {
        corner.position.x -= static_cast<float>(look.area.x);
        corner.position.y -= static_cast<float>(look.area.y);
    }
    std::unique_ptr<Sheet> picture = clearSheet(std::max(look.area.w, 1), std::max(look.area.h, 1));
    Sheet* const target = std::exchange(m_target, picture.get());
    m_clip = {0, 0, look.area.w, look.area.h};
    // Over a clear sheet this leaves the picture itself; the caller's mix comes in when the look
    // is copied. The last argument stops draw from asking drawLook again, which would never end.
    draw(&sheet, Mix::over, corners, true);
    // Put back directly, for drawInto would reset the clip and give the target a new version.
    m_target = target;
    m_clip = clip;
    m_looks.keep(look, std::move(picture));
}

// A shape of one colour, or a picture under light of one colour.
void Painter::draw(Sheet* sheet, Mix mix, std::span<const SDL_Vertex> shape, bool isLook) {
    // Light that adds to a picture's colours only leaves its alpha as it is.
    const bool keepsAlpha = mix == Mix::add && m_target != &m_window;
    std::optional<Way> found;
    if (sheet) {
        found = Way::through(shape[0], shape[1], shape[2], sheet->width, sheet->height);
        if (!found) return;
        // Exact pictures are cheap copies already, and added light needs its alpha removed, which
        // a look does not do. A turned picture that replaces is left out because a look is copied
        // as a rectangle: its clear corners would wipe out what lies beside the shape.
        if (shape.size() == 4 && !found->isExact() && !keepsAlpha && !isLook &&
            !(mix == Mix::replace && found->isTurned()) && drawLook(*sheet, mix, shape))
            return;
    }
    cover(shape);
    if (m_rows.empty()) return;
    const Color color = multiplied(shape[0].color);
    if (!sheet) {
        // With alpha 0 the addition changes the three colours and leaves the target's alpha.
        const pixman_color_t one = wide(keepsAlpha ? Color{color.r, color.g, color.b, 0} : color);
        pixman_image_fill_boxes(operationOf(mix), m_target->image.get(), &one, static_cast<int>(m_rows.size()),
                                m_rows.data());
        return;
    }
    paint(*sheet, *found, mix, color, keepsAlpha);
}

// Brings a picture to its place in the area; answers which of its pixels is the area's first, where pixman begins to
// count.
SDL_Point Painter::aim(Sheet& sheet, const Way& way) {
    // Where the area's first corner comes from. pixman adds the half pixel to the middle by
    // itself, so none is added here.
    const double x = way.a * m_area.x + way.c * m_area.y + way.tx, y = way.b * m_area.x + way.d * m_area.y + way.ty;
    const bool isExact = way.isExact();
    pixman_image_t* const image = sheet.image.get();
    // Filter and turn stay on the image between calls, so both are set each time.
    pixman_image_set_filter(image, isExact ? PIXMAN_FILTER_NEAREST : PIXMAN_FILTER_BILINEAR, nullptr, 0);
    if (isExact) {
        pixman_image_set_transform(image, nullptr);
        // A picture whose corner is at 30, cut by the clip at 35, has tx = -30 and is read from
        // its pixel 5.
        return {static_cast<int>(std::round(x)), static_cast<int>(std::round(y))};
    }
    // Fixed numbers of 16 bits before the point end below 32768; the clamp keeps far shifts from
    // wrapping round. 1.5 becomes 98304.
    const auto fixed = [](double value) {
        return static_cast<pixman_fixed_t>(std::lround(std::clamp(value, -32000.0, 32000.0) * kFixedOne));
    };
    // A row of pixman's matrix makes one coordinate, so c stands beside a and b beside d. The
    // shift already holds the area's corner, and counting starts at 0.
    const pixman_transform_t turn{{{fixed(way.a), fixed(way.c), fixed(x)},
                                   {fixed(way.b), fixed(way.d), fixed(y)},
                                   {0, 0, static_cast<pixman_fixed_t>(kFixedOne)}}};
    pixman_image_set_transform(image, &turn);
    return {0, 0};
}

// A picture into the rows of the shape.
void Painter::paint(Sheet& sheet, const Way& way, Mix mix, Color color, bool keepsAlpha) {
    const SDL_Point from = aim(sheet, way);
    const pixman_op_t operation = operationOf(mix);
    pixman_image_t *const image = sheet.image.get(), *const target = m_target->image.get();
    // A single box is m_area itself and needs no clip. More rows are given to pixman as a clip, so
    // that one call over the whole area touches just the shape.
    const bool isShaped = m_rows.size() > 1;
    if (isShaped) {
        pixman_region32_t rows;
        pixman_region32_init_rects(&rows, m_rows.data(), static_cast<int>(m_rows.size()));
        pixman_image_set_clip_region32(target, &rows);
        // The image keeps its own copy of the region, so this one can go.
        pixman_region32_fini(&rows);
    }
    // A white sheet is nothing but alpha, so it serves as the mask through which the colour is
    // laid.
    if (sheet.isWhite && !keepsAlpha) {
        compose(mix == Mix::replace ? PIXMAN_OP_SRC : operation, plain(color).get(), image, m_area, from);
    } else if (color == kWhite && !keepsAlpha) {
        compose(operation, image, nullptr, m_area, from);
    } else if (color.r == color.a && color.g == color.a && color.b == color.a && !keepsAlpha) {
        compose(operation, image, plain(color).get(), m_area, from);
    } else {
        const Image tint = plain(keepsAlpha ? Color{color.r, color.g, color.b, 0} : color);
        // Lets red, green, blue and alpha of the tint each scale their own part of the picture.
        // This is done into the spare first: used directly over the target, such a mask would also
        // weigh what lies below by each colour apart and not by alpha alone.
        pixman_image_set_component_alpha(tint.get(), true);
        pixman_image_t* const other = spare(m_area.w, m_area.h);
        pixman_image_composite32(PIXMAN_OP_SRC, image, tint.get(), other, from.x, from.y, 0, 0, 0, 0, m_area.w,
                                 m_area.h);
        compose(operation, other, nullptr, m_area, {0, 0});
    }
    // The clip would otherwise stay on the target and cut whatever is drawn next.
    if (isShaped) pixman_image_set_clip_region32(target, nullptr);
}

// --- By hand

using Light = std::array<float, 4>;  // red, green, blue, alpha: 0 to 255, multiplied

static Light lightOf(uint32_t pixel) {
    return {static_cast<float>(pixel >> 16 & 255), static_cast<float>(pixel >> 8 & 255),
            static_cast<float>(pixel & 255), static_cast<float>(pixel >> 24)};
}

static Light mixed(const Light& a, const Light& b, float part) {
    Light light;
    for (size_t i = 0; i < 4; ++i) light[i] = a[i] + (b[i] - a[i]) * part;
    return light;
}

void Painter::drawByHand(Sheet* sheet, Mix mix, std::span<const SDL_Vertex> triangle) {
    cover(triangle);
    if (m_rows.empty()) return;
    const SDL_FPoint o = triangle[0].position, p = triangle[1].position, q = triangle[2].position;
    // Twice the area, with a sign for the direction of the corners; the same sign in the shares
    // below cancels it, so either direction works.
    const float area = (p.x - o.x) * (q.y - o.y) - (q.x - o.x) * (p.y - o.y);
    if (area == 0) return;
    for (const pixman_box32_t& row : m_rows)
        for (int x = row.x1; x < row.x2; ++x) {
            // Three corners never make a rectangle in cover, so each box is one row high and y1 is
            // enough.
            const float dx = static_cast<float>(x) + 0.5f - o.x, dy = static_cast<float>(row.y1) + 0.5f - o.y;
            // How far the pixel's middle lies towards the second and third corner. With corners
            // (0,0), (10,0), (0,10) the pixel (2,3) gives 0.25 and 0.35, which leaves 0.4 for the
            // first.
            const float toP = (dx * (q.y - o.y) - (q.x - o.x) * dy) / area,
                        toQ = ((p.x - o.x) * dy - dx * (p.y - o.y)) / area;
            const auto between = [&](float a, float b, float c) { return a + (b - a) * toP + (c - a) * toQ; };
            const SDL_Color a = triangle[0].color, b = triangle[1].color, c = triangle[2].color;
            // Colours and alpha are spread over the triangle first and multiplied afterwards,
            // pixel by pixel.
            const float alpha = between(a.a, b.a, c.a) / 255;
            Light light{between(a.r, b.r, c.r) * alpha, between(a.g, b.g, c.g) * alpha, between(a.b, b.b, c.b) * alpha,
                        alpha * 255};
            if (sheet) {
                const SDL_FPoint s = triangle[0].tex_coord, t = triangle[1].tex_coord, u = triangle[2].tex_coord;
                // Half a pixel is taken off because the middles of a picture's pixels lie at
                // halves. Place 0.5 in a width of 4 gives 1.5: halfway between pixels 1 and 2,
                // mixed in equal parts.
                const float px = between(s.x, t.x, u.x) * static_cast<float>(sheet->width) - 0.5f;
                const float py = between(s.y, t.y, u.y) * static_cast<float>(sheet->height) - 0.5f;
                const int left = static_cast<int>(std::floor(px)), top = static_cast<int>(std::floor(py));
                const auto at = [&](int i, int j) { return lightOf(sheet->at(left + i, top + j)); };
                const float partX = px - static_cast<float>(left), partY = py - static_cast<float>(top);
                const Light seen = mixed(mixed(at(0, 0), at(1, 0), partX), mixed(at(0, 1), at(1, 1), partX), partY);
                for (size_t i = 0; i < 4; ++i) light[i] *= seen[i] / 255;
            }
            uint32_t& pixel = m_target->row(row.y1)[x];
            const Light below = lightOf(pixel);
            // The share of the old pixel that remains: none for replace, what the new alpha leaves
            // for over, the whole for added light.
            const float kept = mix == Mix::replace ? 0 : mix == Mix::over ? 1 - light[3] / 255 : 1;
            if (mix == Mix::add) light[3] = 0;
            const auto sum = [&](size_t i) {
                // Half is added to round, and the limit stops bright sums from wrapping round to
                // dark.
                return static_cast<uint8_t>(std::min(light[i] + below[i] * kept + 0.5f, 255.0f));
            };
            pixel = packed({sum(0), sum(1), sum(2), sum(3)});
        }
}

// --- Whole areas

void Painter::copy(void* picture, const SDL_Rect& area, Mix mix) {
    SDL_Rect shown;
    if (!SDL_IntersectRect(&area, &m_clip, &shown)) return;
    pixman_image_t* const image = static_cast<Sheet*>(picture)->image.get();
    // Clears a turn that aim may have left on the picture. Each pixel goes to the same place in
    // the target that it has in the picture.
    pixman_image_set_transform(image, nullptr);
    compose(operationOf(mix), image, nullptr, shown, {shown.x, shown.y});
}

void Painter::fill(const SDL_Rect& area, Color color) {
    SDL_Rect shown;
    if (!SDL_IntersectRect(&area, &m_clip, &shown)) return;
    // Writes the colour as it is, alpha included, without mixing; it must be multiplied already.
    // The row length is counted in pixels of 32 bits.
    pixman_fill(m_target->row(0), m_target->width, 32, shown.x, shown.y, shown.w, shown.h, packed(color));
}

void Painter::sharpen(const SDL_Rect& area, float threshold) {
    constexpr int kSteps = 16;
    SDL_Rect shown;
    if (!SDL_IntersectRect(&area, &m_clip, &shown)) return;
    const int least = static_cast<int>(threshold * 255);
    for (int y = shown.y; y < shown.y + shown.h; ++y)
        for (int x = shown.x; x < shown.x + shown.w; ++x) {
            uint32_t& pixel = m_target->row(y)[x];
            // Alpha at or below the threshold becomes 0, and 16 above it is full: with 0.5, least
            // is 127, so 135 gives 128 and 143 gives 255. The slope between keeps the edge soft.
            // The multiplication copies the byte into all four places, which is white multiplied
            // by its alpha.
            pixel = static_cast<uint32_t>(std::clamp((static_cast<int>(pixel >> 24) - least) * kSteps, 0, 255)) *
                    0x01010101u;
        }
}

// Starts at the target's upper left corner and ignores the clip; pixels must be no larger than the
// target. The colours stay multiplied.
void Painter::read(Pixels& pixels) {
    for (int y = 0; y < pixels.height; ++y)
        for (int x = 0; x < pixels.width; ++x) {
            const uint32_t pixel = m_target->row(y)[x];
            const auto byte = [pixel](int shift) { return static_cast<uint8_t>(pixel >> shift); };
            pixels.set(x, y, {byte(16), byte(8), byte(0), byte(24)});
        }
}

void Painter::show() {
    // Once a picture of the window is done, the kept looks are held to a limit in bytes: a window
    // of 1000 by 500 has 2,000,000, so the limit is 8,000,000.
    m_looks.shrink(kWindowsOfLooks * m_window.pixels.size());
    // Asked for each time, because SDL's surface becomes invalid when the window changes its size.
    SDL_Surface* screen = m_screen ? SDL_GetWindowSurface(m_screen) : nullptr;
    if (!screen) return;
    // A surface over the window's own pixels, without a copy; freeing it leaves them alone. The
    // blit turns them into the format of the screen.
    SDL_Surface* drawn = SDL_CreateRGBSurfaceWithFormatFrom(m_window.pixels.data(), m_window.width, m_window.height, 32,
                                                            m_window.width * 4, SDL_PIXELFORMAT_XRGB8888);
    SDL_BlitSurface(drawn, nullptr, screen, nullptr);
    SDL_FreeSurface(drawn);
    SDL_UpdateWindowSurface(m_screen);
}

}  // namespace

std::unique_ptr<Card> painter(SDL_Window* window, int width, int height) {
    return std::make_unique<Painter>(window, width, height);
}

}  // namespace engine
