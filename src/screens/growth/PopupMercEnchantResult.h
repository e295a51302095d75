// What has come of enchanting a hero: each attempt, and his numbers before and after.
#pragma once

#include "screens/growth/ResultPopup.h"

struct HeroEnchanted;
struct sMERCENARY;

class PopupMercEnchantResult : public ResultPopup {
public:
    explicit PopupMercEnchantResult(const HeroEnchanted& result);

private:
    void drawInputMerc(const sMERCENARY& hero, int level, int gauge);
    void setBoxText(const sMERCENARY& hero, int levelBefore);
};
