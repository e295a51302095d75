// The wardrobe of the clerks: the player tries clothes on them, buys, and dresses them in what he owns.
#pragma once

#include <array>
#include <vector>

#include "data/staff/CostumeManager.h"
#include "screens/staff/DressCharacter.h"
#include "screens/staff/DressTabs.h"
#include "ui/UIBasePopup.h"

class ClerkData;
class UIDressCharacterDP;
struct ClothesAnswered;

class UIDressClerk : public UISwallowPopup, public DressCharacter {
public:
    explicit UIDressClerk(int clerkId);
    void createControl(UIResource* element) override;

private:
    ClerkData* clerk() const;      // who is dressed; answers replace the record
    CkivoCharacter* body() const;  // his on the shop floor, or one that stands in for it
    void walk(int step);           // to another clerk
    void setCharacter();
    void setShopInvenUI();
    void setDPList();
    void setLabelCostGoldCash();
    void GaugingWithPopul();
    bool canChange(int kind) const;

    void onBtnMove();
    void onSelectShopDP(UIDressCharacterDP* cell);
    void onSelectInvenDP(UIDressCharacterDP* cell);
    void onSelectBuyDP(UIDressCharacterDP* cell);
    void onBtnBuyAll();
    void onPopupBuyItem();
    void sendMsg_ChangeBuyCostume();
    void answered(const ClothesAnswered& answer);
    CkivoCharacter::Clothes getEquipsAfterChangeBuy() const;  // by part

    int m_clerkId;
    Ptr<CkivoCharacter> m_standIn;
    bool m_isInvenMode = false;
    bool m_isFreeChange = false;  // what was tried on stays
    bool m_isAsking = false;      // until the answer, nothing may take the place of what was asked for
    std::vector<CostumeData> m_buyBucket;
    DressTabs m_tabs;
    Ptr<CellList> m_list;
    Label *m_name = nullptr, *m_gold = nullptr, *m_cash = nullptr, *m_popularity = nullptr, *m_whyEmpty = nullptr;
};
