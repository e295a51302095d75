/*
 * Checks how pictures get from files into textures, and how frames are cut from them. The fixture
 * writes one picture of 8 by 4 pixels below two search paths before each test, and the tests then
 * replace or spoil that file to see when the cache reads it again. They compare texture pointers
 * to tell a shared picture from a newly read one.
 */
#include <filesystem>
#include <fstream>
#include <thread>

#include "Patience.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Pictures.h"
#include "engine/Scheduler.h"
#include "engine/Texture.h"
#include "engine/Value.h"

using namespace engine;

namespace {

class TextureCache : public testing::Test {
protected:
    TextureCache() {
        printLog(false);
        // Because of the two paths, one file answers to shop/oven.png through the second and to
        // EN/shop/oven.png through the first.
        files::setSearchPaths({"pack/", "pack/EN/"});
        files::makeFolder("pack/EN/shop");
        writePicture("pack/EN/shop/oven.png", fourColors(8, 4));
    }
};

// The file keeps its time and size, so that only reading it could tell the difference.
void spoil(const std::string& path) {
    // Time and size are read first, because opening the file empties it and stamps it anew. The
    // stream below is a temporary, so it has written and closed before the old time is put back.
    const auto time = std::filesystem::last_write_time(path);
    const std::string text(std::filesystem::file_size(path), 'x');
    std::ofstream(path) << text;
    std::filesystem::last_write_time(path, time);
}

}  // namespace

TEST_F(TextureCache, FindsAPictureByEachOfItsNames) {
    Texture* oven = textures().load("shop/oven.png");
    ASSERT_TRUE(oven);
    // Two pixels make one unit, so 8 by 4 pixels measure 4 by 2.
    EXPECT_EQ(oven->size(), (Size{4, 2}));
    EXPECT_EQ(oven->pixelWidth(), 8);
    EXPECT_TRUE(near(oven->pixels().at(7, 0), kGreen));
    for (const char* name : {"shop/oven", "EN/shop/oven.png", "EN/shop/oven"}) EXPECT_EQ(textures().load(name), oven);
}

TEST_F(TextureCache, GivesNullAndALineForAMissingOrBrokenPicture) {
    files::write("pack/broken.png", "no picture");
    for (const char* name : {"nowhere", "broken", ""}) {
        clearLog();
        EXPECT_FALSE(textures().load(name));
        // The first letter is left out, so that "Picture" and "picture" both fit.
        EXPECT_TRUE(logHas(std::string("icture: ")) && logHas(name));
        Sprite sprite(name);
        EXPECT_EQ(sprite.size(), Size{});
        drawn(&sprite, 4, 4);
    }
}

TEST_F(TextureCache, ReadsAFileAgainOnlyWhenItChangedOrNobodyUsesThePicture) {
    Ptr<Sprite> sprite = make<Sprite>("shop/oven");
    Texture* used = sprite->texture();
    spoil("pack/EN/shop/oven.png");
    textures().drop("shop/oven");
    textures().dropAll();
    // Had the cache read the file again, it would have found only the letter x and given null.
    EXPECT_EQ(textures().load("shop/oven"), used);

    writePicture("pack/EN/shop/oven.png", plain(20, 20, kBlue));
    Texture* changed = textures().load("shop/oven");
    EXPECT_EQ(changed->pixelWidth(), 20);
    EXPECT_EQ(sprite->texture(), used);
    EXPECT_EQ(sprite->size(), (Size{4, 2}));

    // Only the cache still knows `changed`, so it goes here, and the next load must read the
    // spoiled file. The pointer is not to be used after this.
    textures().dropUnused();
    spoil("pack/EN/shop/oven.png");
    EXPECT_FALSE(textures().load("shop/oven"));
}

TEST_F(TextureCache, LoadsInTheBackgroundAndAnswersOnTheMainThread) {
    const auto main = std::this_thread::get_id();
    Ref screen;
    std::vector<Texture*> loaded;
    const Callback<Texture*> done{&screen, [&](Texture* texture) {
                                      EXPECT_EQ(std::this_thread::get_id(), main);
                                      loaded.push_back(texture);
                                  }};
    // The first two names mean the same picture, so two of the three answers are equal and the
    // third is null.
    for (const char* name : {"shop/oven", "EN/shop/oven.png", "nowhere"}) textures().loadInBackground(name, done);
    EXPECT_TRUE(loaded.empty());
    ASSERT_TRUE(waitUntil([&] { return loaded.size() == 3; }, [] { scheduler().step(0); }));
    EXPECT_EQ(std::count(loaded.begin(), loaded.end(), textures().cached("shop/oven")), 2);
    EXPECT_EQ(std::count(loaded.begin(), loaded.end(), nullptr), 1);
}

TEST_F(TextureCache, CutsStripsAndSheetsFromTheTop) {
    const auto frames = cut(textures().load("shop/oven"), 2, 2);
    ASSERT_EQ(frames.size(), 4u);
    // Frames are counted row by row: number 1 is the right one of the upper row, number 2 the left
    // one below.
    EXPECT_EQ(frames[1]->pixels(), Rect(4, 0, 4, 2));
    EXPECT_EQ(frames[2]->size(), (Size{2, 1}));
    EXPECT_TRUE(cut(nullptr, 2, 2).empty());
    EXPECT_TRUE(cut(textures().load("shop/oven"), 0, 1).empty());

    // The whole size comes from sw and sh, and the offset from ox and oy, all halved: 16 by 12
    // gives 8 by 6, and 2, -4 gives 1, -2. The foot has none of these and measures its own 4 by 2
    // pixels, halved.
    const ValueMap trimmed{{"x", 4}, {"y", 0}, {"w", 4}, {"h", 2}, {"ox", 2}, {"oy", -4}, {"sw", 16}, {"sh", 12}};
    writePropertyList(
        "pack/EN/shop/oven.plist",
        ValueMap{{"frames", ValueMap{{"door", trimmed}, {"foot", ValueMap{{"x", 0}, {"y", 2}, {"w", 4}, {"h", 2}}}}}});
    EXPECT_TRUE(sheets().load("shop/oven.plist"));
    EXPECT_EQ(sheets().names("shop/oven.plist"), (std::vector<std::string>{"door", "foot"}));
    EXPECT_EQ(sheets().frame("foot")->size(), (Size{2, 1}));
    EXPECT_EQ(sheets().frame("door")->size(), (Size{8, 6}));
    EXPECT_EQ(sheets().frame("door")->offset(), (Point{1, -2}));
    EXPECT_FALSE(sheets().frame("window"));
    EXPECT_FALSE(sheets().load("nowhere.plist"));
    sheets().drop("shop/oven.plist");
    EXPECT_FALSE(sheets().frame("door"));
}
