/*
 * Writes small archives with minizip and checks what unpacking leaves on the disk. Besides the
 * plain case these are archives with names that lead out of the target, with a changed byte and
 * with far more content than their size suggests.
 */
#include "engine/Zip.h"

#include <gtest/gtest.h>
#include <zip.h>

#include "engine/Files.h"

using namespace engine;

namespace {

void pack(const char* path, const std::vector<std::pair<std::string, std::string>>& entries) {
    const zipFile file = zipOpen(path, APPEND_STATUS_CREATE);
    for (const auto& [name, bytes] : entries) {
        // Method 0 stores the bytes as they are, so a test can find and change them in the
        // finished archive.
        zipOpenNewFileInZip(file, name.c_str(), nullptr, nullptr, 0, nullptr, 0, nullptr, 0, 0);
        zipWriteInFileInZip(file, bytes.data(), static_cast<unsigned>(bytes.size()));
        zipCloseFileInZip(file);
    }
    zipClose(file, nullptr);
}

}  // namespace

TEST(Zip, UnpacksWhatStandsUnderAPrefix) {
    const std::string large(200'000, 'x');
    pack("game.zip", {{"assets/EN/", ""}, {"assets/EN/a.png", large}, {"code.bin", "no"}});
    int last = 0;
    EXPECT_TRUE(zip::unpack("game.zip", "data", "assets/", [&](int done, int all) {
        // Two of the three entries lie under the prefix, and the folder counts as one of them.
        EXPECT_EQ(all, 2);
        // True means go on. A callback that answers false, as below, makes unpack() fail.
        return (last = done) > 0;
    }));
    EXPECT_EQ(last, 2);
    EXPECT_EQ(files::read("data/EN/a.png"), large);
    EXPECT_EQ(files::list("data"), std::vector<std::string>{"EN"});
    EXPECT_FALSE(zip::unpack("game.zip", "stopped", "", [](int, int) { return false; }));
}

TEST(Zip, RefusesNamesThatLeadOutAndDamage) {
    for (const char* name : {"../out.txt", "a/../../out.txt", "/out.txt"}) {
        pack("bad.zip", {{"good.txt", "good"}, {name, "bad"}});
        EXPECT_FALSE(zip::unpack("bad.zip", "inner/target")) << name;
        // The good entry comes first and still must not be there: one bad name refuses the whole
        // archive.
        EXPECT_FALSE(files::exists("inner/target/good.txt")) << name;
    }
    pack("damaged.zip", {{"a.txt", "precious"}});
    std::string bytes = files::read("damaged.zip");
    // The length stays the same, so only the checksum can tell that the content is wrong.
    bytes[bytes.find("precious")] = 'P';
    files::write("damaged.zip", bytes);
    EXPECT_FALSE(zip::unpack("damaged.zip", "target"));
    EXPECT_TRUE(files::list("target").empty());
    EXPECT_FALSE(zip::unpack("missing.zip", "target"));
}

TEST(Zip, EndsWhatWouldFillTheDisk) {
    const zipFile file = zipOpen("bomb.zip", APPEND_STATUS_CREATE);
    const std::string piece(1 << 20, '\0');
    // Nine entries of 10 MiB zeros unpack to 90 MiB, though the archive itself is small.
    for (int i = 0; i < 9; ++i) {
        zipOpenNewFileInZip(file, std::to_string(i).c_str(), nullptr, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED, 9);
        for (int megabytes = 0; megabytes < 10; ++megabytes)
            zipWriteInFileInZip(file, piece.data(), static_cast<unsigned>(piece.size()));
        zipCloseFileInZip(file);
    }
    zipClose(file, nullptr);
    EXPECT_FALSE(zip::unpack("bomb.zip", "bomb"));
    // Fewer than nine files show that unpacking stopped on the way and not after writing
    // everything.
    EXPECT_LT(files::list("bomb").size(), 9u);
}
