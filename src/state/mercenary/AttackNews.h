// News about attacks on the dungeons of the world map. Their store is WorldMapDataManager.
#pragma once

struct AttackBegun {};                // the server lets the heroes go
struct AttacksChanged {};             // one has begun, has brought its reward, or is over
struct BattleLeft { int dungeon; };   // its screen has closed
