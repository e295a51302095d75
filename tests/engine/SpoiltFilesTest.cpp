// Files that were cut, mixed up or made by somebody who means harm: they are refused, and nothing else happens.
#include <zip.h>

#include "Chance.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Pictures.h"
#include "engine/Texture.h"
#include "engine/Value.h"
#include "engine/Zip.h"

using namespace engine;

// Weak, so the program links without it too; its address is then null, which is asked before the
// call.
extern "C" [[gnu::weak]] void __lsan_disable();  // there with the memory checker alone

TEST(SpoiltFiles, PicturesAreWholeOrNone) {
    printLog(false);
    std::vector<std::string> pictures;
    for (const char* name : {"a.png", "a.jpg"}) {
        ASSERT_TRUE(writePicture(name, fourColors(40, 30)));
        const std::string bytes = pictures.emplace_back(files::read(name));
        EXPECT_EQ(decodePicture(bytes).width, 40);
        // Stops one byte short of the whole file, so each of these pieces lacks something and must
        // give no picture.
        for (size_t length = 0; length < bytes.size(); ++length)
            EXPECT_TRUE(decodePicture(bytes.substr(0, length)).empty()) << name << " cut after " << length;
    }
    // A bitmap that claims 30,000 × 30,000 pixels, and a PNG that does.
    std::string bitmap("BM\x36\0\0\0\0\0\0\0\x36\0\0\0\x28\0\0\0\x30\x75\0\0\x30\x75\0\0\1\0\x18\0", 30);
    // Far too few bytes for the pixels that it claims.
    bitmap.resize(60);
    std::string large = pictures[0];
    // A PNG keeps its width and height in bytes 16 to 23. The length is given because the text has
    // zeros in it.
    large.replace(16, 8, std::string("\0\0\x75\x30\0\0\x75\x30", 8));
    for (const std::string& bytes : {bitmap, large}) EXPECT_TRUE(decodePicture(bytes).empty());

    if (__lsan_disable) __lsan_disable();  // SDL_image 2.8 forgets to free some broken JPEGs
    for (int round = 0; round < Chance::rounds(2000); ++round) {
        Chance chance(static_cast<unsigned>(round));
        const Pixels pixels = decodePicture(chance.spoil(pictures[static_cast<size_t>(round % 2)]));
        // A spoilt file may still give a picture, but its size and its bytes must agree, at four
        // bytes a pixel; with no picture both are 0.
        ASSERT_EQ(pixels.bytes.size(), static_cast<size_t>(pixels.width) * pixels.height * 4) << "round " << round;
    }
}

TEST(SpoiltFiles, ArchivesWriteNothingOutsideTheirFolder) {
    printLog(false);
    const zipFile file = zipOpen("good.zip", APPEND_STATUS_CREATE);
    for (const char* name : {"EN/a.txt", "b/", "b/c.plist"}) {
        zipOpenNewFileInZip(file, name, nullptr, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED, 9);
        zipWriteInFileInZip(file, "bread", 5);
        zipCloseFileInZip(file);
    }
    zipClose(file, nullptr);
    const std::string good = files::read("good.zip");
    files::makeFolder("deep/inner");
    for (int round = 0; round < Chance::rounds(500); ++round) {
        files::write("bad.zip", Chance(static_cast<unsigned>(round)).spoil(good));
        // The result is not looked at: unpacking may work or fail, as long as nothing lands
        // elsewhere.
        zip::unpack("bad.zip", "deep/inner/target");
        // One entry is "inner" and the other "target". A file that climbed one or two folders up
        // from the target would be a third.
        ASSERT_LE(files::list("deep").size() + files::list("deep/inner").size(), 2u) << "round " << round;
        files::removeFolder("deep/inner/target");
    }
}

TEST(SpoiltFiles, PropertyListsAreReadAsFarAsTheyMakeSense) {
    std::string deep = "<plist>";
    // A reader that called itself for each level could run out of stack here.
    for (int i = 0; i < 40'000; ++i) deep += "<array>";
    for (int i = 0; i < 40'000; ++i) deep += "</array>";
    EXPECT_TRUE(parsePropertyList(deep + "</plist>").isList());

    const std::string good = propertyListText(ValueMap{
        {"frames", ValueMap{{"a.png", ValueMap{{"x", 1}, {"y", -2.5}}}}}, {"list", ValueList{"text & more", 7, true}}});
    for (int round = 0; round < Chance::rounds(5000); ++round) {
        const std::string text = propertyListText(parsePropertyList(Chance(static_cast<unsigned>(round)).spoil(good)));
        // What a spoilt list turns into is open, but once read and written it must stay the same
        // when read and written again.
        ASSERT_EQ(propertyListText(parsePropertyList(text)), text) << "round " << round;
    }
}
