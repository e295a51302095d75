// The start of the game, and what it does when the phone puts it aside and takes it up again.
#pragma once

#include "core/Engine.h"

class GameApplication : public Ref {
public:
    static GameApplication* getInstance();

    // The engine runs: shows the first scene.
    void start();

private:
    void wentToBackground();
    void cameToForeground();
    void takeInMoney();

    bool m_wasInBackground = false;
};
