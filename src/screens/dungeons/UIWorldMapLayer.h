// The world map, from which heroes go into dungeons and the arena.
//
//     openPopup(new UIWorldMapLayer, {.tag = Tag::worldMap, .z = Z::hud, .move = tUiMove::fromLeft});
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

class UIDungeonLayer;
class UIMapLayer;
struct BattleLeft;
struct DungeonData;
struct _StageMapData;
namespace engine {
class Button;
}

class UIWorldMapLayer : public UISwallowPopup, public GuideTutorialObject {
public:
    UIWorldMapLayer();

    void goDungeonDirectly(const DungeonData* dungeon);  // into its lobby
    void goDungeonStage(const DungeonData* dungeon);     // to its place on the map
    void onBtnClose();                                   // from near it only goes back
    void closeWorldmap() { onBtnClose(); }
    void tellStory();                                    // the one that is due after the last battle, if any
    void initWorldMapGuideStory(int episode, int step);  // a level has brought a story: the shop tells it

    bool m_isStoryPending = false;

    void initGuideTutorial() override;
    void onEnter() override;
    void onTouchEnded(Touch& touch) override;
    void update(float seconds) override;

private:
    // --- What lies over the map
    void initTitle();
    void initAp();
    void initDiffcult();
    void addIcon(const char* picture, const char* name, double x, Callback<> opens);
    void createArenaIcon();
    void createDailyDungeonIcon();
    void updateAP();
    void updateArenaAp();
    void showHeader(const std::string& place, const std::string& dungeon, int difficulty);
    void onDiffDropDown(bool open);
    void onBtnDiffcult(int difficulty);
    void enterArena();

    // --- Places and dungeons
    void showStages();
    void selectStage(int stage);
    void onClickDungeon(int dungeon);
    void returnToOverview();
    void showPlaceKeys(bool show);
    void closeLobby();
    void battleLeft(const BattleLeft& battle);

    UIMapLayer* m_mapLayer = nullptr;                    // a child, as are the labels
    Ptr<UIDungeonLayer> m_dungeonLayer;
    Label *m_titleLabel = nullptr, *m_dungeonNameLabel = nullptr, *m_difficultyLabel = nullptr;
    Label *m_apLabel = nullptr, *m_apTimeLabel = nullptr, *m_arenaApLabel = nullptr, *m_arenaApTimeLabel = nullptr;
    Ptr<Node> m_closeButton, m_diffDropButton, m_storyButton, m_icons;
    std::vector<Ptr<engine::Button>> m_diffButtons;
    int m_lastDungeon = -1;                              // whose battle was left last
    float m_second = 0, m_attackEndCheckTime = 3, m_arenaRetryDelay = 0;
    InstanceManager::Entry m_entry{"UIWorldMapLayer", this};
};
