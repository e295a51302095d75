// A page of the heroes' book: somebody as he is when he comes, with his numbers and skills.
#pragma once

#include "data/mercenary/sMERCENARY.h"
#include "ui/UIBasePopup.h"

class PopupDictionaryMercInfo : public UISwallowPopup {
public:
    explicit PopupDictionaryMercInfo(const sMERCENARY& hero);
    void createControl(UIResource* r) override;

private:
    void showStats(Node* board);
    void showSkills(Node* board);

    sMERCENARY m_hero;
};
