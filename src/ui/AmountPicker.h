// Chooses an amount: a slider with minus and plus, and the number over it.
//
//     m_amount = addAmountPicker(this, 1, held, part(0.5, 0.45), {this, &PopupSell::showPrice});
//     … m_amount->value()
#pragma once

#include "engine/Widget.h"
#include "ui/MadeInCode.h"

class cUIButton;

class AmountPicker : public Node {
public:
    AmountPicker(int least, int most, Callback<int> changed);
    int value() const { return m_value; }
    void setValue(int value);             // within the range; tells
    void isFor(cUIButton* confirm);       // which looks off while nothing is chosen

private:
    void show();

    const int m_least, m_most;
    int m_value;
    Callback<int> m_changed;
    Ptr<engine::Slider> m_slider;         // none where there is nothing to choose
    Label* m_label = nullptr;             // a child, as those below
    engine::Button *m_minus = nullptr, *m_plus = nullptr;
    cUIButton* m_confirm = nullptr;       // beside it, on the same popup
};

AmountPicker* addAmountPicker(Node* parent, int least, int most, Place place, Callback<int> changed = {});
