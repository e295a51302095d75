/*
 * Turns pictures, triangles and lines into corners in pixels and gathers neighbours with the same
 * picture and mix into one call to the card. Calls for the window wait in a list until the frame
 * ends or something needs them on the card, which lets hidden ones be left out and an unchanging
 * beginning be shown from a kept picture. Calls for textures and mask layers go out at once.
 * Targets form a stack with the window at the bottom; whatever changes target, clip or texture
 * must flush first, since a batch takes the clip that is current when it is closed.
 */
#include "engine/Renderer.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <cmath>
#include <cstring>
#include <limits>
#include <unordered_map>

#include "engine/App.h"
#include "engine/Card.h"

namespace engine {
namespace {

// Checked before corners are added, so a batch may end a little above it.
constexpr size_t kBatchCorners = 24000;
constexpr size_t kSpareLayers = 8;
constexpr int kSteadyFrames = 4;  // until what a frame begins with is kept

// Halves go the same way wherever a box stands, despite small errors.
float whole(float pixel) {
    // 2.5 becomes 3, and so does 2.499, which plain rounding would send to 2.
    return std::floor(pixel + 0.502f);
}

// One call to the card.
struct Call {
    void* picture;
    Mix mix;
    SDL_Rect clip;
    // Counted from the start of the frame's corners, so calls stay valid when the vector grows.
    size_t first, count;  // of its frame's corners
};

// What a frame has drawn into the window.
struct Drawn {
    std::vector<Call> calls;
    std::vector<SDL_Vertex> corners;

    // Compares the corners byte by byte, and pictures by their pointer alone. New content behind
    // the same pointer goes unnoticed here, which is why State::lose gives up the held calls. The
    // place of the corners in their frame does not matter.
    bool hasSameCall(size_t index, const Drawn& other) const {
        if (index >= other.calls.size()) return false;
        const Call &a = calls[index], &b = other.calls[index];
        return a.picture == b.picture && a.mix == b.mix && a.count == b.count && SDL_RectEquals(&a.clip, &b.clip) &&
               std::memcmp(&corners[a.first], &other.corners[b.first], a.count * sizeof(SDL_Vertex)) == 0;
    }

    // Whether a call ends with a picture over all of the window, through which nothing shines.
    bool hidesAll(size_t index, const SDL_Rect& window) const {
        // Looks at the last six corners, in the order in which Renderer::picture lays down its two
        // triangles: upper left, upper right, lower right, then upper left, lower right, lower
        // left. A turned or mirrored quad fails the test and is merely drawn as usual.
        const Call& call = calls[index];
        if (call.mix != Mix::replace || !SDL_RectEquals(&call.clip, &window) || call.count < 6) return false;
        const SDL_Vertex* quad = &corners[call.first + call.count - 6];
        const SDL_FPoint first = quad[0].position, second = quad[1].position, third = quad[2].position;
        return first.x <= 0 && first.y <= 0 && third.x >= static_cast<float>(window.w) &&
               third.y >= static_cast<float>(window.h) && second.x == third.x && second.y == first.y &&
               quad[5].position.x == first.x && quad[5].position.y == third.y;
    }
};

// Leaves the part of a picture between its corners that shows a rectangle of its texture.
void cut(std::array<Vertex, 4>& corners, const Rect& pixels, int width, int height) {
    // Expects the order upper left, upper right, lower right, lower left. Each corner moves by the
    // share of the texture that it loses: with a picture from 0 to 0.5, a cut at 0.25 lands
    // halfway across. In a flipped picture both differences change sign, so the share stays right.
    const Vertex first = corners[0], last = corners[2];
    const Point across = corners[1].at - first.at, down = corners[3].at - first.at;
    for (Vertex& corner : corners) {
        corner.picture = {std::clamp(corner.picture.x, pixels.x / width, pixels.right() / width),
                          std::clamp(corner.picture.y, pixels.y / height, pixels.top() / height)};
        corner.at = first.at + across * ((corner.picture.x - first.picture.x) / (last.picture.x - first.picture.x)) +
                    down * ((corner.picture.y - first.picture.y) / (last.picture.y - first.picture.y));
    }
}

// Filtering mixes a picture's edge with the invisible colours beside it: they take the edge's own, or dark fringes
// would show; but not where all colours are multiplied by their alpha. Answers where anything can be seen.
Filled spreadEdgeColors(Pixels& pixels, bool isPainted) {
    const int width = pixels.width, height = pixels.height;
    const auto alpha = [&](int x, int y) { return pixels.bytes[(static_cast<size_t>(y) * width + x) * 4 + 3]; };
    Filled filled(width, height);
    // One spare column at each end stays 0, so the test for the columns x - 1, x and x + 1 needs
    // no check at the borders.
    std::vector<uint8_t> near(static_cast<size_t>(width) + 2);  // whether a column has anything beside this row
    for (int y = 0; y < height; ++y) {
        const int above = std::max(y - 1, 0), below = std::min(y + 1, height - 1);
        for (int x = 0; x < width; ++x) near[x + 1] = alpha(x, above) | alpha(x, y) | alpha(x, below);
        for (int x = 0; x < width; ++x) {
            if (alpha(x, y) != 255) filled.isOpaque = false;
            // Neither the pixel nor any of its neighbours can be seen, so filtering cannot bring
            // it out and its square need not be marked for its sake.
            if (!(near[x] | near[x + 1] | near[x + 2])) continue;
            // Invisible neighbours of visible pixels are marked as well, since filtering lets some
            // of the edge reach them.
            filled.at(x, y) = 1;
            if (isPainted || alpha(x, y) != 0) continue;
            int red = 0, green = 0, blue = 0, count = 0;
            for (int ny = above; ny <= below; ++ny)
                for (int nx = std::max(x - 1, 0); nx <= std::min(x + 1, width - 1); ++nx) {
                    const Color color = pixels.at(nx, ny);
                    // Colours filled in earlier keep alpha 0, so they do not spread on into the
                    // next pixels. At least one neighbour counts here, because the pixel itself is
                    // clear and yet passed the test above; the mean never divides by 0.
                    if (color.a == 0) continue;
                    red += color.r;
                    green += color.g;
                    blue += color.b;
                    ++count;
                }
            const auto mean = [count](int sum) { return static_cast<uint8_t>(sum / count); };
            pixels.set(x, y, {mean(red), mean(green), mean(blue), 0});
        }
    }
    return filled;
}

// A painter wants colours that are multiplied by their alpha, in another order.
void multiply(Pixels& pixels) {
    for (size_t i = 0; i < pixels.bytes.size(); i += 4) {
        uint8_t* const at = &pixels.bytes[i];
        const unsigned alpha = at[3];
        // Adding 127 rounds to the nearest: 255 at alpha 128 gives 32767 / 255, so 128.
        const auto part = [alpha](unsigned color) { return alpha == 255 ? color : (color * alpha + 127) / 255; };
        // Put together as one number and copied whole, so the order of the bytes in memory is the
        // machine's own.
        const uint32_t pixel = alpha << 24 | part(at[0]) << 16 | part(at[1]) << 8 | part(at[2]);
        std::memcpy(at, &pixel, sizeof pixel);
    }
}

// As letters are: white wherever they can be seen. One byte a pixel tells all of it.
bool keepAlphaOnly(Pixels& pixels) {
    // The three colours joined by & are 255 just when each of them is. A picture that fails is
    // left untouched, ready for multiply.
    for (size_t i = 0; i < pixels.bytes.size(); i += 4)
        if (pixels.bytes[i + 3] != 0 && (pixels.bytes[i] & pixels.bytes[i + 1] & pixels.bytes[i + 2]) != 255)
            return false;
    // Rows are filled up to a multiple of four bytes: a width of 5 takes 8.
    const size_t row = static_cast<size_t>(pixels.width + 3) / 4 * 4;
    std::vector<uint8_t> alpha(row * static_cast<size_t>(pixels.height));
    for (int y = 0; y < pixels.height; ++y)
        for (int x = 0; x < pixels.width; ++x) alpha[static_cast<size_t>(y) * row + x] = pixels.at(x, y).a;
    pixels.bytes = std::move(alpha);
    return true;
}

std::atomic<bool> g_isPainted = true;  // by the renderer in use
// The renderer made last; its constructor sets this and its destructor clears it.
Renderer* g_latest = nullptr;
// For the renderer that renderer() makes when there is none; later changes do not reach one that
// exists.
std::pair<int, int> g_memorySize{1280, 720};

}  // namespace

// Shrinks a rectangle to the squares that hold something, rows first and then columns. If all are
// clear, both sides pass each other and the size becomes 0, which the caller takes as nothing to
// draw. The rectangle must lie within the picture and not be empty, as the squares are looked up
// unchecked.
Rect Filled::within(const Rect& pixels) const {
    int left = static_cast<int>(pixels.x) / kSquare, top = static_cast<int>(pixels.y) / kSquare;
    int right = static_cast<int>(pixels.right() - 1) / kSquare, bottom = static_cast<int>(pixels.top() - 1) / kSquare;
    const auto isClear = [this](int fromX, int toX, int fromY, int toY) {
        for (int y = fromY; y <= toY; ++y)
            for (int x = fromX; x <= toX; ++x)
                if (squares[static_cast<size_t>(y) * columns + x]) return false;
        return true;
    };
    while (top <= bottom && isClear(left, right, top, top)) ++top;
    while (top <= bottom && isClear(left, right, bottom, bottom)) --bottom;
    while (left <= right && isClear(left, left, top, bottom)) ++left;
    while (left <= right && isClear(right, right, top, bottom)) --right;
    const auto edge = [](int square) { return static_cast<float>(square * kSquare); };
    // Squares may reach beyond the rectangle that was asked for, so their area is cut back to it.
    return pixels.common({edge(left), edge(top), edge(right - left + 1), edge(bottom - top + 1)});
}

std::shared_ptr<Prepared> prepare(Pixels pixels) {
    // Read once, so that a change of renderer meanwhile cannot leave one picture prepared half in
    // each way.
    const bool isPainted = g_isPainted;
    // Must come first: it reads four bytes a pixel, which keepAlphaOnly may reduce to one, and
    // multiply would then misread them.
    Filled filled = spreadEdgeColors(pixels, isPainted);
    const bool isWhite = isPainted && keepAlphaOnly(pixels);
    if (isPainted && !isWhite) multiply(pixels);
    return std::make_shared<Prepared>(std::move(pixels), std::move(filled), isPainted, isWhite);
}

// What is drawn into: the window, a texture, or one of the layers that a mask takes.
struct Renderer::Target {
    void* picture = nullptr;    // of the card; null is the window
    int width = 0, height = 0;  // pixels
    Point scale{1, 1};          // pixels a point
    Point border;               // pixels left and below
    std::vector<SDL_Rect> clips;

    bool isTexture = false, isMask = false, inverted = false;
    float threshold = 1;
    Point least, most;  // corners of what was drawn into a mask, in pixels
    SDL_Rect area{};    // where a layer holds something

    // Points run up and pixels run down: with a height of 720, scale 1 and no border, a y of 20
    // lands at 700.
    Point pixel(Point point) const {
        return {border.x + point.x * scale.x, static_cast<float>(height) - border.y - point.y * scale.y};
    }
    // In such a mask a shape counts in full whatever its texture or colour, so add draws it plain
    // white.
    bool wholeShapes() const { return isMask && threshold >= 1; }
    SDL_Rect clip() const { return clips.empty() ? SDL_Rect{0, 0, width, height} : clips.back(); }
    void takeIn(Point pixel) {
        least = {std::min(least.x, pixel.x), std::min(least.y, pixel.y)};
        most = {std::max(most.x, pixel.x), std::max(most.y, pixel.y)};
    }
    bool shows(std::span<const Vertex> corners) const;
    SDL_Rect drawnArea() const;
};

// Whether any of it may lie within the clips: lists keep hundreds of rows outside.
bool Renderer::Target::shows(std::span<const Vertex> corners) const {
    // Compares the box around the corners, so a slanted triangle beside the clip may pass and be
    // drawn in vain. There must be at least one corner.
    const SDL_Rect area = clip();
    const auto [left, right] = std::ranges::minmax(corners, {}, [](const Vertex& corner) { return corner.at.x; });
    const auto [top, bottom] = std::ranges::minmax(corners, {}, [](const Vertex& corner) { return corner.at.y; });
    return right.at.x > static_cast<float>(area.x) && left.at.x < static_cast<float>(area.x + area.w) &&
           bottom.at.y > static_cast<float>(area.y) && top.at.y < static_cast<float>(area.y + area.h);
}

SDL_Rect Renderer::Target::drawnArea() const {
    const auto limited = [](float pixel, int length) {
        return static_cast<int>(std::clamp(pixel, 0.0f, static_cast<float>(length)));
    };
    // Rounds outwards, so that pixels touched in part are included. With nothing drawn, least is
    // still at the far corner and most at 0; the width turns out negative or 0, and the result is
    // empty.
    const int left = limited(std::floor(least.x), width), top = limited(std::floor(least.y), height);
    const SDL_Rect drawn{left, top, limited(std::ceil(most.x), width) - left, limited(std::ceil(most.y), height) - top};
    SDL_Rect area;
    const SDL_Rect shown = clip();
    return SDL_IntersectRect(&drawn, &shown, &area) ? area : SDL_Rect{0, 0, 0, 0};
}

struct Renderer::State {
    explicit State(int& drawCalls) : drawCalls(drawCalls) {}

    int& drawCalls;
    std::unique_ptr<Card> card;
    bool keepsShape = false;

    // Of the window's calls: they go to the card when the frame ends, or something needs them there.
    Drawn now, last;
    size_t next = 0;  // the first corner that belongs to no call yet
    size_t sent = 0;  // so many calls are on the card
    // Of the batch that is still open, whose corners start at next.
    void* picture = nullptr;
    Mix mix = Mix::over;

    // Frames begin alike for a long time: with street, floor and walls, or with all of the shop behind a window. Calls
    // that stay the same for some frames go into a picture, which is shown in their place until the first difference.
    void* beginning = nullptr;
    // Painted stays at or below held: whenever held falls, painted returns to 0 and the picture is
    // made anew.
    size_t held = 0, painted = 0;  // so many calls are left out for the picture; so many are in it already
    bool isCompared = false;       // with the last frame
    size_t steady = 0;             // so many calls have been the same in the latest frames
    int framesToGo = 0;            // until those are held

    std::vector<Target> targets;
    std::vector<Target> layers;  // unused ones, kept for the next mask
    // An entry without a value stands for a picture on the card whose visible parts are not known.
    std::unordered_map<Texture*, std::optional<Filled>> uploaded;  // where they show anything, if that is known

    Target& target() { return targets.back(); }
    void applyTarget();
    void draw(const Call& call);
    size_t firstSeen(size_t from, size_t to) const;
    void draw(size_t from, size_t to);
    void send();
    void paintBeginning();
    void lose(void* changing);
    void dropBeginning();
    void show(const Target& layer, Mix mix);
    Target takeLayer();
    const Filled* filledOf(Texture* texture) const;
};

// Card and stack must agree again after each push, pop or detour to another picture, or the next
// call would land in the wrong place.
void Renderer::State::applyTarget() {
    card->drawInto(target().picture);
    card->setClip(target().clips.empty() ? nullptr : &target().clips.back());
}

void Renderer::State::draw(const Call& call) {
    // The clip was recorded with the call, so drawing it late is right even if clips have changed
    // since.
    card->setClip(&call.clip);
    ++drawCalls;
    card->triangles(call.picture, call.mix, {&now.corners[call.first], call.count});
}

// Among some of the window's calls: those before it are hidden by others.
size_t Renderer::State::firstSeen(size_t from, size_t to) const {
    const SDL_Rect window{0, 0, targets.front().width, targets.front().height};
    // Goes from the last call back, so the latest one that covers the window wins. Counting i one
    // too high keeps the unsigned index from passing below 0.
    for (size_t i = to; i > from; --i)
        if (now.hidesAll(i - 1, window)) return i - 1;
    return from;
}

void Renderer::State::draw(size_t from, size_t to) {
    for (size_t i = firstSeen(from, to); i < to; ++i) draw(now.calls[i]);
}

// Brings the card up to date.
void Renderer::State::send() {
    // May run several times in a frame. The first run compares the frame's beginning with the last
    // frame, possibly with few calls so far; later runs just draw what has been added since.
    const size_t count = now.calls.size();
    card->drawInto(nullptr);
    if (!isCompared) {
        isCompared = true;
        size_t same = 0;
        while (same < count && now.hasSameCall(same, last)) ++same;
        steady = std::min(steady, same);
        // The kept picture contains a call that is no longer true, and nothing can be taken out of
        // it, so it is painted again with the shorter beginning.
        if (same < held) held = same, painted = 0;
        // If a later call hides the whole window, the kept picture would be covered at once; then
        // the calls are drawn from that one on.
        if (held > 0 && firstSeen(held, count) == held) {
            paintBeginning();
            sent = held;
        }
    }
    draw(sent, count);
    sent = count;
    // The detour to the window may have come while a texture or layer was being drawn into.
    applyTarget();
}

void Renderer::State::paintBeginning() {
    const Target& window = targets.front();
    const SDL_Rect all{0, 0, window.width, window.height};
    if (!beginning) beginning = card->emptyPicture(window.width, window.height);
    // When more calls have become steady, those alone are added: with 10 painted and 14 held,
    // calls 10 to 13 are drawn on top.
    if (painted < held) {
        card->drawInto(beginning);
        // Black as the window is after beginFrame, so the copy looks the same as the calls it
        // replaces.
        if (painted == 0) card->fill(all, kBlack);
        draw(painted, held);
        painted = held;
        card->drawInto(nullptr);
    }
    card->setClip(nullptr);
    card->copy(beginning, all, Mix::replace);
}

// A texture changes: what was to be drawn with it is drawn now, and what shows it is no longer true.
void Renderer::State::lose(void* changing) {
    const auto isUsed = [changing](const Drawn& frame, size_t from, size_t to) {
        to = std::min(to, frame.calls.size());
        return from < to && std::any_of(frame.calls.begin() + from, frame.calls.begin() + to,
                                        [changing](const Call& call) { return call.picture == changing; });
    };
    // Asked before send, which may lower held and so hide that the kept picture shows this
    // texture.
    const bool isHeld = isUsed(last, 0, held) || isUsed(now, 0, held);
    if (isUsed(now, sent, now.calls.size())) send();
    if (isHeld) held = painted = 0;
}

// Needed when the window's size changes, as the picture would no longer fit, and before the card
// goes.
void Renderer::State::dropBeginning() {
    if (beginning) card->drop(std::exchange(beginning, nullptr));
    held = painted = 0;
}

// Draws what a layer holds to the same place of the current target.
void Renderer::State::show(const Target& layer, Mix mix) {
    if (!SDL_RectEmpty(&layer.area)) card->copy(layer.picture, layer.area, mix);
}

// A clear one, as large as the current target and with its clips.
Renderer::Target Renderer::State::takeLayer() {
    const Target& like = target();
    const auto fits = [&](const Target& layer) { return layer.width == like.width && layer.height == like.height; };
    const auto found = std::find_if(layers.begin(), layers.end(), fits);
    Target layer;
    layer.width = like.width;
    layer.height = like.height;
    layer.scale = like.scale;
    layer.border = like.border;
    // A single clip is enough, since each clip on the stack is already cut to those below it.
    layer.clips = {like.clip()};
    // The far corner, so that the first corner drawn lowers it; most starts at 0 and rises.
    layer.least = {static_cast<float>(like.width), static_cast<float>(like.height)};
    // A spare layer was cleared when endMasked put it back, so it needs no fill.
    if (found != layers.end()) {
        layer.picture = found->picture;
        layers.erase(found);
        return layer;
    }
    if (layers.size() >= kSpareLayers) {  // of a window that had another size
        card->drop(layers.front().picture);
        layers.erase(layers.begin());
    }
    layer.picture = card->emptyPicture(like.width, like.height);
    // The card is left on the new layer; callers push it and then apply the current target.
    card->drawInto(layer.picture);
    card->fill({0, 0, like.width, like.height}, {0, 0, 0, 0});
    return layer;
}

// Null for one that is not known, or has been written on.
const Filled* Renderer::State::filledOf(Texture* texture) const {
    const auto found = uploaded.find(texture);
    return found != uploaded.end() && found->second && texture->m_changed.height == 0 ? &*found->second : nullptr;
}

// The renderer before this one forgets its textures first, because their pictures belong to its
// card and would mean nothing to the new one. The window is pushed as the lowest target before
// beginFrame measures it.
Renderer::Renderer(std::unique_ptr<Card> card) : m_state(new State(m_drawCalls)) {
    if (g_latest) g_latest->forgetAll();
    g_latest = this;
    m_state->card = std::move(card);
    g_isPainted = m_state->card->isPainter();
    m_state->targets.emplace_back();
    beginFrame();
}

void Renderer::forgetAll() {
    while (!m_state->uploaded.empty()) forget(m_state->uploaded.begin()->first);
}

// Textures, spare layers and the kept picture are handed back while the card still exists; it goes
// together with the state.
Renderer::~Renderer() {
    forgetAll();
    for (const Target& layer : m_state->layers) m_state->card->drop(layer.picture);
    m_state->dropBeginning();
    delete m_state;
    if (g_latest == this) g_latest = nullptr;
}

void Renderer::setMemorySize(int width, int height) {
    g_memorySize = {width, height};
}

Renderer& renderer() {
    if (!g_latest) new Renderer(painter(nullptr, g_memorySize.first, g_memorySize.second));  // until the process ends
    return *g_latest;
}

void Renderer::beginFrame() {
    State& s = *m_state;
    Target& window = s.targets.front();
    const int oldWidth = window.width, oldHeight = window.height;
    const SDL_Point size = s.card->size();
    window.width = size.x;
    window.height = size.y;
    // Compared with the size of the last frame; at the very first frame there is nothing to drop
    // yet.
    if (window.width != oldWidth || window.height != oldHeight) s.dropBeginning();
    const Size all{static_cast<float>(window.width), static_cast<float>(window.height)};
    window.scale = {all.width / kDesignSize.width, all.height / kDesignSize.height};
    window.border = {};
    window.clips.clear();
    // Must come before the lists are swapped. It calls send, which would otherwise compare the new
    // frame while still empty, find nothing alike and give up the kept beginning in every frame.
    clear(kBlack);
    if (s.keepsShape) {
        // The smaller scale lets the whole design fit. A design of 800 by 600 in a window of 1600
        // by 900 has the scales 2 and 1.5; 1.5 leaves 400 pixels, so a border of 200 on each side.
        // The clip then keeps drawings out of the borders.
        const float scale = std::min(window.scale.x, window.scale.y);
        window.scale = {scale, scale};
        window.border = {(all.width - kDesignSize.width * scale) / 2, (all.height - kDesignSize.height * scale) / 2};
        pushClip(Rect({}, kDesignSize));
    }
    m_drawCalls = 0;

    std::swap(s.now, s.last);
    s.now.calls.clear();
    s.now.corners.clear();
    s.next = s.sent = 0;
    s.isCompared = false;
    // The count starts again at 4, so held is renewed from the fewest equal calls that four frames
    // in a row had.
    if (--s.framesToGo > 0) return;
    s.held = s.steady;
    // The largest number, so that the next comparison sets the value by std::min.
    s.steady = std::numeric_limits<size_t>::max();
    s.framesToGo = kSteadyFrames;
}

void Renderer::keepShape(bool on) {
    // Takes effect when the next frame begins.
    m_state->keepsShape = on;
}

Rect Renderer::shownPart() const {
    const Target& window = m_state->targets.front();
    const auto width = static_cast<float>(window.width), height = static_cast<float>(window.height);
    // As parts of the window: a border of 200 in a width of 1600 gives 0.125 and a width of 0.75.
    return {window.border.x / width, window.border.y / height, 1 - 2 * window.border.x / width,
            1 - 2 * window.border.y / height};
}

// In steps, so that dragging a window's edge does not draw all letters at every size in between.
float Renderer::scale() const {
    const float scale = m_state->target().scale.y / kPixelsPerPoint;
    // Eighths: 1.3 becomes 10 / 8, so 1.25.
    return std::clamp(std::round(scale * 8) / 8, 0.25f, 4.0f);
}

Transform Renderer::onPixel(Transform world) const {
    const Target& target = m_state->target();
    const Point at = target.pixel({world.tx, world.ty});
    // The shift is found in pixels and divided by the scale to get points. For y it is subtracted,
    // since pixels run down.
    world.tx += (whole(at.x) - at.x) / target.scale.x;
    world.ty -= (whole(at.y) - at.y) / target.scale.y;
    return world;
}

// The open batch must become a call before send, or the last things drawn would be missing from
// the frame.
void Renderer::endFrame() {
    flush();
    m_state->send();
    m_state->card->show();
}

// Closes the open batch. For the window it joins the list of calls; for other targets it is drawn
// at once and its corners are removed, so the list of corners holds the window's alone and next
// stays where it was. Does nothing without open corners, so no call is empty.
void Renderer::flush() {
    State& s = *m_state;
    if (s.next == s.now.corners.size()) return;
    const Call call{s.picture, s.mix, s.target().clip(), s.next, s.now.corners.size() - s.next};
    if (s.targets.size() > 1) {
        s.draw(call);
        s.now.corners.resize(s.next);
    } else {
        s.next = s.now.corners.size();
        s.now.calls.push_back(call);
    }
}

void Renderer::forget(Texture* texture) {
    State& s = *m_state;
    // Corners in the open batch belong to no call yet, and lose looks through calls only.
    if (s.picture == texture->m_card) flush();
    s.lose(texture->m_card);
    s.card->drop(texture->m_card);
    texture->m_card = nullptr;
    s.uploaded.erase(texture);
}

// Gives the card's picture for a texture, making it or bringing it up to date when needed, or null
// if the card could not make one. It may flush and even switch targets for a while, so callers ask
// for it before they touch the open batch.
void* Renderer::cardOf(Texture& texture) {
    State& s = *m_state;
    if (texture.m_card && texture.m_changed.height == 0) return texture.m_card;
    if (texture.m_drawnInto) {
        texture.m_card = s.card->emptyPicture(texture.m_width, texture.m_height);
        if (!texture.m_card) return nullptr;
        s.uploaded[&texture] = {};
        // This asks cardOf again, which returns at once now that the picture is set. The texture
        // is thereby clear before its first use.
        beginTexture(&texture);
        clear({0, 0, 0, 0});
        endTexture();
        return texture.m_card;
    }
    flush();
    if (!texture.m_card) {
        const std::shared_ptr<Prepared> prepared = texture.takePrepared(g_isPainted);
        texture.m_card = s.card->picture(*prepared);
        if (!texture.m_card) return nullptr;
        s.uploaded[&texture] = std::move(prepared->filled);
    } else {
        // What waits to be drawn still needs the old pixels, so it goes to the card before they
        // are overwritten.
        s.lose(texture.m_card);
        // After a partial write it is no longer known which squares are clear or whether all is
        // opaque.
        s.uploaded[&texture] = {};
        const Rect& changed = texture.m_changed;
        s.card->write(texture.m_card,
                      {static_cast<int>(changed.x), static_cast<int>(changed.y), static_cast<int>(changed.width),
                       static_cast<int>(changed.height)},
                      texture.m_pixels);
    }
    texture.m_changed = {};
    return texture.m_card;
}

// The corners are in pixels of the target.
void Renderer::add(Texture* texture, std::span<const Vertex> corners, Blend blend) {
    State& s = *m_state;
    // Tested before cardOf, so that a texture outside the clips is not put on the card for
    // nothing.
    if (!s.target().shows(corners)) return;
    if (s.target().wholeShapes()) texture = nullptr;
    void* const picture = texture ? cardOf(*texture) : nullptr;
    if (texture && !picture) return;
    // What hides all below it needs no mixing; drawing in software then leaves out what it hides.
    const Filled* filled = texture ? s.filledOf(texture) : nullptr;
    const auto isFull = [](const Vertex& corner) { return corner.color.a == 255; };
    // Holds just when texture and corners are fully opaque. Replacing then looks the same as
    // mixing, and it is what lets hidesAll find calls that cover the window.
    if (blend == Blend::normal && (!texture || (filled && filled->isOpaque)) && std::ranges::all_of(corners, isFull))
        blend = Blend::none;
    const bool isSeen = s.target().isTexture && !(texture && texture->m_drawnInto);
    const Mix mix = blend == Blend::none     ? Mix::replace
                    : blend == Blend::normal ? Mix::over
                    : isSeen                 ? Mix::addSeen
                                             : Mix::add;
    // One call has one picture and one mix. The size is tested before adding, so the corners of
    // one add stay together and no triangle is torn apart.
    if (picture != s.picture || mix != s.mix || s.now.corners.size() - s.next > kBatchCorners) {
        flush();
        s.picture = picture;
        s.mix = mix;
    }
    for (const Vertex& corner : corners) {
        // Gathers the area of the mask, to which beginMasked later limits sharpening and content.
        if (s.target().isMask) s.target().takeIn(corner.at);
        const Color color = s.target().wholeShapes() ? kWhite : corner.color;
        s.now.corners.push_back(
            {{corner.at.x, corner.at.y}, {color.r, color.g, color.b, color.a}, {corner.picture.x, corner.picture.y}});
    }
}

void Renderer::triangles(Texture* texture, std::span<const Vertex> corners, Blend blend, const Transform& world,
                         Color tint) {
    const Target& target = m_state->target();
    // A multiple of three, so that groups end between triangles.
    std::array<Vertex, 48> some;
    while (!corners.empty()) {
        const size_t count = std::min(corners.size(), some.size());
        std::copy_n(corners.begin(), count, some.begin());
        for (size_t i = 0; i < count; ++i) {
            some[i].at = target.pixel(world * some[i].at);
            some[i].color = some[i].color * tint;
        }
        add(texture, {some.data(), count}, blend);
        corners = corners.subspan(count);
    }
}

void Renderer::picture(Texture* texture, const Rect& pixels, const Rect& box, const Transform& world, Color color,
                       Blend blend, bool flipX, bool flipY) {
    // In a mask that takes whole shapes, even an invisible picture leaves its shape.
    if (color.a == 0 && !m_state->target().wholeShapes()) return;
    const Target& target = m_state->target();
    const bool upright = world.b == 0 && world.c == 0;
    // Upper left, upper right, lower right, lower left: cut and hidesAll rely on this order.
    std::array<Point, 4> at{Point{box.x, box.top()}, {box.right(), box.top()}, {box.right(), box.y}, {box.x, box.y}};
    for (Point& point : at) point = target.pixel(world * point);
    // An upright picture that its transform does not scale is moved to whole pixels, so that
    // neighbours meet without a gap or a soft edge.
    if (upright && std::abs(world.a) == 1 && std::abs(world.d) == 1)
        for (Point& point : at) point = {whole(point.x), whole(point.y)};

    float left = 0, top = 0, right = 0, bottom = 0;
    if (texture) {
        // A scaled or turned picture is filtered: it must not take in what lies beside it in its sheet.
        const bool exact = upright && std::abs(std::abs(at[1].x - at[0].x) - pixels.width) < 0.01f &&
                           std::abs(std::abs(at[3].y - at[0].y) - pixels.height) < 0.01f;
        const auto width = static_cast<float>(texture->pixelWidth()),
                   height = static_cast<float>(texture->pixelHeight());
        // Half a pixel inwards, on sides that have a neighbour in the sheet: pixels 32 to 48 of
        // 128 are read from 32.5 to 47.5. The outer sides of the texture need none.
        const float inset = exact ? 0 : 0.5f;
        left = (pixels.x > 0 ? pixels.x + inset : pixels.x) / width;
        top = (pixels.y > 0 ? pixels.y + inset : pixels.y) / height;
        right = (pixels.right() < width ? pixels.right() - inset : pixels.right()) / width;
        bottom = (pixels.top() < height ? pixels.top() - inset : pixels.top()) / height;
        if (flipX) std::swap(left, right);
        if (flipY) std::swap(top, bottom);
    }
    std::array<Vertex, 4> corner{{{at[0], {left, top}, color},
                                  {at[1], {right, top}, color},
                                  {at[2], {right, bottom}, color},
                                  {at[3], {left, bottom}, color}}};
    if (texture) {  // a sheet may name more than its picture has
        Rect part = pixels.common({{}, texture->size() * kPixelsPerPoint});
        // Leaving out clear squares would change the result where clear pixels overwrite what is
        // below, or where the whole shape counts.
        const Filled* filled = blend == Blend::none || target.wholeShapes() ? nullptr : m_state->filledOf(texture);
        if (filled && part.width > 0 && part.height > 0) part = filled->within(part);
        if (part.width <= 0 || part.height <= 0) return;
        // The part lies within the pixels asked for, so equal sizes mean that nothing was cut off.
        if (part.size() != pixels.size()) cut(corner, part, texture->pixelWidth(), texture->pixelHeight());
    }
    add(texture, std::array{corner[0], corner[1], corner[2], corner[0], corner[2], corner[3]}, blend);
}

void Renderer::fill(const Rect& box, const Transform& world, Color color) {
    picture(nullptr, {}, box, world, color);
}

void Renderer::line(Point from, Point to, const Transform& world, Color color, float width) {
    const Point a = world * from, b = world * to;
    const float length = a.distance(b);
    // Without a length there is no direction to set the width across, and the division below would
    // fail.
    if (length == 0) return;
    // At right angles to the line and half its width long: from 0, 0 to 10, 0 with width 2 it is
    // 0, 1. It is taken after the transform, so a scaled world does not make the line thicker.
    const Point side = Point{a.y - b.y, b.x - a.x} * (width / 2 / length);
    const Vertex corner[4] = {
        {a + side, {}, color}, {b + side, {}, color}, {b - side, {}, color}, {a - side, {}, color}};
    triangles(nullptr, std::array{corner[0], corner[1], corner[2], corner[0], corner[2], corner[3]});
}

void Renderer::pushClip(const Rect& box) {
    flush();
    Target& target = m_state->target();
    const Point upper = target.pixel({box.x, box.top()}), lower = target.pixel({box.right(), box.y});
    SDL_Rect clip{static_cast<int>(whole(upper.x)), static_cast<int>(whole(upper.y)), 0, 0};
    // Both edges are rounded on their own and then subtracted, so boxes that share an edge share
    // it in pixels too.
    clip.w = std::max(static_cast<int>(whole(lower.x)) - clip.x, 0);
    clip.h = std::max(static_cast<int>(whole(lower.y)) - clip.y, 0);
    // A clip can shrink the one around it but not reach beyond it; without a common part nothing
    // remains.
    if (!target.clips.empty() && !SDL_IntersectRect(&clip, &target.clips.back(), &clip)) clip = {0, 0, 0, 0};
    target.clips.push_back(clip);
    applyTarget();
}

void Renderer::popClip() {
    // The open corners were drawn under the clip that is about to go. Each call needs a pushClip
    // before it.
    flush();
    m_state->target().clips.pop_back();
    applyTarget();
}

void Renderer::applyTarget() {
    m_state->applyTarget();
}

void Renderer::clear(Color color) {
    State& s = *m_state;
    flush();
    // The fill goes straight to the card, so the window's waiting calls have to be there before
    // it.
    if (s.targets.size() == 1) s.send();
    s.card->drawInto(s.target().picture);
    s.card->setClip(nullptr);
    // The colours are multiplied by the alpha first, while the alpha itself stays as given.
    s.card->fill({0, 0, s.target().width, s.target().height}, color * Color{color.a, color.a, color.a, 255});
    applyTarget();
}

// Starts a mask: what follows is its shape, until beginMasked, after which comes the content,
// until endMasked. The three must be called in this order. The window is sent first, because
// endMasked copies the result straight to the card, on top of what must already be there.
void Renderer::beginMask(float threshold) {
    flush();
    if (m_state->targets.size() == 1) m_state->send();
    m_state->targets.push_back(m_state->takeLayer());
    m_state->target().isMask = true;
    m_state->target().threshold = threshold;
    applyTarget();
}

void Renderer::beginMasked(bool inverted) {
    flush();
    State& s = *m_state;
    Target& mask = s.target();
    mask.inverted = inverted;
    mask.area = mask.drawnArea();
    // Works on the mask layer, which is still the card's target here. Whole shapes are drawn in
    // full white and need no sharpening.
    if (!mask.wholeShapes() && !SDL_RectEmpty(&mask.area)) s.card->sharpen(mask.area, std::max(mask.threshold, 0.0f));
    // Taken before the push below, which may move the targets and leave the reference to the mask
    // invalid.
    Target content = s.takeLayer();
    if (inverted) {
        // Content shows outside the shape, so it may fill the whole clip; otherwise nothing beyond
        // the mask's area can be seen, and it is clipped to that.
        content.area = content.clip();
    } else {
        content.area = mask.area;
        content.clips = {mask.area};
    }
    s.targets.push_back(std::move(content));
    applyTarget();
}

void Renderer::endMasked() {
    flush();
    State& s = *m_state;
    // The content lies on top of the mask, so it comes off first; the target below becomes current
    // again.
    Target content = std::move(s.target());
    s.targets.pop_back();
    Target mask = std::move(s.target());
    s.targets.pop_back();

    s.card->drawInto(content.picture);
    // The mask is applied to the content in its own layer, and the result then goes over the
    // target below. An empty mask that is inverted skips this step and leaves the content whole.
    s.show(mask, mask.inverted ? Mix::keepOutside : Mix::keepInside);
    applyTarget();
    s.show(content, Mix::over);
    ++m_drawCalls;

    for (Target* layer : {&mask, &content}) {  // clean for the next mask
        s.card->drawInto(layer->picture);
        // Clearing the used area is enough, and takeLayer counts on it when it hands the layer out
        // again.
        if (!SDL_RectEmpty(&layer->area)) s.card->fill(layer->area, {0, 0, 0, 0});
        s.layers.push_back(std::move(*layer));
    }
    applyTarget();
}

void Renderer::beginTexture(Texture* texture) {
    flush();
    Target target;
    // Asked before the push, since cardOf may push and pop a target of its own to clear a new
    // texture.
    target.picture = cardOf(*texture);
    // Calls for the window that show this texture are drawn now, with what it held until here.
    m_state->lose(target.picture);
    target.isTexture = true;
    target.width = texture->m_width;
    target.height = texture->m_height;
    target.scale = {kPixelsPerPoint, kPixelsPerPoint};
    m_state->targets.push_back(std::move(target));
    applyTarget();
}

void Renderer::endTexture() {
    // The last corners still belong to the texture, so they are drawn before its target goes.
    flush();
    m_state->targets.pop_back();
    applyTarget();
}

Pixels Renderer::readPixels() {
    flush();
    State& s = *m_state;
    // Calls that still wait would be missing from what the card returns.
    if (s.targets.size() == 1) s.send();
    Pixels pixels{s.target().width, s.target().height, {}};
    pixels.bytes.resize(static_cast<size_t>(pixels.width) * pixels.height * 4);
    s.card->read(pixels);
    for (size_t i = 0; i < pixels.bytes.size(); i += 4) {
        uint8_t* at = &pixels.bytes[i];
        // The window is taken as opaque, whatever alpha the card reports.
        if (!s.target().picture) at[3] = 255;
        if (at[3] == 255 || at[3] == 0) continue;
        // Undoes the multiplication by alpha: 64 at alpha 128 gives 127. Rounding may have left a
        // colour above its alpha, hence the limit. Alpha 0 was skipped above, so nothing is
        // divided by it.
        for (int c = 0; c < 3; ++c) at[c] = static_cast<uint8_t>(std::min(at[c] * 255 / at[3], 255));
    }
    return pixels;
}

}  // namespace engine
