// The mentor speaks: his picture, his name and a line, which a touch ends.
#pragma once

#include "ui/TalkBox.h"

class TutorialNpcTalkBox : public TalkBox {
public:
    TutorialNpcTalkBox(int row, int part, Callback<> closed);
    void onEnter() override;
    void onExit() override;

private:
    void read() override;
    Node* addMentor();
    void playVoice(const std::string& file);

    Callback<> m_closed;
    std::string m_voice;
};
