#pragma once

#include <functional>
#include <map>
#include <string>

#include "server/Clock.h"
#include "server/Player.h"
#include "server/Tables.h"

// How to add an answer: write it into the table of a file in commands/. The file registers itself.
//
//     static const Commands clerk{
//         {"myclerk", [](Call& call) { return call.player.clerks; }},
//         {"clerkfire", clerkFire},
//     };
//
// What a handler returns is the answer's "data". Changes of the player's wallet reach the game by themselves.
namespace demo {

// Under which the game keeps what it has earned and not reported yet: key, initialisation vector, and after how many
// earnings it reports.
Value activityKey();

struct Refusal {
    int code;
};

// One request, with all that its answer is made from.
struct Call {
    std::string mode;
    Value data;           // the arguments; as a rule the player's id comes first
    Value request;        // the whole of it
    Player& player;
    Tables& tables;
    int64_t now;          // Unix time
    Value answer{Json::objectValue};   // further members beside "data", where a command has any

    int64_t number(int index, int64_t otherwise = 0) const { return numberOf(at(index), otherwise); }
    std::string text(int index) const { return textOf(at(index)); }
    const Value& at(int index) const;                                  // null beyond the end

    // Ends the command: nothing that it has changed stays. The client knows some codes; 3 would freeze it.
    [[noreturn]] void refuse(int code = 1) const { throw Refusal{code}; }
    void need(bool condition, int code = 1) const { if (!condition) refuse(code); }
    void pay(const char* money, int64_t amount);                       // refuses when there is too little
};

using Handler = std::function<Value(Call&)>;

class Commands {
public:
    Commands(std::initializer_list<std::pair<const std::string, Handler>> family);
    static const Handler* find(const std::string& mode);               // null for an unknown command
};

}  // namespace demo
