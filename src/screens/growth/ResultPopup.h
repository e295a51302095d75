// Something to be glad about, shown until the player touches the screen.
#pragma once

#include "ui/UIBasePopup.h"

class ResultPopup : public UISwallowPopup {
public:
    ResultPopup();
    void BackToGamePlay() override { BackToGamePlayWithIconControl(popupCount < 2); }  // others may lie below
    void onTouchEnded(Touch& touch) override { BackToGamePlay(); }

protected:
    // Plays it once. `at` is where its figures stand.
    static void playEffect(Node* parent, int action, Point at, int z = 0);
};
