// The battle of an attack on a dungeon, as far as it has come: fought live, gone on with, or decided meanwhile.
//
//     openPopup(new UIDungeonAttackLayer(attack, dungeon), {.tag = Tag::battle, .z = Z::panel});
//
// Its end is told as BattleLeft, and what becomes of the attack as AttacksChanged.
#pragma once

#include "data/InstanceManager.h"
#include "screens/battle/BattleClock.h"
#include "screens/dungeons/DungeonRewards.h"
#include "state/mercenary/WorldMapDataManager.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

class BattleField;
class RewardChest;

class UIDungeonAttackLayer : public UISwallowPopup, public GuideTutorialObject {
public:
    UIDungeonAttackLayer(const _DungeonAttackData& attack, const DungeonData& dungeon);
    ~UIDungeonAttackLayer() override;

    // How the last battle there went, before another one begins.
    static void forgetLast(const DungeonData& dungeon);

    int getCompleteNeedCash() const;               // to have the heroes back at once
    void onBtnQuickComplete();
    int dungeon() const;
    void close();

    void createControl(UIResource* element) override;
    void initGuideTutorial() override;
    void onEnter() override;
    void onExit() override;

private:
    // --- The battle
    void addFighters();
    void begin();
    void updateTime(float seconds);
    void updateRemainTime(int64_t left);
    int64_t secondsLeft() const;
    void battleEnded(int end);                     // BattleScreen::End
    bool isTaught() const;
    void showWayOut() const;                             // in the lesson

    // --- What comes of it (UIDungeonAttackResults.cpp)
    void runRewardBoxAction();
    void showDefeat(const char* title);
    void requestComplete();
    void completed(const WorldMapNetwork::_HttpResponse& answer);
    void reportOpenDungeons();
    void runRewardItemAction();
    void rewardsTaken();
    static void announceOpenedStage();
    void attackComplete(bool useCash);
    void showOutcome();                            // while the heroes are still away
    void waitForEnd();

    // --- Leaving
    bool hasRewardToTake() const;  // and he can't leave before
    bool mayLeave() const;
    void leave();
    void closeSoon();

    const int64_t m_lessonEnds;                    // the clock of the lesson's fight is its own
    _DungeonAttackData m_attack;
    const DungeonData& m_dungeon;
    DungeonRewards m_rewards;
    BattleField* m_field = nullptr;                // a child
    Ptr<Node> m_topLayer;
    BattleClock m_clock;
    Ptr<Label> m_priceLabel;
    Ptr<Node> m_btnQuickComplete;
    Ptr<cUIButton> m_btnClose;
    Ptr<RewardChest> m_chest;                      // until it is empty
    bool m_isWon = false, m_isRefused = false, m_isWaiting = false, m_isClosing = false;
    InstanceManager::Entry m_entry{"UIDungeonAttackLayer", this};
};
