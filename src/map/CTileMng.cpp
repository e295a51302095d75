#include "map/CTileMng.h"

#include "engine/Sprite.h"

CTileMng* CTileMng::sharedMng() {
    static auto* const registry = new CTileMng;
    return registry;
}
