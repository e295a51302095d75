// News about the player's clerks.
#pragma once

struct ClerkHired { int npc; };
struct ClerkFired { int cell; };            // of the list that he was chosen from
struct ClerkLoved { int clerk; bool byPlayer; };
struct ClothesAnswered { bool isBought; };  // for a clerk
struct ClerkMoved { int clerk; };             // to work or home, or he could not
