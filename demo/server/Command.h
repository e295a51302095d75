#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <utility>
#include <vector>

#include "server/Argument.h"
#include "server/Clock.h"
#include "server/Player.h"
#include "server/Tables.h"

// How to add an answer: write it into the table of a file in commands/, with what its arguments are. The file registers
// itself. See Argument.h for the kinds; what a handler reads must have one.
//
//     const Commands clerk{
//         {"myclerk", [](Call& call) { return call.player.clerks; }},
//         {"myclerkputin", {Is::clerk, Is::number}, putToWork},         // call.number(1) and call.number(2)
//     };
//
// What a handler returns is the answer's "data". Changes of the player's wallet reach the game by themselves.
namespace demo {

struct Refusal {
    int code;
};

enum Currency { inGold, inCash };   // as most tables number them

// One request, with all that its answer is made from.
struct Call {
    std::string mode;
    Value data;           // the arguments; as a rule the player's id comes first
    Value request;        // the whole of it
    Player& player;
    Tables& tables;
    int64_t now;          // Unix time
    std::string session;  // the key that a player who is in proves himself with
    std::string files;    // address of the downloaded files: `call.files + "/Notice/welcome.png"`
    std::vector<Is> arguments{};       // what they are, from the second on
    Value answer{Json::objectValue};   // further members beside "data", where a command has any
    bool allTotals = false;            // the answer tells the whole wallet, not only what has changed

    int64_t number(int index, int64_t otherwise = 0) const { return numberOf(at(index), otherwise); }
    std::string text(int index) const { return textOf(at(index)); }
    const Value& at(int index) const;                                  // null beyond the end
    const Value& rows(int index) const;                                // an empty list when it is none

    // Ends the command: nothing that it has changed stays. The client knows some codes; 3 would freeze it.
    [[noreturn]] void refuse(int code = 1) const { throw Refusal{code}; }
    void need(bool condition, int code = 1) const { if (!condition) refuse(code); }
    Value& need(Value* row, int code = 1) const { return need(row != nullptr, code), *row; }
    const TableRow& needRow(const std::string& table,
                            std::initializer_list<std::pair<std::string_view, int64_t>> columns) const;

    int64_t believe(Player::Found what, int64_t amount) const { return player.believe(what, amount, now); }

    int64_t energyLimit() const;   // up to which energy grows with time

    // These refuse when there is too little.
    void pay(const char* money, int64_t amount) const;
    void pay(int64_t currency, int64_t amount) const { pay(currency == inGold ? "gold" : "cash", amount); }
    void use(int type, int64_t id, int64_t count) const { need(player.take(type, id, count)); }
    void useMaterials(const TableRow& row, const char* number,
                      const char* quantity) const;  // "mtrl%d_no", "mtrl%d_qty"
    void useMaterials(const TableRow& row,
                      std::initializer_list<const char*> pairs) const;  // columns "number^quantity"
};

// Experience counts within a level: what is more than the level needs goes on to the next one.
void riseInLevel(Player& player, Tables& tables);

using Handler = std::function<Value(Call&)>;

struct Command {
    Command(std::string mode, Handler answer) : Command(std::move(mode), {}, std::move(answer)) {}
    Command(std::string mode, std::vector<Is> arguments, Handler answer)
        : mode(std::move(mode)), arguments(std::move(arguments)), answer(std::move(answer)) {}

    std::string mode;
    std::vector<Is> arguments;
    Handler answer;
};

class Commands {
public:
    Commands(std::initializer_list<Command> family);
    static Value answer(Call& call);   // refuses an unknown command, and one whose arguments can't be
    static std::vector<std::string> all();
    static std::vector<Is> argumentsOf(const std::string& mode);
};

// For commands that change nothing here and have nothing to tell.
inline Value noted(Call&) { return list(); }

}  // namespace demo
