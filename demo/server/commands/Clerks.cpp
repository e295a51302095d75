// The staff: hired, put to work, liked and dressed.
#include <algorithm>

#include "server/Shop.h"

namespace demo {
namespace {

// Keeps the staff as JSON rows whose columns are numbered here, and moves clerks between the
// pieces of the shop. The piece a clerk works at is not in his row: the piece holds the clerk's
// id, or -1 for nobody. So hiring, moving and dismissing have to keep both sides in step, and
// staffOf works out from the pieces who is in the shop. Guests' gifts gathered by takeGuestsGift
// are spent in like, and dress sells clothes and puts them on.
enum ClerkColumn {
    clerkId,
    clerkNpc,
    clerkName,
    clerkJob,
    clerkSex,
    clerkClothes,
    clerkLikeLevel = 10,
    clerkPoints,
    clerkInShop
};

// A waiter has no piece of his own and walks among the tables.
bool hasPlace(int64_t job) {
    constexpr int64_t waiter = 20;
    return job != waiter;
}

// Frees each piece that names this clerk, so nobody works in two places after a move.
void leaveWork(Player& player, int64_t clerk) {
    for (Value& piece : player.pieces)
        if (piece[pieceClerk] == clerk) piece[pieceClerk] = -1;
}

Value hire(Call& call) {
    const int64_t npc = call.number(1), place = call.number(7, -1);
    const TableRow& row = call.needRow("NPC", {{"npc_id", npc}});
    // The same person can be hired only once.
    for (const Value& clerk : call.player.clerks) call.need(clerk[clerkNpc] != npc);
    constexpr int64_t kTutorialEnd = 11;
    const int64_t level = call.player["level"];
    // The free hire skips the level, the number of staff and the price, but not the check above.
    const bool isFree = call.number(8) && call.player.tutorial < kTutorialEnd;   // the tutorial's
    if (!isFree) {
        call.need(level >= row.number("levelcap"));
        // With a WeaponNPC of 3 the third clerk can still be hired and the fourth is refused.
        call.need(static_cast<int64_t>(call.player.clerks.size()) <
                  call.needRow("level_cap", {{"level", level}}).number("WeaponNPC"));
        const int64_t currency = row.number("cost_type") ? inCash : inGold;
        // A negative price in the table counts as free.
        call.pay(currency, std::max<int64_t>(0, row.number(currency == inGold ? "cost_gold" : "cost_cash")));
    }
    const int64_t id = nextKey(call.player.clerks);
    const std::string name = row.text("nickname");
    const int64_t job = row.number("jobtype"), sex = row.number("gender");
    // The order must match ClerkColumn: the 1 at index 10 is the degree of liking, the 0 after it
    // the points and the last 1 the mark for being in the shop.
    call.player.clerks.append(list(id, npc, name, job, sex, list(), 0, 1, 0, "0", 1, 0, 1));
    Value* piece = call.player.piece(place);
    if (piece) (*piece)[pieceClerk] = id;
    call.allTotals = true;
    // This answer has a layout of its own and is not the stored row. A waiter counts as in the
    // shop without a piece; others only if the piece was found.
    return list(id, npc, name, job, sex, list(), "", 0, "0", piece || !hasPlace(job) ? 1 : 0, piece ? place : -1);
}

Value dismiss(Call& call) {
    call.need(findRow(call.player.clerks, call.number(1)));
    // Comes before the row is removed, so that no piece keeps the id of somebody who is gone.
    leaveWork(call.player, call.number(1));
    removeRow(call.player.clerks, call.number(1));
    return list();
}

Value putToWork(Call& call) {
    const int64_t id = call.number(1), place = call.number(2);
    Value& clerk = call.need(findRow(call.player.clerks, id));
    // A waiter's place is not looked up. For others the piece must exist, which is checked before
    // the old place is given up.
    Value* piece = hasPlace(numberOf(clerk[clerkJob])) ? &call.need(call.player.piece(place)) : nullptr;
    leaveWork(call.player, id);
    // Whoever stood at this piece before is replaced.
    if (piece) (*piece)[pieceClerk] = id;
    clerk[clerkInShop] = 1;
    return list(id, place);
}

Value sendHome(Call& call) {
    const int64_t id = call.number(1);
    Value& clerk = call.need(findRow(call.player.clerks, id));
    // The place has to be read before leaveWork wipes it out; -1 tells the game that there was
    // none.
    int64_t place = -1;
    for (const Value& piece : call.player.pieces)
        if (piece[pieceClerk] == id) place = numberOf(piece[pieceKey]);
    leaveWork(call.player, id);
    clerk[clerkInShop] = 0;
    return list(id, place);
}

// Points fill up a degree of liking; the next degree costs gold and presents. Both come under one name: the longer one
// promotes.
Value like(Call& call) {
    Value& clerk = call.need(findRow(call.player.clerks, call.number(1)));
    const int64_t degree = numberOf(clerk[clerkLikeLevel]);
    // A degree without a row of its own is full at 100 points.
    const int64_t full = call.tables.find("love_degree", {{"num", degree}}).number("max", 100);
    // Only the longer request has a fourth argument, the price.
    if (call.data.size() > 4) {
        // The highest degree has no next row, so it cannot be promoted.
        call.needRow("love_degree", {{"num", degree + 1}});
        const int64_t liked = call.needRow("NPC", {{"npc_id", numberOf(clerk[clerkNpc])}}).number("like_item");
        const int64_t price = call.needRow("love_degree", {{"num", degree}}).number("gold");
        // Present, amount and price sent by the game must agree with the tables before anything is
        // taken. The number of presents equals the points of a full degree: 50 points take 50
        // presents.
        call.need(call.number(2) == liked && call.number(3) == full && call.number(4) == price);
        call.use(material, liked, full);
        call.pay("gold", price);
        clerk[clerkLikeLevel] = degree + 1;
        clerk[clerkPoints] = 0;
    } else {
        Value& gifts = call.player.more["gifts"];
        // A negative number counts as 0, so it cannot add to the gifts.
        const int64_t given = std::max<int64_t>(0, call.number(2));
        call.need(given <= numberOf(gifts));
        gifts = numberOf(gifts) - given;
        call.answer["sdata"]["npclikegift"] = gifts;
        // Points beyond a full degree are lost: 95 and 10 more make 100 if that is the maximum.
        clerk[clerkPoints] = std::min(full, numberOf(clerk[clerkPoints]) + std::max<int64_t>(0, call.number(3)));
    }
    return list(clerk[clerkId], clerk[clerkLikeLevel], call.player.inventory);
}

// Each piece of clothing that all own from the start, and what was bought.
Value clothes(Call& call) {
    Value rows = list();
    for (const TableRow& row : call.tables.all("cloth")) {
        const int64_t kind = row.number("kind"), type = row.number("type");
        const int64_t bought = numberOf(call.player.more["clothes"][std::to_string(kind) + "/" + std::to_string(type)]);
        // Kinds of which the player has none are left out of the list.
        if (const int64_t count = bought + row.number("Default")) rows.append(list(kind, type, count));
    }
    return rows;
}

Value dress(Call& call) {
    const Value& basket = call.at(3);
    call.need(basket.isObject());
    int64_t gold = 0, cash = 0;
    for (const Value& piece : basket["trade"]) {   // [kind, type, trade, currency, count]
        if (numberOf(piece[1]) < 0) continue;      // nothing on that part
        const TableRow& row = call.needRow("cloth", {{"kind", numberOf(piece[0])}, {"type", numberOf(piece[1])}});
        call.need(numberOf(piece[4]) > 0 && row.number("buyLevel") <= call.player["level"]);
        gold += row.number("buyGold") * numberOf(piece[4]);
        cash += row.number("buyCash") * numberOf(piece[4]);
        // What is bought is entered before the equipment is checked, so new clothes can be put on
        // in the same request. The key is kind/type, as clothes reads it.
        Value& owned = call.player.more["clothes"][textOf(piece[0]) + "/" + textOf(piece[1])];
        owned = numberOf(owned) + numberOf(piece[4]);
    }
    // The sums from the table must equal those the game has shown to the player.
    call.need(gold == call.number(1) && cash == call.number(2));
    call.pay("gold", gold);
    call.pay("cash", cash);
    const auto isOwned = [&](const Value& piece) {
        const TableRow& row = call.needRow("cloth", {{"kind", numberOf(piece[0])}, {"type", numberOf(piece[1])}});
        return row.number("Default") > 0 ||
               numberOf(call.player.more["clothes"][textOf(piece[0]) + "/" + textOf(piece[1])]) > 0;
    };
    for (const Value& worn : basket["equip"]) {    // [clerk, [[part, type], ...]]
        Value& clerk = call.need(findRow(call.player.clerks, numberOf(worn[0])));
        // All parts are checked before this clerk's clothes are replaced, and the new list
        // replaces the old one entirely.
        for (const Value& piece : worn[1]) call.need(isOwned(piece));
        clerk[clerkClothes] = worn[1].isArray() ? worn[1] : list();
    }
    call.allTotals = true;
    return list();
}

// Whoever was well advised leaves a present, with as much gold as half a minute of play is worth at this level.
Value takeGuestsGift(Call& call) {
    if (call.believe(Player::things, 1) == 0) return list();
    Value& gifts = call.player.more["gifts"];
    gifts = numberOf(gifts) + 1;
    // At level 9 this asks for 30 * 10 = 300; what believe returns is paid out, not the figure
    // asked for.
    const int64_t gold = call.believe(Player::gold, 30 * (call.player["level"] + 1));
    call.player["gold"] += gold;
    return list(gold);
}

const Commands clerks{
    {"myclerk", [](Call& call) { return staffOf(call.player); }},
    {"myclerkhire", {Is::number, Is::number, Is::number, Is::number, Is::number, Is::flag, Is::number, Is::gift}, hire},
    {"myclerkfire", {Is::clerk}, dismiss},
    {"myclerkputin", {Is::clerk, Is::number}, putToWork},
    {"myclerkputout", {Is::clerk}, sendHome},
    {"addnpclikescore", {Is::clerk, Is::number, Is::count, Is::amount}, like},
    {"myclothes", clothes},
    {"myclerkdp", {Is::amount, Is::amount, Is::changes}, dress},
    {"myclerkgift", noted},
    {"myclerkrewardlike", noted},
    {"addnpcgift", takeGuestsGift},
};

}  // namespace

Value staffOf(const Player& player) {
    // Works on a copy, so the player's own rows stay as they are. Waiters keep their stored mark,
    // as no piece can tell where they are.
    Value staff = player.clerks;
    for (Value& clerk : staff)
        if (hasPlace(numberOf(clerk[clerkJob])))
            clerk[clerkInShop] = std::ranges::any_of(player.pieces, [&](const Value& piece) {
                return numberOf(piece[pieceClerk]) == numberOf(clerk[clerkId]);
            }) ? 1 : 0;
    return staff;
}

}  // namespace demo
