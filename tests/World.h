// The demo world that the build has made, for tests that read or serve it.
#pragma once

#include <filesystem>

inline std::filesystem::path builtWorld() {
    return std::filesystem::canonical("/proc/self/exe").parent_path().parent_path() / "world";
}
