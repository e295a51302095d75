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

    int m_cash_sale_start = 0, m_cash_sale_end = 0;  // YYMMDD
};
