// Short words to the player.
#pragma once

#include <string>

#include "core/Engine.h"

// One text and one button, which closes it.
void tell(const std::string& text);

// Two buttons. The popup has closed before `yes` is called.
void ask(const std::string& text, Callback<> yes);
