// What has come of enchanting a hero: each attempt, and his numbers before and after. When one has succeeded, the gauge
// fills up first; a touch skips that.
#pragma once

#include "screens/growth/ResultPopup.h"

struct HeroEnchanted;
struct sMERCENARY;

class PopupMercEnchantResult : public ResultPopup {
public:
    explicit PopupMercEnchantResult(const HeroEnchanted& result);
    void onTouchEnded(Touch& touch) override;

private:
    void showEnchantEffect(const sMERCENARY& hero, int levelBefore, int gaugeBefore);
    void endEffect();
    void drawInputMerc(const sMERCENARY& hero, int level, int gauge);
    void setBoxText(const sMERCENARY& hero, int levelBefore);

    Ptr<Node> m_effect;  // covers all else
};
