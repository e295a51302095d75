// Keeps a mix of many sounds within what a loudspeaker can play: turns it down before it gets too loud, and up again
// slowly. So nothing crackles, and what is quiet enough passes unchanged, a few milliseconds late.
#pragma once

#include <cstddef>
#include <vector>

namespace engine {

class Limiter {
public:
    static constexpr float kLoudest = 0.9f;  // of what can be played

    Limiter(int rate, int channels);
    void limit(float* samples, int count);   // of all channels, one after another

private:
    float m_gain = 1, m_recovery;            // its factor from moment to moment
    std::vector<float> m_gains, m_waiting;   // of the last milliseconds, in rings
    size_t m_at = 0;
    double m_sum;                            // of those gains
    size_t m_channels;
};

}  // namespace engine
