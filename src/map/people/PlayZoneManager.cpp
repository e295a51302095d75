/*
 * Sends the main pieces of the play zones through their own state setters; the two updates pass
 * over zones without a database key.
 */
#include "map/people/PlayZoneManager.h"

#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePlayZone.h"

namespace {

template <class Fits>
std::vector<CFurniturePlayZone*> zones(Fits fits) {
    return CFurnitureMng::sharedMng()->all<CFurniturePlayZone>(
        [&](const CFurniturePlayZone& zone) { return zone.isMainFurniture() && fits(zone); });
}

bool isSaved(const CFurniturePlayZone& zone) {
    return zone.getKeyForDB() != SavedPiece::kNoKey;
}

}  // namespace

void PlayZoneManager::PlayZoneFurniture_initState() {
    for (CFurniturePlayZone* zone : zones([](const auto&) { return true; })) {
        // The state is read after initState(), so what that leaves decides which setter follows;
        // in states other than doing and wait nothing more is done.
        zone->initState();
        if (zone->m_state == PlayZoneState::doing) zone->setPlayZoneState_DOING();
        if (zone->m_state == PlayZoneState::wait) zone->setPlayZoneState_WAIT();
    }
}

void PlayZoneManager::PlayZoneFurniture_updateState() {
    for (CFurniturePlayZone* zone :
         zones([](const auto& one) { return isSaved(one) && one.m_state == PlayZoneState::wait; }))
        zone->initPlayZoneState();
}

void PlayZoneManager::PlayZoneFurniture_updateViewState() {
    for (CFurniturePlayZone* zone : zones(isSaved)) zone->initPlayZoneViewState();
}
