// The server's clock.
#include "core/KivoUtility.h"
#include "state/KivoGameData.h"

void KivoGameData::MakeTotalSec() {
    m_totalSecond = KivoUtility::calcTotalSec(m_todayDate);
    m_tickFraction = -1;  // the frame in which it is set adds nothing
    m_serverTimeTicks = m_trainingTicks = 0;
}

int KivoGameData::get_DayOfWeek() const {
    constexpr int64_t kDay = 86400, kThursday = 4;  // 1 January 1970
    return static_cast<int>((KivoUtility::dateReading(m_sYYMMDD) / kDay + kThursday) % 7) + 1;
}
