// Four digits that lock a play zone: its owner sets them, and a friend who wants to help there enters them.
#pragma once

#include "ui/dialogs/PopupPassword.h"

class PopupPlayzonePassword : public PopupPassword {
public:
    // `right` is called once a friend has entered the right one. The owner's pad has none: it sets a new one.
    PopupPlayzonePassword(int zoneKey, Callback<> right = {}, bool isCheck = false);

protected:
    void take(int pin) override;

private:
    const int m_zone;
    const bool m_isCheck;
    const Callback<> m_right;
};
