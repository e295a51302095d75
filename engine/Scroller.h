// How both scroll views move their content: by a finger, by what is left of its speed, and by an animation.
#pragma once

#include "engine/Node.h"
#include "engine/Touch.h"

namespace engine {

enum class Direction { none, vertical, horizontal, both };

class Scroller {
public:
    // The content becomes a child of the view; what else is added to the view goes into the content, and removing all
    // children of the view empties it.
    Scroller(Node& view, Node* content);
    void childAdded(Node* child);
    void childRemoved(Node* child);

    Node* content() const { return m_content; }
    Size contentSize() const;                    // as scaled
    Point offset() const { return m_content->position(); }
    Point least() const;                         // view - content; a row that is too short lies at the left
    Point most() const;
    Point clamped(Point offset) const;

    void place(Point offset);                    // at once, and at rest
    void glide(Point to, float seconds);
    void rest();

    void press(Touch& touch);                    // what moves stands still, and the touch is no tap for those inside
    bool drag(Touch& touch);                     // answers whether the content moved
    void release();

    // Moves on. Answers whether the content moved.
    bool step(float seconds);
    bool isDragging() const { return m_dragging; }
    bool isMoving() const;                       // by a finger, its speed or an animation
    bool isPressed() const { return m_pressed; }

    Direction direction = Direction::vertical;
    bool bounces = true;

private:
    Point allowed(Point way) const;              // its part along the direction
    bool move(Point to);

    Node& m_view;
    const Ptr<Node> m_content;
    bool m_pressed = false, m_dragging = false, m_coasting = false;
    Point m_dragged;                             // since the last step
    Point m_speed;                               // points a second
    Point m_from, m_to;                          // of the animation
    float m_glideTime = 0, m_glideLength = 0;    // seconds; a length of 0: none
};

}  // namespace engine
