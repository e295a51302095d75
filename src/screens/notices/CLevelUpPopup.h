// Announces a new level, and what it unlocks.
#pragma once

#include <string>
#include <vector>

#include "ui/UIBasePopup.h"

class CLevelUpPopup : public UIBasePopup {
public:
    // On the shop floor, above all else; `closed` runs when the player has seen it.
    static void announce(int level, Callback<> closed);

    CLevelUpPopup(int level, Callback<> closed);
    void createControl(UIResource* element) override;
    void close();

private:
    struct Item {
        const char *folder, *caption;
        std::string picture, name;
    };
    std::vector<Item> newItems() const;
    void showNews();
    void showItems();
    void addDancer(int action, int z);
    void askForGifts() const;

    const int m_level, m_firstNew;  // he may rise several levels at once
    Callback<> m_closed;
    Ptr<Sprite> m_balloon, m_board;
    float m_newsBelow = 0;  // what many lines of news take from the items' room
};
