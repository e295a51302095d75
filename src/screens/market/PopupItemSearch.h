// For what the city's merchant looks on the stalls of the town: a list of names, or many small pictures.
#pragma once

#include "ui/UIBasePopup.h"

class PopupItemSearch : public UISwallowPopup {
public:
    explicit PopupItemSearch(bool iconView);
    ~PopupItemSearch() override;
    void createControl(UIResource* element) override;
    void BackToGamePlay() override { BackToGamePlayWithIconControl(false); }

    struct Item {
        int kind = -1, id = -1;
        bool operator==(const Item&) const = default;
    };
    struct Chosen {                              // news: the cells show which one it is
        Item item;
    };

private:
    void setScroll();
    void onBtnSearch();

    bool m_iconView;
    Item m_chosen;
    Ptr<CellList> m_list;
    Ptr<Label> m_words;                          // what she asks, then what is chosen
};
