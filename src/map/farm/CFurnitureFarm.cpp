/*
 * Moves the cell itself, then its fence and animal to the same tile, passing over ids without a
 * piece.
 */
#include "map/farm/CFurnitureFarm.h"

#include "map/furniture/CFurnitureMng.h"

void CFurnitureFarm::moveByTile(int x, int y, bool withGroup, bool decorating) {
    Furniture::moveByTile(x, y, withGroup, decorating);
    for (int id : {m_fenceObjId, m_livestockObjId})
        if (Furniture* piece = CFurnitureMng::sharedMng()->getFurniture(id)) piece->moveByTile(x, y, false, decorating);
}
