/*
 * Unpacks the package's assets into the data folder on a thread of its own, while the gauge
 * follows, and then goes on to the title. A marker file tells later starts that this is done.
 * Scene and thread share the counters and the stop flag in m_progress; the thread knows the scene
 * only weakly and hands its result over through KivoUtility::addThread().
 */
#include "scene/UnzipApkScene.h"

#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Settings.h"
#include "engine/Thread.h"
#include "engine/Zip.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/MenuLoadingAnimation.h"
#include "scene/MenuScene.h"
#include "scene/PopupNoUnzip.h"
#include "scene/TitleArt.h"
#include "scene/cPatchManager.h"
#include "state/RWSocialUserData.h"

namespace files = engine::files;

namespace {

// The archive that the host has named, or the one beside the folder in which it shows the package's files.
std::string packageArchive() {
    if (!files::package().empty()) return files::package();
    // A search path "/x/assets/" leads to "/x/assets.zip". If no archive is found, the empty
    // result makes unzipApk() end in the error notice.
    for (std::string path : files::searchPaths()) {
        while (path.ends_with('/')) path.pop_back();
        if (files::exists(path + ".zip")) return path + ".zip";
    }
    return {};
}

// This version begins with fresh options. The guest's id stays: his shop has no other way in.
void forgetOptionsOfOldVersions() {
    constexpr int kFreshVersion = 106;  // 1.0.6
    if (cPatchManager::getClientVersion() != kFreshVersion) return;
    // Read before clear(), which would take the id with it, and written back afterwards.
    const std::string guest = RWSocialUserData::GetSocialGuestID();
    engine::settings::clear();
    RWSocialUserData::SetSocialGuestID(guest);
}

}  // namespace

engine::Scene* UnzipApkScene::scene() {
    auto* scene = make<engine::Scene>();
    scene->add(make<UnzipApkScene>(), 0, kTag);
    return scene;
}

// Makes the progress callback return false, which asks the unpacking to end. Nobody waits for the
// thread here, so it holds m_progress itself.
UnzipApkScene::~UnzipApkScene() { m_progress->stop = true; }

void UnzipApkScene::onEnter() {
    Layer::onEnter();
    // The gauge shows that the scene has been entered before; a second pass would start another
    // thread on the same folder.
    if (m_gauge) return;
    if (files::exists(KivoUtility::getUnzipCompleteFilePath())) return engine::replaceScene(MenuScene::scene());
    forgetOptionsOfOldVersions();
    add(make<MenuLoadingAnimation>());
    m_gauge = make<TitleGauge>();
    m_gauge->setStatus("login_mg_02-hd", 0.11875f);
    add(m_gauge);
    setUpdating(true);
    unzipApk();
}

void UnzipApkScene::unzipApk() {
    const auto unpack = [archive = packageArchive(), folder = files::writablePath() + "data", progress = m_progress,
                         scene = Weak<UnzipApkScene>(this)] {
        const bool unpacked =
            !archive.empty() && engine::zip::unpack(archive, folder, "assets/", [&](int done, int all) {
                progress->done = done;
                progress->all = all;
                return !progress->stop;
            });
        KivoUtility::addThread([scene, unpacked] {
            // If the scene has gone meanwhile, the result is dropped and no marker is written.
            if (scene.get()) unpacked ? scene->unzipApkComplete() : scene->unzipApkError();
        });
    };
    if (!engine::startThread(unpack)) unzipApkError();
}

void UnzipApkScene::update(float) {
    // Read once, so that the test and the division use the same value while the thread writes.
    // Before the first report it is treated as 0 percent.
    const int all = m_progress->all;
    m_gauge->show(all > 0 ? 100 * static_cast<float>(m_progress->done) / static_cast<float>(all) : 0);
}

void UnzipApkScene::unzipApkComplete() {
    // Written only after everything is unpacked; that the file exists is all that onEnter() asks.
    files::write(KivoUtility::getUnzipCompleteFilePath(), "");
    engine::replaceScene(MenuScene::scene());
}

// The marker is missing, so the next start tries again.
void UnzipApkScene::unzipApkError() {
    engine::log("the package could not be unpacked");
    add(make<PopupNoUnzip>(textOf("STR_XAPK_DOWNLOAD_EXC_ETC_03"),
                           Callback<>{this, [] { VXRManagerAndroid::getInstance()->processKill(); }}));
}
