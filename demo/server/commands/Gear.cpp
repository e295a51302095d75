// The heroes' gear: who wears what, and how it gets better. Rows are [key, number, enchant, locked]; each hero has a
// list of places [state, key].
#include <algorithm>
#include <random>

#include "server/Command.h"

namespace demo {
namespace {

enum GearColumn { gearKey, gearNumber, gearEnchant, gearLocked };
enum HeroColumn { heroNpc, heroKey, heroGear = 18 };
// A place without a piece holds the key -1. The state decides whether the key means anything, so
// test it first.
enum PlaceState { locked = -1, empty = 0, worn = 1 };
// An awakened piece has a number above 100000, and fixed awakening adds just this amount to the
// old number.
constexpr int64_t topEnchant = 15, awakenedFrom = 100000;

// Turns anything that isn't a list yet into an empty one, so callers can search and remove rows
// without a test. The reference leads into the player's data.
Value& gear(Player& player) {
    Value& all = player.more["gear"];
    if (!all.isArray()) all = list();
    return all;
}

Value& needPiece(Call& call, int64_t key) {
    return call.need(findRow(gear(call.player), key));
}
const TableRow& rowOf(Call& call, const Value& piece) {
    return call.needRow("gear", {{"index", numberOf(piece[gearNumber])}});
}

// Goes through the places of all heroes, because the piece itself doesn't say who wears it.
bool isWorn(Player& player, int64_t key) {
    for (const Value& hero : player.more["heroes"])
        for (const Value& place : hero[heroGear])
            if (numberOf(place[0]) == worn && numberOf(place[1]) == key) return true;
    return false;
}

Value& needTakenOff(Call& call, int64_t key) {
    call.need(!isWorn(call.player, key));
    return needPiece(call, key);
}

// What the player has locked is neither sold nor used up. It may still get better.
Value& needSpare(Call& call, int64_t key) {
    Value& piece = needTakenOff(call, key);
    call.need(numberOf(piece[gearLocked]) == 0);
    return piece;
}

// --- Wearing

Value& needHero(Call& call, int64_t key) {
    for (Value& hero : call.player.more["heroes"])
        if (numberOf(hero[heroKey]) == key) return hero;
    // Nothing is returned after this, so the function relies on refuse() not coming back.
    call.refuse();
}

Value& needPlace(Call& call, Value& hero, int64_t number) {
    Value& places = hero[heroGear];
    call.need(number >= 0 && number < static_cast<int64_t>(places.size()));
    return places[static_cast<Json::ArrayIndex>(number)];
}

constexpr int64_t bigWeapon = 3;
enum Place { weaponPlace, otherHand };

// Where something of this kind is worn; what needs both hands goes where a weapon goes.
int64_t placeOf(int64_t kind) {
    // The index is the kind. Kinds 1 and 3 share place 0, the weapon's, and kind 4 goes to place
    // 2. A result of -1 means that it can't be worn, and equip() then refuses it, since
    // needPlace() lets no negative number through.
    constexpr int64_t places[] = {-1, 0, 1, 0, 2, 3, 4, 5, -1, 6, 7, 8, 9};
    return kind > 0 && kind < static_cast<int64_t>(std::size(places)) ? places[kind] : -1;
}

// False in one case: both hands hold something and the weapon is of the kind that needs two. The
// weapon's row is looked up last, when its place is known to hold a piece.
bool hasHandsFor(Call& call, const Value& hero) {
    const Value &weapon = hero[heroGear][weaponPlace], &other = hero[heroGear][otherHand];
    return numberOf(weapon[0]) != worn || numberOf(other[0]) != worn ||
           rowOf(call, needPiece(call, numberOf(weapon[1]))).number("kind") != bigWeapon;
}

Value equip(Call& call) {
    Value& hero = needHero(call, call.number(1));
    const int64_t job = call.needRow("NPC_soldier", {{"npc_id", numberOf(hero[heroNpc])}}).number("job");
    for (const Value& pair : call.rows(2)) {
        const int64_t number = numberOf(pair[0]), key = numberOf(pair[1]);
        Value& place = needPlace(call, hero, number);
        const TableRow& row = rowOf(call, needPiece(call, key));
        // The piece must be free, also of the places filled by earlier pairs of the same call, so
        // one piece can't be put on twice.
        call.need(!isWorn(call.player, key) && numberOf(place[0]) != locked && placeOf(row.number("kind")) == number);
        call.need(row.number("job") == 0 || row.number("job") == job);
        place = list(worn, key);
        // Tested after the place is filled, as the rule is about both hands together. It makes no
        // difference whether the big weapon or the thing for the other hand comes second.
        if (number == weaponPlace || number == otherHand) call.need(hasHandsFor(call, hero));
    }
    return gear(call.player);
}

Value unequip(Call& call) {
    Value& hero = needHero(call, call.number(1));
    for (const Value& number : call.rows(2)) {
        Value& place = needPlace(call, hero, numberOf(number));
        call.need(numberOf(place[0]) == worn);
        const TableRow& row = rowOf(call, needPiece(call, numberOf(place[1])));
        // Taking off is paid piece by piece, at the price and in the currency of that piece's own
        // row.
        call.pay(row.number("TakeOffType") == 1 ? "gold" : "cash", row.number("TakeOff"));
        place = list(empty, -1);
    }
    return gear(call.player);
}

Value openPlace(Call& call) {
    Value& place = needPlace(call, needHero(call, call.number(1)), call.number(2));
    call.need(numberOf(place[0]) == locked);
    call.pay("cash", call.number(3));
    place = list(empty, -1);
    return list();
}

// --- Keeping and selling

Value lock(Call& call) {
    for (const Value& pair : call.rows(1)) needPiece(call, numberOf(pair[0]))[gearLocked] = numberOf(pair[1]) ? 1 : 0;
    return gear(call.player);
}

Value sell(Call& call) {
    // The request may hold one key or a list of keys; a single one is wrapped so that the loop
    // serves both.
    const Value keys = call.at(1).isArray() ? call.at(1) : list(call.at(1));
    for (const Value& key : keys) {
        // The price is read while the piece is still in the list. A key that comes twice is
        // refused the second time, because its row is gone.
        const int64_t price = rowOf(call, needSpare(call, numberOf(key))).number("sell_cost");
        removeRow(gear(call.player), numberOf(key));
        call.player["gold"] += price;
    }
    return list(call.player["gold"]);
}

// --- Getting better

constexpr const char* grades[] = {"D", "C", "B", "A", "S", "SS"};
// Guards column(), which uses rank - 1 as an index: rank 1 gives "D" and rank 6 gives "SS", so
// "Pay_" becomes "Pay_SS". Call this before column().
bool canBeEnchanted(const TableRow& row) {   // what is awake can't
    return row.number("rank") >= 1 && row.number("rank") <= static_cast<int64_t>(std::size(grades));
}
std::string column(const char* name, const TableRow& row) {
    return std::string(name) + grades[row.number("rank") - 1];
}

// The draw is from 0 up to but not including 100, so 100 percent or more succeeds for certain and
// 0 fails.
bool succeeds(Call& call, double percent) {
    return std::uniform_real_distribution<>(0, 100)(call.player.luck) < percent;
}

// Uses up the materials and the gold whether or not it succeeds. The piece itself may be worn or
// locked, while needSpare() demands of the materials that they are neither.
Value enchant(Call& call) {
    const int64_t key = call.number(1), level = numberOf(needPiece(call, key)[gearEnchant]);
    const TableRow& row = rowOf(call, needPiece(call, key));
    const TableRow& step = call.needRow("Enchant", {{"EnchantGrade", level}});
    call.need(level < topEnchant && canBeEnchanted(row) && !call.rows(2).empty());
    int64_t price = step.number(column("Pay_", row)), points = step.number(column("Success_Rate_", row));
    for (const Value& one : call.rows(2)) {
        // A piece can't be its own material; it would be removed before it could get better.
        call.need(numberOf(one) != key);
        const TableRow& material = rowOf(call, needSpare(call, numberOf(one)));
        price += material.number("EnchantPay");
        points += material.number("EnchantPoint");
        removeRow(gear(call.player), numberOf(one));
    }
    call.pay("gold", price);
    // Points of the step and of the materials add up against the grade's standard: 30 points of
    // 120 make 25 percent.
    const bool isBetter =
        succeeds(call, 100. * static_cast<double>(points) / step.number(column("Success_Standard_", row), 100));
    // Looked up again by its key, since rows have been removed from the list in the meantime. The
    // answer below begins with false for success.
    if (isBetter) needPiece(call, key)[gearEnchant] = level + 1;
    return list(!isBetter, gear(call.player));
}

// Another number takes the piece's place, and its enchant begins anew.
Value becomes(Call& call, int64_t key, int64_t number) {
    Value& piece = needPiece(call, key);
    piece[gearNumber] = number;
    piece[gearEnchant] = 0;
    return piece[gearKey];
}

Value riseInGrade(Call& call) {
    constexpr int64_t grade = 5;
    constexpr size_t needed = 3;
    // A copy, because removing the materials changes the list into which a reference would lead.
    const Value piece = needTakenOff(call, call.number(1));
    call.need(rowOf(call, piece).number("rank") == grade && numberOf(piece[gearEnchant]) >= topEnchant);
    call.need(call.rows(2).size() == needed);
    for (const Value& one : call.rows(2)) {
        call.need(numberOf(one) != call.number(1) &&
                  rowOf(call, needSpare(call, numberOf(one))).number("rank") == grade);
        removeRow(gear(call.player), numberOf(one));
    }
    // Relies on the table of gear having the next grade under the next number: 41 would become 42.
    const Value key = becomes(call, call.number(1), numberOf(piece[gearNumber]) + 1);
    return list(key, 0, gear(call.player));
}

Value awaken(Call& call) {
    enum { fixed = 1, byChance = 2 };
    const int64_t key = call.number(1), type = call.number(2);
    const bool isAgain = call.number(3) != 0;
    const Value piece = needTakenOff(call, key);
    const TableRow& step = call.needRow("Gear_Awaken", {{"Awaken_Type", type}});
    if (isAgain) {
        // Trying again is for pieces that are already awake and for the type by chance. It has a
        // price of its own and takes no materials.
        call.need(type == byChance && numberOf(piece[gearNumber]) > awakenedFrom);
        call.pay(step.number("Cost_Retry_Type") == 1 ? "gold" : "cash", step.number("Cost_Retry"));
    } else {
        call.need(rowOf(call, piece).number("rank") == 6 && numberOf(piece[gearEnchant]) >= topEnchant);
        constexpr int lacksMaterials = 2003241536;   // the game has a sentence for it
        call.need(call.player.count(material, step.number("Mtrl_id")) >= step.number("Mtrl_qty"), lacksMaterials);
        call.use(material, step.number("Mtrl_id"), step.number("Mtrl_qty"));
        call.pay(step.number("Cost_Awaken_Type") == 1 ? "gold" : "cash", step.number("Cost_Awaken"));
    }
    std::vector<int64_t> possible;
    for (const TableRow& row : call.tables.all("gear"))
        if (row.number("index") > awakenedFrom && row.number("index") != numberOf(piece[gearNumber]))
            possible.push_back(row.number("index"));  // whoever tries again wants something else
    const int64_t number =
        type == fixed ? numberOf(piece[gearNumber]) + awakenedFrom
                      : possible.at(std::uniform_int_distribution<size_t>(0, possible.size() - 1)(call.player.luck));
    // A sum of number and 100000 need not be in the table, so the row is demanded before the piece
    // takes the number.
    call.needRow("gear", {{"index", number}});
    becomes(call, key, number);
    return list(key, number, type, 0, gear(call.player));
}

const Commands commands{
    {"equip_gear", {Is::hero, Is::rows}, equip},
    {"unequip_gear", {Is::hero, Is::rows}, unequip},
    {"equipment_slot_open", {Is::hero, Is::number, Is::amount}, openPlace},
    {"equipment_lock", {Is::rows}, lock},
    {"equipment_del", {Is::keys}, sell},
    {"equiqmentenchant", {Is::number, Is::rows}, enchant},
    {"equiqmentgardeup", {Is::number, Is::rows}, riseInGrade},
    {"equipment_awaken", {Is::number, Is::number, Is::number}, awaken},
};

}  // namespace
}  // namespace demo
