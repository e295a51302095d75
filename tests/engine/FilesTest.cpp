/*
 * Checks how files are found, written and removed below the writable path, and how settings
 * outlast a change of that path or a damaged file. Search paths are tried in their order, with and
 * without the language folder. Settings live in settings.plist under the writable path, so setting
 * another path and returning makes them be read from disk again; the tests use this in place of a
 * restart.
 */
#include "engine/Files.h"

#include <gtest/gtest.h>

#include "engine/Settings.h"

using namespace engine;

TEST(Files, FindTheLanguageFolderWithAndWithoutItsName) {
    files::setWritablePath("phone");
    files::setSearchPaths({"data", files::writablePath() + "package/"});
    files::write("package/EN/Image/box.png", "packaged");
    for (const char* name : {"Image/box.png", "EN/Image/box.png"}) EXPECT_EQ(files::read(name), "packaged") << name;
    files::write("data/EN/Image/box.png", "downloaded");
    EXPECT_EQ(files::read("Image/box.png"), "downloaded");
    files::write("Image/lamp.png", "downloaded");  // beside the language folder
    files::write("package/EN/Image/lamp.png", "packaged");
    EXPECT_EQ(files::read("EN/Image/lamp.png"), "packaged") << "its name as it is written counts first";
    // A folder is not a file, so it has no full path here.
    EXPECT_EQ(files::fullPath("Image"), "");
    EXPECT_EQ(files::size("Image/door.png"), -1);
}

TEST(Files, WriteWholeFilesAndLeaveNothingBeside) {
    files::setWritablePath("phone");
    // The length is given because the text has a zero byte in its middle.
    EXPECT_TRUE(files::write("save/a.txt", std::string_view("a\0b", 3)));
    EXPECT_TRUE(files::write("save/a.txt", "shorter"));
    EXPECT_EQ(files::read("save/a.txt"), "shorter");
    EXPECT_FALSE(files::write("save", "a folder stands here"));
    EXPECT_EQ(files::list("save"), std::vector<std::string>{"a.txt"});
    EXPECT_FALSE(files::removeFolder(""));
    EXPECT_TRUE(files::removeFolder("save"));
    EXPECT_FALSE(files::exists("save/a.txt"));
}

TEST(Files, TellNamesThatLeadOut) {
    // "a/.." leads back to the folder itself and counts as outside; a backslash parts folders just
    // as a slash does.
    for (const char* name : {"", "/etc/x", "..", "../x", "a/../../x", "a/..", "..\\x", "\\x"})
        EXPECT_FALSE(files::staysInside(name)) << name;
    for (const char* name : {"x", "a/b.png", "a..b", "...", "a/./b", "a/"})
        EXPECT_TRUE(files::staysInside(name)) << name;
}

TEST(Settings, ReadBackAtOnceAndFromTheFile) {
    files::setWritablePath("first");
    settings::set("SERIAL", "A");
    settings::set("volume", 0.1f);
    settings::set("level", 7);
    settings::set("sound", false);
    EXPECT_EQ(settings::text("volume"), "0.1");
    EXPECT_EQ(settings::real("volume"), 0.1f);
    EXPECT_FALSE(settings::flag("sound", true));
    EXPECT_EQ(settings::number("absent", 3), 3);

    // The end of a frame writes only after a flush has asked for it.
    settings::endFrame();
    EXPECT_FALSE(files::exists("settings.plist"));  // nobody asked
    settings::flush();
    settings::endFrame();
    EXPECT_TRUE(files::exists("settings.plist"));

    files::setWritablePath("second");
    EXPECT_EQ(settings::text("SERIAL", "none"), "none");
    files::setWritablePath("first");
    EXPECT_EQ(settings::text("SERIAL"), "A");
    EXPECT_EQ(settings::number("level"), 7);
    EXPECT_TRUE(settings::has("sound"));
    settings::remove("sound");
    EXPECT_FALSE(settings::has("sound"));
}

TEST(Settings, SurviveABrokenFile) {
    files::setWritablePath("home");
    settings::set("GUEST", "1001");
    settings::writeNow();
    // The second write leaves an earlier good state behind, from which GUEST can come back.
    settings::set("volume", 3);
    settings::writeNow();
    const std::string whole = files::read("settings.plist");
    for (const std::string& broken : {std::string(), whole.substr(0, whole.size() / 2), std::string(200, '\0')}) {
        // With the path elsewhere, the file is damaged behind the settings' back and has to be
        // read anew on return.
        files::setWritablePath("elsewhere");
        files::write("../home/settings.plist", broken);
        files::setWritablePath("home");
        EXPECT_EQ(settings::text("GUEST"), "1001");
        settings::set("level", 7);
        settings::writeNow();  // and the good file is still there should this one break
    }
    files::remove("settings.plist");
    settings::set("GUEST", "1002");
    settings::writeNow();
    EXPECT_NE(files::read("settings.plist").find("1002"), std::string::npos) << "somebody had deleted it";
}
