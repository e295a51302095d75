// The picture of a piece of furniture, as lists and dialogs show it.
#pragma once

#include "core/Engine.h"

class cKivoIcon;
struct Place;

// Fetched when it is not here yet. A picture of several frames is a strip that plays; `frameTime` is in milliseconds.
cKivoIcon* addFurnitureIcon(Node* parent, int image, int frames, int frameTime, float height, Place place);
