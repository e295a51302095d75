// Feeds others to a hero, who learns from them.
#pragma once

#include "data/InstanceManager.h"
#include "screens/growth/FoodScreen.h"
#include "ui/tutorial/GuideTutorialManager.h"

class CMercenaryUpgrade : public FoodScreen, public GuideTutorialObject {
public:
    explicit CMercenaryUpgrade(int hero);
    void initGuideTutorial() override;

protected:
    MercenaryList candidates() const override;
    bool mayAdd(const sMERCENARY& food) override;
    bool isFedAlone(const sMERCENARY& food) const override;
    std::string worthOf(const sMERCENARY& food) const override;
    void showGain() override;
    void onBtnUpgrade() override;

private:
    bool isGrown() const;  // his grade has nothing left to teach
    // The plain sum for the chosen ones. It may exceed what he can still take; showGain() limits
    // only what it shows.
    int calculatePlusEXP() const;
    int64_t calculateCurrentCost() const;
    void openNextGrade();
    void addHelp();
    void send();

    // Written by showGain() and read by mayAdd(): the level the chosen ones would bring him to, or
    // 0 while they bring no experience.
    int m_predictedLevel = 0;
    InstanceManager::Entry m_entry{"CMercenaryUpgrade", this};
};
