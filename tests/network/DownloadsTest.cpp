// Files and pictures from the content server.
#include <gtest/gtest.h>

#include "Patience.h"
#include "engine/Files.h"
#include "engine/Sprite.h"
#include "engine/Stage.h"
#include "engine/Texture.h"
#include "network/NetPicDownLoadNode.h"
#include "network/QZCurl.h"
#include "tests/engine/SmallServer.h"

namespace files = engine::files;

namespace {

// A picture of 4 x 2 pixels, as a file has it.
std::string smallPicture() {
    // Writing the picture and reading the file back gives its encoded bytes, which the small
    // server can then send as they are.
    engine::Pixels pixels{.width = 4, .height = 2, .bytes = std::vector<uint8_t>(4 * 2 * 4, 255)};
    engine::writePicture(files::writablePath() + "made.png", pixels);
    return files::read("made.png");
}

}  // namespace

TEST(Downloads, StandInTheirPlaceOnlyWhenTheyAreWhole) {
    SmallServer server([](const std::string& request) {
        // The space in the name must arrive as %20. The space at the end of the pattern closes the
        // path, so a longer path does not match.
        if (request.find("/img/a%20b.txt ") != std::string::npos) return SmallServer::response("200 OK", "", "bytes");
        return SmallServer::response("404 Not Found", "", "no such page");
    });
    const std::string folder = files::writablePath() + "Saved";
    using Download = QZCurl::Download;
    const auto fetch = [&](const char* path) {
        return QZCurl::downloadDataFromWebToMobileMachine(server.url("/"), path, folder, true);
    };
    // The file is saved under its plain name, with the space in it.
    EXPECT_EQ(fetch("img/a b.txt"), Download::done);
    EXPECT_EQ(files::read(folder + "/a b.txt"), "bytes");
    EXPECT_EQ(fetch("img/c.txt"), Download::failed);
    EXPECT_EQ(fetch(""), Download::noPath);
    // Neither the failed download nor the one without a path has left a file behind, not even an
    // empty one.
    EXPECT_EQ(files::list(folder), (std::vector<std::string>{"a b.txt"}));
    // A path that climbs out of the folder is refused.
    EXPECT_FALSE(QZCurl::directoryCenter(folder, "../../elsewhere"));
}

TEST_F(Stage, ShowsAPictureFromAnAddressAndKeepsIt) {
    const std::string picture = smallPicture();
    // Counts what reaches the server, which tells a picture loaded from the address from one that
    // was kept.
    int asked = 0;
    SmallServer server([&](const std::string& request) {
        ++asked;
        const bool isThere = request.find("/banner.png ") != std::string::npos;
        return SmallServer::response(isThere ? "200 OK" : "404 Not Found", "", isThere ? picture : "no");
    });
    std::vector<Size> shown;
    // Tells three outcomes apart: the size of the sprite, an empty size when the callback got no
    // sprite, and (-1, -1) when no callback came in time.
    const auto show = [&](const char* path) {
        auto* node = NetPicDownLoadNode::create();
        scene->add(node);
        const size_t before = shown.size();
        // path + 1 skips the slash, so "/banner.png" is kept as "keptbanner.png".
        node->getDownloadPic(server.url(path), false, true, std::string("kept") + (path + 1),
                             {node, [&](NetPicDownLoadNode*, Sprite* sprite) {
                                  shown.push_back(sprite ? sprite->box().size() : Size{});
                              }}, 100, 0);
        return waitUntil([&] { return shown.size() > before; }, [this] { frames(1); }) ? shown.back() : Size{-1, -1};
    };
    // With 100 and 0 given as the size, the 4 x 2 picture ends up 100 wide and 1 high, not the 50
    // that its shape would give.
    EXPECT_EQ(show("/banner.png"), (Size{100, 1}));
    EXPECT_EQ(show("/banner.png"), (Size{100, 1}));
    // The second showing used the kept file and asked nobody.
    EXPECT_EQ(asked, 1);
    EXPECT_EQ(show("/missing.png"), Size());
}
