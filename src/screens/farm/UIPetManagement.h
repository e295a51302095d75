// The pets: what they can do, what they eat, and what they grow into.
#pragma once

#include <array>
#include <functional>

#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"

class CkivoCharacter;
struct PetBasicData;
struct PetFed;
struct PetFoodInfo;
struct RecipeMtrlData;
struct UserPetData;

class UIPetManagement : public UISwallowPopup {
public:
    UIPetManagement();
    void createControl(UIResource* element) override;
    void onEnter() override;
    void onExit() override;

private:
    enum Tab { tabSkills, tabFood, tabGrowth, tabCount };

    const UserPetData* pet() const;    // the one that is shown; answers replace its record
    const PetBasicData* form() const;  // what it looks like at its grade
    void show();
    void showTab(int tab);
    void createPet();
    void gaugingExp();
    void setDPList();
    void onBtnReset();

    // --- Other pets (UIPetManagementPlaces.cpp)
    void changeDragonSoltState();
    void walk(int step);
    void onBtnNextDragon();
    void onBtnDragonLock();

    // --- Food (UIPetManagementFood.cpp)
    void createLevelupLayer();
    void showMeal();                   // what it costs, and how far the pet would come
    void showChosen();                 // of each food, and which keys can change it
    void onBtnChange(size_t food, int by);
    void onBtnMaxLevel();
    void onBtnFeed();
    void fed(const PetFed& meal);
    void createUpgradeEffect();
    int mealExp() const;
    int mealGold() const;

    // --- Growing up (UIPetManagementGrowth.cpp)
    void createGradeUpLayer();
    void addForm(const char* id, int grade);
    void addMaterial(int place);
    bool checkCanUpgrade() const;
    void onBtnUpgrade();

    Sprite* onPage(const char* id);    // a picture of the layout, on the tab's page
    void onPage(const char* id, const char* caption, std::function<void()> tapped);

    static constexpr size_t kFoods = 5;
    struct Food {
        const PetFoodInfo* row = nullptr;
        int owned = 0, chosen = 0;
        Label* count = nullptr;        // on the page
    };

    bool canGrow() const;
    bool canChange(const Food& food, int by) const;

    const int m_firstPet;
    int m_tab = tabSkills;
    Ptr<Node> m_page;                  // of the tab; null for the skills
    Ptr<CellList> m_skills;
    std::array<Food, kFoods> m_foods;
    bool m_isFullGrown = false;        // with this meal it would reach the last level of its grade
    Gauge m_exp, m_bigExp, m_mealExp;
    Label *m_name = nullptr, *m_level = nullptr, *m_percent = nullptr, *m_points = nullptr, *m_lockLevel = nullptr;
    Label *m_nextLevel = nullptr, *m_missing = nullptr, *m_mealPercent = nullptr, *m_price = nullptr;  // on the page
    Ptr<CkivoCharacter> m_figure, m_effect;
};
