// The help of one screen: a picture that explains it.
#pragma once

#include "ui/UIBasePopup.h"

struct Place;

class PopupTrainingQustion : public UISwallowPopup {
public:
    explicit PopupTrainingQustion(int feature);  // mostly the tag of the screen that asks
    void createControl(UIResource* element) override;
    void onEnter() override;
    void BackToGamePlay() override;

private:
    const int m_feature;
};

// The turning question mark that opens it.
void addHelpButton(UIBasePopup* screen, int feature, Place place);
