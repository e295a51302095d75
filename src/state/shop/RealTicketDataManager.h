// The tickets that the player may exchange for real goods.
#pragma once

#include <cstdint>
#include <numeric>
#include <optional>
#include <vector>

#include "core/Lasting.h"
#include "core/Row.h"
#include "data/Refill.h"

struct RealTicketData {
    int64_t number = 0;
    int count = 0;
};

struct RealTicketsChanged {};  // news

class RealTicketDataManager : public Lasting<RealTicketDataManager, Until::otherPlayer> {
public:
    void forget() override { m_tickets.clear(); }

    void read(Row rows) {  // [number, count]
        refill(m_tickets, rows, [](Row row) {
            const RealTicketData ticket{row.number(0), row.integer(1)};
            return std::optional(ticket);
        });
    }
    const std::vector<RealTicketData>& getRealTicketList() const { return m_tickets; }
    int getRealTicketCount() const {
        return std::accumulate(m_tickets.begin(), m_tickets.end(), 0,
                               [](int sum, const RealTicketData& ticket) { return sum + ticket.count; });
    }

    // He is on the page where they are exchanged: the list is out of date once he returns.
    bool getNeedToSyncRealTicket() const { return m_needsSync; }
    void setNeedToSyncRealTicket(bool needed) { m_needsSync = needed; }

private:
    std::vector<RealTicketData> m_tickets;
    bool m_needsSync = false;
};
