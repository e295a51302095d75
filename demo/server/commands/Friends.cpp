// The neighbours as friends: visits, care, profiles and the guest book.
#include <algorithm>
#include <map>
#include <utility>

#include "server/Neighbours.h"
#include "server/Reward.h"

namespace demo {
namespace {

// The notes stand under the neighbour's id as text, and the reference leads into the player's own
// data, so a caller can read and change them in place. Asking for a neighbour without notes makes
// an empty entry. "added" and "removed" count by their mere presence, so take a mark away with
// removeMember() instead of setting it to 0.
Value& notes(Player& player, const Neighbour& neighbour) {
    return player.more["friends"][std::to_string(neighbour.id)];
}

// Mina is everybody's friend, the neighbours are friends at first, and the others may become some.
bool isFriend(Player& player, const Neighbour& n) {
    const Value& known = notes(player, n);
    // Mina and the neighbours need a "removed" mark to stop being friends, while the others need
    // an "added" mark to become friends. "added" decides first, should both marks be there.
    const bool isFromHere = n.id == mina || std::ranges::count(neighbours(), n.id, &Neighbour::id) > 0;
    return known.isMember("added") || (isFromHere && !known.isMember("removed"));
}

// Nuri and Pepe are shy: they ask first.
bool asks(Player& player, const Neighbour& n) { return n.id / 100 == 21 && !isFriend(player, n); }

enum { noHelp, wantsHelp };
// From 1 to 3, by the id alone: 2001 % 3 is 0 and gives 1, 2003 % 3 is 2 and gives 3.
int64_t helpsLeft(const Neighbour& n) { return 1 + n.id % 3; }
int orderState(const Call& call, const Neighbour& n) { return asksForHelp(call, n) ? wantsHelp : noHelp; }

// Kiri's end moves along with the clock, 20 days ahead of the time passed in, so it doesn't run
// out. The others get 0.
int64_t vipUntil(const Neighbour& n, int64_t now) { return n.name == "Kiri" ? now + 20 * kDay : 0; }

int64_t countFriends(Player& player) {
    return std::ranges::count_if(everybody(), [&](const Neighbour& n) { return isFriend(player, n); });
}

// Sorts everybody() into friends and suggestions. Someone who asks to be a friend is in neither
// list, because requests() shows him. Suggestions stop at six, in the order of everybody(), and
// those already invited by messenger go into a list of their own.
Value friends(Call& call) {
    constexpr size_t mostNew = 6;
    Value data(Json::objectValue);
    data["friends"] = data["lumo"] = data["recommand"] = list();
    for (const Neighbour& n : everybody()) {
        const Value& known = notes(call.player, n);
        // A date whose mark is missing from the notes goes out as the text "0".
        const auto date = [&](const char* name) { return known.isMember(name) ? textOf(known[name]) : "0"; };
        const std::string member = std::to_string(n.id), photo = photoOf(call, n.id);
        if (isFriend(call.player, n)) {
            data["friends"].append(list(member, n.id, n.level, 0, 0, date("visited"), 0, numberOf(known["favourite"]),
                                        date("cleaned"), photo, n.name, 0, 0, n.id % 2, helpsLeft(n),
                                        std::to_string(lastPlayed(n, call.now)), orderState(call, n),
                                        vipUntil(n, call.now)));
        } else if (!asks(call.player, n) && data["recommand"].size() < mostNew) {
            data["recommand"].append(list(member, n.id, n.level, photo, n.name));
        }
    }
    constexpr int invited = 2;
    // Through as_const a missing member reads as null and isn't created, so a player without
    // invitations gets an empty list here and his data stays as it was.
    const Value& who = std::as_const(call.player.more)["invitations"]["who"];
    for (const std::string& one : who.getMemberNames())
        data["lumo"].append(list(one, dateText(numberOf(who[one])), invited));
    return data;
}

Value addFriend(Call& call) {
    constexpr int alreadyFriends = 111;
    const Neighbour& n = needNeighbour(call, call.number(1));
    call.need(!isFriend(call.player, n), alreadyFriends);
    // Both marks change together, so that "added" and "removed" don't stand side by side. From
    // then on asks() is false as well, and a shy one leaves the list of requests.
    notes(call.player, n).removeMember("removed");
    notes(call.player, n)["added"] = 1;
    return list(std::to_string(n.id), std::to_string(n.id), n.name, photoOf(call, n.id), std::to_string(n.level));
}

// Wipes the notes and leaves "removed" as the trace that keeps a neighbour from being a friend by
// default. A shy one who is removed asks again, since asks() looks at nothing but his id and the
// friendship.
Value removeFriend(Call& call) {
    const Neighbour& n = needNeighbour(call, call.number(1));
    call.need(isFriend(call.player, n) && n.id != mina);
    // Read before the next line wipes the notes, "shutOut" among them. Otherwise whoever is shut
    // out would be let in again by being removed as a friend.
    const bool staysOut = isShutOut(call.player, n);
    // The assignment gives back the stored value, so known refers to the fresh object inside the
    // player's data and the marks set below are kept.
    Value& known = notes(call.player, n) = Value(Json::objectValue);
    known["removed"] = 1;
    if (staysOut) known["shutOut"] = 1;
    return list();
}

Value requests(Call& call) {
    Value rows = list();
    for (const Neighbour& n : everybody())
        if (asks(call.player, n)) rows.append(list(n.id, n.id, n.name, photoOf(call, n.id), n.level));
    return rows;
}

// Friends are found too, as nothing here tests for friendship; Mina alone is left out by her id.
Value findByName(Call& call) {
    Value rows = list();
    for (const Neighbour& n : everybody())
        if (n.id != mina && isFoundBy(n.name, call.text(1)))
            rows.append(list(n.id, photoOf(call, n.id), n.level, 0, n.name));
    return rows;
}

// A short form of the rows in friends(): the id with the help left and the state of the order,
// worked out by the same functions so that both answers agree.
Value refresh(Call& call) {
    Value rows = list();
    for (const Neighbour& n : everybody())
        if (isFriend(call.player, n)) rows.append(list(n.id, helpsLeft(n), orderState(call, n)));
    return rows;
}

Value shutOut(Call& call) {
    Value rows = list();
    for (const Neighbour& n : everybody())
        if (isShutOut(call.player, n)) rows.append(list(n.id, n.name, photoOf(call, n.id)));
    return rows;
}

// Sets the mark for 1 and removes it for other values, then answers with the whole new list, just
// as friend_block_list would.
Value changeShutOut(Call& call) {
    Value& known = notes(call.player, needNeighbour(call, call.number(1)));
    if (call.number(2) == 1) known["shutOut"] = 1;
    else known.removeMember("shutOut");
    return shutOut(call);
}

// visit() stores the full dateText(), and the comparison is with its beginning, so this relies on
// dayOf() being how a dateText() of the same day starts.
bool wasThereToday(Call& call, const Neighbour& n) {
    return textOf(notes(call.player, n)["visited"]).starts_with(dayOf(call.now));
}

// The first visit of a day brings hearts.
Value visit(Call& call) {
    constexpr int heartsADay = 3;
    const Neighbour& n = needNeighbour(call, call.number(1));
    const std::string today = dateText(call.now);
    // Must be worked out before "visited" is set below: after that wasThereToday() is true and the
    // first visit would bring nothing. Later visits of the day add 0 hearts but still renew the
    // time.
    const int hearts = wasThereToday(call, n) ? 0 : heartsADay;
    call.player["heart"] += hearts;
    notes(call.player, n)["visited"] = today;
    return list(0, 0, 0, 0, hearts, today);
}

Value clean(Call& call) {
    Value& known = notes(call.player, needNeighbour(call, call.number(1)));
    known["cleaned"] = dateText(call.now);
    return list(0, 0, known["cleaned"]);
}

Value lastVisitors(Call& call) {
    Value rows = list();
    if (call.player["level"] < 2) return rows;   // nobody knows the shop yet
    // Two passes put those who came today ahead of the rest, and each pass keeps the order of
    // neighbours(). Whoever last played a week ago or longer is left out of both.
    for (const bool today : {true, false})
        for (const Neighbour& n : neighbours())
            if (!isShutOut(call.player, n) && cameToday(call.player, n, call.now) == today &&
                lastPlayed(n, call.now) > call.now - kWeek)
                rows.append(list(n.id, photoOf(call, n.id), n.name, n.level));
    return rows;
}

// The player joins a copy of the neighbours as one more row, with just id, name and level filled
// in, so that one sort places them together.
Value ranking(Call& call) {
    std::vector<Neighbour> all = neighbours();
    all.push_back({call.player.id, call.player.name, static_cast<int>(call.player["level"])});
    // Stable, and the player was added last: at the same level the neighbours stay ahead of him.
    std::ranges::stable_sort(all, std::ranges::greater(), &Neighbour::level);
    Value data(Json::objectValue);
    data["total"] = list();
    for (const Neighbour& n : all) {
        // The rows already written give the place, so equal levels still get different places.
        // Points are the level times 1000: level 12 has 12000.
        const auto place = static_cast<int>(data["total"].size()) + 1;
        data["total"].append(list(place, n.level * 1000, std::to_string(n.id), n.name, n.level, 0));
        if (n.id == call.player.id) data["myrank"] = list(place, n.level * 1000);
    }
    return data;
}

// [id, member, name, photo, age, sex, greeting, level, since, clerks, visitors, friends, today's visitors, end of VIP]
Value profile(Call& call) {
    // Neighbours are looked up first; a number that belongs to none must be the player's own. Both
    // answers are lists read by position, so a field added to one has to go to the same position
    // in the other.
    const int64_t member = call.number(0);
    if (const Neighbour* n = neighbour(member)) {
        // The player counts as one of today's guests if he has been there himself today.
        const int64_t guests = guestsToday(*n, call.now) + (wasThereToday(call, *n) ? 1 : 0);
        // The neighbour's past is worked out from level and id, so nothing is stored. At level 4
        // the id 2001 began 25 * 4 + 2001 % 20 = 101 days ago, had 160 visitors before today, and
        // has 5 + 4 = 9 friends, or 10 with the player.
        return list(n->id, std::to_string(n->id), n->name, photoOf(call, n->id), n->age, n->sex, n->greeting, n->level,
                    dayOf(call.now - (25 * n->level + n->id % 20) * kDay), shopOf(*n, call.now).clerks.size(),
                    40 * n->level + guests, 5 + n->level + (isFriend(call.player, *n) ? 1 : 0), guests,
                    vipUntil(*n, call.now));
    }
    call.need(member == call.player.id);
    const Value& own = call.player.more["profile"];
    constexpr int64_t kADay = 5;
    Value& opened = call.player.more["since"];
    // Fixed when the player first opens his own profile, at ten days for each level, and kept from
    // then on, so a later rise in level doesn't move the date. With five visitors a day, level 3
    // starts with 30 days and 150 visitors besides today's.
    if (opened.isNull()) opened = call.now - 10 * call.player["level"] * kDay;
    const int64_t since = numberOf(opened), today = visitorsToday(call.player, call.now);
    return list(call.player.id, std::to_string(call.player.id), call.player.name,
                own.isMember("photo") ? photoOf(call, call.player.id) : "", numberOf(own["age"], 25),
                numberOf(own["sex"], female),
                own.isMember("greeting") ? textOf(own["greeting"]) : "Fresh rolls every morning!", call.player["level"],
                dayOf(since), call.player.clerks.size(), today + kADay * ((call.now - since) / kDay),
                countFriends(call.player), today, numberOf(call.player.more["vipEnd"]));
}

// Writes three members one by one instead of replacing the profile, because the photo's name is
// kept in the same object and would be lost.
Value saveProfile(Call& call) {
    Value& own = call.player.more["profile"];
    own["age"] = call.number(1);
    own["sex"] = call.number(2);
    own["greeting"] = call.text(3);
    return list();
}

// The game forgets the photo that it has kept under this name.
Value savePhoto(Call& call) {
    call.need(!call.text(1).empty());
    call.player.more["profile"]["photo"] = call.text(1);
    return list(std::to_string(call.player.id) + ".jpg");
}

// Takes the first six characters of dateText() as year, month and day: "250314" at its start
// becomes "2025.03.14".
std::string dateOf(int64_t now) {
    const std::string date = dateText(now);
    return "20" + date.substr(0, 2) + "." + date.substr(2, 2) + "." + date.substr(4, 2);
}

// What guests have written before the player came, into his own book (0), too.
struct GuestNote {
    // An owner of 0 stands for the player, whose id isn't known when the table is built. The
    // writer must be someone whom neighbour() finds, since guestBook() uses the result without a
    // test.
    int64_t owner, writer;
    int daysAgo;
    const char* text;
};
// For each owner the latest line comes first, the order in which write() keeps a book. A new line
// belongs at the place that its days give it.
constexpr GuestNote guestNotes[]{{0, 2001, 0, "Lovely rolls! See you tomorrow."},
                                 {mina, 2001, 1, "Thank you for the lessons. Only two rolls burnt."},
                                 {2001, 2005, 1, "You were up before me. How?"},
                                 {2001, 2004, 4, "I tasted the flour by mistake. Not bad."},
                                 {2002, 2003, 2, "Shh. I took a croissant and left a coin."},
                                 {2002, mina, 9, "Leon. The oven. Leon!"},
                                 {2003, 2006, 1, "Seven cakes in the window. There were eight."},
                                 {2003, 2002, 11, "Did I leave my pillow here?"},
                                 {2004, 2001, 3, "I only came to taste. I am still here."},
                                 {2004, 2007, 5, "The eggs won. Again."},
                                 {2005, 2003, 2, "The fountain is lemonade! All of it!"},
                                 {2005, 2002, 12, "What does the sun look like at five?"},
                                 {2006, 2004, 1, "It rained, so there was sorbet."},
                                 {2006, 2001, 6, "The bear ate my receipt."},
                                 {2007, 2005, 2, "One broom for three floors? I lend you mine."},
                                 {2007, 2006, 3, "Your carousel makes me hungry and dizzy."}};

// Fills a book the first time it is asked for, with dates counted back from that moment, and
// afterwards gives back what is stored. A book without lines is stored as an empty list and not as
// null, so one that was emptied isn't filled again.
Value& guestBook(Call& call, int64_t owner) {
    Value& entries = call.player.more["guestBooks"][std::to_string(owner)];
    if (!entries.isNull()) return entries;
    entries = list();
    for (const GuestNote& note : guestNotes)
        if (note.owner == (owner == call.player.id ? 0 : owner))
            entries.append(list(std::to_string(entries.size() + 1), std::to_string(note.writer),
                                neighbour(note.writer)->name, photoOf(call, note.writer), note.text,
                                dateOf(call.now - note.daysAgo * kDay), "0"));
    return entries;
}

// Puts the new line in front and copies the older ones behind it until there are 50, so the oldest
// falls out of a full book. The book is fetched through guestBook(), which lays in the first lines
// before the new one is added.
void write(Call& call, int64_t owner, const Value& writer, const std::string& name, const std::string& photo,
           const std::string& text, const std::string& secret) {
    constexpr Json::ArrayIndex most = 50;
    Value& entries = guestBook(call, owner);
    Value rows = list(list(std::to_string(nextKey(entries)), writer, name, photo, text, dateOf(call.now), secret));
    for (const Value& older : entries)
        if (rows.size() < most) rows.append(older);
    entries = rows;
}

void writeToPlayer(Call& call, const Neighbour& writer, const std::string& text) {
    write(call, call.player.id, std::to_string(writer.id), writer.name, photoOf(call, writer.id), text, "0");
    // Taking the mark away makes the book unread again; readGuestBook() sets it when the player
    // opens his own book.
    call.player.more.removeMember("guestBookRead");
}

Value readGuestBook(Call& call) {
    const Value& entries = guestBook(call, call.number(0));
    if (call.number(0) == call.player.id) call.player.more["guestBookRead"] = 1;
    Value data(Json::objectValue);
    data["totalcnt"] = entries.size();
    data["list"] = entries;
    return data;
}

Value writeGuestBook(Call& call) {
    // Room for 52 characters, as UTF-8 needs up to four bytes for one and size() counts bytes.
    // Shorter characters therefore allow a longer text, up to 208 bytes.
    constexpr size_t longest = 52 * 4;   // bytes
    call.need(!call.text(3).empty() && call.text(3).size() <= longest);
    // guestBook() makes a book for whatever number it gets, so the owner has to be the player or a
    // known neighbour before write() is called.
    call.need(call.number(1) == call.player.id || neighbour(call.number(1)));
    write(call, call.number(1), std::to_string(call.player.id), call.player.name, "", call.text(3), call.text(2));
    return list();
}

// The host takes out what he likes, a guest only what he wrote himself.
Value removeFromGuestBook(Call& call) {
    enum { writer = 1 };
    Value& entries = guestBook(call, call.number(0));
    // The entry must be there, and it is read before removeRow(), because the reference leads into
    // the very list that is about to change.
    const Value& entry = call.need(findRow(entries, call.number(1)));
    call.need(call.number(0) == call.player.id || numberOf(entry[writer]) == call.player.id);
    removeRow(entries, call.number(1));
    return list();
}

// --- Who has recommended the game: by his name, once

Value registerRecommender(Call& call) {
    constexpr int noSuchCode = 301;
    const auto found = std::ranges::find(neighbours(), call.text(1), &Neighbour::name);
    // The name must match exactly. "recommender" has to be null, and it is 0 after the thanks, so
    // a second name is refused both before and after them. Both cases answer with the same code.
    call.need(found != neighbours().end() && call.player.more["recommender"].isNull(), noSuchCode);
    call.player.more["recommender"] = found->id;
    return list();
}

Value recommender(Call& call) {
    const Neighbour* n = neighbour(numberOf(call.player.more["recommender"]));
    return n ? list(list(n->id, n->id, n->name)) : list();
}

Value thankRecommender(Call& call) {
    constexpr int taken = 302, thanks = 10;
    call.need(numberOf(call.player.more["recommender"]) > 0, taken);
    // Set to 0 and not removed: null would let the player name someone again and collect the
    // thanks once more.
    call.player.more["recommender"] = 0;
    call.player["cash"] += thanks;
    return list();
}

// --- Invitations by messenger: so many were sent, so many of the invited have come, and up to which goal each was
// rewarded

struct Goal {
    int64_t friends, gems;
};
using Goals = std::vector<Goal>;
// Keep the goals rising by friends, since reward() takes the first one above the last that was
// paid.
const Goals sentGoals{{1, 2}, {3, 4}, {6, 6}, {10, 10}, {20, 20}}, comeGoals{{1, 5}, {4, 10}, {8, 30}};

// Whoever was invited comes the next day.
Value& invitationsOf(Call& call) {
    Value& own = call.player.more["invitations"];
    const Value& invited = own["who"];
    int64_t come = 0;
    // Each comparison adds 0 or 1, so come is the number of people invited at least a full day
    // ago. One invited at ten in the morning counts from ten the next morning.
    for (const std::string& one : invited.getMemberNames()) come += numberOf(invited[one]) + kDay <= call.now;
    // The larger number stays, so the count of those who have come can't fall.
    own["come"] = std::max(come, numberOf(own["come"]));
    return own;
}

Value invitations(Call& call) {
    const Value& own = invitationsOf(call);
    const auto rows = [](const Goals& goals) {
        Value all = list();
        for (const Goal& goal : goals)
            all.append(list(std::to_string(goal.friends), std::to_string(goal.gems) + " gems", "gems.png"));
        return all;
    };
    const auto count = [&](const char* name) { return std::to_string(numberOf(own[name])); };
    return list(count("sent"), count("sentTaken"), count("come"), count("comeTaken"), rows(sentGoals), rows(comeGoals));
}

// The next goal that was reached.
Value reward(Call& call, const Goals& goals, const std::string& name) {
    // name is "sent" or "come", and the member with "Taken" behind it holds the friends of the
    // last goal paid, not a number of rewards. With 7 sent and 3 taken, the next goal is 6: it is
    // reached, brings 6 gems, and 6 is noted. Another call looks for 10 and is refused. One call
    // pays one goal.
    Value& own = invitationsOf(call);
    const int64_t taken = numberOf(own[name + "Taken"]);
    const auto next = std::ranges::find_if(goals, [taken](const Goal& goal) { return goal.friends > taken; });
    call.need(next != goals.end() && numberOf(own[name]) >= next->friends);
    own[name + "Taken"] = next->friends;
    sendPost(call, cashReward, std::to_string(next->gems), "Good company", "Thank you for telling others about us.");
    return invitations(call);
}

// Whoever is invited again counts no more.
void noteInvitation(Call& call, const std::string& friendId) {
    Value& own = call.player.more["invitations"];
    Value& invited = own["who"][friendId];
    if (!invited.isNull()) return;
    invited = call.now;
    own["sent"] = numberOf(own["sent"]) + 1;
}

// Value 1 asks for the next reward; other values report an invitation, whose friend is in the next
// argument. Both ways end in the list that invitations() gives.
Value invitationReward(Call& call) {
    enum { sent, bonus };
    if (call.number(1) == bonus) return reward(call, sentGoals, "sent");
    noteInvitation(call, call.text(2));
    return invitations(call);
}

// One reward for each goal of friends made, and of friends invited.
Value goalReward(Call& call) {
    // Steps 1 to 3 count friends and bring 5 gems each; steps 4 to 9 count invitations and bring 1
    // to 6. Step 6, for example, needs 15 invitations and brings 6 - 4 + 1 = 3 gems.
    constexpr int64_t goals[] = {20, 40, 60, 5, 10, 15, 20, 30, 40}, last = std::size(goals), firstInvited = 4;
    const int64_t step = call.number(1),
                  gems = step < firstInvited ? 5 : step - firstInvited + 1;  // as the list of goals says
    // Has to come before goals[step - 1], which would otherwise be read outside the table.
    call.need(step >= 1 && step <= last);
    // Mina is left out because she can't be removed and so is no friend that the player has made.
    const auto isFriendOfHis = [&](const Neighbour& n) { return n.id != mina && isFriend(call.player, n); };
    const int64_t count = step < firstInvited ? std::ranges::count_if(everybody(), isFriendOfHis)
                                              : numberOf(call.player.more["invitations"]["sent"]);
    // One mark for each step, so the steps can be collected in whatever order they are reached,
    // but once each.
    Value& taken = call.player.more["goalRewards"][std::to_string(step)];
    call.need(taken.isNull() && count >= goals[step - 1]);
    taken = 1;
    call.player["cash"] += gems;
    return list(step, gems);
}

// The kinds in braces belong to the arguments from 1 on: saveuserprofile names a number, a flag
// and a text, and saveProfile() reads them as 1, 2 and 3. Change both together.
const Commands social{
    {"friends", friends},
    {"addfriend", {Is::person}, addFriend},
    {"delfriend", {Is::person}, removeFriend},
    {"getaddedfriends", requests},
    {"findnickname", {Is::text}, findByName},
    {"setfavoritefriend",
     {Is::person},
     [](Call& call) {
         notes(call.player, needNeighbour(call, call.number(1)))["favourite"] = numberOf(call.request["rdata2"][1]);
         return list();
     }},
    {"friend_block_list", shutOut},
    {"friend_block", {Is::person, Is::flag}, changeShutOut},
    {"friend_block_check",
     {Is::person},
     [](Call& call) { return Value(needNeighbour(call, call.number(1)).name == "Knut" ? 1 : 0); }},
    {"friendrefresh", refresh},
    {"fvisit", {Is::person}, visit},
    {"fallclean", {Is::person}, clean},
    {"revivemtrlshelf", noted},
    {"getlastvisitfriends", lastVisitors},
    {"getranking", ranking},
    {"getuserprofile", profile},
    {"saveuserprofile", {Is::number, Is::flag, Is::text}, saveProfile},
    {"saveuserphoto", {Is::text}, savePhoto},
    {"getguestbook", readGuestBook},
    {"setguestbook", {Is::person, Is::number, Is::text}, writeGuestBook},
    {"delguestbook", {Is::number}, removeFromGuestBook},
    {"recmddo", {Is::text}, registerRecommender},
    {"recmdlist", recommender},
    {"recmdreward", thankRecommender},
    {"invite_reward_log", [](Call& call) { return Value(numberOf(invitationsOf(call)["come"])); }},
    {"invite_reward_info", invitations},
    {"invite_reward", {Is::number, Is::text}, invitationReward},
    {"invite_success_reward", [](Call& call) { return reward(call, comeGoals, "come"); }},
    {"setinvitefriend",
     {Is::text},
     [](Call& call) {
         noteInvitation(call, call.text(1));
         return list(0, 0, 0);
     }},
    {"setfriendreward", {Is::number}, goalReward},
};

}  // namespace

// Lets one of the day's visitors write a line into the player's book, at most once a day. The day
// of the last line is kept in "guestWrote"; as long as no writer has come, it stays unchanged and
// a later call on the same day tries again.
void letGuestWrite(Call& call) {
    constexpr struct {
        int64_t writer;
        const char* text;
    } notes[]{{2001, "I counted my steps to your oven. Forty-two."},
              {2004, "Crust: nine of ten. The missing one is for hope."},
              {2003, "I only came for one. There were five in the bag."},
              {2006, "It smells of summer in here. Lovely."},
              {2005, "Your light was on at five. I knew it!"},
              {2007, "I carried a chair upstairs. Now I sit here."},
              {2004, "I tasted. I nodded. I left."},
              {2001, "Today mine have risen! On one side."},
              {2006, "A cloud looked like your croissant. I followed it."},
              {2003, "Your window is dangerous before lunch."},
              {2007, "One floor swept today. Yours was cleaner."},
              {2005, "Good morning from the first oven in the street!"}};
    const std::string today = dayOf(call.now);
    Value& last = call.player.more["guestWrote"];
    if (last.isNull()) last = today;   // his book begins with some lines
    // On the very first call last has just become today, so this returns and the first line can
    // come the next day at the earliest.
    if (last == today || call.player["level"] < 2) return;
    for (size_t i = 0; i < std::size(notes); ++i) {
        // The day's number turns the starting point: day 20000 leaves 8 by 12 and starts with
        // notes[8], then goes on to notes[9] if that writer hasn't come today, and round to the
        // beginning after the last.
        const auto& note = notes[(static_cast<size_t>(call.now / kDay) + i) % std::size(notes)];
        if (!cameToday(call.player, *neighbour(note.writer), call.now)) continue;
        last = today;
        return writeToPlayer(call, *neighbour(note.writer), note.text);
    }
}

// Looks up the line by the neighbour's name, with a general one for names that aren't in the
// table. It goes through writeToPlayer(), so the book is unread again.
void thankInBook(Call& call, const Neighbour& helped) {
    static const std::map<std::string, const char*> thanks{{"Ines", "You saved my order! I tasted only a little."},
                                                           {"Otto", "The guest is happy. I tasted first, of course."},
                                                           {"Lotte", "Packed before breakfast, thanks to you."},
                                                           {"Kiri", "Your box came with the rain. Both were welcome."},
                                                           {"Malik", "One worry less, three floors to go. Thank you!"}};
    const auto own = thanks.find(helped.name);
    writeToPlayer(call, helped, own == thanks.end() ? "Thank you for the help with my order!" : own->second);
}

}  // namespace demo
