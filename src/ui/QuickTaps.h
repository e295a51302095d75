// What somebody who taps quickly may hit, before he can have seen it: see engine/TouchDispatcher.h.
#pragma once

#include "core/Engine.h"

// The window that a tapped node belongs to, or the scene. Null where there is nothing to choose: a way out, a word to
// the player with its "OK", a story, a lesson, a game of skill.
Node* windowOf(Node* tapped);
