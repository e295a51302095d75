// Single files: who waits for which, and the transfers that bring them.
#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "engine/Downloader.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Scheduler.h"
#include "scene/MenuScene.h"
#include "scene/cPatchManager.h"

namespace files = engine::files;

namespace {

// Bounds what the queue starts. A direct download starts regardless of it, but takes up one of the
// places while it runs.
constexpr size_t kMostTransfers = 30;
constexpr int kTries = 6, kTriesOfMissing = 3;
constexpr float kFirstPause = 1, kLongestPause = 30;  // seconds

std::string keyOf(const std::string& folder, const std::string& file) { return folder + "/" + file; }

// Where a key lies on the device; empty for one that leads out of the writable folder.
std::string pathOf(const std::string& key) {
    // One leading slash is taken off, because writablePath already ends with one.
    const std::string name = key.substr(key.starts_with('/') ? 1 : 0);
    return files::staysInside(name) ? files::writablePath() + name : std::string();
}

}  // namespace

// The first request for a key reserves and queues it. Later ones only add their callback, and the
// same callback is added once, so a single transfer serves everybody who waits. A file that is not
// in the download list is turned away and its callback is not kept.
void cPatchManager::addDownloadFile(const std::string& folder, const std::string& file, bool hold, Arrived done) {
    const std::string key = keyOf(folder, file);
    if (!m_downloadList.contains(key)) {
        engine::log("####### download list not is match filse " + key);
        return;
    }
    const auto [reserved, isNew] = m_reservations.try_emplace(key);
    auto& waiting = reserved->second;
    if (done && std::find(waiting.begin(), waiting.end(), done) == waiting.end()) waiting.push_back(std::move(done));
    if (!isNew) return;
    m_queue.push_back(key);
    // A held file, or one asked for before the shop has loaded, stays in the queue until a later
    // downloadQueueRun takes it.
    if (hold || !m_shopLoaded) return;
    m_state = ePatchState_Download_NonSyncData;
    downloadQueueRun();
}

void cPatchManager::addDownloadFileDirect(const std::string& url, const std::string& folder, const std::string& file,
                                          Arrived done) {
    // A file that is already there ends the call at once, without calling done. Otherwise the
    // transfer skips both the download list and the queue.
    if (KivoUtility::isExistFile(folder, file)) return;
    const std::string key = keyOf(folder, file);
    auto& waiting = m_reservations[key];
    if (done && std::find(waiting.begin(), waiting.end(), done) == waiting.end()) waiting.push_back(std::move(done));
    start(key, url);
}

bool cPatchManager::isExistDownloadList(const std::string& folder, const std::string& file) const {
    return m_reservations.contains(keyOf(folder, file));
}

// Counts files: a callback stands at most once in the list of each key.
int cPatchManager::countWaitedFor(const Arrived& done) const {
    return static_cast<int>(std::count_if(m_reservations.begin(), m_reservations.end(), [&](const auto& reserved) {
        return std::find(reserved.second.begin(), reserved.second.end(), done) != reserved.second.end();
    }));
}

// Only the owner's callbacks go. The reservations stay, so the files still arrive for others who
// wait for them.
void cPatchManager::removeReserveDownload(Ref* owner) {
    for (auto& [key, waiting] : m_reservations)
        std::erase_if(waiting, [owner](const Arrived& done) { return done.target() == owner; });
}

// Queue, batch and running transfers are left alone. With m_shopLoaded off, new requests are
// queued but do not start the queue.
void cPatchManager::removeAllReserveDownload() {
    m_reservations.clear();
    m_shopLoaded = false;
    m_state = ePatchState_None;
}

void cPatchManager::resetDownloadCountCheck() {
    m_queue.clear();
    m_batch.clear();
}

void cPatchManager::downloadQueueRun() {
    const std::string root = textOf("QZ_CDN_ROOT_GOOGLE");
    while (!m_queue.empty() && m_transfers.size() < kMostTransfers) {
        const std::string key = m_queue.front();
        m_queue.pop_front();
        // Keys begin with a slash, so /Plist/a.plist is fetched from the root followed by
        // /patch_new/Plist/a.plist.
        start(key, root + "/patch_new" + key);
    }
}

void cPatchManager::start(const std::string& key, const std::string& url) {
    if (m_transfers.contains(key)) return;  // two may not write one file
    m_transfers[key].url = url;
    run(key);
}

// Serves the first try and each later one: the entry in m_transfers keeps the address and the
// number of tries, while the downloader is made anew.
void cPatchManager::run(const std::string& key) {
    const std::string path = pathOf(key);
    // failed finds the same empty path and gives up without another try.
    if (path.empty()) return failed(key, engine::DownloadError::missing);
    Transfer& transfer = m_transfers[key];
    transfer.downloader = make<engine::Downloader>();
    transfer.downloader->silence = kSilence;
    transfer.downloader->onSuccess = {m_life.get(), [this, key] { arrived(key); }};
    transfer.downloader->onError = {m_life.get(), [this, key](engine::DownloadError error) { failed(key, error); }};
    // A split part such as ANIDATA_LAYER_BS.zip.001 does not end with .zip, so it is passed on
    // without a folder.
    const bool isArchive = path.ends_with(".zip");
    transfer.downloader->download(transfer.url, path, isArchive ? path.substr(0, path.rfind('/')) : std::string());
}

void cPatchManager::arrived(const std::string& key) {
    const Transfer done = m_transfers[key];  // keeps the downloader until its callback has returned
    // Erased before the callbacks run: start ignores a key that is still in m_transfers, so a
    // callback could not ask for the same file again.
    m_transfers.erase(key);
    settle(key);
    downloadQueueRun();
    if (m_batch.erase(key) > 0) batchMoved();
}

// The count includes the present failure, so it starts at 1; a 0 would shift by a negative number.
// Ordinary errors wait 1, 2, 4, 8 and 16 seconds, and the sixth failure gives false. A missing
// file is tried again without a pause and given up at the third.
bool cPatchManager::tryLater(std::function<void()> again, const std::string& name, int failures,
                             engine::DownloadError error) {
    const bool isMissing = error == engine::DownloadError::missing;
    if (failures >= (isMissing ? kTriesOfMissing : kTries)) return false;
    const float pause = isMissing ? 0 : std::min(kLongestPause, kFirstPause * static_cast<float>(1 << (failures - 1)));
    engine::scheduler().once(pause, {m_life.get(), [again = std::move(again)] { again(); }}, name);
    return true;
}

void cPatchManager::failed(const std::string& key, engine::DownloadError error) {
    const Transfer last = m_transfers[key];
    const bool onFloor = KivoUtility::getGameScenePtr();
    // The entry stays in m_transfers during the pause: it keeps its place among the transfers, and
    // start ignores the key meanwhile. If the entry has gone by the time the pause ends, nothing
    // is run.
    const auto again = [this, key] {
        if (m_transfers.contains(key)) run(key);
    };
    if (!pathOf(key).empty() && tryLater(again, key, ++m_transfers[key].tries, error)) return;
    m_transfers.erase(key);
    settle(key);  // a floor waits for all its pictures, and is built without those that never come
    downloadQueueRun();
    // It stays in its batch: no shop opens without it.
    if (onFloor && m_batch.contains(key))
        downloadFailed();
    else if (MenuScene* title = KivoUtility::getMenuScene())
        title->showUiforGQT(eMENU_POPUP_SERVER_DISCONNECT, 0);
}

// Called after success and after the last failure alike, so a callback means that the wait is
// over, not that the file is there. The list is moved out and the reservation erased first,
// because a callback may reserve files and so change the map.
void cPatchManager::settle(const std::string& key) {
    const auto reserved = m_reservations.find(key);
    if (reserved == m_reservations.end()) return;
    const std::vector<Arrived> waiting = std::move(reserved->second);
    m_reservations.erase(reserved);
    for (const Arrived& done : waiting) done();
}
