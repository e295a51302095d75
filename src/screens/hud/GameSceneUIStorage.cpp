// The pictures over the storage places: an order on its way, a box that is ready, materials that were left too long.
#include "data/recipes/MakeMaterialManager.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureMtrl.h"
#include "map/icons/FloorIcons.h"
#include "screens/hud/GameSceneUI.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerVisit.h"

namespace {

constexpr int kBalloonZ = 407;
constexpr int kHour = 3600;
constexpr int kLeftTooLong = 3;                    // a picture of the materials

// Gives the state after time has passed; left is in seconds and turns negative once the delivery
// time is over. States other than ordered and due come back unchanged, so expired materials stay
// expired. Patience is twice the given seconds but at least two hours: 1800 gives 7200, 5400 gives
// 10800. With a patience of 7200, left = -7200 is still due and -7201 is expired.
MtrlOrderState stateAt(MtrlOrderState state, int64_t left, int seconds) {
    const int64_t patience = seconds >= kHour ? 2 * seconds : 2 * kHour;  // until the materials spoil
    const bool isOrdered = state == MtrlOrderState::ordered;
    if ((!isOrdered && state != MtrlOrderState::due) || left > 0) return state;
    return left < -patience ? MtrlOrderState::expired : MtrlOrderState::due;
}

// An order under way has no picture: null makes the caller take the old one away and hang up
// nothing new.
Sprite* pictureOf(CFurnitureMtrl& storage) {
    switch (storage.m_orderState) {
        case MtrlOrderState::none: return storage.getM_bSprite();
        case MtrlOrderState::due: return storage.getM_bMtrlBoxSprite();
        case MtrlOrderState::expired: return storage.getM_MaterialSprite(kLeftTooLong);
        default: return nullptr;
    }
}

}  // namespace

void GameSceneUI::ShowBpOrderState() {
    if (isVisiting()) return;
    const int64_t now = PlayerClock::sharedData()->get_totalsecond();
    for (auto* storage : CFurnitureMng::sharedMng()->getArrayFurnitureMtrl()) {
        if (const auto* row = MakeMaterialManager::getInstance()->getItemByBpMtrl(storage->m_orderedMaterial)) {
            const MtrlOrderState next = stateAt(storage->m_orderState, storage->getTimeForDB() - now, row->seconds);
            if (next != storage->m_orderState) storage->m_isOrdering = false;
            storage->m_orderState = next;
        }
        const Sprite* sprite = storage->getM_sprite();
        // Without a storage sprite there is no place to hang the picture. m_shownState is then
        // left alone, so a later call tries again.
        if (storage->m_orderState == storage->m_shownState || !sprite) continue;
        storage->m_shownState = storage->m_orderState;
        storage->remove_spSprite();
        storage->remove_bSprite();
        storage->remove_bMtrlBoxSprite();
        if (Sprite* picture = pictureOf(*storage)) {
            const Size window = engine::app().windowSize();
            picture->setPosition(sprite->position() + Point{window.width, window.height} * 0.00625f +
                                 Point{0, sprite->size().height / 2 * engine::kPixelsPerPoint});
            picture->setVisible(flooricons::isInSight(storage));
            m_scene->getLayerMap()->add(picture, kBalloonZ);
        }
        // Storages further along the list wait for a later call, which gets past this one because
        // m_shownState now matches its state.
        return;  // making a picture takes time: one in each frame
    }
}
