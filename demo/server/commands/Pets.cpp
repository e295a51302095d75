// Pets: fed, raised to the next grade, and taught. [key, basics, grade, level, experience, skill points, skills, kind,
// -]
#include <algorithm>

#include "server/Command.h"

namespace demo {
namespace {

// Keeps the player's pets as list rows under "pets", with this enum naming the columns. The
// handlers that change a pet reach it through needPet, which goes through pets, so a missing list
// or skill is filled in before it is used. They check the request against the tables, take the
// price and write into the row in place. Feeding raises the level and brings points, learn turns
// points into skill levels, and forget turns those back into points. A higher grade opens further
// skills.
enum PetColumn { petKey, petBasics, petGrade, petLevel, petExp, petPoints, petSkills, petKind, petExtra };

// Each pet has all its skills from the start; those at level 0 wait to be learned.
Value& pets(Player& player) {
    constexpr int64_t skills = 6;
    Value& all = player.more["pets"];
    // Whatever is not a list yet becomes one holding a single pet of kind 0, at grade 1 and level
    // 1, without points.
    if (!all.isArray()) all = list(list(1, 1, 1, 1, 0, 0, list(), 0, 0));   // Toast, still in its egg
    // Skill numbers are ten times the kind plus 1 to 6, so kind 2 has 21 to 26. Only missing ones
    // are added, at level 0, so calling this again keeps what was learned.
    for (Value& pet : all)
        for (int64_t skill = 10 * numberOf(pet[petKind]) + 1, left = skills; left > 0; ++skill, --left)
            if (!findRow(pet[petSkills], skill)) pet[petSkills].append(list(skill, 0));
    return all;
}
Value& needPet(Call& call) { return call.need(findRow(pets(call.player), call.number(1))); }

const TableRow& gradeOf(Call& call, const Value& pet) {
    return call.needRow("dragon_upgrade", {{"kind", numberOf(pet[petKind])}, {"grade", numberOf(pet[petGrade])}});
}

// Each level brings a point to learn with.
void eat(Call& call, Value& pet, int64_t exp) {
    int64_t level = numberOf(pet[petLevel]), gathered = numberOf(pet[petExp]) + exp;
    // One meal can raise several levels. With 260 gathered and needs of 100 and 150, the pet
    // climbs two levels, gets two points and keeps 10.
    for (;;) {
        const int64_t need =
            call.tables
                .find("dragon_info",
                      {{"kind", numberOf(pet[petKind])}, {"grade", numberOf(pet[petGrade])}, {"level", level}})
                .number("level_exp");
        // A level that asks for nothing is where the climb ends, and what is left over is dropped.
        // The break below must also cover this case, since 0 gathered would meet a need of 0
        // forever.
        if (need <= 0) gathered = 0;
        if (need <= 0 || gathered < need) break;
        gathered -= need;
        ++level;
        pet[petPoints] = numberOf(pet[petPoints]) + 1;
    }
    pet[petLevel] = level;
    pet[petExp] = gathered;
}

Value feed(Call& call) {
    Value& pet = needPet(call);
    int64_t exp = 0, gold = 0;
    for (const Value& meal : call.rows(2)) {
        const int64_t count = numberOf(meal[2]);
        // Food is looked up for the kind of this pet, so the same meal may be worth different
        // amounts to different pets.
        const TableRow& food =
            call.needRow("dragon_food", {{"dragon_kind", numberOf(pet[petKind])}, {"kind", numberOf(meal[1])}});
        // A count of zero or less must not get through, as a negative one would lower both sums.
        call.need(count > 0);
        call.use(static_cast<int>(food.number("type")), numberOf(meal[1]), count);
        exp += count * food.number("ref_value");
        gold += count * food.number("eat_gold");
    }
    // Two meals worth 50 each at 10 gold must be announced as 100 and 20. A request without meals
    // ends with exp 0 and fails here.
    call.need(exp > 0 && exp == call.number(3) && gold == call.number(4));   // what the game has shown
    call.pay("gold", gold);
    eat(call, pet, exp);
    return list(pet, call.player.inventory);
}

Value grow(Call& call) {
    Value& pet = needPet(call);
    const TableRow& row = gradeOf(call, pet);
    // The row of the next grade has to exist, so a pet of the highest grade is turned down before
    // anything is taken.
    const TableRow& next =
        call.needRow("dragon_basic", {{"kind", numberOf(pet[petKind])}, {"grade", numberOf(pet[petGrade]) + 1}});
    call.need(numberOf(pet[petLevel]) >= row.number("level_max"));
    // Each material is [type, number, count]. Places that are shorter or have no count are
    // skipped, so a grade may ask for fewer than five.
    for (const char* n : {"1", "2", "3", "4", "5"})
        if (const auto need = row.numbers(std::string("upgrade_mtrl") + n); need.size() >= 3 && need[2] > 0)
            call.use(static_cast<int>(need[0]), need[1], need[2]);
    call.pay("gold", row.number("upgrade_gold"));
    pet[petGrade] = next.number("grade");
    // The index has to move together with the grade, as both name the same row of dragon_basic.
    pet[petBasics] = next.number("index");
    return list(pet, call.player.inventory);
}

// A grade knows as many skills, and each as far as its level goes.
Value learn(Call& call) {
    Value& pet = needPet(call);
    const int64_t skill = call.number(2);
    // Skill 23 belongs to kind 2 and is its third, so it needs a pet of that kind at grade 3 or
    // above.
    call.need(skill / 10 == numberOf(pet[petKind]) && skill % 10 >= 1 && skill % 10 <= numberOf(pet[petGrade]));
    Value& known = call.need(findRow(pet[petSkills], skill));
    const int64_t level = numberOf(known[1]);
    // The limit comes from the grade that opens the skill, not from the pet's present one: skill
    // 23 stops at level_max of kind 2, grade 3.
    call.need(level <
              call.needRow("dragon_upgrade", {{"kind", skill / 10}, {"grade", skill % 10}}).number("level_max"));
    // The price stands in the row of the level being left, so the first lesson is found under
    // grade 0.
    const TableRow& row = call.needRow("dragon_skill", {{"kind", skill}, {"grade", level}});
    call.need(numberOf(pet[petPoints]) > 0);
    call.pay("gold", row.number("gold"));
    pet[petPoints] = numberOf(pet[petPoints]) - 1;
    known[1] = level + 1;
    return pet;
}

Value forget(Call& call) {
    Value& pet = needPet(call);
    const TableRow& row = call.needRow(
        "dragon_info",
        {{"kind", numberOf(pet[petKind])}, {"grade", numberOf(pet[petGrade])}, {"level", numberOf(pet[petLevel])}});
    const bool withGems = call.number(2);
    call.pay(withGems ? "cash" : "gold", row.number(withGems ? "reset_cash" : "reset_gold"));
    // Learning takes one point for each level, so the levels are the points to give back: skills
    // at 3 and 1 return 4. The level must be added before it is set to 0.
    for (Value& skill : pet[petSkills]) {
        pet[petPoints] = numberOf(pet[petPoints]) + numberOf(skill[1]);
        skill[1] = 0;
    }
    return pet;
}

// The first one is there from the start, the others come at levels that the rules name.
Value get(Call& call) {
    const TableRow& row = call.needRow("dragon_basic", {{"index", call.number(1)}, {"grade", 1}});
    const int64_t kind = row.number("kind");
    const auto levels = call.tables.all("gameData").front().numbers("Second_Dragon_Level");
    // Kind 0 needs no level, while kind 1 reads the first entry, kind 2 the second. The size is
    // compared first, so a kind beyond the list is refused instead of read.
    call.need(kind == 0 || (kind <= static_cast<int64_t>(levels.size()) &&
                            call.player["level"] >= levels[static_cast<size_t>(kind - 1)]));
    // A player has at most one pet of a kind, so a repeated request fails here.
    for (const Value& pet : pets(call.player)) call.need(numberOf(pet[petKind]) != kind);
    // The skill list goes in empty, and the call of pets in the return fills it. Unlike the first
    // pet, this one starts with a point.
    pets(call.player).append(list(nextKey(pets(call.player)), row.number("index"), 1, 1, 0, 1, list(), kind, 0));
    return pets(call.player);
}

const Commands petCommands{
    {"mypetlist", [](Call& call) { return pets(call.player); }},
    {"mypetlevelup", {Is::number, Is::rows, Is::amount, Is::amount}, feed},
    {"mypetgradeup", {Is::number}, grow},
    {"mypetskillup", {Is::number, Is::number}, learn},
    {"mypetskillreset", {Is::number, Is::flag}, forget},
    {"getpet", {Is::number}, get},
};

}  // namespace
}  // namespace demo
