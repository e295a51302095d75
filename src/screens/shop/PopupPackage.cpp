/*
 * Shows one package and leads to its purchase, or, as news of a hidden package, to the shop. While
 * the layout loads, createControl() picks what the buy button becomes: a way to the shop, nothing
 * for a package that is sold out, four buttons for the monthly one, or a single button. Counts and
 * limits come from PackageItemDataManager, and isSoldOut() is also open to other screens. A
 * purchase closes the popup and goes on in buyForMoney().
 */
#include "screens/shop/PopupPackage.h"

#include <algorithm>

#include "core/KivoUtilityDownloads.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/items/InventoryExtendDataManager.h"
#include "engine/Sprite.h"
#include "network/KivoSendData.h"
#include "screens/shop/CPannelAddCashGoldNew.h"
#include "screens/shop/Purchases.h"
#include "state/player/PlayerStock.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr int kAlways = 7, kDailyFrom = 8, kDailyTo = 9, kMonthlyFrom = 10, kMonthlyTo = 13, kMonthlyMost = 10,
              kRoomFrom = 79, kRoomTo = 81;           // packages by their ids
constexpr char kGrowUpPackage = 'C';

PackageItemDataManager& packages() { return *PackageItemDataManager::getInstance(); }
bool isMonthly(const PackageItemData& package) { return package.id >= kMonthlyFrom && package.id <= kMonthlyTo; }

// How often it was bought; packages of which nothing is told were never bought.
int boughtCount(const PackageItemData& package) {
    // The monthly test comes first, as ids 10 to 13 share a single count whichever size was
    // bought. A negative count becomes 0.
    return std::max(0, isMonthly(package) ? packages().getMonthlyItemBuyCount()
                       : package.kind == PackageItemDataManager::kResetPackage
                           ? packages().getResetPkgBuyCount(package.kindValue)
                           : packages().getSecondPackageBuyCount(package.buyCountSlot));
}

// Both grades must have reached their last step; while either can still grow, the player may buy
// more room.
bool hasAllRoom() {
    const PlayerStock& player = *PlayerStock::sharedData();
    return player.get_iInventoryGrade() >= InventoryExtendDataManager::getInstance()->size() &&
           player.getEquipInventoryGrade() >= InventoryEquipExtendDataManager::getInstance()->size();
}

}  // namespace

// Both members are set before load(), because createControl() reads them while the elements are
// made.
PopupPackage::PopupPackage(PackageItemData package, bool isNews) : m_package(std::move(package)), m_isNews(isNews) {
    load("UI_Resources_Q/Xml/popup_package.xml");
    setPositionCenter();
}

void PopupPackage::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("btn_x"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); break;
        case hashStr("img_dummy"): {
            Sprite* frame = createSprite(r->id.c_str());
            addPicture(frame);
            if (!m_isNews) addRemainingCount(frame);
            break;
        }
        case hashStr("sp_name"):
            addText(
                createSprite(r->id.c_str()), m_package.name, part(0.5, 0.6),
                {.size = 19, .color = engine::kWhite, .outline = 2, .outlineColor = engine::kBlack, .maxWidth = 220});
            break;
        // The order of the cases counts: news always gets its button, even for a package that is
        // sold out, while elsewhere a sold-out package gets none.
        case hashStr("btn_buy"):
            if (m_isNews)
                addButton(r, textOf("SCRIPT_STR_MOVETO"),
                          {this, [this] {
                               // Buys nothing, but asks for the packages so that the shop opens at
                               // the hidden ones.
                               KivoSendData::callGetPackageItem(kOpenCashShop, CPannelAddCashGoldNew::kHiddenPackages);
                               BackToGamePlay();
                           }});
            else if (isSoldOut(m_package)) break;
            else if (isMonthly(m_package)) addMonthlyButtons(r);
            else addBuyButton(r);
            break;
        default: createSprite(r->id.c_str());
    }
}

void PopupPackage::addPicture(Node* frame) {
    constexpr Size kBanner{500.5f, 201};
    // A picture is optional: without an entry or a name for the popup's picture the frame stays
    // empty. The shop's list uses another name from the same entry.
    const auto* pictures = packages().getPackageImageData(m_package.productId);
    if (frame && pictures && !pictures->popup.empty())
        put(KivoUtility::createDirectDownloadSprite(packages().imageAddress(pictures->popup), "/Package_Image",
                                                    pictures->popup, kBanner, {0.5f, 0.5f}),
            frame, part(0.5, 0.5));
}

void PopupPackage::addRemainingCount(Node* frame) {
    // There is no number to show for a growth package, for one without a limit, or for id 7.
    if (m_package.kind == kGrowUpPackage || m_package.buyLimit < 1 || m_package.id == kAlways) return;
    const int most = isMonthly(m_package) ? kMonthlyMost : m_package.buyLimit;
    Sprite* tag =
        ::addPicture(frame, "UI_Resources_Q/Image_Legacy/cashshop_tag_remain", part(0, 0.92), {0.5f, 0.5f}, 100);
    // With 3 monthly packages bought of 10 this shows 7; a count above the limit shows 0.
    addText(tag, std::to_string(std::max(0, most - boughtCount(m_package))), points(48, 40.75),
            {.size = 32.5f, .color = engine::kWhite, .outline = 1, .outlineColor = engine::kBlack});
}

// --- Buying

bool PopupPackage::isSoldOut(const PackageItemData& package) {
    // Judged by its rewards and not by a count: a first entry other than 0 means it was bought. If
    // the list is missing or empty, it can still be bought.
    if (package.kind == kGrowUpPackage) {
        const std::vector<int>* rewards = at(packages().growUpData(), package.kindValue);
        return rewards && !rewards->empty() && rewards->front() != 0;
    }
    constexpr int kBought = 1;
    // Ids 8 and 9 stand for daily rewards 0 and 1. A reward that is not marked as bought still has
    // to pass the limit below.
    if (package.id >= kDailyFrom && package.id <= kDailyTo &&
        packages().dailyReward(package.id - kDailyFrom).item == kBought)
        return true;
    const int most = isMonthly(package) ? kMonthlyMost : package.buyLimit;
    // A limit of 0 means none. The monthly sizes share a limit of 10, so 4 of one and 6 of another
    // close all four.
    return most > 0 && boughtCount(package) >= most;
}

void PopupPackage::addPrice(Node* button, const PackageItemData& package) {
    addText(button, PackageItemDataManager::getPriceCurrencyCode(), part(0.1, 0.55), {.size = 11, .anchor = {0, 0.5f}});
    addText(button, PackageItemDataManager::getShopDpPriceString(package.price), part(0.9, 0.55),
            {.size = 11, .anchor = {1, 0.5f}});
}

void PopupPackage::addBuyButton(UIResource* r) {
    addPrice(makeButton(r, {this, &PopupPackage::onBtnBuy}, this), m_package);
}

// One window sells all four sizes of the monthly package.
void PopupPackage::addMonthlyButtons(UIResource* r) {
    // Ids 10 to 13 take the places at 0.21, 0.405, 0.6 and 0.795 of the width. A size that is not
    // on offer leaves its place empty, and the others do not move.
    for (int i = 0; i <= kMonthlyTo - kMonthlyFrom; ++i) {
        const PackageItemData* one = packages().getPackageData(kMonthlyFrom + i);
        if (!one) continue;
        // The button keeps its own copy of the package, since the pointer leads into the manager's
        // data, which a later answer replaces.
        auto* button = makeButton(r, {this, [this, package = *one] {
                                          BackToGamePlay();
                                          buyForMoney(package);
                                      }}, this);
        if (!button) return;
        button->setX(size().width * (0.21f + 0.195f * static_cast<float>(i)));
        addPrice(button, *one);
    }
}

void PopupPackage::onBtnBuy() {
    // Room is checked before the popup closes, so it stays open when the player is told that he
    // has no use for ids 79 to 81.
    if (m_package.id >= kRoomFrom && m_package.id <= kRoomTo && hasAllRoom())
        return tell(textOf("POPUP_NO_MORE_BUY_ITEM"));
    BackToGamePlay();
    buyForMoney(m_package);
}

// Without packages there is nothing to open, and the stop gives null; front() and back() need at
// least one.
static TourStop package{"package", [] {
                            const auto all = packages().getList(0);
                            return all.empty() ? nullptr : openPopup(new PopupPackage(*all.front()));
                        }};
static TourStop secret{"package secret", [] {
                           const auto all = packages().getList(0);
                           return all.empty() ? nullptr : openPopup(new PopupHiddenPkg(*all.back()));
                       }};
