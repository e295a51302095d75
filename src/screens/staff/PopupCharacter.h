// Asks whether to buy clothes, or to begin with the chosen look.
#pragma once

#include "state/Cost.h"
#include "ui/UIBasePopup.h"

struct CostumeData;

enum POPUP_CHARACTER_TYPE { buyAllClothes, buyClothesForGold, buyClothesForCash, createCharacter };

class PopupCharacter : public UISwallowPopup {
public:
    PopupCharacter(POPUP_CHARACTER_TYPE type, Callback<> yes);
    void createControl(UIResource* element) override;

    PopupCharacter* initBuyCashGoldPopup(Cost price, int popularity);
    PopupCharacter* initBuyAllPopup(int64_t gold, int64_t cash);
    PopupCharacter* setCostumeData(const CostumeData& costume);  // shows it

private:
    void ask(const char* question, Cost first, Cost second);
    void onSelectYes();

    const Callback<> m_yes;
};
