/*
 * Turns a player into texts by name for the ledger, and back. eachPart() is the one list of names
 * and fields that both ways walk; the type of a field picks the overload of written() or read()
 * for it. toKeep() adds the number of texts, and keptPlayer() has it compared before it reads a
 * single part into a new player.
 */
#include "server/KeptPlayer.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

#include "server/Furnishing.h"

namespace demo {
namespace {

// AnyPlayer is a const Player when writing and a changeable one when reading. The names stand in
// the file: under a changed name the kept value would no longer be found, and the player would get
// that of a new one.
template <class AnyPlayer, class Visit>
void eachPart(AnyPlayer& player, Visit visit) {
    visit("id", player.id);
    visit("name", player.name);
    visit("isNew", player.isNew);
    visit("wallet", player.wallet);
    visit("tutorial", player.tutorial);
    visit("lastApTime", player.lastApTime);
    visit("lastSeen", player.lastSeen);
    visit("awayFrom", player.awayFrom);
    visit("awayUntil", player.awayUntil);
    visit("floors", player.floors);
    visit("farmLevel", player.farmLevel);
    visit("farm", player.farm);
    visit("pieces", player.pieces);
    visit("inventory", player.inventory);
    visit("clerks", player.clerks);
    visit("recipes", player.recipes);
    visit("more", player.more);
    visit("luck", player.luck);
    visit("activityCipher", player.activityCipher);
    visit("activityVector", player.activityVector);
}

std::string written(const std::string& text) { return text; }
std::string written(int64_t number) { return std::to_string(number); }
// This is the engine's whole state, so the random numbers go on where they stopped.
std::string written(const std::minstd_rand& luck) { return (std::ostringstream() << luck).str(); }
std::string written(const Value& value) { return writeJson(value); }
std::string written(const std::map<std::string, int64_t>& wallet) {
    Value all(Json::objectValue);
    for (const auto& [money, amount] : wallet) all[money] = amount;
    return writeJson(all);
}
std::string written(const std::map<int, Floor>& floors) {
    Value all = list();
    // read() takes these four by their place, so the order must stay.
    for (const auto& [number, floor] : floors) all.append(list(number, floor.level, floor.tiles, floor.furniture));
    return writeJson(all);
}

Value json(const std::string& text) {
    auto value = parseJson(text);
    return value ? *std::move(value) : throw std::runtime_error("what it keeps of the player is broken");
}

void read(const std::string& text, std::string& to) { to = text; }
void read(const std::string& text, int64_t& to) { to = std::stoll(text); }
void read(const std::string& text, int& to) { to = std::stoi(text); }
// A bool is written by the overload for int64_t, as 0 or 1.
void read(const std::string& text, bool& to) { to = text != "0"; }
void read(const std::string& text, std::minstd_rand& luck) { std::istringstream(text) >> luck; }
void read(const std::string& text, Value& to) { to = json(text); }
void read(const std::string& text, std::map<std::string, int64_t>& wallet) {
    const Value all = json(text);
    wallet.clear();
    for (const std::string& money : all.getMemberNames()) wallet[money] = numberOf(all[money]);
}
void read(const std::string& text, std::map<int, Floor>& floors) {
    floors.clear();
    for (const Value& row : json(text))
        floors[static_cast<int>(numberOf(row[0]))] = {static_cast<int>(numberOf(row[1])), textOf(row[2]),
                                                      textOf(row[3])};
}

const std::string prefix = "player.", howMany = "player.parts";

// Older servers kept fewer parts, newer ones may keep others: only the file itself tells whether one is lost.
void checkWhole(const Ledger::Values& values) {
    const auto told = values.find(howMany);
    const auto isPart = [](const auto& value) { return value.first.starts_with(prefix); };
    // The count includes its own entry. More than told is accepted, as Ledger::write() leaves
    // names in the file that it gets no new value for.
    if (told != values.end() && std::ranges::count_if(values, isPart) < std::stoll(told->second))
        throw std::runtime_error("a part of the player is missing");
}

}  // namespace

Ledger::Values toKeep(const Player& player) {
    Ledger::Values values;
    eachPart(player, [&](const char* name, const auto& part) { values[prefix + name] = written(part); });
    // The right side is worked out before the new entry exists: 20 parts give 21.
    values[howMany] = std::to_string(values.size() + 1);
    return values;
}

Player keptPlayer(const Ledger::Values& values, int64_t now) {
    checkWhole(values);
    Player player(now);
    eachPart(player, [&](const char* name, auto& part) {
        if (const auto value = values.find(prefix + name); value != values.end()) read(value->second, part);
    });
    // This comes after the loop, since read() could replace what it changes in a kept part.
    hangSodaTap(player);
    return player;
}

}  // namespace demo
