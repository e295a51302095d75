// The demo world that the build has made, for tests that read or serve it.
#pragma once

#include <filesystem>

inline std::filesystem::path builtWorld() {
    return std::filesystem::canonical("/proc/self/exe").parent_path().parent_path() / "world";
}

// One that the test may change.
inline std::filesystem::path ownWorld() {
    const std::filesystem::path world = std::filesystem::current_path() / "world";
    std::filesystem::copy(builtWorld(), world, std::filesystem::copy_options::recursive);
    return world;
}
