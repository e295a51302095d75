/*
 * Checks that an icon adds no child for a list of one picture, and that after two longer lists it
 * holds a single child at the position given to initObject.
 */
#include "engine/Stage.h"
#include "map/CDownloadObjIcon.h"

class DownloadIconTest : public Stage {};

TEST_F(DownloadIconTest, ShowsOneIconOfTheLatestList) {
    auto* icon = engine::make<CDownloadObjIcon>();
    scene->add(icon);
    icon->initObject(1, "/Notice", {10, 20}, {0, 0});
    icon->setObject({"only.png"});
    EXPECT_EQ(icon->childCount(), 0u);
    icon->setObject({"a.png", "b.png"});
    icon->setObject({"c.png", "d.png"});
    ASSERT_EQ(icon->childCount(), 1u);
    EXPECT_EQ(icon->childAt(0)->position(), (Point{10, 20}));
}
