// A clerk has a worry, and the player says what he thinks of it.
#pragma once

#include "screens/games/QuizGame.h"

class ClerkData;

class UILoveDegreeGame : public QuizGame {
public:
    // False where the table has no such question; the clerk has his answer then, a bad one.
    static bool open(ClerkData* clerk);

private:
    UILoveDegreeGame(GCharacter* clerk, const Question& question);
    void answered(Grade grade) override;

    const int m_clerk;                             // his index
};
