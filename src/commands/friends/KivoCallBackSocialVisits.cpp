// The shops of others, and what they write into each other's books.
#include "commands/friends/KivoCallBackSocial.h"
#include "commands/friends/KivoSendDataSocial.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/quests/QuestKind.h"
#include "map/effects/EffectManager.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/friends/cUIFriendRanking.h"
#include "state/friends/FriendNews.h"
#include "state/friends/cFriendManager.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerFriends.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerVisit.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

namespace {

// callBackFriends compares dates by the same six characters, so a stored care date is cut to this
// length.
constexpr size_t kDay = 6;  // "YYMMDD" of a date
constexpr int kForbiddenWord = 1808061823;

cFriendManager& known() { return *cFriendManager::getInstance(); }

}  // namespace

void KivoCallBackSocial::callBackFriendShopVisit(CommonMap reply) {
    enum { kHearts = 4, kDate };
    PlayerFriends& player = *PlayerFriends::sharedData();
    const Row data = reply->data();
    // A good reply must reach place 5, so it needs at least six values. A refused one is let
    // through, because the visit is still marked below.
    if (reply->ok() && data.size() <= kDate) return;
    // Counted before the host is looked up, so the hearts are not lost if he is gone by now. A
    // refusal gives 0.
    if (const int hearts = reply->ok() ? data.integer(kHearts) : 0; hearts > 0)
        player.setM_socialHeart(player.getM_socialHeart() + hearts);
    tFriendInfo* const one = known().host();
    if (!one) return;
    // Set after a refusal as well, but then the old visit date stays, and the next full friends'
    // list works the mark out from the date again.
    one->nVisitedToday = 1;
    if (reply->ok()) one->szLastVisitDate = data.text(kDate);
}

// He may be cared for once a day. The care has been paid already, so it counts even when the server refuses.
void KivoCallBackSocial::callBackAllCleanFriendShop(CommonMap reply) {
    constexpr int kDate = 2;
    const Row data = reply->data();
    tFriendInfo* const one = known().host();
    if (!one || (reply->ok() && data.size() == 0)) return;
    one->bVisitOpen = one->bCanCare = false;
    // A date such as YYMMDDhhmmss is cut to YYMMDD; a shorter one is kept as it is, since substr
    // takes what there is.
    if (reply->ok()) one->szCareDate = data.text(kDate).substr(0, kDay);
}

void KivoCallBackSocial::callBackMtrlRestoreFriendShop(CommonMap reply) {
    constexpr int kGold = 100;
    GameScene* const floor = KivoUtility::getGameScenePtr();
    // Without a scene there is nowhere to play the effect, and then neither the gold nor the quest
    // is counted.
    if (!reply->ok() || !floor) return;
    EffectManager::sharedMng()->addEffectActionGold(floor, kGold, {200, 100}, {0, 0});
    // The same amount that the effect shows, so picture and earnings agree.
    PlayerEarnings::sharedData()->saveSaveActivity(kGold, 0);
    news::tell(Deed{questRefillFriend});
}

void KivoCallBackSocial::callBackVisitFriends(CommonMap reply) {
    enum { kMember, kPhoto, kName, kLevel };
    if (!reply->ok()) return;
    known().clear(FriendList::visitors);
    for (Row row : reply->data()) {
        const int64_t member = row.number(kMember);
        // Needs all four places and a member number; other rows are skipped and the rest of the
        // list is still read.
        if (row.size() <= kLevel || member == 0) continue;
        auto one = std::make_shared<tFriendInfo>();
        one->llMemberNo = member;
        one->strMemberNo = std::to_string(member);
        one->szNickName = row.text(kName);
        one->szPhotoUrl = row.text(kPhoto);
        one->nLevel = row.integer(kLevel);
        if (!known().isKnown(member)) known().AddNotFriend(member, one->szPhotoUrl);
        // Gives the record away, so it has to be the last use of it in the loop.
        known().add(FriendList::visitors, std::move(one));
    }
    news::tell(RecentVisitorsTold{});
}

void KivoCallBackSocial::callBackTotalRanking(CommonMap reply) {
    // The popup gets nothing from the reply; success is merely the sign to open it.
    if (reply->ok())
        openPopup(new cUIFriendRanking, {.tag = Tag::friendRanking, .z = Z::hud, .move = tUiMove::fromRight});
}

// --- Guest books

void KivoCallBackSocial::callBackGuestBookList(CommonMap reply) {
    enum { kEntry, kWriter, kName, kPhoto, kMessage, kTime, kSecret };
    if (!reply->ok()) return;
    // Taken from the reply and not from the rows, so it may differ from the number of entries read
    // below.
    known().guestBookTotal = static_cast<int>(reply->data().number("totalcnt"));
    known().guestBook.clear();
    for (Row row : reply->data().row("list")) {
        GUEST_BOOK_FILE entry;
        // Places 0 to 5 are copied as text in the order of the enum, and the entry's writer and
        // photo are read from them afterwards. Place 6 is a number and is kept apart.
        for (int i = kEntry; i <= kTime; ++i) entry.texts[static_cast<size_t>(i)] = row.text(i);
        entry.number = row.integer(kSecret);
        known().addPhotoList(entry.writer(), entry.photo());
        if (!known().isKnown(row.number(kWriter))) known().AddNotFriend(row.number(kWriter), entry.photo());
        known().guestBook.push_back(std::move(entry));
    }
    const int64_t owner = reply->asked().number(0);
    // Only the player's own book clears his mark for new entries; reading somebody else's leaves
    // it.
    if (PlayerLogin::sharedData()->isMine(owner))
        VXRManagerAndroid::getInstance()->setGuestBookNew(0);  // he reads it now
    news::tell(GuestBookTold{owner});
}

void KivoCallBackSocial::callBackGuestBookSave(CommonMap reply) {
    if (reply->ok()) {
        // The book is fetched again instead of adding the entry here, so number and time come from
        // the server. Place 0 of the request is the owner of the book.
        KivoSendDataSocial::callGusetBookList(reply->asked().number(0));
        news::tell(GuestBookSaved{});
        // Writing in the own book does not count for the quest.
        if (isVisiting()) news::tell(Deed{questGuestBook});
    } else if (reply->code() == kForbiddenWord) {
        news::tell(GuestBookRefused{});
        tell(textOf("SCRIPT_CANT_USE_THIS_WORD"));
    }
}

void KivoCallBackSocial::callBackGuestBookDelete(CommonMap reply) {
    // As after saving, the owner's book is read anew, so the total is right as well.
    if (reply->ok()) KivoSendDataSocial::callGusetBookList(reply->asked().number(0));
}
