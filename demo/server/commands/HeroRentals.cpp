// Heroes who are lent to friends and borrowed from them. Friends answer after a minute, come to ask by themselves, and
// fight soon.
#include <algorithm>
#include <utility>

#include "server/Heroes.h"
#include "server/Neighbours.h"

namespace demo {
namespace {

// Keeps two lists of rental rows for a player, heroes he asked friends for and heroes that guests
// asked of him, and leads each row from asked to lent and used, or to refused. No clock runs
// meanwhile: goOn catches up with the time that has passed, and all calls it before it tells both
// lists. The function rental fills a row by position, so its order and these columns must stay the
// same. Mina's loans are kept apart but count towards the same daily number of requests.
enum RentalColumn {
    rentId,
    rentOwner,
    rentBorrower,
    rentNpc,
    rentHero,
    rentAsked,
    rentAccepted,
    rentState,
    rentName,
    rentMember,
    rentPhoto
};
// The order matters: lent and everything after it means that the request was accepted, and several
// checks compare with >= lent.
enum RentalState { refused, asked, lent, used };
// The first two are seconds.
constexpr int64_t answerTime = 60, fightTime = 300, requestsADay = 10;

Value& rentals(Player& player, const char* part) {
    Value& rows = player.more["rentals"][part];
    if (!rows.isArray()) rows = list();
    return rows;
}
// Heroes he borrows; the other list holds his own whom guests ask for.
Value& requests(Player& player) { return rentals(player, "requests"); }
Value& received(Player& player) { return rentals(player, "received"); }

int64_t lasting(Call& call) { return call.tables.all("gameData").front().number("Dispatch_Wait_Time", 900); }
// A row runs from the acceptance once it is lent, and from the request before that or when
// refused. With 900 seconds, asked at 1000 and accepted at 1060, it ends at 1960 instead of 1900.
int64_t ends(Call& call, const Value& one) {
    return numberOf(one[numberOf(one[rentState]) >= lent ? rentAccepted : rentAsked]) + lasting(call);
}

Value rental(Call& call, int64_t owner, const std::string& ownerOrGuest, int64_t borrower, int64_t npc, int64_t hero) {
    // One counter serves both lists, so ids don't repeat between them. A count of 7 gives the id
    // 5000000007.
    Value& last = call.player.more["rentals"]["last"];
    last = numberOf(last) + 1;
    return list(std::to_string(5000000000 + numberOf(last)), owner, borrower, npc, hero, std::to_string(call.now), "",
                asked, ownerOrGuest, std::to_string(owner == call.player.id ? borrower : owner), "");
}

// The time may lie in the past: goOn passes the moment when the friend would have answered.
void accept(Value& one, int64_t when) {
    one[rentState] = lent;
    one[rentAccepted] = std::to_string(when);
}

// Since when he is lent. Nobody is called home in the middle of a fight.
int64_t lentSince(Call& call, int64_t hero, int64_t begin, int64_t lasts) {
    constexpr int borrowedPlace = 3;
    constexpr int64_t longer = 60;
    // Read as const, because looking up a missing name in a Json value that can change would
    // create it.
    const bool isInFight = std::ranges::any_of(std::as_const(call.player.more)["attacks"], [=](const Value& attack) {
        return numberOf(attack["deck"][borrowedPlace], -1) == hero;
    });
    // Moves the beginning so that at least a minute is left. With 900 seconds, lent at 1100 and
    // now 2000, the beginning becomes 1160 and the end 2060.
    return isInFight ? std::max(begin, call.now + longer - lasts) : begin;
}

// What friends have done since the last time.
void goOn(Call& call) {
    // First of all the answers due are given, with the time they were due. A request from 1000
    // seen only at 5000 is thus accepted at 1060 and, unless he is in a fight, dropped as ended
    // just below.
    for (Value& one : requests(call.player))
        if (const int64_t when = numberOf(one[rentAsked]) + answerTime; one[rentState] == asked && when <= call.now)
            accept(one, when);
    Value current = list();
    for (Value& one : requests(call.player)) {
        // Written back, so that the end has really moved for later calls too.
        if (one[rentState] == lent)
            one[rentAccepted] =
                std::to_string(lentSince(call, numberOf(one[rentHero]), numberOf(one[rentAccepted]), lasting(call)));
        if (ends(call, one) > call.now) current.append(one);
    }
    requests(call.player) = current;
    current = list();
    for (Value& one : received(call.player)) {
        // The guest has fought five minutes after he got the hero.
        if (one[rentState] == lent && numberOf(one[rentAccepted]) + fightTime <= call.now) one[rentState] = used;
        // A refused row stays until its time is over and keeps its hero from being asked for
        // again. The others wait until complete removes them.
        if (one[rentState] != refused || ends(call, one) > call.now) current.append(one);   // they ask again some day
    }
    received(call.player) = current;

    // Somebody asks for one of his heroes, while nobody else has one.
    if (numberOf(call.player.more["rentals"]["quietUntil"]) > call.now) return;
    // Refused rows don't count, so another hero can be asked for meanwhile.
    if (std::ranges::any_of(received(call.player), [](const Value& one) { return one[rentState] != refused; })) return;
    for (const Value& hero : roster(call.player)) {
        const bool isKnown = std::ranges::any_of(received(call.player),
                                                 [&](const Value& one) { return one[rentHero] == hero[heroKey]; });
        // Only heroes with a place in the shop who aren't at work can be asked for.
        if (numberOf(hero[heroArranged]) == 0 || numberOf(hero[heroWorking]) != 0 || isKnown) continue;
        const Neighbour* guest = passerBy(call.player, numberOf(hero[heroKey]), call.now);
        if (!guest) return;
        received(call.player)
            .append(
                rental(call, call.player.id, guest->name, guest->id, numberOf(hero[heroNpc]), numberOf(hero[heroKey])));
        // One request at a time.
        break;
    }
}

int64_t remaining(Call& call) {
    Value& counted = call.player.more["rentals"]["day"];
    // On a new day the count begins again. It happens whenever somebody asks, so sent must not be
    // read before this function was called.
    if (counted != call.now / kDay) counted = call.now / kDay, call.player.more["rentals"]["sent"] = 0;
    return requestsADay - numberOf(call.player.more["rentals"]["sent"]);
}

Value all(Call& call) {
    goOn(call);
    return list(remaining(call), requests(call.player), received(call.player));
}

// Of a friend only what others have borrowed there is told: nobody has.
Value listOf(Call& call) { return neighbour(call.number(0)) ? list(0, list(), list()) : all(call); }

void countRequest(Call& call) {
    // This call also resets the count on a new day, so it has to come before sent is raised.
    call.need(remaining(call) > 0);
    Value& sent = call.player.more["rentals"]["sent"];
    sent = numberOf(sent) + 1;
}

Value borrow(Call& call) {
    const Neighbour& host = needNeighbour(call, call.number(1));
    // Must outlive the reference to the hero, which points into it.
    Player shop = shopOf(host, call.now);
    const Value& hero = call.need(findHero(shop, call.number(3)));
    call.need(hero[heroNpc] == call.at(2) && numberOf(hero[heroArranged]) == 1);
    // One row for each friend, whatever its state: also after the fight he can't be asked again
    // until goOn drops it.
    for (const Value& one : requests(call.player)) call.need(one[rentOwner] != host.id);
    // Counted last, so that a refused call uses up none of the day's requests.
    countRequest(call);
    requests(call.player).append(rental(call, host.id, host.name, call.player.id, call.number(2), call.number(3)));
    return all(call);
}

// Compares ids as texts. The reference points into the list, so it must not be used after goOn has
// built the list anew.
Value& needRental(Call& call, Value& rows) {
    for (Value& one : rows)
        if (textOf(one[rentId]) == call.text(1)) return one;
    call.refuse();
}

Value answer(Call& call, bool yes) {
    Value& one = needRental(call, received(call.player));
    call.need(one[rentState] == asked && ends(call, one) > call.now);
    // To say yes the hero must still be there and not at work; to say no needs neither.
    call.need(!yes || numberOf(needHero(call, numberOf(one[rentHero]))[heroWorking]) == 0);
    if (yes) accept(one, call.now);
    else one[rentState] = refused;
    return all(call);
}

// The borrowed one has fought and goes home.
Value use(Call& call) {
    Value& one = needRental(call, requests(call.player));
    call.need(one[rentState] == lent);
    // From now on borrowed leaves him out, so he can't join another fight on the same loan.
    one[rentState] = used;
    return all(call);
}

// He is back. Who was away brings something with him.
Value complete(Call& call) {
    Value& rows = received(call.player);
    // A copy, because the list is rebuilt below while the id is still compared.
    const Value one = needRental(call, rows);
    const int64_t state = numberOf(one[rentState]), reward = call.number(2);
    // A refused row can be cleared at once, the others only when their time is over.
    call.need(state == refused || ends(call, one) <= call.now);
    int64_t found = -1;
    if (state != refused)
        call.player.more["rentals"]["quietUntil"] = call.now + lasting(call);  // nobody asks again at once
    // A request that ran out unanswered earns nothing. At level 9 the share is 10, which brings
    // 600 gold and 100 experience.
    if (state >= lent) {
        const int64_t share = call.player["level"] + 1;   // less than a fight of his own brings
        call.player["gold"] += 60 * share;
        call.player["exp"] += 10 * share;
        // The game names the thing it found; it is given only if the table knows it and one more
        // can be believed. Otherwise -1 is told.
        if (reward > 0 && call.believe(Player::things, 1) > 0) {
            const TableRow& row = call.needRow("recipe_mtrl", {{"mtrlNum", reward}});
            call.player.add(static_cast<int>(row.number("kind", material)), reward, 1);
            found = reward;
        }
    }
    Value kept = list();
    for (const Value& other : rows)
        if (other[rentId] != one[rentId]) kept.append(other);
    // Stored before the answer is made, because all reads the list again.
    rows = kept;
    return list(all(call), call.player.inventory, found);
}

// A borrowed hero's last places are others than those of an own one.
Value borrowed(Call& call) {
    Value heroes = list();
    for (const Value& one : requests(call.player)) {
        const auto wanted = call.rows(1);
        const Neighbour* host = neighbour(numberOf(one[rentOwner]));
        if (!host || one[rentState] != lent || std::ranges::find(wanted, one[rentHero]) == wanted.end()) continue;
        Player shop = shopOf(*host, numberOf(one[rentAsked]));   // tomorrow he lends others
        if (const Value* hero = findHero(shop, numberOf(one[rentHero]))) {
            heroes.append(*hero);
            // The limits move to the place of the gauge, and then the row is cut before their old
            // place. The other way round they would be lost.
            heroes[heroes.size() - 1][heroGauge] = (*hero)[heroLimits];
            heroes[heroes.size() - 1].resize(heroLimits);
        }
    }
    return heroes;
}

// --- Whom Mina lends: [state, who, since when]

Value mina(Call& call) {
    // State -1 is nobody, 0 lent and 1 back again. Asking also brings the state up to date, so the
    // other two functions call this first.
    Value& lentByMina = call.player.more["rentals"]["mina"];
    if (!lentByMina.isArray()) lentByMina = list(-1, -1, -1);
    const TableRow& row = call.tables.find("ziro_Soldier", {{"Index", numberOf(lentByMina[1])}});
    // In a deck, 0 at the borrowed place stands for Mina's hero, and like others he isn't called
    // home during a fight.
    if (lentByMina[0] == 0) lentByMina[2] = lentSince(call, 0, numberOf(lentByMina[2]), row.number("time_limit"));
    // Also after he is back the row stays until the time is over, and only then can another be
    // asked for.
    if (lentByMina[0] != -1 && numberOf(lentByMina[2]) + row.number("time_limit") <= call.now)
        lentByMina = list(-1, -1, -1);
    return lentByMina;
}

Value askMina(Call& call) {
    call.needRow("ziro_Soldier", {{"Index", call.number(1)}, {"view", 1}});
    call.need(mina(call)[0] == -1);
    countRequest(call);
    // The answer is a copy, so the number of requests left is told but not stored with the loan.
    Value answer = call.player.more["rentals"]["mina"] = list(0, call.number(1), call.now);
    answer.append(remaining(call));
    return answer;
}

Value minaIsBack(Call& call) {
    if (mina(call)[0] == 0) call.player.more["rentals"]["mina"][0] = 1;
    return mina(call);
}

const Commands rentalsOfHeroes{
    {"mercenaryrentallist", listOf},
    {"mercenaryrentalrequest", {Is::person, Is::number, Is::number}, borrow},
    {"mercenaryrentalaccept", {Is::text}, [](Call& call) { return answer(call, true); }},
    {"mercenaryrentalrefuse", {Is::text}, [](Call& call) { return answer(call, false); }},
    {"mercenaryrentalsetuse", {Is::text}, use},
    {"mercenaryrentalcomplete", {Is::text, Is::number}, complete},
    {"mercenaryrentedlist", {Is::rows}, borrowed},
    {"npc_merc_rent_state", mina},
    {"npc_merc_rent_request", {Is::number}, askMina},
    {"npc_merc_rent_complete", minaIsBack},
};

}  // namespace

// A used hero still counts as away until the time is over; one who is merely asked for doesn't.
bool isLent(Call& call, int64_t key) {
    return std::ranges::any_of(received(call.player), [&](const Value& one) {
        return numberOf(one[rentHero]) == key && numberOf(one[rentState]) >= lent && ends(call, one) > call.now;
    });
}

}  // namespace demo
