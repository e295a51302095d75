// Tickets that save time: the player chooses how many to spend on what the tapped piece makes.
#pragma once

#include <string>

#include "ui/UIBasePopup.h"

namespace engine {
class Slider;
}

class PopupQuickTime : public UISwallowPopup {
public:
    // Whether it opened. A player without tickets is told so.
    static bool open();
    // As many tickets as are worth while: one for each half hour begun, and no more than he has.
    static int mostTickets(int held, int64_t secondsLeft);

    PopupQuickTime(int held, int most);
    void createControl(UIResource* element) override;

private:
    void choose(float value);
    void use();

    const int m_held;
    int m_chosen = 0;
    Ptr<engine::Slider> m_slider;
    Label *m_count = nullptr, *m_time = nullptr;
};
