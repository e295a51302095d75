/*
 * Draws letters with SDL_ttf into shared textures and remembers them. `face` gives one `SizedFace`
 * for each font file and size; that face looks for the first font with the letter, draws it on
 * first use and places it on the newest page. Fonts are shared by faces of all sizes, so the size
 * has to be set anew before each use. When a new page is needed, one that nobody else holds is
 * dropped, and all faces forget the glyphs on it. Nothing here locks, so calls belong on one
 * thread.
 */
#include "engine/Glyphs.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <unordered_map>

#include "engine/Files.h"
#include "engine/Log.h"

namespace engine {
namespace {

constexpr int kPageSize = 1024;
constexpr int kGap = 1;  // clear pixels around each letter, so that scaled ones do not touch

// Asked for a letter in this order.
constexpr const char* kDefaultFonts[] = {
    "Binggrae-Bold.ttf",
    "/usr/share/fonts/truetype/nanum/NanumSquareRoundB.ttf",
    "/usr/share/fonts/truetype/quicksand/Quicksand-Medium.ttf",  // all marked letters
    "/usr/share/fonts/truetype/nanum/NanumGothicBold.ttf",
    "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf",  // names in all that Europe writes, in Hebrew and Arabic
    "/usr/share/fonts/truetype/droid/DroidSansFallbackFull.ttf",   // Chinese and Japanese
    "/usr/share/fonts/truetype/tlwg/Loma-Bold.ttf",                // Thai
    "/usr/share/fonts/truetype/ancient-scripts/Symbola_hint.ttf",  // emoji
    "/usr/share/fonts/truetype/freefont/FreeSerifBold.ttf"};       // Urdu

// --- Pages: letters stand in rows from the top

struct Page {
    // This counts as one reference; a glyph's bare pointer counts as none.
    Ptr<Texture> texture;
    int x = 0, y = 0, rowHeight = 0;

    bool place(int width, int height, int& left, int& top) {
        // A row is as high as its highest letter. Of two letters 600 wide and 40 high, the first
        // stands at 0, 0; for the second, 1200 exceeds 1024, so it goes to 0, 40.
        if (x + width > kPageSize) {
            x = 0;
            y += rowHeight;
            rowHeight = 0;
        }
        if (width > kPageSize || y + height > kPageSize) return false;
        left = x;
        top = y;
        x += width;
        rowHeight = std::max(rowHeight, height);
        return true;
    }
};

// Clear, but white: scaled letters get no dark fringes.
Pixels clearPixels(int width, int height) {
    Pixels pixels{width, height,
                  std::vector<uint8_t>(static_cast<size_t>(width) * static_cast<size_t>(height) * 4, 255)};
    for (size_t alpha = 3; alpha < pixels.bytes.size(); alpha += 4) pixels.bytes[alpha] = 0;
    return pixels;
}

void forgetGlyphs(const Texture* page);

struct Pages {
    std::vector<Page> all;

    Glyph add(const Pixels& letter) {
        int left = 0, top = 0;
        // Only the newest page is tried; gaps on older ones are not filled.
        if (all.empty() || !all.back().place(letter.width, letter.height, left, top)) {
            all.push_back(takePage());
            if (!all.back().place(letter.width, letter.height, left, top)) return {};
        }
        Texture* texture = all.back().texture;
        texture->put(left, top, letter);
        return {texture,
                Rect(static_cast<float>(left), static_cast<float>(top), static_cast<float>(letter.width),
                     static_cast<float>(letter.height)),
                {}};
    }

    // One that no label uses any more, or a new one.
    Page takePage() {
        const auto unused =
            std::find_if(all.begin(), all.end(), [](const Page& page) { return page.texture->references() == 1; });
        if (unused != all.end()) {
            // Before the erase, which gives up the last reference: the faces' glyphs would else
            // point to a destroyed texture.
            forgetGlyphs(unused->texture);
            all.erase(unused);
        }
        return {Ptr<Texture>::adopt(new Texture(clearPixels(kPageSize, kPageSize)))};
    }
};

Pages& pages() {
    static auto* pages = new Pages;
    return *pages;
}

// --- Fonts

struct Font {
    TTF_Font* file = nullptr;
    float size = 0;

    void setSize(float pixels) {
        // Sizes come from `face` in quarter pixels, which floats hold exactly, so they can be
        // compared. 12.25 pixels become 882 units.
        if (size == pixels) return;
        size = pixels;
        // At one dot an inch, 72 of the library's whole units make a pixel: so sizes can be fractions.
        TTF_SetFontSizeDPI(file, static_cast<int>(std::lround(pixels * 72)), 1, 1);
    }
};

// Null, with one line in the log, when the file is missing or broken.
Font* openFont(const std::string& name) {
    // One file reached by two names is opened once. Maps keep their entries in place, so the
    // pointers handed out stay valid.
    static auto* byName = new std::map<std::string, Font*>;
    static auto* byPath = new std::map<std::string, Font>;
    const auto [known, isNew] = byName->try_emplace(name, nullptr);
    // A failure is remembered too, as null: later calls neither log nor look again.
    if (!isNew) return known->second;
    if (!TTF_WasInit()) TTF_Init();
    const std::string path = files::fullPath(name);
    Font& font = (*byPath)[path];
    if (!path.empty() && !font.file) {
        // The 16 does not last: `size` is still 0, so the first `setSize` takes effect.
        font.file = TTF_OpenFont(path.c_str(), 16);
        if (font.file) TTF_SetFontHinting(font.file, TTF_HINTING_LIGHT);
    }
    if (font.file)
        known->second = &font;
    else
        log("Missing font: " + name);
    return known->second;
}

const std::vector<Font*>& defaultFonts() {
    static const auto* fonts = [] {
        auto* found = new std::vector<Font*>;
        for (const char* name : kDefaultFonts)
            if (Font* font = openFont(name)) found->push_back(font);
        return found;
    }();
    return *fonts;
}

// --- Faces

class SizedFace : public Face {
public:
    SizedFace(Font* first, float pixels) : m_size(pixels) {
        if (!first) return;
        m_fonts.push_back(first);
        std::copy_if(defaultFonts().begin(), defaultFonts().end(), std::back_inserter(m_fonts),
                     [first](const Font* font) { return font != first; });
        first->setSize(pixels);
        ascent = static_cast<float>(TTF_FontAscent(first->file));
        // The descent is negative: 12 up and -3 down make a height of 15.
        height = static_cast<float>(TTF_FontAscent(first->file) - TTF_FontDescent(first->file));
        lineStep = static_cast<float>(TTF_FontLineSkip(first->file));
    }

    float advance(char32_t letter) override {
        const auto [found, isNew] = m_advances.try_emplace(letter, 0.0f);
        if (isNew) {
            int advance = 0;
            if (Font* font = fontFor(letter)) TTF_GlyphMetrics32(font->file, letter, 0, 0, 0, 0, &advance);
            found->second = static_cast<float>(advance);
        }
        return found->second;
    }

    const Glyph& glyph(char32_t letter, int outline) override {
        // The letter is the upper half of the key, the outline the lower. While a new letter is
        // drawn, its page is null; so a `forget` caused by a full page passes it over, and `found`
        // stays valid.
        const auto [found, isNew] = m_glyphs.try_emplace(uint64_t{letter} << 32 | static_cast<uint32_t>(outline));
        if (isNew) found->second = drawn(letter, outline);
        return found->second;
    }

    void forget(const Texture* page) {
        std::erase_if(m_glyphs, [page](const auto& entry) { return entry.second.page == page; });
    }

private:
    // Korean fonts have the sign of their money where others have the backslash.
    static bool has(const Font& font, char32_t letter) {
        return TTF_GlyphIsProvided32(font.file, letter) &&
               (letter != U'\\' || !TTF_GlyphIsProvided32(font.file, U'원'));
    }

    Font* fontFor(char32_t letter) {
        for (Font* font : m_fonts)
            if (has(*font, letter)) {
                font->setSize(m_size);
                return font;
            }
        // No font has the letter: the first one draws what it shows for unknown letters.
        if (!m_fonts.empty()) m_fonts.front()->setSize(m_size);
        return m_fonts.empty() ? nullptr : m_fonts.front();
    }

    Glyph drawn(char32_t letter, int outline) {
        Font* font = fontFor(letter);
        if (!font) return {};
        int left = 0, top = 0;
        // Measured before the outline is set, so the ring is added by hand below.
        TTF_GlyphMetrics32(font->file, letter, &left, nullptr, nullptr, &top, nullptr);
        const int fontAscent = TTF_FontAscent(font->file);
        TTF_SetFontOutline(font->file, outline);
        SDL_Surface* surface = TTF_RenderGlyph32_Blended(font->file, letter, {255, 255, 255, 255});
        // The font is shared: an outline left on would change later letters and measures.
        TTF_SetFontOutline(font->file, 0);
        if (!surface) return {};

        // The library leaves room where a letter reaches beyond its pen or its line.
        const int penX = std::max(-left, 0) + outline, penY = std::max(top - fontAscent, 0) + outline + fontAscent;
        SDL_Rect seen = visiblePart(*surface);
        Glyph glyph;
        if (seen.w > 0) {
            Pixels pixels = clearPixels(seen.w + 2 * kGap, seen.h + 2 * kGap);
            for (int y = 0; y < seen.h; ++y)
                for (int x = 0; x < seen.w; ++x)
                    pixels.set(x + kGap, y + kGap, {255, 255, 255, alpha(*surface, seen.x + x, seen.y + y)});
            glyph = pages().add(pixels);
            // `add` leaves the offset at zero, so it is set afterwards. The gap is taken off
            // because the picture starts one pixel before the visible part.
            glyph.offset = {static_cast<float>(seen.x - penX - kGap), static_cast<float>(seen.y - penY - kGap)};
        }
        SDL_FreeSurface(surface);
        return glyph;
    }

    static uint8_t alpha(const SDL_Surface& surface, int x, int y) {
        const auto* row = static_cast<const uint8_t*>(surface.pixels) + static_cast<ptrdiff_t>(y) * surface.pitch;
        return static_cast<uint8_t>(reinterpret_cast<const uint32_t*>(row)[x] >> 24);  // the library writes ARGB
    }

    static SDL_Rect visiblePart(const SDL_Surface& surface) {
        // The bounds start crossed over. If nothing is visible in 10 columns, the width is -1 - 10
        // + 1 = -10, cut to 0.
        int left = surface.w, right = -1, top = surface.h, bottom = -1;
        for (int y = 0; y < surface.h; ++y)
            for (int x = 0; x < surface.w; ++x) {
                if (alpha(surface, x, y) == 0) continue;
                left = std::min(left, x);
                right = std::max(right, x);
                top = std::min(top, y);
                bottom = std::max(bottom, y);
            }
        return {left, top, std::max(right - left + 1, 0), std::max(bottom - top + 1, 0)};
    }

    float m_size;
    std::vector<Font*> m_fonts;  // the asked one first
    std::unordered_map<char32_t, float> m_advances;
    std::unordered_map<uint64_t, Glyph> m_glyphs;
};

using Faces = std::map<std::pair<Font*, float>, SizedFace>;

// Faces are never removed, and a map does not move them, so a `Face&` stays valid.
Faces& faces() {
    static auto* faces = new Faces;
    return *faces;
}

void forgetGlyphs(const Texture* page) {
    for (auto& [key, face] : faces()) face.forget(page);
}

}  // namespace

Face& face(const std::string& name, float pixels) {
    // 12.3 becomes 12.25, so near sizes share one face. NaN gives 1, as `std::max` keeps its first
    // argument then.
    const float size = std::round(std::min(std::max(1.0f, pixels), 400.0f) * 4) / 4;
    Font* font = openFont(name);
    // Without any font the face has zero measures and empty glyphs.
    if (!font && !defaultFonts().empty()) font = defaultFonts().front();
    return faces().try_emplace({font, size}, font, size).first->second;
}

}  // namespace engine
