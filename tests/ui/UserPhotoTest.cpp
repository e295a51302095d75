// Photos of players, fetched from the demo world's content server.
#include "platform/VXRManagerAndroid.h"
#include "scene/PatchStage.h"
#include "state/RWSocialUserData.h"
#include "ui/UserPhotoManager.h"

class UserPhotoTest : public PatchStage {};

TEST_F(UserPhotoTest, StandsInUntilThePhotoHasComeAndKeepsItForTheNextTime) {
    constexpr int64_t kPlayer = 1001, kNpc = 101;
    VXRManagerAndroid& platform = *VXRManagerAndroid::getInstance();
    UserPhotoManager& photos = *UserPhotoManager::getInstance();
    RWSocialUserData::sharedRWSocialUserData()->setUserId(std::to_string(kPlayer));
    platform.init(nullptr);
    EXPECT_FALSE(photos.getUserPhoto(kNpc, 36, true));

    const std::string folder = "http://127.0.0.1:" + std::to_string(server.port()) + "/cdn/patch_new/Tile/";
    platform.setPicPath(folder + "nobody.png");
    const Ptr<UserPhotoSprite> first = photos.getUserPhoto(kPlayer, 36, true);
    EXPECT_TRUE(first->isStandIn());
    first->setAnchor({0.5f, 0.5f});
    // The query is part of the address but not of the cached name, which ends in plain Tile20.png
    // below.
    platform.setPicPath(folder + "Tile20.png?size=35");
    const Ptr<UserPhotoSprite> photo = photos.getUserPhoto(kPlayer, 36, false);
    Node* name = make<Node>();
    name->setSize({20, 10});
    name->setPosition(photo->size().width / 2, 0);
    photo->add(name);
    const Rect written = name->worldBox();
    wait([&] { return !photo->isStandIn(); });
    EXPECT_FALSE(photo->isStandIn());
    EXPECT_FALSE(first->isStandIn());
    EXPECT_EQ(first->anchor(), Point(0.5f, 0.5f)) << "it stays where it was put";
    EXPECT_FLOAT_EQ(photo->size().width, photo->size().height);
    // Width is checked after scaling: a requested 36 gives 40.5, or 1.125 times as much.
    EXPECT_FLOAT_EQ(photo->size().width * photo->scaleX(), 40.5f);
    EXPECT_FLOAT_EQ(name->worldBox().x, written.x) << "a name on it stays where it is";
    EXPECT_FLOAT_EQ(name->worldBox().width, written.width);
    EXPECT_FALSE(photos.getUserPhoto(kPlayer, 36, true)->isStandIn());
    EXPECT_TRUE(photos.getPhotoPath(kPlayer).ends_with("cache/userPhoto/Tile20.png"));

    // Switching user must also clear the picture path set for player 1001.
    RWSocialUserData::sharedRWSocialUserData()->setUserId("1002");
    EXPECT_EQ(platform.getPicPath(), "") << "nobody shows another player's face";
}
