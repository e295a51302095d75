// Somebody from the waist up, in a box that hides the rest of him.
#pragma once

#include "core/Engine.h"

// `npc` is the number of the one whose clothes he wears.
void addPortrait(Node* box, int npc, bool mirrored = true);
