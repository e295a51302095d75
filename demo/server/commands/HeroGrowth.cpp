// How heroes grow: by others who are used up for them, by crumbs and stars, and by training.
#include <algorithm>
#include <random>

#include "server/Heroes.h"
#include "server/Reward.h"

namespace demo {
namespace {

// How a hero can be used up; sprites are there for nothing else.
enum Kind { ordinary, expFood, rankFood, skillFood, gradeFairy, levelFairy, limitFood };
constexpr int training = 217;

// Looked up in the table row, not stored in the hero, so it also works for the copies that useUp
// returns after their originals have left the roster.
int64_t kindOf(Call& call, const Value& hero) { return rowOf(call, hero).number("kind"); }
const TableRow& rules(Call& call) { return call.tables.all("gameData").front(); }

// They are gone, and each counts once.
std::vector<Value> useUp(Call& call, const Value& keys, int64_t forHero) {
    // Copies, because the callers still ask for kind, grade and key after the heroes have left the
    // roster.
    std::vector<Value> food;
    for (const Value& key : keys) {
        // An entry is either a row whose first value is the key, or the bare key. A key sent twice
        // is looked up again after its hero was dismissed.
        const Value& one = needIdleHero(call, numberOf(key.isArray() ? key[0] : key));
        // Nobody is used up for himself, and nobody who has a place in the shop.
        call.need(numberOf(one[heroKey]) != forHero && numberOf(one[heroArranged]) == 0);
        food.push_back(one);
        // The key is read from the copy, since the reference points into the roster that is about
        // to change.
        dismiss(call.player, numberOf(food.back()[heroKey]));
    }
    // Callers rely on this when they look at food.front().
    call.need(!food.empty());
    return food;
}

// Ten levels for each grade and two for each broken limit: grade 4 with 3 limits ends at 40 + 6 =
// 46. Training stops here, and a level fairy lifts him to it.
int64_t lastLevel(Call& call, const Value& hero) {
    return 10 * rowOf(call, hero).number("grade") + 2 * numberOf(hero[heroLimits]);
}

// The same hero one grade higher, or as high as he can go.
const TableRow& promoted(Call& call, const TableRow& row, bool toTheTop) {
    // The comparison with toTheTop turns the search around. From grade 3, with 4 and 5 in the
    // table, false keeps the lowest grade above his, 4, and true the highest, 5.
    const TableRow* next = nullptr;
    for (const TableRow& other : call.tables.all("NPC_soldier"))
        if (other.number("NO") == row.number("NO") && other.number("grade") > row.number("grade") &&
            (!next || (other.number("grade") > next->number("grade")) == toTheTop))
            next = &other;
    // Who has no higher grade in the table can't be promoted.
    call.need(next != nullptr);
    return *next;
}

// The first one eaten decides the way: a fairy sets level or grade at once and must come alone,
// otherwise the experience of all is added up and taught in one go.
Value feed(Call& call) {
    const int64_t key = call.number(1);
    // Asked for only to be sure that he exists before anybody is used up for him.
    needHero(call, key);
    const std::vector<Value> food = useUp(call, call.rows(2), key);
    // Looked up only now, because dismissing others changes the roster and a reference taken
    // earlier might no longer point to him.
    Value& hero = needHero(call, key);
    const TableRow row = rowOf(call, hero);
    if (const int64_t kind = kindOf(call, food.front()); kind == gradeFairy || kind == levelFairy) {
        call.need(food.size() == 1);
        // A negative value in the table is raised to zero, so it costs nothing instead of being
        // paid out.
        call.pay("gold",
                 std::max<int64_t>(0, rules(call).number(kind == gradeFairy ? "AbLvUpFairy" : "AbUpgradeFairy")));
        if (kind == levelFairy) {
            hero[heroLevel] = lastLevel(call, hero);
            hero[heroExp] = 0;
            return list(key, hero[heroLevel], 0);
        }
        // Straight to the highest grade. Only the npc changes here; level and experience stay,
        // while rankUp starts them again.
        const TableRow& next = promoted(call, row, true);
        hero[heroNpc] = next.number("npc_id");
        return list(key, hero[heroLevel], hero[heroExp], next.number("grade"), next.number("npc_id"));
    }
    int64_t gold = 0, exp = 0;
    for (const Value& one : food) {
        const TableRow& eaten = rowOf(call, one);
        // What a meal is worth depends on both grades, his own and that of the one eaten.
        const TableRow& worth = call.needRow(
            "NPC_upgrade_point", {{"grade", row.number("grade")}, {"mtrl_npc_grade", eaten.number("grade")}});
        const int64_t points = worth.number(eaten.number("kind") == expFood ? "up_point2" : "up_point");
        // The same properties add a tenth, rounded down: 250 points become 275, and 57 become 62.
        exp += points + (eaten.number("properties") == row.number("properties") ? points / 10 : 0);
        gold += worth.number("gold");
    }
    call.pay("gold", gold);
    teach(call, hero, exp);
    return list(key, hero[heroLevel], hero[heroExp]);
}

// He begins the next grade anew. What he wears and has learned stays with him.
Value rankUp(Call& call) {
    const int64_t key = call.number(1);
    // A copy, as useUp changes the roster. The risen hero is looked up afresh below.
    const Value hero = needHero(call, key);
    const TableRow row = rowOf(call, hero);
    // Broken limits don't count here: at grade 3 level 30 is enough, even if his last level is
    // higher.
    call.need(numberOf(hero[heroLevel]) >= 10 * row.number("grade"));
    const TableRow& needs = call.needRow("NPC_upgrade", {{"grade", row.number("grade")}, {"job", row.number("job")}});
    const std::vector<Value> food = useUp(call, call.rows(2), key);
    const bool withFairy = kindOf(call, food.front()) == gradeFairy;
    // A fairy replaces the whole number of heroes that the table asks for, and must then come
    // alone. Without one the number must match exactly, neither fewer nor more.
    call.need(withFairy ? food.size() == 1 : static_cast<int64_t>(food.size()) == needs.number("need"));
    call.pay("gold",
             withFairy ? std::max<int64_t>(0, rules(call).number("AbUpgradeFairy")) : needs.number("upgrade_gold"));
    // With a fairy he skips the grades between and gets the highest, otherwise the next one.
    const int64_t npc = promoted(call, row, withFairy).number("npc_id");
    Value& risen = needHero(call, key);
    risen[heroNpc] = npc;
    risen[heroLevel] = 1;
    // As the limits fall to zero too, his last level is ten times the new grade until he breaks
    // them again.
    for (const int none : {heroExp, heroEnchant, heroGauge, heroLimits}) risen[none] = 0;
    // Changed in a copy, so that the roster keeps numbers.
    Value told = risen;   // the game reads these two as texts
    told[heroNpc] = std::to_string(npc);
    told[heroKey] = textOf(risen[heroKey]);
    return list(told);
}

// The lowest of his skills rises.
Value raiseSkill(Call& call) {
    constexpr int64_t highest = 5;
    const int64_t key = call.number(1);
    needHero(call, key);
    const std::vector<Value> food = useUp(call, call.rows(2), key);
    call.need(food.size() == 1);
    Value& hero = needHero(call, key);
    // Food made for skills suits everybody; any other hero must belong to the same group.
    call.need(kindOf(call, food.front()) == skillFood ||
              rowOf(call, food.front()).number("skillup_group") == rowOf(call, hero).number("skillup_group"));
    call.pay("gold", rules(call).number("skillup_cost"));
    Value& skills = hero[heroSkills];
    // The fourth skill counts only once he is awakened. Before that it must not be found as the
    // lowest.
    const Json::ArrayIndex known = numberOf(hero[heroAwakened]) ? 4 : 3;
    Json::ArrayIndex lowest = 0;
    // Among equals the first wins: of 3, 2, 2 the second skill rises to 3.
    for (Json::ArrayIndex i = 1; i < known; ++i)
        if (numberOf(skills[i]) < numberOf(skills[lowest])) lowest = i;
    // If the lowest has reached the highest level, so have the others, and nothing is left to
    // raise.
    call.need(numberOf(skills[lowest]) < highest);
    skills[lowest] = numberOf(skills[lowest]) + 1;
    return list(key, skills);
}

// Besides marking him, this opens the fourth skill to raiseSkill. It can be done once for each
// hero.
Value awaken(Call& call) {
    constexpr int least = 5;
    Value& hero = needHero(call, call.number(1));
    // The last digit of the npc is dropped, so 175 and 176 share row 17.
    const TableRow& needs = call.needRow("Awaken", {{"ID", numberOf(hero[heroNpc]) / 10}});
    call.need(rowOf(call, hero).number("grade") >= least && numberOf(hero[heroAwakened]) == 0);
    // Up to four materials; an id of zero or less marks a column that asks for nothing.
    for (const char* n : {"1", "2", "3", "4"})
        if (const int64_t id = needs.number(std::string("mtrl") + n + "_id"); id > 0)
            call.use(material, id, needs.number(std::string("mtrl") + n + "_qty"));
    hero[heroAwakened] = 1;
    return call.player.inventory;
}

// Each who is used up is one try, as sure as his grade makes it, and surer by what those that failed have left in the
// gauge. Whom the last level doesn't need any more stays.
Value enchant(Call& call) {
    // The first is the currency in a table cell, the second a result: 0 tells of a failed try, 1
    // of a success, 2 of somebody sent back.
    enum { gold = 1, returned = 2 };
    // Chances are counted in thousandths.
    constexpr int64_t certain = 1000, highest = 5, most = 7;
    constexpr const char* columns[]{"D_Grade", "C_Grade", "B_Grade", "A_Grade", "S_Grade", "SS_Grade"};
    const int64_t key = call.number(1);
    needHero(call, key);
    // Counted before useUp, so that too long a list costs nobody.
    call.need(static_cast<int64_t>(call.rows(2).size()) <= most);
    const std::vector<Value> food = useUp(call, call.rows(2), key);
    Value& hero = needHero(call, key);
    Value results = list();
    // Level, gauge and costs are kept aside during the tries and written back or paid once at the
    // end.
    int64_t spentGold = 0, spentCash = 0, level = numberOf(hero[heroEnchant]), gauge = numberOf(hero[heroGauge]);
    call.need(level < highest);
    for (const Value& one : food) {
        // The level never falls, so everybody after this one is sent back as well, free of charge.
        // The reference to the hero isn't used again once the roster has grown.
        if (level >= highest) {
            roster(call.player).append(one);
            results.append(list(one[heroKey], 0, returned));
            continue;
        }
        // Read anew for each try, because a success moves on to the next level's row.
        const TableRow& row = call.needRow(
            "Merc_Encahnt", {{"Merc_Grade", rowOf(call, hero).number("grade")}, {"Enchant_Grade", level + 1}});
        // The column follows the grade of the one used up. Grades outside 1 to 6 take the nearest
        // column. A cell holds currency, price, chance and what a failure adds to the gauge.
        const auto worth = row.numbers(columns[std::clamp<int64_t>(rowOf(call, one).number("grade"), 1, 6) - 1]);
        call.need(worth.size() >= 4);
        (worth[0] == gold ? spentGold : spentCash) += worth[1];
        // Draws 0 to 999. With a chance of 300 and a gauge of 150, the numbers 0 to 449 succeed,
        // which is 45 percent; a sum of 1000 or more can't fail.
        const bool succeeds =
            std::uniform_int_distribution<int64_t>(0, certain - 1)(call.player.luck) < worth[2] + gauge;
        // A success empties the gauge, so the next level begins without help from earlier
        // failures.
        gauge = succeeds ? 0 : gauge + worth[3];
        level += succeeds;
        // The chance told is that of the table, without the gauge.
        results.append(list(one[heroKey], worth[2], succeeds ? 1 : 0));
    }
    call.pay("gold", spentGold);
    call.pay("cash", spentCash);
    Value& changed = needHero(call, key);   // the roster has moved
    changed[heroEnchant] = level;
    changed[heroGauge] = gauge;
    return list(list(key, level, gauge), results, list(spentGold, spentCash));
}

// Each broken limit adds two levels to lastLevel, up to ten with all five.
Value breakLimit(Call& call) {
    constexpr int64_t most = 5;
    const int64_t key = call.number(1);
    needHero(call, key);
    // The argument is wrapped as a single entry, so useUp takes one hero even if a list of keys
    // was sent.
    const std::vector<Value> food = useUp(call, list(call.at(2)), key);
    Value& hero = needHero(call, key);
    const TableRow& row = rowOf(call, hero);
    const int64_t next = numberOf(hero[heroLimits]) + 1;
    call.need(next <= most && (kindOf(call, food.front()) == limitFood ||
                               rowOf(call, food.front()).number("skillup_group") == row.number("skillup_group")));
    // The row goes by the limits already broken: the first break reads 0, the fifth 4.
    const TableRow& cost =
        call.needRow("trancend_cost", {{"grade", row.number("grade")}, {"transcendGrade", next - 1}});
    call.pay(cost.number("costType") == 1 ? "gold" : "cash", cost.number("costValue"));
    hero[heroLimits] = next;
    return list(next, next);
}

// --- Training, on a piece of furniture: its state is [hero, end, experience]

Value& needTrainer(Call& call, int64_t key) {
    // Returns the state inside the piece itself, so what callers assign is kept. A first value of
    // -1 means that nobody trains there.
    Value& piece = call.need(call.player.piece(key));
    call.need(piece[pieceKind] == training);
    return piece[pieceState];
}

Value train(Call& call) {
    const int64_t key = call.number(1), hero = call.number(2), exp = call.number(3), seconds = call.number(4);
    Value& state = needTrainer(call, key);
    const TableRow& lesson = call.needRow("SISItems2", {{"ObjectNum", numberOf((*call.player.piece(key))[pieceType])}});
    // The game sends experience and duration itself, so both must equal what the table says for
    // this piece. A state without a hero yet counts as free.
    call.need(numberOf(state[0], -1) == -1 && exp == lesson.number("Reward_Item_Count") &&
              seconds == lesson.number("playtime"));
    // Sprites can't train, nor can somebody at his last level or already at another piece.
    call.need(kindOf(call, needHero(call, hero)) == ordinary &&
              numberOf(needHero(call, hero)[heroLevel]) < lastLevel(call, needHero(call, hero)) &&
              !isInTraining(call.player, hero));
    // The end is stored as a point in time; nothing runs meanwhile, and endTraining compares it
    // with the clock.
    state = list(hero, call.now + seconds, exp);
    return list(call.now + seconds, list(0, key, hero, exp));
}

Value endTraining(Call& call) {
    Value& state = needTrainer(call, call.number(1));
    const int64_t key = numberOf(state[0], -1);
    call.need(key != -1 && numberOf(state[1]) <= call.now);
    Value& hero = needHero(call, key);
    // The experience fixed at the start is taught before the state is cleared, because it is read
    // from there.
    teachByPractice(call, hero, numberOf(state[2]));
    state = list(-1, -1, -1);
    return list(key, 0, hero[heroLevel], hero[heroExp]);
}

// Frees the piece without teaching anything. The hero named must be the one who trains there.
Value stopTraining(Call& call) {
    Value& state = needTrainer(call, call.number(1));
    call.need(numberOf(state[0], -1) == call.number(2));
    state = list(-1, -1, -1);
    return list(0, call.number(1), 0);
}

// Days in which heroes learn faster. They come by post, and begin when that is opened.
Value buyLessons(Call& call) {
    struct Lessons {
        int64_t id, price, days;
    };
    // Each is id, price in gems and days: number 2 costs 300 and lasts 3 days. Only the days
    // travel in the post.
    static constexpr Lessons offers[] = {{1, 150, 1}, {2, 300, 3}};
    const auto offer = std::ranges::find(offers, call.number(1), &Lessons::id);
    call.need(offer != std::end(offers));
    call.pay("cash", offer->price);
    sendPost(call, lessonsReward, std::to_string(offer->days), "School", "Your heroes learn faster meanwhile.");
    return list();
}

// --- Fusion: heroes who are put into a recipe wait there for the last one

Value& pot(Call& call, int64_t recipe) {
    // Made on first use with four empty places; 0 means empty. The reference leads into the
    // player's data, so assigning to it changes what is kept.
    Value& heroes = call.player.more["fusion"][std::to_string(recipe)];
    if (!heroes.isArray()) heroes = list(0, 0, 0, 0);
    return heroes;
}

// Every recipe with what waits in it. putIn and fuse answer with the same rows, so the game sees
// the new state at once.
Value fusions(Call& call) {
    Value rows = list();
    for (const TableRow& row : call.tables.all("Mix_soldier")) {
        const Value& in = pot(call, row.number("Index"));
        rows.append(list(row.number("Index"), in[0], in[1], in[2], in[3]));
    }
    return rows;
}

Value putIn(Call& call) {
    const TableRow& row = call.needRow("Mix_soldier", {{"Index", call.number(1)}});
    const Value hero = needIdleHero(call, call.number(2));
    // He goes to the first empty place that wants exactly his npc. If two places want the same
    // one, a second hero fills the second.
    for (Json::ArrayIndex i = 0; i < 4; ++i) {
        const std::string place = "req" + std::to_string(i + 1);
        if (pot(call, call.number(1))[i] != 0 || row.number(place + "_no") != numberOf(hero[heroNpc])) continue;
        // Checked at the first fitting place, and a level too low refuses the call without trying
        // later places.
        call.need(numberOf(hero[heroLevel]) >= row.number(place + "_lv") && numberOf(hero[heroArranged]) == 0);
        // Only the npc stays in the pot; his level and all else go with him.
        pot(call, call.number(1))[i] = hero[heroNpc];
        dismiss(call.player, call.number(2));
        return fusions(call);
    }
    call.refuse();
}

Value fuse(Call& call) {
    const TableRow& row = call.needRow("Mix_soldier", {{"Index", call.number(1)}});
    // All four places must be filled before anything is paid.
    for (const Value& hero : pot(call, call.number(1))) call.need(hero != 0);
    call.pay("gold", row.number("gold"));
    pot(call, call.number(1)) = list(0, 0, 0, 0);
    recruit(call.player, row.number("rwd_no"));
    return fusions(call);
}

// The kinds of arguments stand in the order in which the functions read them, beginning with
// number 1.
const Commands growth{
    {"mercenarygetexp", {Is::hero, Is::rows}, feed},
    {"soldierrankup", {Is::hero, Is::rows}, rankUp},
    {"mercenaryskillup", {Is::hero, Is::rows}, raiseSkill},
    {"merc_awaken", {Is::hero}, awaken},
    {"sol_enchant", {Is::hero, Is::rows}, enchant},
    {"sol_limitbreak", {Is::hero, Is::keys}, breakLimit},
    {"mercenarytrain", {Is::piece, Is::hero, Is::count, Is::seconds}, train},
    {"mercenarytrainend", {Is::piece}, endTraining},
    {"mercenarytrainesc", {Is::piece, Is::number}, stopTraining},
    {"buyboost", {Is::number}, buyLessons},
    {"synthesislist", fusions},
    {"synthesisinsert", {Is::number, Is::hero}, putIn},
    {"synthesiscomplete", {Is::number}, fuse},
};

}  // namespace
}  // namespace demo
