// The lobby of a dungeon: what opens it, or the deck that goes there, and what it may bring.
//
// A dungeon where heroes fight opens their battle at once.
#pragma once

#include <array>
#include <vector>

#include "commands/dungeons/WorldMapNetworkHelper.h"
#include "data/InstanceManager.h"
#include "screens/dungeons/UIDungeonDeckSlotNode.h"
#include "screens/dungeons/UIDungeonMercenaryListLayer.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

class CBattleInfoLayer;
class DungeonRewardItemListLayer;
enum class DungeonStatus;

class UIDungeonLayer : public UIBasePopup, public GuideTutorialObject {
public:
    UIDungeonLayer(const _StageMapData& stage, const DungeonData& dungeon, Callback<> close);
    ~UIDungeonLayer() override;

    void touchBackground(const Touch& touch);            // beside it: closes the list that is open, else the lobby
    void createControl(UIResource* element) override;
    void initGuideTutorial() override;
    void onEnter() override;

private:
    using Deck = std::vector<int>;                       // as in _DungeonAttackData
    static constexpr size_t kOwnSlots = 3, kFriendSlot = 3;
    static constexpr int kList = 20, kBattleInfo = 21;   // who fights there can be read while one chooses

    void close();
    void initEntryConditions();
    void initAttack();

    // --- The deck (UIDungeonLayerDeck.cpp)
    void initDeck();
    void addMercenaryToDeckByHistory();
    void clickMyMercenarySlot(size_t slot);
    void clickFriendMercenary();
    void clickPetSlot();
    void addMercenaryToDeck(int localIndex);
    void addFriendMercenaryToDeck(int localIndex);
    void addPetToDeck(int localIndex);
    UIDungeonDeckSlotNode* slotFor(const sMERCENARY& hero) const;
    void openList(UIDungeonMercenaryListLayer::Kind kind, bool slides);
    void fillHeroes();
    bool closeList();                                    // false when none was open
    void requestSlotOpen(size_t slot);
    void deckChanged();
    int calcPlayerBattlePoint();
    bool isEquipMercenary(int localIndex) const;
    Deck deck() const;
    int pet() const { return m_petSlot ? m_petSlot->who() : -1; }

    // --- On the way (UIDungeonLayerAttack.cpp)
    void attackDungeon();
    void requestAttackDungeon();
    void attackStarted(const WorldMapNetwork::_HttpResponse& answer);
    void showAttackLayer(const _DungeonAttackData& attack);
    void onBtnSweep(int runs);
    void showDeckAnew();
    void updataSweepLabel();

    const _StageMapData& m_stage;
    const DungeonData& m_dungeon;
    const DungeonStatus m_status;
    const bool m_canGo;                                  // nobody is in another dungeon of the place
    Callback<> m_close;
    std::vector<Ptr<UIDungeonDeckSlotNode>> m_deckSlots; // own ones, and that of the borrowed hero
    Ptr<UIDungeonDeckSlotNode> m_petSlot;
    Ptr<DungeonRewardItemListLayer> m_rewardList;
    Ptr<CBattleInfoLayer> m_battleInfo;
    Ptr<UIDungeonMercenaryListLayer> m_list;             // the one that is open
    Ptr<Node> m_btnAttack;
    Ptr<Label> m_battlePointLabel, m_bonusLabel, m_bonusReason, m_spLabel;
    bool m_lowBattlePoint = true;                        // too weak to sweep
    InstanceManager::Entry m_entry{"UIDungeonLayer", this};
};
