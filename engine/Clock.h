// The one clock that the game reads date and time from. A test can set it and move it by hand.
#pragma once

#include <cstdint>

namespace engine {

int64_t nowMicroseconds();                      // since 1970, UTC
inline int64_t nowMilliseconds() { return nowMicroseconds() / 1000; }
inline int64_t nowSeconds() { return nowMicroseconds() / 1000000; }

// From now on the clock stands at this second, and each step of the application moves it by the step's time.
void setClock(int64_t seconds);
void advanceClock(double seconds);              // of a clock that was set
void useSystemClock();

}  // namespace engine
