#include "engine/Renderer.h"

#include <SDL.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <limits>
#include <optional>
#include <unordered_map>

#include "engine/App.h"
#include "engine/Log.h"
#include "engine/Texture.h"

// Pictures have straight alpha. Drawn into a clear texture, colours come out multiplied by their alpha; so what was
// drawn into (render textures, masks) is shown with blend modes of its own.
namespace engine {
namespace {

constexpr size_t kBatchCorners = 24000;
constexpr size_t kSpareLayers = 8;
constexpr int kSteadyFrames = 4;  // until what a frame begins with is kept

const SDL_BlendMode kMultiplied =
    SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                               SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
const SDL_BlendMode kMultipliedAdditive =
    SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE, SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ZERO,
                               SDL_BLENDFACTOR_ONE, SDL_BLENDOPERATION_ADD);

// Into a texture, light adds to what can be seen there: it shows on any background later on.
const SDL_BlendMode kAdditiveIntoTexture =
    SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_SRC_ALPHA, SDL_BLENDFACTOR_ONE, SDL_BLENDOPERATION_ADD,
                               SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE, SDL_BLENDOPERATION_ADD);

// What is there is kept as far as the drawn alpha goes, or as far as it does not.
SDL_BlendMode keepWhere(SDL_BlendFactor alpha) {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ZERO, alpha, SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ZERO, alpha,
                                      SDL_BLENDOPERATION_ADD);
}
const SDL_BlendMode kKeepInside = keepWhere(SDL_BLENDFACTOR_SRC_ALPHA);
const SDL_BlendMode kKeepOutside = keepWhere(SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA);

// OpenGL here knows just one operation for colour and alpha together.
const SDL_BlendMode kLessAlpha =
    SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_ONE, SDL_BLENDOPERATION_REV_SUBTRACT,
                               SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE, SDL_BLENDOPERATION_REV_SUBTRACT);
const SDL_BlendMode kTwiceAlpha =
    SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_ONE, SDL_BLENDOPERATION_ADD,
                               SDL_BLENDFACTOR_DST_ALPHA, SDL_BLENDFACTOR_ONE, SDL_BLENDOPERATION_ADD);
constexpr int kThresholdDoublings = 4;  // alpha just over the threshold counts in full, with a trace of softness

SDL_BlendMode modeOf(Blend blend, bool multiplied, bool intoTexture) {
    switch (blend) {
        case Blend::additive:
            return multiplied ? kMultipliedAdditive : intoTexture ? kAdditiveIntoTexture : SDL_BLENDMODE_ADD;
        case Blend::none:
            return SDL_BLENDMODE_NONE;
        default:
            return multiplied ? kMultiplied : SDL_BLENDMODE_BLEND;
    }
}

// Halves go the same way wherever a box stands, despite small errors.
float whole(float pixel) {
    return std::floor(pixel + 0.502f);
}

SDL_Texture* handle(void* card) {
    return static_cast<SDL_Texture*>(card);
}

// One call to the card.
struct Call {
    SDL_Texture* texture;
    SDL_BlendMode blend;
    SDL_Rect clip;
    size_t first, count;  // of its frame's corners
};

// What a frame has drawn into the window.
struct Drawn {
    std::vector<Call> calls;
    std::vector<SDL_Vertex> corners;

    bool hasSameCall(size_t index, const Drawn& other) const {
        if (index >= other.calls.size()) return false;
        const Call &a = calls[index], &b = other.calls[index];
        return a.texture == b.texture && a.blend == b.blend && a.count == b.count && SDL_RectEquals(&a.clip, &b.clip) &&
               std::memcmp(&corners[a.first], &other.corners[b.first], a.count * sizeof(SDL_Vertex)) == 0;
    }

    // Whether a call ends with a picture over all of the window, through which nothing shines.
    bool hidesAll(size_t index, const SDL_Rect& window) const {
        const Call& call = calls[index];
        if (call.blend != SDL_BLENDMODE_NONE || !SDL_RectEquals(&call.clip, &window) || call.count < 6) return false;
        const SDL_Vertex* quad = &corners[call.first + call.count - 6];
        const SDL_FPoint first = quad[0].position, second = quad[1].position, third = quad[2].position;
        return first.x <= 0 && first.y <= 0 && third.x >= static_cast<float>(window.w) &&
               third.y >= static_cast<float>(window.h) && second.x == third.x && second.y == first.y &&
               quad[5].position.x == first.x && quad[5].position.y == third.y;
    }
};

// Leaves the part of a picture between its corners that shows a rectangle of its texture.
void cut(std::array<Vertex, 4>& corners, const Rect& pixels, int width, int height) {
    const Vertex first = corners[0], last = corners[2];
    const Point across = corners[1].at - first.at, down = corners[3].at - first.at;
    for (Vertex& corner : corners) {
        corner.picture = {std::clamp(corner.picture.x, pixels.x / width, pixels.right() / width),
                          std::clamp(corner.picture.y, pixels.y / height, pixels.top() / height)};
        corner.at = first.at + across * ((corner.picture.x - first.picture.x) / (last.picture.x - first.picture.x)) +
                    down * ((corner.picture.y - first.picture.y) / (last.picture.y - first.picture.y));
    }
}

// Where a picture shows anything, in squares: what is clear would take as long to draw as the rest.
struct Filled {
    static constexpr int kSquare = 8;  // pixels

    Filled(int width, int height)
        : columns(width / kSquare + 1), squares(static_cast<size_t>(columns) * (height / kSquare + 1)) {}
    uint8_t& at(int x, int y) { return squares[static_cast<size_t>(y / kSquare) * columns + x / kSquare]; }

    // The part of a rectangle that shows anything; in pixels.
    Rect within(const Rect& pixels) const {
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
        return pixels.common({edge(left), edge(top), edge(right - left + 1), edge(bottom - top + 1)});
    }

    int columns;
    std::vector<uint8_t> squares;
    bool isOpaque = true;
};

// Filtering mixes a picture's edge with the invisible colours beside it: they take the edge's own, or dark fringes
// would show. Answers where anything can be seen.
Filled spreadEdgeColors(Pixels& pixels) {
    const int width = pixels.width, height = pixels.height;
    const auto alpha = [&](int x, int y) { return pixels.bytes[(static_cast<size_t>(y) * width + x) * 4 + 3]; };
    Filled filled(width, height);
    std::vector<uint8_t> near(static_cast<size_t>(width) + 2);  // whether a column has anything beside this row
    for (int y = 0; y < height; ++y) {
        const int above = std::max(y - 1, 0), below = std::min(y + 1, height - 1);
        for (int x = 0; x < width; ++x) near[x + 1] = alpha(x, above) | alpha(x, y) | alpha(x, below);
        for (int x = 0; x < width; ++x) {
            if (alpha(x, y) != 255) filled.isOpaque = false;
            if (!(near[x] | near[x + 1] | near[x + 2])) continue;
            filled.at(x, y) = 1;
            if (alpha(x, y) != 0) continue;
            int red = 0, green = 0, blue = 0, count = 0;
            for (int ny = above; ny <= below; ++ny)
                for (int nx = std::max(x - 1, 0); nx <= std::min(x + 1, width - 1); ++nx) {
                    const Color color = pixels.at(nx, ny);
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

Renderer* g_latest = nullptr;
std::pair<int, int> g_memorySize{1280, 720};

}  // namespace

// What is drawn into: the window, a texture, or one of the layers that a mask takes.
struct Renderer::Target {
    SDL_Texture* card = nullptr;
    int width = 0, height = 0;  // pixels
    Point scale{1, 1};          // pixels a point
    Point border;               // pixels left and below
    std::vector<SDL_Rect> clips;

    bool isTexture = false, isMask = false, inverted = false;
    float threshold = 1;
    Point least, most;  // corners of what was drawn into a mask, in pixels
    SDL_Rect area{};    // where a layer holds something

    Point pixel(Point point) const {
        return {border.x + point.x * scale.x, static_cast<float>(height) - border.y - point.y * scale.y};
    }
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
    const int left = limited(std::floor(least.x), width), top = limited(std::floor(least.y), height);
    const SDL_Rect drawn{left, top, limited(std::ceil(most.x), width) - left, limited(std::ceil(most.y), height) - top};
    SDL_Rect area;
    const SDL_Rect shown = clip();
    return SDL_IntersectRect(&drawn, &shown, &area) ? area : SDL_Rect{0, 0, 0, 0};
}

struct Renderer::State {
    explicit State(int& drawCalls) : drawCalls(drawCalls) {}

    int& drawCalls;
    SDL_Renderer* card = nullptr;
    SDL_Window* hidden = nullptr;
    SDL_Surface* memory = nullptr;
    bool keepsShape = false;
    bool openGl = true;  // SDL's own drawing knows no blend modes for masks, and truncates pixels

    // Of the window's calls: they go to the card when the frame ends, or something needs them there.
    Drawn now, last;
    size_t next = 0;  // the first corner that belongs to no call yet
    size_t sent = 0;  // so many calls are on the card
    SDL_Texture* texture = nullptr;
    SDL_BlendMode blend = SDL_BLENDMODE_BLEND;

    // Frames begin alike for a long time: with street, floor and walls, or with all of the shop behind a window. Calls
    // that stay the same for some frames go into a picture, which is shown in their place until the first difference.
    SDL_Texture* beginning = nullptr;
    size_t held = 0, painted = 0;  // so many calls are left out for the picture; so many are in it already
    bool isCompared = false;       // with the last frame
    size_t steady = 0;             // so many calls have been the same in the latest frames
    int framesToGo = 0;            // until those are held

    std::vector<Target> targets;
    std::vector<Target> layers;  // unused ones, kept for the next mask
    std::unordered_map<Texture*, std::optional<Filled>> uploaded;  // where they show anything, if that is known

    Target& target() { return targets.back(); }
    void openHidden();
    void applyTarget();
    void draw(const Call& call);
    size_t firstSeen(size_t from, size_t to) const;
    void draw(size_t from, size_t to);
    void send();
    void paintBeginning();
    void lose(SDL_Texture* changing);
    void dropBeginning();
    void show(const Target& layer, SDL_BlendMode mode);
    void fill(const SDL_Rect& area, Color color, SDL_BlendMode mode);
    Target takeLayer();
    const Filled* filledOf(Texture* texture) const;
};

void Renderer::State::openHidden() {
    const auto [width, height] = g_memorySize;
    if (!SDL_WasInit(SDL_INIT_VIDEO)) {
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
        SDL_InitSubSystem(SDL_INIT_VIDEO);
        SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    }
    setenv("LP_NUM_THREADS", "0", 0);  // OpenGL in software: its threads cost more than they bring on a busy machine
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // all is flat
    hidden = SDL_CreateWindow("", 0, 0, width, height, SDL_WINDOW_HIDDEN);
    if (hidden) card = SDL_CreateRenderer(hidden, -1, SDL_RENDERER_TARGETTEXTURE);
    if (card) return;
    log(std::string("Drawing without OpenGL: ") + SDL_GetError());
    memory = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    card = SDL_CreateSoftwareRenderer(memory);
}

void Renderer::State::applyTarget() {
    SDL_SetRenderTarget(card, target().card);
    SDL_RenderSetClipRect(card, target().clips.empty() ? nullptr : &target().clips.back());
}

void Renderer::State::draw(const Call& call) {
    SDL_RenderSetClipRect(card, &call.clip);
    if (call.texture)
        SDL_SetTextureBlendMode(call.texture, call.blend);
    else
        SDL_SetRenderDrawBlendMode(card, call.blend);
    ++drawCalls;
    SDL_RenderGeometry(card, call.texture, &now.corners[call.first], static_cast<int>(call.count), nullptr, 0);
}

// Among some of the window's calls: those before it are hidden by others.
size_t Renderer::State::firstSeen(size_t from, size_t to) const {
    const SDL_Rect window{0, 0, targets.front().width, targets.front().height};
    for (size_t i = to; i > from; --i)
        if (now.hidesAll(i - 1, window)) return i - 1;
    return from;
}

void Renderer::State::draw(size_t from, size_t to) {
    for (size_t i = firstSeen(from, to); i < to; ++i) draw(now.calls[i]);
}

// Brings the card up to date.
void Renderer::State::send() {
    const size_t count = now.calls.size();
    SDL_SetRenderTarget(card, nullptr);
    if (!isCompared) {
        isCompared = true;
        size_t same = 0;
        while (same < count && now.hasSameCall(same, last)) ++same;
        steady = std::min(steady, same);
        if (same < held) held = painted = 0;
        if (held > 0 && firstSeen(held, count) == held) {
            paintBeginning();
            sent = held;
        }
    }
    draw(sent, count);
    sent = count;
    applyTarget();
}

void Renderer::State::paintBeginning() {
    const Target& window = targets.front();
    if (!beginning) {
        beginning = SDL_CreateTexture(card, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, window.width, window.height);
        SDL_SetTextureScaleMode(beginning, SDL_ScaleModeNearest);
        SDL_SetTextureBlendMode(beginning, SDL_BLENDMODE_NONE);
    }
    if (painted < held) {
        SDL_SetRenderTarget(card, beginning);
        if (painted == 0) fill({0, 0, window.width, window.height}, kBlack, SDL_BLENDMODE_NONE);
        draw(painted, held);
        painted = held;
        SDL_SetRenderTarget(card, nullptr);
    }
    SDL_RenderSetClipRect(card, nullptr);
    SDL_RenderCopy(card, beginning, nullptr, nullptr);
}

// A texture changes: what was to be drawn with it is drawn now, and what shows it is no longer true.
void Renderer::State::lose(SDL_Texture* changing) {
    const auto isUsed = [changing](const Drawn& frame, size_t from, size_t to) {
        to = std::min(to, frame.calls.size());
        return from < to && std::any_of(frame.calls.begin() + from, frame.calls.begin() + to,
                                        [changing](const Call& call) { return call.texture == changing; });
    };
    const bool isHeld = isUsed(last, 0, held) || isUsed(now, 0, held);
    if (isUsed(now, sent, now.calls.size())) send();
    if (isHeld) held = painted = 0;
}

void Renderer::State::dropBeginning() {
    if (beginning) SDL_DestroyTexture(std::exchange(beginning, nullptr));
    held = painted = 0;
}

// Draws what a layer holds to the same place of the current target.
void Renderer::State::show(const Target& layer, SDL_BlendMode mode) {
    if (SDL_RectEmpty(&layer.area)) return;
    SDL_SetTextureBlendMode(layer.card, mode);
    SDL_RenderCopy(card, layer.card, &layer.area, &layer.area);
}

void Renderer::State::fill(const SDL_Rect& area, Color color, SDL_BlendMode mode) {
    if (SDL_RectEmpty(&area)) return;
    SDL_SetRenderDrawBlendMode(card, mode);
    SDL_SetRenderDrawColor(card, color.r, color.g, color.b, color.a);
    SDL_RenderFillRect(card, &area);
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
    layer.clips = {like.clip()};
    layer.least = {static_cast<float>(like.width), static_cast<float>(like.height)};
    if (found != layers.end()) {
        layer.card = found->card;
        layers.erase(found);
        return layer;
    }
    if (layers.size() >= kSpareLayers) {  // of a window that had another size
        SDL_DestroyTexture(layers.front().card);
        layers.erase(layers.begin());
    }
    layer.card = SDL_CreateTexture(card, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, like.width, like.height);
    SDL_SetRenderTarget(card, layer.card);
    fill({0, 0, like.width, like.height}, {0, 0, 0, 0}, SDL_BLENDMODE_NONE);
    return layer;
}

// Null for one that is not known, or has been written on.
const Filled* Renderer::State::filledOf(Texture* texture) const {
    const auto found = uploaded.find(texture);
    return found != uploaded.end() && found->second && texture->m_changed.height == 0 ? &*found->second : nullptr;
}

Renderer::Renderer(SDL_Renderer* card) : m_state(new State(m_drawCalls)) {
    if (g_latest) g_latest->forgetAll();
    g_latest = this;
    m_state->card = card;
    if (!card) m_state->openHidden();
    m_state->openGl = SDL_SetRenderDrawBlendMode(m_state->card, kKeepInside) == 0;
    m_state->targets.emplace_back();
    beginFrame();
}

void Renderer::forgetAll() {
    while (!m_state->uploaded.empty()) forget(m_state->uploaded.begin()->first);
}

Renderer::~Renderer() {
    forgetAll();
    for (const Target& layer : m_state->layers) SDL_DestroyTexture(layer.card);
    m_state->dropBeginning();
    if (m_state->hidden || m_state->memory) SDL_DestroyRenderer(m_state->card);
    if (m_state->hidden) SDL_DestroyWindow(m_state->hidden);
    if (m_state->memory) SDL_FreeSurface(m_state->memory);
    delete m_state;
    if (g_latest == this) g_latest = nullptr;
}

void Renderer::setMemorySize(int width, int height) {
    g_memorySize = {width, height};
}

Renderer& renderer() {
    if (!g_latest) new Renderer(nullptr);  // it stays until the process ends
    return *g_latest;
}

void Renderer::beginFrame() {
    State& s = *m_state;
    Target& window = s.targets.front();
    const int oldWidth = window.width, oldHeight = window.height;
    SDL_GetRendererOutputSize(s.card, &window.width, &window.height);
    if (window.width != oldWidth || window.height != oldHeight) s.dropBeginning();
    const Size all{static_cast<float>(window.width), static_cast<float>(window.height)};
    window.scale = {all.width / kDesignSize.width, all.height / kDesignSize.height};
    window.border = {};
    window.clips.clear();
    clear(kBlack);
    if (s.keepsShape) {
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
    if (--s.framesToGo > 0) return;
    s.held = s.steady;
    s.steady = std::numeric_limits<size_t>::max();
    s.framesToGo = kSteadyFrames;
}

void Renderer::keepShape(bool on) {
    m_state->keepsShape = on;
}

Rect Renderer::shownPart() const {
    const Target& window = m_state->targets.front();
    const auto width = static_cast<float>(window.width), height = static_cast<float>(window.height);
    return {window.border.x / width, window.border.y / height, 1 - 2 * window.border.x / width,
            1 - 2 * window.border.y / height};
}

// In steps, so that dragging a window's edge does not draw all letters at every size in between.
float Renderer::scale() const {
    const float scale = m_state->target().scale.y / kPixelsPerPoint;
    return std::clamp(std::round(scale * 8) / 8, 0.25f, 4.0f);
}

void Renderer::endFrame() {
    flush();
    m_state->send();
    SDL_RenderPresent(m_state->card);
}

void Renderer::flush() {
    State& s = *m_state;
    if (s.next == s.now.corners.size()) return;
    const Call call{s.texture, s.blend, s.target().clip(), s.next, s.now.corners.size() - s.next};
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
    if (s.texture == texture->m_card) flush();
    s.lose(handle(texture->m_card));
    SDL_DestroyTexture(handle(texture->m_card));
    texture->m_card = nullptr;
    s.uploaded.erase(texture);
}

void* Renderer::cardOf(Texture& texture) {
    State& s = *m_state;
    const bool isNew = !texture.m_card;
    if (!isNew && texture.m_changed.height == 0) return texture.m_card;
    if (isNew) {
        texture.m_card = SDL_CreateTexture(s.card, SDL_PIXELFORMAT_RGBA32,
                                           texture.m_drawnInto ? SDL_TEXTUREACCESS_TARGET : SDL_TEXTUREACCESS_STATIC,
                                           texture.m_width, texture.m_height);
        if (!texture.m_card) {
            log(std::string("No card memory for ") + texture.m_path + ": " + SDL_GetError());
            return nullptr;
        }
        // Later on, this call would leave SDL with a wrong idea of which texture is in use.
        SDL_SetTextureScaleMode(handle(texture.m_card), texture.m_smooth ? SDL_ScaleModeLinear : SDL_ScaleModeNearest);
        s.uploaded[&texture] = {};
    }
    if (texture.m_drawnInto) {
        beginTexture(&texture);
        clear({0, 0, 0, 0});
        endTexture();
        return texture.m_card;
    }
    flush();
    if (isNew) {
        Pixels pixels = texture.takePixels();
        s.uploaded[&texture] = spreadEdgeColors(pixels);
        SDL_UpdateTexture(handle(texture.m_card), nullptr, pixels.bytes.data(), pixels.width * 4);
    } else {
        s.lose(handle(texture.m_card));
        s.uploaded[&texture] = {};
        const Rect& changed = texture.m_changed;
        const SDL_Rect part{static_cast<int>(changed.x), static_cast<int>(changed.y), static_cast<int>(changed.width),
                            static_cast<int>(changed.height)};
        const size_t first = (static_cast<size_t>(part.y) * texture.m_width + part.x) * 4;
        SDL_UpdateTexture(handle(texture.m_card), &part, texture.m_pixels.bytes.data() + first, texture.m_width * 4);
    }
    texture.m_changed = {};
    return texture.m_card;
}

// The corners are in pixels of the target.
void Renderer::add(Texture* texture, std::span<const Vertex> corners, Blend blend) {
    State& s = *m_state;
    if (!s.target().shows(corners)) return;
    if (s.target().wholeShapes()) texture = nullptr;
    SDL_Texture* card = nullptr;
    if (texture) {
        card = handle(cardOf(*texture));
        if (!card) return;
    }
    // What hides all below it needs no mixing; drawing in software then leaves out what it hides.
    const Filled* filled = texture ? s.filledOf(texture) : nullptr;
    const auto isFull = [](const Vertex& corner) { return corner.color.a == 255; };
    if (blend == Blend::normal && (!texture || (filled && filled->isOpaque)) && std::ranges::all_of(corners, isFull))
        blend = Blend::none;
    const bool multiplied = texture && texture->m_drawnInto && s.openGl;
    const SDL_BlendMode mode = modeOf(blend, multiplied, s.target().isTexture && s.openGl);
    if (card != s.texture || mode != s.blend || s.now.corners.size() - s.next > kBatchCorners) {
        flush();
        s.texture = card;
        s.blend = mode;
    }
    for (const Vertex& corner : corners) {
        if (s.target().isMask) s.target().takeIn(corner.at);
        Color color = s.target().wholeShapes() ? kWhite : corner.color;
        if (multiplied) color = color * Color{color.a, color.a, color.a, 255};
        s.now.corners.push_back(
            {{corner.at.x, corner.at.y}, {color.r, color.g, color.b, color.a}, {corner.picture.x, corner.picture.y}});
    }
}

void Renderer::triangles(Texture* texture, std::span<const Vertex> corners, Blend blend, const Transform& world,
                         Color tint) {
    const Target& target = m_state->target();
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
    if (color.a == 0 && !m_state->target().wholeShapes()) return;
    const Target& target = m_state->target();
    const bool upright = world.b == 0 && world.c == 0;
    std::array<Point, 4> at{Point{box.x, box.top()}, {box.right(), box.top()}, {box.right(), box.y}, {box.x, box.y}};
    for (Point& point : at) point = target.pixel(world * point);
    if (upright && ((std::abs(world.a) == 1 && std::abs(world.d) == 1) || !m_state->openGl))
        for (Point& point : at) point = {whole(point.x), whole(point.y)};

    float left = 0, top = 0, right = 0, bottom = 0;
    if (texture) {
        // A scaled or turned picture is filtered: it must not take in what lies beside it in its sheet.
        const bool exact = upright && std::abs(std::abs(at[1].x - at[0].x) - pixels.width) < 0.01f &&
                           std::abs(std::abs(at[3].y - at[0].y) - pixels.height) < 0.01f;
        const auto width = static_cast<float>(texture->pixelWidth()),
                   height = static_cast<float>(texture->pixelHeight());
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
    if (const Filled* filled = blend == Blend::none || target.wholeShapes() ? nullptr : m_state->filledOf(texture)) {
        const Rect part = filled->within(pixels);
        if (part.width <= 0 || part.height <= 0) return;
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
    if (length == 0) return;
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
    clip.w = std::max(static_cast<int>(whole(lower.x)) - clip.x, 0);
    clip.h = std::max(static_cast<int>(whole(lower.y)) - clip.y, 0);
    if (!target.clips.empty() && !SDL_IntersectRect(&clip, &target.clips.back(), &clip)) clip = {0, 0, 0, 0};
    target.clips.push_back(clip);
    applyTarget();
}

void Renderer::popClip() {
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
    if (s.targets.size() == 1) s.send();
    SDL_SetRenderTarget(s.card, s.target().card);
    SDL_RenderSetClipRect(s.card, nullptr);
    const Color light = color * Color{color.a, color.a, color.a, 255};
    SDL_SetRenderDrawColor(s.card, light.r, light.g, light.b, color.a);
    SDL_RenderClear(s.card);
    applyTarget();
}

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
    if (s.openGl && !mask.wholeShapes()) {
        s.fill(mask.area, {255, 255, 255, static_cast<uint8_t>(std::max(mask.threshold, 0.0f) * 255)}, kLessAlpha);
        for (int i = 0; i < kThresholdDoublings; ++i) s.fill(mask.area, kWhite, kTwiceAlpha);
    }
    Target content = s.takeLayer();
    if (inverted) {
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
    Target content = std::move(s.target());
    s.targets.pop_back();
    Target mask = std::move(s.target());
    s.targets.pop_back();

    SDL_SetRenderTarget(s.card, content.card);
    if (s.openGl) s.show(mask, mask.inverted ? kKeepOutside : kKeepInside);
    applyTarget();
    s.show(content, s.openGl ? kMultiplied : SDL_BLENDMODE_BLEND);
    ++m_drawCalls;

    for (Target* layer : {&mask, &content}) {  // clean for the next mask
        SDL_SetRenderTarget(s.card, layer->card);
        s.fill(layer->area, {0, 0, 0, 0}, SDL_BLENDMODE_NONE);
        s.layers.push_back(std::move(*layer));
    }
    applyTarget();
}

void Renderer::beginTexture(Texture* texture) {
    flush();
    Target target;
    target.card = handle(cardOf(*texture));
    m_state->lose(target.card);
    target.isTexture = true;
    target.width = texture->m_width;
    target.height = texture->m_height;
    target.scale = {kPixelsPerPoint, kPixelsPerPoint};
    m_state->targets.push_back(std::move(target));
    applyTarget();
}

void Renderer::endTexture() {
    flush();
    m_state->targets.pop_back();
    applyTarget();
}

Pixels Renderer::readPixels() {
    flush();
    State& s = *m_state;
    if (s.targets.size() == 1) s.send();
    Pixels pixels{s.target().width, s.target().height, {}};
    pixels.bytes.resize(static_cast<size_t>(pixels.width) * pixels.height * 4);
    SDL_RenderReadPixels(s.card, nullptr, SDL_PIXELFORMAT_RGBA32, pixels.bytes.data(), pixels.width * 4);
    for (size_t i = 0; i < pixels.bytes.size(); i += 4) {
        uint8_t* at = &pixels.bytes[i];
        if (!s.target().card) at[3] = 255;
        if (at[3] == 255 || at[3] == 0) continue;
        for (int c = 0; c < 3; ++c) at[c] = static_cast<uint8_t>(std::min(at[c] * 255 / at[3], 255));
    }
    return pixels;
}

}  // namespace engine
