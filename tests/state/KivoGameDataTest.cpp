#include "state/KivoGameData.h"

#include <gtest/gtest.h>

TEST(KivoGameData, KeepsTheFirstIdentityOfALogin) {
    KivoGameData* data = KivoGameData::sharedData();
    data->setUserID("12345");
    data->setUserID("999");
    EXPECT_TRUE(data->isMine(12345));

    data->setPushOption(2, false);
    data->setPushOption(7, false);
    EXPECT_FALSE(data->getPushOption(2));
    EXPECT_TRUE(data->getPushOption(7));

    KivoGameData::removesharedData();
    EXPECT_TRUE(data->getPushOption(2));
    data->setUserID("999");
    EXPECT_TRUE(data->isMine(999));
}

TEST(KivoGameData, AnswersTheNearestEntryPastATable) {
    EXPECT_EQ(KivoGameData::getLevelMachine(KivoGameData::getMachineLimit(7)), 8);
    EXPECT_EQ(KivoGameData::getLevelMachine(KivoGameData::getMachineLimit(60)), 50);
    EXPECT_EQ(KivoGameData::getLevelMachine(-1), 1);
    EXPECT_EQ(KivoGameData::getCreateClientTimeBase(61), 5217);
    EXPECT_EQ(KivoGameData::getOrderManageViral(4, 2), 24);
    EXPECT_EQ(KivoGameData::getOrderManageCashViral(4, 2), 30);
}
