// News about attacks on the dungeons of the world map. Their store is WorldMapDataManager.
#pragma once

struct AttacksChanged {};             // one has begun, has brought its reward, or is over
struct BattleLeft { int dungeon; };   // its screen has closed
