// The orders that the guild fills together. Each answer brings the whole sheet.
#include <algorithm>

#include "commands/guild/KivoSendDataGuild.h"
#include "commands/orders/KivoCallBackFourniture.h"
#include "commands/orders/KivoSendDataFourniture.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "screens/orders/UIFournitureInterface.h"
#include "state/KivoRuleData.h"
#include "state/guild/GuildOrderManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/items/PostDataManager.h"
#include "state/player/PlayerLogin.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr int kMinute = 60, kLongestWork = 30 * 24 * 60;   // minutes

GuildOrderManager& guildOrders() { return *GuildOrderManager::getInstance(); }

GuildOrderSubMission boxOf(Row row) {
    enum {
        kId,
        kSpecial,
        kType,
        kItem,
        kGold,
        kExp,
        kRequired,
        kDelivered,
        kState,
        kWorker,
        kCash,
        kLp,
        kDeadline,
        kCoolEnd,
        kWorkTime,
        // Not a place but the length of a full row: 15, one past kWorkTime.
        kTimed
    };
    GuildOrderSubMission box;
    box.id = box.info.id = row.integer(kId);
    box.info.isSpecial = row.integer(kSpecial);
    box.info.itemKind = row.integer(kType);
    box.info.itemId = row.integer(kItem);
    box.info.rewardGold = row.integer(kGold);
    box.info.rewardExp = row.integer(kExp);
    box.info.rewardLp = row.integer(kLp);
    box.info.required = row.integer(kRequired);
    box.info.cashPrice = row.integer(kCash);
    box.delivered = row.integer(kDelivered);
    box.state = row.integer(kState);
    box.worker = row.number(kWorker);
    // A shorter row carries no usable times. The box is then returned with its three time fields
    // at their initial values.
    if (row.size() < kTimed) return box;
    box.info.deadline = row.number(kDeadline);
    box.info.coolEnd = row.number(kCoolEnd);
    // Minutes become seconds, so 90 is stored as 5400. The clamp comes before the multiplication:
    // a negative time becomes 0, and the largest, 43200 minutes, gives 2592000, which fits an int.
    box.info.workTime = std::clamp(row.integer(kWorkTime), 0, kLongestWork) * kMinute;
    return box;
}

// Builds a whole new sheet and puts it in place of the old one, so pointers into the old sheet
// must not be used afterwards. workedAt is the box the player has just delivered to, or -1 if the
// answer is about something else.
void takeSheet(Row row, int workedAt = -1) {
    enum { kGuild, kLeague, kPages, kCarries };
    GuildOrderMission sheet;
    sheet.guildId = row.integer(kGuild);
    sheet.league = row.integer(kLeague);
    // Stays -1 when the row has no such place, and is passed on to the rules in that form.
    sheet.carriesUsed = row.integer(kCarries, -1);
    for (Row page : row.row(kPages)) {
        GuildOrderPageData& made = sheet.pages.emplace_back();
        made.firstValue = page.integer(0);
        made.rewardTaken = page.integer(1);
        made.thirdValue = page.integer(2);
        for (Row box : page.row(3)) made.boxes.push_back(boxOf(box));
    }
    // Must come before the next line, which moves the sheet away.
    KivoRuleData::sharedData()->setGuildOrderCarryCnt(sheet.carriesUsed);
    guildOrders().setGuildMission(std::move(sheet), workedAt);
}

GuildOrderRankingData rankOf(Row row) {
    enum { kGuild, kName, kEmblem, kPoints, kRank };
    return {.guildId = row.integer(kGuild),
            .name = row.text(kName),
            .emblem = row.integer(kEmblem),
            .points = row.integer(kPoints),
            .rank = row.integer(kRank)};
}

std::vector<GuildOrderRankingData> rankingOf(Row rows) {
    std::vector<GuildOrderRankingData> guilds;
    for (Row row : rows) guilds.push_back(rankOf(row));
    return guilds;
}

// It may be gone: its members can close it.
void askForGuild() { KivoSendDataGuild::callMyGuildInfo({}); }

}  // namespace

void KivoCallBackFourniture::callBackGuildOrderList(CommonMap reply) {
    if (!reply->ok()) return;
    takeSheet(reply->data());
    guildOrders().setNeedUpdateList(false);
    // Fetched again from the manager, since takeSheet() has given the sheet away.
    const GuildOrderMission* sheet = guildOrders().guildMission();
    // The league is only known from a sheet with pages. It is asked for quietly, with opens false,
    // and the sheet below opens without waiting for that answer.
    if (!sheet->pages.empty()) KivoSendDataFourniture::callGuildOrderLeagueList(sheet->league, false);
    if (reply->asked().number(0) == 1) UIFournitureInterface::getInstance()->openGuildOrderSheet();
}

void KivoCallBackFourniture::callBackGuildOrderChange(CommonMap reply) {
    if (reply->ok()) takeSheet(reply->data());
}

void KivoCallBackFourniture::callBackGuildOrderRequest(CommonMap reply) {
    if (!reply->ok()) return askForGuild();
    takeSheet(reply->data());
    // The answer is ok even if the box went to somebody else, so the new sheet is asked who works
    // on it. This check is only right after takeSheet().
    if (!PlayerLogin::sharedData()->isMine(guildOrders().getDoingUserID(reply->asked().integer(0))))
        tell(textOf("SCRIPT_GUILD_ORDER_05"));  // another member was faster
}

void KivoCallBackFourniture::callBackGuildOrderSend(CommonMap reply) {
    if (!reply->ok()) return askForGuild();
    // The points are those echoed by callGuildOrderSend(): the box's reward if this delivery was
    // to complete it, otherwise 0.
    const int box = reply->asked().integer(0), points = reply->asked().integer(1);
    const GuildOrderSubMission* filled = guildOrders().getGuildSubMission(box);
    // Copies the rewards out while the old sheet still stands. After takeSheet() the pointer may
    // lead nowhere, and the box may already hold another order.
    const GuildBoxPaid paid{box, filled ? filled->info.rewardGold : 0, filled ? filled->info.rewardExp : 0};
    InventoryItemDataManager::getInstance()->sync(reply->data().row(0));
    takeSheet(reply->data().row(1), box);
    guildOrders().setNeedUpdateLeagueInfo(true);
    // A partial delivery ends here: the sheet and the inventory are up to date, but there is no
    // reward to show and no new ranking to ask for.
    if (points <= 0) return;
    guildOrders().gainGuildLp(points);
    // Week 0 is the current one; its handler files the answer by that number.
    KivoSendDataFourniture::callGuildOrderWeeklyRanking(0);
    news::tell(paid);
}

void KivoCallBackFourniture::callBackGuildOrderPageComplete(CommonMap reply) {
    if (!reply->ok()) return;
    takeSheet(reply->data());
    // The finished page may have moved the guild in its league, so the stored league list is
    // marked as old until callBackGuildOrderLeagueList() clears the mark.
    guildOrders().setNeedUpdateLeagueInfo(true);
    PostDataManager::getInstance()->letterCame();
    news::tell(GuildPagePaid{reply->asked().integer(0)});
}

void KivoCallBackFourniture::callBackGuildOrderTimeOut(CommonMap reply) {
    if (reply->ok()) takeSheet(reply->data());
}

void KivoCallBackFourniture::callBackGuildOrderCoolReset(CommonMap reply) {
    if (reply->ok()) takeSheet(reply->data());
}

void KivoCallBackFourniture::callBackGuildOrderLeagueList(CommonMap reply) {
    // Place 4 is skipped: the last two values stand at 5 and 6.
    enum { kGuild, kName, kEmblem, kLp, kFirst = 5, kSecond };
    if (!reply->ok()) return;
    std::vector<GuildOrderLeagueData> guilds;
    for (Row row : reply->data())
        guilds.push_back({row.integer(kGuild), row.text(kName), row.integer(kEmblem), row.integer(kLp),
                          row.integer(kFirst), row.integer(kSecond)});
    guildOrders().setGuildLeague(std::move(guilds));
    // Cleared only after a good answer, so a failed one leaves the list marked as old.
    guildOrders().setNeedUpdateLeagueInfo(false);
    news::tell(GuildLeagueTold{reply->asked().number(0) == 1});
}

void KivoCallBackFourniture::callBackGuildOrderRanking(CommonMap reply) {
    if (!reply->ok()) return;
    guildOrders().overall.guilds = rankingOf(reply->data());
    news::tell(GuildRankingsTold{});
}

void KivoCallBackFourniture::callBackGuildOrderWeeklyRanking(CommonMap reply) {
    if (!reply->ok()) return;
    // An echoed 0 fills this week's ranking, any other number the previous one. Both requests can
    // thus be under way together without mixing their answers.
    auto& ranking = reply->asked().number(0) == 0 ? guildOrders().week : guildOrders().prevWeek;
    ranking.guilds = rankingOf(reply->data().row(0));
    const Row own = reply->data().row(1);
    // An empty row means that the guild has no place in this ranking. It is kept as no value,
    // which also wipes a place from an earlier answer.
    ranking.own = own.size() > 0 ? std::optional(rankOf(own)) : std::nullopt;
    news::tell(GuildRankingsTold{});
}
