// What somebody wears.
//
// A part of the body may have a second layer, at another depth: it shows the same strip. A piece of clothing may name
// others that are worn together with it.
#include <algorithm>

#include "data/staff/CostumeDataManager.h"
#include "map/animation/CkivoCharacter.h"
#include "map/animation/CtextureManager.h"

namespace {

// Holds the number of the item set, written along with the furs, so loops that dress or undress
// single parts step round it.
constexpr int kItemSetEntry = 1;                                  // of the clothes; no piece of clothing
// getClothesCore writes a look in this order and setSetClothes reads it, so the parameters there
// have to match. The entry after these seven is the item set.
constexpr int kLookParts[] = {0, 3, 2, 9, 10, 6, 12};             // in the order of a look
constexpr int kFurParts[] = {17, 18, 14, 13, 9, 10, 6};
constexpr int kHandParts[] = {15, 29, 30};

struct SecondLayer {
    int kind, layer;
    bool ofFurs;                                                  // item sets have it, too
};
// A second layer has a slot and a sprite of its own, because one sprite can stand in just one
// place per frame.
constexpr SecondLayer kSecondLayers[] = {{4, 20, true},   {5, 21, true},   {6, 25, true},   {7, 22, true},
                                         {8, 23, true},   {11, 27, false}, {13, 24, true},  {17, 26, true},
                                         {19, 28, false}, {32, 33, false}};

// 0 for a part without a second layer.
int secondLayer(int kind, bool ofFurs) {
    // Kind 11 gives 27 for clothes but 0 for furs, as its row is not marked for them. 0 is free to
    // mean none, since no second layer has that number.
    for (const SecondLayer& second : kSecondLayers)
        if (second.kind == kind && (second.ofFurs || !ofFurs)) return second.layer;
    return 0;
}

// Whose strips a part shows.
int textureKindOfClothes(int kind) {
    if (kind == 29 || kind == 30 || kind == 31) return 15;
    for (const SecondLayer& second : kSecondLayers)
        if (second.layer == kind) return second.kind;
    return kind;
}

// Kinds 20 to 26 are second layers, so 24 gives 13; whatever lies above them falls back to 0.
int textureKindOfFur(int kind) { return kind < 20 ? kind : kind <= 26 ? textureKindOfClothes(kind) : 0; }

bool isPart(int kind) { return kind >= 0 && kind < CkivoCharacter::kPartKinds; }

// Calls with each strip that is worn together with this one.
template <class Use>
void eachLinked(const _TEXTUREINFO& strip, Use use) {
    // Goes one level deep and does not follow the links of a linked strip, so pieces that name
    // each other make no endless round. The kind is checked because callers use it as an index.
    for (const int index : strip.linked) {
        const _TEXTUREINFO* linked = CtextureManager::sharedCtextureManager()->getTextureInfoByIndex(index);
        if (linked && isPart(linked->kind)) use(*linked);
    }
}

}  // namespace

int CkivoCharacter::getDefaultClothes(int sex, int kind) {
    switch (kind) {
        case 9: return sex == 0 ? 9 : 81;
        case 10: return sex == 0 ? 72 : 45;
        case 16: return sex == 0 ? 2 : 1;
        default: return 0;
    }
}

// All or nothing: a list that is too short gives the other look unchanged, and a longer one is cut
// off.
CkivoCharacter::Look CkivoCharacter::lookOf(std::span<const int> clothes, const Look& otherwise) {
    Look look = otherwise;
    if (clothes.size() >= look.size()) std::copy_n(clothes.begin(), look.size(), look.begin());
    return look;
}

CkivoCharacter::Look CkivoCharacter::lookOf(int npc, const Look& otherwise) {
    const DisplayCostumeData* costume = CostumeDataManager::getInstance()->getItemByNpcId(npc);
    return costume ? lookOf(costume->clothes, otherwise) : otherwise;
}

// The furs have to come after clothesAllOff, which also clears the entry of the item set. An
// itemSet of 0 leaves the furs as they are.
void CkivoCharacter::setSetClothes(int c0, int c3, int c2, int c9, int c10, int c6, int c12, int itemSet) {
    clothesAllOff();
    if (itemSet != 0) setSetFurs(itemSet);
    const int types[] = {c0, c3, c2, c9, c10, c6, c12};
    for (size_t i = 0; i < std::size(kLookParts); ++i) setClothesWithKindType(kLookParts[i], types[i]);
}

// Here the furs are replaced even if the item set is 0. In the background they enter the queue
// last and are therefore served first.
void CkivoCharacter::setSetClothes(const Look& look) {
    setSetClothes(look[0], look[1], look[2], look[3], look[4], look[5], look[6], 0);
    setSetFurs(look[7]);
}

void CkivoCharacter::setSetFurs(int itemSet) {
    fursAllOff();
    for (const int kind : kFurParts) setClothesWithSubFurParts(kind, itemSet);
}

// For 0, kinds 9 and 10 fall back to default clothes: 9 and 72 for sex 0, 81 and 45 otherwise.
void CkivoCharacter::setClothesWithKindType(int kind, int type) {
    const bool hasDefault = kind == 9 || kind == 10;
    setClothesWithSubParts(kind, type == 0 && hasDefault ? getDefaultClothes(m_sex, kind) : type);
}

// The strip is looked up for type 0 as well, since its links name the parts that come off
// together. Without a strip, what is worn stays.
void CkivoCharacter::setClothesWithSubParts(int kind, int type) {
    const _TEXTUREINFO* strip = isPart(kind) ? CtextureManager::sharedCtextureManager()->getTextureInfoByKindType(
                                                   textureKindOfClothes(kind), type)
                                             : nullptr;
    if (!strip) return;
    // Decides by the type that was asked for, not by that of the linked piece, so with 0 the
    // linked parts are taken off, too.
    const auto wearOn = [&](int part, int piece) { type != 0 ? linkItemParts(part, piece) : removeItemPart(part); };
    const auto wear = [&](int part, int piece) {
        wearOn(part, piece);
        if (const int layer = secondLayer(part, false)) wearOn(layer, piece);
    };
    wear(kind, type);
    eachLinked(*strip, [&](const _TEXTUREINFO& linked) { wear(linked.kind, linked.type); });
}

void CkivoCharacter::setClothesWithSubFurParts(int kind, int itemSet) {
    const _TEXTUREINFO* strip = isPart(kind) ? CtextureManager::sharedCtextureManager()->getTextureInfoByKindType(
                                                   textureKindOfFur(kind), itemSet)
                                             : nullptr;
    if (!strip) return;
    const auto wear = [&](int part, int set) {
        // Unlike with clothes, set 0 is linked like the others and takes nothing off.
        linkFurParts(part, set);
        if (const int layer = secondLayer(part, true)) linkFurParts(layer, set);
    };
    wear(kind, itemSet);
    eachLinked(*strip, [&](const _TEXTUREINFO& linked) { wear(linked.kind, linked.type); });
}

void CkivoCharacter::addRecipeItem(int type) {
    // The hands fill up in the order of kHandParts; once the last is taken, further items are
    // ignored.
    if (m_clothes[kHandParts[2]]) return;
    for (const int hand : kHandParts)
        if (!m_clothes[hand]) return setClothesWithSubParts(hand, type);
}

void CkivoCharacter::removeClothesWithKind(int kind) {
    if (isPart(kind) && kind != kItemSetEntry) removeItemPart(kind);
}

// Copies numbers and loads no strips; linkItemPartsAllOneTime does that from these numbers. The
// values cover kinds 0 to 19, so 33 takes the number that 32 already had.
void CkivoCharacter::setClothes(const std::array<int, 20>& values) {
    std::copy(values.begin(), values.end(), m_clothes.begin());
    for (const SecondLayer& second : kSecondLayers) m_clothes[second.layer] = m_clothes[second.kind];
}

void CkivoCharacter::clothesAllOff() {
    // Waiting links must go too, or a queued piece would be put on again later. The sprites keep
    // their strips, but a part with number 0 is not drawn.
    forgetLinks(false);
    m_clothes.fill(0);
}

void CkivoCharacter::fursAllOff() {
    forgetLinks(true);
    m_furs.fill(0);
}

void CkivoCharacter::linkItemPartsAllOneTime() {
    for (int kind = 0; kind < kPartKinds; ++kind)
        if (m_clothes[kind] > 0 && kind != kItemSetEntry) linkItemParts(kind, m_clothes[kind]);
}

void CkivoCharacter::linkFurPartsAllOneTime() {
    for (int kind = 0; kind < kPartKinds; ++kind)
        if (m_furs[kind] > 0) linkFurParts(kind, m_furs[kind]);
}

bool CkivoCharacter::isOnepiece(int kind, int type) const {
    return CtextureManager::sharedCtextureManager()->isOnePiece(kind, type);
}

// Undoes what setClothesWithKindType filled in: for sex 0, a 72 at kind 10 is told as 0.
CkivoCharacter::Clothes CkivoCharacter::getClothesInfo() const {
    Clothes clothes = m_clothes;
    for (const int kind : {9, 10})
        if (clothes[kind] == getDefaultClothes(m_sex, kind)) clothes[kind] = 0;
    return clothes;
}

// Default clothes keep their numbers here, unlike in getClothesInfo.
CkivoCharacter::Look CkivoCharacter::getClothesCore() const {
    Look look{};
    std::transform(std::begin(kLookParts), std::end(kLookParts), look.begin(),
                   [this](int kind) { return m_clothes[kind]; });
    look.back() = m_clothes[kItemSetEntry];
    return look;
}

// --- One part. In the background, the links wait in a queue, the latest first; each goes to the loader thread.

void CkivoCharacter::linkItemParts(int kind, int type) {
    m_dressesInBackground ? insertPartQueue({kind, type, false}) : linkItemPartsReal(kind, type);
}

void CkivoCharacter::linkFurParts(int kind, int itemSet) {
    m_dressesInBackground ? insertPartQueue({kind, itemSet, true}) : linkFurPartsReal(kind, itemSet);
}

void CkivoCharacter::linkItemPartsReal(int kind, int type) {
    // A piece without a strip is noted as 0, so it is not drawn. In the background linkPart says
    // true before the loader thread has looked, and the number stays.
    m_clothes[kind] = linkPart(m_clothesParts[kind], textureKindOfClothes(kind), type) ? type : 0;
}

void CkivoCharacter::linkFurPartsReal(int kind, int itemSet) {
    m_furs[kind] = linkPart(m_furParts[kind], textureKindOfFur(kind), itemSet) ? itemSet : 0;
    // Each fur link overwrites this entry, so the part linked last decides what it holds.
    m_clothes[kItemSetEntry] = m_furs[kind];
}

// False when there is no such strip.
bool CkivoCharacter::linkPart(CbaseSprite& part, int textureKind, int type) {
    auto* textures = CtextureManager::sharedCtextureManager();
    if (m_dressesInBackground) {
        part.changeClotheAndRemoveResource();
        textures->getTextureInfoByKindTypeThread(textureKind, type, &part);
        return true;
    }
    const _TEXTUREINFO* strip = textures->getTextureInfoByKindType(textureKind, type);
    // Checked before the old strip is dropped, so a failed look-up leaves the sprite untouched.
    if (!strip) return false;
    part.changeClotheAndRemoveResource();
    part.setTextureInfoData(strip);
    part.setTextureKivo();
    return true;
}

void CkivoCharacter::removeItemPart(int kind) {
    // Comes off the queue as well, or a waiting link would bring the piece back.
    std::erase_if(m_partQueue, [kind](const Link& link) { return !link.isFur && link.kind == kind; });
    m_clothes[kind] = 0;
    if (CbaseSprite* part = m_clothesParts.find(kind)) part->changeClotheAndRemoveResource();
}

// An older link of the same part would be served after the new one, and so would what the loader thread still has.
void CkivoCharacter::insertPartQueue(Link link) {
    // The queue is served from its end: with hat 5 and then hat 7 waiting, 7 would come first and
    // 5 would replace it.
    std::erase_if(m_partQueue, [&](const Link& old) { return old.isFur == link.isFur && old.kind == link.kind; });
    if (CbaseSprite* part = (link.isFur ? m_furParts : m_clothesParts).find(link.kind))
        part->changeClotheAndRemoveResource();
    m_partQueue.push_back(link);
}

// Serves one link per call, which spreads the dressing over many frames.
void CkivoCharacter::extractPartQueue() {
    if (m_partQueue.empty()) return;
    const Link link = m_partQueue.back();
    m_partQueue.pop_back();
    link.isFur ? linkFurPartsReal(link.kind, link.type) : linkItemPartsReal(link.kind, link.type);
    // Cleared after the last link, which still has to go to the loader thread. From then on, links
    // are made at once.
    if (m_partQueue.empty()) m_dressesInBackground = false;
}

void CkivoCharacter::forgetLinks(bool isFur) {
    // Clothes and furs share the queue, so taking off one leaves the links of the other waiting.
    std::erase_if(m_partQueue, [isFur](const Link& link) { return link.isFur == isFur; });
}
