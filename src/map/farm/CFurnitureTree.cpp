/*
 * Divides a tree's growing time into halves and shows each stage with its own animation.
 */
#include "map/farm/CFurnitureTree.h"

#include "data/NpcKinds.h"
#include "data/recipes/TaskMtrlManager.h"

using State = eHARVEST_FUR_STATE;

int CFurnitureTree::look() const { return jobTree; }

State CFurnitureTree::stateByTime(int64_t left) {
    if (left < 0) return State::ripe;
    // With a time of 100, 51 seconds left is growing, 50 down to 0 half grown.
    return left > m_task->time / 2 ? State::growing : State::halfGrown;
}

// States 1 to 3 become actions 0 to 2.
void CFurnitureTree::show(GCharacter& character) { play(character, static_cast<int>(m_makeState) - 1); }
