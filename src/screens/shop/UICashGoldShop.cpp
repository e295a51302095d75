/*
 * Draws one cell of the cash shop for six kinds of goods that share a layout. Wares::of() turns
 * each kind into the same few fields, and createControl() makes just the elements that these
 * fields call for, leaving out the rest. Packages add a picture from the net and their time,
 * tickets the number left. A touch on the box runs the command, which hands the goods to the
 * callback given at construction; the cell itself buys nothing.
 */
#include "screens/shop/UICashGoldShop.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/Label.h"
#include "screens/shop/PopupPackage.h"
#include "state/Cost.h"
#include "state/player/PlayerClock.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"

namespace {

constexpr Color kPale{254, 237, 195, 255}, kRim{66, 35, 18, 255};
constexpr Color kGems{255, 130, 190, 255}, kGold{255, 255, 0, 255}, kPoints{190, 215, 255, 255};

// An amount in its own colour, and what it is.
struct Line {
    int64_t amount = 0;
    Color color;
    const char* unit = "";
};

// Sets the amount and its unit as one text, so that both shrink together.
void addLine(Node* parent, const std::string& amount, const Line& line, const std::string& unit, Place place,
             float widest) {
    constexpr float kSize = 10;
    auto* text = make<engine::RichText>();
    text->addText(amount + " ", {.size = kSize, .color = line.color, .outline = 1, .outlineColor = kRim});
    text->addText(unit, {.size = kSize, .color = kPale});
    // Measured after both parts are in. A text 120 wide in a space of 84 is scaled to 0.7; a
    // shorter one is never enlarged.
    text->setScale(std::min(1.f, widest / text->size().width));
    put(text, parent, place);
}

// Past the last icon there is no new one.
std::string numbered(const char* icon, int number, int last) {
    // Holds the number at 1 from below as well: with 6 icons, 0 gives icon 1 and 9 gives icon 6.
    return MakeStr("%s_%d", icon, std::clamp(number, 1, last));
}

// Can fall to 0 or below, so createControl() tests for less than 1 and not for 0.
int ticketsLeft(const ExpTicketData& ticket) {
    return ticket.Number - PackageItemDataManager::getInstance()->getExpBuyCountByIndex(ticket.No);
}

// 90061 seconds give 1 day, 1 hour, 1 minute and 1 second. Under a day another text is used, which
// takes no days. After the end it stays at zero.
std::string timeLeft(int hiddenSlot) {
    const int64_t end = PackageItemDataManager::getInstance()->getHiddenPkgTimeStamp(hiddenSlot);
    const int64_t left = std::max<int64_t>(0, end - PlayerClock::sharedData()->get_totalsecond());
    const int64_t days = left / 86400, hours = left / 3600 % 24, minutes = left / 60 % 60, seconds = left % 60;
    return days > 0 ? textOf("DESC_RIVAL_RANKING_06", days, hours, minutes, seconds)
                    : textOf("DESC_RIVAL_RANKING_05", hours, minutes, seconds);
}

}  // namespace

// What a cell shows, whatever it sells. Fields left empty switch parts off: no icon, no VIP ribbon
// for a bonus of 0, and the price in game money if there is no store price.
struct UICashGoldShop::Wares {
    std::string title;
    std::string icon{};            // among the shop's pictures
    const char* plate = "";        // the element under the amount
    Line amount{}, bonus{};        // the second is for VIPs
    Cost price{};
    std::string storePrice{};      // in place of the price: real money

    // The index goes into the icon's name as it is, whereas gold below adds 1 to its own.
    static Wares of(const CashData& one) {
        return {one.name,
                numbered("shopcash", one.index, 6),
                "cash",
                {one.cash, kGems, "SCRIPT_STR_GOODS_2"},
                {one.vipBonus, kGems, "SCRIPT_STR_GOODS_2"},
                {},
                PackageItemDataManager::getShopDpPriceString(one.price)};
    }
    static Wares of(const GoldData& one) {
        return {one.name, numbered("shopgold", one.index + 1, 6), "gold", {one.gold, kGold, "SCRIPT_STR_GOODS_1"},
                {one.vipBonus, kGold, "SCRIPT_STR_GOODS_1"}, {Currency::cash, one.cashPrice}};
    }
    static Wares of(const ApItemData& one) {
        constexpr int kEnergyIcons = 4, kSweepIcons = 3;
        const bool isEnergy = one.kind == ApItemData::kEnergy;
        const auto* all = AllCleanDataManager::getInstance();
        // Energy and sweep points share one run of indexes, energy first, but each has its own
        // icons. With 4 energy items, index 5 becomes 5 - 4 + 1 = 2 and so "shopsp_2".
        const int before = isEnergy ? 0 : static_cast<int>(all->getApItemList(ApItemData::kEnergy).size());
        const int number = one.index - before + 1;
        const char* unit = isEnergy ? "SCRIPT_STR_GOODS_5" : "SCRIPT_STR_GOODS_6";
        return {one.name, isEnergy ? numbered("shopap", number, kEnergyIcons) : numbered("shopsp", number, kSweepIcons),
                isEnergy ? "ap" : "sp", {one.points, isEnergy ? kPoints : kGold, unit},
                {one.vipBonus, isEnergy ? kPoints : kGold, unit}, {Currency::cash, one.cash}};
    }
    static Wares of(const MercExpBuffItem& one) {
        // The first boost has the picture for one day, and all others share the one for three.
        return {one.name(), one.index == 0 ? "icon_booster_1day" : "icon_booster_3day",
                "",         {},
                {},         {Currency::cash, one.price}};
    }
    // A package has no icon or amount of its own; addPackagePicture() brings its picture, and the
    // gems for VIPs go to the ribbon.
    static Wares of(const PackageItemData& one) {
        return {one.name,
                "",
                "",
                {},
                {one.vipPrice, kGems, "SCRIPT_STR_GOODS_2"},
                {},
                PackageItemDataManager::getShopDpPriceString(one.price)};
    }
    static Wares of(const ExpTicketData& one) {
        return {one.Name, numbered("exp", one.No, 6), "exp", {one.Exp, kPoints, "SCRIPT_STR_GOODS_3"}, {},
                {currencyFrom1(one.Money), one.Price}};
    }
    // Calls the overload for the kind that the variant holds.
    static Wares of(const ShopGoods& goods) {
        return std::visit([](const auto& one) { return of(one); }, goods);
    }
};

UICashGoldShop::UICashGoldShop(UIBasePopup* shop, ShopGoods goods, Callback<const ShopGoods&> chosen)
    : PopupCell(shop, "UI_Resources_Q/Xml/shop_cash_list.xml"), m_goods(std::move(goods)) {
    // The command keeps its own copy of the callback and passes on the cell's goods.
    setCommand({this, [this, chosen] { chosen(m_goods); }});
}

void UICashGoldShop::createControl(UIResource* r) {
    const Wares wares = Wares::of(m_goods);
    const auto* ticket = std::get_if<ExpTicketData>(&m_goods);
    const auto* package = std::get_if<PackageItemData>(&m_goods);
    // Tickets and packages can run out; the other kinds are always on sale.
    const bool isSoldOut = (ticket && ticketsLeft(*ticket) < 1) || (package && PopupPackage::isSoldOut(*package));
    if (r->id == "bg_box") {
        // The layout has a place for both buttons, and this makes one of them: the gray one with a
        // text in place of the price, or the usual one.
        addBox(r);
    } else if (r->id == (isSoldOut ? "btn_gray" : "btn")) {
        if (isSoldOut)
            addText(createSprite("btn_gray"), textOf("SCRIPT_CASHSHOP_STR13"), part(0.5, 0.55),
                    {.color = kPale, .maxWidth = 100});
        else addPrice(r);
    } else if (r->id == wares.plate) {
        addLine(createSprite(wares.plate), KivoUtility::getPriceString(wares.amount.amount), wares.amount,
                textOf(wares.amount.unit), part(0.58, 0.5), 84);
    } else if (r->id == "ribbon_vip" && wares.bonus.amount > 0 && PackageItemDataManager::getInstance()->isVipOn()) {
        addLine(createSprite("ribbon_vip"), "+" + KivoUtility::getPriceString(wares.bonus.amount), wares.bonus,
                textOf(wares.bonus.unit) + " " + textOf("SCRIPT_STR_GOODS_4"), part(0.5, 0.5), 112);
    }
}

// Builds on the box, so without its sprite there is nothing to add to. The picture and time of
// packages are added here because they lie on it too.
void UICashGoldShop::addBox(UIResource* r) {
    const Wares wares = Wares::of(m_goods);
    Sprite* box = createSprite(r->id.c_str());
    if (!box) return;
    addText(box, wares.title, part(0.5, 0.945), {.color = engine::kWhite, .maxWidth = box->size().width * 0.9f});
    if (!wares.icon.empty()) addPicture(box, "UI_Resources_Q/Image_Shop_Cash/" + wares.icon, part(0.5, 0.6));
    if (std::holds_alternative<PackageItemData>(m_goods)) {
        addPackagePicture(box);
        addPackageTime(box);
    }
    if (const auto* ticket = std::get_if<ExpTicketData>(&m_goods))
        addText(box, textOf("SCRIPT_CASHSHOP_STR14", ticketsLeft(*ticket), ticket->Number), part(0.5, 0.32),
                {.size = 11, .color = engine::kWhite, .outline = 1, .outlineColor = kRim});
}

void UICashGoldShop::addPrice(UIResource* r) {
    const Wares wares = Wares::of(m_goods);
    Sprite* button = createSprite(r->id.c_str());
    // An empty store price means that the goods cost game money. Otherwise the currency stands at
    // the left and the price at the right.
    if (wares.storePrice.empty()) {
        addCost(button, wares.price, part(0.5, 0.55));
        return;
    }
    addText(button, PackageItemDataManager::getPriceCurrencyCode(), part(0.15, 0.55),
            {.size = 11, .anchor = {0, 0.5f}});
    addText(button, wares.storePrice, part(0.85, 0.55), {.anchor = {1, 0.5f}});
}

// --- Packages

void UICashGoldShop::addPackagePicture(Node* box) {
    constexpr Size kPicture{129, 134};
    const auto& package = std::get<PackageItemData>(m_goods);
    const auto* store = PackageItemDataManager::getInstance();
    const auto* pictures = store->getPackageImageData(package.productId);
    // Without an entry or a name for the list's picture the box shows no picture, but still gets
    // its mark.
    if (pictures && !pictures->list.empty())
        put(KivoUtility::createDirectDownloadSprite(store->imageAddress(pictures->list), "/Package_Image",
                                                    pictures->list, kPicture, {0.5f, 0.5f}),
            box, part(0.5, 0.55));
    // There is room for one mark, and "new" wins over "best" when a package has both.
    if (package.isNew || package.offerFlag2 != 0)
        addPicture(box, package.isNew ? "UI_Resources_Q/Image_Shop_Cash/new" : "UI_Resources_Q/Image_Shop_Cash/best",
                   points(103.75, 182.5), {0.5f, 0.5f}, 100);
}

// Until when it is there: hours for a hidden one, the days of a sale for the others.
void UICashGoldShop::addPackageTime(Node* box) {
    const auto& package = std::get<PackageItemData>(m_goods);
    const TextLook look{.size = 11, .color = engine::kWhite, .outline = 1, .outlineColor = kRim, .maxWidth = 120};
    // Hidden packages run by a clock of their own, so the dates of a sale are not looked at for
    // them.
    if (package.kind == PackageItemDataManager::kHiddenPackage) {
        addPicture(box, "UI_Resources_Q/Image_Shop_Cash/hidden_tag", part(0.8, 0.8));
        Label* left = addText(box, "", part(0.5, 0.19), look);
        // kindValue counts from 1 and the slots from 0. The label is captured by pointer, and it
        // is also the owner of the timer below.
        const auto tell = [left, slot = package.kindValue - 1] { left->setText(timeLeft(slot)); };
        // Fills the label at once; it would otherwise stay empty until the first second has
        // passed.
        tell();
        left->every(1, {left, tell});
    } else if (package.startDate > 0 && package.endDate > 0 && package.showPeriod) {
        // Dates are numbers made of year, month and day: 20240315 / 100 is 202403, and the last
        // two digits give month 3; the date % 100 gives day 15.
        const auto month = [](int date) { return date / 100 % 100; };
        addText(box, textOf("SCRIPT_STR_PACK_PERIOD", month(package.startDate), package.startDate % 100,
                            month(package.endDate), package.endDate % 100),
                part(0.5, 0.19), look);
    }
}

// A touch counts when it ends within the box. Elsewhere, or if there is no box, the command does
// not run and the answer is false.
bool UICashGoldShop::touchEndedWithLocation(Point at) {
    const Node* box = element("bg_box");
    if (!box || !KivoUtility::PtInRectToSpace(box, at, true)) return false;
    onCallFn();
    return true;
}
