// The roster and recruiting.
#include "commands/heroes/KivoCallBackMercenary.h"

#include <algorithm>

#include "commands/KivoCallBack.h"
#include "commands/heroes/HeroRow.h"
#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/Format.h"
#include "core/News.h"
#include "data/Refill.h"
#include "data/StringDefineDataManager.h"
#include "data/quests/QuestKind.h"
#include "engine/Widget.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DictionaryDataManager.h"
#include "state/mercenary/GachaDataManager.h"
#include "state/mercenary/HeroNews.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"

namespace {

// The premium request carries no box number in its context, so its draws are counted under this
// one.
constexpr int kPremiumBox = 4;

CMercenaryDataManager& heroes() { return *CMercenaryDataManager::Instance(); }
GachaDataManager& boxes() { return *GachaDataManager::getInstance(); }

// A refusal that the player is told.
bool isRefused(CommonMap reply, const char* what) {
    // True means that the handler has to stop. The box shows the command and the code, as in
    // "discharge" error:3.
    if (reply->ok()) return false;
    engine::showMessageBox(translated("서버리턴에러!!"), MakeStr("\"%s\" error:%d", what, reply->code()));
    return true;
}

// Whoever is only shown waits in the post: the roster is full.
void takeDrawn(CommonMap reply, int box, int shownOnly) {
    // shownOnly is the place of the flag in a row, which differs between the two kinds of draw. A
    // hero with the flag set is still told in HeroesDrawn, but does not enter the roster.
    enum { kNpc, kIndex };
    constexpr int kManyDraws = 10;
    std::vector<sMERCENARY> drawn;
    for (Row row : reply->data()) {
        // A hero whom the table lacks is left out of the roster and of the news, yet his row still
        // counts as a draw below.
        const auto hero = newHero(row.integer(kNpc), row.integer(kIndex));
        if (!hero) continue;
        drawn.push_back(*hero);
        if (row.number(shownOnly) == 0) heroes().AddMercenaryToInvenList(*hero);
    }
    KivoCallBack::updateUserData(reply);
    // The count grows by the rows of the answer, not by the heroes found: ten rows on top of a
    // count of 25 make 35, even if one hero was unknown. Without an event for the box there is
    // nothing to count.
    if (const GachaEvent* event = boxes().getGachaEventData(box))  // the server counts them, too
        boxes().updataGacahEventByMyCount(box, event->drawCount + static_cast<int>(reply->data().size()));
    news::tell(HeroesChanged{});
    news::tell(HeroesDrawn{box, drawn});
    if (reply->data().size() >= kManyDraws) KivoSendDataMercenary::sendDataMercEventGachaCount(box);
}

}  // namespace

// --- The roster

void KivoCallBackMercenary::callBackMercenaryInvenList(CommonMap reply) {
    const Row rows = reply->data();
    if (!reply->ok() || !rows.isList()) return;
    // The context holds the user id that was asked for; -1 stands for the player himself. It
    // decides which of the two rosters is replaced.
    const bool isOwn = reply->asked().number(0, -1) == -1;
    std::vector<sMERCENARY> all;
    // The new heroes are built in full before the old list is cleared. heroOf notes the gear of
    // each one on the way, ahead of initMyEquipment below.
    refill(all, rows, [](Row row) { return heroOf(row); });
    isOwn ? heroes().ClearInven() : heroes().ClearFriendInven();
    for (const sMERCENARY& one : all)
        isOwn ? heroes().AddMercenaryToInvenList(one) : heroes().AddFriendMercenaryToInvenList(one);
    auto* gear = MercenaryEquipmentDataManager::getInstance();
    if (isOwn) gear->setDataChanged(true);
    gear->initMyEquipment();
    isOwn ? news::tell(HeroesChanged{}) : news::tell(FriendHeroesKnown{});
}

void KivoCallBackMercenary::callBackDischarge(CommonMap reply) {
    if (isRefused(reply, "discharge")) return;
    // The hero comes from the request's context, since this handler reads nothing from the
    // answer's data.
    heroes().FireMercenary(reply->asked().integer(0, -1));
    news::tell(HeroesChanged{});
}

void KivoCallBackMercenary::callBackGetSoldierTicket(CommonMap reply) { isRefused(reply, "soldierticket"); }

void KivoCallBackMercenary::callBackExtendInfo(CommonMap reply) {
    enum { kIsPossible, kCapacity, kPlaces, kCash };
    const Row data = reply->data();
    if (isRefused(reply, "extendinfo") || !data.isThere()) return;
    // The first place is turned round: a 0 there is passed on as true, any other number as false.
    news::tell(HeroPlaceOffered{data.number(kIsPossible) == 0, data.integer(kCapacity), data.integer(kPlaces),
                                data.integer(kCash)});
}

void KivoCallBackMercenary::callBackExtendMercenary(CommonMap reply) {
    if (isRefused(reply, "extendMercenary")) return;
    const Row totals = reply->totals();
    // A total that the answer lacks falls back to the present count. An answer with soldier_inven
    // alone therefore leaves the number of arranged places as it is.
    heroes().setMaxArrangedSlotCount(totals.integer("deploy", heroes().getMaxArrangedSlotCount()));
    heroes().setMaxInvenSlotCount(totals.integer("soldier_inven", heroes().getMaxInvenSlotCount()));
    KivoCallBack::updateUserData(reply);
    news::tell(HeroPlacesExtended{});
}

void KivoCallBackMercenary::callBackMercenaryArrangeListUpdate(CommonMap reply) {
    // The request puts the newcomer's grade into its context; with -1 neither the news nor the
    // deed is told. The roster is not touched here, and a refusal is undone by the request's own
    // refusal handler.
    const int grade = reply->asked().integer(0, -1);
    if (!reply->ok() || grade == -1) return;
    news::tell(HeroPlaced{});
    news::tell(Deed{questArrangeMercenaries, grade});
}

void KivoCallBackMercenary::callBackMercCollectInfo(CommonMap reply) {
    if (!reply->ok()) return;
    auto* book = DictionaryDataManager::getInstance();
    // Emptied first, so that the answer's numbers replace the old ones instead of joining them.
    book->listDictionaryDataClear();
    for (Row no : reply->data()) book->pushBackData(no.asInteger());
    news::tell(HeroBookKnown{});
}

void KivoCallBackMercenary::callBackGetMercInfo(CommonMap reply) {
    if (!reply->ok()) return;
    const Row data = reply->data(), more = data.row(2);
    std::vector<int> gear;
    // A piece counts only with a number above 0 in its second place: [[1, 0], [2, 305]] gives the
    // gear [305].
    for (Row piece : data.row(3))
        if (piece.integer(1) > 0) gear.push_back(piece.integer(1));
    // The five numbers come from two rows: the first two from the answer itself, the other three
    // from the row nested at its place 2.
    news::tell(HeroInspected{
        {data.integer(0), data.integer(1), more.integer(0), more.integer(1), more.integer(2)}, gear});
}

// --- Recruiting

void KivoCallBackMercenary::callBackGachaBoxMetaList(CommonMap reply) {
    constexpr int kWithoutPremium = 3;
    if (!reply->ok()) return;
    refill(boxes().boxes, reply->data(), [](Row row) {
        return std::optional(BoxListData{row.integer(0), row.integer(1), row.integer(2), row.integer(3), row.integer(4),
                                         row.integer(5), row.integer(6), row.integer(7), row.integer(8),
                                         row.integer(9)});
    });
    // The premium list is asked for only when more than three boxes came: three rows end here,
    // four send the second request.
    if (reply->data().size() > kWithoutPremium) KivoSendDataMercenary::sendDataMercenaryPremiumList();
}

void KivoCallBackMercenary::callBackMercenaryPremiumList(CommonMap reply) {
    if (!reply->ok()) return;
    refill(boxes().premium, reply->data(), [](Row row) -> std::optional<sPremiumItem> {
        // A premium row is dropped when the table does not know its hero, so a later lookup by its
        // number finds him.
        if (!heroes().getMercenaryDataFromPlistByIdx(row.integer(0))) return std::nullopt;
        return sPremiumItem{row.integer(0), row.number(1) != 0};
    });
}

void KivoCallBackMercenary::callBackRandomBuy(CommonMap reply) {
    constexpr int kShownOnly = 13;
    if (!reply->ok() || reply->data().size() == 0) return;
    // Place 1 of the context is the box; place 0 holds the tutorial flag.
    takeDrawn(reply, reply->asked().integer(1), kShownOnly);
    // The deed counts all rows, including heroes who are only shown: ten rows are ten recruits.
    news::tell(Deed{questRecruit, 0, reply->data().size()});
}

void KivoCallBackMercenary::callBackPremiumGachaBuy(CommonMap reply) {
    constexpr int kShownOnly = 2;
    // Shares takeDrawn with the ordinary draw, with the flag at place 2 instead of 13. No deed is
    // told for it.
    if (reply->ok() && reply->data().size() > 0) takeDrawn(reply, kPremiumBox, kShownOnly);
}

void KivoCallBackMercenary::callBackMercEventGacha(CommonMap reply) {
    enum { kSubject, kStart, kEnd, kCycle, kCount, kRewards };
    if (!reply->ok()) return;
    // std::erase changes the string in place and returns a count, so the comma hands back the date
    // itself: yyyy-mm-dd becomes yyyymmdd.
    const auto day = [](std::string date) { return std::erase(date, '-'), date; };
    for (Row row : reply->data()) {
        // The rewards start empty and are filled by the loop below, before the event is moved into
        // the manager.
        GachaEvent event{row.integer(kSubject), day(row.text(kStart)), day(row.text(kEnd)), row.integer(kCycle),
                         row.integer(kCount), {}};
        for (Row reward : row.row(kRewards))
            event.rewards.push_back({reward.integer(0), reward.integer(1),
                                     RewardPostData(RewardType{reward.integer(2)}, reward.text(3)), reward.text(4)});
        boxes().AddGachaEventData(std::move(event));
    }
}

// Rows of [[start, end], [heroes]]
void KivoCallBackMercenary::callBackMercenaryThemeList(CommonMap reply) {
    if (isRefused(reply, "themelist")) return;
    std::vector<sThemeInfo> themes;
    // The two inner rows change places: [[100, 200], [7, 9]] becomes a theme with heroes 7 and 9
    // that runs from 100 to 200.
    for (Row row : reply->data())
        themes.push_back({integersIn(row.row(1)), row.row(0).number(0), row.row(0).number(1)});
    // The list is replaced as a whole once it is complete, so an answer without rows leaves no
    // themes.
    boxes().themes = std::move(themes);
    news::tell(ThemesKnown{});
}
