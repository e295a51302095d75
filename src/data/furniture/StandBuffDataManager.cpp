/*
 * Works out how long the mercenaries' faster learning still lasts.
 */
#include "data/furniture/StandBuffDataManager.h"

#include <algorithm>

#include "state/KivoGameData.h"

int64_t StandBuffDataManager::getMercExpBoostRemainTime() const {
    // An end at 1000 with the clock at 1060 gives -60, returned as 0.
    return std::max<int64_t>(0, m_mercBoostEnd - KivoGameData::sharedData()->get_totalsecond());
}
