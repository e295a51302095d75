/*
 * Decides whether an argument that a client sent is one its command can work with.
 * Commands::answer() asks fits() about the arguments before the handler runs. Plain numbers go by
 * ranges, keys are looked up in the tables or among what the player has, and nested lists are
 * walked down to their last value. Asking about a gift also counts it in the player's own data, so
 * fits() can change him.
 */
#include "server/Argument.h"

#include <algorithm>
#include <cstdlib>
#include <limits>

#include "server/Heroes.h"

namespace demo {
namespace {

constexpr int64_t mostNumber = std::numeric_limits<int32_t>::max();   // the game counts with these
constexpr int64_t mostThings = 99'999, mostMoney = 1'000'000'000, month = 31 * kDay;
constexpr size_t mostRows = 2000;

// Numbers also travel as texts.
bool isWithin(const Value& value, int64_t least, int64_t most) {
    // The whole text has to be a number: "12" passes, "12a" and "" don't.
    if (value.isString()) {
        const std::string text = value.asString();
        char* end = nullptr;
        std::strtoll(text.c_str(), &end, 10);
        if (text.empty() || *end != '\0') return false;
    } else if (!value.isInt64()) {
        return false;
    }
    return least <= numberOf(value) && numberOf(value) <= most;
}

// No number in it is larger than the game itself can count.
bool isSound(const Value& value) {
    if (value.isArray() || value.isObject()) return value.size() <= mostRows && std::ranges::all_of(value, isSound);
    // Halving first keeps std::abs away from the smallest int64, which has no positive
    // counterpart. So texts pass up to 4294967295, whose half is 2147483647, and fail from
    // 4294967296 on.
    if (value.isString()) return std::abs(numberOf(value) / 2) <= mostNumber;
    return value.isNull() || isWithin(value, -mostNumber, mostNumber);
}

bool isGift(Call& call) {
    constexpr int64_t lessonsEnd = 27, most = 20;   // some lessons are taken again after a fall
    // Counted apart for each command. When the command is refused, play() puts the player back,
    // and this count with him.
    Value& given = call.player.more["lessonGifts"][call.mode];
    given = numberOf(given) + 1;
    return call.player.tutorial < lessonsEnd && numberOf(given) <= most;
}

}  // namespace

bool fits(Call& call, const Value& argument, Is what) {
    // Null passes before the lookups, so a handler can't take it for granted that a key was sent.
    if (argument.isNull()) return true;
    const int64_t number = numberOf(argument);
    switch (what) {
        case Is::number: return isWithin(argument, -1, mostNumber);
        case Is::person: return isWithin(argument, -1, std::numeric_limits<int64_t>::max());
        case Is::count: return isWithin(argument, 0, mostThings);
        case Is::amount: return isWithin(argument, 0, mostMoney);
        case Is::balance: return isWithin(argument, -mostMoney, mostMoney);
        case Is::seconds: return isWithin(argument, 0, month);
        case Is::currency: return isWithin(argument, 1, 3);
        case Is::flag: return isWithin(argument, 0, 1);
        // A flag of 0 ends the test before isGift() and uses up none of the 20.
        case Is::gift: return isWithin(argument, 0, mostNumber) && (number == 0 || isGift(call));
        case Is::recipe: return !call.tables.find("recipe", {{"RecipeNum", number}}).empty();
        case Is::piece: return call.player.piece(number);
        case Is::clerk: return findRow(call.player.clerks, number);
        case Is::hero: return findHero(call.player, number);
        case Is::text: return !argument.isArray() && !argument.isObject();
        case Is::rows: return argument.isArray() && isSound(argument);
        case Is::keys: return argument.isArray() ? isSound(argument) : isWithin(argument, -1, mostNumber);
        case Is::sheet: {
            const auto rows = parseJson(textOf(argument));
            return rows && rows->isArray() && isSound(*rows) && std::ranges::all_of(*rows, &Value::isArray);
        }
        case Is::changes: return argument.isObject() && isSound(argument);
        case Is::rest: return isSound(argument);
    }
    return false;
}

}  // namespace demo
