// The bar under a list that is paged sideways: a thumb with the page's number over it.
#pragma once

#include "ui/lists/cUIScrollitem.h"

class cUISCroll : public cUICmdTarget {
public:
    void initScroll(Size view, int maxRange, bool wide);
    void setMaxRange(int pages);
    void setCurrentRange(int page);
    int getCurrentRange() const { return m_page; }
    void dragged(float by);  // the finger moves the thumb
    void dropped();          // calls the owner when the page has changed

private:
    float travel() const;
    void updateSBPosition();

    int m_page = 0, m_last = 0, m_reported = 0;
    Ptr<Sprite> m_track, m_thumb;
    Ptr<Label> m_label;
};
