/*
 * Checks two jobs of the debug manager: outlining touch areas by group, and reporting a broken
 * file to a web address. The first test draws a group through a small node and looks at single
 * pixels of the picture. The second runs a local server, writes its address into the string table
 * and compares the request that arrives.
 */
#include "screens/debug/DebugManager.h"

#include <gtest/gtest.h>

#include <atomic>

#include "Patience.h"
#include "engine/Files.h"
#include "engine/Pictures.h"
#include "engine/Renderer.h"
#include "engine/SmallServer.h"
#include "engine/Stage.h"

namespace {

struct Areas : engine::Node {
    explicit Areas(int group) : group(group) {}
    void draw(engine::Renderer& renderer, const engine::Transform&) override {
        DebugManager::sharedDebug()->drawTouchRect(group, renderer);
    }
    const int group;
};

}  // namespace

TEST(DebugManager, DrawsTheAreasOfAGroupInWholePoints) {
    DebugManager& debug = *DebugManager::sharedDebug();
    // The left edge at 10.4 is expected at point 10, the lower one at 20.6 around point 21.
    debug.addTouchRect({10.4f, 20.6f, 30, 40}, 1);
    // One below the first group and one past the last: both calls must leave the manager as it
    // was.
    for (const int none : {-1, DebugManager::kGroups}) {
        debug.addTouchRect({0, 0, 5, 5}, none);
        debug.removeToucRect(none);
    }
    const auto isOutlined = [](int group) {
        const engine::Pixels picture = drawn(engine::make<Areas>(group), 100, 100);
        // The picture has two pixels to a point and counts rows from the top. Point (10, 40) is
        // thus pixel (20, 120), and point (25, 21) is pixel (50, 158).
        return picture.at(20, 200 - 2 * 40).r > 100 &&
               picture.at(50, 200 - 2 * 21).r > 100;  // its left and its lower edge
    };
    EXPECT_TRUE(isOutlined(1));
    for (const int other : {-1, 0, 2, DebugManager::kGroups}) EXPECT_FALSE(isOutlined(other)) << other;
    debug.removeToucRect(1);
    EXPECT_FALSE(isOutlined(1));
}

TEST_F(Stage, TellsTheDevelopersWhichFileIsBroken) {
    std::string asked;
    std::atomic<bool> isAsked = false;
    SmallServer server([&](const std::string& request) {
        // Keeps the first request line only. The text is stored before the flag is set, so whoever
        // sees the flag may read it.
        if (!isAsked) asked = request.substr(0, request.find('\r'));
        isAsked = true;
        return SmallServer::response("200 OK", "", "");
    });
    const auto row = [](const std::string& key, const std::string& value) {
        return "<ROW key=\"" + key + "\" value=\"" + value + "\"/>";
    };
    engine::files::write("EN/UI_Resources_Q/Xml/StringDefineEN.xml",
                         "<DATAPACKET><ROWDATA>" + row("QZ_DEV_LOG_ROOT", server.url("/dev")) +
                             row("QZ_CDN_ROOT_GOOGLE", "cdn/") + "</ROWDATA></DATAPACKET>");
    DebugManager::SendLog_GetDataFileFail("recipe.plist");
    ASSERT_TRUE(waitUntil([&] { return isAsked.load(); }));
    EXPECT_EQ(asked, "GET /dev/img_err_log.php?log=zuna_real_file_error:recipe.plist%20(cdn_cdn/) HTTP/1.1");
}
