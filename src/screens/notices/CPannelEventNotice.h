// The picture of today's event, which the player may hide until tomorrow.
#pragma once

#include "ui/UIBasePopup.h"

class CPannelEventNotice : public UISwallowPopup {
public:
    CPannelEventNotice();
    void BackToGamePlay() override;

private:
    enum Kind { kPictureOnly = 1, kWithPage = 2, kWithOuterPage = 3 };

    void addEventPicture();
    void addButton(const char* text, float x, void (CPannelEventNotice::*tapped)());
    void close();
    void moveTo();

    Ptr<Sprite> m_back, m_check;
};
