// Fetches the picture of the running promotion.
//
// Rests: nothing in the game asks for it at present.
#pragma once

#include <string>

class PromotionImgDownWoker {
public:
    static inline std::string sButtonImgPath;  // empty until the button's picture is there

    static void fetch(const std::string& address);
};
