#include "server/Command.h"

#include <cstdio>
#include <cstdlib>

namespace demo {
namespace {

std::map<std::string, Handler>& registry() {
    static std::map<std::string, Handler> commands;
    return commands;
}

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

const Value& Call::at(int index) const {
    return data.isArray() && data.isValidIndex(static_cast<Json::ArrayIndex>(index)) ? data[index] : Value::nullSingleton();
}

void Call::pay(const char* money, int64_t amount) {
    need(amount >= 0 && player[money] >= amount);
    player[money] -= amount;
}

}  // namespace demo
