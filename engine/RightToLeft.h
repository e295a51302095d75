// Hebrew and Arabic, which run from right to left.
#pragma once

#include <string>

namespace engine {

// Puts the letters of a line, as they are typed, in the order in which they are seen from the left; those of Arabic
// words joined.
void arrangeRightToLeft(std::u32string& line);

}  // namespace engine
