// Files: the writable folder, the search paths, and reading and writing whole files.
//
// A relative path is looked for in the writable folder, then in the search paths in their order, and then once more
// with or without the language folder: "x" and "EN/x" both find "EN/x". What is written, made or removed by a relative
// path lies in the writable folder. An absolute path stands as it is. From any thread.
#pragma once

#include <cstdint>
#include <cstdio>
#include <string>
#include <string_view>
#include <vector>

namespace engine::files {

inline constexpr std::string_view kLanguageFolder = "EN/";

std::string writablePath();                              // ends in "/"
void setWritablePath(const std::string& path);           // made if it is missing

// A relative search path counts from the writable folder.
void setSearchPaths(const std::vector<std::string>& paths);
void addSearchPath(const std::string& path, bool first = false);
std::vector<std::string> searchPaths();

// The application's own archive, from which it unpacks its files; empty while nobody has told it.
void setPackage(const std::string& path);
std::string package();

std::string fullPath(const std::string& path);           // empty when there is no such file
bool exists(const std::string& path);
int64_t size(const std::string& path);                   // -1 when it is missing

std::string read(const std::string& path);               // empty when it is missing
bool write(const std::string& path, std::string_view bytes);  // puts a new file aside, then renames it

// Writes a file in pieces. It lies aside until `finish` puts it in its place, and is dropped without.
class Writer {
public:
    explicit Writer(const std::string& path);
    ~Writer();
    Writer(const Writer&) = delete;
    Writer& operator=(const Writer&) = delete;
    bool add(std::string_view bytes);                    // false, too, once a piece has failed
    bool finish();

private:
    std::string m_path, m_aside;
    std::FILE* m_file;
    bool m_whole = true;
};

bool remove(const std::string& path);
bool makeFolder(const std::string& path);                // with its parents
bool removeFolder(const std::string& path);              // with all that is in it
std::vector<std::string> list(const std::string& folder);  // names of its files and folders, sorted

// Whether a name from outside stays within the folder it is joined to: relative, and no part of it is "..".
bool staysInside(std::string_view name);

}  // namespace engine::files
