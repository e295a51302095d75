// What tables and packages ask of the store on the player's device. `platform` answers.
#pragma once

#include <string>

namespace store {

double priceOf(const std::string& product);  // 0 for an unknown one
std::string currency();

}  // namespace store
