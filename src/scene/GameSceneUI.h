// The HUD layer of the shop floor: it holds the main HUD, the loading screen and the notices above the shop.
#pragma once

#include "core/NotBuilt.h"
#include "engine/Scene.h"

class UIMain;

class GameSceneUI : public engine::Layer {
public:
    static constexpr int kTag = 1, kZ = 6;  // in the shop floor's layer

    UIMain* getUIMain() const { return m_uiMain; }
    bool isLoading() const { return m_loading; }              // the loading screen shows
    bool isRejoinNoticeOpen() const { return m_rejoinNotice; }
    void setRejoinNoticeOpen(bool on) { m_rejoinNotice = on; }

    void showMainUI() NOT_BUILT();
    void hideMainUI() NOT_BUILT();
    void showLoadingUI() NOT_BUILT();
    void hideLoadingUI(bool flag) NOT_BUILT();

    // --- Labels of the top bar
    void updateTopInfo() NOT_BUILT();
    void LabelTTFWithGold() NOT_BUILT();
    void LabelTTFWithCash() NOT_BUILT();
    void LabelTTFWithExp() NOT_BUILT();
    void LabelTTFWithLevel() NOT_BUILT();
    void LabelTTF() NOT_BUILT();

    void showLiveNoticeBg() NOT_BUILT();
    void hideLiveNoticeBg() NOT_BUILT();
    void ShowBpOrderState() NOT_BUILT();

private:
    UIMain* m_uiMain = nullptr;
    bool m_loading = false, m_rejoinNotice = false;
};
