/*
 * Builds the players with whom the demo can begin. playerIn picks one by a word: the plain bakery
 * from Player's constructor, or that bakery rebuilt as a beginner's or a grown player's. The
 * helpers all write into the one Player that they get by reference, and several start by replacing
 * a whole list, so their order counts: furniture stands before stands and ovens are filled, and
 * heroes are hired before two of them are marked as fighting. Times are reckoned from the `now`
 * passed in, so a state looks equally fresh whenever it is made.
 */
#include "server/PlayerStates.h"

#include <algorithm>
#include <map>
#include <stdexcept>
#include <tuple>

#include "server/Clock.h"
#include "server/Furnishing.h"
#include "server/Guilds.h"
#include "server/Heroes.h"
#include "server/Neighbours.h"
#include "server/Reward.h"

namespace demo {
namespace {

using namespace furniture;

// Starts from the constructor's bakery and overwrites what a beginner must not have. What isn't
// named here keeps the constructor's value, so a new entry there reaches the beginner as well
// unless it is reset here.
Player newPlayer(int64_t now) {
    Player player(now);
    player.wallet["gold"] = 1000;
    player.wallet["level"] = 1;
    player.isNew = true;
    player.tutorial = 0;
    // Replaces the whole map: the ground floor is the only floor left, and its furniture is the
    // empty list that furnish then fills.
    player.floors = {{0, {.level = 1}}};
    player.pieces = list();
    player.farm = "[]";
    player.clerks.resize(2);  // Mina at the counter, and Sora, who bakes
    player.more["episode"] = 1;
    player.more["since"] = now;
    // removeMember does nothing for a name that isn't there, so this holds whether or not the
    // constructor set the boards.
    for (const char* board : {"attendance", "firstWeek"}) player.more.removeMember(board);
    player.inventory = list(list(1, material, 1, 20));
    furnish(player, 0,
            {{6, 0, door, 0},
             {7, 2, baskets, 8},
             {4, 2, counter, 52},
             {3, 0, sodaTap, 200, 2},  // none is sold, and guests sit down only where there is one
             {6, 5, breadStand, 33},  // the lessons add an oven at 1, 1 and a stand at 4, 5
             {1, 4, bakeryOven, 13},
             {0, 2, 40216, 2},
             {4, 7, 40201, 2},
             {0, 5, 23301, 2}});  // the game puts the stairs at the shop's edge, and moves them with it
    plant(player, now, {{{3, 3, field, 43}}});
    // The keys 1 and 3 depend on what furnish has just put into the emptied `pieces`. piece()
    // gives null for an unknown key and is dereferenced at once, so whoever changes the list above
    // has to check both numbers.
    Value& oven = *player.piece(3);
    (*player.piece(1))[pieceClerk] = 1;
    oven[pieceClerk] = 2;
    return player;
}

// --- The grown player's heroes

struct Hero {
    // Number and grade together make the number by which a hero is recruited, 10 * no + grade: the
    // first row below is 13. The rank becomes the last digit of each piece of gear that he wears.
    int no, grade, level, rank;  // of his gear; 0 for none
    bool arranged;
};
// The order matters: the decks further down and the fight in exploreWorld name heroes by fixed
// keys, and the heroes are recruited in the order of these rows. The four with gear are also the
// four that are arranged.
constexpr Hero heroes[]{{1, 3, 24, 3, true},  {2, 3, 20, 2, true},   {8, 3, 22, 3, true},
                        {11, 4, 18, 2, true}, {15, 2, 12, 0, false}, {17, 4, 9, 0, false},
                        {5, 1, 6, 0, false},  {10, 2, 1, 0, false},  {6, 1, 1, 0, false}};
// Recruited in grade 1, so 31 becomes 311. It stands here three times and is recruited three
// times.
constexpr int sprites[]{31, 31, 31, 32, 33, 34, 35, 36};

// Empties the gear first, then lets `piece` put in one row at a time and hand back its key. What a
// hero wears is kept as such keys, never as gear numbers.
void hireHeroes(Player& player) {
    enum { empty = 0, worn = 1 };
    Value& gear = player.more["gear"];
    gear = list();
    // Gives a copy of the key, not a reference into the list, so it can be stored in a hero's
    // parts while the list goes on growing.
    const auto piece = [&](int number) {
        gear.append(list(nextKey(gear), number, 0, 0));
        return gear[gear.size() - 1][0];
    };
    for (const Hero& hero : heroes) {
        // The jobs go round in fours: hero 1 has job 1, hero 8 has (8 - 1) % 4 + 1 = 4, and hero
        // 11 has 3. Only the weapon's number depends on it.
        const int job = (hero.no - 1) % 4 + 1;
        Value parts = list();
        // Seven places in a fixed order, each [worn, key] or [empty, -1]. A weapon is 200 + 10 *
        // job + rank, so hero 8 with rank 3 holds 243; other gear is 10 * shape + rank, so his
        // armour is 53. The basket stays empty for everyone, and a hero of rank 0 has nothing at
        // all.
        for (const int shape : {0, 2, 4, 5, 6, 7, 9})  // weapon, second hand, head, armour, gloves, shoes, basket
            parts.append(hero.rank && shape != 9
                             ? list(worn, piece(shape ? 10 * shape + hero.rank : 200 + 10 * job + hero.rank))
                             : list(empty, -1));
        // recruit answers the key under which findHero then finds the new row. The result is
        // dereferenced unchecked, which relies on the hero having been added just now.
        Value& one = *findHero(player, recruit(player, 10 * hero.no + hero.grade));
        one[heroLevel] = hero.level;
        one[heroGear] = parts;
        // Written as a number, since a bool would go into the JSON as true or false.
        one[heroArranged] = hero.arranged ? 1 : 0;
        one[heroSkills] = skillsAt(hero.level);
    }
    for (const int sprite : sprites)
        recruit(player, 10 * sprite + 1);
    // The keys are dropped here: these pieces lie in the gear list, but no hero's parts point to
    // them.
    for (const int spare : {211, 212, 222, 231, 241, 242, 22, 31, 41, 42, 43, 52, 61, 72, 91, 92}) piece(spare);
    // One hero who can wake up, two who miss two others for their fusion, and gear that is ready for its next step.
    for (const auto& [npc, level] : {std::pair{185, 20}, {11, 10}, {21, 10}}) {
        // The same numbering as above: 185 is number 18 in grade 5, while 11 and 21 are the first
        // two heroes once more, in grade 1. The skills are worked out from the level, so both have
        // to be set together.
        Value& one = *findHero(player, recruit(player, npc));
        one[heroLevel] = level;
        one[heroSkills] = skillsAt(level);
    }
    // The column in the rows that `piece` makes, [key, number, 0, 0]; the first 0 is overwritten
    // below.
    constexpr int enchant = 2;
    for (const auto& [number, level] : {std::pair{44, 7}, {45, 15}, {46, 15}, {55, 0}, {65, 0}, {75, 0}})
        (*findRow(gear, numberOf(piece(number))))[enchant] = level;
}

// [key, number of its basics, grade, level, experience, skill points, skills, kind, 0]
void adoptPets(Player& player) {
    // exploreWorld writes pet 1 into the dungeons that are cleared, which is the key of the first
    // row here.
    player.more["pets"] = list(list(1, 3, 3, 13, 70, 2, list(list(1, 4), list(2, 2), list(3, 1)), 0, 0),
                               list(2, 8, 2, 7, 10, 1, list(list(11, 2), list(12, 1)), 1, 0));
}

// Under way, packed, resting, and the drone's. Boxes are [kind, item, count, state, helper, gold, exp, helper, photo,
// cash]. They pay what new ones do (order_species.table): the price of the goods, and the order half that gold again.
void takeOrders(Player& player, int64_t now) {
    // The state of a single box; the enum after it is the state of the whole order. Both are plain
    // numbers in the JSON, so mixing them up would go unnoticed.
    enum { open, packedBox, asksFriends };
    enum { running = 2, packed, resting };
    // Ten of goods 508 at 78 pay 780 gold, 780 / 6 = 130 experience and 5 cash. The lower bounds
    // keep small boxes from paying nothing: at least 1 experience and 3 cash.
    const auto box = [](int kind, int item, int count, int state, int price) {
        const int pay = count * price;
        return list(kind, item, count, state, 0, pay, std::max(1, pay / 6), "-1", "-1", std::max(3, count / 2));
    };
    // Adds up one column for the boxes from `first` up to, but without, `end`; no boxes give 0.
    const auto sum = [](const Value& boxes, int column, Json::ArrayIndex first, Json::ArrayIndex end) {
        int64_t all = 0;
        for (Json::ArrayIndex i = first; i < end; ++i) all += numberOf(boxes[i][column]);
        return all;
    };
    // Columns of a box, counted from 0 in the row that `box` builds. They must move with it.
    constexpr int gold = 5, exp = 6;
    // Stores the order under its number as text and answers a reference, so that the drone's can
    // be changed afterwards. Half the boxes' gold comes on top, but all their experience: order 1
    // has 780 + 960 in its boxes and gets 870 gold and 130 + 160 = 290 experience.
    const auto order = [&](int id, int difficulty, int state, int64_t seconds, const Value& boxes) -> Value& {
        Value& one = player.more["orders"][std::to_string(id)];
        one["difficulty"] = difficulty;
        one["state"] = state;
        one["time"] = dateText(now + seconds);
        one["story"] = 1 + id;
        one["boxes"] = boxes;
        one["rewardBoxes"] = 1;
        one["gold"] = sum(boxes, gold, 0, boxes.size()) / 2;
        one["exp"] = sum(boxes, exp, 0, boxes.size());
        one["points"] = 2 + 3 * difficulty;
        return one;
    };
    order(0, 0, running, 5400,
          list(box(goods, 508, 10, packedBox, 78), box(goods, 709, 10, open, 108), box(material, 4, 15, open, 2)));
    // An order in the state `packed` has no open box left, so both are packed here.
    order(1, 0, packed, 7200, list(box(goods, 508, 10, packedBox, 78), box(goods, 510, 10, packedBox, 96)));
    // Without boxes the sums are 0, and so are the order's gold and experience.
    order(2, 0, resting, 600, list());
    order(3, 1, running, 9000,
          list(box(goods, 701, 20, open, 42), box(goods, 705, 10, asksFriends, 126), box(material, 36, 12, open, 20),
               box(goods, 511, 10, open, 120)));
    // Nine boxes in three groups of three, of which the first group is packed. The rewards below
    // are summed by position, so the order of the boxes matters.
    const Value nine = list(box(goods, 501, 10, packedBox, 12), box(goods, 502, 10, packedBox, 18),
                            box(goods, 503, 10, packedBox, 24), box(goods, 504, 10, open, 30),
                            box(goods, 505, 10, open, 36), box(goods, 506, 10, open, 48), box(goods, 701, 10, open, 42),
                            box(goods, 702, 10, open, 54), box(goods, 703, 10, open, 66));
    Value& drones = order(10, 99, running, 14400, nine);
    // Replaces the story that `order` has set, which would be 1 + 10.
    drones["story"] = 21;
    // Gold and experience of the first three boxes, then of the next three: 540 and 90, 1140 and
    // 190. The last group is not summed here.
    drones["rewards"] =
        list(sum(nine, gold, 0, 3), sum(nine, exp, 0, 3), sum(nine, gold, 3, 6), sum(nine, exp, 3, 6), 3, 4, 10);
}

// He has taken over the "Early Birds" from Lotte, who helps him now. Two more would like to join.
void leadGuild(Player& player, int64_t now) {
    constexpr int64_t hour = 3600;
    // A guild of the player's own to work on: it is changed here and moved into enterGuild at the
    // end. After that neither `guild` nor `members` may be used, which is why the last line looks
    // the player up in player.more["guild"].
    Value guild = guildOfTown(player, 1, now);
    Value& members = guild["members"];
    // The player enters as master below, so the first member steps down to manager.
    members[0][memberGrade] = guildManager;
    members[1][memberGrade] = guildMember;
    guild["applicants"] = list(list(2101, "Nuri", ""), list(2102, "Pepe", ""));
    noteInGuild(guild, members[5], "has joined.", now - 60 * hour);
    noteInGuild(guild, members[0], "handed over the big key.", now - 30 * hour);
    guild["everHistory"].append(list(guild["info"][guildName], "won the week's race.", now - 400 * hour));
    guild["board"].append(list(2, members[4][memberId], members[4][memberName], "", now - 20 * hour,
                               "Who has flour to spare?", members[4][memberNumber]));
    guild["days"] = 6;
    guild["soloTaken"] = list(3, 5);
    givePoints(guild, player.id, 125);
    // Has to come after givePoints, or the points given there would be back on a day that should
    // begin without any.
    if (isBoxDay(now)) guild["points"] = Value();   // nobody has any yet
    enterGuild(player, std::move(guild), guildMaster, now);
    (*findRow(player.more["guild"]["members"], player.id))[memberHelps] = 12;
}

// He has kept what guests left on his stands.
void gatherClovers(Player& player) { player.more["gathered"]["1"] = 12; }

// As commands/Missions.cpp keeps them.
void reachAchievements(Player& player) {
    player.more["achievements"] = list(list(1, 10, 1), list(2, 84, 0), list(3, 20, 1), list(4, 131, 0), list(6, 84, 0),
                                       list(7, 31, 0), list(8, 31, 0), list(9, 12, 0), list(12, 10, 1), list(13, 57, 0),
                                       list(14, 50, 1), list(15, 212, 0), list(16, 7, 0));
}

// He knows all places of the world map and goes on at their second difficulty, for the first has become too easy for
// him (the host lets the game remember that, see desktop/Main.java). Two heroes have just won in Mill Wood, and their
// chest waits.
void exploreWorld(Player& player, int64_t now) {
    // Each row stands for all places from `first` to `last`, both included; a single place has the
    // same number twice. Those with `cleared` 0 are open but not won yet.
    constexpr struct {
        int first, last, cleared, slots;
    } known[]{{111, 114, 3, 3}, {121, 124, 3, 3}, {131, 134, 3, 3},
              {211, 214, 3, 3}, {221, 223, 3, 3}, {224, 224, 0, 3}, {231, 231, 0, 3}, {311, 311, 0, 3}};
    for (const auto& [first, last, cleared, slots] : known)
        for (int id = first; id <= last; ++id) {
            Value& dungeon = player.more["dungeons"][std::to_string(id)];
            dungeon["cleared"] = cleared;
            dungeon["slots"] = slots;
            // A place that he has won remembers the heroes and the pet that went there; elsewhere
            // -1 marks each empty slot and the missing pet.
            dungeon["deck"] = cleared > 0 ? list(1, 3, 4) : list(-1, -1, -1);
            dungeon["pet"] = cleared > 0 ? 1 : -1;
        }
    // Keys of the fifth and sixth hero that hireHeroes recruits. Neither is in the decks above,
    // which use 1, 3 and 4.
    constexpr int nox = 5, barley = 6;
    // Ten minutes ago, so the fight is over from the start. With `won` 1 and `rewarded` 0 the
    // chest is still to be opened.
    const int64_t end = now - 600;
    Value& attack = player.more["attacks"]["213"];
    attack["deck"] = list(nox, barley, -1, -1);
    attack["end"] = end;
    attack["won"] = 1;
    attack["rewarded"] = 0;
    attack["pet"] = -1;
    // The fight is noted twice, in the attack and with each hero who takes part, and both must
    // name the same end. The attack has it as a number, the heroes as text. findHero is
    // dereferenced unchecked, so hireHeroes has to run first.
    for (const int key : {nox, barley}) {
        Value& hero = *findHero(player, key);
        hero[heroWorking] = 1;
        hero[heroEnd] = std::to_string(end);
    }
}

// He has won in some daily dungeons: "group_stage".
void visitDailyDungeons(Player& player) {
    // The indexing creates "daily", "cleared" and the stage where they don't exist yet.
    for (const char* id : {"1_0", "2_0", "2_1", "3_0", "5_0", "5_1", "6_0"}) {
        Value& stage = player.more["daily"]["cleared"][id];
        stage["times"] = 2;
        stage["deck"] = list(1, 3, 2, 4);
    }
    player.more["daily"]["deck"] = list(1, 3, 2, 4);
}

// His first pieces have found another place, and some have made room for better ones.
void rearrange(Player& player, const std::vector<Place>& places) {
    // The first place replaces the first row of the ground floor's furniture, the second the
    // second, and so on; the list handed in must therefore follow the order in which the bakery
    // was furnished. A place beyond the last row makes a new row, and no working piece belongs to
    // that.
    Value rows = *parseJson(player.floors[0].furniture);
    Json::ArrayIndex number = 0;
    for (const Place& place : places) {
        // `old` refers to the row itself, while `piece` is a new value: the & belongs to the first
        // name only.
        Value &old = rows[number++], piece = rowOf(place);
        // A working piece is known by its old place and type, since a furniture row holds no key.
        // Only place and type change, so key, clerk and state stay with the piece even when it
        // becomes a better stand or oven.
        for (Value& one : player.pieces)
            if (one[pieceX] == old[0] && one[pieceY] == old[1] && one[pieceType] == old[2])
                one[pieceX] = piece[0], one[pieceY] = piece[1], one[pieceType] = piece[2];
        // Only after the loop, which still compares with the old place.
        old = piece;
    }
    player.floors[0].furniture = writeJson(rows);
}

// What he bakes and sells now, each at its last level: a batch of it, and how long an oven without a bonus bakes that.
struct Sort {
    int recipe, batch, seconds;
};
// The key is the last digit of a piece's kind, which an oven and the stand for its goods share: 13
// and 33 both find 3, 15 and 35 find 5, 17 and 37 find 7.
const std::map<int, std::vector<Sort>> sorts{  // by the kind of recipe
    {3, {{511, 79, 1632}, {510, 61, 1248}, {508, 47, 960}}},
    {5, {{705, 84, 1728}, {709, 70, 1440}}},
    {7, {{902, 75, 1536}}}};
// Stands and ovens are filled at this level, so learnRecipes has to teach every recipe in `sorts`
// as far as this.
constexpr int lastLevel = 3;

// Goes round the list: for a stand of kind 33, number 4 gives 4 % 3 = 1, recipe 510. A kind that
// ends in another digit than 3, 5 or 7 makes `at` throw. The reference points into the constant
// map and stays valid.
const Sort& sortFor(const Value& piece, size_t number) {
    const std::vector<Sort>& all = sorts.at(static_cast<int>(numberOf(piece[pieceKind]) % 10));
    return all[number % all.size()];
}

// Looked up with `at`, so a stand of any type that isn't listed here throws while the grown player
// is made, unless fillStands skips it.
const std::map<int, int> capacities{
    {marketStand, 50}, {harbourStand, 90}, {lilacCakeStand, 70}, {royalCakeStand, 110}, {icebergStand, 120}};

// He has filled all stands but one, a minute after the other.
void fillStands(Player& player, int64_t now) {
    // `stillEmpty` is a key, not a position: whichever stand has key 5 stays as it is.
    constexpr int saleSeconds = 12, stillEmpty = 5;
    int64_t since = now;
    size_t number = 0;
    for (Value& piece : player.pieces) {
        // What is skipped uses up neither a recipe nor a minute, as both advance only after a
        // stand has been filled.
        if (!isStand(piece) || numberOf(piece[pieceKey]) == stillEmpty) continue;
        const int count = capacities.at(piece[pieceType].asInt());
        // In the order of StandState. Nothing is sold yet, so what is left equals what is shown; a
        // market stand has 50 of each and a period of 12 * 50 = 600 seconds. The -1 stands in the
        // maker's place.
        piece[pieceState] = list(sortFor(piece, number++).recipe, lastLevel, count, count, saleSeconds * count,
                                 dateText(since), -1);
        since -= 60;
    }
}

// One oven is cold. Most batches are done; the others will be within minutes.
void heatOvens(Player& player, int64_t now) {
    // Each type of oven that gets heated needs an entry, for `at` throws without one.
    const std::map<int, int> bonuses{  // the part of the time, in percent, that an oven saves
        {copperOven, 20}, {singingOven, 30}, {grandmothersOven, 20}, {moonlightOven, 30}, {penguinMachine, 15}};
    constexpr int64_t whole = 100, unfinished = 3, minute = 60, stillCold = 6;
    size_t number = 0;
    for (Value& piece : player.pieces) {
        if (!isOven(piece) || numberOf(piece[pieceKey]) == stillCold) continue;
        const Sort& sort = sortFor(piece, number);
        // Every third batch, counted from 0, is still in the oven: number 0 for one minute, 3 for
        // two, 6 for three. All others end at `now` and so are done.
        const int64_t left = number % unfinished ? 0 : minute * static_cast<int64_t>(1 + number / unfinished);
        // Multiplied before it is divided, as whole numbers would otherwise lose the percentage:
        // 1632 seconds in a singing oven are 1632 * 70 / 100 = 1142.
        const int64_t seconds = sort.seconds * (whole - bonuses.at(piece[pieceType].asInt())) / whole;
        // In the order of OvenState. The full baking time is kept beside the end, and the end
        // comes from `left` alone. It is a number here, whereas a stand's `since` is text.
        piece[pieceState] = list(sort.recipe, lastLevel, -1, sort.batch, seconds, now + left, -1);
        ++number;
    }
}

// Something waits upstairs.
void endTasting(Player& player, int64_t now) {
    // The tasting began exactly as long ago as it takes, so it has just ended. Floors above 0
    // only: the table on the ground floor keeps its guest, and the one in the basement stays idle.
    constexpr int64_t done = 1, taste = 600;
    for (Value& piece : player.pieces)
        if (piece[pieceKind] == 53 && numberOf(piece[pieceFloor]) > 0)
            piece[pieceState] = list(done, taste, std::to_string(now - taste), 0);
}

void learnRecipes(Player& player) {
    constexpr int unpractised = 2;
    player.recipes = list();
    for (const int recipe : {501, 502, 503, 504, 505, 701, 506, 702, 507, 703, 508, 901, 704, 902, 705, 903, 706,
                             509, 708, 510, 709, 511, 906}) {
        // Whether an oven or a stand may hold this recipe, whatever its kind.
        const bool isSold = std::ranges::any_of(sorts, [=](const auto& kind) {
            return std::ranges::find(kind.second, recipe, &Sort::recipe) != kind.second.end();
        });
        // 505 is at the last level as one of the first five, and 902 because it is sold; 701 is
        // neither and stays at 2.
        const int level = recipe <= 505 || isSold ? lastLevel : unpractised;
        player.recipes.append(list(std::to_string(recipe), std::to_string(level), "2"));
    }
}

// His goods fill each stand twice.
void fillBag(Player& player) {
    // Starts with an empty bag, so whatever was put in earlier is gone.
    player.inventory = list();
    for (const int recipe : {501, 502, 503, 504, 505, 506, 701, 702, 703, 901}) player.add(goods, recipe, 90);
    for (const auto& [recipe, count] :
         {std::pair{511, 280}, {510, 180}, {508, 180}, {705, 220}, {709, 140}, {902, 240}})
        player.add(goods, recipe, count);
    player.add(specialGoods, 1, 6);
    // Ranges of ids with both ends included: 141 to 146 are six materials, eight of each.
    for (const auto& [first, last, count] :
         {std::tuple{1, 5, 300}, {6, 9, 40}, {31, 42, 30}, {60, 71, 12}, {141, 146, 8}, {150, 156, 10}})
        for (int id = first; id <= last; ++id) player.add(material, id, count);
    for (const int id : {108, 175, 997}) player.add(ticket, id, 6);
    for (int id = 137; id <= 140; ++id) player.add(idea, id, 15);
}

// Letters are kept as the post box has them, see commands/Post.cpp.
void fillPostBox(Player& player, int64_t now) {
    Value& posts = player.more["posts"];
    posts = list();
    // Days count from now, with 7000 seconds on top, so that a letter with 0 days still lasts
    // almost two hours.
    const auto letter = [&](int type, const std::string& value, int64_t days, const char* text, const char* title,
                            int64_t sender = 0) {
        // The value goes into two columns. The last column has the title, which is then the
        // sender's name, if there is a sender, and otherwise the value once more.
        posts.append(list(nextKey(posts), 0, type, value, "", dateText(now + days * kDay + 7000), "", value, "", text,
                          title, std::to_string(sender), sender > 0 ? title : value));
    };
    letter(goldReward, "2500", 20, "For the new awning.", "The town council");
    // A parcel is taken by itself, so that "Take all" leaves the coupon to be read.
    letter(boxReward, "[11,1,0]", 12, "WELCOME is a coupon. Type it in the Options!", "The postman");
    letter(friendGiftReward, "800,120", 3, "Thank you for your help with the rolls.", "Lotte", 2005);
    // An item's value is [type, id, count]: 20 of material 4.
    letter(itemReward, "[1,4,20]", 6, "Left over from the fair.", "Otto", 2004);
    letter(cashReward, "10", 0, "Found on your doorstep.", "A neighbour");
    letter(gearChoiceReward, "1", 9, "Something for your heroes. Take what you need most.", "The blacksmith");
    letter(heroByPostReward, "93", 14, "May I come in?", "Somebody small");
    letter(actionPointReward, "5", 25, "Drink it while it is hot.", "The coffee cart");
}

// Three floors, and a clerk at each oven. What is tall stands at the edges, and hides nothing that one taps.
void openLargeShop(Player& player, int64_t now) {
    // The floor grows and the old furniture moves before anything is added, because rearrange goes
    // by the order of the rows that are already there.
    player.floors[0].level = 8;
    rearrange(player, {{6, 0, door, 0},
                       {8, 1, baskets, 8},
                       {3, 3, counter, 52},
                       {4, 6, marketStand, 33},
                       {4, 8, harbourStand, 33},
                       {4, 10, harbourStand, 33},
                       {10, 9, harbourStand, 33},
                       {0, 4, singingOven, 13},
                       {7, 3, workbench, 7},
                       {0, 2, sodaTap, 200, 2, 1},
                       {7, 5, partyTable, 225, 2},
                       {6, 4, chair, 226, 1, 1},
                       {7, 4, chair, 226, 1, 1},
                       {6, 6, chair, 226, 1, 3},
                       {7, 6, chair, 226, 1, 3},
                       {1, 0, 40216, 2},
                       {2, 0, 40219, 2},
                       {14, 1, 40222, 2},
                       {13, 2, 40225, 2},
                       {13, 0, 40222, 2},
                       {14, 3, 40210, 2},
                       {14, 2, 40207, 2},
                       {12, 3, 40201, 2},
                       {4, 0, 40204, 2},
                       {14, 0, 23302, 2},
                       {13, 3, 40228, 2},
                       {3, 0, 40203, 2},
                       {12, 0, 23301, 2}});
    furnish(player, 0,
            {{14, 5, grandmothersOven, 15},
             {9, 14, singingOven, 13},
             {0, 10, copperOven, 13},
             {10, 4, lilacCakeStand, 35},
             {10, 7, royalCakeStand, 35},
             {0, 0, gumballMachine, 2},
             {8, 9, icebergStand, 37},
             {11, 1, penguinMachine, 17, 31},
             {14, 7, moonlightOven, 15},
             {12, 9, flowerCorner, 223},
             {10, 12, practiceDough, 217},
             {7, 10, laboratory, 2},
             {4, 14, driveInWindow, 207},
             {4, 1, chocolateTasting, 53}});
    // Takes the last piece, so the chocolate tasting has to remain the final entry of the list
    // above. One minute of 900 seconds is over. The ovens that follow are added by a call of their
    // own, after this line.
    player.pieces[player.pieces.size() - 1][pieceState] =
        list(0, 900, std::to_string(now - 60), 0);  // somebody tastes
    furnish(player, 0,
            {{0, 6, singingOven, 13},
             {0, 8, singingOven, 13},
             {6, 14, singingOven, 13},
             {14, 9, moonlightOven, 15},
             {14, 14, penguinMachine, 17, 31}});
    // The third value goes with the oven named last: 3 for copper and singing ovens, 5 for
    // grandmother's and moonlight ovens, 7 for penguin machines.
    for (const Worker& baker : std::initializer_list<Worker>{{5, "Emil", 5, 0, grandmothersOven},
                                                             {8, "Nilo", 7, 0, penguinMachine},
                                                             {7, "Greta", 3, 1, singingOven},
                                                             {15, "Lina", 3, 1, copperOven},
                                                             {2, "Joon", 3, 0, singingOven},
                                                             {16, "Oskar", 3, 0, singingOven},
                                                             {12, "Fritz", 3, 0, singingOven},
                                                             {14, "Tara", 5, 1, moonlightOven},
                                                             {9, "Pia", 5, 1, moonlightOven},
                                                             {11, "Malu", 7, 1, penguinMachine}})
        hire(player, baker);
    // After all ground-floor pieces are in: both functions go through `pieces` in order, and a
    // stand or oven added later would stay idle.
    fillStands(player, now);
    heatOvens(player, now);
    player.floors[1].level = 4;
    furnish(player, 1,
            {{3, 3, tastingTable, 53},
             {7, 3, eggTasting, 53},
             {7, 7, chocolateTasting, 53},
             {3, 7, tastingTable, 53},
             {9, 0, 40205, 2},
             {3, 0, 40217, 2},
             {5, 0, 40222, 2},
             {0, 5, singingPiano, 2},
             {10, 2, cakeCarousel, 2}});
    player.floors[2].level = 2;
    furnish(player, 2,
            {{5, 2, tastingTable, 53},
             {2, 5, tastingTable, 53},
             {6, 6, 40229, 2},
             {4, 0, 40219, 2},
             {1, 1, breadBear, 2},
             {8, 0, 23301, 2},
             {7, 0, 40217, 2},
             {6, 0, 40217, 2},
             {8, 2, 40223, 2},
             {8, 3, 40226, 2},
             {0, 4, 40205, 2},
             {0, 6, 40217, 2},
             {0, 7, 23302, 2},
             {0, 8, 23301, 2},
             {2, 8, 40223, 2},
             {3, 8, 40226, 2},
             {8, 6, 40202, 2},
             {6, 8, 40202, 2}});
    player.floors[-1].level = 2;   // what one keeps, and a corner to taste it
    furnish(player, -1,
            {{4, 4, tastingTable, 53},
             {1, 0, 40207, 2},
             {2, 0, 40207, 2},
             {3, 0, 40208, 2},
             {5, 0, 40210, 2},
             {6, 0, 40210, 2},
             {8, 0, 23302, 2},
             {0, 1, 40216, 2},
             {0, 2, 40216, 2},
             {0, 4, 40211, 2},
             {0, 5, 40212, 2},
             {0, 7, 40209, 2},
             {0, 8, 40209, 2},
             {7, 2, 40222, 2},
             {7, 3, 40225, 2},
             {3, 7, 40228, 2}});
    // Last, when the tables on all floors exist.
    endTasting(player, now);
}

Player grownPlayer(int64_t now) {
    Player player(now);
    // Replaces the wallet as a whole. Money that isn't listed counts as 0 as soon as operator[]
    // asks for it.
    player.wallet = {{"gold", 60000}, {"cash", 500}, {"exp", 900},    {"level", 26}, {"ap", 30},    {"heart", 120},
                     {"fame", 400},   {"pvpap", 5},  {"pvpcoin", 60}, {"conap", 5},  {"ticket", 6}, {"ticket2", 2},
                     {"gacha_ticket", 2}, {"ticket3", 1}};
    openLargeShop(player, now);
    player.farmLevel = 6;
    constexpr int carrots = 4, pumpkins = 5, strawberries = 6, hillOfWheat = 14;
    plant(player, now, {{{2, 4, field, 43}, 5, 3000},
                        {{3, 3, field, 43}, hillOfWheat, -10},
                        {{3, 4, field, 43}},
                        {{2, 5, field, 43}, hillOfWheat, -10},
                        {{3, 5, field, 43}, hillOfWheat, 300},
                        {{8, 2, appleTree, 44}, 11, -10},
                        {{8, 5, cherryTree, 44}, 12, 1500},
                        {{5, 10, beeGarden, 45, 33}},
                        {{4, 9, honeybee, 46}, 21, 2400},
                        {{10, 10, cowMeadow, 45, 33}},
                        {{9, 9, cow, 46}, 22, -10},
                        {{5, 5, field, 43}, strawberries, 2400},
                        {{5, 6, field, 43}, strawberries, 2400},
                        {{6, 5, field, 43}, carrots, 500},
                        {{6, 6, field, 43}, pumpkins, 1700},
                        {{12, 6, goatHill, 45, 33}},
                        {{11, 5, goat, 46}, 23, 1500},
                        {{11, 2, lemonTree, 44}, 13, -10},
                        {{8, 12, lemonTree, 44}, 13, 900}});
    player.more["stories"] = list(28, 26, 20);  // the last ones of Mina's lines, and Joon's for his level
    player.more["order_grade"] = 3;
    player.more["order_inven"] = 4;
    player.more["zone"] = 2;
    player.more["riders"] = list(list(1, 1, 1, 2, std::to_string(now + 1500), 1260, 210), list(2, 2, 1, 0, "0", 0, 0));
    player.more["inven_grade"] = 3;
    player.more["heroPlaces"] = 8;
    player.more["heroRoom"] = 40;
    player.more["workshop"]["bought"] = 1;
    visitDailyDungeons(player);
    learnRecipes(player);
    fillBag(player);
    gatherClovers(player);
    reachAchievements(player);
    hireHeroes(player);
    exploreWorld(player, now);
    adoptPets(player);
    // The two times lie an hour before and an hour after `now`.
    player.more["researches"] = list(list(1, now - 3600, now + 3600, list()));
    player.more["researchTickets"] = list(list(4, 2));
    takeOrders(player, now);
    leadGuild(player, now);
    fillPostBox(player, now);
    for (const auto& [name, count] : {std::pair{"sent", 7}, {"sentTaken", 1}, {"come", 2}})
        player.more["invitations"][name] = count;
    return player;
}

}  // namespace

// The word must match exactly, and none at all means the bakery. A further state needs its branch
// here and its name in the message.
Player playerIn(const std::string& state, int64_t now) {
    if (state.empty() || state == "bakery") return Player(now);
    if (state == "new") return newPlayer(now);
    if (state == "grown") return grownPlayer(now);
    throw std::runtime_error("no player is called \"" + state + "\"; there are bakery, new and grown");
}

}  // namespace demo
