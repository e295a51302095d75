/*
 * Carries a farm piece from planting to harvest. Each check subtracts the clock's second from
 * m_time, lets the subclass turn the rest into a state through stateByTime, and passes it to
 * changeState, which brings in the farm character and has the subclass's show pose him.
 * playActionAni interrupts this cycle: it makes the piece busy, and checks then leave it alone.
 * m_task decides the material, the animations and the rewards, and without it nothing grows.
 */
#include "map/farm/CFurnitureHarvest.h"

#include "core/KivoUtilityScene.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/TaskMtrlManager.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/effects/EffectManager.h"
#include "map/furniture/FurnitureFunc.h"
#include "map/furniture/SavedPiece.h"
#include "map/furniture/ShopFloor.h"
#include "map/people/NpcAI.h"
#include "state/player/PlayerClock.h"

using State = eHARVEST_FUR_STATE;

namespace {

// Index into the task's actions. On a field it is the action that ends without a reward.
constexpr int kPlant = 0;

}  // namespace

bool CFurnitureHarvest::init(const Plan& plan) {
    FurnitureFunc::init(plan);
    // A field waits for the player's choice of crop. The other kinds have one task fixed by their
    // type, and a task that is already set is kept.
    if (!m_task && m_kind != kindField) m_task = TaskMtrlManager::getInstance()->getItemByFurnitureType(m_type);
    return true;
}

void CFurnitureHarvest::takeSaved(const SavedPiece& row) {
    FurnitureFunc::takeSaved(row);
    const Row state(row.state);
    // Field 0 of the state is the task number, field 1 the second of ripeness. The saved task
    // replaces the one that init chose.
    m_task = TaskMtrlManager::getInstance()->getItemByTaskNum(state.integer(0, -1));
    m_time = state.number(1, -1);
}

void CFurnitureHarvest::checkState() {
    if (!worker()) m_isActionRunning = false;  // he was taken off the floor before he was done
    // Neither this check nor actionEnded ends the busy state. That takes a call of setMakeState or
    // changeState from elsewhere.
    if (m_makeState == State::busy || m_isActionRunning) return;
    // The difference falls below 0 only after the ripe second: with m_time 1000 it is 0 at second
    // 1000 and -1 at 1001.
    if (m_task)
        changeState(stateByTime(m_time - PlayerClock::sharedData()->get_totalsecond()));
    else if (m_kind == kindField)
        changeState(State::empty);
}

bool CFurnitureHarvest::hasMaterial() const {
    return m_task && RecipeMtrlManager::getInstance()->getItemByID(m_task->mtrlNum);
}

GCharacter* CFurnitureHarvest::worker() const { return shopfloor::character(m_workerCharacter); }

void CFurnitureHarvest::addWorker(int look) {
    GameScene* scene = KivoUtility::getGameScenePtr();
    // -1 means that nobody is there yet. An existing worker stays as he is, and the look passed in
    // is then ignored.
    if (scene && m_workerCharacter == -1)
        m_workerCharacter = scene->addPlayer(npcFarmWorker, m_tile.x, m_tile.y, 0, 0, look, 0, false);
}

void CFurnitureHarvest::changeState(State state) {
    if (state == m_makeState) return;
    // Stored before show runs, because the subclasses read m_makeState there to choose the pose.
    m_makeState = state;
    if (state == State::unset || state == State::empty || state == State::busy || !hasMaterial()) return;
    addWorker(look());
    GCharacter* character = worker();
    if (!character || !character->getM_kivoCharacter()) return;
    // The character is the picture of a tree, an animal or a boat, so the piece's own sprite is
    // hidden or both would be seen. A field keeps its sprite.
    if (m_kind != kindField) {
        m_isDrawnByCharacter = true;
        if (m_sprite) m_sprite->setVisible(false);
    }
    if (character->ai()) character->ai()->setM_occupyFurObjId(m_objectID);
    show(*character);
}

// Checks neither the task nor the body. changeState has tested both before it calls show, so call
// this from show only.
void CFurnitureHarvest::play(GCharacter& character, int action) const {
    character.getM_kivoCharacter()->setAnimation(m_task->actions[static_cast<size_t>(action)], 1, 0, true, false);
}

void CFurnitureHarvest::playActionAni(int action) {
    const int* animation = hasMaterial() ? at(m_task->actions, action) : nullptr;
    if (!animation) return;
    addWorker(jobField);
    GCharacter* character = worker();
    if (CkivoCharacter* body = character ? character->getM_kivoCharacter() : nullptr) {
        // An empty field has not tied its farmer to itself, since changeState returns early for
        // that state. Planting does it here.
        if (action == kPlant && m_kind == kindField && character->ai())
            character->ai()->setM_occupyFurObjId(m_objectID);
        body->setAnimation(*animation, 1, 0, true, true);
        body->setEndListener({this, [this, action, task = m_task](Node*) { actionEnded(action, *task); }});
        m_isActionRunning = true;
    }
    m_makeState = State::busy;
}

// The answer may have come first: the piece holds the next task by then, or none.
void CFurnitureHarvest::actionEnded(int action, const TaskMtrlData& task) {
    m_isActionRunning = false;
    if (action == kPlant && m_kind == kindField) return;  // it grows once the server has answered
    if (m_sprite) {
        GameScene* scene = KivoUtility::getGameScenePtr();
        const Point at = m_sprite->position();
        EffectManager::sharedMng()->addEffectActionLicMtrl(
            scene, task.mtrlNum, at + Point{0, m_kind == kindField ? 15.0f : 30.0f}, {}, task.furnitureKind);
        EffectManager::sharedMng()->addEffectActionExp(scene, task.rewardExp, at, {0, 8});
    }
    // The farmer leaves a harvested field. At the other kinds the character stays, as he stands in
    // for the hidden sprite.
    if (m_kind == kindField) shopfloor::removeCharacter(m_workerCharacter);
}

void CFurnitureHarvest::setLuckyBonusDropAction(int material, int count) {
    if (!m_sprite) return;
    const auto drop = [this, material, count] {
        GameScene* scene = KivoUtility::getGameScenePtr();
        EffectManager* effects = EffectManager::sharedMng();
        for (int i = 1; i <= count; ++i) {
            // Each drop is shifted a little so that they don't cover one another: the first by (1,
            // 16), the third by (3, 18).
            const Point beside{static_cast<float>(i), static_cast<float>(i + 15)};
            effects->addEffectActionLicMtrl(scene, material, m_sprite->position() + beside, {}, kindNone);
        }
        effects->addEffectStar(scene, 1,
                               CIsometricMap::sharedMap()->GetRealPositionWithMapObject(m_sprite, 0) + Point{0, 15});
    };
    // The extra drops and the star start 2.5 seconds later, all from the one call.
    m_sprite->run(engine::act::sequence({engine::act::delay(2.5f), engine::act::call({this, drop})}));
}
