// One research that can be begun.
#pragma once

#include "ui/lists/PopupCell.h"

struct ResearchData;

class UILaboratoryDP : public PopupCell {
public:
    static bool hasItems(const ResearchData& research);

    UILaboratoryDP(UIBasePopup* screen, const ResearchData& research);
    void createControl(UIResource* element) override;
    const ResearchData& research() const { return m_research; }
    bool isAt(Point at);             // in points of the window

private:
    const ResearchData& m_research;
};
