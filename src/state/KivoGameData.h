// The player, as this device knows him: identity, money, level, clock, the shop's floors, counters, and the small flags
// that screens leave for one another. Only what was earned and not yet reported is kept on disk; all else comes from
// the server's answers or from the session itself.
#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "core/Engine.h"
#include "engine/Value.h"
#include "state/KivoValue.h"

namespace engine {
class Array;
}  // namespace engine

struct tFriendInfo;

// Floors are numbered -1 (basement), 0, 1 and 2.
inline constexpr int kLowestFloor = -1, kHighestFloor = 2;
inline constexpr int kFloors = kHighestFloor - kLowestFloor + 1;

enum MATERIAL_KIND { kMaterialKinds = 6 };

// A value for each floor. A number that is no floor stands for the one nearest to it.
template <class T>
class PerFloor {
public:
    PerFloor() = default;
    explicit PerFloor(const T& all) { m_values.fill(all); }
    explicit PerFloor(const std::array<T, kFloors>& fromTheLowest) : m_values(fromTheLowest) {}
    T& operator[](int floor) { return m_values[place(floor)]; }
    const T& operator[](int floor) const { return m_values[place(floor)]; }

private:
    static size_t place(int floor) {
        return static_cast<size_t>(std::clamp(floor, kLowestFloor, kHighestFloor) - kLowestFloor);
    }
    std::array<T, kFloors> m_values{};
};

// What was earned on the floor and must still be reported.
struct SaveActivity {
    int gold = 0, exp = 0, hearts = 0, fourth = 0;
    SaveActivity operator+(const SaveActivity& o) const {
        return {gold + o.gold, exp + o.exp, hearts + o.hearts, fourth + o.fourth};
    }
    bool operator==(const SaveActivity&) const = default;
};

// What was earned at once and is reported by itself: the items are pairs of id and count.
struct ActivityReport {
    int64_t gold = 0, exp = 0, hearts = 0;
    engine::Value items;
};

// Goods that one player orders from another's shop.
struct ShopOrder {
    int id = 0, state = 0, from = 0, to = 0;
    int license = 0, count = 0, gold = 0, exp = 0, confirmed = 0, orderPoints = 0, receivePoints = 0;
    std::string makingSince, makingType, nickname, siteId;
};

// A drag over the fields of the farm: a task to be planted, or -1 for a harvest.
struct FarmDrag {
    int task = -1;
    std::vector<int> fields;   // server keys, in the order passed
    int lastField = -1;        // object id of the field that the crop was dragged over last
    int lastWorker = -1;       // character index of the farm worker who was harvested last
    Ptr<Sprite> icon, background;
};

// A level that a mercenary reached in the last battle.
struct MercenaryLevelUp {
    int index = 0, level = 0, exp = 0;
};

// The tab path that the decoration shop reports.
struct ShopTab {
    int first = 0, second = 0, third = 0;
    bool operator==(const ShopTab&) const = default;
};

// Values of one login. All of them start anew when the player leaves for the title.
class PlayerValues {
    // --- Values with nothing but a getter and a setter
    // State of the friend-initialisation answer, read by its handler.
    KIVO_VALUE(int, getfinitCallBackUser, setfinitCallBackUser, 0)
    KIVO_VALUE(int, getGuideTutorialStep, setGuideTutorialStep, 0)  // guided-tutorial step reached
    KIVO_VALUE(int, getEpisodeStep, setEpisodeStep, 0)  // current story episode
    // Step within the episode; both go out with the story-step request.
    KIVO_VALUE(int, getStoryStep, setStoryStep, 0)
    KIVO_VALUE(int, getm_ShopGrade, setm_ShopGrade, 0)  // shop grade
    KIVO_VALUE(bool, get_NoPathToCounter, set_NoPathToCounter, false)  // no walkable path to the counter
    KIVO_VALUE(bool, getIsMonthSale, setIsMonthSale, false)  // monthly sale running
    KIVO_VALUE(bool, getIsDailySale, setIsDailySale, false)  // daily sale offer open
    KIVO_VALUE(int, getMonthSaleState, setMonthSaleState, 0)  // monthly sale state
    KIVO_VALUE(int, getDailyItem, setDailyItem, 0)  // daily sale product, sent with a cash purchase
    KIVO_VALUE(int, getDailyCash, setDailyCash, 0)  // daily sale amount, sent with a cash purchase
    KIVO_VALUE(int, getMonthSaleRewardGold, setMonthSaleRewardGold, 0)  // monthly sale gold reward
    KIVO_VALUE(int, getMonthSaleRewardKey, setMonthSaleRewardKey, 0)  // monthly sale key reward
    // A finished training reward is waiting.
    KIVO_VALUE(bool, getFinishTrainingReward, setFinishTrainingReward, false)
    KIVO_VALUE(std::string, getGiftFriend, setGiftFriend, "0")  // the friend who receives a gift purchase
    KIVO_VALUE(bool, getIsShowNoticeNPC, setIsShowNoticeNPC, false)  // the notice NPC was shown
    KIVO_VALUE(bool, getIsShowCashback, setIsShowCashback, false)  // cash-back offer visible
    KIVO_VALUE(bool, get_StateFirstBuy, set_StateFirstBuy, false)  // a first purchase was made
    // The running purchase is the first-purchase offer.
    KIVO_VALUE(bool, get_SelectFirstBuy, set_SelectFirstBuy, false)
    KIVO_VALUE(bool, get_IsCheckDailyBonus, set_IsCheckDailyBonus, false)  // joined-days check answered
    KIVO_VALUE(int, get_TrainingRequestMax, set_TrainingRequestMax, 10)  // maximum training requests
    KIVO_VALUE(int, getRecentOpenDeliveryZone, setRecentOpenDeliveryZone, 0)  // most recently opened delivery zone
    KIVO_VALUE(int, getDayRank, setDayRank, -1)  // daily rank
    KIVO_VALUE(int, getWeekRank, setWeekRank, -1)  // weekly rank
    KIVO_VALUE(bool, getIsRivalRankRequest, setIsRivalRankRequest, false)  // rival ranking requested
    KIVO_VALUE(int, getm_iMonthlyRemain, setm_iMonthlyRemain, 0)  // days left of the monthly cash product
    KIVO_VALUE(bool, getm_bMonthlyCashReceived, setm_bMonthlyCashReceived, false)  // today's monthly cash received
    // The monthly cash product is being bought.
    KIVO_VALUE(bool, getm_bSelectMonthlyCash, setm_bSelectMonthlyCash, false)
    KIVO_VALUE(int, getm_bConsumeBonusLock, setm_bConsumeBonusLock, 0)  // lock state of the consumption bonus
    KIVO_VALUE(bool, getAlertRecommender, setAlertRecommender, false)  // recommender alert shown
    KIVO_VALUE(bool, getIsPromotionReward, setIsPromotionReward, false)  // promotion reward waiting
    KIVO_VALUE(bool, getRequestFB, setRequestFB, false)  // social-network request made
    KIVO_VALUE(int, get_iCashierIndex, set_iCashierIndex, -1)  // character registered as cashier
    KIVO_VALUE(int, getUserTotFloor, setUserTotFloor, 1)  // number of floors the shop has
    KIVO_VALUE(uint8_t, getInWallOpacity, setInWallOpacity, 255)  // opacity of inner walls
    KIVO_VALUE(bool, getCharacTouch, setCharacTouch, false)  // a character is under the finger
    KIVO_VALUE(bool, getCharacDrag, setCharacDrag, false)  // a character is being dragged
    KIVO_VALUE(int, getCurSelcharac, setCurSelcharac, 0)  // selected character
    KIVO_VALUE(int64_t, getFriendGameID, setFriendGameID, 0)  // game id of the visited friend
    KIVO_VALUE(int, getAlbaCount, setAlbaCount, 0)  // part-time workers
    // The title scene is entered again from the shop.
    KIVO_VALUE(bool, getIsReturnMenuScene, setIsReturnMenuScene, false)
    KIVO_VALUE(int, get_iMtrlOrderBoxCount, set_iMtrlOrderBoxCount, -1)  // material-order slots owned
    KIVO_VALUE(int, get_iMtrlOrderGrade, set_iMtrlOrderGrade, -1)  // material-order grade
    KIVO_VALUE(int, get_iInventoryGrade, set_iInventoryGrade, -1)  // inventory extension grade
    KIVO_VALUE(int, get_iFournitureRequestCount, set_iFournitureRequestCount, -1)  // order-event requests
    KIVO_VALUE(int, get_iFournitureRemainHelp, set_iFournitureRemainHelp, -1)  // order-event helps left
    KIVO_VALUE(int, getCouponResult, setCouponResult, 0)  // the server's last word about a coupon
    KIVO_VALUE(int, getFame, setFame, 0)  // fame
    KIVO_VALUE(int, getDungeonOpenPop, setDungeonOpenPop, -1)  // dungeon-opening popup to show after a battle
    KIVO_VALUE(int, getEquipInventoryGrade, setEquipInventoryGrade, -1)  // equipment-inventory extension grade
    KIVO_VALUE(int, getM_friendCareTouchCnt, setM_friendCareTouchCnt, 0)  // friend-care taps
    KIVO_VALUE(int, getM_orderBoardObjId, setM_orderBoardObjId, 0)  // furniture id of the order board
    // Time gathered toward the next mercenary visitor.
    KIVO_VALUE(double, getM_lastMercenaryAddedTime, setM_lastMercenaryAddedTime, 0)
    KIVO_VALUE(bool, getM_bTrainingCreateMode, setM_bTrainingCreateMode, false)  // training-creation mode
    KIVO_VALUE(int64_t, getLastApGetTime, setLastApGetTime, 0)  // clock second of the last action-point grant
    KIVO_VALUE(int, getArenaActionPoint, setArenaActionPoint, 0)  // arena action points
    KIVO_VALUE(int64_t, getArenaApChargeTime, setArenaApChargeTime, 0)  // arena action-point charge time
    KIVO_VALUE(int, getArenaHonorMedal, setArenaHonorMedal, 0)  // arena honour medals
    // Map shown: 1 the shop, 2 the farm (the area button switches to 3 minus the value).
    KIVO_VALUE(int, getM_mapArea, setM_mapArea, 1)
    KIVO_VALUE(int, getM_farmLevel, setM_farmLevel, 0)  // farm extension level
    KIVO_VALUE(int, getM_farmSize, setM_farmSize, 0)  // farm size
    KIVO_VALUE(bool, getM_bClerkCreate, setM_bClerkCreate, false)  // clerks have been created on the map
    KIVO_VALUE(bool, getGuideTutorialBlock, setGuideTutorialBlock, false)  // the guided tutorial blocks touches
    KIVO_VALUE(bool, getIsPermissionCheck, setIsPermissionCheck, false)  // host permission check answered
    KIVO_VALUE(bool, getLowQualityMode, setLowQualityMode, false)  // low-quality drawing
    KIVO_VALUE(bool, getIsNotch, setIsNotch, false)  // the screen has a notch; HUD layouts shift
    KIVO_VALUE(bool, getIsSimulrator, setIsSimulrator, false)  // running on an emulator
    KIVO_VALUE(std::string, getLoginType, setLoginType, {})  // how the player logged in
    // Which content-server root is used (set from the server information).
    KIVO_VALUE(int, getCDN_NUMBER, setCDN_NUMBER, 0)
    KIVO_VALUE(bool, getLastFloorCallBack, setLastFloorCallBack, false)  // last-floor answer received

public:
    // --- Values that other rooms read and write as they are
    std::string cipherKey, cipherVector;       // of the text cipher; from the answer to "init"
    bool visitsFriend = false;                 // a friend's shop is shown; ask `isVisiting()`
    int64_t visitedFriendNumber = 0;           // member number of the friend whose shop is being visited
    bool sceneChangePending = false;           // the floor's loop changes the shop and clears it
    int backgroundBonusGold = 0, backgroundBonusExp = 0;
    int eventNoticeState = 0;
    bool foregroundLock = false;               // the application has just come back
    bool decoPlacement = false;                // a piece bought there is being placed
    std::string purchaseProduct = "0";         // that the player is buying in the store; "0": none
    float purchasePrice = 0;
    int todayVisitors = 0;
    std::string visitedShopId;                 // user id of the shop that was asked about last
    int clockRequest = 0;                      // number of the one whose answer has told the time last
    bool replyError = false;                   // a reply was cut short
    int saveSyncMarker = 0;
    int saveActivityCount = 0, saveActivityBatch = 0;
    SaveActivity pending;                      // earned since the last report
    SaveActivity deferred;                     // earned while a report is under way
    bool recordsActivity = true;               // false while a report is under way
    std::vector<ActivityReport> unsentReports;
    std::vector<ShopOrder> ordersSent, ordersReceived;
    std::vector<engine::ValueMap> letters;     // of the guest book
    std::map<int64_t, std::string> friendVisits;  // by member number: when the player was there the last time
    int64_t clockOffset = 0;                   // seconds; see KivoGameData::MakeTotalSec
    int sceneSeconds[2] = {0, 0};              // rise every second; the floor reads and resets them
    bool speechWindowActive = true;            // while it is, no character starts a new bubble
    bool askLoveActive = false;
    int askLoveSeconds = 0;
    int maximumLevel = 1000;
    int backgroundGold = 0, backgroundExp = 0;
    int friendLevel = 1;
    float popularity = 5, friendPopularity = 0;
    std::vector<int> openFloors;
    bool usesBinaryResource = false;
    int dailyBonusCombo = 1;

protected:
    std::string m_originalUserID, m_sesskey, m_valueDB, m_loginKey, m_eventPromotionUrl, m_freeItemString,
        m_lastVisitDate;
    int64_t m_userID = -1;
    bool m_hasUserID = false;
    std::vector<bool> m_pushOptions = std::vector<bool>(7, true);
    int m_isDevServer = -1;                    // -1: not asked yet

    int64_t m_gold = 0, m_exp = 0, m_lastAddAPtime = 0;
    int m_cash = 0, m_level = 1, m_AP = 0, m_APlimit = 1, m_SP = 0;

    std::string m_todayDate, m_sYYMMDD;        // YYMMDDhhmmss, YYMMDD
    int64_t m_totalSecond = 0, m_serverTimeTicks = 0, m_trainingTicks = 0, m_actionPointTicks = 0;
    float m_tickFraction = 0;
    bool m_timerRunning = false;
    int m_speechSeconds = 0, m_speechLimit = 30;
    int64_t m_lastTouch = 0;                   // milliseconds
    int64_t m_amountNoticeTime = 30000;        // seconds

    std::array<int, kMaterialKinds> m_mtrl{}, m_mtrlLimit{}, m_mtrlReserve{};
    int m_usedSlots = -1, m_emptySlots = -1, m_maxSlots = -1;
    PerFloor<int> m_shopLevel{{1, 0, 0, 0}}, m_shopSizeX, m_shopSizeY, m_decoPoint, m_createClientTime{20},
        m_baseCustomer{1};
    PerFloor<double> m_lastPlayerAdded;
    int m_farmDecoPoint = 0;
    std::vector<MercenaryLevelUp> m_mercLevelups;
    enum ShopMemory { kGroundFloor, kOtherFloors, kFarm, kShopMemories };
    std::array<ShopTab, kShopMemories> m_lastShopTab{};
    std::array<int, kShopMemories> m_lastShopMode{};

    int64_t m_remainWing = 0;
    int m_socialHearts = 0, m_npcGifts = 0, m_selectGold = 0, m_fitemCode = 0,
        m_bpOrderTime = 0, m_cityLevel = 0, m_dpGameLevel = 1, m_shopExtendLv = 1, m_shopRank = 0;
    unsigned m_remainAdCnt = 0;
    std::pair<int, int> m_dpRecipe{-1, -1};
    bool m_touching = false, m_uiHideMove = false;
    std::shared_ptr<tFriendInfo> m_recommender;
    Ptr<engine::Array> m_messengerFriends;
    std::shared_ptr<FarmDrag> m_farmDrag;
};

class KivoGameData : public Ref, public PlayerValues {
public:
    static KivoGameData* sharedData();

    // Everything back to its first value: for the way back to the title.
    static void removesharedData();

    // --- Who is playing. User id, session key and database number can be set once per login.
    void setUserID(const std::string& text);
    int64_t userID() const { return m_userID; }              // -1 before the login
    bool isMine(int64_t id) const;
    const std::string& getM_originalUserID() const { return m_originalUserID; }
    void setM_originalUserID(const std::string& id) { m_originalUserID = id; }
    void setSesskey(const std::string& key);
    const std::string& getSesskey() const { return m_sesskey; }
    void setValueDB(const std::string& number);
    const std::string& getValueDB() const { return m_valueDB; }
    void setLoginKey(const std::string& key) { m_loginKey = key; }
    const std::string& getLoginKey() const { return m_loginKey; }
    void setM_strEventPromotionUrl(const std::string& url) { m_eventPromotionUrl = url; }
    const std::string& getM_strEventPromotionUrl() const { return m_eventPromotionUrl; }
    void setM_getFreeItemString(const std::string& text) { m_freeItemString = text; }
    const std::string& getM_getFreeItemString() const { return m_freeItemString; }
    void setM_strLastVisitDate(const std::string& date) { m_lastVisitDate = date; }
    const std::string& getM_strLastVisitDate() const { return m_lastVisitDate; }
    void setM_Recommender(tFriendInfo* record);              // takes it over
    tFriendInfo* getM_Recommender() const { return m_recommender.get(); }
    bool getPushOption(int index) const;                     // true for one that does not exist
    void setPushOption(int index, bool on);
    bool isDevServer();
    bool getUseBinaryResource() const { return usesBinaryResource; }
    bool getUseVoice() const { return false; }
    bool getIsKoreaBuild() const { return false; }

    // --- Money, experience, level and action points. Reducing never goes below 0.
    int64_t getM_gold() const { return m_gold; }
    void setGold(int64_t gold) { m_gold = gold; }
    void addGold(int64_t amount) { m_gold += amount; }
    void reduceGold(int64_t amount);
    int getM_cash() const { return m_cash; }
    void setCash(int cash) { m_cash = cash; }
    void addCash(int amount) { m_cash += amount; }
    void reduceCash(int amount);
    int64_t getM_Exp() const { return m_exp; }
    void setEXP(int64_t exp);                                // may gain one level
    void addEXP(int64_t amount);
    int getM_level() const { return m_level; }
    void setM_level(int level);
    int getM_FriendLevel() const { return friendLevel; }
    bool amIMaxLevel() const { return maximumLevel <= m_level; }
    void LevelUp();
    int getM_AP() const { return m_AP; }
    void setM_AP(int points) { m_AP = points; }
    int getM_APlimit() const { return m_APlimit; }
    int64_t getM_lastAddAPtime() const { return m_lastAddAPtime; }
    void setM_lastAddAPtime(int64_t time) { m_lastAddAPtime = time; }
    int getM_SP() const { return m_SP; }
    void setM_SP(int points) { m_SP = points; }
    int getM_BGoundGold() const { return backgroundGold; }
    int getM_BGoundExp() const { return backgroundExp; }

    // --- Fixed tables by level or index. An index past the end answers the last entry, a negative one the first.
    static int getExchangeRate(int level);
    static int getMachineLimit(int level);
    static int getLevelMachine(int limit);                   // the first level at which the limit grows past it
    static int getLevelMannequin(int index);
    static int getClerkLimit(int level);
    static int getLevelClerk(int index);
    static int getDressRoomLimit(int level);
    static int getLevelDressRoom(int limit);
    static int getHangerLimit(int level);
    static int getLevelHanger(int limit);
    static int getAmountLimitBase(int level);
    static int getAddAPWaitTime(int level);                  // milliseconds
    static int getPopularityMax(int level);
    static int getCreateClientTimeBase(int level);           // milliseconds
    static int getFitemPrice(int index);
    static int getLevelUpPopupState(int level);              // a bit for each thing that the level unlocks
    static int shopCityLevel(int index);
    static int getTotalAPLimitWithLevel(int level);
    static int getDPGameLevelExpTable(int level);
    static int getDPGameRewardExp(int level);
    static int getDPGameRewardGold(int level);
    static int getAllCleanReward(int level);
    static int getAllCleanGoldReward(int level);
    static int getOrderManageTime(int step);
    static int getOrderManageViral(int kind, int step);
    static int getOrderManageCashViral(int kind, int step);
    static int getCabinetLimit(int level) { return 0; }
    static float uiActionTime() { return 0.5f; }             // seconds; every slide of the HUD

    // --- The server's clock, which this counts on by itself between two answers
    void setM_todayDate(const std::string& text) { m_todayDate = text; }     // YYMMDDhhmmss
    const std::string& getM_todayDate() const { return m_todayDate; }
    std::string& getM_sYYMMDD() { return m_sYYMMDD; }
    int today() const;                         // of the server: YYMMDD; 0 before it has told the time
    void MakeTotalSec();                                     // sets the clock from the server's date text
    int64_t get_totalsecond() const { return m_totalSecond; }
    void CreateGameTimer();
    void DeleteGameTimer();
    void UpdateServerSec(float seconds);
    void checkLastGetAPTime();
    int get_DayOfWeek() const;                               // 1 is Sunday
    static int total_days(int year, int month, int day);     // 1 January of year 1 is day 1
    static int getDateDiff(const std::string& first, const std::string& second);  // YYMMDD each
    void CreateMentTimer();
    void CreateAskLoveTimer();
    void setTouchTheLastTime();
    int64_t getTouchTheLastTime() const { return m_lastTouch; }
    bool checkTouchTheLastTime() const;                      // nobody has touched the floor for a while
    void controlAmountNotice();

    // --- Materials, inventory and floors
    int getM_MTRL(int kind) const { return m_mtrl[material(kind)]; }
    void setM_MTRL(int kind, int value) { m_mtrl[material(kind)] = value; }
    void addM_MTRL(int kind, int delta) { m_mtrl[material(kind)] += delta; }
    int getM_MTRLlimit(int kind) const { return m_mtrlLimit[material(kind)]; }
    void setM_MTRLlimit(int kind, int value) { m_mtrlLimit[material(kind)] = value; }
    void addM_MTRLlimit(int kind, int delta) { m_mtrlLimit[material(kind)] += delta; }
    int getM_MTRLreserve(int kind) const { return m_mtrlReserve[material(kind)]; }
    void setM_MTRLreserve(int kind, int value) { m_mtrlReserve[material(kind)] = value; }
    bool addM_MTRLreserve(int kind, int count);              // false when the stock does not cover it
    bool subM_MTRLreserve(int kind, int count);
    void setInventoryData();                                 // how the bag is filled now; it knows itself, too
    int getUseInventorySlot() const { return m_usedSlots; }
    int getEmptyInventorySlot() const { return m_emptySlots; }
    int getMaxInventorySlot() const { return m_maxSlots; }

    int getM_shopLevel(int floor) const { return m_shopLevel[floor]; }
    void setM_shopLevel(int level, int floor) { m_shopLevel[floor] = level; }
    int getM_shopSizeX(int floor) const { return m_shopSizeX[floor]; }
    void setM_shopSizeX(int size, int floor) { m_shopSizeX[floor] = size; }
    int getM_shopSizeY(int floor) const { return m_shopSizeY[floor]; }
    void setM_shopSizeY(int size, int floor) { m_shopSizeY[floor] = size; }
    int getMyDecoPoint(int floor) const;                     // the farm's while the farm is shown
    void setMyDecoPoint(int points, int floor);
    void setFarmDecoPoint(int points) { m_farmDecoPoint = points; }
    bool isOpenFloor(int floor) const;
    int popularityCatFace() const;                           // 0 sad to 3 happy

    void setMercLevelupData(int index, int level, int exp) { m_mercLevelups.push_back({index, level, exp}); }
    int getMercLevelupDataSize() const { return static_cast<int>(m_mercLevelups.size()); }
    int getMercLevelupData_Index(int at) const { return mercLevelup(at).index; }
    int getMercLevelupData_Level(int at) const { return mercLevelup(at).level; }
    int getMercLevelupData_Exp(int at) const { return mercLevelup(at).exp; }
    void clearMercLevelupData() { m_mercLevelups.clear(); }

    void setLastShopTab(bool isShop, ShopTab tab, int mode);
    ShopTab getLastShopTab(bool isShop) const;
    int getLastShopMode(bool isShop) const;
    void setLastShopModeToShop() { m_lastShopMode.fill(0); }

    engine::Array* messengerFriends();                       // rows of the messenger's friend list

    // --- What the floor earns. The HUD moves at once; the server hears of it in batches.
    void saveSaveActivity(int64_t gold, int64_t exp);
    // Writes what is not reported yet to the settings, with check values that tell a change made outside the game.
    void storePendingActivity() const;
    // What the last run left there; nothing when the check values do not fit.
    static SaveActivity storedActivity();

    // --- Guests and popularity. Times are milliseconds.
    int getTimeForNewGuest(int floor) const;
    int getTimeForNewGuestMax(int floor) const;
    int getGuestRespawn(int floor) const;
    int getBaseCustomer(int floor) const;
    int getGuestAverage_pop(int floor) const;
    int getGuestNumberPerHour() const;
    int getGuestMaxNumberPerHour() const;
    void addPopularity(int ignored, int floor);
    void addPopularityBonus(int amount, bool show, Sprite* from);
    void addPopularityBonus(int amount, bool show);
    int getM_createClientTime(int floor) const { return m_createClientTime[floor]; }
    void setM_createClientTime(int time, int floor) { m_createClientTime[floor] = time; }
    int getM_baseCustomerNum(int floor) const { return m_baseCustomer[floor]; }
    void setM_baseCustomerNum(int count, int floor) { m_baseCustomer[floor] = count; }
    double getM_lastPlayerAddedTime(int floor) const { return m_lastPlayerAdded[floor]; }
    void setM_lastPlayerAddedTime(double time, int floor) { m_lastPlayerAdded[floor] = time; }
    float getM_Popularity() const { return popularity; }
    float getM_FriendPopularity() const { return friendPopularity; }

    // --- Offers and rewards of the day
    bool checkDailyBonus();
    bool checkGetFreeItem();
    void updateIsShowCashBack();
    void add_ShopRank();
    void setM_ShopRank(int stars);
    int getM_ShopRank() const { return m_shopRank; }
    void setTrainingCreateMode();
    static int getViralFriendLevel(int points);
    static std::string getViralFriendLevelName(int points);
    int getMsgTodayLumoFriends();
    int getM_nDailyBonusCombo() const { return dailyBonusCombo; }

    // --- The drag over the fields of the farm
    void createFarmDragObject(Point at, int task, int furnitureKind);
    void delFarmDragObject(int mode);                        // 0 ends, 1 is confirmed, 2 cancels
    FarmDrag* farmDrag() const { return m_farmDrag.get(); }  // null when there is none

    // --- Small counters
    int64_t getM_remainWing() const { return m_remainWing; }
    void setM_remainWing(int64_t time) { m_remainWing = time; }
    int getAmountSaleOnce() const { return m_remainWing <= 0 ? 1 : 2; }
    void setM_socialHeart(int hearts) { m_socialHearts = hearts; }
    int getM_socialHeart() const { return m_socialHearts; }
    void reduceSocialHeart(int amount) { m_socialHearts = std::max(0, m_socialHearts - amount); }
    void addM_npcGift(int amount) { m_npcGifts += amount; }
    void subM_npcGift(int amount) { m_npcGifts = std::max(0, m_npcGifts - amount); }
    void setM_npcGift(int amount) { m_npcGifts = std::max(0, amount); }
    int getM_npcGift() const { return m_npcGifts; }
    unsigned getM_remainAdCnt() const { return m_remainAdCnt; }
    void setM_remainAdCnt(unsigned count) { m_remainAdCnt = count; }
    void sutractRemainAdCnt() { if (m_remainAdCnt > 0) --m_remainAdCnt; }
    void setM_selectGold(int package) { m_selectGold = package; }
    int getM_selectGold() const { return m_selectGold; }
    void setM_dpRecipe(int first, int second) { m_dpRecipe = {first, second}; }
    std::pair<int, int> getM_dpRecipe() const { return m_dpRecipe; }
    void setM_FitemCode(int code) { m_fitemCode = code; }
    int getM_FitemCode() const { return m_fitemCode; }
    void setM_bpOrderTime(int64_t time) { m_bpOrderTime = static_cast<int>(time); }
    int64_t getM_bpOrderTime() const { return m_bpOrderTime; }
    int getM_cityLevel() const { return m_cityLevel; }
    int getm_nDPGameLevel() const { return m_dpGameLevel; }
    int getM_shopExtendLv() const { return m_shopExtendLv; }
    void set_onTouchBeganOronTouchMoved_onTouchEnded(bool on) { m_touching = on; }
    bool get_onTouchBeganOronTouchMoved_onTouchEnded() const { return m_touching; }
    void setUIHideMoveMode(bool on) { m_uiHideMove = on; }
    bool getUIHideMoveMode() const { return m_uiHideMove; }

private:
    KivoGameData() = default;
    static size_t material(int kind) {
        return static_cast<size_t>(std::clamp(kind, 0, static_cast<int>(kMaterialKinds) - 1));
    }
    MercenaryLevelUp mercLevelup(int at) const;
    ShopMemory shopMemory(bool isShop) const;
};

// A friend's shop is shown, not the player's own.
inline bool isVisiting() { return KivoGameData::sharedData()->visitsFriend; }
