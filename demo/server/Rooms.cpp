#include "server/Rooms.h"

#include <algorithm>
#include <map>
#include <ranges>
#include <string_view>

#include "server/Clock.h"
#include "server/Furnishing.h"

namespace demo {
namespace {

enum Colour { cherry, mint, sky, plum, honey };   // of decoration

// A room as one sees it from above: the far corner comes first, the door stands in the first row, and the game puts the
// stairs into the corner at the lower left. Each sign is a piece; "-" belongs to the one after it.
struct Room {
    int64_t owner;
    int tile, wall;
    Colour colour;
    std::vector<int64_t> goods;   // what its owner bakes best
    std::vector<std::string_view> plan;
    size_t taste = 0;             // of who has it like somebody else
};

struct Piece {
    char sign;
    int type, kind, size = 1, direction = 0;
};
constexpr Piece pieces[]{
    {'D', 1201, 0},       {'G', 40001, 0},      {'N', 40002, 0},   // doors: plain, garden, midnight
    {'B', 23001, 8},      {'C', 24013, 52},     {'W', 45202, 52},  // baskets, counters
    {'O', 12003, 13},     {'M', 41301, 13},     {'S', 41303, 13},  // ovens: brick, tiled, singing
    {'K', 41501, 15},     {'L', 41502, 15},     {'A', 41504, 15},  // for cakes: pink, lilac, moonlight
    {'I', 41701, 17, 31}, {'J', 41711, 17, 31},                    // ice machines
    {'1', 22006, 33},     {'4', 43301, 33},     {'7', 43302, 33},        {'0', 43303, 33},         // stands for bread,
    {'2', 43501, 35},     {'5', 43502, 35},     {'8', 43503, 35},                                  // for cakes,
    {'3', 43701, 37},     {'6', 43702, 37},                                                        // and for ices
    {'T', 53301, 53},     {'E', 45301, 53},     {'H', 45302, 53},                                  // to taste
    {'w', 7501, 223},     {'j', 62301, 223},    {'e', 62302, 223},       {'y', 62303, 223},        // corners
    {'P', 62501, 225, 2}, {'Q', 62511, 225, 2}, {'n', 62601, 226, 1, 1}, {'u', 62601, 226, 1, 3},  // tables and chairs
    {'p', 23301, 2},      {'l', 23302, 2},      {'F', 40251, 2},         {'R', 40252, 2},  // plant, lamp, showpieces
    {'Z', 40253, 2},      {'X', 40254, 2},      {'Y', 40255, 2}};

// In the room's colour: tulips, menu board, flour sacks, barrel, cake dome, cookbooks, clock, armchair, rug, cat.
constexpr std::string_view decorations = "vmfbdskarc";

// Each taste puts other things into the same places: plants, things along the walls, things to look at, and doors.
char inTaste(size_t taste, char sign) {
    for (const std::string_view alike : {"vpc", "skl", "abd", "FRZ", "DGN"})
        if (const size_t at = alike.find(sign); at != std::string_view::npos) return alike[(at + taste) % alike.size()];
    return sign;
}

Place placeOf(char sign, int a, int b, Colour colour) {
    if (const size_t at = decorations.find(sign); at != std::string_view::npos) {
        constexpr int early = 40201, late = 40231, decoration = 2;
        const int number = static_cast<int>(at),
                  type = colour < plum ? early + 3 * number + colour : late + 2 * number + colour - plum;
        return {a, b, type, decoration};
    }
    const Piece& piece = *std::ranges::find(pieces, sign, &Piece::sign);
    return {a, b, piece.type, piece.kind, piece.size, piece.direction};
}

// Each has something of its owner: Mina her books, Leon his sleep, Bora the flour, Ines the cakes, Otto what one may
// taste, Lotte the morning, Kiri the weather, and Malik a palace.
const Room rooms[]{
    {mina, 10007, 10503, cherry, {501, 502, 503},
     {"s.ss..D..m",
      ".........l",
      "..O..O...v",
      "..........",
      "k..C...B..",
      "..........",
      "v.1..1...2",
      "..........",
      "....a.r..T",
      "....p....."}},
    {2002, 21062, 10509, sky, {501, 503, 504},
     {"l..a..D..m",
      "c........l",
      "..O..r..a.",
      "..........",
      "a..C...B..",
      ".........c",
      "..1..1....",
      "......r.T.",
      "....a.....",
      "....c..a.."}},
    {2001, 10009, 10508, cherry, {502, 505, 701},
     {"ff.ss..D..m",
      "f.........v",
      "..O..O.....",
      "b..........",
      "b..f..C..B.",
      "...........",
      "K.1..1...2.",
      "..........f",
      "...f..r....",
      "..........T",
      "....bf.lf.."}},
    {2003, 21063, 10510, plum, {701, 702, 505, 507},
     {"s.......D..m",
      "..K..K.....v",
      "............",
      "d...d..d..d.",
      "............",
      "..C....B..a.",
      "..........r.",
      "..2.2.2..T..",
      "............",
      "....2..1..a.",
      "....d..d....",
      ".....l...p.d"}},
    {2004, 21064, 10503, mint, {503, 703, 509, 508},
     {"k....D...s.s",
      "..O....K....",
      "............",
      "a..C....B..m",
      "............",
      "..T..T..E..c",
      "............",
      "..1...nn...p",
      "......-P....",
      "...1..uu..l.",
      "...........T",
      "....2..2...."}},
    {2005, 21065, 40401, honey, {504, 506, 507, 510, 704},
     {"k.p.G.p.k.pv",
      "...........v",
      "..M..O..K...",
      "............",
      "p..C...B...w",
      "............",
      "..4..4..5...",
      "v..........v",
      "..4..2...F..",
      "...........p",
      "....vp...E.v",
      "....w...v..v"}},
    {2006, 21066, 40403, sky, {901, 902, 906, 511, 709},
     {"s...Z....D..m",
      "............v",
      "--I...--I...c",
      ".............",
      "..M...C..B...",
      ".............",
      "3..3..3..7..H",
      ".............",
      "...nn....nn..",
      "...-Q....-Q..",
      "...uu....uu..",
      "......R......",
      "....v...v..eZ"}},
    {2007, 21068, 40405, plum, {512, 706, 710, 903, 904, 513, 707},
     {"X..k..N..k..sv",
      "..............",
      "..S..A..--J..Y",
      "..............",
      "v..W...B....H.",
      "..............",
      "0..0..8..8..6.",
      "..............",
      "..F...nn......",
      "......-Q.....R",
      "v.....uu...y.j",
      "..............",
      "....a.r.a..T.v",
      "....c..l..p..v"}},
};

// Upstairs they live, and have a garden on the roof.
const std::vector<std::string_view> upstairs[]{{"s.a.r.a.s",
                                                ".........",
                                                "l..nn...k",
                                                "...-P....",
                                                "...uu...v",
                                                "c........",
                                                "r..p..a.m",
                                                ".........",
                                                "....v..c."},
                                               {"p.v.F.v.p",
                                                ".........",
                                                "v..nn...v",
                                                "...-P....",
                                                "p..uu...p",
                                                ".........",
                                                "v..w..w.v",
                                                ".........",
                                                "....p.v.p"}};

const Room& ownRoom(const Neighbour& host) {
    const auto own = std::ranges::find(rooms, host.id, &Room::owner);
    const auto fits = [&](const Room& room) { return neighbour(room.owner)->level <= host.level; };
    return own != std::end(rooms) ? *own : *std::ranges::find_if(rooms | std::views::reverse, fits);
}

// Those of the other streets have it like whoever lives here and is as far as they are, but with other things in it and
// in their own colours.
Room roomOf(const Neighbour& host) {
    Room room = ownRoom(host);
    constexpr struct {
        int tile, wall;
        Colour colour;
    } colours[]{
        {10008, 10507, mint}, {10009, 10508, cherry}, {21062, 10509, sky}, {21063, 10510, plum}, {10007, 10503, honey}};
    if (const auto& own = colours[host.id % std::ssize(colours)]; room.owner != host.id)
        room.tile = own.tile, room.wall = own.wall, room.colour = own.colour, room.taste = 1 + host.id % 2;
    return room;
}

void arrange(Player& shop, int floor, const Room& room, const std::vector<std::string_view>& plan) {
    constexpr int smallest = 7;
    shop.floors[floor] = {.level = static_cast<int>(plan.size()) - smallest};
    std::vector<Place> places;
    for (int b = 0; b < std::ssize(plan); ++b)
        for (int a = 0; a < std::ssize(plan[b]); ++a)
            if (const char sign = plan[b][a]; sign != '.' && sign != '-')
                places.push_back(placeOf(inTaste(room.taste, sign), a, b, room.colour));
    decorate(shop, floor, room.tile, room.wall);
    furnish(shop, floor, places);
}

}  // namespace

const std::vector<int64_t>& goodsOf(const Neighbour& host) { return ownRoom(host).goods; }

void moveIn(Player& shop, const Neighbour& host, int64_t now) {
    constexpr int firstStand = 31, lastStand = 39, tastingTable = 53, kinds = 100, roofFrom = 28, upstairsFrom = 9;
    const Room room = roomOf(host);
    shop.floors.clear();
    arrange(shop, 0, room, room.plan);
    if (host.level >= upstairsFrom) arrange(shop, 1, room, upstairs[0]);
    Room garden = room;
    garden.tile = 21064, garden.wall = 40401;
    if (host.level >= roofFrom) arrange(shop, 2, garden, upstairs[1]);

    // A stand of kind 33 shows bread, whose numbers begin with 5. Somebody always tastes, so that friends can help.
    std::map<int64_t, int64_t> shown;
    Value* table = nullptr;
    for (Value& piece : shop.pieces) {
        const int64_t kind = numberOf(piece[pieceKind]);
        if (kind == tastingTable) table = &piece;   // the foremost one, which hides nothing
        if (kind < firstStand || kind > lastStand) continue;
        std::vector<int64_t> fitting;
        for (const int64_t goods : room.goods)
            if (goods / kinds == kind - 28) fitting.push_back(goods);
        if (!fitting.empty())
            piece[pieceState] =
                list(fitting[static_cast<size_t>(shown[kind]++) % fitting.size()], 1, 10, 10, 90, dateText(now), -1);
    }
    if (table) (*table)[pieceState] = list(0, 3600, std::to_string(now - 600), 0);
}

}  // namespace demo
