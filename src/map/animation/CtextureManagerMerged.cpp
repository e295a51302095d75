/*
 * Draws the parts of a dressed person into one small picture, so that a frame can later be shown
 * as one sprite. mergeRenderParts decides whether that is worth doing, draws, and stores the
 * result through setMergedParts; getMergedParts hands it out again and delMergedParts drops a
 * look's pictures. m_mergedCount follows the number of stored frames and stops further merging at
 * its limit. The batch functions are separate: they keep one sheet per key in m_batches.
 */
#include <algorithm>

#include "core/KivoUtilityScene.h"
#include "core/Order.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "map/GameScene.h"
#include "map/SimpleSortGameObject.h"
#include "map/animation/CbaseSprite.h"
#include "map/animation/CtextureManager.h"

namespace {

constexpr int kColumns = 500, kMostMerged = 14000;
constexpr float kSlowFrames = 21;      // a second
constexpr float kNearMap = 1.35f;      // its scale; merged pictures would look coarse there
constexpr float kShrunk = 0.9f;        // a person is a little larger than the picture
constexpr int kWidth = 45, kHeight = 58;

// Without a scene or a map layer the map counts as not near, so merging is not held back.
bool isMapNear() {
    const GameScene* floor = KivoUtility::getGameScenePtr();
    return floor && floor->getLayerMap() && floor->getLayerMap()->scale() > kNearMap;
}

// Draws parts that are no children.
class Group : public Node {
public:
    // Keeps the caller's list by reference, so the group must not outlive it; mergeRenderParts
    // needs it for one drawNode call only.
    explicit Group(const std::vector<CbaseSprite*>& parts) : m_parts(parts) {}
    void draw(engine::Renderer& renderer, const engine::Transform& world) override {
        for (CbaseSprite* part : m_parts) part->visit(renderer, world);
    }

private:
    const std::vector<CbaseSprite*>& m_parts;
};

}  // namespace

Sprite* CtextureManager::mergeRenderParts(int action, const Look& look, int column,
                                          const std::vector<CbaseSprite*>& parts) {
    // A null part counts as missing, too: the picture is stored, so a gap in it would stay.
    const bool isIncomplete = std::any_of(parts.begin(), parts.end(), [](const CbaseSprite* part) {
        return !part || part->isWaitingForDownload();
    });
    if (column < 0 || column >= kColumns || engine::app().frameRate() < kSlowFrames || m_mergedCount > kMostMerged ||
        isMapNear() || isIncomplete)
        return nullptr;
    auto* picture = make<engine::RenderTexture>(kWidth, kHeight);
    Group group(parts);
    // At 0.9 the 45 by 58 picture takes in 50 by about 64 units of the person; the sprite's scale
    // of 1 / 0.9 restores the size.
    group.setScale(kShrunk);
    picture->drawNode(&group);
    auto* sprite = make<Sprite>(picture->texture());
    sprite->setScale(1 / kShrunk);
    sprite->setAnchor({0, 0});
    setMergedParts(action, look, column, sprite);
    return sprite;
}

void CtextureManager::setMergedParts(int action, const Look& look, int column, Sprite* sprite) {
    if (column < 0 || column >= kColumns) return;
    // Both directions share an entry: 12 and -12 are kept under 12, and the frame's flag tells
    // which way its picture faces now.
    const int key = std::abs(action);
    auto found = std::find_if(m_merged.begin(), m_merged.end(),
                              [&](const Merged& one) { return one.action == key && one.look == look; });
    if (found == m_merged.end()) found = m_merged.insert(found, {key, look, {}});
    // Has to come before the assignment, which creates the column. Replacing a picture leaves the
    // count as it is.
    if (!found->frames.contains(column)) ++m_mergedCount;
    found->frames[column] = {sprite, action < 0};
}

Sprite* CtextureManager::getMergedParts(int action, const Look& look, int column) {
    if (isMapNear()) return nullptr;
    for (Merged& one : m_merged) {
        if (one.action != std::abs(action) || one.look != look) continue;
        const auto frame = one.frames.find(column);
        if (frame == one.frames.end()) return nullptr;
        auto& [sprite, isMirrored] = frame->second;
        // The flag follows the sprite's current state. Stored for -12 and asked for 12, the sprite
        // is flipped and the flag cleared; asked for 12 again, it stays. It is one shared sprite,
        // so the flip shows wherever it is in use.
        if (isMirrored != (action < 0)) sprite->setFlipX(!sprite->isFlipX());
        isMirrored = action < 0;
        return sprite;
    }
    return nullptr;
}

void CtextureManager::delMergedParts(const Look& look) {
    std::erase_if(m_merged, [&](const Merged& one) {
        if (one.look != look) return false;
        // Takes off the entry's frames before it goes, else the limit in mergeRenderParts would be
        // reached with few pictures left.
        m_mergedCount -= static_cast<int>(one.frames.size());
        return true;
    });
}

void CtextureManager::addBatchNode(const std::string& picture, const std::string& key) {
    if (m_batches.contains(key)) return;
    const auto batch = Ptr<SimpleSortGameObject>::adopt(new SimpleSortGameObject(eObjectType::character, picture));
    const GameScene* floor = KivoUtility::getGameScenePtr();
    // Without a scene the batch is only stored; addSceneBatchNode can put it on the floor later.
    if (Node* layer = floor ? floor->getLayerIso(0) : nullptr) layer->add(batch->node());
    m_batches[key] = batch;
}

Texture* CtextureManager::getBatchTexture(const std::string& key) const {
    const auto found = m_batches.find(key);
    return found == m_batches.end() ? nullptr : found->second->node()->texture();
}

engine::SpriteBatch* CtextureManager::getBatchNode(const Texture* texture) const {
    for (const auto& [key, batch] : m_batches)
        if (batch->node()->texture() == texture) return batch->node();
    return nullptr;
}

engine::SpriteBatch* CtextureManager::getRandomBatchNode() const {
    const auto* entry = pick(m_batches);
    return entry ? entry->second->node() : nullptr;
}

void CtextureManager::addSceneBatchNode() const {
    if (GameScene* floor = KivoUtility::getGameScenePtr())
        for (const auto& [key, batch] : m_batches) floor->add(batch->node());
}
