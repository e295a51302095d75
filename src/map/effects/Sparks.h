// Something good has happened here.
#pragma once

class Furniture;

void showSparks(const Furniture& piece);
