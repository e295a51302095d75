#include "map/BackgroundMap.h"

namespace {
constexpr BackgroundMap::Slots kFreeCell = {-1, -1, -1, -1, -1, -1, -1, -1, -1};
}

BackgroundMap::BackgroundMap() : m_furniture(kFreeCell) {}
