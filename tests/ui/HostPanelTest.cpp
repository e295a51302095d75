/*
 * Types into the host's text panel and reads its text and answer.
 */
#include "engine/Stage.h"
#include "entry/HostPanel.h"

class HostPanelTest : public Stage {};

TEST_F(HostPanelTest, ATapBesideTheLineLeavesOneTyping) {
    auto* panel = engine::make<HostPanel>("Coupon", "", 7);
    scene->add(panel);
    engine::app().type("WEL");
    // The tap gives no answer and typing goes on; of "WELCOME BACK" the limit of 7 keeps
    // "WELCOME".
    engine::app().tap({engine::kDesignSize.width / 2, engine::kDesignSize.height / 2});
    engine::app().type("COME BACK");
    EXPECT_EQ(panel->text(), "WELCOME");
    EXPECT_EQ(panel->answer(), HostPanel::Answer::none);
    engine::app().type("\n");
    EXPECT_EQ(panel->answer(), HostPanel::Answer::yes);
}
