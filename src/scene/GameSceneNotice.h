// The notice board.
#pragma once

#include "ui/NotBuiltScreen.h"

class GameSceneNotice : public NotBuiltScreen {
public:
    explicit GameSceneNotice(bool byPlayer) : NotBuiltScreen("GameSceneNotice") {}
    void reLoad() NOT_BUILT();  // there are other notices
};
