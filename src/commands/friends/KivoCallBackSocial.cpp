// Who the player's friends are, and how he finds more.
#include "commands/friends/KivoCallBackSocial.h"

#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/CommonDataManager.h"
#include "data/quests/QuestKind.h"
#include "data/StringDefineDataManager.h"
#include "state/friends/cFriendManager.h"
#include "state/friends/FriendNews.h"
#include "state/KivoUtilityTime.h"
#include "ui/dialogs/Notices.h"

namespace {

cFriendManager& known() { return *cFriendManager::getInstance(); }

// A date shorter than six characters, an empty one too, counts as not today and is not passed on
// to KivoUtility.
bool isToday(const std::string& date) {
    constexpr size_t kDay = 6;  // "YYMMDD"
    return date.size() >= kDay && KivoUtility::IsSameTodayWithOtherDay(date);
}

// Fills the record that AddFriend gives for this member. Where a field hands over the record's
// present value as a second argument, that value is the fallback for a place the row leaves out,
// so a short row does not wipe what is known.
void readFriend(Row row) {
    // These are places in the row, and 4 and 6 are passed over: kLikes is 3, kVisited 5,
    // kFavourite 7, and from there they run on without a gap to kVip at 17. A name put in the
    // middle shifts those after it.
    enum {
        kMember,
        kUser,
        kLevel,
        kLikes,
        kVisited = 5,
        kFavourite = 7,
        kCleaned,
        kPhoto,
        kName,
        kExp,
        kMessages,
        kCross,
        kHelps,
        kLastPlay,
        kOrder,
        kVip
    };
    const int64_t member = row.number(kMember);
    // A row without a member number is dropped before AddFriend can make a record for it.
    if (member == 0) return;
    const auto one = known().AddFriend(row.text(kName), member);
    one->nRelation = tFriendInfo::kFriend;
    one->nUserID = row.number(kUser);
    one->szNickName = row.text(kName, one->szNickName);
    one->nLevel = row.integer(kLevel, one->nLevel);
    one->nLikeRate = row.integer(kLikes, one->nLikeRate);
    one->szLastVisitDate = row.text(kVisited, one->szLastVisitDate);
    // Worked out from the date set just above, so the order matters. Visited today gives
    // nVisitedToday 1 and bVisitOpen false; an older or empty date gives 0 and true.
    one->nVisitedToday = isToday(one->szLastVisitDate);
    one->bVisitOpen = !one->nVisitedToday;
    one->szCareDate = row.text(kCleaned, one->szCareDate);
    one->bCanCare = !isToday(one->szCareDate);
    one->nFavorite = row.integer(kFavourite, one->nFavorite);
    const std::string photo = row.text(kPhoto);
    // With a Lumo profile the record keeps the photo it has. Otherwise an empty photo from the
    // server replaces the old one only where nSocialKind is 0, so a friend of another kind does
    // not lose his picture.
    if (!CommonDataManager::getInstance()->getIsLumoProfile() && (!photo.empty() || one->nSocialKind == 0))
        one->szPhotoUrl = photo;
    one->llExp = row.number(kExp, one->llExp);
    one->nMessageState = row.integer(kMessages, one->nMessageState);
    one->nByCrossFriend = row.integer(kCross, one->nByCrossFriend);
    // Zero, or no number at all, leaves nRemainAlba as it was.
    if (const int helps = row.integer(kHelps)) one->nRemainAlba = helps;
    one->llLastPlayTime = row.number(kLastPlay, one->llLastPlayTime);
    one->nOrderState = row.integer(kOrder, one->nOrderState);
    one->llVipExpire = row.number(kVip, one->llVipExpire);

    known().add(FriendList::friends, one);
    // The same record goes into both lists, so a change made through one of them shows in the
    // other.
    if (one->nFavorite == 1) known().add(FriendList::favourites, one);
    known().addGuildFriend(one);
}

// What the server knows of friends who are on the messenger alone.
void readMessage(Row row) {
    enum { kId, kLastMessage, kState };
    constexpr int kInvited = 2;
    const std::string id = row.text(kId);
    for (const auto& one : known().list(FriendList::messenger)) {
        // Members are compared as text here, so strMemberNo must hold the plain decimal number.
        // There is no break: each record with this number is changed.
        if (one->strMemberNo != id) continue;
        one->szLastMessageTime = row.text(kLastMessage, one->szLastMessageTime);
        // Being named in the reply is enough to stop messages to him. State 2 stops the invitation
        // as well; another state leaves bCanInvite alone.
        one->bCanSendMessage = false;
        if (row.number(kState) == kInvited) one->bCanInvite = false;
    }
}

void readRecommended(Row row) {
    enum { kMember, kUser, kLevel, kPhoto, kName };
    const int64_t member = row.number(kMember);
    if (member == 0) return;
    const auto one = known().AddFriend(row.text(kName), member);
    // Somebody who is a friend in the game already, or plays by way of the messenger, keeps his
    // relation and is not recommended. This is why the friends' rows must be read before these.
    if (known().isGameFriend(member) || one->nRelation == tFriendInfo::kMessengerPlays) return;
    one->nRelation = tFriendInfo::kRecommended;
    one->nUserID = row.number(kUser);
    one->nLevel = row.integer(kLevel);
    one->szPhotoUrl = row.text(kPhoto);
    one->nFavorite = 0;
    known().add(FriendList::recommended, one);
}

// Somebody who is no friend yet has a record of his own.
cFriendManager::Friend stranger(tFriendInfo::Relation relation, int64_t member, const std::string& name,
                                const std::string& photo, int level) {
    // The record is made here and not fetched with AddFriend, so filling it changes nobody the
    // manager holds already. nUserID is not set; a caller who needs it sets it afterwards.
    auto one = std::make_shared<tFriendInfo>();
    one->nRelation = relation;
    one->llMemberNo = member;
    one->strMemberNo = std::to_string(member);
    one->szNickName = one->szSocialName = name;
    one->szPhotoUrl = photo;
    one->nLevel = level;
    one->bCanSendMessage = true;
    return one;
}

}  // namespace

// Rebuilds the friend lists from one reply. The steps build on each other: reset, friends, their
// count, the messenger list, and then the rows that look people up in what has been read so far.
void KivoCallBackSocial::callBackFriends(CommonMap reply) {
    if (!reply->ok()) return;
    // Comes after the check above, so a refused reply leaves the old lists standing.
    known().ResetFriendList();
    for (Row row : reply->data().row("friends")) readFriend(row);
    constexpr int kNpc = 1;  // he is no merit
    // The size is made an int before the subtraction, as an unsigned 0 - 1 would wrap round to a
    // huge number. Five in the list give 4, and an empty list gives 0 and not -1.
    known().addedFriends = std::max(0, static_cast<int>(known().list(FriendList::friends).size()) - kNpc);
    // Must come before readMessage, which walks the messenger list and would find nobody in an
    // empty one.
    known().listMessengerFriends();
    for (Row row : reply->data().row("lumo")) readMessage(row);
    for (Row row : reply->data().row("recommand")) readRecommended(row);
    // Told once, when the lists are complete, so that no listener sees them half filled.
    news::tell(FriendsChanged{});
}

void KivoCallBackSocial::callBackFriendRefresh(CommonMap reply) {
    enum { kUser, kHelps, kOrder };
    if (!reply->ok()) return;
    for (Row row : reply->data()) {
        const int64_t user = row.number(kUser);
        if (user == tFriendInfo::kNpc) continue;
        // The order state goes before the helps here, the other way round from their places in the
        // row.
        known().FriendUserDataRefresh(user, row.integer(kOrder), row.integer(kHelps));
        news::tell(FriendHelpChanged{user});
    }
}

// --- New friends

void KivoCallBackSocial::callBackAddFriend(CommonMap reply) {
    enum { kMember, kUser, kName, kPhoto, kLevel };
    if (!reply->ok()) {
        constexpr int kHisListIsFull = 110, kOwnListIsFull = 119;
        // Each message has two lines with neighbouring numbers. Code 119 gives texts 28 and 29,
        // code 110 gives 30 and 31, and other failures give 32 and 33.
        const int first = reply->code() == kOwnListIsFull ? 28 : reply->code() == kHisListIsFull ? 30 : 32;
        return tell(textOf(MakeStr("DESC_FRIENDS_MENT_%d", first)) + "\n" +
                    textOf(MakeStr("DESC_FRIENDS_MENT_%d", first + 1)));
    }
    if (const Row data = reply->data(); data.size() > 0) {
        const int64_t member = data.number(kMember);
        const auto one = known().AddFriend(data.text(kName), member);
        one->nUserID = data.number(kUser);
        one->szNickName = data.text(kName);
        one->szPhotoUrl = data.text(kPhoto);
        one->nLevel = data.integer(kLevel);
        one->nRelation = tFriendInfo::kFriend;
        one->bVisitOpen = one->bCanCare = true;
        // Whoever is a friend now must not stay in the lists of people to be added. They are
        // searched by nUserID, so it has to be set on the record before this loop.
        for (const FriendList which : {FriendList::requests, FriendList::recommended, FriendList::messenger})
            known().remove(which, one->nUserID);
        known().add(FriendList::friends, one);
        known().addGuildFriend(one);
    }
    // Counted by hand, since just one friend has come; callBackFriends works the number out afresh
    // from the whole list.
    ++known().addedFriends;
    news::tell(FriendsChanged{});
    news::tell(Deed{questAddFriend});
}

void KivoCallBackSocial::callBackGetAddedFriends(CommonMap reply) {
    enum { kMember, kUser, kName, kPhoto, kLevel };
    if (!reply->ok()) return;
    // The reply replaces the old requests and is not merged with them, so one that has been
    // settled elsewhere disappears.
    known().clear(FriendList::requests);
    for (Row row : reply->data()) {
        const int64_t member = row.number(kMember);
        if (member == 0) continue;
        const auto one =
            stranger(tFriendInfo::kRequest, member, row.text(kName), row.text(kPhoto), row.integer(kLevel));
        // stranger() leaves this out, and callBackAddFriend needs it to take the request off the
        // list again.
        one->nUserID = row.number(kUser);
        if (!known().isKnown(member)) known().AddNotFriend(member, one->szPhotoUrl);
        known().add(FriendList::requests, one);
    }
    news::tell(FriendRequestsTold{});
}

void KivoCallBackSocial::callBackFindNickName(CommonMap reply) {
    // Place 3 is passed over, so the name is at 4.
    enum { kMember, kPhoto, kLevel, kName = 4 };
    if (!reply->ok()) return;
    known().clear(FriendList::found);
    for (Row row : reply->data())
        if (const int64_t member = row.number(kMember))
            known().add(FriendList::found,
                        stranger(tFriendInfo::kFound, member, row.text(kName), row.text(kPhoto), row.integer(kLevel)));
    news::tell(FriendsFound{});
}

// --- Favourites, and who is a friend no more

void KivoCallBackSocial::callBackSetFavoriteFriend(CommonMap reply) {
    // The reply is not read for these: asked() gives back what the request carried, first the user
    // and then 1 for a favourite.
    const int64_t user = reply->asked().number(0);
    const bool isFavourite = reply->asked().number(1) == 1;
    if (!reply->ok()) return;
    // Removed in both cases and put back below if he is a favourite, so marking him twice does not
    // list him twice.
    known().remove(FriendList::favourites, user);
    for (const auto& one : known().list(FriendList::friends)) {
        if (one->nUserID != user) continue;
        // The flag becomes 1 or 0, which fits the test for 1 in readFriend.
        one->nFavorite = isFavourite;
        if (isFavourite) known().add(FriendList::favourites, one);
        break;
    }
    tell(textOf(isFavourite ? "DESC_POPUP_XML_ONE_MENT_34" : "DESC_POPUP_XML_ONE_MENT_37"));
    news::tell(FavouriteChanged{user, isFavourite});
}

void KivoCallBackSocial::callBackDelFriend(CommonMap reply) {
    if (!reply->ok()) return;
    const int64_t user = reply->asked().number(0);
    // The record is changed while the friends' list still holds it; after the removal below this
    // search would not find him.
    if (tFriendInfo* one = known().find(FriendList::friends, user)) {
        one->nFavorite = 0;
        one->nRelation = tFriendInfo::kRecommended;
    }
    for (const FriendList which : {FriendList::friends, FriendList::favourites, FriendList::guild})
        known().remove(which, user);
    tell(textOf("DESC_POPUP_XML_ONE_MENT_36"));
    news::tell(FriendRemoved{user});
    news::tell(FriendsChanged{});
}

// --- Who shuts whom out

void KivoCallBackSocial::callBackFriendBlockList(CommonMap reply) {
    if (!reply->ok()) return;
    // The list is replaced as a whole. Place 0 is read twice in the loop, as a number for the
    // blocked user and as text for the photo list.
    known().blockedUsers.clear();
    for (Row row : reply->data()) {
        known().blockedUsers.push_back({row.number(0), row.text(1), row.text(2)});
        known().addPhotoList(row.text(0), row.text(2));
    }
    news::tell(BlockedUsersChanged{});
}
