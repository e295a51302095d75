// The readers of answers.
#include <cmath>
#include <cstdio>

#include "commands/KivoCallBack.h"
#include "core/Json.h"
#include "engine/Containers.h"
#include "engine/Log.h"

using engine::Value;
using Kind = engine::Value::Kind;

namespace {

// The value of the key; null, and a line in the log, when there is none.
const Value* find(const Row& map, const std::string& key, const char* reader) {
    // The result points into the map's own value and copies nothing, so it must not be kept longer
    // than the answer. The reader's name serves only for the log.
    const auto& values = map.value().map();
    const auto found = values.find(key);
    if (found != values.end()) return &found->second;
    engine::log(std::string(">> ") + reader + ": NO_MATCH_FOR_KEY! => " + key);
    return nullptr;
}

// Strict about the kind: a real number or a text of digits gives 0 and is not converted.
int64_t whole(const Value& value) { return value.kind() == Kind::whole ? value.number64() : 0; }

int whole32(const Value& value) {
    const int64_t number = whole(value);
    // The number must survive the way to int and back. 4294967297 would be cut to 1, which
    // differs, so the result is 0 and not a wrong small number.
    return number == static_cast<int>(number) ? static_cast<int>(number) : 0;
}

// Strict the other way round: a whole 5 gives 0 here, not 5.0.
double real(const Value& value) { return value.kind() == Kind::real ? value.real() : 0; }

std::string text(const Value& value) { return std::string(value.view()); }

bool hasText(const Value& value) { return value.kind() == Kind::text || value.kind() == Kind::whole; }

// A whole number in decimal, a text as it is.
std::string asText(const Value& value) {
    // Goes through whole32, so a whole number beyond 32 bits becomes the text "0".
    return value.kind() == Kind::whole ? std::to_string(whole32(value)) : text(value);
}

// Joins the two ways to fail, no value and a value of another kind, into an empty Row, so callers
// need no null check.
Row only(Kind kind, const Value* value) { return value && value->kind() == kind ? Row(*value) : Row(); }

Value wholeNumbersOf(const Value& list) {
    engine::ValueList kept;
    for (const Value& item : list.list()) {
        // Lists are kept in their nesting, even when nothing is left in them, while dropped items
        // close the gap, so places may shift. [4, "a", [2, 2.5]] becomes [4, [2]].
        if (item.isList()) kept.push_back(wholeNumbersOf(item));
        else if (item.kind() == Kind::whole || item.kind() == Kind::flag) kept.push_back(item.number());
    }
    return kept;
}

}  // namespace

int KivoCallBack::getValueIntegerFromMap(const Row& map, const std::string& key) {
    const Value* value = find(map, key, "getValueIntegerFromMap");
    // A -1 may also be a value the server sent; only the line in the log tells the two apart.
    return value ? whole32(*value) : -1;
}

int64_t KivoCallBack::getValueLongLongFromMap(const Row& map, const std::string& key) {
    const Value* value = find(map, key, "getValueIntegerFromMap");
    return value ? whole(*value) : -1;
}

std::string KivoCallBack::getValueStringFromMap(const Row& map, const std::string& key) {
    const Value* value = find(map, key, "getValueStringFromMap");
    return value ? text(*value) : std::string();
}

std::string KivoCallBack::getValueObjectFromMap(const Row& map, const std::string& key) {
    const Value* value = find(map, key, "getValueObjectFromMap");
    return value ? asText(*value) : std::string();
}

engine::Text* KivoCallBack::getValueObjectPointFromMap(const Row& map, const std::string& key) {
    const Value* value = find(map, key, "getValueObjectPointFromMap");
    // std::to_string writes six decimals, so 2.5 becomes "2.500000". The test for null comes
    // first, as an absent key ends up in the line below and gives null, which callers have to
    // expect.
    if (value && value->kind() == Kind::real) return engine::make<engine::Text>(std::to_string(value->real()));
    return value && hasText(*value) ? engine::make<engine::Text>(asText(*value)) : nullptr;
}

double KivoCallBack::getValueDoubleFromMap(const Row& map, const std::string& key) {
    // The float reader below passes through here, so the log gives the same reader's name for
    // both.
    const Value* value = find(map, key, "getValueFloatFromMap");
    return value ? real(*value) : -1;
}

float KivoCallBack::getValueFloatFromMap(const Row& map, const std::string& key) {
    return static_cast<float>(getValueDoubleFromMap(map, key));
}

int KivoCallBack::covertIntFromNumber(const Row& map, const std::string& key) {
    const Value* value = find(map, key, "getValueNumberFromMap");
    // Three outcomes that callers can tell apart: -1 for an absent key, -2 for a value that is no
    // number, else the number. Unlike the integer reader, this one also takes real numbers.
    if (!value) return -1;
    if (value->kind() == Kind::whole) return whole32(*value);
    if (value->kind() == Kind::real) return value->number();
    engine::log(">> getValueNumberFromMap: NO_MATCH_FOR_TYPE!");
    return -2;
}

Row KivoCallBack::getValueListFromMap(const Row& map, const std::string& key) {
    return only(Kind::list, find(map, key, "getValueListFromMap"));
}

Row KivoCallBack::getValueMapFromMap(const Row& map, const std::string& key) {
    return only(Kind::map, find(map, key, "getValueMapFromMap"));
}

// The readers by place write nothing to the log and have no -1 for what is missing: whatever is
// not a whole number within 32 bits gives 0.
int KivoCallBack::getElementIntergerFromList(const Row& list, int index) { return whole32(list.row(index).value()); }

int64_t KivoCallBack::getElementLongLongFromList(const Row& list, int index) { return whole(list.row(index).value()); }

std::string KivoCallBack::getElementStringFromList(const Row& list, int index) { return text(list.row(index).value()); }

std::string KivoCallBack::getElementObjectFromList(const Row& list, int index) {
    return asText(list.row(index).value());
}

engine::Text* KivoCallBack::getElementObjectPointFromList(const Row& list, int index) {
    // The reference is used after the Row it came from is gone. It holds only as long as Row
    // merely refers to a value kept elsewhere, so Row must not come to own its value.
    const Value& value = list.row(index).value();
    return hasText(value) ? engine::make<engine::Text>(asText(value)) : nullptr;
}

float KivoCallBack::getElementFloatFromList(const Row& list, int index) {
    // As with the reader by name, a whole number gives 0 here.
    return static_cast<float>(real(list.row(index).value()));
}

Row KivoCallBack::getElementListFromList(const Row& list, int index) {
    return only(Kind::list, &list.row(index).value());
}

Row KivoCallBack::getElementMapFromList(const Row& list, int index) {
    return only(Kind::map, &list.row(index).value());
}

engine::ValueMap KivoCallBack::getElementDictFromList(const Row& list, int index) {
    engine::ValueMap texts;
    // Turns the values into texts, so a reader of the result must expect "7" for 7 and "2.500000"
    // for 2.5. The inbox keeps its letters in this form.
    for (const auto& [key, value] : list.row(index).value().map())
        texts[key] = value.kind() == Kind::real ? std::to_string(value.real()) : asText(value);
    return texts;
}

int KivoCallBack::getConvertedIntFromList(const Row& list, int index) {
    const std::string_view text = list.row(index).value().view();
    // Meant for numbers sent as text: "12" gives 12. An empty text gives -1 instead of reaching
    // the conversion.
    return text.empty() ? -1 : engine::toInt(text);
}

Value KivoCallBack::getArrayFromJsonString(const std::string& text) {
    std::string error;
    const Value value = parseJson(text, &error);
    if (!error.empty()) std::printf("Failed to parse configuration\n%s", error.c_str());
    // A parse error is only printed; the caller sees an empty Value, just as for JSON that holds
    // no list at its top.
    return value.isList() ? wholeNumbersOf(value) : Value();
}
