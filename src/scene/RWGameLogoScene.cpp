/*
 * Shows the logo and goes on to UnzipApkScene after 1.5 seconds, or sooner at a touch with a
 * single finger. Both ways lead to menuSceneStart.
 */
#include "scene/RWGameLogoScene.h"

#include "engine/Scheduler.h"
#include "engine/Touch.h"
#include "platform/TrackingSDK.h"
#include "scene/UnzipApkScene.h"
#include "ui/MadeInCode.h"

namespace {

constexpr float kLogoSeconds = 1.5f;

}  // namespace

engine::Scene* RWGameLogoScene::scene() {
    auto* scene = make<engine::Scene>();
    scene->add(make<RWGameLogoScene>(), 0, kTag);
    return scene;
}

RWGameLogoScene::RWGameLogoScene() {
    addPicture(this, "Intro/phone/intro_ci-hd", part(0.5, 0.5));
    movieEnd();
    setFloorTouchHandler({.began = {this, [this](const std::vector<Touch*>& touches) {
                              if (touches.size() == 1) menuSceneStart();
                          }}});
}

void RWGameLogoScene::movieEnd() {
    const Callback<float> leave{this, &RWGameLogoScene::menuSceneStart};
    // A wait that already runs is left alone, so another call neither prolongs it nor adds a
    // second one.
    if (!engine::scheduler().runs(leave)) once(kLogoSeconds, leave);
}

void RWGameLogoScene::menuSceneStart() {
    // The timer and a touch can both get here; only the first replaces the scene and reports the
    // event.
    if (m_left) return;
    m_left = true;
    engine::replaceScene(UnzipApkScene::scene());
    TrackingSDK::getInstance()->setAdjustEvent("LogoScene", "");
}
