#pragma once

#include <string>

#include "server/Tables.h"

namespace demo {

// The town's pages outside the game: one short text each, for a player of this level; empty where there is none.
std::string pageAt(const std::string& path, Tables& tables, int64_t level, int64_t now);

}  // namespace demo
