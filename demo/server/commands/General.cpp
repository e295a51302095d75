// The oldest commands, which name their fields and whose answers say "OK" under "return".
#include <algorithm>

#include "server/Production.h"

namespace demo {
namespace {

// How dirty the shop has become since the player was here: 100 after a day, which makes him clean it all at once.
Value visit(Call& call) {
    Value& last = call.player.more["lastVisit"];
    const int64_t away = last.isNull() ? 0 : call.now - numberOf(last);
    last = call.now;
    call.answer["return"] = "OK";
    Value data(Json::objectValue);
    data["visit_term"] = std::min<int64_t>(100, away * 100 / kDay);
    data["dt"] = dateText(call.now);
    return data;
}

Value rename(Call& call) {
    const std::string name = textOf(call.request["nickname"]);
    call.need(!name.empty());
    call.player.rename(name);
    call.answer["return"] = "OK";
    return list();
}

Value agreed(Call& call) {
    call.answer["return"] = "OK";
    return list();
}

// What was earned at a level that does not rise any more. The answer tells the whole of it.
Value earn(Call& call) {
    call.player["gold"] += call.believe(Player::gold, numberOf(call.request["gold"]));
    call.player["exp"] += call.believe(Player::experience, numberOf(call.request["exp"]));
    call.answer["return"] = "OK";
    return list(call.player["gold"], call.player["exp"]);
}

// From the background. Whoever has closed the game gets his tips with the login.
Value comeBack(Call& call) {
    call.answer["return"] = "OK";
    call.answer["last_vdt"] = dateText(call.now);
    Value data(Json::objectValue);
    data["gold"] = takeTips(call);
    return data;
}

// Wings, which let the goods sell faster for a while.
Value buyWings(Call& call) {
    constexpr int64_t kPrice = 5;  // gems
    Value data(Json::objectValue);
    const bool canPay = call.player["cash"] >= kPrice;
    call.answer["return"] = canPay ? "OK" : "NOT_ENOUGH_CASH";
    if (!canPay) return data;
    call.player["cash"] -= kPrice;
    data["gold"] = call.player["gold"];
    data["cash"] = call.player["cash"];
    data["fitem_cd"] = numberOf(call.request["fitem_cd"]);
    return data;
}

// --- The guest book; "r" is 1 for a letter that was thrown away.

Value write(Call& call) {
    Value letter(Json::objectValue);
    Value& book = call.player.more["letters"];
    letter["idx"] = static_cast<int>(book.size()) + 1;
    letter["wid"] = call.request["wid"];
    letter["msg"] = call.request["msg"];
    letter["r"] = 0;
    book.append(letter);
    return agreed(call);
}
Value read(Call& call) {
    Value data(Json::objectValue);
    data["li"] = call.player.more["letters"].isNull() ? list() : call.player.more["letters"];
    call.answer["return"] = "OK";
    return data;
}
Value throwAway(Call& call) {
    for (Value& letter : call.player.more["letters"])
        if (numberOf(letter["idx"]) == numberOf(call.request["didx"])) letter["r"] = 1;
    return agreed(call);
}

Value alerts(Call& call) {
    call.answer["return"] = "OK";
    return list(list(0, 0, 0, "The town", "Gather lucky clovers for the fair!", ""));
}

const Commands general{
    {"visitterm", visit},
    {"setusernm", rename},
    {"savenoexp", earn},
    {"reinit", comeBack},
    {"purchasefitem", buyWings},
    {"gbsave", write},
    {"gblist", read},
    {"gbbatch", throwAway},
    {"getsystemalert", alerts},
};

// Their answers say no more than that all is well. The demo world keeps nothing of them: newer commands do their work.
const Commands agreedTo{
    {"addexpdp", agreed},
    {"addlicense", agreed},
    {"addlikerate", agreed},
    {"addmagicbox", agreed},
    {"addpopdeco", agreed},
    {"addpushoption", agreed},
    {"batchclothesset", agreed},
    {"batchshopdpset", agreed},
    {"changepush", agreed},
    {"checkpromotion", agreed},
    {"confirmlevelup", agreed},
    {"dmapinfo", agreed},
    {"dtileinfo", agreed},
    {"expandmap", agreed},
    {"getfslot", agreed},
    {"getrating", agreed},
    {"hangerlist", agreed},
    {"infodevicetoken", agreed},
    {"infolumoxreward", agreed},
    {"insappushdata", agreed},
    {"mlevelup", agreed},
    {"mmylist", agreed},
    {"mpurchase", agreed},
    {"myitemlist", agreed},
    {"orderablelicenses", agreed},
    {"receiveorder", agreed},
    {"refuseorder", agreed},
    {"savedp", agreed},
    {"saveext", agreed},
    {"savefslot", agreed},
    {"savegoldkey", agreed},
    {"saveorder", agreed},
    {"savepopdesigner", agreed},
    {"savestaff", agreed},
    {"saveviewerdata", agreed},
    {"setlumoxinvite", agreed},
    {"setlumoxreward", agreed},
    {"uinfo", agreed},
    {"vset", agreed},
};

}  // namespace
}  // namespace demo
