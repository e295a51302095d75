// Something good has happened here.
#pragma once

#include "core/Engine.h"

class Furniture;

void showSparks(const Furniture& piece);
void showSparks(Point at, int floor);              // on the map
