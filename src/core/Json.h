// Texts in JSON: what requests are made of, and what some answers hold.
#pragma once

#include <string>
#include <string_view>

#include "engine/Value.h"

// An empty value for a broken text; `error` then tells what is wrong with it.
engine::Value parseJson(std::string_view text, std::string* error = nullptr);

// Compact, with the members in the order of their names. An empty list or map is written as null.
std::string jsonText(const engine::Value& value);
