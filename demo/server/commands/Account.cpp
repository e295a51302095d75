// Entering the game, and who the player is.
#include <algorithm>

#include "server/Attendance.h"
#include "server/Neighbours.h"
#include "server/Packages.h"
#include "server/PlayerStates.h"
#include "server/Production.h"
#include "server/Shop.h"

namespace demo {
namespace {

enum { noName = 1, noPlayerYet = 5, nameTaken = 7 };

constexpr int renameTicket = 997;

// The entries carry no names and are told apart by position alone, so the zeros must keep their
// places and nothing may be inserted between them. The player needs a ground floor, or at(0)
// throws.
Value userList(const Player& player, int64_t now) {
    const auto money = [&](const char* name) {
        // Looked up with find because the player is const here; money that he never had reads as
        // 0.
        const auto found = player.wallet.find(name);
        return found == player.wallet.end() ? 0 : found->second;
    };
    const auto places = [&](const char* name, int64_t atFirst) {
        // A missing or smaller number gives way to the one at the start: without "heroRoom" there
        // are 10 places, with 15 stored there are 15.
        return std::max(atFirst, numberOf(player.more[name]));
    };
    const int64_t nextArenaPoint = numberOf(player.more["arena"]["nextPoint"]);
    const int64_t gifts = numberOf(player.more["gifts"]), mercenarySlots = places("heroPlaces", 5),
                  mercenaryInventory = places("heroRoom", 10);
    return list(std::to_string(player.id), money("gold"), money("cash"), money("level"), money("exp"), 0, 0,
                player.floors.at(0).level, 0, 0, std::max<int64_t>(1, numberOf(player.more["episode"])), money("heart"),
                gifts, std::max<int64_t>(1, numberOf(player.more["story"])), mercenarySlots, mercenaryInventory,
                player.tutorial, 0, money("ap"), player.lastApTime, money("pvpap"),
                nextArenaPoint > 0 ? nextArenaPoint - Player::kArenaRecharge : now, money("pvpcoin"), money("conap"));
}

int hasNewGuestNotes(const Player& player) { return player.more.isMember("guestBookRead") ? 0 : 1; }

Value init(Call& call) {
    // A read-only view of the same player, not a copy. What the steps below change, such as tips
    // and corners, therefore shows in the answer, and they have to come before describeShop and
    // userList.
    const Player& player = call.player;
    call.need(!player.isNew, noPlayerYet);
    call.player.nextArenaPoint(call.now);
    call.player.more["entered"] = call.now;
    takeTips(call);
    startCorners(call);
    call.answer["db"] = "1";
    Value data = describeShop(player);
    data["sesskey"] = call.session;
    data["user"] = userList(player, call.now);
    data["invitecnt"] = numberOf(player.more["invitations"]["sent"]);
    data["friendreward"] = list();
    constexpr int64_t forFriends = 3;   // the first rewards; the others are for invitations
    // The stored steps are member names, so they are texts. Step 5 is sent as 2, while steps 1 to
    // 3 are left out.
    for (const std::string& step : player.more["goalRewards"].getMemberNames())
        if (numberOf(step) > forFriends) data["friendreward"].append(numberOf(step) - forFriends);
    data["buy_exp_log"] = player.more["experienceBought"];
    data["mercboostendtime"] = numberOf(player.more["lessonsEnd"]);
    // Kinds of money that the wallet does not hold are left out of the answer instead of being
    // sent as 0.
    for (const char* money : {"fame", "ticket", "ticket2", "gacha_ticket", "ticket3"})
        if (const auto found = player.wallet.find(money); found != player.wallet.end()) data[money] = found->second;
    data["orderhelp"] = countToday(call, "helpAsked");
    data["orderexpand"] = 0;
    data["gbnew"] = hasNewGuestNotes(player);
    data["giftcnt"] = player.more["posts"].size();
    constexpr int knowsHisWay = 6;  // before that level nobody is offered anything
    // 1 as long as no order was credited and the level is at least 6.
    data["buyfirst"] = player.more["creditedOrders"].isNull() && player.wallet.at("level") >= knowsHisWay ? 1 : 0;
    for (const char* grade : {"order_grade", "order_inven", "inven_grade", "equipinven_grade"})
        data[grade] = numberOf(player.more[grade]);
    describeAttendance(call, data);
    data["webeventinfo"] = list(1);
    data["payitemurl"] = call.files + "/Package_Image/";
    data["package2"] = packageCounters(call);
    data["sakey"] = player.activityKey();
    return data;
}

// The shop of a neighbour, or the player's own on the way home.
Value visit(Call& call) {
    const int64_t member = call.number(1);
    const Neighbour* host = neighbour(member);
    // A number that is no neighbour's is accepted only if it is the player's own, so below this
    // line a missing host means that he is at home.
    call.need(host || member == call.player.id);
    const Player& player = host ? shopOf(*host, call.now) : call.player;
    Value data = describeShop(player);
    data["user"] = userList(player, call.now);
    data["clerk"] = staffOf(player);
    data["recipe"] = player.recipes;
    data["gbnew"] = host ? 0 : hasNewGuestNotes(player);
    // As on their cards; he is one of them.
    data["todaycnt"] = host ? guestsToday(*host, call.now) + 1 : visitorsToday(player, call.now);
    return data;
}

void checkName(Call& call, const std::string& name) {
    constexpr int64_t longest = 10;   // letters, which may have several bytes
    constexpr size_t shortest = 3;    // bytes: one letter of some scripts says as much as three of others
    constexpr int tooShort = 1907231038;
    call.need(name.size() >= shortest, tooShort);
    // In UTF-8 the bytes after a letter's first begin with the bits 10 and are not counted. "Zoë"
    // has four bytes but three letters, and a single letter of three bytes is long enough for the
    // check above.
    const int64_t letters = std::ranges::count_if(name, [](char byte) { return (byte & 0xc0) != 0x80; });
    call.need(isSeen(name), noName);
    call.need(letters <= longest, nameTaken);
    // Only names with equally many bytes can collide, so "Anna" does not stand in the way of
    // "Ann".
    for (const Neighbour& other : everybody())
        call.need(other.name.size() != name.size() || !isFoundBy(other.name, name), nameTaken);
}

// This only checks and reserves nothing, which is why changeNickname and addAccount check the name
// again.
Value checkNickname(Call& call) {
    checkName(call, call.text(0));
    return list();
}

Value changeNickname(Call& call) {
    // The name is checked before the ticket is used, so that a refused name does not cost one.
    checkName(call, call.text(1));
    call.use(ticket, renameTicket, 1);
    call.player.rename(call.text(1));
    return list();
}

Value addAccount(Call& call) {
    call.need(call.player.isNew);
    checkName(call, call.text(1));
    // The next line replaces the whole player, so his luck has to be carried over by hand, and
    // isNew and the name can be set only afterwards.
    const auto luck = call.player.luck;
    call.player = playerIn("new", call.now);
    call.player.luck = luck;
    call.player.isNew = false;
    call.player.name = call.text(1);
    return list();
}

// What was earned on the floor, sent by itself. One report holds texts, a stack of them numbers; hearts come last.
Value saveActivity(Call& call) {
    Player& player = call.player;
    // Reports differ in length, so the hearts are found from the end and not at a fixed place.
    const int64_t hearts = call.number(static_cast<int>(call.data.size()) - 1);
    player["gold"] += call.believe(Player::gold, call.number(1));
    player["exp"] += call.believe(Player::experience, call.number(2));
    // The smaller of the reported number and the believed one counts, so 50 reported and 20
    // believed add 20. Hearts may also be lost: -5 on a stock of 3 ends at 0, not below.
    player["heart"] = std::max<int64_t>(0, player["heart"] + std::min(hearts, call.believe(Player::hearts, hearts)));
    return player.activityKey();
}

// A milestone of the guided tutorial, with the reward that its table names.
Value setTutorial(Call& call) {
    enum { gold = 1, experience = 2 };
    Player& player = call.player;
    // An older milestone that arrives late does not set the tutorial back.
    player.tutorial = std::max(player.tutorial, call.number(1));
    const int64_t paidUntil = numberOf(player.more["paidLessons"]);
    // Milestones are paid in rising order: once 7 is paid, 5 brings nothing either. A report
    // without an amount leaves the mark as it was, so the same milestone can still be paid later.
    if (call.number(3) > 0 && call.number(1) > paidUntil) {   // a report that comes again is paid once
        player.more["paidLessons"] = call.number(1);
        if (call.number(2) == gold) player["gold"] += call.believe(Player::gold, call.number(3));
        if (call.number(2) == experience) player["exp"] += call.believe(Player::experience, call.number(3));
    }
    return list();
}

// Here exitgame deletes nothing. It only sets isNew, after which init refuses; rejoingame clears
// it again with everything kept, whereas addaccount, which requires isNew, puts a fresh player in
// the old one's place.
const Commands account{
    {"getnewsid", [](Call& call) { return list(std::to_string(call.player.id)); }},
    {"init", init},
    {"finit", {Is::person}, visit},
    {"check_firebase_token", [](Call& call) { return list("", "", std::to_string(call.player.id)); }},
    {"firebase_link_check", [](Call& call) { return list("demo-sign-in"); }},
    {"swap_firebase_id", noted},
    {"socialidlink", {Is::text}, [](Call& call) { return Value(std::to_string(call.player.id)); }},
    {"chknickname", checkNickname},
    {"change_nickname", {Is::text}, changeNickname},
    {"addaccount", {Is::text}, addAccount},
    {"searchlastplay", noted},
    {"linkplatform", noted},
    {"exitgame", [](Call& call) { return call.player.isNew = true, list(); }},
    {"rejoingame", [](Call& call) { return call.player.isNew = false, list(); }},
    {"saveactivity", {Is::amount, Is::amount, Is::rest}, saveActivity},
    {"set_tutorial", {Is::number, Is::number, Is::amount}, setTutorial},
    {"storystepupdate", {Is::number, Is::number}, [](Call& call) {
         // Both are stored as they are sent, even when they go back; userList reports at least 1
         // for each.
         call.player.more["episode"] = call.number(1);
         call.player.more["story"] = call.number(2);
         return list();
     }},
    {"userbaseinfo", [](Call& call) { return list(call.player["gold"], call.player["cash"]); }},
};

}  // namespace

}  // namespace demo
