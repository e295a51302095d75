// Parties of up to four guests at the party tables: who belongs to which, and how their games end.
//
// The tables themselves keep what the shop floor needs (see CFurnitureTable); this is the record for whoever wants
// more.
//
// Rests: nothing in the game asks for it at present.
#pragma once

#include <cstddef>
#include <vector>

struct JoinInfo {
    int character = -1, chair = -1;  // character index, and object id
    bool isSeated = false;
    int battlePower = 0, guestKind = -1, extra = -1;
};

struct PartyData {
    static constexpr size_t kMembers = 4;

    int number = -1;  // from 1
    int tableId = -1;
    std::vector<JoinInfo> joins;  // in the order of their coming
    int totalPower = 0;
    bool hasAllKinds = false;  // one of each group of guests
    int lastJoined = -1;       // who made the party complete
    int cardWinner = -1, armWinner = -1, armLoser = -1;
    bool isFighting = false;

    const JoinInfo* joinOf(int character) const;
    const JoinInfo* joinOn(int chair) const;
};

class PartyDataManager {
public:
    void clearAllData() { m_parties.clear(); }
    void clearPartyData(int party);

    // --- Joining. True for the one who completes the party; a table without one gets a new party.
    bool joinParty(int character, int tableId, int chair);
    bool addPartyMember(int character, int chair, int party);
    bool amILastJoinPlayer(int character) const;
    static bool checkAbsoluteMember(const PartyData& party);  // has one of each group of guests
    void setSitDone(int character);
    void setBattlePower(int character, int guestKind, int recipe, int extra);

    // --- Questions; -1 without an answer
    const PartyData* getPartyDataByDBKey(int tableId) const;
    const PartyData* partyOf(int character) const;
    int getMyPartyNumberByChaIdx(int character) const;
    int getTableDBKey(int character) const;
    void setTableDBKey(int party, int tableId);
    bool getPartyTableState(int tableId) const { return getPartyDataByDBKey(tableId); }
    int getEmptySitByTableDBKey(int tableId, bool opposite) const;  // a free chair; opposite the only guest

    // --- Guests dragged to a table
    int getRandomTableIDForDragUnexpected() const;
    bool dragUnexpctedCheck() const;  // three sit somewhere, and wait for a fourth
    void checkParty(int tableId);     // a full table has its party

    // --- Games
    void setCardPlayWinner(int tableId);
    int getCardPlayWinner(int tableId) const;
    void setArmWrestling(int tableId);        // between those on the chairs at the table's ends
    void setArmWrestlingResult(int tableId);  // between members opposite each other
    int getArmWrestlingWinnerID(int tableId) const;
    int getArmWrestlingLoserID(int tableId) const;
    void setConfusedFight(int tableId);  // it is over
    bool getConfusedFight(int tableId) const;
    void setConfusedFightPartner(int character);
    void changeTableAIAfterDrop(int tableId, int state);  // the others join in a guest's game

private:
    template <class Use>
    void atTable(int tableId, Use use) {
        for (PartyData& party : m_parties)
            if (party.tableId == tableId) use(party);
    }
    template <class Use>
    void asMember(int character, Use use);  // with each party and join of his
    int ofTable(int tableId, int PartyData::*member) const;

    std::vector<PartyData> m_parties;  // the oldest first
};
