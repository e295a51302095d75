// Fetches the picture of the running promotion.
#pragma once

#include <string>

class PromotionImgDownWoker {
public:
    static inline std::string sButtonImgPath;  // empty until the button's picture is there

    static void fetch(const std::string& address);
};
