/*
 * Checks how the rules of the game are read from the gameData table, and how the chances of a
 * battle become a level and a colour. The rules begin with built-in values. A table is written to
 * disk, loaded by the plist manager and then taken over by initData, and these steps work only in
 * this order.
 */
#include "state/KivoRuleData.h"

#include <gtest/gtest.h>

#include "data/cKivoPlistManager.h"
#include "engine/Files.h"

TEST(KivoRuleData, ReplacesOnlyWhatTheTableNames) {
    auto* rules = KivoRuleData::sharedData();
    EXPECT_EQ(rules->getM_waiting_level(15), 60);
    EXPECT_EQ(rules->getM_waiting_level(16), 100);

    const std::pair<const char*, const char*> cells[] = {
        {"spot_count", "7"}, {"accident_reward", "1,2,3"}, {"love_chance", "5"}, {"DroneRowReward_01", "150"},
        {"Event_Dungeon_Cash", "10,,30"}, {"CityMerchantBuyingInfo", "100,5,2000^200"},
        {"Distpatch_Reward_Rate", "1,1.5^^2"}, {"PVP_IDLE_ANI_1_XY", "100,200^300,400"},
        {"guildorder_performcount", "4"}, {"intruder_cloth2", "3,,7"}, {"news_add_free", "false"},
        {"Second_Dragon_Level", "10,,30"}};
    std::string row;
    for (const auto& [key, text] : cells) row += std::string("<key>") + key + "</key><string>" + text + "</string>";
    engine::files::makeFolder("Plist");
    engine::files::write("Plist/gameData.plist", "<plist><array><dict>" + row + "</dict></array></plist>");
    cKivoPlistManager::GetInstance()->loadAllPlistFiles();
    rules->initData();

    EXPECT_EQ(rules->m_spot_count, 7);
    // Not named in the table, so the built-in value stays.
    EXPECT_EQ(rules->m_shopping_rate, 50);
    EXPECT_EQ(rules->m_accident_reward_exp, 1);
    // Only the first comma divides. The one in the rest, "2,3", is dropped, which makes 23.
    EXPECT_EQ(rules->m_accident_reward_gold, 23);
    EXPECT_EQ(rules->m_love_chance, (std::array{5, 0}));
    // The table holds percent: 150 becomes 1.5.
    EXPECT_FLOAT_EQ(rules->getDronOrderLv1RwdRate(), 1.5f);
    EXPECT_EQ(rules->getEventDungeonCash(), (std::vector{10, 0, 30}));
    EXPECT_EQ(rules->m_Second_Dragon_Level, (std::vector{10, 0, 30})) << "each kind of pet keeps its place";
    EXPECT_EQ(rules->m_CityMerchantBuyingInfo[0][2], 2000);
    // The second entry has one number only, and what is missing reads as -1.
    EXPECT_EQ(rules->m_CityMerchantBuyingInfo[1][2], -1);
    EXPECT_FLOAT_EQ(rules->getDisPatchValue(1), 1.5f);
    // An empty entry counts as 1, which changes nothing when multiplied.
    EXPECT_FLOAT_EQ(rules->getDisPatchValue(2), 1);
    EXPECT_EQ(rules->getPvPlobbyPos(1, 1), (Point{300, 400}));
    EXPECT_EQ(rules->getPvPlobbyPos(2, 0), (Point{100, 200}));
    EXPECT_EQ(rules->getGuildOrderCarryMax(), 4);
    EXPECT_EQ(rules->getGuildOrderCarryCash(), 5);
    // The key counts from 1 and the call from 0. An empty piece is dropped here, while in the
    // lists above it becomes 0.
    EXPECT_EQ(rules->getM_intruder_clothes(1), (std::vector{3, 7}));
}

TEST(KivoRuleData, JudgesTheChancesOfABattle) {
    const auto* rules = KivoRuleData::sharedData();
    const std::pair<int, int> levels[] = {{50, -1}, {81, 1}, {100, 2}, {150, 3}, {200, 4}};
    for (const auto& [percent, level] : levels) EXPECT_EQ(rules->getWinRateLevel(percent), level) << percent;
    EXPECT_EQ(rules->getLabelColorByRate(50), (Color{255, 0, 0, 255}));
    EXPECT_EQ(rules->getLabelColorByRate(200), (Color{24, 221, 43, 255}));
}
