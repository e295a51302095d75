// Random numbers that a test can seed.
#pragma once

#include <cstdint>

namespace engine {

void seedRandom(uint32_t seed);
uint32_t randomBits();                          // 32 of them
int randomBetween(int low, int high);           // both ends included; in either order
float randomPart();                             // from 0 up to, not including, 1

}  // namespace engine
