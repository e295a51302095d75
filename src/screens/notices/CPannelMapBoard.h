// Tells of the third map, downtown.
#pragma once

#include "ui/UIBasePopup.h"

class CPannelMapBoard : public UISwallowPopup {
public:
    CPannelMapBoard();

private:
    void addDowntown(Node* back);
};
