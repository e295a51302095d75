/*
 * Checks that the log keeps its newest thousand lines for reading back, and that a log file gets
 * both kinds of line while the error stream gets only the told one.
 */
#include <gtest/gtest.h>

#include "engine/Files.h"
#include "engine/Log.h"

TEST(Log, KeepsTheLatestLinesForATestToRead) {
    engine::printLog(false);
    for (int i = 0; i < 1200; ++i) engine::log("line " + std::to_string(i));
    const auto lines = engine::logLines();
    ASSERT_EQ(lines.size(), 1000u);
    // 1200 lines go in and 1000 stay, so 0 to 199 are gone.
    EXPECT_EQ(lines.front(), "line 200");
    EXPECT_TRUE(engine::logHas("1199"));
    engine::clearLog();
    EXPECT_FALSE(engine::logHas("line"));
}

TEST(Log, GoesIntoAFileButTellsThePersonWhatConcernsHim) {
    EXPECT_FALSE(engine::logInto("nowhere/game.log"));
    ASSERT_TRUE(engine::logInto("game.log"));
    testing::internal::CaptureStderr();
    engine::log("a detail");
    engine::tell("no window");
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "no window\n");
    EXPECT_EQ(engine::files::read("game.log"), "a detail\nno window\n");
}
