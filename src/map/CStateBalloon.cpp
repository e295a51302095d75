/*
 * Builds the balloons over people and furniture, sets them on the map layer and carries them along
 * with their target. A BalloonWith call makes m_picture at an offset from the target and hands it
 * to a place() overload, which turns the offset into a map position, remembers the target and
 * keeps the node in m_parts. Because those nodes are children of the map layer and not of this
 * one, moving, hiding and removing them goes through m_parts. Icons inside are children of
 * m_picture. Afterwards update() follows the target or, for tracker kinds, runs track().
 */
#include "map/CStateBalloon.h"

#include <algorithm>

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FurnitureKind.h"
#include "data/furniture/FurnituresManager.h"
#include "data/recipes/RecipeManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "state/items/InventoryItemDataManager.h"
#include "ui/MadeInCode.h"

namespace act = engine::act;

namespace {

// Kinds of balloons that are more than a picture.
enum Kind {
    kOrder = 10,          // an arrow over a table
    kRecipe = 12,
    kSpecialRecipe = 13,
    kArrow = CStateBalloon::kFitsHere,
    kWantsRecipe = 23,
    kAdvice = 24,
    kDelivery = 28,
    kRiding = 29,
    kThief = 33,
    kRiderWaits = 36,
    kPartyReward = 39,
    kNewPet = 46,
    kMore = 48,
    kMoreAfterCollecting = 49,
    kFree = 100,          // nothing is being made
    kPlayZoneReward = 101,
    kMoreForRiders = 148,
    kCrafter = 149,
};

enum class Start { pop, popSmall, still };

struct Design {
    int kind;
    const char* picture;
    Point at{24, 50};     // from the head, or the top of a piece
    Start start = Start::pop;
    int sound = 0;
};
// Searched by kind from the front. A kind that has no row, such as kThief or kNewPet, gets the
// picture and place of kOther. An x of 0 has a second meaning over a person: BalloonWithKind()
// then uses kOther's place instead.
constexpr Design kDesigns[] = {
    {1, "UI_Resources_Q/Image_Legacy/talk_hey-hd", {25, 60}},
    {2, "UI_Resources_Q/Image_Legacy/talk_yes-hd", {25, 60}, Start::pop, 12},
    {3, "UI_Resources_Q/Image_Legacy/balloon_complete-hd", {24, 50}, Start::pop, 24},
    {4, "UI_Resources_Q/Image_Care/levelup_icon", {25, 60}},
    {5, "UI_Resources_Q/Image_Legacy/shopdeco_bubble_5", {0, 0}, Start::still},
    {6, "UI_Resources_Q/Image_Care/balloon_e1", {0, -5}, Start::popSmall},
    {7, "UI_Resources_Q/Image_Care/Smtrl_icon", {0, -5}, Start::popSmall},
    {8, "UI_Resources_Q/Image_Legacy/shopdeco_bubble_1", {0, 0}, Start::still},
    {9, "UI_Resources_Q/Image_Legacy/shopdeco_bubble_2", {0, 0}, Start::still},
    {kOrder, "UI_Resources_Q/Image_Legacy/table_arrow-hd", {0, 0}, Start::still},
    {11, "UI_Resources_Q/Image_Legacy/door_comment", {12, 85}, Start::still},
    {19, "UI_Resources_Q/Image_Care/balloon_lab", {0, 0}},
    {kArrow, "UI_Resources_Q/Image_Common/arrow_here", {0, 25}, Start::still},
    {21, "UI_Resources/Image_Share_Sub/balloon_yes"},
    {22, "UI_Resources/Image_Share_Sub/balloon_002"},
    {kWantsRecipe, "UI_Resources/Image_Share_Sub/balloon_010"},
    {kAdvice, "UI_Resources_Q/Image_Care/balloon_bg2", {0, -5}},
    {25, "UI_Resources_Q/Image_Care/icon_ready", {25, 68}},
    {26, "UI_Resources/Image_Share_Sub/balloon_012"},
    {27, "UI_Resources/Image_Share_Sub/balloon_013"},
    {kDelivery, "UI_Resources/Image_Share_Sub/balloon_001"},
    {30, "UI_Resources/Image_Share_Sub/cashback_bubble-hd", {24, 64}},
    {32, "UI_Resources_Q/Image_Legacy/CounselingIcon"},
    {34, "UI_Resources_Q/Image_Care/care_icon", {0, 0}},
    {37, "UI_Resources_Q/Image_Care/balloon_3"},
    {38, "UI_Resources_Q/Image_Legacy/CounselingIcon", {10, 5}},
    {41, "UI_Resources_Q/Image_Clean/trash2"},
    {42, "UI_Resources_Q/Image_Clean/trash1"},
    {43, "UI_Resources_Q/Image_Clean/trash0"},
    {44, "UI_Resources_Q/Image_Clean/trash3"},
    {45, "UI_Resources_Q/Image_Clean/trash4"},
};
constexpr Design kOther{0, "UI_Resources_Q/Image_Care/balloon_bg2"};
constexpr const char *kPlain = kOther.picture, *kThinking = "UI_Resources_Q/Image_Care/more_icon",
                     *kThinkingSpecial = "UI_Resources_Q/Image_Care/more_icon2";
constexpr int kThinkingFrames = 4;
constexpr float kThinkingSeconds = 0.8f;

// Over somebody's head, by kind.
struct Thinking {
    int kind;
    Point at;
};
constexpr Thinking kThinkers[] = {{kRiderWaits, {5, 50}},
                                  {kMore, {26, 59}},
                                  {kMoreAfterCollecting, {25, 60}},
                                  {kMoreForRiders, {25, 50}},
                                  {kCrafter, {10, 50}}};

constexpr int kSpeechZ = 405, kGroundZ = 407, kFirstFloorZ = 412, kSecondFloorZ = 414, kPetZ = 902;
constexpr float kOverFurniture = 14;

// The arrow hops, and is squeezed as it lands.
engine::Action* hop() {
    // Seven down and seven up cancel out and the scale comes back to 1, so the arrow does not
    // creep away however long it hops.
    return act::forever(act::sequence(
        {act::together({act::easeOut(act::moveBy(0.5f, {0, -7}), 3), act::easeOut(act::scaleTo(0.5f, 1.1f, 0.8f), 3)}),
         act::together({act::moveBy(0.2f, {0, 7}), act::scaleTo(0.2f, 1)})}));
}

Point upTo(int floor) { return {0, CIsometricMap::kFloorHeight * static_cast<float>(floor)}; }

}  // namespace

// The pictures are the map layer's children, so they would stay on the map after this node is gone
// if they were not taken off here.
CStateBalloon::~CStateBalloon() {
    startDying();
    ClearSprite();
}

// The download callback goes first, so that a download that ends later does not call back for this
// balloon. The target, the kind and m_words are kept.
void CStateBalloon::ClearSprite() {
    KivoUtility::removeDownloadCallBack(this);
    for (const Ptr<Node>& part : m_parts) part->removeFromParent();
    m_parts.clear();
    m_picture = nullptr;
}

void CStateBalloon::setBalloonVisible(bool visible) {
    for (const Ptr<Node>& part : m_parts) part->setVisible(visible);
}

// Asking uses up a sweep, so it must be asked once per sweep. The starting value 2 gives true at
// the first call (2 to 1) and false at the second (1 to 0); a zero stays zero. A repeating balloon
// returns before the count is touched.
bool CStateBalloon::isLive() { return m_isRepeat || (m_lifeTime > 0 && --m_lifeTime > 0); }

void CStateBalloon::onEnter() {
    Node::onEnter();
    setUpdating(true);
}

// --- Its pictures

Rect CStateBalloon::box() const {
    Rect box = KivoUtility::getRectInMap(m_picture, 0, 0);
    for (const Ptr<Node>& part : m_parts)
        if (const auto* picture = dynamic_cast<const Sprite*>(part.get()))
            box = box.united(KivoUtility::getRectInMap(picture, 0, 0));
    return box;
}

void CStateBalloon::makePicture(const std::string& name, Point at) {
    m_picture = KivoUtility::spriteWithFile(name);
    // An empty sprite stands in for a picture that cannot be loaded, so the callers can place,
    // scale and animate m_picture without asking for null.
    if (!m_picture) m_picture = make<Sprite>();
    m_picture->setAnchor({0.5f, 0});
    m_picture->setPosition(at);
}

void CStateBalloon::makeStrip(const std::string& name, int frames, float seconds, Point at) {
    m_picture = KivoUtility::createSpriteAnimation(name, frames, 1, seconds, -1);
    if (!m_picture) m_picture = make<Sprite>();
    m_picture->setAnchor({0.5f, 0});
    m_picture->setPosition(at);
}

void CStateBalloon::popIn(float size) {
    m_picture->setScale(0.5f * size);
    m_picture->run(act::sequence({act::scaleTo(0.2f, 0.85f * size, 1.15f * size),
                                  act::scaleTo(0.2f, 1.1f * size, 0.9f * size), act::scaleTo(0.15f, size)}));
}

// The place is a share of the picture's size, not a length: {0.5, 0.53} on a picture 60 by 40 puts
// the icon's middle at {30, 21.2}. As a child of m_picture the icon moves, pops and hides with it
// and has no entry in m_parts. A null icon leaves the balloon empty.
void CStateBalloon::putInside(Node* icon, Point part, const Beat& beat) {
    if (!icon) return;
    const Size box = m_picture->size();
    icon->setAnchor({0.5f, 0.5f});
    icon->setPosition(box.width * part.x, box.height * part.y);
    m_picture->add(icon);
    icon->run(act::forever(act::sequence({act::sineInOut(act::scaleTo(beat.seconds, beat.first)),
                                          act::sineInOut(act::scaleTo(beat.seconds, beat.second))})));
}

void CStateBalloon::showItem(const char* folder, const std::string& file, float size, Point part, const Beat& beat) {
    putInside(KivoUtility::createDownloadSprite(folder, file, {size, size}, {0, 0}), part, beat);
}

void CStateBalloon::showRecipe(const std::string& file, Point part, const Beat& beat) {
    showItem("/Icon_Resources/Recipe", file, 39.2f, part, beat);
}

// Makes the picture and what belongs inside it, but does not put it on the map: the caller still
// has to place() it. The two strip kinds return early and so skip the table, the sound and the
// switch.
void CStateBalloon::makePlain(int kind, int recipe) {
    m_kind = kind;
    if (kind == kRiding) {
        makeStrip(kThinkingSpecial, kThinkingFrames, 0.2f, {28, 50});
        return popIn();
    }
    if (kind == kPartyReward) {
        makeStrip("UI_Resources_Q/Image_Drop/collectgold", 12, 0.2f, {5, 5});
        return m_picture->setScale(2 / 3.0f);
    }
    const auto found = std::find_if(std::begin(kDesigns), std::end(kDesigns),
                                    [=](const Design& design) { return design.kind == kind; });
    const Design& design = found == std::end(kDesigns) ? kOther : *found;
    makePicture(design.picture, design.at);
    if (design.sound) playSound(design.sound);
    if (design.start != Start::still) popIn(design.start == Start::popSmall ? 0.5f : 1);

    switch (kind) {
        case kArrow: m_picture->run(hop()); break;
        case kWantsRecipe:
            if (const RecipeData* row = RecipeManager::getInstance()->getItemByID(recipe))
                showRecipe(row->imageName, {0.5f, 0.5f}, {1.1f, 0.9f, 0.5f});
            break;
        case kAdvice:
            putInside(KivoUtility::spriteWithFile("UI_Resources_Q/Image_Drop/icon_exp2_drop"), {0.51f, 0.53f},
                      {0.95f, 1.05f, 0.2f});
            break;
        case kThief:
            putInside(KivoUtility::spriteWithFile("UI_Resources_Q/Image_Care/icon_thief"), {0.5f, 0.51f},
                      {0.92f, 1.02f, 0.17f});
            break;
        case kNewPet:
            putInside(KivoUtility::spriteWithFile("UI_Resources_Q/Image_Care/icon_pet"), {0.5f, 0.55f},
                      {0.92f, 1.02f, 0.3f});
            break;
        case kDelivery:
            addText(m_picture, textOf("STR_MTRL_NPC_MENT"), points(50.5, 21), {.size = 8, .color = {90, 19, 35, 255}});
            break;
        default: break;
    }
}

// --- Over a person

void CStateBalloon::BalloonWithKind(int kind, GCharacter* character, bool repeat, int itemId) {
    const auto thinks = [=](const Thinking& one) { return one.kind == kind; };
    if (std::any_of(std::begin(kThinkers), std::end(kThinkers), thinks))
        return BalloonWithKindAni(kind, character, repeat);
    m_isRepeat = repeat;
    makePlain(kind, itemId);
    // This must come before place(), while the position is still the offset out of the table. Kind
    // 6, at {0, -5}, is moved to {24, 50}; kind 11, at {12, 85}, stays.
    if (m_picture->position().x == 0) m_picture->setPosition(kOther.at);  // it is meant for the middle of a piece
    place(character, m_picture);
}

// A kind that is not in kThinkers is noted but gets no picture, and m_picture stays as it was.
void CStateBalloon::BalloonWithKindAni(int kind, GCharacter* character, bool repeat) {
    m_kind = kind;
    m_isRepeat = repeat;
    for (const Thinking& one : kThinkers) {
        if (one.kind != kind) continue;
        makeStrip(kThinking, kThinkingFrames, kThinkingSeconds, one.at);
        place(character, m_picture);
        popIn();
    }
}

// Expects an offset in the part's position and leaves a map position there, so a part may pass
// through once: {24, 50} over a body at {300, 200} on floor 0 becomes {324, 250}. Without a body,
// a scene or a map layer it returns early, and the part is neither on the map nor in m_parts.
void CStateBalloon::place(GCharacter* character, Node* part) {
    const CkivoCharacter* body = character ? character->getM_kivoCharacter() : nullptr;
    GameScene* scene = GameScene::sInstance;
    if (!body || !part || !scene || !scene->getLayerMap()) return;
    m_character = character->getM_kivoCharacter();
    m_lastTargetPos = body->position();
    const int floor = character->getFloor();
    // Pets come first, whatever their floor. On the ground floor the depth depends on m_words, so
    // a speech must set it before its first part is placed.
    const int z = character->getM_npcType() == npcPet ? kPetZ
                  : floor == 1                      ? kFirstFloorZ
                  : floor == 2                      ? kSecondFloorZ
                  : m_words.empty()                 ? kGroundZ
                                                    : kSpeechZ;  // signs that take taps lie over it
    part->setPosition(part->position() + body->position() + upTo(floor));
    part->setVisible(body->M_bShowOnMap && body->isVisible() && (!body->parent() || body->parent()->isVisible()));
    scene->getLayerMap()->add(part, z);
    m_parts.emplace_back(part);
    drawAsTapped();
}

// What lies on top takes the tap: people's balloons do before those of pieces, and who came first before the others.
void CStateBalloon::drawAsTapped() {
    const GameScene& scene = *GameScene::sInstance;
    if (!scene.getM_charManager()) return;
    const std::vector<Ptr<GCharacter>> people = scene.getM_charManager()->getM_charInstance();
    // Walked from the back, so the first person's parts are attached last: for A, B, C the order
    // is C, B, A, and A lies on top among parts of equal depth. Furniture balloons are left out
    // and so fall behind.
    for (auto one = people.rbegin(); one != people.rend(); ++one)
        if (const CStateBalloon* balloon = (*one)->m_stateBalloon)
            for (const Ptr<Node>& part : balloon->m_parts) part->setParent(*scene.getLayerMap(), part->z());
}

// --- Over furniture

void CStateBalloon::BalloonWithKind(int kind, Furniture* piece, bool repeat) {
    m_isRepeat = repeat;
    makePlain(kind, -1);
    place(piece, m_picture);
}

void CStateBalloon::BalloonWithKindAni(int kind, Furniture* piece, bool repeat) {
    m_kind = kind;
    m_isRepeat = repeat;
    // kFree is the one kind drawn here; for others, or without a piece, kind and repeat are noted
    // and no picture is made.
    if (kind != kFree || !piece) return;
    makeStrip(piece->getKind() == kindSpecialRecipe ? kThinkingSpecial : kThinking, kThinkingFrames, kThinkingSeconds,
              {0, 0});
    place(piece, m_picture);
    popIn();
}

void CStateBalloon::BalloonWithKindRecipe(Furniture* piece, int recipe, int count) {
    m_kind = kRecipe;
    makePicture(kPlain, {0, 0});
    place(piece, m_picture);
    popIn();
    if (const RecipeData* row = RecipeManager::getInstance()->getItemByID(recipe))
        showRecipe(row->imageName, {0.5f, 0.53f}, {1.05f, 0.95f, 0.8f});
    if (count == -1) return;
    if (Label* label = addText(m_picture, std::to_string(count), part(0.5, 0.3),
                               {.size = 10,
                                .color = engine::kWhite,
                                .outline = 1,
                                .outlineColor = {94, 71, 55, 255},
                                .z = 1}))
        label->setName("rcp_cnt");
}

void CStateBalloon::BalloonWithKindPlayZone(Furniture* piece, int material) {
    constexpr Beat kBeat{1.05f, 0.95f, 0.8f};
    m_kind = kPlayZoneReward;
    makePicture(kPlain, {0, 0});
    place(piece, m_picture);
    popIn();
    const std::string file = InventoryItemDataManager::getInstance()->getFileNameString(0, material);
    if (file.empty())
        putInside(KivoUtility::spriteWithFile("UI_Resources_Q/Image_Legacy/icon_exp_gold"), {0.5f, 0.53f}, kBeat);
    else
        showItem("/Icon_Resources/Rmtrl", file, 35.4f, {0.48f, 0.57f}, kBeat);
}

void CStateBalloon::BalloonWithIcon(Furniture* piece, int recipe, int level) {
    m_kind = kSpecialRecipe;
    makePicture(kPlain, {0, 0});
    place(piece, m_picture);
    if (const SpecialRecipeData* row = SpecialRecipeDataManager::getInstance()->getItemByIdAndLv(recipe, level))
        showRecipe(row->imageName, {0.5f, 0.5f}, {1.1f, 0.9f, 0.5f});
}

void CStateBalloon::place(Furniture* piece, Node* part) {
    const GameScene* scene = GameScene::sInstance;
    const Sprite* sprite = piece ? piece->getM_sprite() : nullptr;
    if (!sprite || !part || !scene || !scene->getLayerMap()) return;
    m_furniture = piece;
    // Taken from the piece's own sprite before a cell may replace it below, because follow()
    // measures that same sprite. With the cell's position here, the first update would shift the
    // balloon by the distance between the two.
    m_lastTargetPos = sprite->position();

    // A play zone of several cells tells over which of them, and how far beside.
    Point shift;
    if (piece->getKind() == kindPlayZone)
        if (const FurnitureData* row = FurnituresManager::getInstance()->getItemByID(piece->getType())) {
            const Furniture* cell = CFurnitureMng::sharedMng()->getFurniture(piece->getSubFurniture(row->balloonPiece));
            // A cell that is missing or has no sprite leaves the piece's own sprite in use, but
            // the shift still applies.
            if (row->balloonPiece >= 1 && cell && cell->getM_sprite()) sprite = cell->getM_sprite();
            shift = {piece->getM_flipX() ? -row->balloonX : row->balloonX, row->balloonY};
        }
    // A quarter of the scaled height, not the whole: 160 gives 40, and with kOverFurniture the
    // balloon stands 54 above the sprite's position.
    const float height = sprite->size().height * engine::kPixelsPerPoint * 0.25f;
    const int floor = piece->getM_floor();
    part->setPosition(part->position() + sprite->position() + shift + Point{0, kOverFurniture + height} + upTo(floor));
    part->setVisible(!scene->isMakingMode());
    scene->getLayerMap()->add(part, floor == 1 ? kFirstFloorZ : floor > 1 ? kSecondFloorZ : kGroundZ);
    m_parts.emplace_back(part);
    drawAsTapped();
}

// --- Each frame

void CStateBalloon::update(float) {
    if (m_kind >= kFirstTracker && m_kind <= kLastTracker)
        track();
    else
        follow();
}

// Adds the target's step since the last call to the parts instead of setting a place, so they keep
// their distances from one another: from {100, 40} to {103, 42} the step is {3, 2}. A change of
// floor is not seen here, as height and depth were settled in place().
void CStateBalloon::follow() {
    const Furniture* piece = m_furniture;
    const Node* target = m_character ? static_cast<const Node*>(m_character.get())
                                     : piece ? static_cast<const Node*>(piece->getM_sprite()) : nullptr;
    if (!target) return;
    const Point way = target->position() - m_lastTargetPos;
    m_lastTargetPos = target->position();
    const GameScene* scene = GameScene::sInstance;
    // For furniture this is true at once, so a call here undoes setBalloonVisible(false). A
    // person's balloon is hidden with him, with his parent, by popups and in making mode.
    const bool isShown = !m_character || (target->isVisible() && (!target->parent() || target->parent()->isVisible()) &&
                                          !m_character->isHiddenByPopups() && scene && !scene->isMakingMode());
    for (const Ptr<Node>& part : m_parts) {
        part->setPosition(part->position() + way);
        part->setVisible(isShown);
    }
}
