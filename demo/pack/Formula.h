// Cells that calculate: "=60*(level+1)" is a formula, and "2,{=60*(level+1)}" a text with formulas in it.
//
// A formula knows + - * / %, brackets, < <= > >= == != (1 or 0), min(a,b…), max(a,b…), pick(n,a,b…), which is the n-th
// from 1 on, and the other cells of its row by their column's name. The result is rounded to a whole number. Two values
// of this world are functions, too: earned(level) is what a shop earns in a second of play, and more than level + 1
// once it is large; gems(gold) is how many gems that much gold is worth.
#pragma once

#include <functional>
#include <string>

namespace pack {

using CellOf = std::function<double(const std::string& column)>;

// The cell as it goes into the table. Throws what is wrong with a formula.
std::string calculated(const std::string& cell, const CellOf& cellOf);

}  // namespace pack
