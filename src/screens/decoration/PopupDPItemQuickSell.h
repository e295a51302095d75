// A piece whose goods are on sale: what is left of them and for how long, with the ways to end it sooner.
#pragma once

#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"

class FurnitureSelling;
struct RecipeData;

class PopupDPItemQuickSell : public UISwallowPopup {
public:
    explicit PopupDPItemQuickSell(FurnitureSelling& piece);
    void createControl(UIResource* element) override;

private:
    void timeTick(int64_t left);
    void onBuyYes();                 // sells all of it at once
    void onBtnOut();                 // takes some of it back

    Weak<FurnitureSelling> m_piece;
    const RecipeData* const m_recipe;
    int m_cost = 1;                  // gems
    Label *m_time = nullptr, *m_count = nullptr;  // children
    Countdown m_countdown;
};
