// What a machine or a workbench is making: how long it still takes, what ends it sooner, and how that is shown.
#pragma once

#include <cstdint>
#include <string>

class Furniture;
class UIBasePopup;

struct RunningWork {
    // Nothing runs on a piece that makes nothing, or that is null.
    explicit RunningWork(const Furniture* piece);
    // The piece that the player has tapped, as a whole; null without one.
    static Furniture* selectedPiece();

    int64_t secondsLeft() const;  // 0 once it is done, and without any
    bool isRunning() const { return secondsLeft() > 0; }

    int64_t end = 0;  // the server's second
    bool isSpecial = false;
};

// In a window of work or a sale that has just ended: no button is left that would have ended it.
void hideShortcuts(UIBasePopup& window);

// The cash that finishes it at once: more for each whole half hour left.
int finishPrice(int base, int forHalfHour, int64_t secondsLeft);

// What is left, in the words of the text table.
std::string timerText(int64_t seconds);
