// The mentor speaks: his picture, his name and a line, which a touch ends.
#pragma once

#include "ui/TalkBox.h"

class TutorialNpcTalkBox : public TalkBox {
public:
    TutorialNpcTalkBox(int row, int part, Callback<Point> closed);  // told where the touch was
    static bool isBlank(int row, int part);        // what comes next speaks for itself
    void onEnter() override;
    void onExit() override;
    void keepOff(const Rect& box);                 // what she speaks of: she moves above it

private:
    void read() override;
    Node* addMentor();
    void playVoice(const std::string& file);

    class Area;

    Callback<Point> m_closed;
    std::string m_voice;
    Area* m_area = nullptr;                        // a child: the whole window
    bool m_isAbove = false;
};
