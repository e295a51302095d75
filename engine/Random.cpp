/*
 * Draws all its numbers from one generator, which starts from the system's random device and
 * repeats its sequence after a seed.
 */
#include "engine/Random.h"

#include <random>
#include <utility>

namespace engine {
namespace {

std::mt19937& source() {
    static std::mt19937 source{std::random_device{}()};
    return source;
}

}  // namespace

void seedRandom(uint32_t seed) {
    source().seed(seed);
}

uint32_t randomBits() {
    return static_cast<uint32_t>(source()());
}

int randomBetween(int low, int high) {
    if (low > high) std::swap(low, high);
    const uint64_t choices = static_cast<uint64_t>(int64_t{high} - low) + 1;
    // Scales 32 bits to the choices: from 1 to 6, half of the range gives 3, so 4.
    return static_cast<int>(low + static_cast<int64_t>(randomBits() * choices >> 32));
}

float randomPart() {
    // A float holds 24 bits exactly, so nothing rounds up to 1.
    return static_cast<float>(randomBits() >> 8) / (1 << 24);
}

}  // namespace engine
