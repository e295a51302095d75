// The shop floor: the layer that runs the player's shop and, during a visit, a friend's.
//
// There is one at most. `KivoUtility::getGameScenePtr()` finds it; `sInstance` names it from `initVariable` on. Each
// group below has a source file of its own.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <tuple>
#include <vector>

#include "core/Engine.h"
#include "core/KivoUtilityScene.h"
#include "engine/Scene.h"
#include "engine/Touch.h"
#include "map/IntPoint.h"
#include "map/cMsgFurnitureData.h"
#include "map/cMsgTileMap.h"

class CFurnitureHarvest;
class CFurnitureMake;
class CFurniturePlayZone;
class CFurnitureSIS;
class CFurnitureSpecialRecipe;
class CIsometricMap;
class CNameBalloon;
class CStateBalloon;
class CleaningController;
class CommonAlertPopup;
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
class UIDecoShop;
class UIFarmRemainTime;
class cKivoIcon;
struct InvenRiderInfo;
struct RiderData;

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
    static engine::Scene* scene() { return make<engine::Scene>(); }
    // Brings a new floor on stage. Its first frame asks the server for the player's shop.
    static void start();

    GameScene() = default;
    ~GameScene() override;
    void init();
    void initVariable();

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
    bool isMakingMode() const { return m_isMakingMode; }  // no character's AI runs, and the floor takes no touches
    void setIsMakingMode(bool on);                        // hides all that hangs over the map
    bool getIsRenderGamesceneCharacter() const { return m_rendersCharacters; }
    void setIsRenderGamesceneCharacter(bool on) { m_rendersCharacters = on; }
    bool getMainUIAutoHideEnabled() const { return m_mainUIAutoHide; }
    void setMainUIAutoHideEnabled(bool on) { m_mainUIAutoHide = on; }
    bool getM_isTutorialMode() const { return m_isTutorialMode; }
    void setM_isTutorialMode(bool on) { m_isTutorialMode = on; }
    int getM_isCurrTutorialStep() const { return m_tutorialStep; }
    void setM_isCurrTutorialStep(int step) { m_tutorialStep = step; }
    bool getisBakingBubbleVisible() const { return m_isBakingBubbleVisible; }
    void setisBakingBubbleVisible(bool on) { m_isBakingBubbleVisible = on; }
    float getM_ScreenStartPosX() const { return m_screenStart.x; }
    float getM_ScreenStartPosY() const { return m_screenStart.y; }

    bool m_isNewUser = false;         // has just made a character
    bool m_playsIntro = false;        // the new player sees the intro movie; its end clears it
    bool m_introShown = false;
    bool m_clerksCreated = false;

    // --- Loading (GameScene.cpp; GameSceneFloors.cpp builds the floors)
    void createMapLayers(Node* mapLayer);                 // those of each floor
    void initMap();
    void initAfterDBLoad();                               // the ground floor's pictures are here: it is built
    void downloadCompleteLoadResource(int floor);         // registers the floor's tiles, now that they are here
    void downloadCompleteLoadResourceNewUser();           // asks the new player for a name
    void processAfterLoadTile(int floor);                 // lays them
    void processAfterLoadFurniture(int floor);            // places the furniture, and lets people in
    void placeFurniture(int floor);
    void drawFloor(int floor);
    void checkExtraFloorFurniureLoad(int floor);          // one download less; the last one builds the floor
    int getM_extraFloorDownCnt(int floor) const { return m_extraFloorDownloads[floor]; }
    void setM_extraFloorDownCnt(int count, int floor) { m_extraFloorDownloads[floor] = count; }
    void setDecoPop();
    void setOpeningCrow();                                // the loading screen has gone
    static bool checkNotice();                            // the notice board opens by itself, once a day

    // --- Every frame (GameSceneLoop.cpp)
    void update(float seconds) override;
    void characterDelete();                               // ends those who were sent away
    void addPlayerByTimer();
    // Set while a request is out. From a tenth of a second on the floor takes no touches, and a waiting mark turns.
    void setNetworkLock(bool on);
    bool isNetworkLocked() const { return m_networkLock; }

    // --- Leaving (GameSceneLeaving.cpp)
    void processForVisitingFriend();                      // clears the floor for the shop that is shown next
    bool isLeavingShop() const;                           // and does not know the next one yet
    void BackToMenuScene();
    void BackToMenuSceneLogin();                          // for a new login
    void deleteInfo();                                    // before the logo scene
    void gotoMenuScene();
    void gotoLogoScene();
    void startAnew();                                     // from the logo on, with a new login

    // --- People (GameScenePeople.cpp). The answer is the character's index, or -1 when the floor is full.
    int addPlayer(int npcType, int x, int y, int ignored, int playerType, int job, int floor, bool onTop);
    void deletePlayer(int characterIndex);                // gone at the end of the step
    void deleteAllPlayer();
    void addPlayersInShop() {}                            // they come by their timers, from the door
    void movePlayer(GCharacter* character, int x, int y);
    void reorderObjectByMove(GCharacter* character);      // he counts for the next cell once his feet are on it
    void reorderObjectInShop();                           // by depth; every frame
    IntPoint getRandomTilePos(const GCharacter* character) const;  // where a clerk may stroll to
    void startCleaning();
    void finishCleaning();
    void DeleteObjectOnTheTable();
    void DeleteObjectOnThePickup();

    // --- Clerks (the same file); who they are, `ClerkInven` knows
    void allUserCreate();                                 // asks for the clerks, who come with the answer
    void processForAllClerkCreate();                      // all who work in the shop, anew
    bool addClerk(ClerkData& clerk);  // one without a place of his own; false when the floor is full
    void setClerkClothes(int characterIndex, const ClerkData& clerk);
    void UpdatePopularPoint();                            // what the clerks' clothes add

    // --- Riders, the pet and other visitors (GameSceneVisitors.cpp)
    void riderCreate();
    void chainclerkCreate();
    void CreatePet();
    void HatchPet();
    void onTouchPet();
    void crafterCreate();
    void AddPasserByMove();                               // on foot
    void AddPasserByRide();
    void checkShowNoticeNPC();
    GCharacter* addBicycle(int ignored, int kind, int x, int y);
    void deleteBicycle(GCharacter* bicycle);

    // --- Balloons (GameSceneBalloons.cpp)
    // Over somebody's head; it becomes his balloon. Line, pair and sex choose what talk balloons say. Null while the
    // player makes something.
    CStateBalloon* AddStateBalloonWithKind(int kind, GCharacter* character, bool repeat, int line, bool secondPair,
                                           int sex, int itemId);
    void DeleteStateBalloonDirect(CStateBalloon* balloon);
    void DeleteStateBalloonForce();                       // all of them
    bool IsBalloonObject(const CStateBalloon* balloon) const;
    void removeBalloonsOver(const Node* sprite);          // of somebody who leaves
    void AddNameBalloonWithJob(int job, GCharacter* character);
    void DeleteNameBalloon(CNameBalloon* balloon) {}      // they go with whom they name
    void DeleteAllFurnitureBubble();
    void UpdateMtrlFurnitureBubble();                     // each storage place shows its state anew
    void setVisibleAllBubbleIcon(bool visible);
    void scheduleStateBalloon();
    void openBakingSelectBubble(FurnitureFuncMake* machine);  // GameSceneBaking.cpp
    void openFarmRemainTime(Point at, CFurnitureHarvest* piece);
    void closeFarmRemainTime();
    // Frame count, seconds of one pass and pause after it of an effect of the map; {0, -1, -1} for an unknown key.
    std::tuple<unsigned, float, float> getEffectInfoMap(const std::string& key) const;

    // --- Camera (GameSceneCamera.cpp). Offsets are points from the middle of the window; a scale of -1 keeps the zoom.
    void zoomAtMapObject(engine::Node* sprite, float scale, float offsetX, float offsetY, int floor, float seconds);
    void zoomAtMapCharacter(GCharacter* character, float scale, Point offset);
    void moveMapAtMapObject(engine::Node* sprite, float offsetX, float offsetY, float seconds);
    float defaultScale() const;                           // at which the shop is seen first
    void showMiddleOfShop();                              // of the ground floor, between the bars of the HUD
    void zoomDefault();
    void zoomVibrate();
    void adjustMap();                                     // back within the street
    void focusEffAni(float seconds);
    void mapPosAdjustAtEdge(Point finger);                // scrolls while something is dragged to the window's edge

    // --- Decoration (GameSceneScreens.cpp)
    void initDeco();
    void releaseDeco();
    void openInteriorMode();
    void onStartDecoMode();
    void startRelocateMode(Point at, int keep);

    // --- Screens and popups that the floor opens (the same file)
    void onStartRecipeCreate(CFurnitureMake* piece, int kind);
    void onStartRecipe(bool scroll, int recipe, int kind, bool last);
    void onStartShopClass(bool flag);
    UIDecoShop* onStartDecoShop(int tab);
    void onStartDecoShop(int furnitureKind, int furniture);  // on the tab of this kind; 0: its first piece
    void onStartShopInShop(CFurnitureSIS* piece);
    void onStartEmployee(int filter, int npcId, int furnitureKey);
    void onStartOption();
    void onStartAskAdvice(GCharacter* guest);
    void onStartAskLoveDegree(ClerkData* clerk);
    void onStartFournitureByNPC(GCharacter* messenger);
    void onStartFournitureRanking();
    void onStartCollect(int index);
    void onStartPopupRecentVisitor();
    void onStartRiderTask(int type, int value);
    void onStartCashShop();
    void onStartAddCashGold(int tab);
    void openPackageShopFocusItem(int item);
    void onStartMonthlyPopup(int kind);
    void onPopupWarning(int warning);
    void openSerialRewardPopup();
    void onPopupLockNotice(int kind, int value);
    void onStartLv8DeliveryPopup(int level, int limitKind, int value);
    void onStartPopupReJoinUser();
    void onStartPopupNoJoinTime();
    void onStartReviewPromotion();
    void onStarMercLevelUpPopup();
    void onStartRecommender();
    void checkVote();                                     // the guild may be voting about a dismissal
    void PhotoAddCheck();
    void SavePhotoState();
    void onStartSignEffect();
    void setEventSystemAlert(const std::string& title, const std::string& text, const std::string& more, int kind);
    void showEventSystemAlert();
    const auto& systemAlert() const { return m_alert; }   // title, text, and the page that tells more
    void closeSystemAlert() { m_alert.isPending = false; }
    bool isEventSystemAlertDue() const { return m_alert.isPending && !m_alert.isShown; }

    // These offers have ended; their buttons are still there.
    void onStartDelevery() {}
    void onStartTrainingScene(int, int) {}
    void onStartMonthSale() {}
    void onStartDailySale() {}
    void onStartRanking() {}

    // After a popup that covered the map: due story talk starts, and achievements are asked for.
    void mapShownAgain();

    // The screen that was opened last; see KivoBaseLayer.
    void setCurrentBaseLayer(KivoBaseLayer* layer);

private:
    static constexpr int kFloorLayers = 4;  // floors -1 to 2
    static constexpr float kDefaultScale = 1.2f, kMaxScale = 2.8f, kMinScale = 0.6f;
    static engine::Node* layer(engine::Node* const (&layers)[kFloorLayers], int floor) {
        return floor >= -1 && floor <= 2 ? layers[floor + 1] : nullptr;
    }

    // --- Loading
    void sendInit();
    void setUpFurniture();                                // those that came with the latest floor take up their work
    void createBgAni();
    void bgAniTouched(int animation);
    void receiveVoteState();
    void preloadSound();
    void completeLoadingView();
    void startPlaying();

    // --- Every frame
    void gameLoop(float seconds);
    void mapReadyProc();
    void gameStageProc(float seconds);
    void addMessenger(float seconds);
    void addCustomer(int floor);
    void addIntruderByTimer(float seconds);
    void renewalRiderCollect();
    void resetIntruderTime();
    void hideHudWhenIdle();
    bool wakeHud(engine::Touch& touch);
    void watchNetwork();
    void applyNetworkLock();

    // --- Leaving
    void clearFloor();
    void removeShopFurniture();
    void leaveForTitle();
    void forgetPlayer();

    // --- People
    // The same as `addPlayer`, for those who go on with him; null when the floor is full.
    GCharacter* addVisitor(int npcType, IntPoint cell, int playerType, int job, int floor = 0, bool onTop = false);
    void placeAt(GCharacter& character, IntPoint cell);
    void clerkCreate();
    void addPlayZoneStaff(CFurniturePlayZone& zone);
    void addBenchStaff(CFurnitureSpecialRecipe& bench);
    GCharacter* addStaff(const Furniture& piece, IntPoint cell, int direction);
    void addRider(int slot, IntPoint cell, int direction, int balloon);
    void putLockSign(IntPoint cell);
    void addChainClerk(const RiderData& row, const InvenRiderInfo& rider);
    void giveBalloon(GCharacter& character, int kind);    // and he says nothing meanwhile
    void removeVisitors(int npcType);
    void petHatched();

    // --- Touches
    using Touches = std::vector<engine::Touch*>;
    void onTouchBegan(const Touches& touches);
    void onTouchMoved(const Touches& touches);
    void onTouchEnded(const Touches& touches);
    void onTouchCancelled(const Touches& touches);
    bool takesTouches() const;
    void fingerDown(Point at);
    void fingerUp(Point at);
    void takeInHand(const engine::Touch& touch);
    bool pickUpFarmDrag(Point at);
    bool selectCharacter(Point at);
    bool dragFarm(Point at);
    bool dragGuest(Point at);
    bool letsGo(const Touches& touches);
    void dragCharac(GCharacter* guest, Point at);
    void pinch(const Touches& touches);
    void pan(const engine::Touch& touch);
    bool putGuestDown(IntPoint cell, int step);
    void tapFloor(const Touches& touches);
    void noteTouch(bool running);
    Point cameraTarget(float offsetX, float offsetY) const;

    // --- Balloons
    void DeleteStateBalloon();                            // sweeps away those whose time is over
    void setEffectInfoMap();
    void takeBaked(int objectId);
    void displayBaked(int objectId);

    int m_gameState = kCreated, m_popupState = kNoPopup, m_oldPopupState = kNoPopup;
    bool m_isInteriorMode = false, m_isRelocateMode = false, m_isEditMode = false, m_isMakingMode = false,
         m_rendersCharacters = true, m_mainUIAutoHide = true, m_isTutorialMode = false, m_isBakingBubbleVisible = true;
    int m_tutorialStep = 0;
    bool m_isStarting = false;                            // until the first frame

    GameSceneUI* m_gameUI = nullptr;
    engine::Node* m_layerMap = nullptr;
    engine::Node* m_layerIso[kFloorLayers] = {};
    engine::Node* m_layerShopTile[kFloorLayers] = {};
    engine::Node* m_nodeBgAni = nullptr;
    engine::Node* m_nodeFgAni = nullptr;
    CIsometricMap* m_isometricManager = nullptr;
    Ptr<GCharacterManager> m_charManager;
    Ptr<GameSceneTouch> m_gameSceneTouch;
    Ptr<GameSceneDeco> m_gameDeco;
    Ptr<CleaningController> m_cleaningController;
    bool m_isCleaning = false;
    Ptr<DecoPop> m_decoPop;
    cMsgTileMap m_tileData;                               // what the server told of the floors
    cMsgFurnitureData m_furnitureData;
    PerFloor<int> m_extraFloorDownloads;                  // pictures that a floor still waits for
    bool m_hasBgAni = false, m_playsMusic = false, m_soundsLoaded = false;
    int m_nextSound = 0;

    float m_frameSeconds = 0;
    float m_intruderSeconds = 0, m_nextIntruder = 10;
    float m_messengerSeconds = 0;
    bool m_wantedLock = false, m_networkLock = false;
    float m_lockedSeconds = -1;                           // so long the waiting mark has stood; below 0: there is none
    Ptr<cKivoIcon> m_waitingMark;
    Weak<CommonAlertPopup> m_disconnectAlert;

    std::vector<int> m_deleteQueue;                       // character indexes
    std::vector<Ptr<GCharacter>> m_bicycles;
    std::vector<Ptr<CStateBalloon>> m_stateBalloonList;
    std::map<std::string, std::tuple<unsigned, float, float>> m_effectInfoMap;
    Ptr<UIFarmRemainTime> m_uiFarmRemainTime;

    Point m_screenStart;
    Point m_firstTouchPos, m_secondTouchPos;              // (0, 0): no finger
    int m_hand = engine::Touch::kNobody;                  // the finger that drags a guest, the harvest or furniture
    IntPoint m_pickTile, m_dropTile;                      // where a dragged guest was, and where he is put down
    Ptr<Sprite> m_focusEffect, m_signEffect;
    enum PhotoPrompt { kNotDecided = 0, kMayAsk = 1, kAsked = 2, kSaved = 5 };
    int m_photoPrompt = kNotDecided;
    struct SystemAlert {
        std::string title, text, more;
        int kind = 0;
        bool isPending = false, isShown = false;
    };
    SystemAlert m_alert;
    Weak<engine::Node> m_currentBaseLayer;
};
