// The button of a quest line on the main HUD, with a mark that tells how far its quest is. The quest book makes it.
#pragma once

#include "core/Engine.h"
#include "engine/Node.h"

namespace engine {
class Button;
}

// Turns the pages of the buttons, while there are more than one.
class UIQuestArrow : public Node {
public:
    UIQuestArrow();
};

class UIMenuQuest : public Node {
public:
    static constexpr int kOnPage = 3;

    explicit UIMenuQuest(int line);

    void SetPosArrage(int place);                // on the page, from 0 on; hidden when it is on another one
    void refresh();                              // new, under way with its counts, or done

private:
    void onBtnQuest();
    void openCounted();
    void showProgress();                         // for a while

    const int m_line;
    Ptr<engine::Button> m_button;
    Ptr<Sprite> m_new, m_done, m_balloon;
};
