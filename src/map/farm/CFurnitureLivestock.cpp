/*
 * Knows two stages, growing and ripe. A growing animal is left to its AI, and a ripe one gets a
 * fixed animation while its AI is told to stop working.
 */
#include "map/farm/CFurnitureLivestock.h"

#include "map/characters/GCharacter.h"
#include "map/people/EtcFSM.h"
#include "map/people/NpcAI.h"

using State = eHARVEST_FUR_STATE;

int CFurnitureLivestock::look() const { return jobLivestock; }

// With 0 seconds left it still grows.
State CFurnitureLivestock::stateByTime(int64_t left) { return left < 0 ? State::ripe : State::growing; }

void CFurnitureLivestock::show(GCharacter& character) {
    constexpr int kRipe = 4;
    const bool isRipe = m_makeState == State::ripe;
    if (isRipe) play(character, kRipe);
    if (character.ai()) character.ai()->setM_AIStep(isRipe ? EtcFSM::kHasNoWork : EtcFSM::kBeginsWork);
}
