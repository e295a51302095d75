// A stall with its slots: the player's own, another player's, or the visiting merchant's.
#pragma once

#include "commands/market/KivoSendDataMarket.h"
#include "data/InstanceManager.h"
#include "screens/orders/OrderEffects.h"
#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

class UIKiosk : public UISwallowPopup, public GuideTutorialObject {
public:
    static constexpr int kNoSlot = -1;

    explicit UIKiosk(int64_t stall);             // KivoSendDataMarket::Stall, or a user's id
    void createControl(UIResource* element) override;
    void initGuideTutorial() override;

    int64_t owner() const { return m_owner; }
    bool isOwn() const { return m_owner == KivoSendDataMarket::kOwn; }
    bool isMerchants() const { return m_owner == KivoSendDataMarket::kMerchants; }
    int chosenSlot() const { return m_slot; }    // for which the bag is open
    void chooseSlot(int slot) { m_slot = slot; }
    int bagRow() const { return m_bagRow; }      // at which it was left
    void setBagRow(int row) { m_bagRow = row; }

private:
    void showSlots();
    void updateFriendNickNameLabel();
    void timeTick(int64_t left);                 // until the merchant brings other goods
    void onBtnClose();
    void onBtnNews();

    const int64_t m_owner;
    int m_slot = kNoSlot, m_bagRow = 0;
    Ptr<CellList> m_list;
    Label *m_name = nullptr, *m_left = nullptr, *m_info = nullptr;  // children
    Countdown m_countdown;
    OrderEffects m_effects{*this};
    InstanceManager::Entry m_entry{"UIKiosk", this};
};
