// Coupons, the bonus for spending cash, reviews and rewarded films.
#include <algorithm>

#include "server/Command.h"

namespace demo {
namespace {

Value redeemCoupon(Call& call) {
    enum { unknownCode = 191, alreadyUsed = 193 };
    const std::string code = call.text(2);
    call.need(code == "WELCOME" || code == "FLOUR", unknownCode);
    Value& used = call.player.more["coupons"][code];
    call.need(used.isNull(), alreadyUsed);
    used = 1;
    const int64_t gold = code == "WELCOME" ? 1000 : 0, cash = code == "WELCOME" ? 10 : 5;
    call.player["gold"] += gold;
    call.player["cash"] += cash;
    return list(gold, cash);
}

// Nobody runs the event for spenders: the first value says so, and its lock stays as the game knows it.
Value noSpendingBonus(Call& call) {
    constexpr int none = -1;
    return list(none, 0, "0", 0, 0, 0, numberOf(call.player.more["spendingLock"]));
}

// Films pay a little gold a few times a day. Kind 0 asks for the counts of all kinds.
Value rewardFilm(Call& call) {
    constexpr int64_t gold = 100, filmsADay = 5;
    Value& films = call.player.more["films"];
    const int64_t today = call.now / 86400, kind = call.number(1);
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
    {"geteventreward", redeemCoupon},
    {"geteventrewardlist", [](Call&) { return list(1); }},   // an empty list would ask for a review
    {"tnkreward", noted},
    {"partyevent", [](Call&) { return Value(0); }},
    {"cashevent_info", noSpendingBonus},
    {"cashevent_reset", [](Call& call) {
         call.player.more["spendingLock"] = call.number(1);
         return list();
     }},
    {"get_ad_reward", rewardFilm},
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
