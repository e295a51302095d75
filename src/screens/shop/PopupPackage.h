// A package before it is bought: its picture, how often the player may still have it, and its price.
#pragma once

#include "state/shop/PackageItemDataManager.h"
#include "ui/UIBasePopup.h"

class PopupPackage : public UISwallowPopup {
public:
    explicit PopupPackage(const PackageItemData& package) : PopupPackage(package, false) {}
    void createControl(UIResource* element) override;
    static bool isSoldOut(const PackageItemData& package);  // the player has had it as often as he may

protected:
    PopupPackage(PackageItemData package, bool isNews);

private:
    void addPicture(Node* frame);
    void addRemainingCount(Node* frame);
    void addBuyButton(UIResource* element);
    void addMonthlyButtons(UIResource* element);
    void addPrice(Node* button, const PackageItemData& package);
    void onBtnBuy();

    const PackageItemData m_package;                  // a copy, for the next answer replaces them all
    const bool m_isNews;
};

// Tells of a hidden package that has just come on offer, and leads to it.
class PopupHiddenPkg : public PopupPackage {
public:
    explicit PopupHiddenPkg(const PackageItemData& package) : PopupPackage(package, true) {}
};
