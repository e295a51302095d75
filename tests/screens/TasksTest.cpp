// The day's tasks, and the boxes that their points open.
#include "network/KivoSendDataQuest.h"
#include "scene/DemoGame.h"
#include "screens/quests/PannelDWMQuest.h"
#include "ui/Popups.h"

class TasksTest : public DemoGame {
protected:
    TasksTest() : DemoGame(builtWorld(), "grown") {}
};

TEST_F(TasksTest, PointsOpenTheBoxesOneAfterTheOther) {
    constexpr int kBakeThreeTimes = 1;
    enterShop();
    for (int i = 0; i < 3; ++i) KivoSendDataQuest::callDWMQuestUpdate(KivoSendDataQuest::kCounted, kBakeThreeTimes);
    ASSERT_TRUE(answered());
    openPopup(new PannelDWMQuest, {.tag = Tag::missions});
    tap("Boxes");
    tap("Take it");
    const auto& tasks = *DWMQuestManager::getInstance();
    ASSERT_TRUE(until([&] { return tasks.getNewDailyQuestPoint() == 25; }));

    tap("40");                                     // it needs more, and tells what it holds
    EXPECT_TRUE(read("It holds"));
    EXPECT_EQ(tasks.getNewDailyQuestRwdGet(), 0);
    tap("20");
    ASSERT_TRUE(until([&] { return tasks.getNewDailyQuestRwdGet() == 1; }));
    ASSERT_TRUE(until([] { return read("Well done! This is for you."); }));
}
