/*
 * Chooses a field's state from the time left and shows it through its character, or through a
 * clone on the sprite.
 */
#include "map/farm/CFurnitureField.h"

#include "data/recipes/TaskMtrlManager.h"
#include "engine/Sprite.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/ShopFloor.h"

using State = eHARVEST_FUR_STATE;

int CFurnitureField::look() const { return jobField; }

State CFurnitureField::stateByTime(int64_t left) {
    if (left < 0 || m_makeState == State::ripe) return State::ripe;
    // With a task of 100, 51 left is still growing and 50 down to 0 is half grown; ripe comes
    // below 0 and stays.
    return left > m_task->time / 2 ? State::growing : State::halfGrown;
}

void CFurnitureField::show(GCharacter& character) {
    // The clone goes first, or the crop would be drawn twice.
    shopfloor::takeOff(m_clone);
    play(character, static_cast<int>(m_makeState));
}

void CFurnitureField::makeClonCharac() {
    if (!m_sprite || m_clone || !hasMaterial()) return;
    const int action = m_makeState == State::halfGrown ? 2 : m_makeState == State::ripe ? 3 : 1;
    // Undoes the sprite's scale: at 0.5 the clone gets 2 and keeps its own size, and the offsets
    // grow with it.
    const float scale = 1 / m_sprite->scale();
    m_clone = Ptr<CkivoCharacter>::adopt(new CkivoCharacter);
    m_clone->readyToRender(0, m_task->actions[static_cast<size_t>(action)], false);
    m_clone->setPosition((m_sprite->size().width - 50 * scale) / 2, 4 * scale);
    m_clone->setScale(scale);
    m_sprite->add(m_clone);
}
