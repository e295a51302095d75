// The neighbours as friends: visits, care, profiles and the guest book.
#include <algorithm>

#include "server/Neighbours.h"

namespace demo {
namespace {

Value& notes(Player& player, const Neighbour& neighbour) { return player.more["friends"][std::to_string(neighbour.id)]; }

Value friends(Call& call) {
    Value data(Json::objectValue);
    data["friends"] = data["lumo"] = data["recommand"] = list();
    for (const Neighbour& n : neighbours()) {
        const Value& known = notes(call.player, n);
        const auto date = [&](const char* name) { return known.isMember(name) ? textOf(known[name]) : "0"; };
        const std::string member = std::to_string(n.id);
        if (known.isMember("removed")) data["recommand"].append(list(member, n.id, n.level, "", n.name));
        else data["friends"].append(list(member, n.id, n.level, 0, 0, date("visited"), 0, numberOf(known["favourite"]),
                                         date("cleaned"), "", n.name, 0, 0, 0, 0, "0", 0, 0));
    }
    return data;
}

Value addFriend(Call& call) {
    const Neighbour& n = needNeighbour(call, call.number(1));
    notes(call.player, n).removeMember("removed");
    return list(std::to_string(n.id), std::to_string(n.id), n.name, "", std::to_string(n.level));
}

Value findByName(Call& call) {
    Value rows = list();
    for (const Neighbour& n : neighbours())
        if (n.name.find(call.text(1)) != std::string::npos) rows.append(list(n.id, "", n.level, 0, n.name));
    return rows;
}

// The first visit of a day brings hearts.
Value visit(Call& call) {
    constexpr int heartsADay = 3;
    Value& known = notes(call.player, needNeighbour(call, call.number(1)));
    const std::string today = dateText(call.now);
    const int hearts = textOf(known["visited"]).substr(0, 6) == today.substr(0, 6) ? 0 : heartsADay;
    call.player["heart"] += hearts;
    known["visited"] = today;
    return list(0, 0, 0, 0, hearts, today);
}

Value clean(Call& call) {
    Value& known = notes(call.player, needNeighbour(call, call.number(1)));
    known["cleaned"] = dateText(call.now);
    return list(0, 0, known["cleaned"]);
}

Value lastVisitors(Call&) {
    Value rows = list();
    for (const Neighbour& n : neighbours()) rows.append(list(n.id, "", n.name, n.level));
    return rows;
}

Value ranking(Call& call) {
    std::vector<Neighbour> all = neighbours();
    all.push_back({call.player.id, call.player.name, static_cast<int>(call.player["level"])});
    std::ranges::stable_sort(all, std::ranges::greater(), &Neighbour::level);
    Value data(Json::objectValue);
    data["total"] = list();
    for (const Neighbour& n : all) {
        const auto place = static_cast<int>(data["total"].size()) + 1;
        data["total"].append(list(place, n.level * 1000, std::to_string(n.id), n.name, n.level, 0));
        if (n.id == call.player.id) data["myrank"] = list(place, n.level * 1000);
    }
    return data;
}

// A neighbour has no profile of their own making; the player's is what the player wrote.
Value profile(Call& call) {
    const int64_t member = call.number(0);
    const Neighbour* n = neighbour(member);
    call.need(n || member == call.player.id);
    const Value& own = call.player.more["profile"];
    if (n) return list(n->id, std::to_string(n->id), n->name, "", 30, 0, "Come in, the kettle is on.", n->level, "", 0, 0, 0, 0, 0);
    return list(call.player.id, std::to_string(call.player.id), call.player.name, textOf(own["photo"]), numberOf(own["age"]),
                numberOf(own["sex"]), textOf(own["greeting"]), call.player["level"], "", 0, 0, 0, 0, 0);
}

Value saveProfile(Call& call) {
    Value& own = call.player.more["profile"];
    own["age"] = call.number(1);
    own["sex"] = call.number(2);
    own["greeting"] = call.text(3);
    return list();
}

Value savePhoto(Call& call) {
    call.player.more["profile"]["photo"] = call.text(1);
    return list(call.text(1));
}

Value& guestBook(Call& call, int64_t owner) {
    Value& entries = call.player.more["guestBooks"][std::to_string(owner)];
    if (entries.isNull()) {
        entries = list();
        const Neighbour& n = neighbours().front();
        if (owner == call.player.id)
            entries.append(list("1", std::to_string(n.id), n.name, "", "Lovely rolls! See you tomorrow.", dateText(call.now), "0"));
    }
    return entries;
}

Value readGuestBook(Call& call) {
    const Value& entries = guestBook(call, call.number(0));
    Value data(Json::objectValue);
    data["totalcnt"] = entries.size();
    data["list"] = entries;
    return data;
}

Value writeGuestBook(Call& call) {
    Value& entries = guestBook(call, call.number(1));
    entries.append(list(std::to_string(nextKey(entries)), std::to_string(call.player.id), call.player.name, "", call.text(3),
                        dateText(call.now), call.text(2)));
    return list();
}

const Commands social{
    {"friends", friends},
    {"addfriend", addFriend},
    {"delfriend", [](Call& call) {
         notes(call.player, needNeighbour(call, call.number(1)))["removed"] = 1;
         return list();
     }},
    {"getaddedfriends", noted},
    {"findnickname", findByName},
    {"setfavoritefriend", [](Call& call) {
         notes(call.player, needNeighbour(call, call.number(1)))["favourite"] = numberOf(call.request["rdata2"][1]);
         return list();
     }},
    {"friend_block_list", noted},
    {"friend_block", noted},
    {"friend_block_check", [](Call&) { return Value(0); }},
    {"friendrefresh", noted},
    {"fvisit", visit},
    {"fallclean", clean},
    {"revivemtrlshelf", noted},
    {"getlastvisitfriends", lastVisitors},
    {"getranking", ranking},
    {"getcare", noted},
    {"getuserprofile", profile},
    {"saveuserprofile", saveProfile},
    {"saveuserphoto", savePhoto},
    {"getguestbook", readGuestBook},
    {"setguestbook", writeGuestBook},
    {"delguestbook", [](Call& call) { return removeRow(guestBook(call, call.number(0)), call.number(1)), list(); }},
    {"recmdlist", noted},
    {"invite_reward_log", [](Call&) { return Value(0); }},
    {"invite_reward_info", [](Call&) { return list(0, 0, 0, 0, list(), list()); }},
    {"getcollectitem", noted},
};

}  // namespace
}  // namespace demo
