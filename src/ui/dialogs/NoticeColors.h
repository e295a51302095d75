// The inks of the dialogs' lines.
#pragma once

#include "core/Engine.h"

namespace notices {

inline constexpr Color kBrown{57, 32, 12, 255}, kWine{79, 0, 0, 255}, kGreen{99, 140, 11, 255};

}  // namespace notices
