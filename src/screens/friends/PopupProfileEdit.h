// What the player tells about himself.
#pragma once

#include "state/friends/tUserProfile.h"
#include "ui/UIBasePopup.h"

class PopupProfileEdit : public UISwallowPopup {
public:
    explicit PopupProfileEdit(const tUserProfile& own);
    void createControl(UIResource* element) override;

private:
    void setAge(int age);
    void setMale(bool isMale);
    void save();
    void renameOrBuy();

    tUserProfile m_profile;                        // with what is being edited
    Label* m_age = nullptr;                        // a child
};
