// The pictures of a painter.
#pragma once

#include <SDL.h>
#include <pixman.h>

#include <algorithm>
#include <array>
#include <list>
#include <memory>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/Types.h"

namespace engine {

struct FreeImage {
    void operator()(pixman_image_t* image) const { pixman_image_unref(image); }
};
using Image = std::unique_ptr<pixman_image_t, FreeImage>;

inline Image overPixels(pixman_format_code_t format, int width, int height, void* pixels, int rowBytes) {
    Image image(pixman_image_create_bits(format, width, height, static_cast<uint32_t*>(pixels), rowBytes));
    if (image) pixman_image_set_repeat(image.get(), PIXMAN_REPEAT_PAD);  // or edges would mix with nothing
    return image;
}

// A picture: 32 bits a pixel, or 8 for one that is white wherever it can be seen, as letters are.
struct Sheet {
    int width = 0, height = 0;
    bool isWhite = false;
    uint32_t version = newVersion();  // of what it shows; no other sheet has it
    std::vector<uint8_t> pixels;
    Image image;

    int rowBytes() const { return isWhite ? (width + 3) / 4 * 4 : width * 4; }
    uint32_t* row(int y) { return reinterpret_cast<uint32_t*>(&pixels[static_cast<size_t>(y) * rowBytes()]); }
    static uint32_t newVersion() {
        static uint32_t latest = 0;
        return ++latest;
    }
    void wrap() { image = overPixels(isWhite ? PIXMAN_a8 : PIXMAN_a8r8g8b8, width, height, pixels.data(), rowBytes()); }
    uint32_t at(int x, int y) {
        x = std::clamp(x, 0, width - 1), y = std::clamp(y, 0, height - 1);
        return isWhite ? pixels[static_cast<size_t>(y) * rowBytes() + x] * 0x01010101u : row(y)[x];
    }
};

// Kept as they look once they are scaled, turned and tinted: most pictures stand in the next frame as they did in this
// one, and people come back to each of their poses.
class Looks {
public:
    static constexpr int kSteps = 64;  // a pixel's, for a place in it

    // All that tells how a picture looks, wherever it stands.
    struct Key {
        uint32_t sheet = 0;  // its version
        Color color;
        std::array<std::array<int, 2>, 4> at{};      // its corners, in steps from a whole pixel
        std::array<std::array<float, 2>, 4> seen{};  // and what lies there, as parts of the sheet
        bool operator==(const Key&) const = default;
    };
    struct Look {
        Key key;
        SDL_Rect area{};               // from that pixel
        std::unique_ptr<Sheet> sheet;  // none at first sight: it may be on the move
    };

    // Null at first sight.
    Look* find(const Key& key) {
        const auto found = m_places.find(key);
        if (found != m_places.end()) {
            m_looks.splice(m_looks.begin(), m_looks, found->second);
            return &m_looks.front();
        }
        m_looks.push_front({key, {}, nullptr});
        m_places[key] = m_looks.begin();
        m_bytes += sizeof(Look);
        return nullptr;
    }
    void keep(Look& look, std::unique_ptr<Sheet> sheet) {
        look.sheet = std::move(sheet);
        m_bytes += look.sheet->pixels.size();
    }
    // Forgets those that nobody has used for the longest time.
    void shrink(size_t bytes) {
        for (; m_bytes > bytes; m_looks.pop_back()) {
            const Look& oldest = m_looks.back();
            m_bytes -= sizeof(Look) + (oldest.sheet ? oldest.sheet->pixels.size() : 0);
            m_places.erase(oldest.key);
        }
    }

private:
    struct Hash {
        size_t operator()(const Key& key) const {
            return std::hash<std::string_view>()({reinterpret_cast<const char*>(&key), sizeof key});
        }
    };

    std::list<Look> m_looks;  // the latest first
    std::unordered_map<Key, std::list<Look>::iterator, Hash> m_places;
    size_t m_bytes = 0;
};

}  // namespace engine
