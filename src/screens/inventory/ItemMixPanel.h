// Mixes some of one thing into another: what it takes, what comes of it, how often, and the price.
#pragma once

#include "core/Engine.h"
#include "engine/Node.h"

class AmountPicker;
class UIBasePopup;
class cUIButtonAction;
struct ItemMixData;

class ItemMixPanel : public Node {
public:
    explicit ItemMixPanel(UIBasePopup& bag);
    void setSelectMixItem(int mix);  // by its ID; -1: none
    int selected() const { return m_mix; }
    bool isOutdated() const;  // there is more or less of what it takes than when it was chosen

private:
    const ItemMixData* row() const;
    void createMixLayer(const ItemMixData& row);
    void showAmount();
    void onBtnMix();

    int m_mix = -1, m_held = 0;
    Ptr<Node> m_shown;
    Weak<AmountPicker> m_amount;
    Ptr<Label> m_needed, m_made;
    cUIButtonAction* m_button = nullptr;  // a child
};
