// One part of a person's body: it shows one picture of a strip. It is no child of any node; its character draws it.
//
// The strip may come from the loader thread, and its picture may still be downloading: until both are there, the part is
// left out.
#pragma once

#include <atomic>
#include <string>

#include "core/NotBuilt.h"
#include "engine/Sprite.h"
#include "core/Engine.h"

class CkivoCharacter;
struct _TEXTUREINFO;

class CbaseSprite : public Sprite {
public:
    static constexpr int kFramesPerRow = 1000;

    CbaseSprite() = default;
    ~CbaseSprite() override {}

    void setParent(CkivoCharacter* character) { m_character = character; }

    // The strip to show; null for none. The loader thread calls this, too.
    void setTextureInfoData(const _TEXTUREINFO* strip) NOT_BUILT();
    const _TEXTUREINFO* getTextureInfo() const { return m_strip.load(std::memory_order_acquire); }

    // Forgets the strip, and what the loader thread may still have for it.
    void changeClotheAndRemoveResource() NOT_BUILT();

    // Binds the picture of the strip. False while it is downloading.
    bool setTextureKivo() NOT_BUILT(false);
    void setTextureKivo(Texture* texture) NOT_BUILT();

    // Ready to be drawn. Binds the picture first if it has only just arrived.
    bool isReady() NOT_BUILT(false);

    void setTextureAniByFrame(int frame, int framesPerRow = kFramesPerRow) NOT_BUILT();
    void setOffset(float x, float y) NOT_BUILT();

    void finishDownloadTexture() NOT_BUILT()        // the picture has been downloaded
    void poolingForTextureLoad() NOT_BUILT()        // binds it then
    void callbackFromAsyncAddImage(Texture* texture) NOT_BUILT();
    bool isWaitingForDownload() const { return m_downloading; }

    void kill() NOT_BUILT();
    engine::Transform getMatrix() const { return toWorld(); }

    engine::Transform toParent() const override NOT_BUILT({});
    void visit(engine::Renderer& renderer, const engine::Transform& parent) override NOT_BUILT();

private:
    friend class CtextureManager;

    void bind(Texture* texture) NOT_BUILT();
    void stopWaiting() NOT_BUILT();

    CkivoCharacter* m_character = nullptr;
    std::atomic<const _TEXTUREINFO*> m_strip = nullptr;
    std::atomic<bool> m_isNew = false;      // the strip's picture must be bound
    std::atomic<bool> m_isChanged = false;  // the bound picture is not the strip's
    bool m_requested = false;               // the loader thread may have a strip for it
    bool m_downloading = false, m_downloaded = false;
    int m_frame = -1;
    Point m_offset;                         // texture pixels, y downwards
    std::string m_pendingFile;
};
