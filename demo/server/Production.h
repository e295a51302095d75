#pragma once

#include "server/Command.h"

namespace demo {

const TableRow& recipeRow(const Call& call, int64_t recipe, int64_t level);   // refuses when there is none

int64_t soldBetween(Call& call, int64_t from, int64_t until);                  // gold that the stands have taken in

}  // namespace demo
