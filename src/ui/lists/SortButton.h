// A chooser: the upper button shows the choice, and a touch opens the others below it. One elsewhere closes them again.
//
//     auto* sort = make<SortButton>();
//     sort->addButton({this, &UIList::byLevel}, textOf("BY_LEVEL"));
//     sort->addButton({this, &UIList::byName}, textOf("BY_NAME"));
//     sort->show(this, 100);
#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/Node.h"

namespace engine {
class Button;
}

class SortButton : public Node {
public:
    // `chosen` is called when the player takes this one. The first one added is the choice at first.
    SortButton* addButton(Callback<Node*> chosen, const std::string& title);
    SortButton* show(Node* parent, int z);  // null without a parent
    void setlistVisible(bool visible);
    void choose(const std::string& title);  // shows it as the choice, and tells nobody
    bool isListVisible() const { return m_isListVisible; }

private:
    struct Choice {
        Callback<Node*> chosen;
        std::string title;
    };
    void clicked(size_t index);
    bool closeBesides(Touch& touch);
    void toFront(size_t index);

    std::vector<Choice> m_choices;          // they change places when one is taken
    std::vector<Ptr<engine::Button>> m_buttons;
    bool m_isListVisible = false;
};
