// The chest after a won battle. It comes, wobbles, and opens at a touch or by itself; what was in it jumps out and
// flies away, at the next touch or by itself.
//
//     m_chest = make<RewardChest>(Point{480, 78});
//     m_chest->onOpen({this, &UIDungeonAttackLayer::report});      // `close` lets the player try again
//     m_chest->throwOut({RewardChest::amount("gold", 120), …}, {this, &UIDungeonAttackLayer::feast});
#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/Node.h"

namespace engine {
class Button;
}
struct BoxItemsData;
struct Reward;

class RewardChest : public Node {
public:
    struct Thing {
        Ptr<Node> node;
        Point to, bend1, bend2;                      // its flight; the bends count from where it has landed
    };
    static Thing amount(const std::string& picture, int count, bool isCounted = false);  // "120", or "x3"
    static Thing item(const BoxItemsData& row, int count);
    static Thing item(const Reward& reward);

    explicit RewardChest(Point foot);
    void onOpen(Callback<> opened) { m_onOpen = std::move(opened); }
    void close();                                    // after an opening that came to nothing
    void fliesAfter(float seconds) { m_rest = seconds; }  // else at a touch
    void throwOut(std::vector<Thing> things, Callback<> gone);

private:
    void open();
    void wobble();
    void land(size_t index);
    void rest();                                     // until a touch
    void takeOff();

    Ptr<engine::Button> m_box;
    Ptr<Node> m_shade, m_glow;
    std::vector<Thing> m_things;
    size_t m_landed = 0, m_gone = 0;
    float m_rest = 0;
    Callback<> m_onOpen, m_onGone;
};
