#include "engine/Zip.h"

#include <unzip.h>

#include <memory>

#include "engine/Files.h"
#include "engine/Log.h"

namespace engine::zip {
namespace {

struct Close {
    void operator()(void* archive) const { unzClose(archive); }
};
using Archive = std::unique_ptr<void, Close>;

Archive open(const std::string& path) { return Archive(unzOpen64(files::fullPath(path).c_str())); }

bool currentName(unzFile archive, std::string& name) {
    unz_file_info64 info;
    if (unzGetCurrentFileInfo64(archive, &info, nullptr, 0, nullptr, 0, nullptr, 0) != UNZ_OK) return false;
    name.resize(info.size_filename);
    return unzGetCurrentFileInfo64(archive, nullptr, name.data(), info.size_filename, nullptr, 0, nullptr, 0) == UNZ_OK;
}

// Calls `visit(name)` at each entry until it answers false; true when it saw them all.
template <class Visit>
bool walk(unzFile archive, Visit visit) {
    std::string name;
    int state = unzGoToFirstFile(archive);
    for (; state == UNZ_OK; state = unzGoToNextFile(archive))
        if (!currentName(archive, name) || !visit(name)) return false;
    return state == UNZ_END_OF_LIST_OF_FILE;
}

// Hands the current entry on in pieces, whatever size it claims to have; false when it is damaged.
template <class Take>
bool readCurrent(unzFile archive, Take take) {
    if (unzOpenCurrentFile(archive) != UNZ_OK) return false;
    char piece[64 << 10];
    int length;
    while ((length = unzReadCurrentFile(archive, piece, sizeof piece)) > 0)
        if (!take(std::string_view(piece, static_cast<size_t>(length)))) break;
    return unzCloseCurrentFile(archive) == UNZ_OK && length == 0;  // closing compares the checksum
}

// What an archive may unpack to, in bytes. Tables shrink to a thirtieth, but one of a megabyte can be made to fill any
// disk.
int64_t mostBytes(const std::string& path) {
    constexpr int64_t kSmall = 64 << 20, kDensest = 100;
    return kSmall + kDensest * files::size(path);
}

bool write(unzFile archive, const std::string& path, int64_t& bytesLeft) {
    if (path.ends_with('/')) return files::makeFolder(path);
    files::Writer file(path);
    const auto take = [&](std::string_view piece) {
        return (bytesLeft -= static_cast<int64_t>(piece.size())) >= 0 && file.add(piece);
    };
    return readCurrent(archive, take) && file.finish();
}

}  // namespace

bool unpack(const std::string& path, const std::string& folder, const std::string& prefix, const Progress& progress) {
    const auto withoutPrefix = [&](const std::string& name) {
        return name.starts_with(prefix) ? name.substr(prefix.size()) : std::string();
    };
    return unpackAs(path, folder, withoutPrefix, progress);
}

bool unpackAs(const std::string& path, const std::string& folder, const Rename& rename, const Progress& progress) {
    const Archive archive = open(path);
    if (!archive) {
        log("zip: cannot open " + path);
        return false;
    }
    // All names are looked at before anything is written.
    int count = 0;
    const bool sound = walk(archive.get(), [&](const std::string& name) {
        const std::string target = rename(name);
        if (target.empty()) return true;
        ++count;
        if (files::staysInside(target)) return true;
        log("zip: refused " + path + ", which holds the name " + name);
        return false;
    });
    if (!sound) return false;

    int done = 0;
    int64_t bytesLeft = mostBytes(path);
    const std::string inside = folder.empty() || folder.ends_with('/') ? folder : folder + '/';
    return walk(archive.get(), [&](const std::string& name) {
        const std::string target = rename(name);
        if (target.empty()) return true;
        if (!write(archive.get(), inside + target, bytesLeft)) {
            log("zip: cannot unpack " + name + " of " + path);
            return false;
        }
        return !progress || progress(++done, count);
    });
}

}  // namespace engine::zip
