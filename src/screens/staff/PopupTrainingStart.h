// Sends a part-timer: his training and his hours, while a bar fills. It closes by itself.
//
// Rests: only the tour opens it at present.
#pragma once

#include <string>

#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"

class PopupTrainingStart : public UISwallowPopup {
public:
    PopupTrainingStart(const std::string& image, const std::string& name, int hours);
    void createControl(UIResource* r) override;

private:
    void timeTick();

    const std::string m_image, m_name;
    Gauge m_gauge;
    int m_ticks = 0;
};
