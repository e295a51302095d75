#include "server/Command.h"

#include <cstdio>
#include <cstdlib>
#include <map>

namespace demo {
namespace {

std::map<std::string, Handler>& registry() {
    static std::map<std::string, Handler> commands;
    return commands;
}

std::string numbered(std::string column, int number) { return column.replace(column.find("%d"), 2, std::to_string(number)); }

}  // namespace

Commands::Commands(std::initializer_list<std::pair<const std::string, Handler>> family) {
    for (const auto& [mode, handler] : family) {
        if (registry().emplace(mode, handler).second) continue;
        std::fprintf(stderr, "two answers for \"%s\"\n", mode.c_str());
        std::abort();
    }
}

const Handler* Commands::find(const std::string& mode) {
    const auto found = registry().find(mode);
    return found == registry().end() ? nullptr : &found->second;
}

std::vector<std::string> Commands::all() {
    std::vector<std::string> modes;
    for (const auto& command : registry()) modes.push_back(command.first);
    return modes;
}

const Value& Call::at(int index) const {
    return data.isArray() && data.isValidIndex(static_cast<Json::ArrayIndex>(index)) ? data[index] : Value::nullSingleton();
}

const Value& Call::rows(int index) const {
    static const Value none(Json::arrayValue);
    return at(index).isArray() ? at(index) : none;
}

const TableRow& Call::needRow(const std::string& table,
                              std::initializer_list<std::pair<std::string_view, int64_t>> columns) const {
    const TableRow& row = tables.find(table, columns);
    need(!row.empty());
    return row;
}

void Call::pay(const char* money, int64_t amount) const {
    need(amount >= 0 && player[money] >= amount);
    player[money] -= amount;
    if (money == std::string_view("cash")) player.countForBonus("spent", amount);
}

void Call::useMaterials(const TableRow& row, const char* number, const char* quantity) const {
    for (int i = 1; i <= 3; ++i)
        if (const int64_t id = row.number(numbered(number, i)); id > 0) use(material, id, row.number(numbered(quantity, i)));
}

void Call::useMaterials(const TableRow& row, std::initializer_list<const char*> pairs) const {
    for (const char* column : pairs)
        if (const auto pair = row.numbers(column); pair.size() > 1 && pair[0] > 0) use(material, pair[0], pair[1]);
}

void riseInLevel(Player& player, Tables& tables) {
    constexpr int kGemsForLevel = 3;  // the text LEVELUP_MENT tells of them
    const int64_t highest = tables.all("gameData").empty() ? 1 : tables.all("gameData")[0].number("max_level", 1);
    for (;;) {
        const int64_t needed = tables.find("level_xp", {{"level", player["level"]}}).number("exp");
        if (needed < 1 || player["exp"] <= needed) return;
        player["exp"] -= needed;
        if (player["level"] >= highest) continue;
        ++player["level"];
        player["cash"] += kGemsForLevel;
    }
}

}  // namespace demo
