/*
 * Finds, reads, writes, lists and removes files by paths that may be relative. Lookups go through
 * `find`, which tries one folder after another for a file or a folder; changes go through
 * `target`, which knows the writable folder alone. Both rest on one shared record behind a mutex
 * that is not recursive, so code that holds it must not call a function here that locks it.
 * `Writer` puts pieces into a file aside, and `finish` renames that over the old one.
 */
#include "engine/Files.h"

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <fstream>
#include <mutex>

#include "engine/Log.h"

namespace fs = std::filesystem;

namespace engine::files {
namespace {

struct Places {
    std::mutex mutex;
    std::string writable;
    std::vector<std::string> search;
    std::string package;
};

// Never destroyed: worker threads may still read while the process ends.
Places& places() {
    static Places* places = new Places;
    return *places;
}

// Folders and names are joined by plain appending, so a folder has to end in a slash. An empty
// path stays empty: "/" would be the root.
std::string asFolder(std::string path) {
    if (!path.empty() && path.back() != '/') path += '/';
    return path;
}

bool isAbsolute(std::string_view path) { return path.starts_with('/'); }

// Where something is written, made or removed.
std::string target(const std::string& path) { return isAbsolute(path) ? path : writablePath() + path; }

bool isFile(const std::string& path) {
    std::error_code error;
    return fs::is_regular_file(path, error);
}

bool isFolder(const std::string& path) {
    std::error_code error;
    return fs::is_directory(path, error);
}

// The first place where the path is what is looked for; empty when there is none. It counts as it is written before its
// other spelling does: else a downloaded file could take the place of a packaged one.
std::string find(const std::string& path, bool (*fits)(const std::string&)) {
    // With an empty path the folder test would fit the writable folder itself.
    if (path.empty()) return {};
    if (isAbsolute(path)) return fits(path) ? path : std::string();

    std::vector<std::string> folders = searchPaths();
    const std::string writable = writablePath();
    // The empty folder stands for the writable one, which is so tried ahead of the search paths.
    folders.insert(folders.begin(), std::string());
    const std::string other = path.starts_with(kLanguageFolder) ? path.substr(kLanguageFolder.size())
                                                                : std::string(kLanguageFolder) + path;
    // Spelling is the outer loop. With "/w/" writable and "res/" as search path, "a.png" is tried
    // as /w/a.png, /w/res/a.png, /w/EN/a.png and /w/res/EN/a.png.
    for (const std::string& spelling : {path, other})
        for (const std::string& folder : folders)
            if (const std::string place = (isAbsolute(folder) ? folder : writable + folder) + spelling; fits(place))
                return place;
    return {};
}

}  // namespace

std::string writablePath() {
    Places& p = places();
    std::lock_guard lock(p.mutex);
    // Until `setWritablePath` is called, the current folder at the first use is taken and then
    // kept.
    if (p.writable.empty()) {
        std::error_code error;
        p.writable = asFolder(fs::current_path(error).string());
    }
    return p.writable;
}

void setWritablePath(const std::string& path) {
    std::error_code error;
    const std::string folder = asFolder(fs::absolute(path.empty() ? "." : path, error).lexically_normal().string());
    // Asked before the folder is made: one that was already there keeps its permissions, while a
    // new one is closed to group and others.
    const bool isNew = !isFolder(folder);
    fs::create_directories(folder, error);
    if (isNew && !error) fs::permissions(folder, fs::perms::owner_all, error);  // it holds the guest's only key
    if (error) log("files: cannot make " + folder + ": " + error.message());
    Places& p = places();
    std::lock_guard lock(p.mutex);
    p.writable = folder;
}

void setSearchPaths(const std::vector<std::string>& paths) {
    Places& p = places();
    std::lock_guard lock(p.mutex);
    p.search.clear();
    // Relative ones are stored as they are and joined at each lookup, so they follow a later
    // `setWritablePath`.
    for (const std::string& path : paths) p.search.push_back(asFolder(path));
}

void addSearchPath(const std::string& path, bool first) {
    Places& p = places();
    std::lock_guard lock(p.mutex);
    p.search.insert(first ? p.search.begin() : p.search.end(), asFolder(path));
}

std::vector<std::string> searchPaths() {
    Places& p = places();
    std::lock_guard lock(p.mutex);
    return p.search;
}

std::string fullPath(const std::string& path) { return find(path, isFile); }

bool exists(const std::string& path) { return !fullPath(path).empty(); }

int64_t size(const std::string& path) {
    const std::string full = fullPath(path);
    if (full.empty()) return -1;
    std::error_code error;
    const auto bytes = fs::file_size(full, error);
    return error ? -1 : static_cast<int64_t>(bytes);
}

std::string read(const std::string& path) {
    const std::string full = fullPath(path);
    std::ifstream file(full, std::ios::binary | std::ios::ate);
    if (full.empty() || !file) return {};
    std::string bytes(static_cast<size_t>(std::max<std::streamoff>(file.tellg(), 0)), '\0');
    file.seekg(0);
    file.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    // A file that shrank since it was measured gives fewer bytes; the zeros behind them are cut
    // off.
    bytes.resize(static_cast<size_t>(file.gcount()));
    return bytes;
}

void setPackage(const std::string& path) {
    std::lock_guard lock(places().mutex);
    places().package = path;
}

std::string package() {
    std::lock_guard lock(places().mutex);
    return places().package;
}

bool write(const std::string& path, std::string_view bytes) {
    Writer file(path);
    return file.add(bytes) && file.finish();
}

Writer::Writer(const std::string& path) : m_path(target(path)) {
    static std::atomic<unsigned> number{0};
    // The number keeps two writers of one path apart, and the aside file lies in the same folder,
    // so that the rename stays within one file system.
    m_aside = m_path + ".new" + std::to_string(++number);
    std::error_code error;
    fs::create_directories(fs::path(m_path).parent_path(), error);
    m_file = std::fopen(m_aside.c_str(), "wb");
}

Writer::~Writer() {
    if (!m_file) return;
    std::fclose(m_file);
    std::remove(m_aside.c_str());
}

bool Writer::add(std::string_view bytes) {
    m_whole = m_whole && m_file &&
              (bytes.empty() || std::fwrite(bytes.data(), 1, bytes.size(), m_file) == bytes.size());
    return m_whole;
}

bool Writer::finish() {
    // Closing comes before the rename and is checked, as buffered bytes may fail to reach the disk
    // only here. Afterwards `m_file` just tells that a file lies aside; it is cleared on both ways
    // out, or the destructor would close it again.
    const bool closed = m_file && std::fclose(m_file) == 0;
    if (m_file && m_whole && closed && std::rename(m_aside.c_str(), m_path.c_str()) == 0) {
        m_file = nullptr;
        return true;
    }
    log("files: cannot write " + m_path);
    if (m_file) std::remove(m_aside.c_str());
    m_file = nullptr;
    return false;
}

bool remove(const std::string& path) {
    const std::string full = target(path);
    std::error_code error;
    return isFile(full) && fs::remove(full, error);
}

bool makeFolder(const std::string& path) {
    const std::string full = target(path);
    std::error_code error;
    fs::create_directories(full, error);
    return isFolder(full);
}

bool removeFolder(const std::string& path) {
    // An empty path would mean the whole writable folder.
    if (path.empty()) return false;
    const std::string full = target(path);
    std::error_code error;
    return isFolder(full) && fs::remove_all(full, error) > 0 && !error;
}

std::vector<std::string> list(const std::string& folder) {
    std::vector<std::string> names;
    const std::string full = find(folder, isFolder);
    std::error_code error;
    if (full.empty()) return names;
    for (fs::directory_iterator it(full, error), end; !error && it != end; it.increment(error))
        names.push_back(it->path().filename().string());
    std::sort(names.begin(), names.end());
    return names;
}

bool staysInside(std::string_view name) {
    if (name.empty() || name.find('\0') != name.npos || name.front() == '/' || name.front() == '\\') return false;
    while (!name.empty()) {
        // Parts are compared whole: "a/../b" fails at its second part, "a..b" passes. Without a
        // further slash, `npos` is cut to the size and the last part is taken.
        const size_t end = std::min(name.find_first_of("/\\"), name.size());
        if (name.substr(0, end) == "..") return false;
        name.remove_prefix(std::min(end + 1, name.size()));
    }
    return true;
}

}  // namespace engine::files
