/*
 * Writes what the shared map holds on a floor as JSON, one row of numbers for each thing. Readers
 * such as layoutRecords know a number only by its place, so the order is the format.
 */
#include "map/Layout.h"

#include "map/CIsometricMap.h"

std::string furnitureLayout(int floor, int area) {
    engine::ValueList rows;
    for (const PlacedFurniture& p : CIsometricMap::sharedMap()->SearchAllShopFurniture(floor, area))
        rows.push_back(engine::ValueList{p.x, p.y, p.type, p.kind, p.size, p.slot, p.direction});
    return jsonText(rows);
}

std::string tileLayout(int floor) {
    engine::ValueList rows;
    for (const KivoTileData& tile : CIsometricMap::sharedMap()->SerchAllShopTile(floor))
        rows.push_back(engine::ValueList{tile.x, tile.y, tile.kind});
    return jsonText(rows);
}
