// Single columns of the furniture table, by the number of the item.
#pragma once

#include "core/NotBuilt.h"

class CFurnitureData {
public:
    static int getImgNum(int type) NOT_BUILT(type);
    static int getItemSize(int type) NOT_BUILT(1);
    static int getListKind(int type) NOT_BUILT(1);
};
