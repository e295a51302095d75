#include "map/furniture/Furniture.h"

eObjectType Furniture::getObjectType() {
    switch (m_kind) {
        case 1: return eObjectType::window;
        case 5: case 48: return eObjectType::kinds5And48;
        case 46: return eObjectType::livestock;
        case 218: return eObjectType::inWall;
        default: return eObjectType::furniture;
    }
}
