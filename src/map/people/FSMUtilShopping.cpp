// Ways through the shop from stand to stand. Only a visited shop has them, and only stands with a place to stand at.
#include <algorithm>
#include <array>

#include "core/KivoMath.h"
#include "core/Order.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/furniture/ShopFloor.h"
#include "map/people/AStar.h"
#include "map/people/FSMUtil.h"
#include "state/player/PlayerVisit.h"

namespace {

using Tour = std::vector<const FurnitureFuncStand*>;
using Way = std::vector<PATH_STAND>;

constexpr size_t kMostWays = 3;
// getArrPathShopping hands out pointers into this array, so planning anew changes what their
// holders see.
std::array<Way, kMostWays> ways;
int wayCount = 0;

Point placeOf(const Furniture& piece) {
    return CFurnitureUtil::getScreenPos(piece.getM_tileX(), piece.getM_tileY(), 0);
}

// Takes the nearest one out of the list; null when it stands nowhere.
const FurnitureFuncStand* takeNearest(Tour& stands, Point to) {
    const auto nearest = std::min_element(stands.begin(), stands.end(), [to](auto* a, auto* b) {
        return placeOf(*a).distance(to) < placeOf(*b).distance(to);
    });
    // Copied before the erase, which makes the iterator invalid.
    const FurnitureFuncStand* stand = *nearest;
    stands.erase(nearest);
    return stand->tile() == IntPoint{} ? nullptr : stand;
}

// Through all stands, each time to the nearest one, and the same way back. Empty when one of them stands nowhere.
Tour tourFrom(const FurnitureFuncStand* first, Tour left) {
    std::erase(left, first);
    Tour tour{first};
    while (!left.empty()) {
        const FurnitureFuncStand* next = takeNearest(left, placeOf(*tour.back()));
        if (!next) return {};
        tour.push_back(next);
    }
    // Copied first, because inserting a vector's own elements into it could invalidate the
    // iterators being read.
    const Tour back(tour.rbegin(), tour.rend());
    tour.insert(tour.end(), back.begin(), back.end());
    return tour;
}

// Turns the tour into legs, each beginning where the last successful one ended. A stand without a
// place or without a path is left out, and the next leg then starts from the same place as the
// failed one.
Way legsOf(Tour tour) {
    Way way;
    // Closes the round: A, B, C, C, B, A becomes seven entries, of which the first is just the
    // start.
    tour.push_back(tour.front());
    CFurnitureMng& furniture = *CFurnitureMng::sharedMng();
    const OccupyPos* start = furniture.getOccupyPosByFurniture(tour.front()->getM_objectID(), -1);
    if (!start) return way;
    IntPoint from = start->point;
    for (size_t i = 1; i < tour.size(); ++i) {
        const std::vector<OccupyPos*> places = furniture.getOccupyPosArrByFurniture(tour[i]->getM_objectID());
        if (places.empty()) continue;
        // On the way back he stands at another place.
        const bool isBack = i >= tour.size() / 2 && i + 1 < tour.size() && places.size() > 1;
        // With seven entries, 3 to 5 are the way back and draw among the places after the first;
        // entry 6, the end, uses place 0 again. A stand with a single place keeps to it.
        const int chosen = isBack ? engine::randomBetween(1, static_cast<int>(places.size()) - 1) : 0;
        const OccupyPos& place = *places[static_cast<size_t>(chosen)];
        std::vector<IntPoint> path = AStar(from, place.point, 0).getSolve();
        if (path.empty()) {
            engine::log("FIND::fail 점유자리 재검색");
            continue;
        }
        // The path runs from the stand backwards, so the cell where the leg begins goes to its
        // end.
        path.push_back(from);
        way.push_back({tour[i]->getM_objectID(), place.face, std::move(path)});
        from = place.point;
    }
    return way;
}

}  // namespace

void FSMUtil::initPathData() {
    for (Way& way : ways) way.clear();
}

void FSMUtil::updatePathShopping() {
    initPathData();
    CFurnitureMng& furniture = *CFurnitureMng::sharedMng();
    Tour stands;
    // When nobody is visiting, no stand is collected and the planning ends below.
    for (const FurnitureFuncStand* stand : furniture.getArrFurnitureStand())
        if (isVisiting() && furniture.getOccupyPosByFurniture(stand->getM_objectID(), -1))
            stands.push_back(stand);
    if (stands.size() < 2)
        return engine::log(stands.empty() ? "SHOPPING::STAND >> NONE STAND !! " : "SHOPPING::STAND >> JUST ONE STAND ");

    wayCount = 0;
    const Furniture* entrance = furniture.getAnyFurnitureWithKind(kindRouteStart);
    if (!entrance || entrance->tile() == IntPoint{}) return;
    // This copy shrinks with each round, so the second and third tours begin at the second and
    // third nearest stand to the entrance, while each still covers all stands.
    Tour firsts = stands;
    for (size_t i = 0; i < std::min(kMostWays, stands.size()); ++i) {
        const FurnitureFuncStand* first = takeNearest(firsts, placeOf(*entrance));
        const Tour tour = first ? tourFrom(first, stands) : Tour();
        // A stand that stands nowhere spoils each tour through it, so planning stops here; ways
        // already made are kept.
        if (tour.empty()) return;
        ways[i] = legsOf(tour);
        wayCount += !ways[i].empty();
    }
}

const std::vector<PATH_STAND>* FSMUtil::getArrPathShopping(int number) {
    if (wayCount == 0 || number < 0) return nullptr;
    // With three ways, number 1 gives the second, while 5 is out of range and gets a random one.
    // With a single way, each number from 0 up leads to it.
    return &ways[static_cast<size_t>(wayCount == 1 ? 0 : number < wayCount ? number : getArrPathTypeRandom())];
}

int FSMUtil::getArrPathTypeRandom() {
    return wayCount > 1 ? engine::randomBetween(0, wayCount - 1) : 0;
}
