// Raises a hero to the next grade, for which others are used up.
#pragma once

#include "screens/growth/FoodScreen.h"

struct HeroRisen;
struct sUPGRADE_INFO;

class CUpgradeReady : public FoodScreen {
public:
    explicit CUpgradeReady(int hero);

protected:
    MercenaryList candidates() const override;
    bool mayAdd(const sMERCENARY& food) override { return !withFairy() && chosen().size() < needed(); }
    bool isFedAlone(const sMERCENARY& food) const override { return food.kind == sMERCENARY::kLevelFairy; }
    void showGain() override;
    void onBtnUpgrade() override;

private:
    const sUPGRADE_INFO* row() const;  // null without one
    size_t needed() const;
    bool withFairy() const;
    const sMERCENARY* next() const;  // what he becomes; null when the table lacks it
};
