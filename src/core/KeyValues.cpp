/*
 * Copies single entries of a map into the caller's variables, converting them to the type of the
 * target. Each function looks its key up through valueIn and touches the target only when that
 * finds something; map and target must not be null.
 */
#include "core/KeyValues.h"

#include "core/KivoUtility.h"

namespace {

const engine::Value* valueIn(const engine::ValueMap* map, const char* key) {
    const auto found = map->find(key);
    return found == map->end() ? nullptr : &found->second;
}

}  // namespace

void SetKeyValueInt(const engine::ValueMap* map, const char* key, int* target) {
    if (const auto* value = valueIn(map, key)) *target = value->number();
}

void SetKeyValueString(const engine::ValueMap* map, const char* key, std::string* target) {
    if (const auto* value = valueIn(map, key)) *target = value->text();
}

// Appends to the target, so what it held before stays in front.
void SetKeyValueVector(const engine::ValueMap* map, const char* key, engine::ValueList* target) {
    if (const auto* value = valueIn(map, key))
        for (std::string& piece : KivoUtility::VectorByString(value->text(), ","))
            target->emplace_back(std::move(piece));
}

bool SetKeyValueMap(const engine::ValueMap* map, const char* key, engine::ValueMap* target) {
    const auto* value = valueIn(map, key);
    if (value) *target = value->map();
    return value;
}
