/*
 * Decides whether a resource on the device can be used as it is, asks cPatchManager for it when it
 * can't, and builds icons that fill in once their picture is there. Patch files count as usable
 * only when their CRC matches the patch manager's, while files fetched from a URL need only exist.
 * The icon builders share iconOf() and differ just in the check they pass to it.
 */
#include "core/KivoUtilityDownloads.h"

#include "core/KivoUtility.h"
#include "core/cKivoIcon.h"
#include "scene/cPatchManager.h"

namespace {

// Shows the picture, or a waiting mark until it comes. `ask` tells whether it is here, and fetches it when it isn't.
template <class Ask>
cKivoIcon* iconOf(const std::string& folder, const std::string& file, Size size, Point anchor, Ask ask) {
    auto* icon = make<cKivoIcon>(size, anchor);
    const std::string path = KivoUtility::getResourceFilePath(folder, file);
    // The callback carries its own copy of the path, because it may run long after this function
    // has returned.
    if (ask(Callback<>{icon, [icon, path] { icon->showPicture(path); }}))
        icon->showPicture(path);
    else
        icon->showLoading();
    return icon;
}

}  // namespace

bool KivoUtility::isCurrent(const std::string& folder, const std::string& file) {
    // The existence test comes first, so a checksum is computed only for a file that is there.
    return isExistFile(folder, file) &&
           getCRC32(getResourceFilePath(folder, file)) == cPatchManager::getInstance()->getCRC(folder, file);
}

bool KivoUtility::isExistResourceDeleteFile(const std::string& folder, const std::string& file) {
    // True also when there was no file to delete; false means that a current file was kept.
    if (isCurrent(folder, file)) return false;
    isExistFileDelete(folder, file);
    return true;
}

bool KivoUtility::isExistResourceFile(const std::string& folder, const std::string& file, bool hold,
                                      Callback<> done) {
    // `done` is not called on this path: a caller that gets true has to go on by itself.
    if (isCurrent(folder, file)) return true;
    cPatchManager::getInstance()->addDownloadFile(folder, file, hold, std::move(done));
    return false;
}

void KivoUtility::download(const std::string& folder, const std::string& file, bool hold) {
    cPatchManager::getInstance()->addDownloadFile(folder, file, hold, {});
}

void KivoUtility::startDownloads() { cPatchManager::getInstance()->downloadQueueRun(); }

int KivoUtility::countStories(bool ofEvents) {
    const cPatchManager& patch = *cPatchManager::getInstance();
    return ofEvents ? patch.getMaxEventEpCount() : patch.getMaxEpCount();
}

bool KivoUtility::isExistDirectDownResourceFile(const std::string& url, const std::string& folder,
                                                const std::string& file, Callback<> done) {
    // No checksum is compared here, so a file already stored under this name is used even if the
    // one at the URL has changed.
    if (isExistFile(folder, file)) return true;
    cPatchManager::getInstance()->addDownloadFileDirect(url, folder, file, std::move(done));
    return false;
}

void KivoUtility::removeDownloadCallBack(Ref* owner) { cPatchManager::getInstance()->removeReserveDownload(owner); }

cKivoIcon* KivoUtility::createDownloadSprite(const std::string& folder, const std::string& file, Size size,
                                             Point anchor) {
    return iconOf(folder, file, size, anchor, [&](Callback<> done) {
        return isExistResourceFile(folder, file, false, std::move(done));
    });
}

cKivoIcon* KivoUtility::createDirectDownloadSprite(const std::string& url, const std::string& folder,
                                                   const std::string& file, Size size, Point anchor) {
    return iconOf(folder, file, size, anchor, [&](Callback<> done) {
        return isExistDirectDownResourceFile(url, folder, file, std::move(done));
    });
}
