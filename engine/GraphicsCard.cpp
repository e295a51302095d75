// Drawing with OpenGL, through SDL. Pictures have straight alpha; what was drawn into has multiplied colours, and is
// shown with blend modes of its own.
#include <string_view>

#include "engine/Card.h"
#include "engine/Log.h"

namespace engine {
namespace {

SDL_BlendMode colorsAndAlpha(SDL_BlendFactor source, SDL_BlendFactor target, SDL_BlendFactor sourceAlpha,
                             SDL_BlendFactor targetAlpha) {
    return SDL_ComposeCustomBlendMode(source, target, SDL_BLENDOPERATION_ADD, sourceAlpha, targetAlpha,
                                      SDL_BLENDOPERATION_ADD);
}

// The source colour already contains its alpha and is not scaled again: 128 at alpha 128 over 200
// gives 128 + 200 * 127 / 255, about 228.
const SDL_BlendMode kMultiplied = colorsAndAlpha(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
                                                 SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA);
// Adds light and leaves the target's alpha as it is.
const SDL_BlendMode kMultipliedAdditive =
    colorsAndAlpha(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_ONE);
// For straight alpha. Unlike SDL's own additive mode, this one adds to the target's alpha too, so
// light on a clear target can be seen when that is shown.
const SDL_BlendMode kAdditiveSeen =
    colorsAndAlpha(SDL_BLENDFACTOR_SRC_ALPHA, SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE);

// Nothing of the source is drawn; its alpha only scales the target. Colour and alpha shrink
// together, since the target's colours are multiplied. Where the mask has alpha 128, a 200 becomes
// about 100 with either factor.
SDL_BlendMode keepWhere(SDL_BlendFactor alpha) {
    return colorsAndAlpha(SDL_BLENDFACTOR_ZERO, alpha, SDL_BLENDFACTOR_ZERO, alpha);
}
const SDL_BlendMode kKeepInside = keepWhere(SDL_BLENDFACTOR_SRC_ALPHA);
const SDL_BlendMode kKeepOutside = keepWhere(SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA);

// OpenGL here knows just one operation for colour and alpha together.
const SDL_BlendMode kLessAlpha =
    SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_ONE, SDL_BLENDOPERATION_REV_SUBTRACT,
                               SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE, SDL_BLENDOPERATION_REV_SUBTRACT);
// Target alpha times source alpha is added to the target alpha; with a full source alpha that
// doubles it.
const SDL_BlendMode kTwiceAlpha =
    colorsAndAlpha(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_DST_ALPHA, SDL_BLENDFACTOR_ONE);
constexpr int kThresholdDoublings = 4;

// Textures made as render targets are those with multiplied colours, so the access tells how to
// blend. No texture counts as straight.
bool isDrawnInto(SDL_Texture* texture) {
    int access = 0;
    return texture && SDL_QueryTexture(texture, nullptr, &access, nullptr, nullptr) == 0 &&
           access == SDL_TEXTUREACCESS_TARGET;
}

SDL_Texture* handle(void* picture) {
    return static_cast<SDL_Texture*>(picture);
}

class GraphicsCard final : public Card {
public:
    explicit GraphicsCard(SDL_Renderer* card) : m_card(card) {}

    bool isPainter() const override { return false; }
    SDL_Point size() override {
        SDL_Point size{};
        SDL_GetRendererOutputSize(m_card, &size.x, &size.y);
        return size;
    }

    void* picture(Prepared& picture) override {
        const Pixels& pixels = picture.pixels;
        SDL_Texture* texture = create(SDL_TEXTUREACCESS_STATIC, pixels.width, pixels.height);
        if (!texture) return nullptr;
        // Later on, this call would leave SDL with a wrong idea of which texture is in use.
        SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
        SDL_UpdateTexture(texture, nullptr, pixels.bytes.data(), pixels.width * 4);
        return texture;
    }
    void* emptyPicture(int width, int height) override { return create(SDL_TEXTUREACCESS_TARGET, width, height); }
    void write(void* picture, const SDL_Rect& part, const Pixels& whole) override {
        // The start of the part within the whole picture: at x 2, y 3 and width 10 it is (3 * 10 +
        // 2) * 4 = 128 bytes in. Rows are still stepped by the whole width.
        const size_t first = (static_cast<size_t>(part.y) * whole.width + part.x) * 4;
        SDL_UpdateTexture(handle(picture), &part, whole.bytes.data() + first, whole.width * 4);
    }
    void drop(void* picture) override { SDL_DestroyTexture(handle(picture)); }

    // Null leads back to the window.
    void drawInto(void* picture) override { SDL_SetRenderTarget(m_card, handle(picture)); }
    void setClip(const SDL_Rect* area) override { SDL_RenderSetClipRect(m_card, area); }

    void triangles(void* picture, Mix mix, std::span<const SDL_Vertex> corners) override {
        SDL_Texture* texture = handle(picture);
        const bool isMultiplied = isDrawnInto(texture);
        // A texture carries its own blend mode; without one, the renderer's is used.
        if (texture)
            SDL_SetTextureBlendMode(texture, modeOf(mix, isMultiplied));
        else
            SDL_SetRenderDrawBlendMode(m_card, modeOf(mix, false));
        // The corner colour scales the texture's colour, and the blend modes for multiplied
        // colours do not apply alpha to it. So a half clear corner needs half the colour too, or
        // fading pictures would stay bright.
        if (isMultiplied) {
            m_multiplied.assign(corners.begin(), corners.end());
            for (SDL_Vertex& corner : m_multiplied) {
                const Color light = Color{corner.color.r, corner.color.g, corner.color.b, 255} *
                                    Color{corner.color.a, corner.color.a, corner.color.a, 255};
                corner.color = {light.r, light.g, light.b, corner.color.a};
            }
            corners = m_multiplied;
        }
        SDL_RenderGeometry(m_card, texture, corners.data(), static_cast<int>(corners.size()), nullptr, 0);
    }
    void copy(void* picture, const SDL_Rect& area, Mix mix) override {
        // Blends as multiplied, so the picture should come from `emptyPicture`. It lands at the
        // same place that it is taken from.
        SDL_SetTextureBlendMode(handle(picture), modeOf(mix, true));
        SDL_RenderCopy(m_card, handle(picture), &area, &area);
    }
    void fill(const SDL_Rect& area, Color color) override { fill(area, color, SDL_BLENDMODE_NONE); }
    void sharpen(const SDL_Rect& area, float threshold) override {
        // Alpha below the threshold is cut to 0 and the rest made 16 times as strong. With 0.5,
        // 127 is taken off: 100 gives 0, 130 gives 3 and then 48, and 143 gives 16 and then the
        // full 255. Colours stay as they are.
        fill(area, {255, 255, 255, static_cast<uint8_t>(threshold * 255)}, kLessAlpha);
        for (int i = 0; i < kThresholdDoublings; ++i) fill(area, kWhite, kTwiceAlpha);
    }

    void read(Pixels& pixels) override {
        SDL_RenderReadPixels(m_card, nullptr, SDL_PIXELFORMAT_RGBA32, pixels.bytes.data(), pixels.width * 4);
    }
    void show() override { SDL_RenderPresent(m_card); }

private:
    SDL_Texture* create(SDL_TextureAccess access, int width, int height) {
        SDL_Texture* texture = SDL_CreateTexture(m_card, SDL_PIXELFORMAT_RGBA32, access, width, height);
        if (!texture) log(std::string("No card memory for a picture: ") + SDL_GetError());
        return texture;
    }
    void fill(const SDL_Rect& area, Color color, SDL_BlendMode mode) {
        SDL_SetRenderDrawBlendMode(m_card, mode);
        SDL_SetRenderDrawColor(m_card, color.r, color.g, color.b, color.a);
        SDL_RenderFillRect(m_card, &area);
    }
    static SDL_BlendMode modeOf(Mix mix, bool isMultiplied) {
        switch (mix) {
            case Mix::add: return isMultiplied ? kMultipliedAdditive : SDL_BLENDMODE_ADD;
            case Mix::addSeen: return kAdditiveSeen;
            case Mix::replace: return SDL_BLENDMODE_NONE;
            case Mix::keepInside: return kKeepInside;
            case Mix::keepOutside: return kKeepOutside;
            case Mix::over: break;
        }
        return isMultiplied ? kMultiplied : SDL_BLENDMODE_BLEND;
    }

    SDL_Renderer* m_card;
    std::vector<SDL_Vertex> m_multiplied;
};

// OpenGL may be there without a card: then each pixel that is scaled and mixed takes several times what a painter
// needs.
bool isSoftware() {
    using GetString = const char* (*)(unsigned);
    constexpr unsigned kRendererName = 0x1F01;
    // If the function or its text is missing, the name is empty and a real card is assumed.
    const auto getString = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"));
    const char* text = getString ? getString(kRendererName) : nullptr;
    const std::string_view name = text ? text : "";
    for (const char* one : {"llvmpipe", "softpipe", "swrast", "SwiftShader", "Software Rasterizer"})
        if (name.find(one) != name.npos) return true;
    return false;
}

}  // namespace

std::unique_ptr<Card> graphicsCard(SDL_Renderer* renderer, bool evenInSoftware) {
    // Setting the mode is the test: SDL refuses a custom mode that the renderer cannot do. The
    // mode left behind does not matter, as `fill` and `triangles` set their own before they draw.
    const bool knowsMasks = renderer && SDL_SetRenderDrawBlendMode(renderer, kKeepInside) == 0;
    if (!knowsMasks || (isSoftware() && !evenInSoftware)) return nullptr;
    // The renderer is only borrowed: the card never destroys it.
    return std::make_unique<GraphicsCard>(renderer);
}

}  // namespace engine
