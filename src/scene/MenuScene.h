// The title: it brings the game's data up to date, logs the player in and hands over to the shop floor.
#pragma once

#include <string>

#include "core/NotBuilt.h"
#include "engine/Scene.h"

enum eMENU_UI_STATE {
    eMENU_UI_NONE = 1,
    eMENU_UI_PROG_LOGIN = 2,
    eMENU_UI_LOGIN = 3,
    eMENU_UI_SERVER_CHECK = 4,
    eMENU_UI_VERSION_CHECK = 5,
    eMENU_UI_PATCH = 6,
    eMENU_UI_PATCH_DONE = 7,
    eMENU_UI_GAME_START = 8,
    eMENU_POPUP_LOGIN_FAILED = 9,
    eMENU_POPUP_MAINTENANCE = 11,
    eMENU_POPUP_NEW_CLIENT_VERSION = 13,
    eMENU_POPUP_NEW_CLIENT_VERSION_EXIST = 14,
    eMENU_POPUP_PATCH_FAILED = 16,
    eMENU_POPUP_SERVER_DISCONNECT = 18,
    eMENU_POPUP_PATCH_MEMORY_LACK = 21,
    eMENU_POPUP_CLAUSE = 22,
    eMENU_UI_GUEST_LOGIN = 23,
    eMENU_LUMO_LOGIN_READY = 27,
    eMENU_LUMO_LOGIN_START = 28,
};

class MenuScene : public engine::Layer {
public:
    static constexpr int kTag = 109;       // in the engine's scene
    static inline bool bl_startGameCene = false;  // the patch is done: the shop floor may start
    static engine::Scene* scene() NOT_BUILT(engine::make<engine::Scene>());

    void showUiforGQT(int state, int detail) NOT_BUILT();  // asks for another state, at the next frame

    // --- What the patch manager tells
    void UpdateLoadingGauge(int percent) NOT_BUILT();
    void setAniLoadingGauge(int from, int to, float seconds) NOT_BUILT();
    void initAniLoadingGauge() NOT_BUILT();
    void setDownloadFileCountInfo(int files) NOT_BUILT();
    void setPercentLabel(const std::string& text) NOT_BUILT();
    void startSplitKivoDataDownload() NOT_BUILT();
    void startPatch() NOT_BUILT();
    void PatchComplete() NOT_BUILT();
};
