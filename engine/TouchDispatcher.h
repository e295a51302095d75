// Brings touches from the application to the nodes. Screens set a TouchHandler and need none of this; scroll views take
// a touch over.
//
// Whoever taps the same spot quickly means what he tapped first. What has come under his finger meanwhile hears his
// taps cancelled until he has rested for half a second.
#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/Node.h"
#include "engine/Touch.h"

namespace engine {

class ScrollView;

class TouchDispatcher {
public:
    struct Finger {
        int id;
        Point at;
    };

    // Each takes the fingers of one event; they leave one by one, for a tap may open a window under the others. Fingers
    // that are not down are passed over. Whoever opens a window over all else cancels what is held under it.
    void began(const std::vector<Finger>& fingers);
    void moved(const std::vector<Finger>& fingers);
    void ended(int id);
    void cancelled(const std::vector<int>& ids);
    void cancelAll();
    void passTime(float seconds) { m_tap.age += seconds; }
    // Each frame. What a tap has opened is seen once the next one begins: the time until then doesn't count.
    void passFrame(float seconds) { passTime(std::exchange(m_tap.isNew, false) ? 0 : seconds); }

    // The game tells which window a node belongs to; null for one that anybody may tap at any time, unseen.
    void setWindowOf(CallbackTo<Node*, Node*> windowOf) { m_windowOf = std::move(windowOf); }
    // It has other keys now, and is as good as another one. Or it slides out, and he sees what comes into view.
    void windowChanged(Node* next = nullptr) { m_tap.window = next; }

    // Who lies in front of all others whom a touch there may ask, whatever their priorities; null without anybody.
    static Node* frontmost(Point at);

    // Two fingers drawn apart (or together, below 1) by a factor around a point. They press nothing: whoever claims
    // them hears `cancelled` at the end, the shop floor `ended`.
    void pinch(Point around, float factor);

    // So many notches of the wheel, away from the player above 0: the list under the pointer scrolls; on the shop floor
    // it is a pinch, even over what can be tapped on the ground.
    void wheel(Point at, float notches);
    void setGround(Node* ground) { m_ground = ground; }

    // A scroll view drags from now on: buttons and cells within it that had claimed the touch hear `cancelled`, and so
    // do scroll views around it.
    void takeOver(Touch& touch, const Node& scrollView);

private:
    struct Held;   // a touch with those who claimed it
    struct Queue;  // who may claim a touch that begins
    using HeldList = std::vector<std::shared_ptr<Held>>;
    using FloorEvent = Callback<const std::vector<Touch*>&> FloorTouchHandler::*;

    HeldList take(const std::vector<int>& ids);
    bool isBlind(Node* hearer, Point at);
    static void tellFloors(const HeldList& touches, FloorEvent event);

    HeldList m_held;
    CallbackTo<Node*, Node*> m_windowOf;
    struct {
        Point at;
        float age = 0;       // seconds since the latest one
        bool isNew = false;  // no frame has passed since
        Weak<Node> window;
    } m_tap;                     // the first of those that follow each other at one spot
    Weak<ScrollView> m_wheeled;  // the list that the wheel moved last, and where to
    Point m_wheeledTo;
    Weak<Node> m_ground;  // what the shop floor zooms
};

TouchDispatcher& touches();

}  // namespace engine
