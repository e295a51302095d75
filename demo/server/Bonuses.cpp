/*
 * Adjusts amounts and times by percentages from the tables. The rates of clerks are added up,
 * while of the researches the first running one with the wanted effect counts alone.
 */
#include "server/Bonuses.h"

namespace demo {
namespace {

enum ClerkColumn { clerkId, clerkNpc, clerkFondness = 10 };

int64_t researchRate(const Call& call, ResearchEffect effect) {
    enum { number, end = 2 };
    for (const Value& research : call.player.more["researches"]) {
        const TableRow& row = call.tables.find("Lab_Boost", {{"boost_id", numberOf(research[number])}});
        // A research whose end is this very second no longer counts.
        if (numberOf(research[end]) <= call.now || row.number("type") != effect) continue;
        const Value abilities = parseJson(row.text("ability")).value_or(list());
        return call.tables.find("Lab_Boost_Ability", {{"ability_id", numberOf(abilities[0])}}).number("effect_value");
    }
    return 0;
}

}  // namespace

int64_t withSkill(const Call& call, int64_t amount, ClerkSkill skill, int64_t clerk) {
    int64_t rate = 0;
    for (const Value& one : call.player.clerks)
        if (clerk == allClerks || one[clerkId] == clerk)
            rate += call.tables
                        .find("PassiveSkill", {{"NPCID", numberOf(one[clerkNpc])},
                                               {"NPCLevel", numberOf(one[clerkFondness])},
                                               {"AbilityType", skill}})
                        .number("Value");
    // Rounded once, after the sum: 250 with rates of 5 and 10 gives 250 + 3750 / 100 = 287.
    return amount + amount * rate / 100;
}

int64_t researchedCount(const Call& call, int64_t count, ResearchEffect effect) {
    return count + count * researchRate(call, effect) / 100;
}

int64_t researchedTime(const Call& call, int64_t seconds, ResearchEffect effect) {
    const int64_t left = researchRate(call, effect);
    // Here the rate is the part that remains: 600 seconds at 80 become 480. Without a research it
    // is 0, which must not make the time 0.
    return left > 0 ? seconds * left / 100 : seconds;
}

}  // namespace demo
