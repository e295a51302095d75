// Heroes who are lent and borrowed.
#include "commands/Gains.h"
#include "commands/heroes/HeroRow.h"
#include "commands/heroes/KivoCallBackMercenary.h"
#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/News.h"
#include "data/Refill.h"
#include "data/quests/QuestKind.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/HeroNews.h"
#include "state/mercenary/MercenaryRentalManager.h"

namespace {

using Rentals = MercenaryRentalManager;

Rentals& rentals() { return *Rentals::getInstance(); }

// Reads the rows of both directions, the player's requests and those of others. A missing request
// id, time or social id becomes -1, so that it differs from a real 0.
Rentals::List listOf(Row rows) {
    enum {
        kRequest, kOwner, kRequester, kNpc, kIndex, kAsked, kAccepted, kState, kNickname, kSocialId, kPhoto
    };
    Rentals::List list;
    refill(list, rows, [](Row row) {
        MercenaryRentalData one;
        one.requestId = row.number(kRequest, -1);
        one.ownerUserId = row.number(kOwner);
        one.requesterUserId = row.number(kRequester);
        one.mercenaryId = row.integer(kNpc);
        one.localIndex = row.integer(kIndex);
        one.requestTime = row.number(kAsked, -1);
        one.acceptTime = row.number(kAccepted, -1);
        one.state = row.integer(kState);
        one.requesterNickname = row.text(kNickname);
        one.requesterSocialId = row.number(kSocialId, -1);
        one.requesterPhotoPath = row.text(kPhoto);
        return std::optional(one);
    });
    return list;
}

// [how many requests he may still send, his requests, those of others]
void takeAll(Row all) {
    // An answer without data leaves the known rentals as they are and tells no news.
    if (!all.isThere()) return;
    // Both lists are replaced together. The check for expired times comes after they are set,
    // because it has to see the new entries, and the news comes last.
    rentals().removeAllRentalData();
    rentals().setRemainRequestCount(all.integer(0));
    rentals().setRequestList(listOf(all.row(1)));
    rentals().setRecieveList(listOf(all.row(2)));
    rentals().checkTimeExpired();
    news::tell(RentalsChanged{});
}

// Who is lent comes along with those of friends.
void takeStoryRental(Row data) {
    // Without data the state stays, but the borrowed heroes are still asked for below.
    if (data.isThere()) {
        rentals().setNpcRentState(data.integer(0));
        rentals().setNpcRentMercID(data.integer(1));
        rentals().setNpcRentTime(data.number(2));
    }
    KivoSendDataMercenary::sendDataMercenaryRantedList();
}

}  // namespace

void KivoCallBackMercenary::callBackMercenaryRantalList(CommonMap reply) {
    if (!reply->ok()) return;
    const int64_t userId = reply->asked().number(0, -1);
    const int tab = reply->asked().integer(1);
    // The context tells whose rentals came. For -1 they are the player's own and replace
    // everything that is known.
    if (userId == -1) {
        takeAll(reply->data());
        // Must follow takeAll, as this request takes the local indices of the borrowed heroes from
        // the rentals.
        KivoSendDataMercenary::sendDataMercenaryRantedList();
        // Only a tab above 0 calls for the screen; a request with tab 0 just refreshes the data.
        if (tab > 0) news::tell(HeroHubWanted{tab});
        return;
    }
    rentals().removeAllFriendRecieveData();
    // Of a friend's rentals only the requests he has received are kept, at place 2 of the answer.
    // His roster is fetched next.
    for (const MercenaryRentalData& one : listOf(reply->data().row(2))) rentals().setFriendRecieveData(one);
    KivoSendDataMercenary::sendDataMercenaryInvenList(userId);
}

void KivoCallBackMercenary::callBackMercenaryRantalRequest(CommonMap reply) {
    if (!reply->ok()) return;
    // The shared handler checks ok() again, which does no harm. The deed is told after the rentals
    // have been updated.
    callBackMercenaryRantalAccept(reply);
    news::tell(Deed{questBorrowMercenary});
}

// Also serves the answers to refusing and using, which have the same form.
void KivoCallBackMercenary::callBackMercenaryRantalAccept(CommonMap reply) {
    if (!reply->ok()) return;
    takeAll(reply->data());
    KivoSendDataMercenary::sendDataMercenaryRantedList();
}

void KivoCallBackMercenary::callBackMercenaryRantalComplete(CommonMap reply) {
    enum { kRentals, kInventory, kReward };
    if (!reply->ok()) return;
    const Gains gains(reply);
    const Row data = reply->data();
    InventoryItemDataManager::getInstance()->sync(data.row(kInventory));
    // The reward is told before the rentals change, so its listeners hear of it ahead of
    // RentalsChanged.
    news::tell(RentalRewarded{gains.gold, gains.exp, data.integer(kReward)});
    // The rentals are nested at place 0 here, whereas the other answers consist of them.
    takeAll(data.row(kRentals));
}

void KivoCallBackMercenary::callBackMercenaryRantedList(CommonMap reply) {
    if (!reply->ok() || !reply->data().isList()) return;
    auto* heroes = CMercenaryDataManager::Instance();
    std::vector<sMERCENARY> borrowed;
    // The borrowed form is needed here, because these rows lack the gauge and the broken limits
    // stand one place earlier. All heroes are built before the old list is cleared.
    refill(borrowed, reply->data(), [](Row row) { return heroOf(row, HeroTail::borrowed); });
    heroes->ClearRentedList();
    for (const sMERCENARY& one : borrowed) heroes->AddRentedMercenaryList(one);
    news::tell(HeroesChanged{});
}

// --- Whom a story character lends

void KivoCallBackMercenary::callBackNpcMercenaryList(CommonMap reply) {
    if (reply->ok()) takeStoryRental(reply->data());
}

void KivoCallBackMercenary::callBackNpcMercenaryRequest(CommonMap reply) {
    if (!reply->ok()) return;
    takeStoryRental(reply->data());
    // Place 3 comes after the three that takeStoryRental reads. Without data the count stays, so
    // that it does not fall to 0.
    if (reply->data().isThere()) rentals().setRemainRequestCount(reply->data().integer(3));
    news::tell(RentalsChanged{});
}

void KivoCallBackMercenary::callBackNpcMercenaryComplete(CommonMap reply) {
    if (reply->ok()) takeStoryRental(reply->data());
}
