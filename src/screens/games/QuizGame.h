// Somebody asks, and the player chooses one of three answers: a good one, a middling one and a bad one, in any order.
// The other one thinks about it, and then tells how he likes it. The games about bread, worries and critics are made of
// this.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "ui/UIBasePopup.h"

class CkivoCharacter;
class GCharacter;
struct TalkResultData;

class QuizGame : public UISwallowPopup {
public:
    enum Grade { kNone, kGood, kSoso, kBad };

    void onBtnChoose(int button);
    void onBtnAction();  // he tries it; nothing before an answer is chosen
    int gradeOf(int button) const { return m_grades[static_cast<size_t>(button)]; }

    void createControl(UIResource* r) override;
    void onExit() override;

protected:
    struct Look {
        const char* layout;
        Point host, asker;                         // where the cashier and the other one stand
        float seconds;                             // that he thinks
        const char *action, *invites,
            *thinks;  // keys: of the button, of what the player says with the answer, of the wait
        std::array<int, 3> hostActs, askerActs;    // at the end, by grade
    };
    struct Answer {
        std::string name, picture{};               // the picture of a recipe takes the place of its name
        int parts = -1;                            // what it looks like in hands
    };
    struct Question {
        std::string text;
        std::array<Answer, 3> answers;             // by grade
        std::array<std::string, 3> reactions;
    };
    QuizGame(const Look& look, GCharacter* asker, const Question& question);
    static std::array<std::string, 3> reactionsIn(const TalkResultData& row);
    virtual void answered(Grade grade) = 0;  // the player reads how he likes it, and has what it brings

private:
    static constexpr int kChoices = 3;
    const Answer& answerOf(int button) const { return m_question.answers[static_cast<size_t>(gradeOf(button) - 1)]; }
    void showAnswers();
    CkivoCharacter* addFigure(const GCharacter* person, Point at, int direction);
    void say(Node* bubble, Ptr<Label>& label, const std::string& text);
    void hideBubbles();
    void gaugeTick();
    void setResultSprite();
    void addMood(bool isGood);
    void putOnTable(const Answer& answer);

    const Look m_look;
    const Question m_question;
    std::array<int, kChoices> m_grades{kGood, kSoso, kBad};
    std::array<Ptr<cUIButtonAction>, kChoices> m_choices;
    std::array<Ptr<Node>, kChoices> m_marks;
    Ptr<cUIButtonAction> m_btnAction, m_leave;     // he can leave until he has answered
    Ptr<Label> m_caption, m_hostWords, m_askerWords, m_waitWords;
    Ptr<Node> m_hostBubble, m_askerBubble, m_waitBubble, m_gaugeBack, m_table, m_tray;
    Ptr<Sprite> m_gauge;
    Size m_gaugeSize;
    Ptr<CkivoCharacter> m_host, m_asker;
    int m_chosen = -1;
    float m_time = 0;
    Grade m_result = kNone;
};
