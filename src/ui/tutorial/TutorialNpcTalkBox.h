// The mentor speaks: his picture, his name and a line, which a touch ends.
#pragma once

#include "ui/UIBase.h"

class TutorialNpcTalkBox : public UIBase {
public:
    TutorialNpcTalkBox(int row, int part, Callback<> closed);
    void createControl(UIResource* element) override;
    void onEnter() override;

private:
    void tapped();
    void showMentor();
    void playVoice(const std::string& file);
    void close();

    Callback<> m_closed;
    std::string m_text, m_voice;
    bool m_isTouchable = false;
};
