// What screens leave for one another: how far the story is, what the finger does, which tab was open.
#pragma once

#include <array>
#include <memory>
#include <utility>
#include <vector>

#include "core/Engine.h"
#include "state/KivoValue.h"

// A drag over the fields of the farm: a task to be planted, or -1 for a harvest.
struct FarmDrag {
    int task = -1;
    std::vector<int> fields;   // server keys, in the order passed
    int lastField = -1;        // object id of the field that the crop was dragged over last
    int lastWorker = -1;       // character index of the farm worker who was harvested last
    Ptr<Sprite> icon, background;
};

// A level that a mercenary reached in the last battle.
struct MercenaryLevelUp {
    int index = 0, level = 0, exp = 0;
};

// The tab path that the decoration shop reports.
struct ShopTab {
    int first = 0, second = 0, third = 0;
    bool operator==(const ShopTab&) const = default;
};

class PlayerNotes {
    // --- Story and lessons
    KIVO_VALUE(int, getGuideTutorialStep, setGuideTutorialStep, 0)  // guided-tutorial step reached
    KIVO_VALUE(bool, getGuideTutorialBlock, setGuideTutorialBlock, false)  // the guided tutorial blocks touches
    KIVO_VALUE(int, getEpisodeStep, setEpisodeStep, 0)  // current story episode
    // Step within the episode; both go out with the story-step request.
    KIVO_VALUE(int, getStoryStep, setStoryStep, 0)

    // --- Scenes and popups
    KIVO_VALUE(bool, getIsShowNoticeNPC, setIsShowNoticeNPC, false)  // the notice NPC was shown
    // The title scene is entered again from the shop.
    KIVO_VALUE(bool, getIsReturnMenuScene, setIsReturnMenuScene, false)
    KIVO_VALUE(int, getDungeonOpenPop, setDungeonOpenPop, -1)  // dungeon-opening popup to show after a battle

    // --- The finger
    KIVO_VALUE(bool, getCharacTouch, setCharacTouch, false)  // a character is under the finger
    KIVO_VALUE(bool, getCharacDrag, setCharacDrag, false)  // a character is being dragged
    KIVO_VALUE(int, getCurSelcharac, setCurSelcharac, 0)  // selected character

public:
    static PlayerNotes* sharedData();

    bool sceneChangePending = false;           // the floor's loop changes the shop and clears it
    bool foregroundLock = false;               // the application has just come back
    void set_onTouchBeganOronTouchMoved_onTouchEnded(bool on) { m_touching = on; }
    bool get_onTouchBeganOronTouchMoved_onTouchEnded() const { return m_touching; }
    void setUIHideMoveMode(bool on) { m_uiHideMove = on; }
    bool getUIHideMoveMode() const { return m_uiHideMove; }

    void setMercLevelupData(int index, int level, int exp) { m_mercLevelups.push_back({index, level, exp}); }
    int getMercLevelupDataSize() const { return static_cast<int>(m_mercLevelups.size()); }
    int getMercLevelupData_Index(int at) const { return mercLevelup(at).index; }
    int getMercLevelupData_Level(int at) const { return mercLevelup(at).level; }
    int getMercLevelupData_Exp(int at) const { return mercLevelup(at).exp; }
    void clearMercLevelupData() { m_mercLevelups.clear(); }

    // --- The decoration shop remembers its tab by kind of floor.
    bool decoPlacement = false;                // a piece bought there is being placed
    void setLastShopTab(bool isShop, ShopTab tab, int mode);
    ShopTab getLastShopTab(bool isShop) const;
    int getLastShopMode(bool isShop) const;
    void setLastShopModeToShop() { m_lastShopMode.fill(0); }

    // --- The drag over the fields of the farm
    void createFarmDragObject(Point at, int task, int furnitureKind);
    void delFarmDragObject(int mode);                        // 0 ends, 1 is confirmed, 2 cancels
    FarmDrag* farmDrag() const { return m_farmDrag.get(); }  // null when there is none

    void setM_dpRecipe(int first, int second) { m_dpRecipe = {first, second}; }
    std::pair<int, int> getM_dpRecipe() const { return m_dpRecipe; }
    int getm_nDPGameLevel() const { return m_dpGameLevel; }

private:
    enum ShopMemory { kGroundFloor, kOtherFloors, kFarm, kShopMemories };
    ShopMemory shopMemory(bool isShop) const;
    MercenaryLevelUp mercLevelup(int at) const;

    std::vector<MercenaryLevelUp> m_mercLevelups;
    std::array<ShopTab, kShopMemories> m_lastShopTab{};
    std::array<int, kShopMemories> m_lastShopMode{};
    std::shared_ptr<FarmDrag> m_farmDrag;
    std::pair<int, int> m_dpRecipe{-1, -1};
    int m_dpGameLevel = 1;
    bool m_touching = false, m_uiHideMove = false;
};
