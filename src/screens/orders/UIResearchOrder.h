// The drone's order: nine boxes in three rows. Each full row raises what it pays; then the drone needs a rest.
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

class UIResearchOrder : public UISwallowPopup {
public:
    explicit UIResearchOrder(int flag = 0);        // 0: asks for the player's own order first

    void createNewMission();
    void onBtnComplete();
    void onBtnReset();
    void onBtnRanking();

    void createControl(UIResource* r) override;
    void onEnter() override;
    void onExit() override;

private:
    static constexpr int kRows = 3, kBoxes = 9, kAmounts = 7, kNone = -1;

    // Each takes the elements that are its own; false for others.
    bool createAmount(UIResource* element);
    bool createRow(UIResource* element);           // of boxes, and what shines around it
    bool createButton(UIResource* element);
    void createPanel(UIResource* element);         // and all the rest

    const FournitureMissionData* shown() const;
    void changed(const OrderChanged& change);
    void packed(const OrderPacked& news);
    void paid(const OrderPaid& news);
    void rankingTold(const struct OrderRankingTold& news);
    void setDPBox();                               // shows the order
    void showStory();
    void setRewardInfoText(const FournitureMissionData& order);
    void createBoxIcons(int difficulty);
    void updateLineClearLight();
    void timeTick(int64_t left);
    void setMyDronPoint(int64_t points);
    void onBtnRwdBox(int box);
    void showTipOf(int box);                       // what this gift is for; kNone: none
    void complete();
    void onBtnMainMission();                       // for testers: packs every box

    OrderStory m_story;
    OrderEffects m_effects;
    Countdown m_countdown;
    std::array<Point, kBoxes> m_places;
    std::array<Ptr<cUIButtonAction>, kRows> m_rewardBoxes;
    std::array<Ptr<Sprite>, kRows> m_rewardLights, m_lineLights;
    std::array<Ptr<Label>, kAmounts> m_amounts;
    std::vector<Ptr<Node>> m_lights;               // and all else that a rest hides
    UIFournitureDP::Cells m_cells;
    Ptr<Node> m_timePanel, m_restPanel, m_tip;
    Ptr<cUIButtonAction> m_btnComplete, m_btnReset;
    Ptr<Label> m_time, m_rest, m_points, m_tipText, m_resetPrice;
    int64_t m_knownPoints = kNone;
    int m_tipOf = kNone, m_storyIndex = kNone;
    InstanceManager::Entry m_entry{"UIResearchOrder", this};
};
