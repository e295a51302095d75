/*
 * Reads the game's tuning values from a table and answers questions about them. rules() ties each
 * key to a reader, mostly one that fills a member directly, and initData hands each cell it finds
 * to the reader of its key. A key without a cell leaves its member as it was, so the members'
 * first values serve as defaults. A few readers pass their cell on to the guild or advertising
 * managers instead. The getters below turn lists into single answers, with a fallback for places
 * that the table does not fill.
 */
#include "state/KivoRuleData.h"

#include <functional>

#include "core/Cells.h"
#include "core/Format.h"
#include "core/Order.h"
#include "data/CommonDataManager.h"
#include "data/cKivoPlistManager.h"
#include "state/guild/GuildDataManager.h"
#include "state/shop/AdMobManager.h"

using R = KivoRuleData;

// A key of the table, and what its cell means.
struct KivoRuleData::Rule {
    // For cells that go straight into a member. The pointer to the member is captured and applied
    // to whichever object is being filled, so the list of rules holds no data of its own. Owner is
    // a separate parameter so that members of a base class fit too.
    template <class Member, class Owner>
    Rule(const char* key, Member Owner::*member)
        : key(key), read([member](R& rules, const char* text) {
              Member& value = rules.*member;
              // Strings and lists are emptied before reading, so that neither a default nor an
              // earlier reading stays behind. Plain numbers have no clear() and skip this.
              if constexpr (requires { value.clear(); }) value.clear();
              cells::read(text, value);
          }) {}
    // For cells with a form of their own, or with effects beyond a single member.
    Rule(const char* key, std::function<void(R&, const char*)> read) : key(key), read(std::move(read)) {}

    // Only the pointer is kept, so the key must last as long as the list; string literals do.
    const char* key;
    // One function type for both constructors, which lets all rules stand in one list.
    std::function<void(R&, const char*)> read;
};

namespace {

// The cell holds whole hundredths: 150 becomes 1.5.
float hundredths(const char* text) { return static_cast<float>(engine::toInt(text)) / 100; }

// Each number in its place: an empty piece is a 0.
std::vector<int> numbersByPlace(const char* text) {
    std::vector<int> numbers;
    for (const std::string& part : cells::partsIn(text, ',')) numbers.push_back(engine::toInt(part));
    return numbers;
}

// Takes x and y from each inner list and ignores further numbers. A list with fewer than two is
// dropped and later points move up: {10, 20}, {5}, {30, 40} give two points, with (30, 40) at
// index 1.
std::vector<Point> pointsIn(const char* text) {
    std::vector<Point> points;
    for (const auto& pair : cells::listsIn(text))
        if (pair.size() >= 2) points.push_back({static_cast<float>(pair[0]), static_cast<float>(pair[1])});
    return points;
}

// "30,100": experience and gold. Without a comma it is all gold; further commas count for nothing.
void readReward(std::string text, int& exp, int& gold) {
    // For "30,100" the first number, 30, is read before the text is cut down to "100". "30,1,000"
    // leaves "1,000", which reads as 1000 once its comma is gone. Without a comma exp is not
    // touched and keeps its value.
    if (const size_t comma = text.find(','); comma != std::string::npos) {
        exp = engine::toInt(text);
        text.erase(0, comma + 1);
    }
    std::erase(text, ',');
    gold = engine::toInt(text);
}

// "1,1.5^2,0.8" sets rate 1 to 1.5 and rate 2 to 0.8. An entry without a comma is skipped, and a
// key that comes twice keeps its last rate.
void readRates(const char* text, std::map<int, float>& rates) {
    for (const std::string& entry : cells::partsIn(text, '^'))
        if (const auto parts = cells::partsIn(entry, ','); parts.size() >= 2)
            rates[engine::toInt(parts[0])] = engine::toFloat(parts[1]);
}

}  // namespace

const std::vector<KivoRuleData::Rule>& KivoRuleData::rules() {
    // Built at the first call and shared from then on. A new value needs its member and one entry
    // here; the key must match the table's spelling exactly.
    static const std::vector<Rule> list{
        {"wait_accident", &R::m_wait_accident}, {"chance_accident", &R::m_chance_accident},
        {"gift_drop_chance", &R::m_gift_drop_chance}, {"chance_accident_table", &R::m_chance_accident_table},
        {"chair_theorem", &R::m_chair_theorem}, {"buy_bread_guest", &R::m_buy_bread_guest},
        {"spot_count", &R::m_spot_count}, {"see_dp", &R::m_see_dp}, {"buy_dp", &R::m_buy_dp},
        {"shopping_rate", &R::m_shopping_rate}, {"outside_search_time", &R::m_outside_search_time},
        {"outside_max", &R::m_outside_max}, {"outside_vehicle", &R::m_outside_vehicle},
        {"hapsung_mtrl", &R::m_hapsung_mtrl}, {"Care_MapDrop_Rate", &R::m_Care_MapDrop_Rate},
        {"Party_MapDrop_Rate", &R::m_Party_MapDrop_Rate}, {"base_selling_time", &R::m_base_selling_time},
        {"SaleTime", &R::m_getsaleTime}, {"calculation_wait", &R::m_calculation_wait},
        {"breadcomp_xp", &R::m_breadcomp_xp}, {"customer_grade", &R::m_customer_grade}, {"love", &R::m_love},
        {"waiting_level", &R::m_waiting_level}, {"SiS_visit_chance", &R::m_SiS_visit_chance},
        {"ride_theorem", &R::m_getRewardTouchRide}, {"car_minigame", &R::m_car_minigame},
        {"adddrive_rate", &R::m_adddrive_rate}, {"variance_rate", &R::m_variance_rate},
        {"intruder_min_delay", &R::m_intruder_min_delay}, {"intruder_max_delay", &R::m_intruder_max_delay},
        {"intruder_rate", &R::m_intruder_rate}, {"intruder_point", &R::m_intruder_point},
        {"intruder_stop_time", &R::m_intruder_stop_time}, {"intruder_gold", &R::m_intruder_gold},
        {"intruder_exp", &R::m_intruder_exp}, {"intruder_mtrl_rate", &R::m_intruder_mtrl_rate},
        {"intruder_reward_rate", &R::m_intruder_reward_rate}, {"intruder_max_touch", &R::m_intruder_max_touch},
        {"critic_chance", &R::m_critic_chance}, {"critic_g_gold", &R::m_critic_g_gold},
        {"critic_g_xp", &R::m_critic_g_xp}, {"critic_g_love", &R::m_critic_g_love},
        {"critic_s_gold", &R::m_critic_s_gold}, {"critic_s_xp", &R::m_critic_s_xp},
        {"critic_s_love", &R::m_critic_s_love}, {"star_buff", &R::m_star_buff},
        {"dispenser_chance", &R::m_getDispenserChance}, {"line_accident_chance", &R::m_getLineAccidentChance},
        {"line_accident_reward", &R::m_getLineAccidentReward}, {"dragon_min_level", &R::m_getM_dragonMinLv},
        {"dragon_rate", &R::m_getM_dragonRate}, {"CustomerOnStairRate", &R::m_getM_customerOnStairRate},
        {"Job_reward_rate", &R::m_getRewardRate}, {"Job_cash_reward_rate", &R::m_getRewardCashRate},
        {"drag_event_rate", &R::m_drag_event_rate}, {"drag_accident_chance", &R::m_get_iDrag_Accident_Chance},
        {"Crow_Ticket_Rate", &R::m_getM_crowTicketRate}, {"Goblin_TicketDrop_Max", &R::m_getM_goblinTicketDropMax},
        {"Goblin_TicketDrop_Rate", &R::m_getM_goblinTicketDropRate},
        {"confuse_fight_chance", &R::m_getconfuseFightRate}, {"complexity_metric", &R::m_getM_furnitueInstLimitRate},
        {"farm_complexity_metric", &R::m_getM_furnitueInstLimitRateFarm},
        {"complexity_metric_rug", &R::m_getM_rugInstLimitRatio}, {"min_respawn_ratio", &R::m_getM_minRespawnRatio},
        {"cart_choice_rate", &R::m_getCart_choice_rate}, {"noticeNPC_start", &R::m_noticeNPC_start},
        {"noticeNPC_end", &R::m_noticeNPC_end}, {"uselumoprofile", &R::m_getLumoProfileUse},
        {"resetChargingCash", &R::m_resetChargingCash}, {"limitedPeriod", &R::m_limitedPeriod},
        {"max_level", &R::m_max_level}, {"8level", &R::m_8level}, {"cash_sale_percent", &R::m_cash_sale_percent},
        {"cash_sale_start", &R::m_cash_sale_start}, {"cash_sale_end", &R::m_cash_sale_end},
        {"news_add_free", &R::m_getCashNewsAddFree}, {"dailyfurniture_start", &R::m_dailyfurniture_start},
        {"dailyfurniture_end", &R::m_dailyfurniture_end}, {"dailyfurniture_reward", &R::m_dailyfurniture_reward},
        {"Dispatch_Extend_Rate", &R::m_getExtendItemRentRewardRate}, {"inven_stackcount", &R::m_inven_stackcount},
        {"order_cooltime", &R::m_get_vecFournitureTime}, {"order_cooltime_special", &R::m_get_iFournitureTimeSp},
        {"order_cooltime_premium", &R::m_get_iFournitureTimePr},
        {"order_premium_dungeon", &R::m_getOrderPremiumOpenDungeonNum},
        {"order_cooltime_coef", &R::m_get_iFournitureCoef}, {"order_cooltime_cash", &R::m_get_iFournitureCash},
        {"order_request", &R::m_get_iMaxRequestHelp}, {"order_help", &R::m_get_iMaxHelpCount},
        {"Order_HelpCallCount", &R::m_Order_HelpCallCount},
        {"tradeslot_additional_registration", &R::m_getKioskRegCash}, {"DroneView", &R::m_getDroneView},
        {"CityMerchantLevel", &R::m_getCityMercOpenLv}, {"CityMerchant", &R::m_getCityMerchantAni},
        {"CityMerchantStandCool", &R::m_getCityMerchantResetCashData},
        {"CityMerchantRest", &R::m_getCityMercCoolTime}, {"CityMerchantLocation", &R::m_getCityMerchantLocation},
        {"PVP_amplificationRate", &R::m_getAmplificationRate},
        {"Daily_amplificationRate", &R::m_getDailyAmplification}, {"Buff_Soldier_Rate", &R::m_getEventAmplification},
        {"FShop_rate", &R::m_getFairySecretShopRate}, {"AttackMotionTime", &R::m_getBattleNormalAttackSec},
        {"Event_Dungeon_Icon", &R::m_getEventDungeonOpen}, {"Event_Dungeon_Ticket", &R::m_getEventDungeonTicket},
        {"Event_Dungeon_Buy", &R::m_getEventDungeonBuy}, {"Event_Dungeon_Level", &R::m_getDailyOpenLv},
        {"AbUpgradeFairy", &R::m_getAbUpgradeFairy}, {"AbLvUpFairy", &R::m_getAbLvUpFairy},
        {"dungeon_difficulty", &R::m_dungeon_difficulty}, {"sp_rcp_server_fix", &R::m_getSpRcpServerFix},
        {"isIllustUse", &R::m_getIsIllustUse}, {"Dispatch_Wait_Time", &R::m_getMercernaryCoolTime},
        {"Element_bonus_rate", &R::m_getElement_bonus_rate}, {"NPC_trade_regentime", &R::m_getNpcSellItemResetTime},
        {"Craft_openLv", &R::m_getCraftOpenLv}, {"PVP_IDLE_FIRE", &R::m_getM_pvpLobbyFireAni},
        {"guildorder_page", &R::m_getGuildOrderPageMax}, {"guildorder_maxpoint", &R::m_getGuildOrderMaxDef},
        {"skillup_cost", &R::m_getSkillUpCost}, {"transcend_max_level", &R::m_getLimitBreakMaxLv},
        {"transcend_great_success", &R::m_getLimitBreakGreateSuccessRate},
        {"adCoolTime", &R::m_getOrderSheetAdCoolTime}, {"adCount", &R::m_getOrderSheetAdMax},
        {"use_exp_ticket", &R::m_getUseExpTicket}, {"use_real_ticket", &R::m_getRealTicketUse},

        {"accident_reward",
         [](R& r, const char* text) { readReward(text, r.m_accident_reward_exp, r.m_accident_reward_gold); }},
        {"AdviceReward_reward1",
         [](R& r, const char* text) { readReward(text, r.m_AdviceReward_exp1, r.m_AdviceReward_gold1); }},
        {"AdviceReward_reward2",
         [](R& r, const char* text) { readReward(text, r.m_AdviceReward_exp2, r.m_AdviceReward_gold2); }},
        {"care_heart", &R::m_care_heart}, {"alba_heart", &R::m_alba_heart}, {"order_lev", &R::m_order_lev},
        {"love_chance", &R::m_love_chance}, {"car_spawn", &R::m_car_spawn},
        {"Second_Dragon_Level", [](R& r, const char* text) { r.m_Second_Dragon_Level = numbersByPlace(text); }},
        {"intruder_cloth1", [](R& r, const char* text) { r.m_intruder_cloth[0] = text; }},
        {"intruder_cloth2", [](R& r, const char* text) { r.m_intruder_cloth[1] = text; }},
        {"intruder_cloth3", [](R& r, const char* text) { r.m_intruder_cloth[2] = text; }},
        {"intruder_cloth4", [](R& r, const char* text) { r.m_intruder_cloth[3] = text; }},
        {"allCleanBonus_bonus", &R::m_allCleanBonus}, {"allCleanBonus_chance", &R::m_allCleanChance},
        {"trash_myshop", &R::m_trashAtHome}, {"trash_friend", &R::m_trashAtFriends},
        {"DroneRowReward_01", [](R& r, const char* text) { r.setDronOrderLv1RwdRate(hundredths(text)); }},
        {"DroneRowReward_02", [](R& r, const char* text) { r.setDronOrderLv2RwdRate(hundredths(text)); }},
        {"Event_Dungeon_Cash",
         [](R& r, const char* text) { r.setEventDungeonCash(numbersByPlace(text)); }},
        {"CityMerchantBuyingInfo",
         [](R& r, const char* text) {
             // Counts the records stored, not the pieces seen, so empty pieces leave no gap:
             // "a^^b" fills records 0 and 1. Records beyond the array's size are ignored.
             size_t record = 0;
             for (const std::string& part : cells::partsIn(text, '^'))
                 if (!part.empty() && record < r.m_CityMerchantBuyingInfo.size())
                     cells::read(part.c_str(), r.m_CityMerchantBuyingInfo[record++]);
         }},
        {"Distpatch_Reward_Rate", [](R& r, const char* text) { readRates(text, r.m_Distpatch_Reward_Rate); }},
        {"Character_Illust_Info",
         [](R& r, const char* text) {
             const auto parts = cells::partsIn(text, ',');
             // Position and scale change together or not at all: "10,20,0.5" sets the point (10,
             // 20) and the scale 0.5, while a shorter cell changes neither.
             if (parts.size() < 3) return;
             r.setIllustPosInfo({engine::toFloat(parts[0]), engine::toFloat(parts[1])});
             r.setIllustScaleInfo(engine::toFloat(parts[2]));
         }},
        {"PVP_IDLE_ANI_1", [](R& r, const char* text) { r.m_pvpIdleAni[0] = cells::numbersIn(text, "^"); }},
        {"PVP_IDLE_ANI_2", [](R& r, const char* text) { r.m_pvpIdleAni[1] = cells::numbersIn(text, "^"); }},
        {"PVP_IDLE_ANI_1_XY", [](R& r, const char* text) { r.m_pvpIdlePos[0] = pointsIn(text); }},
        {"PVP_IDLE_ANI_2_XY", [](R& r, const char* text) { r.m_pvpIdlePos[1] = pointsIn(text); }},
        {"PVP_IDLE_FIRE_XY",
         [](R& r, const char* text) {
             // Only the first point counts. A cell without a full pair keeps the position as it
             // was.
             if (const auto points = pointsIn(text); !points.empty()) r.setM_pvpLobbyFirePos(points[0]);
         }},
        {"guildorder_performcount",
         [](R& r, const char* text) {
             // Starts from the present values, so a place that the reading leaves alone is written
             // back unchanged.
             std::array<int, 3> values{r.getGuildOrderCarryMax(), r.getGuildOrderCarryCash(),
                                       r.getGuildOrderCarryCashLimit()};
             cells::read(text, values);
             r.setGuildOrderCarryMax(values[0]);
             r.setGuildOrderCarryCash(values[1]);
             r.setGuildOrderCarryCashLimit(values[2]);
         }},
        {"Guild",
         [](R&, const char* text) {
             const auto values = cells::numbersIn(text);
             // The three numbers go to the guild's manager and not into this object; fewer than
             // three change nothing.
             if (values.size() >= 3) GuildDataManager::getInstance()->setOpening(values[0], values[1], values[2]);
         }},
        {"adReward",
         [](R&, const char* text) {
             // The old entries are cleared before the new ones go in. Here commas part the entries
             // and ^ parts name from number, the reverse of readRates: "a^2,b^5" gives a 2 and b
             // 5.
             AdMobManager::getInstance()->clearIconNameBoxNumData();
             for (const std::string& entry : cells::partsIn(text, ','))
                 if (const auto parts = cells::partsIn(entry, '^'); parts.size() >= 2)
                     AdMobManager::getInstance()->setIconNameBoxNumData(parts[0], engine::toInt(parts[1]));
         }},
    };
    return list;
}

KivoRuleData::KivoRuleData() { setLumoProfileUse(!CommonDataManager::getInstance()->getIsLumoProfile()); }

// Made at first use and never deleted. Making it does not read the table, so until initData has
// run the getters answer from the defaults.
KivoRuleData* KivoRuleData::sharedData() {
    static KivoRuleData* const rules = new KivoRuleData;
    return rules;
}

// Fills the members from the table; without the table everything stays as it is. It can run again,
// and then overwrites the members whose cells are present.
void KivoRuleData::initData() {
    const Table* table = cKivoPlistManager::GetInstance()->table("gameData.plist");
    if (!table) return;
    // A key may stand in any row, so each row is tried against all rules. If several rows have the
    // same key, the last one wins for plain members.
    for (const QZStrDict& row : *table)
        for (const Rule& rule : rules())
            if (const char* text = row.text(rule.key)) rule.read(*this, text);
    // Reading empties the list first, so a blank cell can leave it with nothing. The default is
    // then taken from a fresh object, which keeps it written in one place only.
    if (m_waiting_level.empty()) m_waiting_level = R().m_waiting_level;
}

// Level 1 is at index 0. A level past the end of the list gets 100.
int KivoRuleData::getM_waiting_level(int level) const {
    const int* found = at(m_waiting_level, level - 1);
    return found ? *found : 100;
}
// Counts from level 1 as well, but a level without an entry gets 0.
int KivoRuleData::getM_lovedegree_reward_rate(int level) const {
    const int* found = at(m_love, level - 1);
    return found ? *found : 0;
}
// Here the index starts at 0 and is used as it is. -1 means that there is no such reward, which
// keeps it apart from a reward of 0.
int KivoRuleData::getM_dailyEvent_reward(int index) const {
    const int* found = at(m_dailyfurniture_reward, index);
    return found ? *found : -1;
}

// Slot 0 belongs to the key intruder_cloth1. The member holds the cell's text, which is split into
// numbers at each call; an unknown slot gives an empty list.
std::vector<int> KivoRuleData::getM_intruder_clothes(int slot) const {
    const std::string* text = at(m_intruder_cloth, slot);
    return text ? cells::numbersIn(*text) : std::vector<int>();
}

// The list counts only when it has exactly two entries. With one or three, even index 0 gives -1.
int KivoRuleData::getM_criticChance(int index) const {
    const int* found = m_critic_chance.size() == 2 ? at(m_critic_chance, index) : nullptr;
    return found ? *found : -1;
}

int KivoRuleData::getM_criticReward(int type) const {
    // The order is the meaning of type: 0 to 2 are gold, experience and love of the g kind, 3 to 5
    // the same of the s kind, and 6 is the star buff. So type 4 reads m_critic_s_xp. A new entry
    // belongs at the end, or the types after it would shift.
    const int rewards[] = {m_critic_g_gold, m_critic_g_xp, m_critic_g_love, m_critic_s_gold,
                           m_critic_s_xp,   m_critic_s_love, m_star_buff};
    const int* found = at(rewards, type);
    return found ? *found : 0;
}

int KivoRuleData::getM_DragAccidentRateByIndex(int index) const {
    // Like the critic chances, a list of the wrong length is ignored as a whole: unless it has
    // four entries, each index gives 0.
    const int* found = m_drag_event_rate.size() == 4 ? at(m_drag_event_rate, index) : nullptr;
    return found ? *found : 0;
}

// Layouts count from 1 and slots from 0: layout 2 with slot 0 is the first number of
// PVP_IDLE_ANI_2. An unknown layout or slot gives 0.
int KivoRuleData::getPvPlobbyAni(int layout, int slot) const {
    const auto* slots = at(m_pvpIdleAni, layout - 1);
    const int* found = slots ? at(*slots, slot) : nullptr;
    return found ? *found : 0;
}

// Numbered as in getPvPlobbyAni. A slot without a point gets a fixed place, so the caller always
// has somewhere to draw.
Point KivoRuleData::getPvPlobbyPos(int layout, int slot) const {
    const auto* slots = at(m_pvpIdlePos, layout - 1);
    const Point* found = slots ? at(*slots, slot) : nullptr;
    return found ? *found : Point{100, 200};
}

// Counts the thresholds that percent has reached, which needs them in ascending order. With 20,
// 40, 60 and 80, a rate of 50 gives 2, 20 gives 1 and 90 gives 4. Below the first threshold the
// answer is -1, not 0; 0 comes only from an empty list.
int KivoRuleData::getWinRateLevel(int percent) const {
    int level = 0;
    for (const int threshold : m_dungeon_difficulty) {
        if (percent < threshold) return level == 0 ? -1 : level;
        ++level;
    }
    return level;
}

Color KivoRuleData::getLabelColorByRate(int percent) const {
    static constexpr Color colors[] = {
        {255, 0, 0, 255}, {225, 148, 30, 255}, {242, 234, 29, 255}, {171, 242, 33, 255}, {24, 221, 43, 255}};
    // The -1 of getWinRateLevel is raised to 0 and takes the first colour, red. With four
    // thresholds, levels 1 to 4 take the other four colours up to green.
    return nearest(colors, std::max(0, getWinRateLevel(percent)));
}

// A key without a rate gets 1, which as a factor changes nothing.
float KivoRuleData::getDisPatchValue(int key) const {
    const auto found = m_Distpatch_Reward_Rate.find(key);
    return found == m_Distpatch_Reward_Rate.end() ? 1 : found->second;
}
