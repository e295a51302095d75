#pragma once

#include <string>

// Shows what was in a lucky box: its kind, an amount or the number of the thing, and how many there are.
void showPrize(int kind, int value, int count, const std::string& besides = {});
