// The animation tables, and the pictures of the people's bodies.
//
// A thread of its own finds the strips for people who dress in the background, so that a freshly opened shop does not
// falter while its guests dress.
#pragma once

#include <array>
#include <atomic>
#include <map>
#include <mutex>
#include <semaphore>
#include <string>
#include <thread>
#include <unordered_map>
#include <vector>

#include "core/Engine.h"
#include "map/animation/AnimationRecords.h"

class CbaseSprite;
class SimpleSortGameObject;

namespace engine {
class SpriteBatch;
}

class CtextureManager : public Ref {
public:
    static constexpr int kPartKinds = 34;
    static constexpr int kMaxRequests = 1300;

    // The one that everybody uses. It loads the tables as soon as they are there.
    static CtextureManager* sharedCtextureManager();

    CtextureManager();
    ~CtextureManager() override;

    void loadKivoData();

    // --- The records by their place; null outside their table
    const _ANIMATION_DATA* getAnimationDataById(int index) const { return at(m_animations, index); }
    const _FRAMEDATA* getFrameDataByIndex(int index) const { return at(m_frames, index); }
    const _ANIDATA_LAYER* getAniDataLayerByIndex(int index) const { return at(m_layers, index); }
    const _OFFSET* getOffsetDataByIndex(int index) const { return at(m_offsets, index); }
    const _TEXTUREINFO* getTextureInfoByIndex(int index) const { return at(m_strips, index); }

    // --- The strips by what they show; null when there is none
    const _TEXTUREINFO* getTextureInfoByKindType(int kind, int type) const;
    const _TEXTUREINFO* getTextureInfoBasePart(int kind, int sex) const;  // the bare body
    bool isThisFurItem(int kind, int type) const;                         // belongs to an item set
    bool isOnePiece(int kind, int type) const;                            // covers the legs, too

    // Has the thread find the strip and give it to the sprite. The latest request is served first; a full stack drops
    // it.
    void getTextureInfoByKindTypeThread(int kind, int type, CbaseSprite* sprite);
    // Takes back what was asked for the sprite: after this the thread does not touch it.
    void forgetRequests(CbaseSprite* sprite);

    // --- Pictures, by the place of their name
    struct Picture {
        std::string path;
        Texture* texture;                         // null while it is downloading
    };
    Texture* getTextureId(int name) const;        // null when it is not on the device
    Picture getTextureId(int name, Callback<> downloaded) const;
    void getTextureIdAsync(CbaseSprite* sprite, int name) const;  // in the background; the sprite shows it then
    void getTextureIdAsync(CbaseSprite* sprite, int name, Callback<> downloaded) const;
    void preDownloadLiftPartsImage() const;       // fetches all that are not on the device

    // --- People drawn into one picture for each frame (CtextureManagerMerged.cpp). A column is a frame's place in its
    // animation; a negative action is mirrored.
    using Look = std::array<int, 7>;
    // Null when it would not pay or look well: while frames are slow, the map is near, or a picture is still missing.
    Sprite* mergeRenderParts(int action, const Look& look, int column, const std::vector<CbaseSprite*>& parts);
    void setMergedParts(int action, const Look& look, int column, Sprite* sprite);
    Sprite* getMergedParts(int action, const Look& look, int column);
    void delMergedParts(const Look& look);

    // --- Things on the shop floor that are drawn from one sheet each, by key; the first under a key stays
    void addBatchNode(const std::string& picture, const std::string& key);
    Texture* getBatchTexture(const std::string& key) const;       // null, too, for an unknown one
    engine::SpriteBatch* getBatchNode(const Texture* texture) const;
    engine::SpriteBatch* getRandomBatchNode() const;
    void addSceneBatchNode() const;

private:
    struct Request {
        int kind, type;
        CbaseSprite* sprite;
    };

    struct MergedFrame {
        Ptr<Sprite> sprite;
        bool isMirrored = false;
    };
    struct Merged {
        int action;                               // without its sign
        Look look;
        std::map<int, MergedFrame> frames;        // by column
    };

    template <class Record>
    static const Record* at(const std::vector<Record>& table, int index) {
        return index >= 0 && static_cast<size_t>(index) < table.size() ? &table[static_cast<size_t>(index)] : nullptr;
    }
    void loadLayerData(const std::string& root);
    void loadTextureName(const std::string& root);
    void findBasePartTextureInfoAndSave();
    std::string pictureFile(int name) const;      // "set_3.png"; empty without a name
    Texture* inUse(int name) const;
    Texture* load(int name, const std::string& path) const;
    void runThread();

    std::vector<_ANIMATION_DATA> m_animations;
    std::vector<_FRAMEDATA> m_frames;
    std::vector<_ANIDATA_LAYER> m_layers;
    std::vector<_OFFSET> m_offsets;
    std::vector<_TEXTUREINFO> m_strips;
    std::vector<_FURINFO> m_furs;
    std::vector<std::string> m_names;
    mutable std::vector<engine::Weak<Texture>> m_inUse;  // by the place of their name
    std::unordered_map<uint64_t, const _TEXTUREINFO*> m_stripsByKindType;
    std::array<std::array<const _TEXTUREINFO*, kPartKinds>, 2> m_baseParts{};

    std::vector<Merged> m_merged;
    int m_mergedCount = 0;
    std::map<std::string, Ptr<SimpleSortGameObject>> m_batches;

    std::mutex m_lock;                            // of the requests, and of the strips that the thread hands over
    std::counting_semaphore<> m_wake{0};
    std::vector<Request> m_requests;
    std::atomic<bool> m_isRunning = true;
    std::thread m_thread;                         // the last member: it uses those above
};
