// The mercenaries: their table, and those that the player has.
#pragma once

#include <array>

#include "core/NotBuilt.h"

struct sMERCENARY {
    std::array<int, 8> clothes{};            // see CkivoCharacter::Look
};

class CMercenaryDataManager {
public:
    static CMercenaryDataManager* Instance() {
        static auto* const manager = new CMercenaryDataManager;
        return manager;
    }
    const sMERCENARY* getMercenaryDataByLocalIdx(int localIndex) const NOT_BUILT(nullptr);  // one that he has
    void setGachaTicket(unsigned tickets) NOT_BUILT();
    void setGachaTicketHigh(unsigned tickets) NOT_BUILT();
    void setGachaTicketTheme(unsigned tickets) NOT_BUILT();
    void setGachaTicketPremium(unsigned tickets) NOT_BUILT();
};
