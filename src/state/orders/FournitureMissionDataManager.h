// The customers' orders, one for each place of the board, and the drone's. In a friend's shop they are the friend's.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "core/Lasting.h"
#include "data/shop/BoxItemsDataManager.h"

// One box of an order: so many of an item.
struct FournitureSubMissionData {
    enum State { kOpen = 0, kPacked = 1, kAsksFriends = 2, kPackedByFriend = 3, kAsksGuild = 4 };
    static constexpr int kUnpricedCash = 30;      // where the server tells no price

    int itemId = -1, kind = -1, count = -1;       // the kind: see InventoryItemData
    int rewardGold = -1, rewardExp = -1;
    int state = -1;
    int64_t helpUserId = -1;                          // the friend who has packed it
    std::string helpMemberNo{}, helpPhotoUrl{};
    int cashPrice = -1;                           // for the whole box

    bool isOpen() const { return state == kOpen || state == kAsksFriends || state == kAsksGuild; }
    bool isDelivered() const { return state == kPacked || state == kPackedByFriend; }
    bool isCovered() const;                       // the player has enough of the item
    bool operator==(const FournitureSubMissionData&) const = default;
};

struct FournitureMissionData {
    enum State { kNone = 0, kOffered = 1, kRunning = 2, kDone = 3, kCoolsDown = 4 };
    enum Difficulty { kEasy = 0, kNormal = 1, kHard = 2, kSpecial = 3, kPremium = 4, kDrone = 99 };
    static constexpr int kDroneId = 10;
    static constexpr const char* kNoTime = "000000000000";

    int missionId = -1;                           // its place, 0 to 5
    int difficulty = kEasy;
    int state = kNone;
    std::string endTime = kNoTime;                // YYMMDDhhmmss: of the order, or of the break after it
    int storyIndex = -1;
    int rewardNum = 0;                            // boxes that it brings
    int rewardGold = 0, rewardExp = 0, orderPoint = 0;
    int secondGold = 0, secondExp = 0, secondPoint = 0, totalPoint = 0;  // the drone's second step
    std::vector<FournitureSubMissionData> subMissions;

    int64_t secondsLeft() const;                  // 0 or less: its time is over
    bool isExpired() const { return secondsLeft() <= 0; }
    bool isRested() const { return state == kCoolsDown && isExpired(); }  // the next one may come
    bool isComplete() const;                      // every box is packed; false without any
};

// News: an order or one of its boxes has changed, or all have, with mission -1.
struct OrderChanged {
    int mission = -1, box = -1;
};
// News: the player has just got what an order asks for.
struct OrderCovered {};
// News: the rider of an order waits for the player (3), or goes: the order runs (2), rests (4) or is gone (1).
struct OrderRider {
    int slot, state;
};

// News: a box was packed, and this is what it gave at once.
struct OrderPacked {
    int mission, box;
    int64_t gold, exp, tickets;
};
// News: an order is done. The drone's has lines of packed boxes.
struct OrderPaid {
    int mission, lines;
    int64_t gold, exp;
    const BoxFinds& rewards;
};
// News: its board has celebrated that.
struct OrderCelebrated {};

class FournitureMissionDataManager : public Lasting<FournitureMissionDataManager, Until::otherPlayer> {
public:
    using Missions = std::vector<FournitureMissionData>;
    static constexpr int kFirstLevel = 7;                        // that opens the order board

    FournitureMissionDataManager();
    void forget() override;
    void forgetShop() override;

    // --- The orders. Those of the drone have ids above 9.
    const Missions& missions() const { return m_missions; }
    const FournitureMissionData* getMissionByID(int id) const;   // null: none
    const FournitureMissionData* getDronMissionByID(int id = FournitureMissionData::kDroneId) const;
    const FournitureSubMissionData* getSubMissionData(int id, int box) const;
    int getMissionState(int id) const;                           // -1: there is none
    int getMissionDiffcult(int id) const;

    // --- What answers and the boards change
    void setMissions(Missions missions);                         // the server's whole list
    bool isListed() const;                                       // the player's own orders are known
    void addMission(FournitureMissionData mission);              // a new offer; it replaces the one at its place
    void setDronMissions(Missions missions);
    void addDronMission(FournitureMissionData mission);
    void setMissionTime(int id, const std::string& endTime);     // it runs until then
    void setMissionState(int id, int state);  // a break empties it, and so does the wait for a new one
    bool changeSubMissionState(int id, int box, int state);
    void updateMainMissionReward(int id, int gold, int exp);     // what it has really brought
    bool setHelpedFriendInfo(int id, int box, int64_t userId, const std::string& member);

    // --- Help. Each day some may be asked for from friends, and more from the guild.
    void setRequestCount(int count) { m_requestCount = count; }  // asked for today
    void addRequestCount() { setRequestCount(m_requestCount + 1); }
    int getNormalHelpCount() const;                              // still to be asked for
    int getGuildHelpCount() const;

    // --- What the player has for them
    bool isNeedItem(int kind, int id) const;                     // a running order lacks it
    bool isRecipeIncluded(int recipe, bool special) const;       // an order asks for it, done or not
    bool isRecipeSubMissionCompleted(int recipe, bool special) const;
    bool isNeedRecipe(int recipe, bool special) const {
        return isRecipeIncluded(recipe, special) && !isRecipeSubMissionCompleted(recipe, special);
    }
    bool isOrderMtrlIncluded(int material) const;
    bool isAvailableMission(int id) const;                       // he can pack one of its boxes
    bool isAvailableMissionHelp(int id) const;                   // one of them waits for a friend
    bool isNewMarksOn() const;                                   // the order button has something to tell
    // Tells the player once when he has what a box asks for; after these items have come, or after any.
    void checkFournitureSubmissionComplete(int kind = -1, int id = -1);
    void removeSkipString(const FournitureMissionData& mission, const FournitureSubMissionData& box);
    void saveSkipData();                                         // what was told

    // --- The drone's nine boxes lie in rows of three.
    std::array<bool, 3> getDronMissionBingoLineState() const;    // complete ones
    int getDronMissionBingoLineCount() const;

    // --- Riders and the messenger
    void checkCooltimeAndCreateRider();                          // each frame
    bool createFournitureNpc() const;                            // a new order waits for its messenger
    int getFournitureNpcId() const { return m_fournitureNpcId; } // the character who brings it; -1: nobody
    void setFournitureNpcId(int index) { m_fournitureNpcId = index; }

    // --- A second way: `getNormalHelpCount` and `getGuildHelpCount`
    bool canRequestHelp() const;

private:
    FournitureMissionData* find(int id);
    void checkMissionComp();

    Missions m_missions, m_dronMissions;
    std::vector<std::string> m_skipList;                         // boxes of which he was told
    int m_fournitureNpcId = -1, m_requestCount = 0;
    bool m_listReceived = false;
};
