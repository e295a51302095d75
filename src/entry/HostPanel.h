// The host's own panel over the game, where a phone shows its dialogs and its keyboard: a question with yes and no, or
// a line to type in. It is a strip along the lower edge; nothing else can be touched until it is answered.
#pragma once

#include <optional>
#include <string>

#include "engine/Scene.h"
#include "engine/Widget.h"

class HostPanel : public engine::ColorLayer, private engine::EditBoxDelegate {
public:
    enum class Answer { none, yes, no };

    // `text`: what stands in the line at first; without it there is none. `most`: so many letters have room; 0: any.
    HostPanel(const std::string& question, const std::optional<std::string>& text, int most = 0);

    Answer answer() const { return m_answer; }
    std::string text() const { return m_line ? m_line->text() : std::string(); }

    void onEnter() override;
    void onExit() override;

private:
    void addButton(const char* title, float x, Answer answer);
    void editConfirmed(engine::EditBox* box) override;

    engine::Ptr<engine::EditBox> m_line;
    Answer m_answer = Answer::none;
};
