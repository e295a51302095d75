// Short words to the player.
#pragma once

#include <string>

#include "core/Engine.h"
#include "core/NotBuilt.h"

// One text and one button, which closes it.
inline void tell(const std::string& text) NOT_BUILT();

// Two buttons. The popup has closed before `yes` is called.
inline void ask(const std::string& text, Callback<> yes) NOT_BUILT();
