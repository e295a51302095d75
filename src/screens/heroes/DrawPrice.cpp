/*
 * Works out what a draw costs and whether the player can pay, and shows such a price as an icon
 * beside a number. priceOfDraws first compares the box's ticket price with the tickets owned, and
 * turns to gold or cash only if they fall short and the box allows it. The two kinds are never
 * mixed: nine tickets of ten needed count for nothing.
 */
#include "screens/heroes/DrawPrice.h"

#include "core/KivoUtility.h"
#include "core/Order.h"
#include "engine/Sprite.h"
#include "state/Cost.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/GachaDataManager.h"

namespace {

enum Box { kNormalBox = 1, kHighBox, kThemeBox, kPremiumBox };

int ticketsFor(int box) {
    const auto* heroes = CMercenaryDataManager::Instance();
    const unsigned tickets[] = {heroes->getGachaTicket(), heroes->getGachaTicketHigh(), heroes->getGachaTicketTheme(),
                                heroes->getGachaTicketPremium()};
    const unsigned* owned = at(tickets, box - 1);
    return owned ? static_cast<int>(*owned) : 0;
}

}  // namespace

DrawPrice priceOfDraws(const BoxListData& box, int draws) {
    const bool isTen = draws == kTenDraws;
    const int tickets = isTen ? box.tenDrawTickets : box.oneDrawTickets;
    const bool hasTickets = tickets > 0 && ticketsFor(box.type) >= tickets;
    // The theme and premium boxes, and a single draw from the normal one, have no other price:
    // without enough tickets they still return the ticket price, with canPay false.
    const bool ticketsOnly = box.type == kThemeBox || box.type == kPremiumBox || (box.type == kNormalBox && !isTen);
    // Box types 1 to 4 line up with ticket kinds 3 to 6, so the theme box, 3, gives kThemeTicket,
    // 5. Both enums must keep their order.
    if (hasTickets || ticketsOnly) return {static_cast<eGACHA_MONEY>(box.type + 2), tickets, hasTickets};
    const bool isGold = box.costType == kDrawGold;
    const int price = isGold  ? (isTen ? box.tenDrawPrice1 : box.oneDrawPrice1)
                      : isTen ? box.tenDrawPrice2
                              : box.oneDrawPrice2;
    return {isGold ? kDrawGold : kDrawCash, price, Cost{isGold ? Currency::gold : Currency::cash, price}.canPay()};
}

void addPrice(Node* parent, eGACHA_MONEY money, int amount, Place place, const TextLook& look) {
    constexpr const char* kIcons[] = {
        "UI_Resources_Q/Image_Common/icon_gold_1",    "UI_Resources_Q/Image_Common/icon_cash_1",
        "UI_Resources_Q/Image_Common/icon_ticket1_1", "UI_Resources_Q/Image_Common/icon_ticket2_1",
        "UI_Resources_brask/Image_Common/icon_ticket3", "UI_Resources_Q/Image_Common/icon_ticket4_1"};
    constexpr float kGap = 3;
    const char* file = at(kIcons, static_cast<int>(money) - 1);
    Label* label = addText(parent, KivoUtility::getPriceString(amount), place, look);
    Sprite* icon = file ? addPicture(parent, file, place) : nullptr;
    if (!label || !icon) return;
    // The two move apart so that the pair stays centred: an icon 17 wide and a text 37 wide with
    // the gap of 3 shift the label by 10 and the icon by 20, and together they reach from -28.5 to
    // 28.5.
    const float shift = (icon->size().width + kGap) / 2, width = label->size().width * label->scaleX();
    label->setPosition(label->position() + Point{shift, 0});
    icon->setPosition(icon->position() - Point{(width + kGap) / 2, 0});
}
