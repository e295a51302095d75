// Raises a hero's enchant: each of those who are used up is one attempt, and the better he is, the surer.
#pragma once

#include "screens/growth/FoodScreen.h"

struct HeroEnchanted;

class MercenaryEnchant : public FoodScreen {
public:
    static constexpr int kTopLevel = 5;
    explicit MercenaryEnchant(int hero);

protected:
    MercenaryList candidates() const override {
        return CMercenaryDataManager::Instance()->getNonArrangedNonUseMercFur({.except = m_hero});
    }
    bool mayAdd(const sMERCENARY& food) override;
    std::string worthOf(const sMERCENARY& food) const override;
    void showGain() override;
    void onBtnUpgrade() override;

private:
    void enchanted(const HeroEnchanted& result);

    int m_gold = 0, m_cash = 0;  // for all who are chosen
};
