/*
 * Logs the screen's name, then leaves through a timer rather than inside onEnter().
 */
#include "ui/NotBuiltScreen.h"

void NotBuiltScreen::onEnter() {
    UIBase::onEnter();
    logNotBuilt(m_name);
    once(0, {this, [this] {
                 // Copied first, since removal may destroy this screen and m_closed with it.
                 const auto closed = m_closed;
                 removeFromParent();
                 closed();
             }});
}
