/*
 * Gathers the made files by path and writes them out as the folder package, the archive
 * package.zip and the folder cdn. Pack::write parts them by their leading slash: paths with one go
 * through contentServer, which adds the download list, its version and a status file, and the
 * others go into the package and the archive. Everything lands through writeFile, which touches
 * only what differs. The all() lists collect what static objects register, and Words keeps track
 * of how far a design has read its words.
 */
#include "pack/Pack.h"

#include <minizip/zip.h>
#include <unistd.h>
#include <zlib.h>

#include <algorithm>
#include <fstream>
#include <iostream>
#include <set>
#include <sstream>
#include <stdexcept>

#include "pack/Canvas.h"

namespace pack {

namespace fs = std::filesystem;

namespace {

// The texts name the server's port, so they stay out of the archive: the server fills them in as it starts.
const std::string textFile = "EN/UI_Resources_Q/Xml/StringDefineEN.xml";

// Minizip writes to a file, so the archive takes a detour through the temporary folder; the
// process number keeps two runs at once apart. The map hands over its files sorted by path, which
// also keeps the archive the same from run to run.
std::string zipped(const std::map<std::string, std::string>& files) {
    const fs::path name = fs::temp_directory_path() / ("pack-" + std::to_string(getpid()) + ".zip");
    zipFile zip = zipOpen(name.c_str(), APPEND_STATUS_CREATE);
    if (!zip) throw std::runtime_error("cannot write " + name.string());
    zip_fileinfo info{};  // a fixed date: the same files make the same archive
    // Seconds, minutes, hours, day, month and year; the month counts from 0.
    info.tmz_date = {0, 0, 12, 1, 0, 2020};
    for (const auto& [path, bytes] : files) {
        zipOpenNewFileInZip(zip, path.c_str(), &info, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED, 1);
        zipWriteInFileInZip(zip, bytes.data(), bytes.size());
        zipCloseFileInZip(zip);
    }
    // Closing writes the archive's directory, so the file may be read only after this.
    if (zipClose(zip, nullptr) != ZIP_OK) throw std::runtime_error("cannot write " + name.string());
    std::string bytes = readFile(name);
    fs::remove(name);
    return bytes;
}

uint32_t checksum(const std::string& bytes) {
    return crc32(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size());
}

// The content server's files: what is downloaded, the list of it with its checksums, and the two files that tell
// whether the list has changed and whether the servers are open.
std::map<std::string, std::string> contentServer(const std::map<std::string, std::string>& files) {
    std::map<std::string, std::string> content;
    std::ostringstream list;
    for (const auto& [path, bytes] : files) {
        // The folder keeps its slash at the end: "/Furniture/Furniture1201.png" is listed as
        // "/Furniture/", "Furniture1201.png" and the checksum, parted by tabs.
        const size_t name = path.rfind('/') + 1;
        list << path.substr(0, name) << '\t' << path.substr(name) << '\t' << checksum(bytes) << '\n';
        content["patch_new" + path] = bytes;
    }
    // Made from the list, which holds each file's checksum, so a changed file changes the version
    // as well. The mask keeps it within a signed 32-bit number, and the lower bound rules out 0.
    const uint32_t version = std::max(checksum(list.str()) & 0x7fffffff, 1u);
    content["patch/downloadlist.zip"] = zipped({{"downloadlist.txt", list.str()}});
    content["patch/patchversion.txt"] = std::to_string(version) + "\ndemo\n0\n";
    content["clientinfo.json"] =
        R"({"google":{"value":1,"url":"http://127.0.0.1:@PORT@/store"},"maintenance":{"value":0,"url":"","msg":"","testid":""},)"
        R"("split_kivodata":{"value":0},"plist_zip":{"value":0}})";
    return content;
}

void writeFile(const fs::path& file, const std::string& bytes) {
    std::error_code none;
    // A missing file sets the error code instead of throwing. Comparing sizes first saves reading
    // files that differ in length.
    if (fs::file_size(file, none) == bytes.size() && !none && readFile(file) == bytes) return;
    fs::create_directories(file.parent_path());
    // Written aside and then renamed, so that a write that fails leaves the old file whole. The
    // flush brings write errors to light before the rename.
    const fs::path aside = file.string() + ".new";
    if (!std::ofstream(aside, std::ios::binary).write(bytes.data(), bytes.size()).flush())
        throw std::runtime_error("cannot write " + file.string());
    fs::rename(aside, file);
}

void writeFolder(const fs::path& folder, const std::map<std::string, std::string>& files) {
    // Collected first and removed afterwards, since removing files during the walk could upset the
    // iterator. Removal comes before writing, so a former file "a" makes room for a folder "a"
    // that "a/b" needs.
    std::vector<fs::path> old;
    if (fs::exists(folder))
        for (const auto& entry : fs::recursive_directory_iterator(folder))
            if (entry.is_regular_file() && !files.count(fs::relative(entry, folder).string())) old.push_back(entry);
    for (const fs::path& file : old) fs::remove(file);
    for (const auto& [path, bytes] : files) writeFile(folder / path, bytes);
}

}  // namespace

void Pack::add(const std::string& path, std::string bytes) {
    if (!m_files.try_emplace(path, std::move(bytes)).second)
        std::cerr << "pack: " << path << " is made twice; the first one stays\n";
}

void Pack::add(const std::string& path, const Canvas& picture) {
    add(path, picture.png());
}

void Pack::write(const fs::path& folder) const {
    std::map<std::string, std::string> package, archive, downloads;
    for (const auto& [path, bytes] : m_files) {
        if (path[0] == '/') {
            downloads[path] = bytes;
            continue;
        }
        package["EN/" + path] = bytes;
        // The text file still goes into the package folder; only the archive lacks it.
        if ("EN/" + path != textFile) archive["assets/EN/" + path] = bytes;
    }
    writeFolder(folder / "package", package);
    writeFile(folder / "package.zip", zipped(archive));
    writeFolder(folder / "cdn", contentServer(downloads));
}

// The list lives inside the function so that it exists by the first call. Static objects in
// different source files are built in no fixed order, and a plain global list might not be ready
// for them. Picture::all and Design::all rely on the same.
std::vector<Part::Make>& Part::all() {
    static std::vector<Make> parts;
    return parts;
}

std::vector<Picture::Record>& Picture::all() {
    static std::vector<Record> pictures;
    return pictures;
}

// Counts all words here as seen, since the returned Words keeps a count of its own, starting from
// 0. The index may be at most size().
Words Words::from(size_t index) const {
    m_seen = m_words.size();
    return {m_words.begin() + static_cast<List::difference_type>(index), m_words.end()};
}

// For says(1, "big", "small"), a missing word gives false, "big" true and "small" false, while
// "huge" throws. Looking through at() also marks the word as seen.
bool Words::says(size_t index, const std::string& word, const std::string& other) const {
    if (index >= size() || at(index) == word) return index < size();
    if (at(index) == other) return false;
    throw std::runtime_error("expected " + word + (other.empty() ? "" : " or " + other) + ", not " + at(index));
}

// m_seen is one past the furthest index read: if only at(0) was read of three words, the word at 1
// is named.
void Words::expectAllSeen() const {
    if (m_seen < size()) throw std::runtime_error("the design has no use for " + m_words[m_seen]);
}

std::map<std::string, Design::Draw>& Design::all() {
    static std::map<std::string, Draw> designs;
    return designs;
}

Picture::Picture(std::string path, int width, int height, Draw draw) {
    all().push_back({std::move(path), width, height, draw});
}

// The ending includes its dot, as extension() does. A directory walk has no fixed order, so
// sorting is what makes the result repeatable.
std::vector<fs::path> filesIn(const fs::path& folder, const std::string& ending) {
    std::vector<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && entry.path().extension() == ending) files.push_back(entry);
    std::sort(files.begin(), files.end());
    return files;
}

std::string readFile(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    if (!in) throw std::runtime_error("cannot read " + file.string());
    return {std::istreambuf_iterator<char>(in), {}};
}

// A bare line break inside an XML attribute would be read as a space, hence the numeric form.
// Apostrophes stay as they are, so attributes filled with this need double quotes.
std::string escapeXml(const std::string& text) {
    std::string safe;
    for (char c : text) {
        switch (c) {
            case '&':
                safe += "&amp;";
                break;
            case '<':
                safe += "&lt;";
                break;
            case '>':
                safe += "&gt;";
                break;
            case '"':
                safe += "&quot;";
                break;
            case '\n':
                safe += "&#10;";
                break;
            default:
                safe += c;
        }
    }
    return safe;
}

}  // namespace pack
