/*
 * Shows an animated hero, with a glow if he is awakened. The constructor dresses the figure, reads
 * his three idle actions from the table and lets him stand; a tap plays one of the two tricks,
 * whose end listener brings him back to standing. Each frame the glow is moved to a part of the
 * figure's body, so updating is switched on only where there is a glow.
 */
#include "screens/heroes/Mercenary.h"

#include "core/Order.h"
#include "map/animation/CkivoCharacter.h"
#include "state/mercenary/CMercenaryDataManager.h"

namespace {

constexpr Size kSize{52, 60};
constexpr int kFirstAction = 5, kOnce = 0;
constexpr int kMirrored = -1;
constexpr int kGlowPart = 9;  // of the body, where the glow has its middle

int glowOf(int element) {
    // Elements count from 1: element 1 gives 3365 and element 5 gives 3380. One outside the table,
    // such as 0, gets the plain glow.
    constexpr int kGlows[] = {3365, 3360, 3370, 3375, 3380}, kPlainGlow = 1160;
    const int* glow = at(kGlows, element - 1);
    return glow ? *glow : kPlainGlow;
}

}  // namespace

Mercenary::Mercenary(const sMERCENARY& record) : Widget(kSize) {
    // Added before the figure, so that it lies behind him.
    if (record.isAwakened) {
        m_glow = make<CkivoCharacter>();
        m_glow->readyToRender(0, glowOf(record.properties), false);
        m_glow->setAnchor({0.5f, 0.5f});
        m_glow->setSize(kSize);
        m_glow->setColorToLift(record.properties);
        add(m_glow);
    }
    m_figure = make<CkivoCharacter>();
    m_figure->readyToRender(0, kFirstAction, false);
    m_figure->setSetClothes(record.clothes);
    m_figure->setAnchor({0.5f, 0.5f});
    m_figure->setSize(kSize);
    m_figure->setPosition(kSize.width * 0.5f, kSize.height * 0.6f);
    add(m_figure);
    setTakesTouches(true);
    setSwallows(false);
    // Without a row m_idle stays at -1, which playAnimationWithCount() skips, and he keeps the
    // action set by readyToRender().
    if (const sMERCENARY* row = CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(record.npc_id))
        m_idle = row->idleAnimations;
    stand();
    if (m_glow) setUpdating(true);
}

Mercenary::~Mercenary() = default;

void Mercenary::playAnimationOnce(int action, bool keepParts) {
    playAnimationWithCount(action, kOnce, keepParts);
}

void Mercenary::playAnimationWithCount(int action, int loops, bool keepParts) {
    // Here -1 means no action; it has to be caught before it reaches the figure, where a negative
    // number is an action too.
    if (action != -1) m_figure->setAnimation(action, kMirrored, loops, keepParts, false);
}

void Mercenary::stand() {
    // The first idle action is the standing one; the other two are the tricks.
    playAnimationWithCount(m_idle[0], CkivoCharacter::kEndless, false);
}

void Mercenary::playAnimationCommonLoop(bool second) {
    const int trick = second ? 2 : engine::randomBetween(1, 2);
    playAnimationOnce(m_idle[static_cast<size_t>(trick)], false);
    m_figure->setEndListener({this, &Mercenary::stand});
}

int Mercenary::getAnimationID() const {
    return m_figure->getAnimationID();
}
bool Mercenary::getIsAniOver() const {
    return m_figure->M_isAniEnd;
}
bool Mercenary::getIsHit() const {
    return m_figure->getM_isHit();
}
bool Mercenary::getIsKill() const {
    return m_figure->getM_isKill();
}
Point Mercenary::getShiftPos() const {
    return m_figure->getM_shiftPos();
}

// The glow stays with the part of the body that it comes from.
void Mercenary::update(float) {
    if (m_glow) m_glow->setPosition(m_figure->partPosition(kGlowPart));
}

bool Mercenary::touchBegan(Touch&) {
    playAnimationCommonLoop(false);
    return true;
}
