/*
 * Turns Base64 text, such as a kept photo, into bytes.
 */
#pragma once

#include <string>

namespace demo {

std::string fromBase64(const std::string& text);

}  // namespace demo
