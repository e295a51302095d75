// Plays the shop by itself, as a person would: about one tap a second, always on what most needs it.
//
// It takes out what is baked, collects the takings, fills empty stands, orders flour and bakes again; notices that come
// up are read and closed. It begins on the shop floor: the tour leads there.
#pragma once

#include <map>

#include "core/Engine.h"

class Furniture;
class GameScene;
class UIBasePopup;

class ScriptedPlayer : public Ref {
public:
    static void start();  // from the next frame on, for as long as the game runs

    void update(float seconds);

private:
    void act(GameScene& floor);
    void answer(UIBasePopup& popup);
    const Node* need(GameScene& floor);  // what to tap on the floor now; null: all is well
    bool needsFlour() const;
    bool mayTry(const Furniture& piece);
    void tap(const Node& node);

    double m_time = 0, m_next = 0, m_nextOrder = 0;  // seconds
    bool m_isDown = false;                   // a finger is on the glass
    std::map<int, double> m_triedAt;         // by the piece's object id: one tap is not repeated at once
};
