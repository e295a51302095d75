/*
 * Holds values of changing kind and carries them to and from XML property lists. Reading walks the
 * parsed tree recursively and turns number elements into values with the same lenient conversions
 * that the accessors use on texts; writing walks the value the same way back. Accessors convert
 * between kinds instead of failing, and a lookup that finds nothing gives a shared empty value.
 * Only `append` and `at` change the kind of a value in place.
 */
#include "engine/Value.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>
#include <pugixml.hpp>
#include <sstream>

#include "engine/Files.h"
#include "engine/Log.h"

namespace engine {
namespace {

constexpr std::string_view kSpace = " \t\r\n\f\v";

bool isDigit(char c) { return c >= '0' && c <= '9'; }

// from_chars takes neither leading space nor a plus, so both go first. "+-5" keeps its plus and so
// reads as 0 instead of -5.
std::string_view withoutLeadingSpace(std::string_view text) {
    // A text of nothing but space finds npos, which is cut down to the size and leaves the text
    // empty.
    text.remove_prefix(std::min(text.find_first_not_of(kSpace), text.size()));
    if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
    return text;
}

// A number too large for its type gives the type's limit.
template <class T>
T leadingWhole(std::string_view text) {
    text = withoutLeadingSpace(text);
    // Stays 0 if no number leads the text. What follows the digits is ignored: "12abc" gives 12.
    T number = 0;
    if (std::from_chars(text.data(), text.data() + text.size(), number).ec == std::errc::result_out_of_range)
        return text[0] == '-' ? std::numeric_limits<T>::min() : std::numeric_limits<T>::max();
    return number;
}

template <class T>
T leadingReal(std::string_view text) {
    text = withoutLeadingSpace(text);
    const size_t first = text.starts_with('-') ? 1 : 0;  // "nan" and "inf" are words here, no numbers
    // Checked by hand because from_chars would accept those words. "-.5" passes, as a point may
    // come first.
    if (first >= text.size() || !(isDigit(text[first]) || text[first] == '.')) return 0;
    T number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

template <class T>
std::string shortest(T number) {
    char digits[32];
    // The shortest digits that read back as the same number; even the longest double, with sign
    // and exponent, fits into 32 characters.
    return {digits, std::to_chars(digits, digits + sizeof digits, number).ptr};
}

template <class To, class From>
To clamped(From number) {
    // Only NaN differs from itself.
    if (number != number) return 0;
    // The limits are compared before the cast, as casting a real outside the whole type's range is
    // undefined. The largest int64_t rounds up to 2^63 as a double and no longer fits, hence "or
    // equal".
    if (number <= static_cast<From>(std::numeric_limits<To>::min())) return std::numeric_limits<To>::min();
    if (number >= static_cast<From>(std::numeric_limits<To>::max())) return std::numeric_limits<To>::max();
    return static_cast<To>(number);
}

// Never deleted, so references to it hold even while other statics are destroyed at exit.
const Value& nothing() {
    static const auto* nothing = new Value;
    return *nothing;
}

// Joins lambdas into one visitor. An exact type wins over the `const auto&` case, which takes the
// kinds that the others leave.
template <class... F>
struct Cases : F... {
    using F::operator()...;
};

// A comment or CDATA within a text splits it into several nodes, so the parts are joined.
std::string contentOf(const pugi::xml_node& node) {
    std::string text;
    for (const pugi::xml_node& part : node) text += part.value();
    return text;
}

constexpr int kDeepest = 100;  // lists within lists; more is no file of ours

Value read(const pugi::xml_node& node, int depth = 0) {
    // Bounds the recursion: what lies deeper becomes an empty value, while the rest of the tree is
    // still read.
    if (depth > kDeepest) return {};
    const std::string_view kind = node.name();
    if (kind == "dict") {
        ValueMap map;
        std::string key;
        for (const pugi::xml_node& child : node.children()) {
            if (child.type() != pugi::node_element) continue;
            // A key holds until the next one comes. For a key that occurs twice, the later value
            // replaces the earlier one.
            if (std::string_view(child.name()) == "key") key = contentOf(child);
            else map[key] = read(child, depth + 1);
        }
        return map;
    }
    if (kind == "array") {
        ValueList list;
        for (const pugi::xml_node& child : node.children())
            if (child.type() == pugi::node_element) list.push_back(read(child, depth + 1));
        return list;
    }
    if (kind == "true") return true;
    if (kind == "false") return false;
    // Broken digits give 0 and too many give the limit of int64_t; neither stops the reading.
    if (kind == "integer") return toInt64(contentOf(node));
    if (kind == "real") return toDouble(contentOf(node));
    // Elements of any other name are kept as their text.
    return contentOf(node);
}

void append(pugi::xml_node parent, const Value& value) {
    if (value.isMap()) {
        pugi::xml_node dict = parent.append_child("dict");
        for (const auto& [key, item] : value.map()) {
            // The key has to come right before its item, since reading pairs them by order alone.
            dict.append_child("key").text().set(key.c_str());
            append(dict, item);
        }
    } else if (value.isList()) {
        pugi::xml_node array = parent.append_child("array");
        for (const Value& item : value.list()) append(array, item);
    } else if (value.kind() == Value::Kind::flag) {
        parent.append_child(value.flag() ? "true" : "false");
    } else {
        // What is neither whole nor real goes out as a string, so a value without content comes
        // back as an empty text.
        const char* kind = value.kind() == Value::Kind::whole  ? "integer"
                           : value.kind() == Value::Kind::real ? "real"
                                                               : "string";
        parent.append_child(kind).text().set(value.text().c_str());
    }
}

}  // namespace

int toInt(std::string_view text) { return leadingWhole<int>(text); }
int64_t toInt64(std::string_view text) { return leadingWhole<int64_t>(text); }
float toFloat(std::string_view text) { return leadingReal<float>(text); }
double toDouble(std::string_view text) { return leadingReal<double>(text); }
// All but three texts are true, so "no" and "0.0" are, too.
bool toBool(std::string_view text) { return !text.empty() && text != "0" && text != "false"; }

Value::Value(float v) : m_value(std::isfinite(v) ? toDouble(shortest(v)) : double{v}) {}
Value::Value(ValueList v) : m_value(std::move(v)) {}
Value::Value(ValueMap v) : m_value(std::move(v)) {}
Value::Value(const Value&) = default;
Value::Value(Value&&) noexcept = default;
Value& Value::operator=(const Value&) = default;
Value& Value::operator=(Value&&) noexcept = default;
Value::~Value() = default;

std::string Value::text() const {
    return std::visit(Cases{[](const std::string& v) { return v; },
                            [](bool v) { return std::string(v ? "true" : "false"); },
                            [](int64_t v) { return std::to_string(v); },
                            [](double v) { return shortest(v); },
                            [](const auto&) { return std::string(); }},
                      m_value);
}

// Unlike text(), converts nothing: other kinds give an empty view. The view points into this value
// and must not outlive its text.
std::string_view Value::view() const {
    const auto* text = std::get_if<std::string>(&m_value);
    return text ? std::string_view(*text) : std::string_view();
}

// Narrows in a second step, so a real of 3e9 gives 2147483647 instead of wrapping round.
int Value::number() const { return clamped<int>(number64()); }

// Reals lose their fraction towards zero: 2.9 gives 2 and -2.9 gives -2. The text "1e3" gives 1
// here, as whole numbers end at the letter, but 1000 from real().
int64_t Value::number64() const {
    return std::visit(Cases{[](const std::string& v) { return toInt64(v); },
                            [](bool v) { return int64_t{v}; },
                            [](int64_t v) { return v; },
                            [](double v) { return clamped<int64_t>(v); },
                            [](const auto&) { return int64_t{0}; }},
                      m_value);
}

double Value::real() const {
    return std::visit(Cases{[](const std::string& v) { return toDouble(v); },
                            [](bool v) { return v ? 1.0 : 0.0; },
                            [](int64_t v) { return static_cast<double>(v); },
                            [](double v) { return v; },
                            [](const auto&) { return 0.0; }},
                      m_value);
}

// A text is judged by toBool and not by its number: "0.0" is true, while the real 0.0 is false.
bool Value::flag() const {
    return std::visit(Cases{[](const std::string& v) { return toBool(v); },
                            [](bool v) { return v; },
                            [](int64_t v) { return v != 0; },
                            [](double v) { return v != 0; },
                            [](const auto&) { return false; }},
                      m_value);
}

// Texts, numbers and flags have size 0, as list() is empty for them.
size_t Value::size() const { return isMap() ? map().size() : list().size(); }

// An index past the end, or a value that is no list, gives the shared empty value; lookups can be
// chained without checks between them.
const Value& Value::operator[](size_t index) const {
    const ValueList& items = list();
    return index < items.size() ? items[index] : nothing();
}

// Looking up a missing key doesn't add it, as at() would.
const Value& Value::operator[](std::string_view key) const {
    const ValueMap& items = map();
    const auto found = items.find(key);
    return found == items.end() ? nothing() : found->second;
}

const ValueList& Value::list() const {
    static const auto* none = new ValueList;
    const auto* list = std::get_if<ValueList>(&m_value);
    return list ? *list : *none;
}

const ValueMap& Value::map() const {
    static const auto* none = new ValueMap;
    const auto* map = std::get_if<ValueMap>(&m_value);
    return map ? *map : *none;
}

// A value of another kind loses its content and becomes a list. The parameter is a copy made
// before that, so a value can even be appended to itself.
Value& Value::append(Value value) {
    if (!isList()) m_value = ValueList();
    return std::get<ValueList>(m_value).emplace_back(std::move(value));
}

// Adds an empty value under a missing key. As with append(), a value that is no map is replaced by
// an empty one first.
Value& Value::at(const std::string& key) {
    if (!isMap()) m_value = ValueMap();
    return std::get<ValueMap>(m_value)[key];
}

Value parsePropertyList(std::string_view xml) {
    pugi::xml_document document;
    const auto result =
        document.load_buffer(xml.data(), xml.size(), pugi::parse_default | pugi::parse_ws_pcdata_single);
    if (!result) return {};
    // The content is the first element within "plist"; without either, the result is an empty
    // value.
    const pugi::xml_node root = document.child("plist").find_child([](const pugi::xml_node& node) {
        return node.type() == pugi::node_element;
    });
    return root ? read(root) : Value();
}

Value readPropertyList(const std::string& path) {
    const std::string xml = files::read(path);
    Value value = parsePropertyList(xml);
    // An empty text is not reported here, only one that has content but gives an empty value.
    if (value.empty() && !xml.empty()) log("files: broken property list " + path);
    return value;
}

std::string propertyListText(const Value& value) {
    pugi::xml_document document;
    pugi::xml_node root = document.append_child("plist");
    root.append_attribute("version") = "1.0";
    append(root, value);
    // The tabs and line breaks added for readers don't come back as values, since reading skips
    // what is no element in dicts and arrays.
    std::ostringstream xml;
    document.save(xml, "\t");
    return xml.str();
}

bool writePropertyList(const std::string& path, const Value& value) {
    return files::write(path, propertyListText(value));
}

}  // namespace engine
