/*
 * Logs at each call; the once-only guard is in the macro.
 */
#include "core/NotBuilt.h"

#include <string>

#include "engine/Log.h"

void logNotBuilt(const char* function) { engine::log(std::string("not built yet: ") + function); }
