// Tells of the third map, downtown.
//
// Rests: only the tour opens it at present.
#pragma once

#include "ui/UIBasePopup.h"

class CPannelMapBoard : public UISwallowPopup {
public:
    CPannelMapBoard();

private:
    void addDowntown(Node* back);
};
