// Runs the tests in a data folder of their own, which goes when they have passed.
#include <gtest/gtest.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>

int main(int argc, char** argv) {
    // The graphics library's cache ends its thread as the process ends, which the leak checker does not always survive.
    setenv("MESA_SHADER_CACHE_DISABLE", "true", 0);
    testing::InitGoogleTest(&argc, argv);
    namespace fs = std::filesystem;
    std::string name = (fs::temp_directory_path() / "zuna-test-XXXXXX").string();
    if (!mkdtemp(name.data())) {
        std::perror("tests: no data folder");
        return 1;
    }
    fs::current_path(name);
    const int result = RUN_ALL_TESTS();
    fs::current_path("/");
    if (result == 0) fs::remove_all(name);
    return result;
}
