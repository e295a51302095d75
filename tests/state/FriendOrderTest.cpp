// The orders that the list of friends has.
#include <gtest/gtest.h>

#include "state/friends/cFriendManager.h"
#include "state/player/PlayerGuests.h"

// By hearts, care and help the game's own friend leads, though member 2 has the higher level. In
// the other orders he takes his place like anyone: by cross, member 3 comes first for his mark,
// and then the levels 9, 8 and 5 decide.
TEST(FriendOrderTest, TheGamesOwnFriendStandsApartOnlyInSomeOrders) {
    constexpr int64_t kOwn = tFriendInfo::kNpc;
    cFriendManager& known = *cFriendManager::getInstance();
    PlayerGuests::sharedData()->setAlbaCount(1);
    struct {
        int64_t member;
        int level, helps, order, cross;
        bool wasVisited, canCare;
    } const friends[] = {{1, 5, 1, 0, 0, true, true},
                         {kOwn, 8, 1, 0, 0, true, true},
                         {2, 9, 0, 1, 0, true, false},
                         {3, 7, 0, 0, 1, false, false}};
    const struct {
        int kind;
        std::vector<int64_t> order;
    } cases[] = {{cFriendManager::byLevel, {2, kOwn, 3, 1}},
                 {cFriendManager::byLevelRising, {1, 3, kOwn, 2}},
                 {cFriendManager::byHearts, {kOwn, 3, 2, 1}},
                 {cFriendManager::byCare, {kOwn, 3, 1, 2}},
                 {cFriendManager::byHelp, {kOwn, 1, 2, 3}},
                 {cFriendManager::byOrder, {2, kOwn, 3, 1}},
                 {cFriendManager::byCross, {3, 2, kOwn, 1}},
                 {cFriendManager::byMessenger, {3, 2, kOwn, 1}}};
    for (const auto& one : cases) {
        // Each case fills the list anew in the same order, so none starts from what the one before
        // had sorted.
        known.clear(FriendList::friends);
        for (const auto& row : friends) {
            const auto info = known.AddFriend("", row.member);
            info->nLevel = row.level, info->nRemainAlba = row.helps, info->nOrderState = row.order,
            info->nByCrossFriend = row.cross;
            // A date of "0" stands for a friend never visited.
            info->szLastVisitDate = row.wasVisited ? "250101" : "0", info->bCanCare = row.canCare;
            known.add(FriendList::friends, info);
        }
        // SortFaFriendListNew takes no argument: it reads the kind from here, so this must be set
        // first.
        known.sortKind = one.kind;
        known.SortFaFriendListNew();
        std::vector<int64_t> order;
        for (const auto& info : known.list(FriendList::friends)) order.push_back(info->llMemberNo);
        EXPECT_EQ(order, one.order) << "kind " << one.kind;
    }
}
