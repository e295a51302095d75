// The world map: dungeons open, heroes go there and come back with what they have found.
#include <algorithm>

#include "server/Achievements.h"
#include "server/Heroes.h"
#include "server/Reward.h"

namespace demo {
namespace {

// Heroes are sent to dungeons, and what they bring back is checked against the tables and paid.
// Two objects in the player's data carry this, both with the dungeon's ID as key: the opened
// dungeons, which stay, and the attacks, which last from attack to end. attack sets the heroes to
// work and writes the attack; complete pays for it and marks it as rewarded; end frees the heroes
// and deletes it. So complete has to come before end, or it finds no attack to pay for. sweep does
// without an attack and pays for one or ten visits at once.
enum { won = 1, lost = 2 };
// The places for the player's own heroes. A deck may be longer, but only these are held against
// his heroes and remembered.
constexpr size_t ownPlaces = 3;

// {id: {cleared, slots, deck, pet}} and {id: {deck, end, won, rewarded, pet}}
Value& openOnes(Player& player) { return player.more["dungeons"]; }
Value& attacks(Player& player) { return player.more["attacks"]; }

const TableRow& rowOfDungeon(Call& call, int64_t id) { return call.needRow("Dungeon", {{"ID", id}}); }
int64_t timesCleared(Player& player, int64_t id) { return numberOf(openOnes(player)[std::to_string(id)]["cleared"]); }

Value& needDungeon(Call& call, int64_t id) {
    // This has to come before the lookup, because [] on a Json object that can be changed would
    // add an empty entry for an unknown ID.
    call.need(openOnes(call.player).isMember(std::to_string(id)));
    return openOnes(call.player)[std::to_string(id)];
}
Value& needAttack(Call& call, int64_t id) {
    call.need(attacks(call.player).isMember(std::to_string(id)));
    return attacks(call.player)[std::to_string(id)];
}

// Numbers travel as texts here, but for those of the deck on its way.
Value worldMap(Call& call) {
    Value open = list(), running = list();
    const auto text = [](const Value& number) { return std::to_string(numberOf(number)); };
    // Constant copies, so that reading a missing key gives null and adds nothing to the player's
    // data.
    const Value dungeons = openOnes(call.player), away = attacks(call.player);
    for (const std::string& id : dungeons.isObject() ? dungeons.getMemberNames() : std::vector<std::string>()) {
        const Value& one = dungeons[id];
        open.append(list(id, text(one["cleared"]), text(one["slots"]), text(one["deck"][0]), text(one["deck"][1]),
                         text(one["deck"][2]), "", "", "", "", text(one["pet"])));
    }
    for (const std::string& id : away.isObject() ? away.getMemberNames() : std::vector<std::string>()) {
        const Value& one = away[id];
        const auto place = [&](int i) { return numberOf(one["deck"][i], -1); };
        running.append(list(id, id, place(0), place(1), place(2), place(3), text(one["end"]), text(one["won"]),
                            text(one["rewarded"]), one["pet"]));
    }
    return list(open, running);
}

Value open(Call& call) {
    for (const Value& id : call.rows(1)) {
        const TableRow& row = rowOfDungeon(call, numberOf(id));
        // -1 means that no other dungeon has to be cleared first.
        const int64_t before = row.number("PreDungeon", -1);
        call.need(call.player["level"] >= row.number("Level") &&
                  (before == -1 || timesCleared(call.player, before) > 0));
        Value& dungeon = openOnes(call.player)[std::to_string(numberOf(id))];
        // A dungeon that is open already keeps its visits, places and deck when it is asked for
        // again.
        if (!dungeon.isNull()) continue;
        dungeon["cleared"] = 0;
        dungeon["slots"] = 1;
        // -1 is an empty place, and for the pet it means that none goes along.
        dungeon["deck"] = list(-1, -1, -1);
        dungeon["pet"] = -1;
    }
    return list();
}

// Places of the deck: bought, or opened by visits.
int64_t openPlaces(const Value& dungeon, const TableRow& row) {
    // The result is not stored here. "slots" changes only when a place is bought or claimed in
    // complete.
    const int64_t visits = numberOf(dungeon["cleared"]);
    int64_t places = numberOf(dungeon["slots"]);
    // The two steps build on each other. With limits of 5 and 20 visits, 20 visits lead from 1
    // place to 2 and on to 3 in one call, and somebody who bought the second place gets the third
    // at 20 as well.
    if (places == 1 && visits >= row.number("Slot2Unlock")) places = 2;
    if (places == 2 && visits >= row.number("Slot3Unlock")) places = 3;
    return places;
}

Value openSlot(Call& call) {
    Value& dungeon = needDungeon(call, call.number(1));
    // Counts places opened by visits too, so that nobody buys one that he has already.
    const int64_t slots = openPlaces(dungeon, rowOfDungeon(call, call.number(1)));
    call.need(slots < static_cast<int64_t>(ownPlaces));
    const int64_t price = rowOfDungeon(call, call.number(1)).number(slots == 1 ? "Slot2UnlockCash" : "Slot3UnlockCash");
    // The game sends the price that it has shown, and it must be the one in the table.
    call.need(call.number(2) == price);
    call.pay("cash", price);
    dungeon["slots"] = slots + 1;
    return list();
}

void payForVisits(Call& call, const TableRow& row, bool withCash, int64_t visits = 1) {
    call.pay(withCash ? "cash" : "ap", visits * row.number(withCash ? "CashEnter" : "ItemCount"));
}

// They are ready for the next time.
void rememberDeck(Value& dungeon, const Value& deck) {
    // A shorter deck is filled up with -1, a longer one is cut after the third place.
    for (Json::ArrayIndex i = 0; i < ownPlaces; ++i) dungeon["deck"][i] = i < deck.size() ? deck[i] : Value(-1);
}

Value attack(Call& call) {
    const int64_t id = call.number(1), cash = call.number(6), pet = call.number(9, -1);
    const TableRow& row = rowOfDungeon(call, id);
    Value& dungeon = needDungeon(call, id);
    // Each dungeon can have one attack at a time, since its ID is the key.
    call.need(!attacks(call.player).isMember(std::to_string(id)));
    call.need(call.number(2) == row.number("AttackTime"));
    const Value deck = call.rows(5);
    int64_t places = 0, heroes = 0;
    for (Json::ArrayIndex i = 0; i < deck.size(); ++i) {
        const int64_t hero = numberOf(deck[i], -1);
        heroes += hero != -1;
        // Entries behind the own places count as heroes who go, but they are neither looked up nor
        // set to work, and they take none of the open places.
        if (hero == -1 || i >= ownPlaces) continue;
        ++places;
        // A reference, so that the marks below reach the hero himself.
        Value& one = needHero(call, hero);
        call.need(numberOf(one[heroWorking]) == 0 && numberOf(one[heroArranged]) == 1 && !isLent(call, hero));
        one[heroWorking] = 1;   // so that nobody stands there twice
        one[heroEnd] = std::to_string(call.now + row.number("AttackTime"));
    }
    call.need(heroes > 0 && places <= openPlaces(dungeon, row));
    // A pet goes with one attack at a time. -1 is no pet and may occur in several.
    for (const Value& other : attacks(call.player)) call.need(pet == -1 || numberOf(other["pet"], -1) != pet);
    // Either nothing, and the visit is paid in "ap", or exactly the price in the table.
    call.need(cash == 0 || cash == row.number("CashEnter"));
    payForVisits(call, row, cash > 0);

    Value& running = attacks(call.player)[std::to_string(id)];
    running["deck"] = deck;
    running["end"] = call.now + row.number("AttackTime");
    // How the fight ends is told at the start; complete writes it again from the outcome that it
    // gets.
    running["won"] = call.number(8) != 0;
    running["rewarded"] = 0;
    running["pet"] = pet;
    // The deck is noted in the dungeon as well, because end deletes the attack and its deck with
    // it.
    rememberDeck(dungeon, deck);
    dungeon["pet"] = pet;
    return list(list(id, running["end"]), call.player.inventory);
}

// The game has drawn what was found: each thing [code, number, -] must lie in the dungeon's box, and a pet at most
// doubles the money.
void payFinds(Call& call, const TableRow& row, int64_t gold, int64_t exp, const Value& finds, int64_t runs) {
    constexpr int mostFinds = 20, foundGear = 3;
    // The limits grow with the visits: at 300 gold a visit, ten visits may bring up to 2 * 10 *
    // 300 = 6000.
    call.need(gold >= 0 && gold <= 2 * runs * row.number("Gold") && exp >= 0 && exp <= 2 * runs * row.number("EXP"));
    call.need(static_cast<int64_t>(finds.size()) <= mostFinds * runs);
    call.player["gold"] += gold;
    call.player["exp"] += exp;
    // Has to follow the new experience, or the level would lag behind it.
    riseInLevel(call.player, call.tables);
    for (const Value& find : finds) {
        const int64_t what = numberOf(find[1]), count = numberOf(find[2]);
        // Type1 is the thing and Type2 the most of it that one visit yields. Something that is not
        // in this dungeon's box has no row here and is refused.
        const TableRow& inside = call.needRow("BoxItems", {{"BoxID", row.number("Reward")}, {"Type1", what}});
        call.need(count > 0 && count <= runs * inside.number("Type2"));
        if (numberOf(find[0]) == foundGear) {
            addGear(call.player, what, count);
        } else {
            // What is not gear goes to the inventory under the kind from its own row, or as
            // material if the row names none.
            const TableRow& thing = call.needRow("recipe_mtrl", {{"mtrlNum", what}});
            call.player.add(static_cast<int>(thing.number("kind", material)), what, count);
        }
    }
}

void payTickets(Call& call, int64_t plain, int64_t better, int64_t runs) {
    // At most three plain tickets and one better ticket for each visit.
    call.need(plain >= 0 && plain <= 3 * runs && better >= 0 && better <= runs);
    call.player["ticket"] += plain;
    call.player["ticket2"] += better;
}

Value progress(Call& call, const Value& deck, int64_t exp) {
    Value rows = list();
    // Empty places and heroes whom findHero does not find get no row, so the answer can be shorter
    // than the deck.
    for (const Value& key : deck)
        if (Value* hero = findHero(call.player, numberOf(key, -1))) {
            // Must come before the row is made, which tells level and experience after the lesson.
            teachByPractice(call, *hero, exp);
            rows.append(list(key, (*hero)[heroLevel], (*hero)[heroExp]));
        }
    return rows;
}

// A pet that goes along cheers the heroes on.
int64_t cheered(int64_t exp, const std::string& percent) {
    constexpr int64_t most = 60;
    // With 200 experience, "25" gives 250. "90" is cut to 60 and gives 320, and a text without a
    // number adds nothing.
    return exp + exp * std::clamp<int64_t>(std::atoi(percent.c_str()), 0, most) / 100;
}

// Whoever has sent the master of a place to bed hears from Mina what comes next.
void praise(Call& call, const TableRow& row) {
    constexpr int64_t masters = 4, hardest = 3;
    if (row.number("Order") != masters) return;
    const std::string place = call.needRow("StageMap", {{"ID", row.number("Stage")}}).text("Name");
    // The master is found by number: for dungeon 7 it is monster 71.
    const std::string master = call.needRow("Monster", {{"ID", 10 * row.number("ID") + 1}}).text("Name");
    const char* const next[] = {"Now \"Normal\" waits there.", "Now \"Hard\" waits there.", "Nobody is left there!"};
    // Difficulty 1 to 3 becomes 0 to 2, and values outside are drawn in, so that next is not read
    // past its end. The gift grows with it: 3, 6 or 9.
    const auto difficulty = static_cast<size_t>(std::clamp<int64_t>(row.number("Difficulty"), 1, hardest) - 1);
    sendPost(call, cashReward, std::to_string(3 * (difficulty + 1)), "Mina: " + place + " is safe!",
             master + " is in bed. " + next[difficulty]);
}

Value complete(Call& call) {
    const int64_t id = call.number(1), outcome = call.number(6);
    const TableRow& row = rowOfDungeon(call, id);
    Value &running = needAttack(call, id), &dungeon = needDungeon(call, id);
    // An attack is paid once: "rewarded" is set further down and stays until end deletes the
    // attack.
    call.need(numberOf(running["rewarded"]) == 0 && (outcome == won || outcome == lost));
    constexpr int64_t lostPart = 5;   // of the gold, and nothing else but tickets
    // After a defeat the game may report up to a fifth of the gold, 100 of 500, but no experience
    // and no finds.
    call.need(outcome == won ||
              (call.number(2) <= row.number("Gold") / lostPart && call.number(3) == 0 && call.rows(4).empty()));
    payFinds(call, row, call.number(2), call.number(3), call.rows(4), 1);
    payTickets(call, call.number(8), call.number(9), 1);
    // visits counts this one already, while openPlaces still goes by the stored number. With 4
    // visits and a limit of 5, slots is 1 and visits is 5, so the second place can be claimed
    // right now.
    const int64_t visits = numberOf(dungeon["cleared"]) + 1, slots = openPlaces(dungeon, row);
    if (call.number(5)) {   // one that was lost counts for it, too
        call.need(slots < static_cast<int64_t>(ownPlaces) &&
                  visits >= row.number(slots == 1 ? "Slot2Unlock" : "Slot3Unlock"));
        dungeon["slots"] = slots + 1;
    }
    if (outcome == won) {
        // Only a victory is stored, so a lost visit helps with the place above but does not open
        // the next dungeon.
        dungeon["cleared"] = visits;
        countAchievement(call, achievedDungeon, id);
        // Only for the first victory, so the post comes once for each dungeon.
        if (visits == 1) praise(call, row);
    }
    running["won"] = outcome == won;
    running["rewarded"] = 1;
    const int64_t exp = cheered(row.number("Mercenary_EXP"), call.text(10));
    return list(call.player.inventory, progress(call, running["deck"], outcome == won ? exp : exp / 5));
}

// "60,1^300,1^600,2": up to so many seconds cost so many gems.
int64_t priceOfHurry(Call& call, int64_t seconds) {
    const auto steps = call.tables.all("gameData").front().numbers("DungeonCompleteCash");
    int64_t price = 0;
    for (size_t i = 0; i + 1 < steps.size(); i += 2) {
        // The price is taken before the time is compared, so beyond the last step the last price
        // holds. With the steps above, 400 seconds cost 2, and so do 700.
        price = steps[i + 1];
        if (seconds <= steps[i]) break;
    }
    return price;
}

Value end(Call& call) {
    const int64_t id = call.number(1);
    if (!attacks(call.player).isMember(std::to_string(id))) return list();   // told before
    const Value running = needAttack(call, id);
    const int64_t left = numberOf(running["end"]) - call.now;
    // Who pays may end it early, and pays nothing if the time has run out meanwhile. Without
    // paying, the time must be over.
    if (call.number(2)) call.pay("cash", left > 0 ? priceOfHurry(call, left) : 0);
    else call.need(left <= 0);
    // Undoes the marks that attack has set; without this the heroes could not be sent out again.
    // Entries that findHero does not find are passed over.
    for (const Value& key : running["deck"])
        if (Value* hero = findHero(call.player, numberOf(key, -1))) (*hero)[heroWorking] = 0, (*hero)[heroEnd] = "";
    attacks(call.player).removeMember(std::to_string(id));
    return list();
}

// Several visits at once, of a place that he knows.
Value sweep(Call& call) {
    const int64_t id = call.number(1), runs = call.number(10);
    const TableRow& row = rowOfDungeon(call, id);
    call.need(numberOf(needDungeon(call, id)["cleared"]) > 0 && (runs == 1 || runs == 10));
    // The heroes must be free, but they are not set to work, because these visits are over at
    // once.
    for (const Value& hero : call.rows(2))
        if (numberOf(hero, -1) != -1)
            call.need(numberOf(needHero(call, numberOf(hero))[heroWorking]) == 0 && !isLent(call, numberOf(hero)));
    // One for each visit, on top of the "ap" that the visits cost.
    call.pay("conap", runs);
    payForVisits(call, row, false, runs);
    payFinds(call, row, call.number(3), call.number(4), call.rows(5), runs);
    payTickets(call, call.number(7), call.number(8), runs);
    rememberDeck(needDungeon(call, id), call.rows(2));
    return list(call.player.inventory, list(),
                progress(call, call.rows(2), cheered(runs * row.number("Mercenary_EXP"), call.text(6))));
}

// The handlers read their arguments by place, counted from 1: the fourth type of
// "battlezone_complete" is Is::rows, and complete reads it with call.rows(4). Whoever changes one
// of these lists must change the numbers in its handler, too.
const Commands dungeons{
    {"battlezone_list", worldMap},
    {"battlezone_open", {Is::rows}, open},
    {"battlezone_s_slotup", {Is::number, Is::amount}, openSlot},
    {"battlezone_go",
     {Is::number, Is::number, Is::number, Is::number, Is::rows, Is::amount, Is::flag, Is::flag, Is::number},
     attack},
    {"battlezone_complete",
     {Is::number, Is::amount, Is::amount, Is::rows, Is::flag, Is::number, Is::flag, Is::count, Is::count, Is::text},
     complete},
    {"battlezone_end", {Is::number, Is::flag}, end},
    {"battlezone_view", noted},
    {"conquest",
     {Is::number, Is::rows, Is::amount, Is::amount, Is::rows, Is::text, Is::count, Is::count, Is::count, Is::count},
     sweep},
    {"party_reward", [](Call& call) { return call.player.inventory; }},
};

}  // namespace
}  // namespace demo
