// A list that always rests on a row and activates the cell that it rests on.
#pragma once

#include "ui/CellList.h"

class cUIPickerScroll : public CellList {
public:
    explicit cUIPickerScroll(ListLook look) : CellList((look.snaps = true, look)) {
        onRow({this, [this](int row) {
                   if (cUIScrollitem* cell = getItemIdx(row)) cell->onCallFn();
               }});
    }
};
