// So many of one material: what a recipe, a slot or a new grade needs.
#pragma once

#include <array>

#include "data/TableStore.h"

struct RecipeMtrl {
    int no = -1, quantity = -1;
};
using Materials = std::array<RecipeMtrl, 3>;

inline int countNeeded(const Materials& materials) {
    return static_cast<int>(
        std::count_if(materials.begin(), materials.end(), [](const RecipeMtrl& one) { return one.quantity > 0; }));
}

// Columns "mtrl1_no" and "mtrl1_qty", and so on.
template <class Record>
Column<Record> materialNumber(const char* name, Materials Record::*materials, size_t place) {
    return {name, [=](Record& row, const char* text) { cells::read(text, (row.*materials)[place].no); }};
}
template <class Record>
Column<Record> materialQuantity(const char* name, Materials Record::*materials, size_t place) {
    return {name, [=](Record& row, const char* text) { cells::read(text, (row.*materials)[place].quantity); }};
}

// A column that holds both: "7^20" are twenty of material 7, "-1" is none.
template <class Record>
Column<Record> materialPair(const char* name, Materials Record::*materials, size_t place) {
    return {name, [=](Record& row, const char* text) {
                std::array<int, 2> pair{-1, -1};
                cells::read(text, pair, "^");
                (row.*materials)[place] = {pair[0], pair[1]};
            }};
}
