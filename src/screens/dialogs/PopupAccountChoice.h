// A guest has signed in as somebody who plays already: which of the two accounts goes on?
#pragma once

#include <string>

#include "ui/UIBasePopup.h"

class PopupAccountChoice : public UISwallowPopup {
public:
    // `signIn` names what he has signed in with; nickname and level are those of the account that it belongs to.
    PopupAccountChoice(const std::string& signIn, const std::string& nickname, int level);
    void createControl(UIResource* element) override;

private:
    void takeOther();  // the game starts again with it
    void keepThis();   // the sign-in belongs to this account from now on
    void signOut();

    std::string m_signIn, m_nickname;
    int m_level;
};
