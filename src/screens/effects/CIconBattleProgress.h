// The gauge over a party table: a party that waits to be started, or one that is played.
#pragma once

#include "core/NotBuilt.h"
#include "engine/Node.h"

class CFurnitureTable;

class CIconBattleProgress : public engine::Node {
public:
    enum Kind { kPlaying = 0, kParty = 1 };

    CIconBattleProgress(int kind, CFurnitureTable* table) {}
    void progressGaugeMake(int milliseconds) NOT_BUILT();
    void setForTutorial() NOT_BUILT();
};
