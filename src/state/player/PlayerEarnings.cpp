#include "state/player/PlayerEarnings.h"

#include <array>
#include <string>
#include <utility>
#include <vector>

#include "core/KivoStringUtils.h"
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
constexpr const char* kOwner = "SAO";   // the number of the player who has earned them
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

// Makes way for another player: what the one before has left waits under his number until he is back.
void changeOwner(const std::string& before, const std::string& now) {
    const auto aside = [](const std::string& owner) { return "SA_OF_" + owner; };
    std::vector<std::string> keys{kVector}, values;
    for (const char* part : {kAll, kSinceReport})
        for (const char* key : kKeys) keys.push_back(std::string(key) + part);
    for (const std::string& key : keys) values.push_back(engine::settings::text(key));
    engine::settings::set(aside(before), KivoStringUtils::insert(values, ","));
    values = KivoStringUtils::split(engine::settings::text(aside(now)), ',');
    values.resize(keys.size());
    for (size_t i = 0; i < keys.size(); ++i) engine::settings::set(keys[i], values[i]);
    engine::settings::remove(aside(now));
}

// Whether what is stored belongs to whoever plays now. When he has left it stays his, whatever still comes in.
bool isOwn() {
    const int64_t player = PlayerLogin::sharedData()->userID();
    const std::string before = engine::settings::text(kOwner), now = std::to_string(player);
    if (player < 0) return before.empty();
    if (!before.empty() && before != now) changeOwner(before, now);
    engine::settings::set(kOwner, now);
    return true;
}

}  // namespace

void PlayerEarnings::saveSaveActivity(int64_t gold, int64_t exp) {
    if (!isOwn()) return;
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
    if (!isOwn()) return;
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
    if (!isOwn()) return {};
    std::string& vector = PlayerLogin::sharedData()->cipherVector;
    const std::string told = std::exchange(vector, engine::settings::text(kVector, vector));
    const SaveActivity left = stored(vector == told ? kAll : kSinceReport);
    vector = told;
    return left;
}
