// Short words to the player.
#pragma once

#include <string>

#include "core/NotBuilt.h"

// One text and one button, which closes it.
inline void tell(const std::string& text) NOT_BUILT();
