/*
 * Keeps the record of each known player and the lists that screens show. Records belong to maps
 * keyed by member number, and the lists hold shared pointers, so a change made through a list is
 * also seen through the map that shares the record. The guild list is picked from the friends list
 * and the messenger list from the friend map, so both need rebuilding after their source changes.
 * Sorting moves pointers within a list and leaves the records alone. Forgetting empties lists and
 * maps, then puts the game's own friend back.
 */
#include "state/friends/cFriendManager.h"

#include <tuple>

#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "engine/Value.h"
#include "state/guild/GuildDataManager.h"
#include "state/items/TrainingInven.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerGuests.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerVisit.h"

namespace {

using Friend = cFriendManager::Friend;

constexpr std::array kFriendGoals{20, 40, 60}, kSuccessGoals{1, 4, 8};
constexpr std::array kInviteGoals{5, 10, 15, 20, 30, 40};

int64_t now() { return PlayerClock::sharedData()->get_totalsecond(); }

// Looks for the first goal whose reward is not taken yet, even if the count is already past it.
// With goals 20, 40, 60, the first one taken and a count of 33, the result is 40 - 33 = 7. It is 0
// when that goal is reached but its reward still waits, and also when all are taken.
template <class Goals, class Taken>
int restTo(const Goals& goals, const Taken& taken, int count) {
    for (size_t i = 0; i < goals.size(); ++i)
        if (!taken[i]) return std::max(0, goals[i] - count);
    return 0;
}

template <class Flags>
void mark(Flags& flags, int step) {
    // Steps count from 1 and flags from 0, so step 3 sets flags[2]. Widening before the
    // subtraction keeps the smallest int from overflowing, and a step without a flag changes
    // nothing.
    if (bool* flag = at(flags, int64_t{step} - 1)) *flag = true;
}

}  // namespace

// --- One of them

bool tFriendInfo::canHelp() const {
    const bool isHelpedNow = TrainingInven::getInstance()->getSendRequestFriendTraining(nUserID);
    if (PlayerGuests::sharedData()->getAlbaCount() < 1 || isHelpedNow) return false;
    // The game's own friend is not limited by nRemainAlba; anybody else needs at least one turn
    // left.
    return llMemberNo == kNpc || nRemainAlba > 0;
}

bool tFriendInfo::isIdle() const {
    constexpr int64_t kWeek = 7 * 24 * 60 * 60;
    // A last play time of 0 means unknown and must not count as idle, though the difference to the
    // clock would be huge. Exactly 604800 seconds already count as a week.
    return llLastPlayTime != 0 && now() - llLastPlayTime >= kWeek;
}

bool tFriendInfo::isVip() const { return llVipExpire > now(); }

// --- All

void cFriendManager::Init() {
    blockedUsers.clear();
    m_mapFriendTemp.clear();
    m_inviter = 0;
    guestBook.clear();
    inviteCounts = {};
    // Adding him again is harmless: when his record is still in the map, it is kept and just its
    // social name is set anew.
    AddFriendLUMO(translated("댄"), std::to_string(tFriendInfo::kNpc), tFriendInfo::kFriend, 0, {}, false, true);
}

void cFriendManager::forget() {
    for (auto& list : m_lists) list.clear();
    m_mapFriend.clear(), m_mapNotFriend.clear(), m_photos.clear();
    m_memberNumbers.clear();
    sortKind = byLevel;
    m_profile = m_ownProfile = {};
    guestBookTotal = addedFriends = m_invitations = 0;
    m_friendRewards = m_successes = {};
    m_inviteRewards = {};
    inviteRewards.clear(), inviteSuccessRewards.clear();
    // Must come after m_mapFriend is cleared, or the game's own friend would be lost again.
    // m_lastWithoutGame is not reset, so numbers below 0 that were given earlier are not given out
    // a second time.
    Init();
}

// --- The lists

void cFriendManager::add(FriendList which, Friend one) {
    addPhotoList(std::to_string(one->llMemberNo), one->szPhotoUrl);
    auto& list = m_lists[static_cast<size_t>(which)];
    // Compares pointers, not member numbers: the same record enters a list once, but two separate
    // records of one player would both stand in it.
    if (std::find(list.begin(), list.end(), one) == list.end()) list.push_back(std::move(one));
}

void cFriendManager::addGuildFriend(const Friend& one) {
    if (GuildDataManager::getInstance()->getUserData(one->nUserID)) add(FriendList::guild, one);
}

void cFriendManager::listGuildFriends() {
    clear(FriendList::guild);
    // Reading one list while filling another is fine here, because add() touches the guild list
    // alone.
    for (const Friend& one : list(FriendList::friends)) addGuildFriend(one);
}

void cFriendManager::remove(FriendList which, int64_t userId) {
    // Takes him off this list only. His record stays in the map, so lookups by member number still
    // find him.
    std::erase_if(m_lists[static_cast<size_t>(which)], [=](const Friend& one) { return one->nUserID == userId; });
}

void cFriendManager::ResetFriendList() {
    using enum FriendList;
    // Requests, search results, notAdded and invited keep their entries. The maps stay too, so
    // AddFriend hands back the old record instead of a fresh one.
    for (const FriendList which : {friends, messenger, guild, favourites, recommended, visitors}) clear(which);
}

tFriendInfo* cFriendManager::find(FriendList which, int64_t userId) const {
    // The pointer is borrowed from the shared record and is valid only while a list, a map or a
    // caller still holds that record.
    return firstOf(list(which), [=](const tFriendInfo& one) { return one.nUserID == userId; });
}

// --- Their orders

void cFriendManager::SortFaFriendListNew() {
    auto& friends = m_lists[static_cast<size_t>(FriendList::friends)];
    const auto first = [&](auto key) {
        // Falling order puts true before false, and the level decides between equal keys: with
        // byHelp, a helper of level 5 stands before somebody of level 30 who cannot help.
        sortBy(friends, [&](const Friend& one) { return std::tuple(key(*one), one->nLevel); }, Order::falling);
    };
    using Info = tFriendInfo;
    switch (sortKind) {
        case byLevelRising: return sortBy(friends, [](const Friend& one) { return one->nLevel; });
        case byHelp: return first([](const Info& one) { return one.canHelp(); });
        case byOrder: return first([](const Info& one) { return one.nOrderState == 1; });
        case byCross:
        case byMessenger: return first([](const Info& one) { return one.nByCrossFriend; });
        default: break;
    }

    // The game's own friend stays where he is, or stands in front of those that are sorted by what is left to do.
    const auto npc =
        std::find_if(friends.begin(), friends.end(), [](const Friend& one) { return one->llMemberNo == Info::kNpc; });
    // This copy keeps the record at hand while its entry is erased for the sorting.
    const Friend own = npc == friends.end() ? nullptr : *npc;
    // The place is worked out before the erase, which makes the iterator invalid. If he stood at
    // index 2 of five, the other four are sorted and he goes back in at index 2; his index is at
    // most the shortened size, so the insertion stays in range.
    const auto place = sortKind == byHearts || sortKind == byCare ? 0 : npc - friends.begin();
    if (own) friends.erase(npc);
    // Those never visited come first. Sorting by care keeps this rule and then prefers shops that
    // may be cared for today.
    if (sortKind == byHearts) first([](const Info& one) { return !one.wasVisited(); });
    else if (sortKind == byCare) first([](const Info& one) { return std::tuple(!one.wasVisited(), one.bCanCare); });
    else first([](const Info&) { return 0; });
    if (own) friends.insert(friends.begin() + place, own);
}

void cFriendManager::SortNotFaFriendList() {
    sortBy(
        m_lists[static_cast<size_t>(FriendList::messenger)],
        [](const Friend& one) {
            const bool canBeAsked =
                one->bCanSendMessage && one->bCanInvite && !one->bMessageBlocked && one->nMessageState != 1;
            // Earlier parts outweigh later ones: not visited since the game began, then relation 2
            // (plays) before 1, then whoever can be asked, and last the higher level.
            return std::tuple(one->llVisitTime == 0, one->nRelation, canBeAsked, one->nLevel);
        },
        Order::falling);
}

// --- By member number

Friend cFriendManager::AddFriend(const std::string& nickname, int64_t member) {
    // A new entry starts as a null pointer and is filled at once. For a known member the nickname
    // is ignored and the existing record is returned, so the caller can update it in place.
    const auto [entry, isNew] = m_mapFriend.try_emplace(member);
    if (isNew) {
        entry->second = std::make_shared<tFriendInfo>();
        entry->second->llMemberNo = member;
        entry->second->strMemberNo = std::to_string(member);
        entry->second->szNickName = nickname.empty() ? "noname" : nickname;
    }
    return entry->second;
}

void cFriendManager::AddNotFriend(int64_t member, const std::string& photo) {
    // This map is separate from m_mapFriend, so a member may have a record in each, and they are
    // not shared. For a known member even a new photo is passed over.
    const auto [entry, isNew] = m_mapNotFriend.try_emplace(member);
    if (!isNew) return;
    tFriendInfo one;
    one.szNickName = "noname";
    one.strMemberNo = std::to_string(member);
    one.llMemberNo = member;
    one.szPhotoUrl = photo;
    one.bCanSendMessage = one.bCanInvite = true;
    entry->second = std::make_shared<tFriendInfo>(std::move(one));
    addPhotoList(std::to_string(member), photo);
}

tFriendInfo* cFriendManager::GetFriendInfoByMemberNo(int64_t member) const {
    const auto found = m_mapFriend.find(member);
    return found == m_mapFriend.end() ? nullptr : found->second.get();
}

tFriendInfo* cFriendManager::host() const {
    return GetFriendInfoByMemberNo(PlayerVisit::sharedData()->visitedFriendNumber);
}

const tFriendInfo* cFriendManager::GetNotFriendInfoByMemberNo(int64_t member) const {
    const auto found = m_mapNotFriend.find(member);
    return found == m_mapNotFriend.end() ? nullptr : found->second.get();
}

tFriendInfo* cFriendManager::GetFriendInfoByUserID(int64_t userId) const {
    // Walks the whole map, since it is keyed by member number. Messenger friends may share the
    // user id -1, so that id does not single out one person.
    for (const auto& [member, one] : m_mapFriend)
        if (one->nUserID == userId) return one.get();
    return nullptr;
}

bool cFriendManager::isGameFriend(int64_t member) const {
    // Searches the list because m_mapFriend also holds messenger friends who are no friends in the
    // game.
    return firstOf(list(FriendList::friends), [=](const tFriendInfo& one) { return one.llMemberNo == member; });
}

bool cFriendManager::canCareFor(int64_t member) const {
    const tFriendInfo* one = GetFriendInfoByMemberNo(member);
    return one && one->bCanCare;
}

bool cFriendManager::isFavourite(int64_t member) const {
    const tFriendInfo* one = GetFriendInfoByMemberNo(member);
    return one && one->nFavorite == 1;
}

bool cFriendManager::isFromMessenger(int64_t member) const {
    const tFriendInfo* one = GetFriendInfoByMemberNo(member);
    return one && one->nSocialKind != 0;
}

void cFriendManager::FriendUserDataRefresh(int64_t userId, int orderState, int remainAlba) {
    if (tFriendInfo* one = find(FriendList::friends, userId)) {
        // Written to the shared record, so the map and the other lists that hold it show the new
        // values as well.
        one->nOrderState = orderState;
        one->nRemainAlba = remainAlba;
    }
}

// --- Friends of the platform and of the messenger

void cFriendManager::AddFriendTemp(const std::string& name, const std::string& member, const std::string& photo) {
    auto one = std::make_shared<tFriendInfo>();
    one->szSocialName = name.empty() ? "player" : name;
    one->szPhotoUrl = photo;
    one->strMemberNo = member;
    one->llMemberNo = engine::toInt64(member);
    one->bCanSendMessage = one->bCanInvite = true;
    // The first record for a member number wins. These records feed AuthFriendInfo and do not
    // enter m_mapFriend.
    m_mapFriendTemp.try_emplace(one->llMemberNo, one);
}

// Who does not play has no member number yet: he gets one below 0, and keeps it.
void cFriendManager::AddFriendLUMO(const std::string& name, const std::string& member, int kind, int socialKind,
                                   const std::string& photo, bool refusesMessages, bool fromHost) {
    int64_t number = engine::toInt64(member);
    if (kind == tFriendInfo::kMessengerOnly) {
        // The given number lives in the map key alone, so he is recognised by his platform id as
        // text. Looking only at keys below 0 keeps players with a real member number out of the
        // comparison.
        for (const auto& [known, one] : m_mapFriend)
            if (known < 0 && one->strMemberNo == member) return;
        // Counts downwards: the first one gets -1, the next -2, which cannot collide with positive
        // member numbers.
        number = --m_lastWithoutGame;
    }
    const auto [entry, isNew] = m_mapFriend.try_emplace(number);
    addPhotoList(std::to_string(number), photo);
    if (!isNew) {
        // Only a record without a social kind is completed, and only with the kind and the social
        // name; relation, level and user id stay as the game told them.
        if (tFriendInfo& known = *entry->second; known.nSocialKind == 0) {  // the game told of him first
            known.nSocialKind = socialKind;
            known.szSocialName = name.empty() ? known.szNickName : name;
        }
        return;
    }
    tFriendInfo one;
    one.szSocialName = one.szNickName = name.empty() ? "player" : name;
    one.szPhotoUrl = photo;
    one.strMemberNo = member;
    one.llMemberNo = number;
    // The game's own friend uses his member number, 100, as user id too. For others -1 says that
    // they are not friends in the game.
    one.nUserID = number == tFriendInfo::kNpc ? static_cast<int>(number) : -1;
    one.nSocialKind = socialKind;
    one.nRelation = kind;
    one.bFromHost = fromHost;
    one.bMessageBlocked = refusesMessages || !fromHost;
    one.bCanSendMessage = one.bCanInvite = true;
    entry->second = std::make_shared<tFriendInfo>(std::move(one));
}

void cFriendManager::AuthFriendInfo(int64_t own) {
    m_memberNumbers = std::to_string(own);
    // The map is ordered, so own number 7 with members 12 and 3 gives "7,3,12". Call it after the
    // AddFriendTemp calls, as later ones do not change the text.
    for (const auto& [member, one] : m_mapFriendTemp) m_memberNumbers += "," + std::to_string(member);
}

void cFriendManager::listMessengerFriends() {
    clear(FriendList::messenger);
    // The relation decides, not the social kind: a friend in the game who is also on the messenger
    // keeps kFriend and is left out.
    for (const auto& [member, one] : m_mapFriend)
        if (one->nRelation == tFriendInfo::kMessengerOnly || one->nRelation == tFriendInfo::kMessengerPlays)
            add(FriendList::messenger, one);
}

// --- Photos

void cFriendManager::addPhotoList(const std::string& key, const std::string& address) {
    // An address without ".jpg" is ignored and leaves an earlier photo in place; otherwise the
    // newest address wins.
    if (!key.empty() && address.find(".jpg") != std::string::npos) m_photos[key] = address;
}

std::string cFriendManager::GetPicturePath(const std::string& key) const {
    const auto found = m_photos.find(key);
    return found == m_photos.end() ? std::string() : found->second;
}

// --- Profiles and blocked users

void cFriendManager::AddUserProfile(const tUserProfile& profile) {
    m_profile = profile;
    // The own profile is kept apart, so looking at somebody else's card does not replace the
    // player's greeting.
    if (PlayerLogin::sharedData()->isMine(profile.userId)) m_ownProfile = profile;
}

bool cFriendManager::findBlockUser(int64_t userId) const {
    return firstOf(blockedUsers, [=](const tBlockUserInfo& one) { return one.userId == userId; });
}

// --- Rewards

void cFriendManager::setInviteRewarded(int step) { mark(m_inviteRewards, step); }

void cFriendManager::setFriendRewarded(int step) { mark(m_friendRewards, step); }

int cFriendManager::getRewardGoal_FriendInvite(int place) {
    const int* goal = at(kInviteGoals, place);
    return goal ? *goal : 0;
}

bool cFriendManager::isInviteRewarded(int place) const {
    const bool* isTaken = at(m_inviteRewards, place);
    return isTaken && *isTaken;
}

// With the first reward taken and 7 friends invited, the next goal is 10 and 3 are missing.
int cFriendManager::RestInviteFcnt() const { return restTo(kInviteGoals, m_inviteRewards, m_invitations); }

int cFriendManager::RestAddFcnt() const { return restTo(kFriendGoals, m_friendRewards, addedFriends); }

void cFriendManager::InitSuccessRewardState(int joined) {
    // Flags are only ever switched on here: 5 joined reach the goals 1 and 4, and a smaller number
    // later does not take them back.
    for (size_t i = 0; i < kSuccessGoals.size(); ++i) m_successes[i] |= kSuccessGoals[i] <= joined;
}

int cFriendManager::GetSuccessRewardCount(int place) const {
    const int* goal = at(kSuccessGoals, place);
    return goal ? *goal : 0;
}

bool cFriendManager::GetSuccessRewardState(int place) const {
    const bool* isReached = at(m_successes, place);
    return isReached && *isReached;
}
