// Single values out of a map that a data file gave. A key that is not there leaves the target as it is.
#pragma once

#include <string>

#include "engine/Value.h"

void SetKeyValueInt(const engine::ValueMap* map, const char* key, int* target);
void SetKeyValueString(const engine::ValueMap* map, const char* key, std::string* target);
void SetKeyValueVector(const engine::ValueMap* map, const char* key, engine::ValueList* target);  // adds "a,b,c"
bool SetKeyValueMap(const engine::ValueMap* map, const char* key, engine::ValueMap* target);
