// The map itself: its places, and the flags of the dungeons of the one that is seen from near.
//
// It keeps up with attacks and with what opens by itself.
#pragma once

#include <vector>

#include "ui/UIBase.h"
#include "ui/tutorial/GuideTutorialManager.h"

class UIMapDungeonNode;
struct DungeonData;
struct _StageMapData;

class UIMapLayer : public UIBase, public GuideTutorialObject {
public:
    // Hears of the place, or the dungeon, that the player has touched.
    UIMapLayer(Callback<int> stage, Callback<int> dungeon);
    ~UIMapLayer() override;

    void initStage();                              // as all places stand now
    void zoomInMap(const _StageMapData& stage);    // nothing where it has no dungeons
    void zoomOutMap();
    void changeDiffcult(int difficulty, int order);  // and selects the dungeon in this place
    void selectDungeon(int dungeon);               // one of those that are seen
    int shownStage() const { return m_stage; }     // -1 from afar
    int selectedDungeon() const { return m_dungeon; }

private:
    void addStage(const _StageMapData& stage);
    void addStatus(Node* place, const _StageMapData& stage);
    void showDungeons(int difficulty);
    void refresh();
    void lookAt(Point onMap, float aside, Callback<> then = {});
    void initStageTutorial();
    void initDungeonTutorial();

    Ptr<Sprite> m_map;
    Ptr<Node> m_places;                            // on the map
    std::vector<Ptr<UIMapDungeonNode>> m_flags;
    int m_stage = -1, m_difficulty = 1, m_dungeon = -1;
    Callback<int> m_onStage, m_onDungeon;
};
