// The balance of the game: chances, rewards, times, limits and prices, each with a default that "gameData.plist" may
// replace.
#pragma once

#include "core/NotBuilt.h"

class KivoRuleData {
public:
    static KivoRuleData* sharedData() {
        static KivoRuleData* const rules = new KivoRuleData;
        return rules;
    }
    void initData() NOT_BUILT();

    // How much of a floor's cells, and of the farm's, may hold furniture; percent.
    int getM_furnitueInstLimitRate() const NOT_BUILT(100);
    int getM_furnitueInstLimitRateFarm() const NOT_BUILT(100);
    bool getSpRcpServerFix() const NOT_BUILT(false);                 // special recipes take as long as the server says

    int m_cash_sale_start = 0, m_cash_sale_end = 0;  // YYMMDD
};
