// A whole number as a text object, for lists that mix kinds of objects.
//
// Rests: nothing in the game asks for it at present.
#pragma once

#include "engine/Containers.h"

class KivoNumber : public engine::Text {
public:
    KivoNumber() = default;
    explicit KivoNumber(int64_t number) : Text(std::to_string(number)) {}

    static KivoNumber* number() { return engine::make<KivoNumber>(); }
    static KivoNumber* numberWithLongLong(int64_t number) { return engine::make<KivoNumber>(number); }
    static KivoNumber* numberWithInt(int number) { return numberWithLongLong(number); }
};
