/*
 * Ties the columns of the level reward table to the fields of a row, and makes the shared instance
 * on the first call of getInstance(). The amounts are then read through the getters of the header.
 */
#include "data/levels/LevelRewardManager.h"

// The names on the left are keys of the plist and have to keep its mixed spelling, as in
// Customer_Party_EXP beside care_reward. The fields on the right may be renamed freely.
LevelRewardManager::LevelRewardManager()
    : TableStore("level_reward.plist", {{"level", &LevelRewardData::level},
                                        {"clean_reward_gold", &LevelRewardData::cleaning},
                                        {"allclean_reward_gold", &LevelRewardData::fullCleaning},
                                        {"intruder_reward_gold", &LevelRewardData::intruder},
                                        {"drag_accident_reward_gold", &LevelRewardData::dragAccident},
                                        {"accident_reward_gold", &LevelRewardData::accident},
                                        {"counseling_good_reward_gold", &LevelRewardData::goodCounselling},
                                        {"counseling_soso_reward_gold", &LevelRewardData::middlingCounselling},
                                        {"Customer_Party_Gold", &LevelRewardData::partyGold},
                                        {"Customer_Party_EXP", &LevelRewardData::partyExp},
                                        {"care_reward", &LevelRewardData::care},
                                        {"beer_touch", &LevelRewardData::beer}}) {}

LevelRewardManager* LevelRewardManager::getInstance() {
    static LevelRewardManager* const manager = new LevelRewardManager;
    return manager;
}
