/*
 * Applies the answers about care to CareManager, and enters members and their photos in
 * cFriendManager. Saved care and claimed rewards both bring rows of gains, which are handed on one
 * by one together with the numbers from the request's echo.
 */
#include "commands/friends/KivoCallBackCare.h"

#include "core/News.h"
#include "data/quests/QuestKind.h"
#include "screens/friends/CareManager.h"
#include "state/friends/cFriendManager.h"
#include "state/player/PlayerClock.h"

namespace {

CareManager& care() { return *CareManager::getInstance(); }

CareGain gainOf(Row row) { return {static_cast<CareGain::Kind>(row.integer(0)), row.integer(1), row.integer(2)}; }

}  // namespace

void KivoCallBackCare::callBackHomeCareList(CommonMap reply) {
    enum { kMember, kCare, kPhoto };
    if (!reply->ok()) return;
    cFriendManager& known = *cFriendManager::getInstance();
    std::vector<CareData> entries;
    int place = -1;
    for (Row row : reply->data()) {
        // Counted before short rows are skipped, so an index is the place in the server's list: if
        // the second of three rows is too short, the entries get 0 and 2.
        ++place;
        if (row.size() <= kPhoto) continue;
        const int64_t member = row.number(kMember);
        known.addPhotoList(row.text(kMember), row.text(kPhoto));
        if (!known.isKnown(member)) known.AddNotFriend(member, row.text(kPhoto));
        entries.push_back({.index = place, .member = member, .id = row.integer(kCare)});
    }
    care().setCareData(std::move(entries));
}

void KivoCallBackCare::callBackSaveCare(CommonMap reply) {
    if (!reply->ok()) return;
    for (Row row : reply->data().row(1)) {
        care().callBackCare(reply->asked().integer(0), gainOf(row));
        news::tell(Deed{questCareForFriend});
    }
    // Once for each answer, after the gains, whether or not it held some; without a host there is
    // nothing to date.
    if (tFriendInfo* host = cFriendManager::getInstance()->host())
        host->szCareDate = PlayerClock::sharedData()->getM_sYYMMDD();
}

void KivoCallBackCare::callBackRewardCare(CommonMap reply) {
    enum { kCare, kFurniture, kPlace };
    if (!reply->ok()) return;
    const Row asked = reply->asked();
    for (Row row : reply->data())
        care().callBackReward(asked.integer(kCare, -1), asked.integer(kFurniture, -1), asked.integer(kPlace, -1),
                              gainOf(row));
}
