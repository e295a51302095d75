// Leads the player to where a material comes from: his fields, the dungeons, the riders, the order board.
#pragma once

struct DungeonData;
struct RecipeMtrlData;

void goToMaterialSource(const RecipeMtrlData& material);

// From the workshop: to the dungeon whose prize it is, or the order board. False when nothing leads there.
bool goToCraftMaterialSource(const RecipeMtrlData& material, const DungeonData* dungeon);
