// A panel of testers: buttons that change something, after which all is shown anew, and groups of which one is chosen.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "ui/UIBasePopup.h"

class DebugPanel : public UISwallowPopup {
protected:
    DebugPanel() { m_hasShade = false; }

    void addControl(UIResource* element, const std::string& caption, std::function<void()> press, Point at = {-1, -1});
    // Buttons are named with a %d, which begins with `first`.
    void mark(const char* buttons, int first, int count, int chosen);
    virtual void refresh() = 0;

    std::vector<Node*> m_controls;  // children
};
