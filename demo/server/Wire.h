#pragma once

#include <json/value.h>

#include <optional>
#include <string>
#include <string_view>

// What travels between the game and its server.
namespace demo {

using Value = Json::Value;

// So many hexadecimal digits that nobody can guess.
std::string drawKey(int digits);

// The JSON of a form body "req=…": URL code, Base64, AES-128-ECB under a key of 16 letters, Base64. Nothing when it is
// none.
std::optional<Value> openRequest(std::string_view body, const std::string& key);

// The answer as msgpack. Texts stay texts and numbers numbers: the game tells them apart.
std::string packAnswer(const Value& answer);

template <class... V>
Value list(V&&... values) {
    Value list(Json::arrayValue);
    (list.append(Value(std::forward<V>(values))), ...);
    return list;
}

// A number, or the number that a text begins with.
int64_t numberOf(const Value& value, int64_t otherwise = 0);
std::string textOf(const Value& value);

std::optional<Value> parseJson(std::string_view text);
std::string writeJson(const Value& value);   // in one line

}  // namespace demo
