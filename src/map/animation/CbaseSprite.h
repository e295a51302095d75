// One part of a person's body: it shows one picture of a strip. It is no child of any node; its character draws it.
//
// The strip may come from the loader thread, and its picture may still be downloading: until both are there, the part
// is left out.
#pragma once

#include <atomic>

#include "core/Engine.h"
#include "engine/Sprite.h"

struct _TEXTUREINFO;

class CbaseSprite : public Sprite {
public:
    static constexpr int kFramesPerRow = 1000;

    CbaseSprite() = default;
    ~CbaseSprite() override;

    // The strip to show; null for none. The loader thread calls this, too.
    void setTextureInfoData(const _TEXTUREINFO* strip);
    const _TEXTUREINFO* getTextureInfo() const { return m_strip.load(std::memory_order_acquire); }

    // Forgets the strip, and what the loader thread or a download may still bring.
    void changeClotheAndRemoveResource();

    // Whether the strip's picture can be drawn; it is bound now if it has only just come.
    bool isReady();
    // Binds the strip's picture. False while it is downloading.
    bool setTextureKivo();
    void setTextureKivo(Texture* texture);  // this one, and blended as the strip says
    bool isWaitingForDownload() const { return m_isDownloading; }
    void finishDownloadTexture();        // the download tells this
    void callbackFromAsyncAddImage(Texture* texture);  // and loading in the background this

    void setTextureAniByFrame(int frame, int framesPerRow = kFramesPerRow);
    void setOffset(float x, float y);    // texture pixels, y downwards

    void kill();                         // shows nothing any more, and lets go of its picture

    engine::Transform toParent() const override;
    void visit(engine::Renderer& renderer, const engine::Transform& parent) override;

private:
    friend class CtextureManager;

    void bind(Texture* texture);
    void poolingForTextureLoad();
    void stopWaiting();

    std::atomic<const _TEXTUREINFO*> m_strip = nullptr;
    std::atomic<bool> m_isNew = false;      // the strip's picture must be bound
    std::atomic<bool> m_isChanged = false;  // the bound picture is not the strip's
    bool m_isRequested = false;             // the loader thread may have a strip for it
    bool m_isDownloading = false, m_isDownloaded = false;
    int m_frame = -1;
    Point m_offset;
};
