/*
 * Runs a timed gauge over a character while the camera is close to it. The manager makes the
 * gauge, adds it to the map layer and starts it with runGage; the ring's action then serves as the
 * clock and ends in BackToGamePlay. A finished gauge leaves the map by itself but stays in the
 * manager's list until the next one is made or the floor ends.
 */
#include "map/icons/CIconConfusedFightManager.h"

#include "core/KivoUtilityScene.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "state/player/PlayerVisit.h"
#include "ui/MadeInCode.h"
#include "ui/uiutil.h"

namespace act = engine::act;

// Shared by the ring and the floor's focus effect, so that both last equally long.
constexpr float kSeconds = 30;

CIconCunfusedFight::CIconCunfusedFight(GCharacter* character) : m_character(character) {
    load("UI_Resources_brask/Xml/fight_touch.xml");
}

void CIconCunfusedFight::createControl(UIResource* r) {
    // Sprites that couldn't be made are left out, which lets runGage go through m_running without
    // null checks.
    const auto whileItRuns = [this](Sprite* sprite) {
        if (!sprite) return;
        sprite->setVisible(false);
        m_running.emplace_back(sprite);
    };
    switch (hashStr(r->id.c_str())) {
        case hashStr("timasale_ready"): m_ready = createSprite(r->id.c_str()); break;
        case hashStr("timesale_active_gage_bg"):
        case hashStr("timesale_active_gage1"): whileItRuns(createSprite(r->id.c_str())); break;
        case hashStr("timsale_touch_ani"):
            if (const SpriteResource* strip = r->toSpriteResource())
                if (Sprite* tapping = addStrip(this, strip->image, {.columns = 2}, {r->position})) {
                    tapping->setAnchor({0, 0});
                    whileItRuns(tapping);
                }
            break;
        // Kept out of m_running because runGage needs the ring itself, to run the clock on it.
        case hashStr("timesale_active_gage"):
            m_ring = uiutil::progressTimerWithResource(r);
            if (!m_ring) break;
            m_ring->setAnchor({0.5f, 0.5f});
            m_ring->setKind(engine::ProgressTimer::Kind::radial);
            m_ring->setVisible(false);
            add(m_ring, 1);
            break;
        default: break;
    }
}

// The character is held weakly: once it is gone, the camera stays where it is.
void CIconCunfusedFight::look(float scale, float offsetY) const {
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (floor && m_character) floor->zoomAtMapCharacter(m_character, scale, {0, offsetY});
}

void CIconCunfusedFight::runGage() {
    if (!m_ring) return;
    if (m_ready) m_ready->setVisible(false);
    for (const auto& sprite : m_running) sprite->setVisible(true);
    m_ring->setVisible(true);
    // Fills from 0 to 100 over 30 seconds; its end is what calls BackToGamePlay.
    m_ring->run(act::sequence({act::gauge(kSeconds, 0, 100), act::call({this, &CIconCunfusedFight::BackToGamePlay})}));
    look(1.8f, -100);
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->focusEffAni(kSeconds);
}

void CIconCunfusedFight::BackToGamePlay() {
    if (GameScene* floor = KivoUtility::getGameScenePtr()) look(floor->defaultScale(), -80);
    removeFromParent();
}

void CIconConfusedFightManager::createFightProgressBar(GCharacter* character) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (!floor || isVisiting() || !character || !floor->getLayerMap()) return;
    // Gauges without a parent have finished. The sweep has to come before the new one is listed,
    // as that has no parent yet either and would be swept out with them.
    std::erase_if(m_gauges, [](const auto& gauge) { return !gauge->parent(); });
    auto* gauge = make<CIconCunfusedFight>(character);
    m_gauges.push_back(gauge);
    gauge->setPosition(character->getM_kivoCharacter()->position());
    floor->getLayerMap()->add(gauge, 406);
    gauge->runGage();
}

void CIconConfusedFightManager::forget() {
    // The list is emptied before the gauges are removed, so the loop runs over its own copy.
    for (const auto& gauge : std::exchange(m_gauges, {})) gauge->removeFromParent();
}
