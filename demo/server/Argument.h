// What the arguments of a command are. The server checks them before the command runs, so that no handler meets a
// number that can't be: {"ordermtrl", {Is::number, Is::number}, order}. The player's id, which goes first, is not
// named.
#pragma once

#include "server/Wire.h"

namespace demo {

struct Call;

enum class Is {
    number,     // of a row, a kind or a place; -1 is none
    person,     // his member number, which may need all 64 bits; -1 is nobody
    count,      // of things
    amount,     // of money or experience
    balance,    // what he pays; below 0 what he gets
    seconds,    // up to a month
    currency,   // 1 gold, 2 cash, 3 hearts
    flag,
    gift,       // the flag of a lesson that gives something for nothing: only in the lessons, and only so often
    recipe,
    piece,      // the key of working furniture that he owns
    clerk,      // the key of one who works for him
    hero,       // the key of one who stays with him
    text,
    rows,       // a list, maybe of lists, of any of these
    keys,       // a number, or a list of them
    sheet,      // a list of lists that is written as a text
    changes,    // lists by their names
    rest,       // this one and all that follow: anything
};

// Whether the argument can be what it is to be. Nothing at all fits everywhere, as old games leave out the last ones.
bool fits(Call& call, const Value& argument, Is what);

}  // namespace demo
