// The animation tables, and the pictures of the people's bodies.
//
// A thread of its own finds the strips for people who dress in the background, so that a freshly opened shop does not
// falter while its guests dress.
#pragma once

#include <array>
#include <atomic>
#include <mutex>
#include <semaphore>
#include <string>
#include <thread>
#include <unordered_map>
#include <vector>

#include "core/Engine.h"
#include "core/NotBuilt.h"
#include "map/animation/AnimationRecords.h"

class CbaseSprite;

class CtextureManager : public Ref {
public:
    static constexpr int kPartKinds = 34;
    static constexpr int kMaxRequests = 1300;

    // The one that everybody uses. The first call loads the tables: the data must be complete by then.
    static CtextureManager* sharedCtextureManager() {
        static auto* const instance = new CtextureManager;
        return instance;
    }

    CtextureManager() {}
    ~CtextureManager() override {}

    bool loadKivoData() NOT_BUILT(false);

    // --- The records by their place; null outside their table
    const _ANIMATION_DATA* getAnimationDataById(int index) const { return at(m_animations, index); }
    const _FRAMEDATA* getFrameDataByIndex(int index) const { return at(m_frames, index); }
    const _ANIDATA_LAYER* getAniDataLayerByIndex(int index) const { return at(m_layers, index); }
    const _OFFSET* getOffsetDataByIndex(int index) const { return at(m_offsets, index); }
    const _TEXTUREINFO* getTextureInfoByIndex(int index) const { return at(m_strips, index); }

    // --- The strips by what they show; null when there is none
    const _TEXTUREINFO* getTextureInfoByKindType(int kind, int type) const NOT_BUILT(nullptr);
    const _TEXTUREINFO* getTextureInfoBasePart(int kind, int sex) const NOT_BUILT(nullptr)  // the bare body
    bool isThisFurItem(int kind, int type) const NOT_BUILT(false)                         // belongs to an item set
    bool isOnePiece(int kind, int type) const NOT_BUILT(false)                            // covers the legs, too

    // Has the thread find the strip and give it to the sprite. The latest request is served first; a full stack drops
    // it.
    void getTextureInfoByKindTypeThread(int kind, int type, CbaseSprite* sprite) NOT_BUILT();
    // Takes back what was asked for the sprite. After this the thread does not touch it.
    void forgetRequests(const CbaseSprite* sprite) NOT_BUILT();

    // --- Pictures by the place of their name
    std::string pictureFile(int name) const NOT_BUILT({})      // "set_3.png"; empty for no name
    Texture* getTextureId(int name) const NOT_BUILT(nullptr)        // null when it is not on the device
    struct Picture {
        std::string path;
        Texture* texture;                         // null while it is downloading
    };
    Picture getTextureId(int name, Ref* owner, Callback<> downloaded) const NOT_BUILT({});
    // Loads it in the background and hands it to the sprite.
    void getTextureIdAsync(CbaseSprite* sprite, int name) const NOT_BUILT();
    void getTextureIdAsync(CbaseSprite* sprite, int name, Ref* owner, Callback<> downloaded) const NOT_BUILT();
    // Fetches every picture that is not on the device yet.
    void preDownloadLiftPartsImage() const NOT_BUILT();

private:
    struct Request {
        int kind, type;
        CbaseSprite* sprite;
    };

    template <class Record>
    static const Record* at(const std::vector<Record>& table, int index) {
        return index >= 0 && static_cast<size_t>(index) < table.size() ? &table[static_cast<size_t>(index)] : nullptr;
    }
    static uint64_t key(int kind, int type) {
        return uint64_t{static_cast<uint32_t>(kind)} << 32 | static_cast<uint32_t>(type);
    }
    void loadLayerData() NOT_BUILT();
    void loadTextureName() NOT_BUILT();
    void findBasePartTextureInfoAndSave() NOT_BUILT();
    void runThread() NOT_BUILT();

    std::vector<_ANIMATION_DATA> m_animations;
    std::vector<_FRAMEDATA> m_frames;
    std::vector<_ANIDATA_LAYER> m_layers;
    std::vector<_OFFSET> m_offsets;
    std::vector<_TEXTUREINFO> m_strips;
    std::vector<_FURINFO> m_furs;
    std::vector<std::string> m_names;
    std::unordered_map<uint64_t, const _TEXTUREINFO*> m_stripsByKind;
    std::array<std::array<const _TEXTUREINFO*, kPartKinds>, 2> m_baseParts{};

    std::mutex m_lock;                            // of the requests
    std::counting_semaphore<> m_requested{0};
    std::vector<Request> m_requests;
    std::atomic<bool> m_running{true};
    std::thread m_thread;                         // last: it uses all of the above
};
