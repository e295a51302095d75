// Somebody who looks out from behind the left edge of a window, and moves his eyes and his mouth. The numbers are those
// of the quest figures.
#pragma once

#include "core/Engine.h"

void addSpeaker(Node* window, int figure);
