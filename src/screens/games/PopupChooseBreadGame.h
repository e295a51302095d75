// A guest asks for advice: which goods would he like?
#pragma once

#include <optional>

#include "screens/games/QuizGame.h"

class PopupChooseBreadGame : public QuizGame {
public:
    // False where the tables lack a question or its goods; the guest has his answer then, a bad one.
    static bool open(GCharacter* guest);

protected:
    PopupChooseBreadGame(const char* layout, GCharacter* guest, const Question& question);
    template <class Manager>
    static std::optional<Question> drawFrom(const Manager& questions);
    void answered(Grade grade) override;

private:
    const int m_guest;                             // his index: he may leave
};

// The same with the critic, who writes about it.
class PopupCriticCommentGame : public PopupChooseBreadGame {
public:
    static bool open(GCharacter* critic);

protected:
    using PopupChooseBreadGame::PopupChooseBreadGame;
    void answered(Grade grade) override;
};
