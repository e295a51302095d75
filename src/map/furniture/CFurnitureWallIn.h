// A piece built into a wall of the upper floor. Its neighbours decide whether it must close the wall beside and above
// it.
#pragma once

#include "map/furniture/Furniture.h"

class CFurnitureWallIn : public Furniture {
public:
    void setWallSide(bool show);
    void setWallTopFill(bool show);

private:
    void cover(Ptr<Sprite>& overlay, const char* frame, bool show);

    Ptr<Sprite> m_side, m_topFill;
};
