/*
 * Finds the handler for a request, checks its arguments and gives handlers the means to read,
 * demand and pay. Commands objects fill one registry as they are constructed; answer() looks the
 * mode up there, hands the declared arguments to the call, tests them with fits() and runs the
 * handler. Refusals leave as exceptions, so what was already taken stays taken until the caller
 * puts the player back.
 */
#include "server/Command.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <stdexcept>

namespace demo {
namespace {

std::map<std::string, Command>& registry() {
    // Made at its first use, because Commands objects in other files may be constructed before the
    // statics of this one.
    static std::map<std::string, Command> commands;
    return commands;
}

std::string numbered(std::string column, int number) {
    // "mtrl%d_no" with 2 becomes "mtrl2_no". A column without %d throws.
    return column.replace(column.find("%d"), 2, std::to_string(number));
}

}  // namespace

Commands::Commands(std::initializer_list<Command> family) {
    for (const Command& command : family) {
        // emplace keeps the first command of a name, so without the stop a second one would be
        // lost.
        if (registry().emplace(command.mode, command).second) continue;
        std::fprintf(stderr, "two answers for \"%s\"\n", command.mode.c_str());
        std::abort();
    }
}

Value Commands::answer(Call& call) {
    const auto found = registry().find(call.mode);
    if (found == registry().end()) {
        std::fprintf(stderr, "%.60s: there is no such command\n", call.mode.c_str());
        call.refuse();
    }
    // Has to come before the checks, as at() throws for an argument that isn't declared.
    call.arguments = found->second.arguments;
    const bool hasRest = !call.arguments.empty() && call.arguments.back() == Is::rest;
    // With a rest, the loop covers all that was sent: {number, rest} and 6 values in data give 6
    // rounds, the last on a null past the end, which fits.
    const size_t count = hasRest ? std::max<size_t>(call.arguments.size(), call.data.size()) : call.arguments.size();
    for (size_t i = 0; i < count; ++i) {
        const int index = static_cast<int>(i) + 1;
        if (fits(call, call.at(index), i < call.arguments.size() ? call.arguments[i] : Is::rest)) continue;
        const std::string argument = writeJson(call.at(index));
        std::fprintf(stderr, "%s: argument %d can't be %.60s\n", call.mode.c_str(), index, argument.c_str());
        call.refuse();
    }
    return found->second.answer(call);
}

std::vector<std::string> Commands::all() {
    std::vector<std::string> modes;
    for (const auto& command : registry()) modes.push_back(command.first);
    return modes;
}

std::vector<Is> Commands::argumentsOf(const std::string& mode) {
    const auto found = registry().find(mode);
    return found == registry().end() ? std::vector<Is>() : found->second.arguments;
}

const Value& Call::at(int index) const {
    const auto known = static_cast<int>(arguments.size());
    // Thrown even when the client sent nothing there, so a handler that reads an undeclared
    // argument shows it at once.
    if (index > known && !(known > 0 && arguments.back() == Is::rest))
        throw std::logic_error("nobody has told what argument " + std::to_string(index) + " is");
    return data.isArray() && data.isValidIndex(static_cast<Json::ArrayIndex>(index)) ? data[index]
                                                                                     : Value::nullSingleton();
}

const Value& Call::rows(int index) const {
    static const Value none(Json::arrayValue);
    return at(index).isArray() ? at(index) : none;
}

const TableRow& Call::needRow(const std::string& table,
                              std::initializer_list<std::pair<std::string_view, int64_t>> columns) const {
    const TableRow& row = tables.find(table, columns);
    if (!row.empty()) return row;
    std::string wanted;
    for (const auto& [column, value] : columns) wanted += " " + std::string(column) + " " + std::to_string(value);
    std::fprintf(stderr, "%s: no row of %s has%s\n", mode.c_str(), table.c_str(), wanted.c_str());
    refuse();
}

int64_t Call::energyLimit() const { return tables.find("level_xp", {{"level", player["level"]}}).number("ap_max", 30); }

void Call::pay(const char* money, int64_t amount) const {
    // A negative amount would otherwise fill the wallet.
    need(amount >= 0 && player[money] >= amount);
    // Looks at the energy before it is spent. With a limit of 30, going from 32 to 27 starts the
    // wait now, while going on from 27 to 22 leaves the running one alone.
    if (money == std::string_view("ap") && player["ap"] >= energyLimit()) player.lastApTime = now;  // it begins to grow
    player[money] -= amount;
    if (money == std::string_view("cash")) player.countForBonus("spent", amount);
}

void Call::useMaterials(const TableRow& row, const char* number, const char* quantity) const {
    // A slot whose id isn't above 0 is empty and is passed over.
    for (int i = 1; i <= 3; ++i)
        if (const int64_t id = row.number(numbered(number, i)); id > 0)
            use(material, id, row.number(numbered(quantity, i)));
}

void Call::useMaterials(const TableRow& row, std::initializer_list<const char*> pairs) const {
    for (const char* column : pairs)
        if (const auto pair = row.numbers(column); pair.size() > 1 && pair[0] > 0) use(material, pair[0], pair[1]);
}

void riseInLevel(Player& player, Tables& tables) {
    constexpr int kGemsForLevel = 3;  // the text LEVELUP_MENT tells of them
    // Without this table the highest level is 1, and nobody rises.
    const int64_t highest = tables.all("gameData").empty() ? 1 : tables.all("gameData")[0].number("max_level", 1);
    for (;;) {
        const int64_t needed = tables.find("level_xp", {{"level", player["level"]}}).number("exp");
        // Exactly enough is not yet more than enough: where 100 are needed, 100 stay, and 250 go
        // on as 150. A need below 1 ends the loop, or levels would cost nothing.
        if (needed < 1 || player["exp"] <= needed) return;
        if (player["level"] >= highest) return void(player["exp"] = needed);
        player["exp"] -= needed;
        ++player["level"];
        player["cash"] += kGemsForLevel;
    }
}

}  // namespace demo
