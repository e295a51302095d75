/*
 * Restores the state of a material order from its saved row and makes the bubbles that go with it.
 * On loading, the two saved times are compared with the clock to decide whether the order is still
 * running, due or expired. Each bubble is held by its own member from the call that makes it to
 * the one that takes it off, and more than one can exist at a time.
 */
#include "map/furniture/CFurnitureMtrl.h"

#include "core/KivoUtility.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFunc.h"
#include "map/furniture/ShopFloor.h"
#include "state/KivoUtilityTime.h"

using shopfloor::takeOff;

namespace {

// The member that is passed in holds the sprite and gives up the one it had before; the caller
// gets a plain pointer to it.
Sprite* newBubble(Ptr<Sprite>& bubble) {
    bubble = KivoUtility::initSprite("balloon_bg2", "UI_Resources_Q/Image_Care/");
    return bubble;
}

}  // namespace

// The server must know it, for it holds the player's materials.
bool CFurnitureMtrl::init(const Plan& plan) {
    FurnitureFunc::init(plan);
    // Outside decorating nothing is announced and the answer is m_hasRow; while decorating it is
    // always true.
    if (!shopfloor::isDecorating()) return m_hasRow;
    CFurnitureMng::sharedMng()->addNewPiece(
        {.type = m_type, .kind = m_kind, .x = m_tile.x, .y = m_tile.y, .floor = m_floor});
    return true;
}

void CFurnitureMtrl::takeSaved(const SavedPiece& row) {
    FurnitureFunc::takeSaved(row);
    const Row state(row.state);
    m_orderState = static_cast<MtrlOrderState>(state.number(0, -1));
    m_orderedMaterial = state.integer(1, -1);
    m_time = state.number(2, -1);
    m_endTime = state.number(3, -1);
    m_isOrdering = false;
    // Without an order the times mean nothing, so they aren't looked at.
    if (m_orderState == MtrlOrderState::unset) {
        m_orderState = MtrlOrderState::none;
        return;
    }
    const int64_t now = KivoUtility::getCurrentTimeSecond();
    // With times 1000 and 2000 the order is still ordered at 900, due at 1500 and expired at 2500.
    if (m_time > now) {
        m_orderState = MtrlOrderState::ordered;
        m_isOrdering = true;
    } else if (m_time < now && now < m_endTime) {
        m_orderState = MtrlOrderState::due;
    } else if (m_endTime < now) {
        m_orderState = MtrlOrderState::expired;
    }
}

// --- Its bubbles

Sprite* CFurnitureMtrl::getM_bSprite() {
    const auto frames =
        engine::cut(KivoUtility::initTexture("balloon_order_ani", "UI_Resources_Q/Image_Sub_Order/"), 4, 1);
    if (frames.empty()) return nullptr;
    m_orderBubble = make<Sprite>(frames.front());
    m_orderBubble->run(engine::act::forever(engine::act::animate(make<engine::Animation>(frames, 0.8f))));
    return m_orderBubble;
}

Sprite* CFurnitureMtrl::getM_bMtrlBoxSprite() { return newBubble(m_boxBubble); }
Sprite* CFurnitureMtrl::getM_MaterialSprite(int) { return newBubble(m_materialBubble); }

Sprite* CFurnitureMtrl::getMtrlStateBalloon() const {
    // If several bubbles exist, the order comes before the box and the box before the material.
    return m_orderBubble ? m_orderBubble : m_boxBubble ? m_boxBubble : m_materialBubble;
}

void CFurnitureMtrl::remove_bSprite() { takeOff(m_orderBubble); }
void CFurnitureMtrl::remove_bMtrlBoxSprite() { takeOff(m_boxBubble); }
void CFurnitureMtrl::remove_spSprite() { takeOff(m_materialBubble); }
