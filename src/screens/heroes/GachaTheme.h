// Heroes who come together for a while: those of the running theme, and how long they stay. A page of the heroes'
// screen.
#pragma once

#include "engine/Node.h"
#include "ui/Gauge.h"

class UIMercenary;

class GachaTheme : public Node {
public:
    explicit GachaTheme(UIMercenary& hub);

private:
    void resetDPList();
    void remainTimeUpdate(int64_t left);

    UIMercenary& m_hub;
    Label* m_left = nullptr;                      // a child
    Countdown m_countdown;
};
