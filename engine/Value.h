// Plain values of mixed kinds, and property lists read and written as such.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace engine {

// The leading number of a text, else 0: "12 eggs" is 12, "" and "x" are 0. They never throw.
int toInt(std::string_view text);
int64_t toInt64(std::string_view text);
float toFloat(std::string_view text);
double toDouble(std::string_view text);
bool toBool(std::string_view text);               // false for "", "0" and "false"

class Value;
using ValueList = std::vector<Value>;
using ValueMap = std::map<std::string, Value, std::less<>>;

// A text, number, bool, list or map. Each reads as any of the others as far as that makes sense, else as the neutral
// value.
class Value {
public:
    Value() = default;
    Value(const char* v) : m_value(std::string(v ? v : "")) {}
    Value(std::string v) : m_value(std::move(v)) {}
    Value(int v) : m_value(int64_t{v}) {}
    Value(int64_t v) : m_value(v) {}
    Value(double v) : m_value(v) {}
    Value(float v);                               // reads as the short text of the float: 0.1
    Value(bool v) : m_value(v) {}
    Value(ValueList v);
    Value(ValueMap v);
    Value(const Value&);
    Value(Value&&) noexcept;
    Value& operator=(const Value&);
    Value& operator=(Value&&) noexcept;
    ~Value();

    enum class Kind { none, text, whole, real, flag, list, map };
    Kind kind() const { return static_cast<Kind>(m_value.index()); }
    bool empty() const { return kind() == Kind::none; }
    bool isList() const { return kind() == Kind::list; }
    bool isMap() const { return kind() == Kind::map; }

    std::string text() const;
    std::string_view view() const;                // of a text, without a copy; empty for other kinds
    int number() const;
    int64_t number64() const;
    double real() const;
    bool flag() const;

    // An empty value past the end, without the key or of another kind.
    size_t size() const;
    const Value& operator[](size_t index) const;
    const Value& operator[](int index) const { return (*this)[static_cast<size_t>(index)]; }
    const Value& operator[](std::string_view key) const;
    const Value& operator[](const char* key) const { return (*this)[std::string_view(key)]; }
    const ValueList& list() const;
    const ValueMap& map() const;

    // For building: make it a list or map first if it is none.
    Value& append(Value value);
    Value& at(const std::string& key);

    bool operator==(const Value&) const = default;

private:
    std::variant<std::monostate, std::string, int64_t, double, bool, ValueList, ValueMap> m_value;  // as Kind
};

// A property list by path; an empty value when the file is missing or broken.
Value readPropertyList(const std::string& path);
Value parsePropertyList(std::string_view xml);
std::string propertyListText(const Value& value);
bool writePropertyList(const std::string& path, const Value& value);

}  // namespace engine
