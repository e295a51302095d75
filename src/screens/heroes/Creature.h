// A monster or a pet as it stands on screens, and what shines or puffs around them.
//
//     put(makeCreature(*look), card, part(0.5, 0.3), {0.5f, 0});
#pragma once

class CkivoCharacter;
struct MonsterData;

CkivoCharacter* makeCreature(const MonsterData& look);  // idle; null without any movement
CkivoCharacter* makeEffect(int action);                 // an action without anybody in it, drawn around its middle
