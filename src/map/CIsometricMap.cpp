#include "map/CIsometricMap.h"

CIsometricMap* CIsometricMap::sharedMap() {
    static auto* const map = new CIsometricMap;
    return map;
}
