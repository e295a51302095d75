// The notices that are made in code, by type: a window, a text and a button. `PopupManager::pushPopupOneButton` opens
// them.
#pragma once

#include "ui/UIBasePopup.h"

class PopupOneButton : public UISwallowPopup {
public:
    explicit PopupOneButton(unsigned type);
    static bool hasWindow(unsigned type);

    unsigned getM_nPopupType() const { return m_type; }
    void setMainText(const char* text);  // null changes nothing
    void removePopupWindow();

private:
    void addEarnings(Node* window);
    void addGoldKey(Node* window);
    void confirmed();

    unsigned m_type;
    Label* m_text = nullptr;  // a child
};
