// How somebody moves: an animation is a row of frames, a frame a row of layers from back to front, and a layer shows
// one part of the body, or an extra sprite.
#include <algorithm>
#include <limits>

#include "core/KivoSoundManager.h"
#include "data/effects/AniSoundDataManager.h"
#include "data/effects/CanimationId.h"
#include "data/mercenary/MonsterDataManager.h"
#include "engine/Texture.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/animation/CtextureManager.h"
#include "map/characters/GCharacter.h"
#include "map/people/NpcAI.h"
#include "state/player/PlayerMoney.h"

namespace {

// About 18 steps a second; updateAniFrame collects the time of its calls until one is due.
constexpr double kStep = 0.055;                        // seconds

// A layer's y is subtracted from the height, and its x from the width when the figure is mirrored;
// then both are halved. A layer at 40, 25 lands at 20, 50, or mirrored at 30, 50.
constexpr Size kBox{100, 125};                         // of the layers' places; texture pixels
constexpr Point kPersonHpBar{30, 62}, kCreatureHpBar{19, 212};

// Kinds of layers. Those above the parts of the body have a sprite of their own, and some tell something.
enum LayerKind {
    kHat = 2,
    kEyes = 3,
    kHead = 14,
    kFrontHair = 26,
    kLastPart = CkivoCharacter::kPartKinds - 1,
    kShiftMarker = 1137,
    kHitMarker = 1148,
    kKillMarker = 1481,
    kHpBarMarker = 1534,
    kDigit0 = 1928,
    kDigit9 = 1937,
};

// The head is missing here because makeLayer handles it in a branch of its own.
bool showsFur(int kind) {
    return (kind >= 4 && kind <= 10) || kind == 13 || kind == 17 || kind == 18 || (kind >= 20 && kind <= 26);
}

}  // namespace

// --- Starting

void CkivoCharacter::setAnimationById(int action, bool keepExtraSprites) {
    // Asking again for the action that is running does not restart it, unless m_preLoad is set.
    if (!m_isPrepared || (m_animation && action == m_action && !m_preLoad)) return;
    action = std::max(action, -std::numeric_limits<int>::max());  // a spoilt table's number may have no opposite
    // The sign of an action is its direction: 12 and -12 share one record, and -12 is shown
    // mirrored.
    const int record = CanimationId::sharedCanimationId()->getId(std::abs(action));
    m_animation = CtextureManager::sharedCtextureManager()->getAnimationDataById(record);
    // m_animation is null by now, so the next goOneFrame just tells the end listener.
    if (!m_animation) {        // what shows stays, and nobody waits for it
        M_isAniEnd = true;
        return;
    }
    m_flip = action < 0 ? -1 : 1;
    m_action = action;
    m_frame = 0;
    // setAnimation writes its own count afterwards. The first frame, drawn at the end of this
    // method, therefore uses up no loop.
    m_loops = kEndless;
    if (!keepExtraSprites) removeLiftPart();
    // Has to be cleared before goOneFrame, which would return at once if the last animation had
    // ended with m_bEndStop set.
    M_isAniEnd = false;
    m_sounds = AniSoundDataManager::getInstance()->getItemById(record);
    goOneFrame();
}

// The count and endStop are written even when setAnimationById returns early, so a repeated
// request changes how the running animation ends without restarting it. Action 0 has no mirrored
// form.
void CkivoCharacter::setAnimation(int action, int direction, int loops, bool keepExtraSprites, bool endStop) {
    setAnimationById(direction == -1 ? -action : action, keepExtraSprites);
    m_loops = loops;
    m_bEndStop = endStop;
}

void CkivoCharacter::setAnimationForMonster(int action, int direction) {
    setAnimation(action, direction, 0, true, false);
}

void CkivoCharacter::setAnimationAndLoopCount(int action, int loops) {
    setAnimationById(action, false);
    m_loops = loops;
}

// Gives the number of the last frame, counted from 0: a range from 10 to 14 has five frames and
// gives 4. Without an animation it is -1.
int CkivoCharacter::getCurAniTotFrame() const {
    return m_animation ? m_animation->lastFrame - m_animation->firstFrame : -1;
}

// --- Stepping

void CkivoCharacter::update(float seconds) {
    if (m_isRenderReady) updateFrame(seconds, 1);
}

// The time is ignored: each call takes one waiting link from the queue and draws one frame, and
// the count says how far to move on after that.
void CkivoCharacter::updateFrame(float, int frames) {
    extractPartQueue();
    goOneFrame(frames);
}

void CkivoCharacter::updateAniFrame(float seconds) {
    m_isRenderReady = true;
    extractPartQueue();
    const double time = double{m_frameTime} + seconds;
    // Less than one step of extra time is carried over, more is dropped instead of caught up:
    // 0.040 + 0.030 steps once and keeps 0.015, 0.040 + 0.100 steps once and keeps 0.
    m_frameTime = static_cast<float>(time < kStep ? time : time < 2 * kStep ? time - kStep : 0);
    if (time < kStep) return;

    const Ptr<CkivoCharacter> held(this);  // its own mind may end it
    const Ptr<GCharacter> owner(m_owner.get());
    const bool isMakingMode = GameScene::sInstance && GameScene::sInstance->isMakingMode();
    // While the scene is in making mode, only a character whose owner is an npcFighter goes on
    // moving, and even his mind rests.
    if (!isMakingMode || (owner && owner->getM_npcType() == npcFighter)) goOneFrame();
    setVisible(M_bShowOnMap &&
               CIsometricMap::sharedMap()->isSpriteInVisibleAreaCharac(this, owner ? owner->getFloor() : 0));
    if (isMakingMode || !owner || !owner->ai()) return;
    owner->ai()->ProcessAI();
    owner->ai()->movePlayer();
}

// Draws the frame that m_frame names and then moves on, so between calls m_frame is the frame to
// come. After an end with m_bEndStop, the last picture stays as it is.
void CkivoCharacter::goOneFrame(int frames) {
    if (!m_isPrepared) return;
    if (!m_animation) return tellEnd();
    if (M_isAniEnd && m_bEndStop) return;
    makeFrameAni();
    m_frame += frames;
    // A stride past the end starts again at 0 and loses the rest: with five frames, 4 on from 3
    // gives 0, not 2.
    if (m_animation->firstFrame + m_frame > m_animation->lastFrame) {
        m_frame = 0;
        if (m_loops != kEndless) {
            // The count is of repeats after the first pass: with 2, callBackAnimation runs at the
            // end of the third.
            if (m_loops == 0) callBackAnimation();
            --m_loops;
        }
    }
    if (m_sounds && M_bPlaySound && isVisible()) {
        // m_frame has moved on already: a sound listed for frame 3 starts in the call that draws
        // frame 2, and one for frame 0 in the call that wraps round.
        const auto sound = std::find_if(m_sounds->sounds.begin(), m_sounds->sounds.end(),
                                        [this](const auto& pair) { return pair.first == m_frame; });
        if (sound != m_sounds->sounds.end())
            playSound(sound->second);
    }
    tellEnd();
}

void CkivoCharacter::tellEnd() {
    if (!M_isAniEnd || !m_endListener) return;
    const Ptr<CkivoCharacter> held(this);
    // The listener is taken out before it is called, so it hears of one end and can set a new
    // listener from within the call.
    std::exchange(m_endListener, {})(this);
}

// --- Putting a frame together

void CkivoCharacter::makeFrameAni() {
    const auto* tables = CtextureManager::sharedCtextureManager();
    const _FRAMEDATA* frame = tables->getFrameDataByIndex(m_animation->firstFrame + m_frame);
    // A frame that is not in the table leaves the previous one on show, together with its markers.
    if (!frame) return;
    m_drawList.clear();
    // The count starts again but the sprites stay, so a frame with the same extra strips in the
    // same order finds them loaded in their slots.
    m_liftCount = 0;
    m_digits = 0;
    m_isHit = m_isKill = false;
    m_shiftPos = {};
    m_hpBarPos = M_creatureId == -1 ? kPersonHpBar : kCreatureHpBar;
    bool lacksHead = false;  // which only frames that show one fetch: crops and animals have none
    for (int i = frame->firstLayer; i <= frame->lastLayer; ++i)
        if (const _ANIDATA_LAYER* layer = tables->getAniDataLayerByIndex(i)) {
            makeLayer(*layer);
            if (layer->kind == kHead && m_furs[kHead]) lacksHead = m_furParts[kHead].isWaitingForDownload();
        }
    if (lacksHead) m_drawList.clear();  // nobody is seen without his head
}

void CkivoCharacter::makeLayer(const _ANIDATA_LAYER& layer) {
    const int kind = layer.kind;
    if (kind < 0) return;
    if (kind > kLastPart) {
        // A marker is noted and still passed on: if it has a strip, it is drawn like other extra
        // sprites.
        if (kind == kKillMarker) m_isKill = true;
        if (kind == kHitMarker) m_isHit = true;
        return makeLiftPart(layer);
    }
    // The layer can belong to another part: eyes and hat are placed by the layer of the head.
    const auto drawClothes = [this](int part, const _ANIDATA_LAYER& with) {
        if (m_clothes[part]) makeItemPartLayer(with, m_clothesParts[part]);
    };
    if (kind == kHead) {
        // Seen from the front, the hat waits until the front hair is drawn.
        if (m_furs[kind]) makeItemPartLayer(layer, m_furParts[kind]);
        drawClothes(kEyes, layer);
        // The pointer leads into the tables, which do not move once loaded. The head's layer has
        // to come before that of the front hair, or the hat would miss its turn.
        m_deferredLayer = layer.frame == 1 ? &layer : nullptr;
        if (!m_deferredLayer) drawClothes(kHat, layer);
        return;
    }
    if (showsFur(kind)) {
        if (m_furs[kind]) makeItemPartLayer(layer, m_furParts[kind]);
        if (kind == kFrontHair && m_deferredLayer) drawClothes(kHat, *m_deferredLayer);
    }
    // Clothes are drawn after the fur of the same kind and so lie over it.
    drawClothes(kind, layer);
}

void CkivoCharacter::makeItemPartLayer(const _ANIDATA_LAYER& layer, CbaseSprite& part) {
    if (!part.isReady()) return;
    const _TEXTUREINFO& strip = *part.getTextureInfo();
    part.setTextureAniByFrame(layer.frame - 1);

    // A mirrored layer in a mirrored figure comes out unmirrored, as -1 times -1 is 1.
    const float flip = layer.flip * m_flip;
    // Each picture of a strip has its own offset record, and layers count pictures from 1: with
    // firstOffset 120, frame 3 uses record 122. Extra sprites have no offsets.
    const _OFFSET* offset = strip.firstOffset >= 0 && layer.kind <= kLastPart
                                ? CtextureManager::sharedCtextureManager()->getOffsetDataByIndex(strip.firstOffset +
                                                                                                 layer.frame - 1)
                                : nullptr;
    const Point moved = !offset ? Point{} : m_sex == 0 ? Point{offset->x, offset->y} : Point{offset->x1, offset->y1};
    part.setOffset(moved.x * flip, moved.y);
    part.setPosition(Point{m_flip == -1 ? kBox.width - layer.x : layer.x, kBox.height - layer.y} / 2);
    part.setRotation(layer.rotation * m_flip);
    part.setScale(layer.scaleX, layer.scaleY);
    part.setFlipX(flip == -1);
    if (layer.kind == kShiftMarker) m_shiftPos = part.position();
    if (layer.kind == kHpBarMarker && M_creatureId != -1) m_hpBarPos = part.position();

    // Turns per cent into 0 to 255, so 50 gives 127; the character's own opacity is multiplied in
    // below.
    const int shown = layer.opacity < 100 ? static_cast<int>(layer.opacity * 255 / 100) : 255;
    part.setOpacity(shown * opacity() / 255);
    m_drawList.push_back(&part);
}

// Shifts the whole character against the layer, starting from the owner's place: an x of 20 moves
// it by -10, or by 10 when mirrored.
void CkivoCharacter::setChrOffsetFromAniData(const _ANIDATA_LAYER& layer) {
    if (m_owner) setPosition(m_owner->getM_mapPos() + Point{m_flip == -1 ? layer.x : -layer.x, layer.y} / 2);
}

// --- Extra sprites. They stay in their slots from frame to frame.

void CkivoCharacter::makeLiftPart(const _ANIDATA_LAYER& original) {
    auto* textures = CtextureManager::sharedCtextureManager();
    _ANIDATA_LAYER layer = original;
    if (layer.kind >= kDigit0 && layer.kind <= kDigit9) {
        // The digit in the table does not matter; the digit layers of a frame take those of the
        // level in turn. Level 42 shows 4, then 2, and level 120 shows as 99.
        const int level = std::min(PlayerMoney::sharedData()->getM_level(), 99), digit = m_digits++;
        layer.kind = kDigit0 + (level < 10 ? (digit == 0 ? level : 0) : (digit == 0 ? level / 10 : level % 10));
    }
    const _TEXTUREINFO* strip = textures->getTextureInfoByKindType(liftKind(layer.kind), 1);
    if (!strip) return;
    if (m_liftCount == m_liftParts.size()) m_liftParts.push_back(make<CbaseSprite>());
    CbaseSprite& part = *m_liftParts[m_liftCount++];
    // The picture is fetched again only when the slot held another strip.
    if (part.getTextureInfo() != strip) {
        part.changeClotheAndRemoveResource();
        part.setTextureInfoData(strip);
        part.setTextureKivo(textures->getTextureId(strip->name));
    }
    makeItemPartLayer(layer, part);
}

// Creatures share their animations: each shows its own range of pictures.
int CkivoCharacter::liftKind(int layerKind) {
    if (M_creatureId == -1) return layerKind;
    const MonsterData* monster = MonsterDataManager::getInstance()->getItemByID(M_creatureId);
    if (!monster) return layerKind;
    // A kind is replaced if it lands in the creature's range. With shift 50, start 100 and range
    // 20, a kind 60 above kPartKinds lands at 110 and is shifted; one 75 above lands at 125 and
    // stays.
    const int shifted = layerKind + monster->shift, place = shifted - kPartKinds;
    return place >= monster->start && place < monster->start + monster->range ? shifted : layerKind;
}

// Does not ask m_liftCount, so a slot may still hold a sprite from an earlier frame that had more
// of them.
CbaseSprite* CkivoCharacter::getLiftSprite(int slot) const {
    return slot >= 0 && static_cast<size_t>(slot) < m_liftParts.size() ? m_liftParts[slot].get() : nullptr;
}

void CkivoCharacter::removeLiftPart() {
    // The draw list holds bare pointers, so the sprites must leave it before their slots are
    // cleared.
    std::erase_if(m_drawList, [this](CbaseSprite* drawn) {
        return std::any_of(m_liftParts.begin(), m_liftParts.end(), [=](const auto& part) { return part == drawn; });
    });
    m_liftParts.clear();
    m_liftCount = 0;
}

void CkivoCharacter::setColorToLift(int color) {
    constexpr Color kColors[] = {engine::kWhite, {0, 0, 255, 255}, {255, 0, 0, 255},
                                 {0, 255, 0, 255}, {42, 0, 102, 255}, {255, 255, 0, 255}};
    // Numbers 1 to 5 have a colour, all others give white. Sprites made after this call are not
    // tinted by it.
    const bool isKnown = color > 0 && static_cast<size_t>(color) < std::size(kColors);
    for (const auto& part : m_liftParts) part->setColor(kColors[isKnown ? color : 0]);
}
