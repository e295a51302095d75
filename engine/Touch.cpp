/*
 * Brings fingers, pinches and the mouse wheel to the nodes under them. A new touch is offered to a
 * queue of nodes from the front to the back; those that accept are its claimers and hear how it
 * goes on, while a touch that nobody swallows goes to the floors, which get their touches
 * together. The touches that are down stand in m_held. A handler may end nodes, open windows or
 * cancel touches while it is called, so the loops run over copies and weak references, and look
 * again before each call.
 */
#include "engine/Touch.h"

#include <algorithm>
#include <cmath>

#include "engine/App.h"
#include "engine/Scene.h"
#include "engine/ScrollView.h"
#include "engine/TouchDispatcher.h"

namespace engine {
namespace {

// Must differ from the numbers of real fingers, since began() cancels a touch that has the same
// number.
constexpr int kPinchFingers[] = {1001, 1002};
constexpr float kPinchReach = 60;  // points from the middle to each finger
constexpr int kWheelFinger = 1003;
// Notches multiply: two make 1.21, and one backwards 1 / 1.1, about 0.91.
constexpr float kWheelPinch = 1.1f;  // by how much one notch draws the fingers apart
constexpr float kWheelWay = 0.25f;   // of what a list shows at a time
constexpr float kWheelSeconds = 0.15f;
constexpr float kSameSpot = 24;  // points
constexpr float kLook = 0.5f;    // seconds without a tap, after which he has seen what lies there

template <class List, class T>
bool has(const List& list, const T& wanted) {
    return std::find(list.begin(), list.end(), wanted) != list.end();
}

// How far a notch moves a list; nowhere if all of it is in view.
Point wheelWay(const ScrollView& list) {
    // A list that goes both ways moves up and down as long as it has anything hidden there. With
    // 400 points in view, a notch changes y by -100.
    const Point hidden = list.mostOffset() - list.leastOffset();
    if (list.direction() != Direction::horizontal && hidden.y > 0) return {0, -kWheelWay * list.viewSize().height};
    if (list.direction() != Direction::vertical && hidden.x > 0) return {kWheelWay * list.viewSize().width, 0};
    return {};
}

}  // namespace

Point Touch::in(const Node& node) const {
    return node.fromWorld(point);
}

Point Touch::startIn(const Node& node) const {
    return node.fromWorld(start);
}

bool Touch::isOver(const Node& node) const {
    return Rect({}, node.size()).contains(in(node));
}

Point Touch::fromTop() const {
    return {point.x, kDesignSize.height - point.y};
}

// All who may be asked, the front-most first. Weak: a node may end another before its turn, and is let go after its
// own.
struct TouchDispatcher::Queue {
    struct Place {
        Weak<Node> node;
        int priority;
        size_t firstInside, own;  // what lies inside the node, before it, had the numbers [firstInside, own)
    };
    std::vector<Place> places;
    std::vector<Weak<Node>> floors;

    explicit Queue(Point at) {
        if (Scene* scene = runningScene()) collect(*scene, at);
        std::stable_sort(places.begin(), places.end(), [](const Place& a, const Place& b) {
            // Priorities other than 0 come first, from the lowest up, then those with 0: -5, 3, 0.
            // The sort is stable, so equal ones stay in front-to-back order.
            return std::pair(a.priority == 0, a.priority) < std::pair(b.priority == 0, b.priority);
        });
    }

    void collect(Node& node, Point at) {
        if (node.m_unsorted) node.sortChildren();
        // Goes against the order of drawing: children in front from the last one, the node, then
        // those behind it. If two front children have handlers, they get 0 and 1 and the node gets
        // [0, 2); a child behind it gets 3 and does not count as inside.
        const size_t firstInside = places.size(), behind = node.childrenBehind();
        // A node that lets no touches in hides its children from them, but can still take the
        // touch itself.
        const bool open = node.letsTouchesIn(at);
        if (open)
            for (size_t i = node.m_children.size(); i > behind; --i) collect(*node.m_children[i - 1], at);
        if (const TouchHandler* handler = node.touchHandler())
            places.push_back({&node, handler->priority, firstInside, places.size()});
        if (node.floorTouchHandler()) floors.emplace_back(&node);
        if (open)
            for (size_t i = behind; i > 0; --i) collect(*node.m_children[i - 1], at);
    }
};

struct TouchDispatcher::Held {
    Touch touch;
    std::vector<Weak<Node>> claimers;
    std::vector<Weak<Node>> floors{};  // those that heard it begin
    std::vector<Weak<Node>> shown{};   // of the claimers, when it began
    bool isBlind = false;              // it was meant for something else

    static bool listens(const Node* node) { return node && node->m_running && !node->m_paused; }

    // Answers who swallowed the touch, or null.
    const Queue::Place* ask(const Queue& queue) {
        const Queue::Place* swallower = nullptr;
        for (const Queue::Place& place : queue.places) {
            Node* node = place.node;
            const TouchHandler* handler = listens(node) ? node->touchHandler() : nullptr;
            if (!handler) continue;
            // Once the touch is swallowed, only a node with overChildren is still asked, and only
            // if the swallower lies inside it.
            if (swallower &&
                !(handler->overChildren && swallower->own >= place.firstInside && swallower->own < place.own))
                continue;
            // Read before the call, after which the handler may be gone. The node is held and the
            // callback copied for the same reason.
            const bool swallows = handler->swallows;
            const Hold held(node);
            // Who declines is no claimer and swallows nothing, even with swallows set.
            if (!CallbackTo<bool, Touch&>(handler->began)(touch)) continue;
            claimers.push_back(place.node);
            if (node->isShown()) shown.push_back(place.node);
            if (swallows && !swallower) swallower = &place;
        }
        return swallower;
    }

    void tell(Callback<Touch&> TouchHandler::*event) {
        for (const Weak<Node>& claimer : std::vector(claimers)) {
            // Also skips the rest when cancelled() has cleared the list during a call.
            if (!has(claimers, claimer.get())) continue;  // a scroll view has taken the touch over meanwhile
            tell(claimer, event);
        }
    }

    void end() {
        std::vector<Weak<Node>> hidden;  // since it began; a tap on one of them may hide the others
        for (const Weak<Node>& node : shown)
            if (node && !node->isShown()) hidden.push_back(node);
        // A button that was hidden while the finger rested on it hears that the touch was
        // cancelled, so it does not act.
        for (const Weak<Node>& claimer : std::vector(claimers))
            tell(claimer, has(hidden, claimer.get()) ? &TouchHandler::cancelled : &TouchHandler::ended);
    }

    void tell(Node* node, Callback<Touch&> TouchHandler::*event) {
        const TouchHandler* handler = listens(node) ? node->touchHandler() : nullptr;
        // A handler that follows one finger hears nothing of the others.
        if (!handler || (handler->finger && *handler->finger != touch.id)) return;
        const Hold held(node);
        // Set free before the call, so that the callback finds the node ready for another finger.
        if (handler->finger && event != &TouchHandler::moved) *handler->finger = Touch::kNobody;
        Callback<Touch&>(handler->*event)(touch);
    }
};

// Each shop floor hears of all its touches at once.
void TouchDispatcher::tellFloors(const HeldList& touches, FloorEvent event) {
    std::vector<Weak<Node>> floors;
    for (const auto& held : touches)
        for (const Weak<Node>& floor : held->floors)
            if (!has(floors, floor.get())) floors.push_back(floor);
    // One call for each floor, with its touches only. The pointers lead into the held touches and
    // are good for the length of the call.
    for (const Weak<Node>& floor : floors) {
        if (!Held::listens(floor) || !floor->floorTouchHandler()) continue;
        std::vector<Touch*> its;
        for (const auto& held : touches)
            if (has(held->floors, floor.get())) its.push_back(&held->touch);
        const Hold held(floor);
        Callback<const std::vector<Touch*>&>(floor->floorTouchHandler()->*event)(its);
    }
}

TouchDispatcher::HeldList TouchDispatcher::take(const std::vector<int>& ids) {
    HeldList taken;
    std::erase_if(m_held, [&](const std::shared_ptr<Held>& held) {
        if (!has(ids, held->touch.id)) return false;
        // The last event then carries no movement.
        held->touch.previous = held->touch.point;
        taken.push_back(held);
        return true;
    });
    return taken;
}

void TouchDispatcher::began(const std::vector<Finger>& fingers) {
    HeldList forFloors;
    for (const Finger& finger : fingers) {
        cancelled({finger.id});  // its end was lost
        auto held = std::make_shared<Held>();
        held->touch = {finger.id, finger.at, finger.at, finger.at};
        // Listed before anybody is asked, so that a cancelAll() from one of the handlers finds it.
        m_held.push_back(held);
        const Queue queue(finger.at);
        const Queue::Place* swallower = held->ask(queue);
        Node* hearer = queue.floors.empty() ? nullptr : queue.floors.front().get();
        if (swallower) hearer = swallower->node;
        held->isBlind = isBlind(hearer, finger.at);
        // cancelled() cleared the claimers in the middle of the asking; those that accepted after
        // that hear of it here.
        if (!has(m_held, held)) held->tell(&TouchHandler::cancelled);  // a window has opened under it
        if (swallower || !has(m_held, held)) continue;
        held->floors = queue.floors;
        forFloors.push_back(held);
    }
    // Fingers that came down together reach a floor in one call.
    tellFloors(forFloors, &FloorTouchHandler::began);
}

void TouchDispatcher::moved(const std::vector<Finger>& fingers) {
    HeldList movedOnes;
    for (const auto& held : m_held) {
        Touch& touch = held->touch;
        // Set for resting fingers too, or they would repeat their last movement.
        touch.previous = touch.point;
        for (const Finger& finger : fingers)
            if (finger.id == touch.id) touch.point = finger.at;
        if (touch.point != touch.previous) movedOnes.push_back(held);
    }
    if (movedOnes.empty()) return;
    // Copied before the claimers are told, since their handlers may change m_held.
    const HeldList all = m_held;
    for (const auto& held : movedOnes) held->tell(&TouchHandler::moved);
    // A finger that rests is still half of a pinch.
    const bool onFloor = std::any_of(movedOnes.begin(), movedOnes.end(), [](auto& h) { return !h->floors.empty(); });
    if (onFloor) tellFloors(all, &FloorTouchHandler::moved);
}

bool TouchDispatcher::isBlind(Node* hearer, Point at) {
    Node* window = m_windowOf(hearer);
    const Point away = at - m_tap.at;
    // An example: a tap at (100, 100) opens a window, and 0.2 seconds later another at (110, 100)
    // lands on it. That is 10 points away and within the half second, but in another window, so
    // the touch is blind and ended() cancels it.
    const bool goesOn = m_tap.age < kLook && std::hypot(away.x, away.y) < kSameSpot;
    // Quick taps go on being measured from the first one's place and window, while each of them
    // starts the time anew.
    if (!goesOn) m_tap = {.at = at, .window = window};
    m_tap.age = 0;
    m_tap.isNew = true;
    return window && window != m_tap.window.get();
}

void TouchDispatcher::ended(int id) {
    const auto isBlind = [id](const auto& held) { return held->touch.id == id && held->isBlind; };
    if (std::ranges::any_of(m_held, isBlind)) return cancelled({id});
    const HeldList taken = take({id});
    for (const auto& held : taken) held->end();
    tellFloors(taken, &FloorTouchHandler::ended);
}

void TouchDispatcher::cancelled(const std::vector<int>& ids) {
    // Taken out first: a handler that cancels the same touch again finds nothing.
    const HeldList taken = take(ids);
    for (const auto& held : taken) held->tell(&TouchHandler::cancelled);
    tellFloors(taken, &FloorTouchHandler::cancelled);
    for (const auto& held : taken) {  // whoever is telling them something at this moment stops
        held->claimers.clear();
        held->floors.clear();
    }
}

void TouchDispatcher::cancelAll() {
    std::vector<int> ids;
    for (const auto& held : m_held) ids.push_back(held->touch.id);
    cancelled(ids);
}

Node* TouchDispatcher::frontmost(Point at) {
    const Queue queue(at);
    // The queue is sorted by priority, so the lowest number, not the first place, is the
    // front-most node.
    const auto front = std::ranges::min_element(queue.places, {}, &Queue::Place::own);
    return front == queue.places.end() ? nullptr : front->node.get();
}

void TouchDispatcher::pinch(Point around, float factor) {
    const auto fingers = [&](float reach) -> std::vector<Finger> {
        return {{kPinchFingers[0], around - Point{reach, 0}}, {kPinchFingers[1], around + Point{reach, 0}}};
    };
    // With a factor of 2 the fingers go from 60 to 120 points from the middle. They pass through
    // the normal queue, so what lies under them can swallow them.
    began(fingers(kPinchReach));
    moved(fingers(kPinchReach * factor));
    const HeldList taken = take({kPinchFingers[0], kPinchFingers[1]});
    // Cancelled and not ended, so that a button under a finger does not take the pinch for a tap.
    // The floors do hear an end.
    for (const auto& held : taken) held->tell(&TouchHandler::cancelled);
    tellFloors(taken, &FloorTouchHandler::ended);
}

void TouchDispatcher::wheel(Point at, float notches) {
    const bool goesOn = m_wheeled && m_wheeled->isMoving();  // the next notch comes before the last one's way is done
    const auto held = std::make_shared<Held>();
    held->touch = {kWheelFinger, at, at, at};
    const Queue queue(at);
    const bool swallowed = held->ask(queue) != nullptr;
    const std::vector<Weak<Node>> claimers = held->claimers, floors = queue.floors;
    // The wheel asked only to learn who lies there; they are let go at once. This touch never
    // stands in m_held.
    held->tell(&TouchHandler::cancelled);
    for (const Weak<Node>& claimer : claimers) {
        auto* list = dynamic_cast<ScrollView*>(claimer.get());
        const Point way = list ? wheelWay(*list) : Point{};
        if (way == Point{}) continue;
        // Quick notches add up: if the first aims at -100 and the list has only reached -40, the
        // second aims at -200 and not at -140.
        const Point from = goesOn && m_wheeled.get() == list ? m_wheeledTo : list->offset();
        const Point to = from + way * notches, low = list->leastOffset(), high = list->mostOffset();
        m_wheeled = list;
        m_wheeledTo = {std::clamp(to.x, low.x, high.x), std::clamp(to.y, low.y, high.y)};
        return list->setOffsetIn(m_wheeledTo, kWheelSeconds);
    }
    const auto isOnGround = [this](const Node* node) {
        while (node && node != m_ground.get()) node = node->parent();
        return node;
    };
    // What swallows the wheel away from the ground, such as a window, keeps the floor from
    // zooming, unless another claimer is on the ground.
    if (swallowed && std::ranges::none_of(claimers, [&](const auto& one) { return isOnGround(one.get()); })) return;

    // Both fingers stay with the floor, whatever lies under them.
    HeldList fingers;
    for (const int side : {0, 1}) {
        const Point start = at + Point{side ? kPinchReach : -kPinchReach, 0};
        fingers.push_back(std::make_shared<Held>(Held{{kPinchFingers[side], start, start, start}, {}, floors}));
    }
    tellFloors(fingers, &FloorTouchHandler::began);
    for (const auto& finger : fingers)
        finger->touch.point = at + (finger->touch.start - at) * std::pow(kWheelPinch, notches);
    tellFloors(fingers, &FloorTouchHandler::moved);
    for (const auto& finger : fingers) finger->touch.previous = finger->touch.point;
    tellFloors(fingers, &FloorTouchHandler::ended);
}

void TouchDispatcher::takeOver(Touch& touch, const Node& scrollView) {
    // Found by its address: a copy, or a touch that is not in m_held, changes nothing.
    const auto held = std::find_if(m_held.begin(), m_held.end(), [&](const auto& h) { return &h->touch == &touch; });
    if (held == m_held.end()) return;
    const std::shared_ptr<Held> keeper = *held;
    const auto yields = [&](const Node* node) {
        if (!node || node == &scrollView) return false;
        const TouchHandler* handler = node->touchHandler();
        // Those that yield lie inside the scroll view, or lie around it with overChildren. Other
        // claimers keep the touch.
        return node->isInside(scrollView) || (handler && handler->overChildren && scrollView.isInside(*node));
    };
    for (const Weak<Node>& claimer : std::vector(keeper->claimers)) {
        if (!yields(claimer)) continue;
        // Removed before it is told, so that a tell() already under way skips it.
        std::erase(keeper->claimers, claimer.get());
        keeper->tell(claimer, &TouchHandler::cancelled);
    }
}

TouchDispatcher& touches() {
    static auto* dispatcher = new TouchDispatcher;
    return *dispatcher;
}

}  // namespace engine
