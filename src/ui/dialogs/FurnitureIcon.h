// The picture of a piece of furniture, as lists and dialogs show it.
#pragma once

#include "core/Engine.h"

class cKivoIcon;
struct Place;

// Fetched when it is not here yet. A picture of several frames is a strip that plays; `frameTime` is in milliseconds.
// A corner of the shop looks better at each `level`, up to 3.
cKivoIcon* addFurnitureIcon(Node* parent, int image, int frames, int frameTime, float height, Place place,
                            int level = 1);
