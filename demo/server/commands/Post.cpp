// The post box.
#include <algorithm>
#include <map>

#include "server/Heroes.h"
#include "server/Reward.h"

namespace demo {
namespace {

// Holds the player's letters and pays out what is in them. sendPost adds a row to the box, take
// pays rows out and removes them, and letters with a choice of gear go through takeChoice instead.
// Most rewards end in pay, which turns a type and a text value into gold, goods or heroes, and
// which other parts of the server can call without any letter.
enum PostColumn { postId, postKind, postType, postValue };
constexpr int64_t keptFor = 30 * kDay;

Value& posts(Player& player) {
    Value& posts = player.more["posts"];
    if (posts.isNull()) posts = list();
    return posts;
}

// One post, or a list of them. Answers what was in the boxes: [kind, what it is, how many].
Value take(Call& call) {
    Value inside = list();
    // A single key is wrapped into a list, so that one loop serves both forms.
    const Value ids = call.at(1).isArray() ? call.at(1) : list(call.at(1));
    for (const Value& id : ids) {
        // The post is copied, so it can still be used once its row is gone. A key sent twice finds
        // no row the second time and is refused.
        const Value post = call.need(findRow(posts(call.player), numberOf(id)));
        // Pay has no case for a choice of gear, so without this check the letter would be removed
        // and nothing given.
        call.need(numberOf(post[postType]) != gearChoiceReward);
        const std::string value = textOf(post[postValue]);
        // The bed is looked for at each letter, after the heroes of earlier ones have moved in.
        call.need(numberOf(post[postType]) != heroReward || hasBed(call.player));
        // For a box the value is a list that begins with its number, so "[12,1]" opens box 12.
        const auto box = parseJson(value);
        if (numberOf(post[postType]) == boxReward)
            inside.append(openBox(call, box && box->isArray() ? numberOf((*box)[0]) : 0));
        else if (numberOf(post[postType]) == lessonsReward)
            prolong(call, call.player.more["lessonsEnd"], numberOf(value));
        else pay(call.player, numberOf(post[postType]), value);
        removeRow(posts(call.player), numberOf(id));
    }
    call.allTotals = true;
    return inside;
}

// A letter may offer gear, of which the player takes one piece.
const std::map<int64_t, std::vector<int64_t>> choices{{1, {44, 54, 64, 74, 214, 234}}};

const std::vector<int64_t>& needChoice(Call& call, int64_t number) {
    const auto found = choices.find(number);
    call.need(found != choices.end());
    return found->second;
}

Value choice(Call& call) {
    Value rows = list();
    // The size before the row is added serves as its running number, giving [0,44], [1,54] and so
    // on.
    for (const int64_t gear : needChoice(call, call.number(1))) rows.append(list(rows.size(), gear));
    return rows;
}

Value takeChoice(Call& call) {
    const Value post = call.need(findRow(posts(call.player), call.number(1)));
    call.need(numberOf(post[postType]) == gearChoiceReward);
    // The list is chosen by the value in the letter and not by the request, so only gear that this
    // letter offers can be taken.
    call.need(std::ranges::count(needChoice(call, numberOf(post[postValue])), call.number(2)) > 0);
    obtainGear(call.player, call.number(2));
    removeRow(posts(call.player), call.number(1));
    return list();
}

const Commands post{
    {"giftlist", [](Call& call) { return posts(call.player); }},
    {"getgift", {Is::keys}, take},
    {"gift18_eqlist", {Is::number}, choice},
    {"gift18", {Is::number, Is::number}, takeChoice},
};

}  // namespace

// Reads the value as a number, with negative ones counting as 0, and adds it to what the type
// stands for. Gear and items may bring a list instead, which their cases read for themselves. A
// type without a case does nothing, so callers must handle boxes, lessons and gear choices first.
void pay(Player& player, int64_t type, const std::string& value) {
    const int64_t amount = std::max<int64_t>(0, numberOf(value));
    switch (type) {
        case goldReward: player["gold"] += amount; break;
        case cashReward: player["cash"] += amount; break;
        case actionPointReward: player["ap"] += amount; break;
        case ticketReward: player["ticket"] += amount; break;
        case highTicketReward: player["ticket2"] += amount; break;
        case experienceReward: player["exp"] += amount; break;
        // For "500,20" the number in front gives 500 gold, and the part after the comma gives 20
        // experience.
        case friendGiftReward:   // "gold,experience"
            player["gold"] += amount;
            player["exp"] += std::max<int64_t>(0, numberOf(value.substr(value.find(',') + 1)));
            break;
        case heartReward: player["heart"] += amount; break;
        case medalReward: player["pvpcoin"] += amount; break;
        case feastTicketReward: player["gacha_ticket"] += amount; break;
        case sweepReward: player["conap"] += amount; break;
        case premiumTicketReward: player["ticket3"] += amount; break;
        case heroReward:
        case heroByPostReward: recruit(player, amount); break;
        case gearReward:         // its number, or "[number,count]"
            // The value "[44,3]" adds three of gear 44, while a plain "44" goes to the branch
            // below.
            if (const auto gear = parseJson(value); gear && gear->isArray() && gear->size() >= 2)
                addGear(player, numberOf((*gear)[0]), numberOf((*gear)[1]));
            else addGear(player, amount);
            break;
        case furnitureReward: player.owned(amount) = numberOf(player.owned(amount)) + 1; break;
        case itemReward:
            // An item needs all of [type, number, count]. A value of another form gives nothing.
            if (const auto item = parseJson(value); item && item->isArray() && item->size() >= 3)
                player.add(static_cast<int>(numberOf((*item)[0])), numberOf((*item)[1]), numberOf((*item)[2]));
    }
}

void prolong(const Call& call, Value& end, int64_t days) {
    // Days are added to whichever is later, the old end or now. With two days left, three more
    // make five, and an end long past starts again from now.
    end = std::max(numberOf(end), call.now) + days * kDay;
}

void sendPost(Call& call, int64_t type, const std::string& value, const std::string& title, const std::string& text) {
    Value& box = posts(call.player);
    const std::string& detail = type == friendGiftReward ? title : value;   // there it tells who sends it
    // The first four values must follow PostColumn, since take reads the type and the value from
    // there. The new key comes from the rows already in the box.
    box.append(
        list(nextKey(box), 0, type, value, "", dateText(call.now + keptFor), "", value, "", text, title, "0", detail));
}

}  // namespace demo
