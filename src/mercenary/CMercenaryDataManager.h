// The mercenaries: their table, and those that the player has.
#pragma once

#include "core/NotBuilt.h"

class CMercenaryDataManager {
public:
    static CMercenaryDataManager* Instance() {
        static auto* const manager = new CMercenaryDataManager;
        return manager;
    }
    void setGachaTicket(unsigned tickets) NOT_BUILT();
    void setGachaTicketHigh(unsigned tickets) NOT_BUILT();
    void setGachaTicketTheme(unsigned tickets) NOT_BUILT();
    void setGachaTicketPremium(unsigned tickets) NOT_BUILT();
};
