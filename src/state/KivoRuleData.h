// The balance of the game: chances, rewards, times, limits and prices. Each has a default that a row of
// "gameData.plist" may replace; the keys there are the members' names without "m_".
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "state/KivoValue.h"

class KivoRuleData {
public:
    static KivoRuleData* sharedData();

    // Reads the table again; the shop floor does so as it is made. Keys that no row has keep their value.
    void initData();

    // --- Look-ups by level, index or kind; each answers something neutral past its list's end
    int getM_waiting_level(int level) const;                // 100 past the end
    int getM_lovedegree_reward_rate(int level) const;
    int getM_dailyEvent_reward(int index) const;            // -1 past the end
    std::vector<int> getM_intruder_clothes(int slot) const;
    int getM_criticChance(int index) const;                 // -1 without two chances
    int getM_criticReward(int type) const;  // 0 to 2 good, 3 to 5 middling: gold, experience, love; 6 buff
    int getM_DragAccidentRateByIndex(int index) const;
    int getFournitureNormalHelpMaxCount() const { return m_Order_HelpCallCount[0]; }
    int getFournitureGuildHelpMaxCount() const { return m_Order_HelpCallCount[1]; }
    int getPvPlobbyAni(int layout, int slot) const;         // layouts are 1 and 2
    Point getPvPlobbyPos(int layout, int slot) const;
    int getWinRateLevel(int percent) const;                 // how good one's chances are: -1 poor to 4
    Color getLabelColorByRate(int percent) const;
    bool getReviewUse(int index) const { return index >= 0 && index < 4 && m_reviewUse[static_cast<size_t>(index)]; }
    float getDisPatchValue(int key) const;                  // 1 without an entry

    // --- Guests, clerks, passers-by and intruders
    // Added to the current time when a guest's unexpected event or advice request starts waiting.
    int64_t m_wait_accident = 0;
    int m_chance_accident = 0;  // in percent, that a guest who looks around asks the player for something
    int m_accident_reward_exp = 0,
        m_accident_reward_gold = 0;  // experience and gold when a guest's unexpected event is settled
    int m_AdviceReward_exp1 = 0, m_AdviceReward_gold1 = 0, m_AdviceReward_exp2 = 0,
        m_AdviceReward_gold2 = 0;  // experience and gold of both kinds of advice
    int m_AdviceReward_love1 = 2;  // love degree of advice kind 1
    int m_AdviceReward_love2 = 1;  // love degree of advice kind 2
    int m_gift_drop_chance = 20;  // chance in percent of a gift when a guest asks for advice
    int m_chance_accident_table = 0;  // percent threshold read when a guest eats bread or dessert at a table
    int m_chair_theorem = 0;  // read when the player touches a sofa
    int m_buy_bread_guest = 0;
    int m_spot_count = 5;  // number of stops a guest makes
    int m_see_dp = 0;
    int m_buy_dp = 0;
    int m_shopping_rate = 50;  // chance in percent that a guest who looks around goes shopping
    // Passer-by timing: the frame step compares the passer-by counter of the player state with it.
    int m_outside_search_time = 0;
    // Passer-by limit: the frame step compares the number of passers-by with this value plus 6.
    int m_outside_max = 0;
    int m_outside_vehicle = 0;
    int m_hapsung_mtrl = 0;
    std::array<int, 2> m_care_heart{}, m_alba_heart{};
    std::array<int, 2> m_allCleanBonus{}, m_allCleanChance{};  // gold and experience for a spotless floor; percent
    std::array<int, 2> m_trashAtHome{},
        m_trashAtFriends{};       // seconds until something may lie about, and the chance in percent
    int m_Care_MapDrop_Rate = 0;  // percent threshold of a map drop when caring for a friend's furniture
    // Percent threshold of a map drop from a party balloon; the clerks' buff rate is added.
    int m_Party_MapDrop_Rate = 0;
    // Added to every sale period: the period is the ceiling of amount times getsaleTime() plus this value.
    int m_base_selling_time = 0;
    int m_calculation_wait = 0;
    int m_breadcomp_xp = 0;  // experience shown when a barista finishes a coffee, when above 0
    int m_customer_grade = 0;
    std::array<int, 2> m_love_chance{};  // clerks' wishes for affection: ticks to wait, and the chance in percent
    std::vector<int> m_love;  // love-degree reward rate by level
    // Waiting level by shop class.
    std::vector<int> m_waiting_level{0, 10, 10, 20, 20, 20, 30, 30, 30, 40, 40, 40, 60, 60, 60};
    int m_SiS_visit_chance = 0;
    int m_serveMentChance = 20;  // chance in percent that a serving barista says a line
    std::array<int, 2> m_car_spawn{50, 50};  // time between cars
    int m_car_minigame = 50;
    int m_adddrive_rate = 0;  // weight in percent of the passing-car kind choice
    float m_variance_rate = 3;  // variance of the passing-car kind choice
    int m_intruder_min_delay = 0;  // shortest wait before the next intruder
    int m_intruder_max_delay = 0;  // longest wait before the next intruder
    int m_intruder_rate = 0;  // chance of an intruder when the wait ends
    int m_intruder_point = 0;  // number of stops an intruder makes
    int m_intruder_stop_time = 0;  // stop time of intruders and salesmen
    int m_intruder_gold = 0;  // gold for catching an intruder; also read by the customer-fight balloon
    int m_intruder_exp = 0;  // intruder experience value
    int m_intruder_mtrl_rate = 0;  // intruder material rate
    std::string m_intruder_reward_rate;  // three comma-separated reward rates read by the intruder popup
    int m_intruder_max_touch = 0;  // taps needed in the intruder popup and the customer-fight balloon
    std::array<std::string, 4> m_intruder_cloth;  // costumes of each intruder, separated by commas
    std::vector<int> m_critic_chance;  // the two critic chances
    int m_critic_g_gold = 0;  // critic reward type 0
    int m_critic_g_xp = 0;  // critic reward type 1
    int m_critic_g_love = 0;  // critic reward type 2
    int m_critic_s_gold = 0;  // critic reward type 3
    int m_critic_s_xp = 0;  // critic reward type 4
    int m_critic_s_love = 0;  // critic reward type 5
    int m_star_buff = 0;  // critic reward type 6
    std::vector<int> m_drag_event_rate;  // the four drag-event rates
    // First day of the notice character as YYMMDD; the scene appends "000000" and reads it as a date-time.
    int m_noticeNPC_start = 0;
    int m_noticeNPC_end = 0;  // last day of the notice character, same form

    // --- Offers, orders, trade and battle
    // Full amount of the consumption-bonus gauge; the gauge width is scaled by the amount spent over this value.
    int m_resetChargingCash = 0;
    int m_limitedPeriod = 0;
    int m_max_level = 1000;  // highest player level; copied into the player state when the game-init answer arrives
    int m_8level = 0;
    // Number in the sale banner image "UI_Resources_Q/Image_Shop_cash/Shop_text_%d.png".
    int m_cash_sale_percent = 0;
    int m_cash_sale_start = 0;  // first day of the cash-back sale as YYMMDD; below 1 means no sale
    int m_cash_sale_end = 0;  // last day of the cash-back sale, same form
    int m_dailyfurniture_start = 0;
    int m_dailyfurniture_end = 0;
    std::vector<int> m_dailyfurniture_reward;  // daily event rewards by index
    std::array<int, 2> m_order_lev{7, 13};
    std::vector<int> m_inven_stackcount;  // stack counts copied by the material inventory entries
    std::array<int, 2> m_Order_HelpCallCount{3, 1};  // normal and guild help maximum
    // Offers to hire the merchant; the third number is the price.
    std::array<std::array<int, 3>, 3> m_CityMerchantBuyingInfo{{{-1, -1, -1}, {-1, -1, -1}, {-1, -1, -1}}};
    std::vector<int> m_Second_Dragon_Level;  // level limit by kind of pet, from kind 1 on
    // Difficulty thresholds in percent of the monsters' battle power.
    std::vector<int> m_dungeon_difficulty = {81, 95, 140, 180};
    // Idle animation of each deck slot, for both layouts of the arena's lobby.
    std::array<std::vector<int>, 2> m_pvpIdleAni;
    std::array<std::vector<Point>, 2> m_pvpIdlePos;  // and where each one stands
    std::map<int, float> m_Distpatch_Reward_Rate;  // factor of a rental's reward
    std::array<bool, 4> m_reviewUse{false, true, true, true};  // review prompt switches

    KIVO_VALUE(int, getsaleTime, setsaleTime, -1)  // factor of the sale period
    KIVO_VALUE(int, getRewardTouchRide, setRewardTouchRide, 5)  // reward shown when the player touches a rider
    KIVO_VALUE(int, getDispenserChance, setDispenserChance, 10)
    // Accident chance of a passer-by waiting in line.
    KIVO_VALUE(int, getLineAccidentChance, setLineAccidentChance, 10)
    KIVO_VALUE(int, getLineAccidentReward, setLineAccidentReward, 5)  // reward for touching a line accident
    KIVO_VALUE(int, getM_dragonMinLv, setM_dragonMinLv, 5)
    KIVO_VALUE(int, getM_dragonRate, setM_dragonRate, 10)
    // Chance that a guest takes the stairs to another floor.
    KIVO_VALUE(int, getM_customerOnStairRate, setM_customerOnStairRate, 10)
    KIVO_VALUE(int, getRewardRate, setRewardRate, 10)  // part-timer gold and experience reward rate
    KIVO_VALUE(int, getRewardCashRate, setRewardCashRate, 20)  // part-timer cash reward rate
    // Chance in percent of an accident after a guest's check.
    KIVO_VALUE(int, get_iDrag_Accident_Chance, set_iDrag_Accident_Chance, 0)
    KIVO_VALUE(int, getM_crowTicketRate, setM_crowTicketRate, 0)  // ticket chance when dirt is cleaned away
    // Most action-point drops in one intruder popup.
    KIVO_VALUE(int, getM_goblinTicketDropMax, setM_goblinTicketDropMax, 0)
    // Chance in percent of an action-point drop on a tap in the intruder popup.
    KIVO_VALUE(int, getM_goblinTicketDropRate, setM_goblinTicketDropRate, 0)
    // Chance of a fight when guests play cards or arm-wrestle.
    KIVO_VALUE(int, getconfuseFightRate, setconfuseFightRate, 20)
    // Furniture capacity by shop complexity.
    KIVO_VALUE(int, getM_furnitueInstLimitRate, setM_furnitueInstLimitRate, 50)
    KIVO_VALUE(int, getM_furnitueInstLimitRateFarm, setM_furnitueInstLimitRateFarm, 50)  // the same on the farm
    KIVO_VALUE(int, getM_rugInstLimitRatio, setM_rugInstLimitRatio, 50)  // the same for rugs
    KIVO_VALUE(int, getM_minRespawnRatio, setM_minRespawnRatio, 200)
    KIVO_VALUE(int, getCart_choice_rate, setCart_choice_rate, 50)  // chance that a guest takes a cart

    KIVO_VALUE(bool, getLumoProfileUse, setLumoProfileUse, false)  // messenger-platform profile switch
    KIVO_VALUE(bool, getCashNewsAddFree, setCashNewsAddFree, false)  // whether an advertisement in the kiosk is free
    // Extended item-rent reward rate, read when a mercenary rental reward is taken from the order-sheet data.
    KIVO_VALUE(int, getExtendItemRentRewardRate, setExtendItemRentRewardRate, 30)
    KIVO_VALUE(std::vector<int>, get_vecFournitureTime, set_vecFournitureTime, {})  // supply-order cool-down times
    KIVO_VALUE(int, get_iFournitureTimeSp, set_iFournitureTimeSp, -1)  // cool-down of a drone order
    KIVO_VALUE(int, get_iFournitureTimePr, set_iFournitureTimePr, -1)  // cool-down of a premium order
    // Dungeon whose clearing opens premium orders.
    KIVO_VALUE(int, getOrderPremiumOpenDungeonNum, setOrderPremiumOpenDungeonNum, 299)
    // Cool-down reset factor of the order board and the laboratory.
    KIVO_VALUE(int, get_iFournitureCoef, set_iFournitureCoef, -1)
    KIVO_VALUE(int, get_iFournitureCash, set_iFournitureCash, -1)  // cash of a cool-down reset
    KIVO_VALUE(int, get_iMaxRequestHelp, set_iMaxRequestHelp, -1)  // most help requests
    KIVO_VALUE(int, get_iMaxHelpCount, set_iMaxHelpCount, -1)  // most helps (supply orders, friend shop)
    KIVO_VALUE(int, getKioskRegCash, setKioskRegCash, 1)  // cash for one more kiosk trade slot
    KIVO_VALUE(float, getDronOrderLv1RwdRate, setDronOrderLv1RwdRate, 0)  // reward rate of a level-1 drone order
    KIVO_VALUE(float, getDronOrderLv2RwdRate, setDronOrderLv2RwdRate, 0)  // reward rate of a level-2 drone order
    KIVO_VALUE(int, getDroneView, setDroneView, 1)
    KIVO_VALUE(int, getCityMercOpenLv, setCityMercOpenLv, 7)  // level that opens the city merchant
    KIVO_VALUE(std::vector<int>, getCityMerchantAni, setCityMerchantAni, {})  // merchant animations
    // Cash values of a merchant reset.
    KIVO_VALUE(std::vector<int>, getCityMerchantResetCashData, setCityMerchantResetCashData, {})
    KIVO_VALUE(std::vector<int>, getCityMercCoolTime, setCityMercCoolTime, {})  // merchant cool-down times
    KIVO_VALUE(std::vector<int>, getCityMerchantLocation, setCityMerchantLocation, {})  // merchant locations
    // Arena battle amplification; the arena stage reads the text as a real number.
    KIVO_VALUE(std::string, getAmplificationRate, setAmplificationRate, "0")
    KIVO_VALUE(std::string, getDailyAmplification, setDailyAmplification, "0")  // element rates of the daily dungeon
    KIVO_VALUE(std::string, getEventAmplification, setEventAmplification, "0")  // element rates of the event dungeon
    KIVO_VALUE(std::string, getFairySecretShopRate, setFairySecretShopRate, "0")  // rates of the fairy secret shop
    // Seconds of a normal attack in daily-dungeon battles.
    KIVO_VALUE(int, getBattleNormalAttackSec, setBattleNormalAttackSec, 1)
    // Whether the event dungeon is open (world-map icon, dungeon groups).
    KIVO_VALUE(int, getEventDungeonOpen, setEventDungeonOpen, 0)
    KIVO_VALUE(int, getEventDungeonTicket, setEventDungeonTicket, 0)  // event dungeon tickets
    KIVO_VALUE(int, getEventDungeonBuy, setEventDungeonBuy, 0)  // event dungeon ticket purchases
    // Cash prices of event dungeon tickets.
    KIVO_VALUE(std::vector<int>, getEventDungeonCash, setEventDungeonCash, {})
    KIVO_VALUE(int, getDailyOpenLv, setDailyOpenLv, 8)  // level that opens the daily dungeon
    KIVO_VALUE(int, getAbUpgradeFairy, setAbUpgradeFairy, -1)  // fairy cost of a mercenary upgrade
    KIVO_VALUE(int, getAbLvUpFairy, setAbLvUpFairy, -1)  // fairy cost of a mercenary level-up
    // Special-recipe switch read by the special-recipe furniture and its quick-make popup.
    KIVO_VALUE(int, getSpRcpServerFix, setSpRcpServerFix, 0)
    // Whether story and tutorial dialogues show a character illustration.
    KIVO_VALUE(bool, getIsIllustUse, setIsIllustUse, false)
    // Seconds a mercenary rental or dispatch waits, compared with the server clock of the player state.
    KIVO_VALUE(int64_t, getMercernaryCoolTime, setMercernaryCoolTime, 43200)
    KIVO_VALUE(int, getElement_bonus_rate, setElement_bonus_rate, 10)  // element bonus shown by the upgrade screen
    // Seconds after which the kiosk's NPC goods are renewed, counted from their last renewal on the server clock.
    KIVO_VALUE(int64_t, getNpcSellItemResetTime, setNpcSellItemResetTime, 14400)
    KIVO_VALUE(int, getCraftOpenLv, setCraftOpenLv, 25)  // level that opens crafting
    KIVO_VALUE(int, getM_pvpLobbyFireAni, setM_pvpLobbyFireAni, 0)  // arena lobby fire animation
    KIVO_VALUE(Point, getM_pvpLobbyFirePos, setM_pvpLobbyFirePos, {111, 111})  // position of that fire
    KIVO_VALUE(int, getGuildOrderPageMax, setGuildOrderPageMax, 6)  // pages of the guild order sheet
    KIVO_VALUE(int, getGuildOrderMaxDef, setGuildOrderMaxDef, 6000)  // guild order points limit
    KIVO_VALUE(int, getGuildOrderCarryCnt, setGuildOrderCarryCnt, -1)  // carry count received with the guild orders
    KIVO_VALUE(int, getSkillUpCost, setSkillUpCost, 300000)  // mercenary skill level-up cost
    KIVO_VALUE(int, getLimitBreakMinGrade, setLimitBreakMinGrade, 3)  // lowest grade that may break the limit
    KIVO_VALUE(int, getLimitBreakMaxLv, setLimitBreakMaxLv, 0)  // highest limit-break level
    // Great-success rate of a limit break.
    KIVO_VALUE(int, getLimitBreakGreateSuccessRate, setLimitBreakGreateSuccessRate, 0)
    // Seconds between rewarded ads on the order sheet.
    KIVO_VALUE(int, getOrderSheetAdCoolTime, setOrderSheetAdCoolTime, 60)
    KIVO_VALUE(int, getOrderSheetAdMax, setOrderSheetAdMax, 3)  // most rewarded ads on the order sheet
    KIVO_VALUE(int, getPostAdCoolTime, setPostAdCoolTime, 60)  // seconds between rewarded ads in the post box
    KIVO_VALUE(int, getPostAdMax, setPostAdMax, 3)  // most rewarded ads in the post box
    KIVO_VALUE(bool, getRealTicketUse, setRealTicketUse, false)
    KIVO_VALUE(int, getUseExpTicket, setUseExpTicket, 0)
    KIVO_VALUE(int, getGuildOrderCarryMax, setGuildOrderCarryMax, 3)  // guild orders carried at once
    KIVO_VALUE(int, getGuildOrderCarryCash, setGuildOrderCarryCash, 5)  // cash for one more
    KIVO_VALUE(int, getGuildOrderCarryCashLimit, setGuildOrderCarryCashLimit, 25)
    KIVO_VALUE(Point, getIllustPosInfo, setIllustPosInfo, {0, 0})  // of that illustration
    KIVO_VALUE(float, getIllustScaleInfo, setIllustScaleInfo, 1)

    struct Rule;
    static const std::vector<Rule>& rules();
    KivoRuleData();
};
