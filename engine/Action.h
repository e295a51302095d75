// What nodes do over time: `node->run(act::sequence({act::fadeOut(0.2f), act::removeSelf()}))`.
//
// Start values are read when the action starts. Relative moves that run together add up, also with a position set
// meanwhile; absolute ones end exactly on their target. A stopped action can be run again from its beginning.
#pragma once

#include <vector>

#include "engine/Callback.h"
#include "engine/Types.h"

namespace engine {

class Animation;
class Node;

class Action : public Ref {
public:
    float duration() const { return m_duration; }  // seconds; of an endless one: one round
    int tag() const { return m_tag; }
    Action* tagged(int tag) {
        m_tag = tag;
        return this;
    }

    // What an action of one's own fills in: it reads the start values, then shows the state at 0 to 1 (an ease may go
    // beyond both), the last time at exactly 1.
    virtual void start(Node& node) = 0;
    virtual void show(Node& node, float at) = 0;
    virtual void stop(Node& node) {}        // it has ended, or was stopped on its way
    virtual Action* copy() const = 0;       // autoreleased, at its beginning
    virtual bool endless() const { return false; }

    // For whoever runs it: the runner of actions, and actions made of others.
    void begin(Node& node);
    void end(Node& node);
    bool isUnderWay() const { return m_underWay; }
    // Moves on. Answers the seconds left over once it has come to its end, else `kGoesOn`.
    virtual double advance(Node& node, double seconds);
    static constexpr double kGoesOn = -1;

    // The action itself for the first one who asks, a copy while it belongs to somebody.
    Action* taken();
    void giveBack() { m_taken = false; }

protected:
    explicit Action(float seconds) : m_duration(seconds > 0 ? seconds : 0) {}
    Action(const Action& other) : Ref(other), m_duration(other.m_duration), m_tag(other.m_tag) {}

private:
    float m_duration;
    int m_tag = -1;
    double m_elapsed = 0;
    bool m_underWay = false, m_taken = false;
};

// All answer an autoreleased action; times are in seconds.
namespace act {

Action* moveTo(float seconds, Point to);
Action* moveBy(float seconds, Point by);
Action* jumpTo(float seconds, Point to, float height, int jumps);
Action* jumpBy(float seconds, Point by, float height, int jumps);
Action* bezierTo(float seconds, Point control1, Point control2, Point to);  // all absolute
Action* bezierBy(float seconds, Point control1, Point control2, Point by);
Action* place(Point at);

Action* scaleTo(float seconds, float scale);
Action* scaleTo(float seconds, float x, float y);
Action* scaleBy(float seconds, float factor);
Action* scaleBy(float seconds, float x, float y);
Action* rotateTo(float seconds, float degrees);  // the shorter way
Action* rotateBy(float seconds, float degrees);

Action* fadeIn(float seconds);
Action* fadeOut(float seconds);
Action* fadeTo(float seconds, int opacity);
Action* tintTo(float seconds, Color color);
Action* tintBy(float seconds, int red, int green, int blue);
Action* blink(float seconds, int times);  // ends visible

Action* show();
Action* hide();
Action* toggleVisible();
Action* removeSelf(bool cleanup = true);
Action* delay(float seconds);
Action* call(Callback<Node*> function);   // may take the node that runs it

Action* animate(Animation* animation);                      // stays on its last frame
Action* gauge(float seconds, float from, float to);         // percent of a ProgressTimer

Action* sequence(const std::vector<Action*>& actions);      // one after another; null entries are skipped
Action* together(const std::vector<Action*>& actions);      // all at once
Action* repeat(Action* action, int times);
Action* forever(Action* action);

Action* easeIn(Action* action, float rate);      // t^rate
Action* easeOut(Action* action, float rate);     // t^(1/rate)
Action* easeInOut(Action* action, float rate);
Action* sineIn(Action* action);
Action* sineInOut(Action* action);
Action* exponentialOut(Action* action);
Action* elasticOut(Action* action, float period = 0.3f);
Action* bounceOut(Action* action);
Action* backOut(Action* action);

}  // namespace act
}  // namespace engine
