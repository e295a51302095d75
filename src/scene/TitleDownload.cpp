/*
 * Runs one downloader on behalf of a derived class. fetch() remembers the name and starts the
 * download; the callbacks set in the constructor then move the title's gauge, and the end is
 * either arrived() or failed(). The remembered name lets failed() ask for the same file again, by
 * itself or after the player has agreed.
 */
#include "scene/TitleDownload.h"

#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "engine/Downloader.h"
#include "engine/Files.h"
#include "scene/MenuScene.h"
#include "scene/TitleArt.h"
#include "ui/Tags.h"

namespace {

void showProgress(int64_t done, int64_t all) {
    MenuScene* title = KivoUtility::getMenuScene();
    // 30 of 120 bytes give 25. While the total is unknown or zero the gauge stays as it is, which
    // also avoids dividing by zero.
    if (title && all > 0) title->UpdateLoadingGauge(static_cast<int>(100 * done / all));
}

}  // namespace

TitleDownload::TitleDownload() : m_downloader(make<engine::Downloader>()) {
    m_downloader->onProgress = {this, showProgress};
    m_downloader->onUnpackProgress = {this, [](int done, int all) { showProgress(done, all); }};
    m_downloader->onUnpackStart = {this, [] {
                                       if (MenuScene* title = KivoUtility::getMenuScene()) title->showUnpacking();
                                   }};
    m_downloader->onSuccess = {this, &TitleDownload::arrived};
    m_downloader->onError = {this, &TitleDownload::failed};
}

TitleDownload::~TitleDownload() = default;

void TitleDownload::fetch(const std::string& name) {
    m_name = name;
    const std::string files = engine::files::writablePath();
    const std::string url = textOf("QZ_CDN_ROOT_GOOGLE") + "patch_new/" + name;
    if (!name.ends_with(".zip")) return m_downloader->download(url, files + name);
    // "Kivodata.zip" gives "Kivodata/".
    const std::string folder = name.substr(0, name.rfind('.')) + "/";
    m_downloader->download(url, files + name, files + folder, folder);
}

void TitleDownload::failed(engine::DownloadError error) {
    // An archive that came damaged comes again, but not for ever without a word.
    if (error == engine::DownloadError::archive && !m_triedAgain) {
        m_triedAgain = true;
        return fetch(m_name);
    }
    // Cleared before the player is asked, so that his new try again has one silent repeat for a
    // damaged archive.
    m_triedAgain = false;
    MenuScene* title = KivoUtility::getMenuScene();
    if (!title) return;
    title->add(make<TitleNotice>(textOf("STR_PATCH_POPUP01"),
                                 std::vector<TitleNotice::Answer>{
                                     {textOf("SCRIPT_STR_CONFIRM"), {this, [this] { fetch(m_name); }}}}),
               Z::top);
}
