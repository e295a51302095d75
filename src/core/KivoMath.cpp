/*
 * Gives random whole numbers within a range and fills the tables from which sine and cosine are
 * read by degree.
 */
#include "core/KivoMath.h"

#include <cmath>
#include <cstdint>

#include "engine/Random.h"

namespace {

constexpr double kRadiansPerDegree = 0.0174532925;

}  // namespace

KivoMath* KivoMath::sharedMath() {
    static auto* instance = new KivoMath;
    return instance;
}

int KivoMath::randomWithMinMax(int min, int max) {
    // Equal ends would make the span 0, and a remainder by 0 is undefined.
    if (min == max) return min;
    // With the ends turned round it still counts up from `min`.
    const int64_t span = std::abs(int64_t{max} - min);
    // For 3 and 7 the span is 4: random bits of 10 leave 2, which gives 5.
    return static_cast<int>(min + static_cast<int64_t>(engine::randomBits()) % span);
}

bool KivoMath::init() {
    createVectorMoveTable();
    return true;
}

void KivoMath::createVectorMoveTable() {
    for (size_t degree = 0; degree < m_sin.size(); ++degree) {
        m_sin[degree] = std::sin(static_cast<double>(degree) * kRadiansPerDegree);
        m_cos[degree] = std::cos(static_cast<double>(degree) * kRadiansPerDegree);
    }
}
