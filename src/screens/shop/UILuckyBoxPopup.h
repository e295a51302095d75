// All that a lucky box may hold. Most of it is furniture, whose gains are told.
#pragma once

#include "ui/UIBasePopup.h"

class UILuckyBoxPopup : public UISwallowPopup {
public:
    explicit UILuckyBoxPopup(int box);
    void createControl(UIResource* element) override;
};
