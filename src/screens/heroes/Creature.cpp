/*
 * Builds the animated figures that cards and popups show: both functions make a CkivoCharacter of
 * the same size and start one action on it, but only a creature carries an id.
 */
#include "screens/heroes/Creature.h"

#include "data/mercenary/MonsterDataManager.h"
#include "map/animation/CkivoCharacter.h"

namespace {

constexpr Size kBody{50, 62.5f};

}  // namespace

CkivoCharacter* makeCreature(const MonsterData& look) {
    // The first action is the one it stands in, so without actions there is nothing to start and
    // the caller gets null.
    if (look.actions.empty()) return nullptr;
    auto* figure = make<CkivoCharacter>();
    figure->M_creatureId = look.id;
    figure->setSize(kBody);
    figure->readyToRender(0, look.actions.front(), false);
    return figure;
}

CkivoCharacter* makeEffect(int action) {
    auto* figure = make<CkivoCharacter>();
    figure->setSize(kBody);
    figure->readyToRender(0, action, false);
    return figure;
}
