// The card of one lucky box: what it may hold, what the next ones add, and its price.
#pragma once

#include "ui/lists/PopupCell.h"

struct LuckyBoxList;

class UILuckyBoxDP : public PopupCell {
public:
    UILuckyBoxDP(UIBasePopup* boxes, const LuckyBoxList& box);
    void createControl(UIResource* element) override;

private:
    void addPictures(Node* frame);
    void addNextBonus();
    void addPrice(Node* button);
    void onBtnAction();
    void onBtnBonus();

    const LuckyBoxList& m_box;                        // the table keeps it
};
