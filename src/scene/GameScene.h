// The shop floor: the layer that runs the player's shop and, during a visit, a friend's.
//
// There is one at most. `KivoUtility::getGameScenePtr()` finds it; `sInstance` names it from `initVariable` on.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <tuple>
#include <vector>

#include "core/Engine.h"
#include "core/NotBuilt.h"
#include "engine/Scene.h"
#include "network/cMsgFurnitureData.h"
#include "network/cMsgTileMap.h"

namespace engine {
class Array;
class ColorLayer;
}  // namespace engine

class CIsometricMap;
class CNameBalloon;
class CStateBalloon;
class CleaningController;
class ClerkData;
class DecoPop;
class Furniture;
class FurnitureFuncMake;
class GCharacter;
class GCharacterManager;
class GameObject;
class GameSceneDeco;
class GameSceneTouch;
class GameSceneUI;
class KivoBaseLayer;

class GameScene : public engine::Layer {
public:
    enum GameState {
        kCreated = 0,
        kInitSent = 1,
        kInitReceived = 2,   // resources are downloading
        kMapReady = 3,       // sounds are loading
        kPlaying = 4,
        kDecorating = 5,
        kLeaving = 7,        // takes no new popups
    };
    static constexpr int kTag = 101, kMapTag = 102, kPlainTag = 100;  // in the engine's scene
    static constexpr int kNoPopup = 1;                                // the popup state

    static GameScene* sInstance;
    static engine::Scene* scene() NOT_BUILT(make<engine::Scene>());

    GameScene() = default;

    // --- Parts of the floor; null before the floor has them
    GameSceneUI* getGameUI() const { return m_gameUI; }
    engine::Node* getLayerMap() const { return m_layerMap; }              // its scale is the map's zoom
    engine::Node* getLayerIso(int floor) const { return layer(m_layerIso, floor); }        // characters and furniture
    engine::Node* getLayerShopTile(int floor) const { return layer(m_layerShopTile, floor); }
    engine::Node* getNodeBgAni() const { return m_nodeBgAni; }
    engine::Node* getNodeFgAni() const { return m_nodeFgAni; }
    CIsometricMap* getM_isometricManager() const { return m_isometricManager; }
    GCharacterManager* getM_charManager() const { return m_charManager; }
    GameSceneTouch* getM_isGameSceneTouch() const { return m_gameSceneTouch; }
    GameSceneDeco* getM_gameDeco() const { return m_gameDeco; }
    CleaningController* cleaningController() const { return m_cleaningController; }
    DecoPop* decoPop() const { return m_decoPop; }
    cMsgTileMap* getM_tileData() { return &m_tileData; }
    cMsgFurnitureData* getM_furnitureData() { return &m_furnitureData; }

    // --- States and modes
    int getGameState() const { return m_gameState; }
    void setGameState(int state) { m_gameState = state; }
    int getGamePopupState() const { return m_popupState; }
    void setGamePopupState(int state, bool = true, bool = true, bool = false) { m_popupState = state; }
    int getGameOldPopupState() const { return m_oldPopupState; }
    void SetGameOldPopupState(int state) { m_oldPopupState = state; }
    bool getM_isInteriorMode() const { return m_isInteriorMode; }
    void setM_isInteriorMode(bool on) { m_isInteriorMode = on; }
    bool getM_isRelocateMode() const { return m_isRelocateMode; }
    void setM_isRelocateMode(bool on) { m_isRelocateMode = on; }
    bool getM_isEditMode() const { return m_isEditMode; }
    void setM_isEditMode(bool on) { m_isEditMode = on; }
    bool isMakingMode() const { return m_isMakingMode; }  // no character's AI runs
    void setIsMakingMode(bool on) { m_isMakingMode = on; }
    bool getIsRenderGamesceneCharacter() const { return m_rendersCharacters; }
    void setIsRenderGamesceneCharacter(bool on) { m_rendersCharacters = on; }
    bool getMainUIAutoHideEnabled() const { return m_mainUIAutoHide; }
    void setMainUIAutoHideEnabled(bool on) { m_mainUIAutoHide = on; }
    bool getM_isTutorialMode() const { return m_isTutorialMode; }
    void setM_isTutorialMode(bool on) { m_isTutorialMode = on; }
    bool getisBakingBubbleVisible() const { return m_isBakingBubbleVisible; }
    void setisBakingBubbleVisible(bool on) { m_isBakingBubbleVisible = on; }
    float getM_ScreenStartPosX() const { return m_screenStart.x; }
    float getM_ScreenStartPosY() const { return m_screenStart.y; }

    // Set while a request is out: the floor and its buttons take no touches.
    void setNetworkLock(bool on) { m_networkLock = on; }
    bool isNetworkLocked() const { return m_networkLock; }

    bool m_bVisitingFriend = false;   // a friend's shop is shown
    bool m_isNewUser = false;         // has just made a character
    bool m_clerksCreated = false;

    // --- Loading
    void initVariable() NOT_BUILT();
    void createMapLayers(Node* mapLayer);             // those of each floor
    void initMap();
    void initAfterDBLoad() NOT_BUILT();
    void downloadCompleteLoadResource(int floor);         // registers the floor's tiles, now that they are here
    void downloadCompleteLoadResourceNewUser() NOT_BUILT();
    void processAfterLoadTile(int floor);                 // lays them
    void processAfterLoadFurniture(int floor) NOT_BUILT();  // begins with `placeFurniture`
    void placeFurniture(int floor);
    void drawFloor(int floor);
    void checkExtraFloorFurniureLoad(int floor) NOT_BUILT();
    int getM_extraFloorDownCnt(int floor) const NOT_BUILT(0);
    void setM_extraFloorDownCnt(int count, int floor) NOT_BUILT();
    void allUserCreate(bool ownerOnly, int variant) NOT_BUILT();
    void processForAllClerkCreate() NOT_BUILT();
    void setDecoPop() NOT_BUILT();

    // --- Leaving
    void BackToMenuScene() NOT_BUILT();
    void BackToMenuSceneLogin() NOT_BUILT();
    void gotoMenuScene() NOT_BUILT();
    void gotoLogoScene() NOT_BUILT();
    void processForVisitingFriend() NOT_BUILT();
    void deleteInfo() NOT_BUILT();

    // --- People
    int addPlayer(int npcType, int x, int y, int look, int playerType, int job, int floor, bool onTop) NOT_BUILT(-1);
    void deletePlayer(int characterIndex) NOT_BUILT();  // gone at the end of the step
    void characterDelete() NOT_BUILT();
    void deleteAllPlayer() NOT_BUILT();
    void movePlayer(GCharacter* character, int x, int y) NOT_BUILT();
    void reorderObjectByMove(GCharacter* character);  // he counts for the next cell once his feet are on it
    void reorderObjectInShop();                       // by depth; every frame
    void riderCreate() NOT_BUILT();
    void chainclerkCreate() NOT_BUILT();
    void AddPasserByRide() NOT_BUILT();
    engine::Node* addBicycle(int ignored, int direction, int x, int y) NOT_BUILT(nullptr);
    void deleteBicycle(engine::Node* bicycle) NOT_BUILT();
    const std::vector<Ptr<ClerkData>>& clerkList() const { return m_clerkList; }
    ClerkData* getClerkData(int characterIndex) NOT_BUILT(nullptr);
    ClerkData* getClerkDataByClerkID(int clerkId) NOT_BUILT(nullptr);
    ClerkData* getClerkDataByNpcID(int npcId) NOT_BUILT(nullptr);
    int getClerkTotalBuffRate(int skillKind, int recipeKind) NOT_BUILT(0);
    int getClerkBuffRate(int skillKind, int clerkKey) NOT_BUILT(0);
    void changeClerkDataByPutOut(int clerkId) NOT_BUILT();

    // After a popup that covered the map: due story talk starts, and achievements are asked for.
    void mapShownAgain() NOT_BUILT();

    // --- Balloons
    CStateBalloon* AddStateBalloonWithKind(int kind, GCharacter* character, bool flag, int line, int reply,
                                           int parameter, int last) NOT_BUILT(nullptr);
    void DeleteStateBalloonDirect(CStateBalloon* balloon) NOT_BUILT();
    bool IsBalloonObject(const CStateBalloon* balloon) const NOT_BUILT(false);
    void AddNameBalloonWithJob(int job, GCharacter* character) NOT_BUILT();
    void DeleteNameBalloon(CNameBalloon* balloon) NOT_BUILT();
    void DeleteAllFurnitureBubble() NOT_BUILT();
    void UpdateMtrlFurnitureBubble() NOT_BUILT();
    void setVisibleAllBubbleIcon(bool visible) NOT_BUILT();
    void scheduleStateBalloon() NOT_BUILT();

    // --- Camera
    void zoomAtMapObject(engine::Node* sprite, float scale, float offsetX, float offsetY, int mode,
                         float seconds) NOT_BUILT();
    void zoomAtMapCharacter(GCharacter* character, float scale, Point offset) NOT_BUILT();
    void moveMapAtMapObject(engine::Node* sprite, float offsetX, float offsetY, float seconds) NOT_BUILT();
    void zoomVibrate() NOT_BUILT();
    void focusEffAni(float seconds) NOT_BUILT();

    // --- Decoration
    void initDeco() NOT_BUILT();
    void releaseDeco() NOT_BUILT();
    void openInteriorMode() NOT_BUILT();
    void startRelocateMode(Point at, int mode) NOT_BUILT();

    // --- Screens and popups that the floor opens
    void onPopupLockNotice(int kind, int value) NOT_BUILT();
    void onPopupWarning(int warning) NOT_BUILT();
    void openBakingSelectBubble(FurnitureFuncMake* piece) NOT_BUILT();
    void onStartDecoShop(int tab) NOT_BUILT();
    void onStartAskAdvice(GCharacter* guest) NOT_BUILT();
    void onStartAskLoveDegree(ClerkData* clerk) NOT_BUILT();
    void onStartPopupReJoinUser() NOT_BUILT();
    void onStartPopupNoJoinTime() NOT_BUILT();

    // Frame count, seconds of one pass and pause after it of an effect of the map; {0, -1, -1} for an unknown key.
    std::tuple<unsigned, float, float> getEffectInfoMap(const std::string& key) const {
        const auto found = m_effectInfoMap.find(key);
        return found == m_effectInfoMap.end() ? std::tuple(0u, -1.0f, -1.0f) : found->second;
    }

    // The screen that was opened last; see KivoBaseLayer.
    void setCurrentBaseLayer(KivoBaseLayer* layer);
    KivoBaseLayer* currentBaseLayer() const;

private:
    static constexpr int kFloorLayers = 4;  // floors -1 to 2
    static engine::Node* layer(engine::Node* const (&layers)[kFloorLayers], int floor) {
        return floor >= -1 && floor <= 2 ? layers[floor + 1] : nullptr;
    }

    int m_gameState = kCreated, m_popupState = kNoPopup, m_oldPopupState = kNoPopup;
    bool m_isInteriorMode = false, m_isRelocateMode = false, m_isEditMode = false, m_isMakingMode = false,
         m_rendersCharacters = true, m_mainUIAutoHide = true, m_isTutorialMode = false, m_networkLock = false,
         m_isBakingBubbleVisible = true;
    GameSceneUI* m_gameUI = nullptr;
    engine::Node* m_layerMap = nullptr;
    engine::Node* m_layerIso[kFloorLayers] = {};
    engine::Node* m_layerShopTile[kFloorLayers] = {};
    engine::Node* m_nodeBgAni = nullptr;
    engine::Node* m_nodeFgAni = nullptr;
    CIsometricMap* m_isometricManager = nullptr;
    GCharacterManager* m_charManager = nullptr;
    GameSceneTouch* m_gameSceneTouch = nullptr;
    GameSceneDeco* m_gameDeco = nullptr;
    CleaningController* m_cleaningController = nullptr;
    DecoPop* m_decoPop = nullptr;
    cMsgTileMap m_tileData;                // what the server told of the floors
    cMsgFurnitureData m_furnitureData;
    std::vector<Ptr<ClerkData>> m_clerkList;
    std::map<std::string, std::tuple<unsigned, float, float>> m_effectInfoMap;
    Point m_screenStart;
    Weak<engine::Node> m_currentBaseLayer;
};
