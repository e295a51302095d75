// Work begins at a piece of furniture.
#pragma once

class Furniture;

void showSparks(const Furniture& piece);
