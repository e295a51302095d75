// The arena: rivals whom everybody can fight, other players' decks, their ranking, and a shop for medals.
#include <algorithm>
#include <span>

#include "server/Achievements.h"
#include "server/Clock.h"
#include "server/Ending.h"
#include "server/Heroes.h"
#include "server/Neighbours.h"
#include "server/Reward.h"

namespace demo {
namespace {

// Runs the arena on one JSON object in the player's data, which holds score, deck, running fights,
// prize and shop counts. A fight takes two requests: the first charges for it and leaves a mark,
// the second must find that mark before it settles the result. Places and tiers are not stored but
// worked out from a ranking built anew for each request. A fight also notes its week, and once
// that week is over endWeek turns the score into a waiting prize, which takePrize sends by post.
constexpr int firstScore = 1000, priceOfFight = 2, priceOfOpponents = 10;   // in gems

Value& arena(Player& player) { return player.more["arena"]; }
// No score is stored until the first fight against another player is settled; until then 1000
// counts.
int64_t score(Player& player) {
    return arena(player).isMember("score") ? numberOf(arena(player)["score"]) : firstScore;
}

int64_t nextPoint(Call& call) { return call.player.nextArenaPoint(call.now); }

// Gems leave the points and their recharge alone. A fight paid with a point starts the recharge
// only if none is running, which a nextPoint of 0 tells; so a second fight does not push back the
// point that is already on its way.
void payForFight(Call& call, bool withGems) {
    nextPoint(call);
    if (withGems) return call.pay("cash", priceOfFight);
    call.pay("pvpap", 1);
    if (numberOf(arena(call.player)["nextPoint"]) == 0)
        arena(call.player)["nextPoint"] = call.now + Player::kArenaRecharge;
}

// --- Who is how good

struct Place {
    int64_t id, score, won, lost;
    std::string name;
};

// Leaves out the first entry, so the list of everybody must not be empty.
std::span<const Neighbour> fighters() { return std::span(everybody()).subspan(1); }   // Mina keeps the score

// The player is put in first, and the stable sort keeps him ahead of neighbours with the same
// score. Theirs follow from the level alone: level 7 has 600 + 57 * 7 = 999 and level 8 has 1056,
// so a newcomer with 1000 stands between them.
std::vector<Place> ranking(Call& call) {
    std::vector<Place> all{{call.player.id, score(call.player), numberOf(arena(call.player)["won"]),
                            numberOf(arena(call.player)["lost"]), call.player.name}};
    for (const Neighbour& n : fighters())
        all.push_back({n.id, 600 + 57 * n.level, 3 * n.level, 2 * n.level + 1, n.name});
    std::ranges::stable_sort(all, std::ranges::greater{}, &Place::score);
    return all;
}

// Places count from 1. An id that is not in the list gets one more than the list's size.
int64_t placeOf(const std::vector<Place>& all, int64_t id) {
    return std::ranges::find(all, id, &Place::id) - all.begin() + 1;
}

// Up to the twelfth tier the score decides, above it the place.
const TableRow& tierOf(Call& call, int64_t points, int64_t place) {
    const auto& tiers = call.tables.all("PVP_RankInfo");
    constexpr size_t ranked = 12;
    // Both loops rely on the order of the table's rows. A score equal to Req_RankPoint_max still
    // belongs to that tier. Only a score above the first twelve limits gets to index 12, and from
    // there each further step needs a place at least as good as the next row's Req_Rank.
    size_t tier = 0;
    while (tier < ranked && points > tiers[tier].number("Req_RankPoint_max")) ++tier;
    while (tier >= ranked && tier + 1 < tiers.size() && place <= tiers[tier + 1].number("Req_Rank")) ++tier;
    return tiers[tier];
}

// What the tier brings whose prize waits.
Prizes prizeOf(Call& call) {
    // The stored prize is the tier's No, not its contents, so there has to be one when this is
    // called.
    const TableRow& tier = call.needRow("PVP_RankInfo", {{"No", numberOf(arena(call.player)["prize"])}});
    // Kinds and amounts belong together by position; what is left over in the longer list is
    // ignored.
    const auto kinds = tier.numbers("Reward_kind"), amounts = tier.numbers("Reward_qty");
    Prizes prizes;
    for (size_t i = 0; i < std::min(kinds.size(), amounts.size()); ++i)
        prizes.push_back({kinds[i], std::to_string(amounts[i])});
    return prizes;
}

constexpr char prizeTitle[] = "The week in the arena";

// Whoever has fought gets the prize of his tier when the week is over. It waits until he takes it or has the next one.
void endWeek(Call& call) {
    // An empty foughtIn means no fight since the last prize, and so no new one. Clearing it at the
    // end makes further calls return at once, until endFight sets it again.
    Value &own = arena(call.player), &fought = own["foughtIn"];
    if (fought.isNull() || numberOf(fought) == weekOf(call.now)) return;
    // prizeOf reads the tier from own["prize"], so the old prize must be posted before the next
    // line writes over it.
    if (!own["prize"].isNull()) sendUntaken(call, prizeTitle, prizeOf(call));
    own["prize"] = tierOf(call, score(call.player), placeOf(ranking(call), call.player.id)).number("No");
    fought = Value();
}

const Ending weeks{endWeek};

// [score, place, won, lost, last week's prize: 0 none, 1 waits]
Value record(Call& call) {
    // endFight builds its answer on this list and replaces the fifth entry, so a change in the
    // order here changes both answers.
    Value& own = arena(call.player);
    return list(score(call.player), placeOf(ranking(call), call.player.id), numberOf(own["won"]), numberOf(own["lost"]),
                own["prize"].isNull() ? 0 : 1);
}

// The mark is cleared after the post is sent, so a second request finds no prize and is refused.
Value takePrize(Call& call) {
    Value& prize = arena(call.player)["prize"];
    call.need(!prize.isNull());
    for (const auto& [type, value] : prizeOf(call))
        sendPost(call, type, value, prizeTitle, "Well fought, and nobody was hurt.");
    prize = Value();
    return list();
}

// --- The deck

Value deck(Call& call) {
    // A player who has never saved a deck gets four empty slots and formation 1.
    const Value& own = arena(call.player)["deck"];
    return list(own.isArray() ? own : list(0, 0, 0, 0), numberOf(arena(call.player)["formation"], 1));
}

Value saveDeck(Call& call) {
    // A hero may stand in one slot only, while 0 means an empty slot and may repeat: 5, 0, 0, 7
    // passes, 5, 5, 0, 7 does not. The old deck is replaced only after all four entries have
    // passed.
    Value chosen = list();
    for (const Value& key : call.rows(1)) {
        const int64_t hero = numberOf(key);
        call.need(std::ranges::find(chosen, Value(hero)) == chosen.end() || hero == 0);
        if (hero != 0) call.need(rowOf(call, needHero(call, hero)).number("kind") == 0);
        chosen.append(hero);
    }
    call.need(chosen.size() == 4);
    arena(call.player)["deck"] = chosen;
    arena(call.player)["formation"] = call.number(2);
    return deck(call);
}

// --- Rivals of the story

// A fight that the game was closed in has no end, and costs nothing.
void callOff(Call& call) {
    Value &own = arena(call.player), &running = own["rival"];
    if (running.isNull()) return;
    // Takes back the waiting time that fightRival set, so this rival can be fought again at once.
    own["rivals"][textOf(running)] = 0;
    // The refund follows what fightRival noted: gems for gems, a point for a point.
    if (own["rivalForGems"] == 1)
        call.player["cash"] += priceOfFight;
    else if (nextPoint(call) > 0)
        call.player["pvpap"] += 1;  // otherwise he has all again
    // The rival's number was needed above as a key. Clearing it now keeps a second call from
    // refunding again.
    running = Value();
}

// The game asks for them as it starts.
Value rivals(Call& call) {
    // Has to come before the list is made, so that the rival of a broken-off fight is shown as
    // ready. A later endRival for that fight is refused, as its mark is gone.
    callOff(call);
    Value times = list();
    for (const TableRow& row : call.tables.all("PVP_NPClist"))
        times.append(list(row.number("No"), numberOf(arena(call.player)["rivals"][std::to_string(row.number("No"))])));
    return times;
}

Value fightRival(Call& call) {
    const TableRow& row = call.needRow("PVP_NPClist", {{"No", call.number(1)}});
    Value& ready = arena(call.player)["rivals"][std::to_string(call.number(1))];
    // The rival's time is the moment from which he can be fought again; one never fought has 0 and
    // is ready. The level and the time are checked before anything is paid.
    call.need(call.player["level"] >= row.number("Lv") && numberOf(ready) <= call.now);
    payForFight(call, call.number(2));
    // A Cooltime of 5 makes him ready 300 after now. The time runs from the start of the fight,
    // not from its end.
    ready = call.now + 60 * row.number("Cooltime");
    // endRival compares with this number, and callOff needs both entries to undo the fight.
    arena(call.player)["rival"] = call.number(1);
    arena(call.player)["rivalForGems"] = call.number(2) ? 1 : 0;
    return list(list(call.number(1), ready), nextPoint(call));
}

Value endRival(Call& call) {
    Value& running = arena(call.player)["rival"];
    // Only the rival whose fight was started last can be ended, and clearing the mark below lets
    // it happen once.
    call.need(running == call.number(1));
    const TableRow& row = call.needRow("PVP_NPClist", {{"No", call.number(1)}});
    running = Value();
    // A lost fight brings nothing, and the price and the waiting time stay as they are.
    if (call.number(2)) {
        call.player["pvpcoin"] += row.number("Reward_Honor");
        call.player["cash"] += row.number("Reward1_qty");
    }
    return list();
}

// --- Other players. [id, name, picture, member, photo, score, state, place]

enum FightState { notYet, fighting, beatenBy, beaten };

Value opponents(Call& call) {
    constexpr size_t shown = 7;
    const auto all = ranking(call);
    // A new round empties the states, so a fight still open from the last one can no longer be
    // settled by endFight.
    Value &states = arena(call.player)["states"], &round = arena(call.player)["round"];
    if (call.number(1)) {   // others come
        if (call.number(2)) call.pay("cash", priceOfOpponents);
        states = Value(Json::objectValue);
        round = numberOf(round) + 1;
    }
    Value rows = list();
    constexpr int64_t easier = 3;   // levels: whom he is likely to beat comes first
    std::vector<Neighbour> opponents(fighters().begin(), fighters().end());
    // Sorts by the distance from three levels below the player. At level 10 a neighbour of level 7
    // comes first with 0, then those of 6 and 8 with 1 each, in their old order.
    std::ranges::stable_sort(opponents, {},
                             [&](const Neighbour& n) { return std::abs(n.level + easier - call.player["level"]); });
    // Each round moves on by seven and wraps around. With 20 neighbours the rounds start at 0, 7,
    // 14 and then 21 % 20 = 1; the third page has only the six that are left.
    const size_t first = static_cast<size_t>(numberOf(round)) * shown % opponents.size();
    const auto page = std::span(opponents).subspan(first, std::min(shown, opponents.size() - first));
    // The page looks into the local list of opponents, so writing to its last place changes that
    // copy and not the list of everybody.
    for (const Neighbour& n : opponents)   // who was left in the middle of a fight has to hear of its end
        if (numberOf(states[std::to_string(n.id)]) == fighting &&
            std::ranges::find(page, n.id, &Neighbour::id) == page.end())
            page.back() = n;
    for (const Neighbour& n : page)
        rows.append(list(n.id, n.name, n.level, n.id, "", all[static_cast<size_t>(placeOf(all, n.id) - 1)].score,
                         numberOf(states[std::to_string(n.id)]), placeOf(all, n.id)));
    return rows;
}

// Four heroes of about their level, everybody's own mixture of tastes; those of Honey come late. [slot, hero, key,
// level, gear [1, piece], skills, awakened, enchant, broken limits]; the first numbers are texts.
Value deckOf(Call& call) {
    // Everything is computed from the host's id and level, so the same host shows the same deck at
    // each request as long as his level stays.
    const Neighbour& host = needNeighbour(call, call.number(0));
    Value heroes = list(), gear = list();
    constexpr int kHoneyComes = 20;
    const bool hasHoney = host.level >= kHoneyComes;
    const int64_t firstTaste = hasHoney ? 2 : 0, tastes = hasHoney ? 3 : 4;
    for (int slot = 0; slot < 4; ++slot) {
        // For id 10 at level 25, slot 0 gets taste 2 + 10 % 3 = 3, number 1 + 0 + 4 * 3 = 13 and
        // level 25 - 1 = 24. The numbers of two slots differ even with equal taste, because the
        // taste adds multiples of four.
        const int64_t taste = firstTaste + (host.id / (slot + 1) + slot) % tastes, no = 1 + slot + 4 * taste,
                      level = host.level - (host.id / 7 + slot) % 3, key = 1000 * slot + host.level;
        // Below level 16 the grade is 2, from 16 to 19 it is 3, and from 20 on it is 4. It becomes
        // the last digit of the hero's text: number 13 with grade 4 gives "134".
        const int grade = hasHoney ? 4 : std::clamp(host.level / 8 + 1, 2, 3);
        heroes.append(list(slot, std::to_string(10 * no + grade), std::to_string(key), std::to_string(level),
                           list(list(1, slot + 1)), skillsAt(level), 0, 0, 0));
        // The first entry is the number that the hero's gear refers to, slot + 1. At level 25 the
        // piece for slot 0 is 200 + 10 + 4 = 214; the last digit stops at 6, from level 40 on.
        gear.append(list(std::to_string(slot + 1),
                         std::to_string(200 + 10 * (slot + 1) + std::min(host.level / 8 + 1, 6)), "0"));
    }
    return list(1, heroes, gear);
}

Value fight(Call& call) {
    // The host is looked up before the payment, so an unknown one costs nothing.
    const Neighbour& host = needNeighbour(call, call.number(1));
    payForFight(call, call.number(2));
    arena(call.player)["states"][std::to_string(host.id)] = fighting;
    return list();
}

Value endFight(Call& call) {
    constexpr int64_t most = 40, least = 10;
    const Neighbour& host = needNeighbour(call, call.number(1));
    Value &own = arena(call.player), &state = own["states"][std::to_string(host.id)];
    // fight must have set this state. It changes right below, so the same result cannot be counted
    // twice.
    call.need(numberOf(state) == fighting);
    const bool won = call.number(2) != 0;
    state = won ? beaten : beatenBy;
    // Taken before the new score is written: score, places and stake all refer to the standing
    // before the fight.
    const auto all = ranking(call);
    const int64_t before = score(call.player), place = placeOf(all, call.player.id);
    const int64_t theirPlace = placeOf(all, host.id), theirs = all[static_cast<size_t>(theirPlace - 1)].score;
    // Against 1398 a player with 1000 has ahead = 398 / 20 = 19: winning brings 39, while losing
    // has a stake of 1, raised to 10, and costs half of it, 5.
    const int64_t ahead = (theirs - before) / 20;   // to beat somebody better brings more, to lose to him costs less
    const int64_t stake = std::clamp(20 + (won ? ahead : -ahead), least, most);
    // A loss takes no more than the player has, so the score does not fall below 0.
    const int64_t change = won ? stake : std::min(before, stake / 2);
    own["score"] = won ? before + change : before - change;
    // Makes endWeek give a prize once this week is over, whether the fight was won or lost.
    own["foughtIn"] = weekOf(call.now);
    own[won ? "won" : "lost"] = numberOf(own[won ? "won" : "lost"]) + 1;
    if (won) countAchievement(call, achievedArena, host.id);
    // The medals depend on the tier of the beaten host, not on the player's own.
    if (won) call.player["pvpcoin"] += tierOf(call, theirs, theirPlace).number("Reward_battle");
    // record ranks again with the new score. The prize entry then gives way to the change, which
    // is positive after a loss too, and the old score and place follow.
    Value now = record(call);
    now[4] = change;
    now.append(before);
    now.append(place);
    return now;
}

Value best(Call& call) {
    Value rows = list();
    for (const Place& one : ranking(call))
        rows.append(list(one.id, one.id, one.score, one.won, one.lost, one.name, ""));
    return rows;
}

// --- The shop

Value bought(Call& call) {
    // The counts hold for one week, whose number is kept among them under "week". In a new week,
    // or at the first visit, the whole object is replaced.
    Value& counts = arena(call.player)["bought"];
    if (counts["week"] != weekOf(call.now)) counts = Value(Json::objectValue), counts["week"] = weekOf(call.now);
    Value rows = list();
    for (const TableRow& row : call.tables.all("PVP_Shop"))
        rows.append(list(row.number("No"), numberOf(counts[std::to_string(row.number("No"))])));
    return rows;
}

Value buy(Call& call) {
    enum { furniture = 3, several = 10, gear = 11, ticket = 12, fineTicket = 13, hero = 15 };
    const TableRow& row = call.needRow("PVP_Shop", {{"No", call.number(1)}});
    // Called for its effect: last week's counts must be gone before the limit is checked. The
    // reference below is taken afterwards, because replacing the object would leave an earlier one
    // dangling.
    bought(call);
    Value& count = arena(call.player)["bought"][std::to_string(call.number(1))];
    // A limit of 0 means that there is none.
    call.need(row.number("limit_count") == 0 || numberOf(count) < row.number("limit_count"));
    call.pay("pvpcoin", row.number("Cost"));
    count = numberOf(count) + 1;
    const int64_t id = row.number("ID");
    switch (row.number("kind")) {
        case furniture: pay(call.player, furnitureReward, std::to_string(id)); break;
        case gear: addGear(call.player, id); break;
        case ticket: call.player["ticket"] += 1; break;
        case fineTicket: call.player["ticket2"] += 1; break;
        case hero:
            call.need(hasBed(call.player));
            recruit(call.player, id);
            break;
        case several: {
            // For this kind the ID column holds a JSON list as text instead of one number, so it
            // is parsed here and id is not used.
            const auto item = parseJson(row.text("ID"));
            call.need(item && item->isArray() && item->size() >= 2);
            call.player.add(static_cast<int>(numberOf((*item)[0])), numberOf((*item)[1]), 1);
        }
    }
    return bought(call);
}

const Commands fights{
    {"myarenainfo", record},
    {"updatearenaap", [](Call& call) {
         // Has a line of its own because the arguments of one call are evaluated in no fixed
         // order, and pvpap is to be read after nextPoint has run.
         const int64_t next = nextPoint(call);
         return list(std::to_string(call.player["pvpap"]), next);
     }},
    {"arenadecklist", deck},
    {"arenadecksave", {Is::rows, Is::number}, saveDeck},
    {"pverivallist", rivals},
    {"pverivalfightstart", {Is::number, Is::flag}, fightRival},
    {"pverivalfightcomplete", {Is::number, Is::flag}, endRival},
    {"getpvplist", {Is::flag, Is::flag}, opponents},
    {"gettargetdeckdata", deckOf},
    {"pvpfightstart", {Is::person, Is::flag}, fight},
    {"pvpfightcomplete", {Is::person, Is::flag}, endFight},
    {"getpvptopranking", best},
    {"getpvpweekreward", takePrize},
    {"pvpshopitembuylist", bought},
    {"pvpshopitembuy", {Is::number}, buy},
};

}  // namespace
}  // namespace demo
