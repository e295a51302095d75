// The strip of cards from which the player fills a place of his deck.
//
//     list->showHeroes(heroes, {this, &UIDungeonLayer::addMercenaryToDeck});       // hears the localIndex
#pragma once

#include <vector>

#include "ui/UIBasePopup.h"

struct UserPetData;
struct sMERCENARY;

class UIDungeonMercenaryListLayer : public UIBasePopup {
public:
    enum Kind { kOwn, kFriends, kPets };

    UIDungeonMercenaryListLayer(Kind kind, Callback<int> selected, Callback<> managed);
    Kind kind() const { return m_kind; }
    void showHeroes(std::vector<const sMERCENARY*> heroes);    // in their order, until the player chooses another
    void showPets(const std::vector<UserPetData>& pets);       // but those who are away
    Node* firstCard() const;

    void createControl(UIResource* element) override;
    bool onTouchBegan(Touch& touch) override;
    void onEnter() override;

private:
    enum Order { kBestFirst, kBestLast, kByJob };
    void setOrder(int order);
    void fill();

    const Kind m_kind;
    Callback<int> m_selected;
    Callback<> m_managed;
    Ptr<Node> m_panel;
    Ptr<Label> m_nobody;                                       // tells where some come from
    std::vector<int> m_heroes;                                 // sMERCENARY::localIndex
    CellList* m_list = nullptr;                                // a child
    int m_order = kBestFirst;
};
