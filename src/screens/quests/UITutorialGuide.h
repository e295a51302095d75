// The mentor of the story's first quests: a panel with his face, his name and what he says, typed letter by letter.
//
// The first touch writes the rest at once; the next one ends the line, and the quest book goes on with the lesson.
#pragma once

#include "ui/UIBase.h"

class UITutorialGuide : public UIBase {
public:
    enum At { middle = 0, top = 1, bottom = 2 };
    enum Face { left = 0, right = 1 };

    UITutorialGuide();
    void createControl(UIResource* element) override;
    void onEnter() override;
    void setSpriteWithText(const std::string& text, int at, int face);
    bool onTouchBegan(Touch& touch) override;

private:
    void place(int at);
    void showFace(int side);

    Ptr<Node> m_face;
    Ptr<Label> m_words;
    std::string m_text;
    bool m_isTyped = false;
};
