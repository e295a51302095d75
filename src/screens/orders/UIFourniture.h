// The order board: up to six customers' orders, one of which is shown with its boxes. In a friend's shop it shows his
// orders, and the player can pack boxes for him.
#pragma once

#include <array>
#include <vector>

#include "data/InstanceManager.h"
#include "screens/orders/OrderEffects.h"
#include "screens/orders/OrderStory.h"
#include "screens/orders/UIFournitureDP.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

class UIFourniture : public UIBasePopup, public GuideTutorialObject {
public:
    explicit UIFourniture(int64_t host = 0,
                          int slot = -1);  // whose board, 0: the player's own; and the order shown first

    void onBtnOrder(int slot);                     // shows this order; a new one is made where none is
    void onBtnComplete();
    OrderEffects& effects() { return m_effects; }

    // --- The order that an ad gives (UIFournitureAd.cpp)
    void createInstanceAdMobMissionButton();
    void removeInstanceAdMobMissionButton();
    void removeAdMobPresentUI();

    // --- For testers (UIFournitureDebug.cpp)
    void onBtnDebug();                             // gets what the order wants, and packs it
    void onBtnDebug2();                            // lists what 500 orders of this place might want

    void createControl(UIResource* r) override;
    void onEnter() override;
    void onExit() override;
    void initGuideTutorial() override;

private:
    static constexpr int kSlots = 6, kNone = -1;
    struct Slot {
        Ptr<cUIButtonAction> button;               // null: not open yet
        Ptr<Node> help, sent, fresh, pack, cover, check, icon;
        Ptr<Label> time;
    };

    // --- The places
    void addSlot(UIResource* r, int slot);
    void setButtonUIForState(int slot);
    void initIconSub(int slot);
    void coolTimeUpdate();                         // each second

    // --- The order that is shown
    const FournitureMissionData* shown() const;
    void changed(const OrderChanged& change);
    void packed(const OrderPacked& news);
    void paid(const OrderPaid& news);
    void show();
    void showBoxes(const FournitureMissionData* order);  // null: none
    void showReward(const FournitureMissionData& order);
    void showRewardSigns(bool show);
    void showTime(const FournitureMissionData& order);
    void createBoxIcons(int difficulty);
    void setDiffcultSprite(int difficulty);
    void clear();                                  // none is shown
    void hideRest();                               // all but the boxes
    void createNewMission(int slot);
    void timeTick(int64_t left);

    int resetPrice() const;                        // cash to end a break
    void onBtnReset();
    void onBtnQuestion();
    void setRemainHelpCount();
    void sendMessengerHome();                      // unless an order can be had
    void celebrated();
    void startRider();                             // those of finished orders leave
    UIFournitureDP* cell(int box) const;

    // --- The order that an ad gives
    void createAdMobPresentUI();
    void showAdState();                            // to testers
    void placeSlots();                             // in a grid; the ad's order takes the first place

    const int64_t m_host;
    int m_slot = kNone;
    std::array<Slot, kSlots> m_slots;
    UIFournitureDP::Cells m_cells;
    std::vector<int> m_leavingRiders;
    OrderStory m_story;
    OrderEffects m_effects;
    Countdown m_countdown;
    Ptr<cUIButtonAction> m_btnComplete, m_btnReset;
    Ptr<Sprite> m_difficulty;
    Ptr<Node> m_rewardPanel, m_timePanel, m_clock, m_point, m_help1, m_help2, m_ticketInfo, m_coolDown, m_boxIcons,
        m_resetPrice;
    Ptr<Label> m_wait, m_remain, m_breakTime, m_gold, m_exp, m_points, m_premium, m_helps, m_invitation, m_adState;
    Ptr<Node> m_adOrder, m_adPresent;
    bool m_hasSecondIcons = false;
    InstanceManager::Entry m_entry{"UIFourniture", this};
};
