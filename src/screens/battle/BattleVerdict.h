// The notice after a battle that was not won: its title, and the gold that there is all the same.
//
//     auto* verdict = make<BattleVerdict>("text_lose", gold, Callback<>{this, &UIDungeonAttackLayer::waitForEnd});
//     add(verdict, 40);
//     verdict->showAfter(BattleVerdict::kMourning);
#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/Node.h"

class BattleVerdict : public Node {
public:
    static constexpr float kMourning = 4.2f;       // seconds, until the heroes have left the field

    BattleVerdict(const std::string& title, int gold, Callback<> confirmed);
    void showAfter(float seconds);
};
