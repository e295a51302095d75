/*
 * Builds the figure of a monster from its table row, starting with the first of its actions; a row
 * without actions gives null.
 */
#include "mercenary/Creature.h"

#include "data/mercenary/MonsterDataManager.h"
#include "map/animation/CkivoCharacter.h"

CkivoCharacter* makeCreature(const MonsterData& look) {
    constexpr Size kBody{50, 62.5f};
    if (look.actions.empty()) return nullptr;
    auto* figure = make<CkivoCharacter>();
    figure->M_creatureId = look.id;
    figure->setSize(kBody);
    figure->readyToRender(0, look.actions.front(), false);
    return figure;
}
