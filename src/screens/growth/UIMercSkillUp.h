// Raises one of a hero's skills, for which somebody else is used up.
#pragma once

#include "screens/growth/FoodScreen.h"

struct HeroSkillsRaised;

class UIMercSkillUp : public FoodScreen {
public:
    explicit UIMercSkillUp(int hero);

protected:
    MercenaryList candidates() const override;
    bool mayAdd(const sMERCENARY& food) override { return chosen().empty(); }
    void showGain() override;
    void onBtnUpgrade() override;

private:
    void raised(const HeroSkillsRaised& result);
};
