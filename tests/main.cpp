// Runs the tests in a data folder of their own, which goes when they have passed.
#include <gtest/gtest.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <system_error>

// The leak checker misreads the thread-local memory of libraries that are loaded later, and crashes, unless it is left
// out of their loading.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }

// A failed ASSERT in a helper ends the whole test: whatever it would do next, something else may be open.
struct EndOfTest : testing::EmptyTestEventListener {
    void OnTestPartResult(const testing::TestPartResult& result) override {
        if (result.fatally_failed()) throw testing::AssertionException(result);
    }
};

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new EndOfTest);
    namespace fs = std::filesystem;
    std::string name = (fs::temp_directory_path() / "zuna-test-XXXXXX").string();
    if (!mkdtemp(name.data())) {
        std::perror("tests: no data folder");
        return 1;
    }
    fs::current_path(name);
    const int result = RUN_ALL_TESTS();
    fs::current_path("/");
    std::error_code stillWritten;                 // by a thread that lives on; that fails no test
    if (result == 0) fs::remove_all(name, stillWritten);
    return result;
}
