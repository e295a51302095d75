/*
 * Runs the tour over small stops that open, give no node or vanish at once, and checks its log,
 * its count of failures and the pictures it leaves. The stops are globals that the tour finds by
 * name; a name that fits none counts as one failure.
 */
#include "scene/Tour.h"

#include <filesystem>

#include "core/Engine.h"
#include "engine/Stage.h"
#include "ui/TourStop.h"

namespace {

struct Shy : Layer {
    void onEnter() override {
        Layer::onEnter();
        removeFromParent();
    }
};

Node* show(Node* node) {
    engine::runningScene()->add(node);
    return node;
}

TourStop good{"tour test good", [] { return show(make<Layer>()); }};
TourStop missing{"tour test missing", []() -> Node* { return nullptr; }};
TourStop shy{"tour test shy", [] { return show(make<Shy>()); }};
TourStop other{"another", [] { return show(make<Layer>()); }};

}  // namespace

class TourTest : public Stage {};

TEST_F(TourTest, LeavesAPictureOfEachScreenAndCountsThoseThatDoNotOpen) {
    for (const tour::StartScene& start : tour::kStart) scene->add(make<Layer>(), 0, start.tag);
    tour::start({.pictures = ".", .names = "tour test "});
    // The bound lets a tour that never ends fail the check below instead of hanging the run.
    for (int frame = 0; frame < 3600 && engine::app().started(); ++frame) frames(1);

    EXPECT_FALSE(engine::app().started());
    // The missing stop and the shy one; "another" doesn't fit the name and isn't visited.
    EXPECT_EQ(tour::failures(), 2);
    EXPECT_TRUE(engine::logHas("FAILED: tour test missing could not be opened"));
    EXPECT_TRUE(engine::logHas("FAILED: tour test shy left the stage"));
    EXPECT_TRUE(std::filesystem::exists("tour-test-good.png"));
    EXPECT_FALSE(std::filesystem::exists("another.png"));
}

TEST_F(TourTest, EndsAtOnceWhenNoScreenHasTheName) {
    tour::start({.pictures = ".", .names = "nowhere"});
    frames(1);
    EXPECT_FALSE(engine::app().started());
    EXPECT_EQ(tour::failures(), 1);
}
