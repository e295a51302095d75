/*
 * Keeps a player's heroes and gear as rows in lists under `player.more`, and lets heroes join,
 * learn and leave. roster() makes the list of heroes on first use, so the others can loop over it
 * without a check. Rows are found by the key they carry and not by their place, which shifts when
 * dismiss() rebuilds the list.
 */
#include "server/Heroes.h"

#include <algorithm>

namespace demo {

namespace {
constexpr int trainingPiece = 217;
}

Value newHero(int64_t npc, int64_t key, int64_t level) {
    constexpr int places = 7;
    Value hero = list(), gear = list();
    for (int i = 0; i < places; ++i) gear.append(list(0, -1));
    // heroLimits is the last place, 30, so a row has 31; those that HeroColumn doesn't name stay
    // null.
    hero.resize(heroLimits + 1);
    hero[heroNpc] = npc;
    hero[heroKey] = key;
    hero[heroStart] = hero[heroEnd] = "";
    for (const int none : {heroWorking, heroArranged, heroExp, heroAwakened, heroEnchant, heroGauge, heroLimits})
        hero[none] = 0;
    hero[heroGear] = gear;
    hero[heroLevel] = level;
    hero[heroSkills] = list(0, 0, 0, 0);
    return hero;
}

Value skillsAt(int64_t level) { return list(1 + level / 10, 1 + level / 15, 1, 1); }

Value& roster(Player& player) {
    Value& heroes = player.more["heroes"];
    if (!heroes.isArray()) heroes = list();
    return heroes;
}

void addGear(Player& player, int64_t number, int64_t count) {
    for (int64_t i = 0; i < count; ++i) obtainGear(player, number);
}

int64_t recruit(Player& player, int64_t npc) {
    int64_t key = 1;   // never that of one who has gone: his gear may still be named by it
    for (const Value& hero : roster(player)) key = std::max(key, numberOf(hero[heroKey]) + 1);
    key = std::max(key, numberOf(player.more["lastHero"]) + 1);
    player.more["lastHero"] = key;
    roster(player).append(newHero(npc, key));
    return key;
}

int64_t obtainGear(Player& player, int64_t number, int64_t enchant) {
    Value& gear = player.more["gear"];
    if (!gear.isArray()) gear = list();
    const int64_t key = nextKey(gear);
    gear.append(list(key, number, enchant, 0));
    return key;
}

Value* findHero(Player& player, int64_t key) {
    // The pointer leads into the roster itself, so it is no longer valid once dismiss() has
    // replaced the list.
    for (Value& hero : roster(player))
        if (numberOf(hero[heroKey]) == key) return &hero;
    return nullptr;
}

Value& needHero(Call& call, int64_t key) { return call.need(findHero(call.player, key)); }

Value& needIdleHero(Call& call, int64_t key) {
    Value& hero = needHero(call, key);
    call.need(numberOf(hero[heroWorking]) == 0);
    for (const Value& other : call.player.more["arena"]["deck"]) call.need(numberOf(other) != key);
    call.need(!isInTraining(call.player, key) && !isInDailyDungeon(call, key));
    return hero;
}

bool isInTraining(Player& player, int64_t key) {
    return std::ranges::any_of(player.pieces, [=](const Value& piece) {
        return piece[pieceKind] == trainingPiece && numberOf(piece[pieceState][0], -1) == key;
    });
}

Value& heroBook(Player& player) {
    Value& book = player.more["heroBook"];
    if (!book.isArray()) book = list();
    // Ids that differ only in the last digit share an entry: 1012 and 1013 both become 101.
    for (const Value& hero : roster(player))
        if (const int64_t no = numberOf(hero[heroNpc]) / 10;
            std::ranges::none_of(book, [=](const Value& one) { return numberOf(one) == no; }))
            book.append(no);
    return book;
}

void dismiss(Player& player, int64_t key) {
    // The book is brought up to date only when it is asked for, so this has to come before his row
    // goes.
    heroBook(player);  // which doesn't forget him
    Value left = list();
    for (const Value& hero : roster(player))
        if (numberOf(hero[heroKey]) != key) left.append(hero);
    roster(player) = left;
}

const TableRow& rowOf(Call& call, const Value& hero) {
    return call.needRow("NPC_soldier", {{"npc_id", numberOf(hero[heroNpc])}});
}

void teach(Call& call, Value& hero, int64_t exp) {
    const TableRow& row = rowOf(call, hero);
    const int64_t grade = row.number("grade"), last = 10 * grade + 2 * numberOf(hero[heroLimits]);
    const auto needed = [&](int64_t level) {
        return call.tables.find("Mercenery_Level_XP", {{"job", row.number("job")}, {"Grade", grade}, {"Level", level}})
            .number("EXP");
    };
    int64_t level = numberOf(hero[heroLevel]), gathered = numberOf(hero[heroExp]) + exp;
    while (level < last) {
        // A level without a need of its own takes that of the next; if that has none either, he
        // stops. With 120 gathered and needs of 50 and 60 he rises two levels and keeps 10.
        const int64_t need = std::max(needed(level), needed(level) > 0 ? 0 : needed(level + 1));
        if (need <= 0 || gathered < need) break;
        gathered -= need;
        ++level;
    }
    hero[heroLevel] = level;
    // At the last level nothing is gathered any more; the rest is dropped.
    hero[heroExp] = level < last ? gathered : 0;
}

void teachByPractice(Call& call, Value& hero, int64_t exp) {
    const bool hasLessons = numberOf(call.player.more["lessonsEnd"]) > call.now;
    // The half is rounded down: 5 becomes 7.
    teach(call, hero, hasLessons ? exp + exp / 2 : exp);
}

}  // namespace demo
