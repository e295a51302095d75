/*
 * Lists the player's tickets with their count, the last day they are good and the time left. The
 * rows come from RealTicketDataManager when the popup is made, and each cell works out its texts
 * once, so an open popup does not count down. With no tickets a line of text takes the place of
 * the rows.
 */
#include "screens/shop/PopupRealTicket.h"

#include <algorithm>
#include <ctime>

#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "state/player/PlayerClock.h"
#include "state/shop/RealTicketDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/lists/PopupCell.h"

namespace {

class PopupRealTicketDP : public PopupCell {
public:
    PopupRealTicketDP(UIBasePopup* popup, const RealTicketData& tickets)
        : PopupCell(popup, "UI_Resources_Q/Xml/popup_real_ticket_list.xml"), m_tickets(tickets) {}

    void createControl(UIResource* r) override {
        Sprite* made = createSprite(r->id.c_str());
        // The three texts lie on the background, so the other elements are made without them.
        if (r->id != "bg") return;
        constexpr Color kBrown{67, 53, 33, 255}, kWarm{150, 80, 10, 255};
        const std::time_t end = static_cast<std::time_t>(m_tickets.number);
        std::tm day{};
        // The day is that of the device's time zone.
        localtime_r(&end, &day);
        // Tickets past their end show zero time, not a negative one.
        const int64_t left = std::max<int64_t>(0, m_tickets.number - PlayerClock::sharedData()->get_totalsecond());
        addText(made, textOf("REAL_TICKET_05", m_tickets.count), points(257, 21.75),
                {.size = 14, .color = kBrown, .maxWidth = 90});
        // A tm counts years from 1900 and months from 0: a year of 124 and a month of 2 give
        // 2024/03.
        addText(made, MakeStr("%d/%02d/%02d", day.tm_year + 1900, day.tm_mon + 1, day.tm_mday), points(13, 21.75),
                {.size = 14, .color = kBrown, .anchor = {0, 0.5f}});
        // 90061 seconds give 1 day, 1 hour and 1 minute; the remaining second is dropped.
        addText(made, textOf("REAL_TICKET_06", left / 86400, left / 3600 % 24, left / 60 % 60), points(196.5, 21.75),
                {.size = 14, .color = kWarm, .maxWidth = 96, .anchor = {1, 0.5f}});
    }

private:
    const RealTicketData m_tickets;
};

}  // namespace

PopupRealTicket::PopupRealTicket() {
    load("UI_Resources_Q/Xml/popup_real_ticket.xml");
    setPositionCenter();
    const auto& tickets = RealTicketDataManager::getInstance()->getRealTicketList();
    if (tickets.empty()) addText(this, textOf("REAL_TICKET_NONE"), part(0.5, 0.5), {.size = 14});
    fillList({.cell = {306, 45}, .visible = 4, .at = {23, 33}, .extra = 9}, tickets,
             [this](const RealTicketData& tickets) { return new PopupRealTicketDP(this, tickets); });
}

// A second call does nothing while the popup is still there.
void PopupRealTicket::open() {
    if (!findOnFloor<PopupRealTicket>()) openPopup(new PopupRealTicket, {.tag = Tag::named});
}

void PopupRealTicket::createControl(UIResource* r) {
    if (r->id == "btn_close") makeButton(r, {this, [this] { BackToGamePlay(); }}, this);
    else createSprite(r->id.c_str());
}

static TourStop stop{"real tickets", [] {
                         const int64_t now = PlayerClock::sharedData()->get_totalsecond();
                         // One entry ends in a day, an hour, a minute and a second, the other in
                         // 30 days.
                         const engine::Value some =
                             engine::ValueList{engine::ValueList{now + 90061, 3}, engine::ValueList{now + 2592000, 12}};
                         RealTicketDataManager::getInstance()->read(some);
                         return openPopup(new PopupRealTicket, {.tag = Tag::named});
                     }};
