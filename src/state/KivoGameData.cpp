/*
 * Holds the one player object and hands out its sides. It is made at first use and never deleted,
 * and each side's sharedData returns that same object seen as one of its base classes.
 */
#include "state/KivoGameData.h"

KivoGameData* KivoGameData::sharedData() {
    static KivoGameData* const data = new KivoGameData;
    return data;
}

void KivoGameData::removesharedData() {
    KivoGameData* data = sharedData();
    data->DeleteGameTimer();
    // Only the values are overwritten. The object keeps its address, so pointers that others got
    // from sharedData stay valid.
    static_cast<PlayerValues&>(*data) = PlayerValues();
}

PlayerLogin* PlayerLogin::sharedData() { return KivoGameData::sharedData(); }
PlayerMoney* PlayerMoney::sharedData() { return KivoGameData::sharedData(); }
PlayerClock* PlayerClock::sharedData() { return KivoGameData::sharedData(); }
PlayerFloors* PlayerFloors::sharedData() { return KivoGameData::sharedData(); }
PlayerStock* PlayerStock::sharedData() { return KivoGameData::sharedData(); }
PlayerGuests* PlayerGuests::sharedData() { return KivoGameData::sharedData(); }
PlayerEarnings* PlayerEarnings::sharedData() { return KivoGameData::sharedData(); }
PlayerOffers* PlayerOffers::sharedData() { return KivoGameData::sharedData(); }
PlayerVisit* PlayerVisit::sharedData() { return KivoGameData::sharedData(); }
PlayerFriends* PlayerFriends::sharedData() { return KivoGameData::sharedData(); }
PlayerNotes* PlayerNotes::sharedData() { return KivoGameData::sharedData(); }
