// Lets the player choose how the story of an event's page goes on. A second window asks whether he is sure.
#pragma once

#include <vector>

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

class PopupEventOrderSelect : public UISwallowPopup {
public:
    explicit PopupEventOrderSelect(int position);     // the page's place
    void choose(int story);                           // once more: none
    void createControl(UIResource* element) override;

private:
    struct Choice {
        int story;
        Ptr<Node> bubble, check;
    };
    void addChoices();
    void onBtnYes();

    const int m_position;
    int m_chosen = -1;                                // a story
    std::vector<Choice> m_choices;
    Ptr<cUIButtonAction> m_ok;
    InstanceManager::Entry m_entry{"PopupEventOrderSelect", this};
};
