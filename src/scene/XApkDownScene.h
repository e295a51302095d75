// In editions whose files come as a package of their own, the host fetches it before the title. Here the player follows
// the download, and may pause or give it up.
//
// Rests: only the tour opens it at present.
#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/Scene.h"
#include "platform/VXRManagerAndroid.h"

class KivoSpriteTouchCallback;
class TitleGauge;

class XApkDownScene : public engine::Layer {
public:
    static engine::Scene* scene();              // the title, once this version's files are unpacked

    XApkDownScene();
    void onEnter() override;

    // What the host tells: the percentage, and the state of the download.
    void updateUi(int percent);
    void xApkStateBranchProc(int state);

private:
    KivoSpriteTouchCallback* addButton(const char* name, float height, Callback<> pressed);
    void choose(VXRManagerAndroid::eXAPK_DOWN_CONTROL control);
    void askToAbort();
    void abort();

    Ptr<TitleGauge> m_gauge;
    Ptr<KivoSpriteTouchCallback> m_continue, m_pause;
    Weak<Node> m_notice;
};
