/*
 * Brings the player's town up to the present moment. liveOn gives back letters, settles endings
 * and closes a week that is over before it lets the guild go on, so that prizes are reckoned as of
 * the old week's last moment. What it works on lies mostly in the JSON of the player's "more",
 * where a missing entry reads as zero or means that something has not begun. The last two
 * functions answer questions about the calendar and change nothing.
 */
#include "server/Town.h"

#include <algorithm>

#include "server/Ending.h"
#include "server/Guilds.h"
#include "server/Neighbours.h"
#include "server/Reward.h"

namespace demo {
namespace {

// --- The week's best bakers and pilots fetch their gems at the ranking.

void endOrderWeek(Call& call, int64_t week) {
    constexpr int64_t gems[] = {30, 20, 10}, forOthers = 5;
    for (const auto& [points, prize, pointsOf] :
         {std::tuple{"orderPoints", "orderPrize", &orderPoints}, {"dronePoints", "dronePrize", dronePoints}}) {
        Value& more = call.player.more;
        if (const int64_t own = numberOf(more[points]); own > 0) {
            // Equal points share the better place. With two neighbours ahead the place is 3 and
            // brings gems[2], which is 10; from the fourth place on it is 5.
            const int64_t place = 1 + std::ranges::count_if(neighbours(), [&](const Neighbour& one) {
                                      return hasBoard(one) && pointsOf(one, week, call.now) > own;
                                  });
            // Added to what is there already, so a prize of an earlier week is not lost.
            more[prize] = numberOf(more[prize]) + (place <= std::ssize(gems) ? gems[place - 1] : forOthers);
        }
        more.removeMember(points);
    }
}

// --- Guilds

void sendLeaguePrizes(Call& call, size_t place) {
    struct Prize {
        RewardType type;
        const char* value;
        int letters;
    };
    static const std::vector<Prize> prizes[] = {
        {{goldReward, "200000", 1}, {highTicketReward, "3", 1}, {boxReward, "[15,1,0]", 3}},
        {{goldReward, "150000", 1}, {boxReward, "[15,1,0]", 2}},
        {{goldReward, "100000", 1}, {boxReward, "[15,1,0]", 1}}};
    // Places count from 1. The first place gets five letters in all, 1 + 1 + 3, and from the
    // fourth on there are none.
    if (place > std::size(prizes)) return;
    for (const Prize& prize : prizes[place - 1])
        for (int i = 0; i < prize.letters; ++i)
            sendPost(call, prize.type, prize.value, "The guilds' league",
                     "Place " + std::to_string(place) + " in last week's race!");
}

// A row of prizes holds the first and last place, both included, then the type and value of the
// reward. The first row that fits sends its letter and ends the search; a place outside the rows
// gets nothing.
void sendPrize(Call& call, const Value& prizes, size_t place, const std::string& title, const std::string& text) {
    for (const Value& prize : prizes)
        if (numberOf(prize[0]) <= static_cast<int64_t>(place) && static_cast<int64_t>(place) <= numberOf(prize[1]))
            return sendPost(call, numberOf(prize[2]), textOf(prize[3]), title, text);
}

Value prizesForGuilds(Tables& tables) {
    Value prizes = list();
    for (const TableRow& row : tables.all("guild_order_RankInfo"))
        prizes.append(
            list(row.number("Min_Rank"), row.number("Max_Rank"), row.number("Reward_Type"), row.text("Reward_qty")));
    return prizes;
}

// Members with equal points share a place, and one without an entry counts as having none.
size_t placeInGuild(const Value& guild, int64_t member) {
    const int64_t own = numberOf(guild["points"][std::to_string(member)]);
    return 1 + static_cast<size_t>(
                   std::ranges::count_if(guild["points"], [&](const Value& one) { return numberOf(one) > own; }));
}

// A gift for every member at each mark of the race; those of marks that were passed meanwhile come in one letter.
// Whoever comes later has none of the earlier ones.
void openGifts(Call& call, Value& guild) {
    // Null means that the gifts of this guild were never counted for the player. The marks reached
    // so far are then counted but not paid; this has to be read before the count is stored below.
    const bool isNewHere = guild["gifts"].isNull();
    const int64_t points = pointsOf(guild), before = numberOf(guild["gifts"]);
    int64_t opened = 0, gold = 0, experience = 0;
    std::string mark;
    for (const TableRow& gift : call.tables.all("guild_order_rewardboxIcon")) {
        // This relies on the table being sorted by rising points.
        if (gift.number("point") > points) break;
        // With two marks opened before and four reached now, the third and fourth are added up,
        // and the letter names the fourth.
        if (++opened <= before || isNewHere) continue;
        gold += gift.number("gold");
        experience += gift.number("exp");
        mark = gift.text("point");
    }
    if (!mark.empty())
        sendPost(call, friendGiftReward, std::to_string(gold) + "," + std::to_string(experience), "Your guild",
                 mark + " points in the race! This opens for every member.");
    // The count does not fall when the points do, so no mark pays twice within a week.
    guild["gifts"] = std::max(opened, before);
}

// Whoever has filled a box gets his share of what the guild has won.
void endGuildWeek(Call& call, int64_t week) {
    Value& guild = call.player.more["guild"];
    if (!guild.isObject()) return;
    const int64_t end = startOfWeek(week + 1);
    const std::string self = std::to_string(call.player.id);
    // The player's own points are set aside while meetMembers brings the others to the end of the
    // week, and come back unchanged. They must be back before placeInGuild reads them.
    const Value own = guild["points"][self];
    guild["points"].removeMember(self);
    meetMembers(guild, end - 1);
    if (numberOf(own) > 0) guild["points"][self] = own;
    openGifts(call, guild);

    const std::vector<Value> ranking = rankedGuilds(call.player, end - 1);
    const auto isOwn = [&](const Value& one) { return one["info"][guildId] == guild["info"][guildId]; };
    // A guild that is not in the ranking comes out one place behind the last.
    const auto place = static_cast<size_t>(std::ranges::find_if(ranking, isOwn) - ranking.begin()) + 1;
    if (numberOf(own) > 0) {
        sendLeaguePrizes(call, place);
        sendPrize(call, prizesForGuilds(call.tables), place, "The guilds' ranking",
                  "Place " + std::to_string(place) + " among all guilds of last week!");
        const size_t inside = placeInGuild(guild, call.player.id);
        sendPrize(call, prizesForMembers(), inside, "Your guild",
                  "You filled boxes for " + std::to_string(numberOf(own)) + " points. Thank you!");
    }
    constexpr size_t trophies = 3;
    if (place <= trophies) {
        // The counters for the three places lie side by side, so second place raises the one at
        // guildTrophies + 1. The trophy is the guild's and counts even when the player filled no
        // box.
        Value& trophy = guild["info"][guildTrophies + static_cast<int>(place) - 1];
        trophy = numberOf(trophy) + 1;
    }
    guild["everHistory"].append(list(ranking.front()["info"][guildName], "won the week's race.", end));
    // Kept only if the closed week is the one just before the present; after a longer absence
    // there is no last week to show.
    guild["lastPoints"] = week == weekOf(call.now) - 1 ? guild["points"] : Value();
    guild["points"] = Value();                     // of those who were sent off, too
    // Zero and not null, or openGifts would take the guild for a new one and withhold the first
    // marks of the new week.
    guild["gifts"] = 0;
}

void endWeeks(Call& call) {
    const int64_t week = weekOf(call.now);
    Value& known = call.player.more["week"];
    // On the first call the week is only noted. After a longer absence just the week last seen is
    // closed, not each one in between.
    if (!known.isNull() && numberOf(known) < week) {
        endOrderWeek(call, numberOf(known));
        endGuildWeek(call, numberOf(known));
        for (Value& left : call.player.more["leftGuilds"])
            if (left.isObject())
                for (const char* ofTheWeek : {"points", "lastPoints", "gifts"}) left.removeMember(ofTheWeek);
    }
    known = week;
}

// --- The vote about closing the guild: it ends when all have voted, or after a day.

void endVote(Call& call, Value& guild) {
    enum { none, running };
    if (numberOf(guild["info"][guildVote]) != running) return;
    if (guild["voteSince"].isNull()) guild["voteSince"] = call.now;
    const Value votes = votesIn(guild, call.now);
    const int64_t close = numberOf(votes[0]), keep = numberOf(votes[1]);
    // Of ten members, 6 to 3 makes nine votes, so the vote goes on until the tenth comes or a day
    // has passed since voteSince.
    if (close + keep < static_cast<int64_t>(guild["members"].size()) && call.now - numberOf(guild["voteSince"]) < kDay)
        return;
    guild["info"][guildVote] = none;
    guild.removeMember("voteSince");
    const std::string result = std::to_string(close) + " to " + std::to_string(keep);
    // A tie keeps the guild open, and so does a day without votes, 0 to 0.
    if (close <= keep) {
        guild["everHistory"].append(list(guild["info"][guildName], "stays open, by " + result + ".", call.now));
        return;
    }
    sendPost(call, goldReward, "500", guild["info"][guildName].asString(),
             "Closed, by " + result + ". Here is your share of the till.");
    // The settlement still needs the guild, which is part of the player's own data, so closing
    // comes last.
    settleWithMember(call, guild);
    closeGuild(call.player);
}

// Friends take back what he leaves too long. All else is his own: its time stands still while he is away for days.
void returnLetters(Call& call) {
    enum { until = 5, sender = 11 };
    const int64_t today = call.now / kDay;
    Value& lastDay = call.player.more["lastDay"];
    // Seen last on day 100 and now on day 103, the player was away for 3 days, and the time is
    // moved by all three. The next day, or at the first call, it is moved by nothing.
    const int64_t days = today - numberOf(lastDay, today), away = days > 1 ? days * kDay : 0;
    lastDay = today;
    Value left = list();
    for (Value& letter : call.player.more["posts"]) {
        // Moved before the check below, so that a letter which ran out during the absence is kept.
        if (away > 0 && numberOf(letter[sender]) == 0)
            letter[until] = dateText(timeOf(textOf(letter[until])) + away);
        if (timeOf(textOf(letter[until])) > call.now) left.append(letter);
    }
    call.player.more["posts"] = left;
}

}  // namespace

void liveOn(Call& call) {
    returnLetters(call);
    Ending::settleAll(call);
    endWeeks(call);
    letGuestWrite(call);
    Value& guild = call.player.more["guild"];
    if (!guild.isObject()) return;
    meetMembers(guild, call.now);
    if (Value* self = findRow(guild["members"], call.player.id)) (*self)[memberLevel] = call.player["level"];
    openGifts(call, guild);
    letOthersApply(call.player, call.now);
    answerApplicants(call.player, call.now);
    // This comes last because it may close the guild that the lines above work on.
    endVote(call, guild);
}

bool isPlayed(const TableRow& game, int64_t now) {
    const auto weekdays = game.numbers("openDay");
    if (game.number("kind") == 0) return std::ranges::find(weekdays, weekdayOf(now)) != weekdays.end();
    // The date is compared as a whole number, and the first and last day both count.
    const int64_t date = std::stoll(dayOf(now));
    return game.number("startDay") <= date && date <= game.number("endDay");
}

// The added day makes the last day of a week belong to the next contest; on other days this is the
// last moment of the current week.
int64_t contestEnds(int64_t now) { return startOfWeek(weekOf(now + kDay) + 1) - 1; }

}  // namespace demo
