#include "engine/RightToLeft.h"

#include <fribidi.h>

#include <algorithm>
#include <vector>

namespace engine {

void arrangeRightToLeft(std::u32string& line) {
    std::vector<FriBidiChar> letters(line.begin(), line.end());
    const int count = static_cast<int>(letters.size());
    std::vector<FriBidiCharType> types(letters.size());
    fribidi_get_bidi_types(letters.data(), count, types.data());
    // No sign in a name turns the words after it.
    const auto isOrder = [](FriBidiCharType type) { return FRIBIDI_IS_EXPLICIT(type) || FRIBIDI_IS_ISOLATE(type); };
    std::ranges::replace_if(types, isOrder, FRIBIDI_TYPE_BN);
    if (std::ranges::none_of(types, [](FriBidiCharType type) { return FRIBIDI_IS_RTL(type); })) return;

    std::ranges::replace(types, FRIBIDI_TYPE_AL, FRIBIDI_TYPE_RTL);  // numbers after Arabic words read as everywhere
    std::vector<FriBidiBracketType> brackets(letters.size());
    fribidi_get_bracket_types(letters.data(), count, types.data(), brackets.data());
    std::vector<FriBidiLevel> levels(letters.size());
    FriBidiParType direction = FRIBIDI_PAR_LTR;
    if (!fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), count, &direction, levels.data())) return;

    std::vector<FriBidiJoiningType> joins(letters.size());
    fribidi_get_joining_types(letters.data(), count, joins.data());
    fribidi_join_arabic(types.data(), count, levels.data(), joins.data());
    fribidi_shape(FRIBIDI_FLAG_SHAPE_MIRRORING | FRIBIDI_FLAGS_ARABIC, levels.data(), count, joins.data(),
                  letters.data());
    // A mark stays before its letter, for fonts draw both from there.
    if (!fribidi_reorder_line(0, types.data(), count, 0, direction, levels.data(), letters.data(), nullptr)) return;
    line.assign(letters.begin(), letters.end());
    std::erase(line, FRIBIDI_CHAR_FILL);  // beside two that are one sign
}

}  // namespace engine
