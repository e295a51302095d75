/*
 * Asks the player's shared data about logins, switches, tables, time, earnings and the decoration
 * tabs. The tests work on one object, which removesharedData empties without making the old
 * pointer useless. What is earned passes through three places: the gold at hand, the part waiting
 * for a report, and the copy kept in the settings.
 */
#include "state/KivoGameData.h"

#include <gtest/gtest.h>

#include "engine/Settings.h"
#include "map/CIsometricMap.h"

TEST(KivoGameData, KeepsTheFirstIdentityOfALogin) {
    KivoGameData* data = KivoGameData::sharedData();
    data->setUserID("12345");
    data->setUserID("999");
    EXPECT_TRUE(data->isMine(12345));

    data->setPushOption(2, false);
    // There is no such switch, so this is ignored and asking for it answers true.
    data->setPushOption(7, false);
    EXPECT_FALSE(data->getPushOption(2));
    EXPECT_TRUE(data->getPushOption(7));

    KivoGameData::removesharedData();
    EXPECT_TRUE(data->getPushOption(2));
    data->setUserID("999");
    EXPECT_TRUE(data->isMine(999));
}

TEST(KivoGameData, AnswersTheNearestEntryPastATable) {
    // A level past the table gets the last entry, and a negative limit gets the first level.
    EXPECT_EQ(KivoGameData::getLevelMachine(KivoGameData::getMachineLimit(7)), 8);
    EXPECT_EQ(KivoGameData::getLevelMachine(KivoGameData::getMachineLimit(60)), 50);
    EXPECT_EQ(KivoGameData::getLevelMachine(-1), 1);
    EXPECT_EQ(KivoGameData::getCreateClientTimeBase(61), 5217);
    EXPECT_EQ(KivoGameData::getOrderManageViral(4, 2), 24);
    EXPECT_EQ(KivoGameData::getOrderManageCashViral(4, 2), 30);
}

TEST(KivoGameData, CountsTheServersClockOn) {
    KivoGameData* data = KivoGameData::sharedData();
    data->setM_todayDate("261220120000");
    data->MakeTotalSec();
    const int64_t start = data->get_totalsecond();
    // Only two of the three frames count, which makes 0.8 seconds. The next one brings 1.2, and
    // one full second is added.
    for (const float frame : {0.4f, 0.4f, 0.4f}) data->UpdateServerSec(frame);
    EXPECT_EQ(data->get_totalsecond(), start);  // the first frame after an answer adds nothing
    data->UpdateServerSec(0.4f);
    EXPECT_EQ(data->get_totalsecond(), start + 1);

    data->getM_sYYMMDD() = "261220";
    // Sunday is 1 here, so a Wednesday gives 4.
    EXPECT_EQ(data->get_DayOfWeek(), 1);
    data->getM_sYYMMDD() = "000301";
    EXPECT_EQ(data->get_DayOfWeek(), 4);
    // 2024 has a 29th of February between the two days, and 2023 does not.
    EXPECT_EQ(KivoGameData::getDateDiff("240228", "240301"), 2);
    EXPECT_EQ(KivoGameData::getDateDiff("230228", "230301"), 1);
}

TEST(KivoGameData, KeepsWhatIsEarnedWhileAReportIsUnderWay) {
    KivoGameData* data = KivoGameData::sharedData();
    data->saveSaveActivity(50, 3);
    data->recordsActivity = false;
    // While recording is off the gold still grows to 57 and is stored, but the waiting part stays
    // at 50.
    data->saveSaveActivity(7, 0);
    EXPECT_EQ(data->getM_gold(), 57);
    EXPECT_EQ(data->pending.gold, 50);
    EXPECT_EQ(data->saveActivityCount, 1);
    EXPECT_EQ(KivoGameData::storedActivity().gold, 57);

    // With another entry's text in its place the stored activity no longer fits, and it is read as
    // empty.
    engine::settings::set("SAG", engine::settings::text("SAE"));
    EXPECT_EQ(KivoGameData::storedActivity(), SaveActivity());
}

TEST(KivoGameData, RemembersTheDecorationTabByKindOfFloor) {
    KivoGameData* data = KivoGameData::sharedData();
    CIsometricMap* map = CIsometricMap::sharedMap();
    map->m_focusedFloor = 1;
    data->setLastShopTab(true, {1, 2, 3}, 1);
    // Floors 1 and 2 share their tab, while floor 0 has its own.
    map->m_focusedFloor = 2;
    EXPECT_EQ(data->getLastShopTab(true), (ShopTab{1, 2, 3}));
    EXPECT_EQ(data->getLastShopMode(true), 1);
    map->m_focusedFloor = 0;
    EXPECT_EQ(data->getLastShopTab(true), ShopTab());
    EXPECT_EQ(data->getLastShopTab(false), ShopTab());
}
