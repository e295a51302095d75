// The banner that slides down from the top edge to tell that something is done. A tap leads there; a swipe sends it
// off. The HUD layer slides it in and out.
#pragma once

#include "screens/hud/GameSceneUI.h"
#include "ui/UIBase.h"

class PopupMainNotice : public UIBase {
public:
    PopupMainNotice();
    void createControl(UIResource* element) override;
    void setType(int type);
    void setHiding(bool on) { m_isHiding = on; }  // it slides out: it hears no more taps
    void hideTopNotice();
    void hideTopNoticeAndMove();
    void onEnter() override;

private:
    bool isHit(const Touch& touch) const;

    int m_type = kNoticeNothing;
    bool m_isHiding = false;
    Ptr<Sprite> m_orderBack, m_questBack;
};
