// Heroes as answers describe them: copies of their rows in the table, with what they have become.
#pragma once

#include <optional>

#include "core/Row.h"
#include "data/mercenary/sMERCENARY.h"

// A hero whom somebody has; none when the table lacks him. What he wears is noted, too. The last places differ: for an
// own one the enchant's gauge stands before the broken limits.
enum class HeroTail { own, borrowed };
std::optional<sMERCENARY> heroOf(Row row, HeroTail tail = HeroTail::own);

// One who has just come.
std::optional<sMERCENARY> newHero(int npcId, int localIndex);

// What a fight has taught the player's own: [hero, level or -1, experience] each.
void takeProgress(Row rows);

void takeSkillLevels(sMERCENARY& hero, Row levels);
void awaken(sMERCENARY& hero);  // with the better skills that it brings
