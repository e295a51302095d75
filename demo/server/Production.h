#pragma once

#include "server/Command.h"

namespace demo {

const TableRow& recipeRow(const Call& call, int64_t recipe, int64_t level);   // refuses when there is none

}  // namespace demo
