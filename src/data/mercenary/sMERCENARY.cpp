/*
 * Turns a hero's job and grade numbers into the words shown for them.
 */
#include "data/mercenary/sMERCENARY.h"

#include "core/Format.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"

std::string sMERCENARY::getNameOfJob() const {
    constexpr int kNamed = 5;
    if (job < 0) return {};
    // Jobs 0 to 4 have a text in the string table, "DESC_RECIPE_BOTTAB02" for job 2; higher ones
    // get a plain numbered word.
    return job < kNamed ? textOf(MakeStr("DESC_RECIPE_BOTTAB%02d", job)) : MakeStr("직업%d", job);
}

std::string sMERCENARY::getNameOfGrade() const {
    static constexpr const char* kNames[] = {"None", "D", "C", "B", "A", "S", "SS", "SSS"};
    // The grade is the index; one outside 0 to 7 gives an empty string.
    const char* const* name = grade >= 0 && grade < static_cast<int>(std::size(kNames)) ? &kNames[grade] : nullptr;
    return name ? *name : "";
}
