// The packages on offer.
#include "state/shop/PackageItemDataManager.h"

#include <algorithm>
#include <optional>

#include "core/Order.h"
#include "data/Refill.h"
#include "platform/VXRManagerAndroid.h"

namespace {

// Versions are part of a picture's name, so that a new picture gets a new one. "0": there is none.
std::string pictureOf(const std::string& product, const std::string& version) {
    const std::string name = product + "_" + version + ".png";
    const bool isPlain = name.find_first_of("/\\") == std::string::npos && name.find("..") == std::string::npos;
    return version == "0" || !isPlain ? "" : name;
}

std::optional<PackageItemData> packageOf(Row row) {
    enum {
        kProduct, kName, kPrice, kKind, kKindValue, kOffer, kNew, kStart, kEnd, kPeriod, kTab, kLimit, kListPicture,
        kPopupPicture, kOrder, kCountSlot, kId, kVipPrice,
    };
    constexpr int kFirstId = 7;
    PackageItemData package;
    package.id = row.number(kId);
    if (package.id < kFirstId) return {};
    package.productId = row.text(kProduct);
    package.name = row.text(kName);
    const double storePrice = VXRManagerAndroid::getInstance()->getCashItemPriceFromMap(package.productId);
    package.price = static_cast<float>(storePrice != 0 ? storePrice : row.real(kPrice));
    package.listImageFile = pictureOf(package.productId, row.text(kListPicture));
    package.popupImageFile = pictureOf(package.productId, row.text(kPopupPicture));
    package.offerFlag2 = row.number(kOffer);
    package.isNew = row.number(kNew) != 0;
    package.showPeriod = row.number(kPeriod) != 0;
    package.startDate = row.number(kStart);
    package.endDate = row.number(kEnd);
    package.buyLimit = row.number(kLimit);
    package.sortNumber = row.number(kOrder);
    package.tab = row.number(kTab);
    if (const std::string kind = row.text(kKind); !kind.empty()) package.kind = kind[0];
    if (package.kind != '0') package.kindValue = row.number(kKindValue);
    package.buyCountSlot = row.number(kCountSlot);
    package.vipPrice = row.number(kVipPrice);
    return package;
}

}  // namespace

void PackageItemDataManager::readPackages(Row packages) {
    if (!refill(m_packages, packages, packageOf)) return;
    for (const PackageItemData& package : m_packages) addPackageImageData(package);
}

const PackageItemData* PackageItemDataManager::getPackageData(int id) const {
    return firstOf(m_packages, [&](const PackageItemData& package) { return package.id == id; });
}

const PackageItemData* PackageItemDataManager::getPackageDataByString(const std::string& productId) const {
    return firstOf(m_packages, [&](const PackageItemData& package) { return package.productId == productId; });
}
