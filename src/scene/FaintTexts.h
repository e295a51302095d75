// Which texts can hardly be read, told by the pixels that they stand on.
#pragma once

#include <string>
#include <vector>

struct FaintText {
    std::string words;
    double contrast;  // from 1, the colour of its ground, to 21, black on white
};

// Those of the running scene whose contrast is below `least`. What is hidden, covered or in the shade does not count,
// nor what is on its way in or out. A rim helps its letters as a ground would.
std::vector<FaintText> faintTexts(double least = 3);
