/*
 * Turns JSON text into engine values and back. Reading lets JsonCpp build its own tree first,
 * which valueOf then copies level by level, so the result keeps nothing of the parser's. Writing
 * walks a value recursively and appends every piece to one string that is handed down by
 * reference.
 */
#include "core/Json.h"

#include <json/json.h>

#include <charconv>
#include <cmath>
#include <memory>
#include <utility>

using engine::Value;

namespace {

Value valueOf(const Json::Value& json) {
    switch (json.type()) {
        case Json::nullValue: return {};
        case Json::intValue: return int64_t{json.asInt64()};
        // Unsigned numbers that fit into 64 signed bits stay whole. Larger ones, from
        // 9223372036854775808 on, become doubles and lose their last digits.
        case Json::uintValue: return json.isInt64() ? Value(int64_t{json.asInt64()}) : Value(json.asDouble());
        case Json::realValue: return json.asDouble();
        case Json::stringValue: return json.asString();
        case Json::booleanValue: return json.asBool();
        case Json::arrayValue: {
            engine::ValueList list;
            for (const Json::Value& item : json) list.push_back(valueOf(item));
            return list;
        }
        case Json::objectValue: {
            engine::ValueMap map;
            for (auto item = json.begin(); item != json.end(); ++item) map[item.name()] = valueOf(*item);
            return map;
        }
    }
    return {};
}

// Bytes of 0x80 and above pass unchanged, so UTF-8 stays as it is. The cast to unsigned keeps them
// from counting as negative and thus as control characters.
void quote(std::string& out, std::string_view text) {
    out += '"';
    for (const char letter : text) {
        if (letter == '"' || letter == '\\') {
            out += '\\';
            out += letter;
        } else if (static_cast<unsigned char>(letter) < 0x20) {
            constexpr char digits[] = "0123456789abcdef";
            out += "\\u00";
            out += digits[letter >> 4];
            out += digits[letter & 15];
        } else {
            out += letter;
        }
    }
    out += '"';
}

// std::to_chars ignores the locale, so the decimal sign is always a point, and a double gets the
// shortest digits that read back as the same number. It writes no closing zero; `ptr` marks the
// end.
template <class Number>
void write(std::string& out, Number number) {
    char digits[32];
    out.append(digits, std::to_chars(digits, digits + sizeof digits, number).ptr);
}

// By hand: a large shop's layout goes out with each change, and building it must not be felt.
void write(std::string& out, const Value& value) {
    // Holds what goes before the next item: the opening bracket once, then commas. That is why
    // empty lists and maps must leave before their loops, which would write no opening bracket for
    // them.
    char before = '[';
    switch (value.kind()) {
        case Value::Kind::text: return quote(out, value.view());
        case Value::Kind::whole: return write(out, value.number64());
        case Value::Kind::flag: out += value.flag() ? "true" : "false"; return;
        case Value::Kind::real:
            // JSON has no spelling for infinity or NaN, so these end up as null below.
            if (!std::isfinite(value.real())) break;
            return write(out, value.real());
        case Value::Kind::list:
            if (value.list().empty()) break;
            for (const Value& item : value.list()) {
                out += std::exchange(before, ',');
                write(out, item);
            }
            out += ']';
            return;
        case Value::Kind::map:
            if (value.map().empty()) break;
            before = '{';
            for (const auto& [name, item] : value.map()) {
                out += std::exchange(before, ',');
                quote(out, name);
                out += ':';
                write(out, item);
            }
            out += '}';
            return;
        case Value::Kind::none: break;
    }
    out += "null";
}

}  // namespace

Value parseJson(std::string_view text, std::string* error) {
    static const auto* builder = new Json::CharReaderBuilder;
    const std::unique_ptr<Json::CharReader> reader(builder->newCharReader());
    Json::Value json;
    try {
        // After a failed parse `json` may hold part of the tree; it is dropped, and the caller
        // gets an empty value.
        if (reader->parse(text.data(), text.data() + text.size(), &json, error)) return valueOf(json);
    } catch (const Json::Exception& deep) {  // lists within lists without end
        if (error) *error = deep.what();
    }
    return {};
}

std::string jsonText(const Value& value) {
    std::string text;
    write(text, value);
    return text;
}
