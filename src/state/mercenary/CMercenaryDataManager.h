// The mercenaries: their table, and those that the player has.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/NotBuilt.h"

struct sMERCENARY {
    std::array<int, 8> clothes{};            // see CkivoCharacter::Look
    int grade = 0, job = 0;
    std::string nickname, thumb;             // the portrait lies in "/Icon_Resources/Mercenary_thumb"
};

class CMercenaryDataManager {
public:
    static CMercenaryDataManager* Instance() {
        static auto* const manager = new CMercenaryDataManager;
        return manager;
    }
    const sMERCENARY* getMercenaryDataByLocalIdx(int localIndex) const NOT_BUILT(nullptr);  // one that he has
    const sMERCENARY* getMercenaryDataFromPlistByIdx(int id) const NOT_BUILT(nullptr);     // of the table
    void setMaxInvenSlotCount(int slots) NOT_BUILT();
    void setMaxArrangedSlotCount(int slots) NOT_BUILT();

    std::vector<int> getArrangedList() const NOT_BUILT({});     // local indexes of those with a place in the shop
    std::vector<int> getNonArrangedList() const NOT_BUILT({});  // and of the others
    bool hasUpgradeMaterial(int localIndex) const NOT_BUILT(false);

    // --- Tickets for recruiting: plain, better, those of events, and the best
    void setGachaTicket(unsigned tickets) { m_tickets[0] = tickets; }
    void setGachaTicketHigh(unsigned tickets) { m_tickets[1] = tickets; }
    void setGachaTicketTheme(unsigned tickets) { m_tickets[2] = tickets; }
    void setGachaTicketPremium(unsigned tickets) { m_tickets[3] = tickets; }
    unsigned getGachaTicket() const { return m_tickets[0]; }
    unsigned getGachaTicketHigh() const { return m_tickets[1]; }
    unsigned getGachaTicketTheme() const { return m_tickets[2]; }
    unsigned getGachaTicketPremium() const { return m_tickets[3]; }

private:
    std::array<unsigned, 4> m_tickets{};
};
