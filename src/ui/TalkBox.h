// Somebody speaks: his figure on one side, his name, and a line that a touch ends.
//
//     MentorBox::MentorBox() : TalkBox(false) { speak(figure, textOf("MINA"), line); }
//     void MentorBox::read() { removeFromParent(); }
#pragma once

#include <string>

#include "ui/UIBase.h"

class CkivoCharacter;

class TalkBox : public UIBase {
public:
    void createControl(UIResource* element) override;
    void onEnter() override;

protected:
    explicit TalkBox(bool isRight) : m_isRight(isRight) {}

    // A line without a text shows nothing but what the box has besides. Letters appear one by one, or all at once.
    void speak(Node* speaker, const std::string& name, const std::string& text, float secondsPerLetter = 0);
    void tapped();            // by the player: shows the whole line, or ends it
    virtual void read() = 0;  // he has read it
    void addPerson(CkivoCharacter* person, float scale);
    void startLine();

    const bool m_isRight;     // the speaker stands there
    float m_hurriedFor = 0;   // seconds before a touch ends a line whose rest another touch has shown

private:
    void written(float readFor);

    std::string m_text;
    float m_secondsPerLetter = 0;
    Label* m_line = nullptr;  // a child
    bool m_isWritten = false, m_isTouchable = false;
};
