// Pieces that work for a while and then pay: play zones and the shop in the shop.
#include <algorithm>

#include "server/Shop.h"

namespace demo {
namespace {

// Runs two sorts of pieces that earn over time, keeping all their progress in the piece's own
// state. A play zone goes from idle to working in start, to done in finish and back to idle in
// collect, each step checking the stage it finds. A shop corner has no stages, only a level and
// the time its next earnings are due, which collectCorner moves on when it pays. startCorners
// gives that time to corners that have none yet.
enum ZoneState { zoneStage, zoneSeconds, zoneSince, zonePassword };
enum { working = 0, done = 1, idle = -1 };

// Answers a reference to the state alone, so a handler that assigns to it changes the player's
// piece and leaves its other columns as they are.
Value& needZone(Call& call) {
    Value& zone = call.need(call.player.piece(call.number(1)));
    call.need(zone[pieceKind] == 53);
    return zone[pieceState];
}

// What it takes and gives.
const TableRow& dealOf(Call& call) {
    // The piece is followed here without a check, so needZone has to come first in each handler.
    return call.needRow("SISItems2", {{"ObjectNum", numberOf((*call.player.piece(call.number(1)))[pieceType])}});
}

Value start(Call& call) {
    Value& zone = needZone(call);
    const TableRow& deal = dealOf(call);
    call.need(zone[zoneStage] == idle && call.number(2) == deal.number("playtime"));
    // A deal may ask for up to three items, and a type of 0 or less marks an unused place.
    for (const std::string item : {"Req_Item1_", "Req_Item2_", "Req_Item3_"})
        if (const int64_t type = deal.number(item + "Type"); type > 0)
            call.use(static_cast<int>(type), deal.number(item + "ID"), deal.number(item + "Count"));
    // The order must follow ZoneState. The start is kept as text, which finish reads back as a
    // number, and the password is carried over because the whole state is replaced.
    zone = list(working, call.number(2), std::to_string(call.now), numberOf(zone[zonePassword]));
    return list(call.now, call.player.inventory);
}

Value finish(Call& call) {
    Value& zone = needZone(call);
    constexpr int64_t hour = 3600;
    const int64_t left = numberOf(zone[zoneSince]) + numberOf(zone[zoneSeconds]) - call.now;
    call.need(zone[zoneStage] != idle);
    // A zone that is already done skips this part, so finishing it again costs nothing.
    if (zone[zoneStage] == working) {
        // Going early costs at least one gem for each full hour left, and never less than one:
        // with 9000 seconds left, 2 gems are enough.
        call.need(left <= kClocksApart ||
                  call.number(2) >= std::max<int64_t>(1, left / hour));  // asked for a little earlier
        call.pay("cash", call.number(2));
    }
    zone[zoneStage] = done;
    return list();
}

Value collect(Call& call) {
    Value& zone = needZone(call);
    if (zone[zoneStage] != idle) {                   // a request that comes again gets nothing
        const TableRow& deal = dealOf(call);
        const int64_t item = deal.number("Reward_Item"), count = deal.number("Reward_Item_Count");
        // Help adds one item, but a deal that gives no item gets none through help either.
        const int64_t withHelper = count > 0 ? count + 1 : 0;
        call.need(zone[zoneStage] == done && (call.number(6) == count || call.number(6) == withHelper));
        Value help;
        // Taking the note out of the list makes a help count for one collection only.
        const bool wasHelped = call.player.more["helpedTables"].removeMember(std::to_string(call.number(1)), &help);
        // A negative number in the table counts as nothing, so a reward cannot lower what the
        // player has.
        call.player["gold"] += std::max<int64_t>(0, deal.number("reward_balloon"));
        call.player["exp"] += std::max<int64_t>(0, deal.number("reward_EXP"));
        // With a count of 3, a noted help gives 4 even if the request says 3.
        const int64_t given = wasHelped ? withHelper : call.number(6);   // the game forgets a help that is over
        if (count > 0) call.player.add(static_cast<int>(deal.number("Reward_Item_Type")), item, given);
    }
    // This also runs for a zone that was idle before, which leaves it idle, and the password
    // stays.
    zone = list(idle, -1, "-1", numberOf(zone[zonePassword]));
    return call.player.inventory;
}

Value setPassword(Call& call) {
    needZone(call)[zonePassword] = call.number(2);
    return list();
}

constexpr int64_t kBestCorner = 3;

const TableRow& earningsOf(const Call& call, const Value& corner) {
    return call.tables.find("SISItems", {{"ObjectNum", numberOf(corner[pieceType])}});
}

int64_t nextEarnings(const Call& call, const Value& corner) {
    constexpr int64_t hour = 3600;
    // Time is in hours, with 1 to fall back on: a row with 4 is due 14400 seconds from now.
    return call.now + earningsOf(call, corner).number("Time", 1) * hour;
}

// A corner pays more with each of its levels, every so many hours.
Value collectCorner(Call& call) {
    enum { inGold, inExperience };
    Value& corner = call.need(call.player.piece(call.number(1)));
    call.need(corner[pieceKind] == cornerKind);
    Value& state = corner[pieceState];
    const TableRow& row = earningsOf(call, corner);
    // The level is held between 1 and 3 because it becomes part of the column name, Award_1 to
    // Award_3.
    const int64_t kind = row.number("Award_type", inGold),
                  level = std::clamp<int64_t>(numberOf(state[cornerLevel]), 1, 3);
    const bool due = numberOf(state[cornerDue]) <= call.now + kClocksApart;   // a request that comes again gets nothing
    const int64_t amount = due ? row.number("Award_" + std::to_string(level)) : 0;
    // The next time counts from now and not from the old due time, so a corner left alone for days
    // pays once.
    if (due) state[cornerDue] = nextEarnings(call, corner);
    call.player[kind == inGold ? "gold" : "exp"] += amount;
    return list(kind, amount, state[cornerDue]);
}

Value improveCorner(Call& call) {
    for (Value& corner : call.player.pieces) {
        // The request names the type and not the piece, so the first corner of that type is the
        // one improved.
        if (corner[pieceKind] != cornerKind || corner[pieceType] != call.number(1)) continue;
        Value& level = corner[pieceState][cornerLevel];
        const int64_t old = std::max<int64_t>(1, numberOf(level));
        call.need(old < kBestCorner);
        const TableRow& row = call.needRow("SISItems", {{"ObjectNum", call.number(1)}});
        // The recipes asked for are those of the level being left: going from 1 to 2 reads
        // upgrd_recipe1, and all of them must be in the book.
        for (const int64_t recipe : row.numbers("upgrd_recipe" + std::to_string(old)))
            call.need(findRow(call.player.recipes, recipe));
        level = old + 1;
        return list(level);
    }
    call.refuse();
}

const Commands playZone{
    {"playzoneworking", {Is::piece, Is::seconds}, start},
    {"playzoneworkdone", {Is::piece, Is::amount}, finish},
    {"playzonecollect", {Is::piece, Is::amount, Is::amount, Is::number, Is::number, Is::count}, collect},
    {"playzonepwd", {Is::piece, Is::number}, setPassword},
    {"shopitemcollect", {Is::piece}, collectCorner},
    {"shopitemlevelup", {Is::number}, improveCorner},
};

}  // namespace

void startCorners(Call& call) {
    // A negative time means that the corner has not started. Corners already counting are left
    // alone, so calling this again does not delay them.
    for (Value& piece : call.player.pieces)
        if (piece[pieceKind] == cornerKind && numberOf(piece[pieceState][cornerDue]) < 0)
            piece[pieceState][cornerDue] = nextEarnings(call, piece);
}

}  // namespace demo
