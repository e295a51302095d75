// The title: it logs the player in, has the game's data brought up to date, and hands over to the shop floor.
//
// It is one machine of states. Logins, the patch manager and its own buttons ask for a state with `showUiforGQT`, from
// any thread; the next frame shows it.
#pragma once

#include <atomic>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/Scene.h"
#include "platform/TitleState.h"
#include "scene/TitleArt.h"

class KivoSpriteTouch;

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
    bool isLoggedIn() const { return m_isLoggedIn; }
    void lumoLoginReady() { showUiforGQT(eMENU_LUMO_LOGIN_READY, 0); }
    void askToAgree() {
        if (!m_hasAgreed) showUiforGQT(eMENU_POPUP_CLAUSE, 0);
    }
    void agree() { m_hasAgreed = true, lumoLoginReady(); }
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
    void watchNetwork(float seconds);
    void onGameStart();
    void facebookPressed();
    void googlePressed();
    void guestPressed();

    Ptr<TitleGauge> m_gauge;
    Ptr<TitleNotice> m_notice, m_silenceNotice;
    Ptr<KivoSpriteTouch> m_facebook, m_google, m_guest;
    Ptr<Sprite> m_review;
    std::atomic<int> m_wanted{eMENU_UI_NONE}, m_detail{0};
    std::atomic<bool> m_isAsked{false};           // since the latest frame; maybe for what was on show before it
    std::atomic<bool> m_isLoggedIn{false};        // the game's data is brought up to date for somebody
    int m_state = eMENU_UI_INIT;
    int m_loginFailures = 0, m_reviewNumber = -1;
    int m_patchSeconds = -1;                      // below 0: not counting
    float m_silentSeconds = 0;                    // of the server that logs him in
    bool m_isPatched = false, m_started = false, m_hasAgreed = false;
};
