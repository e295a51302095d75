// What the player finds when his shop opens: attendance, packages, events and what he owns of mercenaries.
#include <algorithm>

#include "commands/account/KivoCallBackUser.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/shop/DailyBonusDataManager.h"
#include "data/shop/VIPSystemManager.h"
#include "engine/Containers.h"
#include "engine/Settings.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "state/KivoGameData.h"
#include "state/PlayerNews.h"
#include "state/friends/cFriendManager.h"
#include "state/furniture/StandBuffDataManager.h"
#include "state/items/PostDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/shop/PackageItemDataManager.h"

namespace {

// Spreads the answer a player gets when his shop opens over the managers that keep its parts.
// readOffers hands the whole Row to the helpers for friends, attendance and mercenaries, and just
// one row or flag of it to those for the spending event and the first offer; packages, order
// limits and floors it deals with itself. Fields that may be left out mostly go through ifThere,
// so that an older value survives. Where a helper tells news, it does so after storing its values,
// so that listeners find the new state.
KivoGameData& player() { return *KivoGameData::sharedData(); }

// A field that did not come never reaches use, so the stored value stays as it was instead of
// being overwritten by a default.
template <class Use>
void ifThere(Row data, const char* name, Use use) {
    if (data.row(name).isThere()) use(data.number(name));
}

void readAttendance(Row data) {
    DailyBonusDataManager& bonus = *DailyBonusDataManager::getInstance();
    // Kind 0 is the everyday attendance, 1 to kSpecials are the special ones. A missing table
    // reads as 1 for kind 0, but as 0 for a special one.
    const auto read = [&](int kind, Row table, Row days, Row lastReward, int defaultTable) {
        bonus.setAttendance(kind, table.asInteger(defaultTable), days.asInteger(),
                            lastReward.asText());
    };
    read(0, data.row("dailytable"), data.row("dailycombo"), data.row("dailyday"), 1);
    for (int kind = 1; kind <= DailyBonusDataManager::kSpecials; ++kind) {
        // Rows count from 0 and kinds from 1, so kind 1 is found in row 0.
        const Row special = data.row("dailyevent").row(kind - 1);
        const bool isNew = special.text(2) == "0";  // here, that is: no day of it was rewarded yet
        // A table of 0 means there is nothing to read. The zeros are still written in that case,
        // because skipping the kind would leave an earlier answer's attendance in place.
        if (special.number(0) != 0) read(kind, special.row(0), special.row(1), isNew ? Row() : special.row(2), 0);
        else bonus.setAttendance(kind, 0, 0, "0");  // over, or another player's
    }
}

// Those who have never bought anything are offered something once a day.
void readFirstOffer(bool isOffered) {
    // A day of 0 never counts as new. Otherwise the day must differ from the one kept under
    // FIRST_BUY_VIEW: with 20 stored, day 20 shows no offer and day 21 does, if the server offers
    // it.
    const bool isNewToday = player().today() != 0 && player().today() != engine::settings::number("FIRST_BUY_VIEW");
    player().set_StateFirstBuy(isOffered && isNewToday);
    news::tell(FirstOfferChanged{});
}

void readSpendingEvent(Row event) {
    enum { kState, kEnd = 2, kSpent, kTaken = 5 };
    // An empty row leaves the stored event untouched. An event that is over comes with a state of
    // -1 instead, and its end and steps are set to 0 below.
    if (event.size() == 0) return;
    VIPSystemManager& spenders = *VIPSystemManager::getInstance();
    const bool isRunning = event.number(kState) != -1;
    spenders.eventEndTime = isRunning ? event.number(kEnd) : 0;
    spenders.setSteps(isRunning ? event.number(kSpent) : 0, isRunning ? event.number(kTaken) : 0);
    if (!isRunning) player().setm_bConsumeBonusLock(0);
}

void readMercenaries(Row data) {
    enum { kDeployed = 14, kRoster = 15 };     // of the player's own values
    CMercenaryDataManager& mercenaries = *CMercenaryDataManager::Instance();
    const Row user = data.row("user");
    mercenaries.setMaxArrangedSlotCount(user.integer(kDeployed));
    mercenaries.setMaxInvenSlotCount(user.integer(kRoster));
    ifThere(data, "fame", [](int64_t fame) { player().setFame(static_cast<int>(fame)); });
    ifThere(data, "ticket", [&](int64_t n) { mercenaries.setGachaTicket(static_cast<unsigned>(n)); });
    ifThere(data, "ticket2", [&](int64_t n) { mercenaries.setGachaTicketHigh(static_cast<unsigned>(n)); });
    ifThere(data, "gacha_ticket", [&](int64_t n) { mercenaries.setGachaTicketTheme(static_cast<unsigned>(n)); });
    ifThere(data, "ticket3", [&](int64_t n) { mercenaries.setGachaTicketPremium(static_cast<unsigned>(n)); });
    ifThere(data, "mercboostendtime",
            [](int64_t end) { StandBuffDataManager::getInstance()->setMercExpBoostEnd(end); });
    // Goes out even if no mercboostendtime came, so it is no proof that a boost is running.
    news::tell(MercExpBoostKnown{});
}

void readFriends(Row data) {
    cFriendManager& friends = *cFriendManager::getInstance();
    ifThere(data, "invitecnt", [&](int64_t count) {
        // Limited before the cast to int: 5,000,000 becomes 1,000,000 and -3 becomes 0.
        constexpr int64_t kMost = 1'000'000;
        friends.setInviteCount(static_cast<int>(std::clamp<int64_t>(count, 0, kMost)));
    });
    for (Row step : data.row("friendreward")) friends.setInviteRewarded(step.asInteger(-1));
    VXRManagerAndroid::getInstance()->setGuestBookNew(data.number("gbnew") == 1);
    ifThere(data, "todaycnt", [](int64_t visitors) { player().todayVisitors = static_cast<int>(visitors); });

    PostDataManager::getInstance()->setCheckPostCount(data.integer("giftcnt"));
}

}  // namespace

void KivoCallBackUser::readOffers(Row data) {
    constexpr int kTrainingRequests = 10;
    readFriends(data);
    readAttendance(data);
    readMercenaries(data);
    readSpendingEvent(data.row("casheventinfo"));
    readFirstOffer(data.number("buyfirst") == 1);

    PackageItemDataManager& packages = *PackageItemDataManager::getInstance();
    if (data.row("buy_exp_log").isThere()) packages.readExpTickets(data.row("buy_exp_log"));
    packages.readCounters(data.row("package"));
    packages.readPurchases(data.row("package2"));
    packages.loadPackageImageData(data.text("payitemurl"));

    FournitureMissionDataManager::getInstance()->setRequestCount(
        static_cast<int>(std::max<int64_t>(0, data.number("orderhelp"))));
    // An orderexpand of 3 gives 13 requests. A negative one counts as 0, so the limit never falls
    // below 10.
    player().set_TrainingRequestMax(
        static_cast<int>(kTrainingRequests + std::max<int64_t>(0, data.number("orderexpand"))));
    ifThere(data, "opendeliveryzone", [](int64_t zone) { player().setRecentOpenDeliveryZone(static_cast<int>(zone)); });
    ifThere(data, "remainadcnt", [](int64_t ads) { player().setM_remainAdCnt(static_cast<unsigned>(ads)); });
    news::tell(EventsKnown{data.row("webeventinfo").size() > 0});
    // Uses openFloors as it stands, so it must be filled before readOffers runs. With fewer than
    // two floors nothing is told.
    if (player().openFloors.size() >= 2) news::tell(FloorsChanged{});
}
