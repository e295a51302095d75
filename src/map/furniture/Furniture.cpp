/*
 * Builds a piece from its plan and runs what is drawn for it. Street kinds take a frame from the
 * sheets; the others look up their catalogue row and load a picture file, which stays still or is
 * cut into frames. Doors get an action that plays on demand, other animated pieces a loop. Effects
 * hang on the sprite and can be placed again when the piece is mirrored. Sign tiles lie on the map
 * layer instead, and are switched for the whole group at once.
 */
#include "map/furniture/Furniture.h"

#include "core/KivoUtility.h"
#include "data/effects/VfxDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "engine/Action.h"
#include "engine/Files.h"
#include "engine/Sprite.h"
#include "map/animation/CkivoCharacter.h"
#include "map/furniture/CFurnitureData.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/ShopFloor.h"

namespace {

constexpr int kDoorFrames = 7, kNarrowDoor = 100;  // picture pixels: a narrower one is a single frame
constexpr float kDoorFrameSeconds = 0.2f, kBigScale = 0.714f;

// Each picture of an item has effects of its own.
std::vector<VfxData::Entry> effectsOf(const Furniture& piece) {
    const std::string& name = piece.name();
    // An item 1200 with the picture number 1202 gives variant 2. Doors go by the letter in their
    // name instead: L is 1, R is 2, neither is 0.
    int variant = piece.imageNumber() - piece.getType();
    if (piece.getKind() == kindDoor)
        variant = name.find('L') != std::string::npos ? 1 : name.find('R') != std::string::npos ? 2 : 0;
    std::vector<VfxData::Entry> found;
    const FurnitureData* item = FurnituresManager::getInstance()->getItemByID(piece.getType());
    const VfxData* row =
        item && item->vfxIndex != -1 ? VfxDataManager::getInstance()->getItemById(item->vfxIndex) : nullptr;
    if (row)
        for (const VfxData::Entry& entry : row->entries)
            if (entry.variant == variant) found.push_back(entry);
    return found;
}

Point effectPosition(const Sprite& piece, const VfxData::Entry& entry, bool isBig, float scale, int mirror) {
    const float width = piece.texture() ? static_cast<float>(piece.texture()->pixelWidth()) : 0;
    // Only the entry's own offset is mirrored. A small piece 128 pixels wide, with scale 1 and x
    // 10, gives 10 + 6 + 5 = 21, and mirrored 10 + 6 - 5 = 11.
    return {(width - (isBig ? 124 : 88)) * 0.25f + 6 + (scale - 1) * -25 + static_cast<float>(entry.x * mirror) * 0.5f,
            static_cast<float>(entry.y) * 0.5f};
}

}  // namespace

Furniture::~Furniture() {
    for (const Ptr<CkivoCharacter>& effect : m_effects) effect->removeFromParent();
    // The signs are children of the map layer, not of the sprite, so they have to be taken off on
    // their own.
    for (Ptr<Sprite>& sign : m_sign) shopfloor::takeOff(sign);
    if (!m_sprite) return;
    m_sprite->stopActions();
    engine::textures().drop(m_sprite->texture());
}

bool Furniture::init(const Plan& plan) {
    m_objectID = plan.id;
    m_name = plan.name;
    m_kind = plan.kind;
    m_type = plan.type;
    m_tile = {plan.x, plan.y};
    m_size = plan.size;
    m_flipX = plan.flipped;
    m_scale = plan.scale;
    m_floor = plan.floor;
    constexpr std::string_view kWord = "Furniture";
    // "Furniture1202" gives 1202; a name without the word is read from its start.
    m_imageNumber = engine::toInt(m_name.starts_with(kWord) ? m_name.substr(kWord.size()) : m_name);

    // Street kinds return before the catalogue lookup, so m_item stays null and they get no frames
    // or effects. They have a sprite even when the sheet lacks their frame, unlike the pieces that
    // go through loadPicture.
    if (isStreetKind(m_kind)) {
        auto sprite = Ptr<KivoSpriteMap>::adopt(new KivoSpriteMap(this));
        if (engine::Frame* frame = engine::sheets().frame(m_name + ".png")) sprite->setPicture(frame);
        m_sprite = sprite;
        return true;
    }
    m_item = FurnituresManager::getInstance()->getItemByID(m_type);
    if (m_item) {
        m_frameCount = m_item->frames;
        m_subKind = m_item->subKind;
    }
    loadPicture();
    return true;
}

bool Furniture::getNoCapa() const { return m_item && m_item->noCapacity > 0; }

int Furniture::getMaxDirectionCnt() const { return facesFourWays() ? 4 : 2; }

// Chairs face four ways even without a catalogue row; any other piece needs a row that says it
// spins.
bool Furniture::facesFourWays() const { return m_kind == kindChair || (m_item && m_item->spins); }

eObjectType Furniture::getObjectType() {
    switch (m_kind) {
        case kindWindow: return eObjectType::window;
        case kindRug:
        case kindPlotFence: return eObjectType::kinds5And48;
        case kindLivestock: return eObjectType::livestock;
        case kindWallIn: return eObjectType::inWall;
        default: return eObjectType::furniture;
    }
}

// --- Its picture

Texture* Furniture::downloadedPicture(const std::string& name) const {
    const std::string path = KivoUtility::getResourceFilePath("/Furniture", name + ".png");
    Texture* texture = path.empty() ? nullptr : engine::textures().load(path);
    // A damaged file must go, or it would never be fetched again.
    if (!texture && engine::files::exists(path)) engine::files::remove(path);
    return texture;
}

void Furniture::loadPicture() {
    Texture* texture = downloadedPicture(m_name);
    // m_sprite stays null here and init still succeeds, so whoever uses the sprite must check it
    // first.
    if (!texture) return;
    m_sprite = Ptr<KivoSpriteMap>::adopt(new KivoSpriteMap(this));
    m_sprite->setM_floor(m_floor);
    if (m_kind == kindDoor) {
        if (m_frameCount == 0) m_frameCount = kDoorFrames;
        // This comes after the default so that it wins: a narrow door ends with one frame, which
        // playAni refuses to play.
        if (texture->pixelWidth() < kNarrowDoor) m_frameCount = 1;
    }
    if (m_frameCount > 0)
        setFrames(texture);
    else
        m_sprite->setPicture(texture);
    // The picture must be set by now, because effectPosition reads the width of the sprite's
    // texture.
    addEffects();
    if (m_item && m_item->isBig) m_sprite->setScale(kBigScale);
    if (m_kind == kindHidden) m_sprite->setVisible(false);
}

// Needs m_sprite and a frame count above 0, since it divides by the count and takes the first
// frame.
void Furniture::setFrames(Texture* texture) {
    // Whole pixels only: 705 pixels in 7 frames give 100 each, and the last 5 are not used.
    const float width = static_cast<float>(texture->pixelWidth() / m_frameCount);
    const float height = static_cast<float>(texture->pixelHeight());
    const bool isDoor = m_kind == kindDoor;
    const float seconds =
        isDoor ? kDoorFrameSeconds : static_cast<float>(CFurnitureData::getAniFrameRate(m_type)) / 1000;
    auto* animation = make<engine::Animation>(seconds);
    for (int i = 0; i < m_frameCount; ++i) {
        const float x = width * static_cast<float>(i);
        // The last column of a door's frame belongs to the next one.
        animation->add(
            isDoor ? make<engine::Frame>(texture, Rect(x, 0, width - 1, height), Point{-1, 0}, Size{width, height})
                   : make<engine::Frame>(texture, Rect(x, 0, width, height)));
    }
    m_firstFrame = animation->frames().front();
    m_sprite->setPicture(m_firstFrame);
    m_animateDoor = engine::act::animate(animation);
    // A door has no loop and rests on its first frame until playAni is called.
    if (isDoor) return;
    const float pause = static_cast<float>(CFurnitureData::getAniDelayTime(m_type)) / 1000;
    m_looping =
        engine::act::forever(engine::act::sequence({engine::act::animate(animation), engine::act::delay(pause)}));
    // In decoration mode the loop is made but not started, so the piece shows its first frame.
    if (!shopfloor::isDecorating()) playAni(true);
}

void Furniture::playAni(bool play) {
    engine::Action* action = m_kind == kindDoor ? m_animateDoor : m_looping;
    if (!m_sprite || !action || (m_kind == kindDoor && m_frameCount < 2)) return;
    // Stopping first lets a second call start over instead of running the same action twice. With
    // `play` false the piece is left on its first frame.
    m_sprite->stop(action);
    m_sprite->setPicture(m_firstFrame);
    if (play) m_sprite->run(action);
}

// --- The effects that play on it

void Furniture::addEffects() {
    for (const VfxData::Entry& entry : effectsOf(*this)) {
        auto effect = Ptr<CkivoCharacter>::adopt(new CkivoCharacter);
        effect->setAnchor({0.5f, 0});
        effect->readyToRender(0, entry.action, false);
        effect->setScale(static_cast<float>(entry.percent) / 100);
        // m_item can be used unchecked here, as effectsOf finds entries only for a piece that has
        // a catalogue row.
        effect->setPosition(effectPosition(*m_sprite, entry, m_item->isBig, effect->scale(), 1));
        m_sprite->add(effect);
        m_effects.push_back(effect);
    }
}

void Furniture::setVfxPosition() {
    if (m_effects.empty()) return;
    const int mirror = m_flipX ? -1 : 1;
    const auto entries = effectsOf(*this);
    // Effects and entries are matched by position in their lists. The entries are looked up afresh
    // and depend on the kind, which changeKind can alter, so the two lists may differ in length.
    for (size_t i = 0; i < std::min(entries.size(), m_effects.size()); ++i) {
        CkivoCharacter* effect = m_effects[i];
        effect->setPosition(effectPosition(*m_sprite, entries[i], m_item->isBig, effect->scale(), mirror));
        // A mirrored piece plays the negative action number: 3 becomes -3.
        effect->setAnimation(entries[i].action * mirror, 1, CkivoCharacter::kEndless, false, false);
    }
}

// --- The tiles under it in decoration mode

void Furniture::makeSignTileForDeco(int index) {
    Node* layer = shopfloor::mapLayer();
    // A sign that exists already is kept, so repeated calls do not add a second one to the layer.
    if (index < 0 || index > 1 || m_sign[index] || !layer) return;
    Sprite* sign = KivoUtility::initSprite(index == 1 ? "Tile21" : "Tile20", "UI_Resources_Q/Image_Legacy/");
    if (!sign) return;
    sign->setAnchor({0.5f, 0});
    // Stays hidden until setVisibleSignTile picks a colour.
    sign->setVisible(false);
    layer->add(sign, m_floor == 1 ? 411 : m_floor > 1 ? 413 : 1);
    m_sign[index] = sign;
}

// The two signs are opposites: `usable` with true shows sign 1 and hides sign 0, while `usable`
// with false hides 1 and shows 0. To clear both, call hideSignTile.
void Furniture::setVisibleSignTile(TileColor color, bool visible) {
    const int shown = static_cast<int>(color);
    for (Furniture* piece : group())
        for (int index : {0, 1})
            if (piece->m_sign[index]) piece->m_sign[index]->setVisible(index == shown ? visible : !visible);
}

void Furniture::hideSignTile() {
    for (Furniture* piece : group())
        for (const Ptr<Sprite>& sign : piece->m_sign)
            if (sign) sign->setVisible(false);
}
