#include "state/player/PlayerEarnings.h"

#include <array>
#include <string>
#include <utility>

#include "data/levels/LevelExpManager.h"
#include "engine/Settings.h"
#include "engine/Value.h"
#include "state/ServerCalls.h"
#include "state/StoredValues.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerMoney.h"

namespace {

constexpr std::array<const char*, 8> kKeys = {"SAG", "SAE", "SAH", "SAS", "SAC1", "SAC2", "SAC3", "SAC4"};
constexpr const char* kVector = "SAV";  // which they are enciphered with
// After the keys: all that the server may not know of, and what it can't know of, for it came after the last report.
constexpr const char *kAll = "", *kSinceReport = "_SINCE";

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

void store(const SaveActivity& activity, const char* part) {
    const auto values = withChecks(activity);
    for (size_t i = 0; i < kKeys.size(); ++i)
        engine::settings::set(std::string(kKeys[i]) + part, encryptString(std::to_string(values[i])));
}

SaveActivity stored(const char* part) {
    std::array<int, 8> values{};
    for (size_t i = 0; i < kKeys.size(); ++i) {
        const std::string text = engine::settings::text(std::string(kKeys[i]) + part);
        if (!text.empty()) values[i] = engine::toInt(decryptString(text, 1));
    }
    const SaveActivity activity{values[0], values[1], values[2], values[3]};
    return withChecks(activity) == values ? activity : SaveActivity();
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
    store(pending + deferred, kAll);
    store(deferred, kSinceReport);
    engine::settings::set(kVector, PlayerLogin::sharedData()->cipherVector);
    engine::settings::flush();
}

SaveActivity PlayerEarnings::storedActivity() {
    return stored(kAll);
}

SaveActivity PlayerEarnings::unreportedActivity() {
    std::string& vector = PlayerLogin::sharedData()->cipherVector;
    const std::string told = std::exchange(vector, engine::settings::text(kVector, vector));
    const SaveActivity left = stored(vector == told ? kAll : kSinceReport);
    vector = told;
    return left;
}
