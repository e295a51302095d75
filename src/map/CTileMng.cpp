/*
 * Keeps the map's tiles by id and builds the street's background. Tiles are added once and read
 * through getTile(), on which the other getters rest. The background is 18 farm pieces spread over
 * three sprite batches, made together and dropped together; init() forgets both.
 */
#include "map/CTileMng.h"

#include "core/KivoUtility.h"
#include "engine/Sprite.h"

namespace {

const std::string kStreetSheets = "Background/garosu/garosu_";

// The farm's ground is one picture in pieces: 6 across, 3 up, numbered from the lower left.
constexpr Point kFarmCorner{4420, -603};
constexpr Size kFarmPiece{220, 253};
constexpr int kAcross = 6, kFarmPieces = 18;
constexpr int kBehindAll = 0, kBeforeAll = 12;  // these two lie in the sheets of the other two nodes

void addFarmPiece(Node& node, int number) {
    auto* piece = make<Sprite>(engine::sheets().frame("farm_bg_" + std::to_string(number) + ".png"));
    piece->setAnchor({0.5f, 0});
    // Piece 8 is column 2, row 1, and so stands at {4420 + 440, -603 + 253} = {4860, -350}.
    piece->setPosition(kFarmCorner + Point{static_cast<float>(number % kAcross) * kFarmPiece.width,
                                           static_cast<float>(number / kAcross) * kFarmPiece.height});
    node.add(piece);
}

}  // namespace

CTileMng* CTileMng::sharedMng() {
    static auto* const registry = new CTileMng;
    return registry;
}

void CTileMng::init() {
    m_tiles.clear();
    m_batchNodeBackgroundTile = m_batchNodeBackgroundBack = m_batchNodeBackgroundFront = nullptr;
}

// False for an id out of range or already taken; the tile that was there stays.
bool CTileMng::tileAdd(int id, const std::string& name, int kind) {
    return id >= 0 && id < kTiles && m_tiles.try_emplace(id, name, kind).second;
}

// Null is for an id out of range; a free id gives one shared empty tile, so callers must tell the
// two apart.
const KivoTile* CTileMng::getTile(int id) const {
    static const KivoTile empty;
    if (id < 0 || id >= kTiles) return nullptr;
    const auto found = m_tiles.find(id);
    return found == m_tiles.end() ? &empty : &found->second;
}

Sprite* CTileMng::getTileBitmap(int id) const {
    const KivoTile* tile = getTile(id);
    return tile ? tile->getM_sprite() : nullptr;
}

int CTileMng::getTileKind(int id) const {
    const KivoTile* tile = getTile(id);
    return tile ? tile->getM_kind() : 0;
}

bool CTileMng::isDummyTile(int id) const {
    const KivoTile* tile = getTile(id);
    return !tile || tile->getM_isDummy();
}

void CTileMng::initBatchNodeBackground() {
    const auto build = [](Ptr<engine::SpriteBatch>& node, const char* sheet, auto hasPiece) {
        // A batch that exists is kept, so a second call adds no pieces twice.
        if (node) return;
        node = KivoUtility::batchNodeWithFile(kStreetSheets + sheet);
        if (!node) return;
        // The frames must be known before addFarmPiece() looks them up by name.
        KivoUtility::addSpriteFrames(kStreetSheets + sheet + ".plist");
        for (int number = 0; number < kFarmPieces; ++number)
            if (hasPiece(number)) addFarmPiece(*node, number);
    };
    build(m_batchNodeBackgroundTile, "tile", [](int n) { return n != kBehindAll && n != kBeforeAll; });
    build(m_batchNodeBackgroundBack, "back", [](int n) { return n == kBehindAll; });
    build(m_batchNodeBackgroundFront, "front", [](int n) { return n == kBeforeAll; });
}

void CTileMng::removeBatchNodeBackground() {
    if (!hasStreet()) return;
    for (Ptr<engine::SpriteBatch>* node :
         {&m_batchNodeBackgroundTile, &m_batchNodeBackgroundBack, &m_batchNodeBackgroundFront}) {
        // The texture is reached through the node, so it is dropped before the node is let go.
        engine::textures().drop((*node)->texture());
        (*node)->removeFromParent();
        *node = nullptr;
    }
    engine::sheets().dropAll();
}
