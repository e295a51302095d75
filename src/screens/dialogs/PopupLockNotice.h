// Tells why something cannot be used yet. For a recipe or a stand that is missing, the button leads to where it is had.
#pragma once

#include <string>

#include "ui/UIBasePopup.h"

class PopupLockNotice : public UISwallowPopup {
public:
    enum POPUP_LOCK_TYPE {
        kFurnitureLimit = 0, kClerkLimit = 2, kNoRecipe = 3, kNoStand = 4, kNeededFurniture = 5, kCostumeLevel = 7,
        kNoClerk = 8,
    };
    // The value is the kind of recipe (1 to 9), of furniture, or the job that is missing.
    PopupLockNotice(int type, int value);
    void createControl(UIResource* element) override;

private:
    void onSelectYes();
    void addLine(const std::string& text, double height, float size);
    void setInfoText();

    int m_type, m_value;
};
