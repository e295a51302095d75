// The lobby of the arena: the player's record and deck, the tiers, the best players, and what medals buy.
#pragma once

#include <array>
#include <vector>

#include "data/InstanceManager.h"
#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"

class PillTabs;
struct sMERCENARY;

class UIArenaLobby : public UISwallowPopup {
public:
    enum Tab { kDeck, kTiers, kRanking, kShop, kTabs };

    explicit UIArenaLobby(int tab = kDeck);
    ~UIArenaLobby() override;

    void createControl(UIResource* r) override;
    void BackToGamePlay() override;               // to the world map
    void setVisibleLobby(bool visible);           // hidden while a battle is shown

private:
    // --- The record
    void addRecord(Node* panel);
    void resetDefaultLabel();
    void updateTierIcon();
    void setArenaEndTime();
    void updateArenaEndTime(int64_t left);
    void syncRemainTimeLabel();
    void updateRemainTimeLabel(int64_t left);
    void showReward();                            // the button, while the week's prize waits

    // --- The deck
    void addStage(UIResource* r);
    void drawMyDeckMerc();
    void addFigure(const sMERCENARY& hero, int place);

    // --- The other tabs
    void onBtnTab(int tab);
    void setArenaInfoDpList();
    void setArenaRankingDpList();
    void setArenaShopDpList(int tab);

    int m_tab = kDeck, m_shelf = 0;               // of the shop
    std::array<Ptr<Node>, kTabs> m_on, m_off;
    std::vector<Ptr<Node>> m_figures;
    Ptr<Node> m_stage, m_deckClip, m_panel, m_recordBoard, m_page, m_rewardButton, m_tierIcon, m_questionBubble;
    Ptr<PillTabs> m_shopTabs;
    Ptr<Label> m_score, m_record, m_ranking, m_seasonRemain, m_apRemain;
    Gauge m_seasonGauge;
    Countdown m_season, m_ap;
    InstanceManager::Entry m_entry{"UIArenaLobby", this};
};
