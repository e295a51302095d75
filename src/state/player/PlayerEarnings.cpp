#include "state/player/PlayerEarnings.h"

#include <array>

#include "core/KivoUtilityScene.h"
#include "data/levels/LevelExpManager.h"
#include "engine/Settings.h"
#include "engine/Value.h"
#include "state/ServerCalls.h"
#include "state/StoredValues.h"
#include "state/player/PlayerMoney.h"

namespace {

constexpr std::array<const char*, 8> kKeys = {"SAG", "SAE", "SAH", "SAS", "SAC1", "SAC2", "SAC3", "SAC4"};

// A small number that changes with each of the two.
int check(int first, int second) {
    constexpr int64_t kLimit = 99991;
    return static_cast<int>(((first % kLimit * 613 + second % kLimit * 8191 + 77) % kLimit + kLimit) % kLimit);
}

// In the order of the keys: the earnings, and the check values that fit them.
std::array<int, 8> withChecks(const SaveActivity& a) {
    const int first = check(a.gold, a.exp), second = check(a.hearts, a.fourth), third = check(a.gold, a.hearts);
    return {a.gold, a.exp, a.hearts, a.fourth, first, second, third, check(check(first, third), second)};
}

}  // namespace

void PlayerEarnings::saveSaveActivity(int64_t gold, int64_t exp) {
    PlayerMoney& player = *PlayerMoney::sharedData();
    player.addGold(gold);
    player.addEXP(exp);

    SaveActivity& earned = recordsActivity ? pending : deferred;
    earned.gold += static_cast<int>(gold);
    earned.exp += static_cast<int>(exp);
    storePendingActivity();
    if (!recordsActivity) return;
    ++saveActivityCount;

    const LevelExpData* row = LevelExpManager::getInstance()->getItemByLevel(player.getM_level());
    if (exp >= 1 && row && player.getM_Exp() > row->exp) server::askOwnStall();
}

void PlayerEarnings::storePendingActivity() const {
    // What was earned during a report counts, too: the game may end before its answer.
    const auto values = withChecks(pending + deferred);
    for (size_t i = 0; i < kKeys.size(); ++i) engine::settings::set(kKeys[i], encryptString(std::to_string(values[i])));
    engine::settings::flush();
}

SaveActivity PlayerEarnings::storedActivity() {
    std::array<int, 8> stored{};
    for (size_t i = 0; i < kKeys.size(); ++i) {
        const std::string text = engine::settings::text(kKeys[i]);
        if (!text.empty()) stored[i] = engine::toInt(decryptString(text, 1));
    }
    const SaveActivity activity{stored[0], stored[1], stored[2], stored[3]};
    return withChecks(activity) == stored ? activity : SaveActivity();
}
