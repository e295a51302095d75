// The title: it logs the player in, has the game's data brought up to date, and hands over to the shop floor.
//
// It is one machine of states. Logins, the patch manager and its own buttons ask for a state with `showUiforGQT`, from any
// thread; the next frame shows it.
#pragma once

#include <atomic>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/Scene.h"
#include "scene/TitleArt.h"

class KivoSpriteTouch;

enum eMENU_UI_STATE {
    eMENU_UI_NONE = 0,
    eMENU_UI_INIT = 1,                          // idle while a login begins anew
    eMENU_UI_PROG_LOGIN = 2,
    eMENU_UI_LOGIN = 3,                         // the login buttons
    eMENU_UI_SERVER_CHECK = 4,
    eMENU_UI_VERSION_CHECK = 5,
    eMENU_UI_PATCH = 6,
    eMENU_UI_PATCH_DONE = 7,
    eMENU_UI_GAME_START = 8,
    eMENU_POPUP_LOGIN_FAILED = 9,
    eMENU_POPUP_SERVER_INSPECTION = 10,
    eMENU_POPUP_MAINTENANCE = 11,
    eMENU_POPUP_NETWORK_ERROR = 12,
    eMENU_POPUP_NEW_CLIENT_VERSION = 13,        // this one is too old
    eMENU_POPUP_NEW_CLIENT_VERSION_EXIST = 14,  // this one still works
    eMENU_POPUP_AUTH_ERROR = 15,
    eMENU_POPUP_PATCH_FAILED = 16,
    eMENU_POPUP_PATCH_SERVER_DISCONNECT = 17,
    eMENU_POPUP_SERVER_DISCONNECT = 18,
    eMENU_POPUP_MEMBER_OUT = 19,
    eMENU_POPUP_GET_GAMESVR_FAILED = 20,
    eMENU_POPUP_PATCH_MEMORY_LACK = 21,         // the detail is how many megabytes are missing
    eMENU_POPUP_CLAUSE = 22,                    // the terms
    eMENU_UI_GUEST_LOGIN = 23,
    eMENU_LUMO_LOGIN_READY = 27,
    eMENU_LUMO_LOGIN_START = 28,
};

class MenuScene : public engine::Layer {
public:
    static constexpr int kTag = 109;              // in the engine's scene
    static constexpr int kRepatchNotice = 110, kDownlistNotice = 111, kPackagePatch = 114,
                         kSplitDownload = 115;
    static inline bool bl_startGameCene = false;  // the patch is done: the shop floor may start
    static engine::Scene* scene();
    static engine::Scene* resetScene() { return scene(); }  // for a new login

    MenuScene();
    ~MenuScene() override;

    void showUiforGQT(int state, int detail);     // from any thread
    void ShowUI(int state);
    void lumoLoginReady() { showUiforGQT(eMENU_LUMO_LOGIN_READY, 0); }
    void guestLoginProc();
    void setStartGameCene(bool start);
    void setStartGameScene();
    void update(float seconds) override;

    // --- What the patch manager tells
    void UpdateLoadingGauge(int percent);          // while it climbs by itself, it keeps to that
    void setAniLoadingGauge(int from, int to, float seconds) { m_gauge->climb(from, to, seconds); }
    void initAniLoadingGauge() { m_gauge->stop(); }
    void setDownloadFileCountInfo(int files);
    void setPercentLabel(const std::string& text) { m_gauge->showNumber(text); }
    void startSplitKivoDataDownload();

    // --- The tables as one package
    void startPatch();
    void showUnpacking();
    void PatchComplete();

    // --- A patch that takes long, and a download list that does not come
    void passRepatchNotice();
    void startRepatch();
    void showPopupFaildDownlist();
    void popupFailDownlistOk();

private:
    struct Notice;

    void showNotice(const Notice& notice);
    void showPage(const char* key);               // one that the platform's server has named
    void showLoginButtons(bool facebook, bool google, bool guest);
    void showGauge(bool visible);
    void startPackage(Node* download, int tag, const char* text);
    void showReview();
    void startMusic();
    void logIn();                                 // with the login that this device has
    void loginAgain(float seconds);
    void retryGQTAuth();
    void countPatchSeconds();
    void onGameStart();
    void facebookPressed();
    void googlePressed();
    void guestPressed();

    Ptr<TitleGauge> m_gauge;
    Ptr<TitleNotice> m_notice;
    Ptr<KivoSpriteTouch> m_facebook, m_google, m_guest;
    Ptr<Sprite> m_review;
    std::atomic<int> m_wanted{eMENU_UI_NONE}, m_detail{0};
    int m_state = eMENU_UI_INIT;
    int m_loginFailures = 0, m_reviewNumber = -1;
    int m_patchSeconds = -1;                      // below 0: not counting
    bool m_isPatched = false, m_started = false;
};
