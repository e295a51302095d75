/*
 * Finds, measures, checks and removes files on the device, and passes closures to the main thread.
 * A folder and a file name become a path in getResourceFilePath, and the existence and delete
 * helpers both go through it, so a name it rejects counts as a missing file. The folder helpers
 * take a full path instead and report errors by error codes, not exceptions.
 */
#include <zlib.h>

#include <filesystem>
#include <fstream>

#include "core/KivoMath.h"
#include "core/KivoUtility.h"
#include "engine/Files.h"
#include "engine/Scene.h"

namespace fs = std::filesystem;

// The slash goes because folder names bring their own: "/data/files/" and "/Furniture" join with a
// single one. A root that is just "/" is kept.
std::string KivoUtility::getRootPath(bool downloaded) {
    if (!downloaded) return "EN/";
    std::string root = engine::files::writablePath();
    if (root.size() > 1 && root.ends_with('/')) root.pop_back();
    return root;
}

// A folder that can't be opened gives 0, and an error on the way ends the walk with the total so
// far.
int64_t KivoUtility::getDirSize(const std::string& folder) {
    std::error_code error;
    int64_t total = 0;
    for (fs::recursive_directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
        std::error_code unreadable;
        const fs::file_status status = entry->symlink_status(unreadable);
        // A link counts with the length of the path it holds, not with its target. A failed
        // file_size returns the largest number there is, so the error must be checked before
        // adding.
        const uint64_t size = fs::is_symlink(status)        ? fs::read_symlink(*entry, unreadable).native().size()
                              : fs::is_regular_file(status) ? entry->file_size(unreadable)
                                                            : 0;
        if (!unreadable) total += static_cast<int64_t>(size);
    }
    return total;
}

// The paths are collected first, because removing entries while the iterator runs may upset it.
// The folder itself stays, and an entry that fails does not stop the others; the result is 0
// either way.
int KivoUtility::removeDirectoryContents(const std::string& folder) {
    std::error_code error;
    std::vector<fs::path> entries;
    for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error))
        entries.push_back(entry->path());
    for (const fs::path& entry : entries) fs::remove_all(entry, error);
    return 0;
}

bool KivoUtility::checkRandom(int percent) {
    return KivoMath::sharedMath()->randomWithMinMax(0, 100) <= percent;
}

void KivoUtility::addThread(std::function<void()> closure) { engine::scheduler().onMainThread(std::move(closure)); }

std::string KivoUtility::getResourceFilePath(const std::string& folder, const std::string& file) {
    const std::string name = folder.substr(folder.starts_with('/') ? 1 : 0) + "/" + file;
    return engine::files::staysInside(name) ? engine::files::writablePath() + name : std::string();
}

uint32_t KivoUtility::calcCRC(std::string_view bytes, uint32_t before) {
    return static_cast<uint32_t>(crc32(before, reinterpret_cast<const Bytef*>(bytes.data()),
                                       static_cast<uInt>(bytes.size())));
}

uint32_t KivoUtility::getCRC32(const std::string& path) {
    constexpr std::streamsize kBlock = 32768;
    std::ifstream file(path, std::ios::binary);
    std::string block(kBlock, '\0');
    uint32_t crc = 0;
    while (file) {
        file.read(block.data(), kBlock);
        crc = calcCRC(std::string_view(block).substr(0, static_cast<size_t>(file.gcount())), crc);
    }
    return crc;
}

bool KivoUtility::isExistFile(const std::string& folder, const std::string& file) {
    const std::string path = getResourceFilePath(folder, file);
    return !path.empty() && engine::files::exists(path);
}

bool KivoUtility::isExistFileDelete(const std::string& folder, const std::string& file) {
    return isExistFile(folder, file) && engine::files::remove(getResourceFilePath(folder, file));
}
