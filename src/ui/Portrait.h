// Somebody from the waist up, in a box that hides the rest of him.
#pragma once

#include "core/Engine.h"

void addPortrait(Node* box, int npc);  // the number of the one whose clothes he wears
