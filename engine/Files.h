// Files: the writable folder, the search paths, and reading and writing whole files.
//
// A relative path is looked for in the writable folder's place of the search paths, in their order; an absolute path
// stands as it is. All of it may be called from any thread.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine::files {

const std::string& writablePath();                       // ends in "/"
void setWritablePath(const std::string& path);

void setSearchPaths(const std::vector<std::string>& paths);
void addSearchPath(const std::string& path, bool first = false);
const std::vector<std::string>& searchPaths();

std::string fullPath(const std::string& path);           // empty when there is no such file
bool exists(const std::string& path);
int64_t size(const std::string& path);                   // -1 when it is missing

std::string read(const std::string& path);               // empty when it is missing
bool write(const std::string& path, std::string_view bytes);  // puts a new file aside, then renames it
bool remove(const std::string& path);
bool makeFolder(const std::string& path);                // with its parents
bool removeFolder(const std::string& path);              // with all that is in it
std::vector<std::string> list(const std::string& folder);

// Whether a name from outside stays within the folder it is joined to: relative, and no part of it is "..".
bool staysInside(std::string_view name);

}  // namespace engine::files
