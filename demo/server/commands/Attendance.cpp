// The rewards for coming back each day. They arrive in the post box.
#include "server/Attendance.h"
#include "server/Reward.h"

namespace demo {
namespace {

// Gives one present for each day a player comes, from two boards: one that starts again when full
// and one that runs once. Both keep a count of days and the date of the last stamp in the player's
// data. stamp finds the next day's row in AttendReward, posts the reward and only then moves the
// count, while describeAttendance tells the game where both boards stand.
struct Board {
    const char* name;   // under which the player's days are kept
    // Picks this board's rows in AttendReward by their index column.
    int64_t table;
    const char *title, *firstDay;
};
// The game names a board by its position here, and daysOf knows the monthly one by being first, so
// the order matters.
constexpr Board boards[] = {
    {"attendance", 1, "A gift a day", "Come again tomorrow: the next one waits."},
    {"firstWeek", 2, "Welcome week", "SPARKLE is a coupon: tap Coupon in the Options, and type it."}};

int64_t length(Call& call, int64_t table) {
    int64_t days = 0;
    for (const TableRow& row : call.tables.all("AttendReward")) days += row.number("index") == table;
    return days;
}

std::string today(const Call& call) { return dayOf(call.now); }

// A month begins anew once it is full; the first week comes once.
Value& daysOf(Call& call, const Board& board) {
    Value& attendance = call.player.more[board.name];
    const bool isFull = numberOf(attendance["days"]) >= length(call, board.table);
    // Compares addresses, so the board must be passed by reference. On the day of the last stamp
    // the full count stays; it falls to 0 from the next day on.
    if (&board == boards && isFull && attendance["last"] != today(call)) attendance["days"] = 0;
    return attendance;
}

Value joinedDays(Call& call) {
    enum { settled = 1 };
    return list(numberOf(call.player.more["attendance"]["days"]), settled, 0);
}

Value stamp(Call& call) {
    const int64_t kind = call.number(4);
    call.need(kind >= 0 && kind < static_cast<int64_t>(std::size(boards)));
    const Board& board = boards[kind];
    Value& attendance = daysOf(call, board);
    if (attendance["last"] == today(call)) return list();   // a stamp that comes again
    const int64_t day = numberOf(attendance["days"]) + 1;
    // Without a row for this day the request ends here, with nothing posted or counted.
    const TableRow& row = call.needRow("AttendReward", {{"index", board.table}, {"order", day}});
    const int64_t type = row.number("reward_type"), id = row.number("reward_value");
    // An item needs a list of kind, id and amount as text; other rewards are just the id.
    const std::string value = type == itemReward ? "[" + std::to_string(material) + "," + std::to_string(id) + "," +
                                                       row.text("reward_qty") + "]"
                                                 : std::to_string(id);
    sendPost(call, type, value, board.title,
             day == 1 ? board.firstDay : "Thank you for opening your shop today.");
    attendance["last"] = today(call);
    attendance["days"] = day;
    return list();
}

const Commands attendance{
    {"dailycnt", joinedDays},
    {"dailycheck", {Is::number, Is::number, Is::number, Is::number}, stamp},
    {"rewarddaily", [](Call&) { return list(0, 0); }},
};

}  // namespace

void describeAttendance(Call& call, Value& data) {
    const auto lastDay = [](const Value& board) -> std::string {   // "YYYY-MM-DD"
        // The date is kept as YYMMDD: "250307" becomes "2025-03-07". Without a stamp the text is
        // empty.
        const std::string last = textOf(board["last"]);
        return last.size() < 6 ? "" : "20" + last.substr(0, 2) + "-" + last.substr(2, 2) + "-" + last.substr(4, 2);
    };
    const Value &month = daysOf(call, boards[0]), &week = daysOf(call, boards[1]);
    data["dailytable"] = boards[0].table;
    data["dailycombo"] = numberOf(month["days"]);
    data["dailyday"] = lastDay(month);
    // Once the first week is full, a row of zeros takes its place.
    data["dailyevent"] =
        numberOf(week["days"]) < length(call, boards[1].table)
            ? list(list(boards[1].table, numberOf(week["days"]), week["last"].isNull() ? "0" : lastDay(week)))
            : list(list(0, 0, "0"));
}

}  // namespace demo
