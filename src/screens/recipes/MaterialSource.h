// Leads the player to where a material comes from: his fields, the dungeons, the riders, the order board.
#pragma once

struct DungeonData;
struct RecipeMtrlData;

void goToMaterialSource(const RecipeMtrlData& material);

// The same for any item, by its kind in the bag: goods lead to where they are made.
void goToItemSource(int kind, int item);

// From the workshop, which names the dungeon whose prize it is: to that stage.
void goToCraftMaterialSource(const RecipeMtrlData& material, const DungeonData* dungeon);
