// The mentor speaks: his picture, his name and a line, which a touch ends.
#pragma once

#include "engine/Widget.h"
#include "ui/TalkBox.h"

class TutorialNpcTalkBox : public TalkBox {
public:
    TutorialNpcTalkBox(int row, int part, Callback<> closed);
    static bool isBlank(int row, int part);        // what comes next speaks for itself
    void onEnter() override;
    void onExit() override;
    void keepOff(const Rect& box);                 // what she speaks of: she moves above it

private:
    void read() override;
    Node* addMentor();
    void playVoice(const std::string& file);

    Callback<> m_closed;
    std::string m_voice;
    engine::Widget* m_area = nullptr;              // a child: the whole window
    bool m_isAbove = false;
};
