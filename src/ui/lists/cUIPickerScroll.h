// A wheel of cells: it always rests with one in the middle, and activates the one on which the player leaves it.
#pragma once

#include "ui/lists/CellList.h"

class cUIPickerScroll : public CellList {
public:
    explicit cUIPickerScroll(ListLook look) : CellList((look.snaps = true, look)) {
        onRow({this, [this](int row) {
                   if (cUIScrollitem* cell = getItemIdx(row)) cell->onCallFn();
               }});
    }
};
