// Downloaded files: where they lie, whether they are current, and icons that wait for their picture.
#include <zlib.h>

#include <fstream>

#include "core/KivoUtility.h"
#include "core/cKivoIcon.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "scene/cPatchManager.h"

// One leading slash of the folder is dropped, so "/Furniture" and "a.png" become "Furniture/a.png"
// below the writable path. The check looks at this relative name, and a name that fails gives an
// empty string, which isExistFile tests before it asks the disk.
std::string KivoUtility::getResourceFilePath(const std::string& folder, const std::string& file) {
    const std::string name = folder.substr(folder.starts_with('/') ? 1 : 0) + "/" + file;
    return engine::files::staysInside(name) ? engine::files::writablePath() + name : std::string();
}

uint32_t KivoUtility::calcCRC(std::string_view bytes, uint32_t before) {
    return static_cast<uint32_t>(crc32(before, reinterpret_cast<const Bytef*>(bytes.data()),
                                       static_cast<uInt>(bytes.size())));
}

// Each block's result is the start value for the next, so a file of any length needs only one
// block of memory. An empty file gives 0, just as one that can't be opened.
uint32_t KivoUtility::getCRC32(const std::string& path) {
    constexpr std::streamsize kBlock = 32768;
    std::ifstream file(path, std::ios::binary);
    std::string block(kBlock, '\0');
    uint32_t crc = 0;
    while (file) {
        file.read(block.data(), kBlock);
        // The last read may fill only part of the block; gcount() keeps bytes left from the read
        // before out of the sum.
        crc = calcCRC(std::string_view(block).substr(0, static_cast<size_t>(file.gcount())), crc);
    }
    return crc;
}

bool KivoUtility::isExistFile(const std::string& folder, const std::string& file) {
    const std::string path = getResourceFilePath(folder, file);
    return !path.empty() && engine::files::exists(path);
}

// Existence has to be tested first: getCRC32 gives 0 for a missing file, which would match a
// listed checksum of 0. Each call reads the whole file.
bool KivoUtility::isCurrent(const std::string& folder, const std::string& file) {
    return isExistFile(folder, file) &&
           getCRC32(getResourceFilePath(folder, file)) == cPatchManager::getInstance()->getCRC(folder, file);
}

bool KivoUtility::isExistFileDelete(const std::string& folder, const std::string& file) {
    return isExistFile(folder, file) && engine::files::remove(getResourceFilePath(folder, file));
}

bool KivoUtility::isExistResourceDeleteFile(const std::string& folder, const std::string& file) {
    if (isCurrent(folder, file)) return false;
    isExistFileDelete(folder, file);
    return true;
}

// When this returns true, `done` is dropped without being called, so the caller must go on by
// itself.
bool KivoUtility::isExistResourceFile(const std::string& folder, const std::string& file, bool hold,
                                      Callback<> done) {
    if (isCurrent(folder, file)) return true;
    cPatchManager::getInstance()->addDownloadFile(folder, file, hold, std::move(done));
    return false;
}

// Only presence counts here, not a checksum: a file that was fetched once is not fetched again
// while it lies there.
bool KivoUtility::isExistDirectDownResourceFile(const std::string& url, const std::string& folder,
                                                const std::string& file, Callback<> done) {
    if (isExistFile(folder, file)) return true;
    cPatchManager::getInstance()->addDownloadFileDirect(url, folder, file, std::move(done));
    return false;
}

void KivoUtility::removeDownloadCallBack(Ref* owner) { cPatchManager::getInstance()->removeReserveDownload(owner); }

// The picture appears either at once or through the callback. The callback can run after this
// function has returned, so it keeps its own copy of the path.
cKivoIcon* KivoUtility::createDownloadSprite(const std::string& folder, const std::string& file, Size size,
                                             Point anchor) {
    auto* icon = make<cKivoIcon>(size, anchor);
    const std::string path = getResourceFilePath(folder, file);
    if (isExistResourceFile(folder, file, false, {icon, [icon, path] { icon->showPicture(path); }}))
        icon->showPicture(path);
    else
        icon->showLoading();
    return icon;
}

cKivoIcon* KivoUtility::createDirectDownloadSprite(const std::string& url, const std::string& folder,
                                                   const std::string& file, Size size, Point anchor) {
    auto* icon = make<cKivoIcon>(size, anchor);
    const std::string path = getResourceFilePath(folder, file);
    if (isExistDirectDownResourceFile(url, folder, file, {icon, [icon, path] { icon->showPicture(path); }}))
        icon->showPicture(path);
    else
        icon->showLoading();
    return icon;
}
