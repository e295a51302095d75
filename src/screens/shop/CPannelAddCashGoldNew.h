// The shop for gems, gold and all that they buy: a tab for each kind of goods, and more tabs among the packages.
#pragma once

#include <vector>

#include "data/InstanceManager.h"
#include "screens/shop/UICashGoldShop.h"
#include "ui/UIBasePopup.h"

class CPannelAddCashGoldNew : public UISwallowPopup {
public:
    enum Tab { kCash, kGold, kEnergy, kSweeps, kPackages, kHiddenPackages, kExpTickets, kBoosts };

    explicit CPannelAddCashGoldNew(int firstTab, int packageTab = 0);

    int tab() const { return m_tab; }
    void selectTab(int tab);
    void movePackage();                               // scrolls to the package that was asked for
    void onClose();

    void createControl(UIResource* element) override;

protected:
    void loopCheckTouched(float seconds) override;    // the VIP time and the experience run on, too

private:
    void addTab(UIResource* element, int tab);
    void addPackageTab(UIResource* element);
    void closeRowWithoutSweeps();
    void addHotMark();
    void showTab(int tab);
    void showPackageTab(int tab);
    void showPackageTabs();
    void setDPList();
    void updateVipRemainTime();
    void updateExpLb();
    void onBtnX();

    // --- What a tap on goods does (ShopPurchases.cpp)
    void onSelectDP(const ShopGoods& goods);
    void buy(const CashData& cash);
    void buy(const GoldData& gold);
    void buy(const ApItemData& points);
    void buy(const MercExpBuffItem& boost);
    void buy(const PackageItemData& package);
    void buy(const ExpTicketData& ticket);

    int m_tab, m_packageTab;
    UITabControl m_tabs;
    std::vector<int> m_tabKinds;                      // by the number that the control gives them
    Ptr<CellList> m_list;
    Label *m_notice = nullptr, *m_empty = nullptr, *m_vipTime = nullptr;  // children
    Sprite* m_emptyPlace = nullptr;                                       // a child above `m_empty`
    int64_t m_shownExp = -1;
    InstanceManager::Entry m_entry{"CPannelAddCashGoldNew", this};
};
