// The post box.
#include <algorithm>

#include "server/Reward.h"

namespace demo {
namespace {

enum PostColumn { postId, postKind, postType, postValue };
constexpr int64_t keptFor = 30 * 24 * 3600;

Value& posts(Player& player) {
    Value& posts = player.more["posts"];
    if (posts.isNull()) posts = list();
    return posts;
}

// One post, or a list of them. Answers what was in the boxes: [kind, what it is].
Value take(Call& call) {
    Value inside = list();
    const Value ids = call.at(1).isArray() ? call.at(1) : list(call.at(1));
    for (const Value& id : ids) {
        const Value post = call.need(findRow(posts(call.player), numberOf(id)));
        const std::string value = textOf(post[postValue]);
        const auto box = parseJson(value);
        if (numberOf(post[postType]) == boxReward) inside.append(openBox(call, box && box->isArray() ? numberOf((*box)[0]) : 0));
        else pay(call.player, numberOf(post[postType]), value);
        removeRow(posts(call.player), numberOf(id));
    }
    call.allTotals = true;
    return inside;
}

const Commands post{
    {"giftlist", [](Call& call) { return posts(call.player); }},
    {"getgift", take},
};

}  // namespace

void pay(Player& player, int64_t type, const std::string& value) {
    const int64_t amount = std::max<int64_t>(0, numberOf(value));
    switch (type) {
        case goldReward: player["gold"] += amount; break;
        case cashReward: player["cash"] += amount; break;
        case actionPointReward: player["ap"] += amount; break;
        case ticketReward: player["ticket"] += amount; break;
        case highTicketReward: player["ticket2"] += amount; break;
        case experienceReward: player["exp"] += amount; break;
        case friendGiftReward:   // "gold,experience"
            player["gold"] += amount;
            player["exp"] += std::max<int64_t>(0, numberOf(value.substr(value.find(',') + 1)));
            break;
        case furnitureReward: player.owned(amount) = numberOf(player.owned(amount)) + 1; break;
        case itemReward:
            if (const auto item = parseJson(value); item && item->isArray() && item->size() >= 3)
                player.add(static_cast<int>(numberOf((*item)[0])), numberOf((*item)[1]), numberOf((*item)[2]));
    }
}

void sendPost(Call& call, int64_t type, const std::string& value, const std::string& title, const std::string& text) {
    Value& box = posts(call.player);
    box.append(list(nextKey(box), 0, type, value, "", dateText(call.now + keptFor), "", value, "", text, title, "0", value));
}

}  // namespace demo
