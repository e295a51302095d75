// The orders that a guild fills together: three pages of twelve boxes for each week, and how the guilds rank by them.
#include <algorithm>
#include <array>

#include "server/Ending.h"
#include "server/Guilds.h"
#include "server/Neighbours.h"
#include "server/Reward.h"

namespace demo {
namespace {

// Keeps the weekly sheet of shared orders inside the player's guild, where pages hold boxes as
// JSON rows read by column. The commands that work on boxes go through ordersOf, which lays out a
// new sheet when the week has changed. pick gives a box to the player, deliver or workForGuild
// fills it, and a packed box is closed and paid; giveBack frees the overdue ones. ordersOf
// replaces an old sheet without settling it, so endSheet has to run first, or goods and rewards
// still in it are lost.
enum PageColumn { pageTaken = 1, pageBoxes = 3 };
// Positions in the row that boxFor builds, so the two must change together. Sheets already stored
// have the same order.
enum BoxColumn {
    boxId,
    boxSpecial,
    boxType,
    boxItem,
    boxGold,
    boxExperience,
    boxWanted,
    boxDone,
    boxState,
    boxWorker,
    boxCash,
    boxPoints,
    boxDeadline,
    boxRestEnd,
    boxMinutes
};
// "none" stands for a time that isn't set. As it lies before any real time, a box without a rest
// passes the test in pick by itself.
constexpr int pages = 3, boxesAPage = 12, none = -1, packed = 1;
constexpr int64_t restAfterTimeout = 3600;

// With special 1 the type is a deed, counted by workForGuild; otherwise type and item name goods
// that deliver takes from the player.
struct Wish {
    int special, type, item, count, pains;   // 1 to 3, by which the box is paid
    int level = 0;                           // from which on one can have it; younger guilds want something else
};
// Type and item together must stay unique, for change finds a box's wish by them. At least one
// wish must be open from level 0, or wishAt would never end.
constexpr Wish wishes[] = {
    {0, goods, 501, 20, 1}, {0, material, 1, 40, 1},  {0, goods, 502, 20, 2},   {1, orderDeed, 0, 2, 3},
    {0, material, 4, 30, 1}, {0, goods, 503, 15, 2},  {1, bakingDeed, 0, 5, 2}, {0, material, 31, 10, 1},
    {0, goods, 701, 10, 2}, {0, material, 32, 8, 1, 9},  {0, goods, 505, 10, 3},   {1, craftDeed, 0, 2, 3},
    {0, goods, 504, 15, 3}, {0, material, 60, 4, 2, 8},  {0, goods, 702, 10, 3, 8}};

// Counts on past wishes that are too high and wraps at the end. At level 7, number 13 needs 8, 14
// needs 8 as well, and 15 is wish 0 again.
const Wish& wishAt(size_t number, int64_t level) {
    while (wishes[number % std::size(wishes)].level > level) ++number;
    return wishes[number % std::size(wishes)];
}

// Pay rises with pains and level: pains 2 at level 4 give 600 gold, 100 experience and 15 points.
// The last number is the time to fill the box, in minutes.
Value boxFor(const Wish& wish, int64_t id, int64_t level) {
    return list(id, wish.special, wish.type, wish.item, 60 * wish.pains * (level + 1), 10 * wish.pains * (level + 1),
                wish.count, 0, 0, 0, 20, 5 + 5 * wish.pains, none, none, 240);
}

// The longest that a box stays with one member: its sheet ends with the week.
int64_t deadlineOf(const Value& box, int64_t now) {
    // Minutes become seconds: 240 are 14400, but a box picked two hours before the week ends has
    // only 7200.
    return std::min(now + 60 * numberOf(box[boxMinutes]), startOfWeek(weekOf(now) + 1));
}

// Full isn't yet packed: a deed box fills through workForGuild and waits until it is delivered or
// settled. Only packed means paid.
bool isFull(const Value& box) { return numberOf(box[boxDone]) >= numberOf(box[boxWanted]); }
bool isPacked(const Value& box) { return numberOf(box[boxState]) == packed; }
// A packed box keeps its worker, so it must be left out here, or he could never pick another.
bool isFilledBy(const Value& box, int64_t member) { return numberOf(box[boxWorker]) == member && !isPacked(box); }

Value newSheet(int64_t level) {
    Value sheet = list();
    for (int page = 0; page < pages; ++page) {
        Value boxes = list();
        // Each page starts five wishes after the one before, so that they differ. Ids run from
        // 100, 200 and 300: 203 is the fourth box of the second page.
        for (int i = 0; i < boxesAPage; ++i)
            boxes.append(
                boxFor(wishAt(static_cast<size_t>(5 * page + i), level), 100 * (page + 1) + i, level));
        sheet.append(list(page, 0, 0, boxes));
    }
    return sheet;
}

// As far as they were here this week.
void letOthersBegin(Value& guild, int64_t now) {
    constexpr int begun = 4;
    int i = 0;
    for (const Value& member : guild["members"]) {
        const Neighbour* one = neighbour(numberOf(member[memberId]));
        if (!one || lastPlayed(*one, now) < startOfWeek(weekOf(now))) continue;
        // Every second box of the first page: 0, 2, 4, 6. "i" has already moved on when it is
        // compared below, so the first three members finish theirs and the fourth is still at
        // work.
        Value& box = guild["sheet"][0][pageBoxes][2 * i++];
        // A box in use is passed over, but its member still counts among the four.
        if (numberOf(box[boxWorker]) == 0 && numberOf(box[boxDone]) == 0) {   // none with the player's goods in it
            box[boxWorker] = member[memberId];
            box[boxDeadline] = deadlineOf(box, now);
            if (i < begun) {
                box[boxDone] = box[boxWanted];
                box[boxState] = packed;
            }
        }
        if (i == begun) break;
    }
}

constexpr char prizeTitle[] = "Guild orders", wholePage[] = "10";   // gems

// The player has done the deeds that a box asks for, and not said so.
void addFull(Call& call, Value& guild, Value& box, Prizes& prizes) {
    // Gold and experience go into the list, which the caller sends; the points count for the guild
    // at once.
    prizes.push_back({goldReward, textOf(box[boxGold])});
    prizes.push_back({experienceReward, textOf(box[boxExperience])});
    givePoints(guild, call.player.id, numberOf(box[boxPoints]));
    // Keeps the box from being paid again, since callers skip packed ones.
    box[boxState] = packed;
}

void endSheet(Call& call) {
    Value& guild = call.player.more["guild"];
    // "week" tells whose sheet this is. Once the sheet is removed it is no array any more, so a
    // second run does nothing.
    if (!guild.isObject() || !guild["sheet"].isArray() || numberOf(guild["week"]) == weekOf(call.now)) return;
    settleBoxes(call, guild);
    guild.removeMember("sheet");
}

const Ending weeks{endSheet};

// The player's guild with its sheet of this week.
Value& ordersOf(Call& call, int64_t id) {
    Value& guild = needGuild(call, id);
    const int64_t week = weekOf(call.now);
    if (guild["week"] != week) {
        guild["week"] = week;
        guild["sheet"] = newSheet(call.player["level"]);
        guild["picks"] = 0;
    }
    // On the day when boxes can be changed the others hold back, for change refuses a box with
    // something in it. "begun" stays old until the first call after that day.
    if (guild["begun"] != week && !isBoxDay(call.now)) {
        guild["begun"] = week;
        letOthersBegin(guild, call.now);
    }
    return guild;
}

Value describe(const Value& guild) { return list(guild["info"][guildId], "1", guild["sheet"], textOf(guild["picks"])); }

// Null if none fits, also when there is no sheet yet. The pointer leads into the sheet and ends
// with it.
template <class Fits>
Value* findBox(Value& guild, Fits fits) {
    for (Value& page : guild["sheet"])
        for (Value& box : page[pageBoxes])
            if (fits(box)) return &box;
    return nullptr;
}

Value& needBox(Call& call, Value& guild, int64_t id) {
    return call.need(findBox(guild, [&](const Value& box) { return numberOf(box[boxId]) == id; }));
}

int64_t gradeIn(Call& call, Value& guild) {
    return numberOf(call.need(findRow(guild["members"], call.player.id))[memberGrade]);
}

Value pick(Call& call) {
    constexpr int64_t freePicks = 3, step = 5, dearest = 25;
    Value& guild = ordersOf(call, call.number(1));
    Value& box = needBox(call, guild, call.number(2));
    const auto works = [&](const Value& one) { return isFilledBy(one, call.player.id); };
    // One unfinished box at a time, and none that is still resting.
    call.need(!findBox(guild, works) && numberOf(box[boxRestEnd]) <= call.now);
    // Comes before the payment, so that being late costs nothing.
    if (numberOf(box[boxWorker]) != 0) return describe(guild);   // somebody was faster
    const int64_t picks = numberOf(guild["picks"]);
    // The first three picks of a week are free, then the price climbs: 5 for the fourth, 10 for
    // the fifth, 25 for the eighth and no more after that.
    if (picks >= freePicks) call.pay("cash", std::min(dearest, step * (picks - freePicks + 1)));
    guild["picks"] = picks + 1;
    box[boxWorker] = call.player.id;
    box[boxDeadline] = deadlineOf(box, call.now);
    return describe(guild);
}

// On Mondays, by who leads.
Value change(Call& call) {
    constexpr int price = 30;
    Value& guild = ordersOf(call, call.number(1));
    Value& box = needBox(call, guild, call.number(2));
    call.need(isBoxDay(call.now) && gradeIn(call, guild) <= guildManager);
    // Nothing may have been packed yet, as the new box starts empty and goods would vanish.
    call.need(!isPacked(box) && numberOf(box[boxDone]) == 0);
    call.pay("cash", price);
    const auto isNext = [&](const Wish& wish) {
        return wish.type == box[boxType].asInt() && wish.item == box[boxItem].asInt();
    };
    const auto old = std::ranges::find_if(wishes, isNext);
    const int64_t level = call.player["level"];
    // Takes the wish after the old one: goods 702 is the last, so goods 501 follows. The id stays,
    // but everything else is new, the worker included.
    box = boxFor(wishAt(static_cast<size_t>(old - wishes + 1), level), call.number(2), level);
    return describe(guild);
}

Value deliver(Call& call) {
    constexpr int64_t least = 3;
    Value& guild = ordersOf(call, call.number(1));
    Value& box = needBox(call, guild, call.number(2));
    call.need(isFilledBy(box, call.player.id));
    const int64_t wanted = numberOf(box[boxWanted]), missing = wanted - numberOf(box[boxDone]);
    if (call.number(4) == 1) {
        // The share that is missing, rounded up, and at least 3: 10 missing of 30 at 20 cash give
        // 7, while 1 of 40 would give 1 and so costs 3.
        call.pay("cash", std::max(least, (missing * numberOf(box[boxCash]) + wanted - 1) / wanted));
        box[boxDone] = wanted;
    } else if (numberOf(box[boxSpecial]) == 1) {
        // Deeds can't be handed over; workForGuild has counted them, and this call only reports
        // that they are done.
        call.need(missing <= 0);
    } else {
        // Never more than is missing, so no goods are used up beyond what the box wants.
        call.need(call.number(3) > 0 && call.number(3) <= missing);
        call.use(static_cast<int>(numberOf(box[boxType])), numberOf(box[boxItem]), call.number(3));
        box[boxDone] = numberOf(box[boxDone]) + call.number(3);
    }
    if (isFull(box)) {
        // Paid at once instead of by post. Being packed, the box is passed over by settleBoxes and
        // the player is free to pick the next.
        box[boxState] = packed;
        call.player["gold"] += numberOf(box[boxGold]);
        call.player["exp"] += numberOf(box[boxExperience]);
        givePoints(guild, call.player.id, numberOf(box[boxPoints]));
    }
    return list(call.player.inventory, describe(guild));
}

Value completePage(Call& call) {
    Value& guild = ordersOf(call, call.number(1));
    const auto index = static_cast<Json::ArrayIndex>(call.number(2));
    // A negative number became a huge one in the cast and fails here.
    call.need(guild["sheet"].isValidIndex(index));
    Value& page = guild["sheet"][index];
    call.need(numberOf(page[pageTaken]) == 0 &&
              std::ranges::all_of(page[pageBoxes], isPacked));
    // settleBoxes looks at the same mark, so the page isn't rewarded twice.
    page[pageTaken] = 1;
    sendPost(call, cashReward, wholePage, prizeTitle, "A whole page! The guild is proud of you.");
    return describe(guild);
}

// Whoever was too slow makes room for others. What he has packed stays in the box, and a deed that is done is paid.
Value giveBack(Call& call) {
    Value& guild = ordersOf(call, call.number(1));
    for (const Value& id : call.rows(2)) {
        Value& box = needBox(call, guild, numberOf(id));
        // A box without a worker has -1 as its deadline, which looks overdue; without the last
        // test it would be sent to rest for nothing.
        if (isPacked(box) || numberOf(box[boxDeadline]) > call.now || numberOf(box[boxWorker]) == 0) continue;
        if (isFull(box)) {
            Prizes prizes;
            addFull(call, guild, box, prizes);
            sendUntaken(call, prizeTitle, prizes);
            continue;
        }
        box[boxWorker] = 0;
        box[boxDeadline] = none;
        // pick refuses the box for an hour, unless endRest buys the time off.
        box[boxRestEnd] = call.now + restAfterTimeout;
    }
    return describe(guild);
}

Value endRest(Call& call) {
    constexpr int64_t price = 30, halfHour = 1800;
    Value& guild = ordersOf(call, call.number(1));
    Value& box = needBox(call, guild, call.number(2));
    const int64_t left = numberOf(box[boxRestEnd]) - call.now;
    // Each half hour begun costs 30: 1800 seconds left cost 30, 1801 cost 60. A rest that is over
    // costs nothing.
    if (left > 0) call.pay("cash", price * ((left + halfHour - 1) / halfHour));
    box[boxRestEnd] = none;
    return describe(guild);
}

// --- Rankings

Value league(Call& call) {
    const int64_t wholeRace = call.tables.all("gameData").front().number("guildorder_maxpoint");
    Value rows = list();
    for (const Value& guild : rankedGuilds(call.player, call.now)) {
        const Value& info = guild["info"];
        // Points beyond the length of the race are cut, so no guild runs past its end.
        rows.append(list(info[guildId], info[guildName], info[guildEmblem], std::min(wholeRace, pointsOf(guild)),
                         wholeRace, numberOf(info[guildTrophies]), guild["members"].size()));
    }
    return rows;
}

Value rankRow(const Value& guild, const char* week) {
    const Value& info = guild["info"];
    return list(info[guildId], info[guildName], info[guildEmblem], pointsOf(guild, week));
}

Value ranking(Call& call) {
    Value rows = list();
    for (const Value& guild : rankedGuilds(call.player, call.now, "everPoints"))
        rows.append(rankRow(guild, "everPoints"));
    return rows;
}

Value weekRanking(Call& call) {
    const char* week = call.number(1) == 0 ? "points" : "lastPoints";
    Value rows = list(), own = list();
    for (const Value& guild : rankedGuilds(call.player, call.now, week)) {
        rows.append(rankRow(guild, week));
        // isObject first, for [] on a null guild would make an object of it, and he would seem to
        // have one.
        if (!call.player.more["guild"].isObject() ||
            guild["info"][guildId] != call.player.more["guild"]["info"][guildId])
            continue;
        own = rankRow(guild, week);
        // The row was appended just before, so the size is the place, counted from 1.
        own.append(rows.size());
    }
    return list(rows, own);
}

const Commands orders{
    {"guildoslist", {Is::number}, [](Call& call) { return describe(ordersOf(call, call.number(1))); }},
    {"guildosmissionselect", {Is::number, Is::number}, pick},
    {"guildosmissionchange", {Is::number, Is::number}, change},
    {"guildosmissioncomplete", {Is::number, Is::number, Is::count, Is::flag}, deliver},
    {"guildospagecomplete", {Is::number, Is::number}, completePage},
    {"guildosmissionreset", {Is::number, Is::rows}, giveBack},
    {"guildoscoolzero", {Is::number, Is::number}, endRest},
    {"guildosleague", league},
    {"guildosrank", ranking},
    {"guildosrankweek", {Is::number}, weekRanking},
};

}  // namespace

// Goods in boxes that aren't full are the player's, for nobody else leaves one half packed.
void settleBoxes(Call& call, Value& guild) {
    Prizes prizes;
    for (Value& page : guild["sheet"]) {
        for (Value& box : page[pageBoxes]) {
            // Has to come first: it packs a finished deed, which the next line then skips and
            // which can still complete the page below.
            if (!isPacked(box) && isFull(box)) addFull(call, guild, box, prizes);
            if (isPacked(box)) continue;
            // In a special box the count is of deeds, so there is nothing to hand back.
            if (numberOf(box[boxSpecial]) == 0 && numberOf(box[boxDone]) > 0)
                prizes.push_back({itemReward, writeJson(list(box[boxType], box[boxItem], box[boxDone]))});
            // Only the player's own claim is lifted; the others go on with theirs.
            if (numberOf(box[boxWorker]) == call.player.id) box[boxWorker] = 0;
            box[boxDone] = 0;
        }
        // Tested after all boxes of the page, since the last one may have been packed just now.
        if (numberOf(page[pageTaken]) == 0 && std::ranges::all_of(page[pageBoxes], isPacked)) {
            prizes.push_back({cashReward, wholePage});
            page[pageTaken] = 1;
        }
    }
    sendUntaken(call, prizeTitle, prizes);
}

void workForGuild(Player& player, Deed deed) {
    Value& guild = player.more["guild"];
    if (!guild.isObject()) return;
    // pick allows one unfinished box, so there is at most one to count for. Nothing is paid here;
    // deliver, giveBack or settleBoxes does that.
    Value* box = findBox(guild, [&](const Value& one) {
        return isFilledBy(one, player.id) && numberOf(one[boxSpecial]) == 1 && numberOf(one[boxType]) == deed;
    });
    // Stops at the wanted number: with 2 wanted and 2 done, a third deed leaves it at 2.
    if (box) (*box)[boxDone] = std::min(numberOf((*box)[boxWanted]), numberOf((*box)[boxDone]) + 1);
}

}  // namespace demo
