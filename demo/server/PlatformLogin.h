#pragma once

#include <string>
#include <string_view>

namespace demo {

// The login server of the platform: a form field "req" with plain JSON in, a short text out.
std::string answerPlatformLogin(std::string_view body);

}  // namespace demo
