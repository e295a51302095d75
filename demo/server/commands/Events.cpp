// Coupons, the bonus for spending cash, reviews and rewarded films.
#include <algorithm>
#include <cctype>

#include "server/Command.h"

namespace demo {
namespace {

Value redeemCoupon(Call& call) {
    enum { unknownCode = 191, alreadyUsed = 193 };
    std::string code = call.text(2);
    std::ranges::transform(code, code.begin(), [](unsigned char letter) { return std::toupper(letter); });
    call.need(code == "WELCOME" || code == "SPARKLE", unknownCode);
    Value& used = call.player.more["coupons"][code];
    call.need(used.isNull(), alreadyUsed);
    used = 1;
    const int64_t gold = code == "WELCOME" ? 1000 : 0, cash = code == "WELCOME" ? 10 : 5;
    call.player["gold"] += gold;
    call.player["cash"] += cash;
    return list(gold, cash);
}

// A code that was typed in before the player could use it.
Value redeemPartyCode(Call& call) {
    if (call.text(1) != "PARTY" || !call.player.more["coupons"]["PARTY"].isNull()) return 0;
    call.player.more["coupons"]["PARTY"] = 1;
    call.player["cash"] += 20;
    return 1;
}

// --- The bonus for spending cash: three rewards, one after another. It runs while it has an end; then it is locked
// until the player buys cash.

Value spendingBonus(Call& call) {
    const Value& bonus = call.player.more["spending"];
    const auto number = [&](const char* name) { return bonus.isNull() ? 0 : numberOf(bonus[name]); };
    const int64_t end = number("end");
    return list(end > 0 ? 1 : -1, 0, std::to_string(end), number("spent"), number("charged"), number("taken"),
                number("lock"));
}

Value takeSpendingReward(Call& call) {
    enum { gold, furniture = 3 };
    Value& bonus = call.player.more["spending"];
    call.need(!bonus.isNull());
    const int64_t step = numberOf(bonus["taken"]) + 1;
    const TableRow& row = call.needRow("consumeBonus", {{"consumeLevel", step}});
    call.need(numberOf(bonus["spent"]) >= row.number("consumeCash"));
    const auto reward = row.numbers("reward");
    call.need(reward.size() > furniture);
    call.player["gold"] += reward[gold];
    Value& owned = call.player.owned(reward[furniture]);
    owned = numberOf(owned) + 1;
    bonus["taken"] = step;
    return list(step, reward[furniture], reward[gold]);
}

Value resetSpending(Call& call) {
    Value& bonus = call.player.more["spending"];
    bonus = Value(Json::objectValue);
    bonus["lock"] = call.number(1);
    bonus["end"] = call.number(1) ? 0 : call.now + kWeek;
    return list();
}

// Films pay a little gold a few times a day. Kind 0 asks for the counts of all kinds.
Value rewardFilm(Call& call) {
    constexpr int64_t gold = 100, filmsADay = 5;
    Value& films = call.player.more["films"];
    const int64_t today = call.now / kDay, kind = call.number(1);
    if (films["day"] != today) {
        films = Value(Json::objectValue);
        films["day"] = today;
        films["kinds"] = list(list(1, 0, 0), list(2, 0, 0));   // [kind, films today, when the last one ended]
    }
    if (kind == 0) return films["kinds"];
    Value& count = call.need(findRow(films["kinds"], kind));
    call.need(count[1] < filmsADay);
    count = list(kind, numberOf(count[1]) + 1, call.now);
    call.player["gold"] += gold;
    return list(list(gold, 0), count);
}

const Commands events{
    {"geteventreward", {Is::text, Is::text}, redeemCoupon},
    {"geteventrewardlist", [](Call&) { return list(1); }},   // an empty list would ask for a review
    {"tnkreward", noted},
    {"partyevent", {Is::text}, redeemPartyCode},
    {"cashevent_info", spendingBonus},
    {"cashevent_reward", takeSpendingReward},
    {"cashevent_reset", {Is::flag}, resetSpending},
    {"get_ad_reward", {Is::number}, rewardFilm},
    {"reviewcheck", [](Call& call) { return Value(numberOf(call.player.more["review"], 1)); }},
    {"reviewinsert", [](Call& call) {
         constexpr int wasShown = 2;
         call.player.more["review"] = wasShown;
         return list();
     }},
    {"leveleventrewardlist", noted},
    {"getuserlevelevent", [](Call&) { return list(0, 1); }},   // 1: the event is over for this player
    {"savelevelevent", noted},
};

}  // namespace
}  // namespace demo
