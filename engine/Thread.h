// Work on a thread of its own, which lives until the work is done.
#pragma once

#include <functional>

namespace engine {

// False when the system has no thread left: then nothing happens, and the caller counts it as a failed try.
bool startThread(std::function<void()> work);

}  // namespace engine
