// What lies in front of the shop map: the main HUD, the loading screen, and notices that come and go.
#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/Scene.h"

class GameScene;
class PopupMainNotice;
class TitleGauge;
class UIDailyMakeMode;
class UIFriendQuick;
class UIMain;
class cUIButtonAction;
struct DungeonData;
struct RecipeData;

// What the banner at the top tells.
enum eMAIN_NOTICE_TYPE { kNoticeNothing = 3, kNoticeOrder = 5, kNoticeAchievement = 6 };

class GameSceneUI : public engine::Layer {
public:
    static constexpr int kTag = 1, kZ = 6;  // in the shop floor's layer
    static constexpr int kLoadingTag = 434; // there, too, while the loading screen covers it
    static GameSceneUI* sInstance;

    explicit GameSceneUI(GameScene* scene);
    ~GameSceneUI() override;
    void initWithScene();                                     // with the main HUD, on the floor's first frame

    UIMain* getUIMain() const { return m_uiMain; }
    bool isFriendListOpen() const { return m_isFriendListOpen; }
    void setFriendListOpen(bool on) { m_isFriendListOpen = on; }
    bool isIntruderGame() const { return m_isIntruderGame; }  // its popup is open: furniture takes no taps
    void setIntruderGame(bool on) { m_isIntruderGame = on; }
    bool isRejoinNoticeOpen() const { return m_rejoinNotice; }
    void setRejoinNoticeOpen(bool on) { m_rejoinNotice = on; }
    void setEventNoticeClosed(bool on) { m_isEventNoticeClosed = on; }

    // --- The main HUD
    void showMainUI() { setVisibleUIAll(true); }
    void hideMainUI() { setVisibleUIAll(false); }
    void setVisibleUIAll(bool show);
    void setMoveAllUI(bool slideIn);
    void startAction();                                       // it slides in for the first time
    void showMenu(bool open);                                 // the pop-out menu
    bool isMenuOpen() const;

    // --- Friends, maps and panels
    void onBtnFriend();                                       // opens the friend list, or closes it
    void showFriendListQuick();
    void hideFriendListQuick();
    void BackToGameFromFriendList(bool ignored);
    void onBtnWorldMap(const DungeonData* dungeon);           // straight to the dungeon's lobby
    void WorldMapToStatge(const DungeonData* dungeon);
    void onBtnMtrlShop();
    void showUserPhoto(Texture* picture);             // null: the one that is known
    void SetUIDailyMakeMode(const RecipeData* recipe);
    void RemoveUIDailyMakeMode();
    void createBgShadow();
    void removeBgShadow();

    // --- The loading screen (GameSceneUILoading.cpp)
    void showLoadingUI(int mode = 0);                         // 1: the way to a friend
    void hideLoadingUI(bool onlyClearFlag);
    bool isLoading() const { return m_isLoadingShown; }
    bool isLoadingDone() const { return m_isLoadingDone; }    // play may begin
    void UpdateLoadingGauge(float percent);
    void createTouchMessage();                                // the player begins with a tap
    void removeTouchMessage();
    void loadingAnimationTouched();
    void RemoveSpritesLoading();

    // --- Notices and timed buttons (GameSceneUINotices.cpp)
    void setMainTopNotice(int kind, int value);
    void aniShowMainTopNotice(eMAIN_NOTICE_TYPE kind);
    void aniHideMainTopNotice();
    void removeMainTopNotice();                               // a little later
    void showLiveNoticeBg();
    void hideLiveNoticeBg();
    void showMercRequest(bool left);
    void showMercCameBack(bool left);
    void createBoostIcon();
    void onBtnMercBoost();                                    // shows what it is, or hides that
    void createFairySecretShop();
    void setVisibleFairySecretShop(bool visible);
    void removeFairySecretShop();

    // --- Storage places on the map (GameSceneUIStorage.cpp); one changes its picture in each frame
    void ShowBpOrderState();

private:
    void listen();                                            // to the news (GameSceneUINotices.cpp)
    void loopCheckTouched();
    void showRentalBubbles();
    void showBubble(Node* bubble);                            // or hides it; it hides itself after a while
    void updateBoostIcon();
    void onBtnFairySecretShop();
    void createLiveNoticeBar();

    GameScene* const m_scene;                                 // it owns this
    Ptr<UIMain> m_uiMain;
    bool m_isFriendListOpen = false, m_isIntruderGame = false, m_rejoinNotice = false, m_isEventNoticeClosed = false;
    Ptr<UIFriendQuick> m_quickFriendBar;
    Ptr<UIDailyMakeMode> m_dailyMakeMode;
    Ptr<Sprite> m_bgShadow;

    Ptr<Layer> m_loading;                                     // the loading screen, with gauge and message
    Ptr<TitleGauge> m_gauge;
    Ptr<Sprite> m_touchMessage;
    bool m_isLoadingShown = false, m_isLoadingDone = false, m_isTouchMessageShown = false,
         m_isTouchMessagePending = true;

    Ptr<PopupMainNotice> m_topNotice;
    Point m_topNoticePos;
    Ptr<engine::ColorLayer> m_liveNoticeBar;
    Ptr<Node> m_liveNoticeStrip;
    int m_liveNoticeId = -1;
    Ptr<cUIButtonAction> m_boostButton, m_fairySecretShopButton;
    Ptr<Label> m_boostLabel;
    Ptr<Sprite> m_boostTip;
};
