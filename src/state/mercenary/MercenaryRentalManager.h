// Heroes lent to friends, theirs, and those whom story characters lend.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/Lasting.h"
#include "data/TableStore.h"

struct MercenaryRentalData {
    enum State {
        kRefused = 0,
        kAsked = 1,
        kLent = 2,
        kUsed = 3,                                // the friend has fought with him
        kExpired = 10                             // is added when the time has run out
    };
    int64_t requestId = -1;
    int64_t ownerUserId = 0, requesterUserId = 0;
    int mercenaryId = 0;                          // sMERCENARY::npc_id
    int localIndex = 0;                           // among the owner's
    int64_t requestTime = 0, acceptTime = 0;      // the server's seconds
    int state = kRefused;
    std::string requesterNickname, requesterPhotoPath;
    int64_t requesterSocialId = -1;

    int64_t endTime() const;                      // when it runs out
};

struct NpcMercenaryRentalData {
    int index = -1, mercenaryId = -1;
    int rentTime = -1;                            // in seconds
    int view = -1;                                // -1: he isn't offered
};

class MercenaryRentalManager : public Lasting<MercenaryRentalManager, Until::otherPlayer> {
public:
    using List = std::vector<MercenaryRentalData>;

    MercenaryRentalManager();
    void forget() override;
    void forgetShop() override { removeAllFriendRecieveData(); }

    // --- What the player has asked for, what he is asked for, and what the friend is whom he visits
    const List& getRequestList() const { return m_requests; }
    const List& getRecieveList() const { return m_received; }
    const List& getFriendRecieveList() const { return m_friendReceived; }
    void setRequestList(List list) { m_requests = std::move(list); }
    void setRecieveList(List list) { m_received = std::move(list); }
    void removeAllRentalData();
    void setFriendRecieveData(const MercenaryRentalData& one) { m_friendReceived.push_back(one); }
    void removeAllFriendRecieveData() { m_friendReceived.clear(); }

    int getRequestStateByLocalIndex(int localIndex) const;                                 // -1 without one
    const MercenaryRentalData* getRequestDataByLocalIndex(int localIndex) const;           // null without one
    const MercenaryRentalData* getRecieveDataByLocalIndex(int localIndex) const;
    const MercenaryRentalData* getFriendRecieveDataByLocalIndex(int localIndex) const;

    bool isLent(int localIndex) const;                                                     // he helps a friend now
    bool isWaitingForAnswer() const;                                                       // whether a friend lends one
    void checkTimeExpired();
    void removeExpiredRefuseRcvData();
    void updateRentalTime(float) { removeExpiredRefuseRcvData(); }
    int getRemainRequestCount() const { return m_remainRequests; }                         // that he may still send
    void setRemainRequestCount(int count) { m_remainRequests = count; }

    // --- Friends' heroes who fight for him now
    bool mayStillFight(int localIndex) const;                                              // his lease has not ended
    const std::vector<int>& getFriendMercenaryLocalIndexList() const { return m_borrowed; }
    void addFriendMercenaryLocalIndex(int localIndex);
    void removeFriendMercenaryLocalIndex(int localIndex);

    // --- Bubbles
    bool showMapBubble() const;                                                            // a friend has lent one
    bool showReqBubble() const;                                                            // somebody asks for one
    bool showBackBubble() const;                                                           // one has come back
    bool hasPresent() const;                                                               // and brings his friend's
    int getMercenaryRentRewardItemIDUseOrderSheetDatas() const;                            // drawn anew each time

    // --- Whom a story character lends
    std::vector<const NpcMercenaryRentalData*> getNpcMercList() const;
    int getRentTimeByMercID(int npcId) const;
    int64_t getRemainRentTime() const;
    int getNpcRentState() const { return m_npcState; }                                     // 0 and 1 while he stays
    void setNpcRentState(int state) { m_npcState = state; }
    int getNpcRentMercID() const { return m_npcId; }
    void setNpcRentMercID(int npcId) { m_npcId = npcId; }
    int64_t getNpcRentTime() const { return m_npcTime; }                                   // when he came
    void setNpcRentTime(int64_t time) { m_npcTime = time; }

private:
    TableStore<NpcMercenaryRentalData> m_npcTable;
    List m_requests, m_received, m_friendReceived;
    std::vector<int> m_borrowed;
    int m_remainRequests = 10;
    int m_npcState = -1, m_npcId = -1;
    int64_t m_npcTime = -1;
};
