// Display stands: goods are put on sale, sold over time, and paid when the player collects.
#include <algorithm>
#include <utility>

#include "server/Achievements.h"
#include "server/Collections.h"
#include "server/Production.h"

namespace demo {
namespace {

// Gives the state inside the piece, not the piece, and by reference, so what the commands assign
// to it changes the player's stand. A negative recipe means that the stand is empty. A filled one
// goes through putOnSale, then sellOut or sellAtOnce, which set what is left to 0, and then
// collect, which pays and empties it.
Value& needStand(Call& call, int64_t key) {
    Value& stand = call.need(call.player.piece(key));
    call.need(isStand(stand));
    return stand[pieceState];
}

// Counts what was put out, not what is left, because that is 0 by the time collect asks. At a
// price of 12, 20 pieces are worth 240.
int64_t worth(Call& call, const Value& stand) {
    const int64_t recipe = numberOf(stand[standRecipe]), level = numberOf(stand[standLevel]);
    return call.tables.find("recipe", {{"RecipeNum", recipe}, {"lv", level}}).number("Price") *
           numberOf(stand[standShown]);
}

void putOnSale(Call& call, Value& stand, int64_t recipe, int64_t level, int64_t count, int64_t seconds, int64_t maker) {
    constexpr int64_t atFirst = 1;   // what others have baked sells for no more
    // Refuses a stand that is still in use, whose goods or unpaid gold would be overwritten.
    call.need(numberOf(stand[standRecipe]) < 0 && count > 0);
    call.need(level == atFirst || knows(findRow(call.player.recipes, recipe), level));
    // The count stands twice: as shown, which decides the pay, and as left, which sellOut brings
    // down to 0.
    stand = list(recipe, level, count, count, seconds, dateText(call.now), maker);
}

Value fillFromBag(Call& call) {
    Value& stand = needStand(call, call.number(1));
    recipeRow(call, call.number(2), call.number(3));
    call.use(goods, call.number(2), call.number(4));
    putOnSale(call, stand, call.number(2), call.number(3), call.number(4), call.number(5), -1);
    return call.player.inventory;
}

Value fillFromMaterials(Call& call) {
    const int64_t recipe = call.number(3), level = call.number(4);
    Value& stand = needStand(call, call.number(2));
    const TableRow& row = recipeRow(call, recipe, level);
    call.need(isBatch(call, row, call.number(5)));
    call.useMaterials(row, "mtrl%d_no", "mtrl%d_qty");
    // The maker is the eighth argument; without it -1 is kept, as for goods from the bag.
    putOnSale(call, stand, recipe, level, call.number(5), call.number(6), call.number(8, -1));
    return list();
}

// The game's own clock says when the time is over; it comes again until it hears that all is sold. Guests who have
// emptied a stand leave something to gather.
Value sellOut(Call& call) {
    Value& stand = needStand(call, call.number(1));
    // Since the next line sets what is left to 0, a repeated request does not gather twice.
    if (numberOf(stand[standRecipe]) >= 0 && numberOf(stand[standLeft]) > 0) gather(call);
    stand[standLeft] = 0;
    return list();
}

Value collect(Call& call) {
    Value& stand = needStand(call, call.number(1));
    const bool onSale = numberOf(stand[standRecipe]) >= 0;   // a request that comes again finds nothing
    call.need(!onSale || stand[standLeft] == 0);
    // To be worked out before the stand is made idle below, as that wipes recipe, level and count.
    // An empty stand answers with 0 gold.
    const int64_t gold = onSale ? worth(call, stand) : 0;
    if (onSale) countAchievement(call, achievedSales, numberOf((*call.player.piece(call.number(1)))[pieceKind]));
    call.player["gold"] += gold;
    stand = idleState(33);
    return list(gold);
}

Value sellAtOnce(Call& call) {
    Value& stand = needStand(call, call.number(1));
    call.need(numberOf(stand[standRecipe]) >= 0);
    const int64_t left = timeOf(textOf(stand[standSince])) + numberOf(stand[standPeriod]) - call.now;
    // The hourly price is taken from level 1, whatever level is on the stand.
    const int64_t anHour = recipeRow(call, numberOf(stand[standRecipe]), 1).number("sell_cash", 0);
    // Rounded down, but at least 1: at 3 an hour, 5400 seconds need 4 and 600 seconds need 1. The
    // player may offer more, and pays what he offered.
    call.need(call.number(2) >= std::max<int64_t>(1, left * anHour / 3600));   // asked for a little earlier
    call.pay("cash", call.number(2));
    // Lets collect pass its check. It reads the same first argument and so finds the same stand.
    stand[standLeft] = 0;
    return collect(call);
}

Value takeBack(Call& call) {
    Value& stand = needStand(call, call.number(1));
    const int64_t taken = call.number(2), left = numberOf(stand[standLeft]) - taken;
    call.need(taken > 0 && left >= 0);
    call.player.add(goods, numberOf(stand[standRecipe]), taken);
    // The rest starts a new sale from now. With 20 left and 5 taken, shown and left both become
    // 15, so that collect doesn't pay for those back in the bag. When nothing remains the stand is
    // emptied.
    stand = left ? list(stand[standRecipe], stand[standLevel], left, left, call.number(3), dateText(call.now),
                        stand[standMaker])
                 : idleState(33);
    return list(dateText(call.now), call.player.inventory);
}

const Commands stand{
    {"recipedisplay", {Is::piece, Is::recipe, Is::number, Is::count, Is::seconds}, fillFromBag},
    {"dpproduct",
     {Is::number, Is::piece, Is::recipe, Is::number, Is::count, Is::seconds, Is::flag, Is::number},
     fillFromMaterials},
    {"standsell", {Is::piece}, sellOut},
    {"standbillcollect", {Is::piece}, collect},
    {"standsellpromptly", {Is::piece, Is::amount}, sellAtOnce},
    {"standrecipetake", {Is::piece, Is::count, Is::seconds}, takeBack},
    {"pushbreadsoldout", noted},
    {"pushcoffeesoldout", noted},
};

}  // namespace

// Pays a tenth of what the stands would have sold while the player was away, on top of what
// collect pays, and leaves the stands as they are.
int64_t takeTips(Call& call) {
    constexpr int64_t kSalesForTip = 10;   // gold, for one of tip
    // Both ends are set to 0 as they are read, so a second call finds no time away and gives
    // nothing.
    const int64_t from = std::exchange(call.player.awayFrom, 0), until = std::exchange(call.player.awayUntil, 0);
    int64_t gold = 0;
    for (const Value& piece : call.player.pieces) {
        const Value& stand = piece[pieceState];
        if (!isStand(piece) || numberOf(stand[standRecipe]) < 0) continue;
        const int64_t since = timeOf(textOf(stand[standSince])),
                      period = std::max<int64_t>(1, numberOf(stand[standPeriod]));
        // The part of the sale that lies within the absence. Away from 1000 to 2800, with a sale
        // begun at 100 for 3600 seconds, that is 1800: half of the period, so half of the worth.
        const int64_t sold = std::min(until, since + period) - std::max(from, since);
        if (sold > 0) gold += worth(call, stand) * sold / period;
    }
    // Divided after adding up, so that small sums from several stands aren't each rounded away.
    call.player["gold"] += gold / kSalesForTip;
    return gold / kSalesForTip;
}

}  // namespace demo
