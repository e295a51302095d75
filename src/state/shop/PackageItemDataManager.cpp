// The packages on offer.
#include "state/shop/PackageItemDataManager.h"

#include <algorithm>
#include <optional>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/Refill.h"
#include "data/shop/StorePrices.h"
#include "engine/Files.h"
#include "engine/Value.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerMoney.h"

namespace {

using D = PackageItemData;

constexpr const char *kPictures = "/Package_Image", *kIndexName = "PackageImageData";
constexpr int kMonthlyFrom = 10, kMonthlyTo = 13, kMonthlyMost = 10;   // packages of which ten a month can be bought
// These ids are kept out of getList and come from getFairySecretList instead.
constexpr int kFirstPurchaseFrom = 49, kFirstPurchaseTo = 51;

// kIndexName is both the name of the file and the key inside it, so reading and saving must use
// the same one.
std::string indexFile() { return KivoUtility::getRootPath(true) + "/Plist/" + kIndexName + ".plist"; }

// Dates are compared as plain numbers, so the table must write them in the form that today() uses.
// The first and the last day both count.
bool isOnSale(const D& package) {
    const int today = PlayerClock::sharedData()->today();
    return package.startDate <= today && today <= package.endDate;
}

bool isFor(const D& package, int from, int to) { return package.id >= from && package.id <= to; }

// Versions are part of a picture's name, so that a new picture gets a new one. "0": there is none.
std::string pictureOf(const std::string& product, const std::string& version) {
    const std::string name = product + "_" + version + ".png";
    // The name is later used to delete a replaced picture inside kPictures. One with a slash or
    // two dots could lead to another folder, so it counts as no picture.
    const bool isPlain = name.find_first_of("/\\") == std::string::npos && name.find("..") == std::string::npos;
    return version == "0" || !isPlain ? "" : name;
}

std::optional<PackageItemData> packageOf(Row row) {
    // The values are positions in the row, so their order must be that of the data; a name put in
    // between shifts all that follow.
    enum {
        kProduct, kName, kPrice, kKind, kKindValue, kOffer, kNew, kStart, kEnd, kPeriod, kTab, kLimit, kListPicture,
        kPopupPicture, kOrder, kCountSlot, kId, kVipPrice,
    };
    constexpr int kFirstId = 7;
    PackageItemData package;
    package.id = row.integer(kId);
    if (package.id < kFirstId) return {};
    package.productId = row.text(kProduct);
    package.name = row.text(kName);
    // The store's own price goes first; 0 means that it gave none, and then the row's price is
    // taken.
    const double storePrice = store::priceOf(package.productId);
    package.price = static_cast<float>(storePrice != 0 ? storePrice : row.real(kPrice));
    package.listImageFile = pictureOf(package.productId, row.text(kListPicture));
    package.popupImageFile = pictureOf(package.productId, row.text(kPopupPicture));
    package.offerFlag2 = row.integer(kOffer);
    package.isNew = row.number(kNew) != 0;
    package.showPeriod = row.number(kPeriod) != 0;
    package.startDate = row.integer(kStart);
    package.endDate = row.integer(kEnd);
    package.buyLimit = row.integer(kLimit);
    package.sortNumber = row.integer(kOrder);
    package.tab = row.integer(kTab);
    // Only the first character tells the kind; an empty cell leaves the default.
    if (const std::string kind = row.text(kKind); !kind.empty()) package.kind = kind[0];
    if (package.kind != '0') package.kindValue = row.integer(kKindValue);
    package.buyCountSlot = row.integer(kCountSlot);
    package.vipPrice = row.integer(kVipPrice);
    return package;
}

}  // namespace

// Translates the package's value into a floor number: 2 is floor 1, 3 is floor 2 and 101 is the
// basement, -1. Everything else gives 0.
int PackageItemData::floor() const {
    constexpr int kSecond = 2, kThird = 3, kBasement = 101;
    if (kind != PackageItemDataManager::kFloorPackage) return 0;
    return kindValue == kSecond ? 1 : kindValue == kThird ? 2 : kindValue == kBasement ? -1 : 0;
}

PackageItemDataManager::PackageItemDataManager()
    : m_expTickets("XP_Shop.plist", {{"No", &ExpTicketData::No},
                                     {"Name", &ExpTicketData::Name},
                                     {"Level", &ExpTicketData::Level},
                                     {"Number", &ExpTicketData::Number},
                                     {"Money", &ExpTicketData::Money},
                                     {"Price", &ExpTicketData::Price},
                                     {"Exp", &ExpTicketData::Exp}}) {
    // -1 means that the server has told nothing about the slot yet, while 0 means that nothing
    // runs there. setHiddenPkgTimeStamp depends on the difference.
    m_hiddenEnds.fill(-1);
}

// Drops only what belongs to the player; the packages and their pictures stay.
void PackageItemDataManager::forget() {
    m_bought = {};
    m_hiddenEnds.fill(-1);
}

void PackageItemDataManager::readPackages(Row packages) {
    // If the refill fails, the known pictures are left alone.
    if (!refill(m_packages, packages, packageOf)) return;
    for (const D& package : m_packages)
        addPackageImageData(package.productId, {package.listImageFile, package.popupImageFile});
}

std::vector<const D*> PackageItemDataManager::getList(int tab) const {
    std::vector<const D*> list;
    for (const D& package : m_packages) {
        // A floor is sold out once it is open, and a reset package at its own limit. The ids 10 to
        // 13 share one monthly count, so ten purchases among them, in whatever mix, hide all four.
        const bool isSoldOut =
            (package.kind == kFloorPackage && PlayerFloors::sharedData()->isOpenFloor(package.floor())) ||
            (package.kind == kResetPackage && getResetPkgBuyCount(package.kindValue) >= package.buyLimit) ||
            (isFor(package, kMonthlyFrom, kMonthlyTo) && m_bought.monthly >= kMonthlyMost);
        // Tab 0 takes the packages of every tab. Hidden and first purchase packages have lists of
        // their own and are left out even there.
        if (!isSoldOut && isOnSale(package) && (tab == 0 || package.tab == tab) && package.kind != kHiddenPackage &&
            !isFor(package, kFirstPurchaseFrom, kFirstPurchaseTo))
            list.push_back(&package);
    }
    sortBy(list, &D::sortNumber);
    return list;
}

// Neither sale dates nor earlier purchases are looked at here, and the order is that of
// m_packages.
std::vector<const D*> PackageItemDataManager::getFairySecretList() const {
    std::vector<const D*> list;
    for (const D& package : m_packages)
        if (isFor(package, kFirstPurchaseFrom, kFirstPurchaseTo)) list.push_back(&package);
    return list;
}

std::string PackageItemDataManager::getShopDpPriceString(float price) {
    const auto whole = static_cast<int64_t>(price);
    // A price that survives the cut to a whole number is written as one; 4.99 is cut to 4,
    // differs, and gets two decimals.
    return price == static_cast<float>(whole) ? KivoUtility::getPriceString(whole) : MakeStr("%.2f", price);
}

std::string PackageItemDataManager::getPriceCurrencyCode() {
    return store::currency();
}

// The floors open one after another: 1 needs level 17 and a shop size of 9, 2 needs floor 1, and
// the basement needs floor 2.
bool PackageItemDataManager::isCanExtendFloor(int floor) {
    constexpr int kFromLevel = 17, kFromShopSize = 9;
    const PlayerFloors& player = *PlayerFloors::sharedData();
    switch (floor) {
        case 1:
            return PlayerMoney::sharedData()->getM_level() >= kFromLevel && player.getM_shopLevel(0) >= kFromShopSize;
        case 2: return player.isOpenFloor(1);
        case -1: return player.isOpenFloor(2);
        default: return false;
    }
}

std::vector<const ExpTicketData*> PackageItemDataManager::getExpTicketItemList() const {
    constexpr int kFromLevel = 30;
    const int level = PlayerMoney::sharedData()->getM_level();
    if (level < kFromLevel) return {};
    // The level must match exactly, so a player of level 35 sees the rows for 35 and not those for
    // 30.
    return m_expTickets.findAll(&ExpTicketData::Level, level);
}

// --- Hidden packages

std::vector<const D*> PackageItemDataManager::getHiddenPkgList() const {
    const int64_t now = PlayerClock::sharedData()->get_totalsecond();
    std::vector<const D*> list;
    for (const D& package : m_packages)
        if (const int64_t* end = at(m_hiddenEnds, package.kindValue - 1);
            package.kind == kHiddenPackage && end && *end > now)
            list.push_back(&package);
    sortBy(list, &D::sortNumber);
    return list;
}

bool PackageItemDataManager::checkMakeHiddenPkgTab() const { return !getHiddenPkgList().empty(); }

// Gives -1 for a slot that the server has not told about, and 0 for one that does not exist.
int64_t PackageItemDataManager::getHiddenPkgTimeStamp(int slot) const {
    const int64_t* end = at(m_hiddenEnds, slot);
    return end ? *end : 0;
}

// A slot whose package the server has not asked about yet keeps its -1: no news can come from it.
void PackageItemDataManager::setHiddenPkgTimeStamp(bool isNews, int slot, int64_t end) {
    int64_t* const kept = at(m_hiddenEnds, slot);
    if (!kept || *kept == end) return;
    // Has to be read before the next line, which may overwrite the slot. The -1 counts as running
    // too, and that is what stops news for such a slot.
    const bool isRunning = *kept != 0;
    // What is not news is stored silently. News may end a running package, 500 to 0, but not
    // replace its end: 900 arriving while 500 is kept changes nothing. Only a slot at 0 goes on to
    // take a new end below.
    if (!isNews || (end == 0 && *kept >= 1)) *kept = end;
    if (!isNews || end == 0 || isRunning) return;
    *kept = end;
    // An end already past is kept but not announced.
    if (end <= PlayerClock::sharedData()->get_totalsecond()) return;
    if (const D* found = firstOf(m_packages, [slot](const D& one) {
            return one.kind == kHiddenPackage && one.kindValue == slot + 1;
        }))
        news::tell(HiddenPackageFound{*found});
}

// --- Pictures

const PackageItemDataManager::Pictures* PackageItemDataManager::getPackageImageData(
    const std::string& productId) const {
    const auto found = m_pictures.find(productId);
    return found == m_pictures.end() ? nullptr : &found->second;
}

void PackageItemDataManager::addPackageImageData(const std::string& productId, const Pictures& pictures) {
    Pictures& kept = m_pictures[productId];
    for (const auto file : {&Pictures::list, &Pictures::popup}) {
        // The new name is stored first and the old one kept aside, so that the file is deleted
        // only if the name really changed. An empty new name also removes the old picture.
        const std::string old = std::exchange(kept.*file, pictures.*file);
        // Names read from the saved index have not been through pictureOf, so the slash is checked
        // here as well.
        if (!old.empty() && old != kept.*file && old.find('/') == std::string::npos)
            KivoUtility::isExistFileDelete(kPictures, old);
    }
}

// To be called before readPackages: the saved names then count as the old ones, and new versions
// replace them. The other way round, the names just read would be taken for old and their files
// deleted.
void PackageItemDataManager::loadPackageImageData(const std::string& address) {
    m_imageAddress = address;
    const engine::Value index = engine::readPropertyList(indexFile());
    for (Row entry : Row(index).row(kIndexName))
        if (entry.size() >= 3) addPackageImageData(entry.text(0), {entry.text(1), entry.text(2)});
}

void PackageItemDataManager::savePackageImageData() const {
    // Without a logged-in user, whose id is below 0, nothing is written.
    if (PlayerLogin::sharedData()->userID() < 0) return;
    // Each entry holds product, list picture and popup picture, in the order in which
    // loadPackageImageData reads them.
    engine::ValueList entries;
    for (const auto& [product, pictures] : m_pictures)
        entries.push_back(engine::ValueList{product, pictures.list, pictures.popup});
    engine::writePropertyList(indexFile(), engine::ValueMap{{kIndexName, entries}});
}

int PackageItemDataManager::getLastDayOfMonth(int year, int month) {
    // A year divisible by 100 is a leap year only if 400 divides it too: 2000 has 29 days in
    // February, 1900 has 28.
    const bool isLeap = (year % 4 == 0 && year % 100 != 0) || year % 400 == 0;
    switch (month) {
        case 2: return isLeap ? 29 : 28;
        case 4:
        case 6:
        case 9:
        case 11: return 30;
        default: return 31;
    }
}

// The pointer leads into m_packages, so look it up again after readPackages instead of keeping it.
const PackageItemData* PackageItemDataManager::getPackageData(int id) const {
    return firstOf(m_packages, [&](const PackageItemData& package) { return package.id == id; });
}

// If several packages share a product id, the first in the list is given.
const PackageItemData* PackageItemDataManager::getPackageDataByString(const std::string& productId) const {
    return firstOf(m_packages, [&](const PackageItemData& package) { return package.productId == productId; });
}
