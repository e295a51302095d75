// Short words to the player.
//
//     ask(textOf("LEARN_IT", name), {popup(), [id] { learn(id); }})->setCostBar(cost);
#pragma once

#include <string>

#include "ui/dialogs/CommonPopup.h"

// One text and one button, which closes it and calls `next`.
void tell(const std::string& text, Callback<> next = {});

// Two buttons. The popup has closed before `yes` is called.
CommonPopup* ask(const std::string& text, Callback<> yes);
