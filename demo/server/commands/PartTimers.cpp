// Help between shops: friends offer theirs at the player's play zones, and he offers his at theirs.
#include <algorithm>

#include "server/Ending.h"
#include "server/Neighbours.h"
#include "server/Reward.h"

namespace demo {
namespace {

// Column 7 has no name and is filled with 0. Column 10 has two uses: the photo in a friend's
// offer, but the gold in a help the player has sent, where column 12 holds the experience.
enum HelpColumn {
    helpKey,
    helpWho,
    helpPiece,
    helpKind,
    helpState,
    helpSeconds,
    helpDate,
    helpEnd = 8,
    helpName,
    helpPhoto
};
enum HelpState { requested = 1, helping = 2 };
// These are columns of a zone's pieceState, not states; the stage in the first is what gets
// compared with working.
enum ZoneState { zoneStage, zoneSeconds, zoneSince };
constexpr int tastingTable = 53, working = 0, occupied = 92;

// Both lists have these in common; gold and experience stand in different places.
Value helpRow(const std::string& key, int64_t who, int64_t piece, int state, int64_t seconds, int64_t now) {
    // The list fills columns 0 to 8. The resize makes room up to column 13, and the callers fill
    // in what their kind of row needs.
    Value row = list(key, who, piece, 2, state, seconds, dateText(now), 0, dateText(now + seconds));
    row.resize(14);
    return row;
}

Value& offers(Player& player) { return player.more["helpers"]; }    // of friends
// This is null until the first help is sent, so readers have to cope with that.
Value& sent(Player& player) { return player.more["helpSent"]; }     // his own
Value& things(Player& player) { return player.more["helpThings"]; } // that he gets for them besides

// Rounds up, so small amounts are not lost: 7 gives 32 / 5 = 6, 1 gives 1, and 0 stays 0. Negative
// amounts become 0.
int64_t fourFifths(int64_t amount) { return std::max<int64_t>(0, (amount * 4 + 4) / 5); }  // the host keeps the rest

bool isOver(const Value& help, int64_t now) { return timeOf(textOf(help[helpEnd])) <= now; }

// Bora likes to help wherever something runs.
void letBoraAsk(Call& call) {
    // Bora is simply the first in the list of neighbours, so the order of that list matters here.
    const Neighbour& bora = neighbours().front();
    Value& all = offers(call.player);
    Value open = list();   // nobody can answer where the table has been put away
    for (const Value& offer : all)
        if (const Value* table = call.player.piece(numberOf(offer[helpPiece]));
            offer[helpState] != requested || (table && (*table)[pieceKind] == tastingTable))
            open.append(offer);
    all = open;
    // She asks only when no offer is left, so there is one at a time and a key made from the
    // current second is enough.
    if (!all.empty() || isShutOut(call.player, bora)) return;
    for (const Value& piece : call.player.pieces) {
        if (piece[pieceKind] != tastingTable || piece[pieceState][zoneStage] != working) continue;
        // With 0 seconds the end equals the start; accept sets the real one.
        Value row = helpRow("help" + std::to_string(call.now), bora.id, numberOf(piece[0]), requested, 0, call.now);
        row[helpName] = bora.name;
        row[helpPhoto] = "";
        row[13] = bora.id;
        all.append(row);
        return;
    }
}

Value helpList(Call& call) {
    // For another shop the list shows the helps sent there as its owner would see them, with the
    // player as the helper.
    if (call.number(0) != call.player.id) {
        Value there = list();
        // The row has to be a copy: the photo goes into column 10, where the stored row keeps the
        // gold that thankFor pays out later.
        for (Value row : sent(call.player)) {
            if (numberOf(row[helpWho]) != call.number(0)) continue;
            row[helpName] = call.player.name;
            row[helpPhoto] = "";
            row[13] = call.player.id;
            there.append(row);
        }
        return list(list(), there);
    }
    letBoraAsk(call);
    return list(sent(call.player).isNull() ? list() : sent(call.player), offers(call.player));
}

// The reference leads into the list of offers, and removeHelp replaces that list, so finish with
// the row before removing it.
Value& needOffer(Call& call, const std::string& key) {
    Value& all = offers(call.player);
    const auto found =
        std::find_if(all.begin(), all.end(), [&](const Value& row) { return textOf(row[helpKey]) == key; });
    call.need(found != all.end());
    return *found;
}

void removeHelp(Value& all, const std::string& key) {
    Value rest = list();
    for (const Value& row : all)
        if (textOf(row[helpKey]) != key) rest.append(row);
    all = rest;
}

// What is left of the play zone's time gets shorter.
Value accept(Call& call) {
    Value& offer = needOffer(call, call.text(2));
    call.need(offer[helpState] == requested);
    const int64_t seconds = call.number(3);
    // A negative time leaves the zone alone, and the help then ends at once.
    if (seconds >= 0) {
        Value& zone = call.need(call.player.piece(numberOf(offer[helpPiece])))[pieceState];
        const int64_t left = numberOf(zone[zoneSince]) + numberOf(zone[zoneSeconds]) - call.now;
        // A zone of 7200 seconds begun 1200 ago has 6000 left, so 3000 to 6000 are accepted: help
        // takes off half at most and never adds time.
        call.need(zone[zoneStage] == working && seconds >= left / 2 && seconds <= left);
        // Time and start change together, since the zone now counts its new remainder from this
        // moment.
        zone[zoneSeconds] = seconds;
        zone[zoneSince] = std::to_string(call.now);
    }
    if (const Value* table = call.player.piece(numberOf(offer[helpPiece]));
        table && numberOf((*table)[pieceState][zoneStage]) >= working)
        call.player.more["helpedTables"][textOf(offer[helpPiece])] = 1;   // there he leaves one thing more
    offer[helpState] = helping;
    offer[helpEnd] = dateText(call.now + std::max<int64_t>(0, seconds));
    return list(0, 0, offer[helpKey], offer[helpEnd]);
}

Value refuse(Call& call) {
    // The result is not used; the call is there so that an unknown key is refused, as removeHelp
    // would pass over it silently.
    needOffer(call, call.text(2));
    removeHelp(offers(call.player), call.text(2));
    return list(0, 0, call.text(2));
}

// Whoever helps at the player's tables leaves some gold there: once for each help, and once a day.
constexpr int64_t goldOfHelper = 200;
// Holds [day, key of the help] for each helper, and is shared by complete, cares and thankForCare,
// so gold taken one way is not given again the other way.
Value& lastThanks(Call& call, const Value& help) { return call.player.more["caresTaken"][textOf(help[helpWho])]; }
bool hasThanks(Call& call, const Value& help) {
    const Value& last = lastThanks(call, help);
    // Both the day and the help must differ from the last ones. A help thanked before midnight
    // therefore brings nothing more when it is completed the next day.
    return !last.isArray() || (last[0] != dayOf(call.now) && last[1] != help[helpKey]);
}
void noteThanks(Call& call, const Value& help) { lastThanks(call, help) = list(dayOf(call.now), help[helpKey]); }

Value complete(Call& call) {
    const std::string key = textOf(call.rows(1)[0][0]);
    const Value& help = needOffer(call, key);
    call.need(isOver(help, call.now));
    // A request that was never accepted is removed without any gold.
    if (help[helpState] == helping && hasThanks(call, help)) {
        noteThanks(call, help);
        sendPost(call, goldReward, std::to_string(goldOfHelper), textOf(help[helpName]), "It was fun at your tables!");
    }
    removeHelp(offers(call.player), key);
    return list(0, 0, 0);
}

// His friends are glad, and agree at once.
Value offer(Call& call) {
    // Positions of the arguments in the call, which must match the kinds listed for orderrequest
    // below: gold is 5, experience 6, seconds 7.
    enum { host = 1, piece, gold = 5, experience, seconds, itemType = 13, item };
    constexpr int64_t least = 60;
    needNeighbour(call, call.number(host));
    call.need(call.number(seconds) >= least);
    Value& all = sent(call.player);
    if (all.isNull()) all = list();
    // One help at a time for each piece of a host; the place is free again once receipt or
    // settleHelps has removed the row.
    for (const Value& row : all)
        if (numberOf(row[helpWho]) == call.number(host) && numberOf(row[helpPiece]) == call.number(piece))
            call.refuse(occupied);
    Value row = helpRow("sent" + std::to_string(call.now), call.number(host), call.number(piece), helping,
                        call.number(seconds), call.now);
    row[10] = call.believe(Player::gold, call.number(gold));
    row[12] = call.believe(Player::experience, call.number(experience));
    all.append(row);
    const TableRow& zone = call.tables.find(
        "SISItems2", {{"Reward_Item", call.number(item)}, {"Reward_Item_Type", call.number(itemType)}});
    // The amount comes from the table and not from the call. The thing is kept as JSON text under
    // the key of the help, ready to be posted by thankFor.
    if (zone.number("Reward_Item_Count") > 0)
        things(call.player)[textOf(row[helpKey])] =
            writeJson(list(call.number(itemType), call.number(item), zone.number("Reward_Item_Count")));
    return list();
}

// What a help of his has brought comes by post, in so many letters.
int64_t thankFor(Call& call, const Value& help) {
    const std::string key = textOf(help[helpKey]);
    int64_t letters = 0;
    const auto thank = [&](int64_t type, const std::string& what) {
        sendPost(call, type, what, "Thank you!", "You were a great help.");
        ++letters;
    };
    for (const auto& [type, column] : {std::pair{goldReward, 10}, {experienceReward, 12}})
        if (const int64_t amount = fourFifths(numberOf(help[column])); amount > 0) thank(type, std::to_string(amount));
    if (const Value& thing = things(call.player)[key]; !thing.isNull()) thank(itemReward, textOf(thing));
    // Looking the key up above can leave an empty entry behind, so it is removed even when there
    // was no thing.
    things(call.player).removeMember(key);
    return letters;
}

Value receipt(Call& call) {
    const std::string key = textOf(call.rows(1)[0][1]);
    Value& all = sent(call.player);
    const auto found =
        std::find_if(all.begin(), all.end(), [&](const Value& row) { return textOf(row[helpKey]) == key; });
    call.need(found != all.end() && isOver(*found, call.now));
    // The letters come first, because found points into the list that removeHelp replaces.
    const int64_t letters = thankFor(call, *found);
    removeHelp(all, key);
    return list(0, letters, 0);
}

// The game asks for it as soon as it can, but never for that of somebody with whom he has parted ways.
void settleHelps(Call& call) {
    // A copy, since removeHelp replaces the stored list while this loop is still running.
    const Value all = sent(call.player);
    for (const Value& help : all)
        if (isOver(help, call.now - kDay)) {
            thankFor(call, help);
            removeHelp(sent(call.player), textOf(help[helpKey]));
        }
}

const Ending helps{settleHelps};

// --- What helpers have left: [member, number of the care, photo]

Value cares(Call& call) {
    // The end of the help is not looked at, so its gold can be fetched while the help is still
    // running.
    Value rows = list();
    for (const Value& offer : offers(call.player))
        if (offer[helpState] == helping && hasThanks(call, offer))
            rows.append(list(std::to_string(numberOf(offer[helpWho])), numberOf(offer[helpWho]),
                             photoOf(call, numberOf(offer[helpWho]))));
    return rows;
}

// [kind, material, amount] for each of those that are asked for.
Value thankForCare(Call& call) {
    constexpr int gold = 1;
    Value gains = list();
    for (const Value& care : call.rows(1)) {
        const auto help = std::ranges::find_if(offers(call.player), [&](const Value& one) {
            return numberOf(one[helpWho]) == numberOf(care[0]) && one[helpState] == helping;
        });
        call.need(help != offers(call.player).end() && hasThanks(call, *help));
        // Noted inside the loop, so a member named twice in one call fails hasThanks the second
        // time.
        noteThanks(call, *help);
        call.player["gold"] += goldOfHelper;
        gains.append(list(gold, 0, goldOfHelper));
    }
    call.allTotals = true;
    return gains;
}

// --- What they learn: [training, step of its reward]

Value learned(Call& call) {
    // Other shops all show the same fixed pair of trainings; only the player's own are stored.
    if (call.number(0) != call.player.id) return list(list(1, 3), list(2, 1));
    Value& own = call.player.more["trainings"];
    if (own.isNull()) own = list();
    return own;
}

// The first recipe of its set unlocks a training.
Value learn(Call& call) {
    constexpr int inGold = 1, inCash = 2;
    const int64_t training = call.number(1);
    const TableRow& row = call.needRow("Trainning", {{"TrainningNum", training}});
    // The commas at both ends make whole numbers match: in ",1,12," a search for ",2," finds
    // nothing, though 12 contains a 2.
    const std::string set = "," + call.needRow("recipe_set", {{"SetNum", row.number("SetNum")}}).text("License") + ",";
    // Any one known recipe of the set will do.
    call.need(std::any_of(call.player.recipes.begin(), call.player.recipes.end(), [&](const Value& known) {
        return set.find("," + textOf(known[0]) + ",") != std::string::npos;
    }));
    Value& own = call.player.more["trainings"];
    if (own.isNull()) own = list();
    // A training already learned is refused before anything is paid.
    call.need(!findRow(own, training));
    const int64_t price = row.number("Price"), currency = row.number("Price_type") == inCash ? inCash : inGold;
    call.pay(currency == inCash ? "cash" : "gold", price);
    own.append(list(training, 1));
    return list(price, 1, currency);
}

// Where a handler reads number(0), as helpList and learned do, that argument has no kind here; the
// kinds begin with number 1.
const Commands partTimers{
    {"mytrecipe", learned},
    {"trecipelearn", {Is::number}, learn},
    {"getcare", cares},
    {"getcarereward", {Is::rows}, thankForCare},
    {"orderlist", helpList},
    {"orderaccept", {Is::number, Is::text, Is::number}, accept},
    {"orderrefuse", {Is::number, Is::text}, refuse},
    {"ordercomplete", {Is::rows}, complete},
    {"orderrequest",
     {Is::number, Is::number, Is::number, Is::number, Is::amount, Is::amount, Is::seconds, Is::text, Is::text,
      Is::number, Is::number, Is::flag, Is::number, Is::number},
     offer},
    {"orderreceipt", {Is::rows}, receipt},
};

}  // namespace
}  // namespace demo
