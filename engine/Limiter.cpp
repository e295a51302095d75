/*
 * Holds each frame back in a ring while the gain for newer ones is worked out, then scales it by
 * the average of the ring's gains, so the gain slides down before a peak leaves. Ring, sum and
 * position carry over between calls: one stream needs its own limiter, fed in order.
 */
#include "engine/Limiter.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {
namespace {

constexpr float kAhead = 0.005f;    // seconds, by which it knows what comes
constexpr float kDoubles = 0.15f;   // seconds, in which the gain doubles after a loud moment

}  // namespace

Limiter::Limiter(int rate, int channels)
    : m_recovery(std::exp2(1 / (kDoubles * static_cast<float>(rate)))),
      m_gains(static_cast<size_t>(kAhead * static_cast<float>(rate)) + 1, 1.0f),
      m_waiting(m_gains.size() * channels),
      m_sum(static_cast<double>(m_gains.size())),
      m_channels(channels) {}

void Limiter::limit(float* samples, int count) {
    for (float* const end = samples + count; samples < end; samples += m_channels) {
        // Starting here keeps the quotient below at most 1 and its divisor above 0: silence gives
        // 0.9 / 0.9 = 1, a peak of 1.8 gives 0.5.
        float loudest = kLoudest;
        for (size_t i = 0; i < m_channels; ++i) loudest = std::max(loudest, std::abs(samples[i]));
        m_gain = std::min(m_gain * m_recovery, kLoudest / loudest);
        m_sum += m_gain - std::exchange(m_gains[m_at], m_gain);
        const float gain = static_cast<float>(m_sum / static_cast<double>(m_gains.size()));
        for (size_t i = 0; i < m_channels; ++i)
            samples[i] = gain * std::exchange(m_waiting[m_at * m_channels + i], samples[i]);
        m_at = (m_at + 1) % m_gains.size();
    }
}

}  // namespace engine
