// Cells of the shop map, and where its sprites stand in the window.
#pragma once

#include "core/Engine.h"
#include "map/IntPoint.h"

namespace KivoUtility {

// Inside the shop one counts along two axes: `a` runs down-left, `b` down-right.
IntPoint shiftPos(int a, int b, int x, int y);        // the cell so many steps from (x, y)
IntPoint shiftPos(int a, int b, IntPoint from);
IntPoint arcShiftPos(int fromX, int fromY, int x, int y);  // the steps (a, b) from one cell to another
IntPoint arcShiftPos(IntPoint from, IntPoint to);
int squaredDistance(IntPoint from, IntPoint to);      // in steps

// These are empty without a shop floor. A touch hits somebody on the map in a box of this size around him, scaled with
// the map and moved by the offset.
Rect getRectInMapWithCharacterSprite(const Node* sprite, Size box, Point offset, int floor);
Rect getRectInMap(const Sprite* sprite, int floor, float growth);  // grown by so much
Rect getRectInMapWithBalloonSprite(const Node* balloon, const Node* owner);

}  // namespace KivoUtility
